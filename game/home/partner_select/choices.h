// The rules of the partner window: what its lists contain, and which changes must be sent to the server.
#pragma once

#include "util/ids.h"

namespace Manager {
class DataManager;
enum class HomeCardStatus : int32_t;
}  // namespace Manager

namespace Home {

struct HomeChoices {
  int cardRow = -1;  // the card's row in the player's cards
  Manager::SpecialIllustId illustration{};
  Manager::HomeCardStatus status{};
  Manager::BackgroundId background{};
  Manager::BgmId bgm{};

  static HomeChoices Of(const Manager::DataManager& store);
  bool ChangesProfile(const HomeChoices& before) const;  // the background or the music, which the profile stores
  bool ChangesPartner(const HomeChoices& before) const;  // ignores a changed illustration that isn't shown
};

enum class ContentSortType : int32_t { All, Acquired, NotAcquired };
enum class ContentOrderType : int32_t { OrderBy, OrderByDescending };

// A background or a piece of music, which players collect.
struct Collectible {
  int id = 0, sort_no = 0;
  bool isOwned = false;
  // 1: always listed; 2: listed once the player owns it; 0: listed only by the filters for owned or missing ones.
  int display_status = 1;
};

struct CollectionView {
  std::vector<int> listed;     // ids
  int counted = 0, total = 0;  // how many the player owns (or lacks, if the filter asks for those), of how many
};
CollectionView ViewCollection(std::vector<Collectible> source, ContentSortType filter, ContentOrderType order);

}  // namespace Home
