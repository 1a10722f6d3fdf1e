// How one spot is shown: as an icon on the map, and as a banner in the list. Both are pooled: SetInfo fills one,
// ResetInfo empties and hides it.
#pragma once

#include "data/training/tutorial_tables.h"
#include "engine/asset.h"
#include "engine/component.h"
#include "training/entry/spots/spot_util.h"

class Canvas;
class CanvasGroup;
class Image;
class PresentItem;
class Sprite;
class Text;
class Z8Button;

// "育成中" with running dots and a bobbing icon.
class ResinTrainingMark : public Component {
 public:
  // Shown only for the spot or goal of the current run.
  void Init(Manager::ResinId resinId, Manager::TrainingTutorialGoalId goalId = {});

  void OnEnable() override;
  static void Describe(Description& d);

 private:
  Task<> TrainingDotAnimation();

  std::vector<Ref<Object>> trainingDots;
  Ref<Object> trainingIcon;
  float iconY = 4;  // the height around which the icon bobs
};

class SpotView : public Component {
 public:
  Manager::ResinId Id() const { return id; }  // none while it is empty
  virtual void ResetInfo();
  void ClickAddListener(std::function<void()> action);
  CanvasGroup& Group() const { return *group; }
  virtual void OnAppeared() {}  // called when the view has faded in

  static void Describe(Description& d);

 protected:
  void Fill(const Home::Spot& info);

  Ref<CanvasGroup> group;
  Ref<Z8Button> button;
  Ref<ResinTrainingMark> trainingMark;

 private:
  Manager::ResinId id{};
};

class ResinIcon : public SpotView {
 public:
  void SetInfo(const Home::Spot& info, bool isRecommend, std::function<void()> clickResinIcon, bool selectingResin);
  void ResetInfo() override;
  void SelectResin(bool select);
  void SetActiveParticle();  // shows the effect of a selected icon
  void HideIconEffect();
  void OnAppeared() override { SetActiveParticle(); }
  void SetTutorialLayer();  // lifts the icon above the tutorial's curtain
  void ResetTutorialLayer();
  static std::string GetLimitTimeText(TimeSpan timeSpan);  // "あと3日"; on the last day in hours

  static void Describe(Description& d);

 private:
  void ShowTimeLimit(TimeSpan left);

  Ref<Canvas> iconCanvas;
  Ref<Image> resinIcon;
  Ref<Object> newObject, limitObject, recommendObject, eventObject, lockObject, effectParent;
  Ref<Text> nameText, limitText, lockText;

  Ref<Object> _selectParticle;
  LatestRequest particleRequest;
  bool currentSelecting = false;
};

class ResinBaseBanner : public SpotView {
 public:
  // goal: the training goal that a banner of the courtyard stands for; other banners ignore it.
  virtual void SetInfo(const Home::Spot& info, std::function<void()> bannerClick, Manager::TrainingTutorialGoalId goal);
  float GetResinBannerHeight() const;

  static void Describe(Description& d);

 protected:
  Ref<Image> frame, spotIcon;
  Ref<Text> resinNameText, tpText;
  Ref<Object> resinLock;  // covers the button, so that it can't be tapped
  Asset<Sprite> normalBanner, trainingBanner;
};

class ResinNormalBanner : public ResinBaseBanner {
 public:
  void SetInfo(const Home::Spot& info, std::function<void()> bannerClick, Manager::TrainingTutorialGoalId) override;
  void OpenDetail();

  static void Describe(Description& d);

 protected:
  Ref<Image> countryIcon;
  std::array<Asset<Sprite>, 5> countryIconSprites;
  Ref<Object> eventMark;
  Ref<Text> commandNameText, readCompletedText, lockResinText;
};

class ResinCourtyardBanner : public ResinBaseBanner {
 public:
  void SetInfo(const Home::Spot& info, std::function<void()> bannerClick,
               Manager::TrainingTutorialGoalId goal) override;
};

class ResinCourtyardRewardBanner : public ResinCourtyardBanner {
 public:
  void SetInfo(const Home::Spot& info, std::function<void()> bannerClick,
               Manager::TrainingTutorialGoalId goal) override;

  static void Describe(Description& d);

 private:
  void CreateRewards(Manager::RewardGroupId rewards, bool isCleared);

  Ref<Object> goalClearedObj, rewardParent;
  Ref<Image> rewardBackground;
  std::vector<Ref<PresentItem>> presentItems;
};

// "66%", with a small sign.
std::string ReadPercentText(const Home::Spot& spot);
