// A bingo card on the screen: its squares, and at the end of each line what that gives.
#pragma once

#include "core/geometry.h"
#include "data/events/bingo.h"
#include "engine/component.h"

class Image;
class PresentItem;
class Text;

namespace Events {

// One square.
class BingoMass : public Component {
 public:
  void Init(const Manager::EventBingoInfo::BingoCardData& panel, float size);
  void OnTap();
  std::function<void(BingoMass&)> onChosen;  // a closed square was tapped

  void Highlight(bool isOn);
  void ClearPanel();          // the card is full
  Task<> GetPanel();          // flips open
  Task<> BingoPanelRotate();  // as its line is complete

  int Number() const { return number; }  // -1: the free one, 0: not dealt yet
  static void Describe(Description& d);

 private:
  void ShowOpen();

  Ref<Object> closedLook, openLook, freeLook, selectedImage, whiteImage, shine;
  Ref<Text> bingoDefText, bingoGetText;
  int number = -1;
  bool isOpen = false;
};

// What a line gives, and the stamp that says that the player has it.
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
  void Init();                                                // the player's card, as the store has it
  void Show(const Manager::EventBingoCardTable::Info& card);  // one that nobody has begun yet

  // ---- choosing a number: closed squares take taps
  void StartSelecting(std::function<void()> onChosen);
  void StopSelecting(bool forgets);
  int GetSelectedNum() const;  // -1: none

  BingoMass* MassWith(int number) const;  // or null
  std::vector<BingoMass*> MassesOf(int line) const;
  BingoLineRewardItem& LineReward(int line) const { return *lineRewards.at(line); }
  void ClearPanels();
  int Size() const { return size; }  // squares a side

  static void Describe(Description& d);

 private:
  using CardRow = Manager::EventBingoCardTable::Info;
  void Build(const CardRow& card, const std::vector<Manager::EventBingoInfo::BingoCardData>& panels, int numbersLeft,
             const std::vector<int>& fullLines);
  void AddLine(const CardRow& card, int line, Vec2 place, bool isFull);

  Ref<Object> fieldParent, massDontTouchCurtain;
  Ref<Text> stageText, nokoriPlayText;
  std::map<int, Ref<BingoMass>> masses;  // by the numbers of their panels
  std::map<int, Ref<BingoLineRewardItem>> lineRewards;
  Ref<BingoMass> selectedMass;
  std::function<void()> onChosen;
  int size = 0;
};

Manager::EventId BingoEvent();
const Manager::EventBingoInfo::Info& PlayedBingo();

}  // namespace Events
