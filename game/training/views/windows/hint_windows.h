// The windows that explain a mode, and that give hints on the forms as which the character may awaken.
#pragma once

#include "engine/draw/texture.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/marks.h"

class RawImage;
class Z8ButtonSlide;
class Z8WebViewWindow;
class Z8Window;

namespace Ikusei {

// Shows a form's picture as a silhouette until the player has awakened the form. Returns true for an unknown SSR, which
// also gets a question mark.
bool ConcealUnknownForm(Visual& picture, MissionCharaId id);

// The slides that explain a mode.
class TokusyuHintView : public Component {
 public:
  Event<> onClickDetail, onOpen;
  void Open(const std::vector<std::string>& slide_names);  // does nothing without any names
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
  Ref<Object> leftButton, rightButton;  // the bouncing arrows to the other pages
  Ref<Text> page;
  std::vector<std::string> slideNames;
  int index = 0;
  bool sliding = false;  // a page is fading out
  Sequence turning, bouncing;
};

// The web page about a mode.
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
  void Select(int idx);  // -1: selects none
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
