#include "tutorial/tutorial_overlay.h"

#include <ranges>

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/widgets/layout.h"
#include "framework/pictures.h"

static const BuiltInPictures pictures("tutorial");

// ---- from step to step

void TutorialOverlay::StartTutorial() {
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
  // A step that advances at once has started its successor by the time that this call returns.
  if (const Work started = StartRoutine(PlayStep(index)); started.IsRunning()) step = started;
}

void TutorialOverlay::CloseWin() {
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
  ReleaseAllHighlight();
  Destroy(object);
}

// ---- curtain and arrow

bool TutorialOverlay::IsCurtainShown() const { return black_cur->Alpha() > 0.1f; }

Task<> TutorialOverlay::MoveCurtain(bool show, float opacity) {
  if (show == IsCurtainShown()) co_return;
  KillTweensOf(*black_cur);
  FadeTo(*black_cur, show ? opacity : 0, show ? 0.4 : 0.25);
  if (show) co_await Seconds(0.25);
}

void TutorialOverlay::BobArrow(Vec2 position) {
  KillTweensOf(*Arrow);
  Arrow->SetLocalPosition(position);
  MoveYTo(*Arrow, position.y + 10, 0.35).SetLoops(-1, Loop::BackAndForth);
  Arrow->SetActive(true);
}

// ---- lifted controls

bool TutorialOverlay::IsLifted(const Object& target) const {
  return std::ranges::any_of(lifted, [&](const Lifted& one) { return one.target == &target; });
}

// Leaves a gap in a layout, whose other children would move up. Null: there is none.
static Object* KeepPlaceOf(const Object& target) {
  const auto* element = target.Get<LayoutElement>();
  if (!target.Parent() || !target.Parent()->Get<LayoutGroup>() || (element && element->IsIgnored())) return nullptr;
  Object& gap = Object::Create("Gap", target.Parent());
  gap.SetSizeDelta(target.Size());
  gap.SetSiblingIndex(target.SiblingIndex());
  return &gap;
}

void TutorialOverlay::Lift(Object& target) {
  if (!IsLifted(target)) {
    const int place = target.SiblingIndex();
    lifted.push_back({target, target.Parent(), KeepPlaceOf(target), place});
  }
  target.SetParent(*highlight_parent, Object::Keep::WorldPlace);
}

void TutorialOverlay::LiftAndLeaveCopy(Object& target) {
  if (IsLifted(target)) return;
  const int place = target.SiblingIndex();
  Object& copy = Instantiate(target, target.Parent());
  copy.SetSiblingIndex(place);
  lifted.push_back({target, target.Parent(), copy, place});
  target.SetParent(*highlight_parent, Object::Keep::WorldPlace);
}

void TutorialOverlay::Lifted::Return() const {
  const int place = substitute ? substitute->SiblingIndex() : siblingIndex;
  if (substitute) {
    substitute->SetActive(false);
    substitute->SetAsLast();
    Destroy(*substitute);
  }
  if (!target) return;
  if (!parent) return Destroy(*target);  // it would have gone with its window
  target->SetParent(*parent, Object::Keep::WorldPlace);
  target->SetSiblingIndex(place);
}

void TutorialOverlay::PutBack(const Ref<Object>& target) {
  const auto found = std::ranges::find(lifted, target, &Lifted::target);
  if (found == lifted.end()) return;
  const Lifted one = *found;
  lifted.erase(found);
  one.Return();
}

// The last first, so that siblings get their former order again.
void TutorialOverlay::ReleaseAllHighlight() {
  const std::vector<Lifted> all = std::exchange(lifted, {});
  for (const Lifted& one : all | std::views::reverse) one.Return();
}

void TutorialOverlay::Describe(Description& d) {
  using T = TutorialOverlay;
  d.Members<&T::black_cur, &T::highlight_parent, &T::cant_touch_obj, &T::Arrow>();
}
