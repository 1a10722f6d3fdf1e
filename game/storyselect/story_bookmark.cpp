/*
 * Keeps one story as the player's bookmark in the settings and offers to open it again.
 * SetBookmark replaces the stored pair of type and id, and EnableBookmarkButton tells whether
 * there is one. OpenBookmark reads the pair and checks whether the story can be read now; if not,
 * it explains the lock, otherwise StoryBookmarkWindow asks the player. The answer starts a task
 * that checks the campaign again before it goes to the story.
 */
#include "storyselect/story_bookmark.h"

#include "data/characters/character_info_table.h"
#include "data/events/event_tables.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_tables.h"
#include "framework/windows/dialog.h"
#include "resources/debug_error_util.h"
#include "resources/story_kinds.h"
#include "storyselect/ending/next_story_confirm_window.h"
#include "storyselect/store.h"
#include "storyselect/story_question.h"
#include "storyselect/story_select_screen.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Home {

class StoryBookmarkWindow : public PopupWindow {
 public:
  void Init(const std::string& title, story::VoiceSetting mode, Callback<bool> startFunction) {
    this->mode = mode;
    this->startFunction = std::move(startFunction);
    // The voice is asked about only if the stored setting leaves it open.
    question->Show(title + "\nを読みますか？", mode == story::VoiceSetting::ask);
    Open({}, CallsBack::AtTap);
  }

  static void Describe(Description& d) {
    using T = StoryBookmarkWindow;
    PopupWindow::Describe(d);
    d.Members<&T::question, &T::StartStory, &T::OnOkButton>();
  }

 private:
  // Takes the choice from the setting: always means with voice, and the other modes mean without.
  void OnOkButton() { StartStory(mode == story::VoiceSetting::always); }
  void StartStory(bool isVoice) {
    startFunction(isVoice);
    OnCloseButton();
  }

  Ref<story::StoryQuestion> question;
  story::VoiceSetting mode{};
  Callback<bool> startFunction;
};

namespace {

using namespace Util::PPKeys;

// Depends on the order of the enum: a type added between MainStory and Caulis can be bookmarked
// without a change here, and Manga is the exception within that range.
bool IsBookmark(StoryType type) {
  return type >= StoryType::MainStory && type <= StoryType::Caulis && type != StoryType::Manga;
}
// 0 stands for no bookmark, which is what EnableBookmarkButton compares with.
StoryType StoredType() { return StoryType(Util::LoadInt(BookmarkStoryType, 0)); }
int StoredId() { return Util::LoadInt(BookmarkStoryID, 0); }

void Forget() {
  Util::Delete(BookmarkStoryType);
  Util::Delete(BookmarkStoryID);
  Util::Save();
}

void Report(std::string_view format, StoryType type, int id) {
  DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::OufOfRangeScenario, Format(format, int(type), id));
}

// Campaigns list chapters, not events, so the event is first turned into its chapter.
bool IsPickedUp(EventId event) {
  const int chapter = Store().event_scenario_chapter_table->GetSingleChapterInfo(event).event_scenario_chapter_id;
  return Campaigns().IsOpenCampaignEventStoryChapterIdAndType(chapter, 0);
}

bool IsReadable(StoryType type, int id) {
  if (!IsBookmark(type)) return false;
  // A story the player has unlocked needs no campaign. The checks below let event, Caulis and
  // login stories through while they are only temporarily open; other types end as not readable.
  if (KindOf(type).IsUnlocked(id)) return true;
  if (type == StoryType::Event)
    return Status().WelcomeCampaignIsUnlocked(id, false) ||
           IsPickedUp(Store().event_scenario_table->GetSingleScenario(id).event_id);
  if (type == StoryType::Caulis) return IsPickedUp(Store().caulis_scenario_table->GetSingleCaulisScenarioEventId(id));
  if (type != StoryType::LoginStory) return false;
  const auto& row = Store().login_story_table->GetSingleLoginStoryInfo(id);
  // A login story is readable during a campaign or strictly before its end time; at that very
  // second it no longer is.
  return Campaigns().IsOpenCampaignEventStoryChapterIdAndType(row.event_scenario_chapter_id, 1) ||
         ServerNow() < row.read_end_time;
}

