/*
 * Moves the five countries round a cycle of three lists: unknown, site found, partners there, and
 * back to unknown. A successful interaction may find a site through Discover; SetShownCountry
 * prepares the selection that ExecChousa turns into an investigation; NextTurn counts the
 * investigations down and lets Return hand out the rewards. The gauge is fed by dispatches,
 * successes and inspections, and decides the ranks of the characteristics drawn at dispatch. An
 * inspection sets isShisatsuchokugo, which fixes the episode probabilities until the next choice
 * of an action.
 */
#include "training/modes/investigation/chousa_data_manager.h"

#include <set>

#include "data/characters/character_info_table.h"
#include "data/mission/characteristic_table.h"
#include "data/training/part_result_info.h"
#include "training/rules/param_gains.h"
#include "training/rules/rules.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Investigation {

void ChousaDataManager::SetUpMode() {
  using enum KuniType;
  // With IsComeback set the list stays as it is. Refilling it would put countries that already
  // have a site or an investigation into two lists at once.
  if (!IsComeback) own->notDiscoverdContryList = {central, north, west, east, south};
}

void ChousaDataManager::Fields(SaveArchive& a) {
  ChousaDataStorage& run = *own;
  a(93, run.chousaGauge);
  a(94, run.notDiscoverdContryList);
  a(95, run.chousakouhoInfoList);
  a(96, run.chousachuuInfoList);
  a(97, run.shisatsuBonusParam);
  a(98, run.isShisatsuchokugo);
  a(99, run.isClearNew);
  a(100, run.chousaSuccessNum);
  a(101, run.shisatsuNum);
  // The calls above serve both reading and writing; the checks below concern only values that were
  // read.
  if (!a.IsReading()) return;

  // An odd gauge is corrected rather than rejected. The upper bound matters to ExecChousa: 300
  // gives level 4, the last that the table of ranks has.
  run.chousaGauge = std::clamp(run.chousaGauge, 0, maxGauge);
  // A multiset keeps duplicates, so a country that is in two lists makes the comparison fail, as
  // does a missing one. A plain set would hide the duplicate.
  std::multiset<int> countries;
  for (const KuniType kuni : run.notDiscoverdContryList) countries.insert(int(kuni));
  for (const auto& site : run.chousakouhoInfoList) countries.insert(int(site.kuni));
  for (const auto& investigation : run.chousachuuInfoList) countries.insert(int(investigation.kuni));
  if (countries != std::multiset{1, 2, 3, 4, 5}) throw BadSave("not five countries");
}

// ---- the countries

std::optional<ChousakouhoInfo> ChousaDataManager::FindSite(KuniType kuni) {
  const auto site = std::ranges::find(own->chousakouhoInfoList, kuni, &ChousakouhoInfo::kuni);
  // The result is a copy. Changing it doesn't alter the list, and it stays valid after the site is
  // erased, which ExecChousa needs.
  return site == own->chousakouhoInfoList.end() ? std::nullopt : std::optional(*site);
}

std::optional<ChousachuuInfo> ChousaDataManager::FindInvestigation(KuniType kuni) {
  const auto found = std::ranges::find(own->chousachuuInfoList, kuni, &ChousachuuInfo::kuni);
  return found == own->chousachuuInfoList.end() ? std::nullopt : std::optional(*found);
}

OrderedMap<KuniType, ChousaCountryInfo> ChousaDataManager::GetCountrySelectInfoDic() {
  using enum ChousaCountryType;
  OrderedMap<KuniType, ChousaCountryInfo> countries;
  for (const KuniType kuni : own->notDiscoverdContryList) countries.Add(kuni, {NoDiscoverd});
  // For a site the number is the length of the trip; for an investigation, in the next line, it is
  // the turns still to go.
  for (const auto& site : own->chousakouhoInfoList) countries.Add(site.kuni, {Chousakouho, site.turnNum, site.isNew});
  for (const auto& one : own->chousachuuInfoList) countries.Add(one.kuni, {Chousachuu, one.remainingTurnNum});
  // Reading the map has this side effect, so call it only to show the map. The marks themselves
  // stay until ClearNew, and the map can be reopened before the next action without losing them.
  own->isClearNew = true;
  return countries;
}

