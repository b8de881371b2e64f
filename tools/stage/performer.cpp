/*
 * Plays the lines of a walk in a running game and throws a text for whatever doesn't hold. Do
 * hands a line to Perform, which looks its handler up in a table. Touches find their place through
 * Find and go into the app's input; claims go through Fault, which answers an empty text when they
 * hold, and Until runs frames while it doesn't. Waiting is measured in the game's time rather than
 * by a real clock. begun, news and seenAt carry over between lines: the sounds that have begun, a
 * tap that came too early, and when something awaited was seen.
 */
#include "stage/performer.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <stdexcept>
#include <utility>

#include "core/sound/app_sound_cue_player.h"
#include "data/master_data_pack.h"
#include "data/records/sql.h"
#include "data/user_data_pack.h"
#include "engine/pictures/texture.h"
#include "engine/platform/view.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "engine/scene/stack.h"
#include "engine/sound/sound.h"
#include "engine/store/json.h"
#include "engine/text/markup.h"
#include "engine/text/utf.h"
#include "engine/widgets/control.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/window/offscreen.h"
#include "game/game_manager.h"
#include "localserver/local_database.h"
#include "net/connect_container.h"
#include "scenario/novel_app.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/page/novel_dialog_button.h"
#include "scenario/story_start.h"
#include "startup/game_start.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/system/base_content_page.h"

using namespace engine;

namespace {

/// How long a walk waits for what it names, and a finger for what it wants to touch.
constexpr double patience = 30, fingersPatience = 5;
/// What a player takes to see what he has waited for.
constexpr double reaction = 0.5;

template <size_t count>
bool IsAmong(const std::string_view (&words)[count], std::string_view word) {
  return std::ranges::find(words, word) != std::end(words);
}

[[noreturn]] void Fail(const std::string& words) { throw std::runtime_error(words); }

/// The word behind a place, which is one word or two numbers.
size_t Behind(const Line& line, size_t place) { return place + (line.IsNumber(place) ? 2 : 1); }

/// An evening in the game's own time zone; every walk begins at the same moment.
App::Setup AppSetup(const Performer::Setup& setup, const double& start) {
  App::Setup app;
  app.package = Zeph::PackageFolder();
  app.home = setup.home;
  app.seed = 1;
  // The clock keeps a reference to start, so the constructor passes its own member, which lasts,
  // and not the value in the setup.
  app.calendar.now = [&start] {
    using namespace std::chrono;
    const sys_days day = year(2027) / 1 / 15;
    // start is the time at which the game before this one stopped, and 0 for the first. The clock
    // may be asked before there is an app, and then start alone counts. 11 hours plus the offset
    // of 9 make it 20:00; a start of 90 makes it 20:01:30.
    const double seconds = start + (App::IsThere() ? App::Get().GameTime() : 0);
    return time_point_cast<system_clock::duration>(day + 11h + duration<double>(seconds));
  };
  app.calendar.offset = [](auto) { return std::chrono::hours(9); };
  return app;
}

// The text without its markup, in UTF-8 like the words of a walk, so that the two can be compared.
std::string Shown(const Label& label) {
  return ToUtf8(ReadMarkup(label.Text(), [](std::string_view, Color&) { return true; }).plain);
}

// Joins the cells with bars: a row of 3 and Lamp gives "3|Lamp". Further rows are passed over, and
// a query without rows gives an empty text.
std::string FirstRow(const std::string& query) {
  std::string cells;
  bool isFirst = true;
  Zeph::LocalDatabase::Open()->ExecuteQuery(query, {}, [&](const Zeph::SqlRow& row) {
    for (int i = 0; isFirst && i < row.ColumnCount(); ++i) cells += (i > 0 ? "|" : "") + row.Text(i);
    isFirst = false;
  });
  return cells;
}

/// The nearest node that reacts to a tap; the node itself when none does.
const Node* Reacting(const Node* from) {
  for (const Node* at = from; at; at = at->Parent()) {
    if (at->Get<ClickListener>() || at->Get<PressListener>()) return at;
  }
  return from;
}

/// "System/Cover/Sheet": the names from its scene down.
std::string WayTo(const Node& node) {
  const Node* above = node.Parent();
  const std::string way = above ? WayTo(*above) : "";
  // Nodes without a name add neither a name nor a slash.
  return way + (way.empty() || node.name.empty() ? "" : "/") + node.name;
}

Vec2 MiddleOf(const Node& node) {
  Box bounds = node.WorldBounds();
  // A node without a size of its own is touched at the first graphic below it that has one.
  if (bounds.IsEmpty()) {
    for (const Graphic* graphic : node.GetBelow<Graphic>()) {
      bounds = graphic->node->WorldBounds();
      if (!bounds.IsEmpty()) break;
    }
  }
  return bounds.Middle();
}

}  // namespace

