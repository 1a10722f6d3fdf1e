// The tabs "MissionChallenge" and "MissionLimitedStage": the stages of a country's trials, and those of a limited
// campaign.
#include "battle/leagues_view.h"
#include "cards/awakened/character_views.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/forging/parties.h"
#include "data/forging/stage_progress.h"
#include "data/forging/stage_tables.h"
#include "data/forging/stored_stages.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/server_now.h"
#include "data/player/tutorial_util.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "figures/filters/filter_window.h"
#include "forging/leagues/forging_rule_window.h"
#include "forging/leagues/league_rewards.h"
#include "forging/top/guides.h"
#include "forging/top/stage_banner.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/error_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/names.h"

using namespace Manager;

// Holds what both tabs share. The derived classes supply the groups, the head and the stages, and
// Choose asks for them in a fixed order. Chip n stands for the n-th id that Groups returns, so a
// chip means nothing without that list.
class StageListScreen : public HomeGameScreen {
 public:
  void InitScreen() override {
    // The first callback compares with `chosen` at the time of the call, so a change of `chosen`
    // needs a Refresh of the chips afterwards.
    groups->Bind([this](int chip) { return chip == chosen; }, [this](int chip) { OnChip(chip); });
  }

  Task<> OpenScreen() override {
    const std::vector<int> ids = Groups();
    // There are five chips, and those without a group are hidden. A sixth group would have no
    // chip.
    for (int chip = 0; chip < 5; ++chip) groups->ShowChip(chip, chip < int(ids.size()));
    // If the remembered group is gone, find returns the end and the index equals the size, which
    // the remainder turns into 0: with 3 groups, 3 % 3 = 0. Without groups the divisor is 1
    // instead of 0, and Choose(0) then leaves the list empty.
    Choose(std::max(0, int(std::ranges::find(ids, Remembered()) - ids.begin()) % std::max(1, int(ids.size()))));
    return FadeIn();
  }

  static void Describe(Description& d) {
    using T = StageListScreen;
    d.Members<&T::groups, &T::list, &T::help, &T::OnBackButton, &T::HelpButton>();
  }

 protected:
  virtual std::vector<int> Groups() const = 0;  // countries or campaigns
  // When this returns true, OnChip ignores the tap. The default suits groups that don't end.
  virtual bool TellIfOver(int /*group*/) const { return false; }
  virtual int Remembered() const = 0;
  virtual void Remember(int group) = 0;
  virtual void ShowHead(int group) = 0;  // shows the part above the list of stages
  virtual std::vector<StageEntry> StagesOf(int group) const = 0;
  // The row of the stage at which the player has arrived.
  virtual int CurrentRow(const std::vector<StageEntry>& stages) const = 0;
  // Gives null for an empty list. The lowest row is the first stage, since the lists run from the
  // last stage at the top to the first at the bottom.
  const StageBanner* LastRow() const {
    return list->Children().empty() ? nullptr : list->Children().back()->Get<StageBanner>();
  }
  const Ref<Object>& HelpIcon() const { return help; }
  Ref<ChipGroup> groups;

 private:
  void OnChip(int chip) {
    // Asks for the groups again, since they may have changed after the chips were shown. A chip
    // without a group is ignored.
    const std::vector<int> ids = Groups();
    if (size_t(chip) < ids.size() && !TellIfOver(ids[size_t(chip)])) Choose(chip);
  }

  void Choose(int chip) {
    const std::vector<int> ids = Groups();
    // Must be set before Refresh, because the chips read it through the callback from InitScreen.
    chosen = chip;
    groups->Refresh();
    DestroyChildren(*list);
    // Without a group the list stays empty, and nothing is remembered.
    if (size_t(chip) >= ids.size()) return;
    Remember(ids[size_t(chip)]);
    // Has to come before CurrentRow: the limited campaigns store their id here and look up the
    // last played stage with it.
    ShowHead(ids[size_t(chip)]);
    const std::vector<StageEntry> stages = StagesOf(ids[size_t(chip)]);
    for (const StageEntry& entry : stages) Instantiate<StageBanner>(list.Get()).Show(entry);
    // Started without waiting, because the scrolling needs the next frame while Choose is an
    // ordinary function.
    StartTask(ScrollTo(CurrentRow(stages)));
  }

