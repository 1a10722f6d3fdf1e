/*
 * Shows the list of special voices and carries out its buttons. Open reads the voices and connects
 * the rows; RefreshContent hands the scroll view only ids, and each row fetches its data through
 * VoiceOf when it is drawn. Favourite marks change in voices alone and are compared with the store
 * when they are sent. The ways out share one pattern: stop the sample, post the marks, and go on
 * only if the server accepted them. The filter window edits a copy and has the list refreshed when
 * it is applied.
 */
#include "specialvoice/list/voice_player.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/home/special_voice_info.h"
#include "data/master/server_now.h"
#include "engine/answer.h"
#include "engine/widgets/canvas_group.h"
#include "figures/filters/choosers.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/effects/fade_group.h"
#include "framework/windows/loading_curtain.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "home/shop/voices/special_voice_audio_manager.h"
#include "net/api_manager.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "shell/destinations.h"
#include "shell/home_scene_controller.h"

using namespace Manager;

namespace SpecialVoicePlayer {

static const HouseSubScreenOf<SpecialVoicePlayerView> screen(HouseScreen::SpecialVoicePlayer);
static const KnownComponent<SpecialVoiceScrollView> knownList;

static FilterData& StoredFilter() { return *Store().filterData; }

// ---- a row

void SpecialVoiceContentView::Init(const FuncList& actions) {
  // Each button picks its function by its Action, so the list passed to Init must be in the order
  // of that enum.
  contentButton->OnClick.Add(Calls(actions, listen));
  favoriteButton->OnClick.Add(Calls(actions, flipFavorite));
  playVoiceButton->OnClick.Add(Calls(actions, playTrial));
  stopVoiceButton->OnClick.Add(Calls(actions, stopTrial));
  shopButton->OnClick.Add(Calls(actions, goToShop));
}

void SpecialVoiceContentView::RefreshView(const VoiceData& voice, bool isPlaying) {
  object.SetName(fmt::format("SpecialVoicePlayer::SpecialVoiceContentView#{}", voice.VoiceId));
  voiceNameText->SetText(voice.VoiceName);
  voiceText->SetText(voice.VoiceText);
  ShowSprite(*charaIconImage, voice.Icon);
  ownedBgObj->SetActive(voice.IsVoiceOwned);
  notOwnedBgObj->SetActive(!voice.IsVoiceOwned);
  // Only owned voices can be marked, since UnsentFavorites goes through the player's own voices.
  favoriteButton->object.SetActive(voice.IsVoiceOwned);
  favoriteMark->SetActive(voice.IsFavorite);
  shopButton->object.SetActive(!voice.IsVoiceOwned);
  // Play and stop are never shown together, and a voice without sample files has no play button.
  playVoiceButton->object.SetActive(!isPlaying && !voice.VoiceFileNames.empty());
  stopVoiceButton->object.SetActive(isPlaying);
}

void SpecialVoiceContentView::Describe(Description& d) {
  using T = SpecialVoiceContentView;
  LoopContent::Describe(d);
  d.Members<&T::voiceNameText, &T::voiceText, &T::charaIconImage, &T::ownedBgObj, &T::notOwnedBgObj, &T::favoriteMark,
            &T::contentButton, &T::favoriteButton, &T::playVoiceButton, &T::stopVoiceButton, &T::shopButton>();
}

// ---- the list

using View = SpecialVoicePlayerView;

Task<> View::Prepare() { return ShowSpriteOfHour(backgroundImage, "mahousha_top_bg"); }

Task<> View::Open() {
  // Must come first, because drawing a row looks its id up in voices.
  ReadVoices();
  scrollView->draw = [this](SpecialVoiceContentView& row, int id) { row.RefreshView(VoiceOf(id), id == PlayVoiceId); };
  // In the order of SpecialVoiceContentView::Action: listen, flipFavorite, playTrial, stopTrial,
  // goToShop.
  scrollView->Init({}, {[this](int id) { OnContentView(id); }, [this](int id) { OnFavoriteButton(id); },
                        [this](int id) { OnPlayVoiceButton(id); }, [this](int) { OnStopVoiceButton(); },
                        [this](int id) { OnShopButton(id); }});
  RefreshContent();
  co_await FadeGroup(*canvasGroup, true);
}

// Replaces the whole list, including any favourite marks in it that haven't been sent.
void View::ReadVoices() { voices = Models::GetVoiceDataList(Store(), ServerNow()); }

// The id must be in voices, as the result of the search isn't checked. The rows fulfil this,
// because RefreshContent takes their ids from the same list.
VoiceData& View::VoiceOf(int id) { return *std::ranges::find(voices, id, &VoiceData::VoiceId); }

// Filters a copy, so voices stays complete and marks on hidden rows are still sent later.
void View::RefreshContent() {
  std::vector<int> ids;
  for (const VoiceData& voice :
       Models::ApplyFilter(voices, StoredFilter(), *Store().chara_info_table, Store().specialVoicePlayerSort))
    ids.push_back(voice.VoiceId);
  noMatch->SetActive(ids.empty());
  scrollView->RefreshInfoList(ids);
  filterTabButton->SetTab(StoredFilter().IsFiltering());
  // The flag serves as the index: false takes the first sprite, true the second.
  sortIcon->SetSprite(sortButtonSprites[Store().specialVoicePlayerSort]);
}

// ---- favourites, which are sent to the server when the player leaves

void View::OnFavoriteButton(int id) {
  // The filter isn't applied again here, so under a favourites filter a voice that has just lost
  // its mark stays in view until the next RefreshContent.
  VoiceOf(id).IsFavorite = !VoiceOf(id).IsFavorite;
  scrollView->RedrawNoRefreshLoop();
}

// Collects only the differences from the store: a mark set here but not there goes to added, the
// reverse to deleted. A voice flipped twice is equal again and isn't sent. Without differences the
// result is empty, and no request is needed.
std::optional<SpecialVoiceFavoritesAPI> View::UnsentFavorites() const {
  std::vector<int> added, deleted;
  for (const auto& [id, isFavorite] : Store().special_voice_info->specialVoiceInfoList) {
    const auto shown = std::ranges::find(voices, id, &VoiceData::VoiceId);
    if (shown != voices.end() && shown->IsFavorite != isFavorite) (shown->IsFavorite ? added : deleted).push_back(id);
  }
  if (added.empty() && deleted.empty()) return std::nullopt;
  return SpecialVoiceFavoritesAPI(added, deleted);
}

// Doesn't wait for the reply, unlike PostFavorites. It is what heldEdits calls.
void View::SendFavorites() const {
  if (const auto marks = UnsentFavorites()) ApiManager::Instance()->Post(*marks);
}

Task<bool> View::PostFavorites() {
  const auto marks = UnsentFavorites();
  // Having nothing to send counts as success.
  co_return !marks || co_await PostAndWait(*marks);
}

// ---- samples

void View::OnPlayVoiceButton(int id) {
  // Has to precede the next line, since it sets PlayVoiceId back to 0.
  OnStopVoiceButton();
  PlayVoiceId = id;
  scrollView->RedrawNoRefreshLoop();
  trial = StartTask(PlayTrial(id));
}

Task<> View::PlayTrial(int id) {
  co_await audio->PlayVoice(VoiceOf(id).VoiceFileNames);
  // Reached only when the sample ends by itself. If it is stopped, OnStopVoiceButton ends this
  // task and resets the row.
  PlayVoiceId = 0;
  scrollView->RedrawNoRefreshLoop();
}

void View::OnStopVoiceButton() {
  // The task is stopped before the sound, so that PlayTrial doesn't continue when its voice falls
  // silent.
  trial.Stop();
  audio->StopVoice();
  PlayVoiceId = 0;
  scrollView->RedrawNoRefreshLoop();
}

// ---- leaving the list, after the server has accepted the favourites

void View::OnContentView(int id) {
  // The task leaving is shared by all the ways out, so a second tap while the server is being
  // asked has no effect.
  if (VoiceOf(id).IsVoiceOwned && !leaving.IsRunning()) leaving = StartTask(Listen(id));
}

Task<> View::Listen(int id) {
  OnStopVoiceButton();
  // If the server refuses, the player stays on the list and the marks remain in voices for another
  // attempt.
  if (!co_await PostFavorites()) co_return;
  Store().selectSpecialVoiceId = SpecialVoiceId(id);
  SceneManager::Instance()->LoadScene("SpecialVoice");
}

void View::OnShopButton(int id) {
  if (!leaving.IsRunning()) leaving = StartTask(GoToShop(id));
}

Task<> View::GoToShop(int id) {
  OnStopVoiceButton();
  if (!co_await PostFavorites()) co_return;
  HomeScreenDisplayInfo& display = *Store().homeScreenDisplayInfo;
  // The voice, the page of the menu and the way back are stored before the tab changes, because
  // ChangeScreen receives nothing but the name of the tab.
  display.specialVoiceId = SpecialVoiceId(id);
  display.SetMenuScreen(Home::MenuScreenStatus::item_shop);
  Home::GoTo::NoteWayBackFromShop([] { Home::GoTo::House(HouseScreen::SpecialVoicePlayer); });
  const Signal covered;  // given when the shop has opened at this voice
  LoadingCurtain& curtain = *SceneManager::Instance()->GetCurtain();
  curtain.object.SetActive(true);
  curtain.Show([covered] { covered.Give(); });
  // The tab changes only after the curtain has called back.
  co_await covered;
  HomeSceneController::Instance()->ChangeScreen("Menu");
}

void View::OnCloseButton() {
  if (!leaving.IsRunning()) leaving = StartTask(Leave());
}

Task<> View::Leave() {
  OnStopVoiceButton();
  if (!co_await PostFavorites()) co_return;
  // Remembers the top of the house as the current place, in step with the screen that is shown
  // next.
  Store().homeScreenDisplayInfo->SetMagicalHouseStatus(HouseScreen::MagicalHouseTop);
  gameScreen->SwitchMagicalHouseTopScreen();
}

// ---- the bar

void View::OnSortButton() {
  // Kept in the store and not in the view, so the order outlasts this screen.
  Store().specialVoicePlayerSort = !Store().specialVoicePlayerSort;
  RefreshContent();
}

void View::OnFilterButton() {
  Instantiate<SpecialVoiceFilterView>(winParent.Get()).Init({*this, [this] { RefreshContent(); }});
}

void View::OnHelpButton() { Util::OpenHelpWindow(Util::HelpType::SpecialVoicePlayerView); }

void View::Describe(Description& d) {
  using T = View;
  d.Members<&T::canvasGroup, &T::backgroundImage, &T::sortIcon, &T::sortButtonSprites, &T::filterTabButton,
            &T::scrollView, &T::noMatch, &T::winParent, &T::audio>();
  d.Members<&T::OnCloseButton, &T::OnSortButton, &T::OnFilterButton, &T::OnHelpButton>();
}

// ---- the filter

void SpecialVoiceFilterView::Init(Callback<> callback) {
  onApplied = std::move(callback);
  // The reference is to the member TempFilterData and not to the stored filter, so the choosers
  // bound below change only the window's copy.
  FilterData& copy = TempFilterData = StoredFilter();
  ownedTabButtons->BindPair(copy.IsOwned);
  favoriteTabButtons->BindPair(copy.IsFavorite);
  countries->Bind({copy.AllCharacters, copy.Countries, copy.Characters}, *panel);
  window->Open();
}

void SpecialVoiceFilterView::Reset() {
  // Assigns new values to the same object, so the choosers stay bound and only need to be redrawn.
  // The stored filter is untouched until Apply.
  TempFilterData = {};
  ownedTabButtons->Refresh();
  favoriteTabButtons->Refresh();
  countries->Refresh();
}

void SpecialVoiceFilterView::Apply() {
  // Stored before the callback, because RefreshContent reads the stored filter.
  StoredFilter() = TempFilterData;
  onApplied();
  Close();
}

void SpecialVoiceFilterView::Close() { CloseAndDestroy(*window, object); }

void SpecialVoiceFilterView::Describe(Description& d) {
  using T = SpecialVoiceFilterView;
  d.Members<&T::window, &T::panel, &T::ownedTabButtons, &T::favoriteTabButtons, &T::countries, &T::Reset, &T::Apply,
            &T::Close>();
}

}  // namespace SpecialVoicePlayer
