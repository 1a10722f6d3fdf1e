// The pages with the main story: the list of its parts, and the chapters and stories of a part.
#include "daily/stamp_rewards.h"
#include "data/stories/main_story_progress.h"
#include "framework/controls/z8_button.h"
#include "popup/windows/story_windows.h"
#include "resources/show_sprite.h"
#include "storyselect/chapter_column.h"
#include "storyselect/main/main_story_rules.h"
#include "storyselect/store.h"
#include "storyselect/story_list.h"
#include "storyselect/story_select_screen.h"

using namespace Manager;
using namespace Manager::StorySelectData;

namespace Home {

namespace {

constexpr float halfPart = 1.5f;  // the interlude, whose chapters have neither numbers nor subtitles

const MainScenarioChapterTable& Chapters() { return *Store().main_scenario_chapter_table; }
std::string PartTitle(float part) { return Format("第{0}部", part); }

// RememberedStory gives 0 unless the player comes back from a main story, so the result only
// serves to choose where to start, not as proof of progress.
MainScenarioChapterId RememberedChapter() {
  return Store().main_scenario_table->GetChapterIdByScenarioid(RememberedStory(StoryScreenName::MainStory));
}

// The cast turns 1.5 into 1, so the interlude would get the first part's backgrounds; its page
// names its own picture instead.
std::vector<std::string> BackgroundsOf(float part) {
  return Store().scenario_select_bg_table->GetBGNames(ScenarioType::main, int(part));
}

}  // namespace

// ---- how to unlock a locked story

class MainStoryOpenConditionWindow : public PopupWindow {
 public:
  void InitMainStoryOpenCondition(const std::string& chapterNumber, const std::string& storyNumber, int userRank) {
    // The number is empty when the player taps a locked chapter rather than a story, and then only
    // the chapter is named.
    storyNumberText->SetText(storyNumber.empty() ? chapterNumber : Format("{0}  {1}", chapterNumber, storyNumber));
    userRankText->SetText(Format("ユーザーランク{0}以上", userRank));
    Open({}, CallsBack::AtTap);
  }

  static void Describe(Description& d) {
    using T = MainStoryOpenConditionWindow;
    PopupWindow::Describe(d);
    d.Members<&T::storyNumberText, &T::userRankText>();
  }

 private:
  Ref<Text> storyNumberText, userRankText;
};

class ExpEventConfirmWindow : public PopupWindow {
 public:
  // Starts from the chapter's first locked story, whichever one was tapped. Its key gives the
  // experience needed, and the title names the stories that open with the same key. The chapter
  // must have a locked story, otherwise at() throws.
  void Init(const ShownChapter& shown) {
    const auto& stories = Store().main_scenario_table->GetScenarioChapterList(shown.chapter.id);
    const int first = Status().GetChapterFirstLockIndex(shown.chapter.id);
    const int key = stories.at(size_t(first)).key_exp_id;
    titleText->SetText(KeyExpTitle(shown.index + 1, first, stories));
    // A negative value from GetExp is shown as 0.
    SetExp(std::max(Store().main_scenario_exp->GetExp(key), 0),
           Store().main_scenario_key_exp_Table->GetInfo(key).key_exp);
    Open({}, CallsBack::AtTap);
  }

  static void Describe(Description& d) {
    using T = ExpEventConfirmWindow;
    PopupWindow::Describe(d);
    d.Members<&T::titleText, &T::getExpText, &T::expNumText, &T::expGaugeImage>();
  }

 private:
  void SetExp(int getExp, int needExp) {
    getExpText->SetText(Format("ユーザーランク経験値{0}獲得", needExp));
    expNumText->SetText(Format("{0}/{1}", getExp, needExp));
    // 30 of 120 fills a quarter of the gauge. The lower limit of 1 avoids a division by zero when
    // no experience is needed.
    expGaugeImage->SetFillAmount(float(getExp) / float(std::max(needExp, 1)));
  }

