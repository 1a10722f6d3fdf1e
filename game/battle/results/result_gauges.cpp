/*
 * Turns the raw gains of a battle into gauges that count from the old standing to the new one, and
 * a list of prizes that fade in. A part first gets its data from Init, which shows the old state;
 * PlayInTurn then awaits Play of one part after another and calls Complete, which sets the final
 * state however far Play has come. The gauges share the drawing steps of ResultGauge: Begin must
 * come first, as it resets the marks that ShowBonus, ShowLast and ShowRankUp later switch on.
 */
#include "battle/results/result_gauges.h"

#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/player/rank_table.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/mini_chara_util.h"
#include "framework/controls/fit_text.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"
#include "util/text.h"

using namespace Manager;
using IntExtension::ToSeparate;

static const KnownComponent<UserRankGauge> knownRank;
static const KnownComponent<LeagueGauge> knownLeague;
static const KnownComponent<DropList> knownDrops;

constexpr double countSeconds = 2.5;   // for each rank
constexpr Vec2 bonusMargin{28, 8};     // around the text on its plate
constexpr Vec2 roomForBonus{238, 36};  // beside the title

// ---- rules

float LeagueSteps::ShareOf(int rank, int points) const {
  if (rank < 1) return 0;
  if (rank >= Last()) return 1;
  // With needs of 0, 100 and 300, rank 2 at 150 points gives (150 - 100) / (300 - 100) = 0.25. The
  // divisor is at least 1, so two ranks with equal needs cause no division by zero.
  return float(points - Need(rank)) / float(std::max(1, Need(rank + 1) - Need(rank)));
}

LeagueBonus BonusOf(const SageLeagueGain& gain, const LeagueSteps& steps) {
  LeagueBonus bonus{.points = gain.WinCountBonusPoint + gain.ConsecutiveWinBonusPoint + gain.DisasterScoreBonusPoint,
                    .rate = gain.CampaignBonusRate};
  // With the last rank at 1000, a bonus of 50 and a new total of 1030, 30 points are taken off and
  // 20 remain.
  if (gain.BeforeLeagueRank < steps.Last())  // points beyond the last rank are lost
    bonus.points -= std::max(0, gain.CurrentLeaguePoint - steps.Need(steps.Last()));
  if (bonus.points <= 0)
    bonus.points = 0;
  else if (gain.DisasterScoreBonusPoint)
    bonus.caption = gain.WinCountBonusPoint ? "デイリーWIN!&スコアボーナス" : "スコアボーナス";
  else if (gain.WinCountBonusPoint && gain.ConsecutiveWinBonusPoint)
    bonus.caption = "デイリーWIN!&連勝ボーナス";
  else
    bonus.caption = gain.WinCountBonusPoint ? "デイリーWIN!" : "連勝ボーナス";
  return bonus;
}

LeagueBonus BonusOf(const PracticeWinnerGain& gain) {
  if (gain.EvaluationRatioBonusPoint == 0) return {};
  return {.caption = "戦略ボーナス", .points = gain.EvaluationRatioBonusPoint};
}

bool IsItem(const RewardInfo& reward, ItemID item) { return reward.type == RewardType::item && reward.id == int(item); }

Task<> PlayInTurn(std::vector<Ref<ResultPart>> parts, CancelToken skip) {
  for (const Ref<ResultPart>& part : parts) {
    if (!co_await part->Play().With(skip).Quietly()) break;
    part->Complete();
  }
  // Also reaches the parts that a skip left unplayed. Those already played are completed a second
  // time, so Complete must be repeatable.
  for (const Ref<ResultPart>& part : parts) part->Complete();
}

// ---- what all gauges show

void ResultGauge::Begin(bool wasAtLast) {
  rankUpMark->SetAlpha(0);
  bonus->SetActive(false);
  maxMark->SetActive(false);
  alreadyMaxMark->SetActive(wasAtLast);
  plusText->object.SetActive(!wasAtLast);
}

void ResultGauge::Show(int rank, int gained, int pointsLeft, float share) {
  rankText->SetText(rank > 0 ? std::to_string(rank) : "-");
  plusText->SetText("＋" + ToSeparate(gained));
  left->SetActive(rank > 0 && pointsLeft > 0);
  leftText->SetText(ToSeparate(pointsLeft));
  gauge->SetFillAmount(share);
}

