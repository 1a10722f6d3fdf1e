// The stories of each character: those of their cards, the manga of their awakened forms, and love stories. A lookup
// that misses returns an empty row or list.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager::StorySelectData {

enum class CharaScenarioChapterId : int32_t {};

class CharaScenarioChapterTable {
 public:
  struct CharaScenarioChapter {
    CharaScenarioChapterId id{};
    std::string title;
    CharaId chara_id{};
  };

  CharaScenarioChapterTable() = default;
  explicit CharaScenarioChapterTable(const Sheet& sheet);
  const std::vector<CharaScenarioChapter>& GetScenarioChapterList() const { return chara_scenario_chapter_list; }

 private:
  std::vector<CharaScenarioChapter> chara_scenario_chapter_list;
};

class CharaScenarioTable {
 public:
  struct Info {
    int id = 0;
    int num = 0;
    std::string sub_title;
    CharaId chara_id{};
    CardId cardId{};
    int unlock_val = 0;  // the level that the card must reach
    RewardGroupId rewardGroupid{};
    EventId event_id{};
  };

  CharaScenarioTable() = default;
  explicit CharaScenarioTable(const Sheet& sheet);
  const std::vector<Info>& GetScenarioChapterList(CharaId id) const { return chara_scenario_story_list.Get(id); }
  std::vector<Info> GetScenarioListByCardId(CharaId chara_id, CardId card_id) const;
  const Info& GetSingleScenario(int id) const;

 private:
  OrderedMap<CharaId, std::vector<Info>> chara_scenario_story_list;
};

class MissionCharacterMangaTable {
 public:
  struct Info {
    MissionCharaId mission_chara_id{};  // also the id of the manga
    std::string title;
    CharaId chara_id{};
    int key_value = 0;  // how often the form must have been awakened
    RewardGroupId rewardGroupid{};
  };

  MissionCharacterMangaTable() = default;
  explicit MissionCharacterMangaTable(const Sheet& sheet);
  const std::vector<Info>& GetScenarioChapterList(CharaId chara_id) const { return dict.Get(chara_id); }
  const Info& GetSingleScenario(int id) const;

 private:
  OrderedMap<CharaId, std::vector<Info>> dict;
};

class LoveScenarioTable {
 public:
  struct Info {
    int id = 0;
    std::string sub_title;
    CharaId key_chara_id{};
    int love = 0;  // the affection level that the character must reach
    RewardGroupId reward_group_id{};
    int no = 0;
  };

  LoveScenarioTable() = default;
  explicit LoveScenarioTable(const Sheet& sheet);
  const std::vector<Info>& GetScenarioChapterList(CharaId chara_id) const { return love_story_dict.Get(chara_id); }
  const Info& GetSingleScenario(int id) const;

 private:
  OrderedMap<CharaId, std::vector<Info>> love_story_dict;
};

}  // namespace Manager::StorySelectData
