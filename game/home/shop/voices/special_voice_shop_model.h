// The products in the shop for one series of special voices: single voices and sets of voices.
#pragma once

#include "data/voices/special_voice_tables.h"

namespace Shop {

bool OwnsVoice(int specialVoiceId);
bool OwnsAll(const std::vector<Manager::SpecialVoiceTable::Info>& voices);
int SeriesOf(int specialVoiceId);  // 0 for an unknown voice

struct VoiceContentData {
  Manager::SpecialVoiceShopTable::Info Info;
  std::vector<int> voices;  // at least one
  bool IsSetProduct = false;
  std::string IconName;

  bool IsVoiceOwned() const { return std::ranges::any_of(voices, OwnsVoice); }  // if so, the product can't be bought
  bool IsWhollyOwned() const { return std::ranges::all_of(voices, OwnsVoice); }
  bool Contains(int voice) const { return std::ranges::count(voices, voice) > 0; }
};

class SpecialVoiceShopModel {
 public:
  void Initialize(int specialVoiceSeriesId);

  std::vector<VoiceContentData> GetDataList() const;  // the products on sale now; those that the player owns come last
  // The set that contains this single voice; null if there is none.
  const VoiceContentData* GetProductFromSetIfExists(const VoiceContentData& single) const;

  // Whether to warn the player that buying a single voice makes its set unavailable.
  bool IsShouldCheck() const;
  void StopChecking() const;  // for this series, on this device

 private:
  int series = 0;
  std::vector<VoiceContentData> products;
};

}  // namespace Shop
