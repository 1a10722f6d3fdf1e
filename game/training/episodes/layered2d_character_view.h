// Layered2dCharacterView: the animated models of the training screen: the trained character, the partners, guests, and
// those of an episode. An operation on a model that couldn't be made does nothing.
#pragma once

#include <map>

#include "data/training/run_values.h"
#include "engine/component.h"
#include "engine/motion/tween.h"

class AudioSource;
class CharaModelControllerZ8;

namespace story {
class Command;
class Z8Layered2DStoryController;
}  // namespace story

namespace Ikusei {

class Layered2dCharacterView : public Component {
 public:
  using Model = CharaModelControllerZ8;

  void Initialize(CardId mainCharaCardId, const std::vector<CardId>& partnerCharaCardIds);  // their files are loaded

  // ---- the main character
  void ShowMainCharacter(bool canShow, const MotionInfo& info);  // one who is shown keeps their pose
  void HideMainCharacter(double duration = 0.2);
  bool IsMianCharacterShown() const;
  void SetMainCharaMotion(const MotionInfo& info);
  void MoveCenterMainCharacter() { SlideMain(0); }
  void MoveLeftMainCharacter() { SlideMain(leftPos); }
  void PlayVoiceMainCharacter(std::string_view fileName);
  void ShowCommuResultCutIn(const MotionInfo& motion);
  void HideCommuResultCutIn();
  Task<> AnimateKakusei(MotionInfo info);

  // ---- partners, and guests who are loaded when they come
  void ShowPartnerCharacter(PartnerType type);
  void HidePartnerCharacter(PartnerType type);
  void PlayVoicePartnerCharacter(PartnerType partner, std::string_view fileName);
  void ShowSkillCutIn(PartnerType partner);
  void HideSkillCutIn(PartnerType partner, bool isSkip = false);
  Task<> ShowNonPartyCharacter(CardId cardId);
  Task<> HideNonPartyCharacter(CardId cardId);

  // ---- an episode's
  void PlayCommand(const story::Command& command, float playSpeed);  // 0: the end state at once
  Model* GetEpisodeCharacter(const std::string& name) const;
  Object& GetEpisodeCharacterTransform() const;
  void ShowEpisodeCharacter() { SetEpisodeAlpha(1); }
  void TransparentEpisodeCharacter() { SetEpisodeAlpha(0); }
  void ClearEpisodeCharacter();

  // The speakers' mouths follow the voice once it is handed in, or else the text.
  void PlayVoiceEpisodeCharacter(std::string_view chatText, const std::vector<std::string>& layered2dSystemName,
                                 bool hasVoice);
  void SetAudioSource(AudioSource& source);
  bool IsVoicePlaying() const;
  void StopVoiceEpisodeCharacter();

  static void Describe(Description& d);

 private:
  struct Actor {
    Ref<Model> model;
    float x = 0;
    Tween fade;
  };

  Actor MakeActor(CardId cardId);
  Actor* FindPartner(PartnerType type);
  void HidePartner(PartnerType type, double seconds);
  void SlideMain(float x);
  void SetEpisodeAlpha(float alpha);

  Ref<Object> parent;
  Ref<story::Z8Layered2DStoryController> episodeModels;

  Actor main;
  float leftPos = -170;
  Tween mainCharaSlideTweener;
  std::map<PartnerType, Actor> partnerCharacterDic;
  std::map<CardId, Actor> nonPartyCharacterDic;

  std::vector<Ref<Model>> kuchipaku_layered2ds;  // whose mouths move
  Ref<AudioSource> audioSource;
};

}  // namespace Ikusei
