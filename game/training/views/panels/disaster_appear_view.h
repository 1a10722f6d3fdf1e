// DisasterAppearView: shows a disaster that appears, and asks the player what to do about it. It works without a run.
#pragma once

#include "data/mission/yakusai_info.h"
#include "training/views/marks.h"

class Camera;
class RawImage;
class Z8Button;

namespace Ikusei {

using Manager::HomeData::YakusaiInfo;

// Films the disaster in front of its stage's background.
class DisasterAppearCameraman : public Component {
 public:
  void Initialize(RawImage& screen);
  Task<> Show(YakusaiInfo info);  // ends when both are loaded, or can't be
  void Hide();
  static void Describe(Description& d);

 private:
  Ref<Camera> cam;
  Ref<Image> baseImage;
  Ref<Object> disaster;
  std::string backgroundName;
};

class DisasterAppearView : public Component {
 public:
  Event<> onClickPostpone, onClickDiscontinue, onClickSubjugation;

  struct Showing {
    // onHide runs each time that the view is hidden, showFinish a second after it has opened.
    Callback<> onHide, showFinish;
    // canTap: the buttons take taps. isUseCutIn: a banner announces the disaster first. isUseBackground: the view has a
    // background and music of its own.
    bool canTap = true, isUseCutIn = true, isUseBackground = false;
  };
  void Show(const YakusaiInfo& info, Showing showing);
  // isDiscontinue: the player has given up the disaster. transitionSceneAfterLastDisaster: if it was the last one, the
  // curtain stays until the scene changes.
  void Hide(bool isDiscontinue, Callback<> onFinish = {}, bool transitionSceneAfterLastDisaster = false);

  void SkipCutInAnimation();  // only works if the view shows a background of its own
  bool isCutInAnimationPlaying = false;
  Callback<> cutInEndCallBack;
  static bool CheckIsHaveNextDisaster();

  static void Describe(Description& d);

 private:
  Task<> Appear(Showing showing);
  void CutInAnimation(const Showing& showing);
  void ShowBanner();
  void ShowInfo();
  Task<> CountDown();
  void OnClickPostpone() { onClickPostpone.Raise(); }
  void OnClickSubjugation();
  void ShowRefusalWindow();

  Ref<Object> view, curtain, canvasObject, unTapCurtain;
  Ref<Image> background, bannerImage, hpBar, positionImage;
  Ref<CanvasGroup> cutIn;
  Ref<RawImage> rawImage;
  Ref<Text> bannerText, classText, nameAndLevelText, hpText, limitTimeText, disasterIndexText;
  Ref<Z8Button> subjugationButton;
  Ref<DisasterAppearCameraman> cameraman;

  YakusaiInfo info;
  Callback<> onHide;
  Sequence animationSeq;
  Work appearing, countdown;
};

}  // namespace Ikusei
