#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/node.h"

namespace engine {
class ScrollView;
}

namespace Zeph {

/// A page of text, as long as it needs to be. It is written like a letter; empty lines part its blocks:
///
///   # 題
///   ## 見出し
///   文はそのまま。<b>だいじなところ</b>は太く。
///   <img src="icon-oil-ink"/>
///   ---
class TextPage : public Component {
 public:
  Ref<ScrollView> window;
  /// Holds one node for each block, made from the layouts beside the page's own.
  Ref<Node> blocks;
  /// The paper below the text; hidden when the page lies on another paper.
  Ref<Node> paper;

  void Show(const std::string& text);

  void Wire(Wires& w) override;

 private:
  void Add(const std::string& block);
  Node* AddBlock(const char* layout, const std::string& words = {});
  void AddPicture(const std::string& name);
};

}  // namespace Zeph
