// The rules of the partner window: what its lists hold, and what has to be posted.
#pragma once

#include "util/ids.h"

namespace Manager {
class DataManager;
enum class HomeCardStatus : int32_t;
}  // namespace Manager

namespace Home {

struct HomeChoices {
  int cardRow = -1;
  Manager::SpecialIllustId illustration{};
  Manager::HomeCardStatus status{};
  Manager::BackgroundId background{};
  Manager::BgmId bgm{};

  static HomeChoices Of(const Manager::DataManager& store);
  bool ChangesProfile(const HomeChoices& before) const;
  bool ChangesPartner(const HomeChoices& before) const;  // an illustration that isn't shown doesn't count
};

enum class ContentSortType : int32_t { All, Acquired, NotAcquired };
enum class ContentOrderType : int32_t { OrderBy, OrderByDescending };

// A background or a piece of music.
struct Collectible {
  int id = 0, sort_no = 0;
  bool isOwned = false;
  int display_status = 1;  // 1: always listed; 2: secret until it is owned; 0: only under a filter
};

struct CollectionView {
  std::vector<int> listed;
  int counted = 0, total = 0;
};
CollectionView ViewCollection(std::vector<Collectible> source, ContentSortType filter, ContentOrderType order);

}  // namespace Home
