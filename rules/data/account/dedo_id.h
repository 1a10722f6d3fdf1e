// The link with the maker's account service, and the banners that lead there.
#pragma once

#include "core/date_time.h"

class Json;
class Sheet;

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

// The proof, for the service's web page, that it was opened on the player's own device on this day. did: the device's
// secret id, which can't be computed from the proof; uid: the player's id.
std::string LinkProof(const std::string& did, const std::string& uid, DateTime day);

enum class DedoIdWindowType : int32_t { None, ManaShopTop, NormalItemWindow, PassItemWindow, PackItemWindow };

class DedoIdBannerTable {
 public:
  struct Info {
    DedoIdWindowType WindowType{};
    bool DisplayFlag = false;
    std::string BannerName;
    std::optional<int> NewsId;  // the article that a tap on the banner opens
    std::string Url;            // the web page that it opens if there is no such article
  };

  DedoIdBannerTable() = default;
  explicit DedoIdBannerTable(const Sheet& sheet);
  const Info* GetInfo(DedoIdWindowType windowType) const;  // or null

 private:
  std::vector<Info> list;
};

}  // namespace Manager
