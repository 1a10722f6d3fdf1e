/*
 * Builds a reward's icon under the tile at run time and sets the texts and the stamp that the
 * template already holds.
 */
#include "former/mission/mission_reward_item.h"

#include "data/data_manager.h"
#include "data/items/rewards.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "framework/lists/present_item.h"

static const KnownComponent<MissionRewardItemController> knownMissionRewardItemController;

void MissionRewardItemController::Init(const Manager::RewardInfo& info, bool isStamp) {
  constexpr Vec2 itemPos{0, 25.9f};
  // Init is meant to run once for a tile, as it requests an icon each time and removes none.
  Object& icon = Manager::Store().GetSingleRewardItem(info, &object, DateTime::Min).object;
  icon.SetAsFirst();
  icon.SetLocalPosition(itemPos);
  icon.SetLocalScale(0.85f);
  itemNameText->SetText(fmt::format("{}\n×{}", Manager::Store().GetRewardInfoNameDesc(info).first, info.count));
  stampObj->SetActive(isStamp);
}

void MissionRewardItemController::Describe(Description& d) {
  using T = MissionRewardItemController;
  d.Members<&T::stampObj, &T::itemNameText>();
}
