/*
 * Gives the shop windows short lookups in the item and reward tables, and fills their shared
 * widgets. The overloads of ProductIcon::Show all end in the one that takes two sprite names: an
 * item is first wrapped as a reward, and a reward is then turned into its icon and frame.
 * CollectionBanner derives both its button state and its cover from a single flag.
 */
#include "home/shop/shop_widgets.h"

#include "data/home/home_screen_display_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "data/voices/voice_tables.h"
#include "framework/controls/z8_button.h"
#include "framework/pictures.h"
#include "resources/show_sprite.h"
#include "util/text.h"

using namespace Manager;

namespace Shop {

static const BuiltInPictures pictures("shop");
static const KnownComponent<ProductIcon> knownProductIcon;

const std::string& ItemName(ItemID id) { return Store().item_table->GetInfo(id).name; }
const std::vector<RewardInfo>& RewardsOf(RewardGroupId group) {
  return Store().reward_group_table->GetInfo(group).info;
}
RewardInfo FirstRewardOf(RewardGroupId group) { return RewardDisplay::FirstOf(group).value_or(RewardInfo()); }

void ShowItemIcon(Image& image, ItemID id) { ShowSprite(image, Store().GetItemSpriteFileName(id)); }

// ---- icons

void ProductIcon::Show(std::string_view sprite, std::string_view frameSprite) {
  ShowSprite(*picture, sprite);
  ShowSprite(*frame, frameSprite);
}

void ProductIcon::Show(const RewardInfo& reward) {
  // A voice is shown by its speaker rather than by its own id: a voice whose speaker is 12 uses
  // item_shop_voice_icon_12. It returns early with an empty frame name.
  if (reward.type == RewardType::phonograph_voice) {
    const CharaId speaker = Store().character_voice_table->GetInfo(PhonographId(reward.id)).id;
    return Show(fmt::format("item_shop_voice_icon_{0}", int(speaker)));
  }
  const RewardSpriteNames names = Store().GetRewardInfoSpriteNames(reward);
  Show(names.icon, names.frame);
}

void ProductIcon::ShowItem(ItemID id) { Show(RewardInfo{.type = RewardType::item, .id = int(id)}); }

void ProductIcon::Describe(Description& d) { d.Members<&ProductIcon::frame, &ProductIcon::picture>(); }

void ChoiceWindow::Describe(Description& d) {
  PopupWindow::Describe(d);
  // Optional, since a window derived from this one may have no button for the legal notice.
  d.OptionalMembers<&ChoiceWindow::OnTransactionButton>();
}

// ---- banners

void CollectionBanner::Init(Callback<> action, std::string_view bannerName, bool allComp) {
  ShowSprite(*shopBannerButton->TargetImage(), bannerName);
  shopBannerButton->OnClick.Add(std::move(action));
  // The button and the mask must stay opposites: a complete collection has its button off and its
  // mask shown.
  shopBannerButton->SetOn(!allComp);
  mask->SetActive(allComp);
}

void CollectionBanner::Describe(Description& d) {
  d.Members<&CollectionBanner::shopBannerButton, &CollectionBanner::mask>();
}

}  // namespace Shop
