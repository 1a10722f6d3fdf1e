/*
 * Builds the bonus of an anniversary from a reply and tells whether its presentation is still due,
 * which SetHasBonus or the passing of the end time stops.
 */
#include "data/anniversary_login_bonus_info.h"

#include "data/data_manager.h"
#include "util/json_extension.h"

namespace Manager {

// Throws instead of falling back to a default, so CreateInfo never returns a bonus with an
// unreadable time.
static DateTime TimeIn(const Json& bonus, std::string_view key) {
  if (const auto time = DateTime::Parse(bonus.String(key))) return *time;
  throw JsonError(fmt::format("member \"{}\" is no date", key));
}

std::shared_ptr<AnniversaryLoginBonusInfo> AnniversaryLoginBonusInfo::CreateInfo(const Json& reply) {
  constexpr const char *general = "general_anniv_logbo", *fifth = "fifth_anniv_logbo";
  const bool isGeneral = reply.Has(general);
  if (!isGeneral && !reply.Has(fifth)) return nullptr;
  // The general bonus wins if the reply has both; its year is read from the reply, while the
  // other's is fixed at 5.
  const Json& bonus = reply[isGeneral ? general : fifth];
  auto info = std::make_shared<AnniversaryLoginBonusInfo>();
  info->year = isGeneral ? bonus.Int("year") : 5;
  info->login_day = bonus.Int("login_day");
  info->start_time = TimeIn(bonus, "start_time");
  info->end_time = TimeIn(bonus, "end_time");
  return info;
}

bool AnniversaryLoginBonusInfo::IsAnniversaryLogbo() const {
  return !already_start && end_time != DateTime::Min && end_time > DataManager::Instance()->GetAcutalServerTime();
}

}  // namespace Manager
