// The screen on which the player chooses a dealer before the first game.
#pragma once

#include "engine/answer.h"
#include "engine/asset.h"
#include "engine/object.h"
#include "minigames/af2024/table/character_groups.h"

class Image;
class Sprite;
class Text;
class Z8Button;

namespace Af2024 {
class Af2024CharacterView;
}

namespace Af2024::InGame {

class Af2024InGameCharacterSelect : public Component {
 public:
  Task<Manager::CharaId> Open(Manager::CharaId defaultCharaId);

  void CharacterButton(int index);
  void NextGroup() { ShowGroup(int(group) % groupCount + 1); }
  void PreviousGroup() { ShowGroup((int(group) + 1) % groupCount + 1); }
  void Confirm();
  void Leave();  // returns to the screen from which the game was opened

  void OnCreate() override;
  static void Describe(Description& d);

 private:
  void ShowGroup(int shown);
  void RefreshCharaIconWithGroup();
  void Choose(Manager::CharaId id);

  Ref<Af2024CharacterView> characterView;
  std::vector<Asset<Sprite>> charaIconSprites;  // by character
  std::vector<Ref<Z8Button>> characterButtons;
  std::vector<Ref<Image>> icons;
  std::vector<Ref<Object>> marks;  // mark the selected character
  Ref<Text> nameText;

  CharacterGroup group{};
  Manager::CharaId charaId{};
  Signal chosen;
};

}  // namespace Af2024::InGame
