/*
 * Plays the result scene of automatic training, from the earned items to the player's way out. The
 * items come first, unless the result says to skip them; then the details of one character appear,
 * with a row of cards to switch between characters and to tick those to give away. Cards and
 * characterInfos share their indices, and current points into both. Confirming gathers the ticked
 * characters, asks if needed, posts them, and then leaves for Home, possibly by way of a disaster.
 */
#include "training/auto/result_scene.h"

#include "cards/awakened/character_views.h"
#include "cards/awakened/farewell/farewell_windows.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/training/episode_tables.h"
#include "data/training/resin_tables.h"
#include "data/training/user_training_data.h"
#include "engine/widgets/toggle.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/training_api.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "resources/dialogs.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "training/auto/training_auto.h"
#include "training/flow/stage_views.h"
#include "training/results/scenario_result_view.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace Util::PPKeys;
using OpenType = TrainingAutoRecoveryWindowController::OpenType;

static const KnownComponent<TrainingAutoResultController> knownTrainingAutoResultController;

static void GoHome() { SceneManager::Instance()->LoadScene("Home"); }
static void PlayTap() { AudioManager::Instance()->PlaySe(CommonSE::tap); }

// ---- a card

void TrainingAutoResultCard::Init(const TrainingAutoResultCharacterInfo& characterResult) {
  face->Show(*characterResult.info, {.rarity = true});
  checkToggle->changed.Add(*this, [this](bool) {
    // The flag silences the sound alone. onToggle is raised for silent ticks too, so the help can
    // still open on them.
    if (!MuteSe) PlayTap();
    onToggle.Raise();
  });
}

bool TrainingAutoResultCard::IsRecoverySelect() const { return checkToggle->IsChecked(); }

void TrainingAutoResultCard::TickSilently() {
  // The flag is up just for the length of SetChecked, which covers handlers that run inside that
  // call. Ticking many cards at once thus doesn't play a sound for each.
  MuteSe = true;
  checkToggle->SetChecked(true);
  MuteSe = false;
}

void TrainingAutoResultCard::Describe(Description& d) {
  using T = TrainingAutoResultCard;
  d.Members<&T::face, &T::selectMark, &T::checkToggle, &T::OnTouch>();
}

// ---- giving characters away

Task<bool> TrainingAutoRecoveryWindowController::Show(MyMini::Cards characters, OpenType type, bool hasDisaster) {
  party::ShowFarewell(characters, *miniCharaParent, *itemParent);
  // One window serves both occasions: the type chooses the texts and which set of bottom buttons
  // is visible.
  const bool isDone = type == OpenType::COMPLETED;
  titleText->SetText(isDone ? "お別れ完了" : "お別れ確認");
  mainText->SetText(isDone ? "覚醒キャラとお別れしました" : "選択した覚醒キャラを以下のアイテムと交換しますか？");
  charactersText->SetText(isDone ? "お別れした覚醒キャラ" : "お別れする覚醒キャラ");
  confirmBottomUI->SetActive(!isDone);
  completedBottomUI->SetActive(isDone);
  disasterObj->SetActive(hasDisaster);
  if (isDone) AudioManager::Instance()->PlaySe(CommonSE::item_get);

  // Anything but Forward counts as a no. For COMPLETED the caller ignores the answer, since the
  // characters are already gone.
  if (co_await OpenAsync() != ButtonType::Forward) co_return false;
  // Read after the cancel check, so ticking the box and then cancelling doesn't suppress later
  // questions. Confirm reads this setting.
  if (noShowNextToggle->IsChecked()) Util::SaveInt(TrainingAutoRecoveryConfirmWindowSkip, 1);
  co_return true;
}

void TrainingAutoRecoveryWindowController::Describe(Description& d) {
  using T = TrainingAutoRecoveryWindowController;
  InstantWindow::Describe(d);
  d.Members<&T::miniCharaParent, &T::itemParent, &T::confirmBottomUI, &T::completedBottomUI, &T::disasterObj,
            &T::noShowNextToggle, &T::titleText, &T::mainText, &T::charactersText>();
}

// ---- the scene

