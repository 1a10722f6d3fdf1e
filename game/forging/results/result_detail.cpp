/*
 * Builds the detail page from templates on three levels: the page adds a block for each position
 * of each side, and a block adds a row for each member who is there. Results come from the
 * battle's details, fighters and powers from the teams, and the slot number ties them together.
 * Blocks and rows are added without removing earlier ones, so a second SetData would append to the
 * first.
 */
#include "forging/results/result_detail.h"

#include "data/master/rows.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "forging/header/forging_common_header_view.h"
#include "forging/members/skill_detail_window.h"
#include "resources/show_sprite.h"
#include "util/text.h"

namespace Forging {

using IntExtension::ToSeparate;

static const KnownComponent<DetailRow> knownRow;
static const KnownComponent<DetailBlock> knownBlock;
static const KnownComponent<ForgingResultDetail> knownForgingResultDetail;

void DetailRow::Show(const Fighter& fighter, int power, const BattleDetail::MemberDetail& detail) {
  ShowSprite(*memberIcon, fmt::format("kakusei_chara_icon_{}", int(fighter.form)));
  powerText->SetText(ToSeparate(power));
  damageText->SetText(ToSeparate(detail.DamageAmount));
  normalAttackCountText->SetText(std::to_string(detail.NormalAttackCount));
  memberSkillCountText->SetText(std::to_string(detail.MemberSkillCount));
  leaderSkillMark->SetActive(detail.IsActivateLeaderSkill);
}

void DetailRow::Describe(Description& d) {
  using T = DetailRow;
  d.Members<&T::memberIcon, &T::powerText, &T::damageText, &T::normalAttackCountText, &T::memberSkillCountText,
            &T::leaderSkillMark>();
}

void DetailBlock::Show(const Battle& battle, Side side, const BattleDetail::PositionDetail& detail) {
  constexpr std::string_view names[] = {"スカイ", "ランド", "マリン"};
  titleText->SetText(std::string(names[Awakened::IndexOf(detail.Position)]));
  totalDamageText->SetText(ToSeparate(detail.TotalDamage));
  // The block keeps its own team, stage and position, because OpenSkills runs later, when the
  // battle is no longer at hand.
  team = battle.TeamOf(side);
  stage = battle.stage;
  position = detail.Position;
  const Team::Members& members = team.At(position);
  for (size_t slot = 0; slot < members.size(); ++slot) {
    // An empty slot gets no row but still counts, so the slot keeps matching the powers and the
    // details.
    if (!members[slot].IsThere()) continue;
    // MemberId is compared with the slot, not with the fighter's form. A fighter without an entry
    // still gets a row.
    const auto* totals = Manager::FindRow(detail.MemberDetails, &BattleDetail::MemberDetail::MemberId, int(slot));
    Instantiate<DetailRow>(rows.Get())
        .Show(members[slot], battle.powers[side].At(detail.Position)[slot], Manager::OrEmpty(totals));
  }
}

void DetailBlock::OpenSkills() {
  // The window is attached to the whole page instead of this block.
  Instantiate<SkillDetailWindow>(&object.GetInParents<ForgingResultDetail>()->object).Init(team, stage, position);
}

void DetailBlock::Describe(Description& d) {
  using T = DetailBlock;
  d.Members<&T::titleText, &T::totalDamageText, &T::rows, &T::OpenSkills>();
}

void ForgingResultDetail::SetData(const Battle& battle) {
  header->SetupHeaderInfo(battle.stage.environment);
  for (const Side side : bothSides) {
    const size_t i = size_t(side);
    const BattleDetail& detail = battle.details[side];
    // True for exactly one side. After a victory it is true == true for Self and true == false for
    // Rival; after a defeat false == true for Self and false == false for Rival.
    const bool isWinner = battle.IsWin() == (side == Side::Self);
    verdicts[i]->SetText(isWinner ? "<color=#f65bb1>WIN</color>" : "<color=#5a86d8>LOSE</color>");
    totalDamageTexts[i]->SetText(ToSeparate(detail.TotalDamage));
    sums[i]->SetActive(detail.PositionDetails.size() > 1);  // with a single position, its own sum says the same
    for (const BattleDetail::PositionDetail& position : detail.PositionDetails)
      Instantiate<DetailBlock>(blocks[i].Get()).Show(battle, side, position);
  }
}

void ForgingResultDetail::Describe(Description& d) {
  using T = ForgingResultDetail;
  d.Members<&T::header, &T::blocks, &T::sums, &T::totalDamageTexts, &T::verdicts>();
}

}  // namespace Forging
