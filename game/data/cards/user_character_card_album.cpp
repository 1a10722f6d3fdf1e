/*
 * Fills the album from a reply, with the time given for each card, and enters later cards at the
 * server's time. A reply without an album leaves it empty.
 */
#include "data/cards/user_character_card_album.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"

namespace Manager {

UserCharacterCardAlbum::UserCharacterCardAlbum(const Json& reply) {
  if (!reply.Has("character_card_album")) return;
  for (const Json& card : reply["character_card_album"].Items())
    dict.Add(CardId(card.Int("card_id")), DataManager::GetDateTimeFromJsonData(card, "created_time", DateTime::Min));
}

void UserCharacterCardAlbum::InnerAddKyara(CardId id) { dict.Add(id, ServerNow()); }

}  // namespace Manager
