/*
 * Shows the stamp card page by page and presses new stamps on. InitOpen makes a first choice of
 * page and starts Open, which loads the background and, if needed, the stamp data, settles the
 * page and only then makes the window visible. From then on currentPage drives all drawing,
 * whether a tab or a swipe changed it. One animation at a time is held in stamping, and it is
 * stopped when the page changes or the window closes.
 */
#include "home/daily/stamps/stamp_rally_window.h"

#include "daily/stamp_rewards.h"
#include "data/data_manager.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/stamp_rally.h"
#include "engine/input/pointer.h"
#include "framework/controls/tap_block.h"
#include "framework/controls/z8_button_slide.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/story_api.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/loading_screen.h"
#include "resources/show_sprite.h"
#include "shell/destinations.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Home {

// One stamp on the card, or the place where it will be.
class StampRallyImageSet : public Component {
 public:
  // Expects a fresh object: the sprite and the colour are only ever set, not put back, so
  // RedrawStampImage makes new stamps instead of updating old ones.
  void Show(std::string chapters, bool isClear, bool isLast) {
    label->SetText(std::move(chapters));
    if (isLast) Stamp->SetSprite(lastSprite);
    Stamp->object.SetActive(isClear);
    if (isClear) labelPlate->SetColour(clearColour);
  }

  // The stamp drops from 2.2 times its size to 1, and OutBack carries it slightly past that before
  // it settles. The plate keeps its colour until the page is redrawn.
  void Press() {
    Stamp->object.SetActive(true);
    Stamp->object.SetLocalScale(2.2f);
    ScaleTo(Stamp->object, 1, 0.25).SetEase(Ease::OutBack);
    burst->SetActive(true);
  }

  static void Describe(Description& d) {
    using T = StampRallyImageSet;
    d.Members<&T::Stamp, &T::labelPlate, &T::label, &T::burst, &T::lastSprite, &T::clearColour>();
  }

 private:
  Ref<Image> Stamp, labelPlate;
  Ref<Text> label;
  Ref<Object> burst;
  Asset<Sprite> lastSprite;
  Colour clearColour;
};

namespace {

HomeData::StampRallyInfo& Stamps() { return *Store().stamp_rally_info; }
HomeSceneController& Scene() { return *HomeSceneController::Instance(); }

// Finds the part through the first stamp of the page. A page number need not equal its part, which
// is a float. A page without stamps gives 0.
float ConvertPageIdToPartId(int page) {
  const std::vector<int>& ids = Store().stampRallyCardTable->GetInfo(page).stamp_ids;
  return ids.empty() ? 0 : StampOf(ids.front()).part_id;
}

// Searches in the order of the table. The result 0 means that no page fits, and Open takes it as
// "not chosen yet".
int FirstPageWhere(const std::function<bool(float part)>& isWanted) {
  for (const auto& page : Store().stampRallyCardTable->GetActivePageList())
    if (isWanted(ConvertPageIdToPartId(page.page_id))) return page.page_id;
  return 0;
}

// Places the stamps in centred rows of three.
Vec2 PlaceOfStamp(int index, int count) {
  constexpr int perRow = 3;
  constexpr Vec2 pitch{200, -196};
  // rows is rounded up, and inRow is smaller for a last row that isn't full. Of 5 stamps, index 4
  // is in row 1 of 2 with inRow 2, so it lies at (0.5 * 200, 0.5 * -196) = (100, -98).
  const int row = index / perRow, rows = (count + perRow - 1) / perRow, inRow = std::min(perRow, count - row * perRow);
  return pitch * Vec2(float(index % perRow) - float(inRow - 1) / 2, float(row) - float(rows - 1) / 2);
}

// While the screens are changing, no tab counts as open, not even the one being changed to.
bool IsTabOpen(const Object& tab) {
  return Scene().screenState != HomeSceneController::ScreenState::Changing && &Scene().actualScreen->object == &tab;
}

// Does nothing on tabs other than Home, whose interface is the only one switched here.
void ShowMainScreen(bool isShown) {
  if (Scene().actual_screen_name == "Home") Scene().home_screen->SetHomeUiActive(isShown);
}

}  // namespace

// ---- opening and closing

