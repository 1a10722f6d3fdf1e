// Small parts that several screens for draws use. Their templates and styles are in gacha_widgets.ui.
#pragma once

#include "engine/component.h"
#include "engine/ref.h"
#include "framework/web/web_pages.h"
#include "shell/pickup_character.h"
#include "util/ids.h"

class Image;
class Text;

// A draw's banner with its marks. The banner's picture must already be loaded.
class GachaBannerPicture : public Component {
 public:
  void ShowLong(Manager::GachaId id);
  void ShowShort(Manager::GachaId id);
  void HideReprint();  // for screens where a ribbon already marks the reprint
  static void Describe(Description& d);

 private:
  void Show(Manager::GachaId id, std::string_view picture);

  Ref<Image> bannerImage;
  Ref<Object> reprintObj, freeMark;
  Ref<PickupCharacter> pickupCharacter;
};

// A web page about a draw: its probabilities or its steps.
class GachaWebView : public WebPageInWindow {
 public:
  void OpenWebView(const std::string& htmlName);
  static void OpenDetails(Manager::GachaId id, Object& parent);
};
