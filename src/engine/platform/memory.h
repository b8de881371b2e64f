#pragma once

namespace engine {

/// Makes the process take little memory from the system. Has to be called before anything else.
void BeThrifty();

/// Gives back the blocks that were freed since the last time.
void ReturnMemory();

}  // namespace engine
