// LibraryWindow: the albums with all training cards and all awakened forms, including those that the player doesn't
// have.
#pragma once

#include "data/filters/zukan_shibori.h"
#include "figures/filters/filter_window.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/home_game_window.h"

class CountryChooser;

enum class ZukanType : int32_t { Ikusei, Mission };

struct ZukanEntry {
  ZukanType type{};
  int id = 0;  // the id of a card or of an awakened form, depending on the type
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

// The window with the album's filter and order. It edits a copy until the player confirms.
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
  // Runs when the album's tab is first opened, so that its many icons load only then.
  void OnStart() override { CalculateShiborikomiAndSort(); }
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
