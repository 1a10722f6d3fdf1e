// The tabs "MissionChallenge" and "MissionLimitedStage": the stages of a country, and those of a limited campaign.
#include "data/data_manager.h"
#include "data/forging/parties.h"
#include "data/forging/stage_progress.h"
#include "data/forging/stage_tables.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "engine/widgets/canvas_group.h"
#include "figures/filters/filter_window.h"
#include "forging/header/environment_texts.h"
#include "forging/stages/stage_detail_window.h"
#include "forging/top/guides.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "resources/help.h"
#include "resources/show_sprite.h"
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"

using namespace Manager;
using Forging::Stage;

namespace {

struct StageEntry {
  Stage stage;
  bool isOpen = false, isCleared = false;
  std::string needed;  // what opens it
};

}  // namespace

class StageBanner : public Component {  // a row of the list
 public:
  void Show(const StageEntry& shown) {
    entry = shown;
    object.SetName(fmt::format("Stage{}", entry.stage.id));
    const auto candidates = entry.stage.environment.IsDrawn()
                                ? Forging::Candidates::Of(entry.stage.environment)
                                : Forging::Candidates::Of(Store().forgingLimitedStageTable->GetStageInfo(
                                      entry.stage.campaign_id, entry.stage.id));
    stageName->SetText(entry.stage.name);
    environment->SetText(
        fmt::format("{}　{}", Forging::CountryText(candidates.countries), Forging::WeatherText(candidates.weathers)));
    cost->SetText(fmt::format("消費MP {}", entry.stage.mp_cost));
    ShowSprite(*placeIcon,
               candidates.places.size() == 1 ? fmt::format("forging_place_icon_{}", candidates.places[0]) : "");
    clearMark->SetActive(entry.isCleared);
    lock->SetActive(!entry.isOpen);
    cost->object.SetActive(entry.isOpen);
    need->SetText(entry.needed);
  }

  static void Describe(Description& d) {
    using T = StageBanner;
    d.Members<&T::stageName, &T::environment, &T::cost, &T::need, &T::placeIcon, &T::clearMark, &T::lock, &T::OnTap>();
  }

 private:
  void OnTap() {
    if (!entry.isOpen) return Dialog::Notice("確認", entry.needed).Show();
    Instantiate<Forging::StageDetailWindow>(HomeSceneController::Instance()->ScreenRect.Get()).Init(entry.stage, true);
  }

  StageEntry entry;
  Ref<Text> stageName, environment, cost, need;
  Ref<Image> placeIcon;
  Ref<Object> clearMark, lock;
};

// A list takes taps only from the end of its opening to the start of its closing.
class StageListScreen : public HomeGameScreen {
 public:
  void InitScreen() override {
    groups->Bind([this](int chip) { return chip == chosen; }, [this](int chip) { Choose(chip); });
  }

  Task<> OpenScreen() override {
    screen_canvas_group().SetInteractable(false);
    const std::vector<int> ids = Groups();
    for (int chip = 0; chip < 5; ++chip) groups->ShowChip(chip, chip < int(ids.size()));
    Choose(std::max(0, int(std::ranges::find(ids, Remembered()) - ids.begin()) % std::max(1, int(ids.size()))));
    co_await FadeIn();
    screen_canvas_group().SetInteractable(true);
  }

  Task<> CloseScreen() override {
    screen_canvas_group().SetInteractable(false);
    return FadeOut();
  }

  static void Describe(Description& d) {
    using T = StageListScreen;
    d.Members<&T::groups, &T::list, &T::note, &T::help, &T::OnBackButton, &T::HelpButton>();
  }

 protected:
  virtual std::vector<int> Groups() const = 0;  // countries or campaigns
  virtual int Remembered() const = 0;
  virtual void Remember(int group) = 0;
  virtual std::string NoteOf(int group) const = 0;
  virtual std::vector<StageEntry> StagesOf(int group) const = 0;
  Ref<Object> LastRow() const { return list->Children().empty() ? Ref<Object>() : *list->Children().back(); }
  const Ref<Object>& HelpIcon() const { return help; }

