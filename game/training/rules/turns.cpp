// The turns and parts of a run, its spot, its drops, and the report at the end of a part.
#include "data/training/ikusei_select_info.h"
#include "data/training/part_result_info.h"
#include "data/training/resin_tables.h"
#include "resources/audio_manager.h"
#include "training/rules/rules.h"

namespace Ikusei {

using Manager::CommonBGM, Manager::KuniType, Manager::IkuseiData::PartResultInfo;

void IkuseiDataManager::DebugLog(std::string_view methodName) {
  Trace("★{} turn : {} part : {}", methodName, CurrentTurnNo(), CurrentPartNo());
}

// Skipping the current episode counts as auto here too, but only inside an episode. Outside one,
// the training's own auto setting decides alone.
bool IkuseiDataManager::IsTextAuto() {
  return settings.InEpisode ? settings.IsSkipCurrentEpisode() || settings.IsScenarioAuto() : settings.IsIkuseiAuto();
}

// A parameter marked as important in the settings wins. Without one, auto play raises whichever is
// lowest at the moment, so the choice can change from turn to turn.
ParamType IkuseiDataManager::AutoSelectParmaType() {
  const ParamType important = settings.ImportantParam();
  return important != ParamType::None ? important : GetLowestParamType();
}

// The limit itself already leads to a rest: with a limit of 30, a miss chance of 30 rests and 29
// doesn't. The compared value is the displayed chance.
bool IkuseiDataManager::RestsInAuto(ParamType commu) {
  return GetDisplayCommuMissProb(commu) >= settings.AutoRestProb();
}

// ---- notices

void IkuseiDataManager::SetRemainingNotice(const Notices& notices) {
  // Appends to the queue, so notices that still wait from earlier keep their place in front. Those
  // of type None are left out and never reach DequeueRemainigNotice.
  std::ranges::copy_if(notices, std::back_inserter(storage().remainingNoticeList),
                       [](const NoticeInfo& notice) { return notice.type != NoticeType::None; });
}

// Takes the oldest notice, and shortens the stored queue at once, so a save made afterwards no
// longer holds it. An empty queue gives a default notice.
NoticeInfo IkuseiDataManager::DequeueRemainigNotice() {
  Notices& queue = storage().remainingNoticeList;
  if (queue.empty()) return {};
  NoticeInfo first = std::move(queue.front());
  queue.erase(queue.begin());
  return first;
}

// Keeps the notices that a comeback must show again. The others will not be dequeued any more, so
// each goes through CountGain before it is erased; otherwise its gain would be missing from the
// count.
void IkuseiDataManager::DropMissedNotices() {
  std::erase_if(storage().remainingNoticeList, [this](const NoticeInfo& notice) {
    if (!notice.isNeededComeback) CountGain(notice);
    return !notice.isNeededComeback;
  });
}

// ---- turns and parts

int IkuseiDataManager::GetPartNumWithTurnSerialNumber(int turnSerialNumber) {
  // Rounds the quotient up by negating, rounding down and negating again. If a part had 10 turns,
  // turn 10 would give -floor(-1.0) = 1, and turn 11 would give -floor(-1.1) = 2. The cast to
  // float keeps the fraction.
  return -FloorToInt(float(-turnSerialNumber) / turnsPerPart);
}

// The number must be set before the serial number is taken, so that the list gets the new turn.
// GetPartResultInfo counts these entries, so a second call for the same turn would count it twice.
void IkuseiDataManager::SetTurnNo(int no) {
  storage().currentTurnNo = no;
  storage().elapsedTurnSerialNoList.push_back(GetCurrentTurnSerialNumber());
}

// The change lists are emptied but their keys stay, so that the next report holds the changes of
// one part. Take the old part's report before this call. The id and number of the part are set
// before SetTurnNo, which records a serial number for the new part. The turns themselves stay
// those of the old part until RebuildTurnData runs.
void IkuseiDataManager::StartNextPart(IkuPartId id) {
  for (auto& [param, sources] : storage().paramHistoryDic)
    for (auto& [source, changes] : sources) changes.clear();
  storage().currentPartID = id;
  ++storage().currentPartNo;
  SetTurnNo(1);
}

// Writes the number directly instead of through SetTurnNo, so no elapsed turn is recorded for the
// jump.
void IkuseiDataManager::SetDebugStartTurnNo() { storage().currentTurnNo = IkuseiDebug::Current().StartTurnNo; }
void IkuseiDataManager::SetDebugStartPartNo() { storage().currentPartNo = IkuseiDebug::Current().StartPartNo; }

// If there are two rows for a turn, the first one counts.
void IkuseiDataManager::RebuildTurnData() {
  // The rows are chosen by the current part's id, so that must be set first. Clearing keeps the
  // former part's turns from taking precedence over the new rows.
  turns.clear();
  Trace("CurrentPartID : {}", int(CurrentPartID()));
  for (const auto& row : Store().iku_turn_table->GetList(CurrentPartID()))
    turns.Add(row.turn_No, {int(row.id), row.turn_No, row.turn_bg, row.command, row.sub_command});
}

std::vector<CommandType> IkuseiDataManager::GetCurrentTurnSucCommands() {
  Trace("currentTurn : {}", CurrentTurnNo());
  return GetCurrentTurn().subTurnCommands;
}

std::vector<CommandType> IkuseiDataManager::GetOfferedCommands() {
  return InSubTurn() ? GetCurrentTurnSucCommands() : GetCurrentTurn().commands;
}

// Each name appears once, in the order in which the turns first use it. Turns without a background
// of their own add nothing.
std::vector<std::string> IkuseiDataManager::GetCurrentPartBGNameList() const {
  std::vector<std::string> names;
  for (const auto& [no, turn] : turns)
    if (!turn.bgName.empty() && !Contains(names, turn.bgName)) names.push_back(turn.bgName);
  return names;
}

// A turn with an empty name keeps the background of an earlier one. If turns 4 and 5 are empty and
// turn 3 names one, turn 5 gets that of turn 3. The result is empty if no turn back to the first
// has a name.
std::string IkuseiDataManager::GetLastBGName() {
  for (int no = CurrentTurnNo(); no >= 1; --no)
    if (const std::string& name = turns.Get(no).bgName; !name.empty()) return name;
  return "";
}

// Reads the table instead of the built turns, so it also works before RebuildTurnData has run for
// this part.
std::string IkuseiDataManager::GetCurrentPartFirstBGName() {
  for (const auto& row : Store().iku_turn_table->GetList(CurrentPartID()))
    if (row.turn_No == 1) return row.turn_bg;
  return "";
}

// ---- the spot

static const Manager::ResinTable::Info& SpotOf(IkuseiDataManager& run) {
  return Store().resin_table->GetInfo(run.GetResinId());
}

std::string IkuseiDataManager::GetResinName() { return SpotOf(*this).name; }
KuniType IkuseiDataManager::GetKuniType() { return SpotOf(*this).country; }
SpecialCommandId IkuseiDataManager::GetSpecialCommandId() { return SpotOf(*this).special_command_id; }

CommonBGM IkuseiDataManager::GetCountryBGMType() {
  switch (GetKuniType()) {
    case KuniType::none:
      // A spot without a country has no music of its own: a limited spot borrows that of the west,
      // others use the central one.
      return GetSpecialCommandId() == SpecialCommandId::LimitedSpot ? CommonBGM::west : CommonBGM::central;
    case KuniType::north:
      return CommonBGM::north;
    case KuniType::east:
      return CommonBGM::east;
    case KuniType::west:
      return CommonBGM::west;
    case KuniType::south:
      return CommonBGM::south;
    default:
      return CommonBGM::central;
  }
}

std::vector<std::string> IkuseiDataManager::GetTokusyuHintSlideNameList() {
  std::vector<std::string> names;
  // Slides are numbered from 1. Command 3 with two hints gives sphelp_3_1 and sphelp_3_2; a hint
  // count of 0 gives an empty list.
  for (int slide = 1; slide <= SpotOf(*this).special_command_hint; ++slide)
    names.push_back(fmt::format("sphelp_{}_{}", int(GetSpecialCommandId()), slide));
  return names;
}

bool IkuseiDataManager::IsResinHighScore() {
  const auto& spot = Store().ikusei_select_info->GetResinInfo(GetResinId());  // of a closed one no scores are known
  // The id check comes first, because all_of is true for an empty list and would make a spot
  // without known scores a record. For a known spot, an empty list does count as a record. A tie
  // with a listed score does not.
  return spot.id == GetResinId() &&
         std::ranges::all_of(spot.highscore_info,
                             [total = GetTotalScore()](const auto& best) { return best.score < total; });
}

bool IkuseiDataManager::IsFirstSpot() {
  return Store().ikusei_select_info->GetResinInfo(GetResinId()).highscore_info.empty();
}

// ---- drops

void IkuseiDataManager::ReloadDropProb() {
  // The two judges use these copies, so they must be reloaded whenever the run's spot changes.
  DropProbN = SpotOf(*this).prob_N();
  DropProbR = SpotOf(*this).prob_R();
}

bool IkuseiDataManager::JudgeDropR() { return RandomManager::Judge(DropProbR); }
bool IkuseiDataManager::JudgeDropN() { return RandomManager::Judge(DropProbN); }
// Counts what LotteryItemDrop has stored. StartNextPart doesn't clear that list, so the numbers go
// on across parts.
int IkuseiDataManager::DropNumN() { return int(std::ranges::count(State().dropItemList, DropItemType::Normal)); }
int IkuseiDataManager::DropNumR() { return int(std::ranges::count(State().dropItemList, DropItemType::Rare)); }

int IkuseiDataManager::GetAPISendDropNum(DropItemType type) {
  return type == DropItemType::Rare ? DropNumR() : type == DropItemType::Normal ? DropNumN() : 0;
}

// Gives at most one item. The normal one is judged only after the rare one has failed: with
// chances of 10% and 50%, a normal item comes in 0.9 × 0.5 = 45% of the calls. The item is stored
// before counting, so the returned number includes it.
ItemDrop IkuseiDataManager::LotteryItemDrop() {
  const bool isRare = JudgeDropR();
  if (!isRare && !JudgeDropN()) return {};
  const DropItemType type = isRare ? DropItemType::Rare : DropItemType::Normal;
  storage().dropItemList.push_back(type);
  return {type, isRare ? DropNumR() : DropNumN()};
}

// ---- the report

Manager::IkuseiData::SpecialCommandInfo IkuseiDataManager::GetSpecialCommandInfo() { return {}; }

// Mixes two spans: the turn count and the parameter changes cover the current part, while the drop
// counts cover the whole stored list. It only reads the run, and must be called before
// StartNextPart changes the part number and empties the changes.
PartResultInfo IkuseiDataManager::GetPartResultInfo() {
  const IkuseiDataStorage& run = State();
  const auto isOfThisPart = [&](int serial) { return GetPartNumWithTurnSerialNumber(serial) == run.currentPartNo; };
  PartResultInfo report{.resinId = run.resinId,
                        .partId = run.currentPartID,
                        .commu = run.currentParam.ToList(),
                        .stamina = Stamina(),
                        .condition = Condition(),
                        .partner_love = {run.partnerCharacterLoveValues.begin(), run.partnerCharacterLoveValues.end()},
                        .tokusei = run.possessCharacteristicList,
                        .normal_score = GetCurrentParamSum(),
                        .tokusei_score = run.characteristicScore,
                        .dropN = GetAPISendDropNum(DropItemType::Normal),
                        .dropR = GetAPISendDropNum(DropItemType::Rare),
                        .turn_count = int(std::ranges::count_if(run.elapsedTurnSerialNoList, isOfThisPart)),
                        .selection_info = run.selectionDic,
                        .action = run.actionNumDic,
                        .specialCommandInfo = GetSpecialCommandInfo(),
                        .debug_kakusei_character_id = IkuseiDebug::Current().DebugKakuseiCharacterIdValue,
                        .debug_ignore_default_tokusei_flag = IkuseiDebug::Current().IsCharacteristicDebug};
  // Both lists get one entry per parameter in the order of ParamTypeList, so equal positions
  // belong to the same parameter.
  for (const ParamType param : ParamTypeList) {
    const auto& history = run.paramHistoryDic.Get(param);
    report.commu_level.push_back(GetCommuLevel(param));
    report.data_record.push_back({.commu = history.Get(ParamUpType::Commu),
                                  .skill = history.Get(ParamUpType::Skill),
                                  .tokusei = history.Get(ParamUpType::Characteristic),
                                  .story = history.Get(ParamUpType::Episode),
                                  .special = history.Get(ParamUpType::Special)});
  }
  for (const auto& [partner, condition] : run.partnerCharacterConditionDic)
    report.support_conditions.push_back(condition);
  // An episode that occurred several times is listed once, since only the keys are used.
  for (const auto& [episode, count] : run.occurrenceEpiIdDic) report.read_epi.push_back(episode);
  return report;
}

}  // namespace Ikusei
