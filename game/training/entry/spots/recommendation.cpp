/*
 * Picks a spot to recommend and presents it in a speech bubble that fades by itself. CandidatesFor
 * lists the spots for each reason; DrawRecommendation draws a reason, then a spot from its list,
 * and composes the speech. RecommendSpotSet keeps the result in drawn, from which other views read
 * the spot. It draws anew when the card's character differs from selectCharaId, and the debug
 * window forces a draw by clearing that id.
 */
#include "training/entry/spots/recommendation.h"

#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/training/ikusei_select_info.h"
#include "data/training/random_manager.h"
#include "data/training/tutorial_tables.h"
#include "data/training/user_training_data.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "resources/debug_object.h"
#include "resources/show_sprite.h"
#include "util/names.h"
#include "util/storage/settings.h"
#include "util/time_texts.h"

using namespace Home;
using namespace Manager;
using Bubble = RecommendSpotSpeechBubbleType;
using Reason = RecommendSpotType;

static const KnownComponent<RecommendSpotSet> knownRecommendSpotSet;

namespace {

// The kind of phrase that introduces a reason, and the label that the debug window prints for it.
struct ReasonRow {
  Bubble bubble;
  std::string_view debugName;
};
constexpr ReasonRow reasons[] = {  // indexed by RecommendSpotType
    {Bubble::None, "NoData"},
    {Bubble::TutorialGoal, "チュートリアル"},
    {Bubble::LimitedEvent, "期間限定"},
    {Bubble::Event, "イベント"},
    {Bubble::ConnectionSpotUnread, "ゆかり"},
    {Bubble::CountrySpotUnread, "メインエピ100%"},
    {Bubble::SubEpiUnread, "サブエピ100%"},
    {Bubble::ScoreReward, "育成スコア報酬"},
    {Bubble::Connection, "シナリオカード"},
    {Bubble::Random, "ランダム"}};

// Spots with an end date drop out while event spots aren't shown, even if they are open.
bool IsEligible(const Spot& spot) {
  return IsOpen(spot) && !IsLocked(spot) && (AreEventSpotsShown() || !HasEndDate(spot));
}

// Searches the first five entries for the one ranked 1. Without such an entry the best score is 0,
// so any reward above 0 points counts as open.
int GetMyPoint(ResinId spot) {
  constexpr size_t ShowBestHighScoreCount = 5;
  for (const auto& score :
       Store().ikusei_select_info->GetResinInfo(spot).highscore_info | std::views::take(ShowBestHighScoreCount))
    if (score.ranking == 1) return score.score;
  return 0;
}

// A reward is open while it needs more points than the best score: with a best of 5000, rows of
// 3000, 5000 and 8000 give 1.
int CountOpenRewards(const Spot& spot) {
  if (!ListsScoreRewards(spot)) return 0;
  const auto& rewards = Store().resin_point_reward_table->GetRewardListByPointRewardGroupID(spot.reward_group_id);
  return int(
      std::ranges::count_if(rewards, [best = GetMyPoint(spot.id)](const auto& row) { return row.point > best; }));
}

bool HasOpenGoal() {
  for (const auto& [id, goal] : Store().training_tutorial_goal_table->GetAllData())
    if (goal.type != TrainingTutorialGoalType::Forced && !IsGoalCleared(id)) return true;
  return false;
}

// The lists may overlap: one spot can stand under several reasons, which raises its chance of
// being drawn.
OrderedMap<Reason, SpotIds> CandidatesFor(CharaId chara, KuniType country) {
  const SpotIds eligible = RowsWhere(ListedSpots(), [](ResinId id) { return IsEligible(SpotOf(id)); });
  const auto where = [&](auto holds) { return RowsWhere(eligible, [&](ResinId id) { return holds(SpotOf(id)); }); };
  const auto isUnread = [](const Spot& spot) { return ReadSharesOf(spot).main < 100; };
  // Starts at 1 so that ScoreReward stays empty when no spot has an open reward; from 0, all spots
  // without rewards would match. Counts of 0, 2 and 2 select the last two spots.
  int mostRewards = 1;
  for (const ResinId id : eligible) mostRewards = std::max(mostRewards, CountOpenRewards(SpotOf(id)));

  OrderedMap<Reason, SpotIds> lists;
  // Set directly rather than filtered from the eligible spots, so an open goal is enough to list
  // this spot.
  lists[Reason::TutorialGoal] = HasOpenGoal() ? SpotIds{Util::MagicalHouseResinId} : SpotIds{};
  lists[Reason::LimitedEvent] = where([](const Spot& s) {
    return s.type == ResinType::event_ && TimeText::IsCountedDown(Store().GetTimeDifference(s.finish));
  });
  lists[Reason::Event] = where([](const Spot& s) { return IsOfRunningEvent(s.id); });
  lists[Reason::ConnectionSpotUnread] = where([&](const Spot& s) { return s.chara_id == chara && isUnread(s); });
  lists[Reason::CountrySpotUnread] = where([&](const Spot& s) { return s.country == country && isUnread(s); });
  lists[Reason::SubEpiUnread] = where([](const Spot& s) { return ReadSharesOf(s).sub < 100; });
  lists[Reason::ScoreReward] = where([&](const Spot& s) { return CountOpenRewards(s) == mostRewards; });
  lists[Reason::Connection] = where([&](const Spot& s) { return s.chara_id == chara; });
  lists[Reason::Random] = eligible;
  return lists;
}

// Joins a phrase for the reason, the coloured spot name and a closing phrase. The line break is
// left out when the first phrase is empty, so the bubble doesn't start with a blank line.
std::string GenerateSpeechBubbleText(CharaId chara, Reason reason, std::string_view spotName) {
  const auto& phrases = *Store().recommend_spot_speech_bubble_table;
  const std::string& head = phrases.GetLotterySpeechBubbleText(chara, reasons[size_t(reason)].bubble);
  return fmt::format("{}{}<color=#ffa415>{}</color>{}", head, head.empty() ? "" : "\n", spotName,
                     phrases.GetLotterySpeechBubbleText(chara, Bubble::SpotText));
}

// Reason 3 becomes "(03)イベント".
std::string LabelOf(Reason reason) { return fmt::format("({:02}){}", int(reason), reasons[size_t(reason)].debugName); }

}  // namespace

