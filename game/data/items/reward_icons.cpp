/*
 * Builds the icons that show rewards on screen. GetSingleRewardItem sends items to ItemIcon, which
 * loads them with their rarity, and the other types to PlainIcon, which needs just a picture's
 * name. The list methods call it for each reward of a group, and the story rewards use PlainIcon
 * with fixed pictures. Each icon is created under the given parent and returned by reference.
 */
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/rewards.h"
#include "data/voices/voice_tables.h"
#include "engine/templates/templates.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "resources/item_sprite_loader.h"
#include "resources/resource_manager.h"

namespace Manager {

static PresentItem& ItemIcon(const RewardInfo& info, Object* parent, DateTime dayCount, bool setDayCount) {
  DataManager& store = Store();
  const ItemID id{info.id};
  PresentItem& icon = Instantiate<PresentItem>(parent);
  ItemSpriteLoader::LoadAndInitPresentItem(icon, store.GetItemSpriteFileName(id),
                                           int(store.item_table->GetInfo(id).rarity), info.count, dayCount,
                                           setDayCount);
  return icon;
}

static PresentItem& EmptyPlainIcon(Object* parent) {
  // Made from a template and not yet initialised; a reward type without a picture is shown in this
  // state.
  return *Instantiate(TemplateNamed("rewardOther"), parent).Get<PresentItem>();
}

static PresentItem& PlainIcon(std::string_view sprite, Object* parent, int count, DateTime dayCount, bool setDayCount) {
  PresentItem& icon = EmptyPlainIcon(parent);
  // Runs twice, now and when the picture arrives. The second call can come after this function has
  // returned, so the count and dates are captured by copy.
  const auto init = [=, &icon](const Asset<Sprite>& picture) {
    icon.Init({}, picture, {}, count, dayCount, setDayCount);
  };
  init({});  // shows the amount at once, before the picture is loaded
  ResourceManager::Instance()->GetSprite(sprite, {icon.pictureRequest.Renew(), init});
  return icon;
}

// Returns the icon of a voice. Voices of the main cast show the character who speaks.
static std::string VoiceIconName(PhonographId id) {
  const CharaId speaker = Store().character_voice_table->GetInfo(id).id;
  const bool isOfCast = id != PhonographId::none && CharacterInfoTable::IsMainChara(speaker);
  // Only the main cast have numbered icons; a voice of anyone else, or no voice at all, gets the
  // common one.
  return isOfCast ? fmt::format("item_shop_voice_icon_{}", int(speaker)) : "reward_voice_icon";
}

PresentItem& DataManager::GetSingleRewardItem(const RewardInfo& info, Object* parent, DateTime dayCount) {
  // The date matters only while it lies ahead. DateTime::Min, which the list methods pass,
  // therefore leaves setDayCount false.
  const bool setDayCount = dayCount > GetAcutalServerTime();
  if (info.type == RewardType::item) {
    PresentItem& icon = ItemIcon(info, parent, dayCount, setDayCount);
    // The id is copied into the handler, because info may be gone by the time the player clicks.
    icon.thisbutton->OnClick.Add(*this, [this, id = ItemID(info.id)] { OpenItemInfo(id); });
    return icon;
  }
  const bool isVoice = info.type == RewardType::phonograph_voice;
  // IconNameOf gives the same picture for all voices, so voices are named here to show their
  // speaker.
  const std::string sprite = isVoice ? VoiceIconName(PhonographId(info.id)) : IconNameOf(info);
  if (sprite.empty()) return EmptyPlainIcon(parent);
  return PlainIcon(sprite, parent, info.count, dayCount, setDayCount);
}

PresentItem& DataManager::GetSingleRewardItemLongClick(const RewardInfo& info, Object* parent, Callback<> clickAction) {
  // Treats the id as an item's without looking at info.type, so pass item rewards only.
  PresentItem& icon = ItemIcon(info, parent, DateTime::Min, false);
  icon.thisbutton->OnClick.Add(std::move(clickAction));
  // A click is taken by the caller's action here, so the item's details move to the long click.
  icon.thisbutton->long_click = true;
  icon.thisbutton->OnLongClick.Add(*this, [this, id = ItemID(info.id)] { OpenItemInfo(id); });
  return icon;
}

std::vector<PresentItem*> DataManager::GetRewardItemList(const RewardGroup& group, Object* parent) {
  return GetRewardItemListAndCount(group, parent, 1);
}

std::vector<PresentItem*> DataManager::GetRewardItemListAndCount(const RewardGroup& group, Object* parent,
                                                                 int multiplier) {
  std::vector<PresentItem*> icons;
  for (const RewardInfo& reward : group.info)
    icons.push_back(&GetSingleRewardItem({reward.type, reward.id, reward.count * multiplier}, parent, DateTime::Min));
  return icons;
}

static PresentItem& StoryIcon(std::string_view sprite, Object* parent) {
  // There is no RewardInfo behind these icons, so the count is a fixed -1 instead of an amount.
  return PlainIcon(sprite, parent, -1, DateTime::Min, true);
}
PresentItem& DataManager::GetEventScenarioReward(Object* parent) { return StoryIcon("item_icon_event", parent); }
PresentItem& DataManager::GetLoveStoryReward(Object* parent) { return StoryIcon("item_icon_lovestory", parent); }
PresentItem& DataManager::GetLoveVoiceReward(Object* parent) { return StoryIcon("item_icon_lovevoice", parent); }

}  // namespace Manager
