#pragma once

#include "engine/scene/node.h"

namespace Zeph::FindInterface {

/// Hands something to every T above a node, the nearest first: a list inside a list passes its drags on.
template <class T, class Step>
void DoParentEventSystemHandler(const engine::Node& node, Step step) {
  for (const engine::Node* at = node.Parent(); at; at = at->Parent()) {
    for (T* handler : at->GetAll<T>()) step(*handler);
  }
}

}  // namespace Zeph::FindInterface
