// The developers' windows of the card game of 2024.
#pragma once

#include "engine/component.h"
#include "minigames/af2024/debug/debug_data.h"

namespace Af2024 {
class Af2024CharacterView;
}

namespace Af2024::InGame {

class Af2024InGame;

// Shows the table's state, both players' cards and the log.
class Af2024InGameDebug : public Component {
 public:
  void OnCreate() override;

 private:
  void Draw() const;

  Ref<Af2024InGame> table;
  Af2024InGameDebugData settings;
};

// On the top screen: sets how the next games are played, and which character is shown. Opens with a button.
class Af2024InGameStartDebug : public Component {
 public:
  void Init(Af2024CharacterView& view);
  void Open() { isOpen = true; }
  static void Describe(Description& d);

 private:
  void Draw();

  Ref<Af2024CharacterView> characterView;
  Af2024InGameDebugData settings;
  std::array<char, 64> cards{};
  int shownCharacter = 0;
  bool isOpen = false;
};

}  // namespace Af2024::InGame
