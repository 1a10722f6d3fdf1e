// Small pieces that several screens of the draws show; gacha_widgets.ui has their templates and styles.
#pragma once

#include "engine/component.h"
#include "engine/ref.h"
#include "framework/web/web_pages.h"
#include "shell/pickup_character.h"
#include "util/ids.h"

class Image;
class Text;

// A draw's banner with its marks. The picture must have been loaded.
class GachaBannerPicture : public Component {
 public:
  void ShowLong(Manager::GachaId id);
  void ShowShort(Manager::GachaId id);
  void HideReprint();  // where a ribbon says it
  static void Describe(Description& d);

 private:
  void Show(Manager::GachaId id, std::string_view picture);

  Ref<Image> bannerImage;
  Ref<Object> reprintObj, freeMark;
  Ref<PickupCharacter> pickupCharacter;
};

// A page about a draw: its rates, or its steps.
class GachaWebView : public WebPageInWindow {
 public:
  void OpenWebView(const std::string& htmlName);
  static void OpenDetails(Manager::GachaId id, Object& parent);
};
