// Reports: their records raise rank experience, money and the trained card's experience, in per cent.
#include <numeric>

#include "server/training/modes/mode_rules.h"
#include "training/modes/report/report_records.h"

namespace Server {
namespace {

using namespace Ikusei::Report;
using Ikusei::CommuResultType;

// The report has great successes first, the cells have failures first.
std::vector<int> FailuresFirst(const std::vector<int>& reported) {
  std::vector<int> records;
  for (size_t group = cells; group > 0; group -= conditions)
    records.insert(records.end(), reported.begin() + ptrdiff_t(group - conditions),
                   reported.begin() + ptrdiff_t(group));
  return records;
}

ReportRecords Records(const ModeReport& report) {
  const int most = 2 * report.turns;  // a turn may have a second interaction
  const std::vector<int> atChance = report.Parts("report_chance_bonus_count", cells, most);
  const int others = most - std::accumulate(atChance.begin(), atChance.end(), 0);
  return {.plain = FailuresFirst(report.Parts("report_bonus_count", cells, others)),
          .atChance = FailuresFirst(atChance)};
}

// Raises an amount, and returns the share and what it has added.
std::vector<int> Raise(int& amount, int percent) {
  const int added = amount * percent / 100;
  amount += added;
  return {percent, added};
}

void Pay(Call& call, const ModeReport& report, Earnings& earnings, const Character&) {
  const ReportRecords records = Records(report);
  const auto sum = [&](CommuResultType result) { return records.GetEffectSum(report.constant, result); };
  const int great = sum(CommuResultType::GreatSuccess);
  const auto reply = [&](std::string_view name, int& amount, int percent) {
    call.Reply(fmt::format("special_command_result/{}", name), Raise(amount, percent));
  };
  reply("report_exp_bonus", earnings.rankExp, great + sum(CommuResultType::Failed));
  reply("report_en_bonus", earnings.money, great + sum(CommuResultType::Success));
  reply("report_card_exp_bonus", earnings.trainedExp, cardExpOfAPart * report.run.partNo);
}

const ModeRules report(SpecialCommandId::Report, {.pay = Pay});

}  // namespace
}  // namespace Server
