/*
 * Lets the player pick or unlock a course, and lets them abandon the walk from the menu. The
 * course window makes one button per course of the country, then loops: it awaits a tap, asks for
 * confirmation or offers to unlock, and starts over if the player declines or the unlocking fails.
 * It ends only with a confirmed course. `progress` is shared with the caller, and the request that
 * opens a course receives it too.
 */
#include "events/story_rally/course/course_windows.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/events/story_rally/rally_save.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/story_rally/common/ask_once.h"
#include "events/story_rally/common/rally_services.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/story_rally_api.h"
#include "util/storage/pp_keys.h"
#include "util/text.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<CourseButton> knownCourseButton;

using CourseInfo = EventStoryRallyCourseTable::Info;

// ---- a course

void CourseButton::Init(const CourseInfo& course, const EventStoryRallyInfo& progress) {
  courseNameText->SetText(Strings::Replace(course.course_name, "<br>", "\n"));
  lock->SetActive(!progress.IsCourseUnlocked(course.course_id));
  needNumText->SetText(fmt::format("{}で解放", Util::Get3DigitSring(course.need_item_count)));
  const StoryRallyRewardInfo* rewards = progress.GetRewardInfo(course.story_group_id);
  // Without reward data for the country or the course this passes null, which hides the whole
  // reward part of the button.
  SetCourseReward(rewards ? rewards->GetFirstCourseReward(course.course_id) : nullptr);
}

void CourseButton::SetCourseReward(const StoryRallyFirstRewardInfo* reward) {
  firstClearObject->SetActive(reward);
  receivedMark->SetActive(reward && reward->IsReceived);
  if (!reward) return;
  // Adds the items to rewardParent without removing earlier ones, so Init is meant for a newly
  // made button.
  for (const RewardInfo& one : Store().reward_group_table->GetInfo(reward->RewardGroupId).info)
    Store().GetSingleRewardItem(one, rewardParent.Get(), {}).object.SetLocalScale(0.62f);
}

void CourseButton::Describe(Description& d) {
  using T = CourseButton;
  d.Members<&T::button, &T::courseNameText, &T::needNumText, &T::lock, &T::firstClearObject, &T::rewardParent,
            &T::receivedMark>();
}

// ---- the choice

Task<int> CourseSelectWindow::Choose(int group, std::shared_ptr<EventStoryRallyInfo> progress) {
  // Kept in the member as well, because Unlock passes it to the request.
  this->progress = progress;
  for (const CourseInfo& course : Store().eventStoryRallyCourseTable->GetInfosByStoryGroupId(group)) {
    auto& button = Instantiate<CourseButton>(buttonParent.Get());
    button.Init(course, *progress);
    // Copies the id, because `course` is gone when the player taps.
    button.button->OnClick.Add(*this, [this, id = course.course_id] { tapped.Give(id); });
  }
  window->Open();
  while (true) {
    // A new answer for each round, so that the tap that led to a declined question doesn't choose
    // again.
    tapped = {};
    const int id = co_await tapped;
    // The id comes from a button made from this same table, so the row exists. The copy stays
    // valid across the waits below.
    const CourseInfo course = *Store().eventStoryRallyCourseTable->GetInfo(id);
    const Question question{Util::PPKeys::StoryRallyCourseSelectCheckSkipEventId, "コースの確認",
                            fmt::format("「{}」を歩きますか？", course.course_name)};
    const bool isOpen = progress->IsCourseUnlocked(id);
    // A locked course gets only the question about unlocking. If that succeeds, the course counts
    // as chosen without a second confirmation.
    const bool isChosen = co_await (isOpen ? AskOnce(Ref(object), question) : Unlock(course));
    if (!isChosen) continue;
    Close();
    co_return id;
  }
}

Task<bool> CourseSelectWindow::Unlock(CourseInfo course) {
  const ItemID item{course.need_item_id};
  const std::string stamps = Store().item_table->GetInfo(item).name;
  // With a price of 30, a player who holds 50 reads "50枚 → 20枚", and one who holds 12 reads that
  // 18 are still needed. The difference is only for the text; nothing is deducted here.
  const int held = Held(item), price = course.need_item_count;
  const bool isEnough = held >= price;
  const std::string text =
      isEnough ? fmt::format("「{}」を開きますか？\n\n{} {}枚 → {}枚", course.course_name, stamps, held, held - price)
               : fmt::format(
                     "「{}」を開くには、\n{}が<color=#ff1568>あと{}枚</color>必要です。\n\n"
                     "イベントポイントを集めると\n手に入ります。",
                     course.course_name, stamps, price - held);
  const Dialog question = Dialog("新しいコース", text)
                              .Button("キャンセル", Dialog::white)
                              .Button("解放する", Dialog::pink)
                              .Masked(!isEnough)
                              .ClosesWith(1);
  // Closing the dialog gives 1, the same as cancelling, so no request is sent without the second
  // button.
  if (co_await question.Ask() != 2) co_return false;
  // Any result but Success returns false, and Choose then waits for another tap with its window
  // still open.
  co_return co_await ApiManager::Instance()->PostAsync(EventStoryRallyCourseOpenAPI(course.course_id, progress)) ==
      ApiManager::APIResult::Success;
}

void CourseSelectWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&CourseSelectWindow::buttonParent>();
}

// ---- the menu

void MenuWindow::Open() { window->Open(); }

// Deletes the save of the walk. The server needn't know, because nothing has been reported yet.
Task<> MenuWindow::Retire() {
  const Dialog question =
      Dialog("旅をやめる", "この旅をやめて、イベントTOPへ戻りますか？\nここまでの道のりは、残りません。")
          .Button("続ける", Dialog::white)
          .Button("もどる", Dialog::pink)
          .ClosesWith(1);
  // Only the second button ends the walk. Closing the dialog gives 1 and leaves the save
  // untouched.
  if (co_await question.Ask() != 2) co_return;
  StoryRallySaveController::DeleteSaveData();
  GoToEventTop();
}

void MenuWindow::HelpAction() { OpenRallyHelp(EventStoryRallyGlobalTable::HelpTarget::Rally); }

void MenuWindow::Describe(Description& d) {
  using T = MenuWindow;
  PassingWindow::Describe(d);
  d.Members<&T::RetireAction, &T::HelpAction>();
}

}  // namespace StoryRally
