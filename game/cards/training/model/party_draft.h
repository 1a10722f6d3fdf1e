// PartyDraft: the working copy of the five parties, with the scenario card and the friend slot that they share.
// Cards are named by row id: -1 is none, -2 a friend's card.
#pragma once

#include "cards/training/model/party_limits.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "engine/callback.h"

class Random;

namespace party {

constexpr int noCard = -1, friendsCard = -2;
// The name as it can be kept, perhaps shortened, or none. A dialog tells the player about either.
std::optional<std::string> CheckPartyName(const std::string& name);

enum class PartnerNo : int32_t { None = -1, Partner_1, Partner_2, Partner_3, Partner_4, Partner_5 };  // None: scenario
constexpr PartnerNo allSlots[] = {PartnerNo::None,      PartnerNo::Partner_1, PartnerNo::Partner_2,
                                  PartnerNo::Partner_3, PartnerNo::Partner_4, PartnerNo::Partner_5};

struct AutoEditTerm {
  Manager::SortBonus param = Manager::SortBonus::none;
  bool isEventBonus = false;  // cards with an event's bonus come first
};

class PartyDraft {
 public:
  using Slots = Manager::MyCardParties::Slots;

  void Load();  // from the store; the friend slot is emptied

  IkuseiPartyNo openIkuseiPartyNo{};
  int scenarioCardRowId = noCard;
  int dummyScenarioCardRowId = noCard;  // chosen so far, while a scenario card is being chosen
  std::array<Slots, partyCount> partyRowIdListDic{};
  std::array<std::string, partyCount> partyNameDic;
  Manager::MyCardInfo friendCardInfo;  // in the friend slot: a friend's card, an own one, or none
  std::string useFriendId;

  const Slots& OpenParty() const { return partyRowIdListDic[size_t(openIkuseiPartyNo)]; }
  const std::string& OpenPartyName() const { return partyNameDic[size_t(openIkuseiPartyNo)]; }
  int RowIdAt(PartnerNo slot) const;                 // of the open party
  Manager::MyCardInfo CardAt(PartnerNo slot) const;  // as it is now
  bool useFriendCard() const { return friendCardInfo.row_id == friendsCard; }

  // ---- editing. A card that is placed leaves its former slot, which takes the card that it displaces
  void SetIkuseiOpenNo(int openNo);
  void SetPartyName(const std::string& partyName);  // as far as it can be kept
  void SetScenarioCard(int rowId, bool swipeCard);  // without swipeCard its former slot is emptied
  void SetPartyPartnerCard(IkuseiPartyNo partyNo, PartnerNo partnerNo, int rowId);
  void SetPartyPartnerCard(IkuseiPartyNo partyNo, std::span<const int> rowIds);
  void SetFriendCard(int rowId);
  void SetFriendCard(const std::string& friendId);
  bool CanClearParty() const;
  void ClearParty();

  // ---- automatic formation
  void AutoEditParty(AutoEditTerm term);
  void AutoEditParty(AutoEditTerm term, Random& random);
  void TutorialAutoHensei();
  static int GetFillEmptyScenarioCardRowId();  // -1 without any card

  // ---- the open party
  bool IsTrainingOpenParty() const;  // it is in a run
  bool FullCardPartyEdit() const;    // the player has no card left for its partner slots, or no slot
  bool IsNoNullParty() const;        // it has an empty place
  bool NeedCheckWindowSetScenarioCard(int setRowId) const;  // another party would lose this partner
  std::vector<std::string> GetBanCardNamesOpenParty() const;
  std::array<int, 5> GetCurrentParamValue() const;  // the partners' bonus rates together, passion to pride

  // ---- its event bonus, in per cent
  float GetTotalTokkouValue() const;
  bool IsActiveEventEffect(int rowId) const;  // false: higher bonuses have filled the cap

  // ---- saving
  struct Change {
    bool changed = false, scenarioChanged = false;
    std::vector<Manager::MyCardParties::Info> parties;  // those that differ from the stored ones
  };
  Change CheckPartyChange() const;
  // Also sends changed flags of cards. False: there was nothing to save, and the callback doesn't run.
  bool CallPartyUpdateApi(Callback<> callback) const;
};

// ---- single cards
const Manager::MyCardInfo& OwnedCard(int rowId);  // an empty record for any other row; good until cards are removed
const Manager::CharacterCardTable::Info& MasterOf(int rowId);
Manager::MyCard::Cards RarestFirst(Manager::MyCard::Cards cards);
bool IsPartnerBan(Manager::CardId id);                               // at the chosen spot
bool NeedCheckWindowBanCard(int rowId);                              // it can't be the scenario card
float GetTokkouValue(const Manager::MyCardInfo& info, bool isAuto);  // isAuto: only of events that have begun
float GetEventCardValue(const Manager::MyCardInfo& info);
int GetTutorialHighRarityCardRowId();  // the card that the tutorial grows; -1 when all are at their cap

}  // namespace party
