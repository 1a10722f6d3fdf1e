// What the end of a run brings: an awakened character, records, and pay.
#include "data/cards/character_card_table.h"
#include "data/mission/mission_character_table.h"
#include "data/tasks/irai_table.h"
#include "data/training/constant_tables.h"
#include "server/caulis/caulis.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/training/runs.h"
#include "training/rules/scores.h"

namespace Server {

using Ikusei::ParamValue;

constexpr ItemID drawPoints{15};

// The list must not be empty. The result refers into it, so a caller with a temporary list has to
// copy the element within the same expression.
template <class T>
static const T& AnyOf(const Call& call, const std::vector<T>& list) {
  return list.at(size_t(call.chance.Int(0, int(list.size()))));
}

// ---- the character

// The character's form that developers have ordered, or none.
static MissionCharaId OrderedForm(const Call& call, CharaId chara) {
  constexpr const char* order = "debug_kakusei_character_id";
  if (!call.body.Has(order)) return MissionCharaId::none;
  const auto& form = call.Master<MissionCharacterTable>(call.Body<MissionCharaId>(order));
  // An order for another character's form is ignored, and the choice goes on as usual.
  return form.chara_id == chara ? form.id : MissionCharaId::none;
}

// Picks the form with the highest score, by the mode's own scoring if there is one, else by the
// form's terms. Forms that yield no score are left out.
static MissionCharaId BestForm(const Call& call, CharaId chara, const Outcome& outcome, const FormScore& modesScore) {
  if (const MissionCharaId ordered = OrderedForm(call, chara); ordered != MissionCharaId::none) return ordered;
  std::map<float, std::vector<MissionCharaId>> byScore;
  for (const auto& form : call.Master<MissionCharacterTable>().GetCardDatabyCharaId(chara)) {
    const Ikusei::KakuseiTerms terms{call.Master<MissionCharacterTermsTable>().GetInfo(form.id),
                                     call.Master<MissionCharacterCharacteristicTermsTable>().GetInfoList(form.id)};
    const auto score =
        modesScore ? modesScore(form, terms) : terms.Score(ParamValue::Of(outcome.params), outcome.characteristics);
    if (score) byScore[*score].push_back(form.id);
  }
  // If the mode's scoring admits no form, the usual terms decide. The second call passes no
  // scoring, so it can't recurse again.
  if (byScore.empty() && modesScore) return BestForm(call, chara, outcome, {});
  Require(!byScore.empty(), "the character has no awakened form");
  // The map is sorted by score, so its last entry holds the best forms. With scores of 2, 3.5 and
  // 3.5, chance decides between the latter two.
  return AnyOf(call, byScore.rbegin()->second);
}

// Only builds the character. Storing it, noting its records and progressing tasks are left to the
// caller.
Character Awaken(const Call& call, const Run& run, const Outcome& outcome, const FormScore& modesScore) {
  const CharaId chara = call.Master<CharacterCardTable>(run.team.trained.card_id).chara_id;
  const auto& form = call.Master<MissionCharacterTable>(BestForm(call, chara, outcome, modesScore));
  Character character{.mission_char_id = form.id,
                      .basic_params = outcome.params,
                      .basic_params_max = outcome.params,
                      .acquired_characteristics = outcome.characteristics};
  EarnMedals(call, character);
  // Every maximum lies above its parameter by the same growth: 500 with a growth of 50 can reach
  // 550.
  for (int& cap : character.basic_params_max) cap += form.param_growth_rate;
  // The score counts the outcome's parameters and characteristics, not the raised maximums.
  character.score = ParamValue::Of(outcome.params).GetTotalVal() +
                    Ikusei::CharacteristicScore(outcome.characteristics, call.Master<CharacteristicTable>(),
                                                call.Master<IkuseiData::CharacteristicBonus>(),
                                                call.Master<IkuseiData::CharacteristicBonusRule>());
  character.special_bonus = CaulisBonusOf(call, run.team);
  // The event is noted only with a bonus; otherwise the field keeps its default.
  if (character.special_bonus > 0) character.effective_event_id = RunningCaulis(call);
  return character;
}

// ---- records

bool IsAutoUnlocked(const Call& call) {
  // Reaching the threshold exactly is enough. NoteRecords raises the best score and never lowers
  // it, so what is unlocked by playing stays so while the threshold stands.
  return call.State<Training>().bestScore >= call.Master<TrainingAutoGlobal>().unlockScore;
}

// Returns whether it beats all earlier runs at the spot.
static bool EnterHighScore(Call& call, const Run& run, const Character& character) {
  constexpr size_t kept = 5;  // as many as the page of a spot shows
  Training::HighScore score{character.score, character.mission_char_id, call.now};
  for (const Card& card : run.team.All()) score.party_members.push_back({card.card_id, card.level});

  auto& best = call.State<Training>().spots[run.spot].best;
  // The list runs from the highest score down, and upper_bound places a tie behind its equals.
  // With 900 and 800 in it, another 900 comes second and is no record, while 950 is. The first run
  // at a spot is always one.
  const auto place = std::ranges::upper_bound(best, score.score, std::greater(), &Training::HighScore::score);
  // Compared before the insertion, which invalidates the iterator.
  const bool isRecord = place == best.begin();
  best.insert(place, std::move(score));
  // One entry came in, so dropping one is enough. A score below five others leaves again at once.
  if (best.size() > kept) best.pop_back();
  return isRecord;
}

// By the best of all runs, since the spot can have steps that are new.
static void PayHighScoreRewards(Call& call, const ResinTable::Info& spot) {
  // The spot must have a score already, since front() needs one: EnterHighScore has to run first.
  Training::Spot& record = call.State<Training>().spots[spot.id];
  const auto& table = call.Master<IkuseiData::ResinPointRewardTable>();
  for (const auto& reward : table.GetRewardListByPointRewardGroupID(spot.reward_group_id)) {
    // The score is tested before the insertion, so a step out of reach isn't marked as rewarded.
    // With a best of 1200 and steps at 1000, 1200 and 1500, of which the first is rewarded, only
    // the second pays.
    if (record.best.front().score < reward.point || !record.rewarded.insert(reward.reward_num).second) continue;
    call.Grant(reward.reward_group_id);
    const std::vector<RewardInfo> rewards = RewardsOf(call, reward.reward_group_id);
    if (!rewards.empty())  // the popup shows the first
      call.Tell(fmt::format("highscore_rewards/{}", reward.point), Json::ItemList{ToJson(rewards.front())});
  }
}

static void ProgressTasks(Call& call, const ResinTable::Info& spot, const Character& character) {
  const auto& form = call.Master<MissionCharacterTable>(character.mission_char_id);
  call.Progress(IraiType::ikusei, int(spot.id));
  call.Progress(IraiType::ikusei_country, int(spot.country));
  call.Progress(IraiType::chara, int(form.chara_id));
  call.Progress(IraiType::mini_chara_get, int(form.id));
  call.Progress(IraiType::MiniCharaIkuseiRearity, int(form.rarity));
  // A score is a level to reach, not an amount to add up over runs, hence Reach instead of
  // Progress.
  call.Reach(IraiType::MissionCharacterScore, character.score);
  for (const CharacteristicId id : character.acquired_characteristics) {
    // Only characteristics of rank sr or higher count. Their task types follow one another from
    // sr_tokusei_white in the order of the characteristic types, which start at 1: type 1 gives
    // sr_tokusei_white itself, type 3 the one two places on. Reordering either enum would progress
    // the wrong tasks.
    const auto& characteristic = call.Master<CharacteristicTable>(id);
    if (characteristic.rank >= int(Rarity::sr) && characteristic.type <= CharacteristicType::Purple)
      call.Progress(IraiType(int(IraiType::sr_tokusei_white) + int(characteristic.type) - 1));
  }
}

// The order matters: the flag compares with the best score before this run raises it, and the
// rewards read the list that EnterHighScore has just filled. A score equal to the best doesn't set
// the flag.
Json NoteRecords(Call& call, const Run& run, const Character& character) {
  int& bestScore = call.State<Training>().bestScore;
  NoteInAlbum(call, character);
  Json records = Json::Object({{"mission_character_highscore", BestResultsReply(call, character.mission_char_id)},
                               {"power_rank_new_record_flag", character.score > bestScore}});
  if (EnterHighScore(call, run, character)) records.Set("new_highscore_idx", 0);
  bestScore = std::max(bestScore, character.score);
  PayHighScoreRewards(call, call.Master<ResinTable>(run.spot));
  return records;
}

// Runs once per character, so three automatic runs raise both counters by three and progress the
// tasks three times.
Json NoteAwakening(Call& call, const Run& run, const Character& character) {
  const Json records = NoteRecords(call, run, character);
  ++call.State<Params>().finishedRuns;
  ++call.State<Training>().spots[run.spot].runs;
  ProgressTasks(call, call.Master<ResinTable>(run.spot), character);
  return records;
}

// ---- pay

// Each drop is one row of a reward group, by chance.
static Json PayDrops(Call& call, RewardGroupId pool, int count) {
  // Every drop is drawn anew from the whole group, so a row can come more than once. emplace_back
  // copies the row while the list it was drawn from still exists.
  std::vector<RewardInfo> drops;
  while (std::ssize(drops) < count) call.Grant(drops.emplace_back(AnyOf(call, RewardsOf(call, pool))));
  return ToJson(drops);
}

// The run holds its own copies of the cards, so the experience goes to the player's card with the
// same row id. If none is found, nothing is paid.
void PayCard(Call& call, const Card& member, int exp) {
  if (Card* card = call.State<Cards>().Find(member.row_id)) AddCardExp(call, *card, exp);
}

// The group of rare drops has the id after that of the normal ones: the flag adds 1, so 40 becomes
// 41. Both groups have to keep adjacent ids.
static RewardGroupId DropsOf(const Call& call, const Run& run, bool areRare) {
  return RewardGroupId(int(call.Master<ResinTable>(run.spot).drop_groupID) + areRare);
}

Json PayRareDrops(Call& call, const Run& run, int count) { return PayDrops(call, DropsOf(call, run, true), count); }

// All pay grows with the parts played: 10 parts bring 250 rank experience, 3000 money, 500 for the
// trained card and 250 for each partner. The caller sets the drops.
Earnings::Earnings(int parts)
    : parts(parts), rankExp(25 * parts), money(300 * parts), trainedExp(50 * parts), partnerExp(25 * parts) {}

// The cards' new experience isn't replied: the result screen counts up from what they had before.
void PayEarnings(Call& call, const Run& run, const Earnings& earnings) {
  PayCard(call, run.team.trained, earnings.trainedExp);
  for (const Card& partner : run.team.Partners()) PayCard(call, partner, earnings.partnerExp);
  call.Grant(en, earnings.money);
  // An autoCount of 0 counts as one run. With 20 points per run, 3 automatic runs bring 60.
  if (run.team.drawPoints > 0) call.Grant(drawPoints, run.team.drawPoints * std::max(run.autoCount, 1));
  call.Reply("exp", EarnRankExp(call, earnings.rankExp, run.EndedAt(call.now)));
  call.Reply("en_count", earnings.money);
  call.Reply("scenario_card_exp", earnings.trainedExp);
  call.Reply("partner_chara_exp", earnings.partnerExp);

  call.Reply("normal_items", PayDrops(call, DropsOf(call, run, false), earnings.normalDrops));
  for (const RewardInfo& found : EarnInRun(call, run, earnings.parts)) call.ReplyAdd("bonus_items", ToJson(found));
  call.Reply("rare_items", PayRareDrops(call, run, earnings.rareDrops));
  // Makes sure that there is an entry to move, even if nothing granted has added one.
  call.ReplyDefault("items", Json::Object());
  call.MoveReply("items", "user/items");
  // Comes last, so that the parameters include the rank experience and everything granted above.
  call.Reply("user/params", ParamsReply(call));
}

}  // namespace Server
