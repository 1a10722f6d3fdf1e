/*
 * Shows what the last mission earned: experience, league points and drops, with the party's
 * figures cheering or grieving. Open creates the screen and Init fills it from MissionOutcome,
 * then starts two independent tasks. One loads the figures; the other counts the gauges up, shows
 * the windows that follow and at last takes the touch screen away. The details are a separate
 * view, made at the first request and kept.
 */
#include "mission/result/mission_disaster_result.h"

#include "battle/results/result_gauges.h"
#include "cards/awakened/characters.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini_parties.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/cheers.h"
#include "figures/mini/z8_mini_kyara.h"
#include "mission/result/mission_outcome.h"
#include "mission/result/mission_result_detail_view.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;

static const KnownComponent<MissionDisasterResult> knownMissionDisasterResult;

MissionDisasterResult& MissionDisasterResult::Open(Object& parent, Way way) {
  auto& screen = Instantiate<MissionDisasterResult>(&parent);
  // Must be set before Init, which shows way.place and starts the task that calls way.afterwards.
  screen.way = std::move(way);
  screen.Init();
  return screen;
}

static CharaId LeaderOf(int partyNo) {
  const auto leader = Awakened::Owned(Store().my_mini_parties->GetPartyRowId(partyNo, 0));
  return Store().mission_character_table->GetInfo(leader->card_id).chara_id;
}

static int MoneyIn(const std::vector<RewardInfo>& drops) {
  // Only the first entry of money is counted; drops without money give 0.
  const auto money = std::ranges::find_if(drops, [](const RewardInfo& drop) { return IsItem(drop, ItemIds::en); });
  return money == drops.end() ? 0 : money->count;
}

void MissionDisasterResult::Init() {
  const MissionOutcome outcome = MissionOutcome::Last();
  ShowSprite(*place, way.place);
  const LeagueSteps steps = LeagueSteps::Of(*Store().sage_league_rank_table);
  // A disaster has one heading whatever the outcome; winning and losing differ only against a
  // party.
  heading->SetText(outcome.isDisaster ? "討伐結果" : outcome.isWin ? "訓練に勝利！" : "訓練に敗北…");
  userRank->Init(outcome.lastExp, outcome.nextExp, outcome.bonusExpRate, LeaderOf(outcome.partyNo));
  LeagueBonus bonus = BonusOf(outcome.league, steps);
  if (!outcome.isDisaster)  // all victories count, not only the day's first ones
    bonus.caption = outcome.league.ConsecutiveWinBonusPoint ? "勝利&連勝ボーナス" : "勝利ボーナス";
  sageLeagueRank->Init(outcome.league, steps, bonus);
  // The money is given as a sum of its own, though the complete list of drops goes along with it.
  dropItems->Init(MoneyIn(outcome.dropItems), outcome.getMp, outcome.dropItems);
  StartTask(ShowParty(outcome.partyNo, outcome.isWin));
  StartTask(PlayAnimation());
}

// The leader stands in front, the members behind in two rows.
Task<> MissionDisasterResult::ShowParty(int partyNo, bool isWin) {
  struct Place {
    float x, y, scale;
    int order;
  };
  // Added to each figure's order, which gives 3080 for the leader, 3070 for the middle row and
  // 3060 for the back row.
  constexpr int behindThePage = 3060;
  constexpr float front = 14, middle = 11, back = 10;
  // The index is the slot in the party: 0 is the leader, 1 to 4 stand in the middle row, 5 to 9 in
  // the back row. Further slots would need further entries, since the loop runs over this table.
  static constexpr Place places[]{
      {0, 0, front, 20}, {-125, 60, middle, 10}, {125, 60, middle, 10}, {-245, 60, middle, 10}, {245, 60, middle, 10},
      {0, 135, back, 0}, {-185, 135, back, 0},   {185, 135, back, 0},   {-305, 135, back, 0},   {305, 135, back, 0}};
  std::vector<Ref<Z8MiniKyara>> figures;
  for (int slot = 0; slot < int(std::size(places)); ++slot) {
    const auto member = Awakened::Owned(Store().my_mini_parties->GetPartyRowId(partyNo, slot));
    // An empty slot leaves its spot free; the others don't move up.
    if (member->card_id == MissionCharaId::none) continue;
    const auto& [x, y, scale, order] = places[slot];
    // The figures load one after another, and each starts its animation as soon as it is there.
    Z8MiniKyara* const figure = co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(
        member->card_id, party, {scale, scale, scale}, {x, y, 0}, false);
    // A figure that couldn't be made is left out, and the rest still appear.
    if (!figure) continue;
    figure->SetOrderInLayer(behindThePage + order, "Default");
    figure->PlayAnimation(isWin ? MiniKyaraAnimation::win : MiniKyaraAnimation::lose);
    figures.emplace_back(*figure);
  }
  // Waits until the loop is through, so that the cheers include all figures that were loaded.
  if (isWin) co_await CheerInTurn(std::move(figures));
}

Task<> MissionDisasterResult::PlayAnimation() {
  // A touch cancels the token and cuts the counting short. It doesn't affect the windows after it,
  // which are awaited in either case.
  co_await PlayInTurn({userRank, sageLeagueRank, dropItems}, skip.Token());
  co_await way.afterwards();
  // Comes last, so that the touch screen stays active until the windows of way.afterwards have
  // ended.
  touchScreen->SetActive(false);
}

void MissionDisasterResult::OnClickDisasterDetailButton() {
  FadeTo(*infoView, 0, 0.3).SetEase(Ease::Linear);
  // Created once and then only opened again, so its content is calculated a single time. Its
  // callback fades this screen's information back in when the player returns.
  if (!details) {
    details = Instantiate<MissionResultDetailView>(&object);
    details->Init({*this, [this] { FadeTo(*infoView, 1, 0.3); }});
  }
  details->Open();
}

void MissionDisasterResult::Describe(Description& d) {
  using T = MissionDisasterResult;
  d.Members<&T::userRank, &T::sageLeagueRank, &T::dropItems, &T::infoView, &T::place, &T::party, &T::touchScreen,
            &T::heading, &T::OnClickTouchScreen, &T::OnClickDisasterDetailButton, &T::OnOk>();
}