 private:
  void Choose(int chip) {
    const std::vector<int> ids = Groups();
    chosen = chip;
    groups->Refresh();
    DestroyChildren(*list);
    if (size_t(chip) >= ids.size()) return;
    Remember(ids[size_t(chip)]);
    note->SetText(NoteOf(ids[size_t(chip)]));
    for (const StageEntry& entry : StagesOf(ids[size_t(chip)])) Instantiate<StageBanner>(list.Get()).Show(entry);
  }
  void OnBackButton() { HomeSceneController::Instance()->ChangeScreen("Mission"); }
  void HelpButton() { Util::OpenHelpWindow(Util::HelpType::Mission); }

  int chosen = -1;
  Ref<ChipGroup> groups;
  Ref<Object> list, help;
  Ref<Text> note;
};

// ---- trials, by country

class MissionChallengeScreen : public StageListScreen {
  Task<> OpenScreen() override {
    co_await StageListScreen::OpenScreen();
    if (TutorialUtil::IsLessForgingTutorialState(TutorialUtil::BeforeTrial))
      Forging::OpenTrialGuide({LastRow(), HelpIcon()}, object.Parent());
  }
  std::vector<int> Groups() const override { return {1, 2, 3, 4, 5}; }
  int Remembered() const override { return Store().homeScreenDisplayInfo->GetSaveForgingCountry(); }
  void Remember(int country) override { Store().homeScreenDisplayInfo->SetForgingCountry(country); }
  std::string NoteOf(int country) const override {
    return Store().forging_trial_stage_table->IsAllStageClearInCountry(KuniType(country))
               ? "すべてのステージをクリアしました！"
               : "ステージをクリアすると、次のステージに挑戦できます";
  }
  std::vector<StageEntry> StagesOf(int country) const override {
    const auto& table = *Store().forging_trial_stage_table;
    std::vector<StageEntry> entries;
    for (const int id : table.GetStageIdsInCountry(KuniType(country)))
      entries.push_back({.stage = Forging::StageOf(table.GetInfo(id)),
                         .isOpen = Store().forging_trial_stages->IsStageOpen(id),
                         .isCleared = Store().forging_trial_stages->IsStageClear(id),
                         .needed = fmt::format("「{}」をクリアすると開放", table.GetPreStageInfo(id).stage_name)});
    return entries;
  }
};

// ---- limited campaigns

class MissionLimitedStageScreen : public StageListScreen {
  Task<> OpenScreen() override {
    Store().forgingLimitedPartyData->SaveHomeNewFlagOff();
    return StageListScreen::OpenScreen();
  }
  std::vector<int> Groups() const override {
    return Store().forgingLimitedCampaignTable->GetSortCampaignIds(
        Store().forging_limited_stages->GetCurrentCampaignIds());
  }
  int Remembered() const override { return Store().homeScreenDisplayInfo->GetSaveLimitedCampaignId(); }
  void Remember(int campaign) override { Store().homeScreenDisplayInfo->SetLimitedCampaignId(campaign); }
  std::string NoteOf(int campaign) const override {
    return Store().forgingLimitedCampaignTable->GetInfoByCampaignId(campaign).CampaignText;
  }
  std::vector<StageEntry> StagesOf(int campaign) const override {
    const auto& table = *Store().forgingLimitedStageTable;
    const auto& progress = *Store().forging_limited_stages;
    std::vector<StageEntry> entries;
    for (const auto& info : table.GetStageInfosByCampaignId(campaign, true)) {
      std::string names;
      for (const int required : info.RequiredStage)
        names += "「" + table.GetStageInfo(campaign, required).StageName + "」";
      entries.push_back({.stage = Forging::StageOf(info),
                         .isOpen = progress.IsCampaignStageOpen(campaign, info.StageId),
                         .isCleared = progress.IsCampaignStageClear(campaign, info.StageId),
                         .needed = names + "をクリアすると開放"});
    }
    return entries;
  }
};

static const HomeTab<MissionChallengeScreen> challenge("MissionChallenge");
static const HomeTab<MissionLimitedStageScreen> limited("MissionLimitedStage");
