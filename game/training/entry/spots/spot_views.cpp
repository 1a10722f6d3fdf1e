/*
 * Fills the map's icons and the list's banners from a spot's row, and animates the mark of the
 * spot in training. SetInfo calls Fill before anything else that needs the id, and leaves the view
 * active but transparent until it is faded in; ResetInfo makes a view ready for reuse. The banner
 * classes build on one another: each SetInfo calls that of its base first and then overrides what
 * differs. An icon's highlight effect is loaded on demand, so it depends on currentSelecting and
 * on a request that can be cancelled.
 */
#include "training/entry/spots/spot_views.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "data/items/rewards.h"
#include "data/training/ikusei_select_info.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/draw/material.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_button.h"
#include "framework/keep_current.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/colours.h"
#include "util/names.h"
#include "util/time_texts.h"

using namespace Home;
using namespace Ikusei::IkuseiUtil;
using namespace Manager;

static const KnownComponent<ResinTrainingMark> knownResinTrainingMark;

std::string ReadPercentText(const Spot& spot) {
  return fmt::format("{}<size=16>%</size>", GetCompletedEpiPercent(spot));
}

// ---- the mark

void ResinTrainingMark::Init(ResinId resinId, TrainingTutorialGoalId goalId) {
  // Activating the object is also what starts the animation, through OnEnable.
  object.SetActive(IsResinInTraining(resinId, goalId));
}

void ResinTrainingMark::OnEnable() {
  KillTweensOf(*trainingIcon);
  // The killed movement may have left the icon halfway. The swing runs between the starting point
  // and iconY + 13, so it must start from iconY to keep its full width.
  trainingIcon->SetAnchoredPosition({trainingIcon->AnchoredPosition().x, iconY});
  MoveAnchoredYTo(*trainingIcon, iconY + 13, 1.5).SetEase(Ease::OutSine).SetLoops(-1, Loop::BackAndForth);
  StartRoutine(TrainingDotAnimation());
}

Task<> ResinTrainingMark::TrainingDotAnimation() {
  // Runs endlessly through 0 to all dots: with three dots, it shows 0, 1, 2, 3 and then 0 again.
  // The + 1 is there for the step without dots.
  for (size_t shown = 0;; shown = (shown + 1) % (trainingDots.size() + 1)) {
    ShowFirst(trainingDots, int(shown));
    co_await Seconds(0.5);
  }
}

void ResinTrainingMark::Describe(Description& d) {
  using T = ResinTrainingMark;
  d.Members<&T::trainingDots, &T::trainingIcon, &T::iconY>();
}

// ---- what icons and banners share

void SpotView::Fill(const Spot& info) {
  id = info.id;
  object.SetActive(true);
  // The view stays invisible until a fade raises the alpha, as SpotMap::FadeIn does.
  group->SetAlpha(0);
}

void SpotView::ResetInfo() {
  // Running tweens are brought to their end while the view still has its id, and can't go on to
  // change it once it is reused.
  CompleteTweensOf(*group);
  CompleteTweensOf(object);
  id = {};
  button->OnClick.Clear();
  object.SetActive(false);
}

void SpotView::ClickAddListener(std::function<void()> action) { button->OnClick.Add(*this, std::move(action)); }

void SpotView::Describe(Description& d) { d.Members<&SpotView::group, &SpotView::button, &SpotView::trainingMark>(); }

// ---- the icon

void ResinIcon::SetInfo(const Spot& info, bool isRecommend, std::function<void()> clickResinIcon, bool selectingResin) {
  // Must come before SelectResin, which looks up the spot by Id().
  Fill(info);
  object.SetName(fmt::format("Icon{}", int(info.id)));
  SelectResin(selectingResin);

  const bool isLocked = IsLocked(info), hasStarted = info.IsStartRelease();
  // The courtyard is entered through its goals.
  const bool isTappable = !isLocked && hasStarted && info.id != Util::MagicalHouseResinId;
  if (isTappable) ClickAddListener(std::move(clickResinIcon));
  // Set in both directions, here and for the group, because a reused icon may still have the state
  // of its former spot.
  button->SetOn(isTappable);
  group->SetTakesTaps(isTappable);

  // A garden may be listed before it opens; its name stays hidden until then.
  nameText->SetText(hasStarted ? info.name : "？？？");
  lockObject->SetActive(isLocked);
  lockText->SetText(fmt::format("RANK{}で解放", info.key_rank));
  // The tint goes into the icon's own material, so that one locked spot doesn't darken the others.
  // An alpha of 0 means no tint.
  resinIcon->OwnMaterial().Set("_Color", Colour{1, 1, 1, isLocked ? 0.5f : 0});
  trainingMark->Init(info.id);
  // A spot counts as new as long as the player has no high score there and could enter it.
  newObject->SetActive(hasStarted && !isLocked && !HasHighScore(info.id));
  eventObject->SetActive(hasStarted && IsOfRunningEvent(info.id));
  recommendObject->SetActive(hasStarted && isRecommend);
  // The callback keeps a copy of the end time, so it doesn't depend on the row that was passed in.
  KeepCurrent(limitText->object, [this, finish = info.finish] { ShowTimeLimit(Store().GetTimeDifference(finish)); });
}

