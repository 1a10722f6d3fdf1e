/*
 * Rebuilds a list of effect rows each time it is shown, and fits the window's height to their
 * number before opening it.
 */
#include "training/views/windows/running_effects.h"

#include "framework/objects.h"
#include "framework/windows/z8_window.h"

namespace Ikusei {

static const KnownComponent<RunningEffectsWindow> knownRunningEffectsWindow;

void RunningEffectRow::Show(const RunningEffect& effect) {
  picture->SetSprite(effect.picture);
  // A name gets a bold line of its own; without one the text starts at the top, with no blank
  // line.
  effectText->SetText(effect.name.empty() ? effect.text : "<b>" + effect.name + "</b>\n" + effect.text);
  turnText->SetText(effect.turns < 1 ? "" : fmt::format("あと{}ターン", effect.turns));
}

void RunningEffectRow::Describe(Description& d) {
  using T = RunningEffectRow;
  d.Members<&T::picture, &T::effectText, &T::turnText>();
}

void RunningEffectsWindow::Show(const std::vector<RunningEffect>& effects) {
  // The rows of the previous Show must go first, or the new ones would be added below them.
  DestroyChildren(*effectParent);
  for (const RunningEffect& effect : effects) Instantiate<RunningEffectRow>(effectParent.Get()).Show(effect);
  noText->SetActive(effects.empty());
  SetWindowSize(effects.size());
  window->Open();
}

// The window grows for up to three rows; more rows scroll.
void RunningEffectsWindow::SetWindowSize(size_t effects) {
  constexpr float addHeight = 130;
  const Vec2 size = windowRect->Size();
  // Taken once, before the first change of size. Measuring again at each Show would add to a
  // height that has already grown.
  if (!originalHeight) originalHeight = size.y;
  // No effect or one keeps the original height, since the text for an empty list needs room too;
  // two add 130, three or more add 260.
  windowRect->SetSize({size.x, *originalHeight + addHeight * float(std::clamp<size_t>(effects, 1, 3) - 1)});
}

void RunningEffectsWindow::Hide() { window->Close(); }

void RunningEffectsWindow::Describe(Description& d) {
  using T = RunningEffectsWindow;
  d.Members<&T::window, &T::windowRect, &T::effectParent, &T::noText, &T::Hide>();
}

}  // namespace Ikusei
