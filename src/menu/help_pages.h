#pragma once

#include <string>

#include "menu/help_controller.h"
#include "ui/lists/scroll_list_product.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class ScrollListController;

namespace HelpScene {

class HelpDetailProduct;

class HelpProduct : public ScrollListProduct {
 public:
  Ref<Button> button;
  Ref<Label> detailText;

  void Wire(Wires& w) override;

 protected:
  void SetData(CellData& row) override;
  void Start() override;
};

/// What the two lists of the help have in common.
class HelpListPage : public BaseContentPage {
 public:
  Ref<ScrollListController> scrollController;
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
  void SetDataList(int parentId) override;
  void OnClick(int helpId) override;

 protected:
  std::string GetPageName() const override { return "Help"; }
  std::string GetPageTitle() const override { return "ヘルプ"; }
  void OnAwake() override;
  void OnLoadComplete() override;
};

/// The articles of one topic.
class HelpSubCanvasController : public HelpListPage {
 public:
  void SetDataList(int parentId) override;
  void OnClick(int helpId) override;

 protected:
  std::string GetPageName() const override { return "HelpSub"; }
  std::string GetPageTitle() const override { return {}; }
  void OnLoadComplete() override;
};

/// One article.
class HelpDetailCanvasController : public BaseContentPage {
 public:
  Ref<HelpDetailProduct> helpDetailProduct;
  Ref<Button> btnContact;
  HelpState helpController;

  void SetDataList(const std::string& about, bool isWebView);

  void Wire(Wires& w) override;

 protected:
  std::string GetPageName() const override { return "HelpDetail"; }
  std::string GetPageTitle() const override { return {}; }
  void OnAwake() override;
  void OnLoadComplete() override;
  void OnFadeStart() override;
  void OnFadeComplete() override;
};

}  // namespace HelpScene
}  // namespace Zeph
