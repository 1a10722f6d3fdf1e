// TrainingRivalListView: the rivals among whom the player chooses when the party is ready.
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

// Opens the list of rivals that the server has offered last or, in the first practice, of fixed ones. The player's
// choice completes `matchup`. closed: the player goes back to the formation.
void OpenRivalList(Object& parent, Matchup matchup, Callback<> closed);

class TrainingRivalListContent : public Component {
 public:
  void Init(const Matchup& matchup, Callback<> decide, Callback<> openDetail);  // matchup: with this row's rival
  static void Describe(Description& d);

  Ref<Object> powerArea, detailArea;  // the guide points at these in the first practice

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
  Ref<Object> noRivals, contentParent, refreshIcon;
  Ref<Z8Button> refreshButton;
  std::vector<Ref<TrainingRivalListContent>> rows;
};

}  // namespace Forging
