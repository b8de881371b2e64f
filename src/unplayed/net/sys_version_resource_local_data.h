#pragma once

#include <cstdint>
#include <string>

#include "engine/store/json.h"

namespace Zeph {

/// The older form of SysVersionResourceLocalDataNew, as a SerializationRoot has it.
struct SysVersionResourceLocalData {
  int32_t version = 0;
  std::string file_name;
  std::string file_name_encrypt;
  std::string md5_value;
  uint64_t file_size = 0;
  int32_t encrypt_flg = 0;
};
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SysVersionResourceLocalData, version, file_name, file_name_encrypt,
                                                md5_value, file_size, encrypt_flg)

}  // namespace Zeph
