#include "data/account/dedo_id.h"

#include "core/json.h"
#include "resources/sharing.h"
#include "util/storage/settings.h"

namespace Manager {

// A setting with the purchases that the server listed last, one on each line. The server repeats them until the player
// has been notified, so this tells which are new.
constexpr std::string_view reportedPurchases = "reported_purchases";

static void ReportPurchase(const Json& purchase) {
  const int product = purchase.Int("mana_shop_id", 0), exclusive = purchase.Int("dedo_id_exclusive_mana_shop_id", 0);
  if (product >= 1 || exclusive >= 1)
    Util::SendAttributionDedoIdPurchaseEvent(product, exclusive, purchase.Int("price", 0));
}

DedoIdInfo::DedoIdInfo(const Json& user_data)
    : isOffered(true),
      dedo_id_link_flag(user_data.Bool("dedo_id_link_flag")),
      dedo_id_new_serial_code_entry_flag(user_data.Bool("dedo_id_new_serial_code_entry_flag", false)) {
  const Json& purchases = user_data["dedo_id_new_purchase_list"];
  if (purchases.IsNull()) return;
  const std::string reported = Util::LoadString(reportedPurchases);
  std::string told;
  for (const Json& purchase : purchases.Items()) {
    const auto& shown = dedo_id_new_purchase_list.emplace_back(
        purchase.String("product_name"), purchase.Bool("expired_flag"),
        purchase["purchase_date"].IsNull() ? "" : purchase.String("purchase_date"));
    const std::string line = fmt::format("{} {}\n", shown.purchase_date, shown.product_name);
    if (!reported.contains(line)) ReportPurchase(purchase);
    told += line;
  }
  Util::SaveString(reportedPurchases, told);
}

void DedoIdInfo::Clear() {
  dedo_id_new_purchase_list.clear();
  dedo_id_new_serial_code_entry_flag = false;
}

}  // namespace Manager
