/*
 * Draws a panel that counts points up towards a rank, with the rank's number, the gain, what is
 * left and a gauge. SetData comes first: it has the subclass read the outcome and draws the state
 * before the battle. PlayAnimation then moves the points on, and OnCompleteAnimation jumps to the
 * end. All of them draw through Show, which asks the subclass's RangeAt for the rank that holds
 * the points. The two subclasses differ in where their points, bonus text and rank table come
 * from, and in how far one count goes.
 */
#include "mission/result/rank_panels.h"

#include "cards/awakened/characters.h"
#include "data/battle/leagues.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini_parties.h"
#include "data/player/rank_table.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "resources/audio_manager.h"
#include "util/text.h"

using namespace Manager;
using IntExtension::ToSeparate;

static const KnownComponent<MissionDisasterResultUserRank> knownUser;
static const KnownComponent<MissionDisasterResultSageLeagueRank> knownLeague;

static std::string TimesText(float rate) {
  return fmt::format("<size=15>獲得量</size><size=20>{}</size><size=15>倍!</size>", rate);
}

// ---- what both do

void MissionResultRankPanel::SetData(const MissionOutcome& outcome) {
  Read(outcome);
  bonusText->object.SetActive(!bonus.empty());
  bonusText->SetText(bonus);
  rankUpImage->SetAlpha(0);
  Show(first);
}

// Finds a rise by comparing with the rank drawn last. shownRank starts at -1, so the first drawing
// is not taken for one. In a rank from 100 to 300 with first at 120, 150 points show +30, 150
// remaining and a gauge at 50 / 200 = 0.25.
void MissionResultRankPanel::Show(int points) {
  const Range range = RangeAt(points);
  const bool hasRisen = shownRank >= 0 && range.rank > shownRank;
  shownRank = range.rank;
  rankText->SetText(range.rank == 0 ? "-" : std::to_string(range.rank));
  plusText->SetText("+" + ToSeparate(points - first));
  rankMaxImage->SetActive(range.isTop);
  remaining->SetActive(!range.isTop);
  remainingText->SetText(ToSeparate(range.next - points));
  const int length = range.next - range.from;
  // The top rank, or one without a length, gets a full gauge, which also avoids a division by
  // zero.
  gauge->SetFillAmount(range.isTop || length <= 0 ? 1 : float(points - range.from) / float(length));
  if (hasRisen) RankUpAnimation();
}

void MissionResultRankPanel::RankUpAnimation() {
  CompleteTweensOf(*rankUpImage);
  Object& mark = rankUpImage->object;
  // The present height is taken as the resting place, so an earlier move has to be over by now.
  // Read halfway through one, it would leave the mark a little lower after each rise.
  const float rest = mark.AnchoredPosition().y;
  mark.SetAnchoredPosition({mark.AnchoredPosition().x, rest - 10});
  rankUpImage->SetAlpha(0);
  FadeTo(*rankUpImage, 1, 0.2);
  MoveAnchoredYTo(mark, rest, 0.2);
  OnRankUp();
}

// Each count takes as long, however far it goes.
Task<> MissionResultRankPanel::PlayAnimation() {
  constexpr double countSeconds = 2.5;
  // Each turn counts one stretch. If the league's ranks begin at 100 and 200, going from 80 to 250
  // takes three: to 100, to 200 and to 250. CountTo must return more than the points shown, or the
  // loop would not move on. It ends at the top rank, even short of last.
  for (int shown = first; shown < last && !RangeAt(shown).isTop;) {
    const int end = CountTo(RangeAt(shown));
    AudioManager::Instance()->PlaySe("exp_up_se");
    co_await TweenValue(*this, shown, end, countSeconds, [this](int points) { Show(points); }).SetEase(Ease::OutCubic);
    shown = end;
  }
}

void MissionResultRankPanel::OnCompleteAnimation() {
  CompleteTweensOf(*rankUpImage);
  Show(last);
  // Show(last) may itself have started the rank-up motion, so this second call ends that one too.
  CompleteTweensOf(*rankUpImage);
}

void MissionResultRankPanel::Describe(Description& d) {
  using T = MissionResultRankPanel;
  d.Members<&T::rankText, &T::plusText, &T::remainingText, &T::bonusText, &T::gauge, &T::rankUpImage, &T::remaining,
            &T::rankMaxImage>();
}

// ---- the player's rank

void MissionDisasterResultUserRank::Read(const MissionOutcome& outcome) {
  first = outcome.lastExp;
  last = outcome.nextExp;
  partyNo = outcome.partyNo;
  if (outcome.bonusExpRate) bonus = TimesText(*outcome.bonusExpRate);
}

MissionResultRankPanel::Range MissionDisasterResultUserRank::RangeAt(int exp) const {
  const RankTable& table = *Store().rank_table;
  const RankTable::RankInfo info = table.GetInfoByExp(exp);
  return {info.rank, info.sum_exp, info.next_rank_exp_sum(), info.rank == table.GetMaxUserRank()};
}

void MissionDisasterResultUserRank::OnRankUp() {
  // One count may pass several ranks, but only the first rise plays the voice.
  if (std::exchange(hasSpoken, true)) return;
  const auto leader = Awakened::Owned(Store().my_mini_parties->GetPartyRowId(partyNo, 0));
  const CharaId chara = Store().mission_character_table->GetInfo(leader->card_id).chara_id;
  AudioManager::Instance()->PlayVoice(fmt::format("voice_{}_rank_up_1", int(chara)));
}

// ---- the league

void MissionDisasterResultSageLeagueRank::Read(const MissionOutcome& outcome) {
  first = outcome.beforePoint;
  last = outcome.currentPoint;
  if (outcome.campaignBonusRate > 1) bonus = TimesText(outcome.campaignBonusRate);
  // The two bonuses are shown as one sum under a joint name: 30 and 20 give +50. A campaign rate
  // above 1 stands before it, parted by a space.
  const int points = outcome.winBonus + outcome.scoreBonus;
  if (points <= 0) return;
  const std::string_view name = outcome.scoreBonus == 0 ? "デイリーWIN!"
                                : outcome.winBonus == 0 ? "スコアボーナス"
                                                        : "デイリーWIN!&スコアボーナス";
  bonus += fmt::format("{}<size=15>{}</size><size=20>+{}</size>", bonus.empty() ? "" : " ", name, ToSeparate(points));
}

MissionResultRankPanel::Range MissionDisasterResultSageLeagueRank::RangeAt(int points) const {
  const SageLeagueRankTable& table = *Store().sage_league_rank_table;
  const int rank = table.RankAt(points);
  const SageLeagueRank* info = table.GetInfo(rank);
  // A rank without a row in the table begins at 0 points.
  return {rank, info ? info->NeedLeaguePoint : 0, table.NextPoint(rank), table.IsMaxRank(rank)};
}