static std::string BackgroundOf(IkuseiData::IkuPartId part) {
  // The first turn with a background wins: turns with "", "a" and "b" give "a". A part without
  // backgrounds gives an empty string, and the caller then loads nothing.
  for (const auto& turn : Store().iku_turn_table->GetList(part))
    if (!turn.turn_bg.empty()) return turn.turn_bg;
  return "";
}

Task<> TrainingAutoResultController::InitializeViewAsync() {
  // The later steps read this member, so it must be set before a page is shown.
  resultInfo = GameData::trainingAutoResultInfo.Get();
  const std::string background = BackgroundOf(resultInfo->lastPartId);
  // The load is awaited while the curtain still covers the scene, so the background is ready when
  // it lifts.
  if (!background.empty()) co_await ResourceManager::Instance()->LoadSpritesbyListAsync({background});
  SceneManager::Instance()->FadeCurtainOut();
  backgroundView->SetBackgroundImage(background);
  itemDisasterObj->SetActive(resultInfo->hasDisaster);
  disasterObj->SetActive(resultInfo->hasDisaster);
  AudioManager::Instance()->PlayBgm(CommonBGM::result, {}, 0.7f);
  // Connected before either path shows a result, because the view uses it to hide and restore the
  // controls.
  resultView->trainingAutoBest3Callback = {*this, [this](bool activeButton) { Best3Callback(activeButton); }};
  if (!resultInfo->info.skipDropView) co_return ShowInfoPage();
  resultView->InitWithSkipItemDropView();
  OpenCardResult();
}

void TrainingAutoResultController::ShowInfoPage() {
  // One type per item, rare items first: two rare and three normal items give Rare, Rare, Normal,
  // Normal, Normal.
  std::vector drops(resultInfo->info.rare_items.size(), Ikusei::DropItemType::Rare);
  drops.insert(drops.end(), resultInfo->info.normal_items.size(), Ikusei::DropItemType::Normal);
  // Connected before Show, so that clearing the item page leads on to the characters.
  resultView->onClear.Add(*this, [this] { OpenCardResult(); });
  resultView->Show(nullptr, resultInfo->info, drops);
}

void TrainingAutoResultController::OpenCardResult() {
  // There must be at least one character, as at() throws on an empty list. The cards are built
  // from the callback.
  resultView->ShowTrainingAutoResult(resultInfo->characterInfos().at(current), {*this, [this] { MakeCards(); }});
}

static void ShowRecoveryHelp() {
  if (Util::LoadInt(TrainingAutoRecoveryHelp, 0) == 1) return;
  // Saved before the window opens, so the help appears once. When the player ticks all cards
  // together, the first change opens it and the following ones return above.
  Util::SaveInt(TrainingAutoRecoveryHelp, 1);
  Util::OpenHelpWindow(Util::HelpType::TrainingAutoRecovery);
}

// Meant to run once per scene, since it appends to characterCardList without clearing it.
void TrainingAutoResultController::MakeCards() {
  for (const TrainingAutoResultCharacterInfo& result : resultInfo->characterInfos()) {
    auto& card = Instantiate<TrainingAutoResultCard>(characterCardParents.Get());
    card.object.SetName(fmt::format("Card{}", result.index));
    card.Init(result);
    // The size before the card is added is the card's own position, 0 for the first. That position
    // is what OnChangeCharacter uses for characterInfos; result.index merely names the object.
    card.onTouch.Add(*this, [this, index = characterCardList.size()] { OnChangeCharacter(index); });
    card.onToggle.Add(ShowRecoveryHelp);
    characterCardList.emplace_back(card);
  }
  controls->SetActive(true);
  MarkCurrentCard();
}

void TrainingAutoResultController::OnChangeCharacter(size_t index) {
  // exchange stores the new index and returns the old one. With current at 0, a tap on card 2 gets
  // 0 back and goes on; a second tap gets 2 back and stops.
  if (std::exchange(current, index) == index) return;
  // The callback is empty here because the cards already exist.
  resultView->ShowTrainingAutoResult(resultInfo->characterInfos()[index], {});
  MarkCurrentCard();
}

void TrainingAutoResultController::MarkCurrentCard() {
  for (size_t i = 0; i < characterCardList.size(); ++i) characterCardList[i]->SetSelect(i == current);
}

