/*
 * Leads the player from the card list to the spot map and on to the party window, creating each
 * window under win_parent. The window references double as state: null means that there is no such
 * window, and callbacks that may arrive late test them before acting. The map is usually hidden
 * and shown again, while the card list is destroyed once a card has been saved. Giving up a run
 * asks twice, stops the run and returns to the card list, with the wanted spot kept in firstSpot
 * until a new map is built. The tutorial checks are called from these same transitions.
 */
#include "training/entry/ikusei_screen_controller.h"

#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "data/training/random_manager.h"
#include "data/training/user_training_data.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "resources/audio_manager.h"
#include "shell/home_scene_controller.h"
#include "training/entry/scenario_card_select_window.h"
#include "training/entry/spots/resin_select_window_ex.h"
#include "training/partner/partner_card24.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;
using party::IkuData;

static const KnownComponent<IkuseiScreenController> knownIkuseiScreenController;

namespace {

const UserTrainingData& Run() { return *Store().user_training_data; }

void GoHome() { HomeSceneController::Instance()->ChangeScreen("Home"); }

int ScenarioCharacter() {
  const CardId card = party::OwnedCard(Run().scenario_card_row_id).card_id;
  return int(Store().character_card_table->GetInfo(card).chara_id);
}

// The country is left out for spots that have none and for the courtyard. Such a spot appears as
// 「name」 alone, any other as 「country」「name」.
std::string DescribeRun() {
  const Home::Spot& spot = Home::SpotOf(Run().resin_id);
  const bool hasCountry = spot.country != KuniType::none && spot.country != KuniType::courtyard;
  const std::string country = hasCountry ? fmt::format("「{}」", DataManager::GetCountryName(spot.country)) : "";
  return fmt::format(
      "育成中のデータがあります。\n{}「{}」\n\n育成中のデータを廃棄し、\n新しいスポットで育成を行いますか？", country,
      spot.name);
}

}  // namespace

void IkuseiScreenController::IkuseiScInit() {
  party::PartyScreenManager::InitPartyIkuseiScreenData();
  // The flag is read and cleared in one go, so it sends the player straight to the map only once.
  // The next opening without a run starts at the card list again.
  const bool hasRunEnded = std::exchange(Store().homeScreenDisplayInfo->isBeforeScreenIkusei, false);
  if (Run().IsIkusei() || hasRunEnded) {
    OpenResinView();
    PlayResinSelectVoice();
  } else {
    OpenScenarioCardView({});
    PlayScenarioSelectVoice();
  }
}

void IkuseiScreenController::SetUnEnabledEffect() {
  if (resinSelectWindow) resinSelectWindow->OffCanvasOverrideSorting();
}

void IkuseiScreenController::Close() {
  // A spot kept for a new map must not carry over to the next visit. The references are cleared
  // before the windows are destroyed, so a reply that arrives later finds null and does nothing.
  firstSpot = {};
  scenarioCardSelectWindow = nullptr;
  resinSelectWindow = nullptr;
  partnerCard24 = nullptr;
  DestroyChildren(*win_parent);
}

// ---- the three windows

void IkuseiScreenController::OpenScenarioCardView(Callback<> openCallback) {
  // If the list is already open, openCallback is dropped and not called.
  if (scenarioCardSelectWindow) return;
  // The draft is prepared before the window exists, because the window's Init reads the saved card
  // from it for the first preview.
  IkuData().InitTrainingPartyEditView();
  IkuData().OpenScenarioSelectWindow();
  // Runs when OK has been accepted, which may be after a server reply. The list is closed before
  // the map opens, because OpenPartnerWindow refuses to work while scenarioCardSelectWindow is
  // set.
  const auto goOn = [this] {
    if (!scenarioCardSelectWindow) return;  // the player has left the tab before the reply arrived
    CloseScenarioCardView();
    OpenResinView();
    PlayResinSelectVoice();
    HideKobetsuTutorialNotice();
  };
  scenarioCardSelectWindow = Instantiate<ScenarioCardSelectWindow>(win_parent.Get());
  scenarioCardSelectWindow->Init({*this, goOn}, &GoHome, true);
  scenarioCardSelectWindow->Open(std::move(openCallback));
  CheckScenarioCardSelectTutorial();
}

void IkuseiScreenController::CloseScenarioCardView() {
  // The window must exist; the caller checks that. The member is already null when the object is
  // destroyed.
  Destroy(std::exchange(scenarioCardSelectWindow, nullptr)->object);
}

// Reuses the hidden map if there is one. firstSpot has no effect then, since it's read only when a
// new map is built.
void IkuseiScreenController::OpenResinView() {
  if (resinSelectWindow) {
    resinSelectWindow->object.SetActive(true);
    return resinSelectWindow->ReOpenSpot();
  }
  // Zero means that no spot is wanted. The value is used up here, before the map is created.
  if (const ResinId spot = std::exchange(firstSpot, {}); int(spot) > 0)
    Store().homeScreenDisplayInfo->SetScreenIkuseiScreen({}, spot);
  resinSelectWindow = Instantiate<ResinSelectWindowEx>(win_parent.Get());
  resinSelectWindow->Init([this](ResinId spot, TrainingTutorialGoalId goal) { OpenPartnerWindow(spot, goal); },
                          [this] { LeaveResinView(); }, [this] { CheckResinSelectTutorial(); });
  if (Home::IsSpotTutorialDue()) resinSelectWindow->DisableBackKey();
  if (Home::IsForcedEntry()) MiniTutorialController::SkipIfRunning();
}

