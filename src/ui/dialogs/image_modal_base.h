#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
class RawImage;
class Texture;
}  // namespace engine

namespace Zeph {

/// The base of dialogs that are turned page by page, each with its picture. What else stands on a page is up to
/// each of them.
class ImageModalBase : public BaseDialogContent {
 public:
  Ref<RawImage> displayImage;
  /// Taps that follow sooner are lost, whichever button they hit.
  float tapSeconds = 0;

  int NowPage() const { return nowPage; }
  bool IsLastPage() const { return nowPage + 1 == static_cast<int>(pageUrls.size()); }
  void Appear() override;
  void Wire(Wires& w) override;

 protected:
  /// A page for each picture. They are shown once all have been answered; one that can't be read is none. No pages:
  /// there is nothing to wait for.
  bool GetPageImage(std::vector<std::string> urls, Action endCB);
  virtual void SetPageView();
  /// Where there is no such page the reader has come to the end.
  void TurnTo(int page);
  void End() { Run(endCallback); }
  void OnPush(Button& button, Action action);

 private:
  void SuccessCB(const std::string& url, std::shared_ptr<Texture> picture);

  std::vector<std::string> pageUrls;
  std::map<std::string, std::shared_ptr<Texture>> pictures;  // by where they come from: pages may share one
  size_t nowGetImgNum = 0;                                   // so many have been answered
  int nowPage = 0;
  Action endCallback;
  double openFrom = 0;  // for the next tap
};

}  // namespace Zeph
