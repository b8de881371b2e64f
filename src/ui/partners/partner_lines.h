#pragma once

#include <cstddef>
#include <string>

#include "core/config/message.h"
#include "core/engine.h"
#include "core/util_random.h"
#include "data/partners/user_member_custom.h"
#include "data/records/rows.h"
#include "data/tables/messages.h"
#include "data/tables/partners.h"

namespace Zeph {

/// Which of a table's lines a partner may say. His cards share the lines of the first form.
class AssetMessage {
 public:
  using NovelType = GameConfig::Member::NovelType;
  using Category = GameConfig::AssetMessage::CategoryPartner;
  using UseType = GameConfig::AssetMessage::UseType;

  /// Those that suit the route which the card is reading; category 0 is any.
  template <class Line>
  static Rows<Line> GetMessageList(const Rows<Line>& list, const UserMemberCustom& card, int category) {
    return list.Where([&](const Line& line) {
      return card.baseMaster && line.member_id == card.baseMaster->member_id && Suits(card, line.use_type) &&
             (category == 0 || line.message_category == category);
    });
  }
  /// The same for a card that isn't the player's.
  template <class Line>
  static Rows<Line> GetMessageList(const Rows<Line>& list, int memberId, NovelType route, int category) {
    return GetMessageList(list, OfNobody(memberId, route), category);
  }
  /// Those of exactly this card, on whatever route.
  template <class Line>
  static Rows<Line> GetMessageListFromInfiniteLove(const Rows<Line>& list, int memberId, int category) {
    return list.Where([&](const Line& line) {
      return line.member_id == memberId && (category == 0 || line.message_category == category);
    });
  }

  /// One by lot, none out of none.
  template <class Line>
  static Row<Line> Choose(const Rows<Line>& lines) {
    return lines.At(static_cast<size_t>(UtilRandom::Next(static_cast<int>(lines.size()))));
  }

  /// What he says on the partners' pages. As long as nobody has written that down, it is one of his lines at home;
  /// a secret is one of those that he keeps there until his story has been read.
  static Row<AssetMessageBase> GetMessage(const User_Member& card, Category category);
  /// What anybody may hear from him at home, by whichever of his cards.
  static Row<AssetMessageBase> GetLineAtHome(int memberId, UseType use = UseType::Normal);

 private:
  static bool Suits(const UserMemberCustom& card, int useType);
  static UserMemberCustom OfNobody(int memberId, NovelType route);
};

/// As they stand in his balloon: a table may say where a line ends.
std::string WordsOf(const AssetMessageBase& line);

/// Says it in place of whatever is being said.
void Speak(const AssetMessageBase& line, Action ended = {});

}  // namespace Zeph