// "expect" and "until" share Fault: the first asks once, the second again after each frame for up
// to 30 seconds. The lambdas stand where a handler needs something other than the plain line.
const std::map<std::string, std::function<void(Performer&, const Line&)>> Performer::commands = {
    {"tap", &Performer::Tap},
    {"hold", &Performer::Hold},
    {"drag", &Performer::Drag},
    {"type", &Performer::Type},
    {"back", &Performer::Back},
    {"wheel", &Performer::Wheel},
    {"wait", [](Performer& self, const Line& line) { self.Wait(line.Number(1)); }},
    {"until", [](Performer& self, const Line& line) { self.Until([&] { return self.Fault(line); }, patience); }},
    {"expect", &Performer::Expect},
    {"request", &Performer::Request},
    {"read", [](Performer& self, const Line& line) { line.At(1).text == "on" ? self.ReadOn() : self.Read(line); }},
    {"table", &Performer::Table},
    {"screen", &Performer::SetScreen},
    {"picture", [](Performer& self, const Line& line) { self.SavePicture(line.At(1).text); }}};

Performer::Performer(const Setup& setup) : start(setup.clock), app(AppSetup(setup, start)) {
  app.waitsForWorkers = true;
  app.sound.began.Subscribe(ears, [this](const std::string& cue) { begun.push_back(cue); });
  // SetLogSink gives back the sink that was there, and the new one still passes everything on to
  // it. errors is touched under sync here, in HearNoError and in HasLogged.
  printed = SetLogSink([this](LogLevel level, std::string_view text) {
    printed(level, text);
    const std::lock_guard lock(sync);
    if (level == LogLevel::Error) errors.emplace_back(text);
  });
  app.draw = [] { Texture::BeginPicture(false); };
  // The size is set before the game starts, so that its first page is already laid out for it.
  if (!setup.screen.empty()) SetScreen(Line::Read(setup.screen));
  Zeph::StartGame(app, setup.page);
}

// The sink holds this object, so the former one must be back before the object goes.
Performer::~Performer() { SetLogSink(printed); }

void Performer::HearNoError() {
  const std::lock_guard lock(sync);
  // Tells the first error and drops them all, so that one fault doesn't spoil every later line as
  // well.
  if (!errors.empty()) Fail("the game has logged an error: " + std::exchange(errors, {}).front());
}

/// Whoever expects one has heard it.
bool Performer::HasLogged(const std::string& error) {
  const std::lock_guard lock(sync);
  // Part of an error's text is enough. All that match are taken out, and HearNoError won't tell
  // them again.
  return std::erase_if(errors, [&](const std::string& each) { return each.find(error) != each.npos; }) > 0;
}

void Performer::Do(const Line& line) {
  constexpr std::string_view lookingOn[] = {"expect", "until", "wait", "read"};
  const std::string& command = line.Command();
  // A line that only looks on leaves the news for those after it; one that acts takes it away. It
  // is fetched before Perform, since a tap in there may bring news of its own, which belongs to
  // the lines that follow.
  const std::string told = IsAmong(lookingOn, command) ? news : std::exchange(news, {});
  try {
    Perform(line);
  } catch (const std::exception& failure) {
    Fail(failure.what() + told);
  }
  if (command == "until") seenAt = app.GameTime();
  // This puts the end of the reaction at 0, so the next touch doesn't wait for it.
  if (command == "wait") seenAt = -reaction;  // whoever says how long knows better
}

