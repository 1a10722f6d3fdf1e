/*
 * Lists a character's voices by tab, and lets the player pick one, mark favourites, unlock more
 * and narrow the list in a filter window. A change of tab and a confirmed filter both lead to
 * Refresh, which builds the list anew from the tables and the stored filter. Favourites are
 * written straight into the caller's dictionary. Closing takes two stages: the caller receives an
 * action and runs it when its own saving is done, and only then are the marks and the filter
 * stored and the window destroyed.
 */
#include "room/phonograph/select_voice_win.h"

#include <set>

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/voices/phonograph.h"
#include "data/voices/voice_tables.h"
#include "engine/templates/templates.h"
#include "figures/filters/filter_window.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "room/phonograph/voice_buy_windows.h"
#include "room/phonograph/voice_list.h"
#include "util/storage/stored_collections.h"

using namespace Manager;
using namespace Phonograph;

constexpr int seasonTab = 1, rewardTab = 3;

static PhonographShibori& StoredFilter() { return *Store().phonographShibori; }
static PhonographVoiceInfo& Voices() { return *Store().phonographVoiceInfo; }

// ---- the list

void PhonographSelectVoiceWin::Init(CharaId speaker, Favorites& favorites, Callback<Callback<>> onDone) {
  chara = speaker;
  voiceDic = &favorites;
  callback = std::move(onDone);
  // Taken once, so that the lists and counts agree for as long as the window is open, even if a
  // voice is released meanwhile.
  accessTime = ServerNow();
  StoredFilter().LoadView();
  // The rows ask the dictionary itself, so after a change a redraw is enough.
  contentLoop->isFavorite = [this](PhonographId id) { return voiceDic->Get(id); };
  contentLoop->Init(
      {}, {[this](PhonographId id) { OnContentButton(id); }, [this](PhonographId id) { OnFavoritesButton(id); },
           [this](PhonographId id) { BuyVoice(id); }});
  // tab is still 0 here, so OnTabButton doesn't take this for a repeated tap and fills the list.
  OnTabButton(seasonTab);
  // Scrolls to the selected voice only if the first tab lists it after filtering.
  if (const PhonographId chosen = Store().phonographData->selectPhonographId;
      std::ranges::count(contentLoop->InfoList(), chosen) > 0)
    contentLoop->UpdateVerticalScrollbar(chosen);
  window->Open();
}

Ids PhonographSelectVoiceWin::StartedVoices(int ofTab, bool ownedOnly) const {
  return Store().phonographVoiceTable->GetIdList(Store().character_voice_table->GetPhonographIdList(chara, ownedOnly),
                                                 ofTab, accessTime);
}

// The reward tab shows only voices that the player owns. The other tabs also show those that can
// still be unlocked.
Ids PhonographSelectVoiceWin::TabList() const { return StartedVoices(tab, tab == rewardTab); }

void PhonographSelectVoiceWin::OnTabButton(int next) {
  // Stores the new tab and compares it with the former one in one step. A tap on the open tab ends
  // here.
  if (std::exchange(tab, next) == next) return;
  viewedTabs.push_back(tab);
  // Tabs are counted from 1, the buttons from 0.
  SelectTab(tabButtons, tab - 1);
  Refresh();
}

void PhonographSelectVoiceWin::Refresh() {
  PhonographShibori& filter = StoredFilter();
  filter.SetShiboriCheck();
  shiboriTabButton->SetTab(filter.shibori_check);
  const Ids all = TabList();
  Ids shown = filter.Shibori(all, *voiceDic);
  std::ranges::sort(shown);
  // Tells two kinds of empty list apart: the tab has no voices at all, or the filter hides them
  // all.
  notText->SetActive(all.empty());
  shiboriText->SetActive(!all.empty() && shown.empty());
  contentLoop->RefreshInfoList(std::move(shown));
  ShowCount();
}

void PhonographSelectVoiceWin::ShowCount() {
  // Counts without the filter: a tab with 12 voices of which the player owns 5 shows 5/12. In the
  // reward tab both numbers are equal.
  contentCountText->SetText(fmt::format("{}/{}", StartedVoices(tab, true).size(), TabList().size()));
}

void PhonographSelectVoiceWin::OpenFilter() {
  const auto hasSecondYear = [this](int ofTab) {
    return std::ranges::any_of(StartedVoices(ofTab, false), [](PhonographId id) {
      return Store().phonographVoiceTable->GetInfo(id).release_year == 2;
    });
  };
  // Years are offered once this character has a voice from the second year in either list. Before
  // that, there is nothing to choose between.
  Instantiate<PhonographRefineWindow>(&object).Init({*this, [this] { Refresh(); }},
                                                    hasSecondYear(0) || hasSecondYear(seasonTab));
}

// ---- its rows

void PhonographSelectVoiceWin::OnContentButton(PhonographId id) {
  // The selection has to be stored before Close, because the controller reads it there to decide
  // whether to save and what to play.
  Store().phonographData->SetSelectPhonographId(id);
  Voices().SetNewList(id);
  contentLoop->Redraw();
  Close();
}

void PhonographSelectVoiceWin::OnFavoritesButton(PhonographId id) {
  (*voiceDic)[id] = !voiceDic->Get(id);
  contentLoop->Redraw();
}

