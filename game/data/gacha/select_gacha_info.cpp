/*
 * Refills the list of cards to choose from out of a server reply, under a key that depends on the
 * scene.
 */
#include "data/gacha/select_gacha_info.h"

#include "core/json.h"

namespace GachaData {

void SelectGachaInfo::SetList(const Json& reply, Scene scene) {
  cardIdList.clear();
  const char* key = scene == Scene::Gacha ? "card_ids" : "select_gacha_card_ids";
  if (reply.Has(key))
    for (const Json& id : reply[key].Items()) cardIdList.push_back(Manager::CardId(id.Int()));
  // A reply without the key gives none, whereas an empty list keeps the scene.
  this->scene = reply.Has(key) ? scene : Scene::none;
  isSelectGacha = !cardIdList.empty();
}

}  // namespace GachaData
