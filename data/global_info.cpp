/*
 * Copies constants from sheet 0 into fields and works out ranks, base values and rates from them.
 * The constructor walks three lists that pair a row with a field; SetHasChara later replaces four
 * of the limits with those of a reply. The rank methods search the borders from the top down. They
 * read third_anniv_gacha_release_flag from DataManager at each call, so the same number may give
 * another rank once the flag changes.
 */
#include "data/global_info.h"

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&DataManager::global_info> sheet(0);

// Ties a row of the sheet to the field that it fills.
template <class T>
struct Constant {
  int row;
  T GlobalInfo::* field;
};

// The row number alone decides what a field gets, so a row inserted in the sheet would shift all
// those after it. Numbers left out here are in the lists below or aren't read.
constexpr Constant<int> integers[] = {
    {0, &GlobalInfo::Default_TP},
    {1, &GlobalInfo::Default_MP},
    {2, &GlobalInfo::MAX_TP},
    {3, &GlobalInfo::MAX_MP},
    {4, &GlobalInfo::recovery_time_tp},
    {5, &GlobalInfo::recovery_time_mp},
    {10, &GlobalInfo::default_miss_chara_val},
    {11, &GlobalInfo::default_card_chara_val},
    {12, &GlobalInfo::MAX_HasMissionChara},
    {13, &GlobalInfo::MAX_HasCard},
    {14, &GlobalInfo::MAX_miss_chara_ALL_val},
    {15, &GlobalInfo::Keep_Present},
    {16, &GlobalInfo::Max_UserRank},
    {17, &GlobalInfo::Base_EXP_NCard},
    {18, &GlobalInfo::Base_EXP_RCard},
    {19, &GlobalInfo::Base_EXP_SRCard},
    {20, &GlobalInfo::Base_EXP_SSRCard},
    {22, &GlobalInfo::Base_Money_NCard},
    {23, &GlobalInfo::Base_Money_RCard},
    {24, &GlobalInfo::Base_Money_SRCard},
    {25, &GlobalInfo::Base_Money_SSRCard},
    {34, &GlobalInfo::MAX_followee},
    {35, &GlobalInfo::MAX_follower},
    {36, &GlobalInfo::MissionCharacter_ParamBorder_B},
    {37, &GlobalInfo::MissionCharacter_ParamBorder_A},
    {38, &GlobalInfo::MissionCharacter_ParamBorder_S},
    {39, &GlobalInfo::MissionCharacter_ParamBorder_S_Plus},
    {40, &GlobalInfo::MissionCharacter_ParamBorder_SS},
    {41, &GlobalInfo::MissionCharacter_ParamBorder_SS_Plus},
    {42, &GlobalInfo::MissionCharacter_ParamBorder_SSS},
    {43, &GlobalInfo::NeedMana_Recovery_TP},
    {44, &GlobalInfo::NeedMana_Recovery_MP},
    {45, &GlobalInfo::AddGachaPoint_Followee},
    {46, &GlobalInfo::AddGachaPoint_NonFollowee},
    {50, &GlobalInfo::TeamRank_Border_Bronze},
    {51, &GlobalInfo::TeamRank_Border_Bronze_Plus},
    {52, &GlobalInfo::TeamRank_Border_Silver},
    {53, &GlobalInfo::TeamRank_Border_Silver_Plus},
    {54, &GlobalInfo::TeamRank_Border_Gold},
    {55, &GlobalInfo::TeamRank_Border_Gold_Plus},
    {56, &GlobalInfo::TeamRank_Border_Gold_Plus_Plus},
    {57, &GlobalInfo::TeamRank_Border_Platinum},
    {59, &GlobalInfo::Item_Synthesis_En_Count},
    {60, &GlobalInfo::Item_Synthesis_Time},
};
constexpr Constant<float> decimals[] = {
    {21, &GlobalInfo::GrowthMoneyMag},           {26, &GlobalInfo::GrowthCountryBonus},
    {27, &GlobalInfo::ReleaseRate_HigherRarity}, {28, &GlobalInfo::ReleaseRate_SameRarity},
    {29, &GlobalInfo::ReleaseRate_1LowerRarity}, {30, &GlobalInfo::ReleaseRate_2LowerRarity},
    {31, &GlobalInfo::ReleaseRate_3LowerRarity},
};
// Older sheets end before these rows; the fields then keep their defaults.
constexpr Constant<int> later[] = {
    {61, &GlobalInfo::Training_MAX_Parameter},
    {62, &GlobalInfo::TeamRank_Border_Platinum_Plus},
    {63, &GlobalInfo::TeamRank_Border_Platinum_Plus_Plus},
    {64, &GlobalInfo::MissionCharacter_ParamBorder_X},
    {65, &GlobalInfo::MAX_MIssionCharacter_Growing_Item_Border},
};

GlobalInfo::GlobalInfo(const Sheet& sheet) {
  // This is a column: each constant stands in column 2 of its row.
  constexpr int value = 2;
  for (const auto& [row, field] : integers) this->*field = sheet.At(row).Int(value);
  for (const auto& [row, field] : decimals) this->*field = sheet.At(row).Float(value);
  // Each row is checked by itself: a sheet of 63 rows fills the fields of 61 and 62 and leaves the
  // other three.
  for (const auto& [row, field] : later)
    if (row < sheet.RowCount()) this->*field = sheet.At(row).Int(value);
}

