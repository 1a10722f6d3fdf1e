#include "core/json.h"
#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "data/cards/removed_card_info.h"
#include "data/cards/user_character_card_album.h"
#include "data/data_manager.h"
#include "net/home/steps.h"

namespace Manager::HomeSteps {

void StoreCards(const Json&, const Json& user) { DataManager::Instance()->my_card = MyCard(user["character_cards"]); }
void StoreCardParties(const Json&, const Json& user) { DataManager::Instance()->my_card_parties = MyCardParties(user); }
void StoreCardAlbum(const Json&, const Json& user) {
  DataManager::Instance()->user_card_album = UserCharacterCardAlbum(user);
}
void StoreRemovedCards(const Json&, const Json& user) {
  DataManager::Instance()->removeCardInfo = RemovedCardInfo(user);
}

}  // namespace Manager::HomeSteps
