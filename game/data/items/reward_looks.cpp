/*
 * Gives rewards their names, descriptions and picture names. The switches on RewardType look the
 * reward's id up in the table that belongs to its type, so one id means different things under
 * different types. IconNameOf is the common source of picture names; GetRewardInfoSpriteNames adds
 * frames to it, and GetRewardIconFileName makes exceptions for voices and titles. Items take a
 * longer path through GetItemSpriteFileName, which chooses between the override table and the
 * built-in shared pictures.
 */
#include "core/json.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/items/background_table.h"
#include "data/items/bgm_table.h"
#include "data/items/item_tables.h"
#include "data/items/rewards.h"
#include "data/items/shouguo_table.h"
#include "data/items/special_illust_table.h"
#include "data/voices/phonograph.h"
#include "resources/icons.h"
#include "resources/resource_manager.h"

namespace Manager {

RewardInfo DataManager::ParseRewardInfo(const Json& json) {
  const auto type = RewardType(json.Int("type"));
  // Experience and the stamina limit are plain amounts that refer to no table, so their id is set
  // to 0 and not read from the reply.
  const bool hasId = type != RewardType::exp && type != RewardType::stamina_limit_up;
  return {.type = type, .id = hasId ? json.Int("id") : 0, .count = json.Int("count")};
}

// ---- names

std::string_view DataManager::GetCountryName(KuniType kuni) {
  constexpr std::string_view names[] = {"", "中央の国", "北の国", "東の国", "西の国", "南の国"};
  // The cast to size_t turns a negative value into a huge one, so this single comparison rejects
  // values on both sides of the range. The names must stay in the order of KuniType, with index 0
  // empty.
  return size_t(kuni) < std::size(names) ? names[size_t(kuni)] : "";
}

std::string RewardInfo::GetName() const {
  DataManager& store = Store();
  switch (type) {
    case RewardType::item:
      return store.item_table->GetInfo(ItemID(id)).name;
    case RewardType::partnerKyara:
      return store.character_card_table->GetInfo(CardId(id)).name;
    case RewardType::exp:
      return "経験値";
    case RewardType::stamina_limit_up:
      return "TP上限UP";
    case RewardType::background:
      // The table gives an empty entry before the background's start, so the name is empty until
      // then.
      return store.background_table->GetInfo(BackgroundId(id)).background_name;
    case RewardType::title:
      return store.shougou_table->GetInfo(ShougouId(id)).name;
    case RewardType::phonograph_voice:
      return store.phonographVoiceTable->GetInfo(PhonographId(id)).name;
    case RewardType::bgm:
      // Passing false skips the display check, so a track that isn't on offer still has its name
      // as a reward.
      return store.bgm_table->GetInfo(BgmId(id), false).bgm_name;
    case RewardType::special_illust:
      return store.special_illust_table->GetInfo(SpecialIllustId(id)).special_illust_name;
    default:
      return "";
  }
}

// The mana shop texts cover items and titles only. Other types end here, with an entry in the
// error log and an empty text.
static std::string NotSoldForMana(RewardType type) {
  Debug::LogErrorFormat("未対応のリワードタイプです: {}", int(type));
  return "";
}

std::string RewardInfo::GetManaShopName() const {
  if (type == RewardType::title) return "称号：" + GetName();
  return type == RewardType::item ? GetName() : NotSoldForMana(type);
}

std::string RewardInfo::GetManaShopDescription() const {
  if (type == RewardType::title) return "プロフィールで設定できる称号";
  if (type != RewardType::item) return NotSoldForMana(type);
  // The shop describes what an item does, whereas GetRewardInfoNameDesc shows its general
  // description.
  return Store().item_table->GetInfo(ItemID(id)).effect_description;
}

std::pair<std::string, std::string> DataManager::GetRewardInfoNameDesc(const RewardInfo& info) const {
  switch (info.type) {
    case RewardType::item:
      return {info.GetName(), item_table->GetInfo(ItemID(info.id)).description};
    case RewardType::exp:
      return {info.GetName(), "ユーザーランクの経験値です。"};
    case RewardType::stamina_limit_up:
      return {"TP上限アップ", "TP上限アップ"};
    case RewardType::background:
      return {info.GetName(), "ホームの背景として設定できます。"};
    case RewardType::title:
      // Title rewards are described by the general word; the title's own name comes from GetName.
      return {"称号", "称号"};
    case RewardType::phonograph_voice:
    case RewardType::partnerKyara:
    case RewardType::bgm:
    case RewardType::special_illust:
      // These types have no separate description here, so the name fills both places.
      return {info.GetName(), info.GetName()};
    default:
      return {"プレゼント", ""};
  }
}

// ---- pictures

std::string IconNameOf(const RewardInfo& info) {
  DataManager& store = Store();
  switch (info.type) {
    case RewardType::item:
      return store.GetItemSpriteFileName(ItemID(info.id));
    case RewardType::partnerKyara:
      return Icons::OfCard(CardId(info.id));
    case RewardType::exp:
      return "item_icon_exp";
    case RewardType::stamina_limit_up:
      return "item_icon_tplimitup";
    case RewardType::background:
      // The name is made from the id alone, without the background table, so it doesn't depend on
      // the background's start. The special illustrations below work the same way.
      return fmt::format("home_bg_icon_s_{}", info.id);
    case RewardType::title:
      return "shougou_item_icon";
    case RewardType::phonograph_voice:
      return "reward_voice_icon";
    case RewardType::bgm:
      return store.bgm_table->GetInfo(BgmId(info.id), false).image_name;
    case RewardType::special_illust:
      return fmt::format("special_illust_icon_small_{}", info.id);
    default:
      return "";
  }
}

RewardSpriteNames DataManager::GetRewardInfoSpriteNames(const RewardInfo& info) const {
  RewardSpriteNames names{.icon = IconNameOf(info)};
  // These two kinds have a picture for each id, and it is requested ahead of use.
  if (info.type == RewardType::background || info.type == RewardType::special_illust)
    ResourceManager::Instance()->Prefetch({names.icon});
  // Only items have a rarity to show; for other types both frame names stay empty.
  if (info.type == RewardType::item) {
    const Rarity rarity = item_table->GetInfo(ItemID(info.id)).rarity;
    names.frame = Icons::Frame(rarity);
    names.count_frame = Icons::CountFrame(rarity);
  }
  return names;
}

std::pair<std::string, std::string> RewardGroupTable::GetRewardIconFileName(const RewardInfo& info) {
  // Both names are empty for a voice, so the caller gets no picture from here.
  if (info.type == RewardType::phonograph_voice) return {};
  // Here each title has a picture of its own, unlike in IconNameOf, where all titles share one.
  if (info.type == RewardType::title) return {fmt::format("syougou_icon_{}", info.id), ""};
  const RewardSpriteNames names = Store().GetRewardInfoSpriteNames(info);
  return {names.icon, names.frame};
}

// Returns the shared picture's name for items that have none of their own.
static std::string SharedIconName(const ItemTable::Info& item) {
  const auto numbered = [](int number) { return Icons::OfItem(ItemID(number)); };
  switch (item.type) {
    case ItemType::tp_recover:
    case ItemType::mp_recover: {
      // Recovery items have pictures for the rarities from n to sr only; outside that range the
      // name is empty. The check also keeps the subtraction below from giving numbers that belong
      // to other items.
      if (item.rarity < Rarity::n || item.rarity > Rarity::sr) return "";
      const int ofRarityN = item.type == ItemType::tp_recover ? 6 : 9;
      // The number falls by one for each step of rarity above n: tp_recover starts at 6 and goes
      // to 5 one step up, mp_recover starts at 9 and goes to 8.
      return numbered(ofRarityN - (int(item.rarity) - int(Rarity::n)));
    }
    case ItemType::vote:
      return numbered(11000);
    case ItemType::premium_stone:
      return numbered(20000);
    case ItemType::box_gacha:
      return numbered(12000);
    case ItemType::bingo:
      return numbered(13000);
    case ItemType::dungeon_item:
      return numbered(14000);
    case ItemType::caulis_key:
      return numbered(14002);
    case ItemType::devereru_event_cost_item:
      return numbered(100001);
    case ItemType::contact_point_recover_item: {
      const auto& effects = Store().item_effect_table->GetInfo(item.id);
      // The first effect decides. An item without effects counts as 0, which matches neither case
      // below and so leads to the item's own number.
      const int effect = effects.empty() ? 0 : effects[0].effect_type;
      return numbered(effect == 502 ? 14003 : effect == 501 ? 14004 : int(item.id));
    }
    default:
      return numbered(int(item.id));
  }
}

std::string DataManager::GetItemSpriteFileName(ItemID itemId) const {
  const ItemTable::Info& item = item_table->GetInfo(itemId);
  // The built-in choices of SharedIconName apply only while the override table is empty. As soon
  // as it has a single entry, they are skipped for all items, and an item without an override uses
  // the picture of its own id.
  if (item_icon_override_table->IsNullOrEmpty()) return SharedIconName(item);
  const std::string name = item_icon_override_table->GetIconFileName(item.type, item.rarity);
  return name.empty() ? Icons::OfItem(item.id) : name;
}

}  // namespace Manager
