/*
 * Gives the button one listener that sends a signal, shows it, sleeps until that signal, and hides
 * it again.
 */
#include "framework/controls/until_tapped.h"

#include "engine/answer.h"
#include "engine/object.h"
#include "framework/controls/z8_button.h"

Task<> UntilTapped(Ref<Z8Button> button) {
  const Signal tapped;
  button->OnClick.Clear();
  button->OnClick.Add(Unowned{[tapped] { tapped.Give(); }});
  button->object.SetActive(true);
  co_await tapped;
  button->object.SetActive(false);
}
