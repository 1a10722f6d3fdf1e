/*
 * Decides from the store's anniversary data and the server's time what a day of the show contains.
 * The type of day comes from the date and the country from login_day; music and characters follow
 * from these two. KuniType's values must run from central to south without gaps, because they
 * serve as indexes.
 */
#include "events/anniversary/fifth/anniv_5th_model.h"

#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "data/master/server_now.h"

using namespace Manager;

namespace Anniv5thLoginBonus {

LoginBonusType GetLoginBonusType() {
  // Compares dates without the time, so the whole last date counts as final, even after the hour
  // of end_time.
  const bool isLastDate = Store().anniv_logbo_info->end_time.Date() == ServerNow().Date();
  return isLastDate ? LoginBonusType::Final : LoginBonusType::Normal;
}

KuniType GetCountryType() {
  const int day = Store().anniv_logbo_info->login_day;
  // A login_day outside the range from north to south falls back to central.
  return day >= int(KuniType::north) && day <= int(KuniType::south) ? KuniType(day) : KuniType::central;
}

std::string GetBgmName() {
  if (GetLoginBonusType() == LoginBonusType::Final) return "event_bgm_111";
  constexpr std::string_view names[] = {"central", "north", "east", "west", "south"};
  return fmt::format("5th_{}_bgm", names[int(GetCountryType()) - int(KuniType::central)]);
}

const std::map<KuniType, CharacterIds>& GetAllCharacterIdDic() {
  // The order within a list decides each character's place, and the order of all 21 decides their
  // voices: central has 1 to 4, north 5 to 9.
  static const std::map<KuniType, CharacterIds> ids{{KuniType::central, {624, 621, 622, 623}},
                                                    {KuniType::north, {627, 626, 628, 625, 629}},
                                                    {KuniType::east, {633, 630, 631, 632}},
                                                    {KuniType::west, {637, 634, 635, 636}},
                                                    {KuniType::south, {641, 638, 639, 640}}};
  return ids;
}

const CharacterIds& GetCharacterIds() { return GetAllCharacterIdDic().at(GetCountryType()); }

std::string CharaVoiceName(int number) { return fmt::format("voice_{}_151_1", number); }

}  // namespace Anniv5thLoginBonus
