// Invitations: each of the player's own partners earns a share more of the partners' experience.
#include "server/training/modes/mode_rules.h"
#include "training/modes/invitation/osasoi_constants.h"

namespace Server {
namespace {

std::vector<Card> OwnPartners(const ModeReport& report) {
  std::vector<Card> partners = report.run.team.Partners();
  std::erase_if(partners, [](const Card& card) { return card.row_id == noRow; });
  return partners;
}

// It isn't a part of "partner_chara_exp": the result screen adds it to each.
void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  const std::vector<Card> partners = OwnPartners(report);
  std::vector<int> bonuses =
      report.Counts("invite_card_exp_bonus_rates", partners.size(), report.constant[Ikusei::Invitation::Max_Bonus]);
  for (size_t i = 0; i < partners.size(); ++i) {
    bonuses[i] = earnings.partnerExp * bonuses[i] / 100;
    PayCard(call, partners[i], bonuses[i]);
  }
  call.Reply("special_command_result/invite_card_exp_bonuses", bonuses);
}

const ModeRules invitation(SpecialCommandId::Osasoi, {.pay = Pay});

}  // namespace
}  // namespace Server