void StampRallyWindow::InitOpen(StampRallyPage setPage, float partIdValue, Callback<> closeCallback,
                                bool forceReceivePage) {
  // Stays hidden until Open has loaded everything and drawn the page.
  object.SetActive(false);
  pageCount = int(Store().stampRallyCardTable->GetActivePageList().size());
  if (pageCount == 0) {
    Dialog::Alert("確認", "スタンプラリー公開期間外です\nホームへ戻ります", [] { GoTo::Tab("Home"); })
        .Sound(CommonSE::cancel)
        .Show();
    return Destroy(object);
  }
  currentPage = int(setPage);
  // An explicit page wins over partIdValue. If no page has that part, currentPage stays 0 and Open
  // chooses.
  if (currentPage == 0) currentPage = FirstPageWhere([=](float part) { return part == partIdValue; });
  this->closeCallback = std::move(closeCallback);
  swipeCurtain->OnSlide.Add(*this, [this](const PointerEvent& slide) { OnChangeSlide(slide.delta.x); });
  StartTask(Open(forceReceivePage));
}

Task<> StampRallyWindow::Open(bool forceReceivePage) {
  co_await ShowSpriteOfHour(backImage, "myroom_bg");
  // The request is skipped if the store reports it as already made. If it fails, the window goes
  // away without having been visible, and the call isn't marked as made.
  if (!Stamps().GetCalledStampRallyInfoApi(pageCount) && !co_await PostAndWait(StampRallyApi(true)))
    co_return Destroy(object);
  Stamps().SetCalledStampRallyInfoApi(pageCount);
  Util::Delete(Util::PPKeys::STAMP_REWARDS_TO_TELL);
  Util::Save();
  if (!IsTabOpen(*object.Parent())) co_return Destroy(object);  // the player has changed to another tab meanwhile

  // The newest stamp is taken to be the one with the highest id: new stamps 4 and 9 open the page
  // of 9. This replaces a page chosen earlier.
  if (forceReceivePage && !Stamps().NewStampIds().empty())
    currentPage = Store().stampRallyCardTable->GetPageId(std::ranges::max(Stamps().NewStampIds()));
  if (currentPage == 0) currentPage = FirstPageWhere([](float part) { return !Stamps().IsPageAllClear(part); });
  // Reached when every page is complete. InitOpen has already turned away an empty list, so there
  // is a last page.
  if (currentPage == 0) currentPage = Store().stampRallyCardTable->GetActivePageList().back().page_id;
  RedrawStampImage();
  object.SetActive(true);
  Scene().FadeMainUi(0, 0.25);
  window->Open([this] {
    // If the player closes the window while it is still opening, OnClosing has already brought the
    // main screen back, and hiding it here would leave it hidden.
    if (IsClosing()) return;
    ShowMainScreen(false);
    stamping = StartTask(StampAnimation());
  });
}

void StampRallyWindow::OnClosing() {
  // If this cuts the animation short before its stamps are marked as seen, they remain new.
  stamping.Stop();
  closeCallback();
  Scene().FadeMainUi(1, 0.25);
  ShowMainScreen(true);
}

// ---- pages

void StampRallyWindow::OnChangeTab(int page) {
  // Stores the new page and compares the old one in a single step. A tap on the current tab
  // changes nothing and doesn't restart the animation.
  if (std::exchange(currentPage, page) == page) return;
  RedrawStampImage();
  stamping.Stop();
  stamping = StartTask(StampAnimation());
}

void StampRallyWindow::OnChangeSlide(float leftwards) {
  const int pages = std::min(pageCount, int(TabButtons.size()));
  if (pages < 2) return;
  AudioManager::Instance()->PlaySe(CommonSE::tap);
  // Goes round in a circle, and adding pages keeps the remainder from being negative. With 3
  // pages, going back from 1 gives (0 + 3 - 1) % 3 + 1 = 3, and going on from 3 gives (2 + 3 + 1)
  // % 3 + 1 = 1.
  OnChangeTab((currentPage - 1 + pages + (leftwards > 0 ? 1 : -1)) % pages + 1);
}

