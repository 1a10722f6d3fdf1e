/*
 * Shows one running exploration and lets the player cancel it. Open reads the slot's party, its
 * chosen length and its boost, and derives the expected rewards from them. Cancelling goes from
 * OpenConfirmationWin through the dialog to OnGiveUpOnClick, which sends the stop request; its
 * callback informs the opener and closes the window. slotId and onGivenUp carry the state from
 * Open to that point.
 */
#include "caulis/explore/exploration_details_present.h"

#include "caulis/explore/party_and_rewards.h"
#include "caulis/explore/slots.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/caulis_api.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace Home {

using Window = ExplorationDetailsPresent;

static const KnownComponent<Window> knownWindow;

void Window::Open(int slot, Callback<> givenUp) {
  slotId = slot;
  onGivenUp = std::move(givenUp);
  const std::vector<int> party = Explore::PartyOf(slotId);
  // Buttons beyond the party's size are hidden: with three buttons and a party of one, the second
  // and third disappear.
  for (size_t i = 0; i < _miniCharaButtons.size(); ++i) {
    _miniCharaButtons[i]->object.SetActive(i < party.size());
    if (i < party.size()) _miniCharaButtons[i]->Show(party[i]);
  }
  const bool withBeast = Explore::SlotOf(slotId).IsForBeast();
  const auto exploration = Explore::Explorations().GetExploreSlotFinishTimeInfo(slotId);
  _beastIcon->object.SetActive(withBeast);
  ShowSprite(*_beastIcon, Explore::BeastIcon());
  _beastName->SetText(withBeast ? Store().caulisBeastTable->GetBeastName(Explore::Event().beast_id) : "");
  boostObj->SetActive(exploration.mp_boost_flag);
  // Calculated from the same time row and boost flag that the exploration was started with, not
  // from a result of the server.
  rewards->Show(GainsOf(Explore::TimeOf(slotId, exploration.slot_time_no), withBeast, exploration.mp_boost_flag));
  window->Open();
}

void Window::OpenConfirmationWin() {
  Dialog::Confirm(
      "中止確認",
      "塔の探索を<color=#ff1568>中止</color>しますか？\n\n塔の探索中のデータは失われ、\n報酬は獲得できません",
      {*this, [this] { OnGiveUpOnClick(); }})
      .Show();
}

void Window::OnGiveUpOnClick() {
  // Checked again here because the exploration can finish while the dialog is open. In that case
  // no stop request is sent and onGivenUp doesn't run; the player is told to look at the result
  // instead.
  if (Explore::Explorations().IsSlotExploring(slotId) != EventCaulisEventInfo::Exploring) {
    Close();
    return Dialog::Alert("確認", "塔の探索は完了しています。\n結果をご確認ください。").Show();
  }
  // Handed to the request as its callback, so the window stays open until then. The opener is told
  // before the window closes.
  const auto finish = [this] {
    onGivenUp();
    Close();
  };
  ApiManager::Instance()->Post(CaulisExploreStopAPI(slotId), {*this, finish});
}

void Window::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&Window::_miniCharaButtons, &Window::_beastIcon, &Window::_beastName, &Window::boostObj, &Window::rewards,
            &Window::OpenConfirmationWin>();
}

}  // namespace Home