// Says why the story is locked. Stories of these types may have been readable only during a campaign, so a bookmark can
// refer to a locked one.
void ExplainLock(StoryType type, int id) {
  const story::StoryName name = KindOf(type).Name(id);
  if (type == StoryType::MainStory) {
    const auto& chapter = story::ChapterOf(id);
    // The text needs the chapter's number within its season, not its id.
    const int number = Store().main_scenario_chapter_table->GetSeasonChapterId(chapter.part_id, int(chapter.id));
    return ShowStoryNotice(
        Format("最後に読んだ\nメインストーリー\n第{0}部 第{1}章 "
               "第{2}話「{3}」\nは開放期間が終了しました。\n\n再度読む場合は、\n解放条件を満たしてください。",
               chapter.part_id, number, name.number, name.title));
  }
  if (type == StoryType::Event)
    return ShowStoryNotice(
        Format("最後に読んだ\nイベントストーリー\n「{0}」{1}"
               "話\nはピックアップ開放期間が終了しました。\n\n再度読む場合は、\nイベスト開放キーで開放してください。",
               name.title, name.number));
  if (type == StoryType::LoginStory || type == StoryType::Caulis)
    return ShowStoryNotice(
        Format("最後に読んだ\n{0}\nはピックアップ開放期間が終了しました。\n\n再度読む場合は、\n"
               "解放条件を満たしてください。",
               StoryBookmark::GetStoryText(type, id)));
  // Reached only by types without a text of their own. The bookmark is deleted after the report,
  // so that it can't lead here again.
  Report("Bookmark(しおり機能):不正なデータ。{0}, {1}", type, id);
  Forget();
}

void OpenPublicEndWindow() { Dialog::Alert("確認", "公開期間は終了しました").Show(); }

// Runs after the player has answered, so a campaign that ended while the window was open is still
// noticed. The parameters are values because the coroutine may be suspended after its caller has
// returned.
Task<> GoToStorySceneFromBookmark(StoryType type, int id, bool is_voice) {
  if (co_await story::CheckCampaignStory(type, id, OpenPublicEndWindow))
    GoToStory({type, id, KindOf(type).ScriptName(id), story::ListOf(type, id)}, is_voice);
}

}  // namespace

void StoryBookmark::SetBookmark(StoryType storyType, int storyID) {
  // The report doesn't end the call: IsBookmark below still decides whether the pair is stored.
  // Other types that can't be bookmarked are ignored silently, and the old bookmark stays.
  if (storyType == StoryType::MiniConversationTutorial || storyType == StoryType::DevereruDuoDialogue)
    Report("Bookmark(しおり機能):しおり機能に未登録のストーリータイプです。StoryType:{0}, {1}", storyType, storyID);
  if (!IsBookmark(storyType)) return;
  Util::SaveInt(BookmarkStoryType, int(storyType));
  Util::SaveInt(BookmarkStoryID, storyID);
  Util::Save();
}

// Not a pure query: it deletes the bookmark of a login story whose time has passed. Other locked
// stories keep theirs, so that OpenBookmark can explain why they are closed.
bool StoryBookmark::EnableBookmarkButton() {
  if (StoredType() == StoryType::LoginStory &&
      HasPassed(Store().login_story_table->GetSingleLoginStoryInfo(StoredId()).read_end_time))
    Forget();
  // Reads the settings again, because Forget may just have cleared them.
  return StoredType() != StoryType{};
}

void StoryBookmark::OpenBookmark(Object& windowParent) {
  const StoryType type = StoredType();
  const int id = StoredId();
  if (!IsReadable(type, id)) return ExplainLock(type, id);
  // The window closes right after it calls the function, so the task is global and the lambda
  // holds copies of the type and id.
  Instantiate<StoryBookmarkWindow>(&windowParent)
      .Init(GetStoryText(type, id), story::StoredVoiceSetting(),
            Unowned{[type, id](bool isVoice) { StartGlobalTask(GoToStorySceneFromBookmark(type, id, isVoice)); }});
}

std::string StoryBookmark::GetStoryText(StoryType type, int id) {
  auto [title, number] = KindOf(type).Name(id);
  // Line breaks within a title would disturb the layout of the texts built below.
  std::erase(title, '\n');
  // A number of 0 or less means the story has none, and the "話" part is left out.
  const std::string quoted = number > 0 ? Format("「{0}」{1}話", title, number) : Format("「{0}」", title);
  if (type == StoryType::MainStory)
    return Format("メインストーリー\n第{0}部 {1} 第{2}話「{3}」", story::ChapterOf(id).part_id,
                  story::ChapterOf(id).FullTitle(), number, title);
  if (type == StoryType::Event) return "イベントストーリー\n" + quoted;
  if (type == StoryType::LoginStory) return "ログインストーリー\n" + quoted;
  if (type == StoryType::Caulis) {
    const EventId event = Store().caulis_scenario_table->GetSingleCaulisScenarioEventId(id);
    return Format("カウリスストーリー\n「{0} {1}」", Store().eventTable->GetEventName(event), title);
  }
  // The remaining types count as character stories. Without a character, the owner is left out and
  // the text starts with "キャラクターストーリー".
  const CharaId chara = story::CharacterOf(type, id);
  const std::string owner = chara == CharaId{} ? "" : Store().chara_info_table->GetCharaInfo(chara).chara_name + "の";
  return owner + "キャラクターストーリー\n" + quoted;
}

}  // namespace Home