void ChousaDataManager::ClearNew() {
  // Tests and resets the flag in one step. If the map hasn't been shown, the marks survive the
  // action.
  if (!std::exchange(own->isClearNew, false)) return;
  for (auto& site : own->chousakouhoInfoList) site.isNew = false;
}

NoticeInfo ChousaDataManager::Discover() {
  auto& unknown = own->notDiscoverdContryList;
  // The test for an empty list comes first, because OneOf below needs something to choose from.
  if (unknown.empty() || !RandomManager::Judge(constant[getProbability])) return {};
  const KuniType kuni = RandomManager::OneOf(unknown);
  std::vector<int> weights;
  // The weights are consecutive constants from lotteryRate1 on, so the index that is drawn is the
  // kind of site. Kind 0 is the fallback if the lottery yields nothing.
  for (int kind = 0; kind < siteKinds; ++kind) weights.push_back(constant[lotteryRate1 + kind]);
  own->chousakouhoInfoList.push_back(SiteOf(kuni, int(RandomManager::Lottery(weights).value_or(0))));
  std::erase(unknown, kuni);
  // A look at the map before this discovery must not count for the new site, or the next action
  // would clear its mark unseen.
  own->isClearNew = false;
  return {NoticeType::SpecialCommand, ChosuaNoticeType::Discovery, kuni};
}

NoticeInfo ChousaDataManager::RaiseGauge(int amount) {
  const int before = ChousaGauge();
  own->chousaGauge = std::min(before + amount, maxGauge);
  // The notice carries the real change: 290 raised by 20 reports 290 and 300, and a full gauge
  // reports 300 twice.
  return {NoticeType::SpecialCommand, ChosuaNoticeType::ChousaGauge, before, ChousaGauge()};
}

// ---- sending partners

std::vector<PartnerType> ChousaDataManager::GetChousachuuPartner() {
  std::vector<PartnerType> away = GetPartnerTypeList();
  std::erase_if(away, [this](PartnerType partner) {
    return std::ranges::none_of(own->chousachuuInfoList,
                                [partner](const auto& one) { return Contains(one.joinPartner, partner); });
  });
  return away;
}

void ChousaDataManager::SetShownCountry(KuniType kuni) {
  std::vector<PartnerType> free = GetPartnerTypeList();
  std::erase_if(free, [away = GetChousachuuPartner()](PartnerType partner) { return Contains(away, partner); });
  // A new selection drops the earlier leader and members, and offers only partners who aren't
  // away.
  selection = ChousaSelection(kuni, free);
}

KuniType ChousaDataManager::HomeOf(CharaId chara) { return Store().chara_info_table->GetCharaInfo(chara).kuni; }

int ChousaDataManager::GetSuccessProb() {
  const auto site = FindSite(selection.selectCountry);
  const auto investigation = FindInvestigation(selection.selectCountry);
  // Works for a site before the dispatch and for a running investigation alike; a country with
  // neither counts no bonus parameters.
  const size_t bonusParams = site ? site->getParamList.size() : investigation ? investigation->getParamList.size() : 0;
  // For a running investigation the leader is taken to be the first in joinPartner, so that order
  // must be kept.
  const PartnerType leader = investigation ? investigation->joinPartner.front() : selection.selectLeader;
  std::optional<KuniType> leadersHome;
  std::vector<KuniType> othersHomes;
  for (const PartnerType partner : investigation ? investigation->joinPartner : selection.Members()) {
    const KuniType home = HomeOf(GetPartnerCharacterCharaId(partner));
    partner == leader ? leadersHome = home : othersHomes.emplace_back(home);
  }
  // The qualifier is needed: the bare name would find this member, which takes no arguments,
  // instead of the rule in the namespace.
  return Investigation::GetSuccessProb(constant, selection.selectCountry, bonusParams, leadersHome, othersHomes);
}

