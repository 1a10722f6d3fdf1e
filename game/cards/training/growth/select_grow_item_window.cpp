/*
 * Lets the player put together a growth and carries it through to its result. The choice lives in
 * the shared model behind Growth(), not in the window: taps and buttons change it through
 * ChangeSelection, and RedrawAllInfo then draws tabs, counts and preview from it. GrowCard opens a
 * check window, whose callback starts GrowCharacter; that prepares the model for the next growth,
 * loads the picture and puts the result on top. Init has to come before Open, since it gives the
 * lists their callbacks.
 */
#include "cards/training/growth/select_grow_item_window.h"

#include "cards/training/detail/partner_kyara_seicho_win.h"
#include "cards/training/growth/card_grow_item_list_view.h"
#include "cards/training/growth/card_tutorial_controller.h"
#include "cards/training/growth/partner_kyoka_check_win.h"
#include "cards/training/growth/partner_kyoka_result_controller.h"
#include "cards/training/list/ikusei_card_content.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "resources/resource_manager.h"
#include "tutorial/text_tutorial_controller.h"
#include "util/platform/screen.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/text.h"

namespace party {

using namespace Manager;
using TutorialUtil::KobetsuType;

static GrowthSelection& Growth() { return IkuData().growth; }

// Takes numbers as well as finished strings, since both go through fmt.
static std::string RedIf(bool isRed, const auto& value) {
  return isRed ? StringExtension::ToRed(fmt::format("{}", value)) : fmt::format("{}", value);
}

void SelectGrowItemWindow::Init(Callback<> closeCallback) {
  const auto showDetails = [this](IkuseiCardInfo card) { LongCardClick(card); };
  const auto toggle = [this](IkuseiCardInfo card) {
    ChangeSelection([&] { Growth().UpdateSelectKyaraRowId(card.rowId); });
  };
  const auto plusOrMinus = [this](ItemID id, int delta) {
    ChangeSelection([&] { Growth().UpdateSelectGrowItem(id, delta); });
    // Comes after the change, so that the tutorial gets the count and the room for more as the
    // model now has them.
    if (CardTutorialController::IsRunCardTutorial())
      CardTutorialController::Instance()->OnItemCount(Growth().Items().Get(id), Growth().CanAddItem(id));
  };
  const auto max = [this](ItemID id) { ChangeSelection([&] { Growth().UpdateSelectGrowItemMax(id); }); };
  // A tap and a long press on the target both open its details, as it can't be deselected here.
  targetCard->Init({showDetails, showDetails});
  growItemListView->Init({{*this, plusOrMinus}, {*this, max}});
  cardAllView->Init(toggle, showDetails, std::move(closeCallback), false);
}

void SelectGrowItemWindow::Open(Callback<> callback) {
  cardAllView->Open({*this, [this, callback] {
                       // Waits until the list is open, and starts before the caller's callback
                       // runs.
                       if (CardTutorialController::IsRunCardTutorial()) StartGuidedTutorial();
                       callback();
                     }});
  RedrawAllInfo(false);
}

// ---- drawing

void SelectGrowItemWindow::RedrawAllInfo(bool needRefresh) {
  // The order must match GrowItemTab, whose value indexes this array and the three widget lists.
  // The loop runs over growItemTabs, so a further tab needs an entry here too, or the read goes
  // past the end.
  const size_t counts[] = {Growth().GrowCardRowIds().size(), Growth().Items().size()};
  for (size_t tab = 0; tab < growItemTabs.size(); ++tab) {
    growItemTabs[tab]->SetTab(GrowItemTab(tab) == Growth().openGrowItemTab);
    growItemsContents[tab]->SetActive(GrowItemTab(tab) == Growth().openGrowItemTab);
    growCountTexts[tab]->SetText(std::to_string(counts[tab]));
    // The text's parent is switched with it, so that a count of 0 leaves no empty badge.
    growCountTexts[tab]->object.Parent()->SetActive(counts[tab] > 0);
  }
  selectedCount->SetText(fmt::format("{}/{}", Growth().itemSelectCount(), grow_item_select_limit));
  SetUsable(*growButton, Growth().IsPossibleGrow());
  RedrawPreview();
  // needRefresh is true only after a growth, when the list still holds cards that were consumed.
  // Changes to the selection leave the set of cards as it is and pass false.
  cardAllView->RedrawContentLoop(needRefresh);
  growItemListView->RedrawItems();
}

void SelectGrowItemWindow::RedrawPreview() {
  const MyCardInfo& now = OwnedCard(Growth().growTargetCardRowId);
  targetCard->SetInfo(IkuData().ConversionPartyCardInfo(now));
  // Has to stand between the two calls around it: it reads the entry that SetInfo stored, and it
  // resets the level and marks that ShowOwnedCard then sets.
  targetCard->ShowCardIcon();
  targetCard->ShowOwnedCard(SortBonus::none);

  const GrownCardInfo& grown = Growth().Preview();
  const int chance = grown.limitBreakSuccessPer;
  // Red marks what the growth would change: from level 10 of 40 to 14 of 40, only the 14 is red.
  growLvText->SetText(fmt::format("Lv. {}/{} ▶ Lv. {}/{}", now.level, now.MaxLevel(),
                                  RedIf(grown.lv != now.level, grown.lv),
                                  RedIf(grown.maxLv != now.MaxLevel(), grown.maxLv)));
  limitBreakText->SetText(fmt::format(
      "{}/{}", RedIf(grown.limitBreakCount != now.limit_break_count, grown.limitBreakCount), max_limitbreak_count));
  // Here red means that the chance has reached its maximum, not that it has changed. A card with
  // all its limit breaks has no chance to show.
  limitProbText->SetText(now.limit_break_count == max_limitbreak_count
                             ? ""
                             : fmt::format("成功率 : {}%", RedIf(chance == int(max_limit_break_prob), chance)));
  // Red if the player can't pay. The button stays usable in that case, because GrowCard answers
  // with a notice.
  needEnText->SetText(RedIf(!Growth().HasEnoughEn(), Util::Get3DigitSring(grown.growCostEn)));
  expText->SetText(grown.isMaxLevel ? "MAX" : "あと  " + Util::Get3DigitSring(grown.notEnoughExp));
  expBar->SetFillAmount(grown.lvBarFillAmount);
  growButtonNewMark->SetActive(IsNewGrowStatus(now.row_id));
}

// ---- choosing

void SelectGrowItemWindow::ChangeSelection(const std::function<void()>& change) {
  // The model runs the change itself and reports whether a question must come first. If not, the
  // screen is redrawn at once; if so, the redraw waits for the callback of the window that asks.
  // Callers therefore don't redraw on their own, and a change made outside this function would
  // leave the preview out of date.
  if (!Growth().CalcCurrentGrowInfoWithResetCheck(change)) return RedrawAllInfo(false);
  Growth().OpenCancellWinByLimitBreakDegrease({*this, [this] { RedrawAllInfo(false); }});
}

void SelectGrowItemWindow::OpenTab(int tab) {
  // The open tab is kept in the model, where the screen that picks the target also sets it before
  // this window opens.
  Growth().openGrowItemTab = GrowItemTab(tab);
  RedrawAllInfo(false);
  if (CardTutorialController::IsRunCardTutorial()) CardTutorialController::Instance()->OnItemTab();
}

void SelectGrowItemWindow::LongCardClick(IkuseiCardInfo cardInfo) {
  const int rowId = cardInfo.rowId;
  // The check runs after the details, and through ChangeSelection, so that a selection altered by
  // it also reaches the list and the preview. The id is captured by value because cardInfo is gone
  // by then.
  ShowShosai(rowId, {*this, [this, rowId] { ChangeSelection([rowId] { Growth().CheckSelectCard(rowId); }); }});
}

void SelectGrowItemWindow::ClearSelectCard() {
  // Clears only the open tab; what was chosen on the other one stays.
  ChangeSelection([] {
    Growth().openGrowItemTab == GrowItemTab::Item ? Growth().ResetSelectGrowAllItem()
                                                  : Growth().ResetSelectGrowAllCard();
  });
}

void SelectGrowItemWindow::OpenGrowListWindow() {
  Instantiate<PartnerKyaraSeichoWin>(&WindowLayer(object))
      .InitOwned(Growth().growTargetCardRowId, {*this, [this] { growButtonNewMark->SetActive(false); }});
}

// ---- growing

void SelectGrowItemWindow::GrowCard() {
  if (!Growth().IsPossibleGrow()) return;
  // Too little money ends here with a notice of the cost, before the check window is made.
  if (!Growth().HasEnoughEn())
    return Instantiate<NeedEnCountWin>(&WindowLayer(object)).Open(Growth().Preview().growCostEn);
  checkWin = Instantiate<PartnerKyokaCheckWin>(&WindowLayer(object));
  // Only the success flag is used; the ids that come with it aren't needed here. The task starts
  // from this callback, so nothing is shown as grown before the check window reports back.
  checkWin->Open(
      {*this, [this](const std::vector<int>&, bool great_success) { StartTask(GrowCharacter(great_success)); }});
}

// Prepares the screen for the next growth before the result covers it, so that it never shows cards that are gone.
Task<> SelectGrowItemWindow::GrowCharacter(bool great_success) {
  // A copy, taken before the model is prepared again, so that the old level and experience are
  // still there for the result after the wait below.
  const MyCardInfo before = Growth().beforeGrow;
  IkuData().InitPartyGrowItemSelectView();
  RedrawAllInfo(true);
  // A growth ends this tutorial just as a click through OpenGrowTutorial does.
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::CardSeichou)) {
    Util::SaveInt(Util::PPKeys::CARD_GROW_TEST_FLAG, 1);  // Home needn't announce that cards can grow
    TutorialUtil::EndKobetsuTutorial(KobetsuType::CardSeichou);
  }
  const Asset<Sprite> illust = co_await WithLoadingScreen(
      ResourceManager::Instance()->GetSpriteAsync(fmt::format("card_illust_{}", int(before.card_id))));
  // The check window stays up until the picture has loaded, so that the result follows it
  // directly. The test covers a window that has gone in the meantime.
  if (checkWin) checkWin->Close();
  // Closing the result also closes this window's list, whereas the button to grow further only
  // redraws, as the model is already prepared.
  const auto leave = [this] {
    cardAllView->Close({}, true);
    if (CardTutorialController::IsRunCardTutorial()) CardTutorialController::Instance()->TutorialBackHome6();
  };
  Instantiate<PartnerKyokaResultController>(&WindowLayer(object))
      .Init(before, great_success, illust, {*this, [this] { RedrawAllInfo(false); }}, {*this, leave});
}

