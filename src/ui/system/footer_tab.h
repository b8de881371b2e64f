#pragma once

namespace Zeph::System {

/// The footer's tabs, in the order of its buttons; `Footer::BtnType` is this.
enum class FooterTab { HOME = 0, PARTNER = 1, LIBRARY = 2, SHOP = 3, MENU = 4, NUN = 5 };

}  // namespace Zeph::System
