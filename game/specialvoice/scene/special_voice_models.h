// SpecialVoiceLayered2DController: the character models of a special voice. Before and after playing, they stand in
// their usual poses; while it is playing, the commands of a script move them.
#pragma once

#include "engine/component.h"
#include "specialvoice/scene/special_voice_cast.h"
#include "story/script/commands.h"

class AudioSource;
class Slider;

class SpecialVoiceLayered2DController : public Component {
 public:
  using Character = SpecialVoiceLayered2dCharacter;
  std::vector<Character> Characters;             // in the order of the master data
  void Connect(Slider& size, Object& tapAreas);  // lets the slider change the size of the models and their tap areas

  Task<> SetLayered2DShow();  // creates all models anew
  Task<> AllClose();
  Task<> Fade(float alpha, double seconds);
  Task<> PlayWaitCommand(story::Command command);

  Character* Find(const std::string& defaultName);                    // null if there is none
  CharaModelControllerZ8* FindModel(const std::string& defaultName);  // null if there is none
  void StopReadText();                                                // closes the mouths of all models

 private:
  using Commands = story::Layered2DCommandType;
  void Resize();  // applies the slider's value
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

  Ref<Slider> layered2dSlider;  // the models' size, from 0 to 1
  Ref<Object> serifu_tap_button;
  float headroom = 0;  // how far a single character is moved down so that a tall hat is visible
};