  // Scrolls until this row is the lowest visible one.
  Task<> ScrollTo(int row) {
    co_await NextFrame();  // the rows of the list before are gone by then
    // Brings the layout up to date, since the sizes read below must include the new rows.
    LayoutNow();
    constexpr float rowHeight = 170;
    ScrollView& view = *list->GetInParents<ScrollView>();
    const float hidden = list->Size().y - view.object.Size().y;
    const float above = rowHeight * float(row + 1) - view.object.Size().y;
    // Position 1 is the top and 0 the bottom. With 10 rows and a view 510 high, hidden is 1700 -
    // 510 = 1190. Row 5 gives above = 1020 - 510 = 510 and a position of about 0.57; row 9 gives
    // 0. Row 1 fits without scrolling, so above is negative and the list stays at the top, as it
    // does for row -1 or a list shorter than the view.
    view.SetVerticalPosition(hidden <= 0 || above < 0 ? 1 : std::max(0.f, 1 - above / hidden));
  }
  void OnBackButton() { HomeSceneController::Instance()->ChangeScreen("Mission"); }
  void HelpButton() { Util::OpenHelpWindow(Util::HelpType::Mission); }

  int chosen = -1;
  Ref<Object> list, help;
};

// ---- trials, by country

class MissionChallengeScreen : public StageListScreen {
 public:
  static void Describe(Description& d) {
    StageListScreen::Describe(d);
    using T = MissionChallengeScreen;
    d.Members<&T::titleText, &T::themeText, &T::map, &T::emblem, &T::figures, &T::stageClearIconObjs>();
  }

 private:
  void InitScreen() override {
    StageListScreen::InitScreen();
    // The native size is that of the sprite, so it is set in the callback that ShowSprite
    // receives.
    ShowSprite(*map, Util::ikusei_junbi_haikei, {*this, [this] { map->SetNativeSize(); }});
  }

  Task<> OpenScreen() override {
    // The marks are in country order and countries count from 1, so the first mark belongs to
    // country 1.
    for (int country = 1; const Ref<Object>& mark : stageClearIconObjs)
      mark->SetActive(Store().forging_trial_stage_table->IsAllStageClearInCountry(KuniType(country++)));
    // The rows must exist before the guide below can point at one of them.
    co_await StageListScreen::OpenScreen();
    if (!TutorialUtil::IsEndChallengeTutorial()) co_return;
    const StageBanner* first = LastRow();
    Forging::OpenTrialGuide({first->object, first->Rewards(), HelpIcon()}, object.Parent());
  }
  // The ids are the values of KuniType that the other methods convert to, and they match the five
  // chips.
  std::vector<int> Groups() const override { return {1, 2, 3, 4, 5}; }
  int Remembered() const override { return Store().homeScreenDisplayInfo->GetSaveForgingCountry(); }
  void Remember(int country) override { Store().homeScreenDisplayInfo->SetForgingCountry(country); }

  // The form whose picture stands for a character. 7 and 8 have exchanged their places in their country's group.
  static MissionCharaId FigureOf(CharaId character) {
    const int id = int(character);
    // In general the form is 10 * id - 6: character 1 gets 4 and character 6 gets 54. By that rule
    // 7 would get 64 and 8 would get 74, so these two are written out the other way round.
    return MissionCharaId(id == 7 ? 74 : id == 8 ? 64 : 10 * id - 6);
  }

  static Vec2 PlaceOnMap(int country) {
    // One offset for each country from 1 to 5. Other numbers would read past the array, so a new
    // country needs a place here too.
    constexpr Vec2 places[] = {{-13.3f, 262.4f}, {-283, -52}, {-498, 328}, {475, 328}, {-141, 950}};
    return places[size_t(country) - 1];
  }

