#pragma once

/// Giving memory back at once. Each stalls the frame: AppRootManager collects what can wait.
namespace Zeph::Memory {

void CleanCache();
void UnloadUnusedAssets();
void Collect();

}  // namespace Zeph::Memory
