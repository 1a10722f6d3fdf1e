/*
 * Runs the event's top screen and the reduced screen that it extends. Initialize hides the screen
 * and starts AfterBind, which loads pictures and sounds, fills in the shared parts, calls the
 * virtual Refresh and fades the screen in. The full screen's Refresh derives its buttons, badges
 * and next rewards from the global store, and UpdateScreen repeats it later. The button handlers
 * open other event screens, or record a destination in the store and reload the Home scene.
 */
#include "caulis/top/caulis_event_top_presenter.h"

#include "caulis/dungeon/rules/dungeon_save.h"
#include "caulis/ordeal/confirm_window.h"
#include "caulis/shell/caulis_event_manager.h"
#include "caulis/shell/caulis_util.h"
#include "caulis/tasks/point_rewards.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/my_item.h"
#include "data/master/server_now.h"
#include "data/stories/event_story_tables.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/web/common_web_view_button.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/caulis_api.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "util/names.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/text.h"

using namespace Manager;

namespace Home {

static const KnownComponent<CaulisEventEndPresenter> knownEnd;
static const KnownComponent<CaulisEventTopPresenter> knownTop;

namespace {

const EventInfo& Events() { return *Store().event_info; }
const EventTopInfo& TopInfo() { return Events().GetEventTopInfo(Events().GetEventId()); }
// Builds the name of a resource that exists per event: for event 12, "event_logo_" becomes
// "event_logo_12".
std::string OfEvent(std::string_view name) { return fmt::format("{}{}", name, int(Events().GetEventId())); }

void PlayMusic() { AudioManager::Instance()->PlayBgm(CommonBGM::dungeon, {}, 0.7f); }

}  // namespace

// ---- what both screens share

void CaulisEventEndPresenter::Initialize() {
  // Keeps the half-filled screen invisible until AfterBind has loaded its pictures and fades it
  // in.
  object.Get<CanvasGroup>()->SetAlpha(0);
  SpecialCardButton->Init({fmt::format("eventchara/event_bonus_{}", int(Events().GetReplayEventId()))});
  StartTask(AfterBind());
  // Doesn't wait for AfterBind to finish, so the help must not rely on anything that is loaded
  // there. It does nothing unless a derived class overrides it.
  OpenHelpOnFirstEntry();
}

Task<> CaulisEventEndPresenter::AfterBind() {
  // Lives until the coroutine ends, so the shield covers both loads and the filling of the screen.
  const TapBlock untilLoaded(CaulisEventManager::Instance()->TapShield());
  ResourceManager& resources = *ResourceManager::Instance();
  // These loads must finish before DeployResources, which shows the logo and the main background
  // by the same names.
  co_await resources.LoadSpritesbyListAsync(
      {OfEvent("event_main_bg_"), OfEvent("event_logo_"), OfEvent("event_bg_dungeon_")});
  co_await resources.LoadObjectbyListAsync(
      {Events().GetReplayEventBgmName(), "caulis_sympathy_exp_up_se", "caulis_sympathy_level_up_se"});
  DeployResources();
  // Virtual: the reduced screen has nothing to add here, while the full one fills in its run state
  // and rewards.
  Refresh();
  FadeTo(*object.Get<CanvasGroup>(), 1, CaulisEvent::CaulisEventScreenAnimator::FadeTime);
}

void CaulisEventEndPresenter::DeployResources() {
  ShowSprite(*_logoImage, OfEvent("event_logo_"));
  ShowSprite(*_storyImage, OfEvent("event_main_bg_"));
  _totalEventPointText->SetText(Util::Get3DigitSring(Events().GetEventPointCount()) + "pt");
  _holdingPeriodText->SetText(TopInfo().end_time.ToText("yyyy年M月d日 H:mmまで"));
  PlayMusic();
}

void CaulisEventEndPresenter::OnBackButton() { HomeSceneController::Instance()->ChangeScreen("Home"); }

void CaulisEventEndPresenter::OnCaulisStoryButton() {
  const auto stories = Store().caulis_scenario_table->GetCaulisScenarioChapterList(Events().GetReplayEventId());
  if (stories.empty()) return;
  using enum HomeScreenDisplayInfo::StoryScreenName;
  // The destination goes into the store before the scene is loaded, because LoadScene itself is
  // told nothing but the scene's name. The first chapter of the list is the one opened.
  Store().homeScreenDisplayInfo->SetStoryScreenName(CaulisStory, stories.front().id, true);
  Store().homeScreenDisplayInfo->SetScreenStory();
  SceneManager::Instance()->LoadScene("Home");
}

void CaulisEventEndPresenter::OnRuleButton() { Util::OpenHelpWindow(Util::HelpType::Event); }

void CaulisEventEndPresenter::Describe(Description& d) {
  using T = CaulisEventEndPresenter;
  d.Members<&T::_storyImage, &T::_logoImage, &T::_holdingPeriodText, &T::_totalEventPointText, &T::SpecialCardButton,
            &T::OnBackButton, &T::OnCaulisStoryButton, &T::OnRuleButton>();
}

// ---- the top

void CaulisEventTopPresenter::UpdateScreen() {
  PlayMusic();
  Refresh();
}

void CaulisEventTopPresenter::Refresh() {
  const auto& run = Store().caulis_info->dungeon_data;
  // A run that has started but already has its result due can't be given up, yet the playing mark
  // stays on and its label changes from "挑戦中" to "結果あり".
  _giveUpObj->SetActive(run.start_flag && !run.is_result_due);
  _playingDungeonImage->SetActive(run.start_flag);
  _playingDungeonImage->Find("Label")->Get<Text>()->SetText(run.is_result_due ? "結果あり" : "挑戦中");
  // Offered just to players who hold at least one of the exchange item.
  _keyExchangeButton->SetActive(Held(Store().caulisGlobalTable->GetExChangeCaulisKeyItemId()) > 0);
  _exploreTowerBadge->SetActive(Store().EventCaulisEventInfo->HaveEndExploreSlot());
  ShowNextRewards();
}

static void ShowReward(Object& place, const std::optional<RewardInfo>& reward) {
  // Refresh runs many times, so the old icon has to go first or icons would pile up. With no
  // reward the place stays empty.
  DestroyChildren(place);
  if (reward) Store().GetSingleRewardItem(*reward, &place, {}).object.SetAnchoredPosition({0, 0});
}

void CaulisEventTopPresenter::ShowNextRewards() {
  const auto next = CaulisEvent::NextRewardsOf(TopInfo(), Events().GetEventPointCount());
  _nextRewardCaption->SetActive(next.isStory || next.reward);
  // A story takes precedence: its step shows the event icon below instead of the reward's own
  // icon, so the two never appear together.
  ShowReward(*_nextRewardIconParent, next.isStory ? std::nullopt : next.reward);
  _nextRewardScenarioIcon->object.SetActive(next.isStory);
  if (next.isStory) ShowSprite(*_nextRewardScenarioIcon, "item_icon_event");
  ShowReward(*_nextSSRCardIconParent, next.ssrCard);
  _nextSSRCardPointText->object.SetActive(next.ssrCard.has_value());
  // Without a card the text would read "0pt", but the line above has hidden it.
  _nextSSRCardPointText->SetText(Util::Get3DigitSring(next.pointsToCard) + "pt");
  // Takes the place of the card and its points once no step ahead holds an SSR card.
  _earnedRewardTextObj->SetActive(!next.ssrCard);
}

void CaulisEventTopPresenter::OpenHelpOnFirstEntry() {
  const EventId event = Events().GetEventId();
  // Just one event id is remembered, so the help opens once per event, and entering a different
  // event makes it due again. An ended event never opens it.
  if (Events().IsEndEvent(event) || Util::LoadInt(Util::PPKeys::EVENT_TOP_ENTER, 0) == int(event)) return;
  // Passed to the first help window as its callback. It captures nothing, so it needs no owner to
  // outlive. The key help opens if the player holds a key item and that help is still forced;
  // saving its id records that it was shown.
  const auto explainKeys = [] {
    constexpr int keyHelp = 5;
    if (Held(Util::dungeon_item) < 1 || !CaulisEvent::CaulisHelpUtil::IsForcedHelp(keyHelp)) return;
    Util::OpenHelpWindow(HelpWindowId(keyHelp), {}, true, CommonSE::tap, CommonSE::cancel, true);
    CaulisEvent::CaulisHelpUtil::SaveHelpId(keyHelp);
  };
  Util::OpenHelpWindow(Util::HelpType::EventTop, Unowned{explainKeys}, false);
  // Recorded as soon as the window is opened, without waiting for the player to close it.
  Util::SaveInt(Util::PPKeys::EVENT_TOP_ENTER, int(event));
  Util::Save();
}

void CaulisEventTopPresenter::OnOrdealRoomButton() {
  const auto enter = [] { CaulisEventManager::Instance()->ResumeRunOrOpenRooms(); };
  // Stays true after the end too, since the remaining time is then negative.
  const bool isNearlyOver =
      TopInfo().end_time - ServerNow() <= CaulisEvent::CaulisEventConstantParameter::NearlyEventEndTimeSpan;
  const auto& run = Store().caulis_info->dungeon_data;
  // The warning concerns just a run in progress: with no run, or with a result waiting, the player
  // goes straight in.
  if (!run.start_flag || run.is_result_due || !isNearlyOver) return enter();
  // The window gets the end time to show and continues with enter; naming this screen as the owner
  // ties the callback to it.
  OpenEventEndConfirmWindow(*_windowParent, TopInfo().end_time, {*this, enter});
}

void CaulisEventTopPresenter::OnClickGiveUpButton() {
  const auto run = CaulisEvent::CaulisDungeonSaveController::GetSaveData();
  // Without a save the dialog falls back to a general name for the room, and the map id sent to
  // the server is -1.
  const std::string room =
      run ? Store().caulisDungeonData->GetInfo(DungeonId(run->playDungeonId)).name : std::string("試練の間");
  const MapId map{run ? run->mapId : -1};
  const auto leave = [] {
    Store().homeScreenDisplayInfo->SetEventScreen();
    SceneManager::Instance()->LoadScene("Home");
  };
  // Two steps in a chain: confirming the dialog posts the stop, and leave runs as the callback of
  // that request, so the scene isn't reloaded on the tap itself. The map id is captured now, while
  // the save is at hand.
  const auto stop = [this, leave, map] { ApiManager::Instance()->Post(CaulisDungeonStop(map), {*this, leave}); };
  Dialog::Confirm("試練の間挑戦中止確認",
                  fmt::format("挑戦中の{}を<color=#ff1568>中止</color>しますか？\n\n"
                              "<color=#ff1568>※挑戦中のデータは失われます\nカウリスの鍵は消費されません</color>",
                              room),
                  {*this, stop})
      .Show();
}

void CaulisEventTopPresenter::OnContactButton() {
  CaulisEventManager::Instance()->OpenScreen(CaulisEventScreen::Contact);
}
void CaulisEventTopPresenter::OnExploreTowerButton() {
  CaulisEventManager::Instance()->OpenScreen(CaulisEventScreen::ExploreTower);
}
void CaulisEventTopPresenter::OnRewardListButton() {
  CaulisEventManager::Instance()->OpenScreen(CaulisEventScreen::RewardListFromTop);
}
void CaulisEventTopPresenter::OnKeyExchangeButton() {
  CaulisEventManager::Instance()->OpenScreen(CaulisEventScreen::KeyExchange);
}

void CaulisEventTopPresenter::Describe(Description& d) {
  using T = CaulisEventTopPresenter;
  // Without this call the members and handlers of the base screen would be left undescribed for
  // the full one.
  CaulisEventEndPresenter::Describe(d);
  d.Members<&T::_giveUpObj, &T::_playingDungeonImage, &T::_nextRewardCaption, &T::_nextRewardIconParent,
            &T::_nextSSRCardIconParent, &T::_earnedRewardTextObj, &T::_nextRewardScenarioIcon,
            &T::_nextSSRCardPointText, &T::_keyExchangeButton, &T::_exploreTowerBadge, &T::_windowParent,
            &T::OnOrdealRoomButton, &T::OnClickGiveUpButton, &T::OnContactButton, &T::OnExploreTowerButton,
            &T::OnRewardListButton, &T::OnKeyExchangeButton>();
}

}  // namespace Home
