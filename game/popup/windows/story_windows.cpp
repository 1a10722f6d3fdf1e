/*
 * Builds the windows for unlocked stories and reading rewards, and runs the sharing of a picture.
 * StoryOpenWindow turns ids into a heading and lines that depend on the story type, then sizes
 * itself by the number of lines. In ChapterReadShareWindow a tap starts a task that saves the
 * picture, claims the reward and opens the device's sharing, in that order. Only when this has
 * succeeded does the share callback take the place of the close callback.
 */
#include "popup/windows/story_windows.h"

#include "core/files.h"
#include "core/format.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/stories/character_story_tables.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_progress.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/story_to_read_info.h"
#include "engine/description.h"
#include "engine/draw/bitmap.h"
#include "engine/draw/image.h"
#include "engine/draw/screen.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "net/api_manager.h"
#include "net/home_api.h"
#include "net/post_and_wait.h"
#include "net/story_api.h"
#include "popup/popup_entries.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/sharing.h"
#include "resources/show_sprite.h"
#include "resources/story_kinds.h"
#include "util/storage/files.h"

using namespace Manager;

static const KnownComponent<StoryOpenWindow> knownOpen;
static const KnownComponent<StoryFirstReadingWindow> knownFirstReading;
static const KnownComponent<ChapterReadShareWindow> knownShare;
static const KnownComponent<ChapterReadShareResultWindow> knownShareResult;

namespace {

constexpr std::string_view rewardCaption = "{0} × {1}個";

// Only the main story uses firstId, to find its part. An unlisted type gets an empty heading.
std::string StoryHeading(StoryType type, int firstId) {
  switch (type) {
    case StoryType::MainStory:
      return fmt::format("【メインストーリー  第{}部】", story::PartOf(firstId));
    case StoryType::Kyara:
      return "【カードストーリー】";
    case StoryType::Manga:
      return "【4コマ漫画】";
    case StoryType::Event:
      return "【イベントストーリー】";
    case StoryType::Caulis:
      return "【カウリスストーリー】";
    default:
      return "";
  }
}

std::string MainStoryLine(int id, float part) {
  const auto& story = Store().main_scenario_table->GetSingleScenario(id);
  // A story with chapter 0 adds no line at all.
  if (int(story.chapterId) == 0) return "";
  // 1.5 has an exact float value, so the comparison with == is reliable here. The line for this
  // part names no chapter.
  if (part == 1.5f) return fmt::format("{}　{}話\n", story.title, story.num);
  // The chapter number shown is looked up for the part; it isn't chapterId itself.
  const int chapter = Store().main_scenario_chapter_table->GetSeasonChapterId(part, int(story.chapterId));
  return fmt::format("第{}章　第{}話　「{}」\n", chapter, story.num, story.title);
}

std::string CardStoryLines(int id) {
  constexpr std::string_view rarityStr[] = {"N", "R", "SR", "SSR"};
  const auto& story = Store().chara_scenario_table->GetSingleScenario(id);
  const auto& card = Store().character_card_table->GetInfo(story.cardId);
  // Rarity counts from 1: 1 gives "N" and 4 gives "SSR". The clamp keeps the index inside the
  // array, so 0 also gives "N" and 7 gives "SSR".
  return fmt::format("{}{}\n{} {}話\n", rarityStr[std::clamp(int(card.rarity) - 1, 0, 3)], card.name, story.sub_title,
                     story.num);
}

std::string EventStoryLine(int id) {
  const auto& table = *Store().event_scenario_table;
  const auto& stories = table.GetScenarioChapterList(table.GetSingleScenario(id).event_id);
  const auto found = std::ranges::find(stories, id, &StorySelectData::EventScenarioTable::Info::id);
  // The number is the story's position in its event's list: index 2 is shown as 3. A story that
  // isn't in the list adds no line.
  return found == stories.end() ? "" : fmt::format("{}話\n", found - stories.begin() + 1);
}

// What comes back is either empty or ends with a line break. Init relies on this when it joins the
// pieces and counts the breaks; a card story takes two lines.
std::string StoryLines(StoryType type, int id, int firstId) {
  switch (type) {
    case StoryType::MainStory:
      return MainStoryLine(id, story::PartOf(firstId));
    case StoryType::Kyara:
      return CardStoryLines(id);
    case StoryType::Manga:
      return Store().mission_character_manga_table->GetSingleScenario(id).title + "\n";
    case StoryType::Event:
      return EventStoryLine(id);
    case StoryType::Caulis:
      return Store().caulis_scenario_table->GetSingleCaulisScenario(id).sub_title + "\n";
    default:
      return "";
  }
}

const MainScenarioShareRewardTable::Info& ShareInfo(float part) {
  return Store().main_scenario_share_reward_table->GetInfo_PartID(part);
}

}  // namespace

