// Small parts of result screens. They work without a run, so that other screens can use them, too.
#pragma once

#include "data/cards/character_card_table.h"
#include "training/views/marks.h"

class PresentItem;
namespace Manager {
struct MyCardInfo;
struct RewardInfo;
}  // namespace Manager

namespace Ikusei {

Asset<Sprite> TreasureBoxSprite(bool isRare, bool isOpen = false);

// A reward in a treasure box, which opens.
class ResultItem : public Component {
 public:
  void Initialize(bool isRare, const Manager::RewardInfo& reward);
  Sequence StartAnimation(float delayTime, bool particlePlay);  // opens the box after delayTime seconds
  void ShowItem();                                              // shows the reward at once
  void ActiveRaycast();                                         // from now on the reward takes taps
  void MoveDownTreasureIconHalf();
  void SetFinishedInfoAnimation() { finishedInfoAnimation = true; }  // from now on the box opens silently
  static void Describe(Description& d);

 private:
  void Open();

  Ref<Image> treasure;
  Ref<Object> particle;
  Ref<CanvasGroup> itemCanvasGroup;
  bool isRare = false, finishedInfoAnimation = false;
};

// The bonuses that a mode has added to the rewards, on plates beside them. Place it on the first page of the final
// result.
class ResultBonus : public Component {
 public:
  void ShowUserBonus(const std::string& name, const std::string& value) { Show(0, name, value); }
  void ShowScenarioCardBonus(const std::string& name, const std::string& value) { Show(1, name, value); }
  void ShowPartnerCardBonus(const std::string& name, const std::string& value) { Show(2, name, value); }
  void ShowYenBonus(const std::string& name, const std::string& value) { Show(3, name, value); }
  static void Describe(Description& d);

 private:
  void Show(size_t line, const std::string& name, const std::string& value);

  std::vector<Ref<Text>> lines;  // each on its plate
};

// The experience bar of a card. The level that it shows never falls.
class CardExpGauge : public Component {
 public:
  void Initialize(const Manager::CharacterCardTable::Info& card, int limitBreaks, int exp);
  void UpdateExp(int exp);
  void SetClear();  // hides the bar
  bool IsRankMax() const { return showLevel >= maxLevel; }
  int MaxLevel() const { return maxLevel; }
  static void Describe(Description& d);

 private:
  int LevelAt(int exp) const;
  void ShowBar(int exp);

  Ref<Image> barImage;
  Ref<CanvasGroup> levelUp;
  Ref<Object> max;
  int rarity = 0, maxLevel = 0, showLevel = 0;
  Tween levelUpImageSeq;
};

}  // namespace Ikusei
