// VisitationStartConfirmWindow: the last step before a disaster is fought. The player chooses how many MP the attack
// takes, puts the battle off, or gives it up.
#pragma once

#include "cards/items/item_select_set_data.h"
#include "data/mission/stage_gains.h"
#include "engine/callback.h"
#include "engine/component.h"

class ChipGroup;
class DisasterStand;
class Image;
class MpMeter;
class Text;
class Z8Window;

namespace party {
class FigureStand;
}

namespace Manager::HomeData {
struct YakusaiInfo;
}

class VisitationStartConfirmWindow : public Component {
 public:
  void Init(int party, const ItemSelectSetData::ItemIds& use_items, Awakened::StagePower power);
  static void Describe(Description& d);

 private:
  void ShowDisaster(const Manager::HomeData::YakusaiInfo& info);
  Task<> ShowLimitTime();
  void OnUseMpButton(int mp);
  void OnOKButton();
  Task<> Start();
  void OnCancelButton();
  void OnBackButton();
  void OnGiveUpButton();
  Task<> GiveUp();

  Ref<Z8Window> z8Window;
  Ref<DisasterStand> enemy;
  Ref<party::FigureStand> sdCharaParent;
  Ref<Text> enemyNameText, levelClassText, timeLimitText, hpText, totalAttackText, totalBonusText;
  Ref<Image> positionImage, hpBar;
  Ref<ChipGroup> mpButtons;
  Ref<MpMeter> mpMeter;

  int useMp = 1, party_num = 1;
  ItemSelectSetData::ItemIds useItems{};
  Awakened::StagePower power;
};
