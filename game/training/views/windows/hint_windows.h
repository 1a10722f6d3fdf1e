// The windows that explain a mode, and that hint at the forms in which the character may awaken.
#pragma once

#include "engine/draw/texture.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/marks.h"

class RawImage;
class Z8ButtonSlide;
class Z8WebViewWindow;
class Z8Window;

namespace Ikusei {

// Makes the picture of a form a silhouette until the player has awakened it. True for such an SSR, which gets a
// question mark too.
bool ConcealUnknownForm(Visual& picture, MissionCharaId id);

// The slides about a mode.
class TokusyuHintView : public Component {
 public:
  Event<> onClickDetail, onOpen;
  void Open(const std::vector<std::string>& slide_names);  // nothing without any
  void OnCreate() override;
  static void Describe(Description& d);

 private:
  void SwipeIndex(int i);
  void RefreshButtonView();
  void OnClickDetail() { onClickDetail.Raise(); }
  void OnClickCloseButton();

  Ref<Z8Window> window;
  Ref<Image> main_slide;
  Ref<Z8ButtonSlide> slideButton;
  Ref<Object> leftButton, rightButton;  // the arrows to the other pages, which bounce
  Ref<Text> page;
  std::vector<std::string> slideNames;
  int index = 0;
  bool sliding = false;  // a page fades out
  Sequence turning, bouncing;
};

// The page about a mode.
class IkuseiWebView : public Component {
 public:
  void OpenSpecialCommandInfo(SpecialCommandId id);
  void Close();
  static void Describe(Description& d);

 private:
  Ref<Z8WebViewWindow> webViewWindow;
};

class KakuseiHintWindow : public Component {
 public:
  Event<MissionCharaId> showHintChara;
  Event<> hideHintChara;

  void Initialize(Asset<RenderTexture> miniCharaTexture);
  void Show(IkuseiDataManager& data);
  static void Describe(Description& d);

 private:
  void OnClickHintButton(int idx);
  void Select(int idx);  // -1: none
  void OnClickOKButton();

  Ref<Z8Window> window;
  Ref<Object> selectedObject, nonSelectedObject, noHintText, queationText, hintTexts;
  Ref<Text> anticipationText, paramHintText, characteristicHintText;
  Ref<RawImage> miniCharaRawImage;
  std::vector<Ref<Image>> hintSelectButtons;
  std::vector<Ref<Text>> hintButtonText;
  std::vector<IkuseiDataManager::KakuseiHint> hints;
  int selectedIdx = -1;
};

}  // namespace Ikusei