void StampRallyWindow::RedrawStampImage() {
  for (int page = 1; page <= int(TabButtons.size()); ++page) {
    TabButtons[page - 1]->object.SetActive(page <= pageCount);
    TabButtons[page - 1]->SetTab(page == currentPage);
  }
  ShowSprite(*pageImage, fmt::format("stamp_page_{}", currentPage));
  RedrawRewardTitle();

  DestroyChildren(*stampParent);
  // Cleared together with the objects, so the map doesn't keep references to destroyed stamps.
  stamps.clear();
  auto states = Stamps().GetStampClearState(currentPage);
  // Stamps without chapters are dropped before the layout, because both the centring and the
  // choice of the last stamp depend on what remains.
  std::erase_if(states, [](const auto& state) { return StampOf(state.first).chapter_ids.empty(); });
  for (const auto& [id, isClear] : states) {
    StampRallyImageSet& stamp = Instantiate<StampRallyImageSet>(stampParent.Get());
    // The number of stamps placed so far serves as the index of this one.
    stamp.object.SetAnchoredPosition(PlaceOfStamp(int(stamps.size()), int(states.size())));
    stamp.Show(ChaptersOf(id, "〜"), isClear, id == states.back().first);
    stamps[id] = stamp;
  }
}

void StampRallyWindow::RedrawRewardTitle() {
  const float part = ConvertPageIdToPartId(currentPage);
  const bool isClear = Stamps().IsPageAllClear(part);
  stampRallyClearText->SetActive(isClear);
  clearText->SetText(isClear ? "" : fmt::format("第{}部 全章読了でGET！", part));
  std::string title;
  // The title's icon is looked up only while the part is incomplete. If there are several title
  // rewards, the last one is used.
  for (const RewardInfo& reward : RewardsOfStamp(Store().stampRallyRewardTable->GetPartClearStampId(part)))
    if (reward.type == RewardType::title && !isClear) title = fmt::format("syougou_icon_{0}", reward.id);
  ShowSprite(*titleIcon, title);
}

Task<> StampRallyWindow::StampAnimation() {
  const std::vector<int> fresh = Stamps().GetNewStampIds(currentPage);
  if (fresh.empty()) co_return;
  co_await Seconds(1);
  // Created after the first second, so until then the player can still turn the page or close the
  // window. It lives until the coroutine ends, which includes the wait for the server.
  const TapBlock untilStamped(cantTouchObj);
  for (const int id : fresh)
    if (stamps.contains(id)) stamps[id]->Press();
  AudioManager::Instance()->PlaySe("mission_stamp_se");
  co_await Seconds(1);
  // Must come before the redraw, which reads the stamps' state from the same store.
  Stamps().SetAlreadyGetStampIds(fresh);
  RedrawStampImage();
  // currentPage is still the page of these stamps, since a change of page would have stopped this
  // task.
  co_await PostAndWait(StampRallyApi(std::vector{currentPage}));
}

// ---- buttons

void StampRallyWindow::OpenHelpWindow() { Util::OpenHelpWindow(Util::HelpType::StampRally); }

// Goes to the first story of the first chapter in the page's part, or passes 0 if the part has no
// chapters or the chapter no stories.
void StampRallyWindow::OpenMainStory() {
  std::vector<StorySelectData::MainScenarioTable::Info> stories;
  if (const auto& chapters =
          Store().main_scenario_chapter_table->GetScenarioPartChapterList(ConvertPageIdToPartId(currentPage));
      !chapters.empty())
    stories = Store().main_scenario_table->GetScenarioChapterList(chapters.front().id);
  GoTo::Stories(GoTo::Display::StoryScreenName::MainStory, stories.empty() ? 0 : stories.front().id);
}

void StampRallyWindow::OpenStampRallyRewardWindow() { Instantiate<StampRallyRewardWindow>(&object).Open(currentPage); }

void StampRallyWindow::Describe(Description& d) {
  using T = StampRallyWindow;
  PassingWindow::Describe(d);
  d.Members<&T::backImage, &T::pageImage, &T::titleIcon, &T::clearText, &T::cantTouchObj, &T::stampParent,
            &T::stampRallyClearText, &T::swipeCurtain, &T::TabButtons>();
  d.Members<&T::OnChangeTab, &T::OpenHelpWindow, &T::OpenMainStory, &T::OpenStampRallyRewardWindow>();
}

}  // namespace Home
