/*
 * Shows the top view that suits the current event and handles the buttons common to the top
 * screens. EventController first asks ViewFor for the view, to learn which pictures to load, and
 * then calls InitEventTop, which closes the former view and sets up the new one. Views are kept
 * and used again, so the Init of a view has to set everything it shows and can't rely on a fresh
 * object. The button handlers keep no event of their own but ask Store at each press, so they stay
 * right after the player changes the event.
 */
#include "events/top/event_top_controller.h"

#include "core/registry.h"
#include "data/campaigns/campaign_info.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/server_now.h"
#include "data/mission/mission_select_info.h"
#include "data/stories/event_story_tables.h"
#include "engine/draw/image.h"
#include "events/rewards/rewards_window.h"
#include "events/top/event_controller.h"
#include "events/top/event_top_view.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "shell/destinations.h"
#include "shell/help_windows.h"
#include "shell/home_scene_controller.h"
#include "util/features.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Events {

static const KnownComponent<EventTopController> knownEventTopController;

static Registry<EventType, TopViews::Factory> topViews("top screen of the event type");

void TopViews::Register(EventType type, Factory create) { topViews.Add(type, create); }

// ---- views

EventTopController& EventTopViewBase::Controller() { return *EventTopController::Instance(); }

std::string EventTopViewBase::EndTimeToString(DateTime dateTime) {
  // The parts in single quotes are literal text. Month, day and hour have no leading zero but the
  // minutes do, so five past nine reads 9:05.
  return dateTime.ToText("'開催期間:'yyyy年M月d日 H:mm'まで'");
}

EventTopViewBase& EventTopController::ViewFor(EventType type) {
  const TopViews::Factory special = topViews.Get(type);
  // Types without a factory share the key none and thus one EventTopView: going from a bingo event
  // to a vote uses the same object again. `view` refers to the map's entry, so the assignment
  // below also stores the new view.
  Ref<EventTopViewBase>& view = views[special ? type : EventType::none];
  if (!view) {
    view = special ? special(*viewParent) : Instantiate<EventTopView>(viewParent.Get());
    // Init makes the view active. Until then it has to stay hidden, since Load creates it before
    // its pictures are there.
    view->object.SetActive(false);
  }
  return *view;
}

void EventTopController::InitEventTop() {
  // Empty on the first call. If the old and the new view are the same object, it is closed here
  // and Init opens it again.
  if (targetView) targetView->Close();
  targetView = ViewFor(Store().event_info->GetEventType());
  CheckEventTutorialWindow();
  targetView->Init();
  ShowCollection();
}

// Opens the event's help once per event on this device.
void EventTopController::CheckEventTutorialWindow() {
  const EventInfo& events = *Store().event_info;
  const EventId event = events.GetEventId();
  // Returns before anything is saved, so an event whose help has no pages yet can still show it on
  // a later visit.
  if (events.IsEndEvent(event) || Util::HelpPages(Util::HelpType::EventTop).empty()) return;
  // The key holds only the last event whose help was opened. A new event has another id and so
  // opens its help once more.
  if (Util::LoadInt(Util::PPKeys::EVENT_TOP_ENTER, 0) == int(event)) return;
  Util::OpenHelpWindow(Util::HelpType::EventTop, {}, false);
  Util::SaveInt(Util::PPKeys::EVENT_TOP_ENTER, int(event));
  Util::Save();
}

const Asset<Sprite>& EventTopController::GetBg() const { return backgroundImage->GetSprite(); }

void EventTopController::SetBg(const Asset<Sprite>& sprite) {
  backgroundImage->SetSprite(sprite);
  // The native size depends on the sprite, so this has to follow SetSprite.
  backgroundImage->SetNativeSize();
}

// ---- the campaign in which players collect an item, which may run beside the event

void EventTopController::ShowCollection() {
  // `campaign` is used only when `isOpen` is true; otherwise just the button is hidden and its
  // parts stay as they are.
  const auto [isOpen, campaign] = Store().campaign_info->GetCampaign(CampaignType::CollectItem);
  collectItemObj->SetActive(isOpen);
  if (!isOpen) return;
  // The text about the running collection is still shown at exactly date1 and disappears after it,
  // while the button stays as long as the campaign is open.
  collectItemHoldingTextObj->SetActive(ServerNow() <= campaign.date1);
  collectItemLogo->SetSprite(
      ResourceManager::Instance()->GetSpriteDirect(fmt::format("raise_cp_button_{}", campaign.id)));
  collectItemLogo->SetNativeSize();
}

void EventTopController::OnOpenCollectItemScreen() {
  // Asked again at the press, because the campaign may end while the top screen is open. The
  // player then gets the alert instead of the screen.
  if (Store().campaign_info->GetCampaign(CampaignType::CollectItem).first)
    return HomeSceneController::Instance()->ChangeScreen("CollectItemCp");
  Features::OpenCollectItemFinishAlert();
}

// ---- buttons

void EventTopController::OnBackButton() {
  using enum HomeScreenDisplayInfo::MissionScreenName;
  HomeScreenDisplayInfo& remembered = *Store().homeScreenDisplayInfo;
  // The way back depends on the remembered screen: only "Mission" leads there, and any other name
  // leads home.
  if (remembered.GetNextScreenName() != "Mission") return EventController::BackHome();
  const EventInfo& events = *Store().event_info;
  const bool isOfDisasters = events.GetEventMainInfo(events.GetEventId()).contentsId == EventContentsId::yakusai;
  constexpr int disasterTab = 2;
  // Has to be set before the change of screen below, so that the missions open at the disasters
  // the player came from. If there is no disaster any more, the remembered place is left alone.
  if (isOfDisasters && Store().mission_select_info->HaveYakusai())
    remembered.SetMissionScreenName(VisitationStageSelect, disasterTab, 0);
  HomeSceneController::Instance()->ChangeScreen("Mission");
}

void EventTopController::OnRuleButton() { Util::OpenHelpWindow(Util::HelpType::Event); }

void EventTopController::OnSpecialEffectCardButton() {
  OpenPageOverHome(fmt::format("eventchara/event_bonus_{}", int(Store().event_info->GetReplayEventId())));
}

static void OpenRewards(RewardTab tab) {
  // Open runs while the rewards screen is still transparent. If that screen is already shown,
  // ChangeScreen does nothing, so the tab doesn't change either.
  EventController::Instance()->ChangeScreen(Screen::rewards, [tab] { RewardsWindow::Instance()->Open(tab); });
}
void EventTopController::OnRankingButton() { OpenRewards(RewardTab::Ranking); }
void EventTopController::OnRewardListButton() { OpenRewards(RewardTab::PointReward); }
void EventTopController::OnDuoLevelRewardListButton() { OpenRewards(RewardTab::DuoLevel); }

void EventTopController::OnEventStoryButton() {
  const auto& stories = Store().event_scenario_table->GetScenarioChapterList(Store().event_info->GetReplayEventId());
  // Without chapters the button does nothing; front() must not be called on an empty list.
  if (!stories.empty())
    Home::GoTo::Stories(HomeScreenDisplayInfo::StoryScreenName::EventStory, stories.front().id, true);
}

void EventTopController::Describe(Description& d) {
  using T = EventTopController;
  d.Members<&T::backgroundImage, &T::viewParent, &T::collectItemObj, &T::collectItemHoldingTextObj, &T::collectItemLogo,
            &T::OnOpenCollectItemScreen>();
}

}  // namespace Events
