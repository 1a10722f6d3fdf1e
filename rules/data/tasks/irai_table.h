// IraiTable: all tasks ("irai", requests to the player, with rewards). A task is identified by its unique_id,
// "TASK#NUMBER".
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class IraiTab : int32_t { daily = 1, weekly, achieve, event_, beginner = 6, welcomeCP, voiceCP };

// What a task counts, up to its complete_count. Where a value is named here, the task's `value` can restrict the count
// to it, such as to runs at one training spot. Types with only a number here aren't counted by the server.
enum class IraiType : int32_t {
  none,                               // 0
  ikusei,                             // 1: runs; value: the spot
  training_play,                      // 2: battles with rivals, and practice in the training ground
  training_win,                       // 3: such battles that are won
  login,                              // 4: days with a log-in
  mini_chara_get,                     // 5: awakenings; value: the awakened form
  sage_class,                         // 6
  yakusai,                            // 7: disasters beaten
  story,                              // 8: stories read for the first time
  chara,                              // 9: awakenings; value: the character
  user_rank,                          // 10: the player's rank
  card,                               // 11: kinds of cards that the player has had; only for titles
  irai_all_clear,                     // 12: completed tasks of the same tab
  syougou,                            // 13
  mini_chara,                         // 14: growths of awakened characters
  friend_follow,                      // 15: the players whom the player follows at the moment
  point_gacha,                        // 16: cards drawn for points
  transfer,                           // 17
  mission_play,                       // 18: battles with rivals and disasters
  ikusei_country,                     // 19: runs; value: the country
  affection_level_35,                 // 20: the level of affection of any character
  reprint_event_yakusai,              // 21
  parent_task,                        // 22: its completed parts: the tasks with the same parent_id
  sr_tokusei_white,                   // 23: white characteristics of rank 3 and 4 with which characters awaken
  sr_tokusei_red,                     // 24: such red characteristics
  sr_tokusei_green,                   // 25: such green characteristics
  sr_tokusei_blue,                    // 26: such blue characteristics
  sr_tokusei_purple,                  // 27: such purple characteristics
  cooking,                            // 28: dishes cooked
  cooking_food,                       // 29: dishes cooked; value: the dish
  card_kyoka,                         // 30: growths of cards
  read_recommend_story,               // 31: stories read that are recommended to newcomers
  duo_level,                          // 32: the duo level in a duo battle event
  VoiceCampaignPlay,                  // 33: plays in the voice campaign; value: the voice
  StoryReaded,                        // 34
  UnderstandCount,                    // 35: understanding counts (see room_records.h); value: the character
  LoveOver,                           // 36: the level of affection; value: the character
  ItemSynthesis,                      // 37: syntheses
  MiniCharaIkuseiRearity,             // 38: awakenings; value: the rarity
  DedoId,                             // 39: linking the maker's account
  ForgingTraningLimitStagePlay,       // 40: battles in the training ground, except trials
  ForgingTraningLimitStageWin,        // 41: such battles that are won
  ForgingDisasterPlay,                // 42: battles with disasters
  LeagueRank,                         // 43: the rank in the sage league
  MissionCharacterScore,              // 44: the score of an awakened character
  MissionCharacterPowerRank,          // 45
  ForgingScorePlay,                   // 46: the score of a party in the training ground
  ForgingItemPlay,                    // 47: items used in battles with rivals and disasters; value: the item
  ForgineMissionCharacterPlay,        // 48: battles in the training ground; value: an awakened form in the party
  ForgingCharacterPlay,               // 49: battles in the training ground; value: a character in the party
  ForgingSkill,                       // 50: skills that take effect in the training ground
  ForgingSkillMainOnly,               // 51: such skills of members
  ForgingSkillLeaderOnly,             // 52: such skills of leaders
  MissionCharacterGrow,               // 53: growths of awakened characters, like 14
  ForgingAttackPoint,                 // 54: the damage in one battle in the training ground
  ForgingAttackPointSky,              // 55: such damage at the position sky
  ForgingAttackPointLand,             // 56: such damage at the position land
  ForgingAttackPointMarine,           // 57: such damage at the position marine
  ForgingCharacterTotalAttackPoint,   // 58: such damage by one member
  ForgingCharacterSingleAttackPoint,  // 59: such damage by one action
  ForgingLimitedStagePlay,            // 60: battles on limited stages; value: the contest
  ForgingLimitedStageWin,             // 61: such battles that are won
};

class IraiTable {
 public:
  struct Info {
    std::string unique_id;
    std::string title, description;
    int complete_count = 0;     // the progress that completes the task
    int value = 0, value2 = 0;  // value: see IraiType; value2 has no effect
    IraiTab tab{};
    IraiType type{};
    RewardGroupId _reward_group_id{}, after_reward_group_id{};  // the reward before and after change_time
    DateTime change_time, finish;
    int parent_id = 0;         // a task of the type parent_task and its parts have the same number here; 0: none
    int cp_id = 0;             // the campaign to which it belongs
    int voicecp_phase_id = 0;  // the phase of the voice campaign to which it belongs

    RewardGroupId reward_group_id() const;  // the reward in force now
  };

  IraiTable() = default;
  explicit IraiTable(const Sheet& sheet);
  const Info& GetInfo(std::string_view unique_id) const { return dict.Get(unique_id); }
  const OrderedMap<std::string, Info>& AllRows() const { return dict; }
  std::vector<std::string> GetChildTaskInfoList(int parent_id) const;  // the unique_ids of the parent task's parts

 private:
  OrderedMap<std::string, Info> dict;
};

}  // namespace Manager
