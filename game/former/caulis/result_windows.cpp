/*
 * Presents a battle's outcome and then, separately, the achievements it brought. Show fills in the
 * points, the party and both health bars from the battle's record, starts the drops as a routine
 * of their own and waits for a tap. InitDungeonRewardWindow takes the new achievement ids out of
 * the store, shows the item rewards one notice at a time, and ends with the unlocked voices.
 */
#include "former/caulis/result_windows.h"

#include "battle/results/result_notices.h"
#include "data/caulis/old_dungeon_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/voices/phonograph.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/lists/present_item.h"
#include "framework/windows/dialog.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"
#include "util/text.h"

using namespace Manager;

namespace CaulisEvent {

using Battle = CaulisBattleInfo::DungeonBattleStartInfo;
using Window = CaulisResultWindow;
using Util::Get3DigitSring;

static const KnownComponent<Window> knownResultWindow;

// The bar is kept between 0 and 1 and is empty if the maximum is 0, but the text shows the numbers
// as they are: 1200 of 1000 gives a full bar and "1200/1000".
static void ShowHp(Image& bar, Text& text, int hp, int maxHp) {
  bar.SetFillAmount(maxHp > 0 ? std::clamp(float(hp) / float(maxHp), 0.f, 1.f) : 0);
  text.SetText(fmt::format("{}/{}", hp, maxHp));
}

Task<> Window::Show(CaulisBattleInfo info) {
  // Without a battle record, a default one stands in, so the fields are still filled.
  const Battle battle = info.DungeonBattleStartInfos.value_or(Battle());
  const bool isWin = info.IsWin();
  title->SetText(isWin ? "勝利！" : "敗北…");
  ShowPoints(battle);
  ShowParty(battle);
  // What the enemy lost in this battle alone: from 5000 down to 3200 shows 1800.
  damage->SetText(std::to_string(info.EnemyActualHpBeforeBattle - info.EnemyActualHp));
  ShowHp(*partyHpBar, *partyHp, info.PartyActualHp, info.PartyMaxHp);
  ShowHp(*disasterHpBar, *disasterHp, info.EnemyActualHp, info.EnemyMaxHp);
  ShowSprite(*iconImage, fmt::format("cooking_yakusai_icon_{}", info.ModelNo));
  object.SetActive(true);
  // Not awaited, so the player can tap the result away while drops are still appearing.
  StartRoutine(ShowDrops(battle.DropItems));
  co_await tapped;
  // After a defeat the window stays, and the caller decides what becomes of it.
  if (isWin) Destroy(object);
}

void Window::ShowPoints(const Battle& battle) {
  acquiredEventPoint->SetText(Get3DigitSring(battle.GetEventPt) + "pt");
  eventPointBonus->SetText(fmt::format("＋{}%", battle.ConstantBuffEffectValue));
  totalEventPoint->SetText(Get3DigitSring(Store().event_info->GetEventPointCount()) + "pt");
  buff->SetText(fmt::format("＋{}%", battle.PartyPowerBuffRate));
  // The text supplies the minus sign itself, so a rate of -15 or 15 reads the same.
  debuff->SetText(fmt::format("ー{}%", std::abs(battle.PartyPowerDebuffRate)));
}

void Window::ShowParty(const Battle& battle) {
  // The record's lists may be shorter than the row of members; missing values count as 0.
  const auto at = [](const std::vector<int>& values, size_t i) { return i < values.size() ? values[i] : 0; };
  int sum = 0;
  for (size_t i = 0; i < charaScores.size(); ++i) {
    const int bonus = at(battle.PartyCharasSpecialBonusValue, i);
    charaScores[i]->SetText(std::to_string(at(battle.PartyCharasPower, i)));
    charaSpAttackNums[i]->SetText(fmt::format("＋{}", bonus));
    charaSpAttackNums[i]->object.SetActive(bonus > 0);
    sum += bonus;
  }
  // The total of the bonuses shown: 120, 0 and 30 give 150, with the second member's own label
  // hidden.
  spAttackBonusNum->SetText(fmt::format("＋{}", sum));
  spAttackBonus->SetActive(sum > 0);
}

Task<> Window::ShowDrops(std::vector<Battle::DropItem> drops) {
  std::vector<Ref<CanvasGroup>> icons;
  for (const auto& [type, id, count] : drops) {
    Object& icon = Store().GetSingleRewardItem({RewardType(type), id, count}, itemParent.Get(), {}).object;
    icon.SetLocalScale(0.85f);
    icons.emplace_back(icon.Add<CanvasGroup>());
    // All icons are created at once but invisible, so each already has its place before they fade
    // in one by one. Four drops take 0.5 + 4 x 0.3 = 1.7 seconds.
    icons.back()->SetAlpha(0);
  }
  co_await Seconds(0.5);
  for (const auto& icon : icons) {
    AudioManager::Instance()->PlaySe("item_get_se");
    co_await FadeTo(*icon, 1, 0.3);
  }
}

void Window::Describe(Description& d) {
  d.Members<&Window::title, &Window::acquiredEventPoint, &Window::eventPointBonus, &Window::totalEventPoint,
            &Window::damage, &Window::spAttackBonusNum, &Window::buff, &Window::debuff, &Window::partyHp,
            &Window::disasterHp, &Window::partyHpBar, &Window::disasterHpBar, &Window::iconImage, &Window::itemParent,
            &Window::spAttackBonus, &Window::charaScores, &Window::charaSpAttackNums,
            &Window::OnClickTapScreenButton>();
}

// ---- achievements

static std::vector<int> TakeNewRewards(RewardView view) {
  CaulisBattleInfo& info = *Store().continuousBattleInfo;
  if (view == RewardView::battleStart && info.DungeonBattleStartInfos)
    return std::exchange(info.DungeonBattleStartInfos->newRewardIds, {});
  if (view == RewardView::roomSelect && info.DungeonRoomSelectInfos)
    return std::exchange(info.DungeonRoomSelectInfos->newRewardIds, {});
  return {};
}

Task<> InitDungeonRewardWindow(Ref<Object> parent, RewardView view) {
  std::vector<std::string> voices;
  for (const int id : TakeNewRewards(view)) {
    const DungeonReward::Info row = Store().dungeonRewardTable->GetInfo(Store().event_info->GetEventId(), id);
    std::vector<RewardInfo> rewards = Store().reward_group_table->GetInfo(row.reward_group_id).info;
    for (const RewardInfo& reward : rewards)
      if (reward.phonograph_id > 0)
        voices.push_back(Store().phonographVoiceTable->GetInfo(PhonographId(reward.phonograph_id)).name);
    // Voices have been noted by name above and get their own notices later. An achievement that
    // grants nothing but voices shows no item notice.
    std::erase_if(rewards, [](const RewardInfo& reward) { return reward.phonograph_id > 0; });
    if (!rewards.empty()) co_await RewardNotice::Show(parent, "達成報酬　" + row.title, std::move(rewards));
  }
  for (const std::string& voice : voices) {
    const Dialog notice =
        Dialog::Notice("達成報酬", fmt::format("「{}」\nが開放されました！\n※ボイスは蓄声機で再生できます", voice));
    // Waiting for each answer keeps the notices from piling up.
    co_await notice.Ask();
  }
}

}  // namespace CaulisEvent
