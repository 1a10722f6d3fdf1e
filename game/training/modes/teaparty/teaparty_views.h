// The views of the tea party mode: the table with its cups, teas and sweets, and what announces a party.
#pragma once

#include "training/modes/teaparty/teaparty_data_manager.h"
#include "training/views/mode_partner_views.h"

class Z8Window;

namespace Ikusei::Teaparty {

class TeapartyActionButton : public GaugeActionButton {
 public:
  void SetPercent(int per);
  static void Describe(Description& d);

 private:
  std::array<Asset<Sprite>, 2> buttonSprites;  // the second one is for a full gauge
};

class TeapartyEffectView : public ModeBadge {};

class TeapartyCutIn : public ModeBand {
 public:
  Task<> ShowParty(TeaType first, TeaType second);
  static void Describe(Description& d);

 private:
  std::array<Ref<Image>, 2> cups;
};

// A tea or a sweet that can be chosen, or has been.
class TeapartyItemView : public Component {
 public:
  Ref<Z8Button> btn;  // a long press explains the item

  void SetMainSprite(Asset<Sprite> sprite);  // Null: shows the item as empty
  void SetCount(int count);
  void SetActiveMask(bool isActive) { mask->SetActive(isActive); }
  static void Describe(Description& d);

 private:
  Ref<Image> mainImage;
  Ref<Text> countText;
  Ref<Object> mask, empty;  // empty: a text that is shown without a picture
};

// A cup with its sweet, and their effects.
class TeapartyCupView : public Component {
 public:
  Event<> onCancelTea, onCancelTeaItem;
  void Show(Cup cup, const TeapartyDataManager& data, bool isDuring);
  static void Describe(Description& d);

 private:
  void CancelTea() { onCancelTea.Raise(); }
  void CancelTeaItem() { onCancelTeaItem.Raise(); }

  Ref<TeapartyItemView> selectTea, selectTeaItem;
  Ref<Text> teaDescriptionText, teaConsumeStamina;
  Ref<Object> match, duringTeapartyEffect;
};

class TeapartyDetailWindow : public Component {
 public:
  void ShowDetailWindow(TeaType tea);
  void ShowDetailWindow(TeaItemType teaItem);
  void HideDetailWindow();
  static void Describe(Description& d);

 private:
  void Show(Asset<Sprite> picture, std::string_view name, std::string_view text, bool isSpecial);

  Ref<Z8Window> window;
  Ref<Image> detailWindowMainImage;
  Ref<Text> windowMainName, description;
  Ref<Object> specialImage;
};

class TeapartyTerminal : public ModeTerminal {
 public:
  Ref<Z8Button> execTeapartyButton;

  void Initialize(TeapartyDataManager& run);
  void Show();
  static void Describe(Description& d);

 private:
  void ShowLevel();
  void Redraw();
  void Choose(const std::function<void()>& change);

  TeapartyDataManager* data = nullptr;
  Ref<Text> teapartyLvText, teapartyLvGaugeText;
  Ref<Image> teapartyLvGaugeImage;
  std::array<Ref<Object>, TeapartyDataManager::MaxTeapartyLv> cupImages;
  std::array<Ref<Text>, 5> paramLvTexts;  // from Passion to Pride
  std::array<Ref<TeapartyCupView>, 2> cups;
  std::array<Ref<TeapartyItemView>, teaTypes> teaButton;
  std::array<Ref<TeapartyItemView>, teaItemTypes> teaItemButton;
  Ref<Object> duringTeaparty, waitsForGauge;  // the reason why there can be no party now
  Ref<TeapartyDetailWindow> detailWindow;
};

}  // namespace Ikusei::Teaparty
