/*
 * Draws the random part of a battle and keeps it on the device together with the progress, as two
 * JSON texts under separate keys. Reading is lenient about absent fields, which get defaults;
 * afterwards both records are checked against the tables in use, so that the rest of the battle
 * can use their ids and indexes as they are. LoadSaves gives either a usable pair of records or
 * nothing.
 */
#include "events/duo_battle/duo_battle_saves.h"

#include "core/json.h"
#include "core/random.h"
#include "data/master/lookups.h"
#include "events/duo_battle/duo_battle_event_info.h"
#include "util/debug.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace Util::PPKeys;

namespace DuoBattle {

// Ids must run from 1 without gaps, in the order of the table, because lookups use id - 1 as the
// index. The table is static, so the returned span stays valid.
std::span<const DuoBattleDisasterInfo> AllDisasters() {
  static constexpr DuoBattleDisasterInfo disasters[] = {
      {1, "カカシの厄災", 4},    {2, "きのこの厄災", 27}, {3, "キャンドルの厄災", 5}, {4, "サーカスの厄災", 1},
      {5, "ブローチの厄災", 65}, {6, "マグマの厄災", 44}, {7, "仮面の厄災", 45},      {8, "花束の厄災", 36},
      {9, "球体の厄災", 2},      {10, "靴の厄災", 29},    {11, "甲冑の厄災", 37},     {12, "歯車の厄災", 6},
      {13, "大樹の厄災", 9},     {14, "彫刻の厄災", 12},  {15, "望遠鏡の厄災", 61},   {16, "霧の厄災", 3},
      {17, "ドレスの厄災", 59},
  };
  return disasters;
}

// Stage 1 reads the first id, and an id of 4 leads to index 3, サーカスの厄災. Only the stage is checked
// by at(); the id must already be in range.
const DuoBattleDisasterInfo& DuoBattleLottery::DisasterOf(int stage) const {
  return AllDisasters()[size_t(disasterIds.at(size_t(stage - 1)) - 1)];
}

// The saved number is an index from 0 into the bars of this very stage, so it means nothing for
// another stage.
const BarLayout& DuoBattleLottery::BarOf(int stage) const {
  return BarsOf(stage)[size_t(gaugeTypeIndexList.at(size_t(stage - 1)))];
}

DuoBattleLottery DrawBattle(int dialogueSetId) {
  DuoBattleLottery lottery{.dialogueSetId = dialogueSetId};
  // The number is used directly as an index, so this relies on Int leaving out its upper bound.
  const auto draw = [](size_t count) { return Random::Shared().Int(0, int(count)); };
  std::vector<int> left =
      ColumnOf(std::vector(AllDisasters().begin(), AllDisasters().end()), &DuoBattleDisasterInfo::Id);
  for (int stage = 1; stage <= stageCount; ++stage) {
    const auto disaster = left.begin() + draw(left.size());
    lottery.disasterIds.push_back(*disaster);
    // Removing the drawn id keeps the disasters of one battle different from each other.
    left.erase(disaster);
    lottery.gaugeTypeIndexList.push_back(draw(BarsOf(stage).size()));
  }
  return lottery;
}

// ---- reading the saved texts

static std::vector<int> IntsOf(const Json& record, std::string_view name) {
  std::vector<int> values;
  if (record.Has(name))
    for (const Json& value : record[name].Items()) values.push_back(value.Int());
  return values;
}

static DuoBattleLottery ReadLottery(const Json& record) {
  return {.disasterIds = IntsOf(record, "disasterIds"),
          .gaugeTypeIndexList = IntsOf(record, "gaugeTypeIndexList"),
          .dialogueSetId = record.Int("dialogueSetId", 1)};
}

static DuoBattleResultInfo ReadResult(const Json& record) {
  DuoBattleResultInfo result;
  if (!record.Has("duoBattleResultInfo")) return result;
  const Json& info = record["duoBattleResultInfo"];
  // The cast accepts any number; IsPlayable checks the range later.
  for (const int one : IntsOf(info, "StageResults")) result.StageResults.push_back(MiniGameResult(one));
  result.IsCalledAPI = info.Bool("IsCalledAPI", false);
  result.CostRateId = info.Int("CostRateId", -1);
  result.BeforeUserExp = info.Int("BeforeUserExp", 0);
  result.BeforeUserPoint = info.Int("BeforeUserPoint", 0);
  result.AfterUserPoint = info.Int("AfterUserPoint", 0);
  return result;
}

// Throws an exception if there is no setting with this key, or no JSON in it.
static Json Parsed(std::string_view key) {
  auto json = Json::Parse(Util::LoadString(key));
  // The exception carries the key, so the warning in LoadSaves tells which save was unreadable.
  if (!json || json->IsNull()) throw JsonError(std::string(key));
  return *json;
}

// The names must match those in ReadLottery, which would silently use defaults for a renamed
// field.
void Save(const DuoBattleLottery& lottery) {
  Util::SaveString(DuoBattleLotterySaveData, Json::Object({{"disasterIds", lottery.disasterIds},
                                                           {"gaugeTypeIndexList", lottery.gaugeTypeIndexList},
                                                           {"dialogueSetId", lottery.dialogueSetId}})
                                                 .Write());
  Util::Save();
}

void Save(const DuoBattleResultInfo& result) {
  const Json info = Json::Object({{"IsCalledAPI", result.IsCalledAPI},
                                  {"StageResults", result.StageResults},
                                  {"CostRateId", result.CostRateId},
                                  {"BeforeUserExp", result.BeforeUserExp},
                                  {"BeforeUserPoint", result.BeforeUserPoint},
                                  {"AfterUserPoint", result.AfterUserPoint}});
  Util::SaveString(DuoBattleSaveData, Json::Object({{"duoBattleResultInfo", info}}).Write());
  Util::Save();
}

// ---- checking whether a saved battle can continue

static bool IsPlayable(const DuoBattleLottery& lottery) {
  if (lottery.disasterIds.size() != stageCount || lottery.gaugeTypeIndexList.size() != stageCount) return false;
  for (int stage = 1; stage <= stageCount; ++stage) {
    // An id of 0 becomes -1 and, as size_t, a huge number, so the one comparison below rejects ids
    // that are too small as well as too large.
    const size_t disaster = size_t(lottery.disasterIds[size_t(stage - 1)] - 1);
    const size_t bar = size_t(lottery.gaugeTypeIndexList[size_t(stage - 1)]);
    if (disaster >= AllDisasters().size() || bar >= BarsOf(stage).size()) return false;
  }
  return true;
}

// Fewer results than stages are fine: the battle was interrupted. The rate is looked up only for a
// paid battle, since -1 stands for none.
static bool IsPlayable(const DuoBattleResultInfo& result) {
  const auto isResult = [](MiniGameResult one) {
    return one >= MiniGameResult::Failure && one <= MiniGameResult::GreatSuccess;
  };
  const auto& rates = DuoBattleEventInfo::GetCostRateTable().GetInfos();
  return result.StageResults.size() <= stageCount && std::ranges::all_of(result.StageResults, isResult) &&
         (!result.IsPaid() || FindRow(rates, &DevereruCostRateTableInfo::id, result.CostRateId));
}

// Absent keys are no failure: a first visit gets an unpaid result and no lottery. Only unreadable
// or unplayable records give an empty optional.
std::optional<DuoBattleSaves> LoadSaves() {
  try {
    DuoBattleSaves saves;
    if (Util::HasKey(DuoBattleSaveData)) saves.result = ReadResult(Parsed(DuoBattleSaveData));
    if (Util::HasKey(DuoBattleLotterySaveData)) saves.lottery = ReadLottery(Parsed(DuoBattleLotterySaveData));
    if (IsPlayable(saves.result) && (!saves.lottery || IsPlayable(*saves.lottery))) return saves;
  } catch (const JsonError& error) {
    Debug::LogWarningFormat("a duo battle's save can't be read: {}", error.what());
  }
  return {};
}

}  // namespace DuoBattle
