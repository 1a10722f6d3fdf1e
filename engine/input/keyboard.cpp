#include "engine/input/keyboard.h"

#include "engine/guard.h"
#include "engine/input/keys.h"
#include "engine/input/selectable.h"
#include "engine/world.h"

static Keys& All() { return *World::Current().keys; }

void Keys::Step() {
  backWentDown = std::exchange(backWaits, false);
  for (const auto& tell : std::exchange(waiting, {}))
    if (selected) Guard(&selected->object, [&] { tell(*selected); });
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
void PressBack() { All().backWaits = true; }

void Press(Key key) {
  All().waiting.push_back([key](Selectable& to) { to.OnKey(key); });
}
void Type(std::string text) {
  All().waiting.push_back([text = std::move(text)](Selectable& to) { to.OnText(text); });
}
void Compose(std::string text) {
  All().waiting.push_back([text = std::move(text)](Selectable& to) { to.OnComposition(text); });
}

}  // namespace Keyboard
