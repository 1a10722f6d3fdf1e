// CollectionBar: stands above a list of backgrounds or music, and says which of them it shows.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"
#include "home/partner_select/choices.h"

class Image;
class Sprite;
class Text;

// The count, the filter and the order above a list of backgrounds or music; the last two are kept on this device.
class CollectionBar : public Component {
 public:
  struct Collection {
    std::string_view filterKey, orderKey;  // of the settings
    std::vector<Home::Collectible> source;
    std::function<void(const std::vector<int>& ids)> show;
  };
  void Init(Collection collection);
  static void Describe(Description& d);

 private:
  void OnSortButton();
  void OnOrderTypeButton();
  void UpdateCount();

  Collection collection;
  Home::ContentSortType filter{};
  Home::ContentOrderType order{};
  Ref<Text> countText, filterText;
  Ref<Image> orderIcon;
  Ref<Object> zeroMessage;
  std::array<Asset<Sprite>, 2> sortOrderTypeSprite;
};

namespace Home {

// What the player can see among them today.
std::vector<Collectible> BackgroundCollection();
std::vector<Collectible> MusicCollection();

template <class Id>
std::vector<Id> As(const std::vector<int>& ids) {
  std::vector<Id> typed;
  for (const int id : ids) typed.push_back(Id(id));
  return typed;
}

}  // namespace Home
