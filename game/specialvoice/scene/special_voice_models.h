// SpecialVoiceLayered2DController: the models of a special voice. Between two plays they stand in their usual pose; a
// script directs them by its commands.
#pragma once

#include "engine/component.h"
#include "specialvoice/scene/special_voice_cast.h"
#include "story/script/commands.h"

class AudioSource;
class Slider;

class SpecialVoiceLayered2DController : public Component {
 public:
  using Character = SpecialVoiceLayered2dCharacter;
  std::vector<Character> Characters;  // in the voice's order
  void Connect(Slider& size, Object& tapAreas);

  Task<> SetLayered2DShow();  // makes all of them anew
  Task<> AllClose();
  Task<> Fade(float alpha, double seconds);
  Task<> PlayWaitCommand(story::Command command);

  Character* Find(const std::string& defaultName);                    // or null
  CharaModelControllerZ8* FindModel(const std::string& defaultName);  // or null
  void StopReadText();                                                // closes all mouths

 private:
  using Commands = story::Layered2DCommandType;
  void Resize();  // by the slider
  void Zoom(float share);
  Vec2 DefaultPlace(size_t index) const;
  void Make(Character& one, Vec2 place, bool isForScript);
  void Remove(Character& one);

  void Play(const Commands::Show& show);
  void Play(const Commands::Move& move);
  void Play(const Commands::Anim& anim);
  void Play(const Commands::Expression& expression);
  void Play(const Commands::Scale& scale);
  void Play(const Commands::Layer& layer);
  Task<> Close(std::string name, double seconds);
  Task<> CloseAll(double seconds);

  Ref<Slider> layered2dSlider;  // its size, from 0 to 1
  Ref<Object> serifu_tap_button;
  float headroom = 0;  // how much lower a single character stands for a tall hat to be seen
};
