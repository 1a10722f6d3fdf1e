// The whole game at Home, for a prepared player of a server of its own: from there stories can be played. Needs a
// world.
#pragma once

#include "boot/splash/game_initializer.h"
#include "core/files.h"
#include "core/pending.h"
#include "data/data_manager.h"
#include "data/stories/story_to_read_info.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "framework/windows/loading_curtain.h"
#include "resources/scene_manager.h"
#include "server/stand_in.h"
#include "story/reader/story_play_launcher.h"
#include "story/script/story_info.h"
#include "tests/server/prepared_home.h"
#include "tools/walk/device.h"
#include "tools/walk/player.h"
#include "util/servers/environment.h"

// The constructor prepares server, player and device without starting the game. GoHome starts it
// and has to come before Read or AddLauncher.
class StoryGame {
 public:
  StoryGame() {
    BeginAsUsual(servers.Game());
    // Keeps what stands before "/content/": root/content/x gives root. setenv copies the text, so
    // the temporary string may go at once.
    setenv("SERVERS", servers.ContentAddress().substr(0, servers.ContentAddress().find("/content/")).c_str(), 1);
    uid = servers.Game().AddPreparedPlayer("ハル", "phone");
    Walks::UseQuietDevice();
    // The id and the word "phone" must be those the player was added with a moment ago, or the
    // server wouldn't know who signs in.
    Walks::SignIn(uid, "phone");
    Walks::SeeNews(servers.Game());
    Walks::LinkFiles(SampleContent());
  }

  void GoHome() {
    StartGlobalTask(GameInitializer::Begin("Splash"));
    player.Tap({"TapArea"});
    AwaitScene("Home");
  }

  void Await(const std::string& what, const std::function<bool()>& isSo) {
    // An empty result ends the waiting. The error is what gets reported if the condition never
    // comes true, so it names what was awaited.
    player.Await([&] { return isSo() ? OrError<void>() : std::unexpected("waits in vain for " + what); });
  }
  void AwaitScene(const std::string& name) {
    // The name alone isn't enough: the curtain may still be down or work still pending, and a tap
    // would then come too early.
    Await(name, [&] {
      const auto& scenes = Manager::SceneManager::Instance();
      return scenes->actualScene == name && scenes->State() == Manager::SceneManager::Fasing::Ready &&
             !scenes->GetCurtain()->object.IsActive() && !Pending::Any();
    });
  }

  // Puts a script on the device, in place of any of this name.
  static void Install(const std::string& name, const Bytes& file) {
    (void)Files::Write(fmt::format("{}{}{}", Util::CACHE_PATH(), name, story::scriptExtension), file);
  }

  // Opens the scene "Story".
  void Read(Manager::StoryType type, int id, const std::string& script, bool isVoice = false) {
    // The scene is loaded by name alone, so what it shall play must be in the store beforehand.
    Manager::Store().story_to_read = {.story_type = type, .story_id = id, .script_name = script, .is_voice = isVoice};
    Manager::SceneManager::Instance()->LoadScene("Story");
    // Waits for the scene's name and no longer, so the first line may not be there yet when this
    // returns.
    Await("the story", [] { return Manager::SceneManager::Instance()->actualScene == "Story"; });
  }

  story::StoryPlayLauncher& AddLauncher() {
    auto& launcher = *Instantiate(TemplateNamed("StoryHost")).Get<story::StoryPlayLauncher>();
    // Gives the new objects a moment to start before a caller uses the launcher.
    player.Wait(0.1);
    return launcher;
  }

  // Declared first, so the servers are built before the player and the template and destroyed
  // after them.
  Server::StandIn servers{":memory:", SampleContent(), 0};
  std::string uid;
  Walks::Player player;

 private:
  // AddLauncher looks this template up by name. As a member it exists as long as the game does.
  const TemplateFile host{"host.ui", R"(
template StoryHost canvas
  + story::StoryPlayLauncher
  Reader use:story::Z8StorySceneController -> storyInstance
    Menu/BackKey -> backKey
)"};
};
