/*
 * Starts the game in a desktop window, or tells the player why it can't. Play looks for the
 * package and a Japanese font before it builds the app, and locks the home folder so that one run
 * at a time uses it. A run without the lock only shows that the game is already open. Whatever is
 * thrown on the way ends as a message in main.
 */
#include <exception>
#include <filesystem>
#include <string>

#include "engine/app.h"
#include "engine/platform/memory.h"
#include "engine/store/folder_lock.h"
#include "engine/text/fonts.h"
#include "engine/window/window.h"
#include "startup/game_start.h"

/// In English, too: a desktop's plain message may lack Japanese letters.
constexpr const char* NO_WINDOW =
    "ゲームの画面を開けませんでした。\n"
    "ディスプレイと、OpenGL ES 3.0に対応したグラフィックドライバーが必要です。\n\n"
    "The game can't open its window.\n"
    "It needs a display, and a graphics driver with OpenGL ES 3.0.";

constexpr const char* NO_PACKAGE =
    "ゲームのファイルが見つかりません。\n"
    "プログラムと同じ場所に、「package」フォルダーが必要です。\n\n"
    "The game can't find its files.\n"
    "It needs the folder \"package\" beside the program.";

constexpr const char* NO_FONT =
    "日本語のフォントが見つかりません。\n"
    "「fonts-noto-cjk」のようなパッケージをインストールしてください。\n\n"
    "The game can't find a Japanese font.\n"
    "Install a package like \"fonts-noto-cjk\".";

/// The reason follows, in English.
constexpr const char* NO_START =
    "ゲームを始められませんでした。\n\n"
    "The game can't begin.\n\n";

constexpr const char* TITLE = "灯台書庫";

/// Without one, all that a player sees is boxes.
bool HasJapaneseFont() {
  // One sign stands for the whole script here.
  return engine::Fonts::Get().FindFor(U'灯', engine::TextStyle::Face::Serif, 400).Has(U'灯');
}

int Play(const std::string& page) {
  engine::BeThrifty();
  engine::PrepareWindow();
  engine::App::Setup setup;
  setup.package = Zeph::PackageFolder();
  // This one file stands for the whole package; the others aren't looked for here.
  if (!std::filesystem::exists(setup.package / "style.xml")) {
    engine::TellWithoutWindow(TITLE, NO_PACKAGE);
    return 1;
  }
  if (!HasJapaneseFont()) {
    engine::TellWithoutWindow(TITLE, NO_FONT);
    return 1;
  }
  setup.home = Zeph::HomeFolder();
  // Declared before the app, so it is released only after the app is gone.
  const engine::FolderLock home(setup.home);
  // Without the lock the app gets no home folder, so it has no path to the files of the run that
  // holds it.
  if (!home.IsOurs()) setup.home.clear();
  engine::App app(std::move(setup));
  if (home.IsOurs()) {
    Zeph::StartGame(app, page);
    Zeph::ReachFirstPage(app);
  } else {
    Zeph::TellThatItIsOpen(app);
  }
  const bool wasShown = engine::RunInWindow(app, TITLE);
  if (!wasShown) engine::TellWithoutWindow(TITLE, NO_WINDOW);
  // A run that only told that the game is open also ends with 1.
  return wasShown && home.IsOurs() ? 0 : 1;
}

/// Opens the game in its window; a developer may name the page to begin with.
int main(int count, char** words) {
  try {
    return Play(count > 1 ? words[1] : "");
  } catch (const std::exception& fault) {
    engine::TellWithoutWindow(TITLE, std::string(NO_START) + fault.what());
    return 1;
  }
}
