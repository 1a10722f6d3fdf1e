// LibraryWindow: the albums of all training cards and all awakened forms, held or not.
#pragma once

#include "data/filters/zukan_shibori.h"
#include "figures/filters/filter_window.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/home_game_window.h"

class CountryChooser;

enum class ZukanType : int32_t { Ikusei, Mission };

struct ZukanEntry {
  ZukanType type{};
  int id = 0;  // of a card, or of a form
  bool operator==(const ZukanEntry&) const = default;
};

class ZukanIcon : public LoopContentBase<ZukanEntry> {
 public:
  void Show(ZukanEntry entry);
  static void Describe(Description& d);

 private:
  void ShowShousai();

  Ref<Image> card_icon;
  Ref<Text> number;
};

class ZukanList : public ContentLoopVertical<ZukanEntry, ZukanIcon> {};

// It edits a copy of the album's filter and order.
class ZukanShiboriWin : public FilterWindow {
 public:
  void Init(Callback<> end_callback, int tab_id, ZukanType type);
  static void Describe(Description& d);

 private:
  void ResetFilters() override { cache_shibori_info.ResetShibori(); }
  void ResetSort() override { cache_shibori_info.ResetSort(); }
  void Apply() override;

  ZukanType zukan_type{};
  Manager::ZukanShibori cache_shibori_info;
  Ref<ChipGroup> rarity, get_kyara_tab, sort_type_tab;
  Ref<CountryChooser> kuni;
};

class ZukanAlbum : public Component {
 public:
  void Init(ZukanType type);
  void OnStart() override { CalculateShiborikomiAndSort(); }  // when its tab is first opened: its icons are many files
  static void Describe(Description& d);

 private:
  void CalculateShiborikomiAndSort();
  void ClickSortJun();
  void OpenShiboriWin(int tab_id);

  ZukanType type{};
  Ref<ZukanList> icons;
  Ref<SortBar> sortBar;
  Ref<Text> card_count_text;
  Ref<Object> no_shibori_card_text;
};

class LibraryWindow : public HomeGameWindow {
 public:
  static void Describe(Description& d);

 private:
  void Init() override;
  void OpenTab(int tab);

  std::array<Ref<ZukanAlbum>, 2> albums;  // by ZukanType
  std::array<Ref<Z8TabButton>, 2> tab_imgs;
};
