/*
 * Records which features' tutorials are done and decides from this, and from the server's
 * statuses, what the player may see or open. Two lists in the settings carry the state:
 * KOBETSU_TUTORIAL has the finished types, KOBETSU_TUTORIAL_SENT those that the server knows of.
 * Settings of earlier versions, status replies and account transfers are all turned into types and
 * merged through Add. The three server statuses are shared with the progress checks and have to be
 * taken from a reply before these are asked.
 */
#include "data/player/tutorial_util.h"

#include "core/contains.h"
#include "core/json.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/master/divided.h"
#include "util/debug.h"
#include "util/features.h"
#include "util/storage/settings.h"

using Manager::Store;
using namespace Util::PPKeys;

namespace TutorialUtil {

// ---- the features' tutorials. The settings hold those that are done and those that the server knows of.

using Types = std::vector<KobetsuType>;

static Types Load(std::string_view key) {
  Types types;
  for (const int type : Manager::DivideCSVDataSafe(Util::LoadString(key))) types.push_back(KobetsuType(type));
  return types;
}

// Writes the numbers joined by #, such as 11#12 for PreMission and Mission, which Load splits
// again.
static void Save(std::string_view key, const Types& types) {
  std::string text;
  for (const KobetsuType type : types) text += fmt::format("{}{}", text.empty() ? "" : "#", int(type));
  Util::SaveString(key, text);
  Util::Save();
}

// Merges without duplicates, even those within more, because types grows during the loop. Nothing
// is written if all were known, so repeated calls are cheap.
static void Add(std::string_view key, const Types& more) {
  Types types = Load(key);
  const size_t before = types.size();
  for (const KobetsuType type : more)
    if (!Contains(types, type)) types.push_back(type);
  if (types.size() > before) Save(key, types);
}

bool NeedKobetsuTutorial(KobetsuType type) {
  // No feature shows its tutorial during the forced one, so a false result doesn't prove that the
  // tutorial is done; KnowsTraining therefore checks TutorialEnd too.
  if (!TutorialEnd()) return false;
  if (type == KobetsuType::PreMission || type == KobetsuType::Mission)
    return ServerForgingTutorialStatus <= 49 && ServerMissionTutorialStatus < 60;
  return !Contains(Load(KOBETSU_TUTORIAL), type);
}

void EndKobetsuTutorial(KobetsuType type) { Add(KOBETSU_TUTORIAL, {type}); }

bool DeleteKobetsuTutorial(KobetsuType type) {
  // Only the list of finished types shrinks; KOBETSU_TUTORIAL_SENT keeps the type.
  Types types = Load(KOBETSU_TUTORIAL);
  if (std::erase(types, type) == 0) return false;
  Save(KOBETSU_TUTORIAL, types);
  return true;
}

void EndOldKobetsuTutorial() {
  Add(KOBETSU_TUTORIAL, {KobetsuType::PreMission, KobetsuType::Mission, KobetsuType::MissionOsaraiWindow});
}

void ProcessIkuseiOsaraiWindow() {
  constexpr std::string_view key = NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED;
  // Sets the mark once, and only for players who haven't finished the training tutorial; a value
  // other than 0 is left alone.
  if (KnowsTraining() || Util::LoadInt(key, 0) != 0) return;
  Util::SaveInt(key, 1);
  Util::Save();
}

static void EndGuidance() {
  DoingCardSeichouKobetsuTutorial = ClickKobetsuTutorialIkuseiButton = DoingKobetsuTutorialIkuseiTutorialOnSelectCard =
      false;
}

// ---- what earlier versions stored

static Types FormerTypes(std::string_view flags) {  // flags such as "1#0#1": the first and the third tutorial are done
  using enum KobetsuType;
  // The position in this table is the meaning of a stored flag, so the order must stay as it is,
  // whatever the enum's numbers are. In 1#0#1 the flags stand for PreMission and
  // PartySelectorCard.
  constexpr KobetsuType types[] = {PreMission,  Mission,    PartySelectorCard, PartySelectorMini,
                                   CardSeichou, CardWakare, MiniParty,         MiniKyouka,
                                   MiniWakare,  Story,      Present,           Friend};
  const std::vector<int> done = Manager::DivideCSVDataSafe(flags);
  Types found;
  for (size_t i = 0; i < std::min(done.size(), std::size(types)); ++i)
    if (done[i] == 1) found.push_back(types[i]);
  return found;
}

KobetsuType ConvertCooktoolServerFlag(int tool) {
  using enum KobetsuType;
  constexpr KobetsuType types[] = {CookingAll, CookingFryingPan, CookingPan, CookingOven};
  // A negative tool becomes a huge size_t and, like one above 3, gives the value 0, which is no
  // enumerator.
  return size_t(tool) < std::size(types) ? types[tool] : KobetsuType();
}

static Types CookingTypes(std::string_view tools) {  // tools such as "0#3": the numbers of those whose help was seen
  Types found;
  // 0#3 yields CookingAll and CookingOven. A piece that isn't a number counts as -1 and is
  // skipped.
  for (const std::string_view tool : Strings::Split(tools, "#"))
    if (const KobetsuType type = ConvertCooktoolServerFlag(Strings::ToInt(tool).value_or(-1)); type != KobetsuType())
      found.push_back(type);
  return found;
}

// The tutorials that a training status of the server implies.
static Types TrainingTypes(int status) {
  // The levels build on each other: status 60 gives PreCardSeichou and CardSeichou, status 100
  // adds IkuseiSpot and Ikusei.
  Types types;
  if (status >= BeforeGrow) types.push_back(KobetsuType::PreCardSeichou);
  if (status >= BeforeIkusei) types.push_back(KobetsuType::CardSeichou);
  if (status >= EndIkusei) types.insert(types.end(), {KobetsuType::IkuseiSpot, KobetsuType::Ikusei});
  return types;
}

void CheckOldKobetsuKey() {
  EndGuidance();
  const std::string former = Util::LoadString(KOBETSU_TUTORIAL_OLD),
                    cooking = Util::LoadString(COOKING_COOKWARE_TUTORIAL);
  // The old settings are merged before they are deleted, so that an interruption in between loses
  // no progress; merging them again would add nothing.
  Add(KOBETSU_TUTORIAL, FormerTypes(former));
  Add(KOBETSU_TUTORIAL, CookingTypes(cooking));
  if (!former.empty()) Add(KOBETSU_TUTORIAL, TrainingTypes(ServerIkuseiTutorialStatus));
  Util::Delete(KOBETSU_TUTORIAL_OLD);
  Util::Delete(COOKING_COOKWARE_TUTORIAL);
  Util::Save();
  // Has to come last, because it asks KnowsTraining, which reads the list converted above.
  ProcessIkuseiOsaraiWindow();
}

// ---- the server

static void TakeStatuses(const Json& data) {
  // A key that the reply lacks leaves its status unchanged.
  ServerIkuseiTutorialStatus = data.Int("ikusei_tutorial_status", ServerIkuseiTutorialStatus);
  ServerMissionTutorialStatus = data.Int("mission_tutorial_status", ServerMissionTutorialStatus);
  ServerForgingTutorialStatus = data.Int("forging_tutorial_status", ServerForgingTutorialStatus);
}

void SetServerKobetsuTutorialStatus(const Json& data) {
  TakeStatuses(data);
  if (!data.Has("ikusei_tutorial_status")) return;
  // Added before the next call, so that a player whose training is complete on the server isn't
  // marked for the summary.
  Add(KOBETSU_TUTORIAL, TrainingTypes(ServerIkuseiTutorialStatus));
  ProcessIkuseiOsaraiWindow();
}

bool IsLessForgingTutorialState(ServerTutorialForging state) { return ServerForgingTutorialStatus < state; }
bool IsEndPracticeTutorial() { return IsLessForgingTutorialState(AfterPractice); }
bool IsEndChallengeTutorial() { return IsLessForgingTutorialState(BeforeTrial); }
bool IsEndForgingTutorial() { return IsLessForgingTutorialState(EndForging); }
bool IsEndOldMissionTutorial() { return ServerMissionTutorialStatus == EndMission; }
// A status of exactly 60 doesn't count yet, although it already ends the need for the Mission
// tutorial.
bool IsEndMissionBattle() { return ServerMissionTutorialStatus > AfterMission; }
bool IsEndCardGrowTutorial() { return TutorialEnd() && ServerIkuseiTutorialStatus <= BeforeGrow; }

bool KnowsTraining() { return TutorialEnd() && !NeedKobetsuTutorial(KobetsuType::Ikusei); }
bool KnowsNoMissions() { return NeedKobetsuTutorial(KobetsuType::PreMission); }
bool CanMission() { return TutorialEnd(); }
bool CanMahousha() {
  // The negated name means that the practice battle has been fought, that is, forging is at least
  // 50. A mission status of 100 serves instead, but the server's open flag is needed in both
  // cases.
  return KnowsTraining() && (!IsEndPracticeTutorial() || IsEndOldMissionTutorial()) && Store().maho_sha_open_flag;
}
bool CanCook() { return KnowsTraining() && (!IsEndForgingTutorial() || IsEndOldMissionTutorial()); }

// ---- other devices

void SaveTransferExecApiData(const Json& data) {
  TakeStatuses(data);
  if (data.Has("mission_tutorial_status")) EndOldKobetsuTutorial();
  // The default is 0 and not the status held so far, so a reply without the key implies no
  // finished training.
  Types types = TrainingTypes(data.Int("ikusei_tutorial_status", 0));
  if (data.Has("individual_tutorials"))
    for (const Json& type : data["individual_tutorials"].Items()) types.push_back(KobetsuType(type.Int()));
  SaveKobetuFlagTransfer(types);
}

void SaveKobetuFlagTransfer(const Types& done) {
  Add(KOBETSU_TUTORIAL, done);
  // The types came from the server, so they are noted as sent as well and don't count as news for
  // it.
  Add(KOBETSU_TUTORIAL_SENT, done);
}

bool HasUnsentKobetsuFlag() {
  const size_t done = Load(KOBETSU_TUTORIAL).size();
  // Comparing sizes is enough while the sent list holds copies of finished types: 5 done and 4
  // sent means one is waiting. One or two finished types alone don't cause a request.
  return done > 2 && Load(KOBETSU_TUTORIAL_SENT).size() < done;
}

Types GetSendIndividualTutorialFlag() {
  using enum KobetsuType;
  Types types = Load(KOBETSU_TUTORIAL);
  // These aren't sent, because they follow from the statuses that the server has anyway.
  std::erase_if(types, [](KobetsuType type) {
    return Contains(std::array{PreMission, Mission, PreCardSeichou, IkuseiSpot, Ikusei}, type);
  });
  return types;
}

// Copies the whole list, including the types that GetSendIndividualTutorialFlag leaves out.
// Otherwise the sent list would stay shorter and HasUnsentKobetsuFlag would keep asking for a
// request.
void UpdateUnsentKobetsuFlag() { Add(KOBETSU_TUTORIAL_SENT, Load(KOBETSU_TUTORIAL)); }

}  // namespace TutorialUtil

// The forced step is converted first, because the second call ends in KnowsTraining, which depends
// on TutorialEnd.
void Features::TakeOverOldTutorialSteps() {
  TutorialUtil::CheckOldForceKey();
  TutorialUtil::CheckOldKobetsuKey();
}
