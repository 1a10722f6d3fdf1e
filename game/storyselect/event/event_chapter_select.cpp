// The carousel of event chapters, and its filter.
#include "data/stories/event_scenario_shibori.h"
#include "figures/filters/choosers.h"
#include "figures/filters/filter_window.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "storyselect/ending/next_story_confirm_window.h"
#include "storyselect/event/carousel.h"
#include "storyselect/event/event_chapter.h"
#include "storyselect/event/event_story_pages.h"
#include "storyselect/store.h"
#include "storyselect/story_select_screen.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace Manager::StorySelectData;

namespace Home {

namespace {

// Returns the shared filter itself, not a copy, so a change through it affects the next
// ShownChapters.
EventScenarioShibori& StoredFilter() { return *Store().event_scenario_shibori; }
bool HasPickUps() { return Campaigns().IsOpenEventStory() || Status().WelcomeCampaignIsUnlocked(); }
// Kept in the settings, so it outlives the screen. Init of the carousel screen has to drop it when
// there is nothing left to pick up.
bool IsPickupFilter() { return Util::LoadInt(Util::PPKeys::EventStoryPickUpFilter, 0) == 1; }

void SetPickupFilter(bool isOn) {
  Util::SaveInt(Util::PPKeys::EventStoryPickUpFilter, isOn);
  Util::Save();
}

// The pick-up filter replaces the player's own filter; the two are not combined.
std::vector<EventChapter> ShownChapters() {
  const auto& all = Store().event_scenario_chapter_table->GetScenarioChapterList();
  std::vector<EventChapter> chapters;
  for (const auto& row :
       IsPickupFilter() ? EventScenarioShibori::ShiboriOpenEventChapter() : StoredFilter().ShiboriInfoEventChapter(all))
    chapters.emplace_back(row.event_scenario_chapter_id);
  return chapters;
}

}  // namespace

// The window with the filter. It edits a copy of the stored filter until the player confirms.
class EventStoryRefineWindow : public PopupWindow {
 public:
  // Call once on a new window: the years and their chips are appended, not replaced.
  void Init(Callback<> onDecided) {
    this->onDecided = std::move(onDecided);
    filter = StoredFilter();
    for (const auto& [year, isChosen] : filter.year_shibori) {
      // years, yearFlags and the chips grow together, so the same index means the same year in
      // each. OnDecideButton relies on this when it writes the flags back.
      years.push_back(year);
      yearFlags.push_back(isChosen);
      Instantiate(*yearShiboriButton, &yearChips->object)
          .Find("Label")
          ->Get<Text>()
          ->SetText(fmt::format("{}年", year));
    }
    countries->Bind({filter.kuni_subete, filter.kuni_shibori, filter.chara_shibori}, *main_win);
    yearChips->Bind({filter.year_subete, yearFlags});
    typeChips->Bind({filter.type_subete, filter.type_shibori});
    // Chip 1 stands for unread stories and the other for no restriction. Tapping chip 1 while it
    // is chosen clears is_unread, which selects the other chip.
    unreadChips->Bind([this](int chip) { return filter.is_unread == (chip == 1); },
                      [this](int chip) { filter.is_unread = chip == 1 && !filter.is_unread; });
    Open({}, CallsBack::AtTap);
  }

  static void Describe(Description& d) {
    using T = EventStoryRefineWindow;
    PopupWindow::Describe(d);
    d.Members<&T::main_win, &T::countries, &T::yearChips, &T::typeChips, &T::unreadChips, &T::yearShiboriButton,
              &T::ResetShiborikomi, &T::OnDecideButton>();
  }

 private:
  // Resets the window's copy alone; the stored filter changes when the player confirms.
  void ResetShiborikomi() {
    filter.ResetShibori();
    // Keeps one flag for each year, as the loop in OnDecideButton needs.
    yearFlags.assign(years.size(), false);
    for (FilterPiece* piece : object.GetAllInChildren<FilterPiece>()) piece->Refresh();
  }

