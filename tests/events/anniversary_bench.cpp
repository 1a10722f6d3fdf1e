/*
 * Measures the anniversary login bonus screen late in its show. Debug info takes the place of a
 * server's answer, the show starts on a canvas of its own, its buttons are raised once after two
 * seconds, and after 13 more the screen is measured.
 */
#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "engine/widgets/canvas.h"
#include "events/anniversary/anniversary_login_bonus_manager.h"
#include "framework/controls/z8_button.h"
#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/home/running_home.h"

namespace {

// The sixth anniversary's final day, when all 21 have come.
const Bench screens("screens", [] {
  constexpr double untilAllAreThere = 13;
  BenchScreen screen;
  RunningHome home;
  const DateTime now = Manager::Store().GetAcutalServerTime();
  Manager::Store().anniv_logbo_info = Manager::AnniversaryLoginBonusInfo::CreateDebugInfo(6, 6, now, now.AddDays(1));
  Object& canvas = Object::Create("Title");
  canvas.Add<Canvas>();
  AnniversaryLoginBonusManager::LoginDirectionStart(canvas, [] {});
  RunningHome::Pass(2);
  for (Z8Button* button : canvas.GetAllInChildren<Z8Button>(false)) button->OnClick.Raise();
  RunningHome::Pass(untilAllAreThere);
  screen.Measure("screen-anniversary");
});

}  // namespace
