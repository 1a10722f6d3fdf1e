// The rules for what Home's partner says next.
#pragma once

#include "core/date_time.h"
#include "data/voices/voice_type.h"

class Random;

namespace Home {

using Manager::VoiceType;
using VoiceCandidate = std::pair<VoiceType, int>;  // a type of line and its priority; the smallest number wins
using VoiceCandidates = std::vector<VoiceCandidate>;

struct VoiceSituation {
  DateTime now;
  VoiceCandidates calendar;          // the lines for the current season or day
  int birthDay = 0, birthMonth = 0;  // the player's
  VoiceType birthdayVoice = VoiceType::heroine_birthday;
  DateTime playStart;  // the day on which the player began the game; the partner greets them then
  bool hasOpenEventTasks = false, cardHasLines = false;  // cardHasLines: the partner's card has lines of its own
  std::vector<VoiceType> greetings;                      // those that PartnerVoice::AddVoiceType has added
  int unreadNews = 0;
  std::optional<std::vector<VoiceType>> only;  // if set, the partner can say only these; an adult partner has few lines
};

VoiceType GetActualTimeVoice(DateTime now);
int GetVoicePriority(VoiceType type);
VoiceCandidates GetPossibleVoiceList(const VoiceSituation& situation);

// Returns a random one of the most urgent lines that haven't been played. If all have been played, returns any.
VoiceType ChooseVoice(const VoiceCandidates& candidates, std::span<const VoiceType> played, Random& chance);

// Counts taps in quick succession, about which the partner complains.
class TapCounter {
 public:
  // Returns the partner's complaint from the sixth quick tap on. now: in seconds.
  std::optional<VoiceType> AddTap(double now);

 private:
  int touch_count = 0;
  std::optional<double> last_tap_touch;
};

}  // namespace Home
