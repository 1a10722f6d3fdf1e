/*
 * Fills the windows about a room's drops, traits and best run, and asks for confirmation before a
 * run starts. Each Open sets the contents first and then opens the window; lists hand their
 * entries to a row class, whose Show fills one row. The confirmation is the only window here with
 * a result: Ok records the answer, and OnClosed passes it on.
 */
#include "caulis/ordeal/info_windows.h"

#include "cards/awakened/character_views.h"
#include "caulis/shell/caulis_util.h"
#include "data/caulis/disaster_tables.h"
#include "data/data_manager.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/text.h"

using namespace Manager;

namespace Home {

// ---- drops

void CaulisEventRewardInfoContent::Init(const FuncList&) {
  // Not every icon has a button. The handler asks for Info() at the tap rather than now, so it
  // opens the reward that the row shows at that time.
  if (_presentItem->thisbutton)
    _presentItem->thisbutton->OnClick.Add(*this, [this] { Store().OpenItemInfo(ItemID(Info().id)); });
}

void CaulisEventRewardInfoContent::Show(const RewardInfo& reward) {
  CaulisEvent::CaulisItemIconUtil::SetRewardIconSprites(reward, *_presentItem);
}

void CaulisEventRewardInfoContent::Describe(Description& d) {
  LoopContent::Describe(d);
  d.Members<&CaulisEventRewardInfoContent::_presentItem>();
}

class CaulisEventRewardInfoContentLoopVertical : public ContentLoopVertical<RewardInfo, CaulisEventRewardInfoContent> {
};

void CaulisEventRewardInfoView::Open(const std::vector<RewardInfo>& drops) {
  _contentLoopVertical->Init(drops, {});
  window->Open();
}

void CaulisEventRewardInfoView::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&CaulisEventRewardInfoView::_contentLoopVertical>();
}

// ---- characteristics

void CaulisEventCharacteristicInfoView::Open(const std::vector<CharacteristicId>& ids) {
  characteristics->SetTokusei(ids, object);
  window->Open();
}

void CaulisEventCharacteristicInfoView::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&CaulisEventCharacteristicInfoView::characteristics>();
}

// ---- the question before a run

using Farewell = CaulisEventCharaFarewellConfirmView;

// Nothing stored counts as 0, so the question is asked until Ok has saved a 1.
bool Farewell::IsWanted() { return Util::LoadInt(Util::PPKeys::CaulisEventCharaFarewellConfirm, 0) != 1; }

void Farewell::Open(const std::string& roomName, Callback<> ok) {
  onOk = std::move(ok);
  messageText->SetText(roomName + "への挑戦を開始します。\nよろしいですか？");
  window->Open();
}

void Farewell::Ok() {
  isConfirmed = true;
  // The checkbox takes effect only together with Ok. If the player ticks it and closes the window
  // in another way, nothing is saved and the question comes again.
  if (isToggle) {
    Util::SaveInt(Util::PPKeys::CaulisEventCharaFarewellConfirm, 1);
    Util::Save();
  }
  Close();
}

void Farewell::OnClosed() {
  // The callback runs after the window has closed, and only if Ok was pressed.
  if (isConfirmed) onOk();
}

void Farewell::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&Farewell::messageText, &Farewell::Ok, &Farewell::SetToggle>();
}

// ---- battles

static std::string PowerText(int skillBonus, int power) {
  // The bonus is a percentage on top of the power: 25 and 1200 give (0.25 + 1) * 1200 = 1500. The
  // cast cuts off any fraction.
  return Util::Get3DigitSring(int((float(skillBonus) / 100 + 1) * float(power)));
}

