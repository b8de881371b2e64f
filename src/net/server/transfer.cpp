#include "net/server/transfer.h"

#include <utility>

#include "engine/platform/module.h"

namespace Zeph {

std::unique_ptr<Transfer> Transfer::Make(const std::string& address, const std::vector<std::string>& headers,
                                         Receiver receive) {
  static const TransferMaker make = engine::FromModule<const TransferMaker>("transfers", "makeTransfer");
  return make(address, headers, std::move(receive));
}

}  // namespace Zeph
