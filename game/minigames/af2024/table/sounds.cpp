/*
 * Links each sound of the card table to the name of its audio file, loads these files together
 * with the table's music, and plays them once or in a loop. LoadResource walks the same map that
 * PlaySE and PlayLoop search, so a sound with an entry there is both loaded and playable. PlayLoop
 * keeps the source it is given, which StopLoop needs to end the loop.
 */
#include "minigames/af2024/table/sounds.h"

#include <map>

#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

namespace Af2024::InGame {

using Manager::AudioManager;

static const std::map<SE, std::string_view> files{
    {SE::tap_se, "24af_minigame_tap_se"},
    {SE::enter_se, "24af_minigame_enter_se"},
    {SE::cancel_se, "24af_minigame_cancel_se"},
    {SE::curtain_se, "24af_minigame_curtain_se"},
    {SE::coin_select_se, "24af_minigame_coin_select_se"},
    {SE::card_haihu_se, "24af_minigame_card_haihu_se"},
    {SE::card_turn_se, "24af_minigame_card_turn_se"},
    {SE::select_se, "24af_minigame_select_se"},
    {SE::natural_blackjack_card_se, "24af_minigame_natural_blackjack_card_se"},
    {SE::natural_blackjack_se, "24af_minigame_natural_blackjack_se"},
    {SE::blackjack_se, "24af_minigame_blackjack_se"},
    {SE::burst_se, "24af_minigame_burst_se"},
    {SE::cutin_se, "24af_minigame_cutin_se"},
    {SE::win_se, "24af_minigame_win_se"},
    {SE::lose_se, "24af_minigame_lose_se"},
    {SE::draw_se, "24af_minigame_draw_se"},
    {SE::coin_win_normal_se, "24af_minigame_coin_win_normal_se"},
    {SE::coin_in_se, "24af_minigame_coin_in_se"},
    {SE::coin_lose_se, "24af_minigame_coin_lose_se"},
    {SE::specialstage_se, "24af_minigame_specialstage_se"},
    {SE::specialstege_start_se, "24af_minigame_specialstege_start_se"},
    {SE::coin_win_special_se, "24af_minigame_coin_win_special_se"},
    {SE::membercard_open_se, "24af_minigame_membercard_open_se"},
};

// at() throws for a sound without an entry in files, so a new SE value needs one before it is
// played.
void PlaySE(SE sound) { AudioManager::Instance()->PlaySe(files.at(sound)); }

Task<> Af2024InGameSE::LoadResource() {
  std::vector<std::string> names{std::string(TableBgm)};
  for (const auto& [sound, file] : files) names.emplace_back(file);
  return Manager::ResourceManager::Instance()->LoadObjectbyListAsync(std::move(names));
}

void Af2024InGameSE::PlayLoop(SE sound) {
  // The source arrives through this callback, so the previous loop goes on until the new one is
  // handed over. StopLoop must come first because it clears loopSource.
  const auto keep = [this](AudioSource& source) {
    StopLoop();
    loopSource = source;
  };
  AudioManager::Instance()->PlayLoopSe(files.at(sound), {*this, keep});
}

void Af2024InGameSE::StopLoop() {
  // A second call finds loopSource empty and stops nothing.
  if (loopSource) AudioManager::Instance()->StopSe(loopSource, false);
  loopSource = {};
}

}  // namespace Af2024::InGame
