/*
 * Opens the record book, turns its leaves and closes it again before the next scene loads.
 * LoadAndInit fetches the data and attaches the page's handlers before the curtain lifts. Turning,
 * sharing and leaving each run as a task in moving, and a tap that finds moving still busy is
 * dropped, so they can't overlap. The page object shows pageIndex, while leafPage is needed just
 * for the leaf that turns above it. Chosen comments collect in pendingCommentSelections and go to
 * the server in one request.
 */
#include "events/story_rally/sage_book/rally_book.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/events/story_rally/sage_book_transfer_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "engine/draw/camera.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/dining_hall/dining_windows.h"
#include "framework/controls/tap_block.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/story_rally_api.h"
#include "resources/audio_manager.h"
#include "resources/event_end_window.h"
#include "resources/resource_manager.h"
#include "resources/sharing.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<StoryRallySageBookController> knownStoryRallySageBookController;

using Controller = StoryRallySageBookController;

// The scales of a closed cover or leaf, and of one that is turned halfway around the spine.
constexpr Vec3 flat{1, 1, 1}, upright{0, 1, 1};

// The camera starts close to the book and moves back while the book opens.
constexpr float nearScale = 10 / 7.26f;
// It is the book that is scaled and moved, not a camera. At about 1.38 times its size and 60 units
// above its resting place, it looks near.
constexpr Vec2 nearPlace{0, 50}, place{0, -10};

// ---- opening the book

Task<> Controller::LoadAndInit() {
  const auto data = SceneManager::Instance()->GetTransferData<StoryRallySageBookTransferData>();
  // Without transfer data the book shows the current event, and Return leads to the event screen.
  event = data ? data->EventId : CurrentEvent();
  isFromEventStory = data && data->IsFromEventStory;
  if (co_await ApiManager::Instance()->PostAsync(EventStoryRallySageBookInfoAPI(event)) !=
      ApiManager::APIResult::Success)
    co_return;  // a dialog leads the player away
  backgroundImage->SetSprite(co_await ResourceManager::Instance()->GetSpriteAsync("event_story_rally_archive_bg"));
  page->foodTapped.Add(*this, [this](int food) { OnClickLineupFood(food); });
  page->commentChosen.Add(*this,
                          [this](int food, int area, int comment) { SaveCommentSelection(food, area, comment); });
  // The page count and the favourite must be known before ShowPage, which draws one dot per page
  // and passes the favourite on to the page.
  pageCount = PageCountOf(event);
  favourite = PickMaxCountFood(Store().storyRallySageBookInfo->cooking_info.food_info);
  ShowPage(0);
  StoryRallyBgm::PlaySageBookBgm();
  // Set while the curtain is still closed, so that the book doesn't jump when it becomes visible.
  book->SetLocalScale(nearScale);
  book->SetAnchoredPosition(nearPlace);
  co_await HideCurtain();
  // Not awaited: the one-second move runs alongside the 0.8 seconds in which the cover turns.
  MoveCamera(1, place);
  AudioManager::Instance()->PlaySe("turn_page_se");
  // The effects start while the cover is still turning and are switched off about 1.4 seconds
  // later, one second after it has opened.
  DelayedCall(*this, 0.36666667, [this] { bookOpenEffects->SetActive(true); });
  co_await ScaleTo(*cover, upright, 0.8).SetEase(Ease::InSine);
  cover->SetActive(false);
  co_await Seconds(1);
  bookOpenEffects->SetActive(false);
  co_await FadeTo(*controls, 1, 0.3);
  screenCurtainObj->SetActive(false);
}

// Starts both tweens and returns at once. A caller that needs the end of the movement must wait
// for something at least as long, as Exit does with the cover.
void Controller::MoveCamera(float scale, Vec2 place) {
  constexpr double seconds = 1;
  ScaleTo(*book, scale, seconds).SetEase(Ease::InOutSine);
  MoveAnchoredTo(*book, place, seconds).SetEase(Ease::InOutSine);
}

// ---- pages

void Controller::ShowPage(int index) {
  pageIndex = index;
  page->Show(event, index, favourite);
  UpdatePager();
}

void Controller::UpdatePager() {
  nowPageText->SetText(std::to_string(pageIndex + 1));
  // The dots are rebuilt on each change of page. Without this, the new ones would join the old.
  DestroyChildren(*pager);
  for (int i = 0; i < pageCount; ++i)
    Instantiate(TemplateNamed("StoryRally::BookDot"), pager.Get()).Find("Current")->SetActive(i == pageIndex);
  // With three pages, index 0 shows just the right arrow, index 1 both and index 2 just the left
  // one.
  leftArrow->SetActive(pageIndex > 0);
  rightArrow->SetActive(pageIndex + 1 < pageCount);
  shareButton->SetActive(pageIndex != CollectionItem);
}

void Controller::OnArrow(int direction) {
  // A step beyond either end is ignored: on the last of three pages, direction 1 gives 3, which
  // isn't below pageCount.
  const int next = pageIndex + direction;
  if (!moving.IsRunning() && next >= 0 && next < pageCount) moving = StartTask(Turn(next));
}

