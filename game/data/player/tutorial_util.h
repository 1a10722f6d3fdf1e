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
  flag_ikusei_spot,  // chooses where to train, and with whom
  flag_ikusei,
  flag_home2,
  tutorial_end_value,
};
constexpr std::string_view ikusei_prologue = "ikusei_prologue";  // a story

int TutorialValue();
void SetForceTutorialValue(int value);
bool TutorialEnd();
bool SkipMovie();         // at the start of the program: the film is one of the steps to come
void LoadNextTutorial();  // leads to what the step asks for; after the last one, home
bool GetStoryIsVoice();   // the player wants to hear the tutorial's stories
void CheckOldForceKey();  // takes over the steps of earlier versions

constexpr int ServerTutorialBefore = 0, ServerTutorialAfterGacha = 30, ServerTutorialAfterIkusei = 60,
              ServerTutorialEnd = 100;
inline Util::OfAccount<int> ServerForceTutorialStatus;  // one of these, as the server said last
void CheckLocalForceStatus(const Json& data);           // a reply may know of later steps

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

bool NeedKobetsuTutorial(KobetsuType type);  // the feature shall show its tutorial now
void EndKobetsuTutorial(KobetsuType type);
bool DeleteKobetsuTutorial(KobetsuType type);  // it shall be shown again; false: it still was to come
void EndOldKobetsuTutorial();
KobetsuType ConvertCooktoolServerFlag(int tool);  // 0 for a tool without a tutorial
void CheckOldKobetsuKey();                        // takes over what earlier versions stored
void ProcessIkuseiOsaraiWindow();                 // training is to be explained once more, when its tutorial is over

// While such a tutorial leads the player from screen to screen.
inline Util::OfAccount<bool> DoingCardSeichouKobetsuTutorial, ClickKobetsuTutorialIkuseiButton,
    DoingKobetsuTutorialIkuseiTutorialOnSelectCard;
constexpr int Ikusei_Kobetsu_Need_TP = 20;  // the stamina that the training tutorial takes

// ---- how far the server says that the player is with training, missions and the training ground
enum ServerTutorialIkusei : int32_t { BeforeGrow = 30, BeforeIkusei = 60, EndIkusei = 100 };
enum ServerTutorialMission : int32_t { AfterMission = 60, EndMission = 100 };
enum ServerTutorialForging : int32_t { BeforePractice = 10, AfterPractice = 50, BeforeTrial = 70, EndForging = 100 };
inline Util::OfAccount<int> ServerIkuseiTutorialStatus, ServerMissionTutorialStatus, ServerForgingTutorialStatus;

void SetServerKobetsuTutorialStatus(const Json& data);
bool IsLessForgingTutorialState(ServerTutorialForging state);
bool IsEndPracticeTutorial();   // true until the practice has been played. These three are named the wrong way round
bool IsEndChallengeTutorial();  // the same for the challenge
bool IsEndForgingTutorial();    // and for the trial
bool IsEndOldMissionTutorial();
bool IsEndMissionBattle();
bool IsEndCardGrowTutorial();
bool KnowsTraining();    // has played its tutorial
bool KnowsNoMissions();  // the first one is still to come
bool CanMission();
bool CanMahousha();  // the magical house is open
bool CanCook();

// ---- the server knows which tutorials are done, and other devices learn it from there
bool HasUnsentKobetsuFlag();
std::vector<KobetsuType> GetSendIndividualTutorialFlag();
void UpdateUnsentKobetsuFlag();                  // the server has received them
void SaveTransferExecApiData(const Json& data);  // the reply that moves an account to this device
void SaveKobetuFlagTransfer(const std::vector<KobetsuType>& done);

}  // namespace TutorialUtil
