// The news pictures that the player hasn't seen yet.
#pragma once

namespace Manager {

struct HomeNewsImageInfo {
  std::vector<std::string> unread_image_name;
};

}  // namespace Manager
