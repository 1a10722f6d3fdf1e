// OrdealRoomChallengePreparationPresenter: the last screen before a run. It shows the room, its boss and drops, and
// lets the player choose the party and the key rate: how many times the usual keys to spend for as many times the
// rewards.
#pragma once

#include "data/caulis/dungeon_tables.h"
#include "data/items/rewards.h"
#include "story/talk/presenter.h"

class Image;
class PresentItem;
class Text;
class Z8TabButton;

namespace party {
class CharacteristicGrid;
class EventBonusBadge;
class FigureStand;
}  // namespace party

namespace Home {

class OrdealRoomChallengePreparationPresenter : public CaulisEventPresenterBase, public IUpdateScreen {
 public:
  void Initialize() override;
  void UpdateScreen() override;

  void SetKeyConsumptionCount(int tabIndex);
  void OnPlayStartDungeonButton();
  void OnBackButton();
  void OnHighScoreButton();
  void OnKeyExchangeButton();
  void OnOpenRewardInfoViewButton();
  void OnOpenCharacteristicViewButton();
  void OnOpenBeastSelectInfoButton();
  void OpenCharaSelectView(int place);
  static void Describe(Description& d);

 private:
  Task<> AfterBind(bool hasNewRate);
  void SetDungeonData();
  void SetDropRewardItemDisplay();
  bool OpenNewKeyRates();  // returns true if a new rate has become available since the player last looked
  void RefreshDungeonParty();
  void ShowMember(int place, bool isCounted);
  void RefreshKeys();

  int KeyCost() const { return room.key_cost * KeyRate().key_rate; }
  const Manager::CaulisDungeonKeyRateTable::Info& KeyRate() const;
  bool HasBeast() const;
  void AskAboutEnd();
  void AskForStart();
  void PlayStartDungeon();

  Ref<CaulisEvent::CaulisEventScreenAnimator> _screenAnimator;
  Ref<Object> _winParent;
  Ref<Text> _ordealRoomNameText, _remainClearCountPerDayText, _bossNameText, _bossHpText, _bossPowerText;
  Ref<Image> _bossIconImage;
  std::vector<Ref<PresentItem>> _rewardInfoContents;
  Ref<party::CharacteristicGrid> characteristics;
  std::vector<Ref<Object>> _notSetDisplayParent, _setCharacterInfoParent;  // by place
  std::vector<Ref<party::FigureStand>> figures;
  std::vector<Ref<party::EventBonusBadge>> bonuses;
  std::vector<Ref<Text>> _charaBasicHpTexts, _charaBasicPowerTexts;
  Ref<Image> _beastIconImage, _eventCharaIconImage, _eventCharaBalloonImage;
  Ref<Object> _beastIconMask;
  std::vector<Ref<Z8TabButton>> _keyConsumptionMultiplierSettingTabs;
  std::vector<Ref<Text>> _keyConsumptionMultiplierTexts;
  Ref<Text> _haveKeyCountText, _keyConsumptionCountText, _exchangeResourceKeyCountText;
  Ref<Object> KeyExchangeButton, _highScoreButton, _maskPlayStartDungeonButton;

  Manager::CaulisDungeonData::Info room;
  std::vector<Manager::CaulisDungeonKeyRateTable::Info> keyRates;  // the rates that can be chosen
  int chosenRate = 0;
};

}  // namespace Home
