// MagicalHouseLayered2DController: one character's model that speaks, acts its lines out and shows them in a bubble.
// The greeting, the rooms, the phonograph and the voice campaign each hold one (use:MagicalHouseLayered2DController).
//
//   co_await ResourceManager::Instance()->GetObjectAsync(modelName);
//   model->InitLayered2D(chara, modelName, model->Stage(), false);
//   model->PlayLayered2D(Layered2DType::Show, false);
//   model->PlayVoiceAndAnimation("voice_2_62_1", "", {}, Layered2DType::Animation);
#pragma once

#include "data/voices/voice_tables.h"

class AudioSource;
class CanvasGroup;
class CharaModelControllerZ8;
class MagicalHouseGameScreen;

enum class Layered2DType : int32_t { Show, Animation, LookOn, LookOff, Phonograph };

class MagicalHouseLayered2DController : public Component {
 public:
  static constexpr std::string_view defaultFace = "exp_normal01", idleMotion = "idle_basic";
  static std::string ChosenFace(Manager::CharaId chara);  // in their room

  // Null if the model isn't loaded. It is drawn in tree order.
  CharaModelControllerZ8* InitLayered2D(Manager::CharaId charaId, std::string_view fileName, Object& parent,
                                        bool isVoiceCp);
  void ResetLayered2D();
  Object& Stage() const { return *stage; }         // behind the bubble
  CanvasGroup& Speech() const { return *speech; }  // around the bubble, for screens that hide their controls

  // ---- acting
  void PlayLayered2D(Layered2DType type, bool isStopAndPlay);
  void StopAnimation(bool isVoiceCp);  // isVoiceCp: also a phonograph's line, and it returns to idle
  void PlayAnimation(std::string_view animation_name);
  void PlayExpression(std::string_view expression_name);
  void RestWith(std::string_view face);  // ends a line's acting, and its blush

  // ---- speaking. An empty text stands for the voice's own line. The callback comes when the voice starts
  void PlayVoiceAndAnimation(std::string voiceName, std::string serifuText, Callback<AudioSource&> callback,
                             Layered2DType type);
  void PlayVoiceAndAnimationByDroplet(std::string voiceName);  // without the bubble
  const Manager::CharacterVoiceTable::Info& GetVoiceInfo(std::string_view voiceName) const;
  void SetKyaraSource(const Ref<AudioSource>& source);  // silences the former one
  void ShowSerifText(std::string_view seriftText, Layered2DType type);
  void StopSerifuSeq();
  void SetCanShowSerifu(bool canShow) { canShowSerifu = canShow; }

  void OnDisable() override { StopAnimation(false); }
  static void Describe(Description& d);

 private:
  void LoadVoice(std::string voiceName, std::function<void()> then);
  void PlayVoiceAndLayered2D(Callback<AudioSource&> callback, Layered2DType type);
  Task<> PlayCues(std::string voiceName);
  void PlayPhonographMotion();
  void ReturnToIdle();

  Ref<Object> stage, serifu_rect, kieru_particel, anniv_magic_particle, magic_par;
  Ref<CanvasGroup> speech, serifu_canvas_group;
  Ref<Text> chara_name, chara_serifu;
  Ref<CharaModelControllerZ8> layered2D;
  Ref<MagicalHouseGameScreen> parentScreen;
  Ref<AudioSource> chara_audio_source;
  Manager::CharaId saveCharaId{};
  std::string saveVoiceName;
  LatestRequest voiceRequest;
  Work layered2DCo, kyara_motion_cor;
  Sequence serifu_seq;
  bool layered2d_fade = false, canShowSerifu = true;
};
