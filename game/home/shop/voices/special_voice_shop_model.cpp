/*
 * Collects the products of one series from the shop's table and answers questions about them.
 * Initialize keeps every matching row whether or not it is on sale, while GetDataList filters and
 * sorts a copy on each call, so its result follows the server's time and the player's voices. The
 * choice not to be warned again is kept per series in local storage, not in the model.
 */
#include "home/shop/voices/special_voice_shop_model.h"

#include "data/home/special_voice_info.h"
#include "data/items/rewards.h"
#include "data/master/server_now.h"
#include "home/shop/shop_widgets.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

using namespace Manager;

namespace Shop {

bool OwnsVoice(int specialVoiceId) {
  return std::ranges::count(Store().special_voice_info->specialVoiceInfoList, specialVoiceId,
                            &HomeData::SpecialVoiceInfo::Info::specialVoiceId) > 0;
}

bool OwnsAll(const std::vector<SpecialVoiceTable::Info>& voices) {
  return std::ranges::all_of(voices, OwnsVoice, &SpecialVoiceTable::Info::id);
}

int SeriesOf(int specialVoiceId) {
  const SpecialVoiceTable::Info* voice = Store().specialVoiceTable->GetInfo(specialVoiceId);
  return voice ? voice->special_voice_series_id : 0;
}

// Returns none for a row that also contains an item, or a voice of another series.
static std::optional<VoiceContentData> ProductOf(const SpecialVoiceShopTable::Info& row, int series) {
  const std::vector<RewardInfo>& rewards = RewardsOf(RewardGroupId(row.reward_group_id));
  // Counts rewards of every type, including those skipped below, so this can be true for a row
  // with one voice. The search for a set therefore looks at the number of voices instead.
  VoiceContentData product{.Info = row, .IsSetProduct = rewards.size() > 1};
  for (const RewardInfo& reward : rewards) {
    if (reward.type == RewardType::item) return std::nullopt;
    if (reward.type != RewardType::special_voice) continue;
    // The table is checked separately because SeriesOf returns 0 for an unknown voice, which could
    // equal the requested series. It also ensures that the voices kept here can be looked up
    // without a null check.
    if (!Store().specialVoiceTable->GetInfo(reward.id) || SeriesOf(reward.id) != series) return std::nullopt;
    product.voices.push_back(reward.id);
  }
  if (product.voices.empty()) return std::nullopt;
  product.IconName =
      product.IsSetProduct ? row.icon : Store().specialVoiceTable->GetInfo(product.voices[0])->shop_icon_name;
  return product;
}

void SpecialVoiceShopModel::Initialize(int specialVoiceSeriesId) {
  series = specialVoiceSeriesId;
  products.clear();
  for (const SpecialVoiceShopTable::Info& row : Store().specialVoiceShopTable->GetInfos())
    if (const auto product = ProductOf(row, series)) products.push_back(*product);
}

std::vector<VoiceContentData> SpecialVoiceShopModel::GetDataList() const {
  std::vector<VoiceContentData> onSale = products;
  std::erase_if(onSale, [](const VoiceContentData& one) { return !one.Info.IsOnSale(ServerNow()); });
  // False sorts before true, so an unowned product with no 5 precedes an owned one with no 1; the
  // id settles ties.
  std::ranges::sort(
      onSale, {}, [](const VoiceContentData& one) { return std::tuple(one.IsVoiceOwned(), one.Info.no, one.Info.id); });
  return onSale;
}

const VoiceContentData* SpecialVoiceShopModel::GetProductFromSetIfExists(const VoiceContentData& single) const {
  // Searches all products of the series, not just those on sale. The pointer leads into products
  // and holds only until the next Initialize.
  const auto set = std::ranges::find_if(
      products, [&](const VoiceContentData& one) { return one.voices.size() > 1 && one.Contains(single.voices[0]); });
  return set == products.end() ? nullptr : &*set;
}

bool SpecialVoiceShopModel::IsShouldCheck() const {
  return std::ranges::count(Util::LoadList<int>(Util::PPKeys::SpecialVoiceNotShowSeries), series) == 0;
}

void SpecialVoiceShopModel::StopChecking() const {
  // Loads the stored list first so that the other series in it survive the save.
  std::vector<int> notShown = Util::LoadList<int>(Util::PPKeys::SpecialVoiceNotShowSeries);
  notShown.push_back(series);
  Util::SaveList(Util::PPKeys::SpecialVoiceNotShowSeries, notShown);
  Util::Save();
}

}  // namespace Shop
