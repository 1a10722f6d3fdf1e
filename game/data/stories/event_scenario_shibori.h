// EventScenarioShibori: how the player filters the list of event chapters. The store holds the filter in use; windows
// edit a copy.
#pragma once

#include "data/characters/character_info_table.h"
#include "data/stories/event_story_tables.h"

namespace Manager::StorySelectData {

// When the chapter's stories were first told, or when the latest turn of an event that comes again began. None without
// a valid date.
std::optional<DateTime> LatestStart(const EventScenarioChapter& chapter);

struct EventScenarioShibori {
  using Flags = std::vector<bool>;
  using Chapters = std::vector<EventScenarioChapter>;

  // While a ..._subete ("all") is set, the choices below it don't narrow the list.
  bool is_unread = false;  // only chapters with an unread story
  bool kuni_subete = false;
  Flags kuni_shibori = Flags(5), chara_shibori = Flags(mainCharaCount);  // by id, from 1
  bool year_subete = false;
  OrderedMap<int, bool> year_shibori;  // ascending
  bool type_subete = false;
  Flags type_shibori = Flags(2);  // chapters of events, of campaigns

  static constexpr auto places = std::tuple(&EventScenarioShibori::is_unread, &EventScenarioShibori::kuni_subete,
                                            &EventScenarioShibori::kuni_shibori, &EventScenarioShibori::chara_shibori,
                                            &EventScenarioShibori::year_subete, &EventScenarioShibori::year_shibori,
                                            &EventScenarioShibori::type_subete, &EventScenarioShibori::type_shibori);

  bool shibori_check = false;  // it narrows at all, as of the last SetShiboriCheck

  void ResetShibori();
  void SetYearShiboriData();  // offers the years in which chapters have begun; of a former choice what is left of it
  void SetShiboriCheck();

  // ---- its file
  void LoadView();
  void LoadShibori();  // into the store's filter; without a sound file it resets this one
  static void SaveShibori(const EventScenarioShibori& info);
  static void SetCacheShiboriInfo(const EventScenarioShibori& info);

  // ---- lists; chapters without a valid date are left out
  static Chapters GetOpenEventScenarioChapters(const Chapters& check_list);   // those that have started
  Chapters ShiboriInfoEventChapter(const Chapters& need_to_sort_list) const;  // started and passing, newest first
  static Chapters ShiboriOpenEventChapter();  // those that campaigns open for the player, newest first
  bool IsNoEventStory(EventId event_id) const;

  // Whether a chapter passes all choices but is_unread.
  bool Selects(const EventScenarioChapter& chapter) const;
};

}  // namespace Manager::StorySelectData
