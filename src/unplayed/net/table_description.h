#pragma once

#include <string>

#include "core/engine.h"
#include "net/connect_container.h"

namespace Zeph {

class Transfer;

/// Fetches what a server tells of its tables, from which tools/records drafts their records.
namespace CreateJsonDataPack {

/// Asks the request's address; its success callback gets the text.
Routine GetAPI(ConnectContainer contain);

/// The status that an answer's own header "STATUS" names; 0 when it names none.
int getResponseCode(const Transfer& request);
/// Of a line like "HTTP/1.1 200 OK".
int parseResponseCode(const std::string& statusLine);

}  // namespace CreateJsonDataPack
}  // namespace Zeph
