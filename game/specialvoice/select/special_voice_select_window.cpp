/*
 * Fills three tabs with cards, backgrounds and music, and keeps the player's choices until Close.
 * Init stores the setup, builds the lists and shows the recommended background. After that, a
 * click on a card writes to the caller's character, a click on a background only loads a preview,
 * and a click on music plays it. Names of loaded files gather in unloadFileNameList, which Close
 * works off before it reports back through setup->closed. The two Work members hold running tasks,
 * so that Close can stop them.
 */
#include "specialvoice/select/special_voice_select_window.h"

#include "cards/training/list/simple_card_list_view.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/items/background_table.h"
#include "data/items/bgm_table.h"
#include "data/player/story_texts.h"
#include "engine/templates/templates.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "home/partner_select/choice_lists.h"
#include "home/partner_select/collection_bar.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "shell/backgrounds/preview_mode.h"
#include "util/storage/pp_keys.h"

using namespace Manager;
using party::IkuseiCardInfo;
using Window = SpecialVoiceSelectWindow;

static const KnownComponent<Window> knownWindow;

// Loading, previewing and unloading take the file name from here, so they agree on which file a
// background means.
static std::string PictureOf(BackgroundId id) {
  return Store().background_table->GetInfo(id).image_name + std::string(Util::GetBGTimeString());
}

Task<> Window::Init(Setup given) {
  // Must come first, since the steps below read the setup. It holds the characters by reference,
  // so the caller's vector has to outlive the window's use of it.
  setup.emplace(std::move(given));
  preview->panel = panel;
  preview->ended.Add(*this, [this] { backgroundPreviewImage->object.SetActive(false); });
  InitCards();
  InitBackgrounds();
  InitMusic();
  // Comes after InitMusic because, on a tab other than music, ClickTab asks bgmList whether a
  // trial is on.
  ClickTab(int(selectTabId));
  co_await SetBackground();
}

void Window::Open() { window->Open(); }

void Window::ClickTab(int tabId) {
  selectTabId = TabType(tabId);
  SelectTab(upperTabButtons, tabId);
  ShowOnly(tabParents, tabId);
  // Leaving the music tab ends a trial by going back to the chosen piece. Without a trial nothing
  // is called, so changing tabs doesn't restart the music.
  if (selectTabId != TabType::BGM && bgmList->IsTrialOn()) bgmList->PlayChosen();
}

void Window::Close() {
  previewing.Stop();
  if (bgmList->IsTrialOn()) bgmList->PlayChosen();
  // An earlier load that is still running must not finish later and put an older choice on the
  // screen.
  settingBackground.Stop();
  // shownBackground changes only once a picture has been loaded, so this compares the choice with
  // what is really shown. Picking another background and then the first one again loads nothing.
  if (shownBackground != backgroundList->Selected()) settingBackground = StartTask(SetBackground());
  for (const std::string& inUse :
       {PictureOf(backgroundList->Selected()), Store().bgm_table->GetInfo(bgmList->Selected(), false).file_name})
    unloadFileNameList.erase(inUse);
  // The exchange leaves the member empty, so the next visit starts a fresh list. As a set, it
  // holds a file once however often it was clicked.
  for (const std::string& name : std::exchange(unloadFileNameList, {}))
    ResourceManager::Instance()->UnloadResource(name);
  window->Close();
  // The caller may get this while the new background is still loading, because settingBackground
  // goes on after the window has closed.
  setup->closed();
}

// ---- characters

