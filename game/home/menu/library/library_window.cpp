/*
 * Shows two albums, one of training cards and one of awakened forms, as scrolling lists of
 * numbered icons. The albums keep no filter or order of their own: both live in the store, one
 * object per album type, and CalculateShiborikomiAndSort rebuilds the list from there. The sort
 * button changes the store's filter directly, while the filter window works on a copy, writes it
 * back in Apply and has the album recalculate through its end callback. An album must be given its
 * type by Init before it calculates anything, because the type chooses the filter, the ids and the
 * totals.
 */
#include "home/menu/library/library_window.h"

#include "cards/training/list/simple_card_list_view.h"
#include "data/cards/character_card_table.h"
#include "data/cards/removed_card_info.h"
#include "data/cards/user_character_card_album.h"
#include "data/data_manager.h"
#include "data/mission/mini_zukan_data.h"
#include "data/mission/mission_character_table.h"
#include "figures/filters/choosers.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "home/tabs/menu_game_screen.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"

using namespace Manager;

static const MenuWindow<LibraryWindow> menuEntry(MenuEntry::library);
static const KnownComponent<ZukanAlbum> knownAlbum;
static const KnownComponent<ZukanList> knownList;

static Object* AboveTheBars() { return HomeSceneController::Instance()->ScreenRect.Get(); }

// Returns a reference into the store, so an assignment through it changes the filter that the
// album reads next.
static ZukanShibori& FilterOf(ZukanType type) {
  return type == ZukanType::Ikusei ? *Store().kyara_zukan_shibori : *Store().mission_zukan_shibori;
}

// Keeps the order in which the filter returns the ids. The lambda is generic because the two calls
// may return different id types, and the entry's type is what later tells which kind a plain
// number is.
static std::vector<ZukanEntry> EntriesOf(ZukanType type) {
  std::vector<ZukanEntry> entries;
  const auto add = [&](const auto& ids) {
    for (const auto id : ids) entries.push_back({type, int(id)});
  };
  type == ZukanType::Ikusei ? add(FilterOf(type).SortInfoIkusei()) : add(FilterOf(type).SortInfoMission());
  return entries;
}

static bool WasObtained(ZukanEntry entry) {
  return entry.type == ZukanType::Ikusei ? Store().user_card_album->HasKyara(CardId(entry.id))
                                         : Store().mini_zukan_info->HasKyara(MissionCharaId(entry.id));
}

// A card that the player has given away counts as collected, but is shown as missing.
static bool IsPossession(ZukanEntry entry) {
  // The removal check applies to cards only. An awakened form can have the same number as a
  // removed card, and without the type check it would then be shown as missing.
  return WasObtained(entry) && !(entry.type == ZukanType::Ikusei && Store().removeCardInfo->HasId(CardId(entry.id)));
}

// ---- ZukanIcon

void ZukanIcon::Show(ZukanEntry entry) {
  // Halves the three colour channels but leaves alpha at 1, so a missing entry looks darker, not
  // transparent.
  const float shade = IsPossession(entry) ? 1 : 0.5f;
  ShowSprite(*card_icon,
             fmt::format("{}_{}", entry.type == ZukanType::Ikusei ? "card_icon" : "kakusei_chara_icon", entry.id));
  card_icon->SetColour({shade, shade, shade, 1});
  // Pads to at least three digits: 7 becomes No.007, while 1234 stays No.1234.
  number->SetText(fmt::format("No.{:03}", entry.id));
}

// Opens the full details only for an entry that the player has now. For others, including cards
// given away, a notice shows just the name.
void ZukanIcon::ShowShousai() {
  const bool isCard = Info().type == ZukanType::Ikusei;
  // Both ids are made from the same number, but only the one that matches isCard is used.
  const CardId card{Info().id};
  const MissionCharaId form{Info().id};
  if (IsPossession(Info())) return isCard ? ShowNewCard(card) : Store().ShowMiniShousai(form, AboveTheBars());
  const std::string& name =
      isCard ? Store().character_card_table->GetInfo(card).name : Store().mission_character_table->GetInfo(form).name;
  Dialog::Notice(isCard ? "カード名" : "覚醒キャラ名", fmt::format("<size=23>\n{}\n</size>", name))
      .BlueTitle()
      .Sound(CommonSE::cancel)
      .Show();
}

void ZukanIcon::Describe(Description& d) {
  LoopContent::Describe(d);
  d.Members<&ZukanIcon::card_icon, &ZukanIcon::number, &ZukanIcon::ShowShousai>();
}

// ---- ZukanShiboriWin

