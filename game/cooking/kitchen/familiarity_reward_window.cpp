/*
 * Lists the rewards of one character, a row for each entry that the reward table returns. The
 * window works out the current level once from the stored affection and passes it to each row,
 * which compares it with the level of its own reward. The window opens after the rows are filled.
 */
#include "cooking/kitchen/familiarity_reward_window.h"

#include "cooking/common/announcements.h"
#include "cooking/common/pictures.h"
#include "data/stories/character_story_tables.h"
#include "engine/text/text.h"
#include "framework/windows/z8_window.h"

using namespace Manager;

namespace Cooking {

using Row = FamiliarityRewardController;
using RewardWindow = FamiliarityRewardWindow;

void Row::Init(int currentLevel, const LoveRewardTable::Info& reward) {
  heart_num_text->SetText(std::to_string(reward.level));
  // Reaching the level exactly is enough: at level 5 the reward of level 5 has the stamp and that
  // of level 6 doesn't.
  get_stamp->SetActive(currentLevel >= reward.level);
  const std::string name = ShowGift(reward, *item_parent);
  // A reward with a story is titled with the story's number only if its phonographId isn't above
  // none; otherwise the title is the name from ShowGift.
  const bool isStory = reward.story_id != 0 && reward.phonographId <= PhonographId::none;
  const int number = Store().love_scenario_table->GetSingleScenario(reward.story_id).no;
  reward_title_text->SetText(isStory ? fmt::format("親愛ストーリー({})", number) : name);
}

void Row::Describe(Description& d) {
  d.Members<&Row::heart_num_text, &Row::reward_title_text, &Row::get_stamp, &Row::item_parent>();
}

void RewardWindow::Init(CharaId chara) {
  const int level = LoveLevelOf(Kitchen().GetCookingCharaInfo(chara).affection);
  for (const auto& reward : Store().love_reward_tabel->GetInfoListByChara(chara))
    Instantiate<Row>(contents_rect.Get()).Init(level, reward);
  window->Open();
}

void RewardWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&RewardWindow::contents_rect>();
}

}  // namespace Cooking
