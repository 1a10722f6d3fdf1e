/*
 * Turns the current growth selection into a request, shows its cards, items and cost for
 * confirmation, and posts it when the player agrees. Open has to come first, since it builds the
 * request that ConfirmKyoka takes out and sends. During the card tutorial both also move the guide
 * on. The second window just shows a cost.
 */
#include "cards/training/growth/partner_kyoka_check_win.h"

#include "cards/training/growth/card_tutorial_controller.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/sale/parting_check.h"
#include "data/data_manager.h"
#include "data/filters/sorter.h"
#include "data/items/item_tables.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "resources/item_sprite_loader.h"
#include "util/text.h"

namespace party {

using namespace Manager;

static int RarityOf(ItemID id) { return int(Store().item_table->GetInfo(id).rarity); }

std::vector<ItemID> PartnerKyokaCheckWin::OrderItemByRarity(std::vector<ItemID> ids) {
  // With rarities 2, 4 and 2 for items 3, 9 and 7, item 9 comes first and the id decides between
  // the other two.
  Sorter::SortBy(ids, {{RarityOf, Sorter::descending}, {[](ItemID id) { return int(id); }}});
  return ids;
}

void PartnerKyokaCheckWin::Open(TrainingCardPowerUpApi::GrownCallback after_api_cb) {
  const GrowthSelection& growth = IkuData().growth;
  request.emplace(growth.growTargetCardRowId, growth.GrowCardRowIds(), growth.Items(), std::move(after_api_cb));
  // The size counts kinds of item, not pieces: 5 of one and 1 of another make 2.
  check->Init(growth.GrowCardRowIds(), int(growth.Items().size()), grow_item_select_limit, *OkButton);
  std::vector<ItemID> items;
  for (const auto& [id, count] : growth.Items()) items.push_back(id);
  for (const ItemID id : OrderItemByRarity(items))
    ItemSpriteLoader::ShowItem(check->AddIcon<PresentItem>(), id, growth.Items().Get(id));
  MoneyCost->SetText(Util::Get3DigitSring(growth.Preview().growCostEn));
  this_win->Open([this] {
    if (CardTutorialController::IsRunCardTutorial())
      CardTutorialController::Instance()->TutorialGrowthCardDecision4(OkButton->object);
  });
}

void PartnerKyokaCheckWin::ConfirmKyoka() {
  if (!request) return;
  // The capture empties request as the lambda is made, before AfterSendingFlags is called. A
  // second tap therefore returns above even if the post is still to come, and doesn't move the
  // guide on twice.
  AfterSendingFlags(Unowned{[growth = *std::exchange(request, {})] { ApiManager::Instance()->Post(growth); }});
  if (!CardTutorialController::IsRunCardTutorial()) return;
  CardTutorialController::Next();
  CardTutorialController::Instance()->ChangeTutorialState(CardTutorialController::CardTutorialState::GrowWait);
}

void PartnerKyokaCheckWin::Describe(Description& d) {
  using T = PartnerKyokaCheckWin;
  HomeGameWindow::Describe(d);
  d.Members<&T::check, &T::OkButton, &T::MoneyCost, &T::ConfirmKyoka>();
}

void NeedEnCountWin::Open(int dispaly_en_count) {
  item_count->SetText(Util::Get3DigitSring(dispaly_en_count));
  SetUp({});
}

void NeedEnCountWin::Describe(Description& d) {
  HomeGameWindow::Describe(d);
  d.Members<&NeedEnCountWin::item_count>();
}

}  // namespace party
