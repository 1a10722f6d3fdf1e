// Determines from the store who stands on Home's main screen, and which files show them.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

namespace Manager {
class DataManager;
enum class HomeCardStatus : int32_t;
}  // namespace Manager

namespace Home {

// A picture, maybe with a film or an effect. It belongs to a card or is a special illustration.
struct Illustration {
  std::string still, movie, effect;  // film and effect: empty if there is none
  float scale = 1;
  Vec2 position;
  bool isEffectFitted = false;  // centres the effect and scales it with the picture's height
};

Illustration CardIllustration(const Manager::DataManager& store, Manager::CardId id);
// The version for the current time of day.
Illustration SpecialIllustration(const Manager::DataManager& store, Manager::SpecialIllustId id);
// The one that the player has chosen, or else the first one that they own.
Manager::SpecialIllustId DisplayedSpecialIllust(const Manager::DataManager& store);

struct Partner {
  Manager::HomeCardStatus status{};
  int rowId = -1;  // the card's row in the player's cards
  Manager::CardId card{};
  Manager::CharaId chara{};  // 0 if the player has no card
  std::string model;
  std::optional<Illustration> illustration;  // shown instead of the model
  bool isAdult = false;                      // the character speaks with the voice of their adult form
  bool hasUpperBubble = false;               // the speech bubble appears above the character
};

// Falls back to the model if the chosen special illustration isn't available.
Partner CurrentPartner(const Manager::DataManager& store);

}  // namespace Home
