/*
 * Shows the party in the footer: HP bars, power, floating numbers and figures of the members, and
 * the skills, beast and blessing they share. The controller reads the run and pushes values down
 * to the members. A member remembers the HP last shown, and SetRemainHp compares it with the new
 * value to choose the bars' animation and to notice a death or a revival. Nothing here changes the
 * run, so after a change the caller has to ask for the display to be refreshed.
 */
#include "caulis/dungeon/party/dungeon_party_chara.h"

#include "cards/awakened/detail/mini_kyara_shousai.h"
#include "caulis/dungeon/rooms/sounds.h"
#include "caulis/party/party_picker.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/particles/particles.h"
#include "engine/text/text.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/raw_image_viewer.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace CaulisEvent {

using Chara = DungeonPartyChara;
using Party = DungeonPartyCharaController;

static const KnownComponent<Chara> knownChara;
static const KnownComponent<Party> knownParty;

// ---- a member

void Chara::Init(const RunMember& shown, int hp, bool isTokkou, bool isGrey) {
  member = shown;
  // Starts from full HP, so that SetRemainHp below sees a fallen member as newly dead and plays
  // the losing motion. The figure has to exist by then, which is why that call comes last.
  remainHp = member.maxHp;
  miniCharaRawImageViewer->InstantiateMiniChara(member.form, *rawImageParent,
                                                MiniCharaRawImageViewer::footerMiniCharaCanvasSortOrder);
  miniCharaRawImageViewer->SetScale(0.72f);
  tokkouIcon->SetActive(isTokkou);
  grayTokkouIcon->SetActive(isGrey);
  SetAttackSkillPower(0);
  SetRemainHp(hp);
}

void Chara::SetRemainHp(int hp) {
  // Both must be read before remainHp is overwritten. The motions below depend on the change, so
  // showing the same HP again doesn't replay them.
  const bool wasDead = IsDead(), recovers = hp > remainHp;
  remainHp = std::clamp(hp, 0, member.maxHp);
  const bool isDead = IsDead();
  // The minimum of 1 keeps a member without max HP from causing a division by zero.
  const float share = float(remainHp) / float(std::max(1, member.maxHp));
  hpText->SetText(isDead ? fmt::format("<color=#ff1568>0</color>/{}", member.maxHp)
                         : fmt::format("{}/{}", remainHp, member.maxHp));
  recovers ? FillBars(share) : DrainBars(share);
  deadIcon->SetActive(isDead);
  if (isDead || wasDead) miniCharaRawImageViewer->Grayout(isDead);
  if (isDead && !wasDead) PlayMotion(MiniKyaraAnimation::lose);
  if (wasDead && !isDead) StandUp();
}

// Shows the recovered part at once, then lets the HP bar grow over it.
void Chara::FillBars(float share) {
  // Finishes running animations first, or they would go on overwriting the amounts set below.
  CompleteTweensOf(*hpBar);
  CompleteTweensOf(*damageHpBar);
  // Starts from rowHpBar, which holds the share shown before. hpBar itself can't serve, as
  // DrainBars empties it at low HP.
  hpBar->SetFillAmount(rowHpBar->FillAmount());
  rowHpBar->SetFillAmount(0);
  damageHpBar->SetFillAmount(0);
  recoveryHpBar->SetFillAmount(share);
  // When the bar has grown, the other two catch up with it: the next recovery starts from rowHpBar
  // and the next loss from damageHpBar.
  Sequence(*hpBar).Append(FillTo(*hpBar, share, 0.5)).Call([this, share] {
    rowHpBar->SetFillAmount(share);
    damageHpBar->SetFillAmount(share);
  });
}

void Chara::DrainBars(float share) {
  CompleteTweensOf(*hpBar);
  CompleteTweensOf(*damageHpBar);
  // At RowHpRate or below, this bar is emptied and rowHpBar alone shows the HP.
  hpBar->SetFillAmount(share > RowHpRate ? share : 0);
  rowHpBar->SetFillAmount(share);
  recoveryHpBar->SetFillAmount(share);
  // Trails behind the others to show the loss: from 80% to 50%, they jump to 0.5 while this one
  // shrinks from 0.8 over half a second.
  FillTo(*damageHpBar, share, 0.5);
}

