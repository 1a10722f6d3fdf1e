// TrainingRivalListView: whom the player may fight with a party that is ready.
#pragma once

#include "data/forging/battle.h"
#include "engine/callback.h"
#include "engine/component.h"

class Image;
class Text;
class Z8Button;
class Z8Window;

namespace party {
class FigureStand;
}

namespace Forging {

class ForgingCommonHeaderView;

// The matchup still lacks its rival. The store's last pick has them, and the first practice its own. closed: the player
// goes back to the formation.
void OpenRivalList(Object& parent, Matchup matchup, Callback<> closed);

class TrainingRivalListContent : public Component {
 public:
  void Init(const Matchup& matchup, Callback<> decide, Callback<> openDetail);  // with its rival
  static void Describe(Description& d);

  Ref<Object> powerArea, detailArea;  // what the first practice points at

 private:
  void OnTap() { decide(); }
  void OnDetail() { openDetail(); }

  Callback<> decide, openDetail;
  Ref<party::FigureStand> leader;
  Ref<Text> rivalNameText, totalPowerText, winnerLeagueRankText;
  Ref<Image> styleImage;
  Ref<Object> bonusIconObj;
};

class TrainingRivalListView : public Component {
 public:
  void Init(Matchup matchup, Callback<> closed);
  static void Describe(Description& d);

 private:
  std::vector<Rival> Rivals() const;
  void ShowRivalList();
  void OpenTutorial();
  Task<> PickAnew();
  void RefreshRivalList();
  void Close();

  Matchup matchup;
  Callback<> closed;
  Ref<Z8Window> window;
  Ref<ForgingCommonHeaderView> forgingCommonHeaderView;
  Ref<Text> teamTotalPowerText;
  Ref<Image> placeImage;
  Ref<Object> contentParent, refreshIcon;
  Ref<Z8Button> refreshButton;
  std::vector<Ref<TrainingRivalListContent>> rows;
};

}  // namespace Forging
