/*
 * Lets the player set the strength of the attack on a disaster and then fight, put it off or give
 * up. Init keeps the party, items and power it is given, fills the window and starts the
 * countdown. The disaster is read from the store, and so is the MP choice, which is saved there at
 * each change and reset once a start or a surrender has gone through. Fighting and giving up both
 * test the time first, then post to the server, and go on only if that succeeds.
 */
#include "mission/entry/visitation_start_confirm_window.h"

#include "battle/mp_meter.h"
#include "cards/awakened/character_views.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/my_mini_parties.h"
#include "data/stories/story_to_read_info.h"
#include "data/training/user_training_data.h"
#include "figures/filters/filter_window.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "mission/entry/disaster_stand.h"
#include "net/disaster_api.h"
#include "net/post_and_wait.h"
#include "resources/scene_manager.h"
#include "util/features.h"
#include "util/text.h"

using namespace Manager;
using HomeData::YakusaiInfo;

static const KnownComponent<VisitationStartConfirmWindow> knownVisitationStartConfirmWindow;

// The factor on the attack for each number of MP, found at MP - 1: 1 MP attacks once, 3 MP count
// as 5 attacks and 5 MP as 10.
constexpr std::array attackOfMp{1, 3, 5, 7, 10};

// Asks the store at each call, so the countdown and the buttons don't work with a copy taken when
// the window opened.
static const YakusaiInfo& Disaster() { return Store().mission_select_info->GetSingleYakusai(); }

// ---- the window

void VisitationStartConfirmWindow::Init(int party, const ItemSelectSetData::ItemIds& use_items,
                                        Awakened::StagePower partyPower) {
  party_num = party;
  useItems = use_items;
  power = partyPower;
  // Slot 0 of a party is its leader.
  const auto leader = Awakened::Owned(Store().my_mini_parties->GetPartyRowId(party, 0));
  sdCharaParent->Show(leader->card_id, leader->set_medal_id);
  totalBonusText->object.SetActive(power.eventBonus > 0);
  ShowDisaster(Disaster());
  StartTask(ShowLimitTime());

  // The clamp keeps the saved choice within the table: a saved 0 becomes 1, and 8 becomes 5.
  // OnUseMpButton relies on this, as it doesn't test its argument.
  useMp = std::clamp(Store().homeScreenDisplayInfo->GetSaveUseMp(), 1, int(attackOfMp.size()));
  // Chips count from 0 and MP from 1, hence the + 1 in both callbacks.
  mpButtons->Bind([this](int chip) { return chip + 1 == useMp; }, [this](int chip) { OnUseMpButton(chip + 1); });
  // Called as if the button had been pressed, which fills the meter and both totals before the
  // window opens.
  OnUseMpButton(useMp);
  z8Window->Open();
}

void VisitationStartConfirmWindow::ShowDisaster(const YakusaiInfo& info) {
  enemy->Show(info);
  enemyNameText->SetText(fmt::format("{}　Lv.{}", info.name, info.level));
  levelClassText->SetText(std::string(DisasterRankName(info)));
  positionImage->object.SetActive(info.pos != MissionCharaPosition::none);
  party::ShowMark(*positionImage, info.pos);
  hpBar->SetFillAmount(HpShare(info));
  hpText->SetText(HpText(info));
}

Task<> VisitationStartConfirmWindow::ShowLimitTime() {
  for (;; co_await Seconds(1)) {
    timeLimitText->SetText(TimeLeftText(Disaster()));
    if (Disaster().IsTimeOver()) co_return;
  }
}

// The attack and the event bonus grow by the same factor: with a total of 12000, 3 MP show 60000.
// The choice is saved at once, so a window opened again starts with it.
void VisitationStartConfirmWindow::OnUseMpButton(int mp) {
  useMp = mp;
  Store().homeScreenDisplayInfo->SetSaveUseMp(mp);
  mpMeter->Init(mp);
  const int times = attackOfMp[size_t(mp) - 1];
  totalAttackText->SetText(Util::Get3DigitSring(power.total * times));
  totalBonusText->SetText(fmt::format("厄災特効ボーナス　{}", power.eventBonus * times));
}

// ---- fighting

void VisitationStartConfirmWindow::OnOKButton() {
  // The time comes before the MP: for a disaster that has gone, the meter isn't asked at all.
  if (Disaster().IsTimeOver()) return TellThatTimeIsOver();
  if (mpMeter->CheckStart()) StartTask(Start());
}

Task<> VisitationStartConfirmWindow::Start() {
  const MissionStartInfo start = Store().story_to_read->miss_info;
  // If the request fails, the window stays open and the saved MP are kept for another try.
  if (!co_await PostAndWait(MissionDisasterStartApi(start.disaster_id, party_num, useMp, useItems))) co_return;
  Store().homeScreenDisplayInfo->ResetSaveUseMp();
  SceneManager::Instance()->LoadScene("Mission");
}

// ---- leaving

// The disaster stays, and the player returns to where they met it.
void VisitationStartConfirmWindow::OnCancelButton() { Store().story_to_read->miss_info.GetReturnCallback()(); }

void VisitationStartConfirmWindow::OnBackButton() { CloseAndDestroy(*z8Window, object); }

void VisitationStartConfirmWindow::OnGiveUpButton() {
  // The time is tested only before the question, not again when the player confirms.
  if (Disaster().IsTimeOver()) return TellThatTimeIsOver();
  Dialog::Confirm(
      "討伐拒否",
      "厄災討伐をあきらめますか？\n\n<color=#ff1568><size=24>※あきらめると厄災レベルが下がります</size></color>",
      {*this, [this] { StartTask(GiveUp()); }})
      .BlueTitle()
      .Show();
}

// The player returns to where they met it. Outside a run, the rest of the chain is skipped.
Task<> VisitationStartConfirmWindow::GiveUp() {
  // A copy, because its callback is used after two waits, during which the store may change.
  const MissionStartInfo start = Store().story_to_read->miss_info;
  if (!co_await PostAndWait(MissionDisasterStopApi())) co_return;
  Store().homeScreenDisplayInfo->ResetSaveUseMp();
  co_await Dialog::Notice("討伐拒否確認", "厄災討伐をあきらめました").BlueTitle().Ask();
  // Holds its own copy of the start data, so it doesn't depend on this window or on the store.
  const auto leave = [start] { start.GetReturnCallback()(); };
  // From ikusei, or without an active GetActiveTrainingAutoYakusai, the player leaves at once.
  // Otherwise the remaining disasters are shown first, and leave is passed on to them.
  if (start.returnPlace == YakusaiStartPlace::ikusei || !Store().mission_select_info->GetActiveTrainingAutoYakusai())
    co_return leave();
  Features::ShowRemainingDisasters(*object.Parent(), Unowned{leave});
}

void VisitationStartConfirmWindow::Describe(Description& d) {
  using T = VisitationStartConfirmWindow;
  d.Members<&T::z8Window, &T::enemy, &T::sdCharaParent, &T::enemyNameText, &T::levelClassText, &T::timeLimitText,
            &T::hpText, &T::totalAttackText, &T::totalBonusText, &T::positionImage, &T::hpBar, &T::mpButtons,
            &T::mpMeter>();
  d.Members<&T::OnOKButton, &T::OnCancelButton, &T::OnBackButton, &T::OnGiveUpButton>();
}