void ResultGauge::ShowBonus(const LeagueBonus& added) {
  std::string text;
  if (added.rate > 1) text = fmt::format("獲得量<size=125%>{}</size>倍!", added.rate);
  if (added.points > 0)
    text += fmt::format("{}{}<size=112%>+{}</size>", text.empty() ? "" : "\n", added.caption, ToSeparate(added.points));
  bonusText->SetText(text);
  FitText(*bonusText, roomForBonus, 16, 12);
  bonus->SetSize(bonusText->PreferredSize() + bonusMargin);
  bonus->SetActive(added.points > 0 || added.rate > 1);
}

void ResultGauge::ShowLast(bool isNew) {
  maxMark->SetActive(isNew);
  left->SetActive(false);
  gauge->SetFillAmount(1);
}

void ResultGauge::ShowRankUp() {
  constexpr float rise = 10;
  constexpr double seconds = 0.2;
  Object& mark = rankUpMark->object;
  // The rise for the previous rank may still be running. It is completed first so that y is the
  // resting height; read halfway, y would be too low and the mark would sink from one rank-up to
  // the next.
  CompleteTweensOf(mark);
  CompleteTweensOf(*rankUpMark);
  const float y = mark.AnchoredPosition().y;
  mark.SetAnchoredPosition({mark.AnchoredPosition().x, y - rise});
  rankUpMark->SetAlpha(0);
  MoveAnchoredYTo(mark, y, seconds);
  FadeTo(*rankUpMark, 1, seconds);
}

void ResultGauge::ShowRankedUp() {
  // Ends a running fade first, or its next step would overwrite the alpha set here.
  CompleteTweensOf(rankUpMark->object);
  CompleteTweensOf(*rankUpMark);
  rankUpMark->SetAlpha(1);
}

void ResultGauge::Describe(Description& d) {
  using T = ResultGauge;
  d.Members<&T::gauge, &T::rankText, &T::plusText, &T::leftText, &T::bonusText, &T::left, &T::maxMark,
            &T::alreadyMaxMark, &T::bonus, &T::rankUpMark>();
}

// ---- the player's rank

void UserRankGauge::Init(int beforeExp, int afterExp, const std::optional<float>& bonusRate, CharaId who) {
  before = beforeExp, after = afterExp, leader = who;
  const RankTable& ranks = *Store().rank_table;
  // Set before ShowExp, which would otherwise take the starting rank for a rank-up.
  shownRank = ranks.GetInfoByExp(before).rank;
  Begin(shownRank == ranks.GetMaxUserRank());
  if (bonusRate) ShowBonus({.rate = *bonusRate});
  ShowExp(before);
}

void UserRankGauge::ShowExp(int exp) {
  const RankTable& ranks = *Store().rank_table;
  const RankTable::RankInfo info = ranks.GetInfoByExp(exp);
  Show(info.rank, exp - before, info.next_rank_exp_sum() - exp, ranks.GetExpPercentual(exp, info));
  // Comes after Show, so that the full gauge and the hidden remainder replace what Show has just
  // set.
  if (info.rank == ranks.GetMaxUserRank()) ShowLast(ranks.GetInfoByExp(before).rank < info.rank);
  // The exchange stores the new rank and yields the old one. A step of the count that jumps over
  // two ranks thus raises the mark once.
  if (info.rank == std::exchange(shownRank, info.rank)) return;
  ShowRankUp();
  if (!std::exchange(hasCalled, true) && int(leader))
    AudioManager::Instance()->PlayVoice(MiniCharaUtil::GetVoiceNameRankUp(leader));
}

Task<> UserRankGauge::Play() {
  if (after == before) co_return;
  AudioManager::Instance()->PlaySe("exp_up_se");
  // One tween covers the whole gain, however many ranks it passes; LeagueGauge::Play instead
  // spends countSeconds on each stretch between ranks.
  const Tween count = TweenValue(*this, before, after, countSeconds, [this](int exp) { ShowExp(exp); });
  co_await count.SetEase(Ease::OutCubic);
}

void UserRankGauge::Complete() {
  // Set before ShowExp, so that a skip past the rank-up stays silent; the voice can only come from
  // the running count.
  hasCalled = true;
  ShowExp(after);
  if (Store().rank_table->GetInfoByExp(before).rank < shownRank) ShowRankedUp();
}

// ---- a league