// ---- StoryOpenWindow

// The lines are left-aligned, and centred as a block. If they are higher than the list, they scroll.
static void FitToLines(Text& text, float listHeight) {
  const Vec2 lines = text.PreferredSize();
  text.object.SetSize({std::min(text.object.Size().x, lines.x + 1), std::max(listHeight, lines.y)});
}

void StoryOpenWindow::Init(StoryType type, const std::vector<int>& ids, Callback<> callback, std::string_view others) {
  constexpr float width = 626.1f, defaultWinSize = 457.1f, singleUpWinSize = 37, aroundWindow = 140, aroundList = 346;
  std::string text;
  for (const int id : ids) text += StoryLines(type, id, ids.front());
  text += others;
  // The ids may be empty when only `others` has something to tell. The loop above doesn't run
  // then, and front() must not be called on an empty vector, so 0 is passed.
  subTitleText->SetText(StoryHeading(type, ids.empty() ? 0 : ids.front()));
  // Cuts the line breaks at the end. If there is nothing else in the text, find_last_not_of
  // returns npos, adding 1 wraps it to 0, and the result is empty.
  informationText->SetText(text.substr(0, text.find_last_not_of("\r\n") + 1));
  // The lines are counted in the uncut text, where the last one still has its break. One line
  // gives 457.1 and three give 457.1 + 2 × 37 = 531.1, unless the canvas less 140 is lower.
  // Without the max, an empty text would make the window smaller than its default.
  const float height = std::min(defaultWinSize + singleUpWinSize * float(std::max(GetLine(text) - 1, 0)),
                                Screen::CanvasSize().y - aroundWindow);
  winSize->SetSize({width, height});
  FitToLines(*informationText, height - aroundList);
  Open(std::move(callback), CallsBack::WhenClosed);
}

// Call it once for a window: each call moves the close button another 130 to the left.
void StoryOpenWindow::OfferReading(Callback<> read) {
  constexpr float apart = 130;
  reading = std::move(read);
  closeButton->SetAnchoredPosition(closeButton->AnchoredPosition() - Vec2{apart, 0});
  readButton->SetActive(true);
}

void StoryOpenWindow::OnReadButton() {
  // The callback leaves the member before it runs, so another tap during closing can't run it
  // twice. It runs before the window starts to close.
  std::exchange(reading, {})();
  OnCloseButton();
}

void StoryOpenWindow::Describe(Description& d) {
  using T = StoryOpenWindow;
  PopupWindow::Describe(d);
  d.Members<&T::winSize, &T::closeButton, &T::readButton, &T::subTitleText, &T::informationText, &T::OnReadButton>();
}

// ---- StoryFirstReadingWindow

void StoryFirstReadingWindow::Init(StoryType type, int id, Callback<> callback) {
  // A kind of story without a first reading reward leaves the display as it is.
  if (const auto rewardOf = story::KindOf(type).FirstReadReward) reward->ShowFirstOf(rewardOf(id), rewardCaption);
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
  // The setting is read when the delay of one second is over, so switching automatic play off in
  // the meantime keeps the window open.
  const auto closeInAuto = [this] {
    if (Store().storyIsAuto) OnCloseButton();
  };
  Open(std::move(callback), CallsBack::AtTap, [this, closeInAuto] { DelayedCall(*this, 1, closeInAuto); });
}