void Chara::StandUp() {
  if (auto& figure = miniCharaRawImageViewer->miniChara) figure->ForceReset();
  MiniCharaUtil::PlayParticle(recovery_effect);
}

void Chara::Float(Text& text, const std::string& words) {
  text.SetText(words);
  // Ends the fade of an earlier text, so that two sequences don't change the same opacity. Each
  // text takes 1.7 seconds in all.
  CompleteTweensOf(text);
  Sequence(text).Append(FadeTo(text, 1, 0.1)).Wait(1.2).Append(FadeTo(text, 0, 0.4));
}

void Chara::ShowDamage(int lost) {
  PlaySe(DungeonSeType::BattleDamage);
  Float(*minusText, fmt::format("-{}", lost));
}

void Chara::ShowHeal(int gained) {
  PlaySe(DungeonSeType::CharaHeal);
  // A gain of 0 is shown as the word for full HP instead of a number.
  Float(*plusText, gained == 0 ? "MAX" : fmt::format("+{}", gained));
}

void Chara::Kaihi() {
  PlaySe(DungeonSeType::BattleAvoid);
  Float(*plusText, "回避");
}

void Chara::PlayCaulisDisasterDamageChara() {
  PlayMotion(MiniKyaraAnimation::damage);
  MiniCharaUtil::PlayParticle(caulisDisasterDamageChara);
}

Task<> Chara::PlayCharaFirstAttack(int characteristicId) {
  constexpr float raised = 20;
  ShowSprite(*CharacteristicImage, fmt::format("tokusei_icon_{}", characteristicId));
  CharacteristicImage->object.SetActive(true);
  MiniCharaUtil::PlayParticle(caulisEffectPreemptiveChara);
  // The height is read before the move and restored at the end. A second call during these two
  // seconds would take a raised height as its base, so calls for one member must follow one
  // another.
  const float y = rawImageParent->AnchoredPosition().y;
  co_await MoveAnchoredYTo(*rawImageParent, y + raised, 0.15);
  co_await Seconds(1.7);
  co_await MoveAnchoredYTo(*rawImageParent, y, 0.15);
  CharacteristicImage->object.SetActive(false);
}

void Chara::SetAttackSkillPower(int percent) {
  // The percentage is added to the member's own power and the fraction cut off: 25 percent on 1200
  // gives 1500.
  powerText->SetText(std::to_string(int((float(percent) / 100 + 1) * float(member.power))));
}

void Chara::PlayMotion(MiniKyaraAnimation animation) {
  if (auto& figure = miniCharaRawImageViewer->miniChara) figure->PlayAnimation(animation);
}

void Chara::OpenDetails() {
  party::ShowMiniShousaiCaulisDangeon(member.rowId,
                                      fmt::format("event_bg_dungeon_{}", int(Store().event_info->GetReplayEventId())));
}

void Chara::Describe(Description& d) {
  d.Members<&Chara::hpText, &Chara::powerText, &Chara::plusText, &Chara::minusText, &Chara::hpBar, &Chara::rowHpBar,
            &Chara::damageHpBar, &Chara::recoveryHpBar, &Chara::deadIcon, &Chara::tokkouIcon, &Chara::grayTokkouIcon,
            &Chara::rawImageParent, &Chara::CharacteristicImage, &Chara::caulisDisasterDamageChara,
            &Chara::caulisEffectPreemptiveChara, &Chara::recovery_effect, &Chara::miniCharaRawImageViewer,
            &Chara::OpenDetails>();
}

// ---- all