Recommendation Home::DrawRecommendation(CharaId chara, KuniType country) {
  Recommendation drawn{.candidates = CandidatesFor(chara, country)};
  std::vector<Reason> taking;
  // Reasons without spots are left out so that the draw can't land on them. Random stays in even
  // when empty, so there is at least one reason to draw from.
  for (const auto& [reason, spots] : drawn.candidates)
    if (!spots.empty() || reason == Reason::Random) taking.push_back(reason);
  // Replaces all other reasons. HasOpenGoal is what fills the TutorialGoal list, so that list
  // isn't empty here.
  if (IsSpotTutorialDue() && HasOpenGoal()) taking = {Reason::TutorialGoal};  // the guide leads only to such goals
  drawn.type = Store().recommend_spot_table->GetLotteryRecommendSpotType(taking);

  // If the draw yields None, the spot comes from the Random list, while type stays None and the
  // speech uses that row's phrase.
  const SpotIds& spots = drawn.candidates.Get(drawn.type == Reason::None ? Reason::Random : drawn.type);
  // With no spots at all, drawn.spot stays zero, which the caller checks for.
  if (!spots.empty()) drawn.spot = RandomManager::OneOf(spots);
  drawn.speech = GenerateSpeechBubbleText(chara, drawn.type, SpotOf(drawn.spot).name);
  return drawn;
}

// ---- the icon and its bubble

void RecommendSpotSet::Init() {
  debugButton->SetActive(DebugObject::IsShow());
  if (IsForcedEntry()) return object.SetActive(false);
  ReOpenSpot();
}

