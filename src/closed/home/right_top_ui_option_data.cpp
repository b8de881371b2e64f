/*
 * Takes the pause between groups from the template; HomeUIStateMachine::EnterRightTop waits that
 * long after each one.
 */
#include "closed/home/right_top_ui_option_data.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<RightTopUIOptionData> kind("RightTopUIOptionData");

}  // namespace

void RightTopUIOptionData::Wire(Wires& w) { w.Set(betweenButtonToButtonSpan, "betweenButtonToButtonSpan"); }

}  // namespace Zeph
