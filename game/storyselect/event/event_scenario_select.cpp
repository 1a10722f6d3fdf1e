// The stories of a chapter of event stories, in one tab for each type.
#include "core/text.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/events/story_rally/sage_book_transfer_data.h"
#include "data/items/my_item.h"
#include "data/shops/archive_shop.h"
#include "data/stories/event_story_tables.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/story_api.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "shell/destinations.h"
#include "shell/home_scene_controller.h"
#include "storyselect/ending/next_story_confirm_window.h"
#include "storyselect/event/event_routes.h"
#include "storyselect/event/event_story_pages.h"
#include "storyselect/store.h"
#include "storyselect/story_select_screen.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Home {

namespace {

// Only creates the window under the screen's Windows(); it stays unfilled until the caller calls
// its own Init, which sets the texts and opens it.
template <class Window>
Window& NewWindow() {
  return Instantiate<Window>(&StorySelectScreenController::Windows());
}

// Runs `then` in both cases: at once if there is no notice, otherwise by handing it to the notice
// window as its callback. Callers can therefore chain a step without checking for a notice
// themselves.
void AfterNotice(std::optional<CheckNotice> notice, Callback<> then) {
  notice ? NewWindow<CheckNoticeWindow>().Init(std::move(*notice), std::move(then)) : then();
}

// Returned without being shown, so that a caller can still add a button, as Follow does for the
// training spot. Nothing appears until Show() is called.
Dialog ConditionDialog(std::string_view text) { return Dialog::Notice("開放条件", text).BlueTitle().OrTapBeside(); }

// ---- the first anniversary

void MoveToMainStory() {
  constexpr int firstAnniversaryFirstScenarioId = 169;
  // The target story and screen are remembered before the Home scene is loaded, because this page
  // and its state are left behind by the load.
  Remembered().SetStoryScreenName(StoryScreenName::MainStory, firstAnniversaryFirstScenarioId, false);
  Remembered().SetScreenStory();
  AfterSendingFavorites(ToScene("Home"));
}

void SetMainStoryMoveConfirmWindow(const StorySlot& slot) {
  std::string text = slot.title;
  // Ikusei stories are also told which episode contains them. Three consecutive ids share one
  // episode: ids ending in 00 to 02 give 1, 03 to 05 give 2, and 07 gives 7 / 3 + 1 = 3 in integer
  // division.
  if (slot.type == StoryType::Ikusei)
    text += Format("　{0}話\n\nプロローグ {1} {2}話\nに含まれます", slot.number, slot.title, slot.id % 100 / 3 + 1);
  Dialog("確認", text + "\n\nメインストーリー第1.5部へ移動しますか？")
      .Button("閉じる", Dialog::white)
      .Button("移動する", Dialog::pink, MoveToMainStory)
      .ClosesWith(1)
      .OrTapBeside()
      .Show();
}

void OpenMainStoryMovePopup() {
  // Any value but 0 means that the player has already been told. The flag is written by the
  // notice's callback, not here, so merely opening the notice doesn't count.
  if (Util::LoadInt(Util::PPKeys::ShowMainStoryMovePopup, 0) != 0) return;
  Dialog::Notice("確認", "このイベントのストーリーは\nメインストーリー第1.5部に収録されています。",
                 [] { Util::SaveInt(Util::PPKeys::ShowMainStoryMovePopup, 1); })
      .OrTapBeside()
      .Show();
}

}  // namespace

class EventStoryScenarioSelectController : public StorySelectScreenView {
 public:
  // Sets up the page in a fixed order: the chapter, then its tabs, then the buttons, and only then
  // the list, since ShowTab indexes tabButtons and fills the list from the chapter.
  Task<> Init(int chapterId) {
    // Reads the flag and clears it in one step, so it affects this visit only and a later page
    // doesn't lead back to the event by mistake.
    leadsToEventTop = std::exchange(Remembered().next_event_top_move, false);
    chapter = EventChapter(chapterId);
    tabs = chapter.Tabs();
    Screen().SetTitleText(chapter.IsCaulis() ? "カウリスストーリー" : "イベントストーリー");
    Screen().SetBackground({chapter.BackgroundName()});
    // A chapter without an event starts no music here, so whatever is playing goes on.
    if (chapter.event != EventId::none)
      AudioManager::Instance()->PlayBgm(chapter.IsCaulis() ? "dungeon_bgm"
                                                           : Format("event_bgm_{0}", int(chapter.event)));
    ShowCover();
    CreateTabs();

    // Picks the first tab, in tab order, whose screen has a remembered story. Without one the
    // first tab is shown and the scroll position is left alone. The chapter must have at least one
    // tab, as front() is taken unchecked.
    const auto last = std::ranges::find_if(tabs, [](EventTab tab) { return RememberedStory(InfoOf(tab).screen); });
    ShowTab(last == tabs.end() ? tabs.front() : *last);
    if (last != tabs.end()) list->RestoreScroll();
    co_return;
  }

