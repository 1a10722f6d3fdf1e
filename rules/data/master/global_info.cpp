/*
 * Fills the constants from a sheet in which the row number tells which constant it is, and looks
 * values up by rarity or rank. The constructor reads column 2 of fixed rows; SetHasChara can later
 * replace four of the limits. The lookups by rarity use the fields as they stand, so they depend
 * on a loaded sheet.
 */
#include "data/master/global_info.h"

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&MasterTables::global_info> globalSheet(0);

GlobalInfo::GlobalInfo(const Sheet& sheet) {
  // Returns the cell, not a number: the assignment converts it to int or float by the type of the
  // field. A missing cell, or one that isn't a number, throws BadCell there.
  const auto constant = [&](int row) { return sheet.At(row, 2); };
  Default_TP = constant(0);
  Default_MP = constant(1);
  MAX_TP = constant(2);
  MAX_MP = constant(3);
  recovery_time_tp = constant(4);
  recovery_time_mp = constant(5);
  // Rows are addressed by number, and 6 to 9 aren't read. A row inserted into the sheet would
  // shift the constants after it.
  default_miss_chara_val = constant(10);
  default_card_chara_val = constant(11);
  MAX_HasMissionChara = constant(12);
  MAX_HasCard = constant(13);
  MAX_miss_chara_ALL_val = constant(14);
  Keep_Present = constant(15);
  Max_UserRank = constant(16);
  Base_EXP_NCard = constant(17);
  Base_EXP_RCard = constant(18);
  Base_EXP_SRCard = constant(19);
  Base_EXP_SSRCard = constant(20);
  GrowthMoneyMag = constant(21);
  Base_Money_NCard = constant(22);
  Base_Money_RCard = constant(23);
  Base_Money_SRCard = constant(24);
  Base_Money_SSRCard = constant(25);
  GrowthCountryBonus = constant(26);
  ReleaseRate_HigherRarity = constant(27);
  ReleaseRate_SameRarity = constant(28);
  ReleaseRate_1LowerRarity = constant(29);
  ReleaseRate_2LowerRarity = constant(30);
  ReleaseRate_3LowerRarity = constant(31);
  MAX_followee = constant(34);
  MAX_follower = constant(35);
  MissionCharacter_ParamBorder_B = constant(36);
  MissionCharacter_ParamBorder_A = constant(37);
  MissionCharacter_ParamBorder_S = constant(38);
  MissionCharacter_ParamBorder_S_Plus = constant(39);
  MissionCharacter_ParamBorder_SS = constant(40);
  MissionCharacter_ParamBorder_SS_Plus = constant(41);
  MissionCharacter_ParamBorder_SSS = constant(42);
  NeedMana_Recovery_TP = constant(43);
  NeedMana_Recovery_MP = constant(44);
  AddGachaPoint_Followee = constant(45);
  AddGachaPoint_NonFollowee = constant(46);
  TeamRank_Border_Bronze = constant(50);
  TeamRank_Border_Bronze_Plus = constant(51);
  TeamRank_Border_Silver = constant(52);
  TeamRank_Border_Silver_Plus = constant(53);
  TeamRank_Border_Gold = constant(54);
  TeamRank_Border_Gold_Plus = constant(55);
  TeamRank_Border_Gold_Plus_Plus = constant(56);
  TeamRank_Border_Platinum = constant(57);
  Item_Synthesis_En_Count = constant(59);
  Item_Synthesis_Time = constant(60);
  // Older sheets end here: the defaults stay.
  Training_MAX_Parameter = constant(61).Or(Training_MAX_Parameter);
  // Without row 62 the cell has no text and the border stays INT32_MAX, which no int total can
  // exceed. Text that isn't a number still fails.
  TeamRank_Border_Platinum_Plus = constant(62).Or(TeamRank_Border_Platinum_Plus);
  TeamRank_Border_Platinum_Plus_Plus = constant(63).Or(TeamRank_Border_Platinum_Plus_Plus);
  MissionCharacter_ParamBorder_X = constant(64).Or(MissionCharacter_ParamBorder_X);
  MAX_MIssionCharacter_Growing_Item_Border = constant(65).Or(MAX_MIssionCharacter_Growing_Item_Border);
}

void GlobalInfo::SetHasChara(const Json& json) {
  // Each current limit is the fallback for its own key, so a reply with just max_has_card leaves
  // the other three alone.
  default_miss_chara_val = json.Int("def_has_mission_chara", default_miss_chara_val);
  default_card_chara_val = json.Int("def_has_card", default_card_chara_val);
  MAX_HasMissionChara = json.Int("max_has_mission_chara", MAX_HasMissionChara);
  MAX_HasCard = json.Int("max_has_card", MAX_HasCard);
}

std::string_view GlobalInfo::GetTeamRankText(MissionTeamRank rank) {
  // Must follow the order of MissionTeamRank's values, 0 to 10. A negative rank becomes a huge
  // size_t below and gets the same fallback as one above 10.
  constexpr std::string_view names[] = {"ビギナー",   "ブロンズ",   "ブロンズ＋",  "シルバー",
                                        "シルバー＋", "ゴールド",   "ゴールド＋",  "ゴールド＋＋",
                                        "プラチナ",   "プラチナ＋", "プラチナ＋＋"};
  const size_t index = size_t(rank);
  return index < std::size(names) ? names[index] : "ゴールド";
}

// The values must ascend from n to ssr, since the rarity minus 1 is the index. A rarity outside
// that range gets the value for n.
static int ByRarity(Rarity rarity, const std::array<int, 4>& fromNToSsr) {
  return rarity > Rarity::n && rarity <= Rarity::ssr ? fromNToSsr[size_t(rarity) - 1] : fromNToSsr[0];
}

int GlobalInfo::GetBaseExp(Rarity rarity) const {
  return ByRarity(rarity, {Base_EXP_NCard, Base_EXP_RCard, Base_EXP_SRCard, Base_EXP_SSRCard});
}

int GlobalInfo::GetBaseMoney(Rarity rarity) const {
  return ByRarity(rarity, {Base_Money_NCard, Base_Money_RCard, Base_Money_SRCard, Base_Money_SSRCard});
}

float GlobalInfo::GetReleaseRate(Rarity self_rarity, Rarity other_rarity) const {
  const int above = int(other_rarity) - int(self_rarity);
  if (above > 0) return ReleaseRate_HigherRarity;
  // The index is the number of steps by which the other rarity is lower: for two steps, above is
  // -2 and rates[2] is ReleaseRate_2LowerRarity. Higher rarities have returned already, so it
  // can't be negative; four or more steps lower give 0.
  const float rates[] = {ReleaseRate_SameRarity, ReleaseRate_1LowerRarity, ReleaseRate_2LowerRarity,
                         ReleaseRate_3LowerRarity};
  return above > -4 ? rates[-above] : 0;
}

}  // namespace Manager
