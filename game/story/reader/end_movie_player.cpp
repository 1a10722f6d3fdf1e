#include "story/reader/end_movie_player.h"

#include "data/data_manager.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/story_to_read_info.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/screen.h"
#include "engine/templates/templates.h"
#include "engine/video/video_player.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "story/reader/z8_menu_controller.h"
#include "story/reader/z8_story_scene_controller.h"
#include "util/debug.h"
#include "util/servers/environment.h"

using namespace Manager;

namespace story {

using MoviePlayer = Z8StoryEndMoviePlayerController;

MoviePlayer* MoviePlayer::InstantiateInit(Object& parent, Z8StorySceneController& controller) {
  const DataManager& store = Store();
  if (store.story_to_read->story_type != StoryType::MainStory) return nullptr;
  const std::string name = store.main_scenario_table->GetSingleScenario(store.story_to_read->story_id).endMovieName;
  if (name.empty()) return nullptr;
  if (Util::IsDebug() && ResourceManager::CheckFile(name))
    Debug::LogWarning("StoryMoviePlayerController:この動画はすでに読み込まれています。");
  MoviePlayer& player = Instantiate<MoviePlayer>(&parent);
  player.movieFileName = name;
  player.controller = controller;
  player.object.SetActive(false);
  return &player;
}

void MoviePlayer::OnCreate() {
  videoPlayer->ended.Add(*this, [this] { EndAction(); });
  videoPlayer->failed.Add(*this, [this](const std::string& reason) {
    Debug::LogWarningFormat("{} can't be played: {}", movieFileName, reason);
    EndAction();
  });
}

Task<> MoviePlayer::PlayWaitCommand() {
  if (controller->skip_flag) co_return;
  if (!ResourceManager::CheckFile(movieFileName))
    co_return Debug::LogErrorFormat("動画が読み込まれていません。 : {}", movieFileName);
  Show();
  co_await Until([this] { return controller->skip_flag || isEndFlag; });
  Hide();
}

void MoviePlayer::Show() {
  constexpr float CANVAS_X = 720;
  object.SetActive(true);
  videoPlayer->audio->SetVolume(AudioManager::GetVolume_BGM(VolumeType::Story));
  controller->menuController->SetMovieMode(true);
  const Vec2 size = Screen::Size();
  videoPlayer->SetTarget(BorrowRenderTexture(int(size.x), int(size.y)));
  rawImage->SetTexture(videoPlayer->Target());
  rawImage->object.SetSize(size * (CANVAS_X / size.x));
  videoPlayer->SetPath(Util::CACHE_PATH() + movieFileName);
  videoPlayer->Play();
}

void MoviePlayer::Hide() {
  object.SetActive(false);
  videoPlayer->SetTarget(nullptr);
  rawImage->SetTexture(nullptr);
  UnloadResource();
  controller->menuController->SetMovieMode(false);
}

void MoviePlayer::Pause(bool isPause) {
  if (object.IsActive()) isPause ? videoPlayer->Pause() : videoPlayer->Play();
}

void MoviePlayer::UnloadResource() {
  if (!movieFileName.empty()) ResourceManager::DeleteFile(movieFileName);
}

void MoviePlayer::Describe(Description& d) { d.Members<&MoviePlayer::videoPlayer, &MoviePlayer::rawImage>(); }

}  // namespace story
