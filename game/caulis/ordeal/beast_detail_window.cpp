/*
 * Fills the beast window from the data of the current event and makes its figure jump. Open reads
 * everything at the moment it is called: the event gives the beast, the beast gives the texts, and
 * the arguments choose the blessing. Nothing is kept for later calls, so the window shows the
 * state at its last opening. MoveBeast works on the parent of the figure that Open has placed.
 */
#include "caulis/ordeal/beast_detail_window.h"

#include "caulis/shell/caulis_util.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/event_tables.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "framework/windows/z8_window.h"

using namespace Manager;

namespace CaulisEvent {

static const KnownComponent<BeastDetailWindow> knownBeastDetailWindow;

void BeastDetailWindow::Open(CaulisBeastBlessingType beastBlessingType, int level) {
  const BeastId beast = Store().caulisEventDataTable->GetBeastId(Store().event_info->GetEventId());
  beastNameText->SetText(Store().caulisBeastTable->GetBeastName(beast));
  // The beast's id also serves as a character id: that character's name opens the sentence.
  beastDetailText->SetText(Store().chara_info_table->GetCharaInfo(CharaId(int(beast))).chara_name + "と縁のある魔獣");

  const auto& [sympathyLevel, exp] = Store().caulis_info->caulis_common;
  const CaulisSympathyTable& levels = *Store().caulisSympathyTable;
  beastHeartText->SetText(std::to_string(sympathyLevel));
  beastHeartImage->SetFillAmount(levels.ShareOfLevel(sympathyLevel, exp));

  const bool isBlessed = beastBlessingType != CaulisBeastBlessingType::None;
  ExistBlessingObj->SetActive(isBlessed);
  NotExistBlessingObj->SetActive(!isBlessed);
  if (isBlessed) {
    const CaulisBeastBlessingBonusTable& blessings = *Store().caulis_beast_blessing_bonus;
    // The level shown is the one in the table's row, while the test for the maximum below gets the
    // level that was passed in.
    const int shownLevel = blessings.GetInfo(beastBlessingType, level).level;
    const auto [name, explanation] = blessings.GetTypeExplanationText(beastBlessingType, shownLevel);
    beastBlessingIcon->SetSprite(FindAsset<Sprite>(fmt::format("caulis_blessing_{}", int(beastBlessingType))));
    beastBlessingNameText->SetText(name);
    beastBlessingDetailText->SetText(explanation);
    beastBlessingLevelText->SetText(blessings.IsMaxLevel(beastBlessingType, level) ? "Lv.MAX"
                                                                                   : fmt::format("Lv.{}", shownLevel));
  }
  constexpr float beastMiniKyaraScale = 14;
  StartTask(StandBeastOn(beastMiniKyaraParent, beastMiniKyaraScale));
  window->Open();
}

void BeastDetailWindow::MoveBeast() {
  constexpr float jumpPower = 60;
  Object& place = *beastMiniKyaraParent;
  // Ends a jump that is still running before the height is read. Otherwise a second call in
  // mid-air, say 40 above the ground, would take that height for the ground and leave the beast
  // there.
  CompleteTweensOf(place);
  const float ground = place.LocalPosition().y;
  Sequence(place)
      .Append(MoveYTo(place, ground + jumpPower, 0.2).SetEase(Ease::OutQuad))
      .Append(MoveYTo(place, ground, 0.2).SetEase(Ease::InQuad));
}

void BeastDetailWindow::Describe(Description& d) {
  using T = BeastDetailWindow;
  PassingWindow::Describe(d);
  d.Members<&T::beastNameText, &T::beastDetailText, &T::beastHeartText, &T::beastBlessingNameText,
            &T::beastBlessingLevelText, &T::beastBlessingDetailText, &T::beastHeartImage, &T::beastBlessingIcon,
            &T::ExistBlessingObj, &T::NotExistBlessingObj, &T::beastMiniKyaraParent, &T::MoveBeast>();
}

}  // namespace CaulisEvent
