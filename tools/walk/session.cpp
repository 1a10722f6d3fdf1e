#include "tools/walk/session.h"

#include <thread>

#include "boot/movie/movie_scene_controller.h"
#include "boot/splash/game_initializer.h"
#include "core/files.h"
#include "core/pending.h"
#include "core/text.h"
#include "data/player/tutorial_util.h"
#include "engine/draw/gpu.h"
#include "engine/draw/renderer.h"
#include "engine/templates/coverage.h"
#include "framework/web/z8_web_view.h"
#include "framework/windows/loading_curtain.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "server/base/calendar.h"
#include "server/base/to_json.h"
#include "tools/walk/crashes.h"
#include "tools/walk/device.h"
#include "tools/walk/frame_cost.h"
#include "tools/walk/sheet.h"
#include "util/servers/build_settings.h"

namespace Walks {

namespace fs = std::filesystem;
using namespace std::literals;

fs::path BuildFolder() { return fs::read_symlink("/proc/self/exe").parent_path(); }

TimeSpan ToSpan(std::string_view text) {
  using Server::Calendar::daysOfARound;
  constexpr double day = 86400;
  constexpr std::pair<char, double> units[] = {{'s', 1}, {'m', 60}, {'h', 3600}, {'d', day}, {'r', day * daysOfARound}};
  for (const auto& [letter, seconds] : units)
    if (text.ends_with(letter)) return TimeSpan::FromSeconds(ToNumber(text.substr(0, text.size() - 1)) * seconds);
  throw std::runtime_error(fmt::format("{} is no span of time, such as 90s, 5m, 2h or 1d", text));
}

// The game goes on without a sound or picture that it can't get, so these lines of the log are no errors to it.
constexpr std::string_view signsOfMissingContent[] = {"404 GET /content/", " is missing from its package "};

constexpr const char* buildSetting = "BUNDLEIDENTIFIER";  // without it, the game is a developers' build

static std::string Read(const fs::path& file) {
  OrError<Bytes> text = Files::Read(file);
  return text ? std::move(*text) : throw std::runtime_error(text.error());
}

static std::string ResultsOf(const Place& place) {
  return place.results / (place.walk.stem() += place.isTall ? ".tall" : "");
}

Session::Memory Session::Recall(const Place& place) {
  if (const auto text = Files::Read(place.home / "memory.json"))
    return Server::FromJson<Memory>(Json::Parse(*text).value());
  for (const std::string_view ending :
       {".log"sv, ".failed.png"sv, ".snapshot.txt"sv, ".numbers.txt"sv, TemplateCoverage::ending})
    (void)Files::Delete(ResultsOf(place) += ending);  // of an earlier run
  return {.isTall = place.isTall};
}

Session::Session(Place place)
    : place_(std::move(place)), memory_(Recall(place_)), walk_(Read(place_.walk), ResultsOf(place_)) {
  walk_.Add("start", 0, 1, [this](Words words) {
    if (!game_) OpenGame(words);
  });
  walk_.Add("enter", 0, [this](Words) { Enter(); });
  walk_.Add("home", 0, [this](Words) { GoHome(); });
  walk_.Add("quit", 0, [this](Words) { CloseGame(true); });
  walk_.Add("kill", 0, Walk::anyNumber, [this](Words words) { Kill(words); });
  walk_.Add("developer", 0, [this](Words) {
    if (!game_) unsetenv(buildSetting);
  });
  walk_.Add("away", 1, [this](Words words) { StayAway(ToSpan(words[0].name)); });
  walk_.Add("seed", 1, [this](Words words) { Seed(int(ToNumber(words[0].name))); });
  walk_.Add("roam", 2, 3, [this](Words words) { Roam(words); });
  walk_.Add("anew", 0, [this](Words) { LoadHomeAnew(); });
  AddArrangements();
  for (const std::string_view sign : signsOfMissingContent) walk_.Forbid(sign);
  walk_.afterFrame = [this] { AfterFrame(); };
  if (place_.tellsCosts) walk_.afterPicture = [this](const std::string& name) { TellCost(name); };
  if (place_.readsNumbers) walk_.afterPicture = [this](const std::string& name) { ReadNumbers(name); };
  const bool isMeasured = place_.tellsHitch || place_.tellsCosts;
  walk_.player.films = !isMeasured;  // painting is no work of the game's own
  if (!isMeasured && !place_.isInWindow) KeepFreedMemory();
  const std::string standIns = Files::Read(BuildFolder() / "content/stand_ins.txt").value_or("");
  for (const std::string_view name : Strings::Split(standIns, "\n")) walk_.standIns.emplace(name);

  TemplateCoverage::RecordIn(ResultsOf(place_) += TemplateCoverage::ending);
  UseQuietDevice();
  setenv(buildSetting, Util::BuildSetting("BUNDLEIDENTIFIER_PRODUCT").c_str(), 1);
  setenv("DATA_PATH", (place_.home / "device").c_str(), 1);
  (void)Files::MakeFolder(place_.home);
  StartServers();
  Seed(memory_.seed);
}

bool Session::Play() {
  CatchCrashes([this] {
    fmt::print("in line {} of {}; see {}.failed.png\n", walk_.Line(), place_.walk.string(), walk_.Results());
    if (memory_.roaming) SumUpRoaming();
    std::fflush(stdout);
    if (game_) KeepLastFrame(walk_.Results() + ".failed.png");
  });
  bool isDone = true;
  std::vector<std::string> pictures = walk_.Pictures();
  if (memory_.line == 1)
    for (const std::string& name : pictures) (void)Files::Delete(fmt::format("{}.{}.png", walk_.Results(), name));
  try {
    walk_.Play(memory_.line);
    if (place_.readsNumbers) ReadPossessions();
  } catch (const std::exception& problem) {
    fmt::print("{}: {}", place_.walk.string(), problem.what());
    pictures.push_back("failed");
    isDone = false;
  }
  if (place_.wantsSheet) WriteSheetOf(pictures);
  if (memory_.roaming) SumUpRoaming();
  if (place_.tellsHitch)
    fmt::print("longest frame ms {:.0f} line {}\n", memory_.hitch.milliseconds, memory_.hitch.line);
  if (place_.isInWindow && game_) {
    fmt::print("The walk has ended, and the game in the window is yours.\n");
    std::fflush(stdout);
    LeaveToThePerson();
  }
  CatchCrashes([] {});  // this session is about to end
  return isDone;
}

// From their files: a walk that closes the game has taken some of them in an earlier process.
void Session::WriteSheetOf(const std::vector<std::string>& pictures) const {
  std::vector<Shot> shots;
  for (const std::string& name : pictures) {
    const auto file = Files::Read(fmt::format("{}.{}.png", walk_.Results(), name));
    if (auto picture = ReadPng(file.value_or(""))) shots.emplace_back(name, std::move(*picture));
  }
  const std::string path = walk_.Results() + ".sheet.png";
  WriteSheet(path, shots);
  fmt::print("{}\n", path);
}

// ---- the game

void Session::OpenGame(Words words) {
  if (!words.empty() && words[0].name == "tall") memory_.isTall = true;
  char program[] = "walk", hidden[] = "--hidden", tall[] = "--tall";
  char* arguments[] = {program, hidden, tall};
  App::Options options = App::ReadOptions(memory_.isTall ? 3 : 2, arguments);
  options.isHidden = !place_.isInWindow;
  options.title = place_.walk.stem();
  std::jthread opening(GameInitializer::ReadBuiltIn);  // as the game's own start does
  game_.emplace(options);
  opening.join();
  StartGlobalTask(GameInitializer::Begin("Splash"));
}

// The tower's battles use the same series of random numbers as effects that move by chance, so no two walks see the
// same.
static bool IsInTower() {
  const auto& scenes = Manager::SceneManager::Instance();
  return scenes && scenes->actualScene == "CaulisDungeon";
}

void Session::AfterFrame() {
  Log::SetOn(true);  // the players' build switches it off
  if (!servers_) return;
  servers_->Game().SetNow(Now());
  if (place_.tellsHitch && game_) NoteHitch();
  if (place_.readsNumbers && IsInTower()) memory_.hasMetChance = true;
  if (place_.isInWindow && game_) ShowInWindow();
  if (!diesWith_.empty() && servers_->Game().HasLostReplyTo(diesWith_)) CloseGame(false);
}

static bool IsCurtainClosed() {
  const auto& scenes = Manager::SceneManager::Instance();
  return !scenes || scenes->State() != Manager::SceneManager::Fasing::Ready || scenes->GetCurtain()->object.IsActive();
}

void Session::NoteHitch() {
  if (IsCurtainClosed()) return;
  const double milliseconds = walk_.player.work * 1000;
  // Without a picture now and then, whatever paints one of its own would bear the graphics library's start.
  const std::string& scene = Manager::SceneManager::Instance()->actualScene;
  if (std::exchange(paintedScene_, scene) != scene) (void)walk_.player.Look();
  if (milliseconds <= memory_.hitch.milliseconds) return;
  memory_.hitch = {milliseconds, walk_.Line()};
  // For `perf report --time`, with a record on the monotonic clock.
  const std::chrono::duration<double> now = std::chrono::steady_clock::now().time_since_epoch();
  Log::Info("a frame of {:.1f} ms, until {:.4f}", milliseconds, now.count());
}

void Session::TellCost(const std::string& picture) {
  const FrameCost cost = MeasureFrame([this] { walk_.afterFrame(); });
  fmt::print("frame cpu ms {:.1f} times {:.1f} {} {}\n", cost.milliseconds, cost.times, place_.walk.stem().string(),
             picture);
  for (const std::string& object : cost.changed) fmt::print("    {} is drawn anew, though no time passes\n", object);
  std::fflush(stdout);
}

RecordedMoment Session::Moment(const std::string& name) const {
  const fs::path record = place_.walk.parent_path() / "numbers" / (place_.walk.stem() += ".txt");
  return {name, record, walk_.Results() + ".numbers.txt"};
}

// Some numbers come or go a little later than when they were recorded.
void Session::ReadNumbers(const std::string& picture) {
  RecordedMoment moment = Moment(picture);
  const double end = Time::UnscaledNow() + (moment.IsRecorded() ? 2 : 0);
  while (!memory_.hasMetChance && !moment.Compare(NumbersInSight()) && Time::UnscaledNow() < end)
    walk_.player.Wait(0.05);
  if (!memory_.hasMetChance) moment.Write();
}

void Session::ShowInWindow() {
  constexpr std::chrono::milliseconds interval(100);  // the walk is played quickly, and painting takes its time
  const auto now = std::chrono::steady_clock::now();
  if (now - shownAt_ < interval) return;
  shownAt_ = now;
  if (game_->Show()) return;
  if (memory_.roaming) SumUpRoaming();
  std::exit(0);
}

static Task<> AfterEachFrame(std::function<void()> act) {
  for (;;) {
    act();
    co_await NextFrame();
  }
}

void Session::LeaveToThePerson() {
  StartGlobalTask(AfterEachFrame([this] { servers_->Game().SetNow(Now()); }));
  game_->world.renderer->paintsNothing = false;
  Z8WebView::keepsOneReady = true;         // the person's next page opens as quickly as in the game
  if (IsAtHome()) Z8WebView::KeepReady();  // the title does so itself, once a server is chosen
  game_->Run();
}

bool Session::IsAtHome() const {
  const auto& scenes = Manager::SceneManager::Instance();
  return scenes && scenes->actualScene == "Home" && scenes->State() == Manager::SceneManager::Fasing::Ready &&
         !scenes->GetCurtain()->object.IsActive() && !Pending::Any();
}

void Session::Enter() {
  if (!game_) {
    OpenGame({});
    if (Manager::ResourceManager::CheckFile(MovieSceneController::film) && !TutorialUtil::SkipMovie())
      walk_.player.Tap({"SkipFilm"});
  }
  walk_.player.Tap({"TapArea"});
}

void Session::GoHome() {
  Enter();
  walk_.player.Await([this] { return IsAtHome() ? OrError<void>() : std::unexpected("Home doesn't open"); });
  walk_.player.Await([this]() -> OrError<void> {
    const std::string differences = FindStoreDifferences();
    return differences.empty() ? OrError<void>() : std::unexpected(differences);
  });
}

// "kill game/itemBuy tap Buy": the command is played until the server has carried that request out.
void Session::Kill(Words words) {
  if (words.empty()) return CloseGame(false);
  if (words.size() == 1 || !servers_) throw std::runtime_error("this needs a command and running servers");
  if (place_.losesReplies) return LoseReply(words);
  constexpr double neverArrives = 10;
  servers_->Game().AnswerBadly({.path = words[0].name, .isLost = true, .delay = neverArrives});
  diesWith_ = words[0].name;
  walk_.Do(words.subspan(1));
  walk_.player.Await([] { return std::unexpected("the server hasn't carried that request out"); });
}

// The command is played, but its reply is lost. The player gives up, and begins again at the title.
void Session::LoseReply(Words words) {
  const double patience = walk_.player.patience;  // each line has its own
  for (const std::string_view error : {std::string_view(words[0].name), "   1101"sv, "   9376"sv, "   1008"sv})
    walk_.Do(fmt::format("allow \"{}\"", error));
  walk_.player.patience = patience;
  servers_->Game().AnswerBadly({.path = words[0].name, .isLost = true});
  walk_.Do(words.subspan(1));

  const Target wayOut{"ErrorWindow/One"};  // a window behind it may offer the same words
  walk_.player.See(wayOut);
  const bool mayLeadHome = TextOf(**FindSeen(wayOut)).contains("OK");
  walk_.player.Tap(wayOut);
  walk_.player.Wait(3);
  Manager::SceneManager& scenes = *Manager::SceneManager::Instance();
  walk_.player.Await([&scenes]() -> OrError<void> {
    if (scenes.State() != Manager::SceneManager::Fasing::Ready) return std::unexpected("no scene opens");
    return {};
  });
  if (scenes.actualScene == "Title") return;
  if (!mayLeadHome) throw std::runtime_error("whoever gives up isn't led to the title");
  scenes.LoadScene("Title");
}

// A closed game leaves nothing in memory, so this process starts anew.
void Session::CloseGame(bool isClean) {
  memory_.now = Now();
  memory_.line = walk_.Line() + (memory_.roaming ? 0 : 1);
  ++memory_.seed;
  if (isClean) game_.reset();
  (void)Files::Write(place_.home / "memory.json", Server::ToJson(memory_).Write());
  place_.restart();
}

void Session::StayAway(TimeSpan span) {
  World& world = World::Current();
  world.Pause(true);
  world.clock.PassUnseen(span.TotalSeconds());
  walk_.afterFrame();
  world.Pause(false);
  walk_.player.Wait(0.1);
}

void Session::Seed(int seed) {
  memory_.seed = seed;
  Random::Shared() = Random(seed);
  runsChance_.emplace(seed);
  if (servers_) servers_->Game().Seed(seed);
}

// The server's clock follows the game's, which runs as fast as the machine allows.
DateTime Session::Now() const { return game_ ? memory_.now.AddSeconds(Time::Real()) : memory_.now; }

}  // namespace Walks
