// EventScenarioShibori: how the player filters the list of event chapters. The store holds the filter in use; windows
// edit a copy.
#pragma once

#include "data/characters/character_info_table.h"
#include "data/stories/event_story_tables.h"

namespace Manager::StorySelectData {

// Returns when the chapter's stories were first told, or when the latest run of a repeated event began. Returns nothing
// without a valid date.
std::optional<DateTime> LatestStart(const EventScenarioChapter& chapter);

struct EventScenarioShibori {
  using Flags = std::vector<bool>;
  using Chapters = std::vector<EventScenarioChapter>;

  // While a flag "..._subete" ("all") is set, the choices below it have no effect.
  bool is_unread = false;  // true: show only chapters with an unread story
  bool kuni_subete = false;
  Flags kuni_shibori = Flags(5), chara_shibori = Flags(mainCharaCount);  // flags by id, from 1
  bool year_subete = false;
  OrderedMap<int, bool> year_shibori;  // ascending
  bool type_subete = false;
  Flags type_shibori = Flags(2);  // show chapters of events, and chapters of campaigns

  // What the file holds, in this order.
  static constexpr auto places = std::tuple(&EventScenarioShibori::is_unread, &EventScenarioShibori::kuni_subete,
                                            &EventScenarioShibori::kuni_shibori, &EventScenarioShibori::chara_shibori,
                                            &EventScenarioShibori::year_subete, &EventScenarioShibori::year_shibori,
                                            &EventScenarioShibori::type_subete, &EventScenarioShibori::type_shibori);

  bool shibori_check = false;  // whether any filter was set at the last SetShiboriCheck

  void ResetShibori();
  void SetYearShiboriData();  // offers the years in which chapters have begun, and keeps the player's choice of them
  void SetShiboriCheck();

  // ---- its file
  void LoadView();     // call it on the store's filter: loads the file, and updates shibori_check
  void LoadShibori();  // loads the file into the store's filter; if that fails, resets this one
  static void SaveShibori(const EventScenarioShibori& info);
  static void SetCacheShiboriInfo(const EventScenarioShibori& info);  // copies these choices into the store's filter

  // ---- lists; chapters without a valid date are left out
  static Chapters GetOpenEventScenarioChapters(const Chapters& check_list);  // returns the chapters that have started
  // Returns the started chapters that pass the filter, newest first.
  Chapters ShiboriInfoEventChapter(const Chapters& need_to_sort_list) const;
  static Chapters ShiboriOpenEventChapter();    // returns the chapters that campaigns open for the player, newest first
  bool IsNoEventStory(EventId event_id) const;  // whether the filter hides the event's chapter

  // Returns whether a chapter passes all filters except is_unread.
  bool Selects(const EventScenarioChapter& chapter) const;
};

}  // namespace Manager::StorySelectData
