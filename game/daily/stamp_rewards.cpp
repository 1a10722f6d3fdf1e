/*
 * Shows rewards for stamps in two windows: the list for one page of a card, and a notice of newly
 * earned ones. Both go from a stamp's id through StampOf to its row in the store, and through
 * RewardsOfStamp to its group of rewards. OpenIfEarned decides whether the notice appears, Open
 * fills it, and OnClosed saves and may lead on to the card. Each Open builds its rows first and
 * opens the window last.
 */
#include "daily/stamp_rewards.h"

#include "daily/item_get_windows.h"
#include "data/data_manager.h"
#include "data/stories/main_story_tables.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "shell/home_scene_controller.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Home {

const HomeData::StampRallyRewardTable::Info& StampOf(int id) { return Store().stampRallyRewardTable->GetInfo(id); }

const std::vector<RewardInfo>& RewardsOfStamp(int id) {
  return Store().reward_group_table->GetInfo(StampOf(id).reward_group_id).info;
}

// Reads just the ends of the list, so the ids must be stored in reading order. With chapters 3, 4
// and 5 and "から" the result is the title of 3, "から" and the title of 5.
std::string ChaptersOf(int stampId, std::string_view to) {
  const auto titleOf = [](int id) {
    return Store().main_scenario_chapter_table->GetSingleScenarioChapter(MainScenarioChapterId(id)).FullTitle();
  };
  const std::vector<int>& chapters = StampOf(stampId).chapter_ids;
  if (chapters.empty()) return "全話";
  if (chapters.size() == 1) return titleOf(chapters.front());
  return fmt::format("{}{}{}", titleOf(chapters.front()), to, titleOf(chapters.back()));
}

// ---- the list

// One stamp's rewards.
class StampRallyRewardGroupView : public Component {
 public:
  void Initialize(std::string titleText, bool alreadyGet, const std::vector<RewardInfo>& rewardInfos) {
    title->SetText(std::move(titleText));
    mask->SetActive(alreadyGet);
    // Slots without a reward are hidden, and rewards beyond the last slot are dropped: with 3
    // slots and 2 rewards the third slot disappears. descriptions and getStampObj share the index,
    // so they need an entry for each slot that gets a reward.
    for (size_t i = 0; i < itemParents.size(); ++i) {
      itemParents[i]->SetActive(i < rewardInfos.size());
      if (i >= rewardInfos.size()) continue;
      PresentItem& icon = AddRewardIcon(rewardInfos[i], *itemParents[i], 0.9f);
      if (rewardInfos[i].type == RewardType::title) icon.DontTap();
      descriptions[i]->SetText(Store().GetRewardInfoNameDesc(rewardInfos[i]).first);
      getStampObj[i]->SetActive(alreadyGet);
    }
  }

  static void Describe(Description& d) {
    using T = StampRallyRewardGroupView;
    d.Members<&T::title, &T::mask, &T::itemParents, &T::getStampObj, &T::descriptions>();
  }

 private:
  Ref<Text> title;
  Ref<Object> mask;
  std::vector<Ref<Object>> itemParents, getStampObj;
  std::vector<Ref<Text>> descriptions;
};

void StampRallyRewardWindow::Open(int page) {
  for (const auto& [id, isClear] : Store().stamp_rally_info->GetStampClearState(page))
    Instantiate<StampRallyRewardGroupView>(rewardParent.Get())
        .Initialize(fmt::format("第{}部 {}読了でGET！", StampOf(id).part_id, ChaptersOf(id, "から")), isClear,
                    RewardsOfStamp(id));
  window->Open();
}

void StampRallyRewardWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&StampRallyRewardWindow::rewardParent>();
}

// ---- the notice

void StampRallyRewardReceiveWindow::OpenIfEarned(Object& parent) {
  std::vector<int> earned = Store().stamp_rally_info->StoryReadStamps();
  std::erase_if(earned, [](int id) { return StampOf(id).stamp_id == 0; });  // an update may have removed the stamp
  if (!earned.empty()) Instantiate<StampRallyRewardReceiveWindow>(&parent).Open(earned);
}

void StampRallyRewardReceiveWindow::Open(std::vector<int> stampIds) {
  constexpr float rowPitch = 134, mostRows = 3.5f;
  // The ids were copied into a vector of their own by OpenIfEarned, so clearing the store's list
  // here doesn't lose them.
  Store().stamp_rally_info->ClearScenarioReadStamps();
  for (const int id : stampIds)
    for (const RewardInfo& reward : RewardsOfStamp(id))
      Instantiate<CommonItemSlot>(itemParent.Get()).InitOmikuhi(reward);
  // The rows must exist by now, because their number sets the height. One reward adds nothing,
  // three add 2 * 134 = 268, and four or more add 2.5 * 134 = 335, where growth stops.
  frame->SetSize(frame->Size() +
                 Vec2{0, (std::clamp(float(itemParent->Children().size()), 1.f, mostRows) - 1) * rowPitch});
  // back() needs at least one id, which OpenIfEarned has checked. If the stamps belong to several
  // parts, the last one decides the text and the card.
  openPartValue = StampOf(stampIds.back()).part_id;
  winDescription->SetText(fmt::format("第{}部のスタンプラリー報酬です", openPartValue));
  window->Open();
}

void StampRallyRewardReceiveWindow::GoStampRallyPage() {
  // Opening the card is left to OnClosed, so it comes after the save; closing in another way
  // leaves the flag false.
  leadsToCard = true;
  Close();
}

void StampRallyRewardReceiveWindow::OnClosed() {
  Util::Save();  // so that the notice isn't repeated after the game was killed
  if (leadsToCard)
    HomeSceneController::Instance()->OpenStampRallyWindow("Story", StampRallyPage{}, openPartValue, false);
}

void StampRallyRewardReceiveWindow::Describe(Description& d) {
  using T = StampRallyRewardReceiveWindow;
  PassingWindow::Describe(d);
  d.Members<&T::winDescription, &T::frame, &T::itemParent, &T::GoStampRallyPage>();
}

}  // namespace Home