// ---- tutorials

void SelectGrowItemWindow::StartGuidedTutorial() {
  CardTutorialController::GrowControls controls{.itemTab = growItemTabs[size_t(GrowItemTab::Item)]->object,
                                                .selectCardUI = selectCardUi,
                                                .seichoButton = growButton->object};
  // If the list has no row for the guided item, the tutorial gets only the tab, the selection area
  // and the grow button.
  if (const Ref<CardGrowItem>& row = growItemListView->RowOf(guidedGrowthItem)) {
    controls.itemRow = row->object;
    controls.plusButton = row->plusButton->object;
    controls.selectCount = row->selectCountObj;
  }
  CardTutorialController::Instance()->TutorialGrowthCard2(controls);
}

void SelectGrowItemWindow::OpenGrowTutorial() {
  // Added to each height but to no x: the first text moves from 375 to 465 on such a screen.
  // Texts, positions, pointers and rotations are matched by index, so a new text needs an entry in
  // each of these lists.
  const float lift = Util::IsIphoneX() ? 90 : 0;
  Store().InitTutorialController(
      {{.text = {"カードのレベルアップにより\n解放される能力リスト", "カードとアイテムを消費して成長可能"},
        .text_pos = {{89, 375 + lift}, {-116, 63 + lift}},
        .point_pos = {{224, 319 + lift}, {-167, 115 + lift}},
        .point_rotation = {-45, 90},
        .highlight_images = tutorialTransforms,
        .click_callback = [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::CardSeichou); }}},
      object.Parent());
}

void SelectGrowItemWindow::Describe(Description& d) {
  using T = SelectGrowItemWindow;
  d.Members<&T::cardAllView, &T::growItemListView, &T::targetCard, &T::selectCardUi, &T::growButtonNewMark,
            &T::growLvText, &T::limitBreakText, &T::limitProbText, &T::needEnText, &T::expText, &T::selectedCount,
            &T::expBar, &T::growItemTabs, &T::growItemsContents, &T::growCountTexts, &T::tutorialTransforms,
            &T::growButton>();
  d.Members<&T::OpenTab, &T::ClearSelectCard, &T::OpenGrowListWindow, &T::GrowCard>();
}

}  // namespace party