Notices ChousaDataManager::ExecChousa() {
  // Throws if the country has no site, so the selection must be for one. The leader must have been
  // chosen too; see CanChousa.
  const ChousakouhoInfo site = FindSite(selection.selectCountry).value();
  // The outcome is settled at dispatch and stored with the investigation; Return only reads it.
  const bool isSuccess = RandomManager::Judge(GetSuccessProb());
  // 0 to 99 is level 1, 100 to 199 level 2, 200 to 299 level 3, and 300 level 4. It is taken
  // before this dispatch raises the gauge, so going from 95 past 100 still draws at level 1.
  const int level = ChousaGauge() / 100 + 1;
  const CharacteristicId gift =
      isSuccess ? GetChousaSuccessCharacteristicId(selection.selectLeader, level) : CharacteristicId::none;
  const std::vector<PartnerType> members = selection.Members();
  // The number of turns is stored twice: one copy counts down, the other stays whole for the
  // reward.
  own->chousachuuInfoList.push_back(
      {site.kuni, isSuccess, site.turnNum, site.turnNum, site.getParamList, gift, members});
  std::erase_if(own->chousakouhoInfoList, [&](const auto& other) { return other.kuni == site.kuni; });
  for (const PartnerType partner : members) RemovePartnerJoin(partner);
  return {{NoticeType::SpecialCommand, ChosuaNoticeType::StartCutIn, IkuseiUtil::ConvertPartnerFlagFromList(members),
           site.turnNum},
          RaiseGauge(constant[getResearchDispatch] + constant[getResearchMember] * int(members.size()))};
}

// Draws from the characteristics that the leader's card can teach, of the ranks for this level of the gauge.
CharacteristicId ChousaDataManager::GetChousaSuccessCharacteristicId(PartnerType leader, int chousaLevel) {
  // A gauge of 250 means level 3 and thus rank 3 only. Levels outside 1 to 4 make at() throw.
  const std::vector<int> ranks = std::vector<std::vector<int>>{{1, 2}, {2}, {3}, {3, 4}}.at(size_t(chousaLevel) - 1);
  std::vector<CharacteristicId> gifts;
  for (const GivenCharacteristic& gift : partnerCharacterCharacteristicDic().Get(leader))
    if (Contains(ranks, Store().characteristic_table->GetInfo(gift.tokusei_id).rank)) gifts.push_back(gift.tokusei_id);
  // A leader with nothing of these ranks brings none, though the investigation still counts as a
  // success.
  return gifts.empty() ? CharacteristicId::none : RandomManager::OneOf(gifts);
}

// Partners who return at the next choice of an action already join the interactions of that turn.
bool ChousaDataManager::IsForceOutCommuSpecialCommandData(PartnerType partner) {
  return std::ranges::any_of(own->chousachuuInfoList, [partner](const auto& one) {
    // A trip of three turns keeps its partners out at 3 and 2, but not at 1, which the next
    // countdown takes to 0.
    return one.remainingTurnNum > 1 && Contains(one.joinPartner, partner);
  });
}

// ---- their return

Notices ChousaDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  own->shisatsuBonusParam = RandomManager::OneOf(std::vector(ParamTypeList.begin(), ParamTypeList.end()));
  // Ends the effect of the last inspection on the episode probabilities.
  own->isShisatsuchokugo = false;
  return NextTurn();
}

Notices ChousaDataManager::NextTurn() {
  Notices notices;
  for (ChousachuuInfo& investigation : own->chousachuuInfoList) {
    // The countdown comes before the test, so a trip of one turn is over at the first call after
    // the dispatch.
    if (--investigation.remainingTurnNum > 0) continue;
    // Separates one return from the next; the first needs no pause before it.
    if (!notices.empty()) Append(notices, {NoticeType::WaitTouch, NoticeType::ClearMessage});
    Append(notices, Return(investigation));
    own->notDiscoverdContryList.push_back(investigation.kuni);
  }
  // Erased only after the loop, because removing elements inside it would invalidate the
  // iteration.
  std::erase_if(own->chousachuuInfoList, [](const auto& investigation) { return investigation.remainingTurnNum <= 0; });
  return notices;
}

