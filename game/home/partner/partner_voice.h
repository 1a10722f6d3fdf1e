// PartnerVoice: lets Home's partner speak, with a speech bubble and motions. A new line stops the previous one, even if
// that is still loading.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "home/partner/home_partner.h"
#include "home/partner/voice_choice.h"

class AudioSource;
class CanvasGroup;
class Text;

class SpeechBubble : public Component {
 public:
  // Adapts the bubble's size to the text; returns the seconds needed to read it.
  double Show(const std::string& speaker, const std::string& line);
  Ref<CanvasGroup> group;
  static void Describe(Description& d);

 private:
  Ref<Text> CharaName, CharaSerifu;
  float padding = 82, leastHeight = 128.2f;
};

class PartnerVoice : public Component {
 public:
  void Init(HomePartner& speaker);
  Event<> asked;              // raised whenever the partner is about to speak, even if there turns out to be no line
  bool canShowSerifu = true;  // false: lines are heard, but no speech bubble appears

  void Answer(HomePartner::Touch touch);
  void PlayVoice(Manager::VoiceType voice_type);
  void PlayLoginGreeting();                    // plays the voice without text or motions
  void AddVoiceType(Manager::VoiceType type);  // adds a greeting, which the partner says at the next opportunity
  void ForgetPlayed() { played_voice_list.clear(); }
  void HideBubble();
  void Stop();  // also stops the partner's motions

  static void Describe(Description& d);

 private:
  struct Line {
    std::string text, file;
  };
  Home::VoiceSituation Situation() const;
  Manager::VoiceType GetVoiceType();
  Line LookUp(Manager::VoiceType type) const;
  Task<> Say(Line line);
  Task<> Sound(std::string file, bool movesLips);
  Task<> Act(std::string file);
  void StopActing();  // also shows the model again if a motion has made it vanish
  Object* Emit(const Ref<Object>& particles) const;

  Ref<HomePartner> partner;
  Ref<SpeechBubble> lowerBubble, upperBubble;
  Ref<Object> kieru_particel, anniv_magic_particle, magic_par;
  std::vector<Manager::VoiceType> addVoices, played_voice_list, can_play_adult_voice_type;
  Home::TapCounter taps;
  Work speaking, kyara_motion_cor;
  Ref<AudioSource> kyara_source;
  bool layered2d_fade = false;  // a motion has made the model vanish
};
