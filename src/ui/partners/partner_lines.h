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

/// Finds the lines that a partner can say. An awakened card has the lines of its first form.
class AssetMessage {
 public:
  using NovelType = GameConfig::Member::NovelType;
  using Category = GameConfig::AssetMessage::CategoryPartner;
  using UseType = GameConfig::AssetMessage::UseType;

  /// The lines that suit the route which the card is reading; category 0 stands for all.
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
  /// The lines of exactly this card, whatever the route.
  template <class Line>
  static Rows<Line> GetMessageListFromInfiniteLove(const Rows<Line>& list, int memberId, int category) {
    return list.Where([&](const Line& line) {
      return line.member_id == memberId && (category == 0 || line.message_category == category);
    });
  }

  /// What a line's `use_type` is for a use; 0 when there is no such use.
  static constexpr int ConvertIntFromUseType(UseType use) {
    return use >= UseType::Normal && use <= UseType::LawAndChaos ? static_cast<int>(use) : 0;
  }

  /// A random line; none when there are no lines.
  template <class Line>
  static Row<Line> Choose(const Rows<Line>& lines) {
    return lines.At(UtilRandom::Next(static_cast<int>(lines.size())));
  }

  /// A line for the partners' pages. The tables have none of their own yet, so it is one of his lines at home; for
  /// a secret, one that he says there only after his story has been read.
  static Row<AssetMessageBase> GetMessage(const User_Member& card, Category category);
  /// His lines at home, found by any of his cards, and one of them.
  static Rows<m_Asset_Message_Home> GetLinesAtHome(int memberId, UseType use = UseType::Normal);
  static Row<AssetMessageBase> GetLineAtHome(int memberId, UseType use = UseType::Normal) {
    return Choose(GetLinesAtHome(memberId, use));
  }

 private:
  static bool Suits(const UserMemberCustom& card, int useType);
  static UserMemberCustom OfNobody(int memberId, NovelType route);
};

/// The line's words for a balloon. A table can mark where a line ends.
std::string WordsOf(const AssetMessageBase& line);

/// Plays the line's voice and ends any other.
void Speak(const AssetMessageBase& line, Action ended = {});

}  // namespace Zeph