void TrainingAutoResultController::OnTouchAllChecked() {
  // This ticks and doesn't toggle: cards that are already ticked stay so, and a second press
  // clears nothing.
  for (const auto& card : characterCardList) card->TickSilently();
}

// ---- leaving

void TrainingAutoResultController::OnTouchConfirm(int type) {
  // Taps are ignored while a popup is showing or an earlier confirmation still runs, so two
  // requests can't overlap. The number comes from the button and follows APIConfirmType: 1 is
  // PARTY, 2 GROWTH, 3 OK.
  if (!PopupManager::Instance()->PopUpShowing && !confirming.IsRunning())
    confirming = StartTask(Confirm(APIConfirmType(type)));
}

Task<bool> TrainingAutoResultController::ShowFarewell(MyMini::Cards leaving, OpenType type) {
  return Instantiate<TrainingAutoRecoveryWindowController>(windowParents.Get())
      .Show(std::move(leaving), type, resultInfo->hasDisaster);
}

static void TellOfFullItems() {
  Dialog("確認",
         "アイテムの所持数が上限に達しています\n\n受け取りきれなかったアイテムは\nプレゼントボックスに送信されます")
      .Button("OK", Dialog::pink)
      .Show();
}

// Gives the ticked characters away, but only if the player has pressed OK.
Task<> TrainingAutoResultController::Confirm(APIConfirmType type) {
  // Stays empty unless the type is OK, so leaving by another way ignores the ticks. The request is
  // posted even with an empty list.
  MyMini::Cards recoveryList;
  for (size_t i = 0; i < characterCardList.size(); ++i)
    if (type == APIConfirmType::OK && characterCardList[i]->IsRecoverySelect())
      recoveryList.push_back(resultInfo->characterInfos()[i].info);
  const bool asks = !recoveryList.empty() && Util::LoadInt(TrainingAutoRecoveryConfirmWindowSkip, 0) != 1;
  // A refusal ends here before anything is sent, and the scene stays open for another choice.
  if (asks && !co_await ShowFarewell(recoveryList, OpenType::CONFIRM)) co_return;

  const auto api = std::make_shared<TrainingAutoConfirmAPI>(recoveryList);
  // On failure the scene stays as it is, and the player can confirm again once this task has
  // ended.
  if (co_await ApiManager::Instance()->PostAsync(api) != ApiManager::APIResult::Success) co_return;
  if (api->isMaxPresent) TellOfFullItems();
  if (type != APIConfirmType::OK) {
    using enum HomeScreenDisplayInfo::PartyShowStatus;
    // The target screen is stored before Home loads. Here PARTY leads to the party selection and
    // the other types to the raising screen.
    Store().homeScreenDisplayInfo->SetPartyScreen(
        type == APIConfirmType::PARTY ? MiniCharaPartySelect : MiniCharaSeichou, -1);
    co_return GoHome();
  }
  if (!recoveryList.empty()) co_await ShowFarewell(recoveryList, OpenType::COMPLETED);
  // True if the result announced a disaster but the answer to the request no longer has one.
  // Finish then shows the data update message instead of starting the disaster.
  Finish(resultInfo->hasDisaster && !api->hasDisaster);
}

void TrainingAutoResultController::Finish(bool isDisasterGone) {
  Store().user_training_data->training_auto_end_time = DateTime::Min;
  if (isDisasterGone) return WindowsUtil::ShowDataUpdateErrorWin();
  // The result and its controls are hidden first, so that they don't lie under the disaster chain,
  // which goes Home when it ends.
  resultView->object.SetActive(false);
  controls->SetActive(false);
  if (!resultInfo->hasDisaster) return GoHome();
  Instantiate<TrainingAutoDisasterChain>(windowParents.Get()).Begin({.isInResult = true, .onEnd = &GoHome});
}

void TrainingAutoResultController::Describe(Description& d) {
  using T = TrainingAutoResultController;
  d.Members<&T::resultView, &T::backgroundView, &T::controls, &T::characterCardParents, &T::itemDisasterObj,
            &T::disasterObj, &T::windowParents, &T::OnTouchAllChecked, &T::OnTouchConfirm>();
}