void RecommendSpotSet::ReOpenSpot() {
  // When the setting isn't 1, the icon is hidden but drawn isn't cleared, so selectResinId goes on
  // returning the earlier spot.
  const bool isWanted = Util::LoadInt(Util::PPKeys::RECOMMEND_SPOT, 1) == 1;
  object.SetActive(isWanted);
  if (!isWanted) return;
  UpdateDrawRecommendSpotSpeechBubble();
  DrawRecommendSpotSpeechBubble();
}

void RecommendSpotSet::UpdateDrawRecommendSpotSpeechBubble() {
  const UserTrainingData& run = *Store().user_training_data;
  const auto& card =
      Store().character_card_table->GetInfo(Store().my_card->GetCardInfo(run.scenario_card_row_id)->card_id);
  // Leaves before selectCharaId is touched, so hiding the icon doesn't count as a change of
  // character.
  if (run.IsIkusei() || card.chara_id == CharaId{}) return object.SetActive(false);
  // Stores the new character and compares it with the old one in one step. Reopening the window
  // therefore keeps the spot and its text, and so does changing to another card of the same
  // character.
  if (std::exchange(selectCharaId, card.chara_id) == card.chara_id) return;

  ShowSprite(*charaIcon, fmt::format("recommend_chara_{}", int(card.chara_id)));
  const ResinId former = drawn.spot;
  drawn = DrawRecommendation(card.chara_id, card.kuni);
  // A draw without candidates keeps the spot that was recommended before.
  if (drawn.spot == ResinId{}) drawn.spot = former;
  speechText->SetText(drawn.speech);
}

void RecommendSpotSet::DrawRecommendSpotSpeechBubble() {
  CanvasGroup& bubble = *speechBubbleCanvasGroup;
  // Must come first: an earlier sequence would go on fading the bubble and switch it off in the
  // middle of the new display.
  seq.Kill();
  bubble.object.SetActive(true);
  bubble.SetAlpha(0);
  // The bubble is up for 4 seconds in all: 0.5 to fade in, 3 to stay and 0.5 to fade out.
  seq = Sequence(*this).Append(FadeTo(bubble, 1, 0.5)).Wait(3).Append(FadeTo(bubble, 0, 0.5));
  seq.OnComplete([&bubble] { bubble.object.SetActive(false); });
}

// ---- for developers

void RecommendSpotSet::SwitchOpen() {
  // The first call creates the debug window; later calls toggle it.
  if (debugObject) return debugObject->SetActive(!debugObject->IsActiveSelf());
  debugObject = Object::Create("RecommendSpotSetDebugger", &object);
  debugObject->Add<DebugObject>().OnGUIAction = [this] { DrawDebugger(); };
}

// Prints the candidates kept from the last draw instead of computing them again, so the text shows
// what the draw really chose from.
void RecommendSpotSet::DrawDebugger() {
  std::string text = "(id)条件 : レート,抽選に含むか、対象のスポットID\n";
  for (const auto& [reason, spots] : drawn.candidates) {
    text += fmt::format("{} : rate:{},enable:{},\nids:", LabelOf(reason),
                        Store().recommend_spot_table->GetInfo(reason).lottery_rate, !spots.empty());
    for (const ResinId id : spots) text += fmt::format("{},", int(id));
    text += "\n";
  }
  text += "\n抽選結果 : " + LabelOf(drawn.type);

  DebugObject::Label(DebugObject::GetRect(0, 0, 700, 750), text);
  if (!DebugObject::Button(DebugObject::GetRect(0, 425, 200, 90), "再抽選")) return;
  // Without this, ReOpenSpot would find the same character and keep the old draw. An empty id
  // can't equal the card's, because cards without a character return earlier.
  selectCharaId = {};
  ReOpenSpot();
}

void RecommendSpotSet::Describe(Description& d) {
  using T = RecommendSpotSet;
  d.Members<&T::speechBubbleCanvasGroup, &T::speechText, &T::charaIcon, &T::debugButton,
            &T::DrawRecommendSpotSpeechBubble, &T::SwitchOpen>();
}
