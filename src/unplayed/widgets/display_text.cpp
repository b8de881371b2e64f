/*
 * Builds the text anew in each frame, so whoever changes labels need not tell; an empty list
 * clears it.
 */
#include "unplayed/widgets/display_text.h"

#include "engine/scene/part_of.h"
#include "engine/widgets/label.h"

namespace Zeph {

void DisplayText::Update() {
  std::string text;
  for (const std::string& label : labels) text += label + "\n";
  PartOf<Label>(*node).SetText(text);
}

}  // namespace Zeph
