// The views of the grazing mode during a turn: the counter beside the actions, the sheep on the interactions, the
// terminal with the pastures, and the band.
#pragma once

#include "training/modes/grazing/houboku_data_manager.h"
#include "training/views/mode_views.h"

class Z8Window;

namespace Ikusei::Grazing {

Asset<Sprite> SheepSprite(SheepType type);
void ShowSheep(Image& image, SheepType type);  // hides the image for None

class HoubokuActionButton : public GaugeActionButton {
 public:
  void SetPercent(int per);
  static void Describe(Description& d);

 private:
  Ref<Image> feedBar;
};

// The sheep on an interaction's button.
class HoubokuCommuButton : public Component {
 public:
  void SetSheep(SheepType type) { ShowSheep(*sheep, type); }
  static void Describe(Description& d);

 private:
  Ref<Image> sheep;
};

class HoubokuSheepCountView : public Component {
 public:
  void Show(HoubokuDataManager& data);
  static void Describe(Description& d);

 private:
  Ref<Text> whiteSheepCount, blackSheepCount;
  Ref<Object> weatherBadge;
};

// All about one pasture.
class BokusoutiView : public Component {
 public:
  void Show(const BokusoutiInfo& info, int consumeFeedByTurn);
  static void Describe(Description& d);

 private:
  Ref<Image> sheepIcon, placeIcon;
  Ref<Text> placeName, consumeFeed, description;
};

// A pasture to which the flocks could move.
class HoubokuMiniInfo : public Component {
 public:
  Ref<Z8Button> button;
  void Show(const BokusoutiInfo& info);
  void SetSelected(bool isSelected);
  static void Describe(Description& d);

 private:
  Ref<Image> sheepIcon, placeIcon;
  Ref<Text> placeName;
  Ref<Object> iconSelectFrame;
};

class HoubokuTerminal : public ModeTerminal {
 public:
  Event<int> onSelect;  // raised with the index of the pasture that the player has chosen
  Ref<Z8Button> doMoveBokusoutiButton;

  void Initialize(HoubokuDataManager& run);
  void Show();
  void CloseDetail();
  static void Describe(Description& d);

 private:
  void OnClickCandidate(int idx);

  HoubokuDataManager* data = nullptr;
  int selectedIdx = -1;
  std::vector<HoubokuPlace> candidates;

  Ref<BokusoutiView> currentBokusouti, detailBokusouti;
  Ref<Z8Window> placeDetailWin;
  Ref<Image> haveFeedBarImage, whiteSheepHyouka;
  Ref<Text> haveFeedText, haveWhiteSheepCount, haveBlackSheepCount, blackSheepHyouka, moveCost;
  std::array<Ref<HoubokuMiniInfo>, HoubokuDataManager::maxCandidates> bokusoutiInfos;
  Ref<Object> notHaveKouhotiImage;
};

class HoubokuCutIn : public ModeBand {};

}  // namespace Ikusei::Grazing
