/*
 * Prepares and starts a training run: it adds the spot, the TP cost, items and the start button to
 * the shared partner screen. The choices are kept in IkuData's start and party objects, which this
 * screen reads and changes but doesn't own. The start button leads through the checks for banned
 * cards and empty slots to CheckIkuseiStartWin, which makes the last checks and calls the start
 * API with EnterRun as its callback. At a tutorial spot a conversation plays first, and the screen
 * stays blocked until it ends.
 */
#include "training/partner/ready_screen.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"

#include "cards/items/item_select_set.h"
#include "cards/items/item_windows.h"
#include "cards/training/list/ikusei_card_content.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/story_to_read_info.h"
#include "data/training/tutorial_tables.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/dialogs.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "story/talk/mini_conversation_presenter.h"
#include "training/auto/start_windows.h"
#include "training/entry/ikusei_screen_controller.h"
#include "training/entry/spots/spot_util.h"
#include "training/partner/party_area.h"
#include "training/partner/view_tabs.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;
using namespace TutorialUtil;
using party::IkuData;

namespace {

// The cost is shown as a deduction: 30 becomes "TP -30".
std::string TpCostText(int tp) { return fmt::format("TP {}", -tp); }

void OpenCheckKobetsuTpWin() {
  const auto goHome = [] {
    Store().homeScreenDisplayInfo->ResetInfo();
    SceneManager::Instance()->LoadScene("Home");
  };
  Dialog::Confirm("確認", "TPが不足しているので\n育成チュートリアルを\n開始できません\n\nホームに戻ります", goHome)
      .Show();
}

// Runs as the callback of the start API, so the tutorials are not marked as done when one of the
// checks before it stops the start.
void EnterRun() {
  if (Home::IsForcedEntry()) SetForceTutorialValue(flag_ikusei);
  if (Home::IsSpotTutorialDue())
    for (const KobetsuType type : {KobetsuType::Ikusei, KobetsuType::IkuseiSpot}) EndKobetsuTutorial(type);
  SceneManager::Instance()->LoadScene("Ikusei");
}

}  // namespace

bool RefuseBannedCards() {
  const auto& model = IkuData();
  // The scenario card has a dialog of its own and is tested first, so the player sees one dialog
  // at a time. The partners' names are collected in a single alert, one line for each card.
  if (const int scenarioCard = model.party.scenarioCardRowId; model.IsBanCard(scenarioCard)) {
    const CardId card = party::OwnedCard(scenarioCard).card_id;
    party::IkuseiCardListView::OpenScenarioBanCardWin(Store().character_card_table->GetInfo(card).name);
    return true;
  }
  const std::vector<std::string> names = model.party.GetBanCardNamesOpenParty();
  if (names.empty()) return false;
  std::string text = fmt::format("「{}」には\n以下のカードを\n連れて行くことができません。\n",
                                 Home::SpotOf(model.start.openResinId).name);
  for (const std::string& name : names) text += "\n・" + name;
  Dialog::Alert("確認", text).Show();
  return true;
}

// ---- the question about an empty slot

void PartnerCard24ReadyStartWindow::Open(int tp, Callback<> onOk, Callback<> onClose) {
  // Both actions are stored before the window opens, because its buttons read them from these
  // members.
  okAction = std::move(onOk);
  closeAction = std::move(onClose);
  messageText->SetText(fmt::format(
      "TPを{}使用し、育成を開始します。\nよろしいですか？<color=#ff1568>\nパーティメンバーが全員揃っていません</color>",
      tp));
  tpText->SetText(TpCostText(tp));
  window->Open();
}

void PartnerCard24ReadyStartWindow::CloseAndRun(const Callback<>& action) {
  CloseAndDestroy(*window, object);
  action();
}

void PartnerCard24ReadyStartWindow::Describe(Description& d) {
  using T = PartnerCard24ReadyStartWindow;
  d.Members<&T::window, &T::messageText, &T::tpText, &T::OnOk, &T::OnClose>();
}

