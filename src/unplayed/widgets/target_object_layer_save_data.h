#pragma once

namespace Zeph {

/// Where an object was drawn before it was raised above everything else.
struct TargetObjectLayerSaveData {
  int saveLayer;
  int saveSortingLayer;
  int saveOrderInLayer;
  /// It had no place of its own in the order of drawing.
  bool useDefaultCanvas;
};

}  // namespace Zeph
