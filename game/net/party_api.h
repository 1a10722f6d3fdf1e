// The parties of training cards and of mission characters. The same requests send the favourites and locks that the
// player has changed. These stay pending until the server has confirmed them.
#pragma once

#include "core/json.h"
#include "data/cards/my_card_parties.h"
#include "net/iapi.h"

namespace Manager {

class MyMiniParties;

enum class HomeCardStatus : int32_t;

struct TrainingPartyUpdateApi : IAPI {
  // The pending flags and the cards' roles, with the parties that have changed and the scenario card if it has.
  explicit TrainingPartyUpdateApi(std::vector<MyCardParties::Info> change_party = {},
                                  std::optional<int> user_scenario_id = {});
  // Only what the store shows on the home screen, as far as it differs from these.
  TrainingPartyUpdateApi(int before_home_card_id, SpecialIllustId before_special_illust_id,
                         HomeCardStatus before_home_card_status);
  std::string GetDataToSend() override;
  void SetResponse(const Json& api_data) override;

 private:
  std::vector<MyCardParties::Info> parties;
  std::optional<int> scenarioCard;
  bool isHomePartnerUpdate = false;
  Json flags{Json::ItemList()};  // the pending flags as they were sent
};

struct DisaseterPartyUpdateApi : IAPI {
  DisaseterPartyUpdateApi() : IAPI("game/disasterPartyUpdate") {}                             // only the flags
  DisaseterPartyUpdateApi(const MyMiniParties& party, const std::vector<int>& change_party);  // also these parties
  std::string GetDataToSend() override;
  void SetResponse(const Json& api_data) override;

 private:
  Json::ItemList parties;
  Json flags;
};

}  // namespace Manager