void Window::InitCards() {
  // Collects pointers into the caller's vector, so that choices land there directly and sorting
  // leaves the caller's order alone. The vector must not grow or shrink afterwards, or the
  // pointers would dangle.
  for (SpecialVoiceLayered2dCharacter& one : setup->characters) layered2dSelect.push_back(&one);
  std::ranges::stable_sort(layered2dSelect, {}, [](const auto* one) { return one->CharaId; });
  const int count = int(layered2dSelect.size());
  characterTabs->SetActive(count > 1);
  if (count < 2) cardPanel->Fill(0, 0, 0, 12);
  ShowFirst(tabButtons, count);
  // Stops at the shorter of the two: three characters with two labels fill two labels.
  for (int i = 0; i < std::min(count, int(tabTexts.size())); ++i)
    tabTexts[i]->SetText(Store().chara_info_table->GetCharaInfo(layered2dSelect[i]->CharaId).chara_name);

  const auto cardOf = [](int rowId) { return Store().my_card->GetCardInfo(rowId)->card_id; };
  // Compares row ids, not card ids: of two copies of the same card, only the one chosen is marked
  // as in use.
  const auto isWorn = [this](int rowId) {
    return std::ranges::any_of(layered2dSelect, [=](const auto* one) { return one->SelectRowId == rowId; });
  };
  // Kept by the list after InitCards has returned, hence the copy of cardOf. A card whose
  // character has no part in this voice has no wearer and isn't masked.
  const auto isUnfit = [=, this](int rowId) {
    const auto* wearer = WearerOf(cardOf(rowId));
    return wearer && !wearer->CanWear(cardOf(rowId));
  };
  Store().library_shibori_info->SetView(LibraryViewMode::specialVoice);
  // The count shows the cards that pass the filter and those there are, such as 12/40. Both
  // numbers follow the selected character, because GetDisplayPartyCard reads Selected() at each
  // call.
  cardList->Init({
      .sortType = {SortType::rearity, SortType::zukan_num, SortType::get_time},
      .isOtherChara = true,
      .filtersCharacters = false,
      .questions = {.isMask = isUnfit, .isInUse = isWorn},
      .getDisplayCardList = [this] { return GetDisplayPartyCard(true); },
      .getDisplayCardCount =
          [this] { return fmt::format("{}/{}", GetDisplayPartyCard(true).size(), GetDisplayPartyCard(false).size()); },
      .actions = {[this](const IkuseiCardInfo& card) { PartnerCardClick(card); },
                  [](const IkuseiCardInfo& card) { ShowNewCard(card.cardId); }},
      .windowParent = popupParent,
  });
  SelectTab(tabButtons, selectCharacter);
}

void Window::ClickCharacter(int index) {
  // Set before the refresh, since the list fetches its cards through Selected().
  selectCharacter = index;
  SelectTab(tabButtons, index);
  cardList->RefreshInfoList(true);
}

// Needs at least one character in the setup, as Selected() indexes the list without a check.
std::vector<IkuseiCardInfo> Window::GetDisplayPartyCard(bool needRefineAndSort) const {
  auto cards = Store().my_card->GetCharaCardList(Selected().CharaId);
  if (needRefineAndSort) cards = Store().library_shibori_info->SortInfo(cards);
  std::vector<IkuseiCardInfo> entries;
  for (const auto& card : MyCard::GetMyCardList(cards)) entries.push_back({card->row_id, card->card_id});
  return entries;
}

SpecialVoiceLayered2dCharacter* Window::WearerOf(CardId card) const {
  const auto wearer = std::ranges::find(layered2dSelect, Store().character_card_table->GetInfo(card).chara_id,
                                        [](const auto* one) { return one->CharaId; });
  return wearer == layered2dSelect.end() ? nullptr : *wearer;
}

// The card goes to the character it belongs to, not to the open tab. An unfit card stops at the
// notice and changes nothing. Otherwise only the row id is stored; the figure changes its clothes
// after `closed`.
void Window::PartnerCardClick(const IkuseiCardInfo& card) {
  SpecialVoiceLayered2dCharacter* const wearer = WearerOf(card.cardId);
  if (wearer && !wearer->CanWear(card.cardId))
    return Dialog::Notice("確認", "\nこのボイスでは\nこのカードは選択できません。\n").Show();
  if (wearer) wearer->SelectRowId = card.rowId;
  cardList->RefreshInfoList(false);
}

// ---- backgrounds

void Window::InitBackgrounds() {
  backgroundList->RecommendId = setup->recommended;
  backgroundList->Init({},
                       {[this](BackgroundId id) { BackgroundClick(id); },
                        [this](BackgroundId id) { Instantiate<DescriptionWindow>(popupParent.Get()).OpenWindow(id); }});
  backgroundBar->Init({Util::PPKeys::SpecialVoiceBackgroundSortType, Util::PPKeys::SpecialVoiceBackgroundSortOrderType,
                       Home::BackgroundCollection(), [this](const std::vector<int>& ids) {
                         backgroundList->RefreshInfoList(Home::As<BackgroundId>(ids));
                       }});
  BackgroundClick(setup->recommended);
}

