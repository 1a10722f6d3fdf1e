// TitleInfo: what the server says before the player logs in: the title screen's pictures, the terms, the master data.
#pragma once

#include "core/date_time.h"
#include "core/geometry.h"
#include "data/april/af_params.h"

class Json;

namespace Manager {

// Terms of service that the player has yet to accept.
struct ServiceTerm {
  explicit ServiceTerm(const Json& json);  // also stores the page's name in this device's settings

  int id = -1;
  std::string html_name;
};

class TitleInfo {
 public:
  TitleInfo() = default;
  explicit TitleInfo(const Json& reply);

  std::string title_image_name, logo_name;
  Vec2 logo_coord;
  std::string tap_name;  // the picture that says "tap to start"
  Vec2 tap_coord;
  std::string color_coord;  // the colour of the version's text
  DateTime af_game_end_time = DateTime::Max;
  std::optional<AFParams> af_params;
  std::optional<ServiceTerm> service_term;
  int master_version = 0;
  std::string master_name;  // the name of the file with the master data

  void ResetServiceTerm() { service_term.reset(); }
};

}  // namespace Manager
