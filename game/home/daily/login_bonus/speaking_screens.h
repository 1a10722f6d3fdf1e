// The bonuses that a character brings, with a voiced line: birthdays, and the voice bonus.
#pragma once

#include "core/geometry.h"
#include "core/json.h"
#include "data/voices/voice_tables.h"
#include "home/daily/login_bonus/login_bonus_screen.h"

class AudioSource;
class CharaModelControllerZ8;
class Text;

namespace Manager {
enum class CharaModelScene : int32_t;
}

namespace Home {

// A card's character with a speech box.
class SpeakingLoginBonus : public LoginBonusScreen {
 public:
  static void Describe(Description& d);

 protected:
  struct Speech {
    Manager::CardId card{};
    Manager::CharacterVoiceTable::Info line;
    std::string voice;
    bool isVoiced = true;  // else the character only moves its mouth
  };
  struct Pose {
    Vec2 position;
    float scale = 1;
    Manager::CharaModelScene scene{};
  };

  static Speech BirthdayGreeting();  // by the card that stands on Home
  static Pose CloseUp(Manager::CardId card, float modelScale);

  Task<> Enter(Speech speech, Pose pose);  // fades the screen in, and the character begins to speak
  void Hush();
  void Exit();

 private:
  void ShowText(const Speech& speech);
  Task<> Speak(Speech speech);

  Ref<Object> modelParent, serifBackground;
  Ref<Text> charaName, serif;
  Ref<CharaModelControllerZ8> loginBonusModel;
  Ref<AudioSource> kyara_source;
  Work speaking;
};

// For birthdays before 2024. It lists no rewards.
class BirthdayLoginBonus : public SpeakingLoginBonus {
 public:
  Task<> Play();
  static void Describe(Description& d);

 private:
  Ref<Image> logo;
};

class LoginBonusHeroineBirthday2024 : public SpeakingLoginBonus {
 public:
  Task<> Play(Rewards rewards);
  static void Describe(Description& d);

 private:
  Ref<Object> effectParent;
};

// A page for each entry of the server's list.
class VoiceLoginBonus : public SpeakingLoginBonus {
 public:
  Task<> Play(Json entries);
  static void Describe(Description& d);

 private:
  Task<> PlayPage(struct VoiceLoginBonusInfo info);

  Ref<Image> logoImage;
};

}  // namespace Home
