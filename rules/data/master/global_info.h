// The game-wide constants: stamina, holding limits, growth, rank borders.
#pragma once

#include "core/json.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class GlobalInfo {
 public:
  GlobalInfo() = default;
  explicit GlobalInfo(const Sheet& sheet);

  int Default_TP = 0;              // starting TP
  int Default_MP = 0;              // starting MP
  int MAX_TP = 0;                  // TP cap
  int MAX_MP = 0;                  // MP cap
  int recovery_time_tp = 0;        // minutes per TP point
  int recovery_time_mp = 0;        // minutes per MP point
  int default_miss_chara_val = 0;  // default mission-character holding limit
  int default_card_chara_val = 0;  // default training-card holding limit
  int MAX_HasMissionChara = 0;     // highest mission-character holding limit
  int MAX_HasCard = 0;             // highest training-card holding limit
  int MAX_miss_chara_ALL_val = 0;  // mission-character total cap
  int Keep_Present = 0;            // present-box keeping limit
  int Max_UserRank = 0;            // highest player rank
  // growth experience that a card gives
  int Base_EXP_NCard = 0, Base_EXP_RCard = 0, Base_EXP_SRCard = 0, Base_EXP_SSRCard = 0;
  float GrowthMoneyMag = 0;  // growth cost factor
  // growth cost
  int Base_Money_NCard = 0, Base_Money_RCard = 0, Base_Money_SRCard = 0, Base_Money_SSRCard = 0;
  float GrowthCountryBonus = 0;  // growth bonus for the same country
  // limit release, by the rarity of the material
  float ReleaseRate_HigherRarity = 0, ReleaseRate_SameRarity = 0, ReleaseRate_1LowerRarity = 0,
        ReleaseRate_2LowerRarity = 0, ReleaseRate_3LowerRarity = 0;
  int MAX_followee = 0;  // follow limit
  int MAX_follower = 0;  // follower limit
  // parameters from which a character has the rank
  int MissionCharacter_ParamBorder_B = 0, MissionCharacter_ParamBorder_A = 0, MissionCharacter_ParamBorder_S = 0,
      MissionCharacter_ParamBorder_S_Plus = 0, MissionCharacter_ParamBorder_SS = 0,
      MissionCharacter_ParamBorder_SS_Plus = 0, MissionCharacter_ParamBorder_SSS = 0;
  // mana stones for a full recovery
  int NeedMana_Recovery_TP = 0, NeedMana_Recovery_MP = 0;
  // draw points for a partner
  int AddGachaPoint_Followee = 0, AddGachaPoint_NonFollowee = 0;
  // totals from which a team has the rank
  int TeamRank_Border_Bronze = 0, TeamRank_Border_Bronze_Plus = 0, TeamRank_Border_Silver = 0,
      TeamRank_Border_Silver_Plus = 0, TeamRank_Border_Gold = 0, TeamRank_Border_Gold_Plus = 0,
      TeamRank_Border_Gold_Plus_Plus = 0, TeamRank_Border_Platinum = 0;
  int Item_Synthesis_En_Count = 0;  // the price of a synthesis
  int Item_Synthesis_Time = 0;      // synthesis time
  // These have values in older sheets, too.
  int Training_MAX_Parameter = 999;
  int TeamRank_Border_Platinum_Plus = INT32_MAX, TeamRank_Border_Platinum_Plus_Plus = INT32_MAX;
  int MissionCharacter_ParamBorder_X = 2101;
  int MAX_MIssionCharacter_Growing_Item_Border = 2200;

  void SetHasChara(const Json& json);  // the server may set the holding limits

  int GetMissionChaaracterParamBorder(int idx) const;  // 1 to 7: B to SSS; 0 for any other
  MissionCharaRank GetMissionKyaraRankByParam(int param) const;
  MissionTeamRank GetMissionTeamRank(int total) const;
  static std::string_view GetTeamRankText(MissionTeamRank rank);
  int GetBaseExp(Rarity rarity) const;
  int GetBaseMoney(Rarity rarity) const;
  float GetReleaseRate(Rarity self_rarity, Rarity other_rarity) const;
};

}  // namespace Manager
