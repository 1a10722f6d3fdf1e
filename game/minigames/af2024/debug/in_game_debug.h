// Developers' windows of the card game of 2024. They exist while the title's debug menu is unfolded.
#pragma once

#include "engine/component.h"
#include "minigames/af2024/debug/debug_data.h"

namespace Af2024 {
class Af2024CharacterView;
}

namespace Af2024::InGame {

class Af2024InGame;

// On the table: its state, both hands and the log.
class Af2024InGameDebug : public Component {
 public:
  void OnCreate() override;

 private:
  void Draw() const;

  Ref<Af2024InGame> table;
  Af2024InGameDebugData settings;
};

// On the top: what the next hands are played with, and whose figure is shown.
class Af2024InGameStartDebug : public Component {
 public:
  void Init(Af2024CharacterView& view);

 private:
  void Draw();

  Ref<Af2024CharacterView> characterView;
  Af2024InGameDebugData settings;
  std::array<char, 64> cards{};
  int shownCharacter = 0;
};

}  // namespace Af2024::InGame
