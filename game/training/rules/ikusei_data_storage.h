// IkuseiDataStorage: all of a run that must outlive an interruption, as a plain value. Its maps and sets keep the order
// in which they were filled: lotteries and reports depend on it.
#pragma once

#include "core/ordered_set.h"
#include "data/items/item_tables.h"
#include "data/training/run_values.h"
#include "data/training/skill_tables.h"

namespace Ikusei {

using Manager::MedalId, Manager::IkuseiData::IkuEffectType;
using SkillEffect = Manager::IkuseiData::TrainingSkillEffectTable::Info;
using SkillTerm = Manager::IkuseiData::TrainingSkillTermsTable::Info;

// A skill of a partner's card.
struct SkillInfo {
  int elapsedTurnCount = 0;  // of the period for which it is in force
  int activationCount = 0;   // periods that have ended
  PartnerType possessionPartnerCharacter{};
  Manager::IkuseiData::TrainingSkillDataTable::Info data;
  std::vector<SkillEffect> effectList;
  std::vector<SkillTerm> termList;

  void LookUp(Manager::IkuseiData::IkuSkillId id, int level);  // fills the three from the master data
  bool HasEffect(IkuEffectType type) const {
    return std::ranges::count(effectList, type, &SkillEffect::effect_type) > 0;
  }
};

// What the effect_type of an item's effect means for a run.
enum class ItemEffectType : int32_t {
  Stamina = 1,
  GiveChance,  // points on the chance that a partner gives a characteristic
  Condition,   // its code
  ParamGain,   // a factor; those of several items are added up
  CommuStamina,
  SubEpisodeChance,
  GreatSuccessChance,
  RestFactor,
  CharacteristicOfType,  // its code
  FixedCharacteristic,
  AlwaysInUse = 14,
};

struct ItemEffectInfo {
  Manager::ItemEffectTable::Info data;
  ItemStateType state{};
};

// An item that was taken into the run.
struct ItemInfo {
  int progressTurn = 0;  // for which it has been in use
  Manager::ItemTable::Info data;
  std::vector<ItemEffectInfo> effects;

  static ItemInfo New(ItemID id);  // with the master data's rows
  void LookUp();                   // after loading: drops the effects that the master data no longer has
};

// Which tips of the training tutorial the run has shown.
struct ShownTips {
  bool showKobetsuTutorialSkillTips = false, showKobetsuTutorialHappeningTips = false;
  int showKobetsuTutorialHappeningTipsTurn = 0;
  bool showKobetsuTutorialCommuTips = false, showKobetsuTutorialConditionTips = false;
  bool showKobetsuTutorialSeeTips = false, showKobetsuTutorialPartResultTips = false;
};

using Selections = std::vector<std::pair<int, int>>;  // the id of each choice, and the number that was chosen
using JoinInfoDic = OrderedMap<PartnerType, PartnerCommuJoinInfo>;

struct IkuseiDataStorage {
  // ---- where the run stands. A turn's serial counts through the run, 15 for each part however long that is
  ResinId resinId{};
  int currentTurnNo = 0, currentPartNo = 0;  // from 1
  IkuPartId currentPartID{};
  IkuSkillTriggerTime currentTiming{};
  bool inSubTurn = false;
  std::vector<int> elapsedTurnSerialNoList;  // the current one too
  OrderedMap<KeyActionType, int> actionNumDic;

  // ---- episodes
  OrderedMap<IkuEpiId, int> occurrenceEpiIdDic;  // how often each was drawn
  OrderedMap<IkuEpiId, Selections> selectionDic;
  std::vector<IkuEpiId> electionEpisode;  // drawn for this frame, and not yet ended
  // The one that is playing, as far as a resumed run must replay it.
  IkuEpiId currentEpisodeId{};
  Selections currentEpisodeSelectList;
  std::vector<int> currentEpisodeCommandIdList;
  std::vector<std::string> currentEpisodeSelectedTextList;
  Notices currentEpisodeIkuGetNoticeList;

  // ---- the trained character
  CardId mainCharacterCardId{};
  int mainCharacterCardLeve = 0;
  ParamValue currentParam;
  OrderedMap<ParamType, OrderedMap<ParamUpType, std::vector<int>>> paramHistoryDic;  // the changes of this part
  int stamina = 0;
  ConditionType condition{};
  int conditionFixingTurnCount = 0;          // turn starts since it was set
  int mainCharacterGetBadConditionTurn = 0;  // the serial of the last cold or injury
  OrderedMap<ParamType, int> commuLevelDic, commuExpDic;
  std::vector<CharacteristicId> possessCharacteristicList;
  int characteristicScore = 0;
  std::vector<MedalId> currentMedalIdList;

  // ---- the partners, from Partner1 on without gaps
  OrderedMap<PartnerType, CardId> partnerCharacterCardIDDic;
  OrderedMap<PartnerType, int> partnerCharacterCardLevelDic;
  OrderedMap<ParamType, JoinInfoDic> partnerCharacterCommuJoinInfoDic;
  std::array<int, 5> partnerCharacterLoveValues{};
  OrderedMap<PartnerType, PartnerConditionType> partnerCharacterConditionDic;
  OrderedMap<PartnerType, int> partnerGetColdTurnDic;  // the serial of the last cold

  // ---- skills, by keys from 0
  OrderedMap<int, SkillInfo> skillInfoDic;
  OrderedSet<int> checkedSkillIdxSet;         // have had their lottery in this turn
  OrderedSet<int> activatableSkillKeySet;     // have won one, and are in force
  OrderedSet<int> activatedSkillIdxSet;       // have acted in this turn
  OrderedSet<int> activatingSkillIdxSet;      // are in a period, which ages with each turn
  OrderedSet<int> displayedSkillCutInIdxSet;  // have had the cut-in of this period

  // ---- items, by keys from 1
  OrderedMap<int, ItemInfo> itemInfoDic;
  OrderedSet<int> activatedItemIdxSet;  // have acted since their last step
  std::vector<DropItemType> dropItemList;

  // ---- of the commu that is running, or ran last
  ParamType oldParamType{};  // once it has succeeded
  int partnerIndex = 0;      // into the skills' values by the number of partners who joined; -1: none

  Notices remainingNoticeList;  // still to be shown
  ShownTips tips;
};

}  // namespace Ikusei
