/*
 * Builds the show's data from the table of countries: the slots with their places, and groups of
 * steps that refer to them by index. On a normal day, DataOfCountry combines shared scenes with
 * the two exits that ExitsOf defines for that country; on the final day, DataOfFinalDay puts all
 * countries into one list of slots and gives each a single group. Two kinds of index must stay
 * consistent: a step's slot counts through the whole day's slots, while the step it waits for
 * counts within its own group. Adding or moving a step therefore shifts the numbers that later
 * steps wait for.
 */
#include "events/anniversary/seventh/anniv_07_days.h"

namespace Anniv07LoginBonus {

namespace {

using enum Anniv07SlotPosition;
using Steps = std::vector<Anniv07Step>;
using Motion = Anniv07Motion;

// ---- the characters and their places

struct Member {
  int charaId, layoutIndex;
};
struct Country {
  std::vector<Member> members;
  size_t firstWaveCount;
};

// The order of the members gives the slot indices and the order of entry; the first firstWaveCount
// of them form the first wave, the rest the second. A layoutIndex must be unique within its
// country, as it selects both the place and the drawing order.
const Country countries[] = {{{{790, 0}, {789, 2}, {791, 1}, {792, 3}}, 2},
                             {{{795, 0}, {796, 3}, {797, 4}, {793, 2}, {794, 1}}, 3},
                             {{{799, 0}, {800, 3}, {798, 1}, {801, 2}}, 2},
                             {{{803, 0}, {802, 3}, {804, 2}, {805, 1}}, 2},
                             {{{807, 0}, {806, 1}, {808, 3}, {809, 2}}, 2}};

// Written for countries of four or five characters. Later places are never higher on the screen
// than earlier ones, so drawing by this index puts the lower characters in front.
Vec2 LayoutPosition(int index, size_t count) {
  static constexpr Vec2 ofFour[] = {{10, 20}, {-215, -180}, {205, -190}, {0, -400}},
                        ofFive[] = {{0, 40}, {-250, -160}, {250, -160}, {-135, -380}, {135, -380}};
  return count < std::size(ofFive) ? ofFour[index] : ofFive[index];
}

constexpr Vec2 waveOfTwo[] = {{0, 200}, {0, -520}}, waveOfThree[] = {{60, 40}, {-160, -250}, {60, -460}};
constexpr float waveGapY = waveOfTwo[0].y - waveOfTwo[1].y;

Vec2 WavePosition(size_t index, size_t count) {
  return count < std::size(waveOfThree) ? waveOfTwo[index] : waveOfThree[index];
}

// Places are counted anew in the second wave. In the second country, slots 0 to 2 take the three
// places of the first wave, and slot 3 has index 0 in a wave of two, which is {0, 200}.
std::vector<Anniv07Slot> SlotsOf(const Country& country) {
  std::vector<Anniv07Slot> slots;
  const size_t count = country.members.size(), first = country.firstWaveCount;
  for (size_t i = 0; i < count; ++i) {
    const auto [charaId, layoutIndex] = country.members[i];
    const Vec2 wave = i < first ? WavePosition(i, first) : WavePosition(i - first, count - first);
    slots.push_back({charaId, LayoutPosition(layoutIndex, count), wave, layoutIndex});
  }
  return slots;
}

// ---- the voices

int CastNumber(int charaId) { return charaId - 788; }

// The table has one entry for each id from 789 to 809, so a new character needs an entry as well.
// For 791, the number is 3 and the entry is 3, which gives voice_7thanv_care_3_3.
std::string EnterVoiceName(int charaId) {
  constexpr int recordings[] = {1, 1, 3, 2, 1, 1, 1, 1, 3, 2, 2, 1, 3, 3, 2, 2, 3, 1, 3, 3, 1};
  const int number = CastNumber(charaId);
  return fmt::format("voice_7thanv_care_{}_{}", number, recordings[number - 1]);
}

std::string DepartureVoiceName(int charaId) { return fmt::format("voice_7thanv_departure_{}", CastNumber(charaId)); }

// ---- helpers that create steps

struct Start {
  Anniv07StartTrigger trigger = Anniv07StartTrigger::Immediate;
  int step = 0;
  float progress = 0.5f;
};
constexpr Start atOnce;
constexpr Start After(int step) { return {Anniv07StartTrigger::AfterStep, step}; }
constexpr Start At(int step, float progress) { return {Anniv07StartTrigger::AtStepProgress, step, progress}; }

Anniv07Step Begin(int slot, Start start) {
  return {
      .SlotIndex = slot, .StartTrigger = start.trigger, .WaitStepIndex = start.step, .WaitProgress = start.progress};
}

Anniv07Step Move(int slot, Start start, const Motion& motion, const char* sound = "") {
  Anniv07Step step = Begin(slot, start);
  step.Motion = motion;
  step.SeName = sound;
  return step;
}

Anniv07Step Leave(int slot, Start start, const Motion& motion, const char* sound = "") {
  Anniv07Step step = Move(slot, start, motion, sound);
  step.IsHideAtEnd = true;
  return step;
}

Anniv07Step Act(int slot, Start start, MiniKyaraAnimation animation, float seconds) {
  Anniv07Step step = Move(slot, start, Motion::Wait(seconds), Anniv07Se::Motion);
  step.MiniKyaraMotion = animation;
  return step;
}

Anniv07Step Vanish(int slot, Start start) {
  Anniv07Step step = Leave(slot, start, Motion::Wait(0.6f), Anniv07Se::Magic);
  step.EffectType = Anniv07EffectType::MovingMagic;
  return step;
}

void Say(Anniv07Step& step, std::string voice) {
  step.VoiceName = std::move(voice);
  step.IsWaitVoiceEnd = true;
}

// ---- movements that several scenes use

constexpr float outDistance = 900, moveSeconds = 1.3333334f, swapRadius = waveGapY / 2, crossOutY = swapRadius + 160;
constexpr float riseSpeed = crossOutY / (moveSeconds * 0.6f);  // the speed during the first part of riseAndLeave

// The two places of a wave of two are 720 apart. A half circle of radius 360 spans just that, so
// swapDown and swapUp exchange two characters, while approach, with radius 260, covers 520 and
// stops 200 short of the other one.
constexpr Motion riseAndLeave = Motion::SCurve({outDistance, crossOutY}, moveSeconds),
                 sinkAndLeave = Motion::SCurve({outDistance, -crossOutY}, moveSeconds),
                 leaveRight = Motion::Linear({outDistance, 0}, moveSeconds),
                 leaveLeft = Motion::Linear({-outDistance, 0}, moveSeconds),
                 swapDown = Motion::Arc(swapRadius, 90, 180, moveSeconds),
                 swapUp = Motion::Arc(swapRadius, 270, 180, moveSeconds),
                 approach = Motion::Arc(swapRadius - 100, 90, 180, moveSeconds),
                 rise = Motion::Linear({0, 420}, 420 / riseSpeed);

// Derives the time from the distance, so that ways of different lengths look equally fast: 712
// units at a speed of 615 take about 1.16 seconds.
Motion LinearAt(float speed, Vec2 way) { return Motion::Linear(way, way.Length() / speed); }

// ---- a normal day

Steps Gather(int count) {
  Steps steps;
  for (int slot = 0; slot < count; ++slot) {
    steps.push_back(Move(slot, atOnce, Motion::Wait(0.1f)));
    steps.back().WarpPosition = Layout;
  }
  return steps;
}

// The first character speaks, then all of them rise into the sky.
Steps Depart(const std::vector<Member>& members) {
  // At this speed, the rise takes about 2.67 seconds.
  constexpr float height = 1800, speed = 675;
  Steps steps{Move(0, atOnce, Motion::Wait(2))};
  Say(steps[0], DepartureVoiceName(members[0].charaId));
  for (int slot = 0; slot < int(members.size()); ++slot)
    steps.push_back(
        Leave(slot, After(0), Motion::Linear({0, height}, height / speed), slot == 0 ? Anniv07Se::Rise : ""));
  // Step 0 is the speech, so step 1 is the first character's exit. A held clip goes on when it
  // ends.
  steps[1].IsResumeAnimatorAtEnd = true;
  return steps;
}

// One character after another flies into the middle, grows, says a line and steps back.
Steps Enter(const std::vector<Member>& members, size_t begin, size_t end) {
  constexpr float zoomEnterSeconds = 0.8f, zoomLeaveSeconds = 0.6666667f, zoomScaleRate = 1.8f, voiceWaitSeconds = 1.5f;
  Steps steps;
  for (size_t i = begin; i < end; ++i) {
    const int slot = int(i), next = int(steps.size());
    // Each character adds three steps, so next - 2 is the previous character's line. The second
    // character has next = 3 and waits for step 1, and thus flies in while the first steps back.
    Anniv07Step come = Begin(slot, next == 0 ? atOnce : After(next - 2));
    come.WarpPosition = Entry;
    come.SeName = Anniv07Se::Flight;
    come.MoveToPosition = Zoom;
    come.MoveSeconds = zoomEnterSeconds;
    come.ScaleRate = zoomScaleRate;
    Anniv07Step speak = Move(slot, After(next), Motion::Wait(voiceWaitSeconds));
    Say(speak, EnterVoiceName(members[i].charaId));
    Anniv07Step stepBack = Begin(slot, After(next + 1));
    stepBack.MoveToPosition = Wave;
    stepBack.MoveSeconds = zoomLeaveSeconds;
    steps.insert(steps.end(), {come, speak, stepBack});
  }
  return steps;
}

// The scenes in which the two waves of each country's characters leave.
std::pair<Steps, Steps> ExitsOf(int loginDay) {
  using enum MiniKyaraAnimation;
  using namespace Anniv07Se;
  // Each case holds the exit of the first wave, then that of the second. Slots keep their numbers
  // from the whole country, but step numbers start at 0 again in the second scene. Motions begin
  // where the one before ended, so a changed distance shifts everything that follows for that
  // character.
  switch (loginDay) {
    case 1:
      return {{Move(0, atOnce, approach, Flight), Leave(0, After(0), riseAndLeave), Act(1, After(0), win, 1.5f),
               Leave(1, After(2), riseAndLeave)},
              {Move(3, atOnce, rise, Rise), Leave(3, After(0), riseAndLeave), Leave(2, After(1), leaveRight)}};
    case 2:
      return {{Leave(2, atOnce, leaveRight), Leave(1, atOnce, leaveLeft),
               Move(0, atOnce, Motion::Linear({-60, -80}, 0.6f)), Act(0, After(2), attack, 1.5f), Vanish(0, After(3))},
              {Move(3, atOnce, swapDown, Rise), Move(4, atOnce, swapUp), Leave(3, After(0), leaveRight),
               Leave(4, After(1), leaveRight)}};
    case 3:
      // Slot 1 starts halfway through slot 0's arc and so arrives last, which is why both exits
      // wait for step 1. By then they have changed places, and their paths cross on the way out.
      return {{Move(0, atOnce, swapDown, Rise), Move(1, At(0, 0.5f), swapUp, Rise), Leave(0, After(1), riseAndLeave),
               Leave(1, After(1), sinkAndLeave)},
              {Move(2, atOnce, Motion::Shake({-140, 0}, 1, 1.6f), Rise), Act(2, After(0), lose, 1.2f),
               Leave(3, After(0), riseAndLeave), Leave(2, After(1), leaveRight)}};
    case 4:
      // Slot 0 leaves when slot 1's exit, step 2, is 30 percent done, about 0.4 seconds after it
      // began.
      return {{Move(0, atOnce, Motion::Spin(360, 1), Rise), Act(1, atOnce, attack, 1.5f),
               Leave(1, After(1), leaveRight), Leave(0, At(2, 0.3f), sinkAndLeave)},
              {Move(2, atOnce, Motion::Linear({300, 0}, 1), Flight), Move(3, atOnce, Motion::Linear({-300, 0}, 1)),
               Move(2, After(1), LinearAt(615, {-440, 160 - waveGapY})), Leave(2, After(2), leaveRight),
               Leave(3, After(2), leaveRight)}};
    // Day 5, since DataOfDay lets no other day get here.
    default:
      // In the second scene, slot 3 climbs from {0, -520} to {160, 200}, right beside slot 2, and
      // leaves 0.7 seconds into slot 2's attack.
      return {{Leave(0, atOnce, Motion::Linear({outDistance, 0}, 0.26666668f), Chara807Flight),
               Act(1, After(0), damage, 1.2f), Leave(1, After(1), leaveRight)},
              {Move(3, atOnce, LinearAt(riseSpeed, {160, waveGapY}), Rise), Act(2, After(0), attack, 1),
               Leave(3, At(1, 0.7f), Motion::Accelerate({outDistance, 0}, 1.7333332f)),
               Leave(2, After(1), Motion::Linear({outDistance, 0}, 2))}};
  }
}

Anniv07CountryData DataOfCountry(int loginDay) {
  const Country& country = countries[loginDay - 1];
  const auto& [members, firstWaveCount] = country;
  auto [firstExit, secondExit] = ExitsOf(loginDay);
  // StartEntryGroup and PlayEntryGroup select groups by their position in this list: 0 gathers, 1
  // departs, 2 and 3 are the entry and exit of the first wave, 4 and 5 those of the second.
  // Another order would make the clip's calls play the wrong scenes.
  return {SlotsOf(country),
          {Gather(int(members.size())), Depart(members), Enter(members, 0, firstWaveCount), std::move(firstExit),
           Enter(members, firstWaveCount, members.size()), std::move(secondExit)}};
}

// ---- the final day: the characters of each country fly in, pose and leave

Steps PassBy(int firstSlot, int count) {
  constexpr float enterSeconds = 0.9f, enterIntervalSeconds = 0.15f, exitSeconds = 0.9f, poseSeconds = 2.2f;
  Steps steps;
  for (int i = 0; i < count; ++i) {
    // Exactly undoes the offset of FinalEntry, so the character stops at its wavePosition.
    steps.push_back(Move(firstSlot + i, atOnce, Motion::Linear({900, 260}, enterSeconds)));
    steps.back().WarpPosition = FinalEntry;
    steps.back().DelaySeconds = float(i) * enterIntervalSeconds;
  }
  for (int i = 0; i < count; ++i) {
    // The last character to fly in has step count - 1, and all poses wait for it. With four
    // characters, steps 0 to 3 fly in, 4 to 7 pose after step 3, and 8 to 11 leave after step 4,
    // the first pose.
    steps.push_back(Act(firstSlot + i, After(count - 1), MiniKyaraAnimation::win, poseSeconds));
    // All poses start together, so one of them is enough to make the sound.
    if (i > 0) steps.back().SeName.clear();
  }
  for (int i = 0; i < count; ++i)
    steps.push_back(Leave(firstSlot + i, After(count), Motion::Linear({outDistance, 0}, exitSeconds),
                          i == 0 ? Anniv07Se::Flight : ""));
  return steps;
}

Anniv07CountryData DataOfFinalDay() {
  Anniv07CountryData data;
  for (const Country& country : countries) {
    std::vector<Anniv07Slot> slots = SlotsOf(country);
    // Until the final picture, the slot index decides who is in front, so the slots have to follow
    // the drawing order here.
    std::ranges::sort(slots, {}, &Anniv07Slot::layoutSortingIndex);
    // The number of slots added so far turns the country's own indices into those of the whole
    // day: the second country starts at 4, the third at 9.
    const int first = int(data.Slots.size());
    for (Anniv07Slot& slot : slots) {
      // PassBy flies to the wave position, and here the characters are to pose in their places of
      // the final picture.
      slot.wavePosition = slot.layoutPosition;
      slot.layoutSortingIndex = int(data.Slots.size());
      data.Slots.push_back(slot);
    }
    data.Groups.push_back(PassBy(first, int(slots.size())));
  }
  return data;
}

}  // namespace

std::optional<Anniv07CountryData> DataOfDay(int loginDay) {
  constexpr int finalLoginDay = 6;
  // Also keeps the index into `countries` within its five entries.
  if (loginDay < 1 || loginDay > finalLoginDay) return std::nullopt;
  return loginDay == finalLoginDay ? DataOfFinalDay() : DataOfCountry(loginDay);
}

}  // namespace Anniv07LoginBonus
