#include "tools/walk/session.h"

#include <unistd.h>

#include <stdexcept>

#include "boot/splash/game_initializer.h"
#include "core/files.h"
#include "core/json.h"
#include "core/text.h"
#include "data/tutorial_util.h"
#include "server/base/call.h"
#include "server/base/players.h"
#include "util/device.h"
#include "util/identity.h"
#include "util/settings.h"

namespace Walks {

namespace fs = std::filesystem;

static fs::path ThisProgram() { return fs::read_symlink("/proc/self/exe"); }

// Below the ports that the system gives to whoever asks: nobody else takes it while the servers are down.
static int Port() { return 10'000 + getpid() % 20'000; }

// A browser would open on the screen of whoever runs the walk.
struct QuietDevice : DeviceServices {
  void OpenUrl(const std::string& address) override { Log::Info("the browser opens {}", address); }
};

static std::string Read(const fs::path& file) {
  OrError<Bytes> text = Files::Read(file);
  return text ? std::move(*text) : throw std::runtime_error(text.error());
}

Session::Session(Place place)
    : place_(std::move(place)),
      walk_(Read(place_.walk), place_.results / (place_.walk.stem() += place_.isTall ? ".tall" : "")) {
  walk_.Add("start", 0, [this](Words words) { OpenGame(words); });
  walk_.Add("quit", 0, [this](Words) { walk_.Stop(); });
  walk_.Add("server", 1, [this](Words words) { TellServers(words); });
  walk_.Add("player", 1, [this](Words words) { AddPlayer(words); });
  walk_.Add("setting", 2, [](Words words) {
    const std::optional<int> number = Strings::ToInt(words[1].name);
    number ? Util::SaveInt(words[0].name, *number) : Util::SaveString(words[0].name, words[1].name);
  });
  static QuietDevice device;
  UseDevice(&device);
  setenv("DATA_PATH", (place_.home / "device").c_str(), 1);
  setenv("SERVERS", fmt::format("http://127.0.0.1:{}", Port()).c_str(), 1);
  (void)Files::MakeFolder(place_.home);
  StartServers();
}

int Session::Play() { return walk_.Play(place_.line); }

// ---- the game

void Session::OpenGame(Words words) {
  const bool isTall = place_.isTall || (!words.empty() && words[0].name == "tall");
  char program[] = "walk", hidden[] = "--hidden", tall[] = "--tall";
  char* arguments[] = {program, hidden, tall};
  game_.emplace(App::ReadOptions(isTall ? 3 : 2, arguments));
  StartGlobalTask(GameInitializer::Begin("Splash"));
}

// ---- the servers

void Session::StartServers() {
  servers_.emplace(PlayersFile(), ThisProgram().replace_filename("content/network"), Port());
}

void Session::TellServers(Words words) {
  if (words[0].name == "down") return servers_.reset();
  if (words[0].name == "up") return StartServers();
  Json answer = Json::Object({{"path", words[0].name}});
  for (const Target& word : words.subspan(1)) {
    const size_t middle = word.name.find('=');
    if (middle == word.name.npos) throw std::runtime_error(fmt::format("{} is not NAME=VALUE", word.name));
    const std::string value = word.name.substr(middle + 1);
    answer.Set(word.name.substr(0, middle), Json::Parse(value).value_or(Json(value)));
  }
  servers_->Game().AnswerBadly(Server::BadAnswer::FromJson(answer));
}

// With a backup id and its password the player has another device, and can move from there to this one.
void Session::AddPlayer(Words words) {
  const std::string& name = words[0].name;
  const bool isElsewhere = words.size() > 2;
  const std::string did = isElsewhere ? "their other device" : "this device";
  const std::string uid = servers_->Game().AddPreparedPlayer(name, did);
  if (isElsewhere) {
    servers_->Game().Arrange(uid,
                             [&](Server::Call& call) { call.players.SetPassword(uid, words[1].name, words[2].name); });
    return;
  }
  Util::SetDid(did);
  Util::SetUid(uid);
  Util::SaveString(Util::PPKeys::USER_CREATE, "success");
  TutorialUtil::SetForceTutorialValue(11);
}

}  // namespace Walks
