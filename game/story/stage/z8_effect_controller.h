// Z8EffectController: the particle effects, shakes and jumps in a story. Its owner tells it where the characters are.
#pragma once

#include "story/stage/shown.h"
#include "story/stage/story_single_controller.h"

class CharaModelControllerZ8;

namespace story {

class StoryImage;

class Z8EffectController : public StorySingleController {
 public:
  // Each of these may stay empty; nothing is then found.
  std::function<CharaModelControllerZ8*(const std::string& name)> GetCharaModelController;
  std::function<StoryImage*(const std::string& name)> GetStoryImage, GetKyara;
  std::function<void(const std::string& name)> HighlightChara;
  Ref<Object> modelLayer, imageLayer, charaLayer;  // the objects that move when the whole scene shakes

  void Init() override { dict.Forget(); }
  Task<> PlayWaitCommand(Command command) override;  // ends at once, except for a shake of the whole scene
  void PlayCommandOnSkip(const Command& command);    // plays only effects that would still be visible

  bool IsDisplayed(const std::string& systemName) const { return dict.Find(systemName); }
  void StopEffectImmediate(const std::string& systemName);
  void DeleteAllParticle() { dict.Clear(); }
  void JumpKyara(const std::string& system_name);

  static bool IsLoopEffect(const std::string& filename);
  static void StopCharaEffect(Object& chara);  // destroys the symbols at the character's head

 private:
  using Commands = EffectCommandType;
  void Play(const Commands::ScreenEffect&) {}
  void Play(const Commands::Show& show);
  void Play(const Commands::Stop& stop);
  void Play(const Commands::CharaShake& shake);
  void Play(const Commands::CharaJump& jump) { JumpKyara(jump.charaSystemName); }
  void Play(const Commands::Vibration&);
  void Play(const Z8EffectCommandType::ForceChangeLayer& change);

  struct Holder {  // the object that an effect is attached to
    Object* parent = SceneRoot();
    int order = 0;
    bool isModel = false;
  };
  std::optional<Holder> FindHolder(const Commands::Show& show);
  Object* FindPicture(const std::string& name);
  Task<> ShakeScene(Commands::Shake shake);
  Task<> Shake_X_V2(Ref<Object> trans, float ShakeRange, float TotalShakeTime, float ShakePeriod);
  Task<> OnAirJump(Ref<Object> transf);

  // Remembers the original positions of objects, to restore them when the last of several overlapping shakes or jumps
  // has ended.
  class RestingPlaces {
   public:
    Vec3 Hold(InstanceId target, Vec3 now);
    void Release(InstanceId target);

   private:
    std::map<InstanceId, std::pair<Vec3, int>> held;
  };

  Shown<Object> dict;
  std::map<std::string, Ref<Object>> runningOut;  // stopped, but their last particles may still be seen
  RestingPlaces positions, pivots;
};

}  // namespace story
