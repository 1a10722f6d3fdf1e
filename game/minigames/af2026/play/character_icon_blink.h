// CharacterIconBlink: the character's face beside the skill gauge. It blinks, or shows the expression of the line that
// is being spoken.
#pragma once

#include "core/geometry.h"
#include "minigames/af2026/af2026_util.h"

class Image;

namespace AF2026 {

class CharacterIconBlink : public Component {
 public:
  void Init(Manager::CharaId id);
  void StartBlinkLoop();
  void StopBlinkLoop();
  void SetIconSprite(AF2026Util::FaceType face);
  Asset<Sprite> GetIconSprite(AF2026Util::FaceType face) const;  // returns the normal face if this one doesn't exist
  void OnDisable() override { StopBlinkLoop(); }
  static void Describe(Description& d);

 private:
  Task<> Blink();
  Task<> CloseEyes();

  Ref<Image> characterIconImage;
  // Keeps the pictures when the game unloads its files, as it may do when headphones are removed.
  std::map<AF2026Util::FaceType, Asset<Sprite>> faces;
  Work blinking;
  Vec2 blinkIntervalSecondsRange{2.5f, 6.5f}, blinkCloseSecondsRange{0.06f, 0.12f};
  Vec2 blinkDoubleCloseSecondsRange{0.04f, 0.08f};
  float blinkDoubleChance = 0.15f;
};

}  // namespace AF2026