// Partners bring back parameters even after a failure.
Notices ChousaDataManager::Return(const ChousachuuInfo& investigation) {
  ParamGains gains(*this);
  // Two partners on a trip of three turns bring 3 * 2 = 6 times the constant for each listed
  // parameter.
  for (const ParamType type : investigation.getParamList)
    gains.Add(type, investigation.totalTurnNum * constant[partnerGetParam] * int(investigation.joinPartner.size()));
  const auto cutIn = investigation.isSuccess ? ChosuaNoticeType::SuccessCutIn : ChosuaNoticeType::FailedCutIn;
  Notices notices{
      {NoticeType::SpecialCommand, cutIn, IkuseiUtil::ConvertPartnerFlagFromList(investigation.joinPartner)},
      gains.Notice()};
  // A failure ends here: no characteristic, no rise of the gauge, and no count towards the
  // successes.
  if (!investigation.isSuccess) return notices;
  notices.push_back(AddCharacteristic(investigation.getCharacteristic, false));
  notices.push_back(RaiseGauge(constant[getResearchSuccess]));
  ++own->chousaSuccessNum;
  return notices;
}

// ---- inspecting

bool ChousaDataManager::ExistsCharaSubEpi() {
  return !GetSubEpi(GetCurrentTurnSerialNumber(), IkuEpiFrame::after, SubEpiType::Chara).empty();
}

Notices ChousaDataManager::ExecShisatsu() {
  AddActionNum(KeyActionType::Special);
  ClearNew();
  own->isShisatsuchokugo = true;
  ++own->shisatsuNum;
  const ParamType param = ShisatsuBonusParam();
  // The old value must be read before the parameter is raised, since the notice shows both.
  const int least = constant[getParamMin], before = GetCurrentParam(param);
  // The size of the roll counts both ends: for 5 to 8 it is 4.
  AddCurrentParam(param, least + RandomManager::RollDice(constant[getParamMax] - least + 1), ParamUpType::Special, true,
                  false);
  const NoticeInfo gauge = RaiseGauge(constant[getResearchShisatsu]);
  return {NoticeInfo(MainCharacterName + "が視察に出かけた"),
          NoticeType::WaitTouch,
          NoticeType::ClearMessage,
          {NoticeType::ParamAtSpecial, param, before, GetCurrentParam(param)},
          AddStamina(-ShisatsuCost()),
          gauge};
}

// After an inspection the character's own episode is certain and, below, one of a spot is ruled
// out.
int ChousaDataManager::CharaSubEpiProb() { return own->isShisatsuchokugo ? 100 : IkuseiDataManager::CharaSubEpiProb(); }

int ChousaDataManager::SpotSubEpiProb() { return own->isShisatsuchokugo ? 0 : IkuseiDataManager::SpotSubEpiProb(); }

void ChousaDataManager::ChangeEpisodeProbBySkill(int& charaProb, int& spotProb) {
  // Skills, and items below, must not move the fixed 100 and 0 after an inspection.
  if (!own->isShisatsuchokugo) IkuseiDataManager::ChangeEpisodeProbBySkill(charaProb, spotProb);
}

void ChousaDataManager::ChangeSubEpiProbByItem(int& charaProb, int& spotProb) {
  if (!own->isShisatsuchokugo) IkuseiDataManager::ChangeSubEpiProbByItem(charaProb, spotProb);
}

// ---- the common actions

Notices ChousaDataManager::ExecCommu(ParamType type) {
  // Done before the action itself, because a discovery resets isClearNew, and older sites would
  // then keep their marks.
  ClearNew();
  return IkuseiDataManager::ExecCommu(type);
}

Notices ChousaDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  // Added even when nothing is found; the notice is then an empty one.
  notices.push_back(Discover());
  return notices;
}

Notices ChousaDataManager::ExecRest() {
  ClearNew();
  return IkuseiDataManager::ExecRest();
}

Manager::IkuseiData::SpecialCommandInfo ChousaDataManager::GetSpecialCommandInfo() {
  return {.survey_success_count = own->chousaSuccessNum, .observe_count = own->shisatsuNum};
}

}  // namespace Ikusei::Investigation
