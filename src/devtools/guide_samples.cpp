/*
 * Puts sample sentences and pictures into the master data in memory. Each table is filled only
 * while it is empty, so rows that are there stay, and a second call adds nothing.
 */
#include "devtools/guide_samples.h"

#include <string>
#include <vector>

#include "core/config/tutorial.h"
#include "data/master_data_pack.h"
#include "data/packs.h"

namespace Zeph {
namespace {

using Group = GameConfig::Navigation::Group;

struct Sentence {
  Group group;
  int height;
  int skipTo;
  const char* words;
};
// Three groups share this list, and the rows keep its order. "$username$" is passed on as it
// stands; nothing here puts a name in.
const std::vector<Sentence> sentences = {
    {Group::STEP1, 3, 4, "$username$さん、\n案内なら、あたしがします。"},
    {Group::STEP1, 4, 4, "見てほしいものには、\n灯りをあてます。"},
    {Group::STEP1, 5, 0, "これは、さわれますよ。\nすんだら、この紙を。"},
    {Group::STEP1, 1, 0, "では、あたしは舟に戻ります。"},
    {Group::HOME, 4, 0, "$username$さん、お帰りで。\nみんな、待ってますよ。"},
    {Group::BEGINNER_HOME, 4, 0, "物語のつづきは、\nこの金の灯りから。"},
};

}  // namespace

void FillGuideTables() {
  MasterDataPack& master = Master();
  if (master.m_asset_navigation_message.empty()) {
    std::vector<m_Asset_Navigation_Message> rows;
    // The names are bound by position, so they have to follow the order of the fields in Sentence.
    for (const auto& [group, height, skipTo, words] : sentences) {
      rows.push_back({.navigation_message_group_id = static_cast<int>(group),
                      .chara_name = "郵便屋",
                      .chara_pos_id = height,
                      .message = words,
                      .image_file_name = "postman.png",
                      .next_message_id = skipTo});
    }
    master.m_asset_navigation_message = std::move(rows);
  }
  if (master.m_asset_subtutorial.empty()) {
    // DialogSamplesPage opens its explanation with this same constant; the two have to agree.
    constexpr int group = GameConfig::Explain::SUB_TUTORIAL_CURRENTSTORY_TOP;
    master.m_asset_subtutorial = {
        {1, group, "reading_1.png"}, {2, group, "reading_2.png"}, {3, group, "reading_3.png"}};
  }
}

}  // namespace Zeph
