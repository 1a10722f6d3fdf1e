/*
 * Recognises mana stones, words the split between paid and free ones, and opens web pages about
 * sales in a view above the scene. The legal notice is one such page with a fixed name.
 */
#include "resources/mana_stones.h"

#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "framework/web/web_pages.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "util/text.h"

bool Util::IsManaStone(Manager::ItemID item) {
  return item == Manager::ItemIds::freeManaIshi || item == Manager::ItemIds::paidManaIshi;
}

std::string Util::StoneSplit(std::string_view colour, const Manager::Stones& stones) {
  // Only the numbers are coloured; {0} is the colour, used for both.
  return fmt::format("(有償分：<color={0}>{1}</color> 無償分：<color={0}>{2}</color>)", colour,
                     Get3DigitSring(stones.paid), Get3DigitSring(stones.free));
}

void Util::OpenSalesPage(std::string_view htmlName) {
  Instantiate<TransactionWebViewController>(Manager::SceneManager::Instance()->OverSceneCanvas_rect.Get())
      .Init(GetURLFromHTMLName(htmlName), BackKeyManager::PosType::OverScene);
}

void Util::OpenLegalNotice() { OpenSalesPage(TRANSACTIONS_WEB_VIEW_URL); }
