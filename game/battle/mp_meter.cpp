/*
 * Shows the player's MP as two rows of points, one up to the maximum and one for points above it,
 * with those that the battle costs blinking. Init stores the cost and starts a countdown that
 * redraws every second until MP is full. CheckStart compares the cost with the stored points
 * before a battle.
 */
#include "battle/mp_meter.h"

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/toggle.h"
#include "framework/objects.h"
#include "shell/home_scene_controller.h"
#include "shell/stamina.h"
#include "util/features.h"
#include "util/storage/settings.h"

static const KnownComponent<MpBar> knownBar;
static const KnownComponent<MpMeter> knownMpMeter;

// ---- a point

void MpBar::OnStart() { FadeTo(*glow, 0, 1).SetLoops(-1, Loop::BackAndForth); }

void MpBar::Show(bool isFilled, bool blinks) {
  fill->object.SetActive(isFilled);
  glow->object.SetActive(blinks);
}

void MpBar::Describe(Description& d) { d.Members<&MpBar::fill, &MpBar::glow>(); }

// ---- the meter

void MpMeter::Init(std::optional<int> mpCost, std::string_view key) {
  // No cost leaves the text empty, whereas a cost of 0 would read "MP-0"; InitFree overwrites that
  // with "MP 0".
  useMp = mpCost.value_or(0);
  skipKey = key;
  useMpText->SetText(mpCost ? fmt::format("MP-{}", useMp) : "");
  skipCheck->object.SetActive(!skipKey.empty());
  if (!skipKey.empty()) skipCheck->SetQuietly(Util::LoadInt(skipKey, 0) == 1);
  Refresh();
}

void MpMeter::InitFree() {
  Init(0);
  useMpText->SetText("MP 0");
}

void MpMeter::Refresh() {
  // Two countdowns must not run side by side. A finished one doesn't resume by itself, so call
  // this whenever MP may have dropped.
  counting.Stop();
  counting = StartTask(CountDown());
}

// The points that the battle costs are the last ones shown.
static void ShowPoints(const std::vector<Ref<MpBar>>& bars, int first, int points, int useMp) {
  // With first 0, 5 points and a cost of 2, bars 0 to 2 are lit, 3 and 4 are lit and blink, and
  // the rest are empty.
  for (int point = first; const Ref<MpBar>& bar : bars) {
    const bool isFilled = point < points;
    bar->Show(isFilled, isFilled && point >= points - useMp);
    ++point;
  }
}

Task<> MpMeter::CountDown() {
  for (;; co_await Seconds(1)) {
    const Stamina stamina = RecoverStored(StaminaKind::MP);
    const int shown = std::min(stamina.points, stamina.maximum + int(mpOverBars.size()));
    ShowFirst(mpBars, stamina.maximum);
    // The cost is taken from the points above the maximum first. With 12 points, a maximum of 10
    // and a cost of 3, both extra points blink, and 1 is left to blink in the normal row.
    ShowPoints(mpBars, 0, std::min(shown, stamina.maximum), std::max(0, useMp - std::max(0, shown - stamina.maximum)));
    for (size_t i = 0; i < mpOverBars.size(); ++i)
      mpOverBars[i]->object.SetActive(stamina.maximum + int(i) < stamina.points);
    ShowPoints(mpOverBars, stamina.maximum, shown, useMp);
    mpBarText->SetText(stamina.Label("<color=#f09428>"));
    mpRecoverTimeText->SetText(stamina.IsFull() ? "MAX" : "あと " + stamina.Countdown(Manager::ServerNow()));
    if (stamina.IsFull()) co_return;
  }
}

void MpMeter::OnSkip(bool isOn) {
  // Saved as 1 or 0, which Init compares with 1.
  Util::SaveInt(skipKey, isOn);
  Util::Save();
}

bool MpMeter::CheckStart() {
  if (RecoverStored(StaminaKind::MP).points >= useMp) return true;
  const auto& home = HomeSceneController::Instance();
  // The callback just redraws the meter. The battle isn't started afterwards, so the caller has to
  // ask again.
  Features::OpenMpRecovery(home ? *home->ScreenRect : object.GetInParents<Canvas>()->object,
                           {*this, [this] { Refresh(); }});
  return false;
}

void MpMeter::Describe(Description& d) {
  using T = MpMeter;
  d.Members<&T::mpBars, &T::mpOverBars, &T::useMpText, &T::mpBarText, &T::mpRecoverTimeText, &T::skipCheck,
            &T::OnSkip>();
}
