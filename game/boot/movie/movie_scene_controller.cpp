#include "boot/movie/movie_scene_controller.h"

#include "data/tutorial_util.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/debug.h"

using namespace Manager;

static const KnownComponent<MovieSceneController> known;

constexpr std::string_view film = "lumivane_op_movie.mp4";
constexpr int stepOfFilm = 6;  // in the tutorial

void MovieSceneController::OnStart() {
  AudioManager::Instance()->StopBgm(AudioManager::bgm_fade_time);
  if (ResourceManager::CheckFile(film)) Debug::LogWarningFormat("{} is left out: nothing here plays films", film);
  if (TutorialUtil::TutorialValue() != stepOfFilm) return SceneManager::Instance()->LoadScene("Title");
  TutorialUtil::SetForceTutorialValue(stepOfFilm + 1);
  TutorialUtil::LoadNextTutorial();
}
