/*
 * Turns the reply at the end of a training part into either the next choice of parts or the final
 * result of the run, and hands it to the matching callback. SetEndPartData makes that choice and
 * updates the store before it calls back. FinalInfo reads the rewards if the reply has a "user",
 * and then one awakened character or a list of them. Along the way it also writes to the store:
 * characters, their high scores and medals not yet seen.
 */
#include "data/training/part_result_info.h"

#include <numeric>

#include "data/data_manager.h"
#include "data/items/my_item.h"
#include "data/mission/mini_open_medal_info.h"
#include "data/mission/mini_zukan_data.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"
#include "data/player/player_main_info.h"
#include "data/reply.h"
#include "data/training/resin_tables.h"
#include "data/training/user_training_data.h"
#include "resources/sharing.h"
#include "util/json_extension.h"
#include "util/servers/environment.h"

namespace Manager::IkuseiData {

using FinalInfo = PartResultInfo::FinalInfo;

static std::vector<RewardInfo> RewardsIn(const Json& json, std::string_view key) {
  return Reply::ToList(Reply::ItemsOf(json, key), DataManager::ParseRewardInfo);
}

// Returns either nothing or exactly two numbers, so a caller that finds the list filled may read
// both. Further numbers are dropped, and fewer than two throw.
static std::vector<int> PairIn(const Json& json, std::string_view key) {
  if (!json.Has(key)) return {};
  const std::vector<int> numbers = Reply::IdsOf(json, key);
  if (numbers.size() < 2) throw JsonError(fmt::format("\"{}\" needs two numbers", key));
  return {numbers[0], numbers[1]};
}

// Zero counts as no value, so an optional that is filled never holds 0.
static std::optional<float> NonZeroIn(const Json& json, std::string_view key) {
  float value = 0;
  JsonExtension::TryGetFloat(json, key, value);
  return value != 0 ? std::optional(value) : std::nullopt;
}

FinalInfo::SpecialCommandResult::SpecialCommandResult(const Json& json) {
  // An empty object leaves all fields at their defaults.
  if (json.Members().empty()) return;
  chat_card_exp_bonus = json.Int("chat_card_exp_bonus", 0);
  prophecy_flag = json.Bool("prophecy_flag", false);
  search_card_exp_bonus = json.Int("search_card_exp_bonus", 0);
  flea_market_en_bonus = json.Int("flea_market_en_bonus", 0);
  report_exp_bonus = PairIn(json, "report_exp_bonus");
  report_en_bonus = PairIn(json, "report_en_bonus");
  report_card_exp_bonus = PairIn(json, "report_card_exp_bonus");
  magic_potion_card_exp_bonus = json.Int("magic_potion_card_exp_bonus", 0);
  magic_potion_get_items = RewardsIn(json, "magic_potion_get_items");
  research_en_bonus = json.Int("research_en_bonus", 0);
  invite_card_exp_bonuses = Reply::IdsOf(json, "invite_card_exp_bonuses");
  ship_get_items = RewardsIn(json, "ship_get_items");
}

FinalInfo::FinalInfo() : charaInfo(std::make_shared<MyMiniInfo>()) {}

// Starts from the default constructor, so charaInfo points to an object even if the reply brings
// no character. The accessors below dereference it without a check.
FinalInfo::FinalInfo(const Json& reply, bool isTrainingAuto) : FinalInfo() {
  skipDropView = !reply.Has("user");
  if (!skipDropView) ReadRewards(reply);
  // Without a "user" the characters come from the list, whatever isTrainingAuto says. With one, an
  // auto run gets rewards and the list, and any other run gets rewards and a single awakening.
  if (skipDropView || isTrainingAuto)
    SetTrainingAutoCharacterInfos(reply);
  else
    ReadAwakening(reply);
}

// Returns the character of a result that arrives late. Home has usually brought it already, but the player may have
// parted with it since.
static std::shared_ptr<MyMiniInfo> LateCharacter(const Json& awakened) {
  const int row = awakened.Int("row_id");
  const auto owned = Store().my_mini->GetCardInfo(row);
  // The owned character counts only if its row matches. Otherwise one is built from the reply just
  // for display and isn't added to my_mini.
  return owned->row_id == row ? owned : std::make_shared<MyMiniInfo>(awakened);
}

// Has to run before main_info takes over the reply, because its rank_exp is the starting point
// when the reply has no "before".
void FinalInfo::ReadRewards(const Json& reply) {
  last_exp = Store().main_info->rank_exp;
  if (reply.Has("before")) {
    last_exp = reply["before"].Int("rank_exp");
    for (const auto& [row, exp] : reply["before"]["card_exps"].Members())
      cardExpsBefore[Reply::ToId<int>(row)] = exp.Int();
  }
  // With a last_exp of 500 and a gain of 120, next_exp is 620.
  next_exp = last_exp + reply.Int("exp");
  en_count = reply.Int("en_count");
  scenario_card_exp = reply.Int("scenario_card_exp");
  partner_chara_exp = reply.Int("partner_chara_exp");
  normal_items = RewardsIn(reply, "normal_items");
  rare_items = RewardsIn(reply, "rare_items");
  bonus_items = RewardsIn(reply, "bonus_items");
  bonus_exp_rate = NonZeroIn(reply, "bonus_exp_rate");
}

void FinalInfo::ReadAwakening(const Json& reply) {
  const Json& awakened = reply["mission_character"];
  const bool isLate = reply.Bool("is_late", false);
  // Only a result that is on time adds the character to my_mini. A late one must not, since the
  // player may no longer own it.
  charaInfo = isLate ? LateCharacter(awakened) : Store().my_mini->AddMiniSingle(awakened);
  // For a late result this keeps the character as the reply has it, while charaInfo may be the
  // owned one, which may have changed since. Otherwise both share one object.
  asAwakened = isLate ? std::make_shared<MyMiniInfo>(awakened) : charaInfo;
  InitHighScoreInfo(reply);
  NoteUnseenMedals(*charaInfo);
  if (!isLate) Store().mini_zukan_info->AddInfo(charaInfo->card_id, reply["mission_character_highscore"]);
  // A reply without the flag counts as a new record.
  isUpdatePowerRank = reply.Bool("power_rank_new_record_flag", true);
  if (Util::IsDebug()) debug_kakusei_score = NonZeroIn(reply, "debug_kakusei_score");
  if (reply.Has("special_command_result")) specialCommandResult = SpecialCommandResult(reply["special_command_result"]);
  // Has to follow the line above, which fills the bonuses. Without a special command result the
  // list stays empty.
  partner_chara_exp_plus = specialCommandResult.invite_card_exp_bonuses;
}

// Leaves charaInfo as it is if the reply has no list.
void FinalInfo::SetTrainingAutoCharacterInfos(const Json& reply) {
  if (!reply.Has("mission_character_info")) return;
  for (const Json& entry : reply["mission_character_info"].Items()) {
    const auto character = std::make_shared<MyMiniInfo>(MyMiniInfo::FillDefaults(entry["mission_character_result"]));
    // The first character stands for the whole run: charaInfo, new_highscore and isUpdatePowerRank
    // come from it alone, and later entries only join the list.
    if (trainingAutoCharacterInfos.empty()) {
      charaInfo = character;
      InitHighScoreInfo(entry);
      isUpdatePowerRank = character->is_power_rank_new_record;
    }
    // Taken before the character is added, so the first gets 1, the second 2.
    const int index = int(trainingAutoCharacterInfos.size()) + 1;
    trainingAutoCharacterInfos.push_back({index, character, character->is_power_rank_new_record});
    // Skipped for a reply without "user", which only shows characters and leaves the store's
    // records alone.
    if (!skipDropView) Store().mini_zukan_info->AddInfo(character->card_id, entry["mission_character_highscore"]);
  }
}

// Only the presence of the key matters, so an index of 0 is a new high score, too.
void FinalInfo::InitHighScoreInfo(const Json& json) { new_highscore = json.Members().contains("new_highscore_idx"); }

MissionCharaId FinalInfo::mini_chara_card_id() const { return charaInfo->card_id; }
int FinalInfo::mini_chara_row_id() const { return charaInfo->row_id; }
const std::vector<int>& FinalInfo::commu_bonus() const { return charaInfo->commu_bonus; }
int FinalInfo::powerRankScore() const { return charaInfo->score; }
const std::vector<MedalId>& FinalInfo::medals() const { return charaInfo->acquired_medal_ids; }

void NoteUnseenMedals(const MyMiniInfo& character) {
  constexpr size_t MIN_MEDAL_COUNT = 1;
  // A character with one medal or none isn't noted; from two on, all its medals are.
  if (character.acquired_medal_ids.size() <= MIN_MEDAL_COUNT) return;
  MiniOpenMedalInfo& unseen = *Store().miniOpenMedalInfo;
  unseen.AddData(character.row_id, character.acquired_medal_ids);
  unseen.SaveData();
}

// Takes the spot from the store's user_training_data, so it must run while that still describes
// the finished run.
static void SendAttribution(const MyMiniInfo& character) {
  // The sum starts at 0, which is also the total of an empty list.
  const int total = std::reduce(character.commu_bonus.begin(), character.commu_bonus.end());
  Util::SendAttributionEvent(Util::AttributionEventName::ikusei,
                             {{"chara", Store().mission_character_table->GetInfo(character.card_id).name},
                              {"total_param", std::to_string(total)},
                              {"score", std::to_string(character.score)},
                              {"spot", Store().resin_table->GetInfo(Store().user_training_data->resin_id).name}});
}

static PartResultInfo::ResultInfo NextParts(const Json& reply) {
  PartResultInfo::ResultInfo next{.partid = Reply::ToList<IkuPartId>(reply["part_id_candidates"])};
  for (const Json& name : reply["part_name"].Items()) next.part_name.push_back(name.String());
  // Each name needs an id, while surplus ids are cut off below: three ids and two names leave two
  // pairs, but two ids and three names throw.
  if (next.partid.size() < next.part_name.size()) throw JsonError("\"part_id_candidates\" lacks a part");
  next.partid.resize(next.part_name.size());
  return next;
}

// Calls copies of the callbacks, because they may replace this report by the next one.
void PartResultInfo::SetEndPartData(const Json& reply) {
  // The presence of "part_no" means that the run goes on; without it the reply is the final
  // result.
  if (reply.Has("part_no")) {
    const ResultInfo next = NextParts(reply);
    UserTrainingData& training = *Store().user_training_data;
    // The store is updated before the callback, which can therefore already read the new parts
    // from it.
    training.part_id = next.partid;
    training.part_num = reply.Int("part_no");
    training.part_names = next.part_name;
    if (const auto callback = part_end_callback) callback(next);
    return;
  }
  // Must be built before UpdateParamData, or the fallback for last_exp would already contain the
  // experience of this run and next_exp would count it twice.
  const FinalInfo result(reply, false);
  Store().main_info->UpdateParamData(reply["user"]["params"]);
  Store().my_item->UpdateItemInfo(reply["user"]);
  // Sent before the callback, which may start something new and replace the data that the event
  // reads.
  SendAttribution(*result.charaInfo);
  if (const auto callback = final_callback) callback(result);
}

}  // namespace Manager::IkuseiData
