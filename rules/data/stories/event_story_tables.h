// The chapters of events and campaigns, and their event, login and Caulis stories. A lookup that misses returns an
// empty row or list. IsKeyOpen: whether the story can already be unlocked with keys.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager::StorySelectData {

class EventScenarioChapterTable {
 public:
  struct EventScenarioChapter {
    int event_scenario_chapter_id = 0;
    std::string event_title;
    EventId id{};            // the event to which the chapter belongs; none: it belongs to a campaign
    std::string start_time;  // a text, since loading doesn't check it; see StartTime
    std::vector<KuniType> kuni;
    std::vector<CharaId> chara;
    bool event_special_epi = false;  // not used
    int enable_welcome = 0;          // 1: a veteran may recommend it in the welcome campaign

    std::optional<DateTime> StartTime() const { return DateTime::Parse(start_time); }
    bool operator==(const EventScenarioChapter&) const = default;
  };

  EventScenarioChapterTable() = default;
  explicit EventScenarioChapterTable(const Sheet& sheet);

  const std::vector<EventScenarioChapter>& GetScenarioChapterList() const { return event_scenario_chapter_list; }
  const EventScenarioChapter& GetSingleChapterInfo(EventId eventId) const;
  const EventScenarioChapter& GetSingleChapterInfoByChapterId(int chapterId) const;
  bool GetEventSpecialEpi(EventId eventId) const { return GetSingleChapterInfo(eventId).event_special_epi; }
  bool IsCampaignScenarioChapter(int chapterId) const;

 private:
  std::vector<EventScenarioChapter> event_scenario_chapter_list;
};
using EventScenarioChapter = EventScenarioChapterTable::EventScenarioChapter;

class EventScenarioTable {
 public:
  struct Info {
    int id = 0;
    std::string sub_title;
    EventId event_id{};
    ItemID item_id{};  // the player unlocks it with need_item_count of this item, or with keys
    int need_item_count = 0, need_key_count = 0;
    RewardGroupId rewardGroupId{};
    int no = 0;  // its number within the event
    // From key_open_date on, keys unlock it. Until timed_open_date it can't be read, even if it is unlocked. That is
    // never before secret_open_date, until which the player isn't told when it can be read.
    DateTime key_open_date, timed_open_date, secret_open_date;
  };

  EventScenarioTable() = default;
  explicit EventScenarioTable(const Sheet& sheet);

  const std::vector<Info>& GetScenarioChapterList(EventId id) const { return event_scenario_story_list.Get(id); }
  const Info& GetSingleScenario(int id) const;
  int GetLastNoByEventId(EventId eventId) const;  // 0 without stories
  bool IsKeyOpen(int id) const;

 private:
  OrderedMap<EventId, std::vector<Info>> event_scenario_story_list;
};

class CaulisScenarioTable {
 public:
  struct Info {
    int id = 0;
    std::string sub_title;
    EventId event_id{};
    int need_key_count = 0;
    int no = 0;
    DateTime key_open_date;
  };

  CaulisScenarioTable() = default;
  explicit CaulisScenarioTable(const Sheet& sheet);

  std::vector<Info> GetCaulisScenarioChapterList(EventId eventid) const;  // sorted by number
  const Info& GetSingleCaulisScenario(int id) const;
  EventId GetSingleCaulisScenarioEventId(int id) const { return GetSingleCaulisScenario(id).event_id; }
  bool IsKeyOpen(int id) const;
  std::string GetCaulisScriptName(int id) const;

 private:
  OrderedMap<EventId, std::vector<Info>> event_caulis_story_list;
};

// Stories that Home plays when the player logs in during their period.
class LoginStoryTable {
 public:
  struct Info {
    int id = 0;
    DateTime start_date, end_date;
    std::string title;
    DateTime key_open_date;
    int event_scenario_chapter_id = 0;
    int unlock_key_count = 0;
    // When it is listed, and until when it can be read, if a campaign opens it.
    DateTime display_open_date, read_end_time;
    int login_day = 0;  // players who joined after its period see it on this log-in day; 0: never
  };

  LoginStoryTable() = default;
  explicit LoginStoryTable(const Sheet& sheet);

  const std::vector<Info>& GetLoginStoryListByChapterId(int chapter_id) const { return dict.Get(chapter_id); }
  const Info& GetSingleLoginStoryInfo(int id) const;
  int GetLoginStoryLastNumByChapterId(int chapter_id) const { return int(dict.Get(chapter_id).size()); }
  // Its place in the chapter, from 1; 0 if it isn't in the chapter.
  int GetLoginStoryNum(int chapter_id, int id) const;
  int GetNextId(int id) const;  // id + 1 if that is in the same chapter, else 0
  bool HasLoginStory(int chapter_id) const { return dict.contains(chapter_id); }
  bool IsKeyOpen(int id) const;

 private:
  OrderedMap<int, std::vector<Info>> dict;
};

}  // namespace Manager::StorySelectData
