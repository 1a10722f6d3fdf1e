// HomeNewsImageInfo: the announcement pictures that Home shows once on each device.
#pragma once

class Json;

namespace Manager {

struct HomeNewsImageInfo {
  HomeNewsImageInfo() = default;
  explicit HomeNewsImageInfo(const Json& data);

  int NewsImageNum() const { return int(unread_image_name.size()); }
  const std::vector<std::string>& GetImageName() const { return unread_image_name; }
  void Read();  // marks all as seen; pictures that the server no longer lists are forgotten
  std::string GetSaveValue() const;

  std::vector<std::string> unread_image_name, all_image_name;  // in the order of showing
};

}  // namespace Manager
