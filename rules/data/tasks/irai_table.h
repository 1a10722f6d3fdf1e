// IraiTable: the tasks that there are. A task is known by its unique id, "TASK#NUMBER".
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class IraiTab : int32_t { daily = 1, weekly, achieve, event_, beginner = 6, welcomeCP, voiceCP };

// The events that a task counts up to its complete_count, if it counts any. Its value can name one, such as a spot;
// where none is told here, it stays empty.
enum class IraiType : int32_t {
  none,                               // 0
  ikusei,                             // 1: runs; value: the spot
  training_play,                      // 2: battles with rivals, and practice in the training ground
  training_win,                       // 3: those that are won
  login,                              // 4: days
  mini_chara_get,                     // 5: awakenings; value: the form
  sage_class,                         // 6
  yakusai,                            // 7: disasters beaten
  story,                              // 8: stories read for the first time
  chara,                              // 9: awakenings; value: the character
  user_rank,                          // 10: the player's rank
  card,                               // 11
  irai_all_clear,                     // 12: the other tasks of its tab
  syougou,                            // 13
  mini_chara,                         // 14: growths of awakened characters
  friend_follow,                      // 15: players who are followed at once
  point_gacha,                        // 16: cards drawn for points
  transfer,                           // 17
  mission_play,                       // 18: battles with rivals and disasters
  ikusei_country,                     // 19: runs; value: the country
  affection_level_35,                 // 20: anybody's level of affection
  reprint_event_yakusai,              // 21
  parent_task,                        // 22: its parts, which name its number as their parent_id
  sr_tokusei_white,                   // 23: characteristics of rank 3 and 4 with which somebody awakens, by colour
  sr_tokusei_red,                     // 24
  sr_tokusei_green,                   // 25
  sr_tokusei_blue,                    // 26
  sr_tokusei_purple,                  // 27
  cooking,                            // 28: dishes cooked
  cooking_food,                       // 29: the same; value: the dish
  card_kyoka,                         // 30: growths of cards
  read_recommend_story,               // 31: stories that newcomers are recommended
  duo_level,                          // 32: the level of a duo event
  VoiceCampaignPlay,                  // 33: plays in the voice campaign; value: the voice
  StoryReaded,                        // 34
  UnderstandCount,                    // 35: times that somebody is understood in a room; value: the character
  LoveOver,                           // 36: a level of affection; value: the character
  ItemSynthesis,                      // 37: syntheses
  MiniCharaIkuseiRearity,             // 38: awakenings; value: the rarity
  DedoId,                             // 39: linking the maker's account
  ForgingTraningLimitStagePlay,       // 40: battles in the training ground, but no trials
  ForgingTraningLimitStageWin,        // 41: those that are won
  ForgingDisasterPlay,                // 42: battles with disasters
  LeagueRank,                         // 43: the rank in the league of the training ground
  MissionCharacterScore,              // 44: the score of an awakened character
  MissionCharacterPowerRank,          // 45
  ForgingScorePlay,                   // 46: the score of a party in the training ground
  ForgingItemPlay,                    // 47: items taken to rivals and disasters; value: the item
  ForgineMissionCharacterPlay,        // 48: battles in the training ground; value: the form that is there
  ForgingCharacterPlay,               // 49: the same; value: the character
  ForgingSkill,                       // 50: skills that fire in the training ground
  ForgingSkillMainOnly,               // 51: those of members
  ForgingSkillLeaderOnly,             // 52: those of leaders
  MissionCharacterGrow,               // 53: as 14
  ForgingAttackPoint,                 // 54: the damage of a battle in the training ground
  ForgingAttackPointSky,              // 55: that in one place
  ForgingAttackPointLand,             // 56
  ForgingAttackPointMarine,           // 57
  ForgingCharacterTotalAttackPoint,   // 58: that by one member
  ForgingCharacterSingleAttackPoint,  // 59: that of one action
  ForgingLimitedStagePlay,            // 60: battles on limited stages
  ForgingLimitedStageWin,             // 61: those that are won
};

class IraiTable {
 public:
  struct Info {
    std::string unique_id;
    std::string title, description;
    int complete_count = 0;  // the progress that completes the task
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
  std::vector<std::string> GetChildTaskInfoList(int parent_id) const;  // the parts of a task

 private:
  OrderedMap<std::string, Info> dict;
};

}  // namespace Manager
