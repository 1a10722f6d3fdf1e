// PartyDraft: the screens' working copy of the five parties, with the scenario card and the friend slot that they
// share. Cards are named by row id: -1 is none, -2 a friend's card.
#pragma once

#include "cards/training/model/party_limits.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "engine/callback.h"

class Random;

namespace party {

constexpr int noCard = -1, friendsCard = -2;
// Returns the name as it can be saved, shortened if need be, or none if it can't be used. A dialog tells the player of
// both.
std::optional<std::string> CheckPartyName(const std::string& name);

// None: the scenario card's slot.
enum class PartnerNo : int32_t { None = -1, Partner_1, Partner_2, Partner_3, Partner_4, Partner_5 };
constexpr PartnerNo allSlots[] = {PartnerNo::None,      PartnerNo::Partner_1, PartnerNo::Partner_2,
                                  PartnerNo::Partner_3, PartnerNo::Partner_4, PartnerNo::Partner_5};

struct AutoEditTerm {
  Manager::SortBonus param = Manager::SortBonus::none;
  bool isEventBonus = false;  // cards with an event's bonus come first
};

class PartyDraft {
 public:
  using Slots = Manager::MyCardParties::Slots;

  void Load();  // copies the store's parties, and empties the friend slot

  IkuseiPartyNo openIkuseiPartyNo{};  // the open party, which is the one that is shown
  int scenarioCardRowId = noCard;
  int dummyScenarioCardRowId = noCard;  // the choice so far, while the player is choosing a scenario card
  std::array<Slots, partyCount> partyRowIdListDic{};
  std::array<std::string, partyCount> partyNameDic;
  Manager::MyCardInfo friendCardInfo;  // the card in the friend slot: a friend's, one of the player's own, or none
  std::string useFriendId;             // the player who lends it; empty if it isn't a friend's

  const Slots& OpenParty() const { return partyRowIdListDic[size_t(openIkuseiPartyNo)]; }
  const std::string& OpenPartyName() const { return partyNameDic[size_t(openIkuseiPartyNo)]; }
  int RowIdAt(PartnerNo slot) const;                 // in the open party
  Manager::MyCardInfo CardAt(PartnerNo slot) const;  // the card's present record
  bool useFriendCard() const { return friendCardInfo.row_id == friendsCard; }

  // ---- editing. A card that is placed leaves its former slot; the card that it replaces moves there
  void SetIkuseiOpenNo(int openNo);                 // openNo: from 0, an IkuseiPartyNo. Also stores it on this device
  void SetPartyName(const std::string& partyName);  // shortens the name if need be
  // swipeCard: in the open party the former scenario card takes the partner's slot. Otherwise the slot is emptied.
  void SetScenarioCard(int rowId, bool swipeCard);
  void SetPartyPartnerCard(IkuseiPartyNo partyNo, PartnerNo partnerNo, int rowId);
  void SetPartyPartnerCard(IkuseiPartyNo partyNo, std::span<const int> rowIds);
  void SetFriendCard(int rowId);                    // fills the friend slot with a card of the player's own
  void SetFriendCard(const std::string& friendId);  // fills it with the card that this player lends
  bool CanClearParty() const;
  void ClearParty();

  // ---- automatic formation
  void AutoEditParty(AutoEditTerm term);
  void AutoEditParty(AutoEditTerm term, Random& random);
  void TutorialAutoHensei();  // fills the open party with the rarest cards
  // Returns the card to put into an empty scenario slot, if possible one that is in no party; -1 if there is none.
  static int GetFillEmptyScenarioCardRowId();

  // ---- the open party
  bool IsTrainingOpenParty() const;  // the party is in a run
  bool FullCardPartyEdit() const;    // all partner slots are filled, or the player has no more cards to fill them
  bool IsNoNullParty() const;        // contrary to its name: true if a slot is empty
  bool NeedCheckWindowSetScenarioCard(int setRowId) const;  // true if another party would lose this card as a partner
  std::vector<std::string> GetBanCardNamesOpenParty() const;
  std::array<int, 5> GetCurrentParamValue() const;  // the sums of the partners' bonus rates, from passion to pride

  // ---- the open party's event bonus, in per cent
  float GetTotalTokkouValue() const;
  bool IsActiveEventEffect(int rowId) const;  // false if higher bonuses have used up the maximum

  // ---- saving
  struct Change {
    bool changed = false, scenarioChanged = false;
    std::vector<Manager::MyCardParties::Info> parties;  // the parties that differ from the stored ones
  };
  Change CheckPartyChange() const;
  // Also sends changed locks and favourites. False: there was nothing to save, and the callback doesn't run.
  bool CallPartyUpdateApi(Callback<> callback) const;
};

// ---- single cards
// An empty record for any row that isn't owned. The reference is valid until cards are removed.
const Manager::MyCardInfo& OwnedCard(int rowId);
const Manager::CharacterCardTable::Info& MasterOf(int rowId);
Manager::MyCard::Cards RarestFirst(Manager::MyCard::Cards cards);
bool IsPartnerBan(Manager::CardId id);   // whether the card is banned as a partner at the chosen spot
bool NeedCheckWindowBanCard(int rowId);  // whether the card is banned as the scenario card
// A card's event bonus, in per cent. isAuto: counts only events that have begun.
float GetTokkouValue(const Manager::MyCardInfo& info, bool isAuto);
float GetEventCardValue(const Manager::MyCardInfo& info);  // only for the player's own cards
// The card that the player grows in the tutorial; -1 when all have their highest level.
int GetTutorialHighRarityCardRowId();

}  // namespace party
