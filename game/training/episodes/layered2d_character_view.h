// Layered2dCharacterView: the animated character models of the training screen: the trained character, the partners,
// guests, and the characters of an episode. Functions ignore a model that couldn't be created.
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

  // The files of these cards' models must be loaded already.
  void Initialize(CardId mainCharaCardId, const std::vector<CardId>& partnerCharaCardIds);

  // ---- the main character
  // Does nothing if canShow is false, or the character is shown already.
  void ShowMainCharacter(bool canShow, const MotionInfo& info);
  void HideMainCharacter(double duration = 0.2);
  bool IsMianCharacterShown() const;
  void SetMainCharaMotion(const MotionInfo& info);
  void MoveCenterMainCharacter() { SlideMain(0); }
  void MoveLeftMainCharacter() { SlideMain(leftPos); }
  void PlayVoiceMainCharacter(std::string_view fileName);
  void ShowCommuResultCutIn(const MotionInfo& motion);
  void HideCommuResultCutIn();
  Task<> AnimateKakusei(MotionInfo info);

  // ---- partners, and guests whose models are loaded when they appear
  void ShowPartnerCharacter(PartnerType type);
  void HidePartnerCharacter(PartnerType type);
  void PlayVoicePartnerCharacter(PartnerType partner, std::string_view fileName);
  void ShowSkillCutIn(PartnerType partner);
  void HideSkillCutIn(PartnerType partner, bool isSkip = false);
  Task<> ShowNonPartyCharacter(CardId cardId);
  Task<> HideNonPartyCharacter(CardId cardId);

  // ---- the characters of an episode
  void PlayCommand(const story::Command& command, float playSpeed);  // playSpeed 0: shows the final state at once
  Model* GetEpisodeCharacter(const std::string& name) const;
  Object& GetEpisodeCharacterTransform() const;
  void ShowEpisodeCharacter() { SetEpisodeAlpha(1); }
  void TransparentEpisodeCharacter() { SetEpisodeAlpha(0); }
  void ClearEpisodeCharacter();

  // Moves the lips of the speakers, who are named as in the script: with the voice, once SetAudioSource has passed it,
  // or if there is none, with the text.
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

  std::vector<Ref<Model>> kuchipaku_layered2ds;  // the models whose lips move
  Ref<AudioSource> audioSource;
};

}  // namespace Ikusei