  // The order matters: the year flags return to the filter first, then SetShiboriCheck runs on the
  // complete choice, and the result is stored before onDecided, because that callback rebuilds the
  // carousel from the stored filter.
  void OnDecideButton() {
    for (size_t i = 0; i < years.size(); ++i) filter.year_shibori[years[i]] = yearFlags[i];
    filter.SetShiboriCheck();
    StoredFilter() = filter;
    EventScenarioShibori::SaveShibori(filter);
    onDecided();
    OnCloseButton();
  }

  Ref<Z8Window> main_win;
  Ref<CountryChooser> countries;
  Ref<ChipGroup> yearChips, typeChips, unreadChips;
  Ref<Object> yearShiboriButton;

  EventScenarioShibori filter;
  // Runs parallel to yearFlags.
  std::vector<int> years;
  std::vector<bool> yearFlags;
  Callback<> onDecided;
};

// One icon of the carousel: the chapter's picture, start date and badges. Init sets the badges
// once, so a change of state shows only after the icon is built again.
class EventChapterController : public Component {
 public:
  void Init(const EventChapter& chapter, std::function<void()> onTap) {
    const auto& logins = Store().login_story_table->GetLoginStoryListByChapterId(chapter.id);
    const bool isRecommended = Status().WelcomeCampaignIsUnlockedEventId(chapter.event);
    object.SetName(fmt::format("Chapter{}", chapter.id));
    cover = chapter.PictureName("scenario_event_icon_", "scenario_campaign_icon_");
    startTimeText->SetText(Format("{0:yyyy年MM月dd日}", chapter.start));
    new_img->SetActive(chapter.HasUnreadStory());
    // The badge for the welcome campaign takes precedence, so an icon doesn't show both.
    pickUpCampaign->SetActive(Campaigns().IsCampaignEventStoryChapterId(chapter.id) && !isRecommended);
    // Judged by the first login story alone; DateTime::Min means that its reading time has no end.
    limitedCampaign->SetActive(!logins.empty() && logins.front().read_end_time != DateTime::Min);
    welcomeRecommend->SetActive(isRecommended);
    thisButton->OnClick.Add(*this, std::move(onTap));
  }

  // Loads the picture only when the icon becomes visible, so that visible icons are loaded first.
  void OnStart() override { ShowSprite(*thisButton->TargetImage(), cover); }

  static void Describe(Description& d) {
    using T = EventChapterController;
    d.Members<&T::thisButton, &T::startTimeText, &T::new_img, &T::pickUpCampaign, &T::limitedCampaign,
              &T::welcomeRecommend>();
  }

 private:
  Ref<Z8Button> thisButton;
  Ref<Text> startTimeText;
  Ref<Object> new_img, pickUpCampaign, limitedCampaign, welcomeRecommend;
  // Set by Init and read by OnStart, so Init must run before the icon starts.
  std::string cover;
};

// Shows the chapters that pass the filter and keeps the background and arrows in step with the
// selected icon. Each change of filter goes through InitChapter, which builds the row anew.
class EventStoryChapterSelectController : public StorySelectScreenView {
 public:
  Task<> Init(int centredChapterId) {
    Screen().SetTitleText("イベントストーリー");
    // Must precede InitChapter, which reads the stored filter.
    StoredFilter().LoadView();
    // A pick-up filter left from an earlier campaign is switched off here. Its button is hidden
    // below when there are no pick-ups, so the player could not do it.
    if (IsPickupFilter() && !HasPickUps()) SetPickupFilter(false);
    pickupFilterButton->object.SetActive(HasPickUps());
    InitChapter(centredChapterId);
    co_return;
  }

  static void Describe(Description& d) {
    using T = EventStoryChapterSelectController;
    d.Members<&T::scrollController, &T::shiboriButton, &T::pickupFilterButton, &T::garyOutShiboriButton,
              &T::noStoryTextObj, &T::arrowObjs, &T::Step, &T::OnShiboriButton, &T::OpenPickUpEventChapter>();
  }

