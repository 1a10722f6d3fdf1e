// TutorialUtil: how far the player has come in the forced tutorial, and which features' own tutorials are done.
#pragma once

class Json;

namespace TutorialUtil {

// ---- the forced tutorial, step by step
int TutorialValue();
bool TutorialEnd();
void SetForceTutorialValue(int value);
void CheckLocalForceStatus(const Json& data);  // a reply may know of later steps
void CheckOldForceKey();                       // turns the steps of earlier versions into ours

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
void EndOldKobetsuTutorial();
void CheckOldKobetsuKey();  // takes over what earlier versions stored
bool CanMahousha();  // the magical house is open
void ProcessIkuseiOsaraiWindow();
void ClearTutorialData();

// How far the player is with missions, training and forging, from 0 to 100, as the server knows it.
inline int ServerIkuseiTutorialStatus = 0, ServerMissionTutorialStatus = 0, ServerForgingTutorialStatus = 0;
void SetServerKobetsuTutorialStatus(const Json& data);
void SaveTransferExecApiData(const Json& data);  // the reply that moves an account to this device

// ---- telling the server
bool HasUnsentKobetsuFlag();
std::vector<KobetsuType> GetSendIndividualTutorialFlag();
void UpdateUnsentKobetsuFlag();  // it has been told

}  // namespace TutorialUtil