void Performer::Perform(const Line& line) {
  constexpr std::string_view handsOn[] = {"tap", "hold", "drag", "type", "wheel", "back"};
  const std::string& command = line.Command();
  // With something seen at 12.0 and a tap at 12.1 this waits 0.4 seconds. When the reaction is
  // over, the number is negative and no frame is run.
  if (IsAmong(handsOn, command)) Wait(seenAt + reaction - app.GameTime());
  // "sound" thus means one that began since the last line other than a claim. Clearing comes
  // before the command, so that what the command itself sets off is kept.
  if (command != "expect" && command != "until") begun.clear();
  commands.at(command)(*this, line);
}

void Performer::Frame() { app.Frame(1.0 / app.frameRate); }

void Performer::Wait(double seconds) {
  // The small margin takes up rounding: a sum of steps that ends a hair before the goal would
  // otherwise cost one more frame.
  for (const double end = app.GameTime() + seconds; app.GameTime() < end - 1e-6;) Frame();
}

/// As a window does whose size changes.
void Performer::SetScreen(const Line& line) {
  width = static_cast<int>(line.Number(1));
  height = static_cast<int>(line.Number(2));
  if (width <= 0 || height <= 0) Fail("a screen has a width and a height");
  // The offscreen picture was made for the old size; SavePicture makes a new one when it is next
  // needed.
  screen.reset();
  app.view.SetWindow(width, height);
}

// ---------------------------------------------------------------- fingers

void Performer::Press(Vec2 place, double seconds) {
  // The frames after down and up let the game see both, even with 0 seconds, when Wait runs none.
  app.input.PointerDown(0, place);
  Frame();
  Wait(seconds);
  app.input.PointerUp(0, place);
  Frame();
}

void Performer::Tap(const Line& line) { Press(PlaceOf(line, 1), 0); }

// The seconds stand behind the place: "hold Cover 2" has them at word 2, "hold 100 200 2" at word
// 3.
void Performer::Hold(const Line& line) { Press(PlaceOf(line, 1), line.Number(Behind(line, 1))); }

void Performer::Drag(const Line& line) {
  const size_t second = Behind(line, 1);
  // Both places are found before the finger goes down, because looking for a named one may run
  // frames. For the same reason the time is taken after them.
  const Vec2 from = PlaceOf(line, 1), to = PlaceOf(line, second);
  const double seconds = line.Number(Behind(line, second)), begin = app.GameTime();
  app.input.PointerDown(0, from);
  Frame();
  while (app.GameTime() < begin + seconds) {
    // The finger is on a straight line, halfway after 1 of 2 seconds. With 0 seconds the loop
    // isn't entered, so nothing is divided by 0.
    app.input.PointerMove(0, Lerp(from, to, static_cast<float>((app.GameTime() - begin) / seconds)));
    Frame();
  }
  // The last step in the loop falls short of the end, so the finger is put right on it before it
  // is lifted.
  app.input.PointerMove(0, to);
  Frame();
  app.input.PointerUp(0, to);
  Frame();
}

void Performer::Type(const Line& line) {
  // Text goes to what has the focus, and a field may get it some frames after the tap.
  Until([this] { return app.input.Focused() ? "" : "nothing is being written in"; }, fingersPatience);
  app.input.Text(line.Rest(1));
  Frame();
}

void Performer::Back(const Line&) {
  app.input.BackKey();
  Frame();
}

void Performer::Wheel(const Line& line) {
  app.input.Wheel(PlaceOf(line, 1), line.Number(Behind(line, 1)));
  Frame();
}

/// Two numbers are units from the top left.
Vec2 Performer::PlaceOf(const Line& line, size_t from) {
  if (!line.IsNumber(from)) return PlaceOf(line.At(from));
  const Box view = app.view.Bounds();
  // Heights grow upwards in the view, so the second number is taken off the top: "40 30" is 40 to
  // the right of the left edge and 30 below the upper one.
  return {view.left + line.Number(from), view.top - line.Number(from + 1)};
}

/// A player waits until he sees it, it stands still and he can touch it. He doesn't know of the lock after a tap.
Vec2 Performer::PlaceOf(const Line::Word& wanted) {
  // An endless distance makes the first look count as movement, so at least two looks with a frame
  // between them are needed.
  Target target{"", false, {INFINITY, INFINITY}};
  const auto look = [&]() -> std::string {
    const Vec2 before = target.place;
    target = Find(wanted);
    if (!target.isInReach) return target.trouble;
    const Vec2 way = target.place - before;
    // Less than half a unit from one look to the next counts as standing still.
    return std::hypot(way.x, way.y) < 0.5f ? "" : wanted.text + " doesn't stand still";
  };
  Until(look, fingersPatience);
  // Sounds from the frames spent waiting are no answer to the touch that comes now.
  begun.clear();
  // Trouble with a control in reach means that it is still locked. The touch goes ahead, and the
  // remark is added to the failure of a later line, which is where a tap without effect shows.
  if (!target.trouble.empty()) news = "\n  before, " + target.trouble;
  return target.place;
}

