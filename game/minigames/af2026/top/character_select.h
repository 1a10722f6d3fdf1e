// CharacterSelect: the choice of a character. Each page contains the characters with the same skill.
#pragma once

#include "minigames/af2026/scene_manager.h"

class Text;
class Z8Button;

namespace AF2026 {

class CharacterSelect : public Component {
 public:
  void Init(AF2026SceneManager& scene, Manager::CharaId chosen);
  void OnCharacterBtn(int place);  // place: the position on the page
  void OnLeftArrow() { Turn(-1); }
  void OnRightArrow() { Turn(1); }
  void OnCreate() override;
  static void Describe(Description& d);

 private:
  void Turn(int pages);
  void Choose(int characterId);
  void UpdateCharacterTeamDisplay();
  std::vector<int> Team() const;  // the characters on the current page

  Ref<AF2026SceneManager> sceneManager;
  std::vector<Ref<Z8Button>> buttons;
  std::vector<Ref<Image>> icons;
  std::vector<Ref<Object>> marks;  // mark the selected character
  Ref<Image> mainCharacterImage;
  Ref<Text> skillName;
  struct Portraits {
    Asset<Sprite> usual, chosen;
  };
  // By character. Keeps the pictures when the game unloads its files, as it may do when headphones are removed.
  std::map<int, Portraits> portraits;
  int currentTeamIndex = 0;
};

}  // namespace AF2026
