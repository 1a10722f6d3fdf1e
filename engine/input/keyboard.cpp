#include "engine/input/keyboard.h"

#include "engine/guard.h"
#include "engine/input/keys.h"
#include "engine/input/pointers.h"
#include "engine/input/selectable.h"
#include "engine/time.h"
#include "engine/world.h"

using Kind = Pointers::Kind;

static Keys& All() { return *World::Current().keys; }
static void Add(const Pointers::Input& input) { World::Current().pointers->Add(input); }

void Keys::Tell(const std::function<void(Selectable&)>& key) const {
  if (selected) Guard(&selected->object, [&] { key(*selected); });
}

// Like a touch on a back button, the back key first ends the writing in a text field. Several presses before the next
// frame count as one, because nobody has seen yet where the first has led.
void Keys::GoBack(double pressTime) {
  if (pressTime <= lastBack) return;
  lastBack = Time::UnscaledNow();
  SelectAt(nullptr);
  backWentDown = true;
}

void Keys::SelectAt(Object* touched) {
  Selectable* const control = touched ? touched->GetInParents<Selectable>() : nullptr;
  if (control && control->IsRunning() && control->object.InGroups().interactable)
    control->Select();
  else if (selected)
    selected->Deselect();
}

void Selectable::Select() {
  if (IsSelected()) return;
  if (const Ref<Selectable> before = All().selected) before->Deselect();
  All().selected = this;
  Guard(&object, [&] { OnSelect(); });
}

void Selectable::Deselect() {
  if (!IsSelected()) return;
  All().selected = nullptr;
  Guard(&object, [&] { OnDeselect(); });
}

bool Selectable::IsSelected() const { return All().selected == this; }

namespace Keyboard {

bool BackWentDown() { return All().backWentDown; }
void PressBack() { Add({Kind::Back}); }

void Press(Key key) {
  Add({.kind = Kind::Key, .key = [key](Selectable& to) { to.OnKey(key); }});
}
void Type(std::string text) {
  Add({.kind = Kind::Key, .key = [text = std::move(text)](Selectable& to) { to.OnText(text); }});
}
void Compose(std::string text) {
  Add({.kind = Kind::Key, .key = [text = std::move(text)](Selectable& to) { to.OnComposition(text); }});
}

}  // namespace Keyboard
