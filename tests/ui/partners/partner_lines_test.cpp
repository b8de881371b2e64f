/*
 * Covers which lines a partner may say and how they sound. The first half filters rows by member,
 * by the road the card has taken and by category, using a small table in which the digits of
 * use_type spell out the result. The second half writes a sound sheet of its own and follows the
 * voice through Speak: a new line replaces the old one, and leaving the page silences it. Speech
 * is judged by the player's state in one test and by the mixed samples in another.
 */
#include "ui/partners/partner_lines.h"

#include <algorithm>
#include <cmath>

#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/master_data_pack.h"
#include "engine/sound/sound.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "net/cache/util_file.h"
#include "tests/engine/sound/sheet_maker.h"
#include "tests/support/running_game.h"

using namespace Zeph;

namespace {

// The awakened card is the next id after the plain one, yet the lines are written under the plain
// id and have to be found for both.
constexpr int shirube = 10103000, awake = shirube + 1, summer = 10103010;

class PartnerLines : public GameAtPage {
 protected:
  using Lines = Rows<m_Asset_Message_Partner>;

  /// Of each use a greeting, and a secret for everybody.
  static Lines Written() {
    // Rows 0 to 6 get the uses 1 to 7 in category 1001. Row 7 is the secret, use 4 in category
    // 5001, so use 4 occurs twice.
    std::vector<m_Asset_Message_Partner> lines(8);
    for (size_t i = 0; i < lines.size(); ++i) {
      lines[i].member_id = shirube;
      lines[i].use_type = i < 7 ? static_cast<int>(i) + 1 : 4;
      lines[i].message_category = i < 7 ? 1001 : 5001;
    }
    return lines;
  }
  /// 1 before he awakes, 2 on the road of law, 3 on that of chaos, 4 always, 5 to 7 two of the first three.
  static std::string UsesOf(const Lines& lines) {
    // Keeps the order of the rows, so the expected strings check that as well.
    std::string uses;
    for (const auto& line : lines) uses += std::to_string(line.use_type);
    return uses;
  }
  static User_Member Card(int memberId, int novelStatus) {
    User_Member card;
    card.member_id = memberId;
    card.novel_status = novelStatus;
    return card;
  }
};

TEST_F(PartnerLines, SuitTheRoadsThatTheCardHasTaken) {
  // A card may have taken both roads, and then it gets 2, 3 and 4 whichever it stands on now. The
  // mixed uses 5 to 7 come just for the awakened card without a road.
  const struct {
    const char* who;
    int memberId, novelStatus;
    const char* uses;
  } cases[] = {{"not awake", shirube, 1, "14"},        {"awake without a road", awake, 1, "1234567"},
               {"on the road of law", awake, 2, "24"}, {"on the road of chaos", awake, 4, "34"},
               {"both, now chaos", awake, 3, "234"},   {"both, now law", awake, 5, "234"},
               {"another card of his", summer, 1, ""}};
  for (const auto& [who, memberId, novelStatus, uses] : cases) {
    const UserMemberCustom card(Card(memberId, novelStatus));
    EXPECT_EQ(UsesOf(AssetMessage::GetMessageList(Written(), card, 1001)), uses) << who;
  }
  const UserMemberCustom card(Card(shirube, 1));
  // Category 0 doesn't filter: the greetings 1 and 4 come, then the secret, which is a 4 too.
  EXPECT_EQ(UsesOf(AssetMessage::GetMessageList(Written(), card, 0)), "144") << "of any category";
  EXPECT_EQ(UsesOf(AssetMessage::GetMessageList(Written(), card, 9001)), "");
  using Road = GameConfig::Member::NovelType;
  // This form takes an id and a road in place of a card and gives the same as the card with status
  // 4 above.
  EXPECT_EQ(UsesOf(AssetMessage::GetMessageList(Written(), awake, Road::Chaos, 1001)), "34") << "nobody's card";
}

TEST_F(PartnerLines, AreThoseAtHomeWhereNoneAreWritten) {
  // Gives the member whose line was picked, or 0 if there was none.
  const auto speakingOf = [](int memberId) {
    const auto line = AssetMessage::GetMessage(Card(memberId, 1), AssetMessage::Category::PARTNER_TOP);
    return line ? line->member_id : 0;
  };
  EXPECT_EQ(speakingOf(summer), shirube) << "a season's card has none of its own";
  // The shipped table is replaced by a single blank row, so there is no line left to fall back on.
  GameManager::Instance()->master->m_asset_message_partner = std::vector<m_Asset_Message_Partner>(1);
  EXPECT_EQ(speakingOf(summer), 0);
}

/// "one second" lasts as long as that; "endless" ends only when somebody ends it.
class SpokenLines : public PartnerLines {
 protected:
  SpokenLines() {
    // Both cues share one file. The loop runs to sample 44100, which is one second at this rate.
    // The sheet lies in the local media cache, where the voice name "test" is looked up.
    WriteSheet(UtilFile::LocalMediaCachePath() + "sound/voice/test.acb",
               R"({"cues":{"one second":{"file":"x.ogg"},"endless":{"file":"x.ogg","loop":[0,44100]}}})",
               {{"x.ogg", EncodeOgg(Tone(0.4f), 44100)}});
  }
  static void Say(const char* voice) {
    m_Asset_Message_Partner line;
    line.voice_file_name = "test";
    line.voice_name = voice;
    Speak(line);
  }
};

TEST_F(SpokenLines, ANewOneEndsTheOneBefore) {
  Say("endless");
  // Twice the length of the file, so it plays on because of its loop.
  Run(2);
  EXPECT_TRUE(AppMgrs::Audio()->sourceVoice->IsPlaying());
  Say("one second");
  Run(0.5);
  EXPECT_TRUE(AppMgrs::Audio()->sourceVoice->IsPlaying());
  // One and a half seconds after the second line began. Were the endless one still going
  // underneath, the voice would still be playing.
  Run(1);
  EXPECT_FALSE(AppMgrs::Audio()->sourceVoice->IsPlaying());
}

TEST_F(SpokenLines, EndWithThePageThatSaysThem) {
  float loudest = 0;
  app.sound.listener = [&](const float* stereo, size_t frames) {
    // The samples are interleaved, left and right, so there are twice as many as frames.
    for (size_t i = 0; i < 2 * frames; ++i) loudest = std::max(loudest, std::abs(stereo[i]));
  };
  const auto hear = [&] {
    // Starts anew each time, so that what sounded before doesn't count.
    loudest = 0;
    Run(0.2);
    return loudest;
  };
  for (const char* page : {"Home", "QuestCharaSelect"}) {
    Come(page);
    // The listener hears the whole mix, and music would hide whether the voice has stopped.
    SoundManager::Instance().StopBgm();
    Say("endless");
    Run(2);
    EXPECT_GT(hear(), 0.1f) << page;
    Page(page)->StartNextScene("A");
    Run(1);
    // Exactly zero: not even a faint rest of the voice may remain a second after the page was
    // left.
    EXPECT_EQ(hear(), 0) << page;
  }
}

TEST(AssetMessage, OnlyAUseHasANumber) {
  // Goes one or more past both ends, from -1 to 8, because the cast lets values through that are
  // no use at all; those give 0.
  for (int number = -1; number <= 8; ++number) {
    const int expected = number >= 1 && number <= 7 ? number : 0;
    EXPECT_EQ(AssetMessage::ConvertIntFromUseType(static_cast<AssetMessage::UseType>(number)), expected);
  }
}

}  // namespace
