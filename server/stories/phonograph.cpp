// The phonograph: unlocking single voices, and favourites. Packs are sets of the item shop.
#include "data/items/item_tables.h"
#include "data/voices/phonograph_tables.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

const Endpoint unlock("game/phonographUnlockVoice", By::Player, [](Call& call) {
  const auto id = call.Body<PhonographId>("voice_id");
  const auto* voice = call.Master<PhonographVoiceTable>().GetDict().Find(id);
  // The pointer is tested first because an unknown id has no row to read. A voice whose start_time
  // lies ahead is refused just like an unknown one.
  Require(voice && voice->start_time <= call.now, "no such voice");
  Require(voice->sell_type != PhonographVoiceTable::soldInPack && voice->ticket_count > 0, "it isn't sold singly");
  // Here emplace both tests and records: it reports false for a voice already in the map, so the
  // payment below is never reached twice for one voice.
  Require(call.State<Collections>().phonographVoices.emplace(int(id), false).second, "it is owned already");
  call.Pay(ItemIds::voiceTicket, voice->ticket_count);
  call.Reply("voices", PhonographVoicesReply(call));
});

const Endpoint mark("game/phonographFavorites", By::Player, [](Call& call) {
  MarkFavorites(call, call.State<Collections>().phonographVoices);
  call.Reply("voices", PhonographVoicesReply(call));
});

}  // namespace

}  // namespace Server
