/*
 * Keeps Home's upper bar in step with the store, by two separate paths. Rank, money, stones and
 * name are gathered on each update and redrawn only when one differs from what was last shown. TP
 * and MP run on tasks of their own instead, one for each gauge, and such a task ends once its
 * gauge is full. RestartGauges must therefore be called again after points have been spent.
 */
#include "shell/home_header.h"

#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/global_info.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/player/rank_table.h"
#include "framework/controls/fit_text.h"
#include "shell/home_scene_controller.h"
#include "shell/stamina.h"
#include "util/text.h"

using namespace Manager;
using Kind = StaminaGauge::Kind;

static const KnownComponent<HomeHeader> knownHomeHeader;
static const KnownComponent<StaminaGauge> knownGauge;

// ---- a gauge

void StaminaGauge::Restart(Kind kind) {
  // The old countdown ends before the new one begins, so two loops never write to the same texts.
  counting.Stop();
  counting = StartTask(CountDown(kind));
}

Task<> StaminaGauge::CountDown(Kind kind) {
  for (;; co_await Seconds(1)) {
    const Stamina stamina = RecoverStored(kind);
    Show(stamina, kind);
    // Show comes before this test, so that a full gauge is still drawn once. The countdown text
    // isn't cleared, only hidden, and TimeText can still read it.
    if (stamina.IsFull()) co_return;
    countdown->SetText("あと" + stamina.Countdown(ServerNow()));
  }
}

void StaminaGauge::Show(const Stamina& stamina, Kind kind) {
  bar->SetFillAmount(stamina.Fill());
  overBar->SetFillAmount(stamina.OverFill());
  overBar->object.SetActive(stamina.IsFull());
  countdown->object.SetActive(!stamina.IsFull());
  count->SetText(stamina.Label(kind == Kind::TP ? "<color=#7ff0bd>" : "<color=#ff9cc6>"));
}

std::string StaminaGauge::TimeText() const { return countdown->GetText(); }

void StaminaGauge::Describe(Description& d) {
  using T = StaminaGauge;
  d.Members<&T::bar, &T::overBar, &T::count, &T::countdown>();
}

// ---- the bar

void HomeHeader::OnUpdate() {
  const PlayerMainInfo& player = *Store().main_info;
  if (player.rank == 0) return;  // the server hasn't sent the player's data yet
  const Values now{player.rank, player.rank_exp, Held(ItemIds::en), Spendable(ItemIds::freeManaIshi), player.NickName};
  // The ranks in `shown` start at -1, which no loaded player reaches here, so the first data is
  // drawn.
  if (now != shown) Show(shown = now);
}

void HomeHeader::Show(const Values& values) {
  const RankTable& ranks = *Store().rank_table;
  const float progress = ranks.GetExpPercentual(values.experience, ranks.GetInfoByExp(values.experience));
  RankText->SetText(std::to_string(values.rank));
  RankExpBar->SetFillAmount(progress);
  // The cast cuts off the fraction: 0.996 shows as 99%, and 100% needs a full bar.
  RankBarPercTExt->SetText(fmt::format("{}%", int(progress * 100)));
  EnCountText->SetText(Util::Get3DigitSring(values.money));
  ManaIshiText->SetText(Util::Get3DigitSring(values.stones));

  constexpr float largest = 18, smallest = 14, onTwoLines = 17;
  nickName->SetText(values.name);
  FitText(*nickName, nickName->object.Size(), largest, 0);
  // A name that would need less than 14 to fit is set at 17 and may wrap. A fit of 15 stays at 15,
  // while a fit of 11 becomes 17.
  if (nickName->FontSize() < smallest) nickName->SetFontSize(onTwoLines);
}

void HomeHeader::Set_TPPlusButton() { HomeSceneController::Instance()->TPPlusButton(); }
void HomeHeader::Set_MPPlusButton() { HomeSceneController::Instance()->MPPlusButton(); }
void HomeHeader::OpenManaIshiShop() { HomeSceneController::Instance()->OpenManaIshiShop(); }

void HomeHeader::RestartGauges() {
  tp->Restart(Kind::TP);
  mp->Restart(Kind::MP);
}

void HomeHeader::Describe(Description& d) {
  using T = HomeHeader;
  d.Members<&T::tp, &T::mp, &T::nickName, &T::RankText, &T::RankBarPercTExt, &T::EnCountText, &T::ManaIshiText,
            &T::RankExpBar, &T::Set_TPPlusButton, &T::Set_MPPlusButton, &T::OpenManaIshiShop>();
}