  Ref<Text> titleText, getExpText, expNumText;
  Ref<Image> expGaugeImage;
};

// ---- one part

class MainStoryScenarioSelectController : public StorySelectScreenView {
 public:
  Task<> Init(float partId) {
    // Has to be set first: the chapter list, the subtitle and the share button below read it.
    part = partId;
    Screen().SetBackground(part == halfPart ? std::vector<std::string>{"library_interlude_bg"} : BackgroundsOf(part));
    partChapterText->SetText(PartTitle(part));
    CreateChapterButton();
    CheckChapterRewardShare();
    // Comes after CreateChapterButton, which selects the chapter of the remembered story; the
    // scroll position belongs to that chapter's list.
    if (RememberedStory(StoryScreenName::MainStory)) list->RestoreScroll();
    co_return;
  }

  void OnBackButton() override;
  float GetPartIdValue() const override { return part; }

  static void Describe(Description& d) {
    using T = MainStoryScenarioSelectController;
    d.Members<&T::column, &T::list, &T::partChapterText, &T::chapterTitleText, &T::scenarioComfirmText,
              &T::chapterRewardShareButton, &T::OnShareButton>();
  }

 private:
  void CreateChapterButton() {
    const std::vector<ShownChapter> chapters = ShownChapters(part);
    std::vector<ChapterEntry> entries;
    // A position among the shown entries, not the chapter's index in its part, since ShownChapters
    // may leave some out. It stays 0, the top entry, if the remembered chapter isn't shown.
    int first = 0;
    for (const ShownChapter& shown : chapters) {
      if (shown.chapter.id == RememberedChapter()) first = int(entries.size());
      entries.push_back({.label = shown.chapter.title == "プロローグ" ? shown.chapter.title : shown.chapter.FullTitle(),
                         .isNew = shown.isUnlock && !shown.isRead,
                         .isLocked = !shown.isUnlock,
                         .isUnreleased = shown.isUnreleased});
      // Only locked chapters get an explanation. The lambda keeps its own copy of the chapter,
      // because the vector is gone when the player taps.
      if (!shown.isUnlock)
        entries.back().explainLock = [this, shown] { ShowOpenConditionWindow(shown, "", shown.keyRank); };
    }
    // The callback outlives this method, so it holds a copy of the chapters. Entries are added in
    // the same order without skipping any, which lets one index serve both lists.
    column->Init(entries, first, [this, chapters](int index) { UpdateChapter(chapters[size_t(index)]); });
  }

  void UpdateChapter(const ShownChapter& shown) {
    // An announced chapter still carries the subtitle of the chapter it was copied from, so the
    // subtitle of an unreleased one must stay hidden.
    chapterTitleText->SetText(part == halfPart || shown.isUnreleased ? "" : shown.chapter.sub_title);
    scenarioComfirmText->SetActive(shown.isUnreleased);
    std::vector<StorySlot> slots;
    for (const MainStory& story : ShownStories(shown)) {
      StorySlot& slot = slots.emplace_back(StorySlot::Of(StoryType::MainStory, story.id));
      // Swaps the mark for new stories for the campaign mark, so a slot never has both. A story
      // that was new becomes a campaign story and is no longer new; one that wasn't new gets
      // neither mark.
      if (Status().IsCampaignUnlocked(story.id)) slot.isCampaign = std::exchange(slot.isNew, false);
    }
    // An unlocked story plays at once. A locked one explains itself with its own rank, which may
    // be higher than the rank of the chapter's first story.
    list->Show(std::move(slots), [this, shown](const StorySlot& slot) {
      if (slot.isUnlock) return Screen().Play(slot.type, slot.id);
      ShowOpenConditionWindow(shown, Format("{0}話", slot.number),
                              Store().main_scenario_table->GetSingleScenario(slot.id).key_rank());
    });
  }

  // For chapters that open by experience, storyNumber and rank go unused, because
  // ExpEventConfirmWindow finds the first locked story itself.
  void ShowOpenConditionWindow(const ShownChapter& shown, const std::string& storyNumber, int rank) {
    if (Store().main_scenario_key_exp_Table->IsExpEvent(shown.chapter.id))
      return Instantiate<ExpEventConfirmWindow>(&Screen().Windows()).Init(shown);
    Instantiate<MainStoryOpenConditionWindow>(&Screen().Windows())
        .InitMainStoryOpenCondition(shown.chapter.FullTitle(), storyNumber, rank);
  }

