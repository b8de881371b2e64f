#pragma once

#include "ui/dialogs/dialog_process.h"

namespace Zeph {

/// Explains something where the player comes upon it.
class ExplainModalController : public DialogProcess {
 public:
  /// The pictures are a group of m_asset_subtutorial: GameConfig::Explain has their numbers. None, without a word
  /// to anybody, when the player is known to have seen them. That is asked for when he has, unless connectIgnore.
  static ExplainModalController* CreateModalController(int pageId, Node* parentObject,
                                                       std::function<void(bool)> endCallback,
                                                       bool connectIgnore = false);

  void Init(int pageId, bool ignoreConnect, std::function<void(bool)> callback);

 private:
  static void SendFlag(int pageId);
};

}  // namespace Zeph
