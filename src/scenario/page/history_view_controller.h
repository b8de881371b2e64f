#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/input.h"
#include "engine/scene/tween.h"
#include "engine/widgets/recycling_list.h"
#include "scenario/page/history_rows.h"
#include "scenario/reading.h"

namespace engine {
class Button;
class Label;
class LayoutGroup;
}  // namespace engine

namespace Zeph {
class RowPicture;
}

namespace Zeph::Novel {

class PageTurner;

/// Shows one row of the backlog.
class HistoryCell : public CellView {
 public:
  Ref<Node> face;
  Ref<RowPicture> icon;
  Ref<LayoutGroup> content;
  Ref<Label> speaker, words;
  Ref<Button> voice;
  /// The margin above and below the words.
  float edge = 0;

  void Show(const HistoryRow& next);
  /// The height that a row needs. Sets its words in the cell to measure them.
  float Measure(const HistoryRow& next);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void LateUpdate() override;

 private:
  void Write(const HistoryRow& next);
  void ShowFace();

  HistoryRow row;
  float usualSize = 0;
};

/// The backlog: what was said so far, with its voices. A touch closes it.
class HistoryViewController : public Component, public Performer, public ClickListener, public ListDelegate {
 public:
  Ref<RecyclingList> history;

  bool IsOpen() const { return isOpen; }
  void Open();
  void Close();

  void Wire(Wires& w) override;
  void Initialize(NovelApp& novelApp) override;
  /// The list grows while the story goes on below it.
  void Perform(const Delivery& tag) override;
  void OnPointerClick(const PointerEvent& event) override;

  int GetNumberOfCells(RecyclingList&) override { return static_cast<int>(rows.size()); }
  float GetCellViewSize(RecyclingList& list, int index) override;
  CellView* GetCellView(RecyclingList& list, int index) override;

 protected:
  void Update() override;

 private:
  void Refresh();
  void FadeTo(float alpha, Action end = {});

  Ref<NovelApp> app;
  std::vector<HistoryRow> rows;
  std::vector<float> heights;  // rows never change, they only become more
  std::map<std::string, Ref<HistoryCell>> gauges;
  Ref<PageTurner> pages;
  bool isOpen = false;
  float stoodAt = 0;   // where the list stood in the last frame
  double movedAt = 0;  // when the list last moved fast
  Tween fade;
};

}  // namespace Zeph::Novel
