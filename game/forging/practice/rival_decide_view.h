// TrainingRivalDecideView: the two sides before their battle, which begins here.
#pragma once

#include "data/forging/battle.h"
#include "engine/component.h"

class Image;
class MpMeter;
class Text;
class Z8Button;
class Z8Window;

namespace party {
class FigureStand;
}

namespace Forging {

class ForgingCommonHeaderView;

class FightingSide : public Component {  // one side, shown with its leader
 public:
  struct Who {
    std::string name;  // without rich-text tags
    Manager::ShougouId title{};
    std::optional<int> rank;  // in the practice winners' league; none in limited stages
  };
  void Show(const Who& who, const Team& team, const Environment& environment);
  static void Describe(Description& d);

 private:
  Ref<Text> nameText, powerText, rankText;
  Ref<Image> styleImage, medalIcon;
  Ref<party::FigureStand> leader;
};

class TrainingRivalDecideView : public Component {
 public:
  void Init(Matchup matchup);
  static void Describe(Description& d);

 private:
  void OpenTutorial();
  void OpenTrainingRivalDetailWindow();
  Task<> Fight();
  void StartBattle();
  void Close();

  Matchup matchup;
  Ref<Z8Window> window;
  Ref<ForgingCommonHeaderView> forgingCommonHeaderView;
  Ref<FightingSide> player, rival;
  Ref<Object> bonusIconObj, detailHint;
  Ref<MpMeter> mpMeter;
  Ref<Z8Button> startButton;
  Ref<Text> startButtonText;
};

std::string WinnerRankText(int rank);   // 0: none yet this month
bool HasBonus(const Matchup& matchup);  // whether beating the rival brings more points

}  // namespace Forging
