/*
 * Draws the map of phases and the rows of tasks from data that the page passes in. The map
 * controller creates a square for each phase when first needed, reuses it on later calls, and
 * passes the number of a tapped square to the callback from Init. Each frame it also adjusts the
 * fading edges and arrows to the scroll position. A task row is filled by one SetView call, which
 * picks the button that fits the task's state.
 */
#include "events/campaigns/voice/top_views.h"

#include "core/text.h"
#include "daily/tasks/task_button.h"
#include "data/data_manager.h"
#include "engine/draw/mask.h"
#include "engine/widgets/scroll_view.h"
#include "shell/daily_parts.h"
#include "util/conversions.h"

using namespace Manager;

namespace VoiceCampaign {

static const KnownComponent<VoiceCampaignPhaseViewController> knownVoiceCampaignPhaseViewController;

// A phase on the map, with footprints that lead to the next one.
class VoiceCampaignPhaseView : public Component {
 public:
  // Squares alternate between the sides: index 0 sits at x -150 with its footprints unmirrored,
  // index 1 at 150 with them mirrored. Call this before UpdateView, which moves the arrow relative
  // to the position stored here.
  void Init(size_t index, Callback<int> onTap) {
    const float side = index % 2 == 0 ? -1 : 1;
    tapped = std::move(onTap);
    square->SetAnchoredPosition({side * 150, 0});
    footprints->object.SetLocalScale({-side, 1, 1});
    arrowStartPosition = selectArrow->LocalPosition();
  }

  void UpdateView(const PhaseContent& content, const PhaseContent* next, bool isSelected, bool isChallenge) {
    // The phase is -1 until the first update, so a negative old value marks the first drawing, in
    // which the selection appears without a fade.
    const bool isFirst = std::exchange(phase, content.Phase) < 0;
    number->SetText(std::to_string(phase));
    clearObject->SetActive(content.IsClear);
    grayOut->SetActive(!content.IsUnlock);
    // The lock is only shown while tasks can still progress; afterwards a closed phase is just
    // grayed out.
    lockObject->SetActive(!content.IsUnlock && isChallenge);
    footprints->object.SetActive(next != nullptr);
    // The path is fully visible only if this phase is cleared and the next one is open. If the
    // next phase hasn't started yet, it stays faint.
    footprints->SetAlpha(content.IsClear && next && next->IsUnlock ? 1 : 0.3f);
    Select(isSelected, isFirst);
  }

  static void Describe(Description& d) {
    using T = VoiceCampaignPhaseView;
    d.Members<&T::square, &T::number, &T::clearObject, &T::grayOut, &T::lockObject, &T::selectArrow, &T::selectImage,
              &T::footprints, &T::OnTap>();
  }

 private:
  void OnTap() { tapped(phase); }

  void Select(bool isSelected, bool isFirst) {
    // Has to be read before the arrow is switched on below. A square that was already selected
    // doesn't fade in again.
    const bool fadesIn = isSelected && !isFirst && !selectArrow->IsActiveSelf();
    selectImage->object.SetActive(isSelected);
    selectArrow->SetActive(isSelected);
    // The old loop must end before the arrow returns to its start, or it would go on moving it.
    arrowAnimation.Kill();
    selectArrow->SetLocalPosition(arrowStartPosition);
    if (!isSelected) return;
    if (fadesIn) {
      selectImage->SetAlpha(0);
      FadeTo(*selectImage, 1, 0.3);
    }
    // Moves the arrow 4 units to the right and back within a second, endlessly.
    arrowAnimation = Sequence(*this)
                         .Append(MoveXTo(*selectArrow, arrowStartPosition.x + 4, 0.5).SetEase(Ease::OutCubic))
                         .Append(MoveXTo(*selectArrow, arrowStartPosition.x, 0.5).SetEase(Ease::InCubic));
    arrowAnimation.SetLoops(-1);
  }

