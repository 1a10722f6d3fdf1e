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

  void AddSpecialVoiceInfo(const Json& data);     // appends voices, without checking whether they are there already
  void UpdateSpecialVoiceInfo(const Json& data);  // updates which voices are favourites

  std::vector<Info> specialVoiceInfoList;
};

}  // namespace Manager::HomeData
