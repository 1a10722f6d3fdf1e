// Title::ScrollDropdown: a drum-style picker. Closed, it shows the selected entry; dragged or scrolled, it opens into a
// column of rows, glides, and closes by itself. Only then does it report a new selection.
#pragma once

#include "boot/debug/clock/wheel.h"
#include "engine/event.h"
#include "engine/input/selectable.h"

class Text;

namespace Title {

class ScrollDropdown : public Selectable, private Wheel {
 public:
  std::vector<std::string> Contents;  // call UpdateContent after changing them
  Event<int> OnValueChanged;
  Event<int> OnLoop;  // +1 past the end, -1 past the start

  void Init();  // before anything else
  int SelectedValue() const { return Selected(); }
  void UpdateContent() { UpdateContent(std::min(Selected(), int(Contents.size()) - 1)); }
  void UpdateContent(int num);  // and selects this entry
  void AddScrollPositionFloat(float entries);

  void OnUpdate() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;
  void OnDeselect() override { openTime = 0; }
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  void Open();
  void Close(int oldValue);
  void ScrollPositionUpdate(float newPosition);
  void ScrollRectSetActive(bool active);  // the rows in place of mainText
  std::string TextAt(int row) const;
  float RowsOf(const PointerEvent& event) const;

  Ref<Text> mainText;
  Ref<Text> templete, templeteCenter;  // the first row, of which the others are copies, and the centre one
  int viewTextCount = 5;
  float scrolSensitivity = -1;  // entries for a turn of the mouse wheel
  float closeTime = 1;          // seconds that it stays open after the last input or motion

  std::vector<Ref<Text>> texts;   // the rows, from the top
  std::optional<int> startValue;  // the selection when it opened; none while it is closed
  float openTime = 0;             // seconds until it closes
};

}  // namespace Title
