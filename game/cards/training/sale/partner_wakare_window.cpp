/*
 * Lets the player pick cards in a list, shows the sugar they would bring, and sells them after a
 * confirmation. The selection is kept in IkuData().farewell, not in the window, so each handler
 * changes it there and then calls RedrawView to bring list, sugar and button into line.
 * OpenWakareCheckWin hands the selected row ids to PartnerWakareCheckWin, which sends changed
 * flags, posts the sale and shows the result; the callback given along clears the selection.
 * SugarPanel draws the numbers both before and after the sale.
 */
#include "cards/training/sale/partner_wakare_window.h"

#include "cards/training/controls.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/sale/parting_check.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/player/tutorial_util.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/home_game_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/card_api.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "tutorial/text_tutorial_controller.h"
#include "util/platform/screen.h"
#include "util/text.h"

namespace party {

using namespace Manager;

// The country numbers used here begin at 1 while the panel's positions begin at 0, so position 0
// stands for KuniType(1).
static ItemID SugarAt(size_t index) { return ItemIds::SugarOf(KuniType(index + 1)); }

static Sugar HeldSugar() {
  Sugar held;
  for (size_t i = 0; i < held.size(); ++i) held[i] = Held(SugarAt(i));
  return held;
}

// The five sugars side by side, each with two numbers.
class SugarPanel : public Component {
 public:
  void OnStart() override {
    for (size_t i = 0; i < icons.size(); ++i) ShowSprite(*icons[i], Icons::OfItem(SugarAt(i)));
  }

  // Shows the gains of a sale, and the player's total afterwards.
  void ShowGains(const Sugar& gains, bool hidesUnchanged) {
    // The limit of the first sugar is applied to all five.
    const int cap = Store().item_table->GetInfo(SugarAt(0)).max_num;
    const Sugar held = HeldSugar();
    for (size_t i = 0; i < held.size(); ++i) {
      // The total stops at the limit, but the gain is shown in full: with 990 held, a gain of 20
      // and a limit of 999, the panel shows +20 and 999.
      const int after = std::min(held[i] + gains[i], cap);
      ShowValue(*upper[i], fmt::format("+{}", gains[i]), gains[i] > 0);
      // A total that was already at the limit doesn't rise, so it isn't marked even if there is a
      // gain.
      ShowValue(*lower[i], Util::Get3DigitSring(after), after > held[i]);
      // Switches the icon's parent, not just the icon. The check window hides the sugars without a
      // gain; the main screen keeps them all.
      icons[i]->object.Parent()->SetActive(gains[i] > 0 || !hidesUnchanged);
    }
  }

  // Compares a copy taken before the sale with what the store holds now, so it must run after the
  // answer has been taken over.
  void ShowChange(const Sugar& before) {
    const Sugar held = HeldSugar();
    for (size_t i = 0; i < held.size(); ++i) {
      upper[i]->SetText(Util::Get3DigitSring(before[i]));
      ShowValue(*lower[i], Util::Get3DigitSring(held[i]), held[i] != before[i]);
    }
  }

  static void Describe(Description& d) { d.Members<&SugarPanel::icons, &SugarPanel::upper, &SugarPanel::lower>(); }

 private:
  std::vector<Ref<Image>> icons;
  std::vector<Ref<Text>> upper, lower;
};
static const KnownComponent<SugarPanel> knownSugarPanel;

// Holds two windows, the question and the result, and carries one sale from the first to the
// second. It keeps its own list of row ids, so the summary and the request are about the same
// cards.
class PartnerWakareCheckWin : public HomeGameWindow {
 public:
  void Open(std::vector<int> selected_row_ids, TrainingCardSellApi::SoldCallback after_api_cb) {
    row_ids = std::move(selected_row_ids);
    result_call_back = std::move(after_api_cb);
    check->Init(row_ids, 0, wakare_select_limit, *OkButton);
    gains->ShowGains(FarewellSelection::SugarFor(row_ids), true);
    SetUp({});
  }

  static void Describe(Description& d) {
    using T = PartnerWakareCheckWin;
    HomeGameWindow::Describe(d);
    d.Members<&T::check_win, &T::result_win, &T::check, &T::OkButton, &T::gains, &T::result, &T::ConfirmWakare>();
  }

