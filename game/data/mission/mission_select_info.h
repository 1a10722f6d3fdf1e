// MissionSelectInfo: the disaster that the player can fight.
#pragma once

namespace Manager {

struct YakusaiInfo {
  int id = 0;
  std::string token;
  int actual_hp = 0, max_hp = 0;

  bool Exist() const { return id > 0; }
  bool IsFighting() const { return actual_hp < max_hp; }  // it has been hit, and isn't beaten
};

struct MissionSelectInfo {
  YakusaiInfo yakusai;  // there is one at a time, whatever its token

  const YakusaiInfo& GetSingleYakusai(std::string_view) const { return yakusai; }
};

}  // namespace Manager
