/*
 * Writes how many resets the player holds and how many remain after one is used, then opens the
 * window.
 */
#include "former/room/rikaido_window.h"

#include "data/house/mahousha_info.h"
#include "engine/text/text.h"
#include "framework/windows/z8_window.h"
#include "room/magicalhouse/house.h"

using namespace House;

static const KnownComponent<RikaidoWindow> knownRikaidoWindow;

void RikaidoWindow::Open() {
  const int held = HouseInfo().understanding_reset_count;
  itemNowCountText->SetText(std::to_string(held));
  // With 3 held this shows 2; with none held it shows 0, not -1.
  itemRemainCountText->SetText(std::to_string(std::max(held - 1, 0)));
  window->Open();
}

void RikaidoWindow::Describe(Description& d) {
  using T = RikaidoWindow;
  RikaidoWindowBase::Describe(d);
  d.Members<&T::itemNowCountText, &T::itemRemainCountText, &T::OnTapCurtain>();
}