  void OnShown() override {
    if (chapter.HasMovedToMainStory()) OpenMainStoryMovePopup();
  }

  // Goes back to where the player came from: the event's top screen, or else the chapters, centred
  // on this one. Only the second way restarts the home music here.
  void OnBackButton() override {
    if (leadsToEventTop) return HomeSceneController::Instance()->ChangeScreen("Event");
    AudioManager::Instance()->PlayHomeBgm({}, AudioManager::bgm_fade_time, false);
    OpenEventChapters(Screen(), chapter.id);
  }

  static void Describe(Description& d) {
    using T = EventStoryScenarioSelectController;
    d.Members<&T::side, &T::raisedSide, &T::eventLogoImg, &T::eventDateText, &T::storyTypeTitleText, &T::tabStrip,
              &T::tabTemplate, &T::list, &T::storyRallyChapterSelect, &T::allOpenButton, &T::allOpenButtonMask,
              &T::shopOpenButton, &T::shopOpenMask, &T::arasujiButton, &T::storyRallySageBookButton,
              &T::OnArasujiButton, &T::OnAllOpenStoryButton, &T::OnTapShopOpenButton, &T::OnStoryRallySageBookButton>();
  }

 private:
  // ---- updating the page

  void ShowCover() {
    ShowSprite(*eventLogoImg, chapter.PictureName("scenario_event_logo_", "campaign_logo_"));
    eventDateText->SetText(Format("{0:yyyy年MM月dd日}", chapter.start));
    arasujiButton->SetActive(chapter.event != EventId::none && !chapter.IsFirstAnniversary());
    // A replayed chapter is measured against the event that is running now, not its own, to tell
    // whether it is over.
    const EventId running = chapter.IsReplayed() ? Store().event_info->GetEventId() : chapter.event;
    const bool isOver = ServerNow() > Store().eventTable->GetEventCompleteEnd(running);
    // The book belongs to rallies only, and appears once the event has ended or if the rally has
    // had a former turn.
    storyRallySageBookButton->SetActive(chapter.IsStoryRally() && (isOver || chapter.HasFormerTurn()));
  }

  void CreateTabs() {
    constexpr float gap = 4;
    storyTypeTitleText->SetText(std::string(InfoOf(tabs.front()).label));
    // The title and the strip exclude each other: a single tab is shown as a plain title, and two
    // or more as buttons.
    storyTypeTitleText->object.Parent()->SetActive(tabs.size() == 1);
    tabStrip->SetActive(tabs.size() > 1);
    for (const EventTab one : tabs) {
      Object& button = Instantiate(*tabTemplate, tabStrip.Get());
      button.SetName(fmt::format("Tab{}", tabButtons.size() + 1));
      // The tabs share the strip's width evenly, each giving up the gap: a strip 600 wide with
      // three tabs gives 600 / 3 - 4 = 196 for each.
      button.SetSize({tabStrip->Size().x / float(tabs.size()) - gap, button.Size().y});
      Text& label = *button.Find("Label")->Get<Text>();
      label.SetText(std::string(InfoOf(one).label));
      if (tabs.size() > 3) label.SetFontSize(16);
      button.Get<Z8Button>()->OnClick.Add(*this, [this, one] {
        // A tap on the current tab is ignored, since ShowTab would rebuild the list and drop the
        // chosen rally category.
        if (one != tab) ShowTab(one);
      });
      // Kept in the same order as `tabs`, because ShowTab matches the two by index.
      tabButtons.push_back(*button.Get<Z8TabButton>());
    }
  }

