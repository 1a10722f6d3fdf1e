// The link with the maker's account service, and the banners that lead there.
#pragma once

#include "core/date_time.h"

class Sheet;

namespace Manager {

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
