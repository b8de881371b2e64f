/*
 * Makes the dialog known under its name; its behaviour is in the header and the base class.
 */
#include "ui/dialogs/connect_dialog.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<ConnectDialog> kind("ConnectDialog");

}  // namespace
}  // namespace Zeph
