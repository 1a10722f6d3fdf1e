#include "mission/result/mission_disaster_result.h"

#include "battle/results/result_gauges.h"
#include "cards/awakened/characters.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini_parties.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "mission/result/mission_outcome.h"
#include "mission/result/mission_result_detail_view.h"

using namespace Manager;

static const KnownComponent<MissionDisasterResult> known;

MissionDisasterResult& MissionDisasterResult::Open(Object& parent, Way way) {
  auto& screen = Instantiate<MissionDisasterResult>(&parent);
  screen.way = std::move(way);
  screen.Init();
  return screen;
}

static CharaId LeaderOf(int partyNo) {
  const auto leader = Awakened::Owned(Store().my_mini_parties->GetPartyRowId(partyNo, 0));
  return Store().mission_character_table->GetInfo(leader->card_id).chara_id;
}

static int MoneyIn(const std::vector<RewardInfo>& drops) {
  const auto money = std::ranges::find(drops, int(ItemIds::en), &RewardInfo::id);
  return money == drops.end() ? 0 : money->count;
}

void MissionDisasterResult::Init() {
  const MissionOutcome outcome = MissionOutcome::Last();
  const LeagueSteps steps = LeagueSteps::Of(*Store().sage_league_rank_table);
  heading->SetText(outcome.isDisaster ? "討伐結果" : outcome.isWin ? "訓練に勝利！" : "訓練に敗北…");
  userRank->Init(outcome.lastExp, outcome.nextExp, outcome.bonusExpRate, LeaderOf(outcome.partyNo));
  sageLeagueRank->Init(outcome.league, steps, BonusOf(outcome.league, steps));
  dropItems->Init(MoneyIn(outcome.dropItems), outcome.getMp, outcome.dropItems);
  StartTask(PlayAnimation());
}

Task<> MissionDisasterResult::PlayAnimation() {
  co_await PlayInTurn({userRank, sageLeagueRank, dropItems}, skip.Token());
  touchScreen->SetActive(false);
  way.onCounted();
}

void MissionDisasterResult::OnClickDisasterDetailButton() {
  FadeTo(*infoView, 0, 0.3).SetEase(Ease::Linear);
  Instantiate<MissionResultDetailView>(&object).Init({*this, [this] { FadeTo(*infoView, 1, 0.3); }});
}

void MissionDisasterResult::Describe(Description& d) {
  using T = MissionDisasterResult;
  d.Members<&T::userRank, &T::sageLeagueRank, &T::dropItems, &T::infoView, &T::touchScreen, &T::heading,
            &T::OnClickTouchScreen, &T::OnClickDisasterDetailButton, &T::OnOk>();
}
