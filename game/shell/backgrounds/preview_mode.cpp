/*
 * Switches between a window's panel and the view behind it by fading the panel. Toggle starts
 * Enter or Leave according to the panel's opacity, and `fading` keeps the two from overlapping.
 */
#include "shell/backgrounds/preview_mode.h"

#include "engine/widgets/canvas_group.h"

static const KnownComponent<PreviewMode> knownPreviewMode;

constexpr double fadeSeconds = 0.5;

void PreviewMode::Toggle() {
  if (!fading.IsRunning()) fading = StartTask(panel->Alpha() > 0 ? Enter() : Leave());
}

Task<> PreviewMode::Enter() {
  begins.Raise(true);
  tapLayer->SetActive(true);
  CanvasGroup& hint = *tapToReturnImage;
  tapToReturnSeq =
      Sequence(hint).Wait(1.25).Append(FadeTo(hint, 1, 0.5)).Wait(0.5).Append(FadeTo(hint, 0, 0.5)).Wait(1.25);
  // Repeats the round of 4 seconds (1.25 + 0.5 + 0.5 + 0.5 + 1.25) until Leave kills it.
  tapToReturnSeq.SetLoops(-1);
  co_await FadeTo(*panel, 0, fadeSeconds);
  panel->object.SetActive(false);
}

Task<> PreviewMode::Leave() {
  begins.Raise(false);
  tapToReturnSeq.Kill();
  // The killed sequence may have stopped with the hint half visible.
  tapToReturnImage->SetAlpha(0);
  panel->object.SetActive(true);
  co_await FadeTo(*panel, 1, fadeSeconds);
  tapLayer->SetActive(false);
  ended.Raise();
}

void PreviewMode::Describe(Description& d) {
  using T = PreviewMode;
  d.Members<&T::tapLayer, &T::tapToReturnImage>();
  d.OptionalMembers<&T::panel>();
  d.Members<&T::Toggle>();
}
