/*
 * Asks about the next story, settles whether it is read with voices, and loads the scene "Story"
 * again for it. Init shows the question, and then a button, or in auto mode the stored voice
 * setting, leads to Start. Before anything is changed, CheckCampaignStory asks the server about
 * stories that a campaign may have opened. The window writes only is_voice to story_to_read, so
 * the caller must have put the story's id and script name there before.
 */
#include "storyselect/ending/next_story_confirm_window.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "data/stories/main_story_tables.h"
#include "engine/answer.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/post_and_wait.h"
#include "net/story_api.h"
#include "resources/scene_manager.h"
#include "resources/story_kinds.h"
#include "story/reader/z8_menu_controller.h"
#include "story/reader/z8_story_scene_controller.h"
#include "storyselect/ending/story_end_flow_controller.h"
#include "storyselect/story_bookmark.h"
#include "storyselect/story_launch.h"
#include "storyselect/story_question.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace story {

namespace {

constexpr std::string_view NEXT_LOGIN_STORY_INFORMATION = "続けて\n「{0}」\nを読みますか？";
constexpr std::string_view NEXT_STORY_INFORMATION = "続けて\n「{0}」{1}話\nを読みますか？";
constexpr std::string_view NEXT_MAIN_STORY_INFORMATION = "続けて\n第{0}章 第{1}話「{2}」\nを読みますか？";
constexpr std::string_view NEXT_HALF_MAIN_STORY_INFORMATION = "続けて\n{0} 第{1}話「{2}」\nを読みますか？";

std::string MainStoryQuestion(int id, const StoryName& name) {
  const auto& chapters = *Store().main_scenario_chapter_table;
  const auto& chapter = ChapterOf(id);
  // 1.5 has an exact float value, so the comparison is reliable. This part is named by its
  // chapter's title, the others by a chapter number counted within the season.
  if (chapter.part_id == 1.5f) return Format(NEXT_HALF_MAIN_STORY_INFORMATION, chapter.title, name.number, name.title);
  return Format(NEXT_MAIN_STORY_INFORMATION, chapters.GetSeasonChapterId(chapter.part_id, int(chapter.id)), name.number,
                name.title);
}

// Kinds of story without a campaign give false, which spares them the request. OpeenEventStory
// also counts as running during the WelcomeCampaign.
bool MayBeLent(StoryType type) {
  const CampaignInfo& campaigns = *Store().campaign_info;
  const std::optional<CampaignType> campaign = KindOf(type).campaign;
  return campaign && (campaigns.CheckCampaign(*campaign) || (campaign == CampaignType::OpeenEventStory &&
                                                             campaigns.CheckCampaign(CampaignType::WelcomeCampaign)));
}

void LeaveEndedCampaign() {
  // Only the value 1 is set back to 0; another stored filter stays.
  if (Util::LoadInt(Util::PPKeys::EventStoryPickUpFilter, 0) == 1)
    Util::SaveInt(Util::PPKeys::EventStoryPickUpFilter, 0);
  ForgetReturnPlace();
  Home::AfterSendingFavorites(ToScene("Home"));
}

}  // namespace

VoiceSetting StoredVoiceSetting() {
  // Keeps a damaged value inside the enum: a stored 7 becomes 2 (never), -1 becomes 0 (ask), and a
  // missing value is ask as well.
  return VoiceSetting(std::clamp(Util::LoadInt(Util::PPKeys::StoryVoiceData, 0), 0, 2));
}

std::string NextStoryQuestion(StoryType type, int id) {
  const StoryName name = KindOf(type).Name(id);
  if (type == StoryType::MainStory) return MainStoryQuestion(id, name);
  // The number 0 marks a story without a count, which is asked about by its title alone.
  return name.number == 0 ? Format(NEXT_LOGIN_STORY_INFORMATION, name.title)
                          : Format(NEXT_STORY_INFORMATION, name.title, name.number);
}

void CreateReleasedConfirmationWindow() {
  Dialog::Alert("確認", "公開期間は終了しました\nホームへ戻ります", LeaveEndedCampaign).Show();
}

Task<bool> CheckCampaignStory(StoryType type, int id, void (*tellEnded)()) {
  if (!MayBeLent(type)) co_return true;
  // The callback holds a copy of isOpen, and both copies share one answer. False is returned for a
  // failed request too, but tellEnded runs only when the server has answered that the story is
  // closed.
  const Answer<bool> isOpen;
  const CheckScenarioReadApi check(type, id, Unowned{[isOpen](bool ok) { isOpen.Give(ok); }});
  if (!co_await PostAndWait(check)) co_return false;
  if (co_await isOpen) co_return true;
  tellEnded();
  co_return false;
}

void NextStoryConfirmWindow::Init(StoryType type, int id) {
  storyType = type;
  story_id = id;
  // Starts hidden, because auto mode with a stored voice choice goes on without opening the
  // window.
  object.SetActive(false);
  const VoiceSetting setting = StoredVoiceSetting();
  question->Show(NextStoryQuestion(type, id), setting == VoiceSetting::ask);
  // Without auto mode the window opens even if the voice choice is stored; the question is only
  // told whether that choice is still to be made.
  Store().storyIsAuto ? CheckSettingVoiceData(setting) : z8Window->Open();
}

void NextStoryConfirmWindow::CheckSettingVoiceData(VoiceSetting setting) {
  setting == VoiceSetting::ask ? z8Window->Open() : Start(setting == VoiceSetting::always);
}

void NextStoryConfirmWindow::Start(bool isVoice) {
  // Further taps are ignored while the check runs. After a failed check the task has ended, so the
  // player can try again.
  if (!starting.IsRunning()) starting = StartTask(CheckAndPlayCampaignStory(isVoice));
}

Task<> NextStoryConfirmWindow::CheckAndPlayCampaignStory(bool isVoice) {
  if (!co_await CheckCampaignStory(storyType, story_id)) co_return;
  Store().story_to_read->is_voice = isVoice;
  Home::StoryBookmark().SetBookmark(storyType, story_id);
  SceneManager::Instance()->LoadScene("Story");
}

void NextStoryConfirmWindow::OnCancelButton() {
  // In auto mode, cancelling only ends that mode and doesn't leave the story; without it, the same
  // button leaves.
  if (Store().storyIsAuto) return Z8StorySceneController::Instance()->menuController->DisableAuto();
  LeaveStory();
}

void NextStoryConfirmWindow::Describe(Description& d) {
  using T = NextStoryConfirmWindow;
  d.Members<&T::z8Window, &T::question, &T::OnWithVoiceButton, &T::OnNoVoiceButton, &T::OnAutoOkButton,
            &T::OnCancelButton>();
}

}  // namespace story
