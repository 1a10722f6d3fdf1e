// SpecialVoiceInfo: the special voices that the player owns.
#pragma once

class Json;

namespace Manager::HomeData {

struct SpecialVoiceInfo {
  struct Info {
    int specialVoiceId = 0;
    bool isFavorite = false;
  };

  SpecialVoiceInfo() = default;
  explicit SpecialVoiceInfo(const Json& user) { AddSpecialVoiceInfo(user); }

  void AddSpecialVoiceInfo(const Json& data);     // appends, even a voice that is there already
  void UpdateSpecialVoiceInfo(const Json& data);  // takes over favourite marks

  std::vector<Info> specialVoiceInfoList;
};

}  // namespace Manager::HomeData
