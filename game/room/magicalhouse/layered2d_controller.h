// MagicalHouseLayered2DController: a character's model that speaks with motions and a speech bubble. The greeting, the
// rooms, the phonograph and the voice campaign each contain one (use:MagicalHouseLayered2DController).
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

enum class Layered2DType : int32_t {
  Show,       // fades the model in
  Animation,  // plays the motions of the current voice
  LookOn,     // makes the character look at the player's finger
  LookOff,    // ends LookOn
  Phonograph  // plays the motions of the current voice on the phonograph
};

class MagicalHouseLayered2DController : public Component {
 public:
  static constexpr std::string_view defaultFace = "exp_normal01", idleMotion = "idle_basic";
  // The face that the player has chosen for the character's room.
  static std::string ChosenFace(Manager::CharaId chara);

  // Returns null if the model isn't loaded. The model is drawn in the order of the object tree. isVoiceCp: the model is
  // for the voice campaign, whose screen isn't a part of the magical house.
  CharaModelControllerZ8* InitLayered2D(Manager::CharaId charaId, std::string_view fileName, Object& parent,
                                        bool isVoiceCp);
  void ResetLayered2D();
  Object& Stage() const { return *stage; }         // contains the model, behind the speech bubble
  CanvasGroup& Speech() const { return *speech; }  // contains the speech bubble, for screens that hide their controls

  // ---- motions
  void PlayLayered2D(Layered2DType type, bool isStopAndPlay);  // isStopAndPlay: ends the current motions first
  // isVoiceCp: also ends the motions of a phonograph's line, and returns to the idle motion.
  void StopAnimation(bool isVoiceCp);
  void PlayAnimation(std::string_view animation_name);
  void PlayExpression(std::string_view expression_name);
  void RestWith(std::string_view face);  // ends a line's motions and blush, and shows this face

  // ---- speaking

  // With an empty serifuText, the bubble shows the voice's own text. The callback runs when the voice starts.
  void PlayVoiceAndAnimation(std::string voiceName, std::string serifuText, Callback<AudioSource&> callback,
                             Layered2DType type);
  void PlayVoiceAndAnimationByDroplet(std::string voiceName);  // without the speech bubble
  const Manager::CharacterVoiceTable::Info& GetVoiceInfo(std::string_view voiceName) const;
  void SetKyaraSource(const Ref<AudioSource>& source);  // stops the previous voice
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
