// SpotDetailWindow: a spot's web page, the player's best runs there, its rewards for points, and how many of its
// episodes have been read. Arrows and a swipe lead to the player's other spots.
#pragma once

#include "data/training/ikusei_select_info.h"
#include "engine/asset.h"
#include "engine/component.h"
#include "training/entry/spots/spot_util.h"

class CommonWebViewButton;
class Image;
class PresentItem;
class ScrollView;
class Sprite;
class Text;
class Z8ButtonSlide;
class Z8TabButton;
class Z8WebView;

class RankingKyaraSet : public Component {
 public:
  void Init(const Manager::HomeData::IkuseiSelectInfo::HighScore& highScore);
  static void Describe(Description& d);

 private:
  Ref<Image> rankingImg, mainKyaraIcon;
  Ref<Text> rankingText, charaNameText, scoreText, dayText;
  Ref<Object> cardParent;
};

class RewardSet : public Component {
 public:
  void Init(int requiredPoint, Manager::RewardGroupId reward_id, bool alreadyGetReward);
  static void Describe(Description& d);

 private:
  Ref<Text> requiredPointText, requiredItemName;
  Ref<Object> shadow, iconParent;
  Ref<PresentItem> reward;
};

class StoryDokuhaSet : public Component {
 public:
  void Init(const Home::Spot& spot);
  static void Describe(Description& d);

 private:
  void GoMainEpi();
  void GoSubEpi();

  Ref<Text> allEpi, mainEpi, subEpi;
  std::array<Ref<Image>, 3> gauges;  // for all, main and sub-episodes
  Ref<Object> GoToMainEpisode, GoToSubEpisode;
  Ref<CommonWebViewButton> mainEpiButton, subEpiButton;
  Manager::ResinId resinId{};
};

class SpotDetailWindow : public Component {
 public:
  enum class SpotDetailWindowTabType : int32_t { SpotInfo, HiScore, Reward, Dokuha };

  void Init(const Home::Spot& resinInfo);
  void ResinCursor(bool isRight);
  void BackButton();

  static void Describe(Description& d);

 private:
  using Tab = SpotDetailWindowTabType;

  void InitCursor();
  void SpotWinSwipe(const PointerEvent& data);
  void SetInfo(const Home::Spot& resinInfo);
  void ClickTab(Tab tab, bool isUserInput);
  void RankingChildSet();
  void RewardChildSet(const Home::Spot& resinInfo);
  void SpotWebViewChildSet();

  Ref<Text> resinName;
  Ref<Image> spotNameBack, resinImg;
  Ref<Object> no_kyara_text;
  std::array<Ref<Object>, 2> arrowPictures;  // left, right
  Ref<Z8ButtonSlide> swipeButton;
  std::array<Ref<Z8TabButton>, 4> wind_tab;
  std::array<Ref<Object>, 4> tabBodies;
  Ref<Z8WebView> web_view;
  Ref<ScrollView> ranking_scrollrect, reward_scrollrect;
  Ref<StoryDokuhaSet> storyDokuhaSet;

  Manager::ResinId thisResinId{};
  Home::SpotIds idList;
  size_t correntList = 0;  // the index of the spot that is shown, in idList
  std::vector<Ref<RewardSet>> rewardSetList;
  Tab selectedTabType = Tab::SpotInfo;  // the tab that the player has chosen; a spot may not have it
  Tab currentTabType = Tab::SpotInfo;
};
