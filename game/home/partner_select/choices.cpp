/*
 * Takes a snapshot of the store's choices and compares two of them, and turns a collection into
 * sorted, filtered ids with their counts.
 */
#include "home/partner_select/choices.h"

#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "data/training/user_training_data.h"

namespace Home {

HomeChoices HomeChoices::Of(const Manager::DataManager& store) {
  const Manager::UserTrainingData& partner = *store.user_training_data;
  return {partner.home_card_id, partner.special_illust_id, partner.home_card_status, store.main_info->background_id,
          store.main_info->bgm_id};
}

bool HomeChoices::ChangesProfile(const HomeChoices& before) const {
  return background != before.background || bgm != before.bgm;
}

// An illustration picked while a card is shown gives false; switching to illustrations later still
// gives true, because the status differs.
bool HomeChoices::ChangesPartner(const HomeChoices& before) const {
  return cardRow != before.cardRow || status != before.status ||
         (status == Manager::HomeCardStatus::SpecialIllust && illustration != before.illustration);
}

CollectionView ViewCollection(std::vector<Collectible> source, ContentSortType filter, ContentOrderType order) {
  std::ranges::stable_sort(source, {}, [order](const Collectible& one) {
    // Negating the key, unlike reversing the result, keeps entries with equal sort_no in source
    // order.
    return order == ContentOrderType::OrderBy ? one.sort_no : -one.sort_no;
  });
  CollectionView view;
  for (const Collectible& one : source) {
    const bool isKnown = one.display_status == 1 || (one.display_status == 2 && one.isOwned);
    // One owned and one missing entry of status 1, plus a missing one of status 2, give 1/2 under
    // each filter: the hidden entry never counts as missing.
    const bool counts = filter == ContentSortType::NotAcquired ? !one.isOwned && one.display_status != 2 : one.isOwned;
    view.total += isKnown;
    view.counted += counts;
    if (filter == ContentSortType::All ? isKnown : counts) view.listed.push_back(one.id);
  }
  return view;
}

}  // namespace Home