  // Switches the page to a tab. `tab` is set first because the list and the buttons below are
  // worked out from it.
  void ShowTab(EventTab shown) {
    tab = shown;
    for (size_t i = 0; i < tabs.size(); ++i) tabButtons[i]->SetTab(tabs[i] == tab);
    storyRallyChapterSelect->object.SetActive(tab == EventTab::StoryRally);
    // The categories of a story rally need the logo's space, so the logo moves to a plate above the panel.
    raisedSide->SetActive(tab == EventTab::StoryRally);
    side->SetParent(tab == EventTab::StoryRally ? *raisedSide : *list->object.Parent());
    // -1 stands for no category, so one chosen earlier in the rally tab doesn't carry over to this
    // tab.
    CreateScenarioSlot(-1);
    if (tab == EventTab::StoryRally) ShowRallyCategories();
  }

  void ShowRallyCategories() {
    const auto& last = OrEmpty(Store().eventStoryRallyScenarioTable->GetStoryRallyScenarioInfoById(
        RememberedStory(StoryScreenName::StoryRallyStory)));
    std::vector<int> categories;
    std::vector<ChapterEntry> entries;
    // Stays 0, the topmost category, unless one matches the category of the last remembered rally
    // story.
    int first = 0;
    for (const auto& [category, entry] : chapter.RallyCategories()) {
      if (category == Strings::ToInt(last.Category)) first = int(entries.size());
      // Both vectors grow together, so the index that the column reports for an entry also finds
      // its category.
      categories.push_back(category);
      entries.push_back(entry);
    }
    // The callback holds its own copy of `categories`, as it is called after this method has
    // returned.
    storyRallyChapterSelect->Init(entries, first,
                                  [this, categories](int i) { CreateScenarioSlot(categories[size_t(i)]); });
  }

  // Remembers the category so that UpdateScenarioSlots can rebuild the same rows. The buttons come
  // after the list because HasLockedStory reads the list's rows.
  void CreateScenarioSlot(int category) {
    rallyCategory = category;
    list->Show(chapter.Slots(tab, rallyCategory), [this](const StorySlot& slot) { OnTapStory(slot); });
    ShowButtons();
  }

  bool IsRallyTab() const { return InfoOf(tab).type == StoryType::StoryRally; }
  // Null if every story in the list is unlocked; HasLockedStory uses the pointer as a yes or no.
  const StorySlot* FirstLocked() const { return FindRow(list->InfoList(), &StorySlot::isUnlock, false); }

  // Other tabs are judged by the rows on show. A rally's list may hold just one category, so there
  // the whole table of the event is searched instead.
  bool HasLockedStory() const {
    if (!IsRallyTab()) return FirstLocked();
    return std::ranges::any_of(Store().eventStoryRallyScenarioTable->GetInfoList(chapter.event),
                               [](const auto& story) { return !Status().StoryRallyScnarioIsUnlocked(story.Id); });
  }

  bool IsShopToCome() const {
    return IsRallyTab() && Store().archive_shop_table->GetShopInfo(chapter.ArchiveShop()).startTime > ServerNow();
  }

  void ShowButtons() {
    allOpenButton->SetActive(chapter.OffersOpenAll(tab));
    // The mask only marks that no story can be opened now. A tap is still handled, and
    // OnAllOpenStoryButton then gives the reason.
    allOpenButtonMask->SetActive(chapter.Openable(tab).ids.empty());
    // Besides needing an archive shop, a rally has to be finished, while other chapters offer the
    // shop in the Event tab alone.
    shopOpenButton->SetActive(chapter.ArchiveShop() != ArchiveShopId{} &&
                              (IsRallyTab() ? chapter.IsFinished() : tab == EventTab::Event));
    shopOpenMask->SetActive(!HasLockedStory() || IsShopToCome());
    constexpr float logoAndDate = 152, button = 80;
    // Counts the active buttons, so it must follow the SetActive calls above. The plate is then
    // 152 high with none, 232 with one and 312 with both.
    const int buttons = allOpenButton->IsActiveSelf() + shopOpenButton->IsActiveSelf();
    raisedSide->SetSize({raisedSide->Size().x, logoAndDate + button * float(buttons)});
  }

  // ---- taps

  void OnTapStory(StorySlot slot) {
    if (slot.isTimed && !IsTimed(tab, slot.id)) {  // it has opened since the list was shown
      // The slot was passed by value, so its id stays usable while the refresh replaces the list's
      // rows.
      UpdateScenarioSlots();
      // Takes the fresh row, as the copy still says that the story is timed. The refreshed list
      // has to contain the same id, since the result isn't checked for null.
      slot = *FindRow(list->InfoList(), &StorySlot::id, slot.id);
    }
    Follow(DecideTap(chapter, tab, slot), slot);
  }

