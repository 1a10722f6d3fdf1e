/*
 * Presents the stored result of a finished exploration: rank experience, sympathy, items and what
 * the boost added. Open fills the window and chains the rank bar and the item fades in resultSeq,
 * while sympathy runs as a separate task. SkipAnimation brings both to their end, and closing the
 * window does the same. The slot's finish entry is removed during Open, so whatever needs it has
 * to be read before that.
 */
#include "caulis/explore/explore_result_present.h"

#include "caulis/explore/slots.h"
#include "caulis/sympathy/caulis_event_sympathy_presenter.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/caulis/explore_results.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "popup/windows/rank_gain_panel.h"
#include "resources/audio_manager.h"
#include "resources/item_sprite_loader.h"
#include "resources/show_sprite.h"
#include "util/text.h"

using namespace Manager;

namespace Home {

using ResultWindow = ExploreResultPresent;

static const KnownComponent<ResultWindow> knownResult;

static const CaulisExploreResultInfo& Result() { return *Store().caulisExploreResultInfo; }
static int SympathyGained() { return Result().after_sympathy_exp - Result().before_sympathy_exp; }

void ResultWindow::Open(int slotId, Callback<> onClosed) {
  closed = std::move(onClosed);
  boostObj->SetActive(Result().mp_boost_flag);
  // Reads the length from the slot's finish entry, so it must stay ahead of the removal further
  // down.
  if (Result().mp_boost_flag)
    SetBoostValue(slotId, Explore::Explorations().GetExploreSlotFinishTimeInfo(slotId).slot_time_no);
  ShowSympathy();
  SetDropItems();
  const Tween filling = rank->Show(Result().user_rank_exp, "＋" + Util::Get3DigitSring(Result().user_rank_exp));
  // Without a playing rank animation resultSeq stays unset, and FadeInDropItems then lets all
  // items appear together without sounds.
  if (filling.IsPlaying()) {
    resultSeq = Sequence(*this);
    resultSeq.Append(filling);
  }
  FadeInDropItems();
  Explore::Explorations().RemoveCaulisExploreSlotFinishTime(slotId);
  window->Open([] { AudioManager::Instance()->PlayBgm(CommonBGM::result); });
}

void ResultWindow::SetBoostValue(int slotId, int timeNo) {
  const Explore::SlotTime& time = Explore::TimeOf(slotId, timeNo);
  const bool withBeast = Explore::SlotOf(slotId).IsForBeast();
  // Calculates the gains for the same length with and without the boost. Rank experience shows the
  // difference between the two, while sympathy and keys compare what was really received with the
  // usual amount: 12 keys against a usual 10 give 2.
  const ExploreGains usual = GainsOf(time, withBeast, false), boosted = GainsOf(time, withBeast, true);
  const auto show = [&](Text& text, int extra) {
    text.SetText(fmt::format("+{}%（+{}）", time.mp_reward_prob, extra));
    // Hides the whole row, not just the text, when the boost added nothing. Sympathy below the
    // usual amount is raised to 0 and so hides its row too.
    text.object.Parent()->SetActive(extra > 0);
  };
  show(*boostExpText, boosted.rankExp - usual.rankExp);
  show(*boostSympathyText, std::max(0, SympathyGained() - usual.sympathy));
  show(*boostKeyText, Result().caulis_key_count - usual.keys);
}

void ResultWindow::ShowSympathy() {
  const int gained = SympathyGained();
  _beastObject->SetActive(gained != 0);
  if (gained == 0) return;
  ShowSprite(*_beastIcon, Explore::BeastIcon());
  _plusSympathyExp->SetText("＋" + Util::Get3DigitSring(gained));
  SympathyPresenter->Show(Result().before_sympathy_exp);
  // Not awaited, so the sympathy bar fills while the rest of the window is animated.
  StartTask(SympathyPresenter->InjectExperience(gained));
}

// ---- items

void ResultWindow::SetDropItems() {
  // Keys aren't part of drop_items and get the first cell. The remaining drops follow by id; the
  // stable sort keeps the given order for equal ids, which still get a cell each.
  if (Result().caulis_key_count > 0) SetDropItem(ItemID(Explore::Event().caulis_key_id), Result().caulis_key_count);
  std::vector<RewardInfo> drops = Result().drop_items;
  std::ranges::stable_sort(drops, {}, &RewardInfo::id);
  for (const RewardInfo& drop : drops) SetDropItem(ItemID(drop.id), drop.count);
}

void ResultWindow::SetDropItem(ItemID id, int count) {
  auto& cell = Instantiate<PresentItem>(_rewardItemParent.Get());
  ItemSpriteLoader::ShowItem(cell, id, count);
  cell.SetVisibleKakuteiLabel(Store().item_table->GetInfo(id).type == ItemType::caulis_key);
  if (cell.thisbutton) cell.thisbutton->OnClick.Add(*this, [id] { Store().OpenItemInfo(id); });
  auto& group = cell.object.Add<CanvasGroup>();
  // Cells start invisible and appear only through FadeInDropItems, so every new cell has to be
  // entered in itemCanvasGroups.
  group.SetAlpha(0);
  itemCanvasGroups.emplace_back(group);
}

void ResultWindow::FadeInDropItems() {
  constexpr double seconds = 0.3;
  for (const auto& group : itemCanvasGroups) {
    const Tween fade = FadeTo(*group, 1, seconds);
    // Outside a playing sequence the fade simply runs by itself. Inside it, each item waits for
    // the one before: four items take 4 × 0.3 = 1.2 seconds after the rank bar.
    if (!resultSeq.IsPlaying()) continue;
    const auto sound = [this] {
      if (!isSkipped) AudioManager::Instance()->PlaySe("item_get_se");
    };
    resultSeq.Call(sound).Append(fade);
  }
}

void ResultWindow::SkipAnimation() {
  // Set before Complete, so that sound calls still waiting in the sequence stay silent instead of
  // all playing at once.
  isSkipped = true;
  resultSeq.Complete();
  SympathyPresenter->Skip();
  _skipButton->SetActive(false);
}

void ResultWindow::OnClosing() {
  // Ends any running animation first, then changes from the result music, which Open started, to
  // that of the dungeon.
  SkipAnimation();
  AudioManager::Instance()->PlayBgm(CommonBGM::dungeon);
}

void ResultWindow::Describe(Description& d) {
  using T = ResultWindow;
  PassingWindow::Describe(d);
  d.Members<&T::rank, &T::SympathyPresenter, &T::_beastObject, &T::boostObj, &T::_rewardItemParent, &T::_skipButton,
            &T::_beastIcon, &T::_plusSympathyExp, &T::boostExpText, &T::boostSympathyText, &T::boostKeyText,
            &T::SkipAnimation>();
}

}  // namespace Home