 private:
  // Replaces all icons and chapters together, since the tap callbacks hold indices into chapters.
  // Without a chapter to centre, or if the filter hides it, the first one is selected.
  void InitChapter(int centredChapterId = 0) {
    pickupFilterButton->SetTab(IsPickupFilter());
    garyOutShiboriButton->SetActive(IsPickupFilter());
    shiboriButton->SetTab(!IsPickupFilter() && StoredFilter().shibori_check);

    for (const Ref<Object>& icon : std::exchange(icons, {})) Destroy(*icon);
    chapters = ShownChapters();
    int select = 0;
    for (int i = 0; i < std::ssize(chapters); ++i) {
      if (chapters[size_t(i)].id == centredChapterId) select = i;
      auto& icon = Instantiate<EventChapterController>(&scrollController->object);
      icon.Init(chapters[size_t(i)], [this, i] { OnChapterIcon(i); });
      icons.push_back(icon.object);
    }
    scrollController->Init(icons, select, [this](int index) {
      UpdateSelectingIndex(index);
      AudioManager::Instance()->PlaySe("story_select_se");
    });
    noStoryTextObj->SetActive(chapters.empty());
    // The scroll controller reports later changes only, so the first selection is applied by hand,
    // and without the sound.
    UpdateSelectingIndex(select);
  }

  void UpdateSelectingIndex(int index) {
    // Each arrow needs at least three icons beyond the selected one on its side. With seven
    // chapters, the left arrow shows from index 3 and the right one up to index 3. ssize is
    // signed, so a row of fewer than three icons gives a negative limit and no arrow.
    arrowObjs[0]->SetActive(index > 2);
    arrowObjs[1]->SetActive(index < std::ssize(chapters) - 3);
    // An empty row arrives here with index 0, so chapters must not be indexed without this check.
    const std::string name = chapters.empty() ? "" : chapters[size_t(index)].BackgroundName();
    Screen().SetBackground(chapters.empty() ? GeneralBackgrounds() : std::vector{name});
    // Unloads the previous background at once, because a swipe passes many large pictures.
    if (const std::string before = std::exchange(beforeBgName, name); !before.empty() && before != name)
      ResourceManager::Instance()->UnloadResource(before);
  }

  // The first tap on a neighbour brings it to the centre; a tap on the centred icon opens its
  // stories.
  void OnChapterIcon(int num) {
    if (num != scrollController->SelectingIndex()) return scrollController->SetTarget(num);
    OpenEventScenarios(Screen(), chapters[size_t(num)].id);
  }

  // SetTarget accepts a neighbour of the selected icon, so places is 1 or -1.
  void Step(int places) { scrollController->SetTarget(scrollController->SelectingIndex() + places); }

  // Does nothing while the pick-up filter is on, because ShownChapters then ignores the filter
  // that this window edits.
  void OnShiboriButton() {
    if (!IsPickupFilter())
      Instantiate<EventStoryRefineWindow>(&Screen().Windows()).Init({*this, [this] { InitChapter(); }});
  }

  void OpenPickUpEventChapter() {
    // Checked again at the tap, since the campaign can end while the screen is open.
    if (!HasPickUps()) return story::CreateReleasedConfirmationWindow();
    // Saved before the rebuild, because InitChapter reads the setting.
    SetPickupFilter(!IsPickupFilter());
    InitChapter();
  }

  Ref<EventStoryChapterScrollController> scrollController;
  Ref<Z8TabButton> shiboriButton, pickupFilterButton;
  Ref<Object> garyOutShiboriButton, noStoryTextObj;
  std::array<Ref<Object>, 2> arrowObjs;

  // Parallel to icons: the same index means the same chapter.
  std::vector<EventChapter> chapters;
  std::vector<Ref<Object>> icons;
  // The background in use, empty before the first selection or when no chapter is shown.
  std::string beforeBgName;
};

void OpenEventChapters(StorySelectScreenController& screen, int centredChapterId) {
  screen.Open<EventStoryChapterSelectController>(centredChapterId);
}

// Returns to the chapter of the remembered story. Without one, the carousel opens with 0, which
// selects the first icon.
void OpenEventStories(StorySelectScreenController& screen) {
  const int chapter = EventChapter::Remembered().id;
  chapter != 0 ? OpenEventScenarios(screen, chapter) : OpenEventChapters(screen, 0);
}

}  // namespace Home
