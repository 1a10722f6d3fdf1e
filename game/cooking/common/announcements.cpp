/*
 * Fills the announcement windows and makes callers wait for them. A caller creates a window, fills
 * it with one of the Init methods and awaits Show, which ends when closing the window delivers its
 * answer. ShowOnce adds the note that the player has seen a server announcement. ShowGift supplies
 * both the icon and the name of an affection reward to the windows here.
 */
#include "cooking/common/announcements.h"

#include "cooking/common/face_row.h"
#include "cooking/common/pictures.h"
#include "core/text.h"
#include "data/cooking/cooking_tables.h"
#include "data/items/rewards.h"
#include "data/stories/character_story_tables.h"
#include "data/voices/phonograph.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "net/seen_replies.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Cooking {

using ItemWindow = CookingItemGetWindow;
using LevelWindow = ReleaseLoveLevelAnnounceWindow;

// ---- the rewards of affection levels

static std::string LoveStoryTitle(int storyId) {
  const auto& story = Store().love_scenario_table->GetSingleScenario(storyId);
  return fmt::format("{}{}話", story.sub_title, story.no);
}

// Picks one gift in a fixed order: a voice first, then a story, then the reward group. Of a group
// just the first reward is shown and named; an empty group leaves the parent as it is and gives an
// empty name.
std::string ShowGift(const LoveRewardTable::Info& reward, Object& parent) {
  if (reward.phonographId > PhonographId::none) {
    Store().GetLoveVoiceReward(&parent);
    return Store().phonographVoiceTable->GetInfo(reward.phonographId).name;
  }
  if (reward.story_id != 0) {
    Store().GetLoveStoryReward(&parent);
    return LoveStoryTitle(reward.story_id);
  }
  const RewardGroup& group = Store().reward_group_table->GetInfo(reward.reward_group_id);
  if (group.info.empty()) return "";
  Store().GetSingleRewardItem(group.info[0], &parent, {});
  return Store().GetRewardInfoNameDesc(group.info[0]).first;
}

// ---- windows

Task<bool> AnnouncementWindow::Show() {
  // The coroutine waits on its own copy of the answer, so after the wait it needs nothing from the
  // window, which has closed by then.
  const Answer<bool> closed = answer;
  window->Open();
  co_return co_await closed;
}

Task<> AnnouncementWindow::ShowOnce(std::string notice) {
  co_await Show();
  // Noted after the wait, so an announcement that was never closed isn't marked as seen. The name
  // is taken by value to survive that wait.
  SeenReplies::Note(notice);
  Util::Save();
}

void AnnouncementWindow::Describe(Description& d) { PassingWindow::Describe(d); }

void ItemWindow::GetRecipeInit(FoodId food, Cooktool tool, int afterExp, int level) {
  constexpr size_t longName = 10;
  constexpr std::string_view toolNames[] = {"", "フライパン", "鍋", "オーブン"};
  const CookwareLevelTable& levels = *Store().cookware_level_table;
  // The level label and the gauge always follow afterExp, even when the caller names another level
  // for the sentence below.
  const int toolLevel = levels.GetInfoByExp(afterExp).level;
  const std::string& name = Store().cookingFoodBasicTable->GetInfo(food).name;
  titleText->SetText("レシピ開放");
  cooktoolLevelText->SetText(fmt::format("Lv. <size=24>{}</size>", toolLevel));
  cooktoolGaugeImg->SetFillAmount(levels.GetExpPercentual(afterExp));
  cooktoolIcon->SetSprite(IconOf(tool));
  // The modulo keeps the index inside the four names: a tool value of 4 would give the empty name.
  // Level 0 falls back to toolLevel, and a recipe name of more than 10 characters pushes the rest
  // of the sentence onto a new line.
  descriptionText->SetText(fmt::format("「{}」のレベルが{}になり、\n「{}」のレシピが{}開放されました！",
                                       toolNames[size_t(tool) % std::size(toolNames)], level ? level : toolLevel, name,
                                       Strings::Length(name) > longName ? "\n" : ""));
  ShowFood(*foodIcon, food);
  recipeNameText->SetText(name);
  storyButtonsObj->SetActive(false);
}

