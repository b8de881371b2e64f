#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "quest/data_access.h"

namespace Zeph {

class BaseContentPage;

namespace Quest::CharaSelect {

/// What it means to choose somebody. That depends on where one comes from.
class ICharaSelectRole : public Component {
 public:
  virtual void OnSelect(const CharaSelectData& partner) = 0;
  /// While this is true, nothing else can be done on the page.
  virtual bool IsBusy() const { return false; }

 protected:
  BaseContentPage& Page() const;
};

/// Whose main story is read from now on.
class MainQuestRole : public ICharaSelectRole {
 public:
  void OnSelect(const CharaSelectData& partner) override;
  bool IsBusy() const override { return isBusy; }

 private:
  void Choose(MainMemberId partner);
  Routine BeginStory();

  bool isBusy = false;
};

/// Whose main story is read again.
class MemoryRole : public ICharaSelectRole {
 public:
  void OnSelect(const CharaSelectData& partner) override;
};

/// Whose stories have to be read before this partner can be chosen.
void ShowLockedDialog(const CharaSelectData& partner);

}  // namespace Quest::CharaSelect
}  // namespace Zeph
