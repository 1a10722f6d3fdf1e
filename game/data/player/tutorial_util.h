// TutorialUtil: how far the player has come in the forced tutorial, and which features' own tutorials are done.
#pragma once

#include "data/player/tutorial_draw.h"
#include "util/storage/of_account.h"

class Json;

namespace TutorialUtil {

// ---- the forced tutorial: what a new player does first. Each screen that ends a step sets the next one.
enum ForceStep : int32_t {
  flag_story1,  // the prologue
  flag_download,
  flag_story2,
  flag_story3,
  flag_gacha,
  flag_gacha_result,
  flag_movie,
  flag_home1,
  flag_ikusei_spot,  // the player chooses where to train, and with whom
  flag_ikusei,
  flag_home2,
  tutorial_end_value,
};
constexpr std::string_view ikusei_prologue = "ikusei_prologue";  // the name of a story's script

int TutorialValue();  // the current ForceStep
void SetForceTutorialValue(int value);
bool TutorialEnd();
// Whether the opening film is skipped at the start of the program, because it is a later step of the tutorial.
bool SkipMovie();
bool GetStoryIsVoice();   // whether the player wants to hear voices in the tutorial's stories
void CheckOldForceKey();  // converts the step that earlier versions stored

constexpr int ServerTutorialBefore = 0, ServerTutorialAfterGacha = 30, ServerTutorialAfterIkusei = 60,
              ServerTutorialEnd = 100;
inline Util::OfAccount<int> ServerForceTutorialStatus;  // one of the values above, as the server last reported
void CheckLocalForceStatus(const Json& data);           // moves the step forward if the reply has a later one

// Leads to the scene of the current step; after the last step, home. Defined in boot/, since steps lead to many
// features.
void LoadNextTutorial();

// ---- the features' tutorials
enum class KobetsuType : int32_t {
  PreMission = 11,
  Mission,
  MissionOsaraiWindow,
  Story = 21,
  PartySelectorCard = 31,
  CardSeichou = 33,
  CardWakare,
  MiniParty = 41,
  PartySelectorMini,
  MiniKyouka,
  MiniWakare,
  Present = 51,
  Friend = 61,
  CookingFryingPan = 71,
  CookingPan,
  CookingOven,
  CookingAll,
  SageBook = 81,
  phonograph,
  PreCardSeichou = 91,
  IkuseiSpot,
  Ikusei,
};

bool NeedKobetsuTutorial(KobetsuType type);  // whether the feature shows its tutorial now
void EndKobetsuTutorial(KobetsuType type);
// Makes the tutorial appear again; returns false if it hasn't been done yet.
bool DeleteKobetsuTutorial(KobetsuType type);
void EndOldKobetsuTutorial();                     // marks the tutorials of missions as done
KobetsuType ConvertCooktoolServerFlag(int tool);  // 0 for a tool without a tutorial
void CheckOldKobetsuKey();                        // converts what earlier versions stored
void ProcessIkuseiOsaraiWindow();                 // notes that a summary of training follows when its tutorial is over

// True while a tutorial leads the player from screen to screen: to the growth of a card; then to the choice of a
// training spot; and while it explains the choice of the scenario card.
inline Util::OfAccount<bool> DoingCardSeichouKobetsuTutorial, ClickKobetsuTutorialIkuseiButton,
    DoingKobetsuTutorialIkuseiTutorialOnSelectCard;
constexpr int Ikusei_Kobetsu_Need_TP = 20;  // the stamina that the training tutorial takes

// ---- the player's progress with training, missions and the training ground, as the server reports it
enum ServerTutorialIkusei : int32_t { BeforeGrow = 30, BeforeIkusei = 60, EndIkusei = 100 };
enum ServerTutorialMission : int32_t { AfterMission = 60, EndMission = 100 };
enum ServerTutorialForging : int32_t { BeforePractice = 10, AfterPractice = 50, BeforeTrial = 70, EndForging = 100 };
inline Util::OfAccount<int> ServerIkuseiTutorialStatus, ServerMissionTutorialStatus, ServerForgingTutorialStatus;

void SetServerKobetsuTutorialStatus(const Json& data);
bool IsLessForgingTutorialState(ServerTutorialForging state);  // whether the player hasn't come this far yet
// The names of these three say the opposite of what they return.
bool IsEndPracticeTutorial();    // true until the player has fought the first practice battle
bool IsEndChallengeTutorial();   // true until the guide has explained the trials
bool IsEndForgingTutorial();     // true until the player has fought the first trial
bool IsEndOldMissionTutorial();  // whether the former tutorial of missions is done
bool IsEndMissionBattle();
bool IsEndCardGrowTutorial();  // true until the player has grown a card: the name says the opposite, too
bool KnowsTraining();          // whether the player has played the training tutorial
bool KnowsNoMissions();        // whether the player hasn't played any mission yet
bool CanMission();
bool CanMahousha();  // whether the magical house is open
bool CanCook();

// ---- the server stores which tutorials are done, so that other devices know it
bool HasUnsentKobetsuFlag();
std::vector<KobetsuType> GetSendIndividualTutorialFlag();  // all that are done, for the request that stores them
void UpdateUnsentKobetsuFlag();                            // call it when the server has received them
// Takes the progress from the reply that moves an account to this device.
void SaveTransferExecApiData(const Json& data);
void SaveKobetuFlagTransfer(const std::vector<KobetsuType>& done);

}  // namespace TutorialUtil
