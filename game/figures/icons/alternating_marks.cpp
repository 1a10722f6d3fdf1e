/*
 * Shows the marks whose flags are set and crossfades between them when there are several. Show
 * rebuilds the list of visible marks, and OnUpdate derives their opacity from the elapsed time.
 */
#include "figures/icons/alternating_marks.h"

#include "engine/time.h"

static const KnownComponent<AlternatingMarks> knownAlternatingMarks;

constexpr double fadeSeconds = 0.5;

void AlternatingMarks::Show(std::initializer_list<bool> applies) {
  uint32_t bits = 0;
  // Flag i becomes bit i, so {true, false, true} gives 5; 32 marks are the limit.
  for (int i = 0; const bool one : applies) bits |= uint32_t(one) << i++;
  if (std::exchange(shownBits, bits) == bits) return;

  shown.clear();
  for (int i = 0; Object * mark : object.Children()) {
    mark->SetActive(bits >> i++ & 1);
    if (!mark->IsActiveSelf()) continue;
    CanvasGroup* const group = mark->Get<CanvasGroup>();
    shown.emplace_back(group ? *group : mark->Add<CanvasGroup>())->SetAlpha(0);
  }
  if (!shown.empty()) shown.front()->SetAlpha(1);
  elapsed = 0;
  SetOn(shown.size() > 1);
}

void AlternatingMarks::OnUpdate() {
  if (shown.size() < 2) return;
  elapsed += Time::Delta();
  const double turnSeconds = holdSeconds + fadeSeconds;
  // With two marks and a hold of 1 s, a turn lasts 1.5 s. At 2.75 s mark 1 is leaving, mark 0 is
  // coming and share is 0.5.
  const size_t leaving = size_t(elapsed / turnSeconds) % shown.size(), coming = (leaving + 1) % shown.size();
  const auto share = float(std::max(0.0, std::fmod(elapsed, turnSeconds) - holdSeconds) / fadeSeconds);
  for (size_t i = 0; i < shown.size(); ++i) shown[i]->SetAlpha(i == leaving ? 1 - share : i == coming ? share : 0);
}

void AlternatingMarks::Describe(Description& d) { d.Members<&AlternatingMarks::holdSeconds>(); }
