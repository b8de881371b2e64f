#include "scenario/script/tag_kinds.h"

#include <algorithm>

namespace Zeph::Novel {
namespace {

/// What can stand in a word; Takes says it.
constexpr std::string_view WAYS = "text words speaker title name names number whole ms color";

/// The words that take the same in every tag. Any other one says it in the tag's own line.
constexpr struct {
  std::string_view takes, words;
} USUAL[] = {{"ms", "time next start wait end"},
             {"number", "frame size x y ratio scale offsetx offsety cpos epos spos tpos fpos chapter story"},
             {"whole", "z"},
             {"color", "color"},
             {"true|false", "active last fin"},
             {"0|1", "blink"},
             {"name", "name on off"},
             {"text", "target storage icon voice face episode"}};

/// What ends in _show, _hide, _on, _off, _in, _out or _move always has "time" and "next", and so lists them.
constexpr TagKind kinds[] = {
    // The way through a script.
    {"target", "name", ""},
    {"ip_set", "name", ""},
    {"loadtype_set", "type:0|1", ""},
    {"wait", "time", ""},
    {"jump", "target", ""},
    {"if", "target", ""},
    {"skip_stop", "", ""},
    {"scene", "", ""},
    {"p", "", ""},
    // What is said, and asked.
    {"message", "val:words", "size voice"},
    {"name_plate", "val:speaker", "type:0|1|2|3 icon"},
    {"cm", "", ""},
    {"cmp", "", ""},
    {"er", "", ""},
    {"messageframe_show", "", "time next"},
    {"messageframe_hide", "", "time next"},
    {"novel_mode_on", "", "time next"},
    {"novel_mode_off", "", "time next"},
    {"dialog_load", "target val:words", ""},
    {"dialog_show", "", "time next"},
    // What covers the picture.
    {"screen_show", "", "name color pos:front|back type:0|1|2|3 time next"},
    {"screen_hide", "", "name type:0|1|2|3 time next"},
    {"overlay", "val:number", "color time next"},
    {"fade_in", "target", "scale x y z time next"},
    {"fade_out", "target", "time next"},
    {"shake_on", "name:names", "val:number type:0|1|2 time next"},
    {"shake_off", "", "time next"},
    {"title_load", "name storage chapter story", "val:title episode cpos epos spos tpos fpos fin"},
    {"title_show", "name", "last time next scale x y z"},
    {"title_hide", "name", "last time next"},
    {"item_window_load", "name storage", ""},
    {"item_window_show", "name", "type:0|1 time next"},
    {"item_window_hide", "name", "type:0|1 time next"},
    {"item_window_remove", "name", ""},
    {"cutin_load", "name storage", ""},
    {"cutin_show", "name", "time next"},
    {"cutin_hide", "name", "time next"},
    {"cutin_remove", "name", ""},
    // Places and stills.
    {"bg_load", "name storage", "type:0|1"},
    {"bg_show", "name", "scale x y z time next"},
    {"bg_hide", "name", "time next"},
    {"bg_move", "name", "x y time next"},
    {"bg_remove", "name", ""},
    {"still_load", "name storage", "type:text"},
    {"still_show", "name", "scale x y z time next"},
    {"still_hide", "name", "time next"},
    {"still_move", "name", "x y time next"},
    {"still_remove", "name", ""},
    {"base_color", "", "color"},
    // People.
    {"persona_load", "name storage", ""},
    {"persona_mod", "name storage", "face active scale pos:left,right,front,back offsetx offsety blink frame"},
    {"persona_remove", "name storage", ""},
    {"persona_show", "name:names", "face active scale pos:left,right,front,back offsetx offsety blink time next"},
    {"persona_show_move", "name:names pos:left,right,front,back",
     "offsetx offsety face active blink frame time next"},
    {"persona_hide", "name:names", "time next"},
    {"persona_hide_move", "name:names", "pos:left|right frame time next"},
    {"persona_move", "name:names", "pos:left,right,front,back frame blink time next"},
    {"persona_active", "name:names on off", "type:0|1"},
    {"persona_on", "name:names", "type:0|1 blink time next"},
    {"persona_off", "name:names", "type:0|1 blink time next"},
    {"persona_face", "name:names type:text", "blink frame"},
    {"persona_pos", "name:names", "active pos:left,right,front,back offsetx offsety scale frame"},
    // The camera.
    {"camera_pos", "", "x y"},
    {"camera_move", "", "x y time next"},
    {"camera_shake", "", ""},
    {"camera_effect_on", "type:aberration,sepia,grayscale,kaiso", "time next"},
    {"camera_effect_off", "", "type:aberration,sepia,grayscale,kaiso time next"},
    {"distortion_on", "", "time next"},
    {"distortion_off", "", "time next"},
    {"suck_on", "", "pos:front|back time next"},
    {"suck_off", "", "pos:front|back time next"},
    {"flash", "", "start wait end pos:front|back name next"},
    {"zoom", "", "x y ratio time next"},
    // Effects and movies.
    {"effect_load", "storage", "name"},
    {"effect_on", "name", "type:0|1|gun scale x y time next"},
    {"effect_show", "name", "type:0|1|gun scale x y time next"},
    {"effect_off", "name", "type:0|1 time next"},
    {"effect_hide", "name", "type:0|1 time next"},
    {"effect_remove", "name", ""},
    {"effect_movie_load", "storage", "name"},
    {"effect_movie_on", "name", "time next"},
    {"effect_movie_show", "name", "time next"},
    {"effect_movie_off", "", "name time next"},
    {"effect_movie_hide", "", "name time next"},
    {"movie_load", "name storage", ""},
    {"movie_show", "name", "time next"},
    {"movie_hide", "", "name time next"},
    {"movie_remove", "", "name"},
    // Sound.
    {"bgm_play", "storage", "type:0|1"},
    {"bgm_stop", "", "time"},
    {"se_play", "storage", "type:0|1"},
    {"se_stop", "", ""},
    {"voice_play", "storage", ""},
    {"voice_stop", "", ""},
};

/// Takes the first word off a list.
constexpr std::string_view Next(std::string_view& list) {
  const std::string_view word = list.substr(0, list.find(' '));
  list.remove_prefix(std::min(list.size(), word.size() + 1));
  return word;
}

/// A word as it stands in a list, perhaps with what it takes. None where it isn't there.
constexpr std::string_view Find(std::string_view list, std::string_view word) {
  while (!list.empty()) {
    const std::string_view said = Next(list);
    if (said.substr(0, said.find(':')) == word) return said;
  }
  return {};
}

constexpr std::string_view TakenBy(std::string_view said) {
  if (const size_t sign = said.find(':'); sign != said.npos) return said.substr(sign + 1);
  const auto usual = std::ranges::find_if(USUAL, [&](const auto& each) { return !Find(each.words, said).empty(); });
  return usual == std::end(USUAL) ? "" : usual->takes;
}

constexpr bool IsClear(std::string_view list) {
  while (!list.empty()) {
    const std::string_view takes = TakenBy(Next(list));
    if (takes.find_first_of("|,") == takes.npos && Find(WAYS, takes).empty()) return false;
  }
  return true;
}
static_assert(std::ranges::all_of(kinds,
                                  [](const TagKind& kind) { return IsClear(kind.needs) && IsClear(kind.may); }),
              "nobody says what a word of a tag takes, as in \"val:number\"");

constexpr std::string_view recorded[] = {"name_plate", "cm", "er", "if"};
constexpr std::string_view recordedBegins[] = {"message", "persona_",       "still_",  "bg_",         "bgm_",
                                               "se_",     "camera_effect_", "fade_",   "novel_mode_", "distortion_",
                                               "zoom",    "camera_",        "screen_", "effect_",     "dialog_",
                                               "overlay", "item_window_",   "base_",   "voice_"};

// Tags without a lasting effect, or that only steer the reading.
constexpr std::string_view passing[] = {"target", "ip_set", "wait",        "jump",        "if",    "skip_stop",
                                        "scene",  "p",      "shake_on",    "shake_off",   "flash", "camera_shake",
                                        "init",   "nop",    "dialog_load", "asset_loaded"};

constexpr std::string_view words[] = {"message", "name_plate", "cm", "cmp", "er"};
constexpr std::string_view soundBegins[] = {"bgm_", "se_", "voice_"};

}  // namespace

std::span<const TagKind> AllTagKinds() { return kinds; }

const TagKind* FindTagKind(std::string_view name) {
  const auto found = std::ranges::find(kinds, name, &TagKind::name);
  return found == std::end(kinds) ? nullptr : &*found;
}

std::string_view Takes(const TagKind& tag, std::string_view word) {
  const std::string_view needed = Find(tag.needs, word);
  return TakenBy(needed.empty() ? Find(tag.may, word) : needed);
}

bool IsRecorded(std::string_view tagName) {
  return std::ranges::find(recorded, tagName) != std::end(recorded) ||
         std::ranges::any_of(recordedBegins, [&](std::string_view begin) { return tagName.starts_with(begin); });
}

bool IsLasting(std::string_view tagName) { return std::ranges::find(passing, tagName) == std::end(passing); }

bool IsSeen(std::string_view tagName) {
  const auto isBegin = [&](std::string_view begin) { return tagName.starts_with(begin); };
  return IsLasting(tagName) && !tagName.ends_with("_load") &&
         std::ranges::find(words, tagName) == std::end(words) && std::ranges::none_of(soundBegins, isBegin);
}

}  // namespace Zeph::Novel
