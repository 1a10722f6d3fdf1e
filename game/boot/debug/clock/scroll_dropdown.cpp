/*
 * Shows a long list with a few rows that are moved and relabelled, rather than one row per entry.
 * Dragging, the mouse wheel and gliding all change the position through ScrollPositionUpdate.
 * startValue marks the picker as open: OnUpdate then lets it glide and counts down to Close, which
 * reports a changed selection.
 */
#include "boot/debug/clock/scroll_dropdown.h"

#include <cmath>

#include "engine/description.h"
#include "engine/input/pointer.h"
#include "engine/text/text.h"
#include "engine/time.h"

namespace Title {

static const KnownComponent<ScrollDropdown> knownScrollDropdown;

void ScrollDropdown::Init() {
  // At least two rows, so that the first and the centre one are different: 2 rows give the indices
  // 0 and 1, 5 rows give 0 and 2.
  texts.resize(size_t(std::max(viewTextCount, 2)));
  texts.front() = templete;
  texts[texts.size() / 2] = templeteCenter;
  for (Ref<Text>& row : texts)
    if (!row) row = Instantiate(*templete, templete->object.Parent());
  ScrollRectSetActive(false);
}

void ScrollDropdown::UpdateContent(int num) {
  contentCount = int(Contents.size());
  // The lower bound matters for an empty list, where the overload without arguments passes -1. The
  // second update moves the wheel to the whole entry that is selected.
  ScrollPositionUpdate(float(std::clamp(num, 0, contentCount)));
  ScrollPositionUpdate(float(Selected()));
  mainText->SetText(TextAt(Selected()));
}

// ---- the rows

std::string ScrollDropdown::TextAt(int row) const {
  const std::optional<int> entry = EntryAt(row);
  return entry ? Contents.at(size_t(*entry)) : "";
}

void ScrollDropdown::ScrollPositionUpdate(float newPosition) {
  if (const int turn = MoveTo(newPosition)) OnLoop.Raise(turn);
  // Finds the top row so that the centre one is nearest to the position. With 5 rows, position 3.4
  // gives floor(1.9) = 1, so the rows are 1 to 5 and row 3 sits 0.4 of a row above the middle. At
  // 3.5 the top row becomes 2 and row 4 takes the centre.
  int row = int(std::floor(position - float(viewTextCount) / 2 + 1));
  for (const Ref<Text>& text : texts) {
    text->object.SetAnchoredPosition({0, (position - float(row)) * templete->object.Size().y});
    text->SetText(TextAt(row++));
  }
}

void ScrollDropdown::ScrollRectSetActive(bool active) {
  for (const Ref<Text>& text : texts) text->object.SetActive(active);
  mainText->object.SetActive(!active);
}

// ---- opening and closing

void ScrollDropdown::Open() {
  // Each input renews the countdown, but startValue is kept from the first one, so Close compares
  // with the selection before the whole interaction.
  openTime = closeTime;
  if (startValue) return;
  startValue = Selected();
  ScrollRectSetActive(true);
}

void ScrollDropdown::OnUpdate() {
  if (!startValue) return;
  // The countdown starts over as long as the wheel is still moving.
  if (SlowDown(Time::Delta())) openTime = closeTime;
  ScrollPositionUpdate(position + speed * Time::Delta());
  openTime -= Time::Delta();
  if (openTime <= 0) Close(*startValue);
}

void ScrollDropdown::Close(int oldValue) {
  // Reset before the event, so that listeners find the picker closed. oldValue is a copy and isn't
  // affected.
  startValue.reset();
  openTime = speed = 0;
  ScrollRectSetActive(false);
  if (Selected() == oldValue) return;
  OnValueChanged.Raise(Selected());
  // Comes after the listeners, which may have changed Contents, and settles the wheel on an entry.
  UpdateContent();
}

void ScrollDropdown::OnDisable() {
  // No index equals INT32_MAX, so the selection is reported even if it is unchanged.
  if (startValue && !object.IsEnding()) Close(INT32_MAX);
  Selectable::OnDisable();
}

// ---- input

void ScrollDropdown::AddScrollPositionFloat(float entries) {
  Open();
  ScrollPositionUpdate(position + entries);
}

float ScrollDropdown::RowsOf(const PointerEvent& event) const {
  // Both ends of the movement are converted to the object's own coordinates, in which the row
  // height is given too. A movement of 30 with rows 60 high is 0.5 rows.
  const Vec2 moved = Pointer::PointOn(object, event.position) - Pointer::PointOn(object, event.position - event.delta);
  return moved.y / templete->object.Size().y;
}

void ScrollDropdown::OnPointerDown(PointerEvent&) {
  // A touch stops a gliding wheel.
  speed = 0;
  Select();
}

void ScrollDropdown::OnBeginDrag(PointerEvent&) {
  speed = 0;
  Open();
}

void ScrollDropdown::OnDrag(PointerEvent& event) { AddScrollPositionFloat(EntriesOf(RowsOf(event))); }

void ScrollDropdown::OnEndDrag(PointerEvent& event) {
  // Skipped if no time has passed, which would mean dividing by zero. Half a row in 0.02 seconds
  // is released at 25 rows per second.
  if (Time::Delta() > 0) Release(RowsOf(event) / Time::Delta());
}

void ScrollDropdown::OnScroll(PointerEvent& event) {
  speed = 0;
  AddScrollPositionFloat(event.delta.y * scrolSensitivity);
}

void ScrollDropdown::Describe(Description& d) {
  using T = ScrollDropdown;
  d.Members<&T::mainText, &T::templete, &T::templeteCenter, &T::viewTextCount, &T::scrolSensitivity, &T::closeTime,
            &T::AddScrollPositionFloat>();
  // These fields are inherited, so T is named explicitly to treat them as members of this class.
  d.Field<T, bool>("isLoop", &T::isLoop);
  d.Field<T, float>("scrollRectPlay", &T::scrollRectPlay);
  d.Field<T, float>("drug", &T::drug);
  d.Field<T, float>("maxSpeed", &T::maxSpeed);
  d.Field<T, float>("minSpeed", &T::minSpeed);
  d.Field<T, float>("slideSpeed", &T::slideSpeed);
}

}  // namespace Title