/// The control of this name, or the one that shows this text: the topmost, then the first. A finger must reach it.
Performer::Target Performer::Find(const Line::Word& wanted) const {
  const std::string called = wanted.isQuoted ? "the text \"" + wanted.text + "\"" : wanted.text;
  Target target{called + " isn't there", false, {}};
  const auto consider = [&](const Node& node) {
    const Vec2 place = MiddleOf(node);
    // What a finger would hit at the middle of the node decides, not whether the node is there.
    const Graphic* hit = app.input.Hit(place);
    const Node* wants = Reacting(&node);
    const Node* touched = hit ? Reacting(hit->node) : nullptr;
    bool isWithin = false;
    // The hit counts when it reacts through the wanted node or through one below it. A label on a
    // button has the button as the node that reacts, so touching the button's picture is right for
    // the label, too.
    for (const Node* at = touched; at; at = at->Parent()) isWithin = isWithin || at == wants;
    const auto* control = isWithin ? touched->Get<Control>() : nullptr;
    if (!isWithin) {
      target = {called + (hit ? " is covered by " + WayTo(*hit->node) : " feels no touch"), false, place};
    } else if (control && !(control->IsSwitchedOn() && Input::IsInteractable(*control->node))) {
      target = {called + " is disabled", false, place};
    } else {
      const bool isEarly = control && control->IsLocked();
      target = {isEarly ? called + " was tapped too early: still locked after another tap" : "", true, place};
    }
    // A hidden or disabled one doesn't end the search, as another of the same name may be free. If
    // none is, the trouble of the last one is told.
    return target.isInReach;
  };
  const auto stack = Stack::Build(app.scenes, app.view.Bounds());
  // Backwards through the stack is from the topmost down. The whole text must match here, while
  // IsShown is content with a part.
  for (auto entry = stack.rbegin(); entry != stack.rend(); ++entry) {
    const auto* label = dynamic_cast<Label*>(entry->graphic.Get());
    if (wanted.isQuoted && label && Shown(*label) == wanted.text && consider(*label->node)) return target;
  }
  if (wanted.isQuoted) return target;
  // Words without quotes are looked up by the name or the reference of a node, whether it shows a
  // text or not.
  for (const Component* component : app.scenes.FindAll<Component>()) {
    const Node& node = *component->node;
    if ((node.name == wanted.text || node.reference == wanted.text) && consider(node)) return target;
  }
  return target;
}

// ---------------------------------------------------------------- what holds

std::string Performer::PageNow() const {
  const auto* dialogs = Zeph::DialogManager::Instance();
  const Zeph::BaseContentPage* page = dialogs ? dialogs->CurrentContentPage() : nullptr;
  // A page that hasn't started or is still fading has no name yet, so "until page" also waits for
  // it to be ready.
  return page && page->IsStarted() && !page->IsFade() ? page->pageName : "";
}

bool Performer::IsShown(const std::string& text) const {
  const auto stack = Stack::Build(app.scenes, app.view.Bounds());
  return std::any_of(stack.begin(), stack.end(), [&](const StackEntry& entry) {
    const auto* label = dynamic_cast<Label*>(entry.graphic.Get());
    // A part of the text is enough, "Lamp" in "Lamp 3", but a label with no alpha left doesn't
    // count.
    return label && entry.alpha > 0 && Shown(*label).find(text) != std::string::npos;
  });
}

bool Performer::IsPictured(const std::string& name, const std::string& sprite) const {
  const auto stack = Stack::Build(app.scenes, app.view.Bounds());
  return std::any_of(stack.begin(), stack.end(), [&](const StackEntry& entry) {
    const auto* image = dynamic_cast<Image*>(entry.graphic.Get());
    return image && entry.alpha > 0 && image->node->name == name && image->GetSprite() &&
           image->GetSprite()->name == sprite;
  });
}

