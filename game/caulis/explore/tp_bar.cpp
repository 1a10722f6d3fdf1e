/*
 * Draws the TP bar and keeps it current as TP recovers. Show stores the cost and restarts a loop
 * that redraws at once and then every second, each time from freshly calculated TP.
 */
#include "caulis/explore/tp_bar.h"

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "shell/stamina.h"

namespace Explore {

using Bar = ExploreReadyTpBarController;

static const KnownComponent<Bar> knownBar;

void Bar::OnStart() {
  for (const auto& image : {tpBarAdditive, tpOverBarAdditive}) FadeTo(*image, 0, 1).SetLoops(-1, Loop::BackAndForth);
}

void Bar::Show(int tp) {
  useTp = tp;
  // Ends the loop of an earlier Show, so that one loop at a time redraws the bar.
  counting.Stop();
  counting = StartTask(CountDown());
}

Task<> Bar::CountDown() {
  for (;; co_await Seconds(1)) Redraw();
}

void Bar::Redraw() {
  const Stamina tp = RecoverStored(StaminaKind::TP);
  // A maximum of 0 gives an empty bar instead of a division by zero.
  const auto fill = [&](int points) { return tp.maximum > 0 ? float(points) / float(tp.maximum) : 0; };
  // With 80 of 100 TP and a cost of 30, this bar gets 0.5 and the blinking one behind it 0.8, so
  // the stretch between them is the cost.
  tpBar->SetFillAmount(fill(tp.points - useTp));
  tpBarAdditive->SetFillAmount(fill(tp.points));
  tpOverBar->SetFillAmount(fill(tp.points - useTp - tp.maximum));
  tpOverBarAdditive->SetFillAmount(fill(tp.points - tp.maximum));
  tpText->SetText(tp.Label("<color=#f09428>"));
  tpRecoverTimeText->SetText(tp.IsFull() ? "MAX" : "あと" + tp.Countdown(Manager::ServerNow()));
}

void Bar::Describe(Description& d) {
  d.Members<&Bar::tpText, &Bar::tpRecoverTimeText, &Bar::tpBar, &Bar::tpBarAdditive, &Bar::tpOverBar,
            &Bar::tpOverBarAdditive>();
}

}  // namespace Explore
