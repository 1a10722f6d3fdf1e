/*
 * Builds the lists of picture names that Home loads ahead of its tabs. Nothing is loaded here:
 * each function reads the store and returns names. SceneSprites starts with fixed names and the
 * background, then lets helpers append those for the event, the shop's products and the packs, and
 * adds shop banners and tasks itself. The result follows the store at the moment of the call, so
 * the store must be filled before.
 */
#include "shell/preload.h"

#include "data/campaigns/campaign_info.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/background_table.h"
#include "data/player/story_texts.h"
#include "data/shops/item_shop.h"
#include "data/shops/mana_shop.h"
#include "data/tasks/irai_info.h"
#include "data/tasks/irai_table.h"

using namespace Manager;
using Names = std::vector<std::string>;

// The number is the event's own id, except for an event with several reprints. That one uses the
// id of the chosen reprint, or 20000 while none is chosen, which gives "home_event_top_20000".
std::string Home::EventButtonName(const EventInfo& events) {
  constexpr int MULTIPLE_REPLAY_EVENT_ICON_ID = 20000;  // shown until the player has chosen a reprint
  int id = int(events.GetEventId());
  if (events.GetEventType() == EventType::multipleReplayEvent)
    id = int(events.GetMultipleReplayId()) == 0 ? MULTIPLE_REPLAY_EVENT_ICON_ID : int(events.GetReplayEventId());
  return fmt::format("home_event_top_{0}", id);
}

static void AddEventSprites(const EventInfo& events, Names& names) {
  if (!events.IsEvent()) return;
  // Only an event that replays another one has an id above 0 here, so other events add no logo.
  if (const int replayed = int(events.GetReplayEventId()); replayed > 0)
    names.push_back(fmt::format("event_logo_{0}", replayed));
  names.push_back(Home::EventButtonName(events));
}

static void AddProductSprites(const ManaShopTable::Info& product, Names& names) {
  const int resource = product.resource_id;
  switch (product.productType) {
    case ManaShopProductType::Nomal:
      names.push_back(fmt::format("manashop_banner_{0}", resource));
      // A product without a resource falls back to its own id for the illustration, though not for
      // the banner. Product 12 with resource 0 gives "manashop_banner_0" and "manashop_illust_12".
      names.push_back(fmt::format("manashop_illust_{0}", resource != 0 ? resource : int(product.id)));
      break;
    case ManaShopProductType::Special:
      names.push_back(fmt::format("manashop_special_{0}", resource));
      break;
    // Packs add nothing here, as AddPackSprites names their pictures from the list of packs.
    case ManaShopProductType::RankUpPack:
    case ManaShopProductType::ArchivePack:
    case ManaShopProductType::None:
      break;
    // Every type not named above counts as a pass, so a new type of product asks for a
    // "manashop_pass_" picture unless it gets a case of its own.
    default:
      names.push_back(fmt::format("manashop_pass_{0}", resource));
  }
}

static void AddPackSprites(const DataManager& store, Names& names) {
  const auto& packs = store.ManaShopPackInfo->GetInfo();
  if (packs.empty()) return;
  names.insert(names.end(), {"pack_home_banner", "archive_home_banner"});
  // The flags collect over the whole loop, so each kind's banner is named once. Two rank packs
  // give two icons and two notification banners, but a single "rank_pack_banner".
  bool hasRankPack = false, hasArchivePack = false;
  for (const auto& pack : packs) {
    const auto& product = store.mana_shop_table->GetSingleInfo(pack.Id);
    names.push_back(fmt::format("pack_base_icon_{0}", product.resource_id));
    names.push_back(fmt::format("pack_notification_banner_{0}", int(pack.Id)));
    hasRankPack |= product.productType == ManaShopProductType::RankUpPack;
    hasArchivePack |= product.productType == ManaShopProductType::ArchivePack;
  }
  if (hasRankPack) names.emplace_back("rank_pack_banner");
  if (hasArchivePack) names.emplace_back("archive_pack_banner");
}

std::string Home::BackgroundName(const DataManager& store, BackgroundId id) {
  // The suffix for the time of day is part of the name, so the result can change while the game
  // runs. SceneSprites takes the finished name as a parameter instead of working it out again.
  const std::string own = store.background_table->GetInfo(id).image_name + std::string(Util::GetBGTimeString());
  return store.special_background_table->GetBackgroundSwitchName(id, own);
}

Names Home::SceneSprites(const DataManager& store, const std::string& background) {
  Names names{"news_banner_event_multiple_third_spr", "news_banner_event_multiple_fourth_spr", "item_shop_set_icon",
              "ikusei_junbi_haikei", background};
  AddEventSprites(*store.event_info, names);
  for (const auto& product : store.mana_shop_table->GetInfo())
    if (product.IsReleased()) AddProductSprites(product, names);
  AddPackSprites(store, names);
  for (const auto& banner : store.item_shop_banner_table->GetList())
    if (ItemShopBannerTable::Exists(banner.id)) names.push_back(banner.thumb);
  // Only parent tasks have a banner, named after parent_id and not after the task's unique id.
  for (const auto& task : store.irai_info->GetAllIrai())
    if (const auto& row = store.irai_table->GetInfo(task.unique_id); row.type == IraiType::parent_task)
      names.push_back(fmt::format("oyairai_banner_{}", row.parent_id));
  return names;
}

Names Home::PermanentSprites() { return {"mission_stage", "mission_start_butai"}; }

Names Home::PermanentAtlases(const DataManager& store) {
  Names names{"chara_fukidashi_spr", "news_long_banner",   "news_short_banner", "cp_list_long_banner",
              "gacha_long_banner",   "gacha_short_banner", "event_long_banner", "event_short_banner",
              "campaign_page",       "special_voice",      "iku_skill"};
  // The atlas of the welcome campaign is added only while that campaign is open, and the others
  // are always in the list.
  if (store.campaign_info->GetOpenWelcomeCp().first) names.emplace_back("welcome_cp");
  return names;
}
