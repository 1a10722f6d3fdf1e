// The items of a run: their states, their use, and their effects.
#include "data/training/user_training_data.h"
#include "training/rules/rules.h"

namespace Ikusei {

using Manager::ItemUseType;
using EffectRow = Manager::ItemEffectTable::Info;

// The effects that work at their trigger timing. GiveChance has no effect there, but is used up if it works only once.
constexpr std::array itemEffectTypeValidTriggerList{ItemEffectType::Stamina, ItemEffectType::GiveChance,
                                                    ItemEffectType::Condition, ItemEffectType::CharacteristicOfType,
                                                    ItemEffectType::FixedCharacteristic};

ItemEffectType TypeOf(const ItemEffectInfo& effect) { return ItemEffectType(effect.data.effect_type); }

// Both conditions are needed: a ParamGain row, say, is never triggered here, even if its
// trigger_type equals the present timing.
bool IsTriggered(const ItemEffectInfo& effect, IkuSkillTriggerTime timing) {
  return Contains(itemEffectTypeValidTriggerList, TypeOf(effect)) && effect.data.trigger_type == int(timing);
}

// Factors are only collected in sum, which stays empty until the first one arrives; the caller
// must pass the total on afterwards. Any other effect reaches effectAction at once, with its own
// value.
void ApplyItemEffect(const ItemEffectInfo& effect, const IkuseiDataManager::ItemEffectAction& effectAction,
                     std::optional<float>& sum) {
  if (TypeOf(effect) == ItemEffectType::ParamGain)
    sum = sum.value_or(0) + effect.data.effect_value;
  else
    effectAction(effect.data.effect_value);
}

// Effects that need no action of the player start as InUse, so the item counts as in use from the
// moment it is taken. The others wait as UnUsed for UseItem.
ItemInfo ItemInfo::New(ItemID id) {
  ItemInfo item{.data = Store().item_table->GetInfo(id)};
  for (const EffectRow& row : Store().item_effect_table->GetInfo(id)) {
    const bool isOn = row.use_type == ItemUseType::ever || row.effect_type == int(ItemEffectType::AlwaysInUse);
    item.effects.push_back({row, isOn ? ItemStateType::InUse : ItemStateType::UnUsed});
  }
  return item;
}

// The rows come fresh from the master data, and just the state of each effect is kept, matched by
// the row's number. Rows that the saved item didn't have are not added.
void ItemInfo::LookUp() {
  const std::vector<EffectRow>& rows = Store().item_effect_table->GetInfo(data.id);
  data = Store().item_table->GetInfo(data.id);
  // The exchange empties the member while the loop walks the old list, so the surviving effects
  // can be pushed back in their saved order.
  for (const ItemEffectInfo& saved : std::exchange(effects, {}))
    if (const auto row = std::ranges::find(rows, saved.data.no, &EffectRow::no); row != rows.end())
      effects.push_back({*row, saved.state});
}

// ---- states

ItemStateType IkuseiDataManager::GetItemState(const ItemInfo& item) {
  // One effect in use decides for the whole item. Failing that, the last effect that is Used or
  // CannotUse decides, and an item without effects counts as UnUsed.
  ItemStateType state = ItemStateType::UnUsed;
  for (const ItemEffectInfo& effect : item.effects) {
    if (effect.state == ItemStateType::InUse) return effect.state;
    if (effect.state == ItemStateType::Used || effect.state == ItemStateType::CannotUse) state = effect.state;
  }
  return state;
}

std::vector<ItemInfo> IkuseiDataManager::GetItemInfoList() {
  std::vector<ItemInfo> items;
  for (const auto& [key, item] : State().itemInfoDic) items.push_back(item);
  return items;
}

std::vector<ItemStateType> IkuseiDataManager::GetItemStateList() {
  std::vector<ItemStateType> states;
  for (const auto& [key, item] : State().itemInfoDic) states.push_back(GetItemState(item));
  return states;
}

// CannotUse counts as well, because such an item has not been spent; SetUnUseItemState can make it
// usable again.
int IkuseiDataManager::GetUnUseItemNum() {
  return int(std::ranges::count_if(GetItemStateList(), [](ItemStateType state) {
    return state == ItemStateType::UnUsed || state == ItemStateType::CannotUse;
  }));
}

bool IkuseiDataManager::IsItemUseAvailable() {
  return CurrentTiming() == IkuSkillTriggerTime::before_action_3 && !IsShowingTerminalArea;
}

// Changes the effects of all items with this id, so two copies of an item change together. Effects
// in a state other than from are left alone, which keeps those in use or used up out of the switch
// between UnUsed and CannotUse.
void IkuseiDataManager::ReplaceItemState(ItemID itemId, ItemStateType from, ItemStateType to) {
  for (auto& [key, item] : storage().itemInfoDic)
    for (ItemEffectInfo& effect : item.effects)
      if (item.data.id == itemId && effect.state == from) effect.state = to;
}

void IkuseiDataManager::SetUnUseItemState(ItemID itemId) {
  ReplaceItemState(itemId, ItemStateType::CannotUse, ItemStateType::UnUsed);
}

void IkuseiDataManager::SetCannotUseItemState(ItemID itemId) {
  ReplaceItemState(itemId, ItemStateType::UnUsed, ItemStateType::CannotUse);
}

// Counts a turn for the items in use and ends the effects whose term is over. With a key_value of
// 3, an effect becomes Used in the third call after the item came into use.
void IkuseiDataManager::PlusItemProgressTurn() {
  for (auto& [key, item] : storage().itemInfoDic) {
    // Once its last active effect has ended, an item no longer counts as in use, and its
    // progressTurn stands still.
    if (GetItemState(item) != ItemStateType::InUse) continue;
    ++item.progressTurn;
    for (ItemEffectInfo& effect : item.effects)
      if (effect.data.use_type == ItemUseType::after_use_on_special_turn && effect.data.key_value <= item.progressTurn)
        effect.state = ItemStateType::Used;
  }
  PlusSpecialCommandItemProgressTurn();
  storage().activatedItemIdxSet.clear();
}

// ---- the event's item, which acts on the server

const Manager::ItemTable::Info& IkuseiDataManager::EventItemInfo() {
  return Store().item_table->GetInfo(Store().user_training_data->event_item_id);
}

// The item lasts for as many turns as its first effect says, at 12 turns for each part.
bool IkuseiDataManager::IsUsedEventItem() {
  constexpr ItemID lastsForEver{19};
  const ItemID id = Store().user_training_data->event_item_id;
  const std::vector<EffectRow>& effects = Store().item_effect_table->GetInfo(id);
  if (int(id) < 1 || id == lastsForEver || effects.empty()) return false;
  // The turn is counted from the start of the run. With a value of 24, turn 12 of part 2 gives 12
  // + 12 = 24 and the item still works; turn 1 of part 3 gives 25 and it is used up. This count
  // differs from the turn's serial number, which has 15 turns for each part.
  return effects.front().effect_value < float(12 * (CurrentPartNo() - 1) + CurrentTurnNo());
}

// ---- effects

static std::string_view NameOf(ItemUseType type) {
  switch (type) {
    case ItemUseType::ever:
      return "ever";
    case ItemUseType::after_use:
      return "after_use";
    case ItemUseType::after_use_on_special_turn:
      return "after_use_on_special_turn";
    case ItemUseType::after_use_one_time:
      return "after_use_one_time";
    default:
      return "";
  }
}

// Spends the item with this key. Effects of the type after_use work immediately and are then Used;
// the rest become InUse and wait for their timing, or for CheckAndFireItemEffect. Both refusals
// come before any state changes, so a refused item is kept.
Notices IkuseiDataManager::UseItem(int idx) {
  ItemInfo& item = storage().itemInfoDic.at(idx);
  if (item.data.type != Manager::ItemType::ikusei) {
    IkuseiUtil::DisplayLogIfDebugOrEditor("エラー\n育成用ではないアイテムです", 5);
    return {};
  }
  // A single Stamina effect is enough to refuse the whole item at full stamina, even if its other
  // effects would have worked.
  if (std::ranges::count(item.effects, ItemEffectType::Stamina, TypeOf) > 0 && Stamina() >= MaxStamina)
    return {NoticeInfo("スタミナはいっぱいで、回復する必要はないようだ。")};

  Notices notices;
  for (ItemEffectInfo& effect : item.effects) {
    Trace("use type : {}", NameOf(effect.data.use_type));
    const bool actsAtOnce = effect.data.use_type == ItemUseType::after_use;
    if (actsAtOnce) Append(notices, ActivateItem(effect.data, idx, true));
    effect.state = actsAtOnce ? ItemStateType::Used : ItemStateType::InUse;
  }
  log.AddLogSystemMessageOneBox(fmt::format("{}使用\n{}", item.data.name, item.data.effect_description));
  return notices;
}

// Carries out one effect without looking at its state or its chance; the callers take care of
// those. Effect types that don't act by themselves leave through the default case, so they bring
// no notice and don't mark the item as activated.
Notices IkuseiDataManager::ActivateItem(const EffectRow& effect, int itemDicKey, bool addActivatedItemIdxSet) {
  NoticeInfo notice;
  switch (ItemEffectType(effect.effect_type)) {
    case ItemEffectType::Stamina:
      notice = AddStamina(int(effect.effect_value));
      break;
    case ItemEffectType::Condition:
      notice = ChangeCondition(ConditionType(effect.effect_code));
      notice.value3 = 1;
      break;
    case ItemEffectType::CharacteristicOfType:
      notice = AddCharacteristicFromType(CharacteristicType(effect.effect_code));
      break;
    case ItemEffectType::FixedCharacteristic:
      // The characteristic is the same for each row of this type; neither the row's value nor its
      // code is read.
      notice = AddCharacteristic(CharacteristicId(10), false);
      break;
    default:
      return {};
  }
  if (addActivatedItemIdxSet) storage().activatedItemIdxSet.Add(itemDicKey);
  return {notice};
}

// Draws whether an active effect works. An effect that works only once is then used up.
static bool Fires(ItemEffectInfo& effect) {
  // The state is tested first, so no draw is made for an effect that isn't active. A lost draw
  // leaves a one-time effect InUse, and it can try again on the next occasion.
  if (effect.state != ItemStateType::InUse || !RandomManager::Judge(effect.data.key_prob)) return false;
  if (effect.data.use_type == ItemUseType::after_use_one_time) effect.state = ItemStateType::Used;
  return true;
}

// Works off the effects that are due at the current timing, in the order in which the items were
// taken. IsTriggered must come before Fires, which would otherwise use up one-time effects at the
// wrong moment.
Notices IkuseiDataManager::ActivateItem() {
  Notices notices;
  for (auto& [key, item] : storage().itemInfoDic)
    for (ItemEffectInfo& effect : item.effects)
      if (IsTriggered(effect, CurrentTiming()) && Fires(effect)) Append(notices, ActivateItem(effect.data, key, true));
  Append(notices, SpecialCommandActivateItem());
  return notices;
}

// Lets the caller apply the active effects of one type, whatever their trigger timing. Two
// ParamGain effects of 0.25 and 0.5 lead to one call with 0.75, whereas two effects of another
// type lead to two calls.
void IkuseiDataManager::CheckAndFireItemEffect(ItemEffectType effectType, const ItemEffectAction& effectAction) {
  std::optional<float> sum;
  for (auto& [key, item] : storage().itemInfoDic)
    for (ItemEffectInfo& effect : item.effects) {
      if (TypeOf(effect) != effectType || !Fires(effect)) continue;
      ApplyItemEffect(effect, effectAction, sum);
      storage().activatedItemIdxSet.Add(key);
    }
  // The mode's own effects join the same sum, so the total may be handed over only after this
  // call.
  CheckAndFireSpecialCommandItemEffect(effectType, effectAction, sum);
  if (sum) effectAction(*sum);
}

// Raises both chances by the same amount for each effect that fires. Fractions are dropped effect
// by effect: two effects of 2.5 add 4, not 5.
void IkuseiDataManager::ChangeSubEpiProbByItem(int& charaProb, int& spotProb) {
  CheckAndFireItemEffect(ItemEffectType::SubEpisodeChance, [&](float value) {
    charaProb += int(value);
    spotProb += int(value);
  });
}

}  // namespace Ikusei