  // Carries out a decision made in event_routes.h. Route and slot are taken by value because the
  // callbacks keep copies until the player has answered.
  void Follow(Route route, StorySlot slot) {
    // Takes the notice out of the route, so when the window calls Follow again with the same
    // route, `first` is empty and the switch is reached instead of the notice being repeated.
    if (auto notice = std::exchange(route.first, {}))
      return AfterNotice(std::move(notice), {*this, [this, route, slot] { Follow(route, slot); }});
    switch (route.kind) {
      case Route::nothing:
        return;
      case Route::play:
        return Play(slot);
      case Route::notice:
        return ShowStoryNotice(route.text);
      case Route::condition:
        return ConditionDialog(route.text).Show();
      case Route::toTraining:
        return ConditionDialog("対象スポットで育成を行い、\n該当エピソードを発生させる")
            .Button("育成へ", Dialog::orange, [] { ChangeScreenUtil::GoIkusei(false); })
            .Show();
      case Route::keyOffer:
        // The {0} is left unfilled here; EventConditionWindow::Init puts the name of the key item
        // there.
        return OfferKeys("{0}を使用して\nこの話を開放しますか？", PriceOf(tab, slot.id).keys, slot.id, false);
      case Route::noKeys:
        return NewWindow<EventNoItemWindow>().InitEventNoItemWindow(KeyItemOf(chapter.event),
                                                                    PriceOf(tab, slot.id).keys, WayBack());
      case Route::campaignChoice:
        // The first callback is for using keys, the second for reading at once. DecideKeys runs
        // only when keys are chosen, and its result goes through Follow again, so it can end in an
        // offer, a lack of keys or another notice.
        return NewWindow<EventCampaignConfirmWindow>().Init(
            {*this, [this, slot] { Follow(DecideKeys(chapter, tab, slot.id), slot); }},
            {*this, [this, slot] { Play(slot); }});
      case Route::campaignEnded:
        return story::CreateReleasedConfirmationWindow();
      case Route::toMainStory:
        return SetMainStoryMoveConfirmWindow(slot);
    }
  }

  void Play(const StorySlot& slot) {
    // Mini conversations play without a screen to return to, so their rows are refreshed by a
    // callback afterwards.
    if (tab != EventTab::MiniConverastion) return Screen().Play(slot.type, slot.id, InfoOf(tab).screen);
    Screen().PlayMiniConversationStory(slot.id, {*this, [this] { UpdateScenarioSlots(); }});
  }

  // Brings the page up to date after a story was played or unlocked, keeping tab and category. The
  // rows are replaced first, since both the new mark and the buttons are read from them.
  void UpdateScenarioSlots() {
    list->RefreshInPlace([this] { list->RefreshInfoList(chapter.Slots(tab, rallyCategory)); });
    if (tab == EventTab::StoryRally)
      storyRallyChapterSelect->SetChosenNew(FindRow(list->InfoList(), &StorySlot::isNew, true) != nullptr);
    ShowButtons();
  }

  // Asks before spending keys. Agreeing posts the unlock request, and its callback refreshes the
  // page and closes the window.
  void OfferKeys(std::string_view question, int keys, int id, bool isAll) {
    EventConditionWindow& window = NewWindow<EventConditionWindow>();
    // The window is held as a Ref and tested before use, because it may be gone by the time the
    // answer arrives.
    const auto onUnlocked = [this, window = Ref(window)] {
      UpdateScenarioSlots();
      if (window) window->OnCloseButton();
    };
    window.Init(question, keys, KeyItemOf(chapter.event),
                {*this, [=, this] {
                   ApiManager::Instance()->Post(ScenarioUnlockAPI(InfoOf(tab).type, id, isAll), {*this, onUnlocked});
                 }});
  }

  void OnAllOpenStoryButton() {
    if (!chapter.Openable(tab).ids.empty())
      return AfterNotice(DueNotice(chapter, tab), {*this, [this] { OpenAllStoryKeyWindow(); }});
    // Nothing can be opened, so the first story that stands in the way explains why: a locked one
    // or, in the Event tab, a timed one. If there is none, the tap does nothing.
    for (const StorySlot& slot : chapter.Slots(tab))
      if (!slot.isUnlock || (tab == EventTab::Event && slot.isTimed))
        return Follow(DecideLocked(chapter, tab, slot.id), slot);
  }

