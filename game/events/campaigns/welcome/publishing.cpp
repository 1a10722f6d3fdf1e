/*
 * Lets a veteran pick an event story, publishes an invitation code for it, and displays a code for
 * copying or sharing. The list window creates its banners once and from then on just shows or
 * hides them. The filter window edits the list's own filter object through a pointer and calls
 * back to have it applied. Deciding opens a confirmation that posts the choice; on success it
 * closes, then the list closes, and then the list's caller is told.
 */
#include "events/campaigns/welcome/publishing.h"

#include "data/data_manager.h"
#include "data/master/rows.h"
#include "events/campaigns/welcome/select_story_short_banner.h"
#include "events/campaigns/welcome/welcome_cp_util.h"
#include "figures/filters/choosers.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/welcome_api.h"
#include "resources/show_sprite.h"

using namespace Manager;
using namespace Manager::StorySelectData;

namespace WelcomeCp {

using namespace WelcomeCpUtil;

static const KnownComponent<WelcomeCodePanel> knownPanel;

static const EventScenarioChapter& ChapterOf(int chapterId) {
  return Store().event_scenario_chapter_table->GetSingleChapterInfoByChapterId(chapterId);
}

// Filters the list of stories. It changes the list's filter directly, so changes remain even after a cancel, and take
// effect the next time the player confirms.
class WelcomeCpStoryRefineWindow : public PassingWindow {
 public:
  void Init(EventScenarioShibori& eventScenarioShibori, Callback<> callback) {
    // Keeps a pointer, not a copy, so the filter must outlive this window. RefineButtonEvent
    // creates the window on the list's own object.
    filter = &eventScenarioShibori;
    closeCallback = std::move(callback);
    countries->Bind({filter->kuni_subete, filter->kuni_shibori, filter->chara_shibori}, *main_win);
    // Adds one chip for each year in the filter, and records the years in the same order so that a
    // chip's index can be turned back into its year.
    for (const auto& [year, isChosen] : filter->year_shibori) {
      years.push_back(year);
      Instantiate(*yearShiboriButton, &yearChips->object).GetInChildren<Text>()->SetText(std::to_string(year));
    }
    // Chip 0 is "all", so the years are shifted by one: with the years 2019 and 2020, chip 2
    // stands for years[1], which is 2020.
    yearChips->Bind(
        [this](int chip) { return chip == 0 ? filter->year_subete : filter->year_shibori.Get(years[chip - 1]); },
        [this](int chip) { TapYearButton(chip); });
    SetShiboriInfo();
    window->Open();
  }

  static void Describe(Description& d) {
    using T = WelcomeCpStoryRefineWindow;
    PassingWindow::Describe(d);
    d.Members<&T::main_win, &T::countries, &T::yearChips, &T::yearShiboriButton, &T::ResetShiborikomi,
              &T::OnDecideButton>();
  }

 private:
  // The group works on a plain list of flags, so the years' flags are copied out, changed through
  // the group and written back. Both loops follow the order of years, which keeps flags[i] matched
  // to years[i]; a tap on chip 3 toggles flags[2]. The "all" flag needs no writing back, as the
  // group is given the filter's own.
  void TapYearButton(int chip) {
    Filter::Flags flags;
    for (const int year : years) flags.push_back(filter->year_shibori.Get(year));
    const Filter::FlagGroup group{filter->year_subete, flags};
    chip == 0 ? group.ChooseAll() : group.Toggle(chip - 1);
    for (size_t i = 0; i < years.size(); ++i) filter->year_shibori[years[i]] = flags[i];
  }

  void SetShiboriInfo() {
    countries->Refresh();
    yearChips->Refresh();
  }

  void ResetShiborikomi() {
    filter->ResetShibori();
    // The choosers display what the filter holds, so they have to be redrawn after it has been
    // changed behind them.
    SetShiboriInfo();
  }

  void OnDecideButton() {
    // Needs no arguments: the choices are already in the shared filter, and the list just has to
    // apply it.
    closeCallback();
    Close();
  }

  Ref<Z8Window> main_win;
  Ref<CountryChooser> countries;
  Ref<ChipGroup> yearChips;  // "all", then one for each year
  Ref<Object> yearShiboriButton;
  std::vector<int> years;
  EventScenarioShibori* filter = nullptr;  // belongs to the list that opened this window
  Callback<> closeCallback;
};

class WelcomeCodePublishCheckWindow : public PassingWindow {
 public:
  void Init(const EventScenarioChapter& chapter, Callback<> callback) {
    // Two different ids are in use: chapter.id goes into the request and the veteran's data, while
    // event_scenario_chapter_id names the banner's sprite.
    eventId = chapter.id;
    publishSuccessCallback = std::move(callback);
    ShowSprite(*banner, fmt::format("event_short_banner_{0}", chapter.event_scenario_chapter_id));
    text->SetText(fmt::format("「{0}」\nをおすすめに選択して\n招待コードを発行しますか？", chapter.event_title));
    window->Open();
  }

