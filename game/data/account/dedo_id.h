// The player's link with the maker's account service.
#pragma once

#include "data/account/dedo_id_tables.h"

class Json;

namespace Manager {

// Whether the account is linked, and what the player has done on the service since they were last notified.
class DedoIdInfo {
 public:
  struct DedoIdNewPurchaseInfo {
    std::string product_name;
    bool expired_flag = false;  // a pass that has run out already
    std::string purchase_date;
  };

  DedoIdInfo() = default;
  explicit DedoIdInfo(const Json& user_data);  // also reports new purchases to the service that measures advertising

  bool IsOffered() const { return isOffered; }  // the server has announced the service
  bool IsDedoIdLinked() const { return dedo_id_link_flag; }
  bool IsNewSerialCodeEntered() const { return dedo_id_new_serial_code_entry_flag; }
  bool IsNewPurchaseExist() const { return !dedo_id_new_purchase_list.empty(); }
  const std::vector<DedoIdNewPurchaseInfo>& NewPurchaseList() const { return dedo_id_new_purchase_list; }
  void Clear();  // called when the player has been notified; the link stays

 private:
  bool isOffered = false;
  bool dedo_id_link_flag = false, dedo_id_new_serial_code_entry_flag = false;
  std::vector<DedoIdNewPurchaseInfo> dedo_id_new_purchase_list;
};

}  // namespace Manager
