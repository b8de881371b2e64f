#pragma once

#include <string>
#include <vector>

#include "engine/widgets/styled_control.h"

namespace engine {

/// Shows one of several options; a tap opens the list of all. The list lies above everything in the dropdown's own
/// sorting layer, and a tap beside it closes it.
///
///   <dropdown style="field" options="一月|二月|三月" value="1" at="top 0 240" size="248 76"/>
class Dropdown : public StyledControl, public ClickListener {
 public:
  /// The scale of the opened list, for small text.
  float listScale = 1;

  void SetOptions(std::vector<std::string> next);
  int Value() const { return value; }
  /// Chooses an option. A value out of range becomes the nearest one.
  void SetValue(int next);
  /// After each change, whoever made it.
  Signal<int> changed;

  bool IsOpen() const { return list.Get() != nullptr; }
  void Open();
  void Close();

  void OnPointerClick(const PointerEvent& event) override;
  /// Reads what a layout says: options, value, and what any styled control takes.
  void Build(ElementBuild& build);

 protected:
  const char* Kind() const override { return "dropdown"; }
  void OnDisable() override;

 private:
  void ShowValue();
  void ShowSheet();
  void LayPaper(const Look& look);
  void AddRows(Node& paper, const Look& look);

  std::vector<std::string> options;
  int value = 0;
  Ref<Node> list;  // over the whole view
};

}  // namespace engine
