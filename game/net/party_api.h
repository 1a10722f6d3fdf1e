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
  // Sends the pending favourites and locks, and the cards that are shown and lent; also the parties that have changed
  // and, if it has changed, the scenario card (user_scenario_id, a row id).
  explicit TrainingPartyUpdateApi(std::vector<MyCardParties::Info> change_party = {},
                                  std::optional<int> user_scenario_id = {});
  // Sends only whom the player has chosen for Home: the card (a row id) and which picture is shown, if they differ from
  // these values, and the special illustration, which may have been chosen earlier without being shown.
  TrainingPartyUpdateApi(int before_home_card_id, HomeCardStatus before_home_card_status);
  std::string GetDataToSend() override;
  void SetResponse(const Json& api_data) override;

 private:
  std::vector<MyCardParties::Info> parties;
  std::optional<int> scenarioCard;
  bool isHomePartnerUpdate = false;
  Json flags{Json::ItemList()};  // the favourites and locks that were sent
};

struct DisaseterPartyUpdateApi : IAPI {
  DisaseterPartyUpdateApi() : IAPI("game/disasterPartyUpdate") {}  // sends only the pending favourites and locks
  // Also sends the parties with these numbers.
  DisaseterPartyUpdateApi(const MyMiniParties& party, const std::vector<int>& change_party);
  std::string GetDataToSend() override;
  void SetResponse(const Json& api_data) override;

 private:
  Json::ItemList parties;
  Json flags;
};

}  // namespace Manager
