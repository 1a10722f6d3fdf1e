// The sounds of the card table in 2024's April game.
#pragma once

#include "engine/component.h"

class AudioSource;

namespace Af2024::InGame {

constexpr std::string_view TableBgm = "event_bgm_94-2";

enum class SE {
  tap_se,
  enter_se,
  cancel_se,
  curtain_se,
  coin_select_se,
  card_haihu_se,  // dealing a card
  card_turn_se,
  select_se,
  natural_blackjack_card_se,
  natural_blackjack_se,
  blackjack_se,
  burst_se,
  cutin_se,
  win_se,
  lose_se,
  draw_se,
  coin_win_normal_se,
  coin_in_se,
  coin_lose_se,
  specialstage_se,
  specialstege_start_se,
  coin_win_special_se,
  membercard_open_se,
};

void PlaySE(SE sound);

class Af2024InGameSE : public Watched {  // plays one sound in a loop
 public:
  static Task<> LoadResource();  // loads all sounds of the table
  void PlayLoop(SE sound);       // replaces the previous sound
  void StopLoop();

 private:
  Ref<AudioSource> loopSource;
};

}  // namespace Af2024::InGame
