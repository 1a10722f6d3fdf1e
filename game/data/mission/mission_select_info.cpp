/*
 * Keeps the open stages, the current disaster and the list of rivals, and answers questions about
 * them. The stages come from the home reply and no method changes them afterwards, while later
 * replies can replace the disaster and the rivals. Stages are stored as ids with costs; their type
 * is looked up in the master table at each question. The chance stage is cached with an expiry
 * time, which decides whether a request goes out or the stored value is handed back.
 */
#include "data/mission/mission_select_info.h"

#include <numeric>

#include "data/data_manager.h"
#include "data/master/lookups.h"
#include "data/mission/mission_stage_tables.h"
#include "data/mission/my_mini_parties.h"
#include "data/player/rank_table.h"
#include "data/reply.h"
#include "net/api_manager.h"
#include "net/mission_api.h"

namespace Manager::HomeData {

using Rival = MissionSelectInfo::MissionRivalInfo;
using Stages = MissionSelectInfo::Stages;
using Stage = Stages::value_type;

// Starting the expiry at the current time makes the first GetRivalChanceStage ask the server,
// since its test is <=.
MissionSelectInfo::MissionSelectInfo(const Json& home_reply) : rival_chance_expire_date(ServerNow()) {
  for (const Json& stage : Reply::ItemsOf(home_reply, "mission_stages"))
    kunren_stage.emplace_back(MissionStageId(stage.Int("id")), stage.Int("mp_cost"));
  AddEventYakusai(home_reply, "disaster");
}

// ---- the disaster

std::string MissionSelectInfo::AddEventYakusai(const Json& reply, std::string_view key) {
  // Without the member, the disaster already stored stays as it is; StopYakusai is what removes
  // it.
  if (!reply.Has(key)) return "";
  yakusai = YakusaiInfo(reply[key]);
  return yakusai->token;
}

const YakusaiInfo& MissionSelectInfo::GetSingleYakusai() const { return OrEmpty(yakusai ? &*yakusai : nullptr); }

const YakusaiInfo* MissionSelectInfo::GetActiveTrainingAutoYakusai() const {
  // A disaster without disaster_current_index doesn't count as one from automatic training, even
  // while its time runs.
  return HaveYakusaiEventCurrentTime() && yakusai->disaster_current_index ? &*yakusai : nullptr;
}

std::vector<YakusaiInfo> MissionSelectInfo::GetYakusaiStages() const {
  if (HaveYakusai() && !HaveYakusaiEvent()) return {*yakusai};
  return {};
}

std::vector<YakusaiInfo> MissionSelectInfo::GetYakusaiEventStages() const {
  if (HaveYakusaiEvent()) return {*yakusai};
  return {};
}

std::string_view MissionSelectInfo::GetAppearYakusai(int id) const {
  if (!yakusai || yakusai->id != id) return "none";
  return yakusai->is_event ? "event" : "normal";
}

// ---- stages

static Stages OfType(const Stages& stages, MissionStageType type) {
  const MissionStageTableP& table = *Store().mission_stage_table;
  return RowsWhere(stages, [&](const Stage& stage) { return table.GetInfo(stage.first).type == type; });
}

int MissionSelectInfo::GetUseMpConst(MissionStageId stage) const {
  const Stage* open = FindRow(kunren_stage, &Stage::first, stage);
  return open ? open->second : 999999;
}

Stages MissionSelectInfo::GetMainStages() const { return OfType(kunren_stage, MissionStageType::main); }
Stages MissionSelectInfo::GetSpecialStages() const { return OfType(kunren_stage, MissionStageType::special); }

bool MissionSelectInfo::IsMainStage(MissionStageId stage) const {
  // FindRow searches a temporary list here, which lives until the end of this statement. That is
  // enough for a test against null, but the pointer must not be kept.
  return FindRow(GetMainStages(), &Stage::first, stage);
}
bool MissionSelectInfo::IsSpecialStage(MissionStageId stage) const {
  return FindRow(GetSpecialStages(), &Stage::first, stage);
}

void MissionSelectInfo::GetRivalChanceStage(StageAction callback) const {
  // Once the time is over, the callback moves into the request and isn't called here with the
  // outdated stage.
  if (rival_chance_expire_date <= ServerNow())
    return ApiManager::Instance()->Post(MissionStageChance(std::move(callback)));
  callback(rival_chance_stage);
}

void MissionSelectInfo::UpdateRivalStageChance(const Json& reply, const StageAction& callback) {
  rival_chance_stage = MissionStageId(reply.Int("chance_stage_id", 0));
  // The old date is the fallback for a reply without expires_at. If it has passed, the next
  // GetRivalChanceStage asks again.
  rival_chance_expire_date = Reply::DateOf(reply, "expires_at", rival_chance_expire_date);
  callback(rival_chance_stage);
}

// ---- rivals

// Returns the rival's party. Empty slots, and slots whose character is missing in the reply, are left out.
static std::vector<MyMiniInfo> PartyIn(const Json& rival) {
  std::vector<MyMiniInfo> characters, party;
  for (const Json& chara : rival["mission_characters"].Items()) characters.emplace_back(chara);
  // Walks the slots, not the characters, to keep the party's order. With slots 7, -1, 9 and
  // characters listed as 9, 7, the result is 7, 9.
  for (const int rowId : MyMiniParties::GetInfoByJson(rival["party"]).cards_row_ids)
    if (const auto found = std::ranges::find(characters, rowId, &MyMiniInfo::row_id); found != characters.end())
      party.push_back(*found);
  return party;
}

static std::array<int, 5> ParameterSums(const std::vector<MyMiniInfo>& party) {
  std::array<int, 5> sums{};
  for (const MyMiniInfo& chara : party)
    for (size_t i = 0; i < std::min(sums.size(), chara.commu_bonus.size()); ++i) sums[i] += chara.commu_bonus[i];
  return sums;
}

static Rival RivalIn(const Json& rival) {
  const Json& user = rival["user"];
  std::vector<MyMiniInfo> party = PartyIn(rival);
  // Must be taken before the party is moved away below. The index of the largest sum becomes the
  // chara_power, and the first one wins a tie: 300, 450, 450, 200, 100 gives 1, akarusa. An empty
  // party has five zeros and gives 0, tsuyosa.
  const std::array<int, 5> sums = ParameterSums(party);
  // The members of a braced list are set in order, so chara_id reads party[0] before the last
  // member moves the party out. party[0] is the first slot that PartyIn could fill, which is the
  // leader if that one was found.
  return {.rank = Store().rank_table->GetInfoByExp(user.Int("rank_exp")).rank,
          .rival_num = rival.Int("no"),
          .username = user.String("player_name"),
          .chara_id = party.empty() ? MissionCharaId::none : party[0].card_id,
          .chara_power = MissionRivalPower(std::ranges::max_element(sums) - sums.begin()),
          .shougou_id = ShougouId(user.Int("title_id")),
          .medal_id = MedalId(user.Int("medal_id", 0)),
          .mission_chara_rank = MissionCharaRank::SS,
          .mission_characters = std::move(party)};
}

void MissionSelectInfo::SetRivalInfo(const Json& reply) {
  // If the check fails, the earlier rivals stay.
  if (!DataManager::NullCheck(reply, "rival_list")) return;
  const auto& rivals = reply["rival_list"].Items();
  Debug::LogWarningFormat("Rival Setting{}", rivals.size());
  enemy.clear();
  for (const Json& rival : rivals) enemy.push_back(RivalIn(rival));
}

const Rival& MissionSelectInfo::GetSingleRival(int number) const { return FirstWith(enemy, &Rival::rival_num, number); }

int MissionSelectInfo::GetRivalPartyAllParam(int number) const {
  const std::array<int, 5> sums = ParameterSums(GetSingleRival(number).mission_characters);
  return std::reduce(sums.begin(), sums.end());
}

void MissionSelectInfo::GetSageRankingPlayerInfo(
    SageClass, const std::function<void(int, int, const std::vector<LeaguePlayerInfo>&)>& callback) {
  // Answers before the call returns, and accepts an empty callback.
  if (callback) callback(0, 0, {});
}

}  // namespace Manager::HomeData
