/*
 * Holding a finger down starts a timer, which lifting it stops; if the timer runs out and there is
 * something to paste, the menu appears, and a second task hides it once the field is no longer
 * selected.
 */
#include "framework/controls/paste_on_hold.h"

#include "engine/description.h"
#include "engine/input/device.h"
#include "engine/input/selectable.h"

static const KnownComponent<PasteOnHold> knownPasteOnHold;

Task<> PasteOnHold::OfferAfterHold() {
  constexpr double holdSeconds = 0.6;
  co_await Seconds(holdSeconds);
  if (!CanPaste()) co_return;
  menu->SetActive(true);
  StartTask(HideWithKeyboard());
}

Task<> PasteOnHold::HideWithKeyboard() {
  while (object.Get<Selectable>()->IsSelected()) co_await NextFrame();
  menu->SetActive(false);
}

void PasteOnHold::PasteText() {
  Paste();
  menu->SetActive(false);
}

void PasteOnHold::OnDisable() {
  // Otherwise a hold begun before could still bring up the menu.
  holding.Stop();
  menu->SetActive(false);
}

void PasteOnHold::Describe(Description& d) { d.Members<&PasteOnHold::menu, &PasteOnHold::PasteText>(); }
