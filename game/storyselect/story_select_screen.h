// The story tab of Home. It shows one page at a time, and owns what they share: title, back button, background, and the
// curtain that takes all taps while pages change. A page lives from its opening until it has faded out.
//
//   Screen().Open<MainStoryScenarioSelectController>(part);  // awaits its Init(part), then fades it in
#pragma once

#include "engine/templates/templates.h"
#include "framework/controls/tap_block.h"
#include "storyselect/story_launch.h"

class InputField;

namespace Home {

class StoryBackdrop;
class StorySelectScreenController;

// A page. Its template is of the style "story.page"; its class has a Task<> Init(...).
class StorySelectScreenView : public Component {
 public:
  virtual void OnShown() {}                           // it has faded in
  virtual void OnBackButton();                        // the favourites have been sent; by default to the top
  virtual float GetPartIdValue() const { return 0; }  // of the main story, if it shows one

 protected:
  StorySelectScreenController& Screen() const;
};

class StorySelectScreenController : public Component {
 public:
  using StoryScreenName = Manager::HomeScreenDisplayInfo::StoryScreenName;
  enum class StoryScreenType : int32_t { None, Top, Main, Chara, Event, Favorite };
  static StorySelectScreenController& Above(const Component& part);
  static Object& Windows();  // the parent of these screens' windows, above the bars of Home

  void Init();   // opens the remembered page, or the top; a newcomer's first visit begins with its explanation
  void Close();  // back to the top
  void Leave();  // for another tab
  void Clear();  // the tab has faded out

  void OpenScreen(StoryScreenType screen);
  template <class Page>
  void Open(auto... args) {
    Page& page = Instantiate<Page>(pages.Get());
    Change(page, page.Init(args...));
  }

  void SetTitleText(std::string title);
  void SetBackground(std::vector<std::string> names);  // several take turns
  TapBlock BlockTaps() const { return TapBlock(dontTouchScreen); }

  // Starts a story in the way of its kind. Home reopens `screenName` afterwards: by default the kind's own list.
  void Play(Manager::StoryType type, int id, std::optional<StoryScreenName> screenName = {});
  static void OpenIkuseiStoryPlayConfirmWindow(int epiId, std::string scriptName, bool isFavorite);  // with voices
  void PlayMiniConversationStory(int scenarioId, Callback<> onFinish);

  static void Describe(Description& d);

 private:
  void Change(StorySelectScreenView& page, Task<> init);
  Task<> Present(Task<> init);
  void OnBackButton();
  void OpenStampRallyWindow();
  void OnAddFavoriteButton();
  void OnResetFavoriteButton();

  Ref<Text> titleText;
  Ref<StoryBackdrop> backdrop;
  Ref<Object> pages, dontTouchScreen, stampRallyButton, debug_obj;
  Ref<InputField> debug_favorite_num;

  StoryScreenType actualScreen = StoryScreenType::Top;
  Ref<StorySelectScreenView> actualView;
  Work presenting;
};

// Each opens its first page, or the one that the player comes back to after a story.
void OpenStoryTop(StorySelectScreenController& screen);
void OpenMainStories(StorySelectScreenController& screen);
void OpenCharaStories(StorySelectScreenController& screen);
void OpenEventStories(StorySelectScreenController& screen);
void OpenFavoriteStories(StorySelectScreenController& screen);

std::vector<std::string> GeneralBackgrounds();
void ShowStoryNotice(std::string_view text);  // a dialog that can only be closed

}  // namespace Home
