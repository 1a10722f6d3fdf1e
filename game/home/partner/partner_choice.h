// Who stands on the main screen, as the store has it, and the names of all that shows them.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

namespace Manager {
class DataManager;
enum class HomeCardStatus : int32_t;
}  // namespace Manager

namespace Home {

// A card's picture or a special illustration: a still, perhaps with a movie or an effect.
struct Illustration {
  std::string still, movie, effect;  // the last two may be empty
  float scale = 1;
  Vec2 position;
  bool isEffectFitted = false;  // the effect is centred, and scaled with the picture's height
};

Illustration CardIllustration(const Manager::DataManager& store, Manager::CardId id);
Illustration SpecialIllustration(const Manager::DataManager& store, Manager::SpecialIllustId id);  // for this hour
Manager::SpecialIllustId DisplayedSpecialIllust(const Manager::DataManager& store);  // the chosen, else the first owned

struct Partner {
  Manager::HomeCardStatus status{};
  int rowId = -1;
  Manager::CardId card{};
  Manager::CharaId chara{};  // none: the player has no card
  std::string model;
  std::optional<Illustration> illustration;  // in place of the model
  bool isAdult = false;                      // speaks with the adult's voice
  bool hasUpperBubble = false;
};

Partner CurrentPartner(const Manager::DataManager& store);  // the model, if there is no special illustration to show

}  // namespace Home
