#include "engine/widgets/dropdown.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/platform/view.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/look.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/touch_field.h"

namespace engine {
namespace {

/// Between the list and the dropdown, and between the list and the end of the screen.
constexpr float gap = 4, margin = 24;

const ElementKind element("dropdown", [](ElementBuild& build) { build.node.Add<Dropdown>().Build(build); });

/// Lies below an opened list and takes every touch beside it.
class Beside : public TouchField, public ClickListener {
 public:
  explicit Beside(Dropdown& opened) : dropdown(opened) {}
  void OnPointerClick(const PointerEvent&) override {
    if (dropdown) dropdown->Close();
  }

 private:
  Ref<Dropdown> dropdown;
};

std::vector<std::string> Split(const std::string& text) {
  std::vector<std::string> parts;
  for (size_t at = 0; at < text.size();) {
    const size_t end = std::min(text.find('|', at), text.size());
    parts.push_back(text.substr(at, end - at));
    at = end + 1;
  }
  return parts;
}

}  // namespace

void Dropdown::Build(ElementBuild& build) {
  StyledControl::Build(build);
  listScale = build.Number("list-scale", 1);
  SetOptions(Split(build.Text("options")));
  SetValue(static_cast<int>(build.Number("value")));
}

// ---------------------------------------------------------------- the value

void Dropdown::SetOptions(std::vector<std::string> next) {
  Close();
  options = std::move(next);
  SetValue(value);
  ShowValue();
}

void Dropdown::SetValue(int next) {
  next = std::clamp(next, 0, std::max(0, static_cast<int>(options.size()) - 1));
  if (next == value) return;
  value = next;
  ShowValue();
  changed.Emit(value);
}

void Dropdown::ShowValue() { SetText(options.empty() ? "" : options[static_cast<size_t>(value)]); }

// ---------------------------------------------------------------- the list

void Dropdown::OnPointerClick(const PointerEvent&) {
  if (IsInteractable()) Open();
}

void Dropdown::OnDisable() {
  Close();
  StyledControl::OnDisable();
}

/// On top of the scene: no scroll view cuts it off there.
void Dropdown::Open() {
  if (IsOpen() || options.empty() || !node->GetScene()) return;
  list = node->GetScene()->Root().AddChild("Dropdown List").FillParent();
  auto& layer = list->Add<Layer>();
  if (const auto* own = node->GetAbove<Layer>()) {
    layer.Set(own->sortingLayer, own->order + 1);
    layer.SetCameraDepth(own->cameraDepth);
  }
  list->Add<Beside>(*this);
  LayPaper(Look(Kind(), Style()));
  ShowSheet();
}

void Dropdown::Close() {
  if (!IsOpen()) return;
  list->Destroy();
  ShowSheet();
}

void Dropdown::ShowSheet() { SetSprite(Look(Kind(), Style()).Picture(IsOpen() ? "open" : "sheet")); }

/// Below the dropdown, or above it where there is more room. A large one keeps away from the screen's sides.
void Dropdown::LayPaper(const Look& look) {
  const Box own = node->WorldBounds(), view = App::Get().view.Bounds();
  const float below = own.bottom - gap - view.bottom - margin, above = view.top - margin - own.top - gap;
  const float edge = look.Number("edge"), row = look.Number("row");
  const float wanted = static_cast<float>(options.size()) * row + 2 * edge;
  const bool isBelow = wanted * listScale <= below || below >= above;
  const float height = std::min(wanted, (isBelow ? below : above) / listScale);
  const float width = std::min(own.Width(), (view.Width() - 2 * margin) / listScale);
  const float side = std::max(0.f, (view.Width() - width * listScale) / 2 - margin);

  Node& paper = list->AddChild("Paper");
  const float middle = view.Middle().x + std::clamp(own.Middle().x - view.Middle().x, -side, side);
  const Vec2 place{middle, isBelow ? own.bottom - gap : own.top + gap};
  paper.SetPlacement({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, isBelow ? 1.f : 0.f}, place, {width, height}});
  paper.SetScale({listScale, listScale, 1});
  auto& sheet = paper.Add<Image>();
  sheet.SetSprite(look.Picture("list"));
  sheet.catchesTouch = true;
  AddRows(paper, look);
}

void Dropdown::AddRows(Node& paper, const Look& look) {
  const float edge = look.Number("edge"), height = look.Number("row");
  Node& window = paper.AddChild("Window").FillParent({edge, edge});
  window.Add<Window>();
  Node& rows = window.AddChild("Rows").FillParent();
  for (int i = 0; i < static_cast<int>(options.size()); ++i) {
    Node& row = rows.AddChild();
    row.SetPlacement({{0, 1}, {1, 1}, {0.5f, 1}, {0, -height * static_cast<float>(i)}, {0, height}});
    auto& button = row.Add<Button>();
    button.SetStyle(look.Text(i == value ? "chosen" : "option"));
    button.SetText(options[static_cast<size_t>(i)]);
    button.clicked.Subscribe(*this, [this, i] {
      Close();
      SetValue(i);
    });
  }
  auto& scroll = window.Add<ScrollView>();
  rows.SetSize({rows.Size().x, height * static_cast<float>(options.size())});
  scroll.SetOffset({0, height * (static_cast<float>(value) + 0.5f) - window.Size().y / 2});
}

}  // namespace engine
