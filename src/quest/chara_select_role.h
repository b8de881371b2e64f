#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "net/connect_container.h"
#include "quest/data_access.h"

namespace Zeph {

class BaseContentPage;

namespace Quest::CharaSelect {

/// What happens when the player chooses a partner on the page "QuestCharaSelect". It depends on why that page was
/// opened.
class ICharaSelectRole : public Component {
 public:
  virtual void OnSelect(const CharaSelectData& partner) = 0;
  /// While this is true, nothing else can be done on the page.
  virtual bool IsBusy() const { return false; }

 protected:
  BaseContentPage& Page() const;
};

/// Makes the partner's main story the current one.
class MainQuestRole : public ICharaSelectRole {
 public:
  void OnSelect(const CharaSelectData& partner) override;
  bool IsBusy() const override { return isBusy; }

 private:
  void Choose(MainMemberId partner);
  Routine BeginStory();
  /// After a failure the player hears why, and may choose again.
  AnswerAction Stay();

  bool isBusy = false;
};

/// Opens the chapters of the partner's main story, to be read again.
class MemoryRole : public ICharaSelectRole {
 public:
  void OnSelect(const CharaSelectData& partner) override;
};

/// Opens the partner's free quests.
class FreeQuestRole : public ICharaSelectRole {
 public:
  void OnSelect(const CharaSelectData& partner) override;
};

/// Tells which stories have to be read before this partner can be chosen.
void ShowErrorDialog(const CharaSelectData& partner);

}  // namespace Quest::CharaSelect
}  // namespace Zeph
