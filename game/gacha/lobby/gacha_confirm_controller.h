// GachaConfirmController: asks for confirmation before a draw and shows its price. If the player has too few mana
// stones, it offers to open the shop.
#pragma once

#include "framework/windows/passing_window.h"
#include "gacha/gacha_widgets.h"
#include "gacha/lobby/lobby_rules.h"

class GachaConfirmController : public PassingWindow {
 public:
  void Init(Manager::GachaId gacha_id, GachaData::GachaButtonId button_id);
  void GachaOK();
  void OnTransactionButton();  // opens the legal notice
  static void Describe(Description& d);

 private:
  std::string ItemName() const;
  std::string_view Unit() const;
  void ShowQuestion();
  void ShowBalance();
  void ShowPeriod();
  void ShowShortage();
  static void ShowCardAlertWindow();

  Ref<Text> titleText, descriptionText, OKButtonText;
  Ref<Object> enoughParts, shortageParts;
  std::vector<Ref<Image>> itemIcons;
  Ref<Text> shojiItemText, shojiItemCount, ItemCountAfterGacha;
  Ref<Object> yushoMushoBeforeAfterObj, descriptionRed, transactionButton, offerPeriodnObj;
  Ref<Text> yushoBeforeText, yushoAfterText, mushoBeforeText, mushoAfterText, offerPeriodnText;
  Ref<Text> shortageShojiItemText, shortageShojiItemTextCount, shortageYushoMusho, shortageNeedItemCountAfterGacha;

  Manager::GachaId gacha_id{};
  GachaData::GachaButtonId button_id{};
  Manager::GachaTab gacha_tab{};
  GachaLobby::Quote quote;
  bool hasPriorityCostItem = false;  // whether the player pays with a special item instead of the usual price
};
