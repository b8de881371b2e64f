#pragma once

// What each release of the game may set for itself: -DZEPH_APP_ID='"..."'. None of these may reach a log.

/// The product's number where the game is registered: 15 digits.
#ifndef ZEPH_APP_ID
#define ZEPH_APP_ID "570678703042106"
#endif

/// The address at which the device's store sells it; empty without a store.
#ifndef ZEPH_STORE_PAGE
#define ZEPH_STORE_PAGE ""
#endif

/// The registration with the keyword filter: 15 digits, and 32 lower-case hexadecimal digits.
#ifndef ZEPH_KEYWORD_FILTER_ID
#define ZEPH_KEYWORD_FILTER_ID "723568231611353"
#endif
#ifndef ZEPH_KEYWORD_FILTER_SECRET
#define ZEPH_KEYWORD_FILTER_SECRET "357b3fbb308ae8ef6f558e63b41d8015"
#endif

/// Cipher keys, letters rotated by 13 places. Whoever packs the resources must use the same.
/// 32 letters and digits for requests, 16 for resources, 16 lower-case ones for the signature of answers.
#ifndef ZEPH_API_KEY
#define ZEPH_API_KEY "7A4bu3S8caIPm1nvhModxRsSxE9RYqrR"
#endif
#ifndef ZEPH_RESOURCE_KEY
#define ZEPH_RESOURCE_KEY "ML4Xto3CYhlsPMmD"
#endif
#ifndef ZEPH_SIGNATURE_KEY
#define ZEPH_SIGNATURE_KEY "153orpg3g5gkdxnv"
#endif

static_assert(sizeof(ZEPH_API_KEY) == 32 + 1 && sizeof(ZEPH_RESOURCE_KEY) == 16 + 1 &&
                  sizeof(ZEPH_SIGNATURE_KEY) == 16 + 1,
              "A cipher key has another length");
