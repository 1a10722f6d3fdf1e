/*
 * Turns a character's parameter or a team's total into a rank by starting at the top and stepping
 * down until a lower border is met. A release flag in the store picks the borders or the highest
 * rank, so the same number can give another rank once the flag changes.
 */
#include "data/master/global_info.h"

#include "data/data_manager.h"

namespace Manager {

int GlobalInfo::GetMissionChaaracterParamBorder(int idx) const {
  const int borders[] = {MissionCharacter_ParamBorder_B,  MissionCharacter_ParamBorder_A,
                         MissionCharacter_ParamBorder_S,  MissionCharacter_ParamBorder_S_Plus,
                         MissionCharacter_ParamBorder_SS, MissionCharacter_ParamBorder_SS_Plus,
                         MissionCharacter_ParamBorder_SSS};
  if (idx < 1 || idx > 7) return 0;
  // Without the flag the borders are even steps: idx 3 gives 750.
  return Store().third_anniv_gacha_release_flag ? borders[idx - 1] : 250 * idx;
}

MissionCharaRank GlobalInfo::GetMissionKyaraRankByParam(int param) const {
  if (param >= MissionCharacter_ParamBorder_X) return MissionCharaRank::X;
  // Without the flag, 600 fails the borders from 1750 down to 750 and meets 500, so it gets rank
  // 2; below 250 it gets 0.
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
  // Without the flag the search starts at Platinum, so the two ranks above it can't be reached.
  int rank = Store().third_anniv_gacha_release_flag ? 10 : 8;
  while (rank > 0 && total < borders[rank - 1]) --rank;
  return MissionTeamRank(rank);
}

}  // namespace Manager
