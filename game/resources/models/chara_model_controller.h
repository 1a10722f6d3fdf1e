// CharaModelControllerZ8: the widget that shows one character model and directs it. CharaModelManager makes them.
// Hiding it stops the model and its camera; showing it starts the idle motion.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"
#include "engine/motion/tween.h"

class Animator;
class AudioSource;
class Camera;
class LayeredModel;
class Material;
class ModelLookTarget;
class ModelParameter;
class RawImage;

// How long the mouth moves and rests in turns, in seconds, for a text that is read without a voice.
std::vector<float> LipSpans(std::string_view message);

class CharaModelControllerZ8 : public Component {
 public:
  // Called by CharaModelManager, which makes the model.
  void Init(Asset<Object> source, Camera& camera, Vec2 start_pos, float y_offset, float size_offset,
            bool unloadResource);

  // ---- its place, in canvas units
  void SetPos(Vec2 pos);
  Tween Move(Vec2 pos, double time);
  Tween SetScale(float scale, double time);  // scale: a multiple of the scene's scale
  float Top() const;                         // the upper edge of the figure in its current pose, with its hat
  Vec3 GetRealPosVector(Vec2 pos) const;     // converts a position from canvas units to model units
  Object& Model() const;  // the model's object, called "NAME(Clone)"; its camera also shows objects below it

  // ---- its picture
  // Fading to 0 hides the widget.
  Tween Fade(float targ, double time, Ease ease = Ease::Default, Callback<> callback = {});
  void ResetAlpha();  // to 0
  RawImage& Picture() const;
  void SetLayer(int order);
  void SetSortingLayer(std::string_view layerName);
  int GetOrderInLayer() const;
  void SetMaterial(Asset<Material> mat);
  void RenderReset();  // hides the widget and shows it again, without restarting the model

  // ---- acting. A missing name falls back to that name with "01", then to the idle motion or normal face
  void PlayAnimation(std::string_view animation_name, double fade_time);
  void PlayExpression(std::string_view expression_name, double fade_time);
  void PlayTere(std::string_view tere);  // blush: "tere_on", "tere_hoppe_on", "tere_mimi_on"; anything else is none
  void ResetMotion();
  void SetEyeOverride() {}  // does nothing: eyes blink by themselves, and close where a motion says so
  void DisableOverride() { setDisableOverride = true; }  // no blinking or swaying until the current motion ends
  Animator* GetAnimator() const { return charaModelAnimator.Get(); }

  // ---- speaking
  void PlayVoice(std::string_view filename, Callback<AudioSource&> source_callback = {},
                 Callback<> voice_end_callback = {});
  void SetLipsAudioSource(AudioSource& voice_source);
  // Moves the lips as if reading the text, and returns its LipSpans.
  std::vector<float> ReadText(std::string_view message);
  void StopReadText();

  // ---- looking at the finger. `center` is the position of the face, from -1 to 1 over the screen. After
  // AddLookFunction, LookFunction turns the looking off and on
  void AddLookFunction(Vec3 center);
  void RemoveLookFunction() { LookFunction(false); }
  void LookFunction(bool isLookOn);
  void SetLookFunctionPlusVec(Vec2 lookPosPlusVec, Vec2 canvasSize);  // looks beside the finger, by these canvas units

  void OnEnable() override;
  void OnLateUpdate() override;
  void OnDisable() override;
  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  struct Blush {
    Ref<ModelParameter> parameter;
    float value = 0;
    Tween tween;
  };
  void BindModel();
  std::string Known(std::string_view name, int layer, std::string_view otherwise) const;
  void SetSpecialMouth(bool isSpecial, std::string_view motion);
  void StepBlinking();
  void BlushTo(Blush& blush, bool isOn);
  Task<> MoveLips(std::vector<float> spans);
  Tween OpenMouth(float opening, double seconds);
  void SilenceLips();
  Task<> EndLook();

  Ref<class FigurePicture> raw_img;
  Asset<Object> source;  // holds the model's clips
  Ref<Camera> charamodel_cam;
  Ref<Object> charamodel_trans;
  Ref<LayeredModel> model;
  Ref<Animator> charaModelAnimator;
  float y_offset = -0.25f, size_offset = 1;
  bool unloadResource = false, isGuestModel = false, renderReset = false;

  bool first_anim_play = false, first_exp_play = false;  // a motion or face has been seen, so the next one cross-fades
  bool setDisableOverride = false;
  double untilBlinking = 0.85;  // seconds
  Blush cheek, ears;
  Work lips, lookEnd;
  Tween mouthTween;
  Ref<ModelLookTarget> lookTarget;
};