void LeagueGauge::Init(const LeagueGain& leagueGain, LeagueSteps leagueSteps, const LeagueBonus& leagueBonus) {
  gain = leagueGain;
  steps = std::move(leagueSteps);
  const bool wasAtLast = gain.BeforeLeagueRank >= steps.Last();
  Begin(wasAtLast);
  if (!wasAtLast) ShowBonus(leagueBonus);
  ShowPoints(gain.BeforeLeagueRank, gain.BeforeLeaguePoint);
}

void LeagueGauge::ShowPoints(int rank, int points) {
  // At the last rank Need(rank + 1) is still the last need, so once the points have reached it the
  // remainder is zero or less and Show hides it.
  Show(rank, points - gain.BeforeLeaguePoint, steps.Need(rank + 1) - points, steps.ShareOf(rank, points));
}

// The gauge first counts up to each rank that is passed; the next rank then begins with an empty gauge.
Task<> LeagueGauge::Play() {
  int rank = gain.BeforeLeagueRank, points = gain.BeforeLeaguePoint;
  if (rank >= steps.Last() || gain.CurrentLeagueRank == 0) co_return;
  // Without a rank there are no steps to count, so the gauge just fills within a second and rank 1
  // begins at its own need.
  if (rank == 0) {
    co_await FillTo(*gauge, 1, 1);
    points = steps.Need(++rank);
    ShowPoints(rank, points);
    ShowRankUp();
  }
  while (rank < steps.Last()) {
    // With needs of 0, 100 and 300, going from 40 to 150 points counts 40 to 100, enters rank 2,
    // then counts 100 to 150 and stops, as 150 is below 300.
    const int next = steps.Need(rank + 1), target = std::min(next, gain.CurrentLeaguePoint);
    AudioManager::Instance()->PlaySe("exp_up_se");
    const auto show = [this, rank](int shown) { ShowPoints(rank, shown); };
    co_await TweenValue(*this, points, target, countSeconds, show).SetEase(Ease::OutCubic);
    points = target;
    if (points < next) co_return;
    ShowPoints(++rank, points);
    ShowRankUp();
  }
}

void LeagueGauge::Complete() {
  ShowPoints(gain.CurrentLeagueRank, gain.CurrentLeaguePoint);
  if (gain.CurrentLeagueRank >= steps.Last()) ShowLast(gain.BeforeLeagueRank < steps.Last());
  if (gain.CurrentLeagueRank != gain.BeforeLeagueRank) ShowRankedUp();
}

void LeagueGauge::Describe(Description& d) { ResultGauge::Describe(d); }

// ---- what was won

void DropList::Init(int en, int growPoint, const std::vector<RewardInfo>& drops) {
  enText->SetText(ToSeparate(en));
  growPointText->SetText(ToSeparate(growPoint));
  ShowSprite(*growPointIcon, fmt::format("item_icon-{}", int(ItemIds::growthPoint)));
  DestroyChildren(*itemParent);
  icons.clear();
  for (const RewardInfo& drop : drops) {
    if (drop.type == RewardType::exp || IsItem(drop, ItemIds::en) || IsItem(drop, ItemIds::growthPoint)) continue;
    PresentItem& item = Store().GetSingleRewardItem(drop, itemParent.Get(), {});
    item.SetAutoMainImageScale();
    icons.push_back(item.object.Add<CanvasGroup>());
    icons.back()->SetAlpha(0);
  }
  empty->SetActive(icons.empty());
  constexpr size_t iconsInARow = 6;
  // Rounds up: 7 icons make (7 + 5) / 6 = 2 rows and a height of 64 + 92 * 2 = 248.
  const size_t rows = (icons.size() + iconsInARow - 1) / iconsInARow;
  object.SetSize({object.Size().x, icons.empty() ? 118.f : 64 + 92 * float(rows)});
}

Task<> DropList::Play() {
  // Walks over a copy, because Init could refill icons while a fade is awaited, which would
  // invalidate the loop's iterators.
  for (const Ref<CanvasGroup>& icon : std::vector(icons)) co_await FadeTo(*icon, 1, 0.5).SetEase(Ease::Linear);
}

void DropList::Complete() {
  for (const Ref<CanvasGroup>& icon : icons) icon->SetAlpha(1);
}

void DropList::Describe(Description& d) {
  using T = DropList;
  d.Members<&T::enText, &T::growPointText, &T::growPointIcon, &T::itemParent, &T::empty>();
}
