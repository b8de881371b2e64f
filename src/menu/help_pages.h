#pragma once

#include <string>

#include "menu/help_controller.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}  // namespace engine

namespace Zeph {

class RecordList;

namespace HelpScene {

class HelpDetailProduct;

/// What the two lists of the help have in common.
class HelpListPage : public BaseContentPage {
 public:
  using Args = HelpState;

  Ref<RecordList> scrollController;
  HelpState helpController;

  virtual void SetDataList(int parentId) = 0;
  virtual void OnClick(int helpId) = 0;

  void Wire(Wires& w) override;

 protected:
  /// The rows below a topic that pass.
  void Fill(const std::function<bool(const HelpNode&)>& passes);
};

/// The topics.
class HelpCanvasController : public HelpListPage {
 public:
  static constexpr const char* PAGE = "Help";

  void SetDataList(int parentId) override;
  void OnClick(int helpId) override;

 protected:
  void OnAwake() override;
  void OnLoadComplete() override;
};

/// The articles of one topic.
class HelpSubCanvasController : public HelpListPage {
 public:
  static constexpr const char* PAGE = "HelpSub";

  void SetDataList(int parentId) override;
  void OnClick(int helpId) override;

 protected:
  void OnLoadComplete() override;
};

/// One article.
class HelpDetailCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "HelpDetail";
  using Args = HelpState;

  Ref<HelpDetailProduct> helpDetailProduct;
  Ref<Button> btnContact;
  HelpState helpController;

  void SetDataList(const std::string& about, bool isWebView);

  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;
  void OnLoadComplete() override;
  void OnFadeStart() override;
  void OnFadeComplete() override;
};

}  // namespace HelpScene
}  // namespace Zeph
