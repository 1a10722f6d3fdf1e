// The views of the report mode: the table with its flowers, the window that asks before one is used, the notes on
// chance and flower beside the buttons, and the bands.
#pragma once

#include "training/modes/report/report_data_manager.h"
#include "training/views/mode_views.h"

class CanvasGroup;
class Z8Window;

namespace Ikusei::Report {

std::string_view GetCommuResultName(CommuResultType result);

class ReportActionButton : public BasicActionButton {};

// Asks for confirmation before a flower is used.
class ReportItemUseWindow : public Component {
 public:
  Event<ReportFlowerType> onUse;
  void Show(ReportFlowerType chosen, ReportDataManager& data);
  void Hide();
  void Use();
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  Ref<Z8Button> okButton;
  Ref<Image> flowerImage;
  Ref<Text> flowerNameText, currentNumText, descText, staminaText, checkText;
  ReportFlowerType flower{};
};

// The count in one cell of the table. A long press tells what the cell's records raise.
class ReportCell : public Component {
 public:
  void Show(int num, int atChance);  // atChance: how many of them were recorded during a chance
  Ref<Z8Button> reportNumButton;
  static void Describe(Description& d);

 private:
  Ref<Text> reportNumText, chanceNumText;
};

class ReportTerminal : public ModeTerminal {
 public:
  Event<ReportFlowerType> onClickFlower;
  Ref<ReportItemUseWindow> itemUseWindow;

  void Initialize(ReportDataManager& data);
  void Show(ReportDataManager& data);
  static void Describe(Description& d);

 private:
  void ShowBonusDetail(size_t idx, int bonus);

  Ref<Text> partNumText, cardExpNumText, greatSuccessEffectNumText, successEffectNumText, failedEffectNumText,
      bonusDetailText;
  Ref<CanvasGroup> bonusDetail;
  Tween detailFade;
  std::vector<Ref<ReportCell>> cellViews;  // indexed by cell
  std::array<Ref<Z8Button>, flowers.size()> flowerButtons;
};

class ReportInfo : public Component {
 public:
  void SetInfo(ReportDataManager& data);
  static void Describe(Description& d);

 private:
  Ref<Object> reportChance, flower;
  Ref<Text> reportChanceText, flowerEffectText;
  Ref<Image> flowerImage;
};

class ReportCutIn : public ModeBand {
 public:
  Task<> ShowUseFlower(ReportFlowerType flower);
  Task<> ShowReportChance(ConditionType condition, CommuResultType result);
  static void Describe(Description& d);

 private:
  Ref<Image> flowerImage;
  Ref<Object> reportChance;
};

}  // namespace Ikusei::Report
