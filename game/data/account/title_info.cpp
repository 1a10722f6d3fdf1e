/*
 * Turns the server's reply from before the login into a TitleInfo, all in the constructor.
 * Building the nested service term also writes to the device's settings, so parsing has a side
 * effect.
 */
#include "data/account/title_info.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "util/storage/settings.h"

namespace Manager {

ServiceTerm::ServiceTerm(const Json& json) : id(json.Int("id", -1)), html_name(json.String("html_name", "")) {
  // Without a name, the page stored earlier stays in the settings.
  if (html_name.empty()) return;
  Util::SaveString(Util::PPKeys::ServiceTermHtml, html_name);
  Util::Save();
}

// Reads x and y from the first two entries, so [120, 40] gives {120, 40}; a missing key gives a
// default Vec2.
static Vec2 PositionIn(const Json& reply, std::string_view key) {
  if (!reply.Has(key)) return {};
  const auto& numbers = reply[key].Items();
  return {float(numbers.at(0).Int()), float(numbers.at(1).Int())};
}

TitleInfo::TitleInfo(const Json& reply)
    : title_image_name(reply.String("title_image", "")),
      logo_name(reply.String("logo_name", "")),
      logo_coord(PositionIn(reply, "logo_coord")),
      tap_name(reply.String("tap_name", "")),
      tap_coord(PositionIn(reply, "tap_coord")),
      color_coord(reply.String("color_coord", "")),
      af_game_end_time(DataManager::GetDateTimeFromJsonData(reply, "af_game_end_time", DateTime::Max)),
      master_version(reply.Int("master_ver")),
      master_name(reply.String("master_name")) {
  if (reply.Has("af_params")) af_params.emplace(reply["af_params"]);
  if (reply.Has("service_term")) service_term.emplace(reply["service_term"]);
}

}  // namespace Manager
