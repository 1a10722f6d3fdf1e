// The dining hall of the story rally: its foods, and the characters' lines and motions when they are served. Wrong
// cells in these sheets are logged instead of failing the load. Lists are sorted by id.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class EventStoryRallyFoodTable {
 public:
  struct Info {
    int food_id = 0;
    std::string food_name;
    std::string food_name_sage_book;  // its name in the sage book; empty: food_name
    EventId event_id{};
    std::string comment;
    int cost_count = 0;  // the price in hunger points
    std::vector<int> cooking_character_ids;
  };

  EventStoryRallyFoodTable() = default;
  explicit EventStoryRallyFoodTable(const Sheet& sheet);
  const Info* GetInfo(int foodId) const;  // or null
  std::vector<Info> GetInfosByEventId(EventId eventId) const;

 private:
  std::vector<Info> rows;
};

// The notes about a food that the player can write in the sage book.
class EventStoryRallyFoodCommentTable {
 public:
  struct Info {
    int comment_id = 0, food_id = 0;
    int select_area_no = 0;  // the place on the page where the note is written
    std::string select_comment;
  };

  EventStoryRallyFoodCommentTable() = default;
  explicit EventStoryRallyFoodCommentTable(const Sheet& sheet);
  std::vector<Info> GetOptions(int foodId, int selectAreaNo) const;

 private:
  std::vector<Info> rows;
};

// The lines of a character whom the player picks as cook.
class EventStoryRallyCookingCharaSelectVoiceTable {
 public:
  struct Info {
    int id = 0;
    EventId event_id{};
    int character_id = 0;
    std::string voice_name, voice_text;
  };

  EventStoryRallyCookingCharaSelectVoiceTable() = default;
  explicit EventStoryRallyCookingCharaSelectVoiceTable(const Sheet& sheet);
  std::vector<Info> GetInfos(EventId eventId, int characterId) const;

 private:
  std::vector<Info> rows;
};

// A cook's lines while serving a food, and afterwards.
class EventStoryRallyCookingVoiceTable {
 public:
  enum class CookingVoiceType : int32_t { Serving = 1, After };
  struct Info {
    int id = 0, character_id = 0;
    std::vector<int> food_ids;
    CookingVoiceType voice_type{};
    std::string voice_name, voice_text;
  };

  EventStoryRallyCookingVoiceTable() = default;
  explicit EventStoryRallyCookingVoiceTable(const Sheet& sheet);
  std::vector<Info> GetInfos(int characterId, int foodId, CookingVoiceType voiceType) const;

 private:
  std::vector<Info> rows;
};

// The character's motions during a voice.
class EventStoryRallyCookingMotionTable {
 public:
  struct Info {
    int start_time_ms = 0;
    std::string face, motion, tere;  // tere: the blush
  };

  EventStoryRallyCookingMotionTable() = default;
  explicit EventStoryRallyCookingMotionTable(const Sheet& sheet);
  const std::vector<Info>& GetInfos(std::string_view voiceName) const { return dict.Get(voiceName); }  // in sheet order

 private:
  OrderedMap<std::string, std::vector<Info>> dict;
};

// What characters say about a food.
class EventStoryRallyCookingFoodTalkTable {
 public:
  struct Info {
    int id = 0, food_id = 0, character_id = 0;
    std::string comment;
  };

  EventStoryRallyCookingFoodTalkTable() = default;
  explicit EventStoryRallyCookingFoodTalkTable(const Sheet& sheet);
  std::vector<Info> GetInfos(int foodId) const;

 private:
  std::vector<Info> rows;
};

// Voices in the background.
class EventStoryRallyCookingAmbientVoiceTable {
 public:
  struct Info {
    int id = 0;
    EventId event_id{};
    std::string voice_name;
    int exclude_count = 0;                         // after it has played, so many draws leave it out
    int interval_min_ms = 0, interval_max_ms = 0;  // the pause before the next one
  };

  EventStoryRallyCookingAmbientVoiceTable() = default;
  explicit EventStoryRallyCookingAmbientVoiceTable(const Sheet& sheet);
  std::vector<Info> GetInfos(EventId eventId) const;

 private:
  std::vector<Info> rows;
};

}  // namespace Manager
