// The episodes of a run: the choice of episodes, the record of the one that is playing, and the effects of its script
// on the run.
#include "core/text.h"
#include "data/training/resin_tables.h"
#include "data/training/user_training_data.h"
#include "training/rules/rules.h"

namespace Ikusei {

static const EpisodeRow& RowOf(IkuEpiId id) { return Store().iku_epi_table->GetInfo(id); }
// Text that isn't a number counts as 0.
static int NumberIn(std::string_view text) { return Strings::ToInt(text).value_or(0); }

// ---- the choice of episodes

std::vector<EpisodeRow> IkuseiDataManager::SearchEpisode(const std::vector<EpisodeRow>& epiList, bool isMainEpi,
                                                         int turnSerialNo, IkuEpiFrame frame) {
  // Both turn limits are inclusive, and a key left at its zero or none value sets no restriction.
  // The play limit binds sub-episodes only: with a limit_num of 2, a row may play while its count
  // is 0 or 1.
  const auto mayPlay = [&](const EpisodeRow& row) {
    if (turnSerialNo < row.open_turn || turnSerialNo > row.close_turn) return false;
    if (row.frame != IkuEpiFrame::all && row.frame != frame) return false;
    if (row.key_partID != IkuPartId{} && row.key_partID != CurrentPartID()) return false;
    if (row.key_resin != ResinId::none && row.key_resin != GetResinId()) return false;
    if (row.key_groupID != IkuKeyGroupId{} && !CheckKey(row.key_groupID)) return false;
    const int* count = State().occurrenceEpiIdDic.Find(row.id);
    return isMainEpi || !count || *count < row.limit_num;
  };
  std::vector<EpisodeRow> rows;
  std::ranges::copy_if(epiList, std::back_inserter(rows), mayPlay);
  return rows;
}

std::vector<EpisodeRow> IkuseiDataManager::GetSubEpi(int turnSerialNo, IkuEpiFrame frame, SubEpiType type) {
  return SearchEpisode(type == SubEpiType::Chara ? scenarioSubEpi : resinSubEpi, false, turnSerialNo, frame);
}

bool IkuseiDataManager::IsSubEpi(IkuEpiId id) const {
  return std::ranges::count(resinSubEpi, id, &EpisodeRow::id) +
             std::ranges::count(scenarioSubEpi, id, &EpisodeRow::id) >
         0;
}

// Character and spot are drawn independently, and a double hit is settled by a die with two sides.
// With chances of 30 and 20 percent and an even die, no episode comes in 56 percent of cases, a
// character episode in 27 and a spot episode in 17.
IkuEpiId IkuseiDataManager::LotterySubEpi(int turnSerialNo, IkuEpiFrame frame, bool isEpisodePlayCountDebug) {
  int charaProb = CharaSubEpiProb(), spotProb = SpotSubEpiProb();
  ChangeEpisodeProbBySkill(charaProb, spotProb);
  ChangeSubEpiProbByItem(charaProb, spotProb);
  // The draws are on the left of ||, so they are made even when the debug switch forces both hits.
  const bool charaHit = RandomManager::Judge(charaProb) || isEpisodePlayCountDebug;
  const bool spotHit = RandomManager::Judge(spotProb) || isEpisodePlayCountDebug;
  if (!charaHit && !spotHit) return {};
  const bool isOfSpot = charaHit && spotHit ? RandomManager::RollDice(2) == 1 : spotHit;

  // Only the kind that was drawn is searched; if it has no candidate, the other kind doesn't step
  // in.
  const auto candidates = GetSubEpi(turnSerialNo, frame, isOfSpot ? SubEpiType::Spot : SubEpiType::Chara);
  std::vector<int> weights;
  for (const EpisodeRow& row : candidates) {
    int& weight = weights.emplace_back(row.lottery_rate);
    // Skills add to the weight of one episode by its id. With two candidates of rate 10, a value2
    // of 5 makes the weights 15 and 10, so the chance rises from 50 to 60 percent.
    VisitSkillEffects(IkuEffectType::EpisodeWeight, [&](const SkillEffect& effect, PartnerType) {
      if (effect.value1 != int(row.id)) return false;
      weight += effect.value2;
      return true;
    });
  }
  // Without a winning index the id is blank, which DrawEpisodes takes as no episode.
  const auto index = RandomManager::Lottery(weights);
  return index ? candidates[*index].id : IkuEpiId{};
}

// Returns all main episodes that are due or, if there are none, at most one sub-episode.
std::vector<IkuEpiId> IkuseiDataManager::DrawEpisodes(IkuEpiFrame frame) {
  const int serial = GetCurrentTurnSerialNumber();
  std::vector<IkuEpiId> ids;
  const auto hit = [&](IkuEpiId id, std::string_view kind) {
    Trace("hit {} epi : {}", kind, int(id));
    ids.push_back(id);
  };
  for (const EpisodeRow& row : SearchEpisode(scenarioMainEpi, true, serial, frame)) hit(row.id, "scenario main");
  // Main episodes of the spot also need the match of character and country, and come after those
  // of the scenario.
  if (isMatchCharacterAndSpotCountry)
    for (const EpisodeRow& row : SearchEpisode(resinMainEpi, true, serial, frame)) hit(row.id, "resin main");
  if (!ids.empty()) return ids;

  const bool isGarden = Store().resin_table->GetInfo(GetResinId()).type == Manager::ResinType::magical_house_garden;
  // In the garden, sub-episodes start on the turn after Turn_ControlSubEpisode; main episodes were
  // handled above and aren't held back.
  if (isGarden && serial <= constants.Turn_ControlSubEpisode) return ids;
  const IkuEpiId drawn = LotterySubEpi(serial, frame, IkuseiDebug::Current().IsEpisodePlayCountDebug);
  if (drawn != IkuEpiId{}) hit(drawn, "sub");
  return ids;
}

// The episodes that the developers' switches force, instead of a draw.
std::optional<std::vector<IkuEpiId>> IkuseiDataManager::DebugEpisodes() {
  // An empty list and no value differ: the first forces a frame without episodes, the second lets
  // GetCurrentFrameEpisode draw as usual.
  const IkuseiDebug& debug = IkuseiDebug::Current();
  if (debug.IsEpisodePlayCountDebug && debug.DebugEpisodePlayCountValue) {
    int total = 0;
    // Rest episodes are left out, so they don't use up the forced number of plays.
    for (const auto& [id, count] : State().occurrenceEpiIdDic) total += RowOf(id).type == EpisodeType::Rest ? 0 : count;
    if (total >= *debug.DebugEpisodePlayCountValue) return std::vector<IkuEpiId>();
  }
  // The assignment also elects the episode, so ClearCurrentEpisodeData can remove it when it ends.
  // Its occurrence is not counted.
  if (debug.EpisodeId != IkuEpiId{}) return storage().electionEpisode = {debug.EpisodeId};
  if (debug.SkipEpisode) return std::vector<IkuEpiId>();
  return {};
}

std::vector<IkuEpiId> IkuseiDataManager::GetCurrentFrameEpisode(IkuEpiFrame frame) {
  if (const auto forced = DebugEpisodes()) return *forced;
  const std::vector<IkuEpiId> ids = DrawEpisodes(frame);
  // Counted when elected, not when finished: from here on the episode satisfies epi_read keys and
  // uses up one of its limited plays.
  for (const IkuEpiId id : ids) ++storage().occurrenceEpiIdDic[id];
  SetElectionEpisode(ids);
  return ids;
}

// Does the same bookkeeping as a drawn episode, but skips the search, so the conditions of its row
// aren't tested.
void IkuseiDataManager::RestEpisodeOccurrenceAction(IkuEpiId epiId) {
  ++storage().occurrenceEpiIdDic[epiId];
  Trace("hit scenario rest epi : {}", int(epiId));
  SetElectionEpisode({epiId});
}

// ---- scripts and titles

std::string IkuseiDataManager::GetEpisodeFileName(IkuEpiId id) {
  using namespace IkuseiUtil;
  const int chara = int(MainCharacterCharaId);
  // The two special episodes have scripts per character, so their names carry the character's id
  // instead of the episode's. Only the first has a variant for an adult character.
  if (id == GetIkuKegadeyasumiEpisodeId())
    return fmt::format("{}{}{}{}", KegadeyasumiEpisodeFilePrefix, chara, GetMainCharacterIsAdult() ? "_1" : "",
                       EpisodeFileSuffix);
  if (id == GetIkuRecoveryEpisodeId())
    return fmt::format("{}{}{}", RecoveryEpisodeFilePrefix, chara, EpisodeFileSuffix);
  return fmt::format("{}{}{}", EpisodeFilePrefix, int(id), EpisodeFileSuffix);
}

std::vector<std::string> IkuseiDataManager::GetAllEpisodeFileName() {
  std::vector<std::string> names;
  // Takes the rows unfiltered, whatever their turns and keys. The two special episodes are added
  // by id, and their names follow the current main character.
  for (const auto* rows : {&resinMainEpi, &resinSubEpi, &scenarioMainEpi, &scenarioSubEpi})
    for (const EpisodeRow& row : *rows) names.push_back(GetEpisodeFileName(row.id));
  for (const IkuEpiId id : {GetIkuKegadeyasumiEpisodeId(), GetIkuRecoveryEpisodeId()})
    names.push_back(GetEpisodeFileName(id));
  return names;
}

bool IkuseiDataManager::IsShowEpisodeTitleCutIn(IkuEpiId id) {
  return id != GetIkuKegadeyasumiEpisodeId() && id != GetIkuRecoveryEpisodeId();
}

IkuseiDataManager::EpisodeTitle IkuseiDataManager::GetEpisodeInfo(IkuEpiId id) {
  const EpisodeType type = RowOf(id).type;
  EpisodeTitle info{
      .type = type, .typeText = std::string(IkuseiUtil::GetEpisodeTypeText(type)), .title = RowOf(id).title};
  // The type decides whose name goes with the title; a type not tested here leaves the name empty.
  if (type == EpisodeType::CharaMain || type == EpisodeType::CharaSub) info.name = MainCharacterName;
  if (type == EpisodeType::SpotMain || type == EpisodeType::SpotSub) info.name = GetResinName();
  if (type == EpisodeType::Card) info.name = GetMainCardName();
  return info;
}

// ---- the one that is playing

void IkuseiDataManager::SetCurrentEpisodeId(IkuEpiId id) {
  storage().currentEpisodeId = id;
  settings.currentEpisodeType = RowOf(id).type;
  // Read at the start, so it tells whether the episode had been read before this play.
  // ClearCurrentEpisodeData leaves this and the type alone; ClearCurrentEpisodeState resets them.
  settings.hasReadCurrentEpi = Store().user_training_data->HasReadEpi(id);
  Trace("currentEpisodeType {}", NameOf(settings.currentEpisodeType));
  Trace("hasReadCurrentEpi {}", settings.hasReadCurrentEpi ? "True" : "False");
}

int IkuseiDataManager::GetCurrentEpisodeLastCommandId() {
  const std::vector<int>& ids = State().currentEpisodeCommandIdList;
  return ids.empty() ? -1 : ids.back();
}

void IkuseiDataManager::AddEpisodeSelection(int selectionId, int selectionNo) {
  Trace("add episode selection id : {} no {} epiId : {}", selectionId, selectionNo, int(CurrentEpisodeId()));
  // The answer is kept twice. selectionDic outlives the episode and serves later selection keys,
  // while currentEpisodeSelectList serves the branches of this script and is cleared at its end.
  // SetCurrentEpisodeId must have run, as the current id is the key.
  storage().selectionDic[CurrentEpisodeId()].emplace_back(selectionId, selectionNo);
  storage().currentEpisodeSelectList.emplace_back(selectionId, selectionNo);
}

void IkuseiDataManager::AddCurrentEpisodeSelectionTextList(std::string selectedText) {
  storage().currentEpisodeSelectedTextList.push_back(std::move(selectedText));
}

void IkuseiDataManager::AddCurrentEpisodeIkuGetNoticeList(NoticeInfo notice) {
  // The notice is a parameter by value, so the flag changes on the recorded copy and not on the
  // one that Gain returns.
  notice.isNeededComeback = false;
  storage().currentEpisodeIkuGetNoticeList.push_back(std::move(notice));
}

NoticeInfo IkuseiDataManager::LotteryEpisodeGetCold(IkuEpiId id) {
  // The draw comes first and is made even if the condition can't change; in that case the result
  // is a blank notice.
  if (!RandomManager::Judge(RowOf(id).get_cold) || !CanChangeIkuGetCondition()) return {};
  Trace("episode get cold");
  return ChangeCondition(ConditionType::Cold);
}

void IkuseiDataManager::ClearCurrentEpisodeData(IkuEpiId id) {
  IkuseiDataStorage& run = storage();
  run.currentEpisodeId = {};
  run.currentEpisodeSelectList.clear();
  run.currentEpisodeCommandIdList.clear();
  run.currentEpisodeSelectedTextList.clear();
  run.currentEpisodeIkuGetNoticeList.clear();
  // Removes one entry, so the other episodes elected for the frame remain to be played. An id that
  // isn't elected is ignored.
  if (const auto elected = std::ranges::find(run.electionEpisode, id); elected != run.electionEpisode.end())
    run.electionEpisode.erase(elected);
}

void IkuseiDataManager::ClearCurrentEpisodeState() {
  settings.hasReadCurrentEpi = false;
  settings.currentEpisodeType = {};
}

// ---- its commands

std::optional<int> IkuseiDataManager::GetSelectedBranch(std::string_view selectionId) {
  const std::optional<int> wanted = Strings::ToInt(selectionId);
  std::optional<int> branch;
  // The loop runs to the end, so the latest answer wins if a question was asked twice. Answers
  // count from 1 and branches from 0: answer 2 gives branch 1. An id that isn't a number matches
  // nothing.
  for (const auto& [id, chosen] : State().currentEpisodeSelectList)
    if (id == wanted && chosen > 0) branch = chosen - 1;
  return branch;
}

bool IkuseiDataManager::CheckEpisodeStatus(std::string_view paramType, std::string_view paramCode,
                                           std::string_view minVal, std::string_view maxVal) {
  // The script's texts become numbers, with 0 for one that can't be read. A type that IsMatch
  // doesn't handle makes the condition fail.
  return IsMatch(IkuKeyParamType(NumberIn(paramType)), NumberIn(paramCode), NumberIn(minVal), NumberIn(maxVal));
}

static ConditionType ConditionOf(int code) {
  // An invalid code doesn't stop the script: it is reported and Normal is used.
  if (IkuseiUtil::CheckConditionParamCode(code)) return ConditionType(code);
  IkuseiUtil::DisplayLogIfDebugOrEditor(
      fmt::format(
          "エラー IkuGetコマンド\n体調の指定パラメータが不正です。\n強制的に1に変更します。\n不正パラメータ : {}",
          code),
      5);
  return ConditionType::Normal;
}

// Scripts may still contain "気分", which runs no longer use.
NoticeInfo IkuseiDataManager::AddEpisodeIkuGet(std::string_view paramType, std::string_view paramCode,
                                               std::string_view value) {
  // The kinds are stamina, characteristic, basic parameter and condition, in the order tested;
  // another kind changes nothing and gives a blank notice.
  const int code = NumberIn(paramCode), amount = NumberIn(value);
  Trace("paramType : {} paramCode : {} paramValue : {}", paramType, code, amount);
  if (paramType == "スタミナ") return AddStamina(amount);
  if (paramType == "特性") return AddCharacteristic(CharacteristicId(code), false);
  if (paramType == "基礎パラ") {
    const int before = GetCurrentParam(ParamType(code));
    AddCurrentParamByIndex(code, amount, ParamUpType::Episode, true, false);
    // The new value is read back instead of computed as before + amount, so the notice shows what
    // the run really holds.
    return {NoticeType::ParamAtEpisode, code, before, GetCurrentParam(ParamType(code))};
  }
  if (paramType != "体調") return {};
  // Runs before the check below, so a wrong code is reported even when the condition can't change.
  const ConditionType condition = ConditionOf(code);
  if (!CanChangeIkuGetCondition()) return {};
  Trace("episode get condition : {}", int(condition));
  return ChangeCondition(condition);
}

}  // namespace Ikusei
