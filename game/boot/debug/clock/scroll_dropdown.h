// Title::ScrollDropdown: a drum-style picker. While closed, it shows the selected entry. Dragging or scrolling opens it
// into a column of rows, which glides to a stop and closes by itself; OnValueChanged is raised only then.
#pragma once

#include "boot/debug/clock/wheel.h"
#include "engine/event.h"
#include "engine/input/selectable.h"

class Text;

namespace Title {

class ScrollDropdown : public Selectable, private Wheel {
 public:
  std::vector<std::string> Contents;  // call UpdateContent after changing them
  Event<int> OnValueChanged;          // receives the index of the selected entry
  Event<int> OnLoop;                  // the list has wrapped around: +1 past its end, -1 past its start

  void Init();  // call it before anything else
  int SelectedValue() const { return Selected(); }
  void UpdateContent() { UpdateContent(std::min(Selected(), int(Contents.size()) - 1)); }
  void UpdateContent(int num);  // also selects entry `num`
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
  void Close(int oldValue);  // raises OnValueChanged if the selection differs from oldValue
  void ScrollPositionUpdate(float newPosition);
  void ScrollRectSetActive(bool active);  // shows the rows instead of mainText, or the reverse
  std::string TextAt(int row) const;
  float RowsOf(const PointerEvent& event) const;  // the finger's movement, in row heights

  Ref<Text> mainText;
  Ref<Text> templete, templeteCenter;  // the first row, which is copied for the others, and the centre row
  int viewTextCount = 5;
  float scrolSensitivity = -1;  // entries per notch of the mouse wheel
  float closeTime = 1;          // seconds until it closes after the last input or motion

  std::vector<Ref<Text>> texts;   // the rows, from the top
  std::optional<int> startValue;  // the selection at the time it was opened; empty while it is closed
  float openTime = 0;             // seconds until it closes
};

}  // namespace Title
