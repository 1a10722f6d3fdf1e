// IkuseiDataStorage: the part of a run's state that survives an interruption, as a plain value. Its maps and sets keep
// the order of insertion, on which draws by lot and reports depend.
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
  int elapsedTurnCount = 0;  // turns of the present period in which the skill is active
  int activationCount = 0;   // the number of periods that have ended
  PartnerType possessionPartnerCharacter{};
  Manager::IkuseiData::TrainingSkillDataTable::Info data;
  std::vector<SkillEffect> effectList;
  std::vector<SkillTerm> termList;

  void LookUp(Manager::IkuseiData::IkuSkillId id, int level);  // fills the members above from the master data
  bool HasEffect(IkuEffectType type) const {
    return std::ranges::count(effectList, type, &SkillEffect::effect_type) > 0;
  }
};

// The meaning of effect_type in an item's effects, for a run.
enum class ItemEffectType : int32_t {
  Stamina = 1,
  GiveChance,  // added to the chance that a partner gives a characteristic
  Condition,   // the effect's value is the condition's code
  ParamGain,   // a factor; the factors of several items are added up
  CommuStamina,
  SubEpisodeChance,
  GreatSuccessChance,
  RestFactor,
  CharacteristicOfType,  // the effect's value is the type's code
  FixedCharacteristic,
  AlwaysInUse = 14,
};

struct ItemEffectInfo {
  Manager::ItemEffectTable::Info data;
  ItemStateType state{};
};

// An item that the player has taken on the run.
struct ItemInfo {
  int progressTurn = 0;  // for how many turns the item has been in use
  Manager::ItemTable::Info data;
  std::vector<ItemEffectInfo> effects;

  static ItemInfo New(ItemID id);  // reads its rows from the master data
  void LookUp();                   // call it after loading. Drops effects that the master data no longer has
};

// The tips of the training tutorial that the run has shown.
struct ShownTips {
  bool showKobetsuTutorialSkillTips = false, showKobetsuTutorialHappeningTips = false;
  int showKobetsuTutorialHappeningTipsTurn = 0;
  bool showKobetsuTutorialCommuTips = false, showKobetsuTutorialConditionTips = false;
  bool showKobetsuTutorialSeeTips = false, showKobetsuTutorialPartResultTips = false;
};

using Selections = std::vector<std::pair<int, int>>;  // the id of each choice, and the number of the answer
using JoinInfoDic = OrderedMap<PartnerType, PartnerCommuJoinInfo>;

struct IkuseiDataStorage {
  // ---- the present place in the run. A turn's serial number counts 15 turns for each part, even if the part is
  // shorter
  ResinId resinId{};
  int currentTurnNo = 0, currentPartNo = 0;  // from 1
  IkuPartId currentPartID{};
  IkuSkillTriggerTime currentTiming{};
  bool inSubTurn = false;
  std::vector<int> elapsedTurnSerialNoList;  // including the current one
  OrderedMap<KeyActionType, int> actionNumDic;

  // ---- episodes
  OrderedMap<IkuEpiId, int> occurrenceEpiIdDic;  // how often each episode was drawn
  OrderedMap<IkuEpiId, Selections> selectionDic;
  std::vector<IkuEpiId> electionEpisode;  // drawn for the current frame, and not finished yet
  // What a resumed run must replay of the episode that is playing.
  IkuEpiId currentEpisodeId{};
  Selections currentEpisodeSelectList;
  std::vector<int> currentEpisodeCommandIdList;
  std::vector<std::string> currentEpisodeSelectedTextList;
  Notices currentEpisodeIkuGetNoticeList;

  // ---- the trained character
  CardId mainCharacterCardId{};
  int mainCharacterCardLeve = 0;
  ParamValue currentParam;
  OrderedMap<ParamType, OrderedMap<ParamUpType, std::vector<int>>> paramHistoryDic;  // the changes in the current part
  int stamina = 0;
  ConditionType condition{};
  int conditionFixingTurnCount = 0;          // how often a turn has started since the condition was set
  int mainCharacterGetBadConditionTurn = 0;  // the turn's serial number for the last cold or injury
  OrderedMap<ParamType, int> commuLevelDic, commuExpDic;
  std::vector<CharacteristicId> possessCharacteristicList;
  int characteristicScore = 0;
  std::vector<MedalId> currentMedalIdList;

  // ---- the partners. Their keys begin with Partner1 and have no gaps
  OrderedMap<PartnerType, CardId> partnerCharacterCardIDDic;
  OrderedMap<PartnerType, int> partnerCharacterCardLevelDic;
  OrderedMap<ParamType, JoinInfoDic> partnerCharacterCommuJoinInfoDic;
  std::array<int, 5> partnerCharacterLoveValues{};
  OrderedMap<PartnerType, PartnerConditionType> partnerCharacterConditionDic;
  OrderedMap<PartnerType, int> partnerGetColdTurnDic;  // the turn's serial number for the last cold

  // ---- skills. Their keys begin with 0
  OrderedMap<int, SkillInfo> skillInfoDic;
  OrderedSet<int> checkedSkillIdxSet;         // checked already in this turn
  OrderedSet<int> activatableSkillKeySet;     // have won their draw, and are active
  OrderedSet<int> activatedSkillIdxSet;       // have worked in this turn
  OrderedSet<int> activatingSkillIdxSet;      // are in an active period; each turn adds to it
  OrderedSet<int> displayedSkillCutInIdxSet;  // skills whose cut-in has been shown in this period

  // ---- items. Their keys begin with 1
  OrderedMap<int, ItemInfo> itemInfoDic;
  OrderedSet<int> activatedItemIdxSet;  // have worked since the last PlusItemProgressTurn
  std::vector<DropItemType> dropItemList;

  // ---- the current interaction, or the last one
  ParamType oldParamType{};  // set when it has succeeded
  int partnerIndex = 0;      // the index in the skills' lists of values by number of joining partners; -1: none

  Notices remainingNoticeList;  // not shown yet
  ShownTips tips;
};

}  // namespace Ikusei
