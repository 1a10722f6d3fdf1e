/*
 * Filters and orders a list of collected items, and builds the collections that it works on. Init
 * restores the filter and the order from the settings; each button then changes one of them. All
 * three paths end in UpdateCount, which saves both choices, computes a new view from the stored
 * source and passes the listed ids to show. Ownership is read when a collection is built, so a
 * later change needs a new Init.
 */
#include "home/partner_select/collection_bar.h"

#include "data/data_manager.h"
#include "data/items/background_table.h"
#include "data/items/bgm_table.h"
#include "data/items/owned_ids.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "util/storage/settings.h"

using Home::ContentOrderType;
using Home::ContentSortType;

static const KnownComponent<CollectionBar> knownCollectionBar;

constexpr std::string_view filterNames[] = {"全て", "獲得済み", "未獲得"};

static int LoadChoice(std::string_view key, size_t choices) {
  const int stored = Util::LoadInt(key, 0);
  // The cast makes a negative number huge, so -1 falls back to 0 just as 3 does for three filters.
  return size_t(stored) < choices ? stored : 0;
}

void CollectionBar::Init(Collection given) {
  // The keys are only views, so their text must outlive the bar.
  collection = std::move(given);
  filter = ContentSortType(LoadChoice(collection.filterKey, std::size(filterNames)));
  order = ContentOrderType(LoadChoice(collection.orderKey, sortOrderTypeSprite.size()));
  UpdateCount();
}

void CollectionBar::OnSortButton() {
  filter = ContentSortType((size_t(filter) + 1) % std::size(filterNames));
  UpdateCount();
}

void CollectionBar::OnOrderTypeButton() {
  order = ContentOrderType(1 - int(order));
  UpdateCount();
}

void CollectionBar::UpdateCount() {
  Util::SaveInt(collection.filterKey, int(filter));
  Util::SaveInt(collection.orderKey, int(order));
  Util::Save();
  // ViewCollection sorts a copy, so the source keeps its order for entries that tie.
  const Home::CollectionView view = Home::ViewCollection(collection.source, filter, order);
  filterText->SetText(std::string(filterNames[size_t(filter)]));
  orderIcon->SetSprite(sortOrderTypeSprite[size_t(order)]);
  countText->SetText(fmt::format("{0}/{1}", view.counted, view.total));
  zeroMessage->SetActive(view.counted == 0);
  collection.show(view.listed);
}

void CollectionBar::Describe(Description& d) {
  using T = CollectionBar;
  d.Members<&T::countText, &T::filterText, &T::orderIcon, &T::zeroMessage, &T::sortOrderTypeSprite, &T::OnSortButton,
            &T::OnOrderTypeButton>();
}

namespace Home {

using namespace Manager;

std::vector<Collectible> BackgroundCollection() {
  std::vector<Collectible> collection;
  for (const BackgroundId id : Store().background_table->GetList()) {
    const BackgroundTable::Info& row = Store().background_table->GetInfo(id);
    collection.push_back({int(id), row.sort_no, Store().background_info->HasBackground(id), row.display_status});
  }
  return collection;
}

std::vector<Collectible> MusicCollection() {
  std::vector<Collectible> collection;
  // display_status is left at its default 1, so a piece the player lacks is still listed when the
  // filter is All.
  for (const BgmId id : Store().bgm_table->GetIdList_HomeSetting())
    collection.push_back({int(id), Store().bgm_table->GetInfo(id, true).sort_no, Store().bgm_info->HasBgm(id)});
  return collection;
}

}  // namespace Home
