/*
 * Builds the record of an anniversary's login presents from a server reply, or from given values
 * for debugging, and tells whether the presents are still to be shown. CreateInfo picks the member
 * of the reply and leaves the reading to the constructor.
 */
#include "data/events/anniversary_login_bonus_info.h"

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/reply.h"

namespace Manager {

AnniversaryLoginBonusInfo::AnniversaryLoginBonusInfo(const Json& bonus, bool isFifth)
    : start_time(Reply::ToDate(bonus["start_time"])),
      end_time(Reply::ToDate(bonus["end_time"])),
      year(isFifth ? 5 : bonus.Int("year")),
      login_day(bonus.Int("login_day")) {
  // A present whose item is null is skipped, so the list can be shorter than box_presents.
  for (const Json& present : Reply::ItemsOf(bonus, "box_presents"))
    if (const Json& item = present["item"]; !item.IsNull())
      rewardGroupList.push_back({{DataManager::ParseRewardInfo(item)}});
}

std::shared_ptr<AnniversaryLoginBonusInfo> AnniversaryLoginBonusInfo::CreateInfo(const Json& reply) {
  constexpr std::string_view general = "general_anniv_logbo", fifth = "fifth_anniv_logbo";
  // The general member wins if a reply has both; the fifth's is then ignored.
  if (reply.Has(general)) return std::make_shared<AnniversaryLoginBonusInfo>(reply[general], false);
  return reply.Has(fifth) ? std::make_shared<AnniversaryLoginBonusInfo>(reply[fifth], true) : nullptr;
}

std::shared_ptr<AnniversaryLoginBonusInfo> AnniversaryLoginBonusInfo::CreateDebugInfo(int year, int loginDay,
                                                                                      DateTime startTime,
                                                                                      DateTime endTime) {
  // rewardGroupList stays empty here, as no presents are passed in.
  const auto info = std::make_shared<AnniversaryLoginBonusInfo>();
  info->year = year;
  info->login_day = loginDay;
  info->start_time = startTime;
  info->end_time = endTime;
  return info;
}

bool AnniversaryLoginBonusInfo::IsAnniversaryLogbo() const {
  return !already_start && end_time != DateTime::Min && end_time > ServerNow();
}

}  // namespace Manager