void ResinIcon::ShowTimeLimit(TimeSpan left) {
  limitObject->SetActive(TimeText::IsCountedDown(left));
  // Time that has run out is raised to zero, so the text can't show a negative number.
  limitText->SetText(GetLimitTimeText(std::max(left, TimeSpan())));
}

std::string ResinIcon::GetLimitTimeText(TimeSpan timeSpan) {
  // Rounds down to whole units: 1 day and 20 hours shows 1 day, 5 hours and 30 minutes shows 5
  // hours, and 40 minutes shows 0 hours.
  return timeSpan.Days() < 1 ? fmt::format("あと{}時間", timeSpan.Hours()) : fmt::format("あと{}日", timeSpan.Days());
}

void ResinIcon::ResetInfo() {
  // The base comes first, so that an effect started while its tweens are being completed is
  // removed as well.
  SpotView::ResetInfo();
  HideIconEffect();
}

void ResinIcon::SelectResin(bool select) {
  // Noted first, because SetActiveParticle and the callback of its loading both check it.
  currentSelecting = select;
  const bool hasStarted = SpotOf(Id()).IsStartRelease();
  // A spot that hasn't opened uses the ordinary pattern with the number 0, even when it is
  // selected.
  const auto pattern = select && hasStarted ? Util::resin_highlight_icon_prefix : Util::resin_icon_prefix;
  ShowSprite(*resinIcon, Format(pattern, hasStarted ? int(Id()) : 0));
  button->object.SetLocalScale(select ? 1.15f : 1);
  // An effect that is already there is only hidden, and SetActiveParticle can show it again
  // without loading.
  if (_selectParticle) _selectParticle->SetActive(false);
}

// Does nothing for an icon that isn't selected, and shows the effect again if it already exists.
// Otherwise it requests the effect, which may arrive later.
void ResinIcon::SetActiveParticle() {
  if (!currentSelecting) return;
  if (_selectParticle) return _selectParticle->SetActive(true);
  // A running event takes precedence over the country. Countries outside 1 to 7 are moved to the
  // nearer end, so a 0 uses effect 1.
  const int number = IsOfRunningEvent(Id()) ? int(KuniType::event_) : std::clamp(int(SpotOf(Id()).country), 1, 7);
  const auto show = [this](const Asset<Object>& effect) {
    // The selection is checked again, since the player may have chosen another spot during the
    // loading.
    if (effect && currentSelecting) _selectParticle = Instantiate(*effect, effectParent.Get());
  };
  ResourceManager::Instance()->GetObject(fmt::format("{}{}", Util::country_select_effect, number),
                                         {particleRequest.Renew(), show});
}

void ResinIcon::HideIconEffect() {
  // Cancelled before the effect is destroyed, so that a pending load can't create a new one
  // afterwards.
  particleRequest.Cancel();
  if (const Ref<Object> effect = std::exchange(_selectParticle, nullptr)) Destroy(*effect);
}

// Lasts until ResetTutorialLayer is called: ResetInfo doesn't undo it, so the two calls must be
// paired.
void ResinIcon::SetTutorialLayer() { iconCanvas->SetOverridesOrder(true); }
void ResinIcon::ResetTutorialLayer() { iconCanvas->SetOverridesOrder(false); }

void ResinIcon::Describe(Description& d) {
  using T = ResinIcon;
  SpotView::Describe(d);
  d.Members<&T::iconCanvas, &T::resinIcon, &T::newObject, &T::limitObject, &T::recommendObject, &T::eventObject,
            &T::lockObject, &T::effectParent, &T::nameText, &T::limitText, &T::lockText>();
}

// ---- the banners

void ResinBaseBanner::SetInfo(const Spot& info, std::function<void()> bannerClick, TrainingTutorialGoalId goal) {
  Fill(info);
  // Banners for goals can share one spot, so they are named after the goal: goal 3 gives Goal3.
  object.SetName(int(goal) > 0 ? fmt::format("Goal{}", int(goal)) : fmt::format("Spot{}", int(info.id)));
  ShowSprite(*spotIcon, fmt::format("{}{}_{}", Util::resin_ex_square_icon, int(info.id), IsGarden(info) ? 2 : 1));
  ClickAddListener(std::move(bannerClick));
  resinNameText->SetText(info.name);
  // The cost is shown as a deduction: 20 appears as -20.
  tpText->SetText(fmt::format("<size=14>TP</size> {}", -Store().ikusei_select_info->TpCostOf(info.id)));
  const bool isInTraining = IsResinInTraining(info.id, goal);
  // The parent is switched rather than the text, so that whatever else belongs to the price
  // disappears with it.
  tpText->object.Parent()->SetActive(!isInTraining);  // to resume the run costs nothing
  frame->SetSprite(isInTraining ? trainingBanner : normalBanner);
  trainingMark->Init(info.id, goal);
}

