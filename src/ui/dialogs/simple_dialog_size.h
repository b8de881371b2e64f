/*
 * Gives the sizes of a dialog fixed numbers, with M last as 5.
 */
#pragma once

namespace Zeph {

enum class DialogSize { SS = 0, S = 1, R = 2, L = 3, XL = 4, M = 5 };

}  // namespace Zeph