void ItemWindow::GetItemInit(const LoveRewardTable::Info& reward) {
  const std::string name = ShowGift(reward, *itemParent);
  const bool isStory = reward.story_id != 0, isVoice = reward.phonographId > PhonographId::none;
  titleText->SetText("確認");
  recipeObj->SetActive(false);
  // A story is closed through its own group of buttons, so the plain close button gives way to
  // them.
  closeButton->SetActive(!isStory);
  storyButtonsObj->SetActive(isStory);
  // Masks the read button during the tutorial; OnReadButton also refuses the tap then.
  readButtonMask->SetActive(Kitchen().cooking_data.NeedTutorial());
  descriptionText->SetText(
      isVoice   ? fmt::format("「{}」\nが開放されました！\n※ボイスは蓄声機で再生できます", name)
      : isStory ? fmt::format("「{}」が開放されました！", name)
                : fmt::format("「{}」を獲得しました！\n※報酬はプレゼントボックスからお受け取りください", name));
}

void ItemWindow::OnReadButton() {
  if (Kitchen().cooking_data.NeedTutorial()) return;
  // Has to be set before Close, because OnClosed hands this value to whoever awaits Show.
  reads = true;
  Close();
}

void ItemWindow::Describe(Description& d) {
  using T = ItemWindow;
  AnnouncementWindow::Describe(d);
  d.Members<&T::titleText, &T::descriptionText, &T::cooktoolLevelText, &T::recipeNameText, &T::foodIcon,
            &T::cooktoolGaugeImg, &T::cooktoolIcon, &T::itemParent, &T::recipeObj, &T::closeButton, &T::storyButtonsObj,
            &T::readButtonMask, &T::OnReadButton>();
}

void LevelWindow::Init(const CookingInfo::MaxUpInfo::AffectionInfo& info) {
  constexpr size_t longName = 10;
  // Repacks the level's data so that ShowGift can handle it. The first voice, if there is one,
  // wins over the reward group there.
  LoveRewardTable::Info gift{.reward_group_id = info.reward_group_id};
  if (!info.reward_phonograph_ids.empty()) gift.phonographId = info.reward_phonograph_ids[0];
  const std::string name = ShowGift(gift, *itemParent);
  levelText->SetText(std::to_string(info.level));
  descriptionText->SetText(
      info.isRewardGroup()
          ? fmt::format(
                "魔法使いの親愛度が{}になり、\n「{}」を獲得しました！\n※報酬はプレゼントボックスからお受け取りください",
                info.level, name)
          : fmt::format("魔法使いの親愛度が{}になり、\n「{}」が{}開放されました！", info.level, name,
                        Strings::Length(name) > longName ? "\n" : ""));
  std::vector<Face> row;
  for (const CharaId chara : info.chara_ids) row.push_back({chara, false});
  faces->Show(row);
}

void LevelWindow::Describe(Description& d) {
  using T = LevelWindow;
  AnnouncementWindow::Describe(d);
  d.Members<&T::faces, &T::itemParent, &T::levelText, &T::descriptionText>();
}

// Takes info by value because the coroutine reads the list again after each wait, when the
// caller's object may be gone.
Task<> AnnounceLoveLevels(CookingInfo::MaxUpInfo info, Ref<Object> parent) {
  for (const auto& level : info.affection_info_list) {
    auto& window = Instantiate<LevelWindow>(parent.Get());
    window.Init(level);
    // Waiting inside the loop keeps the windows in sequence: the next one is created after the
    // previous one has closed.
    co_await window.ShowOnce(level.notice);
  }
}

}  // namespace Cooking