void Party::Init(const DungeonRun& played) {
  run = &played;
  // The place of the member whose bonus counts. Other members get the grey icon.
  const int counted = Home::BestBonusOf(Store().EventCaulisEventInfo->caulis_dungeon_party.PartyRowIdList()).place;
  // The run must have a member and an HP value for each figure in the list, as both are read with
  // the same index.
  for (size_t i = 0; i < dungeonCharaList.size(); ++i) {
    const RunMember& member = run->setting.party.at(i);
    dungeonCharaList[i]->Init(member, run->save.partyHp.at(i), Home::EventBonusOf(member.rowId) > 0, int(i) != counted);
  }
  miniBeast->SetActive(run->setting.hasBeast);
  if (run->setting.hasBeast) {
    const int beast = int(Store().caulisEventDataTable->GetBeastId(run->setting.event));
    beastIcon->SetSprite(ResourceManager::Instance()->GetSpriteDirect(fmt::format("minitalk_icon_{}", 1000 + beast)));
  }
  ShowSkills();
  ShowBlessing();
}

void Party::ShowParty() {
  for (size_t i = 0; i < dungeonCharaList.size(); ++i) dungeonCharaList[i]->SetRemainHp(run->save.partyHp.at(i));
}

void Party::ShowSkills() {
  for (size_t i = 0; i < skillIconImages.size(); ++i) {
    const int value = run->save.skillValues.at(i);
    skillIconImages[i]->SetColour(value > 0 ? Colour{1, 1, 1, 1} : Colour{0.4f, 0.4f, 0.5f, 1});
    skillCutinVlueTexts.at(i)->SetText(value > 0 ? fmt::format("{}%", value) : "");
  }
  // The attack skill applies to the whole party, so each member's power is refreshed along with
  // the icons.
  for (auto& chara : dungeonCharaList) chara->SetAttackSkillPower(run->GetSkillValue(CaulisSkillType::Attack));
}

void Party::UpgradeSkill(CaulisSkillType type) {
  // Reads the values from the save, so the run must already contain the upgrade.
  ShowSkills();
  // The types of skills count from 1 and the icons from 0, so type 1 has icon 0.
  Object& icon = skillIconImages.at(size_t(type) - 1)->object;
  CompleteTweensOf(icon);
  Sequence(icon).Append(ScaleTo(icon, 1.5f, 0.12)).Append(ScaleTo(icon, 1, 0.25).SetEase(Ease::OutBack));
}

void Party::ShowBlessing() {
  const int blessing = int(run->GetBeastBlessingType());
  // A value of 0 stands for no blessing and hides the icon.
  beastBlessingIcon->object.SetActive(blessing > 0);
  if (blessing > 0) beastBlessingIcon->SetSprite(FindAsset<Sprite>(fmt::format("caulis_blessing_{}", blessing)));
}

Task<> Party::UpSympathy(int exp) {
  sympathyUpText->SetText(fmt::format("共鳴度\n+{}", exp));
  sympathyUpText->object.SetActive(true);
  co_await Seconds(1);
  sympathyUpText->object.SetActive(false);
}

bool Party::CheckPlayVoiceRowHpChara() const {
  constexpr int lowPercent = 10;
  const std::vector<int> low = run->GetRemainHpUnderPercValue(lowPercent);
  if (low.empty()) return false;
  const auto hpOf = [&](int member) { return run->save.partyHp.at(size_t(member)); };
  // Compares the HP themselves, not their percentages. If the low members have 40, 25 and 25 HP,
  // the lowest is 25 and both members who have it are passed on for the voice.
  const int lowest = hpOf(std::ranges::min(low, {}, hpOf));
  std::vector<CharaId> charas;
  for (const int member : low)
    if (hpOf(member) == lowest) charas.push_back(run->setting.party[size_t(member)].charaId);
  PlayVoice(DungeonVoiceType::HpDown, charas);
  return true;
}

void Party::Describe(Description& d) {
  d.Members<&Party::dungeonCharaList, &Party::skillCutinVlueTexts, &Party::skillIconImages, &Party::beastIcon,
            &Party::beastBlessingIcon, &Party::sympathyUpText, &Party::miniBeast>();
}

}  // namespace CaulisEvent
