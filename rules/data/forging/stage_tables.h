// The stages of trials and of limited campaigns, and the computer's parties there.
//
// The drop group of a trial stage can be replaced for some time (see OverrideTable). AllRows and FindRow return the
// rows as they are in the sheet.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/forging/fighter.h"
#include "data/forging/stage.h"

class Sheet;

namespace Manager {
class ForgingGlobalTable;
class ForgingNpcCharacterTable;
class ForgingParamGroupTable;
}  // namespace Manager

namespace Forging {

class ForgingTrialStageTable {
 public:
  // The name under which overrides refer to this table.
  static constexpr std::string_view TableName = "forging_trial_stage";

  struct Info {
    int trial_stage_id = 0;
    std::string stage_name;
    Manager::KuniType country_id{};
    int trial_level = 0;  // the level within its country. The stage one level lower must be cleared first
    int npc_party_id = 0;
    int weather_id = 0, place_id = 0;
    int constraint_group_id = 0;  // 0: none
    std::vector<MissionCharaPosition> position_constraint;
    int param_group_id = 0;
    int forging_drop_group_id = 0;
    int drop_min = 0, drop_max = 0, en_min = 0, en_max = 0;  // the drops and the money (en) of a win
    Manager::RewardGroupId first_reward_group_id{};
    int mp_cost = 0;
  };

  ForgingTrialStageTable() = default;
  explicit ForgingTrialStageTable(const Sheet& sheet);

  const std::vector<Info>& AllRows() const { return infos; }
  const Info* FindRow(int stageId) const;             // or null
  const Info* FindPrevious(const Info& stage) const;  // the stage that must be cleared before this one, or null

  // With the drop group that is in force now; empty for an unknown stage.
  Info GetInfo(int stageId) const;
  Info GetPreStageInfo(int stageId) const;  // like GetInfo, of the stage that must be cleared before this one
  // The drop group that replaces the stage's own one now, or drop_group_id.
  static int GetOverrideDropGroup(int trial_stage_id, int drop_group_id);

  std::vector<int> GetPlaceIds() const;
  std::vector<int> GetStageIdsInCountry(Manager::KuniType country) const;  // the highest level first
  // False without stages. Defined in game/, which knows the player.
  bool IsAllStageClearInCountry(Manager::KuniType country) const;

 private:
  std::vector<Info> infos;
};

Stage StageOf(const ForgingTrialStageTable::Info& info, const Manager::ForgingParamGroupTable& paramGroups);
// The stage for practice, whose environment and drop group are drawn.
Stage PracticeStage(const Environment& environment, int dropGroup, const Manager::ForgingGlobalTable& numbers);

}  // namespace Forging

namespace Manager {

// ---- the computer's parties. Their members are rows of ForgingNpcCharacterTable

class ForgingNpcPartyTable {
 public:
  const Awakened::NineSlots* FindRow(int partyId) const { return dict.Find(partyId); }
  // The party as a rival; without members for an unknown party.
  Forging::Rival GetRival(int partyId, const ForgingNpcCharacterTable& characters) const;

 protected:
  OrderedMap<int, Awakened::NineSlots> dict;
};

class ForgingTrialNpcPartyTable : public ForgingNpcPartyTable {
 public:
  ForgingTrialNpcPartyTable() = default;
  explicit ForgingTrialNpcPartyTable(const Sheet& sheet);
};

class ForgingLimitedNpcPartyTable : public ForgingNpcPartyTable {
 public:
  ForgingLimitedNpcPartyTable() = default;
  explicit ForgingLimitedNpcPartyTable(const Sheet& sheet);
};

// ---- limited campaigns

class ForgingLimitedCampaignTable {
 public:
  struct Info {
    int No = 0;                   // the campaign's place in lists
    DateTime StartTime, EndTime;  // only the server reads StartTime
    std::optional<int> EventLeagueId;
    std::string EventLeagueName, CampaignText;
  };

  ForgingLimitedCampaignTable() = default;
  explicit ForgingLimitedCampaignTable(const Sheet& sheet);

  const OrderedMap<int, Info>& AllRows() const { return dict; }  // by campaign
  const Info& GetInfoByCampaignId(int campaignId) const { return dict.Get(campaignId); }
  bool IsEndEvent(int campaignId) const;                                    // false for an unknown campaign
  std::vector<int> GetSortCampaignIds(std::vector<int> campaignIds) const;  // in the order of No

 private:
  OrderedMap<int, Info> dict;
};

class ForgingLimitedStageTable {
 public:
  struct Info {
    int CampaignId = 0, StageId = 0;
    std::string StageName;
    std::vector<int> RequiredStage;  // the stages of the same campaign that must be cleared first
    std::optional<int> NpcPartyId;
    int EnvironmentGroupId = 0, ParamLotteryGroupId = 0;
    std::optional<int> ConstraintGroupId;
    std::vector<Forging::MissionCharaPosition> PositionConstraint;
    int ForgingDropGroupId = 0;
    int DropMin = 0, DropMax = 0, EnMin = 0, EnMax = 0;  // the drops and the money (en) of a win
    std::optional<int> EventLeaguePointWin;
    RewardGroupId FirstRewardGroupId{};
    int MpCost = 0;
  };

  ForgingLimitedStageTable() = default;
  explicit ForgingLimitedStageTable(const Sheet& sheet);

  const std::vector<Info>& AllRows() const { return list; }
  const Info* FindRow(int campaignId, int stageId) const;       // or null
  const Info& GetStageInfo(int campaignId, int stageId) const;  // or an empty one
  // isStageIdReverse: the highest id first; otherwise in the order of the sheet.
  std::vector<Info> GetStageInfosByCampaignId(int campaignId, bool isStageIdReverse) const;

  // The places at which the stages may be fought. Defined in game/, which looks into other tables.
  std::vector<int> GetPlaceIdsByCampaignId(int campaignId) const;
  std::vector<int> GetPlaceIdsByCampaignIdAndStageId(int campaignId, int stageId) const;

 private:
  std::vector<Info> list;
};

}  // namespace Manager

namespace Forging {

Stage StageOf(const Manager::ForgingLimitedStageTable::Info& info, const Environment& environment = {});

}  // namespace Forging
