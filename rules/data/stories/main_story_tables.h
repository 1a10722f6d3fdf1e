// The main story: parts (1, 1.5, 2 ...) hold chapters, chapters hold numbered scenarios. Chapter ids count up across
// all parts. A lookup that misses returns an empty row or list. Functions that need the player's progress or another of
// these tables are defined in game/.
#pragma once

#include <map>

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class MainScenarioChapterId : int32_t {};
enum class ScenarioType : int32_t { all = 1, main, kyara, pair, event_ };
enum class MainScenarioShareRewardId : int32_t { none };

// The text that the player can share after reading a whole part, and the reward for sharing.
class MainScenarioShareRewardTable {
 public:
  struct Info {
    MainScenarioShareRewardId id{};
    float part_id = 0;
    std::string message, image;
    RewardGroupId reward_group_id{};
  };

  MainScenarioShareRewardTable() = default;
  explicit MainScenarioShareRewardTable(const Sheet& sheet);
  const Info& GetInfo_PartID(float part_id) const;

 private:
  std::vector<Info> list;
};

}  // namespace Manager

namespace Manager::StorySelectData {

class MainScenarioChapterTable {
 public:
  struct MainScenarioChapter {
    MainScenarioChapterId id{};
    std::string title, sub_title;
    float part_id = 0;
    int final_flag = 0;  // not 0: it is the last chapter of the whole story

    std::string FullTitle() const { return (part_id == 1.5f ? "" : "第") + title; }  // an interlude has no number
  };
  using Chapters = std::vector<MainScenarioChapter>;

  MainScenarioChapterTable() = default;
  explicit MainScenarioChapterTable(const Sheet& sheet);

  const std::map<float, Chapters>& GetScenarioAllChapterDictionary() const { return main_scenario_chapter_dictionary; }
  const Chapters& GetScenarioPartChapterList(float part_id) const;
  const MainScenarioChapter& GetSingleScenarioChapter(float part_id, MainScenarioChapterId id) const;
  const MainScenarioChapter& GetSingleScenarioChapter(MainScenarioChapterId id) const;
  int GetPartCount() const { return int(main_scenario_chapter_dictionary.size()); }
  bool IsChapter(MainScenarioChapterId id) const { return Find(id); }
  // The chapter's place in the part, from 1; 1 if it isn't in the part.
  int GetSeasonChapterId(float partId, int chapterId) const;

  bool IsPartStart(float part_id) const;  // whether the start of its first scenario has come
  float GetLargestPart() const;           // the latest part that has started; 0 without one

 private:
  const MainScenarioChapter* Find(MainScenarioChapterId id) const;

  std::map<float, Chapters> main_scenario_chapter_dictionary;
};

class MainScenarioTable {
 public:
  struct Info {
    int id = 0;
    int num = 0;  // its number within the chapter
    std::string title;
    MainScenarioChapterId chapterId{};
    int keyRank = 0;  // the rank in the sheet; see key_rank
    std::string endMovieName;
    RewardGroupId rewardGroupid{};
    DateTime start_time;
    int key_exp_id = 0;  // the row of MainScenarioKeyExpTable that applies to it

    int key_rank() const;  // the rank that unlocks the scenario now, with overrides
  };
  static constexpr int noNextScenario = 99999999;

  MainScenarioTable() = default;
  explicit MainScenarioTable(const Sheet& sheet);

  const OrderedMap<int, Info>& GetAllInfo() const { return all_info; }
  const Info& GetSingleScenario(int id) const { return all_info.Get(id); }
  MainScenarioChapterId GetChapterIdByScenarioid(int id) const { return GetSingleScenario(id).chapterId; }
  std::string GetSingleScenarioScriptName(int id) const;
  const std::vector<Info>& GetScenarioChapterList(MainScenarioChapterId id) const { return chapters.Get(id); }
  // These two append all scenarios of the chapter or part to ref_list.
  void GetScenarioChapterListGood(MainScenarioChapterId chapterId, std::vector<Info>& ref_list) const;
  void GetScenarioPartList(float partId, std::vector<Info>& ref_list) const;

  int GetNextChapterId(int id) const;  // despite the name, the id of the next scenario, or noNextScenario
  // Whether the chapter has a scenario with the number next_num. Sets scenarioId to its id, or to 0.
  bool IsContainsScenarioId(MainScenarioChapterId chapterId, int next_num, int& scenarioId) const;
  bool IsOpenChapter(MainScenarioChapterId chapterId) const;  // whether the start of its first scenario has passed

  // ---- the player's progress
  bool GetScenarioIsReadByChapterId(MainScenarioChapterId chapterId) const;    // whether all scenarios are read
  bool GetScenarioIsUnlockByChapterId(MainScenarioChapterId chapterId) const;  // whether any scenario is unlocked
  // Whether all unlocked scenarios are read.
  bool GetScenarioIsUnlockAndIsReadByChapterId(MainScenarioChapterId chapterId) const;
  bool GetScenarioIsReadByPartId(float partId) const;  // whether all scenarios are unlocked and read

 private:
  OrderedMap<int, Info> all_info;
  OrderedMap<MainScenarioChapterId, std::vector<Info>> chapters;
};

// Periods in which experience opens chapters instead of rank.
class MainScenarioKeyExpTable {
 public:
  struct Info {
    int key_exp = 0;          // the experience needed
    int key_scenario_id = 0;  // the scenario that must be unlocked first
    DateTime start_time, end_time;
  };

  MainScenarioKeyExpTable() = default;
  explicit MainScenarioKeyExpTable(const Sheet& sheet);

  const Info& GetInfo(int id) const { return dic.Get(id); }
  bool IsExpEvent(MainScenarioChapterId id) const;  // whether such a period is running for any of its scenarios
  bool IsExpEvent(float part) const;

 private:
  OrderedMap<int, Info> dic;
};

class ScenarioSelectBackgroundTable {
 public:
  struct Info {
    ScenarioType type{};
    std::string bg_name;
    int part_id = 0;
  };

  ScenarioSelectBackgroundTable() = default;
  explicit ScenarioSelectBackgroundTable(const Sheet& sheet);
  // A list with only "none" if there are none.
  std::vector<std::string> GetBGNames(ScenarioType type, int part_id) const;

 private:
  std::vector<Info> list;
};

}  // namespace Manager::StorySelectData
