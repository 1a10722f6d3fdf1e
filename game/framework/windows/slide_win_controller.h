// SlideWinController: a window of pages that are pictures. A slide or an arrow turns them; going on after the last one
// closes it.
#pragma once

#include "engine/object.h"
#include "util/common_se.h"

class CanvasGroup;
class Font;
class Image;
class Material;
class Sprite;
class Text;
class Tween;
class Z8Window;
struct PointerEvent;

// Other looks for the close button.
struct SliderWinCloseButtonUISetting {
  Asset<Font> FontAsset;
  Asset<Material> FontMaterial;
  int FontSize = 0;
  Colour TextColor;
  Asset<Sprite> CloseButtonSprite;
};

class SlideWinController : public Component {
 public:
  // Opens once the first page is loaded; the callback runs when it has closed. Without closeButtonActive it can only be
  // closed from the last page. isPageActive: shows the number of the page.
  void Init(std::vector<std::string> slideNames, Callback<> callback, bool closeButtonActive, bool isPageActive,
            Manager::CommonSE slideSe, Manager::CommonSE closeButtonSe,
            const std::optional<SliderWinCloseButtonUISetting>& closeButtonUISetting = {});

  void Slide(const PointerEvent& data);
  void SwipeIndex(int step);  // 1: the next page, -1: the one before
  void RefreshButtonView();
  void CloseWin();
  void OnClickCurtain();

  static void Describe(Description& d);

 private:
  void SetUpCloseButton(const SliderWinCloseButtonUISetting& setting);
  void LetArrowsBob();
  void Open();
  void AwaitPage();
  void ShowPage();
  void PutCloseButtonBelow(const Object& page);
  void FadeIn();
  Tween FadePage(float alpha);

  Ref<Z8Window> this_win;
  Ref<Image> main_slide;
  Ref<CanvasGroup> main_group;  // holds the picture and the page count
  Ref<Object> close_button, left_butt, rigth_butt;
  Ref<Object> loading;  // an empty page, while one is awaited
  Ref<Text> pageCountText;
  Ref<Image> closeButtonImage;
  Ref<Text> closeButtonText;

  std::vector<std::string> slide_names;
  Callback<> callback;
  int index = 0, slide_count = 0;  // the page that is shown, and the last one
  bool close = false;              // it is closing
  bool hit_end = false;            // it can be closed from every page
  bool sliding = false;            // a page fades out, or the next one is awaited
  LatestRequest request;           // the load of the next page's picture
  Manager::CommonSE click_slide_se{}, close_button_se{};
};
