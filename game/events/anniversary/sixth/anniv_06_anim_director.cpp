/*
 * Plays the show in step with an animation clip. Play stores the figures, waits for a tap and
 * triggers the clip; the clip then calls the registered functions, which start cheers, sounds, the
 * door and the rewards. Step4End gives the signal that Play waits for before it accepts the
 * closing tap.
 */
#include "events/anniversary/sixth/anniv_06_anim_director.h"

#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "engine/description.h"
#include "engine/motion/animator.h"
#include "engine/object.h"
#include "events/anniversary/anniversary_rewards.h"
#include "events/anniversary/sixth/anniv_06_cast.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/controls/until_tapped.h"
#include "framework/controls/z8_button.h"
#include "resources/audio_manager.h"

using Manager::AudioManager;

static const KnownComponent<Anniv06_animDirector> knownAnniv06_animDirector;

static void PlaySe(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

Task<> Anniv06_animDirector::Play(Figures figures) {
  // The figures must be stored before the clip starts, because MotionPlay looks them up here when
  // the clip calls it.
  miniCharaList = std::move(figures);
  co_await UntilTapped(uiTapScreen);
  object.Get<Animator>()->SetTrigger("NextStep");
  co_await isFinish;
  co_await UntilTapped(uiTapScreen);
}

void Anniv06_animDirector::WinMorion(int country) {
  MotionPlay(country);
  VoicePlay(country);
}

// The day of the login serves directly as the number of the group: on day 2 the second group
// cheers.
void Anniv06_animDirector::WinMorionAuto() { MotionPlay(Manager::Store().anniv_logbo_info->login_day); }

void Anniv06_animDirector::MotionPlay(int country) {
  // Characters that are not on stage are skipped. A number outside 1 to 5 gives an empty group, so
  // nobody moves, but the sound below still plays.
  for (const int id : Anniv06::GroupOf(country).characters)
    if (const auto figure = miniCharaList.find(id); figure != miniCharaList.end())
      figure->second->PlayAnimation(MiniKyaraAnimation::win);
  PlaySe("6thanniv_minichara_motion_se");
}

void Anniv06_animDirector::VoicePlay(int country) {
  for (const int id : Anniv06::GroupOf(country).voices) AudioManager::Instance()->PlayVoice(Anniv06::VoiceName(id));
}

void Anniv06_animDirector::DoorOpen() {
  doorAnimator->SetTrigger("6th_door_open");
  PlaySe("6thanniv_dooropen_se");
  PlaySe("6thanniv_doorlight_se");
}

void Anniv06_animDirector::Step4Start() { rewardController->PlayAnimation(); }
void Anniv06_animDirector::Step4End() { isFinish.Give(); }
void Anniv06_animDirector::SE_flight() { PlaySe("6thanniv_flight_se"); }
void Anniv06_animDirector::SE_appear() { PlaySe("6thanniv_appear_se"); }

void Anniv06_animDirector::Describe(Description& d) {
  using T = Anniv06_animDirector;
  d.Members<&T::rewardController, &T::uiTapScreen>();
  d.OptionalMembers<&T::doorAnimator>();
  // The functions are registered along with the fields so that the animation clips can call them.
  d.Members<&T::WinMorion, &T::WinMorionAuto, &T::DoorOpen, &T::Step4Start, &T::Step4End, &T::SE_flight,
            &T::SE_appear>();
}
