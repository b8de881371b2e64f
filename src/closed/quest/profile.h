#pragma once

#include "data/records/rows.h"
#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

struct m_Main_Member;

namespace Quest {

/// The profile of a main story's partner.
class Profile : public BaseDialogContent {
 public:
  Ref<Label> Kana, CharaName, Cv, Birth, Job, Personal;
  Ref<Button> btnSelf;

  /// Nothing happens while one is open.
  static void ShowProfile(const Row<m_Main_Member>& partner);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void SetUp(const m_Main_Member& partner);
};

}  // namespace Quest
}  // namespace Zeph
