#pragma once

#include <optional>
#include <vector>

#include "data/partners/user_member_filter_model.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Toggle;
}  // namespace engine

namespace Zeph::Library {

/// Above a list of new stories: its filter, and the choice between all cards and one for each partner.
class NewStoryTools : public Component {
 public:
  Ref<Button> btnFilter;
  Ref<Toggle> btnAllDisplay, btnNotAllDisplay;
  /// The player wants to see other cards.
  Signal<> changed;

  /// To be called once the new stories are known.
  void Begin();
  std::vector<Model::UserModel::Card> Cards() const { return model->FilteredUserMembers(); }

  void Wire(Wires& w) override;

 private:
  void Choose(bool isAll);
  void Change(const Filter::UserMemberFilterModel& next);

  std::optional<Filter::UserMemberFilterModel> model;
};

}  // namespace Zeph::Library