  void ShowHead(int country) override {
    // The tracks of the countries lie 7 above their numbers: country 1 plays 8 and country 5 plays
    // 12.
    AudioManager::Instance()->PlayBgm(CommonBGM(country + 7));  // the country's music
    map->object.SetAnchoredPosition(PlaceOnMap(country));
    party::ShowMark(*emblem, KuniType(country));
    const auto name = DataManager::GetCountryName(KuniType(country));
    titleText->SetText(fmt::format("力試し～{}編～", name));
    themeText->SetText(fmt::format("条件にあわせて魔法使いを編成し、\n幻影化した{}の魔法使いに勝利しよう！", name));
    const auto cast = Store().chara_info_table->GetCharaIdByKuni(KuniType(country));
    for (size_t i = 0; i < figures.size(); ++i) {
      // A country may have fewer characters than there are figures. The spare figures are hidden
      // together with their parents; characters beyond the last figure aren't shown.
      const bool isThere = i < cast.size();
      figures[i]->object.Parent()->SetActive(isThere);
      if (!isThere) continue;
      figures[i]->Show(FigureOf(cast[i]));
      figures[i]->Play(MiniKyaraAnimation::win);
    }
  }

  std::vector<StageEntry> StagesOf(int country) const override {
    const auto& table = *Store().forging_trial_stage_table;
    std::vector<StageEntry> entries;
    // isNew and leaguePoints keep their defaults, so trials show no new mark and no points. There
    // is one required name for each stage, which the banner can therefore quote.
    for (const int id : table.GetStageIdsInCountry(KuniType(country)))
      entries.push_back({.stage = Forging::StageOf(table.GetInfo(id)),
                         .isOpen = Store().forging_trial_stages->IsStageOpen(id),
                         .isCleared = Store().forging_trial_stages->IsStageClear(id),
                         .required = {table.GetPreStageInfo(id).stage_name}});
    return entries;
  }

  // The lowest stage that isn't cleared.
  int CurrentRow(const std::vector<StageEntry>& stages) const override {
    // Relies on stages being cleared from the bottom up, so that the open work is at the top. With
    // 10 stages and 3 cleared, 7 remain and the lowest is row 6. When all are cleared the result
    // is -1, and ScrollTo goes to the top.
    return int(std::ranges::count(stages, false, &StageEntry::isCleared)) - 1;
  }

  Ref<Text> titleText, themeText;
  Ref<Image> map, emblem;
  std::vector<Ref<party::FigureStand>> figures;
  std::vector<Ref<Object>> stageClearIconObjs;  // by country
};

// ---- limited campaigns

class MissionLimitedStageScreen : public StageListScreen {
 public:
  static void Describe(Description& d) {
    StageListScreen::Describe(d);
    using T = MissionLimitedStageScreen;
    d.Members<&T::groupLogos, &T::logoImage, &T::leagueEmblem, &T::bgImage, &T::leagueName, &T::endTimeText,
              &T::campaignText, &T::league, &T::rewardButton, &T::OnLeagueRewardButton, &T::CallRuleButton>();
  }

 private:
  Task<> OpenScreen() override {
    // LogoOf fetches its sprites directly, without waiting, so the atlas must be loaded before the
    // tabs and ShowHead ask for logos.
    co_await ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync("event_forging");
    for (size_t i = 0; const int id : Groups())
      if (i < groupLogos.size()) groupLogos[i++]->SetSprite(LogoOf(id));
    co_await StageListScreen::OpenScreen();
    Store().forgingLimitedPartyData->SaveHomeNewFlagOff();
  }
  std::vector<int> Groups() const override {
    // Reads the current campaigns at each call, so the result can differ from the one the chips
    // were drawn with.
    return Store().forgingLimitedCampaignTable->GetSortCampaignIds(
        Store().forging_limited_stages->GetCurrentCampaignIds());
  }
  // The same check as in StageBanner::OnTap, here for changing to a campaign.
  bool TellIfOver(int campaign) const override { return ErrorManager::Instance()->CheckLimitStageEndWin(campaign); }
  int Remembered() const override { return Store().homeScreenDisplayInfo->GetSaveLimitedCampaignId(); }
  void Remember(int campaign) override { Store().homeScreenDisplayInfo->SetLimitedCampaignId(campaign); }

  static Asset<Sprite> LogoOf(int campaign) {
    return ResourceManager::Instance()->GetSpriteDirect(fmt::format("event_forging_logo_{}", campaign));
  }

