#pragma once

#include <string>

#include "core/engine.h"
#include "data/records/rows.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Label;
class RawImage;
}  // namespace engine

namespace Zeph {

struct m_Tutorial_User_Name;

namespace Profile {

/// The sheet on which the player writes the protagonist's name. The page that shows it stores the name.
class PlayerNameInput : public Component {
 public:
  static constexpr const char* DEFAULT_NAME = "詩名";

  Ref<Label> txtName;
  Ref<Button> btnDecision;
  Ref<Button> btnRandom;
  Ref<Button> btnName;
  Ref<RawImage> bgImage;
  /// No dialog of the decision is open.
  bool blockFlag = true;
  /// The name can be edited.
  bool isInput = false;

  /// The action runs when the player has confirmed a name, and closes the question.
  void Setup(Action callback);
  /// Without blanks around it.
  std::string GetComment() const;
  /// Shows the stored name.
  void Initialize();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void SetNameText();
  void Decide(const Action& callback);
  void ChooseRandom();

  Rows<m_Tutorial_User_Name> nameList;
};

/// Tells the player that the text can't be a name. The action runs before its dialog closes.
void TellInputError(const Action& close);

}  // namespace Profile
}  // namespace Zeph
