#pragma once

#include "ui/dialogs/dialog_process.h"

namespace Zeph {

/// Explains something in pictures when the player first comes across it.
class ExplainModalController : public DialogProcess {
 public:
  /// The pictures are a group of m_asset_subtutorial: GameConfig::Explain has their numbers. None, and no callback,
  /// when the player has seen them already. Unless connectIgnore is set, the server is told when he has seen them.
  static ExplainModalController* CreateModalController(int pageId, Node* parentObject,
                                                       std::function<void(bool)> endCallback,
                                                       bool connectIgnore = false);

  void Init(int pageId, bool ignoreConnect, std::function<void(bool)> callback);

 private:
  static void SendFlag(int pageId);
};

}  // namespace Zeph
