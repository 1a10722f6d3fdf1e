// PartyWindow: the partners of the run with the sums of their bonuses. The classes below it are the rows of the detail
// window.
#pragma once

#include "data/training/commu_tables.h"
#include "training/views/marks.h"

class PartnerKyaraImg;
class Z8Window;

namespace Ikusei {

class IkuseiDataManager;

class PartyWindow : public Component {
 public:
  Event<> onClose;
  void Open(IkuseiDataManager& data);
  void Close();
  static void Describe(Description& d);

 private:
  void Fill();
  void ShowPartyDetailWindow();
  void OnClickClose() { onClose.Raise(); }

  Ref<Z8Window> window;
  Ref<Text> partyName;
  Ref<Object> noPartyText, cardParent;
  std::vector<Ref<Text>> partyCommuBonus;
  IkuseiDataManager* data = nullptr;
};

// A card with the characteristics that it can give.
class PartnerCharacteristic : public Component {
 public:
  void Initialize(CardId card_id, int level,
                  const std::vector<Manager::IkuseiData::CardGiveCharacteristicTable::Info>& info);
  static void Describe(Description& d);

 private:
  Ref<Text> nameText;
  Ref<PartnerKyaraImg> card;
  Ref<Image> characteristicIcon;  // hidden; the icons are copies of it
};

// A card with its five bonuses in per cent.
class PartnerCommuBonus : public Component {
 public:
  void Initialize(CardId card_id, int level, const std::vector<int>& bonus);
  static void Describe(Description& d);

 private:
  Ref<Text> nameText;
  Ref<PartnerKyaraImg> card;
  std::vector<Ref<Text>> bonusParam;
};

}  // namespace Ikusei
