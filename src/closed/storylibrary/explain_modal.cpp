/*
 * Shows the pictures of one tutorial group as pages to turn. Init collects the group's rows, sorts
 * them, builds a path for each and hands the paths and the end callback to the base class. The
 * buttons call the base's steps forth and back, and SetPageView sets which of them the present
 * page shows.
 */
#include "closed/storylibrary/explain_modal.h"

#include <algorithm>
#include <utility>

#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"

namespace Zeph {
namespace {

const Kind<ExplainModal> kind("ExplainModal");

/// The two halves of a group's six digits.
constexpr const char* EXPLAIN_IMAGE_PATH = "image/sub_tutorial/{0:D3}/{1:D3}/";

}  // namespace

void ExplainModal::Wire(Wires& w) {
  ImageModalBase::Wire(w);
  w(BtnPrev, "BtnPrev")(BtnNext, "BtnNext")(BtnOk, "BtnOk");
}

void ExplainModal::Awake() {
  ImageModalBase::Awake();
  OnPush(*BtnPrev, [this] { SetPrevPage(); });
  for (const auto& button : {BtnNext, BtnOk}) OnPush(*button, [this] { SetNextPage(); });
}

bool ExplainModal::Init(int pageId, Action endCB) {
  auto pages =
      GameManager::Instance()
          ->master->m_asset_subtutorial.Where([&](const auto& row) { return row.sub_tutorial_group_id == pageId; })
          .Copy();
  // Rows with the same sequence number keep the order of the table.
  std::ranges::stable_sort(pages, {}, &m_Asset_Subtutorial::sub_tutorial_seq_id);
  // Group 12034 is split into 12 and 34, which gives the folder "image/sub_tutorial/012/034/".
  const std::string folder = UtilString::Format(EXPLAIN_IMAGE_PATH, pageId / 1000, pageId % 1000);
  std::vector<std::string> urls;
  for (const auto& page : pages) urls.push_back(folder + page.file_name);
  return GetPageImage(std::move(urls), std::move(endCB));
}

void ExplainModal::SetPageView() {
  ImageModalBase::SetPageView();
  // With a single picture BtnPrev and BtnNext are both hidden and BtnOk alone is left.
  BtnPrev->node->SetActive(NowPage() > 0);
  BtnNext->node->SetActive(!IsLastPage());
  BtnOk->node->SetActive(IsLastPage());
}

}  // namespace Zeph
