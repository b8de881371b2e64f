/*
 * Keeps the last text set here, and answers with that copy as long as SDL's video part isn't
 * running.
 */
#include "engine/platform/clipboard.h"

#include <SDL.h>

namespace engine {
namespace {

std::string& OwnText() {
  static std::string text;
  return text;
}

bool HasDevice() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

}  // namespace

void SetClipboard(const std::string& text) {
  OwnText() = text;
  if (HasDevice()) SDL_SetClipboardText(text.c_str());
}

std::string Clipboard() {
  if (!HasDevice()) return OwnText();
  char* copied = SDL_GetClipboardText();
  // SDL may answer null, which a std::string can't be made from.
  const std::string text = copied ? copied : "";
  SDL_free(copied);
  return text;
}

}  // namespace engine
