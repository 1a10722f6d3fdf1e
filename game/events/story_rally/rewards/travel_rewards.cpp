/*
 * Turns the reward data of each country into a scrolling list. The view builds a block for each
 * country in the order of their ids, and each block asks TravelRewardsOf for its rows, which
 * combine the player's record with the master tables. The selected course and its bonus are handed
 * down through the blocks. Scrolling comes last, since it needs the finished layout.
 */
#include "events/story_rally/rewards/travel_rewards.h"

#include "data/data_manager.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/master/rows.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "events/story_rally/common/rally_services.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "util/colours.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<StoryRallyRewardList> knownRow;
static const KnownComponent<StoryRallyRewardContent> knownBlock;

std::vector<TravelReward> TravelRewardsOf(const StoryRallyRewardInfo& group, int selectedCourse, int bonus) {
  std::vector<TravelReward> rewards;
  // A row needs a positive group id and at least one reward in that group; otherwise it is left
  // out of the list.
  const auto add = [&](std::string name, RewardGroupId id, bool isReceived, int bonusOfRow = 0) {
    if (int(id) > 0 && Store().reward_group_table->GetInfo(id).count() > 0)
      rewards.push_back({std::move(name), id, isReceived, bonusOfRow});
  };
  if (const auto& own = group.FirstStoryGroupReward) add("はじめての旅", own->RewardGroupId, own->IsReceived);
  for (const auto& companion : group.FirstEffectiveSelectRewards) {
    const auto* info = Store().eventStoryRallyEffectiveSelectTable->GetInfo(ResourceEvent(), companion.TargetId);
    add(OrEmpty(info).name + "とはじめて歩く", companion.RewardGroupId, companion.IsReceived);
  }
  const auto courses = Store().eventStoryRallyCourseTable->GetInfosByStoryGroupId(group.StoryGroupId);
  // The courses are walked twice, so that all first rewards come before all repeatable ones:
  // courses A and B give first A, first B, repeat A, repeat B.
  for (const auto& course : courses) {
    const auto* first = group.GetFirstCourseReward(course.course_id);
    // The reward itself comes from the course table. The player's record only tells whether it was
    // received, and a missing entry counts as not received.
    add(course.course_name + " 初回クリア報酬", RewardGroupId(course.first_reward_group_id),
        first && first->IsReceived);
  }
  // A reward that can be earned again is never marked as received.
  for (const auto& course : courses)
    add(course.course_name + " 周回報酬", RewardGroupId(course.clear_reward_group_id), false,
        course.course_id == selectedCourse ? bonus : 0);
  return rewards;
}

void StoryRallyRewardList::Initialize(const TravelReward& reward, Colour frame) {
  nationFrame->SetColour(frame);
  rewardNameText->SetText(reward.name);
  receivedIcon->SetActive(reward.isReceived);
  fukidashi->SetActive(reward.bonus > 0);
  fukidashiText->SetText(fmt::format("+{}%", reward.bonus));
  for (const RewardInfo& one : Store().reward_group_table->GetInfo(reward.rewards).info)
    Store().GetSingleRewardItem(one, rewardIconParent.Get(), {}).object.SetLocalScale(0.62f);
}

void StoryRallyRewardList::Describe(Description& d) {
  using T = StoryRallyRewardList;
  d.Members<&T::rewardNameText, &T::fukidashiText, &T::rewardIconParent, &T::receivedIcon, &T::fukidashi,
            &T::nationFrame>();
}

void StoryRallyRewardContent::Initialize(const StoryRallyRewardInfo& group, int selectedCourse, int bonus) {
  nationIcon->SetSprite(FindAsset<Sprite>(fmt::format("mark_country_{}", group.StoryGroupId)));
  nationName->SetText(OrEmpty(Store().eventStoryRallyGroupTable->GetInfoByGroupId(group.StoryGroupId)).name);
  const Colour frame = Util::GetCountryColor(KuniType(group.StoryGroupId));
  nationFrame->SetColour(frame);
  for (const TravelReward& reward : TravelRewardsOf(group, selectedCourse, bonus))
    Instantiate<StoryRallyRewardList>(&object).Initialize(reward, frame);
}

void StoryRallyRewardContent::Describe(Description& d) {
  using T = StoryRallyRewardContent;
  d.Members<&T::nationIcon, &T::nationFrame, &T::nationName>();
}

void StoryRallyRewardView::Initialize(std::vector<StoryRallyRewardInfo> groups, int selectedGroup, int selectedCourse,
                                      int bonus) {
  const Object* selected = nullptr;
  for (const auto& group : SortedBy(std::move(groups), &StoryRallyRewardInfo::StoryGroupId)) {
    auto& block = Instantiate<StoryRallyRewardContent>(contentTransform.Get());
    block.Initialize(group, selectedCourse, bonus);
    if (group.StoryGroupId == selectedGroup) selected = &block.object;
  }
  window->Open();
  // The blocks have only just been created, so ScrollTo could not rely on their sizes and
  // positions without this pass.
  LayoutNow();
  if (selected) ScrollTo(*selected);
}

// Scrolls the block's upper edge to the top of the window, as far as the length of the list allows.
void StoryRallyRewardView::ScrollTo(const Object& block) {
  // The part of the list that does not fit into the window: a list of 2000 in a window of 800
  // leaves 1200.
  const float room = contentTransform->Size().y - scrollRect->object.Size().y;
  // The distance from the top of the list down to the block's upper edge. A block at y -400 with
  // height 200 and pivot 0.5 has its edge at -300, so 300 lie above it.
  const float above = -(block.AnchoredPosition().y + block.Size().y * (1 - block.Pivot().y));
  // Position 1 is the top and 0 the bottom: 300 of 1200 gives 0.75, and anything beyond 1200 stops
  // at 0. A list that fits stays at 1, which also avoids a division by zero.
  scrollRect->SetVerticalPosition(room > 0 ? 1 - std::clamp(above, 0.f, room) / room : 1);
}

void StoryRallyRewardView::Describe(Description& d) {
  using T = StoryRallyRewardView;
  PassingWindow::Describe(d);
  d.Members<&T::contentTransform, &T::scrollRect>();
}

}  // namespace StoryRally
