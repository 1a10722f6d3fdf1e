// The first page of the story tab, with its four sections and the bookmark.
#include <tuple>

#include "data/player/tutorial_util.h"
#include "data/stories/event_story_tables.h"
#include "framework/controls/z8_button.h"
#include "shell/home_scene_controller.h"
#include "storyselect/main/main_story_rules.h"
#include "storyselect/store.h"
#include "storyselect/story_bookmark.h"
#include "storyselect/story_select_screen.h"
#include "tutorial/text_tutorial_controller.h"
#include "util/platform/screen.h"

using namespace Manager;

namespace Home {

// Shows the entry buttons of the story tab. The story that brought the player here is copied into
// wish during Init, so that Explain can put it back once the tutorial has closed.
class StorySelectTopController : public StorySelectScreenView {
 public:
  Task<> Init() {
    // Explain writes this copy back after the tutorial, whatever Remembered() holds by then.
    wish = {Remembered().story_screen_name, Remembered().actual_story_id};
    Screen().SetTitleText("ストーリー");
    Screen().SetBackground(GeneralBackgrounds());
    ShowMarks();
    // Decided once per Init and read again by OnEventStory. Without event chapters the button
    // turns grey and the coming-soon label appears.
    hasEvents = !Store().event_scenario_chapter_table->GetScenarioChapterList().empty();
    if (!hasEvents) eventStoryButton->SetColor({0.39f, 0.39f, 0.39f});
    eventCommingSoon->SetActive(!hasEvents);
    storyBookmarkButton->SetActive(StoryBookmark().EnableBookmarkButton());
    // The tutorial points at fixed positions and highlights two of these buttons, so they stay in
    // place while it is due.
    if (!NeedsTutorial()) ButtonSlideAnimation();
    co_return;
  }

  void OnShown() override {
    if (NeedsTutorial()) StartTask(Explain());
  }

  void OnBackButton() override { HomeSceneController::Instance()->ChangeScreen("Home"); }

  static void Describe(Description& d) {
    using T = StorySelectTopController;
    // wish and hasEvents are not listed here; Init sets them.
    d.Members<&T::mainStoryButton, &T::charaStoryButton, &T::eventStoryButton, &T::mainStoryNewMark,
              &T::charaStoryNewMark, &T::eventStoryNewMark, &T::campaignMark, &T::eventStoryCampaignMark,
              &T::eventCommingSoon, &T::storyBookmarkButton, &T::OnMainStory, &T::OnCharaStory, &T::OnEventStory,
              &T::OnFavoriteStory, &T::OnBookmark>();
  }

 private:
  using View = StorySelectScreenController::StoryScreenType;
  static bool NeedsTutorial() { return TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Story); }

  void OnMainStory() { Screen().OpenScreen(View::Main); }
  void OnCharaStory() { Screen().OpenScreen(View::Chara); }
  void OnEventStory() {
    // Init merely tints the button grey, so this check is what makes a tap do nothing when there
    // are no event chapters.
    if (hasEvents) Screen().OpenScreen(View::Event);
  }
  void OnFavoriteStory() { Screen().OpenScreen(View::Favorite); }
  void OnBookmark() { StoryBookmark().OpenBookmark(Screen().Windows()); }

  void ShowMarks() {
    // True as soon as one of the given id lists has an entry; it takes one list or several.
    const auto any = [](const auto&... ids) { return (!ids.empty() || ...); };
    const HomeData::ScenarioSelectInfo& status = Status();
    mainStoryNewMark->SetActive(any(status.GetMainUnreadIds()));
    charaStoryNewMark->SetActive(
        any(status.GetCharaUnreadIds(), status.GetMangaUnreadIds(), status.GetAffectionUnreadIds()));
    eventStoryNewMark->SetActive(any(status.GetEventUnreadIds(), status.GetLoginStoryUnreadIds(),
                                     status.GetCaulisUnreadIds(), status.GetStoryRallyUnreadIds()));
    campaignMark->SetActive(IsMainStoryCampaign());
    // Two independent reasons light this mark: an open event story campaign or an unlocked welcome
    // campaign.
    eventStoryCampaignMark->SetActive(Campaigns().IsOpenEventStory() || status.WelcomeCampaignIsUnlocked());
  }

  void ButtonSlideAnimation() {
    const auto slide = [](Object& button, Vec2 from) {
      // The resting place must be read before the button is shifted, because the slide ends there.
      // A button at (10, 200) with from {0, 60} starts at (10, 260) and returns to (10, 200). Call
      // this while the buttons are at rest, or a position halfway would become the new resting
      // place.
      const Vec2 place = button.AnchoredPosition();
      button.SetAnchoredPosition(place + from);
      MoveAnchoredTo(button, place, 0.2);
    };
    slide(mainStoryButton->object, {0, 60});
    slide(charaStoryButton->object, {-60, 0});
    slide(eventStoryButton->object, {60, 0});
  }

  // Shows the tutorial, then opens the story that has led the player here, such as one that a task asks for.
  Task<> Explain() {
    OpenTutorial();
    // The tutorial counts as closed when its controller instance is gone.
    co_await Until([] { return !TextTutorialController::Instance(); });
    // StorySelect is this page itself, so there is nothing further to open.
    if (wish.first == StoryScreenName::StorySelect) co_return;
    // Both values must be back in place before Init runs below, as it takes no argument that names
    // the story.
    std::tie(Remembered().story_screen_name, Remembered().actual_story_id) = wish;
    Screen().Init();
  }

  void OpenTutorial() {
    // The shift is added to the heights and leaves x alone: with -83 the first text moves from 130
    // to 47 and its pointer from 64 to -19.
    const float y = Util::IsIphoneX() ? -83 : 0;  // places the panel just above the tab bar
    // The lists belong together by position: the first text, point and rotation go with the main
    // story button, the second with the character story button. The click ends the same tutorial
    // kind that NeedsTutorial asks about.
    Store().InitTutorialController(
        {TextTutorialStep{
            .text = {"瑠璃羽根の誓約のメインストーリー\nユーザーランクを上げることで開放される",
                     "魔法使いたちの個別ストーリー\nカードの獲得、レベルアップ、\n育成、などで開放"},
            .text_pos = {{0, 130 + y}, {146, -560 + y}},
            .point_pos = {{0, 64 + y}, {17, -479 + y}},
            .point_rotation = {90, -45},
            .highlight_images = {mainStoryButton->object, charaStoryButton->object},
            .click_callback = [] { TutorialUtil::EndKobetsuTutorial(TutorialUtil::KobetsuType::Story); }}},
        &Screen().Windows());
  }

  Ref<Z8Button> mainStoryButton, charaStoryButton, eventStoryButton;
  Ref<Object> mainStoryNewMark, charaStoryNewMark, eventStoryNewMark, campaignMark, eventStoryCampaignMark;
  Ref<Object> eventCommingSoon, storyBookmarkButton;
  std::pair<StoryScreenName, int> wish;
  bool hasEvents = false;
};

void OpenStoryTop(StorySelectScreenController& screen) { screen.Open<StorySelectTopController>(); }

}  // namespace Home
