// PartnerVoice: lets the partner speak, with a bubble and the line's motions. A new line replaces the last, also one
// that is still being loaded.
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
  double Show(const std::string& speaker, const std::string& line);  // grows with the text; the seconds to read it
  Ref<CanvasGroup> group;
  static void Describe(Description& d);

 private:
  Ref<Text> CharaName, CharaSerifu;
  float padding = 82, leastHeight = 128.2f;
};

class PartnerVoice : public Component {
 public:
  void Init(HomePartner& speaker);
  Event<> asked;  // for a line, before it is looked up
  bool canShowSerifu = true;

  void Answer(HomePartner::Touch touch);
  void PlayVoice(Manager::VoiceType voice_type);
  void PlayLoginGreeting();                    // the voice alone
  void AddVoiceType(Manager::VoiceType type);  // a greeting that is said at the next chance
  void ForgetPlayed() { played_voice_list.clear(); }
  void HideBubble();
  void Stop();  // also what the partner acts out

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
  void StopActing();  // also brings a model back that has vanished
  Object* Emit(const Ref<Object>& particles) const;

  Ref<HomePartner> partner;
  Ref<SpeechBubble> lowerBubble, upperBubble;
  Ref<Object> kieru_particel, anniv_magic_particle, magic_par;
  std::vector<Manager::VoiceType> addVoices, played_voice_list, can_play_adult_voice_type;
  Home::TapCounter taps;
  Work speaking, kyara_motion_cor;
  Ref<AudioSource> kyara_source;
  bool layered2d_fade = false;  // a cue has made the model vanish
};
