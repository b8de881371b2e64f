/*
 * Checks the pages for setting a migration password and for entering a code with its password.
 * Listen puts a transport in place that notes each request and ends it unanswered, so a test can
 * compare exactly what was sent. Write types into a field, and Press returns the message a button
 * leads to and closes it again.
 */
#include "closed/startup/migration_configuration_sub_canvas_controller.h"
#include "closed/startup/migration_registry_top_canvas_controller.h"
#include "engine/platform/clipboard.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/text_input.h"
#include "game/game_manager.h"
#include "net/access_container.h"
#include "net/net_work_controller.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"

using namespace Zeph;

namespace {

class MigrationTest : public GameAtPage {
 protected:
  /// Somebody there listens, and never answers.
  void Listen() {
    // Must be set before the page opens, because opening it already sends a request.
    NetWorkController::Instance()->transport = [this](NetWorkController::Worker worker) -> Routine {
      sent += worker->container.Url() + worker->container.argParams.Object().dump();
      NetWorkController::Instance()->End(*worker);
      co_return;
    };
  }
  // Typing adds to what the field holds: "lantern" and a later "s" make "lanterns".
  void Write(const char* field, const std::string& text) {
    Part(field).GetFirstBelow<TextInput>()->Focus();
    app.input.Text(text);
    Frames(1);
  }
  /// Presses a button and reads away what it says.
  std::string Press(const char* button) {
    Part(button).Get<Button>()->OnPointerClick({});
    Run(0.6);
    auto* dialog = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
    // Empty when the button brought up no simple dialog.
    if (!dialog) return "";
    const std::string said = dialog->Msg->Text();
    dialog->OnClickBackKey();
    Run(0.6);
    return said;
  }

  std::string sent;
};

TEST_F(MigrationTest, APasswordHasEightSigns) {
  Listen();
  Come<MigrationConfigurationSubCanvasController>();
  // Taking the text out leaves sent empty, so the next comparison sees only what the button sends.
  EXPECT_EQ(std::exchange(sent, ""), "REQUEST_MIGRATION_CODE{}");
  EXPECT_EQ(Press("btnCommit"), "パスワードを入力してください");
  // Seven signs, one too few: the page refuses and no request goes out.
  Write("inputController", "lantern");
  EXPECT_EQ(Press("btnCommit"), "文字数が足りないため\n設定できませんでした");
  EXPECT_EQ(sent, "");
  Write("inputController", "s");
  EXPECT_EQ(Press("btnCommit"), "準備中です");
  EXPECT_EQ(sent, R"(REGISTER_MIGRATION_PASSWORD{"password":"lanterns"})");
  // The field stops at 32 signs, however many are typed.
  Write("inputController", std::string(40, '!'));
  EXPECT_EQ(Part("inputController").GetFirstBelow<TextInput>()->Text().size(), 32u);
}

TEST_F(MigrationTest, NobodyReadsAPasswordInTheLog) {
  std::string all;
  const auto former = SetLogSink([&all](LogLevel, std::string_view line) { all += std::string(line) + "\n"; });
  Come<MigrationRegistryTopCanvasController>();
  Write("inputIdController", "island");
  Write("inputPassWordController", "lanterns");
  EXPECT_EQ(Press("btnOk"), "準備中です");
  // The sink writes into a local string, so the former one has to be back before the test ends.
  SetLogSink(former);
  // Shows that the request was logged at all; with an empty log the two checks below would prove
  // nothing.
  EXPECT_NE(all.find("VERIFY_MIGRATION_CODE"), std::string::npos);
  EXPECT_EQ(all.find("island"), std::string::npos);
  EXPECT_EQ(all.find("lanterns"), std::string::npos);
}

}  // namespace
