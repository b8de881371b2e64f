#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "devtools/novel_list_data.h"
#include "engine/scene/component.h"

namespace engine {
class Dropdown;
}

namespace Zeph::Novel {

class NovelListCanvasController;

/// What narrows the developers' list: a kind of story, within it a title or a person, within that one partner. The
/// choices are kept.
class RefineNovelList : public Component {
 public:
  /// What a dropdown offers. At its first position, or without any, it narrows nothing.
  struct Option {
    std::string name;
    int id = 0;
  };
  using Options = std::vector<Option>;

  Ref<NovelListCanvasController> novelListCanvasController;
  Ref<Dropdown> categoryDropDown, categorySubDropDown, categoryCharacterDropDown;

  /// Needs the tables.
  void Initialize();
  /// The choices of the last time.
  void LoadValue();
  void SaveValue() const;

  void Wire(Wires& w) override;

 private:
  void OnValueChanged(int position);
  void OnValueChangedSub(int position);
  void OnValueChangedSubChara(int position);
  void Refine(const NovelListFilter& filter);

  Options subCategories, characters;
};

}  // namespace Zeph::Novel