// Turns a leaf. Forwards, it uncovers the next page; backwards, it covers the current one.
Task<> Controller::Turn(int next) {
  // Must be decided before ShowPage changes pageIndex.
  const bool isForward = next > pageIndex;
  const TapBlock untilTurned(screenCurtainObj);
  // The leaf carries the lower of the two pages. Both from 2 to 3 and from 3 to 2, it shows page
  // 2.
  leafPage->Show(event, isForward ? pageIndex : next, favourite);
  leaf->SetLocalScale(isForward ? flat : upright);
  leaf->SetActive(true);
  // The next page is drawn once the leaf covers it. Any earlier, it would be seen before the leaf
  // moves.
  if (isForward) ShowPage(next);
  AudioManager::Instance()->PlaySe("turn_page_se");
  co_await ScaleTo(*leaf, isForward ? upright : flat, 0.35).SetEase(isForward ? Ease::InSine : Ease::OutSine);
  // The leaf now lies flat on the page with the same content, so hiding it changes nothing
  // visible.
  if (!isForward) ShowPage(next);
  leaf->SetActive(false);
}

void Controller::OnClickLineupFood(int food) {
  if (FindRow(Store().storyRallySageBookInfo->cooking_info.food_info, &StoryRallySageBookInfo::FoodInfo::food_id, food))
    return void(Instantiate<StoryRallyDiningHallFoodConfirmWindow>(windowParent.Get()).Open(food, std::nullopt));
  // A dish that isn't in the record shows its unlock condition while the event runs. After the
  // event, the tap does nothing.
  if (!Store().event_info->IsEndEvent(event))
    Dialog::Notice("この料理の解放条件", UnlockCondition(food)).OrTapBeside().Show();
}

// ---- comments, which are sent when the player leaves

void Controller::SaveCommentSelection(int food, int area, int comment) {
  // A later choice for the same blank replaces the earlier one, so just the last is sent.
  pendingCommentSelections[food][area] = comment;
  // Keeps the local record in step with the choice, without waiting for the server.
  for (auto& one : Store().storyRallySageBookInfo->cooking_info.food_info)
    if (one.food_id == food) one.UpdateSelectedComment(area, comment);
}

Task<> Controller::SavePendingCommentSelections() {
  std::vector<EventStoryRallySageBookSelectAPI::CommentSelection> selections;
  // The map is emptied before the request is awaited. A second call in the meantime doesn't send
  // the same choices again, and new choices stay for the next call.
  for (const auto& [food, areas] : std::exchange(pendingCommentSelections, {}))
    for (const auto& [area, comment] : areas) selections.push_back({food, area, comment});
  if (!selections.empty())
    std::ignore = co_await ApiManager::Instance()->PostAsync(EventStoryRallySageBookSelectAPI(selections));
}

// ---- leaving

void Controller::OnBackButton() {
  if (!moving.IsRunning()) moving = StartTask(Exit());
}

Task<> Controller::Exit() {
  screenCurtainObj->SetActive(true);
  // Saving runs during the closing animation, and the wait further down keeps the scene from
  // changing before it has ended.
  const Work saving = StartChild(SavePendingCommentSelections());
  co_await FadeTo(*controls, 0, 0.2);
  // The cover still has the zero width from the opening, so it appears only as it widens.
  cover->SetActive(true);
  AudioManager::Instance()->PlaySe("close_book_se");
  MoveCamera(nearScale, nearPlace);
  co_await ScaleTo(*cover, flat, 1).SetEase(Ease::OutSine);
  co_await saving.End();
  Return();
}

void Controller::Return() const {
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  // A player who came from the event's stories goes back there regardless of the date. The other
  // way checks the date first and, once the event is completely over, shows the end window instead
  // of loading the home scene.
  if (isFromEventStory) {
    const auto stories = Store().eventStoryRallyScenarioTable->GetInfoList(event);
    home.SetStoryScreenName(HomeScreenDisplayInfo::StoryScreenName::StoryRallyStory,
                            stories.empty() ? 0 : stories.front().Id, false);
    home.SetScreenStory();
  } else {
    if (ServerNow() > Store().eventTable->GetEventCompleteEnd(event)) return EventEndWindow::Show();
    home.SetEventScreen();
  }
  SceneManager::Instance()->LoadScene("Home");
}

// ---- sharing

void Controller::OnShareButton() {
  if (!moving.IsRunning()) moving = StartTask(Share());
}

Task<> Controller::Share() {
  const std::string what = pageIndex >= Food ? "食卓の思い出" : "旅の思い出";
  // Keeps the buttons out of the screenshot. They come back when sharing has ended.
  controls->SetAlpha(0);
  co_await Util::ShareToSocialMediaWithScreenShot(
      fmt::format("━━━━━━━━\n五つの国のめぐり旅、{}を記録しました。\n━━━━━━━━\n#るみばね", what), 1280, 720,
      shareCamera);
  controls->SetAlpha(1);
}

void Controller::Describe(Description& d) {
  using T = Controller;
  d.Members<&T::page, &T::leafPage, &T::book, &T::leaf, &T::cover, &T::bookOpenEffects, &T::screenCurtainObj,
            &T::leftArrow, &T::rightArrow, &T::shareButton, &T::pager, &T::windowParent, &T::controls, &T::nowPageText,
            &T::backgroundImage, &T::shareCamera>();
  d.Members<&T::OnArrow, &T::OnBackButton, &T::OnShareButton>();
}

}  // namespace StoryRally
