#pragma once

namespace engine {

/// Makes the process take little memory from the system. Has to be called before anything else.
void BeThrifty();

/// Gives back what the start needed and nobody uses any more: free blocks, and the code of libraries. The graphics
/// driver's compiler alone has 50 megabytes of it. What is called again comes back by itself.
void ReturnMemory();

}  // namespace engine
