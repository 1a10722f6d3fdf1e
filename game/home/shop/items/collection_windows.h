// The windows in which the player chooses one of several shops of the same kind: a shop for each past event, or for
// each series of voices.
#pragma once

#include "framework/windows/home_game_window.h"

namespace Shop {

// Opens the window with the goods of this item shop.
void OpenShopDetailWindow(int shopId, Object& parent, Callback<> onClose = {});

class CollectionWindow : public HomeGameWindow {
 public:
  void RedrawBanners();  // moves the shops in which the player owns everything to the end
  static void Describe(Description& d);

 protected:
  struct Collection {
    int id = 0, order = 0;
    std::string banner;
    bool allComp = false;
  };
  virtual std::vector<Collection> Collections() const = 0;
  virtual int RequestedCollection() const = 0;  // the shop that another screen has asked to open; 0: none
  // Prepares the shop window for this collection, and returns the id of the shop to open.
  virtual int Select(int collection) = 0;

 private:
  void Init() override;
  void InnerClose() override;
  void OpenCollection(int id);

  Ref<Object> bannerParent, itemDescriptionParent;
};

class ArchiveShopTopWindow : public CollectionWindow {
  std::vector<Collection> Collections() const override;
  int RequestedCollection() const override;
  int Select(int collection) override;
};

class SpecialVoiceShopSeriesWindow : public CollectionWindow {
  std::vector<Collection> Collections() const override;
  int RequestedCollection() const override;
  int Select(int collection) override;
};

}  // namespace Shop
