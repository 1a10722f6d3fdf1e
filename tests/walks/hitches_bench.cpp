// The longest frame of the game's own work in each walk, while no curtain is closed: what a player feels as a hitch.
// It counts the processor time of the game's thread without painting, so that walks can be played side by side.
#include <atomic>
#include <future>
#include <thread>

#include "core/text.h"
#include "tests/bench/bench.h"
#include "tests/walks/play_walk.h"

namespace {

constexpr std::string_view sign = "longest frame ms ";

std::string MeasureHitch(const std::string& walk) {
  const WalkFiles::Outcome outcome = WalkFiles::Play(walk, "--hitch");
  const size_t found = outcome.told.rfind(sign);
  if (!outcome.isDone || found == std::string::npos) throw std::runtime_error(outcome.told);
  return outcome.told.substr(found);
}

int Milliseconds(const std::string& hitch) { return std::atoi(&hitch.at(sign.size())); }

// On a busy machine any frame may seem long once, so a walk with such a frame is played again.
void PrintHitch(const std::string& walk) {
  constexpr int longest = 33, repeats = 2;
  std::string hitch = MeasureHitch(walk);
  for (int i = 0; i < repeats && Milliseconds(hitch) > longest; ++i)
    hitch = std::min(hitch, MeasureHitch(walk), [](auto& a, auto& b) { return Milliseconds(a) < Milliseconds(b); });
  fmt::print("hitch {} {}", walk, hitch);
  std::fflush(stdout);
}

// What players do most.
const std::vector<std::string> quickWalks{"home_tabs",       "story_reading",  "draws",       "run_turns",
                                          "disaster_battle", "forging_battle", "house_rooms", "kitchen_games"};

const Bench hitches("hitches", [] {
  const std::vector<std::string> walks = std::getenv("TEST_QUICK") ? quickWalks : WalkFiles::Names();
  std::atomic<size_t> next = 0;
  std::vector<std::future<void>> players;
  for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i)
    players.push_back(std::async(std::launch::async, [&] {
      for (size_t walk = next++; walk < walks.size(); walk = next++) PrintHitch(walks[walk]);
    }));
  for (std::future<void>& player : players) player.get();
});

}  // namespace
