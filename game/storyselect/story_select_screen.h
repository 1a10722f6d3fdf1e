// StorySelectScreenController: the story tab of Home. It shows one page at a time, and contains what all pages share:
// the title, the back button, the background, and the curtain that blocks taps while the page changes. A page exists
// until it has faded out.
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

// The base class of the pages. A page's template has the style "story.page", and its class needs a Task<> Init(...).
class StorySelectScreenView : public Component {
 public:
  virtual void OnShown() {}     // called when the page has faded in
  virtual void OnBackButton();  // called when the favourites have been sent; by default, returns to the top page
  // The part of the main story that the page shows; 0 if it shows none.
  virtual float GetPartIdValue() const { return 0; }

 protected:
  StorySelectScreenController& Screen() const;
};

class StorySelectScreenController : public Component {
 public:
  using StoryScreenName = Manager::HomeScreenDisplayInfo::StoryScreenName;
  enum class StoryScreenType : int32_t { None, Top, Main, Chara, Event, Favorite };
  static StorySelectScreenController& Above(const Component& part);
  static Object& Windows();  // the parent of the windows that these pages open, in front of Home's header and footer

  void Init();   // opens the remembered page or the top page; on a player's first visit, explains the tab first
  void Close();  // returns to the top page
  void Leave();  // call it when the player changes to another tab
  void Clear();  // call it when the tab has faded out

  void OpenScreen(StoryScreenType screen);
  template <class Page>
  void Open(auto... args) {
    Page& page = Instantiate<Page>(pages.Get());
    Change(page, page.Init(args...));
  }

  void SetTitleText(std::string title);
  void SetBackground(std::vector<std::string> names);  // shows several pictures alternately
  TapBlock BlockTaps() const { return TapBlock(dontTouchScreen); }

  // Starts a story in the way that its type requires. Afterwards, Home opens screenName, by default the list of this
  // type.
  void Play(Manager::StoryType type, int id, std::optional<StoryScreenName> screenName = {});
  // Asks whether to play an episode of a training run, always with voices. isFavorite: Home opens the favourites
  // afterwards.
  static void OpenIkuseiStoryPlayConfirmWindow(int epiId, std::string scriptName, bool isFavorite);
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

// Each of these opens the section's first page, or the page to which the player returns after a story.
void OpenStoryTop(StorySelectScreenController& screen);
void OpenMainStories(StorySelectScreenController& screen);
void OpenCharaStories(StorySelectScreenController& screen);
void OpenEventStories(StorySelectScreenController& screen);
void OpenFavoriteStories(StorySelectScreenController& screen);

std::vector<std::string> GeneralBackgrounds();
void ShowStoryNotice(std::string_view text);  // shows a dialog that can only be closed

}  // namespace Home