void CaulisBattleRow::Show(const CaulisEvent::BattleReport& report) {
  const auto& disaster = Store().caulis_disaster->GetInfo(report.disaster_id);
  ShowSprite(*_disasterIcon, fmt::format("cooking_yakusai_icon_{}", disaster.model_no));
  _nameText->SetText(disaster.name);
  _turnText->SetText(fmt::format("ターン数 : {}", report.turn_count));
  _partyPowerText->SetText(PowerText(report.attack_skill_value, report.party_power));
  _attackDamageText->SetText(Util::Get3DigitSring(report.damage_from_party));
  _damageFromDisasterText->SetText(Util::Get3DigitSring(report.damage_from_disaster));
  // A bonus of 0 leaves the text empty instead of showing +0%; the defence bonus below does the
  // same, but with a minus sign, as it is shown as a reduction.
  _attackBonusText->SetText(report.attack_skill_value ? fmt::format("+{}%", report.attack_skill_value) : "");
  _defenceBonusText->SetText(report.defence_skill_value ? fmt::format("-{}%", report.defence_skill_value) : "");
}

void CaulisBattleRow::Describe(Description& d) {
  using T = CaulisBattleRow;
  LoopContent::Describe(d);
  d.Members<&T::_disasterIcon, &T::_nameText, &T::_turnText, &T::_partyPowerText, &T::_attackDamageText,
            &T::_attackBonusText, &T::_damageFromDisasterText, &T::_defenceBonusText>();
}

// The header only declares this list class, so that it needs no knowledge of the loop list's
// template.
class CaulisBattleRows : public ContentLoopVertical<CaulisEvent::BattleReport, CaulisBattleRow> {};

using HighScore = CaulisEventOrdealRoomHighScoreResultView;

void HighScore::Open(const CaulisEvent::DungeonHighScore& highScoreInfo) {
  const CaulisEvent::FinalBattleScore& score = highScoreInfo.finalBattleScore;
  _partyPowerText->SetText(PowerText(score.skill_bonus_power, score.party_power));
  _dungeonClearDateTimeText->SetText(highScoreInfo.date.ToText("yyyy/MM/dd"));
  _skillBonusText->SetText(score.skill_bonus_power > 0 ? fmt::format("スキル +{}%", score.skill_bonus_power) : "");
  _damageFromPartyText->SetText(Util::Get3DigitSring(score.damage_from_party));
  // Stops at the shorter of the two lists, so a window with three slots shows two characters if
  // the score has two. Slots left over are not touched.
  for (size_t i = 0; i < std::min(_resultHpTexts.size(), score.char_hps_final.size()); ++i) {
    // The maximum HP and the ids must have an entry for each final HP that is shown, or at()
    // throws.
    const int left = score.char_hps_final[i], full = score.char_hps_max.at(i);
    _resultHpTexts[i]->SetText(fmt::format("{}/{}", left, full));
    // Dividing as float keeps the share, so 150 of 600 gives 0.25 where whole numbers would give
    // 0. The lower bound of 1 avoids a division by zero if the maximum is 0.
    _resultHpBarImages[i]->SetFillAmount(float(left) / float(std::max(1, full)));
    figures[i]->Show(MissionCharaId(score.char_ids.at(i)));
  }
  battles->Init(highScoreInfo.battleReport);
  window->Open();
}

void HighScore::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&HighScore::_partyPowerText, &HighScore::_skillBonusText, &HighScore::_damageFromPartyText,
            &HighScore::_dungeonClearDateTimeText, &HighScore::_resultHpTexts, &HighScore::_resultHpBarImages,
            &HighScore::figures, &HighScore::battles>();
}

static const KnownComponent<CaulisEventRewardInfoContentLoopVertical> knownDrops;
static const KnownComponent<CaulisEventRewardInfoView> knownDropWindow;
static const KnownComponent<CaulisEventCharacteristicInfoView> knownCharacteristics;
static const KnownComponent<CaulisEventCharaFarewellConfirmView> knownFarewell;
static const KnownComponent<CaulisBattleRows> knownBattles;
static const KnownComponent<CaulisEventOrdealRoomHighScoreResultView> knownHighScore;

}  // namespace Home