// ---- the screen

void PartnerCard24ScreenReady::PrefabInit(PartnerCard24Data& data) {
  // The party area reports a phase whenever it opens one of its windows for choosing or forming
  // the party. While the training tutorial is still needed, this skips a mini tutorial that is
  // running.
  data.onPhase = [](TutorialPhase) {
    if (NeedKobetsuTutorial(KobetsuType::Ikusei)) MiniTutorialController::SkipIfRunning();
  };
  PartnerCard24Screen::PrefabInit(data);
  const party::StartChoices& start = IkuData().start;
  trainingAutoButton->object.SetActive(!data.IsTutorialSpot() && !data.IsTutorial);
  trainingAutoButton->Init(*data.popupParent);
  spotName->SetText(Home::SpotOf(start.openResinId).name);
  tpText->SetText(TpCostText(start.ResinTpCost()));
  itemSelectSet->SetWindowParent(*data.popupParent);
  // Each selection is written straight to the start choices, so the screen has no item list to
  // hand over at the start.
  itemSelectSet->Init(ItemType::ikusei, start.openResinId, [](const auto& ids) { IkuData().start.SetItem(ids); });
  eventItemIcon->SetItem(start.useEventItem);
  eventItemMask->SetActive(start.IsNeedMaskEventItem());
  if (data.IsTutorial) RegisterTutorialObjects();
  // The block set here is lifted by PlayGoalConversation when the talk has finished.
  blockObject->SetActive(data.IsTutorialSpot());
}

void PartnerCard24ScreenReady::Open(Callback<> action) {
  PartnerCard24Screen::Open(std::move(action));
  // Only a tutorial spot has the goal whose conversation is played here.
  if (Data->IsTutorialSpot()) PlayGoalConversation();
}

void PartnerCard24ScreenReady::RegisterTutorialObjects() {
  using enum TutorialPhase;
  auto& objects = Data->TutorialObjects;
  objects.emplace_back(GetTransformsTrainingStartButton, startButton->object);
  objects.emplace_back(GetTransformsKobetsuTutorialParamPhase, viewTabTypeController->object);
  // The last slot is the one for a friend's card, so it is registered for another tutorial phase
  // than the slots before it.
  for (const auto& slot : Party->PartnerSlots())
    objects.emplace_back(slot == Party->PartnerSlots().back() ? GetTransformsKobetsuTutorialSelectFriendPhase
                                                              : GetTransformsKobetsuTutorialSelectPartnerPhase,
                         slot->object);
}

void PartnerCard24ScreenReady::PlayGoalConversation() {
  DataManager& store = Store();
  const auto& goal = store.training_tutorial_goal_table->GetData(IkuData().start.trainingTutorialGoalId);
  // The story is put in the shared store before the presenter is made and started, since the
  // script name isn't among the arguments passed to the presenter.
  store.story_to_read = {
      .story_type = StoryType::MiniConversationTutorial, .script_name = goal.mini_talk_file_name, .is_voice = true};
  // Read once and captured, so that the back button and the step after the talk follow the same
  // answer even if the tutorial's state changes meanwhile.
  const bool isGuided = Home::IsSpotTutorialDue();
  const auto finish = [this, isGuided] {
    if (isGuided) IkuseiScreenController::Instance()->OpenPartnerKobetsuTutorial();
    blockObject->SetActive(false);
  };
  auto& talk = Instantiate<story::MiniConversationPresenter>(Data->popupParent.Get());
  if (isGuided) talk.setNotShowBackButton();
  talk.InjectDataPack({.OnFinishPlayAction = {*this, finish}, .IsTutorialSpot = true, .Place = "bg_garden_1"});
  talk.Initialize();
}

