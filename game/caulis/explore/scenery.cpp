/*
 * Creates the small characters of a slot and keeps them, the beast and the background moving while
 * the exploration runs. Show stores the walking and boost flags, restarts the background, and
 * either starts Create or animates what is there. Create loads the figures one after another and
 * calls Animate at the end, which reads the flags as they are by then. Clear stops all this and
 * removes the figures, after which Show can build another party.
 */
#include "caulis/explore/scenery.h"

#include "caulis/contact/reactions.h"
#include "caulis/explore/slots.h"
#include "caulis/shell/caulis_util.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/mission/my_mini.h"
#include "engine/draw/image.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace Explore {

static const KnownComponent<ExploreScenery> knownExploreScenery;

static constexpr Vec3 figureScale{10, 10, 10};
static constexpr float stripWidth = 949;

void ExploreScenery::Show(int slotId, bool isWalkingNow, bool isBoostedNow) {
  isWalking = isWalkingNow;
  isBoosted = isBoostedNow;
  normalSlotObj->SetActive(!SlotOf(slotId).IsForBeast());
  beastSlotObj->SetActive(SlotOf(slotId).IsForBeast());
  MoveBackground();
  // If a creation is still running, no second one starts. Only the figures that have arrived are
  // animated now; Create animates the whole party when it finishes.
  if (mini_charas.empty() && !creating.IsRunning())
    creating = StartTask(Create(slotId));
  else
    Animate();
}

Task<> ExploreScenery::Create(int slotId) {
  const bool withBeast = SlotOf(slotId).IsForBeast();
  const std::vector<int> party = PartyOf(slotId);
  if (withBeast) co_await CreateBeast();
  // Stops at the shorter of party and places, so neither list is read past its end. In a beast
  // slot the member stands at beast_minichara instead of a numbered place.
  for (size_t i = 0; i < std::min(party.size(), kakusei_group.size()); ++i) {
    const Ref<Object> place = withBeast ? beast_minichara : kakusei_group[i];
    Z8MiniKyara* member = co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(
        Store().my_mini->GetCardInfo(party[i])->card_id, place, figureScale, {0, 5, 0}, false);
    // A figure that could not be created is left out, and the others still walk.
    if (member) mini_charas.emplace_back(*member);
  }
  Animate();
}

Task<> ExploreScenery::CreateBeast() {
  const auto& look = Store().caulisBeastTable->GetInfo(Event().beast_id);
  Z8MiniKyara* beast = co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(
      fmt::format("beast_{}_idle", int(Event().beast_id)), maju_parent, figureScale, {}, false);
  if (!beast) co_return;
  beast_chara = *beast;
  using namespace CaulisEvent;
  CaulisEventMiniKyaraUtil::SetPositionXWithCenterBone(*beast, CaulisEventMiniKyaraUtil::Bone::Head);
  const Vec3 base = maju_base->LocalPosition();
  // Places the base under the body although the figure was centred by its head. With the parent at
  // 100, an offset of 20 and a shadow position of 5, x becomes 75; y and z stay as they were.
  const float x = maju_parent->LocalPosition().x - CaulisEventMiniKyaraUtil::GetHeadToBodyOffset(*beast) -
                  float(look.shadow_position);
  maju_base->SetLocalPosition({x, base.y, base.z});
  const Vec2 size = BeastResponseConstantData::GetBeastShadowSize(look.shadow_size);
  maju_base->SetLocalScale({size.x, size.y, 1});
}

void ExploreScenery::Animate() {
  const MiniKyaraAnimation pace = isBoosted ? MiniKyaraAnimation::run : MiniKyaraAnimation::walk;
  for (const auto& member : mini_charas)
    if (member) isWalking ? member->PlayAnimation(pace) : member->StopAnimation(pace);
  // The old motion ends first, so a changed pace does not run on top of it, and a beast that no
  // longer walks stops.
  beast_seq.Kill();
  if (!beast_chara || !isWalking) return;
  beast_seq = Sequence(*beast_chara);
  // The beast moves to height 10 in 0.4 seconds, or 0.3 when boosted, and back again without end.
  beast_seq.Append(MoveYTo(beast_chara->object, 10, isBoosted ? 0.3 : 0.4).SetEase(Ease::Linear))
      .SetLoops(-1, Loop::BackAndForth);
}

void ExploreScenery::MoveBackground() {
  backgroundSeq.Kill();
  if (!isWalking) return;
  // Puts the copies side by side again, at 0 and 949, since an interrupted run may have left them
  // anywhere.
  for (size_t i = 0; i < backgrounds.size(); ++i)
    backgrounds[i]->object.SetAnchoredPosition({stripWidth * float(i), backgrounds[i]->object.AnchoredPosition().y});
  const double seconds = isBoosted ? 5 : 12;
  backgroundSeq = Sequence(*this);
  // Both copies move left by one strip width, from 0 to -949 and from 949 to 0, in 12 seconds or 5
  // when boosted. When the loop restarts, the first copy stands where the second just ended, so
  // the jump doesn't show. The list must hold at least two backgrounds.
  backgroundSeq.Append(MoveAnchoredXTo(backgrounds.at(0)->object, -stripWidth, seconds).SetEase(Ease::Linear))
      .Join(MoveAnchoredXTo(backgrounds.at(1)->object, 0, seconds).SetEase(Ease::Linear))
      .SetLoops(-1);
}

void ExploreScenery::Clear() {
  // Creation stops first, or it could add figures to the list while it is being emptied.
  creating.Stop();
  beast_seq.Kill();
  backgroundSeq.Kill();
  for (const auto& member : mini_charas)
    if (member) Destroy(member->object);
  mini_charas.clear();
  // Sets the reference to null as the beast goes, so Animate finds no beast to move.
  if (beast_chara) Destroy(std::exchange(beast_chara, nullptr)->object);
}

void ExploreScenery::Describe(Description& d) {
  using T = ExploreScenery;
  d.Members<&T::normalSlotObj, &T::beastSlotObj, &T::kakusei_group, &T::maju_parent, &T::maju_base, &T::beast_minichara,
            &T::backgrounds>();
}

}  // namespace Explore
