// IraiTable: the tasks that there are. A task is known by its unique id, "TASK#NUMBER".
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class IraiTab : int32_t { daily = 1, weekly, achieve, event_, beginner = 6, welcomeCP, voiceCP };

enum class IraiType : int32_t {
  none,
  ikusei,
  training_play,
  training_win,
  login,
  mini_chara_get,
  sage_class,
  yakusai,
  story,
  chara,
  user_rank,
  card,
  irai_all_clear,
  syougou,
  mini_chara,
  friend_follow,
  point_gacha,
  transfer,
  mission_play,
  ikusei_country,
  affection_level_35,
  reprint_event_yakusai,
  parent_task,
  sr_tokusei_white,
  sr_tokusei_red,
  sr_tokusei_green,
  sr_tokusei_blue,
  sr_tokusei_purple,
  cooking,
  cooking_food,
  card_kyoka,
  read_recommend_story,
  duo_level,
  VoiceCampaignPlay,
  StoryReaded,
  UnderstandCount,
  LoveOver,
  ItemSynthesis,
  MiniCharaIkuseiRearity,
  DedoId,  // linking the maker's account
  ForgingTraningLimitStagePlay,
  ForgingTraningLimitStageWin,
  ForgingDisasterPlay,
  LeagueRank,
  MissionCharacterScore,
  MissionCharacterPowerRank,
  ForgingScorePlay,
  ForgingItemPlay,
  ForgineMissionCharacterPlay,
  ForgingCharacterPlay,
  ForgingSkill,
  ForgingSkillMainOnly,
  ForgingSkillLeaderOnly,
  MissionCharacterGrow,
  ForgingAttackPoint,
  ForgingAttackPointSky,
  ForgingAttackPointLand,
  ForgingAttackPointMarine,
  ForgingCharacterTotalAttackPoint,
  ForgingCharacterSingleAttackPoint,
  ForgingLimitedStagePlay,
  ForgingLimitedStageWin,
};

class IraiTable {
 public:
  struct Info {
    std::string unique_id;
    std::string title, description;
    int complete_count = 0;  // what its progress has to reach
    int value = 0, value2 = 0;
    IraiTab tab{};
    IraiType type{};
    RewardGroupId _reward_group_id{}, after_reward_group_id{};  // until and from the time of change on
    DateTime change_time, finish;
    int parent_id = 0;  // the number of the task that it is a part of; 0: none
    int cp_id = 0;      // its campaign
    int voicecp_phase_id = 0;

    RewardGroupId reward_group_id() const;  // now
  };

  IraiTable() = default;
  explicit IraiTable(const Sheet& sheet);
  const Info& GetInfo(std::string_view unique_id) const { return dict.Get(unique_id); }
  const OrderedMap<std::string, Info>& AllRows() const { return dict; }
  std::vector<std::string> GetChildTaskInfoList(std::string_view unique_id,
                                                int parent_id) const;  // the parts of a task

 private:
  OrderedMap<std::string, Info> dict;
};

}  // namespace Manager
