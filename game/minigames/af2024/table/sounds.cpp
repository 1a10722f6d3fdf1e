#include "minigames/af2024/table/sounds.h"

#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

namespace Af2024::InGame {

using Manager::AudioManager;

constexpr std::string_view FileNames[] = {
    "24af_minigame_tap_se",
    "24af_minigame_enter_se",
    "24af_minigame_cancel_se",
    "24af_minigame_curtain_se",
    "24af_minigame_coin_select_se",
    "24af_minigame_card_haihu_se",
    "24af_minigame_card_turn_se",
    "24af_minigame_select_se",
    "24af_minigame_natural_blackjack_card_se",
    "24af_minigame_natural_blackjack_se",
    "24af_minigame_blackjack_se",
    "24af_minigame_burst_se",
    "24af_minigame_cutin_se",
    "24af_minigame_win_se",
    "24af_minigame_lose_se",
    "24af_minigame_draw_se",
    "24af_minigame_coin_win_normal_se",
    "24af_minigame_coin_in_se",
    "24af_minigame_coin_lose_se",
    "24af_minigame_specialstage_se",
    "24af_minigame_specialstege_start_se",
    "24af_minigame_coin_win_special_se",
    "24af_minigame_membercard_open_se",
};

void PlaySE(SE sound) { AudioManager::Instance()->PlaySe(FileNames[int(sound)]); }

Task<> Af2024InGameSE::LoadResource() {
  std::vector<std::string> names(std::begin(FileNames), std::end(FileNames));
  names.emplace_back(TableBgm);
  return Manager::ResourceManager::Instance()->LoadObjectbyListAsync(std::move(names));
}

void Af2024InGameSE::PlayLoop(SE sound) {
  const auto keep = [this](AudioSource& source) {
    StopLoop();
    loopSource = source;
  };
  AudioManager::Instance()->PlayLoopSe(FileNames[int(sound)], {*this, keep});
}

void Af2024InGameSE::StopLoop() {
  if (loopSource) AudioManager::Instance()->StopSe(loopSource, false);
  loopSource = {};
}

}  // namespace Af2024::InGame