float ResinBaseBanner::GetResinBannerHeight() const { return object.Size().y; }

void ResinBaseBanner::Describe(Description& d) {
  using T = ResinBaseBanner;
  SpotView::Describe(d);
  d.Members<&T::frame, &T::spotIcon, &T::resinNameText, &T::tpText, &T::resinLock, &T::normalBanner,
            &T::trainingBanner>();
}

void ResinNormalBanner::SetInfo(const Spot& info, std::function<void()> bannerClick, TrainingTutorialGoalId) {
  // The goal is dropped on purpose: this banner stands for the whole spot, so the mark and the
  // frame go by the spot alone.
  ResinBaseBanner::SetInfo(info, std::move(bannerClick), {});
  // Countries count from 1 and sprites from 0. A country of 0 gives -1, which becomes a huge
  // size_t and fails the range check below.
  const auto emblem = size_t(int(info.country) - 1);
  const bool hasEmblem = info.type != ResinType::event_ && emblem < countryIconSprites.size();
  countryIcon->object.SetActive(hasEmblem);  // without the emblem, the title moves to its place
  if (hasEmblem) countryIcon->SetSprite(countryIconSprites[emblem]);
  commandNameText->SetText(info.special_command_name);
  // Without a special command the whole label goes, not just its text.
  commandNameText->object.Parent()->SetActive(!info.special_command_name.empty());
  readCompletedText->SetText(ReadPercentText(info));
  eventMark->SetActive(IsOfRunningEvent(info.id));
  resinLock->SetActive(IsLocked(info));
  lockResinText->SetText(fmt::format("{}で解放", info.key_rank));
}

void ResinNormalBanner::OpenDetail() { OnClickDetailButton(SpotOf(Id())); }

void ResinNormalBanner::Describe(Description& d) {
  using T = ResinNormalBanner;
  ResinBaseBanner::Describe(d);
  d.Members<&T::countryIcon, &T::countryIconSprites, &T::eventMark, &T::commandNameText, &T::readCompletedText,
            &T::lockResinText, &T::OpenDetail>();
}

void ResinCourtyardBanner::SetInfo(const Spot& info, std::function<void()> bannerClick, TrainingTutorialGoalId goal) {
  ResinBaseBanner::SetInfo(info, std::move(bannerClick), goal);
  const auto& row = Store().training_tutorial_goal_table->GetData(goal);
  // Replaces the spot's name that the base has just set, since the banners of the courtyard differ
  // by goal.
  resinNameText->SetText(row.text);
  // Locked when both sides agree: a forced goal once the tutorial is finished, and another goal as
  // long as it isn't. So during the tutorial only forced goals are unlocked, and afterwards only
  // the others.
  const bool isLocked = (row.type == TrainingTutorialGoalType::Forced) == IsIkuseiTutorialFinished();
  resinLock->SetActive(isLocked);
  if (isLocked) tpText->object.Parent()->SetActive(false);  // the price isn't its own: only the first goal is free
}

void ResinCourtyardRewardBanner::SetInfo(const Spot& info, std::function<void()> bannerClick,
                                         TrainingTutorialGoalId goal) {
  constexpr Colour notTrainingColor = Util::ConvertHexColorToColor(0xcacaca),
                   trainingColor = Util::ConvertHexColorToColor(0x25a1fe);
  ResinCourtyardBanner::SetInfo(info, std::move(bannerClick), goal);
  goalClearedObj->SetActive(IsGoalCleared(goal));
  rewardBackground->SetColour(IsResinInTraining(info.id, goal) ? trainingColor : notTrainingColor);
  // The reward items are built on the first call only; later calls refresh the mark and the colour
  // but keep the items.
  if (!presentItems.empty()) return;
  CreateRewards(Store().training_tutorial_goal_table->GetData(goal).reward_group_id, IsGoalCleared(goal));
}

void ResinCourtyardRewardBanner::CreateRewards(RewardGroupId rewards, bool isCleared) {
  constexpr float rewardSize = 60;
  DataManager& store = Store();
  const std::vector<RewardInfo>& group = store.reward_group_table->GetInfo(rewards).info;
  for (const RewardInfo& reward : group) {
    PresentItem& item = store.GetSingleRewardItem(reward, rewardParent.Get(), {});
    // Scales the item to a width of 60, so one that is 120 wide gets 0.5.
    item.object.SetLocalScale(rewardSize / item.object.Size().x);
    // Lines the items up from the right, 66 apart: three rewards stand at -132, -66 and 0. The
    // size of presentItems serves as the index, so the list must be empty when the loop starts and
    // grow by one each time.
    item.object.SetAnchoredPosition({-(rewardSize + 6) * float(group.size() - 1 - presentItems.size()), 0});
    if (isCleared) item.DontTap();
    presentItems.emplace_back(item);
  }
}

void ResinCourtyardRewardBanner::Describe(Description& d) {
  using T = ResinCourtyardRewardBanner;
  ResinBaseBanner::Describe(d);
  d.Members<&T::goalClearedObj, &T::rewardParent, &T::rewardBackground>();
}
