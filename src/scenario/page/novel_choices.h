#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"
#include "scenario/reading.h"

namespace engine {
class Group;
class LayoutGroup;
}  // namespace engine

namespace Zeph {
class SimpleDialog;
}

namespace Zeph::Novel {

/// The forks of a story. At a question the reader chooses the way, at a branching the server has chosen it.
class NovelChoices : public Component, public Performer {
 public:
  /// The panel of an open question.
  Ref<Group> dialog;
  Ref<LayoutGroup> buttonParent;

  void Wire(Wires& w) override;
  void Initialize(NovelApp& novelApp) override { app = novelApp; }
  void Perform(const Delivery& tag) override;

 private:
  void Ask(const Delivery& question);
  Routine Appear();
  void Fade(float alpha, double seconds);
  void AddButtons();
  void OnDialogClick(const Tag& option);
  Routine GiveWay(Ref<SimpleDialog> confirmation);
  void OnConfirmed(const Tag& option, SimpleDialog& confirmation);
  void OnDialogPositive(const Tag& option);
  Routine GoOn(Delivery question, std::string label);
  void Close();

  Ref<NovelApp> app;
  float roomySpacing = 0;
  Tween fade;
  std::vector<Tag> options;
  std::optional<Delivery> asked;  // the open question
};

}  // namespace Zeph::Novel
