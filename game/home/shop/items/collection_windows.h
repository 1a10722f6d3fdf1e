// The windows between the shop list and a shop that is one of several: of past events, or of series of voices.
#pragma once

#include "framework/windows/home_game_window.h"

namespace Shop {

void OpenShopDetailWindow(int shopId, Object& parent, Callback<> onClose = {});

class CollectionWindow : public HomeGameWindow {
 public:
  void RedrawBanners();  // those whose goods are all owned come last
  static void Describe(Description& d);

 protected:
  struct Collection {
    int id = 0, order = 0;
    std::string banner;
    bool allComp = false;
  };
  virtual std::vector<Collection> Collections() const = 0;
  virtual int RequestedCollection() const = 0;  // by another screen; 0: none
  virtual int Select(int collection) = 0;       // for the shop window; gives the shop's id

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