/// It plays, or has begun since the last line that did something. One that no sheet has only prepares itself.
bool Performer::IsHeard(const std::string& cue) const {
  const auto players = app.scenes.FindAll<Zeph::AppSoundCuePlayer>();
  return std::ranges::find(begun, cue) != begun.end() || std::ranges::any_of(players, [&](const auto* player) {
           return player->currentName == cue && player->source.Status() == PlayStatus::Playing;
         });
}

// An empty answer means that the claim holds. Most kinds only look, but "error" takes away what it
// finds, so the same claim fails when asked again without a new error.
std::string Performer::Fault(const Line& claim) {
  const std::string& kind = claim.At(1).text;
  const std::string& value = claim.At(2).text;
  const auto unless = [](bool holds, const std::string& words) { return holds ? "" : words; };
  if (kind == "page") return unless(PageNow() == value, "the page isn't " + value + " but \"" + PageNow() + "\"");
  if (kind == "text") return unless(IsShown(value), "\"" + value + "\" isn't shown");
  if (kind == "no" || kind == "gone") return unless(!IsShown(value), "\"" + value + "\" is shown");
  if (kind == "error") return unless(HasLogged(value), "there is no error \"" + value + "\"");
  if (kind == "sound") return unless(IsHeard(value), value + " isn't heard");
  if (kind == "picture") {
    const std::string& sprite = claim.At(3).text;
    return unless(IsPictured(value, sprite), value + " doesn't show " + sprite);
  }
  // This is thrown and not answered, so a misspelt kind fails at once instead of after 30 seconds
  // of "until".
  if (kind != "answer" && kind != "row") Fail("\"" + kind + "\" is nothing to look for");
  const std::string found = kind == "row" ? FirstRow(value) : InAnswer(value);
  std::string wanted = claim.Rest(3);
  // The first "before" for a query stores its row and so holds by itself. Later ones compare with
  // that row, since emplace doesn't replace it: first 5, then 7 gives the fault "it is "7"".
  if (kind == "row" && wanted == "before") wanted = firstSeen.emplace(value, found).first->second;
  return unless(found == wanted,
                "it is \"" + found + "\"" + (kind == "answer" ? "\n  the last answer: " + answer : ""));
}

void Performer::Until(const std::function<std::string()>& fault, double seconds) {
  const double end = app.GameTime() + seconds;
  // Asks before it runs a frame, so what holds already takes no time.
  for (std::string words = fault(); !words.empty(); words = fault()) {
    if (app.GameTime() > end) Fail("after " + std::to_string(std::lround(seconds)) + " seconds " + words);
    Frame();
  }
}

void Performer::Expect(const Line& line) {
  const std::string words = Fault(line);
  if (!words.empty()) Fail(words);
}

// ---------------------------------------------------------------- requests

/// The title waits for them, too, before it lets anybody ask for anything.
Zeph::MasterDataPack& Performer::Tables() {
  const auto fault = [] {
    const auto* game = Zeph::GameManager::Instance();
    return game && game->master->isMasterLoadComplete ? "" : "the tables haven't come";
  };
  // What follows uses the GameManager without asking, so this also waits until there is one.
  Until(fault, patience);
  return *Zeph::GameManager::Instance()->master;
}

/// The rows of a file, as if the game had come with them, or the player had earned them.
void Performer::Table(const Line& line) {
  Zeph::MasterDataPack& master = Tables();
  const std::string &table = line.At(1).text, &file = line.At(2).text;
  // The start of the name decides which pack reads the file: "user_item" goes to the player's,
  // "m_item" to the master's.
  table.starts_with("user_") ? Zeph::GameManager::Instance()->user->ReadCsvFile(table, file)
                             : master.ReadCsvFile(table, file);
}

