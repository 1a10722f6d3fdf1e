// The products of one series of special voices: single voices, and sets of them.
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

  bool IsVoiceOwned() const { return std::ranges::any_of(voices, OwnsVoice); }  // then it can't be bought
  bool IsWhollyOwned() const { return std::ranges::all_of(voices, OwnsVoice); }
  bool Contains(int voice) const { return std::ranges::count(voices, voice) > 0; }
};

class SpecialVoiceShopModel {
 public:
  void Initialize(int specialVoiceSeriesId);

  std::vector<VoiceContentData> GetDataList() const;  // on sale now; what is owned comes last
  const VoiceContentData* GetProductFromSetIfExists(const VoiceContentData& single) const;

  // The warning that buying a single voice rules its set out.
  bool IsShouldCheck() const;
  void StopChecking() const;  // for this series, on this device

 private:
  int series = 0;
  std::vector<VoiceContentData> products;
};

}  // namespace Shop
