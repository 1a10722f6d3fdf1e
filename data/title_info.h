// TitleInfo: what the server says before the player logs in.
#pragma once

namespace Manager {

class TitleInfo {
 public:
  int master_version = 0;
  std::string master_name;  // of the file with the master data
};

}  // namespace Manager
