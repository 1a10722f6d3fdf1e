/*
 * Gathers helpers for the event's screens, most of which keep no state. Two things outlast a call:
 * the list of unlocked talks, which collects until it is cleared, and the ids of shown help
 * windows, which are saved in the settings. The bone functions all build on OffsetOf, and
 * StandBeastOn uses them to centre the beast. Both kinds of reward icon go through ShowReward,
 * which replaces a missing icon.
 */
#include "caulis/shell/caulis_util.h"

#include "core/contains.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/rewards.h"
#include "data/master/divided.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/pictures.h"
#include "resources/item_sprite_loader.h"
#include "resources/resource_manager.h"
#include "util/debug.h"
#include "util/storage/of_account.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace CaulisEvent {

static const BuiltInPictures pictures("caulis");

// ---- mini talks

std::vector<int> MiniTalksBetween(int beforeLevel, int currentLevel) {
  const EventId event = Store().event_info->GetReplayEventId();
  const auto stageOf = [](int level) { return Store().caulisSympathyTable->GetSympathyStage(level); };
  std::vector<int> talks;
  // Checks each step instead of just the two ends, so that a rise through several stages yields
  // every talk. From level 3 to 5 with stages 1, 1, 2, the step to 4 adds nothing and the step to
  // 5 adds the talk of stage 2. An id of 0 means no talk, and a level that hasn't risen gives an
  // empty list.
  for (int level = beforeLevel; level < currentLevel; ++level)
    if (const int stage = stageOf(level + 1); stage != stageOf(level))
      if (const int talk = Store().caulisMiniTalkTable->GetIdBySympathyStage(event, stage)) talks.push_back(talk);
  return talks;
}

namespace CaulisEventReleasedMiniTalkManager {

static Util::OfAccount<std::vector<int>> _cacheReleasedMiniTalkId;

// Adds to the list and doesn't replace it, so calls with overlapping levels would store a talk
// twice.
void SetReleasedMiniTalkId(int beforeLevel, int currentLevel) {
  std::ranges::copy(MiniTalksBetween(beforeLevel, currentLevel), std::back_inserter(*_cacheReleasedMiniTalkId));
}
const std::vector<int>& GetCacheReleasedMiniTalkId() { return _cacheReleasedMiniTalkId; }
void ClearCacheReleasedMiniTalkId() { _cacheReleasedMiniTalkId->clear(); }

}  // namespace CaulisEventReleasedMiniTalkManager

// ---- help

bool CaulisHelpUtil::IsForcedHelp(int id) {
  const std::vector<int> shown = DivideCSVDataSafe(Util::LoadString(Util::PPKeys::ForcedHelpID));
  return !Contains(shown, id);
}

// Joins the ids with #: after 3, saving 7 stores 3#7. An id saved twice is stored twice, which
// doesn't change the answer of IsForcedHelp.
void CaulisHelpUtil::SaveHelpId(int id) {
  const std::string shown = Util::LoadString(Util::PPKeys::ForcedHelpID);
  Util::SaveString(Util::PPKeys::ForcedHelpID, fmt::format("{}{}{}", shown, shown.empty() ? "" : "#", id));
  Util::Save();
}

// ---- mini characters

namespace CaulisEventMiniKyaraUtil {

// The bone's distance from the character's origin, in the units of its parent.
static Vec3 OffsetOf(const Z8MiniKyara& miniKyara, Bone bone) {
  // The bones belong to the first child, while the scale is on the outer object. A bone at x 10
  // under a scale of 0.5 is thus 5 away. Without the position component the offset is zero, so the
  // setters leave the character where it is.
  const Object& figure = *miniKyara.object.Children().at(0);
  const auto* bones = figure.Get<Z8MiniKyaraUtil::Z8MiniKyaraPosition>();
  if (!bones) Debug::LogFormat("{} has no Z8MiniKyaraPosition", figure.Name());
  return bones ? bones->GetPositionOfBone(bone) * miniKyara.object.LocalScale() : Vec3();
}

void SetPositionWithCenterBone(Z8MiniKyara& miniKyara, Bone bone) {
  // The shift starts from the current position, so a second call shifts the character again.
  miniKyara.object.SetLocalPosition(miniKyara.object.LocalPosition() - OffsetOf(miniKyara, bone));
}

void SetPositionXWithCenterBone(Z8MiniKyara& miniKyara, Bone bone) {
  miniKyara.object.SetLocalPosition(miniKyara.object.LocalPosition() - Vec3{OffsetOf(miniKyara, bone).x, 0});
}

float GetDiffPosXWithCenterBone(const Z8MiniKyara& miniKyara, Bone bone) { return OffsetOf(miniKyara, bone).x; }

float GetHeadToBodyOffset(const Z8MiniKyara& miniKyara) {
  return OffsetOf(miniKyara, Bone::Head).x - OffsetOf(miniKyara, Bone::CenterBody).x;
}

}  // namespace CaulisEventMiniKyaraUtil

Task<> StandBeastOn(Ref<Object> place, float scale) {
  const BeastId beast = Store().caulisEventDataTable->GetBeastId(Store().event_info->GetEventId());
  Z8MiniKyara* figure = co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(
      fmt::format("beast_{}_idle", int(beast)), place, {scale, scale, scale}, {}, false);
  // Only x is corrected, so the beast keeps its height on the place. The figure can be null after
  // the wait.
  if (figure) CaulisEventMiniKyaraUtil::SetPositionXWithCenterBone(*figure, CaulisEventMiniKyaraUtil::Bone::CenterBody);
}

// ---- rewards

namespace CaulisItemIconUtil {

constexpr const char* eventIcon = "item_icon_event";

static void ShowReward(PresentItem& cell, const RewardSpriteNames& names, int count) {
  if (cell.thisbutton) cell.thisbutton->SetOn(!names.frame.empty());
  // Copies the names, since the caller's may be temporaries that are gone when the sprites arrive,
  // but refers to the cell itself.
  const auto fill = [=, &cell](const ItemSpriteLoader::Sprites& sprites, bool areAll) {
    // A missing icon counts as a failure only once all sprites are in. The comparison with
    // eventIcon stops an endless retry if that icon is missing too.
    if (areAll && !sprites[2] && names.icon != eventIcon)
      return ShowReward(cell, {eventIcon, names.frame, names.count_frame}, count);
    // The sprites come in the order of the request below: frame, count frame, icon. Init takes the
    // icon second.
    cell.Init(sprites[0], sprites[2], sprites[1], count);
    cell.SetAutoMainImageScale();
  };
  ItemSpriteLoader::LoadForCell(cell, {names.frame, names.count_frame, names.icon}, fill);
}

void SetRewardIconSprites(const RewardInfo& rewardInfo, PresentItem& presentItem) {
  ShowReward(presentItem, Store().GetRewardInfoSpriteNames(rewardInfo), rewardInfo.count);
}

void SetScenarioRewardIconSprites(PresentItem& presentItem) { ShowReward(presentItem, {.icon = eventIcon}, -1); }

}  // namespace CaulisItemIconUtil

}  // namespace CaulisEvent
