// The roaming player in this game: what it leaves out, which faults it injects, and what it checks.
#include <fmt/ranges.h>

#include "core/files.h"
#include "core/text.h"
#include "data/player/tutorial_util.h"
#include "engine/draw/image.h"
#include "engine/draw/screen.h"
#include "engine/templates/coverage.h"
#include "framework/windows/z8_window.h"
#include "resources/cache/asset_cache.h"
#include "resources/scene_manager.h"
#include "tools/walk/records.h"
#include "tools/walk/session.h"
#include "tools/walk/store_check.h"
#include "util/storage/identity.h"

namespace Walks {

namespace {

// ---- faults

constexpr const char* faults[] = {
    "server next isLost=true",
    "server next isLost=true",
    "server next isLost=true times=2",
    "server next httpStatus=500",
    "server next status=20019",
    "server next status=90000",
    "server next body=<html>",
    "server next delay=0.5",
    "server content/Files/ delay=3 times=9",
    "server content/Files/ delay=3 times=9",
    "away 20m",
    "away 1d",
    "kill",
};

// The errors that the game rightly logs for them.
constexpr const char* explainedErrors[] = {
    ", status 0",
    ", status 500",
    " bytes can't be read",
    "Fatal Error   1003",
    "   1101",
    "Fatal Error   9376",
    "   00199",
    "   00009",
    "AssetBundleの読み込みに失敗",    // the request for the download's token has failed
    "404 GET /content/Files/",        // then a sheet's picture is asked for by its own name
    "is taken before it was loaded",  // since its download has failed
};

// What the server rightly refuses: made-up codes and passwords, a draw while its cards wait in the present box, and a
// client that has yet to download new files.
constexpr const char* rightRefusals[] = {"game/transferExec: status 30001", "status 20022", "status 20025",
                                         "status 20026", "status 90002"};

// ---- what is left out

// Whether the control is the OK below a question with these words.
bool Accepts(const Object& control, std::string_view question) {
  const Z8Window* const window = TextOf(control).starts_with("OK") ? control.GetInParents<Z8Window>() : nullptr;
  return window && TextOf(window->object).contains(question);
}

bool LeavesRun(const Object& control) { return Accepts(control, "ホームに戻りますか"); }

bool IsForbidden(const Object& control) {
  return control.Path().contains("Debug") || TextOf(control).starts_with("アカウント削除") ||
         Accepts(control, "ゲームを終了します");
}

bool LeadsOn(const Object& control) {
  constexpr std::string_view names[] = {"CommuButton", "SpecialButton", "Passion",  "Cool",  "Controls",
                                        "Answer1",     "Screen",        "Training", "Goal1", "Start",
                                        "Wall",        "FirstWall",     "TapArea"};
  if (std::ranges::count(names, control.Name()) > 0) return true;
  const Image* const face = control.Get<Image>();
  return face && face->GetSprite() && face->GetSprite()->name == "button_pink";
}

// A dish on the table is dragged to its guest, though it is no control.
std::string ServeDish() {
  const OrError<Object*> dish = FindTouchable({"Table/Dish"}, {});
  return dish && PointOn(**dish).y < Screen::Size().y / 3 ? "drag Dish 0,480" : "";
}

// What is fetched while no loading window tells of it. Voices and figures may come late.
std::multiset<std::string> SilentlyAwaited() {
  if (FindTouchable({"Shield"}, {})) return {};
  std::multiset<std::string> files = Manager::AssetCache::Awaited();
  std::erase_if(files, [](const std::string& file) { return file.contains("voice") || file.contains("chara_"); });
  return files;
}

}  // namespace

Roamer::Game RoamingLimits() { return {.isForbidden = IsForbidden, .leadsOn = LeadsOn, .stroke = ServeDish}; }

void Session::Roam(Words words) {
  const int seed = int(ToNumber(words[0].name));
  const bool hasFaults = words.back().name == "faults", wasKilled = memory_.roaming.has_value();
  if (!wasKilled) {
    const std::string text = Files::Read(place_.walk).value_or("");
    const std::vector<std::string_view> lines = Strings::Split(text, "\n");
    (void)Files::Write(Roamer::JournalOf(walk_),
                       fmt::format("{}\n", fmt::join(std::span(lines).first(walk_.Line() - 1), "\n")));
    memory_.roaming.emplace();
  }
  roamingSeed_ = seed;
  Roamer roamer(walk_, *memory_.roaming, seed, GameToRoam(words.back().name));
  roamer.Do(fmt::format("uneven {}", seed));
  for (const char* error : hasFaults ? std::span<const char* const>(explainedErrors) : rightRefusals)
    roamer.Do(fmt::format("allow \"{}\"", error));
  if (!hasFaults) walk_.Forbid(": status ");  // whatever the client offers must be possible
  if (!game_) roamer.Do("start");
  roamer.Roam(ToNumber(words[1].name) * 60);
}

// Other screens of Home may hold choices that they send when they close.
static bool IsOnMainScreen() { return FindTouchable({"Right/Presents"}, {}).has_value(); }

Roamer::Game Session::GameToRoam(std::string_view manner) {
  Roamer::Game game = RoamingLimits();
  game.check = [this] { CheckStore(); };
  game.awaited = SilentlyAwaited;
  if (manner == "faults") {
    game.fault = [](Random& chance) { return faults[chance.Int(0, std::size(faults))]; };
  } else if (manner != "run") {
    game.fault = [](Random& chance) { return chance.Int(0, 4) == 0 ? "quit" : IsOnMainScreen() ? "anew" : "back"; };
  } else {
    game.isForbidden = [](const Object& control) { return IsForbidden(control) || LeavesRun(control); };
    game.isOver = [this] { return IsAtHome(); };
  }
  return game;
}

std::string Session::FindStoreDifferences() {
  std::string differences;
  const bool holdsUnconfirmedDraw = TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha_result;
  if (servers_ && IsAtHome() && !holdsUnconfirmedDraw && !servers_->Game().HasLostReply(Util::Uid()))
    Arrange([&](Server::Call& call) { differences = CompareStore(call); });
  return differences.empty() ? "" : "at Home the store differs from the server:" + differences;
}

// A screen may store a reply a moment after it came, so a difference has to last.
void Session::CheckStore() {
  const std::string differences = FindStoreDifferences();
  const double now = memory_.roaming->seconds;
  if (differences.empty() || differsSince_ < 0) differsSince_ = differences.empty() ? -1 : now;
  if (!differences.empty() && now - differsSince_ > 1) throw std::runtime_error(differences);
}

// A client that logs in anew must see the same as this one.
void Session::LoadHomeAnew() {
  const auto reachHome = [this] {
    walk_.player.Await([this] { return IsAtHome() ? OrError<void>() : std::unexpected("Home doesn't open"); });
  };
  reachHome();
  const RecordLines before = TellRecords();
  Manager::SceneManager::Instance()->LoadScene("Home");
  walk_.player.Wait(0.1);
  reachHome();
  const std::string news = DifferencesOf(before, TellRecords());
  if (!news.empty()) throw std::runtime_error("the store has learnt from Home what it should have known:" + news);
}

void Session::SumUpRoaming() {
  const size_t shown = TemplateCoverage::Read(walk_.Results() + std::string(TemplateCoverage::ending)).size();
  (void)Files::Append(Roamer::JournalOf(walk_), "picture end\n");
  fmt::print("What it did: {}\n", Roamer::JournalOf(walk_));
  fmt::print("roam seed={} minutes={:.0f} actions={} templates={}\n", roamingSeed_, memory_.roaming->seconds / 60,
             memory_.roaming->actions, shown);
}

}  // namespace Walks
