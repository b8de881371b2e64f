#pragma once

#include <string>

namespace engine {

class App;

/// Loads what a window and its first picture wait for, side by side. Call it before anything else: the picture
/// comes a tenth sooner.
void PrepareWindow();
/// Opens a window, with the package's picture "icon" for its sign, and plays in it until the game or the player
/// ends it. Answers whether there was a display, and a driver to draw with.
bool RunInWindow(App& app, const std::string& title);
/// Says why there is no window: in the desktop's own way where there is a display, and always in the terminal.
void TellWithoutWindow(const std::string& title, const std::string& text);

}  // namespace engine
