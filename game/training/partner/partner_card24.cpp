/*
 * Runs the life of the party screen: building it for the tab or for a run, opening, closing and
 * saving. Init or InitReady chooses the inner screen and fills the data shared with its views;
 * Open then loads the sprites and shows it. ViewUpdate copies the party, or the goal's fixed one,
 * into Partners and tells the views. Closing ends in destruction, which sends the party to the
 * server.
 */
#include "training/partner/partner_card24.h"

#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/data_manager.h"
#include "data/training/tutorial_spot_info.h"
#include "data/training/tutorial_tables.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "net/api_manager.h"
#include "resources/resource_manager.h"
#include "training/entry/spots/spot_util.h"
#include "training/partner/ready_screen.h"

using namespace Manager;
using party::IkuData;
using ScreenType = PartnerCard24Data::ScreenType;

namespace {

// Only a goal that isn't Forced fixes the party. The check for none comes first, so that the table
// is asked only about a real goal.
ScreenType GetReadyScreenType() {
  const TrainingTutorialGoalId goal = IkuData().start.trainingTutorialGoalId;
  if (goal == TrainingTutorialGoalId::none) return ScreenType::Ready;
  const auto type = Store().training_tutorial_goal_table->GetData(goal).type;
  return type == TrainingTutorialGoalType::Forced ? ScreenType::Ready : ScreenType::ReadyTutorial;
}

// A slot that the goal leaves open becomes a default entry, so the positions in Partners still
// equal the partner numbers.
MyCardInfo GoalsPartner(int no) {
  const auto card = (*Store().tutorial_spot_party_info)[IkuData().start.trainingTutorialGoalId][no];
  return card ? *card : MyCardInfo();
}

}  // namespace

void PartnerCard24Data::ViewUpdate() {
  // The comparison adds 1 for the friend slot except in the party tab: 4 partners there, 5 entries
  // before a run.
  const int count = party::partnerCount + (screenType != ScreenType::PartyView);
  Partners.clear();
  for (int no = 0; no < count; ++no)
    Partners.push_back(IsTutorialSpot() ? GoalsPartner(no) : IkuData().party.CardAt(party::PartnerNo(no)));
  viewUpdate.Raise();
}

std::vector<Ref<Object>> PartnerCard24Data::TutorialObjectsOf(TutorialPhase phase) const {
  std::vector<Ref<Object>> found;
  for (const auto& [key, target] : TutorialObjects)
    if (key == phase) found.push_back(target);
  return found;
}

void PartnerCard24::Init(Callback<> onClose) {
  Build(Instantiate<PartnerCard24ScreenParty>(&object), ScreenType::PartyView, std::move(onClose));
}

void PartnerCard24::InitReady(Callback<> onClose) {
  Build(Instantiate<PartnerCard24ScreenReady>(&object), GetReadyScreenType(), std::move(onClose));
}

// The data must be complete before PrefabInit, which hands it to the screen.
void PartnerCard24::Build(PartnerCard24Screen& screen, ScreenType type, Callback<> onClose) {
  closeCallback = std::move(onClose);
  model = party::PartyScreenManager::Instance().ikuData;
  data.screenType = type;
  data.IsTutorial = Home::IsForcedEntry() || Home::IsSpotTutorialDue();
  data.windowParent = object;
  data.popupParent = popups;
  data.Close = [this] { Close(); };
  instanceScreen = screen;
  screen.PrefabInit(data);
}

void PartnerCard24::Open(Callback<> openComplete) {
  // Hidden until LoadAndOpen has the sprites and the list of partners, so the player doesn't see a
  // half-filled screen.
  object.SetActive(false);
  StartTask(LoadAndOpen(std::move(openComplete)));
}

Task<> PartnerCard24::LoadAndOpen(Callback<> openComplete) {
  co_await ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync("iku_skill");
  data.ViewUpdate();
  object.SetActive(true);
  instanceScreen->Open(std::move(openComplete));
}

void PartnerCard24::Close() {
  // A second call, such as from a double click, does nothing, so closeCallback runs once. It runs
  // before the closing of the inner screen, which destroys the object at its end.
  if (std::exchange(isClosing, true)) return;
  closeCallback();
  instanceScreen->Close([this] { Destroy(object); });
}

// The request has no callback, so it continues when the screen is destroyed.
void PartnerCard24::SaveParty() const {
  // The model is null if the screen was never built, and then there is nothing to send.
  if (model && ApiManager::Instance() && DataManager::Instance()) model->party.CallPartyUpdateApi({});
}

void PartnerCard24::OnDestroy() { SaveParty(); }

void PartnerCard24::Describe(Description& d) { d.Members<&PartnerCard24::popups>(); }
