/*
 * Merges the settings of the enabled groups on one object into a single value and hands it to the
 * object. Setters, enabling and disabling all run Update, which reads the groups afresh, so it
 * does not matter which of them has changed.
 */
#include "engine/widgets/canvas_group.h"

#include "engine/description.h"
#include "engine/object.h"

static const KnownComponent<CanvasGroup> knownCanvasGroup;

void CanvasGroup::SetAlpha(float alpha) {
  alpha_ = alpha;
  Update();
}
void CanvasGroup::SetInteractable(bool interactable) {
  isInteractable_ = interactable;
  Update();
}
void CanvasGroup::SetTakesTaps(bool takes) {
  takesTaps_ = takes;
  Update();
}
void CanvasGroup::SetIgnoresParents(bool ignores) {
  ignoresParents_ = ignores;
  Update();
}

void CanvasGroup::Update() {
  std::optional<Object::Group> all;
  bool isAlone = false;
  for (const Component* component : object.Components()) {
    const auto* group = dynamic_cast<const CanvasGroup*>(component);
    if (!group || !group->IsOn()) continue;
    if (!all) all.emplace();
    // Alphas multiply, so 0.5 and 0.5 give 0.25, while a single group that refuses input refuses
    // it for the object.
    all->alpha *= group->alpha_;
    all->interactable &= group->isInteractable_;
    all->takesTaps &= group->takesTaps_;
    isAlone |= group->ignoresParents_;
  }
  object.SetGroup(all, isAlone);
}

void CanvasGroup::Describe(Description& d) {
  d.Property("alpha", &CanvasGroup::Alpha, &CanvasGroup::SetAlpha);
  d.Property("interactable", &CanvasGroup::IsInteractable, &CanvasGroup::SetInteractable);
  d.Property("taps", &CanvasGroup::TakesTaps, &CanvasGroup::SetTakesTaps);
  d.Property("ignoresParents", &CanvasGroup::IgnoresParents, &CanvasGroup::SetIgnoresParents);
}
