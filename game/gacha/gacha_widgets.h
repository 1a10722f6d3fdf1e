// Small pieces that several screens of the draws show; gacha_widgets.ui has their templates and styles.
#pragma once

#include "data/ids.h"
#include "engine/component.h"
#include "engine/ref.h"
#include "framework/web/web_pages.h"

class Image;
class Text;

// Names the character whom a draw picks up, in that character's colour. Ids above 21 are special pick-ups.
class PickupCharacter : public Component {
 public:
  static constexpr int CharaMax = 21;

  void SetInit(int pickUpCharaId);  // 0 hides it
  static void Describe(Description& d);

 private:
  Ref<Image> baseImage;
  Ref<Text> pickUpCharaText;
  bool isOfLogo = false;  // then it exclaims
};

// A draw's banner with its marks. The picture must have been loaded.
class GachaBannerPicture : public Component {
 public:
  void ShowLong(Manager::GachaId id);
  void ShowShort(Manager::GachaId id);
  static void Describe(Description& d);

 private:
  void Show(Manager::GachaId id, std::string_view picture);

  Ref<Image> bannerImage;
  Ref<Object> reprintObj;
  Ref<PickupCharacter> pickupCharacter;
};

// A page about a draw: its rates, or its steps.
class GachaWebView : public WebPageInWindow {
 public:
  void OpenWebView(const std::string& htmlName);
  static void OpenDetails(Manager::GachaId id, Object& parent);
};
