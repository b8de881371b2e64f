/*
 * Reads the whole file of tables and hands its text, with the folder and standard output, to the
 * function that the first argument names. It ends with 0 when that succeeds, with 2 for a wrong
 * call and with 1 for whatever was thrown.
 */
#include <exception>
#include <fstream>
#include <iostream>
#include <iterator>
#include <map>
#include <string>

#include "records/create_json_data_pack.h"

int main(int count, char** arguments) {
  static const std::map<std::string, decltype(&CreateJsonDataPack::CreateMasterDataPack)> kinds{
      {"master", CreateJsonDataPack::CreateMasterDataPack},
      {"user", CreateJsonDataPack::CreateUserDataPack},
      {"resources", CreateJsonDataPack::CreateResourcesDataPack}};
  // The count comes first, so arguments[1] is looked at only when it is there.
  if (count != 4 || !kinds.contains(arguments[1])) {
    std::cerr << "usage: records master|user|resources TABLES.json FOLDER\n";
    return 2;
  }
  try {
    std::ifstream file(arguments[2], std::ios::binary);
    if (!file) throw std::runtime_error("There is no file " + std::string(arguments[2]));
    const std::string tables(std::istreambuf_iterator<char>(file), {});
    kinds.at(arguments[1])(tables, arguments[3], std::cout);
  } catch (const std::exception& fault) {
    std::cerr << "records: " << fault.what() << '\n';
    return 1;
  }
}
