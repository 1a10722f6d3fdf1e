/*
 * Runs the opening film and leaves the scene through GoToTitle, which a missing file, a playback
 * failure, a tap and the end of a fixed wait all use. OnStart works out whether the film is a step
 * of the tutorial, and the flag it stores then decides the delay, whether taps count and where the
 * scene leads.
 */
#include "boot/movie/movie_scene_controller.h"

#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/draw/raw_image.h"
#include "engine/video/video_player.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

using namespace Manager;

static const KnownComponent<MovieSceneController> knownMovieSceneController;

void MovieSceneController::Describe(Description& d) {
  using T = MovieSceneController;
  d.Members<&T::vp, &T::output_image, &T::videoAudio, &T::TapScreen>();
}

void MovieSceneController::OnStart() {
  AudioManager::Instance()->StopBgm(AudioManager::bgm_fade_time);
  // Read before the next line overwrites the stored step, so the member keeps the answer for Play,
  // TapScreen and GoToTitle.
  tutorial_started_now = TutorialUtil::TutorialValue() == TutorialUtil::flag_movie;
  if (tutorial_started_now) TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_home1);
  if (!ResourceManager::CheckFile(film)) return GoToTitle();

  videoAudio->SetVolume(AudioManager::GetVolume_BGM(VolumeType::General));
  vp->audio = videoAudio;
  vp->SetTarget(BorrowRenderTexture(720, 1280));
  vp->SetPath(Util::CACHE_PATH() + std::string(film));
  output_image->SetTexture(vp->Target());
  StartRoutine(Play());
}

Task<> MovieSceneController::Play() {
  constexpr double longest = 60;
  vp->Prepare();
  // StopAll ends Play as well; otherwise its wait would run on and call GoToTitle a second time.
  vp->failed.Add(*this, [this](const std::string&) {
    StopAll();
    GoToTitle();
  });
  if (tutorial_started_now) co_await Seconds(1.5);
  vp->Play();
  SceneManager::Instance()->FadeCurtainOut();
  // The end of the film isn't observed: the scene changes 60 seconds after playback starts, so in
  // the tutorial 61.5 seconds after Play begins.
  co_await Seconds(longest);
  GoToTitle();
}

void MovieSceneController::TapScreen() {
  if (!tutorial_started_now) GoToTitle();
}

void MovieSceneController::GoToTitle() {
  tutorial_started_now ? TutorialUtil::LoadNextTutorial() : SceneManager::Instance()->LoadScene("Title");
}
