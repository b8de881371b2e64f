#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Zeph::HelpScene {

/// A row of the help's table.
struct HelpNode {
  int helpId = 0;
  int parentId = 0;
  std::string title;
  std::string about;
  int action = 0;
};

/// The place in the help that is open. The help's three pages hand it to each other.
class HelpController {
 public:
  enum class State { Top = 0, Sub = 1, Detail = 2 };

  int helpId = 0;
  int subHelpId = 0;
  int detailHelpId = 0;
  State state = State::Top;
  std::vector<HelpNode> node;

  void Init();
  void LoadMasterData();
  /// Whose rows a list shows next. An article has none below it.
  void SetNextParentId(int index) {
    if (state != State::Detail) helpId = index;
  }
  /// Empty for an unknown one.
  static std::string GetNavigationName(int helpId);
};
using HelpState = std::shared_ptr<HelpController>;

}  // namespace Zeph::HelpScene
