// The login bonuses that a character presents with a voiced line: those on the player's birthday, and the voice bonus.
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

// A character with a speech box.
class SpeakingLoginBonus : public LoginBonusScreen {
 public:
  static void Describe(Description& d);

 protected:
  struct Speech {
    Manager::CardId card{};
    Manager::CharacterVoiceTable::Info line;
    std::string voice;     // the name of the voice file, by which the motions are found, too
    bool isVoiced = true;  // false: the character only moves their mouth
  };
  struct Pose {
    Vec2 position;
    float scale = 1;
    Manager::CharaModelScene scene{};
  };

  static Speech BirthdayGreeting();  // the greeting of the character who is Home's partner
  // A pose that puts the faces of all characters at the same place.
  static Pose CloseUp(Manager::CardId card, float modelScale);

  Task<> Enter(Speech speech, Pose pose);  // fades in the screen and starts the speech
  void Hush();                             // stops the voice, and returns to the idle motion
  void Exit();                             // removes the character

 private:
  void ShowText(const Speech& speech);
  Task<> Speak(Speech speech);

  Ref<Object> modelParent, serifBackground;
  Ref<Text> charaName, serif;
  Ref<CharaModelControllerZ8> loginBonusModel;
  Ref<AudioSource> kyara_source;
  Work speaking;
};

// For the player's birthdays before 2024. It doesn't list the rewards.
class BirthdayLoginBonus : public SpeakingLoginBonus {
 public:
  Task<> Play();
  static void Describe(Description& d);

 private:
  Ref<Image> logo;
};

// For the player's birthdays since 2024.
class LoginBonusHeroineBirthday2024 : public SpeakingLoginBonus {
 public:
  Task<> Play(Rewards rewards);
  static void Describe(Description& d);

 private:
  Ref<Object> effectParent;
};

// Shows one page for each entry that the server sends.
class VoiceLoginBonus : public SpeakingLoginBonus {
 public:
  Task<> Play(Json entries);
  static void Describe(Description& d);

 private:
  Task<> PlayPage(struct VoiceLoginBonusInfo info);

  Ref<Image> logoImage;
};

}  // namespace Home
