/*
 * Finds the reward that unlocks a costume and passes the two together to the CostumeTile on the
 * same object.
 */
#include "former/room/party_partner_costume.h"

#include "data/data_manager.h"
#include "data/master/rows.h"
#include "framework/controls/z8_button.h"
#include "util/debug.h"

using namespace Manager;

static const KnownComponent<PartyPartnerCostume> knownPartyTile;

void PartyPartnerCostume::Init(const CostumeTable::Info& info) {
  using Reward = RoomRewardTable::Info;
  const std::vector<Reward> rewards = Store().room_reward_table->GetInfoList(info.chara_id);
  // Both columns must match, since a character's list may hold rewards of other types and for
  // other costumes.
  const Reward* reward =
      FindRow(rewards, &Reward::reward_type, RoomRewardType::costume, &Reward::reward_value, int(info.costume_id));
  // Only the object is hidden here; the costume member keeps what an earlier Init stored.
  if (!reward) return Clear();
  costume = MagicalHouseCostumeInfo::Of(info, *reward);
  object.SetActive(true);
  object.Get<CostumeTile>()->Show(costume);
}

void PartyPartnerCostume::OnStart() {
  Z8Button& button = *object.Get<Z8Button>();
  button.long_click = true;
  button.OnLongClick.Add([] { Debug::Log("コスチュームをロングタップしました。特に挙動はない"); });
}

void PartyPartnerCostume::Describe(Description& d) { d.Members<&PartyPartnerCostume::NormalClick>(); }