 private:
  // Runs in two requests, first the flags and then the sale. If either fails, the check window is
  // released again and the player can retry or leave.
  void ConfirmWakare() {
    SetSending(true);
    const Callback<> failed{*this, [this] { SetSending(false); }};
    const auto sell = [this, failed] {
      // HeldSugar() is read while the callback is built, before the answer arrives; read inside
      // the callback, it could already include the gains.
      ApiManager::Instance()->Post(TrainingCardSellApi(row_ids, result_call_back),
                                   {*this, [this, before = HeldSugar()] { OpenResultWindow(before); }}, failed);
    };
    AfterSendingFlags({*this, sell}, failed);
  }

  // Blocks the whole check window and not just its button, so that a second tap can't send the
  // same sale again while an answer is awaited.
  void SetSending(bool isSending) { check_win->WindowCanvasGroup().SetInteractable(!isSending); }

  void OpenResultWindow(const Sugar& before) {
    OkButton->SetOn(false);
    result->ShowChange(before);
    check_win->Close();
    result_win->Open();
  }

  Ref<Z8Window> check_win, result_win;
  Ref<PartingCheck> check;
  Ref<Z8Button> OkButton;
  Ref<SugarPanel> gains, result;
  std::vector<int> row_ids;
  TrainingCardSellApi::SoldCallback result_call_back;
};

// ---- PartnerWakareWindow

void PartnerWakareWindow::Init(Callback<> closeCallback) {
  cardAllView->Init([this](IkuseiCardInfo card) { CardClick(card); },
                    [this](IkuseiCardInfo card) { LongCardClick(card); }, std::move(closeCallback), true);
}

void PartnerWakareWindow::Open() {
  cardAllView->Open({*this, [this] { OpenWakareTutorial(); }});
  RedrawView();
}

void PartnerWakareWindow::OpenWakareTutorial() {
  using TutorialUtil::KobetsuType;
  // The tutorial is marked as done in its click callback, not when it appears.
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::CardWakare)) return;
  // Raises text and pointer by the same amount, so that they stay 65 apart: 131 and 196 become 216
  // and 281.
  const float lift = Util::IsIphoneX() ? 85 : 0;
  Store().InitTutorialController(
      {{.text = {"カード売却で獲得できるシュガー\nアイテムショップで使える"},
        .text_pos = {{0, 131 + lift}},
        .point_pos = {{0, 196 + lift}},
        .point_rotation = {90},
        .highlight_images = {sugar->object},
        .click_callback = [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::CardWakare); }}},
      object.Parent());
}

void PartnerWakareWindow::RedrawView() {
  cardAllView->RedrawContentLoop(false);
  sugar->ShowGains(IkuData().farewell.CalcSugarCount(), false);
  SetUsable(*wakareButton, IkuData().farewell.CanWakare());
}

void PartnerWakareWindow::CardClick(IkuseiCardInfo info) {
  IkuData().farewell.UpdateSelectWakareCard(info.rowId);
  RedrawView();
}

void PartnerWakareWindow::LongCardClick(IkuseiCardInfo info) {
  // Captures the row id by value because info is gone when the callback runs. The selection is
  // checked again before the redraw, which takes the sugar and the button's state from it.
  const auto refresh = [this, rowId = info.rowId] {
    IkuData().farewell.CheckSelectWakareCard(rowId);
    RedrawView();
  };
  ShowShosai(info.rowId, {*this, refresh});
}

void PartnerWakareWindow::ClearSelect() {
  IkuData().farewell.ClearSelectWakareCard();
  RedrawView();
}

void PartnerWakareWindow::OpenWakareCheckWin() {
  // The sold ids aren't needed, as the whole selection is dropped. That must come before
  // RedrawView, or the sugar and the button would still count sold cards.
  const auto sold = [this](const std::vector<int>&) {
    IkuData().farewell.ClearSelectWakareCard();
    cardAllView->RefreshInPlace();
    RedrawView();
  };
  Instantiate<PartnerWakareCheckWin>(&WindowLayer(object)).Open(IkuData().farewell.WakareCardRowIds(), {*this, sold});
}

void PartnerWakareWindow::Describe(Description& d) {
  using T = PartnerWakareWindow;
  d.Members<&T::cardAllView, &T::sugar, &T::wakareButton, &T::ClearSelect, &T::OpenWakareCheckWin>();
}

}  // namespace party
