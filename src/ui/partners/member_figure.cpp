#include "ui/partners/member_figure.h"

#include "core/json/utility_json.h"
#include "data/partners/persona_data.h"
#include "data/tables/messages.h"
#include "data/tables/partners.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/figure/layered_figure.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/json.h"
#include "net/cache/util_file.h"

namespace Zeph::Model {
namespace {

const Kind<MemberFigure> kind("MemberFigure");

constexpr float unit = 100;  // of ours to one of the offsets

}  // namespace

void SetOffset(Node& figure, const std::string& offsets, const std::string& placement) {
  if (offsets.empty()) return;
  Attempt("The place " + placement, [&] {
    const auto there = ParseForeign(UtilFile::JsonShaping(offsets)).at(placement);
    const auto number = [&](const char* name) {
      return UtilityJson::ChangeFloatItem(there.value(name, nlohmann::json()));
    };
    const float scale = number("scale");
    figure.SetPosition({number("offsetX") * unit, number("offsetY") * unit, 0});
    if (scale != 0) figure.SetScale({scale, scale, 1});
  });
}

void MemberFigure::Wire(Wires& w) { w.Set(placement, "placement"); }

void MemberFigure::Awake() { figure = &node->AddChild("Figure").Add<LayeredFigure>(); }

bool MemberFigure::IsSomebody() const { return figure && figure->Parts(); }

void MemberFigure::SetFace(const std::string& face) { figure->SetFace(face); }

Routine MemberFigure::Show(Row<m_Member> card, std::string face) {
  return LoadPersonaAssetBundle(card ? PersonaData::GetTemplatePath(card->ip_id, card->pose_name) : "",
                                std::move(face));
}

Routine MemberFigure::Show(Row<m_Member> card, const AssetMessageBase& line) {
  if (!card || line.pose_name.empty()) return Show(card, line.expression);
  return LoadPersonaAssetBundle(PersonaData::GetTemplatePath(card->ip_id, line.pose_name), line.expression);
}

Routine MemberFigure::LoadPersonaAssetBundle(std::string asked, std::string face) {
  wanted = asked;
  if (asked == shown) co_return SetFace(face);
  const auto offsets = std::make_shared<std::string>();
  const Object reader;  // his node may be inactive while he comes
  Routine placing;
  std::shared_ptr<const FigureParts> parts;
  if (!asked.empty()) {
    const UtilFile::GetBytes takeOffsets = [offsets](std::string text) { *offsets = std::move(text); };
    const UtilFile::GetFigure takeParts = [&parts](auto read) { parts = std::move(read); };
    const std::string place = PersonaData::GetOffsetPath(asked);
    App::Get().routines.Start(reader, UtilFile::Instance().LoadCacheStringFileAndroidIE(place, takeOffsets, true),
                              &placing);
    co_await UtilFile::Instance().LoadFigure(asked, takeParts);
    co_await placing;
  }
  if (asked != wanted) co_return;  // somebody else is wanted by now
  shown = parts ? asked : "";
  figure->Show(std::move(parts));
  figure->Hang();
  SetOffset(*figure->node, *offsets, placement);
  SetFace(face);
}

}  // namespace Zeph::Model
