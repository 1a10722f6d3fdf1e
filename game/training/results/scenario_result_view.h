// ScenarioResultView: the rewards of a run, and the awakening. The first page counts up what was earned; the second
// presents the awakened character. The view works without a run, so automatic training uses it, too.
#pragma once

#include "data/training/part_result_info.h"
#include "engine/draw/texture.h"
#include "training/results/result_widgets.h"

class PartnerKyaraImg;
class RawImage;

namespace party {
class MiniKyaraShousai;
}

namespace Ikusei {

// A card that gains experience.
class CardExpView : public Component {
 public:
  void Initialize(const Manager::MyCardInfo& card, int expBefore, int gain);
  void ShowShare(float share);  // the share of the gain that has been counted
  bool IsRankMax() const { return gauge->IsRankMax(); }
  static void Describe(Description& d);

 private:
  Ref<PartnerKyaraImg> icon;
  Ref<CardExpGauge> gauge;
  Ref<Text> remaining;  // may be absent
  int baseExp = 0, gain = 0, rarity = 0;
};

class ScenarioResultView : public Component {
 public:
  using FinalInfo = Manager::IkuseiData::PartResultInfo::FinalInfo;
  enum class FinishButtonType : int32_t { OK = 1, Owakare, Growth, Party };

  Event<MissionCharaId> onMiniCharaMotion;
  Event<> onShownKakuseiCharaWindow, onFinishedInfoAnimation, onClickOKButton;
  Event<> onOK, onClear;  // onOK: the first page begins to fade; onClear: it has disappeared
  Event<FinishButtonType> onFinish;

  // May be called once. `drops` gives the order of the boxes.
  void Show(Asset<RenderTexture> miniCharaTexture, const FinalInfo& result, const std::vector<DropItemType>& drops);
  Task<> AnimateKakusei();
  // Called when the list of the form's three best results opens or closes: it needs the whole screen.
  void Best3Callback();

  // ---- automatic training
  void InitWithSkipItemDropView();  // instead of Show: leaves out the first page
  void ShowTrainingAutoResult(const Manager::TrainingAutoResultCharacterInfo& result, Callback<> onOpened);
  Callback<bool> trainingAutoBest3Callback;  // called by Best3Callback; false while the list is open

  // ---- for a mode's widgets, and for tutorials
  Object& GetInfoTransform();
  Object& GetKakuseiKyaraWindowTransform() { return *kakuseiCharaWindow; }
  Ref<Object> userRankObject, cardExpObject, okButton, kakuseiCharaWindowOKButton;
  void SetActiveTutorialWhiteImage(int idx, bool isActive);  // switches the light behind the rank (0) or the cards (1)

  static void Describe(Description& d);

 private:
  void ShowUserRank();
  void UpdateUserRankView(int exp);
  void ShowCards();
  void ShowBoxes(const std::vector<DropItemType>& drops);
  void AddBox(bool isRare, const Manager::RewardInfo& reward);
  void CountUp();
  void OnTouchScreen();
  void OnClickOK();
  Task<> AnimateFigure();
  void ShowCharacter(const Manager::MyMiniInfo& character, bool isNewRecord, Callback<> onShown);
  void OnClickMotion();
  void OnClickFinish(int type);

  Ref<CanvasGroup> canvasGroup, infoPanel, detail;
  Ref<Object> touchScreen, kakuseiCharaWindow, decoration, finishButtons, miniCharaMotionButton;
  Ref<Text> userRank, userRankExp, userRankExpRemaining, expRateBonus, mainCardGetExp, partnerCardGetExp, en;
  Ref<Text> debugKakuseiScoreText;
  Ref<Image> userRankExpBar, whiteCurtain;
  Ref<CanvasGroup> userRankUp;
  Ref<Object> userRankMax, partnerParent, itemParent, noItemText, noPartnerText;
  Ref<CardExpView> mainCard;
  Ref<party::MiniKyaraShousai> miniKyaraShousai;
  // kakuseiMainParticle: for forms up to R, SR and SSR.
  std::vector<Ref<Object>> tutorialWhiteImage, kakuseiMainParticle;
  Ref<Object> kakuseiStartBG, kakuseiStart;
  Ref<RawImage> miniCharaRawImage;

  FinalInfo info;
  MissionCharaId missionCharaId{};
  std::vector<Ref<CardExpView>> partnerCard;
  std::vector<Ref<ResultItem>> boxes;
  Sequence infoSeq;
  int shownRank = 0;
  bool hasRankedUp = false, isTrainingAuto = false, isActiveOKButton = true;
};

}  // namespace Ikusei
