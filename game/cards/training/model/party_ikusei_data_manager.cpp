/*
 * Holds the state that the card screens share and sends the request that starts a run.
 * PartyScreenManager owns one data object, which IkuData creates on demand. The Init methods reset
 * the part that their screen uses and then switch the view in the store's filter. The chosen spot
 * also sets the bans that the party checks read, so it has to be set through SetResinId. Starting
 * a run first saves the party draft and then posts the choices.
 */
#include "cards/training/model/party_ikusei_data_manager.h"

#include "cards/training/model/party_screen_manager.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/items/item_tables.h"
#include "data/master/server_now.h"
#include "data/mission/my_mini.h"
#include "data/player/tutorial_util.h"
#include "data/sage/target_form.h"
#include "data/training/ikusei_select_info.h"
#include "data/training/resin_tables.h"
#include "data/training/user_training_data.h"
#include "net/api_manager.h"
#include "net/training_api.h"
#include "shell/stamina.h"

namespace party {

using namespace Manager;
using TutorialUtil::KobetsuType;

static ItemType TypeOf(ItemID id) { return Store().item_table->GetInfo(id).type; }

// ---- PartyScreenManager

PartyScreenManager& PartyScreenManager::Instance() {
  static Ref<PartyScreenManager> instance;
  if (!instance) instance = Object::Create("PartyScreenManager").Add<PartyScreenManager>();
  return *instance;
}

// Replaces the shared data, so a reference obtained earlier from IkuData must not be used after
// this call.
PartyIkuseiDataManager& PartyScreenManager::InitPartyIkuseiScreenData() {
  return *(Instance().ikuData = std::make_shared<PartyIkuseiDataManager>());
}

// Data created here is as constructed: the stored parties aren't in it until InitPartyEditView
// loads them.
PartyIkuseiDataManager& IkuData() {
  const auto& current = PartyScreenManager::Instance().ikuData;
  return current ? *current : PartyScreenManager::InitPartyIkuseiScreenData();
}

// ---- StartChoices

void StartChoices::SetResinId(ResinId resinId) {
  openResinId = resinId;
  const ResinTable::Info& spot = Store().resin_table->GetInfo(resinId);
  Store().user_training_data->SetBanKyara(spot.ban_chara, spot.ban_card);
}

int StartChoices::ResinTpCost() const { return Store().ikusei_select_info->TpCostOf(openResinId); }
// Having exactly the cost is enough: 30 points pay for a spot that costs 30.
bool StartChoices::NotEnoughTp() const { return RecoverStored(StaminaKind::TP).points < ResinTpCost(); }

// The list has to fill all places, unused ones included. With any other length the former items
// stay.
void StartChoices::SetItem(std::span<const ItemID> items) {
  if (items.size() != useIkuseiItems.size()) return Debug::Log("@Log 指定しているアイテム数がおかしい");
  std::ranges::copy(items, useIkuseiItems.begin());
}

void StartChoices::SetEventItem(ItemID id) {
  const ItemType type = TypeOf(id);
  // An item of any other type clears the earlier choice instead of keeping it.
  useEventItem = type == ItemType::yakusai_appearance_rate || type == ItemType::disaster_fixed_item ? id : ItemID::none;
}

// One condition is enough to mask the item: an unfinished tutorial, too few characters (9 mask it,
// 10 don't) or a spot outside the event.
bool StartChoices::IsNeedMaskEventItem() const {
  constexpr int fewestCharacters = 10;
  return !TutorialUtil::TutorialEnd() || TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission) ||
         Store().my_mini->GetCardCount() < fewestCharacters || !Store().event_info->IsResinEvent(openResinId);
}

// True if the event is over while one of its items is still chosen. One such type is set among the
// ordinary items, so those are searched too.
bool StartChoices::CheckEventItemTime() const {
  const auto callsDisasters = [](ItemID id) { return TypeOf(id) == ItemType::super_class_yakusai_appear_up; };
  return Store().eventTable->GetEventEnd(Store().event_info->GetEventId()) < ServerNow() &&
         (useEventItem != ItemID::none || std::ranges::any_of(useIkuseiItems, callsDisasters));
}

