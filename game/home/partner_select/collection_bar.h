// CollectionBar: the bar above a list of backgrounds or music, which filters and sorts the list.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"
#include "home/partner_select/choices.h"

class Image;
class Sprite;
class Text;

// Shows the number of entries, the filter and the order. The filter and the order are stored on this device.
class CollectionBar : public Component {
 public:
  struct Collection {
    std::string_view filterKey, orderKey;  // the keys of the settings that store them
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

// The backgrounds and the music that are available to the player today.
std::vector<Collectible> BackgroundCollection();
std::vector<Collectible> MusicCollection();

template <class Id>
std::vector<Id> As(const std::vector<int>& ids) {
  std::vector<Id> typed;
  for (const int id : ids) typed.push_back(Id(id));
  return typed;
}

}  // namespace Home
