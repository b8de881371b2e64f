#include "scenario/script/tag_kinds.h"

#include <algorithm>

namespace Zeph::Novel {
namespace {

constexpr TagKind kinds[] = {
    // The way through a script.
    {"target", "name", ""},
    {"ip_set", "name", ""},
    {"loadtype_set", "type", ""},
    {"wait", "time", ""},
    {"jump", "target", ""},
    {"if", "target", ""},
    {"skip_stop", "", ""},
    {"scene", "", ""},
    {"p", "", ""},
    // What is said, and asked.
    {"message", "val", "size voice"},
    {"name_plate", "val", "type icon"},
    {"cm", "", ""},
    {"cmp", "", ""},
    {"er", "", ""},
    {"messageframe_show", "", "time next"},
    {"messageframe_hide", "", "time next"},
    {"novel_mode_on", "", "time next"},
    {"novel_mode_off", "", "time next"},
    {"dialog_load", "target val", ""},
    {"dialog_show", "", ""},
    // What covers the picture.
    {"screen_show", "", "name color pos type time next"},
    {"screen_hide", "", "name type time next"},
    {"overlay", "val", "color time next"},
    {"fade_in", "target", "scale x y z time next"},
    {"fade_out", "target", "time next"},
    {"shake_on", "name", "val type time next"},
    {"shake_off", "", "time next"},
    {"title_load", "name storage chapter story", "val episode cpos epos spos tpos fpos fin"},
    {"title_show", "name", "last time next scale x y z"},
    {"title_hide", "name", "last time next"},
    {"item_window_load", "name storage", ""},
    {"item_window_show", "name", "type time next"},
    {"item_window_hide", "name", "type time next"},
    {"item_window_remove", "name", ""},
    {"cutin_load", "name storage", ""},
    {"cutin_show", "name", "time next"},
    {"cutin_hide", "name", "time next"},
    {"cutin_remove", "name", ""},
    // Places and stills.
    {"bg_load", "name storage", "type"},
    {"bg_show", "name", "scale x y z time next"},
    {"bg_hide", "name", "time next"},
    {"bg_move", "name", "x y time next"},
    {"bg_remove", "name", ""},
    {"still_load", "name storage", "type"},
    {"still_show", "name", "scale x y z time next"},
    {"still_hide", "name", "time next"},
    {"still_move", "name", "x y time next"},
    {"still_remove", "name", ""},
    {"base_color", "", "color"},
    // People.
    {"persona_load", "name storage", ""},
    {"persona_mod", "name storage", "face active scale pos offsetx offsety blink frame"},
    {"persona_remove", "name storage", ""},
    {"persona_show", "name", "face active scale pos offsetx offsety blink time next"},
    {"persona_show_move", "name pos", "offsetx offsety face active blink frame time next"},
    {"persona_hide", "name", "time next"},
    {"persona_hide_move", "name", "pos frame time next"},
    {"persona_move", "name", "pos frame blink time next"},
    {"persona_active", "name on off", "type"},
    {"persona_on", "name", "type blink time next"},
    {"persona_off", "name", "type blink time next"},
    {"persona_face", "name type", "blink frame"},
    {"persona_pos", "name", "active pos offsetx offsety scale frame"},
    // The camera.
    {"camera_pos", "", "x y"},
    {"camera_move", "", "x y time next"},
    {"camera_shake", "", ""},
    {"camera_effect_on", "type", "time next"},
    {"camera_effect_off", "", "type time next"},
    {"distortion_on", "", "time next"},
    {"distortion_off", "", "time next"},
    {"suck_on", "", "pos time next"},
    {"suck_off", "", "pos time next"},
    {"flash", "", "start wait end pos name next"},
    {"zoom", "", "x y ratio time next"},
    // Effects and movies.
    {"effect_load", "storage", "name"},
    {"effect_on", "name", "type scale x y time next"},
    {"effect_show", "name", "type scale x y time next"},
    {"effect_off", "name", "type time next"},
    {"effect_hide", "name", "type time next"},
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
    {"bgm_play", "storage", "type"},
    {"bgm_stop", "", "time"},
    {"se_play", "storage", "type"},
    {"se_stop", "", ""},
    {"voice_play", "storage", ""},
    {"voice_stop", "", ""},
};

constexpr std::string_view recorded[] = {"name_plate", "cm", "er", "if"};
constexpr std::string_view recordedBegins[] = {"message", "persona_",       "still_",  "bg_",         "bgm_",
                                               "se_",     "camera_effect_", "fade_",   "novel_mode_", "distortion_",
                                               "zoom",    "camera_",        "screen_", "effect_",     "dialog_",
                                               "overlay", "item_window_",   "base_",   "voice_"};

// Tags without a lasting effect, or that only steer the reading.
constexpr std::string_view passing[] = {"target", "ip_set", "wait",        "jump",        "if",    "skip_stop",
                                        "scene",  "p",      "shake_on",    "shake_off",   "flash", "camera_shake",
                                        "init",   "nop",    "dialog_load", "asset_loaded"};

}  // namespace

std::span<const TagKind> AllTagKinds() { return kinds; }

const TagKind* FindTagKind(std::string_view name) {
  const auto found = std::ranges::find(kinds, name, &TagKind::name);
  return found == std::end(kinds) ? nullptr : &*found;
}

bool IsRecorded(std::string_view tagName) {
  return std::ranges::find(recorded, tagName) != std::end(recorded) ||
         std::ranges::any_of(recordedBegins, [&](std::string_view begin) { return tagName.starts_with(begin); });
}

bool IsLasting(std::string_view tagName) { return std::ranges::find(passing, tagName) == std::end(passing); }

}  // namespace Zeph::Novel