  // The button appears only when the share data has been loaded, the whole part has been read and
  // its reward hasn't been received. It is checked again after the result window, so that it
  // disappears once the reward is there.
  void CheckChapterRewardShare() {
    const MainScenarioShareRewardReceiveInfo& shares = *Store().mainScenarioShareRewardReceiveInfo;
    chapterRewardShareButton->SetActive(shares.IsInit && shares.HasReadAll_PartId(part) &&
                                        !shares.HasReceive_PartId(part));
  }

  // The first of three steps linked by callbacks: the share window leads to the result window, and
  // that leads to a new check of the button.
  void OnShareButton() {
    Instantiate<ChapterReadShareWindow>(&Screen().Windows()).Init(part, {*this, [this] { ShowShareResult(); }});
  }

  void ShowShareResult() {
    const auto refresh = [this] { CheckChapterRewardShare(); };
    Instantiate<ChapterReadShareResultWindow>(&Screen().Windows()).Init(part, {*this, refresh});
  }

  Ref<ChapterColumn> column;
  Ref<StoryList> list;
  Ref<Text> partChapterText, chapterTitleText;
  Ref<Object> scenarioComfirmText, chapterRewardShareButton;
  float part = 0;
};

// ---- all parts

class MainStoryPartButton : public Component {
 public:
  // buttonId counts from 0 while object and sprite names count from 1, so button 0 shows
  // "main_story_part_1".
  void Init(float partId, int buttonId, std::function<void()> onTap) {
    const MainPartState state = StateOfPart(partId);
    object.SetName(fmt::format("Part{}", buttonId + 1));
    ShowSprite(*mainButton->TargetImage(), fmt::format("main_story_part_{}", buttonId + 1));
    titleText->SetText(PartTitle(partId));
    keyRankText->SetText(state.condition);
    lockObj->SetActive(!state.isOpen);
    campainObj->SetActive(state.isCampaign);
    newObj->SetActive(state.isUnRead);
    // A closed part gets no tap handler; the lock and the condition text are all it offers.
    if (state.isOpen) mainButton->OnClick.Add(*this, std::move(onTap));
  }

  static void Describe(Description& d) {
    using T = MainStoryPartButton;
    d.Members<&T::mainButton, &T::titleText, &T::keyRankText, &T::lockObj, &T::campainObj, &T::newObj>();
  }

 private:
  Ref<Z8Button> mainButton;
  Ref<Text> titleText, keyRankText;
  Ref<Object> lockObj, campainObj, newObj;
};

class MainStoryPartSelectController : public StorySelectScreenView {
 public:
  Task<> Init() {
    Screen().SetBackground(BackgroundsOf(1));
    // Rises only for parts that get a button, so the sprite numbers have no gaps. If 1.5 isn't the
    // start of a part, part 2 follows part 1 as button 1.
    int buttonId = 0;
    for (const float part : std::views::keys(Chapters().GetScenarioAllChapterDictionary()))
      if (Chapters().IsPartStart(part))
        Instantiate<MainStoryPartButton>(parts.Get()).Init(part, buttonId++, [this, part] {
          Screen().Open<MainStoryScenarioSelectController>(part);
        });
    co_return;
  }

  static void Describe(Description& d) { d.Members<&MainStoryPartSelectController::parts>(); }

 private:
  Ref<Object> parts;
};

// Stands below MainStoryPartSelectController because Open needs the complete class. With fewer
// than two parts there is no list to return to, so the base class handles the button.
void MainStoryScenarioSelectController::OnBackButton() {
  if (Chapters().GetPartCount() < 2) return StorySelectScreenView::OnBackButton();
  Screen().Open<MainStoryPartSelectController>();
}

void OpenMainStories(StorySelectScreenController& screen) {
  screen.SetTitleText("メインストーリー");
  StampRallyRewardReceiveWindow::OpenIfEarned(screen.Windows());
  if (Chapters().GetPartCount() < 2) return screen.Open<MainStoryScenarioSelectController>(1.f);
  // Takes a returning player to the part they were reading instead of the list of parts.
  const float part = Chapters().GetSingleScenarioChapter(RememberedChapter()).part_id;
  // Asks for isReached, not isOpen: a part that is open only through a campaign or the end of the
  // first part has no unlocked story yet, so the player sees the list of parts first.
  if (StateOfPart(part).isReached) return screen.Open<MainStoryScenarioSelectController>(part);
  screen.Open<MainStoryPartSelectController>();
}

}  // namespace Home
