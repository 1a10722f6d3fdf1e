/*
 * Runs the editor of ten-slot parties on top of a draft. Taps, long presses, tab changes and
 * automatic formation work on the draft, and RefreshBunnerCard then redraws slots, sums, rank and
 * leader from it and tells the owner through onRedrawn. Init has to come before Open, because it
 * fetches the model and draws the first party. Edits reach the server through CallPartyUpdateApi:
 * Close waits for it before the window goes, while SaveParties starts it without waiting for the
 * result.
 */
#include "cards/awakened/editor/mini_chara_party_edit_common_process.h"

#include <numeric>

#include "cards/awakened/editor/mini_skill_check_win.h"
#include "cards/awakened/editor/select_mini_chara_view.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/party/edit_windows.h"
#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "figures/filters/filter_window.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"

namespace party {

using namespace Awakened;
using namespace Manager;

static const KnownComponent<PartyMiniBanner> knownBanner;
static const KnownComponent<MiniCharaPartyEditCommonProcess> knownMiniCharaPartyEditCommonProcess;

constexpr int tabCount = 5;

void PartyMiniBanner::Init(int row_id, bool show_tokkou, bool isCounted) {
  // An empty slot comes here with noRow, and the result is dereferenced all the same: the code
  // relies on Owned giving a record for it, whose row_id RivalInit then recognises as empty.
  const MyMini::Card character = Owned(row_id);
  RivalInit(*character);
  EventBonusBadge& badge = object.Get<CharacterFace>()->EventBonus();
  badge.Show(*character, show_tokkou && IsMissionCharaEventStarted(row_id));
  badge.SetCounted(isCounted);
}

// Works from the given record alone and doesn't look it up among the player's own characters, so
// it also suits those of others.
void PartyMiniBanner::RivalInit(const MyMiniInfo& info) {
  CharacterFace& face = *object.Get<CharacterFace>();
  info.row_id == noRow ? face.Clear("slot_empty") : face.Show(info, {.rank = true}, false);
}

Z8Button& PartyMiniBanner::Button() const { return *object.Get<Z8Button>(); }

void MiniCharaPartyEditCommonProcess::Init(Callback<> callback, bool tokkouActiveFlag, Callback<> redrawn) {
  dataManager = MiniData();
  dataManager->context.screen = ForgingPartyViewMode::Yakusai;
  closeCallback = std::move(callback);
  onRedrawn = std::move(redrawn);
  showTokkou = tokkouActiveFlag;
  for (int slot = 0; slot < slotCount; ++slot) {
    miniCharaBanners[slot]->Button().OnClick.Add(*this, [this, slot] { NormalClick(slot); });
    miniCharaBanners[slot]->Button().OnLongClick.Add(*this, [this, slot] { LongClick(slot); });
  }
  // Chips past the number of parties are switched off: with three parties, tabs 0 to 2 are on, 3
  // and 4 off.
  for (int tab = 0; tab < tabCount; ++tab) partyTab->ShowChip(tab, tab < Draft().PartyCount());
  // This draws the first party and thereby runs onRedrawn, so the callbacks and showTokkou must be
  // set by now.
  OpenParty(Draft().LoadTabNum());
  partyTab->Bind([this](int tab) { return Draft().GetActualPartyTab() == tab + 1; },
                 [this](int tab) { OpenParty(tab); });
}

void MiniCharaPartyEditCommonProcess::Open(Callback<> callback) { window->Open(std::move(callback)); }

void MiniCharaPartyEditCommonProcess::OpenParty(int partyNum) {
  // Tabs count from 0 but GetActualPartyTab from 1, so tab 2 is compared as 3. A tap on the open
  // tab does nothing. A fresh draft has no current party, which is why the first call from Init
  // gets through.
  if (Draft().GetActualPartyTab() == partyNum + 1) return;
  Draft().SetActualPartyTab(partyNum);
  RefreshBunnerCard();
}

void MiniCharaPartyEditCommonProcess::RefreshBunnerCard() {
  // Event bonuses don't add up: the party has the greatest one, and only the slot that gives it is
  // marked as counted.
  const MiniPartyDraft::EventBonus bonus = Draft().BestEventBonus();
  for (int slot = 0; slot < slotCount; ++slot)
    miniCharaBanners[slot]->Init(Draft().Rows()[slot], showTokkou, slot == bonus.maxSpecialBonusCharaIndex);
  // Hides the whole box around the text, not just the number.
  tokkouText->object.Parent()->SetActive(showTokkou);
  tokkouText->SetText(fmt::format("特効 {}%", bonus.specialBonusNum));

  // One text per parameter, in the order of GetParams; paramsText must have at least as many
  // entries. The rank depends on the total over all parameters: sums of 100, 200 and 300 are
  // ranked as 600.
  const std::vector<int> sums = Draft().GetParams();
  for (size_t i = 0; i < sums.size(); ++i) paramsText[i]->SetText(std::to_string(sums[i]));
  const int total = std::reduce(sums.begin(), sums.end());
  const MissionTeamRank rank = Store().global_info->GetMissionTeamRank(total);
  allParamText->SetText(std::to_string(total));
  ShowMark(*teamRankImage, fmt::format("team_rank_{}", int(rank)));
  teamRankNameText->SetText(std::string(GlobalInfo::GetTeamRankText(rank)));
  SetLeader();
  // Comes last, so that the owner finds the slots and sums already up to date.
  onRedrawn();
}

void MiniCharaPartyEditCommonProcess::SetLeader() {
  const MyMini::Card leader = Owned(Draft().Rows()[leaderSlot]);
  leaderCharaParent->Show(leader->card_id, leader->set_medal_id);
}

// Translates the slot into a position and a place within it: slot 5 is the second place of the
// second position, so its select position is 1. The leader's slot 0 has select position 1.
void MiniCharaPartyEditCommonProcess::NormalClick(int pos) {
  auto& view = Instantiate<SelectMiniCharaView>(&object);
  view.Init(SelectPosOf(pos), GetMissionCharaPosition(pos), {*this, [this] { RefreshBunnerCard(); }});
  view.tutorial = tutorial;
  view.asksForDetails = !detailsTutorial;
  view.Open();
}

// The details can change the character itself, so the party is drawn again when they close.
void MiniCharaPartyEditCommonProcess::LongClick(int pos) {
  Object* const layer = detailsTutorial ? &WindowLayer(object) : nullptr;  // the details open below the guide
  Store().ShowMiniShousai(Draft().Rows()[pos], {*this, [this] { RefreshBunnerCard(); }}, layer, detailsTutorial);
}

void MiniCharaPartyEditCommonProcess::SkillInfo() {
  Instantiate<MiniSkillCheckWin>(&WindowLayer(object)).Init(Draft().Rows());
}

void MiniCharaPartyEditCommonProcess::SetAutoParty() {
  // Runs when the player has accepted the terms, and replaces the whole party in the draft. The
  // event bonus counts only in an editor that shows such bonuses, whatever the window passes.
  const auto form = [this](SortBonus bonus, bool isEventBonus) {
    Draft().SelectionAuto(bonus, isEventBonus && showTokkou);
    RefreshBunnerCard();
  };
  auto& terms = Instantiate<PartnerKyaraAutoHenseiWin>(&WindowLayer(object));
  terms.Init(false, {*this, form}, AutoHenseiView::mini_kyara, {});
  terms.OfferEventBonus(showTokkou);
}

void MiniCharaPartyEditCommonProcess::Close() {
  // Runs once the save is through, or at once if there is nothing to save, so closeCallback can
  // rely on the saved state.
  const auto close = [this] {
    dataManager->SetViewMode(MissionViewMode::none);
    CloseAndDestroy(*window, object);
    closeCallback();
  };
  Draft().CallPartyUpdateApi({*this, close});
}

void MiniCharaPartyEditCommonProcess::SaveParties() const {
  // OnDisable can come before Init, when there is no model yet, or while the game shuts down, when
  // the singletons may be gone already. Either would crash here without these checks.
  if (dataManager && DataManager::Instance() && ApiManager::Instance()) Draft().CallPartyUpdateApi();
}

void MiniCharaPartyEditCommonProcess::Describe(Description& d) {
  using T = MiniCharaPartyEditCommonProcess;
  d.Members<&T::window, &T::partyTab, &T::miniCharaBanners, &T::leaderCharaParent, &T::teamRankImage,
            &T::teamRankNameText, &T::allParamText, &T::tokkouText, &T::paramsText, &T::SkillInfo, &T::SetAutoParty,
            &T::Close>();
}

}  // namespace party
