#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/base/object.h"
#include "engine/base/signal.h"

namespace engine {

class Graphic;
class Node;
class Scenes;
class View;

/// Places in the view: units, the middle at (0, 0).
struct PointerEvent {
  int pointer = 0;
  Vec2 position;
  Vec2 pressPosition;
  Vec2 delta;
  Ref<Node> pressed;  // where it went down
  Ref<Node> dragged;
  bool isMoving = false;  // moved since the last frame
  bool isLost = false;    // nobody let go: another window has the player now
};

// What a component may listen to. An event goes to the nearest node, from the touched one upwards, that has a
// listener; there all of them hear it, in their order.
struct ClickListener {
  virtual ~ClickListener() = default;
  virtual void OnPointerClick(const PointerEvent& event) = 0;
};
struct PressListener {
  virtual ~PressListener() = default;
  virtual void OnPointerDown(const PointerEvent& event) = 0;
  virtual void OnPointerUp(const PointerEvent& event) = 0;
};
struct HoverListener {
  virtual ~HoverListener() = default;
  virtual void OnPointerEnter(const PointerEvent& event) = 0;
  virtual void OnPointerExit(const PointerEvent& event) = 0;
};
struct DragListener {
  virtual ~DragListener() = default;
  /// Whether it follows the finger from the first point on, however far a page lets fingers move before they drag.
  virtual bool FollowsAtOnce() const { return false; }
  virtual void OnBeginDrag(const PointerEvent& event) = 0;
  virtual void OnDrag(const PointerEvent& event) = 0;
  virtual void OnEndDrag(const PointerEvent& event) = 0;
};

struct WheelListener {
  virtual ~WheelListener() = default;
  /// Notches of a mouse wheel, down or right.
  virtual void OnWheel(float notches) = 0;
};

/// Where typed text goes: one field at a time.
struct TextListener {
  virtual ~TextListener() = default;
  virtual void OnText(const std::string& utf8) = 0;
  /// What an input method is still working on; empty when it is done.
  virtual void OnComposing(const std::string& utf8, int cursor) = 0;
  /// Types what an input method is still working on, and answers it.
  virtual std::string EndComposing() = 0;
  enum class Key { Backspace, Delete, Left, Right, Home, End, Enter, Paste, Copy, Cut, SelectAll, Other };
  virtual void OnKey(Key key) = 0;
  virtual void OnFocusLost() = 0;
};

/// The player's input, collected by the platform and handed to the nodes once a frame.
class Input {
 public:
  Input(Scenes& loadedScenes, const View& gameView) : scenes(loadedScenes), view(gameView) {}

  // ---- from the platform, between frames

  void PointerDown(int pointer, Vec2 position);
  void PointerMove(int pointer, Vec2 position);
  void PointerUp(int pointer, Vec2 position);
  /// Another window has the player now: his fingers let go, and press nothing. The word that he is composing is
  /// typed.
  void LosePlayer();
  void Wheel(Vec2 position, float notches);
  void BackKey() { isBackPending = true; }
  void SpaceKey() { isSpacePending = true; }
  void Text(const std::string& utf8);
  void Composing(const std::string& utf8, int cursor);
  void Key(TextListener::Key key);

  // ---- for the game

  /// One finger counts unless this is on.
  bool isMultiTouch = false;
  /// How far a finger moves before it drags instead of tapping, in units. A page can raise this while it is open,
  /// so that an unsteady finger still taps its rows.
  float dragThreshold = 10;
  /// The back key went down in this frame; page and dialog see the same.
  bool IsBackKeyDown() const { return isBackDown; }
  /// Where the primary pointer went down in this frame.
  std::optional<Vec2> PressedAt() const { return pressedAt; }
  bool IsPointerDown() const;
  /// Where the pointer is, or was last: a mouse has a place without touching anything.
  Vec2 PointerAt() const { return pointerAt; }
  /// The space bar went down in this frame. For developers: the game is played without keys.
  bool IsSpaceDown() const { return isSpaceDown; }

  /// What a touch at this place would hit: the topmost graphic that catches touches.
  Graphic* Hit(Vec2 position) const;
  /// Whether groups and controls let events through to this node.
  static bool IsInteractable(const Node& node);

  void Focus(TextListener* listener);
  Ref<TextListener> Focused() const { return focused; }
  /// The platform opens its keyboard or input method while there is a focus; the box is where the text stands.
  std::function<void(bool isOpen, Box place)> showKeyboard;
  Box textPlace;

  void Step();

 private:
  struct Finger {
    PointerEvent event;
    Ref<Node> hovered;
    Ref<Node> clickTarget;
    bool isDown = false;
    bool isDragging = false;
  };

  void Press(Finger& finger);
  void Drag(Finger& finger);
  bool IsDrag(const PointerEvent& event) const;
  void Release(Finger& finger);
  void ReleaseAll();
  void Hover(Finger& finger, Node* touched);
  void TakeComposed(const Ref<TextListener>& from);
  /// The finger that is there now; none when it doesn't count.
  Finger* FingerAt(Vec2 position, int pointer, bool isNew);

  Scenes& scenes;
  const View& view;
  std::vector<std::function<void()>> happenings;  // since the last frame
  std::vector<Finger> fingers;
  std::optional<Vec2> pressedAt;
  Vec2 pointerAt;
  bool isBackPending = false;
  bool isBackDown = false;
  bool isSpacePending = false;
  bool isSpaceDown = false;
  Ref<TextListener> focused;
  std::string taken;  // from an input method that was left; some send it all the same, but later
};

}  // namespace engine
