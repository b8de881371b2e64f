#include <exception>
#include <fstream>
#include <iostream>
#include <iterator>
#include <string>

#include "records/drafts.h"

int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "usage: records master|user|resources TABLES.json FOLDER\n";
    return 2;
  }
  try {
    std::ifstream file(arguments[2], std::ios::binary);
    if (!file) throw std::runtime_error("There is no file " + std::string(arguments[2]));
    const std::string tables(std::istreambuf_iterator<char>(file), {});
    records::Draft(arguments[1], tables, arguments[3], std::cout);
  } catch (const std::exception& fault) {
    std::cerr << "records: " << fault.what() << '\n';
    return 1;
  }
}