// ---- views

static ShiboriInfo& Filter() { return *Store().shibori_info; }

// Discards unsaved edits, since Load copies the stored parties over the draft.
void PartyIkuseiDataManager::InitPartyEditView() {
  isOpenMultiWin = false;
  editPartnerNo = PartnerNo::None;
  start.SetResinId(StartChoices::noSpot);
  party.Load();
  start.selectedMiniCharaIdInSageBookMemo = SageBookMissionCharacter::SelectedMissionCharaId();
  OpenPartyEditWindow();
}

void PartyIkuseiDataManager::InitTrainingPartyEditView() {
  // The new value is built before it is assigned, so the tutorial goal survives while the other
  // choices return to their defaults.
  start = {.trainingTutorialGoalId = start.trainingTutorialGoalId};
  InitPartyEditView();
}

// Changes the view alone, so edits in the draft are kept, unlike with InitPartyEditView.
void PartyIkuseiDataManager::OpenPartyEditWindow() { Filter().SetView(KyaraViewMode::party); }

void PartyIkuseiDataManager::OpenScenarioSelectWindow() {
  editPartnerNo = PartnerNo::None;
  Filter().SetView(KyaraViewMode::party_scenario);
}

void PartyIkuseiDataManager::InitPartyIchiran() {
  // Replaces the bans of the spot chosen last, which would otherwise still apply to this list.
  start.SetResinId(StartChoices::noSpot);
  Filter().SetView(KyaraViewMode::ichiran);
}

void PartyIkuseiDataManager::InitPartyWakare() {
  farewell.ClearSelectWakareCard();
  start.SetResinId(StartChoices::noSpot);
  Filter().SetView(KyaraViewMode::wakare);
}

void PartyIkuseiDataManager::InitPartyGrowView() {
  growth.growTargetCardRowId = noCard;
  start.SetResinId(StartChoices::noSpot);
  Filter().SetView(KyaraViewMode::kyoka_select);
}

void PartyIkuseiDataManager::InitPartyGrowItemSelectView() {
  growth.Begin();
  Filter().SetView(KyaraViewMode::kyoka);
}

KyaraViewMode PartyIkuseiDataManager::View() { return Filter().actual_view; }

void PartyIkuseiDataManager::DefaultShiboriInfo(KyaraViewMode view) {
  Filter().SetDefaultValue(view == KyaraViewMode::none ? View() : view);
  SaveShiboriInfo();
}

void PartyIkuseiDataManager::SaveShiboriInfo() { Filter().SaveShibori(Filter()); }

void PartyIkuseiDataManager::ChangeSortDirection() {
  Filter().jun_direction = !Filter().jun_direction;
  SaveShiboriInfo();
}

// ---- starting a run

bool PartyIkuseiDataManager::CannotStartParty() const {
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei)) return party.scenarioCardRowId == noCard;
  if (Store().resin_table->GetInfo(start.openResinId).country == KuniType::courtyard) return false;
  return !party.FullCardPartyEdit() || !party.useFriendCard();
}

// The scenario card and the partners follow different bans. A card with neither role in the open
// party isn't reported, even if the spot bans it.
bool PartyIkuseiDataManager::IsBanCard(int rowId) const {
  if (IsScenarioCard(rowId)) return NeedCheckWindowBanCard(rowId);
  const CardId id = (rowId == friendsCard ? party.friendCardInfo : OwnedCard(rowId)).card_id;
  return IsPartnerCard(party.openIkuseiPartyNo, rowId) && IsPartnerBan(id);
}

