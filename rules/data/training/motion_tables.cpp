/*
 * Chooses how the trained character looks and sounds during a run, and which scene a rest shows.
 * The constructors group the rows by character, card or text id; only the rest scenes stay in one
 * flat list, because their draw filters by several fields at once. Poses for the choice of an
 * action are looked up, while poses for results and rest scenes are drawn at random among the rows
 * that match. A rest scene carries a TextId, under which the text table keeps its lines.
 */
#include "data/training/motion_tables.h"

#include "core/random.h"
#include "data/master/catalogue.h"
#include "data/training/random_manager.h"
#include "util/debug.h"

namespace Manager {

using Ikusei::CommuResultType;

static const SheetOf<&MasterTables::iku_chara_motion_table> idleSheet(55);
static const SheetOf<&MasterTables::iku_chara_motion_cutin_tabel> cutInSheet(59);
static const SheetOf<&MasterTables::iku_voice_ban_table> banSheet(76);
static const SheetOf<&MasterTables::iku_recovery_text_table> restTextSheet(220);
static const SheetOf<&MasterTables::iku_recovery_table> restSheet(221);

IkuCharaMotionTable::IkuCharaMotionTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    dict[row[0]].push_back({.stamina = row[1],
                            .condition = row[2],
                            .face = row[3],
                            .motion = row[4],
                            .tere = row[5],
                            .motion_type = row[6].Optional()});
}

IkuCharaMotionTable::Info IkuCharaMotionTable::GetInfo(CharaId id, int stamina, Ikusei::ConditionType condition,
                                                       int motionType) const {
  // The rows hold brackets, so the stamina is converted before it is compared: 29 falls into
  // bracket 1, 30 and 79 into 2, and 80 into 3. Condition and motion type must match exactly, and
  // the first such row wins.
  for (const Info& info : dict.Get(id))
    if (info.stamina == StaminaBracket(stamina) && info.condition == condition && info.motion_type == motionType)
      return info;
  return {};
}

// The sheet numbers the results from the best to the worst.
static CommuResultType ResultOf(int cutInType) {
  switch (cutInType) {
    case 1:
      return CommuResultType::GreatSuccess;
    case 2:
      return CommuResultType::Success;
    case 3:
      return CommuResultType::Failed;
    // A row with another number is still loaded, but as None, so that only a search for None can
    // find it.
    default:
      return CommuResultType::None;
  }
}

IkuCharaMotionCutinTable::IkuCharaMotionCutinTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    dict[row[0]].push_back({.chara_id = row[0],
                            .cutin_type = ResultOf(row[1]),
                            .face = row[2],
                            .motion = row[3],
                            .tere = row[4],
                            .motion_type = row[5].Optional()});
}

IkuCharaMotionCutinTable::Info IkuCharaMotionCutinTable::GetInfo(CharaId id, CommuResultType type,
                                                                 int motionType) const {
  // This has to be a copy: the next line erases the rows that don't match, and the table must keep
  // them for later calls.
  std::vector<Info> rows = dict.Get(id);
  std::erase_if(rows, [&](const Info& row) { return row.cutin_type != type || row.motion_type != motionType; });
  // All matching rows are equally likely, as there are no weights here. The upper bound of the
  // draw is exclusive, so the index stays within the rows; the check for an empty list must come
  // first. The draw doesn't go through RandomManager, so a RandomManager::Source has no influence
  // on it.
  return rows.empty() ? Info() : rows[size_t(Random::Shared().Int(0, int(rows.size())))];
}

IkuVoiceBanTable::IkuVoiceBanTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[0]].push_back({.card_id = row[0], .name = row[2], .alternative_voice = row[3]});
}

IkuRecoveryTable::IkuRecoveryTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    _list.push_back({.Id = row[0].Optional(),
                     .CharaId = row[1].Optional(),
                     .AdultFlag = row[2].As<std::string_view>() == "1",
                     .RecoveryAmount = row[3].Optional(),
                     .Type = row[4].Optional(),
                     .TextId = row[5].Optional(),
                     .EpisodeId = row[6].Optional(),
                     .LotteryRate = row[7].Optional(),
                     .ResinIdList = row[8]});
}

const IkuRecoveryTable::Info* IkuRecoveryTable::GetRandomInfo(CharaId charaId, RestResult restResult,
                                                              ResinId resinId) const {
  // Both lists grow together, so that an index drawn from the weights also fits the candidates.
  // The pointers lead into _list; the caller gets one of them, doesn't own it, and may use it only
  // as long as this table exists.
  std::vector<const Info*> candidates;
  std::vector<int> weights;
  for (const Info& info : _list) {
    if (info.CharaId != charaId || info.RecoveryAmount != restResult) continue;
    // A scene without a list of spots passes this check everywhere.
    if (!info.ResinIdList.empty() && std::ranges::count(info.ResinIdList, resinId) == 0) continue;
    candidates.push_back(&info);
    weights.push_back(info.LotteryRate);
  }
  // With weights of 10 and 30, rolls from 0 to 9 choose the first scene and rolls from 10 to 39
  // the second. Nothing is drawn if no scene matched or if all weights are 0; both cases end in
  // the error below.
  if (const auto index = RandomManager::Lottery(weights)) return candidates[*index];
  Debug::LogError("抽選に失敗しました");
  return nullptr;
}

IkuRecoveryTextTable::IkuRecoveryTextTable(const Sheet& sheet) {
  // Lines with the same text id form one scene. Tere is set only by the exact text "tere_on"; any
  // other content means no blush.
  for (const Row& row : sheet.Rows())
    dict[row[0].Optional()].push_back({.Id = row[0].Optional(),
                                       .No = row[1].Optional(),
                                       .Text = row[2],
                                       .VoiceName = row[3],
                                       .Face = row[4],
                                       .Motion = row[5],
                                       .Tere = row[6].As<std::string_view>() == "tere_on"});
}

}  // namespace Manager
