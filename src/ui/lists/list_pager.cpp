/*
 * Works out how many pages the records fill, keeps the current page within them, and shows its
 * number with the arrows that still lead somewhere. Initialize sets the page size that Cut uses,
 * so it comes first. Turn moves before it emits, so whoever hears turned reads the new page.
 */
#include "ui/lists/list_pager.h"

#include "core/util_string.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<ListPager> kind("ListPager");

}  // namespace

void ListPager::Wire(Wires& w) { w(txtPager, "txtPager")(btnPageNext, "btnPageNext")(btnPageBack, "btnPageBack"); }

void ListPager::Awake() {
  OnEveryTap(*btnPageNext, *this, [this] { Turn(1); });
  OnEveryTap(*btnPageBack, *this, [this] { Turn(-1); });
}

void ListPager::Initialize(size_t recordCount, int recordsPerPage, int page) {
  perPage = recordsPerPage;
  // Rounds up: 21 records at 10 a page give (21 + 9) / 10 = 3, and no records give 0.
  maxPage = (static_cast<int>(recordCount) + perPage - 1) / perPage;
  node->SetActive(maxPage > 1);
  ShowPage(page);
}

void ListPager::Turn(int steps) {
  ShowPage(currentPage + steps);
  turned.Emit();
}

void ListPager::ShowPage(int page) {
  // Without pages the upper bound would be -1, below the lower one, which clamp doesn't allow.
  currentPage = std::clamp(page, 0, std::max(0, maxPage - 1));
  txtPager->SetText(UtilString::Format(MESSAGE_PAGE_COUNT, currentPage + 1, maxPage));
  btnPageBack->node->SetActive(currentPage > 0);
  btnPageNext->node->SetActive(currentPage + 1 < maxPage);
}

}  // namespace Zeph
