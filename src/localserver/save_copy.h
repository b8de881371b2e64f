#pragma once

#include <atomic>
#include <filesystem>
#include <vector>

#include "core/date_time.h"
#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "engine/store/writer.h"

namespace Zeph {

/// The player's databases as they were at one moment, whole and all of the same, in a folder beside them. When they
/// turn out to be damaged, he goes on from there.
namespace SaveCopy {

/// Copies what the databases in a folder hold, on a worker. Where nothing has changed since the last copy, that one
/// stays; also where there is no room, which it answers, or where they are damaged, which it throws.
bool Make(const std::filesystem::path& folder, DateTime now);

/// All copies, the newest first. There is one, but for the moment in which the next takes its place.
std::vector<std::filesystem::path> AllIn(const std::filesystem::path& folder);
/// The newest that can be played. Throws SqliteDamage where there is none.
std::filesystem::path Newest(const std::filesystem::path& folder);
/// When a copy was made.
DateTime HourOf(const std::filesystem::path& copy);

/// Puts the databases aside, and the newest copy into their place. From its first step on it comes to its end, if
/// need be at the next start: nobody ever plays with those of two moments.
void Return(const std::filesystem::path& folder);
void FinishReturn(const std::filesystem::path& folder);

}  // namespace SaveCopy

/// Lets a worker copy the player's databases. It stands on the persistent manager object.
class SaveKeeper : public Component {
 public:
  /// None before the manager object exists.
  static SaveKeeper* Instance() { return instance.Get(); }

  /// Called whenever the player has come to rest, and all that he has done is stored. When the copy finds the
  /// databases damaged he hears of it, wherever he is, and the title brings back what it can.
  void Copy();
  bool IsBusy() const { return isWanted || writer.Now() == engine::Writer::State::Busy; }

 protected:
  void Awake() override { instance = *this; }
  void OnDestroy() override;

 private:
  /// It is told once: at the title they may look sound, and nobody is led there again and again. After a copy that
  /// has succeeded any damage is a new one.
  enum class Damage { None, Found, Told };

  Routine CopyAndTell();
  void Begin();

  bool isWanted = false;  // and hasn't begun yet
  std::atomic<Damage> damage = Damage::None;
  engine::Writer writer;
  static inline Ref<SaveKeeper> instance;
};

}  // namespace Zeph