void StoryFirstReadingWindow::Describe(Description& d) {
  PopupWindow::Describe(d);
  d.Members<&StoryFirstReadingWindow::reward>();
}

// ---- ChapterReadShareWindow

void ChapterReadShareWindow::Init(float partId, Callback<> onShared, Callback<> closeCallback) {
  part = partId;
  shareCallback = std::move(onShared);
  titleText->SetText(fmt::format("第{}部 全話読了", part));
  if (const auto reward = RewardDisplay::FirstOf(ShareInfo(part).reward_group_id))
    messageText->SetText(fmt::format("第{}部を全て読了しました！\n読了シェアで{}{}個を獲得します", part,
                                     RewardDisplay::ItemNameOf(*reward), reward->count));
  ShowSprite(*image, ShareInfo(part).image);
  // This changes the shared setting, so automatic play stays off after the window has closed.
  Store().storyIsAuto = false;
  Open(std::move(closeCallback), CallsBack::AtTap);
}

void ChapterReadShareWindow::OnShareButton() {
  // Taps are ignored while a share is under way. After a failed one the task has ended, and the
  // next tap tries again.
  if (!sharing.IsRunning()) sharing = StartTask(ShareScreenshot());
}

// A step that fails ends the task with the window still open and the close callback still in
// place.
Task<> ChapterReadShareWindow::ShareScreenshot() {
  const std::string path = Util::DataPath() + "/share.png";
  if (!co_await SavePicture(path)) {
    Debug::LogError("SNS Share Failed");
    co_return;
  }
  // The reward is claimed before the device's sharing opens, and nothing here depends on whether
  // the player completes the sharing.
  const bool isReceived = co_await PostAndWait(MainScenarioShareRewardReceiveApi(part));
  if (!isReceived) co_return;
  Device().Share(ShareInfo(part).message, "", path);
  // The callback must be replaced before the window closes, or closing would lead to the one given
  // for closing without sharing.
  SetCallback(shareCallback, CallsBack::AtTap);
  OnCloseButton();
}

Task<bool> ChapterReadShareWindow::SavePicture(std::string path) {
  const double deadline = Time::Real() + 6;
  LatestRequest untilDeadline;
  std::optional<Asset<Sprite>> arrived;
  // The callback writes to a local of this coroutine and so must not run after its end. The
  // request is tied to untilDeadline, which lives in the same coroutine.
  ResourceManager::Instance()->GetSprite(
      ShareInfo(part).image, {untilDeadline.Renew(), [&](Asset<Sprite> sprite) { arrived = std::move(sprite); }});
  // Waits for an answer, but at most six seconds. The optional tells no answer yet from an empty
  // sprite, which ends the wait at once.
  co_await Until([&] { return arrived || Time::Real() >= deadline; });
  // A missing answer and an empty sprite are treated alike: the result is false and nothing is
  // written.
  const Asset<Sprite> picture = arrived.value_or(Asset<Sprite>());
  co_return picture&& co_await Util::WritePicture(picture, path);
}

void ChapterReadShareWindow::Describe(Description& d) {
  using T = ChapterReadShareWindow;
  PopupWindow::Describe(d);
  d.Members<&T::titleText, &T::messageText, &T::image, &T::OnShareButton>();
}

// ---- ChapterReadShareResultWindow

void ChapterReadShareResultWindow::Init(float partId, Callback<> callback) {
  reward->ShowFirstOf(ShareInfo(partId).reward_group_id, rewardCaption);
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
  // The callback doesn't wait for the presents to arrive; it runs as soon as the request has been
  // handed over.
  const auto refreshPresents = [callback] {
    ApiManager::Instance()->Post(PresentApi());
    callback();
  };
  Open(Unowned{refreshPresents}, CallsBack::AtTap);
}

void ChapterReadShareResultWindow::Describe(Description& d) {
  PopupWindow::Describe(d);
  d.Members<&ChapterReadShareResultWindow::reward>();
}
