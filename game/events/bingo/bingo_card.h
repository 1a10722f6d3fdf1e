// A bingo card on the screen: its squares, and the reward at the end of each line.
#pragma once

#include "core/geometry.h"
#include "data/events/bingo.h"
#include "engine/component.h"

class Image;
class PresentItem;
class Text;

namespace Events {

// One square of the card.
class BingoMass : public Component {
 public:
  void Init(const Manager::EventBingoInfo::BingoCardData& panel, float size);
  void OnTap();
  std::function<void(BingoMass&)> onChosen;  // runs when the player taps a closed square

  void Highlight(bool isOn);
  void ClearPanel();          // shows the square of a completed card
  Task<> GetPanel();          // flips the square open
  Task<> BingoPanelRotate();  // spins the square when its line is complete

  int Number() const { return number; }  // -1: the free square, 0: a square without a number yet
  static void Describe(Description& d);

 private:
  void ShowOpen();

  Ref<Object> closedLook, openLook, freeLook, selectedImage, whiteImage, shine;
  Ref<Text> bingoDefText, bingoGetText;
  int number = -1;
  bool isOpen = false;
};

// The reward of a line, with a stamp once the player has received it.
class BingoLineRewardItem : public Component {
 public:
  void Init(Manager::RewardGroupId rewards, float size, bool isObtained);
  Task<> StampGetAnim(bool isSkip);
  static void Describe(Description& d);

 private:
  Ref<Object> itemParent, getStamp, effect;
};

class BingoNumSelectController : public Component {
 public:
  void Init();                                                // shows the player's card from the store
  void Show(const Manager::EventBingoCardTable::Info& card);  // shows a card that nobody has played yet

  // ---- choosing a number: the player taps a closed square
  void StartSelecting(std::function<void()> onChosen);
  void StopSelecting(bool forgets);  // forgets: also drops the selected number
  int GetSelectedNum() const;        // -1: none

  BingoMass* MassWith(int number) const;  // null if there is none
  // Lines are numbered from 1: the rows, the columns, and the two diagonals.
  std::vector<BingoMass*> MassesOf(int line) const;
  BingoLineRewardItem& LineReward(int line) const { return *lineRewards.at(line); }
  void ClearPanels();
  int Size() const { return size; }  // the number of squares per side

  static void Describe(Description& d);

 private:
  using CardRow = Manager::EventBingoCardTable::Info;
  void Build(const CardRow& card, const std::vector<Manager::EventBingoInfo::BingoCardData>& panels, int numbersLeft,
             const std::vector<int>& fullLines);
  void AddLine(const CardRow& card, int line, Vec2 place, bool isFull);

  Ref<Object> fieldParent, massDontTouchCurtain;
  Ref<Text> stageText, nokoriPlayText;
  std::map<int, Ref<BingoMass>> masses;  // by their places on the card, from 1, row by row
  std::map<int, Ref<BingoLineRewardItem>> lineRewards;
  Ref<BingoMass> selectedMass;
  std::function<void()> onChosen;
  int size = 0;
};

Manager::EventId BingoEvent();
const Manager::EventBingoInfo::Info& PlayedBingo();

}  // namespace Events
