// The training tab of Home.
#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "data/training/user_training_data.h"
#include "engine/description.h"
#include "net/party_api.h"
#include "net/post_and_wait.h"
#include "popup/popup_manager.h"
#include "resources/resource_manager.h"
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"
#include "training/entry/ikusei_screen_controller.h"
#include "training/entry/spots/spot_util.h"

using namespace Manager;

class IkuseiGameScreen : public HomeGameScreen {
 public:
  // A missing scenario card is filled in first, because IkuseiScInit and the windows it opens read
  // the party. The rank pack notice appears only if no card had to be filled in and the tutorial
  // is over.
  Task<> OpenScreen() override {
    if (NeedsScenarioCard())
      co_await FillScenarioCard();
    else if (TutorialUtil::TutorialEnd())
      HomeSceneController::Instance()->StartTask(PopupManager::ShowRankPackNotification());
    // The pictures are loaded before the tab becomes visible, so the map doesn't appear without
    // them.
    co_await ResourceManager::Instance()->LoadSpritesbyListAsync(GetSpriteNames());
    object.SetActive(true);
    controller->IkuseiScInit();
    co_await FadeIn();
  }

  Task<> CloseScreen() override {
    controller->SetUnEnabledEffect();
    // The windows stay alive until the fade is over, and the pictures they show are unloaded last.
    co_await FadeOut();
    controller->Close();
    ResourceManager::Instance()->UnloadResource(GetSpriteNames());
  }

  static void Describe(Description& d) { d.Members<&IkuseiGameScreen::controller>(); }

 private:
  // A run in progress already has its card, so only a party without a run can need one.
  static bool NeedsScenarioCard() {
    const UserTrainingData& run = *Store().user_training_data;
    return !run.IsIkusei() && run.scenario_card_row_id == party::noCard;
  }

  static Task<> FillScenarioCard() {
    auto& model = party::PartyScreenManager::InitPartyIkuseiScreenData();
    model.InitTrainingPartyEditView();
    model.party.SetScenarioCard(party::PartyDraft::GetFillEmptyScenarioCardRowId(), false);
    const auto change = model.party.CheckPartyChange();
    // Without a change there is nothing to save, and the request is left out.
    if (!change.changed) co_return;
    // The tab also opens if the request fails: its first window then asks for a card.
    co_await PostAndWait(TrainingPartyUpdateApi(change.parties, model.party.scenarioCardRowId));
  }

  // The pictures that can cover the map. Home's own background stays loaded anyway.
  static std::vector<std::string> GetSpriteNames() {
    std::vector<std::string> names;
    // CloseScreen unloads this same list, so Home's background must not be in it, or Home would
    // lose its picture when the tab closes.
    for (const auto& [id, spot] : Store().resin_table->GetAllResinData())
      if (!spot.bg_name.empty() && Home::IsOpen(spot) && spot.bg_name != HomeSceneController::Instance()->bg_name_cache)
        names.push_back(spot.bg_name);
    return names;
  }

  Ref<IkuseiScreenController> controller;
};

static const HomeTab<IkuseiGameScreen> tab("Ikusei");
