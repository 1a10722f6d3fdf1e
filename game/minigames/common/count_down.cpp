/*
 * Runs the countdown on a single text sign, which Show reuses for each word. Run blocks taps,
 * waits a second, shows three numbers and returns as the start sign appears.
 */
#include "minigames/common/count_down.h"

#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "framework/controls/tap_block.h"
#include "resources/audio_manager.h"

static const KnownComponent<CountDown> knownCountDown;

Task<> CountDown::Show(std::string words, double seconds) {
  constexpr double fade = 0.2;
  sign->SetText(std::move(words));
  sign->SetColour({1, 1, 1, 0});
  sign->object.SetLocalScale(2);
  FadeTo(*sign, 1, fade);
  ScaleTo(sign->object, 1, fade);
  // The fade in runs during this wait. For 1 second: 0.8 of waiting, then 0.2 of fading out.
  co_await Seconds(seconds - fade);
  co_await FadeTo(*sign, 0, fade);
}

Task<> CountDown::Run(Sounds sounds) {
  const auto& audio = Manager::AudioManager::Instance();
  object.SetActive(true);
  const TapBlock untilStart(curtain);
  sign->SetText("");
  if (!sounds.countsEach) audio->PlaySe(sounds.count);
  co_await Seconds(1);
  for (int left = 3; left > 0; --left) {
    if (sounds.countsEach) audio->PlaySe(sounds.count);
    co_await Show(std::to_string(left), 1);
  }
  audio->PlaySe(sounds.start);
  // Not awaited, so the caller can start the game while the sign is still visible.
  StartTask(Show("スタート！", 0.8));
}

void CountDown::Describe(Description& d) { d.Members<&CountDown::curtain, &CountDown::sign>(); }
