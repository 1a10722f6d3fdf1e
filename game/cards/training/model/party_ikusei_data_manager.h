// PartyIkuseiDataManager: the model behind the screens that list, grow and sell training cards, form their parties and
// start a run. Each entry into such a screen makes a fresh one and chooses its view:
//
//   PartyScreenManager::InitPartyIkuseiScreenData().InitPartyEditView();
//   IkuData().party.SetIkuseiOpenNo(2);  // anywhere below that screen
#pragma once

#include "cards/training/model/ikusei_card_info.h"
#include "cards/training/model/party_draft.h"
#include "cards/training/model/selections.h"
#include "data/filters/shibori_info.h"
#include "data/training/training_ids.h"

namespace party {

// What the player has chosen for the next run beside the party. It isn't saved.
struct StartChoices {
  static constexpr Manager::ResinId noSpot{-1};

  Manager::ResinId openResinId = noSpot;
  std::array<Manager::ItemID, 3> useIkuseiItems{Manager::ItemID::none, Manager::ItemID::none, Manager::ItemID::none};
  int selectItemIdx = 0;
  Manager::ItemID useEventItem = Manager::ItemID::none;
  Manager::TrainingTutorialGoalId trainingTutorialGoalId{};
  Manager::MissionCharaId selectedMiniCharaIdInSageBookMemo{};  // the awakened form to aim for; 0: none

  void SetResinId(Manager::ResinId resinId);  // also applies the spot's bans
  int ResinTpCost() const;
  bool NotEnoughTp() const;
  void SetItem(std::span<const Manager::ItemID> items);
  void SetEventItem(Manager::ItemID id);  // an item that calls no disaster empties the slot
  bool IsNeedMaskEventItem() const;
  bool CheckEventItemTime() const;  // whether the chosen item belongs to an event that has ended
};

class PartyIkuseiDataManager {
 public:
  PartyDraft party;
  StartChoices start;
  GrowthSelection growth;
  FarewellSelection farewell;

  // ---- views: what the list is for. Each has a stored filter of its own
  void InitPartyEditView();
  void InitTrainingPartyEditView();  // also empties the item slots
  void OpenPartyEditWindow();        // returns to the view of InitPartyEditView, and keeps the edited parties
  void OpenScenarioSelectWindow();
  void InitPartyIchiran();
  void InitPartyWakare();
  void InitPartyGrowView();
  void InitPartyGrowItemSelectView();  // for the target of `growth`
  static Manager::KyaraViewMode View();
  // Resets the view's filter; `none`: that of the current view.
  static void DefaultShiboriInfo(Manager::KyaraViewMode view);
  static void SaveShiboriInfo();
  static void ChangeSortDirection();

  // ---- starting a run
  bool CannotStartParty() const;
  bool IsBanCard(int rowId) const;  // whether the card is banned in the place that it has in the open party
  // Saves the parties, then starts the run. isTutorialSpot: starts it with the party that the tutorial provides.
  void IkuStartApi(Callback<> apiCallback, bool isTutorialSpot) const;
  // The two awakened forms of the chosen character that the tutorial shows as examples.
  std::vector<Manager::MissionCharaId> GetTutorialScenarioMissionCharacters() const;
  std::string GetTutorialScenarioCharacterName() const;

  // ---- the list of the current view
  std::vector<IkuseiCardInfo> GetDisplayPartyCard() const;
  IkuseiCardInfo ConversionPartyCardInfo(const Manager::MyCardInfo& card, PartnerNo no = PartnerNo::None) const;
  std::string GetCharacterCount() const;  // how many cards the player has and can have: "12/100"
  static bool MaxExpandCardCount();       // whether more slots can be bought

  // ---- the state of its cells
  bool IsScenarioCard(int rowId) const;
  bool IsPartnerCard(IkuseiPartyNo partyNo, int rowId) const;
  bool IsPartyMember(int rowId) const;
  bool IsTrainingPartyCard(int rowId) const;
  bool IsPartyMemberOnSingleSelectView(int rowId) const;  // whether the card fills the slot that is being edited
  bool IsMask(const IkuseiCardInfo& info) const;
  bool GetIsUnTouchable(int rowId) const;
  int GetMultiSelectState(int rowId) const;  // the card's number in the selection, from 1; 0: not selected

  // ---- the slot that the next tapped card fills
  PartnerNo editPartnerNo = PartnerNo::None;
  bool isOpenMultiWin = false;
  void InitMultiWinSelectFrame();
  void UpdateMultiWinSelectFrame();  // call it when a card was placed
  void ChangeMultiWinSelectFrame(PartnerNo partnerNo);

 private:
  Manager::MyCard::Cards ListedCards() const;
  Manager::MyCard::Cards PartnerCandidates() const;
  Manager::MyCard::Cards GrowthMaterials() const;
  Manager::MyCard::Cards GrowthTargets() const;
  bool IsSpare(int rowId) const;  // whether the card is neither guarded nor in use
};

PartyIkuseiDataManager& IkuData();  // the current model

}  // namespace party