  Ref<Object> square, clearObject, grayOut, lockObject, selectArrow;
  Ref<Image> selectImage, footprints;
  Ref<Text> number;
  Vec3 arrowStartPosition;
  Sequence arrowAnimation;
  Callback<int> tapped;
  int phase = -1;
};

// ---- the map

void VoiceCampaignPhaseViewController::Init(Callback<int> onPhaseTapped) {
  tapped = std::move(onPhaseTapped);
  up.image = upArrowImage;
  down.image = downArrowImage;
}

// Squares are only ever added. If a later call has fewer phases, the surplus ones are hidden. New
// squares copy the tap callback, so Init has to come before the first call.
void VoiceCampaignPhaseViewController::Show(const std::vector<PhaseContent>& phases, int selected, bool isChallenge) {
  while (squares.size() < phases.size()) {
    squares.emplace_back(Instantiate<VoiceCampaignPhaseView>(content.Get()));
    squares.back()->Init(squares.size() - 1, tapped);
  }
  for (size_t i = 0; i < squares.size(); ++i) {
    squares[i]->object.SetActive(i < phases.size());
    if (i >= phases.size()) continue;
    const PhaseContent* next = i + 1 < phases.size() ? &phases[i + 1] : nullptr;
    squares[i]->UpdateView(phases[i], next, phases[i].Phase == selected, isChallenge);
  }
}

// Waits a frame for the layout and needs the squares from Show. Position 1 is the top: with 5
// squares, phase 1 gives 1 and phase 3 gives 1 - 2/5 = 0.6. The lower bound of 1 avoids a division
// by zero when the map is empty.
Task<> VoiceCampaignPhaseViewController::LateScroll(int phase) {
  co_await NextFrame();
  scroll->SetVerticalPosition(1 - std::clamp(float(phase - 1) / float(std::max<size_t>(squares.size(), 1)), 0.f, 1.f));
}

// If the list continues beyond an edge, fades that edge and shows an arrow. At the end of the list, the faded margin
// moves out of sight.
void VoiceCampaignPhaseViewController::OnLateUpdate() {
  constexpr float arrowThreshold = 10, alphaMultiple = 6;
  // Zero if the content fits, which hides both arrows.
  const float overflow = std::max(content->Size().y - scroll->object.Size().y, 0.f);
  const float above = (1 - scroll->Position().y) * overflow, below = overflow - above;
  RectMask& mask = *scroll->object.Get<RectMask>();
  // Returns a padding between minus the softness and 0. With a softness of 60, nothing beyond the
  // edge gives -60, 5 units give 30 - 60 = -30, and 10 or more give 0, the full fade.
  const auto inset = [&](float beyond) {
    return std::clamp(alphaMultiple * beyond, 0.f, mask.softness.y) - mask.softness.y;
  };
  Edges padding;
  padding.top = inset(above);
  padding.bottom = inset(below);
  mask.SetPadding(padding);
  up.SetIsView(above > arrowThreshold);
  down.SetIsView(below > arrowThreshold);
}

void VoiceCampaignPhaseViewController::ImageFader::SetIsView(bool isShown) {
  // This is called every frame, so it acts only on a change; otherwise the fade would restart each
  // time and not get anywhere.
  if (std::exchange(isView, isShown) == isShown) return;
  animation.Kill();
  animation = FadeTo(*image, isShown ? 1 : 0, 0.4);
}

void VoiceCampaignPhaseViewController::Describe(Description& d) {
  using T = VoiceCampaignPhaseViewController;
  d.Members<&T::scroll, &T::content, &T::upArrowImage, &T::downArrowImage>();
}

// ---- a task

void VoiceCampaignTaskView::SetView(const TaskContent& task, bool isChallenge, Callback<> onAction,
                                    Callback<> onDescribe) {
  // Meant for a newly created row: the sprites for finished tasks are set here but not set back
  // for others.
  const bool isDoing = task.status == IraiStatus::doing, isVoice = task.row.type == IraiType::VoiceCampaignPlay;
  // A finished task whose reward is still waiting isn't locked, even after the challenge period,
  // so the reward can be collected.
  const bool isLocked = task.status == IraiStatus::received || (isDoing && !isChallenge);
  action = std::move(onAction);
  if (!isLocked) describe = std::move(onDescribe);
  const RewardGroup& rewards = Store().reward_group_table->GetInfo(task.row.reward_group_id());
  // Only the first reward of the group gets an icon.
  if (rewards.count() > 0) Home::AddRewardIcon(rewards.info.front(), *rewardItemParent, 0.8f);
  title->SetText(Strings::Replace(task.row.title, "<br>", "\n"));
  progressText->SetText(fmt::format("{0}/{1}", task.progress, task.required_progress));
  // A goal of 0 is raised to 1, so the share isn't taken of zero.
  bar->SetFillAmount(Util::ShareOf(task.progress, std::max(task.required_progress, 1)));
  if (!isDoing) {
    bar->SetSprite(completeBar);
    background->SetSprite(completeBackground);
  }
  const Home::TaskButton::Status way = Home::TaskButton::ButtonStatus(task.row.type);
  // At most one of the buttons and marks below is visible. An unfinished task shows none of them
  // once the challenge period is over, or if its type has no destination.
  const bool canAdvance = isDoing && isChallenge, hasGo = canAdvance && !isVoice && way.exists;
  GoPlayVoiceButton->SetActive(canAdvance && isVoice);
  GoTaskButton->SetActive(hasGo && way.isEnabled);
  GoButtonGrayOut->SetActive(hasGo && !way.isEnabled);
  ReceiveButton->SetActive(task.status == IraiStatus::complete);
  completeMark->SetActive(task.status == IraiStatus::received);
  grayOut->SetActive(isLocked);
}

void VoiceCampaignTaskView::Describe(Description& d) {
  using T = VoiceCampaignTaskView;
  d.Members<&T::background, &T::bar, &T::title, &T::progressText, &T::completeBackground, &T::completeBar>();
  d.Members<&T::GoPlayVoiceButton, &T::GoTaskButton, &T::ReceiveButton, &T::GoButtonGrayOut, &T::completeMark,
            &T::grayOut, &T::rewardItemParent, &T::TaskFunction, &T::TaskDescription>();
}

}  // namespace VoiceCampaign
