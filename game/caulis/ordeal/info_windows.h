// The windows that the screens before an ordeal room can open: the drops, the traits with a bonus, the best run, and
// the confirmation before the start.
#pragma once

#include "data/caulis/caulis_info.h"
#include "data/items/rewards.h"
#include "framework/lists/loop_content_base.h"
#include "framework/windows/passing_window.h"

class Image;
class PresentItem;
class Text;

namespace party {
class CharacteristicGrid;
class FigureStand;
}  // namespace party

namespace Home {

// The icon of one reward. A tap on an item opens its description.
class CaulisEventRewardInfoContent : public LoopContentBase<Manager::RewardInfo> {
 public:
  void Init(const FuncList&) override;
  void Show(const Manager::RewardInfo& reward);
  static void Describe(Description& d);

 private:
  Ref<PresentItem> _presentItem;
};
class CaulisEventRewardInfoContentLoopVertical;

class CaulisEventRewardInfoView : public PassingWindow {
 public:
  void Open(const std::vector<Manager::RewardInfo>& drops);
  static void Describe(Description& d);

 private:
  Ref<CaulisEventRewardInfoContentLoopVertical> _contentLoopVertical;
};

class CaulisEventCharacteristicInfoView : public PassingWindow {
 public:
  void Open(const std::vector<Manager::CharacteristicId>& ids);
  static void Describe(Description& d);

 private:
  Ref<party::CharacteristicGrid> characteristics;
};

// Asks for confirmation before a run, unless the player has switched that off with its checkbox.
class CaulisEventCharaFarewellConfirmView : public PassingWindow {
 public:
  static bool IsWanted();
  void Open(const std::string& roomName, Callback<> onOk);
  void Ok();
  void SetToggle(bool isOn) { isToggle = isOn; }
  static void Describe(Description& d);

 private:
  void OnClosed() override;

  Ref<Text> messageText;
  Callback<> onOk;
  bool isToggle = false, isConfirmed = false;
};

// One battle in the list of a run's battles.
class CaulisBattleRow : public LoopContentBase<CaulisEvent::BattleReport> {
 public:
  void Show(const CaulisEvent::BattleReport& report);
  static void Describe(Description& d);

 private:
  Ref<Image> _disasterIcon;
  Ref<Text> _nameText, _turnText, _partyPowerText, _attackDamageText, _attackBonusText, _damageFromDisasterText,
      _defenceBonusText;
};
class CaulisBattleRows;

// Shows the player's best run through a room.
class CaulisEventOrdealRoomHighScoreResultView : public PassingWindow {
 public:
  void Open(const CaulisEvent::DungeonHighScore& highScoreInfo);
  static void Describe(Description& d);

 private:
  Ref<Text> _partyPowerText, _skillBonusText, _damageFromPartyText, _dungeonClearDateTimeText;
  std::vector<Ref<Text>> _resultHpTexts;
  std::vector<Ref<Image>> _resultHpBarImages;
  std::vector<Ref<party::FigureStand>> figures;
  Ref<CaulisBattleRows> battles;
};

}  // namespace Home
