// PartyMiniCharaDataManager: the model behind a list of awakened characters. Each screen takes a fresh one from
// PartyScreenManager::InitPartyKakuseiScreenData and calls one of its Init operations.
#pragma once

#include "cards/awakened/editor/mini_party_draft.h"
#include "cards/awakened/farewell/farewell_rewards.h"
#include "cards/awakened/growth/growth_plan.h"
#include "data/filters/mission_shibori.h"

namespace party {

// What a view makes of the player's characters. Screens of other features bring rules of their own.
struct MiniListRules {
  using Test = std::function<bool(const Manager::MyMiniInfo&)>;
  static bool Never(const Manager::MyMiniInfo&) { return false; }
  static bool IsInAnyParty(const Manager::MyMiniInfo& character);
  static bool IsInAnyEventParty(const Manager::MyMiniInfo& character);

  // The filter and the order apply to neither of these three.
  std::vector<int> head;       // rows in front; noRow is the entry that empties a slot
  Test isNotAchieved = Never;  // these follow the sorted rows
  Test isLowered = Never;      // and these come last

  Test isMasked = Never;
  Test isInParty = IsInAnyParty;
  Test isInEventParty = IsInAnyEventParty;                             // this mark takes the other's place
  std::function<std::string_view(const Manager::MyMiniInfo&)> reason;  // written on the mask; may be absent
  std::function<std::string_view(const Manager::MyMiniInfo&)> place;   // written on the mark of members; may be absent
};

// The rows that are picked for one farewell.
struct MiniBulkSelection {
  bool isOn = false;
  int limit = Awakened::maxSelectNum;
  std::vector<int> rows;  // in the order of picking

  bool IsFull() const;
  int NumberOf(int rowId) const;  // from 1; 0 when it isn't picked
  void Toggle(int rowId);         // a full one takes no more
};

class PartyMiniCharaDataManager {
 public:
  void InitMiniCharaList();
  void InitLeave();
  void InitGrowth();
  void InitPartyEdit();
  // The candidates for a position of the draft's current party, or of a party in the training ground.
  void InitPartyCharaSelect(Manager::MissionCharaPosition position, const Awakened::NineSlots& members = {},
                            int selectPos = 0);
  // The candidates for slot selectPos of a party in the Caulis event; call it again when either changes.
  void InitContinuousBattle(const std::vector<int>& members, int selectPos);
  // The same for exploring its tower. A party of one slot takes only the event's own character.
  void InitExploreParty(const std::vector<int>& members, int selectPos, Manager::CharaId eventCharacter, int slotId);

  Manager::MissionViewMode viewMode() const { return _viewMode; }
  void SetViewMode(Manager::MissionViewMode mode);  // and loads its filter into the store

  // ---- the list
  void CalculateShiborikomiAndSort();  // the frame calls it whenever it lists anew
  const std::vector<int>& GetShowCardRowIdList() const { return showCardRowIdList; }
  bool IsNotSearchCard() const;  // it shows no character

  // ---- its order. These save the filter
  void OnSortButton();  // reverses it
  static void SaveShibori();
  static void SetIconDisplayType(Manager::IconDisplayType type);
  void SetDefaultIconDisplayType() const;  // what suits the order
  std::string_view GetSearchButtonText() const;

  // ---- single characters
  static bool GetContentClickInfo(int rowId);  // it can't be sent away
  static bool CheckEndOfGrowth(const Manager::MyMiniInfo& info);
  static Awakened::GrowthPlan PlanFor(const Manager::MyMiniInfo& info);

  MiniListRules rules;
  Manager::MissionListContext context;
  MiniBulkSelection bulk;
  MiniPartyDraft draft;
  std::vector<int> stageBuffs;           // of the mission that the party is for, by parameter; else empty
  int oldSelectRowId = Awakened::noRow;  // the character in the slot that is being filled
  bool countsEventBonus = true;          // what the party is for; otherwise no character shows one

 private:
  void CommonInit(Manager::MissionViewMode mode, MiniListRules viewRules);

  Manager::MissionViewMode _viewMode = Manager::MissionViewMode::none;
  std::vector<int> showCardRowIdList;
};

const std::shared_ptr<PartyMiniCharaDataManager>& MiniData();  // the current one
Manager::MissionShibori& MiniFilter();                         // the store's

}  // namespace party
