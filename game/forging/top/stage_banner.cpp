/*
 * Fills one row of a stage list from a StageEntry and answers taps on it. Show copies the entry,
 * sets the texts, icons and marks from it and ends with the reward icons. OnTap reads the same
 * copy later, so it acts on the entry that was shown last. A closed stage shows what unlocks it
 * and answers a tap with a notice instead of its window.
 */
#include "forging/top/stage_banner.h"

#include "data/data_manager.h"
#include "data/forging/stage_tables.h"
#include "data/items/rewards.h"
#include "forging/header/environment_texts.h"
#include "forging/stages/stage_detail_window.h"
#include "framework/lists/present_item.h"
#include "framework/windows/dialog.h"
#include "resources/error_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"

using namespace Manager;
using Forging::Stage;

static const KnownComponent<StageBanner> knownStageBanner;

void StageBanner::Show(const StageEntry& shown) {
  entry = shown;
  const Stage& stage = entry.stage;
  object.SetName(fmt::format("Stage{}", stage.id));
  const auto candidates = Forging::Candidates::Of(stage);
  // A place icon is drawn only for exactly one candidate. Otherwise the sprite name is empty and
  // the random icon takes over.
  const bool isPlaceDrawn = candidates.places.size() == 1;
  stageNameText->SetText(stage.name);
  const std::string country = Forging::CountryText(candidates.countries),
                    weather = Forging::WeatherText(candidates.weathers);
  // Equal texts are replaced by one sentence saying that the setting changes each time, so the
  // same words don't stand twice.
  environment->SetText(country == weather ? "舞台は毎回変わります" : fmt::format("{}　{}", country, weather));
  challengeRequireText->SetText(stage.constraint_group_id == Stage::none ? "挑戦条件：なし" : "挑戦条件：あり");
  leagueWinPointText->SetText(entry.leaguePoints ? fmt::format("勝利で {}pt", *entry.leaguePoints) : "");
  ShowSprite(*placeIcon, isPlaceDrawn ? fmt::format("forging_place_icon_{}", candidates.places[0]) : "");
  placeRandomIcon->SetActive(!isPlaceDrawn);
  clearIconObj->SetActive(entry.isCleared);
  newMarkObj->SetActive(entry.isNew);
  lockObj->SetActive(!entry.isOpen);
  environment->object.SetActive(entry.isOpen);  // the text of what unlocks the stage takes its place
  // Only a single required stage fits by name. With none or several the text stays general, and
  // OnTap lists the names.
  const std::string needed = entry.required.size() == 1 ? "「" + entry.required[0] + "」" : "指定のステージ";
  unlockStageNameText->SetText(needed + "をクリアすると開放");
  ShowFirstRewards();
}

// A tap on a reward opens the stage; a long press explains the reward.
void StageBanner::ShowFirstRewards() {
  const auto& rewards = Store().reward_group_table->GetInfo(entry.stage.first_reward_group_id).info;
  rewardObject->SetActive(!rewards.empty());
  const size_t count = std::min(rewards.size(), rewardItemIcons.size());
  for (size_t i = 0; i < count; ++i) {
    // Fills the places backwards: with 2 rewards and 3 places, reward 0 goes to place 1 and reward
    // 1 to place 0, so they read from left to right in table order.
    Object* const parent = rewardItemIcons[count - 1 - i].Get();  // the first place is on the right
    PresentItem& icon = rewards[i].type == RewardType::item
                            ? Store().GetSingleRewardItemLongClick(rewards[i], parent, {*this, [this] { OnTap(); }})
                            : Store().GetSingleRewardItem(rewards[i], parent, DateTime::Min);
    if (!entry.isOpen) icon.DontTap();
  }
}

void StageBanner::OnTap() {
  if (!entry.isOpen) {
    std::string names;
    for (const std::string& name : entry.required) names += "\n「" + name + "」";
    return Dialog::Notice("開放条件", "次のステージをクリアすると\n挑戦できるようになります\n" + names).Show();
  }
  // The campaign can end while the list is on screen, so this is asked at the tap.
  if (entry.stage.mode == Forging::Mode::limited &&
      ErrorManager::Instance()->CheckLimitStageEndWin(entry.stage.campaign_id))
    return;
  Instantiate<Forging::StageDetailWindow>(HomeSceneController::Instance()->ScreenRect.Get()).Init(entry.stage, true);
}

void StageBanner::Describe(Description& d) {
  using T = StageBanner;
  d.Members<&T::stageNameText, &T::environment, &T::challengeRequireText, &T::leagueWinPointText,
            &T::unlockStageNameText, &T::placeIcon, &T::placeRandomIcon, &T::rewardObject, &T::clearIconObj,
            &T::newMarkObj, &T::lockObj, &T::rewardItemIcons, &T::OnTap>();
}
