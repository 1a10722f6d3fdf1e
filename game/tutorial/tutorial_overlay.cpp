/*
 * Runs the steps that derived classes supply, and moves controls above a curtain and back.
 * SkipToNextPass advances index, asks PrepareStep whether that step exists and starts PlayStep as
 * a routine. When there is none, CloseWin stops the routine and FadeAway leads to Finish, which
 * returns the lifted controls before it destroys the object. The status guards this path: NextPass
 * needs Ready, and SkipToNextPass does nothing once it is Closing.
 */
#include "tutorial/tutorial_overlay.h"

#include <ranges>

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/widgets/layout.h"
#include "framework/pictures.h"

static const BuiltInPictures pictures("tutorial");

// ---- the steps

void TutorialOverlay::StartTutorial() {
  // SkipToNextPass increments first, so the first step is 0.
  index = -1;
  SkipToNextPass();
}

void TutorialOverlay::NextPass() {
  if (status == Status::Ready) SkipToNextPass();
}

void TutorialOverlay::SkipToNextPass() {
  if (status == Status::Closing) return;
  status = Status::Doing;
  if (!PrepareStep(++index)) return CloseWin();
  if (!object.IsActive()) return;
  // A step that ends at once has already started the next one when this call returns.
  if (const Work started = StartRoutine(PlayStep(index)); started.IsRunning()) step = started;
}

void TutorialOverlay::CloseWin() {
  // Sets and tests the status in one go, so only the first call of CloseWin or InstantClose takes
  // effect.
  if (std::exchange(status, Status::Closing) == Status::Closing) return;
  step.Stop();
  KillTweensOf(*black_cur);
  FadeAway();
}

void TutorialOverlay::InstantClose() {
  if (std::exchange(status, Status::Closing) == Status::Closing) return;
  ReleaseAllHighlight();
  object.SetActive(false);
  Finish();
}

void TutorialOverlay::Finish() {
  // Finds nothing to do after InstantClose, but after a fade the controls are still lifted.
  ReleaseAllHighlight();
  Destroy(object);
}

// ---- curtain and arrow

bool TutorialOverlay::IsCurtainShown() const { return black_cur->Alpha() > 0.1f; }

Task<> TutorialOverlay::MoveCurtain(bool show, float opacity) {
  if (show == IsCurtainShown()) co_return;
  KillTweensOf(*black_cur);
  FadeTo(*black_cur, show ? opacity : 0, show ? 0.4 : 0.25);
  // The step goes on 0.15 seconds before the curtain is fully dark. Hiding isn't waited for.
  if (show) co_await Seconds(0.25);
}

void TutorialOverlay::BobArrow(Vec2 position) {
  // The bobbing loops without end, so the former one must be killed before the arrow gets a new
  // place.
  KillTweensOf(*Arrow);
  Arrow->SetLocalPosition(position);
  MoveYTo(*Arrow, position.y + 10, 0.35).SetLoops(-1, Loop::BackAndForth);
  Arrow->SetActive(true);
}

// ---- lifted controls

bool TutorialOverlay::IsLifted(const Object& target) const {
  return std::ranges::any_of(lifted, [&](const Lifted& one) { return one.target == &target; });
}

// Adds a placeholder to a layout, whose other children would move up otherwise. Returns null if none is needed.
static Object* KeepPlaceOf(const Object& target) {
  const auto* element = target.Get<LayoutElement>();
  if (!target.Parent() || !target.Parent()->Get<LayoutGroup>() || (element && element->IsIgnored())) return nullptr;
  Object& gap = Object::Create("Gap", target.Parent());
  gap.SetSizeDelta(target.Size());
  gap.SetSiblingIndex(target.SiblingIndex());
  return &gap;
}

void TutorialOverlay::Lift(Object& target) {
  if (!IsLifted(target)) MoveUp(target, KeepPlaceOf(target));
}

void TutorialOverlay::LiftAndLeaveCopy(Object& target) {
  if (IsLifted(target)) return;
  Object& copy = Instantiate(target, target.Parent());
  copy.SetSiblingIndex(target.SiblingIndex());
  MoveUp(target, &copy);
}

// Created inside the parent so that Fill gives it the parent's rectangle, and only then moved
// above the curtain.
static Object& StandInFor(Object& parent, Object& above) {
  Object& standIn = Object::Create(parent.Name(), &parent);
  standIn.SetPivot(parent.Pivot());
  standIn.Fill();
  standIn.SetParent(above, Object::Keep::WorldPlace);
  return standIn;
}

void TutorialOverlay::MoveUp(Object& target, Object* substitute) {
  Object& parent = *target.Parent();
  const int place = target.SiblingIndex();
  Object& standIn = StandInFor(parent, *highlight_parent);
  lifted.push_back({target, parent, standIn, substitute, place});
  target.SetParent(standIn);
}

void TutorialOverlay::Lifted::Return() const {
  // The substitute's index follows changes among the siblings. The stored one is also too high
  // when there is a substitute: a target at 2 was pushed to 3 when the substitute took 2.
  const int place = substitute ? substitute->SiblingIndex() : siblingIndex;
  if (substitute) Destroy(*substitute);
  if (target && parent) {  // otherwise the control is destroyed, as it would have been with its window
    target->SetParent(*parent);
    target->SetSiblingIndex(place);
  }
  if (standIn) Destroy(*standIn);
}

void TutorialOverlay::PutBack(const Ref<Object>& target) {
  const auto found = std::ranges::find(lifted, target, &Lifted::target);
  if (found == lifted.end()) return;
  // Copied because erase invalidates the iterator.
  const Lifted one = *found;
  lifted.erase(found);
  one.Return();
}

// Puts the last one back first, so that siblings get their former order.
void TutorialOverlay::ReleaseAllHighlight() {
  const std::vector<Lifted> all = std::exchange(lifted, {});
  // Example without placeholders: from A, B, C, lifting B and then C stores index 1 for both.
  // Returning C first gives A, C and then A, B, C; the other way round would end as A, C, B.
  for (const Lifted& one : all | std::views::reverse) one.Return();
}

void TutorialOverlay::Describe(Description& d) {
  using T = TutorialOverlay;
  d.Members<&T::black_cur, &T::highlight_parent, &T::cant_touch_obj, &T::Arrow>();
}
