/*
 * Does what an event story's alertMode asks for: start it, say why it waits, or offer it for an
 * item. The dialogs form a chain that passes the same read action along, from the question about
 * the date to the one about the cost and on to Buy. EventStoryStart makes that action, with the
 * way back to the page inside it. GetUserEventNovel stands apart and fetches what the player has
 * read of several events.
 */
#include "closed/storylibrary/library_event_manager.h"

#include <string>
#include <utility>

#include "closed/shop/purchase.h"
#include "core/util_string.h"
#include "core/utility_date_time.h"
#include "data/item_data.h"
#include "data/records/json.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "net/connect_container.h"
#include "scenario/story_start.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"

namespace Zeph::Quest {
namespace {

using nlohmann::json;

constexpr const char *BUY_EVENT_NOVEL = "archive/event/buy", *GET_USER_EVENT_NOVEL_DATA = "archive/event/history";

constexpr const char* waitsForDate =
    "このストーリーは\n{0}\nに閲覧可能になります\n\n{1}を消費してすぐに\n再生することができます\n再生しますか？";
constexpr const char* costs =
    "{0}{1}{2}を消費して\nイベントストーリーを再生します\nよろしいですか？\n\n所持{0}：\n";

void CloseAll() { DialogManager::Instance()->DismissAll(); }

void Ask(const std::string& title, const std::string& message, Action yes) {
  DialogManager* dialogs = DialogManager::Instance();
  // "No" closes all dialogs and not just this one, because the question about the cost is opened
  // without closing the one that led to it.
  dialogs->Show(dialogs->CreateBasicDialog(title, message, "はい", std::move(yes), "いいえ", CloseAll));
}

/// "12,345"
std::string Grouped(int number) {
  std::string text = std::to_string(number);
  const size_t first = number < 0 ? 1 : 0;
  // Works from the right in steps of three and stops at the first digit, or after a minus sign.
  // For 1234567, at goes from 7 to 4 to 1 and gives "1,234,567"; -123456 becomes "-123,456", and
  // 123 never enters the loop.
  for (size_t at = text.size(); at > first + 3;) text.insert(at -= 3, ",");
  return text;
}

void ShowPlayStoryModal(const Action& read) { Ask("ストーリー再生確認", "このストーリーを再生しますか？", read); }

void ShowNoticeConditionModal() {
  CommonDialog::OkOnly("", "このストーリーは\n現在開催中のイベントを進めると\n読めるようになります");
}

/// The story has become free for everybody while the player was thinking.
void ShowStoryReleaseModal(const Action& read, const std::string& item) {
  CommonDialog::OkOnly("", UtilString::Format("公開日時を過ぎたため\n{0}消費なしで再生します", item), read);
}

void Buy(const EventStoryData& story, const Action& read) {
  CloseAll();
  // Tested at the last moment before the purchase. Once the date has passed, no request is sent
  // and no item is used.
  if (UtilityDateTime::IsPeriodAfter(story.storyOpenDate)) {
    return ShowStoryReleaseModal(read, ItemData::GetName(story.consumeItemCategory, story.consumeItemId));
  }
  ConnectContainer request(BUY_EVENT_NOVEL);
  request.argParams["event_id"] = story.eventId;
  request.argParams["quest_id"] = story.questId;
  Shop::Send(std::move(request), read);
}

void ShowUseItemConfirmModal(const EventStoryData& story, const Action& read) {
  const auto [category, id] = std::pair(story.consumeItemCategory, story.consumeItemId);
  const std::string name = ItemData::GetName(category, id);
  const int held = ItemData::GetNumber(category, id);
  const std::string message =
      UtilString::Format(costs, name, Grouped(story.consumeAmount), ItemData::GetUnit(category, id)) +
      Grouped(held) + " → ";
  // The message so far ends with an arrow, and what follows depends on the amount. Holding 5 at a
  // cost of 3 gives "5 → 2"; holding 2 gives the arrow and the words that there is not enough.
  // Holding exactly 3 is enough and leaves 0.
  if (held < story.consumeAmount)
    return CommonDialog::OkOnly("", message + "所持" + name + "が足りません", CloseAll);
  // The story and the action are captured as copies, because the answer comes after this function
  // has returned.
  Ask("", message + Grouped(held - story.consumeAmount), [story, read] { Buy(story, read); });
}

void ShowReleaseConfirmModal(const EventStoryData& story, const Action& read) {
  const std::string item = ItemData::GetName(story.consumeItemCategory, story.consumeItemId);
  Ask("", UtilString::Format(waitsForDate, story.strStoryOpenDate, item),
      [story, read] { ShowUseItemConfirmModal(story, read); });
}

}  // namespace

Action LibraryEventManager::EventStoryStart(const EventStoryData& story, std::any back) {
  // The way back is prepared now, while the page still has its arguments; the story itself starts
  // only when the action runs. The copy of the story keeps the action independent of the list it
  // came from.
  return [story, ready = Novel::StoryStart::FromPage(*this, std::move(back))] {
    CloseAll();
    Novel::StoryStart::ReadOfEvent(story, ready);
  };
}

void LibraryEventManager::SetModalByAlert(const EventStoryData& story, std::any back) {
  const Action read = EventStoryStart(story, std::move(back));
  switch (story.alertMode) {
    case EventStoryData::ALERT_MODE::READ:
    case EventStoryData::ALERT_MODE::RELEASE_NOT_READ:
      return ShowPlayStoryModal(read);
    case EventStoryData::ALERT_MODE::EVENT_NOT_READ:
      // The only waiting state without an offer: the player gets a notice and read is not used.
      return ShowNoticeConditionModal();
    case EventStoryData::ALERT_MODE::NOT_EVENT_NOT_READ:
      return ShowReleaseConfirmModal(story, read);
    case EventStoryData::ALERT_MODE::NONE:
      return;
  }
}

void LibraryEventManager::GetUserEventNovel(const std::vector<int>& eventIds,
                                            std::function<void(const Rows<UserEventNovel>&)> told) {
  ConnectContainer request(GET_USER_EVENT_NOVEL_DATA);
  // Here the callback runs before this method returns, otherwise only with the answer. Callers
  // must be ready for both.
  if (!GameManager::IsAnswered(request.Url())) return told({});
  std::string ids;
  // The events 7, 8 and 12 become "7,8,12".
  for (const int id : eventIds) ids += (ids.empty() ? "" : ",") + std::to_string(id);
  request.argParams["event_ids"] = ids;
  const auto tell = [told](const Answer& answer) {
    // An answer without "list" counts as no rows.
    told(AnswerAs<json>(answer).value("list", Rows<UserEventNovel>()));
  };
  GameManager::Instance()->AccessRequest(std::move(request), WhileThere(*this, tell));
}

}  // namespace Zeph::Quest
