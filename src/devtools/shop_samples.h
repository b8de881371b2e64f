#pragma once

namespace Zeph {

class SampleRowsPage;

/// What stones would buy, and what a birthday brings. Tables that this edition doesn't have get a few rows.
void AddShopPages(SampleRowsPage& page);
void AddShopDialogs(SampleRowsPage& page);

}  // namespace Zeph
