/*
 * Builds the sites that can be investigated, tracks who is chosen to go and works out the chance
 * of success. SiteOf turns a country and a kind into a site with its turns and parameters. A
 * ChousaSelection starts with the free partners unchosen, and each toggle keeps selectLeader in
 * step with isSelectDic. GetSuccessProb holds no state and only adds up constants.
 */
#include "training/modes/investigation/chousa_rules.h"

#include "training/saves/save_archive.h"

namespace Ikusei::Investigation {

void ChousakouhoInfo::Fields(SaveArchive& a) {
  a(0, kuni);
  a(1, turnNum);
  a(2, isNew);
  a(3, getParamList);
}

void ChousachuuInfo::Fields(SaveArchive& a) {
  a(0, kuni);
  a(1, isSuccess);
  a(2, remainingTurnNum);
  a(3, totalTurnNum);
  a(4, getParamList);
  a(5, getCharacteristic);
  a(6, joinPartner);
}

ChousakouhoInfo SiteOf(KuniType kuni, int kind) {
  // The digits name parameters. One row for each kind of site, with a column for central, north, east, west and south.
  constexpr std::string_view pool[siteKinds][5] = {
      {"1", "2", "3", "4", "5"}, {"24", "13", "25", "15", "34"}, {"135", "245", "134", "234", "125"},
      {"3", "5", "4", "2", "1"}, {"35", "45", "14", "23", "12"}, {"124", "123", "235", "145", "345"},
      {"5", "4", "1", "3", "2"}, {"13", "25", "34", "24", "15"}, {"245", "134", "125", "135", "234"},
  };
  // Three kinds in a row share a number of turns and have one, two and three parameters. Kind 4 in
  // the north takes 4 / 3 + 1 = 2 turns and reads "45", so parameters 4 and 5. The column is kuni
  // - 1, so kuni must be a country, not none.
  ChousakouhoInfo site{.kuni = kuni, .turnNum = kind / 3 + 1, .isNew = true};
  for (const char param : pool[kind][size_t(kuni) - 1]) site.getParamList.push_back(ParamType(param - '0'));
  return site;
}

ChousaSelection::ChousaSelection(KuniType country, const std::vector<PartnerType>& free) : selectCountry(country) {
  for (const PartnerType partner : free) isSelectDic.Add(partner, false);
}

void ChousaSelection::ChangePartnerSelected(PartnerType partner) {
  bool* isSelected = isSelectDic.Find(partner);
  if (!isSelected) return;
  *isSelected = !*isSelected;
  // Taking the leader back promotes nobody: if A leads and B is chosen too, removing A leaves B
  // chosen without a leader until a partner is next switched on.
  if (*isSelected && selectLeader == PartnerType::None)
    selectLeader = partner;
  else if (selectLeader == partner)
    selectLeader = PartnerType::None;
}

std::vector<PartnerType> ChousaSelection::Members() const {
  std::vector<PartnerType> members;
  if (selectLeader != PartnerType::None) members.push_back(selectLeader);
  for (const auto& [partner, isSelected] : isSelectDic)
    if (isSelected && partner != selectLeader) members.push_back(partner);
  return members;
}

int GetSuccessProb(const ModeConstants& constant, KuniType country, size_t bonusParams,
                   std::optional<KuniType> leadersHome, const std::vector<KuniType>& othersHomes) {
  int prob = constant[country == KuniType::south   ? successProbabilitySouth
                      : country == KuniType::north ? successProbabilityNorth
                                                   : successProbabilityMiddle];
  // No parameters, or more than two, add nothing.
  if (bonusParams == 1) prob += constant[successProbabilityOneParam];
  if (bonusParams == 2) prob += constant[successProbabilityTwoParams];
  if (leadersHome)
    prob += constant[leadersHome == country ? successProbabilityLeaderAtHome : successProbabilityLeaderAbroad];
  for (const KuniType home : othersHomes)
    prob += constant[home == country ? successProbabilityMemberAtHome : successProbabilityMemberAbroad];
  return std::min(prob, 100);
}

}  // namespace Ikusei::Investigation