void PartyIkuseiDataManager::IkuStartApi(Callback<> apiCallback, bool isTutorialSpot) const {
  const IkuseiPartyNo partyNo = isTutorialSpot ? IkuseiPartyNo::TutorialSpot : party.openIkuseiPartyNo;
  const auto ownKind = party.useFriendCard() ? IkuseiCardSlotType::FriendCard : IkuseiCardSlotType::MyCard;
  const auto slotKind = isTutorialSpot ? IkuseiCardSlotType::tutorialSpotParty : ownKind;
  // Works on copies, because it may run after the save has been answered, when the choices or the
  // whole data object may have been replaced.
  const auto post = [=, choices = start, support = party.friendCardInfo, friendId = party.useFriendId] {
    // Only the player's own card has a row id from 0 up; for a friend's card or an empty slot
    // support_card isn't touched here.
    if (support.row_id >= 0) Store().user_training_data->support_card = std::make_shared<MyCardInfo>(support);
    const std::vector items(choices.useIkuseiItems.begin(), choices.useIkuseiItems.end());
    ApiManager::Instance()->Post(TrainingStartApi(choices.openResinId, partyNo, slotKind, support.row_id, friendId,
                                                  items, choices.useEventItem, choices.trainingTutorialGoalId),
                                 apiCallback);
  };
  // When there is nothing to save, the callback won't run, so the start has to be posted directly.
  if (!party.CallPartyUpdateApi(Unowned{post})) post();
}

// Returns the character's fifth form, and a form from the upper half that its country prefers.
std::vector<MissionCharaId> PartyIkuseiDataManager::GetTutorialScenarioMissionCharacters() const {
  constexpr int secondForm[mainCharaCount] = {6, 6, 6, 6, 7, 7, 7, 7, 7, 8, 8, 8, 8, 10, 10, 10, 10, 9, 9, 9, 9};
  const CharaId character = MasterOf(party.dummyScenarioCardRowId).chara_id;
  if (!CharacterInfoTable::IsMainChara(character)) return {};
  const int index = int(character) - 1;
  return {MissionCharaId(10 * index + 5), MissionCharaId(10 * index + secondForm[index])};
}

std::string PartyIkuseiDataManager::GetTutorialScenarioCharacterName() const {
  return Store().chara_info_table->AllRows().Get(MasterOf(party.dummyScenarioCardRowId).chara_id).chara_name;
}

// ---- the slot that is being edited

static PartnerNo FirstEmptySlot(const PartyDraft::Slots& slots, int from) {
  for (int step = 0; step < partnerCount; ++step)
    if (const int slot = (from + step) % partnerCount; slots[size_t(slot)] == noCard) return PartnerNo(slot);
  return PartnerNo::None;
}

void PartyIkuseiDataManager::InitMultiWinSelectFrame() {
  editPartnerNo = FirstEmptySlot(party.OpenParty(), 0);
  // None also stands for the scenario slot, which can't be edited during a run, so the frame falls
  // back to the first partner.
  if (editPartnerNo == PartnerNo::None && Store().user_training_data->IsIkusei()) editPartnerNo = PartnerNo::Partner_1;
}

// Moves on after a card is placed. With the second slot framed and the third empty, the frame goes
// to the third. When the partners are full, it goes to the scenario slot if that is empty, and
// otherwise stays.
void PartyIkuseiDataManager::UpdateMultiWinSelectFrame() {
  const PartnerNo empty = FirstEmptySlot(party.OpenParty(), std::max(int(editPartnerNo), 0));
  if (empty != PartnerNo::None || party.scenarioCardRowId == noCard) editPartnerNo = empty;
}

void PartyIkuseiDataManager::ChangeMultiWinSelectFrame(PartnerNo partnerNo) {
  // The party in a run can't be edited at all; in the others only the scenario slot is locked,
  // since they share that card.
  if (party.IsTrainingOpenParty() || (Store().user_training_data->IsIkusei() && partnerNo == PartnerNo::None)) return;
  editPartnerNo = partnerNo;
}

}  // namespace party
