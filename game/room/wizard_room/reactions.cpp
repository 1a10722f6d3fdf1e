/*
 * Turns the path of a finger into a Contact and picks a voice that reacts to it. A gesture is one
 * BeginNade, then AddNade for each movement, then EndNade. As soon as AddNade reports a stroke,
 * canDrag turns false and the rest of the gesture yields nothing. GetAccessData then looks up the
 * character's row in charaAccessList and draws one of the matching voices.
 */
#include "room/wizard_room/reactions.h"

#include "core/random.h"
#include "core/text.h"
#include "util/debug.h"

namespace House {
namespace {

constexpr float nadeHandThreshold = 2000, tapThreshold = 50, flickThreshold = 170;
constexpr double flickBaseTime = 0.25, tap_fast_time = 0.65;

struct Voice {
  int type, number;
};
// Entry i names the voice of column i in charaAccessList, so the two must keep the same order and
// length.
constexpr Voice voices[] = {{64, 1}, {64, 2}, {65, 1}, {65, 2}, {66, 1}, {66, 2},
                            {67, 1}, {68, 1}, {68, 2}, {69, 1}, {70, 1}};

// Each row belongs to a character and each column to a voice. A cell lists the AccessTypes to which the voice reacts; a
// star means that it raises the gauge.
constexpr std::string_view charaAccessList[][std::size(voices)] = {
    {"1*", "1*", "1,4*", "1,4*", "3,7", "3,7,10", "3,8", "3,9", "3", "6*", "2*"},
    {"1*", "1,6*", "1,4*", "1,4*", "1,4*", "3,10", "3,8,7", "9", "3,9", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "3,7", "3,7,10", "3,8", "3", "9", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "3,7,10", "7", "3,8", "3", "9", "6*", "2*"},
    {"1*", "1*", "4*", "1,4*", "3", "3,7,10", "3,8", "3", "3,9", "6*", "2*"},
    {"1*", "1*", "4*", "1,4*", "3,10", "3,7", "3,8", "3", "3,9", "6*", "2*"},
    {"1*", "1*", "4*", "1,4*", "7,10", "3,7", "3,8", "3", "9", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "3,7,10", "3,7", "3,8", "3", "9", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "3,7,10", "3,7", "3,8", "3", "3,9", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "3,10", "3,7", "3,8", "9", "3", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "3,7,10", "3,7", "3,8", "9", "3", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "3,10", "1*", "3,8,7", "9", "3", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "3,10", "7", "3,8", "3,9", "3", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "1*", "3,7", "3,8", "3,9", "3,10", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "3,7", "9", "3,8,10", "3", "3", "6*", "2*"},
    {"1*", "1*", "4*", "1,4*", "3", "3,7*", "8", "3,10", "3,9,7", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "3,7,10", "1*", "3,8", "1*", "9", "6*", "2*"},
    {"1*", "1*", "1,4*", "1,4*", "4*", "9", "3,8", "10", "3,7", "6*", "2*"},
    {"1*", "1*", "4*", "1,4*", "1*", "10", "3,8,7", "9", "3", "6*", "2*"},
    {"1*", "1*", "1*", "4*", "3", "3,7", "3,8", "9", "3,10", "6*", "2*"},
    {"1*", "1*", "4*", "1,4*", "3,7", "3,10", "3,8", "3", "9", "6*", "2*"},
};

}  // namespace

// Resets the lengths but not touch_count and last_tap_touch, because quick taps are counted across
// gestures.
void GestureRecogniser::BeginNade(Vec2 position, double time) {
  strokes = {};
  nadePos = position;
  beginTime = time;
  onBody = beside = 0;
  canDrag = true;
}

Contact GestureRecogniser::AddNade(BodyType under, Vec2 position) {
  using enum AccessType;
  if (!canDrag) return {};
  const Vec2 move = position - std::exchange(nadePos, position);
  // Adds the horizontal and vertical distances: a move by (30, -40) counts as 70. Lengths add up,
  // so rubbing back and forth on one spot also reaches a threshold.
  const float length = std::abs(move.x) + std::abs(move.y);
  (under == BodyType::Other ? beside : onBody) += length;
  Contact stroke;
  if (under == BodyType::Head) {
    if ((strokes.head += length) > headThreshold) stroke = {NadeHead, NadeOtherFoot};
  } else if (under == BodyType::Arm) {
    if ((strokes.arm += length) > nadeHandThreshold) stroke = {NadeHand, NadeOtherFoot};
  } else if (under != BodyType::Other) {
    // Foot and LowerBody share one sum.
    if ((strokes.legs += length) > nadeThreshold) stroke = {NadeFoot};
  }
  canDrag = stroke.empty();
  return stroke;
}

Contact GestureRecogniser::EndNade(BodyType pressed, double time) {
  if (!canDrag) return {};
  const float total = onBody + beside;
  // The order of the checks matters. A total of 40 is a tap. With the default head threshold, 200
  // along the head within 0.2 seconds is a flick, but the same path in 0.5 seconds is a short
  // stroke of the head.
  if (total < tapThreshold) return Tap(pressed, time);
  if (total > flickThreshold && onBody > 30 && time - beginTime < flickBaseTime) return {AccessType::Flick};
  if (strokes.head > shortNadeThreshold) return {AccessType::NadeHead, AccessType::NadeOtherFoot};
  return {};
}

Contact GestureRecogniser::Tap(BodyType pressed, double time) {
  // A tap beside the body leaves the count of quick taps as it is.
  if (pressed == BodyType::Other) return {};
  // The first tap gives 0 and the sixth quick one 5, which is reported as OverTap. Further quick
  // taps stay OverTap until a pause of more than 0.65 seconds.
  touch_count = time - std::exchange(last_tap_touch, time) <= tap_fast_time ? touch_count + 1 : 0;
  if (touch_count > 4) return {AccessType::OverTap};
  return {pressed == BodyType::Foot ? AccessType::TapFoot : AccessType::TapOtherFoot};
}

// A voice that reacts to two types of the contact is twice as likely.
Reaction GetAccessData(Manager::CharaId chara, bool isAdult, const Contact& contact, Random& chance) {
  std::vector<Reaction> candidates;
  // An id of 0 wraps to a huge row, which the loop's condition rejects just like an id beyond the
  // table.
  const size_t row = size_t(chara) - 1;
  for (size_t i = 0; row < std::size(charaAccessList) && i < std::size(voices); ++i) {
    const std::string_view cell = charaAccessList[row][i];
    // The star is cut off before splitting and applies to the whole cell: "1,4*" gives the types 1
    // and 4, both raising the gauge. For the first character, a stroke of the head (4 and 6)
    // matches two cells "1,4*" and one "6*", so each of the three voices has a chance of one
    // third.
    for (const std::string_view type : Strings::Split(cell.substr(0, cell.find('*')), ","))
      if (std::ranges::count(contact, AccessType(*Strings::ToInt(type))))
        candidates.push_back({VoiceName(chara, voices[i].type, voices[i].number, isAdult), cell.ends_with('*')});
  }
  // The upper bound of Int is exclusive, so the size itself is not drawn.
  if (!candidates.empty()) return candidates[chance.Int(0, int(candidates.size()))];
  Debug::LogError("反応できるデータがありません");
  return {};
}

std::string VoiceName(Manager::CharaId chara, int type, int number, bool isAdult) {
  return fmt::format("voice_{}_{}_{}{}", int(chara), type, number, isAdult ? "_adult" : "");
}

}  // namespace House
