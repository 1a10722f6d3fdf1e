/*
 * Lets the player choose how much to spend on a battle and pays for it on the server. Initialize
 * fills the screen and selects the first rate; OnPressCostRate then keeps the chosen id, its cost
 * and the start button in step. OnPressStart checks the event and the cost before it launches
 * Start, which gives the id to the signal paid once the request has succeeded. AwaitStart waits
 * for that signal and passes the id on. Both the start and the back button look at starting and
 * paid, so neither acts during or after a payment.
 */
#include "events/duo_battle/duo_battle_prepare.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/duo_battle/duo_battle_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/my_item.h"
#include "data/master/lookups.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "events/duo_battle/duo_battle_event_info.h"
#include "events/duo_battle/duo_level_gauge.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "net/duo_battle_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "util/colours.h"
#include "util/storage/settings.h"
#include "util/text.h"

using namespace Manager;

namespace DuoBattle {

static const KnownComponent<DuoBattlePrepareController> knownDuoBattlePrepareController;
static const KnownComponent<DuoBattleCostTab> knownTab;

static std::string Minus(int cost) { return fmt::format("-{}", cost); }

// ---- what it shows

void DuoBattleCostTab::Show(int rate, int cost, bool isAffordable) {
  ratioText->SetText(fmt::format("{}倍", rate));
  costText->SetText(Minus(cost));
  if (!isAffordable) costText->SetColour(Util::pink_color);
}

void DuoBattleCostTab::Describe(Description& d) {
  d.Members<&DuoBattleCostTab::ratioText, &DuoBattleCostTab::costText>();
}

Task<> DuoBattlePrepareController::Initialize(DuoBattleStageInfo battle) {
  AudioManager::Instance()->PlayBgm(CommonBGM::mission);
  ShowNames(battle);
  lvGauge->Show(DuoBattleEventInfo::GetDuoLevelTable(), Store().EventDevereruEventInfo->devereru_duo_exp);
  costItemCount = Held(DuoBattleEventInfo::GetEventInfo().cost_item_id);
  itemAmountText->SetText(IntExtension::ToSeparate(costItemCount));
  ShowTabs();
  // Makes sure that a rate is chosen before the player can press start. The table must have at
  // least one row, or the lookup throws.
  OnPressCostRate(0);
  // The icons are loaded one after another, so they come last, when the rest of the screen is
  // already filled. There must be a stage for each icon, since at throws otherwise.
  for (size_t i = 0; i < disasters.size(); ++i)
    disasters[i]->SetSprite(co_await ResourceManager::Instance()->GetSpriteAsync(
        fmt::format("cooking_yakusai_icon_{}", battle.stages.at(i).disaster.ModelNo)));
}

void DuoBattlePrepareController::ShowNames(const DuoBattleStageInfo& battle) {
  const auto nameOf = [&](size_t index) {
    return Store().chara_info_table->GetCharaInfo(battle.pair.at(index).CharaId).chara_name;
  };
  leftCharaNameText->SetText(nameOf(0));
  rightCharaNameText->SetText(nameOf(1));
}

void DuoBattlePrepareController::ShowTabs() {
  const auto& rates = DuoBattleEventInfo::GetCostRateTable().GetInfos();
  // Rates with a timed_open_flag of 1 appear from cost_rate_open_time on, and never in a reprint.
  const bool isAdded =
      !DuoBattleEventInfo::GetIsReprintEvent() && DuoBattleEventInfo::GetEventInfo().cost_rate_open_time <= ServerNow();
  for (size_t i = 0; i < costTabButtons.size(); ++i) {
    Object& tab = costTabButtons[i]->object;
    // Tabs without a row are hidden: with four tabs and three rates, the fourth disappears.
    tab.SetActive(i < rates.size() && (rates[i].timed_open_flag != 1 || isAdded));
    if (i >= rates.size()) continue;
    // A rate of 3 and an item cost of 10 make 30.
    const int cost = rates[i].cost_rate * DuoBattleEventInfo::GetItemCost();
    tab.Get<DuoBattleCostTab>()->Show(rates[i].cost_rate, cost, CanAfford(cost));
  }
}

void DuoBattlePrepareController::OnPressCostRate(int index) {
  const DevereruCostRateTableInfo& rate = DuoBattleEventInfo::GetCostRateTable().GetInfos().at(size_t(index));
  SelectTab(costTabButtons, index);
  // The index is only the position of the tab. The server and AwaitStart get the id of the row,
  // which needn't be the same number.
  currentCostRateId = rate.id;
  necessaryCost = rate.cost_rate * DuoBattleEventInfo::GetItemCost();
  startButtonCostAmountText->SetText(Minus(necessaryCost));
  startButtonCostAmountText->SetColour(CanAfford(necessaryCost) ? Util::black_color : Util::pink_color);
  startButtonCurtain->SetActive(!CanAfford(necessaryCost));
}

// ---- starting

static void TellOfShortage() {
  Dialog("確認", "デュオの腕輪が不足しています\n\nデュオの腕輪は<color=#ff1568>厄災</color>\nで獲得できます")
      .Button("閉じる", Dialog::white)
      .Button("育成へ", Dialog::pink,
              [] { ChangeScreenUtil::GoIkuseiWithSetScreen(KuniType::none, ResinId::none, false); })
      .ClosesWith(1)
      .OrTapBeside()
      .Show();
}

Task<int> DuoBattlePrepareController::AwaitStart() {
  const int rate = co_await paid;
  // The fade isn't awaited, so the caller goes on while the screen disappears, and the object
  // stays active until the fade is complete.
  FadeTo(*canvasGroup, 0, 0.5).OnComplete([this] { object.SetActive(false); });
  co_return rate;
}

void DuoBattlePrepareController::OnPressStart() {
  // IsEventOpen is asked last because it shows the end window when it fails, which must not happen
  // while a payment is running.
  if (starting.IsRunning() || paid.IsGiven() || !DuoBattleEventInfo::IsEventOpen()) return;
  if (!CanAfford(necessaryCost)) return TellOfShortage();
  starting = StartTask(Start());
}

Task<> DuoBattlePrepareController::Start() {
  // Keeps the id that is sent, as the player could choose another tab while the request is on its
  // way. If the request fails, paid stays empty and the player can press start again.
  const int rate = currentCostRateId;
  if (co_await PostAndWait(EventDevereruStartAPI(rate))) paid.Give(rate);
}

void DuoBattlePrepareController::OnPressBack() {
  // Once the payment has begun, leaving would abandon a battle that may already be paid for.
  if (starting.IsRunning() || paid.IsGiven()) return;
  Store().homeScreenDisplayInfo->SetEventScreen();
  SceneManager::Instance()->LoadScene("Home");
}

// ---- help and notices

static std::vector<std::string> PagesWhere(auto isWanted) {
  const auto rows = RowsWhere(Store().devereruHelpTable->GetInfos(), isWanted);
  return ColumnOf(SortedBy(rows, &DevereruHelpTable::Info::no), &DevereruHelpTable::Info::image_name);
}

static void ShowPages(const std::vector<std::string>& pages, Callback<> then, bool canClose) {
  // With no pages there is no window to close, so the callback runs at once. Otherwise
  // ShowForceHelp would wait for ever.
  if (pages.empty()) return then();
  Store().InitSlideController(pages, std::move(then), canClose, true, CommonSE::tap, CommonSE::cancel);
}

void DuoBattlePrepareController::OnPressHelp(int id) {
  ShowPages(PagesWhere([id](const auto& page) { return page.id == id; }), {}, true);
}

Task<> DuoBattlePrepareController::ShowForceHelp() {
  const Signal closed;
  AudioManager::Instance()->PlaySe(CommonSE::news_popup);
  // The callback holds its own copy of the signal, and giving that copy wakes the wait below.
  ShowPages(PagesWhere([](const auto& page) { return page.help_kyousei; }), Unowned{[closed] { closed.Give(); }},
            false);
  co_await closed;
}

void DuoBattlePrepareController::ShowCostRateAdded() {
  const DevereruDataTable::Info event = DuoBattleEventInfo::GetEventInfo();
  // The saved id marks the event whose notice has been shown, so the notice appears once for each
  // event, and not before the new rates open.
  if (Util::LoadInt(Util::PPKeys::DuoBattleCostAdded, 0) == int(event.id) || event.cost_rate_open_time > ServerNow())
    return;
  Dialog::Notice("確認", "デュオバトル挑戦時に\n選択できるデュオの腕輪の消費設定数が\n追加されました！").Show();
  Util::SaveInt(Util::PPKeys::DuoBattleCostAdded, int(event.id));
  Util::Save();
}

void DuoBattlePrepareController::Describe(Description& d) {
  using T = DuoBattlePrepareController;
  d.Members<&T::canvasGroup, &T::leftCharaNameText, &T::rightCharaNameText, &T::itemAmountText,
            &T::startButtonCostAmountText, &T::startButtonCurtain, &T::lvGauge, &T::disasters, &T::costTabButtons,
            &T::OnPressCostRate, &T::OnPressStart, &T::OnPressBack, &T::OnPressHelp>();
}

}  // namespace DuoBattle
