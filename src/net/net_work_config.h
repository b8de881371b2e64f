#pragma once

/// Codes by which server and client name a failure.
namespace Zeph::NetWorkConfig {

enum { CODE_200 = 200, CODE_500 = 500, CODE_99018 = 99018 };

/// What the client itself reports, written "FC" and the code.
namespace Front {
enum {
  CODE_8000 = 8000,  // the data can't be read
  CODE_9100 = 9100,  // the answer's signature is wrong
  CODE_9996 = 9996,  // the request wasn't enciphered
  CODE_9997 = 9997,
  CODE_9998 = 9998,  // a request can't be started
  CODE_9999 = 9999,  // an answer can't be used
};
}  // namespace Front

// Nothing here reads the codes below; others may rely on them.

namespace Partner {
enum { CODE_6304 = 6304, CODE_6506 = 6506, CODE_6516 = 6516 };
}  // namespace Partner

namespace Friend {
enum {
  CODE_9005 = 9005,
  CODE_9006 = 9006,
  CODE_9008 = 9008,
  CODE_9009 = 9009,
  CODE_9010 = 9010,
  CODE_9011 = 9011,
};
}  // namespace Friend

namespace Gacha {
enum { CODE_11008 = 11008 };
}  // namespace Gacha

namespace Quest {
enum { CODE_12035 = 12035, CODE_12054 = 12054 };
}  // namespace Quest

namespace Community {
enum {
  CODE_1003 = 1003,
  CODE_1005 = 1005,
  CODE_1009 = 1009,
  CODE_4004 = 4004,
  CODE_7004 = 7004,
  CODE_10008 = 10008,
  CODE_10012 = 10012,
  CODE_10014 = 10014,
  CODE_10017 = 10017,
  CODE_10020 = 10020,
  CODE_10021 = 10021,
  CODE_10022 = 10022,
  CODE_10023 = 10023,
  CODE_10027 = 10027,
  CODE_10028 = 10028,
  CODE_10029 = 10029,
  CODE_10030 = 10030,
  CODE_10036 = 10036,
  CODE_10037 = 10037,
  CODE_10038 = 10038,
  CODE_10039 = 10039,
  CODE_10042 = 10042,
  CODE_10043 = 10043,
  CODE_10046 = 10046,
  CODE_10050 = 10050,
  CODE_10052 = 10052,
  CODE_10055 = 10055,
  CODE_10061 = 10061,
  CODE_10066 = 10066,
  CODE_10070 = 10070,
  CODE_10077 = 10077,
  CODE_99005 = 99005,
};
}  // namespace Community

}  // namespace Zeph::NetWorkConfig
