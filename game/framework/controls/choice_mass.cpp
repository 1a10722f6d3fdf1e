/*
 * Drags a copy of a picture while the original stays in its place. OnStart finds the canvas, under
 * which OnBeginDrag creates the copy. OnDrag then moves the copy and remembers the slot below the
 * finger, and OnEndDrag gives the copy to that slot, or destroys it if there is none.
 */
#include "framework/controls/choice_mass.h"

#include "engine/draw/image.h"
#include "engine/input/pointer.h"
#include "engine/widgets/canvas.h"
#include "engine/world.h"

static const KnownComponent<ChoiceMass> knownChoiceMass;
static const KnownComponent<DropMass> knownSlot;

void ChoiceMass::OnStart() {
  canvas = World::Current().Find<Canvas>();
  if (const auto* image = object.Get<Image>()) originalColor = image->GetColour();
}

void ChoiceMass::OnBeginDrag(PointerEvent&) {
  duplicate = Instantiate(object, &canvas->object);
  duplicate->SetWorldPosition(object.WorldPosition());
}

static DropMass* FindSlot(Vec2 point) {
  // The dragged copy may itself lie under the finger, so the search goes on past hits without a
  // slot.
  for (const Object* hit : Pointer::WidgetsAt(point))
    if (auto* slot = hit->Get<DropMass>()) return slot;
  return nullptr;
}

void ChoiceMass::OnDrag(PointerEvent& event) {
  duplicate->SetLocalPosition(Pointer::PointOn(canvas->object, event.position));
  slot = FindSlot(event.position);
  // Over a slot the copy leaves the finger and snaps to the slot's place, at half its alpha: 0.8
  // becomes 0.4.
  if (slot) duplicate->SetWorldPosition(slot->object.WorldPosition());
  if (auto* image = duplicate->Get<Image>())
    image->SetColour(originalColor.WithAlpha(originalColor.a * (slot ? 0.5f : 1.0f)));
}

void ChoiceMass::OnEndDrag(PointerEvent&) { slot ? slot->SetChoiceMass(*duplicate) : Destroy(*duplicate); }

void DropMass::SetChoiceMass(Object& choiceMass) {
  if (currentChoiceMass) Destroy(*currentChoiceMass);
  currentChoiceMass = choiceMass;
}