void Performer::Request(const Line& line) {
  const std::string& path = line.At(1).text;
  if (!Zeph::GameManager::IsAnswered(path)) Fail("nobody answers " + path);
  Tables();
  Zeph::ConnectContainer request(path);
  const auto args = nlohmann::json::parse(line.words.size() > 2 ? line.At(2).text : "{}");
  for (const auto& [name, value] : args.items()) {
    // A text that begins with "SELECT " is replaced by the first row it finds, and so becomes a
    // string: an id of 7 is sent as "7".
    const bool isAsked = value.is_string() && value.get<std::string>().starts_with("SELECT ");
    request.argParams[name] = isAsked ? nlohmann::json(FirstRow(value)) : value;
  }
  // The callbacks hold a reference to this and it is read right after the call, so the answer has
  // to come before AccessRequest returns.
  std::string failure;
  Zeph::GameManager::Instance()->AccessRequest(
      std::move(request),
      [this](const Zeph::Answer& told) { answer = Zeph::AnswerAs<nlohmann::json>(told).dump(2); },
      [&](const Zeph::Answer& reason) { failure = Zeph::AnswerAs<std::string>(reason); });
  if (!failure.empty()) Fail(failure);
}

// ---------------------------------------------------------------- stories

void Performer::Read(const Line& line) {
  namespace StoryStart = Zeph::Novel::StoryStart;
  const int stage = std::atoi(line.At(1).text.c_str());  // too long for a float
  // open asks the current page to go on to the story, so there must be one.
  Until([this] { return PageNow().empty() ? "no page has come" : ""; }, patience);
  const Zeph::MasterDataPack& master = Tables();
  const auto found = master.m_quest_stage.Find(&Zeph::m_Quest_Stage::stage_id, stage);
  if (!found) Fail("there is no stage " + line.At(1).text);
  const auto card = StoryStart::CardOf(stage);
  // A stage whose quest is among the quest members needs a card; for the others it may be missing.
  const bool isPartners = master.m_quest_member.Find(&Zeph::m_Quest_Member::quest_id, found->quest_id) != nullptr;
  if (isPartners && !card) {
    Fail(
        "stage " + line.At(1).text +
        " belongs to a card that this player hasn't. A partner's own comes with his first ending, and awakens when "
        "his story has been read: tests/walks/life.walk does both, and \"profile played\" has some");
  }
  const auto open = [&](const Zeph::Novel::NovelShareData& story) {
    // Notes the page that the story is opened from, before GoTo leaves it.
    story->prevScene = PageNow();
    Zeph::DialogManager::Instance()->CurrentContentPage()->GoTo<Zeph::Novel::NovelCanvasController>(story);
  };
  // Any further word behind the stage makes it a second reading.
  line.words.size() > 2 ? StoryStart::ReadAgain(stage, card, open) : StoryStart::Read(stage, card, open);
  // Fault reads a claim from its second word on, so "until" only fills the first place.
  Until([&] { return Fault(Line::Read("until page Novel")); }, patience);
}

/// As a quick reader does: a tap completes what is being written, the next one turns the page.
void Performer::ReadOn() {
  constexpr double longest = 3600;
  const double end = app.GameTime() + longest;
  while (app.GameTime() < end) {
    const auto* root = app.scenes.FindFirst<Zeph::Novel::NovelApp>();
    const auto* reading = root ? root->GetReading() : nullptr;
    // The story is over, or a dialog wants an answer; either way the next line of the walk takes
    // over.
    if (!reading || Zeph::DialogManager::Instance()->Current()) return;
    const std::string& tag = reading->CurrentTag().Name;
    if (app.scenes.FindFirst<Zeph::Novel::NovelDialogButton>()) return;  // not one that was answered just now
    // Only these two tags are tapped on; at any other the story is given a frame to go on by
    // itself.
    tag == "p" || tag == "message" ? Press({0, 0}, 0) : Frame();
  }
  Fail("the story doesn't end");
}

// The place is a JSON pointer: "/items/0/id" in {"items":[{"id":7}]} gives 7. Strings come without
// their quotes, and a place that isn't there gives an empty text.
std::string Performer::InAnswer(const std::string& place) const {
  const auto told = nlohmann::json::parse(answer);
  const nlohmann::json::json_pointer pointer(place);
  if (!told.contains(pointer)) return "";
  const auto& found = told[pointer];
  return found.is_string() ? found.get<std::string>() : found.dump();
}

void Performer::SavePicture(const std::filesystem::path& file) {
  // Behind it a skip passes what nobody sees.
  while (app.IsPictureHeld()) Frame();
  // Made for the first picture and kept for the next ones, until SetScreen drops it.
  if (!screen) screen = std::make_unique<Offscreen>(app, width, height);
  if (!screen->Save(file)) Fail("the picture " + file.string() + " can't be written");
}