void GlobalInfo::SetHasChara(const Json& json) {
  constexpr std::pair<const char*, int GlobalInfo::*> limits[] = {
      {"def_has_mission_chara", &GlobalInfo::default_miss_chara_val},
      {"def_has_card", &GlobalInfo::default_card_chara_val},
      {"max_has_mission_chara", &GlobalInfo::MAX_HasMissionChara},
      {"max_has_card", &GlobalInfo::MAX_HasCard},
  };
  // The present value is the default, so a limit that the reply lacks stays as it is.
  for (const auto& [name, field] : limits) this->*field = DataManager::GetIntFromJsonData(json, name, this->*field);
}

// idx is a rank from 1 for B to 7 for SSS; any other gives 0. Until the flag is set, the sheet's
// borders are passed over for steps of 250, so rank 3 begins at 750.
int GlobalInfo::GetMissionChaaracterParamBorder(int idx) const {
  const int borders[] = {MissionCharacter_ParamBorder_B,  MissionCharacter_ParamBorder_A,
                         MissionCharacter_ParamBorder_S,  MissionCharacter_ParamBorder_S_Plus,
                         MissionCharacter_ParamBorder_SS, MissionCharacter_ParamBorder_SS_Plus,
                         MissionCharacter_ParamBorder_SSS};
  if (idx < 1 || idx > 7) return 0;
  return DataManager::Instance()->third_anniv_gacha_release_flag ? borders[idx - 1] : 250 * idx;
}

MissionCharaRank GlobalInfo::GetMissionKyaraRankByParam(int param) const {
  // X has no place among the seven borders, so it is tested first, and its border counts with or
  // without the flag.
  if (param >= MissionCharacter_ParamBorder_X) return MissionCharaRank::X;
  // Goes down to the first rank whose border is reached, or to 0 below them all. Without the flag,
  // 600 fails the borders from 1750 to 750 and stops at rank 2, which begins at 500.
  int rank = 7;
  while (rank > 0 && param < GetMissionChaaracterParamBorder(rank)) --rank;
  return MissionCharaRank(rank);
}

MissionTeamRank GlobalInfo::GetMissionTeamRank(int total) const {
  const int borders[] = {TeamRank_Border_Bronze,         TeamRank_Border_Bronze_Plus,
                         TeamRank_Border_Silver,         TeamRank_Border_Silver_Plus,
                         TeamRank_Border_Gold,           TeamRank_Border_Gold_Plus,
                         TeamRank_Border_Gold_Plus_Plus, TeamRank_Border_Platinum,
                         TeamRank_Border_Platinum_Plus,  TeamRank_Border_Platinum_Plus_Plus};
  // borders[rank - 1] is where a rank begins, and rank 0 needs no border. Without the flag the
  // search starts at 8, Platinum, so the two ranks above it can't be reached however high the
  // total is.
  int rank = DataManager::Instance()->third_anniv_gacha_release_flag ? 10 : 8;
  while (rank > 0 && total < borders[rank - 1]) --rank;
  return MissionTeamRank(rank);
}

std::string_view GlobalInfo::GetTeamRankText(MissionTeamRank rank) {
  constexpr std::string_view names[] = {"ビギナー",   "ブロンズ",   "ブロンズ＋",  "シルバー",
                                        "シルバー＋", "ゴールド",   "ゴールド＋",  "ゴールド＋＋",
                                        "プラチナ",   "プラチナ＋", "プラチナ＋＋"};
  // The names stand in the order of the ranks, 0 to 10. A negative rank would become a huge index,
  // so the one comparison below covers both ends.
  const size_t index = size_t(rank);
  return index < std::size(names) ? names[index] : "ゴールド";
}

int GlobalInfo::GetBaseExp(Rarity rarity) const {
  switch (rarity) {
    case Rarity::r:
      return Base_EXP_RCard;
    case Rarity::sr:
      return Base_EXP_SRCard;
    case Rarity::ssr:
      return Base_EXP_SSRCard;
    // Any rarity but the three above counts as an N card, here and in GetBaseMoney.
    default:
      return Base_EXP_NCard;
  }
}

int GlobalInfo::GetBaseMoney(Rarity rarity) const {
  switch (rarity) {
    case Rarity::r:
      return Base_Money_RCard;
    case Rarity::sr:
      return Base_Money_SRCard;
    case Rarity::ssr:
      return Base_Money_SSRCard;
    default:
      return Base_Money_NCard;
  }
}

float GlobalInfo::GetReleaseRate(Rarity self_rarity, Rarity other_rarity) const {
  // Counts the steps between the rarities, which relies on their values rising one by one.
  const int above = int(other_rarity) - int(self_rarity);
  if (above > 0) return ReleaseRate_HigherRarity;
  const float rates[] = {ReleaseRate_SameRarity, ReleaseRate_1LowerRarity, ReleaseRate_2LowerRarity,
                         ReleaseRate_3LowerRarity};
  // With self at 3 and other at 1, above is -2 and rates[2] is the rate for two lower. Four or
  // more steps below have no rate and give 0, which also keeps the index inside the array.
  return above > -4 ? rates[-above] : 0;
}

}  // namespace Manager
