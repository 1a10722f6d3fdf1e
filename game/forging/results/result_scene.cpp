/*
 * Presents the result of the current battle and leads on from it. Play is the main path: it loads
 * the pictures, fills the page, places the figures, lifts the curtain, runs the gauges in turn and
 * then shows the popups. `battle` is fetched at its start, and the other methods read it without a
 * check, so they rely on Play having found one. Popups are held back from the beginning of Play
 * until ShowPopup. The buttons then go back to the home scene, switch to the details or start
 * another battle.
 */
#include "forging/results/result_scene.h"

#include "battle/results/result_notices.h"
#include "battle/stage_weather.h"
#include "data/data_manager.h"
#include "data/forging/stage_tables.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_character_table.h"
#include "data/player/player_main_info.h"
#include "data/player/shown_rank.h"
#include "data/player/tutorial_util.h"
#include "engine/answer.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "figures/mini/cheers.h"
#include "figures/mini/z8_mini_kyara.h"
#include "forging/header/environment_texts.h"
#include "forging/results/result_detail.h"
#include "forging/stages/stage_ways.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "net/home_api.h"
#include "net/post_and_wait.h"
#include "popup/popup_manager.h"
#include "popup/windows/user_rank_up_controller.h"
#include "resources/audio_manager.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;

namespace Forging {

static const KnownComponent<ForgingResultSceneController> knownForgingResultSceneController;

using Controller = ForgingResultSceneController;

// The leader of the sky position speaks. `none` if the party has no such position.
static CharaId SkyLeaderOf(const Team& team) {
  // Slot 0 of a position is its leader; FrontOf relies on the same order.
  const Fighter& leader = team.At(MissionCharaPosition::sky)[0];
  return leader.IsThere() ? Store().mission_character_table->GetInfo(leader.form).chara_id : CharaId{};
}

static std::string TitleOf(const Stage& stage) {
  if (stage.mode == Mode::practice) return "訓練";
  return stage.mode == Mode::trial ? CountryText({stage.environment.country_id}) + "　" + stage.name : stage.name;
}

// Among a trial's bonuses, only the one for the day's first victories has a label, which includes the others.
static LeagueBonus SageBonusOf(const Battle& battle, const LeagueSteps& steps) {
  const LeagueBonus bonus = BonusOf(battle.sageLeague, steps);
  // A trial with 50 points in all, 20 of them for victories, shows 50 under the one label. If the
  // victories brought nothing, no bonus is shown, even if `bonus.points` isn't 0.
  if (battle.stage.mode != Mode::trial || bonus.points == 0) return bonus;
  if (battle.sageLeague.WinCountBonusPoint == 0) return {};
  return {.caption = "デイリーWIN!", .points = bonus.points, .rate = bonus.rate};
}

// ---- the page

Task<> Controller::LoadResourceAsync() {
  ResourceManager& resources = *ResourceManager::Instance();
  co_await resources.LoadObjectbyListAsync({"exp_up_se"});
  const Environment& stage = battle->stage.environment;
  place->SetSprite(co_await resources.GetSpriteAsync(fmt::format("forging_place_{}", stage.place_id)));
  weather->Show(*place, stage.weather_id);
  // Without an event league the logo is not needed, so its atlas isn't loaded.
  if (!battle->eventLeague) co_return;
  // The atlas has to be there first, since the next call fetches the sprite without waiting.
  co_await resources.LoadSpritesFromSpriteAtlasAsync("event_forging");
  eventLogoImage->SetSprite(resources.GetSpriteDirect(fmt::format("event_forging_logo_{}", battle->stage.campaign_id)));
}

void Controller::SetResultData() {
  // Set before the gauges, because the user's gauge takes it; ShowRankUpPopUp uses it again later.
  leader = SkyLeaderOf(battle->own);
  stageNameText->SetText(TitleOf(battle->stage));
  winMark->SetActive(battle->IsWin());
  loseMark->SetActive(!battle->IsWin());
  userRank->Init(battle->beforeExp, battle->afterExp, battle->bonusExpRate, leader);
  const auto sage = LeagueSteps::Of(*Store().sage_league_rank_table);
  sageLeagueRank->Init(battle->sageLeague, sage, SageBonusOf(*battle, sage));
  practiceWinnerRank->object.SetActive(battle->practiceWinner.has_value());
  // Only a league that the battle counted for is initialized. Play makes the same distinction, so
  // that it doesn't run a gauge without data.
  if (battle->practiceWinner)
    practiceWinnerRank->Init(*battle->practiceWinner, LeagueSteps::Of(*Store().practice_winner_rank_table),
                             BonusOf(*battle->practiceWinner));
  limitEventRank->object.SetActive(battle->eventLeague.has_value());
  if (battle->eventLeague) {
    const auto& campaign = Store().forgingLimitedCampaignTable->GetInfoByCampaignId(battle->stage.campaign_id);
    const auto& ranks = Store().eventLeagueRankTable->League(campaign.EventLeagueId.value_or(0));
    limitEventRank->Init(*battle->eventLeague, LeagueSteps::Of(ranks), BonusOf(*battle->eventLeague));
    // ShowFirstRewards reads the name back from this text for its title.
    eventLeagueName->SetText(campaign.EventLeagueName);
  }
  dropItems->Init(battle->en, battle->growPoint, battle->dropItems);
  detail->SetData(*battle);
  againButton->object.SetActive(battle->stage.mode != Mode::trial);
}

// Returns the leader of each position, or all members if there is only one position.
static std::vector<MissionCharaId> FrontOf(const Battle& battle) {
  const auto& positions = battle.log.PositionLogs;
  // With three positions this gives one fighter each, with a single one all its slots. Empty slots
  // are left out, so the list can be shorter, even empty.
  const size_t shown = positions.size() == 1 ? Awakened::slotsPerPosition : 1;
  std::vector<MissionCharaId> forms;
  for (const BattleLog::PositionLog& log : positions)
    for (const Fighter& fighter : battle.own.At(log.Position) | std::views::take(shown))
      if (fighter.IsThere()) forms.push_back(fighter.form);
  return forms;
}

Task<> Controller::ShowLeaders() {
  struct Place {
    float x, y, scale;
    int order;
  };
  // All of them stand behind the page.
  constexpr Place places[]{{0, 0, 20, -40}, {-225, 30, 15, -50}, {225, 30, 15, -50}};
  const std::vector<MissionCharaId> forms = FrontOf(*battle);
  std::vector<Ref<Z8MiniKyara>> figures;
  // Bounded by both lists: fewer fighters leave places free, and fighters beyond the third are not
  // shown.
  for (size_t i = 0; i < std::min(forms.size(), std::size(places)); ++i) {
    const auto& [x, y, scale, order] = places[i];
    Z8MiniKyara* const figure = co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(
        forms[i], leaders, {scale, scale, scale}, {x, y, 0}, false);
    // A figure that could not be made leaves its place empty; the others keep theirs.
    if (!figure) continue;
    figure->SetOrderInLayer(order, "Default");
    figure->PlayAnimation(battle->IsWin() ? MiniKyaraAnimation::win : MiniKyaraAnimation::lose);
    figures.emplace_back(*figure);
  }
  // Started without waiting, so the cheering goes on while Play continues with the gauges.
  if (battle->IsWin()) StartTask(CheerInTurn(std::move(figures)));
}

Task<> Controller::Play() {
  // Comes before everything else, so that no popup covers the result while it loads and plays.
  // ShowPopup ends the pause.
  popupPause.emplace();
  battle = currentBattle.Get();
  if (!battle) {  // a developer has opened the scene without a battle
    SceneManager::Instance()->LoadScene("Home");
    co_return;
  }
  // Asked once and kept, since the answer is needed again at the end, after the update has been
  // posted.
  const bool isFirstTrial = battle->stage.mode == Mode::trial && TutorialUtil::IsEndForgingTutorial();
  if (isFirstTrial) ApiManager::Instance()->Post(TutorialUpdateAPI(TutorialUtil::EndForging));
  AudioManager::Instance()->PlayBgm(CommonBGM::result);
  co_await LoadResourceAsync();
  SetResultData();
  co_await ShowLeaders();
  // The curtain lifts only now, so that the player doesn't see pictures and figures arrive one by
  // one.
  SceneManager::Instance()->FadeCurtainOut();
  if (battle->isTutorial) co_await OpenPracticeTutorial();
  // The order of this list is the order in which the parts play. OnSkip cancels the token that
  // they share.
  std::vector<Ref<ResultPart>> parts{*userRank, *sageLeagueRank};
  if (battle->practiceWinner) parts.emplace_back(*practiceWinnerRank);
  if (battle->eventLeague) parts.emplace_back(*limitEventRank);
  parts.emplace_back(*dropItems);
  co_await PlayInTurn(std::move(parts), skip.Token());
  co_await ShowPopup();
  if (isFirstTrial) co_await OpenTrialTutorial();
  screenButton->SetActive(false);
}

// ---- the popups

Task<> Controller::ShowPopup() {
  co_await Seconds(0.5);
  // The pause must end before PushPopup below, or the waiting popups would still be held back.
  popupPause.reset();
  co_await ShowUserRankUpPopup();
  co_await ShowRankUpPopUp();
  co_await ShowFirstRewards();
  PopupManager::Instance()->PushPopup();
  // Waits until the last popup has closed, so that the trial's guide in Play doesn't start beneath
  // it.
  co_await Until([] { return !PopupManager::Instance()->PopUpShowing; });
}

Task<> Controller::ShowUserRankUpPopup() {
  PlayerMainInfo& player = *Store().main_info;
  if (player.rank == player.last_rank) co_return;
  const Signal closed;
  // The callback holds its own copy of the signal, and giving that copy wakes the wait below.
  Instantiate<UserRankUpController>(&object).InitRankUp(player.last_rank, player.rank,
                                                        Unowned{[closed] { closed.Give(); }});
  co_await closed;
  // Brings the remembered rank up to date once the popup has closed. After a rise from 10 to 12
  // both values are 12, so the check above ends the method next time.
  ShownRank::Save(Store().main_info->last_rank = Store().main_info->rank);
}

Task<> Controller::ShowRankUpPopUp() {
  using League = RankUpNotice::League;
  // The new ranks are collected first, so that a single notice announces them all.
  std::vector<RankUpNotice::NewRank> ranks;
  const auto add = [&](const LeagueGain& gain, League league) {
    if (gain.IsRankUp()) ranks.push_back({league, gain.CurrentLeagueRank, battle->stage.campaign_id});
  };
  add(battle->sageLeague, League::Sage);
  if (battle->practiceWinner) add(*battle->practiceWinner, League::PracticeWinner);
  if (battle->eventLeague) add(*battle->eventLeague, League::Event);
  if (!ranks.empty()) co_await RankUpNotice::Show(object, ranks, leader);
}

Task<> Controller::ShowFirstRewards() {
  // This lambda only hands on the task and is not a coroutine itself, so its capture isn't needed
  // after it has returned.
  const auto show = [this](std::string title, std::vector<RewardInfo> rewards) -> Task<> {
    return RewardNotice::Show(object, std::move(title), std::move(rewards));
  };
  // Each notice is awaited before the next is built, so they appear one at a time. A league
  // without first rewards is passed over.
  if (const auto& groups = battle->sageLeague.FirstRewardGroupIds; !groups.empty())
    co_await show("賢者リーグ初到達報酬", RewardsOfGroups(groups));
  if (battle->practiceWinner && !battle->practiceWinner->FirstRewardGroupIds.empty())
    co_await show("訓練ウィナー初到達報酬", RewardsOfGroups(battle->practiceWinner->FirstRewardGroupIds));
  if (battle->eventLeague && !battle->eventLeague->FirstRewardGroupIds.empty())
    co_await show(eventLeagueName->GetText() + "初到達報酬", RewardsOfGroups(battle->eventLeague->FirstRewardGroupIds));
  if (!battle->firstRewardItems.empty()) co_await show("初クリア報酬", battle->firstRewardItems);
}

// ---- the ways on

void Controller::OnOkButtonClick() {
  const Mode mode = battle->stage.mode;
  // Stands before the button is turned off: if the check ends the method here, the player stays on
  // the result and can still press it.
  if (mode == Mode::limited && ErrorManager::Instance()->CheckLimitStageEndWin(battle->stage.campaign_id)) return;
  // Prevents a second press while the next scene loads.
  okButton->SetOn(false);
  HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  using enum HomeScreenDisplayInfo::MissionScreenName;
  if (mode == Mode::practice) {
    home.SetScreenMission();
  } else if (mode == Mode::trial) {
    home.SetScreenMissionChallenge();
    home.SetMissionScreenName(ChallengeStageSelect, 1, 0);
  } else {
    home.SetScreenMissionLimitedStage();
    home.SetMissionScreenName(LimitedCampaignSelect, 0, 0);
  }
  // Gives up only the shared pointer. The controller's own `battle` keeps the data alive until the
  // scene is gone.
  currentBattle = nullptr;
  SceneManager::Instance()->LoadScene("Home");
}

void Controller::OnDetailButtonClick(bool isOpen) {
  resultPage->SetActive(!isOpen);
  detail->object.SetActive(isOpen);
}

void Controller::OnAgainButtonClick() { StartTask(FightAgain()); }

// The server draws the stage's environment anew. If that fails, the result stays open. A new league rank is announced
// before the next battle.
Task<> Controller::FightAgain() {
  // Takes the optional itself, so a league that is absent counts as not new. The sage league isn't
  // asked: a new rank there alone leads straight to the next battle.
  const auto isNew = [](const auto& league) { return league && league->IsRankUp(); };
  if (isNew(battle->practiceWinner) || isNew(battle->eventLeague)) {
    if (!co_await PostAndWait(HomeApi())) co_return;
    PopupManager::Instance()->PushPopup();
    co_await PopupManager::Instance()->UntilShown();
  }
  // Only the chosen task is created. SetResultData hides the button for trials, so the second way
  // is for the limited stages.
  co_await (battle->stage.mode == Mode::practice ? GoToPractice() : GoToStage(battle->stage));
}

// ---- the guide

static Task<> Guide(std::vector<MiniTutorialStep> steps, Ref<Object> parent) {
  // Turns the guide's callback into something that can be awaited: the last step gives the signal
  // when it is destroyed. `steps` must not be empty, because back() needs an element.
  const Signal over;
  steps.back().destroy_callback = Unowned{[over] { over.Give(); }};
  Store().InitTutorialController(youngerGuide, steps, parent.Get());
  co_await over;
}

Task<> Controller::OpenPracticeTutorial() {
  // Both buttons are turned off before the guide begins and are not turned on again here, which
  // leaves the OK button as the way on.
  SetUsable(*againButton, false);
  SetUsable(*detailButton, false);
  return Guide(
      {{.serifu = "ほほほ、初めての訓練はどうだったかの。", .mini_pos = {-233, -435}, .serifu_pos_ref = PosRef::down},
       {.serifu = "訓練では、訓練ウィナーランクと\n賢者リーグランクのどちらのポイントも\n獲得することができる。",
        .highlight_images = {sageLeagueRank->object, practiceWinnerRank->object}},
       {.serifu =
            "ただし、訓練ウィナーランクのポイントは\n勝った場合のみ獲得でき、\n負けた場合は獲得できぬゆえ要注意じゃ。"},
       {.serifu = "賢者リーグランクのポイントは、\n勝ち負けに関わらず\n獲得することができるぞ！"},
       {.serifu = "さらに、1日5回までは\n特別ボーナスも付与される。\n毎日挑戦してみるのじゃ！"},
       {.serifu =
            "ちなみに、ランクが上がれば上がる程に\n高価な報酬がもらえるのじゃ！\n報酬を目当てに訓練に励むのも良いの。"},
       {.serifu = "さて、説明が長くなってしまったの。\nもし分からなくなったら、各画面右上の\nヘルプをチェックじゃ！",
        .return_all_images = true},
       {.serifu = "そなたも疲れたじゃろう。\n賢者よ、いつもの場所に戻るとしよう。"}},
      object);
}

Task<> Controller::OpenTrialTutorial() {
  // No buttons need turning off to keep the player from repeating the battle, since the again
  // button is already hidden for a trial.
  return Guide(
      {{.serifu = "ほほほ、初めての力試しはどうだったかの。", .mini_pos = {-233, -435}, .serifu_pos_ref = PosRef::down},
       {.serifu = "力試しに挑戦すると、\n勝ち負けに関わらず賢者リーグランクの\nポイントを獲得することができるぞ。",
        .highlight_images = {sageLeagueRank->object}},
       {.serifu = "初めての力試しでそなたも疲れたじゃろう。\n賢者よ、戻るとしよう。", .return_all_images = true}},
      object);
}

void Controller::Describe(Description& d) {
  using T = Controller;
  d.Members<&T::userRank, &T::sageLeagueRank, &T::practiceWinnerRank, &T::limitEventRank, &T::dropItems, &T::detail,
            &T::resultPage, &T::screenButton, &T::place, &T::weather, &T::winMark, &T::loseMark, &T::leaders,
            &T::stageNameText, &T::eventLeagueName, &T::eventLogoImage, &T::okButton, &T::detailButton, &T::againButton,
            &T::OnSkip, &T::OnOkButtonClick, &T::OnDetailButtonClick, &T::OnAgainButtonClick>();
}

}  // namespace Forging
