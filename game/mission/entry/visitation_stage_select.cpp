/*
 * Shows the disaster that the player can go to, or a notice if there is none. The screen takes the
 * first disaster from the store and hands it to a VisitationStageController, which fills its texts
 * and then counts the time down once a second. A tap on the disaster notes in the store where the
 * mission screen was left and moves on to the event. The event's banner is shown separately,
 * whether or not a disaster is there.
 */
#include "mission/entry/visitation_stage_select.h"

#include "cards/awakened/character_views.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_select_info.h"
#include "engine/text/text.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "mission/entry/disaster_stand.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "util/features.h"

using namespace Manager;
using HomeData::YakusaiInfo;

static const KnownComponent<VisitationStageController> knownVisitation;
static const KnownComponent<VisitationStageSelectController> knownVisitationStageSelectController;

// ---- a disaster

void VisitationStageController::InitEventVisitationStage(const YakusaiInfo& disaster) {
  // The copy comes first, because the countdown and the later tap read info and not the argument.
  info = disaster;
  stand->Show(info);
  stageNameText->SetText(info.name);
  classText->SetText(std::string(DisasterRankName(info)));
  levelText->SetText(fmt::format("Lv{}", info.level));
  hpBar->SetFillAmount(HpShare(info));
  hpText->SetText(HpText(info));
  nowBattleObj->SetActive(info.IsFighting());
  // The mark is hidden for a disaster without a position.
  positionImage->object.SetActive(info.pos != MissionCharaPosition::none);
  party::ShowMark(*positionImage, info.pos);
  StartTask(ShowEventLimitTime());
}

// The text is written before the first wait, so it is there as soon as the task starts. When the
// time is over it is written once more, and only then does the loop end.
Task<> VisitationStageController::ShowEventLimitTime() {
  for (;; co_await Seconds(1)) {
    timeText->SetText(TimeLeftText(info));
    if (info.IsTimeOver()) co_return;
  }
}

void VisitationStageController::OnVisitationStage() {
  // Tested again at the tap, because the time can run out while the screen is open.
  if (info.IsTimeOver()) return TellThatTimeIsOver();
  constexpr int eventTab = 2;
  // Set before leaving, with the id of this disaster, so that the store knows the screen, the tab
  // and the disaster from which the player went.
  Store().homeScreenDisplayInfo->SetMissionScreenName(HomeScreenDisplayInfo::MissionScreenName::VisitationStageSelect,
                                                      eventTab, info.id);
  Store().GoToYakusaiEvent();
}

void VisitationStageController::Describe(Description& d) {
  using T = VisitationStageController;
  d.Members<&T::stand, &T::stageNameText, &T::classText, &T::levelText, &T::timeText, &T::hpText, &T::hpBar,
            &T::nowBattleObj, &T::positionImage, &T::OnVisitationStage>();
}

// ---- the screen

// Replays have a banner of their own. For a reprint, it shows the event that the player has chosen, if any.
static EventId EventOfBanner() {
  const EventInfo& events = *Store().event_info;
  const EventId former = events.GetReplayEventId();
  // With a former event and a type other than replayEvent, the former event's id is used. In both
  // other cases it is the current one's.
  const bool showsItself = events.GetEventType() == EventType::replayEvent || former == EventId::none;
  return showsItself ? events.GetEventId() : former;
}

void Features::OpenDisasterList(Object& parent) {
  Instantiate<VisitationStageSelectController>(&parent).InitVisitationStageSelect();
}

void VisitationStageSelectController::InitVisitationStageSelect() {
  const std::vector<YakusaiInfo> disasters = Store().mission_select_info->GetYakusaiEventStages();
  // The player meets one disaster at a time.
  const bool isThere = !disasters.empty() && !disasters.front().IsTimeOver();
  disaster->object.SetActive(isThere);
  // Without a disaster its view stays hidden and is never filled, so no countdown runs.
  if (isThere) disaster->InitEventVisitationStage(disasters.front());
  none->SetActive(!isThere);
  const bool hasEvent = Store().event_info->IsEventHoldOrPreparation();
  bannerImg->object.SetActive(hasEvent);
  // The sprite's name ends in the event's number, so an event with the id 12 needs
  // "event_banner_12".
  if (hasEvent) ShowSprite(*bannerImg, fmt::format("event_banner_{}", int(EventOfBanner())));
  AudioManager::Instance()->PlayBgm(CommonBGM::mission);
  window->Open();
}

void VisitationStageSelectController::TapBanner() {
  HomeSceneController::Instance()->ChangeScreen("Event");
  Store().homeScreenDisplayInfo->SetScreenMission();
  Close();
}

void VisitationStageSelectController::Close() {
  Store().homeScreenDisplayInfo->ResetMissionScreen();
  AudioManager::Instance()->PlayBgm(CommonBGM::kunren);
  // The music and the noted mission screen are set back before the window is closed and destroyed.
  // TapBanner comes through here too, after it has changed the screen.
  CloseAndDestroy(*window, object);
}

void VisitationStageSelectController::Describe(Description& d) {
  using T = VisitationStageSelectController;
  d.Members<&T::window, &T::disaster, &T::bannerImg, &T::none, &T::TapBanner, &T::Close>();
}
