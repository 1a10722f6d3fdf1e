/*
 * Sets up the event's top screen for a running or an ended event and leads on to the battles. Init
 * makes the choice data only while the event runs, then fills in the pictures, points and period.
 * EventStart shows the end notice, returns to a run in progress, or opens the start screen on that
 * data. The start screen works on this view's own object, so a changed selection or party is kept
 * here.
 */
#include "former/caulis/event_top_view.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/home/home_screen_display_info.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "former/caulis/start_screen.h"
#include "resources/audio_manager.h"
#include "resources/event_end_window.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "util/text.h"

using namespace Manager;

namespace CaulisEvent {

using View = ContinuousBattleEventTopView;

static const KnownComponent<View> known;

void View::Init() {
  const EventInfo& events = *Store().event_info;
  const int replay = int(events.GetReplayEventId());
  const bool isOver = events.IsEndEvent();
  // Has to precede the jump to EventStart below, which dereferences the data.
  if (!isOver) preScreenData.emplace();
  EventTopViewBase::Init();
  ShowSprite(*logoImage, fmt::format("event_logo_{}", int(events.GetEventId())));
  ShowSprite(*storyImage, fmt::format("event_main_bg_{}", replay));
  pointText->SetText(Util::Get3DigitSring(events.GetEventPointCount()) + "pt");
  periodText->SetText(EndTimeToString(events.GetEventTopInfo(events.GetEventId()).end_time));
  for (const Ref<Object>& part : {startButton, rewardObject}) part->SetActive(!isOver);
  eventEndObject->SetActive(isOver);
  eventStartChallengingButton->SetActive(!isOver && IsChallenging());
  // The start screen sets this when the player leaves it for the stories, so the choice of
  // dungeons opens again on return.
  if (!isOver && Store().homeScreenDisplayInfo->GetContinuousBattleSelectOpen()) return EventStart();
  AudioManager::Instance()->PlayBgm(CommonBGM::dungeon);
}

void View::EventStart() {
  // Tested first, so even an unfinished run can't be resumed once the event is over.
  if (Store().event_info->IsEndEvent()) return EventEndWindow::Show();
  if (IsChallenging()) return SceneManager::Instance()->LoadScene("CaulisDungeon");
  Instantiate<ContinuousBattleStartScreen>(&object).OpenInit(*preScreenData,
                                                             {*this, [this] { decorations->SetOn(true); }});
  decorations->SetOn(false);
}

// Unlike the start screen's story button, this doesn't ask for the choice of dungeons to be
// reopened.
void View::OnEventStoryButton() { OpenCaulisEventStories(); }

void View::Describe(Description& d) {
  d.Members<&View::decorations, &View::logoImage, &View::storyImage, &View::periodText, &View::pointText,
            &View::startButton, &View::eventStartChallengingButton, &View::rewardObject, &View::eventEndObject,
            &View::EventStart, &View::OnBackButton, &View::OnRuleButton, &View::OnSpecialEffectCardButton,
            &View::OnRewardListButton, &View::OnEventStoryButton>();
}

}  // namespace CaulisEvent
