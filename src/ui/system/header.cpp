/*
 * Writes what its HeaderInfoChanger publishes into labels and a picture. Awake subscribes to the
 * four streams; ReloadHeader then has the changer publish, and the values come back through those
 * subscriptions. When the changer publishes nothing, the old contents stay.
 */
#include "ui/system/header.h"

#include "data/user_info.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "ui/system/header_info_changer.h"

namespace Zeph::System {
namespace {

const Kind<Header> kind("Header");
constexpr int introduction = 0;
constexpr int lastChapter = 9;

}  // namespace

void Header::Wire(Wires& w) {
  w(content, "content")(next, "next")(memberName, "memberName");
  w(chapterNumText, "chapterNumText")(chapterTopText, "chapterTopText");
  w(storyNumText, "storyNumText")(memberImage, "memberImage")(infoChanger, "infoChanger");
}

void Header::Awake() {
  infoChanger->OnUpdateChapter().Subscribe(*this, [this](int chapter) { ShowChapter(chapter); });
  infoChanger->OnUpdateStory().Subscribe(*this,
                                         [this](int story) { storyNumText->SetText(std::to_string(story)); });
  infoChanger->OnUpdateMemberName().Subscribe(*this,
                                              [this](const std::string& name) { memberName->SetText(name); });
  infoChanger->OnUpdateMemberImage().Subscribe(*this, [this](const SpriteRef& picture) {
    // The changer sends an empty picture when it finds no icon; the previous one then stays.
    if (picture) memberImage->SetSprite(picture);
  });
  visible.Subscribe(*this, [this](bool shown) { content->SetActive(shown); });
}

// Chapter 0 reads 導入 without the top text, 9 reads 最終, and 3 simply 3.
void Header::ShowChapter(int chapter) {
  next->SetActive(true);
  chapterTopText->node->SetActive(chapter != introduction);
  chapterNumText->SetText(chapter == lastChapter    ? "最終"
                          : chapter == introduction ? "導入"
                                                    : std::to_string(chapter));
}

void Header::ReloadHeader() {
  // Without a user status enable stays as it was; otherwise it turns true even if the changer
  // finds nothing to publish.
  if (!GameManager::Instance()->userInfo->UserStatus()) return;
  infoChanger->UpdateInfo();
  enable = true;
}

}  // namespace Zeph::System
