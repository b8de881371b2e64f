#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

/// For developers: a page to begin a new one from. Its buttons show the ways on.
class ExamplePage : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "ExamplePage";
  /// What it can be opened with: GoTo<ExamplePage>({.told = "..."}).
  struct Args {
    std::string told = "ここに、ページの中身が立ちます。";
  };

  Ref<Label> told;
  Ref<Button> next, previous, home, addNote, removeNote;

  void Wire(Wires& w) override;

 protected:
  void OnLoadComplete() override;
  void OnStart() override;
  void OnFadeStart() override;
};

}  // namespace Zeph
