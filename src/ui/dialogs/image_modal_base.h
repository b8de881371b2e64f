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

/// The base of dialogs that are turned page by page, each with its picture. Derived classes add what else stands on
/// a page.
class ImageModalBase : public BaseDialogContent {
 public:
  Ref<RawImage> displayImage;
  /// Seconds for which all buttons ignore further taps after a tap.
  float tapSeconds = 0;

  int NowPage() const { return nowPage; }
  bool IsLastPage() const { return nowPage + 1 == static_cast<int>(pageUrls.size()); }
  void Appear() override;
  void Wire(Wires& w) override;

 protected:
  /// Makes a page for each picture and shows them once all have come or failed. Answers false when there are no
  /// pages.
  bool GetPageImage(std::vector<std::string> urls, Action endCB);
  virtual void SetPageView();
  /// Shows a page. A page beyond the last one ends the dialog.
  void TurnTo(int page);
  virtual void SetNextPage() { TurnTo(nowPage + 1); }
  void SetPrevPage() { TurnTo(nowPage - 1); }
  void End() { Run(endCallback); }
  void OnPush(Button& button, Action action);

 private:
  void SuccessCB(const std::string& url, std::shared_ptr<Texture> picture);

  std::vector<std::string> pageUrls;
  std::map<std::string, std::shared_ptr<Texture>> pictures;  // by address, because pages may share a picture
  size_t nowGetImgNum = 0;                                   // how many pictures have come or failed
  int nowPage = 0;
  Action endCallback;
  double openFrom = 0;  // when the buttons accept the next tap
};

}  // namespace Zeph