void Window::BackgroundClick(BackgroundId id) {
  if (id == backgroundList->Selected()) return;
  backgroundList->Select(id);
  background_illust_name->SetText(Store().background_table->GetInfo(id).background_name);
  const std::string picture = PictureOf(id);
  unloadFileNameList.insert(picture);
  // Cleared before the load starts, so that Preview waits for the new picture. After ShowSprite,
  // it could wipe out the result of a callback that had already run.
  isPreviewLoaded = false;
  // One load serves both places: the sprite of the small picture is reused for the whole screen.
  const auto finish = [this] {
    backgroundPreviewImage->SetSprite(previewImage->GetSprite());
    isPreviewLoaded = true;
  };
  ShowSprite(*previewImage, picture, {*this, finish});
}

void Window::OnRecommendButton() { BackgroundClick(setup->recommended); }

void Window::OnPreviewButton() {
  // A second tap during the wait is ignored; another Preview would toggle the mode once more.
  if (!previewing.IsRunning()) previewing = StartTask(Preview());
}

Task<> Window::Preview() {
  // As a local object it lasts until the coroutine ends, and so covers the wait for the picture.
  const LoadingScreen untilThere;
  if (!isPreviewLoaded) co_await Until([this] { return isPreviewLoaded; });
  backgroundPreviewImage->object.SetActive(true);
  preview->Toggle();
}

Task<> Window::SetBackground() {
  // Copied before the wait, because the selection can change during loading; shownBackground then
  // still names the picture that was handed over.
  const BackgroundId chosen = backgroundList->Selected();
  const Asset<Sprite> picture =
      co_await WithLoadingScreen(ResourceManager::Instance()->GetSpriteAsync(PictureOf(chosen)));
  shownBackground = chosen;
  setup->setBackground(chosen, picture);
}

// ---- music

void Window::InitMusic() {
  bgmList->playChosen = {*this, [this] { AudioManager::Instance()->PlayBgm(bgmList->Selected()); }};
  bgmList->Select(BgmId::defaultHomeBgm);
  bgmList->Init({}, {[this](BgmId id) { BgmNameClick(id); },
                     [this](BgmId id) { Instantiate<DescriptionWindow>(popupParent.Get()).OpenWindow(id); },
                     [this](BgmId id) {
                       // A piece that is merely tried also counts as loaded, so Close can unload
                       // it.
                       unloadFileNameList.insert(Store().bgm_table->GetInfo(id, true).file_name);
                       bgmList->ToggleTrial(id);
                     }});
  bgmBar->Init({Util::PPKeys::SpecialVoiceBgmSortType, Util::PPKeys::SpecialVoiceBgmSortOrderType,
                Home::MusicCollection(),
                [this](const std::vector<int>& ids) { bgmList->RefreshInfoList(Home::As<BgmId>(ids)); }});
}

void Window::BgmNameClick(BgmId id) {
  if (id == bgmList->Selected()) return;
  // Selected before PlayChosen, whose callback plays whatever Selected() returns at that moment.
  bgmList->Select(id);
  unloadFileNameList.insert(Store().bgm_table->GetInfo(id, true).file_name);
  bgmList->PlayChosen();
}

void Window::Describe(Description& d) {
  using T = Window;
  d.Members<&T::window, &T::panel, &T::popupParent, &T::characterTabs, &T::cardPanel, &T::upperTabButtons,
            &T::tabButtons, &T::tabTexts, &T::tabParents, &T::cardList, &T::backgroundList, &T::bgmList,
            &T::backgroundBar, &T::bgmBar, &T::background_illust_name, &T::previewImage, &T::backgroundPreviewImage,
            &T::preview>();
  d.Members<&T::ClickTab, &T::ClickCharacter, &T::OnRecommendButton, &T::OnPreviewButton, &T::Close>();
}
