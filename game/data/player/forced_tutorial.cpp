/*
 * Keeps the player's step of the forced tutorial in the settings and answers questions about it by
 * comparing step numbers. SetForceTutorialValue stores what it is given, even an earlier step,
 * while CheckLocalForceStatus only raises the step to match the server's.
 */
#include "core/json.h"
#include "data/player/tutorial_util.h"
#include "util/debug.h"
#include "util/storage/settings.h"

using namespace Util::PPKeys;

namespace TutorialUtil {

int TutorialValue() { return Util::LoadInt(TUTORIAL, flag_story1); }
bool TutorialEnd() { return TutorialValue() >= tutorial_end_value; }
bool SkipMovie() { return TutorialValue() < flag_movie; }
bool GetStoryIsVoice() { return Util::LoadInt(TUTORIAL_STORY_VOICE, 1) == 1; }

static void StoreStep(int value) {
  Util::SaveInt(TUTORIAL, value);
  Util::Save();
}

void SetForceTutorialValue(int value) {
  Debug::LogFormat("ForceTutorialValue Change {} => {}", TutorialValue(), value);
  StoreStep(value);
}

// Matches the three statuses exactly; with others the local step stays as it is. Status 60 demands
// flag_ikusei (9), so a local step of 3 becomes 9 and one of 10 stays.
static std::optional<int> LeastStepAt(int serverStatus) {
  switch (serverStatus) {
    case ServerTutorialAfterGacha:
      return flag_gacha_result;
    case ServerTutorialAfterIkusei:
      return flag_ikusei;
    case ServerTutorialEnd:
      return tutorial_end_value;
    default:
      return std::nullopt;
  }
}

void CheckLocalForceStatus(const Json& data) {
  if (!data.Has("force_tutorial_status")) return;
  ServerForceTutorialStatus = data.Int("force_tutorial_status");
  const int local = TutorialValue();
  const std::optional<int> least = LeastStepAt(ServerForceTutorialStatus);
  if (!least || local >= *least) return;
  Debug::LogErrorFormat("ForceTutorial Error server:{}, local:{}=> fix:{}", *ServerForceTutorialStatus, local, *least);
  StoreStep(*least);
}

void CheckOldForceKey() {
  // Without this check the default 0 would send the player back to flag_story1.
  if (!Util::HasKey(TUTORIAL_OLD)) return;
  constexpr ForceStep steps[] = {flag_story1, flag_download,    flag_story2,      flag_gacha,  flag_story3, flag_movie,
                                 flag_home1,  flag_ikusei_spot, flag_ikusei_spot, flag_ikusei, flag_home1};
  const auto old = size_t(Util::LoadInt(TUTORIAL_OLD, 0));
  Util::Delete(TUTORIAL_OLD);
  // The index is the former step number: 3 becomes flag_gacha. Numbers from 11, and negative ones,
  // which size_t makes huge, count as finished.
  StoreStep(old < std::size(steps) ? steps[old] : tutorial_end_value);
}

}  // namespace TutorialUtil