void PartnerCard24ScreenReady::ViewUpdate() {
  PartnerCard24Screen::ViewUpdate();
  // CannotStartParty is asked again at each refresh, so the button follows every change to the
  // party.
  SetUsable(*startButton, !IkuData().CannotStartParty());
  friendLabel->SetActive(IkuData().party.useFriendCard());
}

void PartnerCard24ScreenReady::CloseFunction() {
  // The player can't leave while the spot tutorial is due. The conversation hides its back button
  // under the same condition.
  if (Home::IsSpotTutorialDue()) return;
  if (const auto& home = HomeSceneController::Instance()) {
    home->SetActiveUpUiCurtain(false);
    home->SetActiveDownUiCurtain(false);
  }
  // The result decides who closes the screen. If the call returns true, Close is left to its
  // callback; if it returns false, the screen is closed here. Closing in both cases would do it
  // twice.
  if (!IkuData().party.CallPartyUpdateApi({*this, Data->Close})) Data->Close();
}

void PartnerCard24ScreenReady::OpenEventItemSelectWin() {
  Instantiate<EventItemSelectWin>(Data->popupParent.Get())
      .Init(IkuData().start.useEventItem, {*this, [this](ItemID id) { SetEventItem(id); }});
}

void PartnerCard24ScreenReady::SetEventItem(ItemID id) {
  IkuData().start.SetEventItem(id);
  // The icon is set from the stored choice, not from id, so it shows what the start choices really
  // hold.
  eventItemIcon->SetItem(IkuData().start.useEventItem);
}

// ---- the start

void PartnerCard24ScreenReady::OnClickIkuseiStartButton() {
  // The party of a tutorial spot is provided and a forced entry is guided, so both skip the
  // questions about the party. The checks in CheckIkuseiStartWin still apply to them.
  if (Data->IsTutorialSpot() || Home::IsForcedEntry()) return CheckIkuseiStartWin();
  // Banned cards stop the start altogether, so they are tested before a question that the player
  // could simply confirm.
  if (RefuseBannedCards()) return;
  if (NeedKobetsuTutorial(KobetsuType::Ikusei) || !IkuData().party.IsNoNullParty()) return CheckIkuseiStartWin();
  Instantiate<PartnerCard24ReadyStartWindow>(Data->popupParent.Get())
      .Open(IkuData().start.ResinTpCost(), {*this, [this] { CheckIkuseiStartWin(); }});
}

void PartnerCard24ScreenReady::CheckIkuseiStartWin() {
  const party::StartChoices& start = IkuData().start;
  if (HomeSceneController::CheckMissionCardLimit()) return;
  // In the training tutorial the player is sent back to the home screen; otherwise the usual
  // window about missing TP opens.
  if (start.NotEnoughTp())
    return NeedKobetsuTutorial(KobetsuType::Ikusei) ? OpenCheckKobetsuTpWin() : WindowsUtil::ShowTPNotEnoughWin();
  // An event can end while this screen is open, so the chosen event item is checked again right
  // before the start.
  if (start.CheckEventItemTime())
    return Dialog::Alert("確認", "イベントは終了しました\nホームへ戻ります", ToScene("Home")).Show();
  // The sound comes after the last check, so it isn't heard when the start is refused here.
  AudioManager::Instance()->PlaySe(CommonSE::ikusei_kaishi);
  IkuData().IkuStartApi(&EnterRun, Data->IsTutorialSpot());
}

void PartnerCard24ScreenReady::Describe(Description& d) {
  using T = PartnerCard24ScreenReady;
  // Adds the shared members, such as window and Party, which this form's own list leaves out.
  PartnerCard24Screen::Describe(d);
  d.Members<&T::startButton, &T::tpText, &T::spotName, &T::itemSelectSet, &T::eventItemIcon, &T::eventItemMask,
            &T::friendLabel, &T::trainingAutoButton, &T::blockObject, &T::OpenEventItemSelectWin,
            &T::OnClickIkuseiStartButton, &T::CloseFunction>();
}