  void ShowHead(int id) override {
    // Kept for CurrentRow and for the reward and rule buttons, which aren't told the campaign.
    campaign = id;
    const auto& info = Store().forgingLimitedCampaignTable->GetInfoByCampaignId(campaign);
    const Asset<Sprite> logo = LogoOf(campaign);
    logoImage->SetSprite(logo);
    leagueEmblem->SetSprite(logo);
    // With a league the emblem shows the same picture instead. The hidden logo still needs its
    // sprite, since OnLeagueRewardButton passes it on.
    logoImage->object.SetActive(!info.EventLeagueId);
    ShowSprite(*bgImage, fmt::format("event_forging_bg_{}", campaign));
    // The master data uses a date decades away for "without end".
    const bool isForEver = info.EndTime > ServerNow().AddDays(3650);
    // An end more than 3650 days ahead, about ten years, counts as none and leaves the text empty.
    endTimeText->SetText(isForEver ? "" : info.EndTime.ToText("開催期間:yyyy年MM月dd日 HH:mmまで"));
    campaignText->SetText(info.CampaignText);
    league->object.SetActive(info.EventLeagueId.has_value());
    rewardButton->SetActive(info.EventLeagueId.has_value());
    // What follows reads the league id, so a campaign without a league must stop here. Its league
    // view and reward button were hidden just above.
    if (!info.EventLeagueId) return;
    leagueName->SetText(info.EventLeagueName);
    const auto& ranks = Store().eventLeagueRankTable->League(*info.EventLeagueId);
    const int rank = Store().event_league->GetCurrentLeagueRank(*info.EventLeagueId);
    league->Show(ProgressOf(rank, Store().event_league->GetCurrentLeaguePoint(*info.EventLeagueId),
                            ranks.NextPoint(rank), ranks),
                 DateTime::Min);
  }

  std::vector<StageEntry> StagesOf(int id) const override {
    const auto& table = *Store().forgingLimitedStageTable;
    const auto& progress = *Store().forging_limited_stages;
    std::vector<StageEntry> entries;
    for (const auto& info : table.GetStageInfosByCampaignId(id, true)) {
      const bool isOpen = progress.IsCampaignStageOpen(id, info.StageId);
      // The reference holds only until the next emplace_back, which may move the entries. The
      // required names are therefore added in the same round. A closed stage isn't marked as new,
      // even though it hasn't been played.
      StageEntry& entry =
          entries.emplace_back(StageEntry{.stage = Forging::StageOf(info),
                                          .isOpen = isOpen,
                                          .isCleared = progress.IsCampaignStageClear(id, info.StageId),
                                          .isNew = isOpen && !progress.IsCampaignStagePlay(id, info.StageId),
                                          .leaguePoints = info.EventLeaguePointWin});
      // Stage ids are looked up within this campaign, hence both ids. The banner quotes a single
      // name; several appear in its notice.
      for (const int required : info.RequiredStage)
        entry.required.push_back(table.GetStageInfo(id, required).StageName);
    }
    return entries;
  }

  // The stage that was played last, or the first one.
  int CurrentRow(const std::vector<StageEntry>& stages) const override {
    const int last = Store().forgingLimitedPartyData->GetCampaignLastPlayedStageId(campaign);
    for (size_t row = 0; row < stages.size(); ++row)
      if (stages[row].stage.id == last) return int(row);
    // No row matches when nothing was played yet or the stage is no longer listed. The first stage
    // is at the bottom, so 8 stages give row 7. An empty list gives -1.
    return int(stages.size()) - 1;
  }

  void OnLeagueRewardButton() {
    const auto& info = Store().forgingLimitedCampaignTable->GetInfoByCampaignId(campaign);
    if (info.EventLeagueId)
      Instantiate<Forging::EventLeagueRewardWindow>(HomeSceneController::Instance()->ScreenRect.Get())
          .Open(info, logoImage->GetSprite());
  }
  void CallRuleButton() { Forging::OpenEventLeagueRule(*HomeSceneController::Instance()->ScreenRect, campaign); }

  // Stays 0 until ShowHead has run for the first time.
  int campaign = 0;
  std::vector<Ref<Image>> groupLogos;  // on the tabs
  Ref<Image> logoImage, leagueEmblem, bgImage;
  Ref<Text> leagueName, endTimeText, campaignText;
  Ref<LeagueRankView> league;
  Ref<Object> rewardButton;
};

static const HomeTab<MissionChallengeScreen> challenge("MissionChallenge");
static const HomeTab<MissionLimitedStageScreen> limited("MissionLimitedStage");
