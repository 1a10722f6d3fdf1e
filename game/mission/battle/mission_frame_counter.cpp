/*
 * Adds up the time of each update and shows the sum as seconds and frames.
 */
#include "mission/battle/mission_frame_counter.h"

#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/time.h"

namespace Mission {

static const KnownComponent<MissionFrameCounter> knownMissionFrameCounter;

std::string MissionFrameCounter::TextAt(double seconds) {
  constexpr int framesPerSecond = 30;
  // The small addend keeps a sum just below a whole frame from being cut down: 0.9999999999999999
  // s gives 30 frames, not 29, and reads "01 : 00".
  const int frames = int(seconds * framesPerSecond + 1e-4);
  return fmt::format("{:02} : {:02}", frames / framesPerSecond, frames % framesPerSecond);
}

void MissionFrameCounter::OnUpdate() {
  elapsedTime += Time::Delta();
  message->SetText(TextAt(elapsedTime));
}

void MissionFrameCounter::Describe(Description& d) { d.Members<&MissionFrameCounter::message>(); }

}  // namespace Mission
