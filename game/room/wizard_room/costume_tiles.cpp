/*
 * Fills the wardrobe's tiles from the costume tables and the state of the character's room. Of
 * works out once whether a costume is unlocked and stores the result in the info, whereas
 * CostumeTile::Show looks up the worn costume at each call.
 */
#include "room/wizard_room/costume_tiles.h"

#include "data/house/room_records.h"
#include "data/master/rows.h"
#include "framework/controls/z8_button.h"
#include "room/magicalhouse/house.h"
#include "room/wizard_room/room_windows.h"
#include "util/debug.h"

using namespace Manager;
using namespace House;

static const KnownComponent<CostumeTile> knownTile;
static const KnownComponent<PartnerCostumeContentLoopVertical> knownList;

MagicalHouseCostumeInfo MagicalHouseCostumeInfo::Of(const CostumeTable::Info& costume,
                                                    const RoomRewardTable::Info& reward) {
  return {costume.chara_id, costume.icon_id, costume.costume_id,
          reward.IsReleasedAt(RoomOf(costume.chara_id).understanding_count), reward.value};
}

void CostumeTile::Show(const MagicalHouseCostumeInfo& costume) {
  constexpr Colour lockedTint{0.7f, 0.7f, 0.7f, 1};
  // iconId counts from 1, the vector from 0. An id outside the range gets the nearest sprite: with
  // five sprites, 7 is clamped to 5 and shows index 4.
  icon->SetSprite(iconSprites[std::clamp(costume.iconId, 1, int(iconSprites.size())) - 1]);
  icon->SetColour(costume.isReleased ? Colour{1, 1, 1, 1} : lockedTint);
  label->SetText(std::string(CostumeName(costume.iconId)));
  lockIcon->SetActive(!costume.isReleased);
  wearIcon->SetActive(RoomOf(costume.charaId).wearing_costume_id == int(costume.costumeId));
}

void CostumeTile::Describe(Description& d) {
  using T = CostumeTile;
  d.Members<&T::icon, &T::label, &T::wearIcon, &T::lockIcon, &T::iconSprites>();
}

void PartnerCostumeContent::Init(const FuncList& funcList) { object.Get<Z8Button>()->OnClick.Add(Calls(funcList, 0)); }