  static void Describe(Description& d) {
    using T = WelcomeCodePublishCheckWindow;
    PassingWindow::Describe(d);
    d.Members<&T::banner, &T::text, &T::OnClickOK, &T::OnClickCancel>();
  }

 private:
  void OnClickOK() {
    if (!CheckCpEndAndInviteEndWithErrorWindow()) StartTask(Publish());
  }

  void OnClickCancel() {
    if (!CheckCpEndAndInviteEndWithErrorWindow()) Close();
  }

  Task<> Publish() {
    // The player can still cancel during the wait. IsClosing() then ends the task here, so the
    // window isn't closed twice and the callback doesn't run.
    if (!co_await Manager::PostAndWait(WelcomeCodePublishAPI(int(eventId))) || IsClosing()) co_return;
    // Done before the callback, so that whatever it runs already finds the new recommendation.
    VeteranInfo().UpdateRecommendChapterId(int(eventId));
    Close();
    publishSuccessCallback();
  }

  Ref<Image> banner;
  Ref<Text> text;
  EventId eventId{};
  Callback<> publishSuccessCallback;
};

// ---- WelcomeCpCodeWindow

void WelcomeCpCodeWindow::Init(Callback<> publishSuccessCallback) {
  const DataManager& store = Store();
  published = std::move(publishSuccessCallback);
  // Offers just the chapters whose enable_welcome is 1, in ascending order of
  // event_scenario_chapter_id, the id by which banners and selection are matched later.
  const auto offered =
      RowsWith(store.event_scenario_chapter_table->GetScenarioChapterList(), &EventScenarioChapter::enable_welcome, 1);
  for (const EventScenarioChapter& chapter : SortedBy(offered, &EventScenarioChapter::event_scenario_chapter_id)) {
    auto& banner = Instantiate<Home::SelectStoryShortBanner>(content.Get());
    banner.Init(chapter.event_scenario_chapter_id, {*this, [this](int id) { OnBannerClickEvent(id); }});
    banners.emplace_back(banner);
  }
  eventScenarioShibori.ResetShibori();
  store.event_scenario_shibori->LoadView();
  // Must come after the banners exist and the filter is reset. It also sets noStoryText, which
  // appears if no chapter is offered at all, since none_of is true for an empty list.
  ScenarioRefine();
  window->Open();
}

void WelcomeCpCodeWindow::OnBannerClickEvent(int chapterId) {
  select_chapter_id = chapterId;
  for (const auto& banner : banners) banner->ChapterId() == chapterId ? banner->SetSelected() : banner->SetUnSelected();
  // From the first selection on, select_chapter_id is set and the cover over the OK button stays
  // away.
  okCover->SetActive(false);
}

void WelcomeCpCodeWindow::RefineButtonEvent() {
  Instantiate<WelcomeCpStoryRefineWindow>(&object).Init(eventScenarioShibori, {*this, [this] { ScenarioRefine(); }});
}

// Changes visibility alone. Banners keep their place and the selected chapter stays selected, even
// while the filter hides its banner.
void WelcomeCpCodeWindow::ScenarioRefine() {
  for (const auto& banner : banners)
    banner->object.SetActive(eventScenarioShibori.Selects(ChapterOf(banner->ChapterId())));
  noStoryText->SetActive(
      std::ranges::none_of(banners, [](const auto& banner) { return banner->object.IsActiveSelf(); }));
}

void WelcomeCpCodeWindow::OnDecideButtonEvent() {
  // 0 means that nothing has been selected yet. It is tested first, so that in this case the
  // campaign check doesn't open its error window.
  if (select_chapter_id == 0 || CheckCpEndAndInviteEndWithErrorWindow()) return;
  // Runs when the confirmation has published the code and closed itself.
  const auto finish = [this] {
    Close();
    published();
  };
  Instantiate<WelcomeCodePublishCheckWindow>(object.Parent()).Init(ChapterOf(select_chapter_id), {*this, finish});
}

void WelcomeCpCodeWindow::Describe(Description& d) {
  using T = WelcomeCpCodeWindow;
  PassingWindow::Describe(d);
  d.Members<&T::content, &T::noStoryText, &T::okCover, &T::RefineButtonEvent, &T::OnDecideButtonEvent>();
}

// ---- the published code

void WelcomeCodePanel::Show(std::string welcomeCode) {
  // The member keeps the code for the copy and share buttons. The text is set from it because
  // welcomeCode has been moved from.
  code = std::move(welcomeCode);
  codeText->SetText(code);
}

void WelcomeCodePanel::OnClickCopy() { CopyWelcomeCode(code); }
void WelcomeCodePanel::OnClickShare() { StartTask(ShareWelcomeCode(code)); }

void WelcomeCodePanel::Describe(Description& d) {
  using T = WelcomeCodePanel;
  d.Members<&T::codeText, &T::OnClickCopy, &T::OnClickShare>();
}

void WelcomeCodeShareWindow::Init(std::string welcomeCode) {
  code->Show(std::move(welcomeCode));
  window->Open();
}

void WelcomeCodeShareWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&WelcomeCodeShareWindow::code>();
}

}  // namespace WelcomeCp
