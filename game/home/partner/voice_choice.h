// What the partner has to say, and which of it comes next.
#pragma once

#include "core/date_time.h"
#include "data/voices/voice_type.h"

class Random;

namespace Home {

using Manager::VoiceType;
using VoiceCandidate = std::pair<VoiceType, int>;  // with its priority: the smallest wins
using VoiceCandidates = std::vector<VoiceCandidate>;

struct VoiceSituation {
  DateTime now;
  VoiceCandidates calendar;  // what is in season
  int birthDay = 0, birthMonth = 0;
  VoiceType birthdayVoice = VoiceType::heroine_birthday;
  DateTime playStart;
  bool hasOpenEventTasks = false, cardHasLines = false;
  std::vector<VoiceType> greetings;
  int unreadNews = 0;
  std::optional<std::vector<VoiceType>> only;  // an adult partner has no other lines
};

VoiceType GetActualTimeVoice(DateTime now);
int GetVoicePriority(VoiceType type);
VoiceCandidates GetPossibleVoiceList(const VoiceSituation& situation);

// One of the most urgent among those not yet played; when all have been, any.
VoiceType ChooseVoice(const VoiceCandidates& candidates, std::span<const VoiceType> played, Random& chance);

// Counts taps that follow each other fast.
class TapCounter {
 public:
  std::optional<VoiceType> AddTap(double now);  // the complaint, from the sixth on

 private:
  int touch_count = 0;
  std::optional<double> last_tap_touch;
};

}  // namespace Home