void ZukanShiboriWin::Init(Callback<> end_callback, int tab_id, ZukanType type) {
  zukan_type = type;
  // The reference is to the window's own member, not to the store's filter. The chips below keep
  // using it after Init returns, which works because the member lives as long as the window.
  ZukanShibori& copy = cache_shibori_info = FilterOf(type);
  const bool offersOthers = type == ZukanType::Ikusei && Filter::HasMetOtherCharacters();
  rarity->Bind(Filter::FlagGroup{copy.rarity_subete, copy.rarity_shibori});
  kuni->Bind({copy.kuni_subete, copy.kuni_shibori, copy.kyara_shibori, offersOthers}, *main_win);
  // Chip 1 stands for get_kyara being true. Tapping it again turns the flag off, and tapping
  // another chip always gives false.
  get_kyara_tab->Bind([&copy](int chip) { return copy.get_kyara == (chip == 1); },
                      [&copy](int chip) { copy.get_kyara = chip == 1 && !copy.get_kyara; });
  // The chip's number is used directly as the ZukanSortType, so the chips must stand in the order
  // of that enum.
  sort_type_tab->Bind([&copy](int chip) { return copy.type_sort == ZukanSortType(chip); },
                      [&copy](int chip) { copy.type_sort = ZukanSortType(chip); });
  Open(std::move(end_callback), tab_id);
}

// Replaces the whole filter, the sort direction included, with the copy that Init took and the
// player edited.
void ZukanShiboriWin::Apply() { FilterOf(zukan_type) = cache_shibori_info; }

void ZukanShiboriWin::Describe(Description& d) {
  using T = ZukanShiboriWin;
  FilterWindow::Describe(d);
  d.Members<&T::rarity, &T::get_kyara_tab, &T::sort_type_tab, &T::kuni>();
}

// ---- ZukanAlbum

void ZukanAlbum::Init(ZukanType albumType) {
  type = albumType;
  icons->Init({});
  sortBar->Init({*this, [this](int tab) { OpenShiboriWin(tab); }}, {*this, [this] { ClickSortJun(); }});
}

void ZukanAlbum::CalculateShiborikomiAndSort() {
  // Indexed by the value of type_sort, so the labels must follow the order of ZukanSortType.
  constexpr std::string_view sort_possible_text[] = {"レアリティ", "キャラクター", "図鑑No.", "獲得日時"};
  const ZukanShibori& filter = FilterOf(type);
  sortBar->Show(filter.shibori_check(), sort_possible_text[size_t(filter.type_sort)], filter.jun_direction);

  std::vector<ZukanEntry> entries = EntriesOf(type);
  const int total = type == ZukanType::Ikusei ? Store().character_card_table->GetInfoCount()
                                              : Store().mission_character_table->GetInfoCount();
  // The first number counts obtained entries among those that pass the filter, but the second is
  // the size of the whole table. If the filter leaves 10 entries, 4 of them obtained, and the
  // table has 200, this shows 4/200. The count and the check for an empty list must come before
  // the entries are moved into the list below.
  card_count_text->SetText(fmt::format("{}/{}", std::ranges::count_if(entries, WasObtained), total));
  no_shibori_card_text->SetActive(entries.empty());
  icons->RefreshInfoList(std::move(entries));
}

void ZukanAlbum::ClickSortJun() {
  FilterOf(type).jun_direction = !FilterOf(type).jun_direction;
  CalculateShiborikomiAndSort();
}

void ZukanAlbum::OpenShiboriWin(int tab_id) {
  Instantiate<ZukanShiboriWin>(AboveTheBars()).Init({*this, [this] { CalculateShiborikomiAndSort(); }}, tab_id, type);
}

void ZukanAlbum::Describe(Description& d) {
  using T = ZukanAlbum;
  d.Members<&T::icons, &T::sortBar, &T::card_count_text, &T::no_shibori_card_text>();
}

// ---- LibraryWindow

void LibraryWindow::Init() {
  // The position in the array becomes the type: 0 is Ikusei and 1 is Mission. All albums get their
  // type before OpenTab shows the first one, since its first calculation depends on it.
  for (int type = 0; const auto& album : albums) album->Init(ZukanType(type++));
  OpenTab(0);
}

// The same index selects the tab's button and the album, so both arrays must keep the same order.
void LibraryWindow::OpenTab(int tab) {
  SelectTab(tab_imgs, tab);
  ShowOnly(albums, tab);
}

void LibraryWindow::Describe(Description& d) {
  HomeGameWindow::Describe(d);
  d.Members<&LibraryWindow::albums, &LibraryWindow::tab_imgs, &LibraryWindow::OpenTab>();
}
