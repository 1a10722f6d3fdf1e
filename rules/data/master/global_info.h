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
  int MAX_miss_chara_ALL_val = 0;  // the highest parameter that a mission character's chart can show
  int Keep_Present = 0;            // present-box keeping limit
  int Max_UserRank = 0;            // highest player rank
  // The experience that a card gives when it is used for growth, by rarity.
  int Base_EXP_NCard = 0, Base_EXP_RCard = 0, Base_EXP_SRCard = 0, Base_EXP_SSRCard = 0;
  float GrowthMoneyMag = 0;  // the money for each point of experience above the base
  // The base cost of a growth, by the rarity of the material.
  int Base_Money_NCard = 0, Base_Money_RCard = 0, Base_Money_SRCard = 0, Base_Money_SSRCard = 0;
  float GrowthCountryBonus = 0;  // what a material of the same country adds to the experience; 0.1: 10 per cent
  // The chance of a limit break in per cent, by the rarity of the material compared with the card's.
  float ReleaseRate_HigherRarity = 0, ReleaseRate_SameRarity = 0, ReleaseRate_1LowerRarity = 0,
        ReleaseRate_2LowerRarity = 0, ReleaseRate_3LowerRarity = 0;
  int MAX_followee = 0;  // follow limit
  int MAX_follower = 0;  // follower limit
  // The mean parameter from which an awakened character has this rank.
  int MissionCharacter_ParamBorder_B = 0, MissionCharacter_ParamBorder_A = 0, MissionCharacter_ParamBorder_S = 0,
      MissionCharacter_ParamBorder_S_Plus = 0, MissionCharacter_ParamBorder_SS = 0,
      MissionCharacter_ParamBorder_SS_Plus = 0, MissionCharacter_ParamBorder_SSS = 0;
  // The mana stones that a full recovery costs.
  int NeedMana_Recovery_TP = 0, NeedMana_Recovery_MP = 0;
  // The points for draws that the player gets for borrowing a partner.
  int AddGachaPoint_Followee = 0, AddGachaPoint_NonFollowee = 0;
  // The totals of parameters from which a team has this rank.
  int TeamRank_Border_Bronze = 0, TeamRank_Border_Bronze_Plus = 0, TeamRank_Border_Silver = 0,
      TeamRank_Border_Silver_Plus = 0, TeamRank_Border_Gold = 0, TeamRank_Border_Gold_Plus = 0,
      TeamRank_Border_Gold_Plus_Plus = 0, TeamRank_Border_Platinum = 0;
  int Item_Synthesis_En_Count = 0;  // the price of a synthesis
  int Item_Synthesis_Time = 0;      // the minutes that a synthesis takes
  // Older sheets lack these rows: the defaults apply.
  int Training_MAX_Parameter = 999;
  int TeamRank_Border_Platinum_Plus = INT32_MAX, TeamRank_Border_Platinum_Plus_Plus = INT32_MAX;
  int MissionCharacter_ParamBorder_X = 2101;
  int MAX_MIssionCharacter_Growing_Item_Border = 2200;  // items can raise a parameter's limit up to this

  void SetHasChara(const Json& json);  // replaces the holding limits by those in the reply, if it has any

  // Defined in game/: their borders change when replies set third_anniv_gacha_release_flag.
  int GetMissionChaaracterParamBorder(int idx) const;  // idx: 1 to 7 for B to SSS; returns 0 for any other
  MissionCharaRank GetMissionKyaraRankByParam(int param) const;
  MissionTeamRank GetMissionTeamRank(int total) const;

  static std::string_view GetTeamRankText(MissionTeamRank rank);
  int GetBaseExp(Rarity rarity) const;
  int GetBaseMoney(Rarity rarity) const;
  float GetReleaseRate(Rarity self_rarity, Rarity other_rarity) const;
};

}  // namespace Manager
