// CookingLayered2DController: the character who watches the cooking and then eats the dish.
#pragma once

#include "data/characters/character_info_table.h"
#include "engine/component.h"

class AudioSource;
class CharaModelControllerZ8;
namespace Manager {
enum class CharaModelScene : int32_t;
}

namespace Cooking {

class CookingLayered2DController : public Component {
 public:
  // Animation: the motions for the last voice. BadMood: annoyance after ten seconds or more without a dish. LookOn: the
  // eyes follow the player's finger.
  enum class Layered2DType : int32_t { Show, Animation, BadMood, LookOn, LookOff };

  // Shows the character in the clothes that they wear in their room; `scene` decides their size. Returns false if the
  // server refused the request; a dialog then leads the player away.
  Task<bool> Invite(Manager::CharaId chara, Manager::CharaModelScene scene);
  const Ref<CharaModelControllerZ8>& Guest() const { return layered2d; }  // null if nobody is there
  // Plays the character's expression, motion and blush with these names.
  void Act(std::string_view face, std::string_view motion, std::string_view blush = "");
  Work PlayLayered2D(Layered2DType type);
  void SetLookFunctionPos(Vec2 offset);  // shifts the point at which the character looks
  // Ends when the voice has been loaded. onVoice gets the voice as it begins.
  Task<> PlayVoiceAndAnimation(std::string voiceName, Callback<AudioSource&> onVoice);
  static void Describe(Description& d);

 private:
  Task<> Sulk();

  Ref<Object> stage;
  Ref<CharaModelControllerZ8> layered2d;
  Manager::CharaId saveCharaId{};
  std::string saveVoiceName;
};

}  // namespace Cooking