void PhonographSelectVoiceWin::BuyVoice(PhonographId id) {
  // Both ways of buying end in BuyCallBack. A voice that is sold in a pack needs a question first,
  // since the purchase covers more than the voice that was tapped.
  const Callback<> bought{*this, [this] { BuyCallBack(); }};
  if (Store().phonographVoiceTable->GetInfo(id).sell_type != PhonographVoiceTable::soldInPack)
    return Instantiate<VoiceBuyWindow>(&object).Init(id, bought);
  Dialog::Confirm("ボイスパック購入確認", "このボイスはパック販売です。\n購入しますか？",
                  {*this, [this, id, bought] { Instantiate<PackVoiceBuyWindow>(&object).Init(id, false, bought, {}); }})
      .Show();
}

void PhonographSelectVoiceWin::BuyCallBack() {
  // Redraws the rows without filtering them again, so the voice stays in its place even if the
  // filter would now hide it. Only the number of owned voices has to be counted anew.
  contentLoop->Redraw();
  ShowCount();
}

// ---- closing

void PhonographSelectVoiceWin::Close() {
  // Both a pick and a plain close come through here, so the caller gets to send changed favourites
  // in either case.
  callback(Callback<>{*this, [this] { window->Close([this] { SaveMarksAndGo(); }); }});
}

void PhonographSelectVoiceWin::SaveMarksAndGo() {
  // Only tabs that were opened are passed on, with their unowned voices too. A tab can occur more
  // than once, as viewedTabs grows with each switch.
  for (const int viewed : viewedTabs) Voices().SetNewAppearanceList(StartedVoices(viewed, false));
  Util::SaveList(Util::PPKeys::PhonographContentNewMark, Voices().GetNewList());
  Util::SaveList(Util::PPKeys::PhonographContentNewAppearanceMark, Voices().GetNewAppearanceList());
  Util::Save();
  PhonographShibori::SeveShibori(StoredFilter());
  // Comes last, since the steps above still read the window's fields.
  Destroy(object);
}

void PhonographSelectVoiceWin::Describe(Description& d) {
  using T = PhonographSelectVoiceWin;
  d.Members<&T::window, &T::contentLoop, &T::tabButtons, &T::shiboriTabButton, &T::contentCountText, &T::shiboriText,
            &T::notText, &T::OnTabButton, &T::OpenFilter, &T::OnDefaultButton, &T::Close>();
}

// ---- PhonographRefineWindow

void PhonographRefineWindow::Init(Callback<> callback, bool yearActive) {
  detailCallback = std::move(callback);
  // The copy has to be filled before the chips are bound to its fields.
  cacheShiboriInfo = StoredFilter();
  favoriteButtons->BindPair(cacheShiboriInfo.favorite);
  getButtons->BindPair(cacheShiboriInfo.get);
  yearButtonObj->SetActive(yearActive);
  if (yearActive) BindYears();
  window->Open();
}

void PhonographRefineWindow::BindYears() {
  // The set keeps each year once and in ascending order, however many voices share it.
  std::set<int> released;
  for (const auto& [id, voice] : Store().phonographVoiceTable->GetDict())
    if (voice.release_year != 0) released.insert(voice.release_year);

  // The chip for "all" is already in the window, and serves as the template for the years' chips.
  const Object& allYears = *yearButtons->object.Children().front();
  std::vector<int> years{0};  // the year of each chip; 0 is "all"
  for (const int year : released) {
    years.push_back(year);
    // The filter needs an entry for the year before the chips are bound, because they look it up
    // there and ToggleYear compares all entries.
    cacheShiboriInfo.SetYearDic(year);
    Instantiate(allYears, &yearButtons->object).GetAllInChildren<Text>().front()->SetText(fmt::format("{}年目", year));
  }
  PhonographShibori& filter = cacheShiboriInfo;
  // Chips and years share their index: with years {0, 1, 2}, chip 2 toggles year 2. The list is
  // captured by value because it ends with this method, while filter refers to a field that stays.
  yearButtons->Bind(
      [&filter, years](int chip) { return chip == 0 ? filter.year_subete : filter.year_shibori.Get(years[chip]); },
      [&filter, years](int chip) { chip == 0 ? ChooseAllYears(filter) : ToggleYear(filter, years[chip]); });
}

void PhonographRefineWindow::OnResetButton() {
  // Resets only the copy, so closing without confirming leaves the stored filter as it was.
  cacheShiboriInfo.Reset();
  for (const auto& chips : {favoriteButtons, getButtons, yearButtons}) chips->Refresh();
}

void PhonographRefineWindow::OnOkButton() {
  // Has to come before detailCallback, which refreshes the list from the stored filter.
  StoredFilter() = cacheShiboriInfo;
  detailCallback();
  OnClose();
}

void PhonographRefineWindow::OnClose() { CloseAndDestroy(*window, object); }

void PhonographRefineWindow::Describe(Description& d) {
  using T = PhonographRefineWindow;
  d.Members<&T::window, &T::favoriteButtons, &T::getButtons, &T::yearButtons, &T::yearButtonObj, &T::OnResetButton,
            &T::OnOkButton, &T::OnClose>();
}