  void OpenAllStoryKeyWindow() {
    // Worked out afresh, since a notice may have been open since the tap. The check for an empty
    // run also protects the back() below.
    const KeyRun run = chapter.Openable(tab);
    if (run.ids.empty()) return;
    const std::vector<StorySlot>& slots = list->InfoList();
    const StorySlot& last = *FindRow(slots, &StorySlot::id, run.ids.back());
    const bool isDuo = tab == EventTab::DevereruDuoDialogue;
    // True if the run covers as many stories as are still locked in the list.
    const bool opensAll = std::ssize(run.ids) == std::ranges::count(slots, false, &StorySlot::isUnlock);
    // The number is the row's place in the list, not its id: the third row has offset 2 and gives
    // 3話. Duo dialogues are named by title instead.
    const std::string reach = isDuo ? last.title : Format("{0}話", int(&last - slots.data()) + 1);
    // With 6 stories locked, 4 keys held and a run of 4 stories costing 4 keys, opensAll is false
    // and the question says 全て instead of 4個.
    const bool spendsAll = !opensAll && run.keys == Held(KeyItemOf(chapter.event));
    // The count is filled in already, but the leading {0} remains for the window to replace with
    // the key's name. The id sent is that of the chapter, or of the event for duo dialogues, not
    // that of a story.
    OfferKeys("{0}を" + (spendsAll ? "全て" : Format("{0}個", run.keys)) + "使用して\n" +
                  (opensAll ? "全ての話を" : reach + "まで") + "開放しますか？",
              run.keys, isDuo ? int(chapter.event) : chapter.id, true);
  }

  // Returns a function that leads back to this chapter. Mini conversations have no screen that can be reopened, so from
  // them it leads to the stories of the same chapter.
  std::function<void()> WayBack() const {
    const bool isTalk = tab == EventTab::MiniConverastion;
    const std::vector<StorySlot> slots = isTalk ? chapter.Slots(EventTab::Caulis) : list->InfoList();
    // Captures plain values only, so the function still works after this page is gone. front()
    // needs at least one story in the list.
    return [screen = InfoOf(isTalk ? EventTab::Caulis : tab).screen, story = slots.front().id] {
      GoTo::Chapter(screen, story);
    };
  }

  void OnTapShopOpenButton() {
    if (!HasLockedStory()) return;
    // Built before the page is left, while the list can still tell the way back. That way is noted
    // before the move, which changes the screen.
    const Unowned move{[shop = chapter.ArchiveShop(), wayBack = WayBack()] {
      GoTo::NoteWayBackFromShop(wayBack);
      MoveArchiveShop(shop);
    }};
    if (!IsRallyTab()) return AfterNotice(PickUpNotice(chapter, tab), move);
    const std::string text = DecideRallyShop(chapter).text;
    // While the shop is still to come, the text is only shown; once it has opened, the same text
    // is offered with a button that leads there.
    if (IsShopToCome()) return ShowStoryNotice(text);
    Dialog("確認", text)
        .Button("キャンセル", Dialog::white)
        .Button("ショップへ", Dialog::orange, move)
        .ClosesWith(1)
        .OrTapBeside()
        .Show();
  }

  void OnArasujiButton() {
    Store().InitSlideController({Format("summary_{0}", int(chapter.event))}, {}, true, false, CommonSE::tap,
                                CommonSE::cancel);
  }

  void OnStoryRallySageBookButton() {
    AfterSendingFavorites(Unowned{[event = chapter.event] {
      SceneManager::Instance()->LoadSceneWithData(
          "StoryRallySageBook", std::make_shared<StoryRally::StoryRallySageBookTransferData>(event, true));
    }});
  }

  Ref<Object> side, raisedSide, tabStrip, tabTemplate, allOpenButton, allOpenButtonMask, shopOpenButton, shopOpenMask;
  Ref<Object> arasujiButton, storyRallySageBookButton;
  Ref<Image> eventLogoImg;
  Ref<Text> eventDateText, storyTypeTitleText;
  Ref<StoryList> list;
  Ref<ChapterColumn> storyRallyChapterSelect;

  bool leadsToEventTop = false;  // whether the player came from the event's top screen
  EventChapter chapter;
  std::vector<EventTab> tabs;
  // One button for each entry of `tabs`, in the same order.
  std::vector<Ref<Z8TabButton>> tabButtons;
  EventTab tab{};
  // The rally category on show, or -1 for none.
  int rallyCategory = -1;
};

void OpenEventScenarios(StorySelectScreenController& screen, int chapterId) {
  screen.Open<EventStoryScenarioSelectController>(chapterId);
}

}  // namespace Home
