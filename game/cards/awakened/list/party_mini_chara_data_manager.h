// PartyMiniCharaDataManager: the model behind a list of awakened characters. Each screen takes a fresh one from
// PartyScreenManager::InitPartyKakuseiScreenData and calls one of its Init operations.
#pragma once

#include "cards/awakened/editor/mini_party_draft.h"
#include "cards/awakened/farewell/farewell_rewards.h"
#include "cards/awakened/growth/growth_plan.h"
#include "data/filters/mission_shibori.h"

namespace party {

// How a view sorts and marks the player's characters. Screens of other features bring rules of their own.
struct MiniListRules {
  using Test = std::function<bool(const Manager::MyMiniInfo&)>;
  static bool Never(const Manager::MyMiniInfo&) { return false; }
  static bool IsInAnyParty(const Manager::MyMiniInfo& character);
  static bool IsInAnyEventParty(const Manager::MyMiniInfo& character);

  // These three are exempt from filter and sort order.
  std::vector<int> head;       // row ids at the front; noRow is the entry that empties a slot
  Test isNotAchieved = Never;  // characters that don't meet a stage's conditions follow the sorted ones
  Test isLowered = Never;      // characters that can't be used come last

  Test isMasked = Never;  // greyed out
  Test isInParty = IsInAnyParty;
  Test isInEventParty = IsInAnyEventParty;                             // this mark replaces that of isInParty
  std::function<std::string_view(const Manager::MyMiniInfo&)> reason;  // a text on the mask; may be absent
  // A text on the mark of party members; may be absent.
  std::function<std::string_view(const Manager::MyMiniInfo&)> place;
};

// The characters that are selected to be given away together.
struct MiniBulkSelection {
  bool isOn = false;
  int limit = Awakened::maxSelectNum;
  std::vector<int> rows;  // in the order in which they were selected

  bool IsFull() const;
  int NumberOf(int rowId) const;  // from 1; 0: not selected
  void Toggle(int rowId);         // does nothing if the limit is reached and the row isn't selected
};

class PartyMiniCharaDataManager {
 public:
  void InitMiniCharaList();
  void InitLeave();
  void InitGrowth();
  void InitPartyEdit();
  // For choosing the members of a position in the draft's current party. For a party of the training ground, pass its
  // members, and the slot within the position or NineSlots::bulk.
  void InitPartyCharaSelect(Manager::MissionCharaPosition position, const Awakened::NineSlots& members = {},
                            int selectPos = 0);
  // For choosing the member in slot selectPos of a party in the Caulis event. Call it again when either argument
  // changes.
  void InitContinuousBattle(const std::vector<int>& members, int selectPos);
  // For choosing the member in place selectPos of the party that explores slotId, a part of the Caulis event's tower. A
  // party of one takes only eventCharacter. Call it again when members or selectPos change.
  void InitExploreParty(const std::vector<int>& members, int selectPos, Manager::CharaId eventCharacter, int slotId);

  Manager::MissionViewMode viewMode() const { return _viewMode; }
  void SetViewMode(Manager::MissionViewMode mode);  // also loads the mode's filter into the store

  // ---- the list
  void CalculateShiborikomiAndSort();  // the list window calls it whenever it lists the characters anew
  const std::vector<int>& GetShowCardRowIdList() const { return showCardRowIdList; }
  bool IsNotSearchCard() const;  // whether the list is empty

  // ---- the sort order. These save the filter
  void OnSortButton();  // reverses the order
  static void SaveShibori();
  static void SetIconDisplayType(Manager::IconDisplayType type);
  void SetDefaultIconDisplayType() const;  // the display that suits the sort order
  std::string_view GetSearchButtonText() const;

  // ---- single characters
  static bool GetContentClickInfo(int rowId);                     // true if the character can't be given away
  static bool CheckEndOfGrowth(const Manager::MyMiniInfo& info);  // true if nothing is left to strengthen
  static Awakened::GrowthPlan PlanFor(const Manager::MyMiniInfo& info);

  MiniListRules rules;
  Manager::MissionListContext context;
  MiniBulkSelection bulk;
  MiniPartyDraft draft;
  // How the stage of the coming mission weighs each parameter; empty if there is no mission.
  std::vector<int> stageBuffs;
  int oldSelectRowId = Awakened::noRow;  // the character that is in the slot now
  bool countsEventBonus = true;  // whether event bonuses count for the party's purpose. If not, no character shows one

 private:
  void CommonInit(Manager::MissionViewMode mode, MiniListRules viewRules);

  Manager::MissionViewMode _viewMode = Manager::MissionViewMode::none;
  std::vector<int> showCardRowIdList;
};

const std::shared_ptr<PartyMiniCharaDataManager>& MiniData();  // the current model
Manager::MissionShibori& MiniFilter();                         // the filter in the store

}  // namespace party
