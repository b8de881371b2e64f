#pragma once

#include <any>
#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

class AccessContainer;

/// The request queue: one at a time, in order, at most one started a frame.
///
///   waiting  --its turn-->  current  --its routine has ended it-->  gone
///                           current  --it may be tried again-->  current, until RetryStart, Cancel or Exit
class NetWorkController : public Component {
 public:
  using Worker = std::shared_ptr<AccessContainer>;

  /// None before the system scene exists.
  static NetWorkController* Instance() { return instance.Get(); }

  /// Queues a request. Pages send theirs through GameManager, what lies below it through Requests.
  void ConnectJsonData(Worker worker);
  /// How many wait; the current one isn't counted.
  int RequestCount() const { return static_cast<int>(requestList.size()); }
  const Worker& Current() const { return request; }

  /// Starts the current request again and closes the dialog that asked.
  void RetryStart();
  /// While it is paused nothing starts.
  void AccessPause(bool isPause) { accessPause = isPause; }
  bool IsPaused() const { return accessPause; }
  /// Drops the current request at the next frame.
  void Cancel();
  /// Run once, by the next Cancel.
  Action cancelCallback;
  /// The game has answered a request itself: ends the loading indicator, the pause and a current request that was
  /// marked as answered elsewhere. A load keeps its place, for its page waits for it.
  void Clear();
  /// Drops everything and shows a page; an empty name shows none.
  void Exit(const std::string& pageName);
  /// The worker's request is over. Whoever is current instead stays.
  void End(const AccessContainer& worker);

  /// Loads a resource from the device.
  Routine Read(Worker worker);

  /// Carries requests to a server. Empty in this edition, which has none.
  std::function<Routine(Worker)> transport;

 protected:
  void Awake() override { instance = instance ? instance : Ref(this); }
  /// After the routines: the next request starts in the frame in which the last one ended.
  void LateUpdate() override;

 private:
  void TakeNext();
  void AccessAsync(Worker worker);
  void Answered(AccessContainer& worker, const std::any& read);
  void Drop(AccessContainer& worker);

  std::deque<Worker> requestList;
  Worker request;
  Routine running;
  bool accessPause = false;
  int downloadCounter = 0;
  static inline Ref<NetWorkController> instance;
};

}  // namespace Zeph
