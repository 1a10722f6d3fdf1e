/*
 * Measures the present box with few and with many presents. Fill puts them into the server's state
 * before the home opens, and OpenBox builds the box and steps one frame. Scrolling is measured on
 * a box that stays open, opening on boxes that are destroyed each time.
 */
#include "engine/widgets/scroll_view.h"
#include "home/daily/presents/present_controller.h"
#include "server/items/rewards.h"
#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/home/running_home.h"

namespace {

using namespace Manager;

void Fill(RunningHome& home, int count) {
  home.servers.Game().Arrange(home.uid, [count](Server::Call& call) {
    call.State<Server::PresentBox>() = {};
    // Item ids go round from 1 to 9, so a long list repeats the same nine.
    for (int i = 0; i < count; ++i) SendPresent(call, RewardInfo{RewardType::item, 1 + i % 9, 1}, "贈りもの", "どうぞ");
  });
  home.Open();
}

Object& OpenBox() {
  auto& box = Instantiate<Home::PresentController>(HomeSceneController::Instance()->ScreenRect.Get());
  box.Init();
  World::Current().Step(1.0 / 60);
  return box.object;
}

// Up to the box's first frame, and a frame of scrolling back and forth; without drawing.
const Bench box("presents", [] {
  BenchScreen screen;
  RunningHome home;
  for (const int count : {10, 1000}) {
    Fill(home, count);
    ScrollView& scroll = *OpenBox().GetInChildren<ScrollView>();
    RunningHome::Pass(1);  // the icons arrive
    // A speed per second: at 60 frames a second it moves 184 each frame.
    constexpr float rowPerFrame = 184 * 60;
    int frame = 0;
    Measure("present-scroll", count, [&] {
      // Five frames one way, five back: frames 0 to 4 give 0, frames 5 to 9 give 1. So the list
      // stays near its place however long the measurement runs.
      scroll.velocity = {0, frame++ / 5 % 2 == 0 ? rowPerFrame : -rowPerFrame};
      World::Current().Step(1.0 / 60);
    });
    Measure("present-box", count, [] { Destroy(OpenBox()); });
  }
});

}  // namespace