// With a run in progress the way back leads to Home. Otherwise the card list opens above the map,
// which is hidden only when the list has finished opening, so no gap shows between them.
void IkuseiScreenController::LeaveResinView() {
  if (Run().IsIkusei()) return GoHome();
  if (partnerCard24) return;
  SetUnEnabledEffect();
  OpenScenarioCardView({*this, [this] { CloseResinView(); }});
}

void IkuseiScreenController::CloseResinView() {
  if (resinSelectWindow) resinSelectWindow->object.SetActive(false);
}

void IkuseiScreenController::OpenPartnerWindow(ResinId resinId, TrainingTutorialGoalId goalId) {
  if (partnerCard24 || scenarioCardSelectWindow) return;  // the map takes taps until the next window covers it
  SetUnEnabledEffect();
  IkuData().InitTrainingPartyEditView();
  IkuData().OpenPartyEditWindow();
  IkuData().start.SetResinId(resinId);
  IkuData().start.trainingTutorialGoalId = goalId;

  partnerCard24 = Instantiate<PartnerCard24>(win_parent.Get());
  // Leaving the party window brings back the same map, which was only hidden below.
  partnerCard24->InitReady({*this, [this] { OpenResinView(); }});
  CheckPartySelectTutorial();
  partnerCard24->Open({*this, [this] { CloseResinView(); }});
}

// ---- giving up a run

void IkuseiScreenController::IkuCancelWin(ResinId nextSpot) {
  if (!HomeSceneController::Instance()->CheckIkuseiData()) return Debug::Log("IkuCancelWin() no display window");
  if (offer.IsRunning()) return;  // a quick second tap can reach the map between the dialogs
  // The task is kept so that IsRunning() covers both dialogs and the time between them.
  offer = StartTask(OfferToStop(nextSpot));
}

// Answers are counted from 1 in the order of the buttons. In the first dialog 1 returns to the
// run, 2 cancels and 3 goes on. In the second, 1 goes back to the first dialog and 2 stops the
// run. So 3, 1, 3, 2 asks all questions twice and then stops it.
Task<> IkuseiScreenController::OfferToStop(ResinId nextSpot) {
  const Dialog question = Dialog("育成開始確認", DescribeRun())
                              .Button("<size=18>育成中の\n</size>スポットに戻る", Dialog::orange)
                              .Button("キャンセル", Dialog::blue)
                              .Button("OK", Dialog::pink)
                              .ClosesWith(2);
  const Dialog confirmation = Dialog("育成中止確認", "育成を本当に中止しますか？")
                                  .Button("キャンセル", Dialog::blue)
                                  .Button("中止", Dialog::orange)
                                  .ClosesWith(1);
  int answer = 0;
  do {
    const int choice = co_await question.Ask();
    // Answer 1 also leaves through the next line, since it isn't 3.
    if (choice == 1) HomeSceneController::LoadOtherScene("Ikusei");
    if (choice != 3) co_return;
    answer = co_await confirmation.Ask();
  } while (answer == 1);
  const Callback<> startOver{*this, [this, nextSpot] { StartOver(nextSpot); }};
  if (answer == 2) HomeSceneController::Instance()->StopIkusei(true, startOver);
}

// Called back by StopIkusei, when the player may already have left the tab; then there is no map
// and nothing is done.
void IkuseiScreenController::StartOver(ResinId nextSpot) {
  if (!resinSelectWindow) return;
  firstSpot = nextSpot;
  SetUnEnabledEffect();
  // Destroying the old map, and not hiding it, makes OpenResinView build a new one, and only that
  // path reads firstSpot. It waits until the card list is open, so the map stays visible behind it
  // until then.
  const auto dropMap = [this] {
    if (resinSelectWindow) Destroy(std::exchange(resinSelectWindow, nullptr)->object);
  };
  OpenScenarioCardView({*this, dropMap});
}

// ---- voices

void IkuseiScreenController::PlayScenarioSelectVoice() {
  // Indexed by character, from 1.
  constexpr int greetings[] = {3, 1, 2, 1, 1, 1, 1, 1, 2, 1, 3, 1, 1, 2, 1, 2, 2, 3, 1, 1, 3};
  const int chara = ScenarioCharacter();
  // The table has 21 entries, and characters outside 1 to 21 stay silent. For character 3, a roll
  // of 0 plays voice_3_59_2, as greetings[2] is 2. Other rolls play ikusei_start_voice_3_2.
  if (Home::IsForcedEntry() || chara < 1 || chara > int(std::size(greetings))) return;
  const std::string name = RandomManager::RollDice(2) == 0 ? fmt::format("voice_{}_59_{}", chara, greetings[chara - 1])
                                                           : fmt::format("ikusei_start_voice_{}_2", chara);
  // The source is kept so that PlayResinSelectVoice can cut the greeting off.
  AudioManager::Instance()->PlayVoice(name, {*this, [this](AudioSource& source) { playScenarioAudioSource = source; }});
}

void IkuseiScreenController::PlayResinSelectVoice() {
  constexpr int guide = 3;
  if (Home::IsForcedEntry()) return;
  AudioManager& audio = *AudioManager::Instance();
  // A player who chooses quickly would otherwise hear both voices at once.
  if (playScenarioAudioSource) audio.StopAudio(std::exchange(playScenarioAudioSource, nullptr), 0);
  // While the individual tutorial is due, the guide speaks in place of the chosen character.
  const int chara = TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Ikusei) ? guide : ScenarioCharacter();
  if (chara > 0) audio.PlayVoice(fmt::format("voice_{}_resin_select", chara));
  Store().homeScreenDisplayInfo->SetMissionTopVoice(false);
}

void IkuseiScreenController::Describe(Description& d) { d.Members<&IkuseiScreenController::win_parent>(); }
