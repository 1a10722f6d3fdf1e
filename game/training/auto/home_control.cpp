/*
 * Shows the state of the automatic training on its button, and lets the player look into it, give
 * it up, collect its result or face a disaster. The shared trainingAutoHomeInfo holds the state:
 * Init brings it up to the present time, draws it and starts the matching countdown. A tap then
 * chooses its action by that state. The detail window and the disaster chain report back by
 * running Init again, so the button follows what happened in them.
 */
#include "training/auto/home_control.h"

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/training/resin_tables.h"
#include "figures/icons/partner_kyara_img.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"

using namespace Manager;
using GameData::trainingAutoHomeInfo;
using State = TrainingAutoHomeInfo::TrainingAutoState;

static const KnownComponent<HomeScreenTrainingAutoController> knownHomeScreenTrainingAutoController;

// ---- the training button

bool HomeScreenTrainingAutoController::HasTrainingAutoInfo() { return trainingAutoHomeInfo->IsTrainingAuto(); }

void HomeScreenTrainingAutoController::Init() {
  // Init runs repeatedly, and StartTimers starts a countdown in just two of the states. Without
  // this stop, an old countdown would run on after the training has been given up or completed.
  countdownView->StopCountdown();
  if (HasTrainingAutoInfo()) trainingAutoHomeInfo->UpdateByTime();
  UpdateView();
  StartTimers();
}

void HomeScreenTrainingAutoController::UpdateView() {
  const State state = trainingAutoHomeInfo->state;
  marker->SetActive(state != State::None);
  // The mask covers the button both during a training and during a disaster, while the balloons
  // below each belong to a single state.
  ikuseiButtonMask->SetActive(state == State::Doing || state == State::InDisaster);
  doingBalloon->SetActive(state == State::Doing);
  completeBalloon->SetActive(state == State::Complete);
  disasterObject->SetActive(state == State::InDisaster);
  disasterBalloonNumText->SetText(fmt::format("{}体", trainingAutoHomeInfo->disasterNum));
}

void HomeScreenTrainingAutoController::StartTimers() {
  const TrainingAutoHomeInfo& info = trainingAutoHomeInfo;
  const auto update = [this] {
    trainingAutoHomeInfo->UpdateByTime();
    UpdateView();
  };
  // The state can't be Doing and InDisaster at once, so one countdownView serves both, with a
  // different text and end time.
  if (info.state == State::Doing)
    countdownView->StartCountdown(doingBalloonTimeText, info.completeTime, {}, {*this, update});
  if (info.state == State::InDisaster)
    countdownView->StartCountdown(disasterBalloonTimeText, info.disasterTime, {}, {*this, update});
}

void HomeScreenTrainingAutoController::OnButtonClick() {
  // The state is copied because the actions below may change the shared one. With the copy, a
  // single tap can't run two of the branches.
  const State state = trainingAutoHomeInfo->state;
  if (state == State::None) return;
  AudioManager::Instance()->PlaySe(state == State::Doing ? CommonSE::tap : CommonSE::enter);
  if (state == State::Doing) OpenDetailWindow();
  if (state == State::Complete) StartTask(CollectTrainingAutoResult());
  if (state == State::InDisaster) ShowDisaster();
}

// A set screen also makes ShowDisaster call playBgm, so the two belong together and the callback
// must be callable.
void HomeScreenTrainingAutoController::LieOver(Object& otherScreen, Callback<> playItsBgm) {
  screen = otherScreen;
  playBgm = std::move(playItsBgm);
}

void HomeScreenTrainingAutoController::OpenDetailWindow() {
  HomeMainGameScreen& home = *HomeSceneController::Instance()->home_screen;
  auto& window = Instantiate<TrainingAutoDetailWindow>(screen ? screen.Get() : home.winParent.Get());
  // Giving up runs Init, which stops the countdown and redraws the balloons from the new state.
  window.Open({*this, [this] { Init(); }});
  // On Home the window closes when the home screen resets. Over another screen it is not tied to
  // Home.
  if (!screen) home.CloseOnReset({window, [&window] { window.Close(); }});
}

void HomeScreenTrainingAutoController::ShowDisaster() {
  const auto resumeBgm = [this] {
    // Over another screen, Home's music would be the wrong one, so that screen's own callback
    // takes over.
    if (screen) return playBgm();
    AudioManager::Instance()->PlayHomeBgm({}, AudioManager::bgm_fade_time, false);
  };
  Instantiate<TrainingAutoDisasterChain>(HomeSceneController::Instance()->ScreenRect.Get())
      .Begin({.onStopped = {*this, [this] { Init(); }}, .onEnd = {*this, resumeBgm}});
}

void HomeScreenTrainingAutoController::Describe(Description& d) {
  using T = HomeScreenTrainingAutoController;
  d.Members<&T::marker, &T::ikuseiButtonMask, &T::doingBalloon, &T::doingBalloonTimeText, &T::completeBalloon,
            &T::disasterObject, &T::disasterBalloonTimeText, &T::disasterBalloonNumText, &T::countdownView>();
}

// ---- the window

static std::vector<std::shared_ptr<MyCardInfo>> CardsOf(const TrainingAutoPartyInfo& party) {
  // The order is main character, sub characters, support card, and the icons appear in that order.
  // Null entries are erased because Open dereferences each card: a main, two subs and a null
  // support give three icons.
  std::vector cards{Store().my_card->GetCardInfo(party.mainCharRowId)};
  for (const int rowId : party.subCharRowIds) cards.push_back(Store().my_card->GetCardInfo(rowId));
  cards.push_back(party.supportCard);
  std::erase(cards, nullptr);
  return cards;
}

void TrainingAutoDetailWindow::Open(Callback<> onGivenUp) {
  onUpdateView = std::move(onGivenUp);
  // The copy lets GiveUp name the training that the window was opened for, even if the shared info
  // changes meanwhile.
  completeTime = trainingAutoHomeInfo->completeTime;
  // The party info must be present here; the button opens this window in the Doing state alone.
  const TrainingAutoPartyInfo& party = trainingAutoHomeInfo->partyInfo.value();
  for (const auto& card : CardsOf(party)) {
    auto& icon = Instantiate<PartnerKyaraImg>(&Object::Create("Member", partyIconParents.Get()));
    icon.object.SetLocalScale(0.7f);
    icon.Init(card->card_id, card->level, false, false, 0, false);
  }
  partyName->SetText(party.partyName);
  spotName->SetText(Store().resin_table->GetInfo(party.resinId).name);
  window->Open();
  countdownView->StartCountdown(timeText, completeTime);
}

Task<> TrainingAutoDetailWindow::GiveUp() {
  // If the training was not given up, the window stays open and the button is not told.
  if (!co_await GiveUpTrainingAuto(completeTime)) co_return;
  // The callback comes first, because the window destroys itself once it has closed.
  onUpdateView();
  Close();
}

void TrainingAutoDetailWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  using T = TrainingAutoDetailWindow;
  d.Members<&T::partyName, &T::spotName, &T::timeText, &T::partyIconParents, &T::countdownView, &T::OnTouchGiveUp>();
}
