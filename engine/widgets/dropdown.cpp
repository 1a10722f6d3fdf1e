/*
 * Shows the chosen option and, on a tap, a list made from a copy of a hidden template. Open puts a
 * transparent blocker and the copy under the topmost canvas, fills the copy with a toggle for each
 * option, and keeps both objects until Close destroys them. A toggle goes through SetValue and
 * then Close, while a tap on the blocker only closes.
 */
#include "engine/widgets/dropdown.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/button.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/toggle.h"

static const KnownComponent<Dropdown> knownDropdown;

void Dropdown::OnStart() {
  if (list) list->SetActive(false);
  ShowCaption();
}

// ---- the value

void Dropdown::SetOptions(std::vector<std::string> options) {
  options_ = std::move(options);
  ShowCaption();
}

// The stored index stays as it was set and is clamped when read: 5 with three options gives 2, and
// without options the result is 0.
int Dropdown::Value() const { return std::clamp(value_, 0, std::max(0, int(options_.size()) - 1)); }

void Dropdown::SetValue(int index) {
  const int before = Value();
  SetQuietly(index);
  if (Value() != before) changed.Raise(Value());
}

void Dropdown::SetQuietly(int index) {
  value_ = index;
  ShowCaption();
}

void Dropdown::ShowCaption() {
  if (caption) caption->SetText(options_.empty() ? "" : options_[Value()]);
}

// ---- the list

static void PutInFront(Object& shown) { shown.Add<Canvas>().SetDrawKey({DrawLayer::Top, 30000}); }

// Returns the object that corresponds to `inner` in a fresh copy of `original`.
static Object& CopyOf(const Object& inner, const Object& original, Object& copy) {
  // Climbs to the original and comes back down in the copy by the same sibling indices, so the
  // copy must not have gained or lost children yet.
  if (&inner == &original) return copy;
  return *CopyOf(*inner.Parent(), original, copy).Children()[inner.SiblingIndex()];
}

void Dropdown::OnPointerClick(PointerEvent&) {
  if (object.InGroups().interactable && !IsOpen()) Open();
}

void Dropdown::Open() {
  auto* canvas = object.GetInParents<Canvas>();
  if (!canvas || !list || !item) return;
  Object& top = canvas->Root().object;
  blocker_ = CreateBlocker(top);
  Object& opened = Instantiate(*list, list->Parent());
  opened_ = opened;
  lastOpened_ = *this;
  Object& original = CopyOf(item->object, *list, opened);
  AddItems(*original.Parent());
  Destroy(original);
  opened.SetActive(true);
  opened.SetParent(top, Object::Keep::WorldPlace);
  PutInFront(opened);
  Fit(opened, *original.Parent());
  TurnArrow(true);
}

void Dropdown::TurnArrow(bool isUp) {
  if (arrow) arrow->SetLocalScale({1, isUp ? -1.f : 1.f, 1});
}

void Dropdown::AddItems(Object& content) {
  for (int i = 0; i < int(options_.size()); ++i) {
    Toggle& added = CreateItem(*item, content);
    added.object.SetActive(true);
    if (auto* text = added.object.GetInChildren<Text>()) text->SetText(options_[i]);
    // Set before the handler is added, and quietly, so that marking the current option does not
    // choose it and close the list.
    added.SetQuietly(i == Value());
    added.changed.Add(*this, [this, i](bool) {
      SetValue(i);
      Close();
    });
  }
}

// Makes a list that is longer than its content shorter, towards its pivot.
void Dropdown::Fit(Object& opened, Object& content) {
  if (!content.Get<LayoutGroup>()) {
    content.Add<VerticalLayout>();
    content.Add<SizeFitter>();
  }
  LayoutNow();
  // Needs the sizes that LayoutNow has just settled. With 400 units of room and 250 of content,
  // the list loses 150; longer content gives a negative number and changes nothing.
  const float left = content.Parent()->Size().y - content.Size().y;
  if (left > 0) opened.SetSize(opened.Size() - Vec2{0, left});
}

void Dropdown::Close() {
  if (!IsOpen()) return;
  TurnArrow(false);
  Destroy(*blocker_);
  // opened_ is cleared before the call, so IsOpen is already false while an override of
  // DestroyList runs.
  DestroyList(*std::exchange(opened_, nullptr));
}

bool Dropdown::CloseOpenList() {
  if (!lastOpened_ || !lastOpened_->IsOpen()) return false;
  lastOpened_->Close();
  return true;
}

Object& Dropdown::CreateBlocker(Object& canvas) {
  Object& blocker = Object::Create("Blocker", &canvas);
  blocker.Fill();
  blocker.Add<Image>().SetAlpha(0);
  blocker.Add<Button>().click.Add(*this, [this] { Close(); });
  PutInFront(blocker);
  return blocker;
}

void Dropdown::DestroyList(Object& opened) { Destroy(opened); }
Toggle& Dropdown::CreateItem(const Toggle& original, Object& content) { return Instantiate(original, &content); }

void Dropdown::Describe(Description& d) {
  using T = Dropdown;
  d.Members<&T::caption, &T::list, &T::item>();
  d.OptionalMembers<&T::arrow>();
  d.Field("options", &T::options_);
  d.Property("value", &T::Value, &T::SetQuietly);
  d.Members<&T::changed>();
}
