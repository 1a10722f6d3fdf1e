/*
 * Drives three independent widgets for result screens: a treasure box that opens into its reward,
 * plates with bonus texts, and a card's experience bar. The box and the bar need their Initialize
 * first, because later calls rely on the rarity and level cap stored there. The box then runs as a
 * timed sequence or jumps to its end through ShowItem, while the bar is fed with rising totals of
 * experience.
 */
#include "training/results/result_widgets.h"

#include "data/cards/card_growth_tables.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "framework/lists/present_item.h"
#include "training/views/ikusei_sound_manager.h"

namespace Ikusei {

using Manager::Store;

Asset<Sprite> TreasureBoxSprite(bool isRare, bool isOpen) {
  return ViewSprite(fmt::format("run_box_{}{}", isRare ? "rare" : "normal", isOpen ? "_open" : ""));
}

// ---- a reward

void ResultItem::Initialize(bool rare, const Manager::RewardInfo& reward) {
  isRare = rare;
  treasure->SetSprite(TreasureBoxSprite(isRare));
  Store().GetSingleRewardItem(reward, &itemCanvasGroup->object, {}).object.SetAnchoredPosition({});
}

Sequence ResultItem::StartAnimation(float delayTime, bool particlePlay) {
  // With a delay of 1 second and particles, the box opens at 1.2, fades from 1.3 to 1.5, and the
  // reward appears from 1.6 to 1.8. Taps are accepted after that.
  const double opening = delayTime + (particlePlay ? 0.2 : 0.1);
  const Sequence seq(*this);
  seq.CallAt(opening, [this, particlePlay] {
    Open();
    particle->SetActive(particlePlay);
  });
  seq.Insert(opening, MaterialTo(*treasure, "_Factor", 1.5f, 0.2));
  seq.Insert(opening + 0.1, MaterialTo(*treasure, "_Transparent", 0.f, 0.2));
  seq.Insert(opening + 0.4, FadeTo(*itemCanvasGroup, 1, 0.2));
  return seq.Call([this] { ActiveRaycast(); });
}

void ResultItem::Open() {
  treasure->SetSprite(TreasureBoxSprite(isRare, true));
  // The flag is read when the box opens, so setting it also silences boxes whose sequence is
  // already running.
  if (!finishedInfoAnimation) IkuseiSoundManager::PlaySE("item_get_se");
}

void ResultItem::ShowItem() {
  treasure->object.SetActive(false);
  itemCanvasGroup->SetAlpha(1);
}

void ResultItem::ActiveRaycast() { itemCanvasGroup->SetTakesTaps(true); }

void ResultItem::MoveDownTreasureIconHalf() {
  Object& box = treasure->object;
  // Relative to the present position, so a second call would move the box down again.
  box.SetAnchoredPosition(box.AnchoredPosition() - Vec2{0, box.Size().y / 2});
}

void ResultItem::Describe(Description& d) {
  d.Members<&ResultItem::treasure, &ResultItem::particle, &ResultItem::itemCanvasGroup>();
}
static const KnownComponent<ResultItem> knownItem;

// ---- bonuses

void ResultBonus::Show(size_t line, const std::string& name, const std::string& value) {
  constexpr float margins = 28;
  Text& text = *lines[line];
  text.SetText(fmt::format("{} <color=#fff2a8>{}</color>", name, value));
  Object& plate = *text.object.Parent();
  // The width is measured after the text is set: a text 200 wide gets a plate of 228. The height
  // stays.
  plate.SetSize({text.PreferredSize().x + margins, plate.Size().y});
  plate.SetActive(true);
}

void ResultBonus::Describe(Description& d) { d.Members<&ResultBonus::lines>(); }
static const KnownComponent<ResultBonus> knownResultBonus;

// ---- a card's experience

void CardExpGauge::Initialize(const Manager::CharacterCardTable::Info& card, int limitBreaks, int exp) {
  rarity = int(card.rarity);
  maxLevel = card.LevelCap(limitBreaks);
  // LevelAt uses the rarity and the cap, so both must be set before it.
  showLevel = LevelAt(exp);
  levelUp->SetAlpha(0);
  ShowBar(exp);
}

int CardExpGauge::LevelAt(int exp) const {
  return std::min(Store().card_level_table->GetInfoByExp(exp, rarity).level, maxLevel);
}

void CardExpGauge::UpdateExp(int exp) {
  if (IsRankMax()) return;
  const int level = LevelAt(exp);
  // A step over several levels fades the sign in once. The earlier fade is completed first, so
  // that it can't work against the new one.
  if (level > showLevel) {
    showLevel = level;
    levelUpImageSeq.Complete();
    levelUp->SetAlpha(0);
    levelUpImageSeq = FadeTo(*levelUp, 1, 0.1);
  }
  ShowBar(exp);
}

void CardExpGauge::ShowBar(int exp) {
  max->SetActive(IsRankMax());
  // At the cap the maximum sign replaces the level-up sign and the bar is simply full.
  levelUp->object.SetActive(!IsRankMax());
  barImage->SetFillAmount(IsRankMax() ? 1 : Store().card_level_table->GetExpPercentual(exp, rarity));
}

void CardExpGauge::SetClear() {
  barImage->SetAlpha(0);
  levelUp->SetAlpha(0);
}

void CardExpGauge::Describe(Description& d) {
  d.Members<&CardExpGauge::barImage, &CardExpGauge::levelUp, &CardExpGauge::max>();
}
static const KnownComponent<CardExpGauge> knownExpGauge;

}  // namespace Ikusei
