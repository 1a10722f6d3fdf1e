/*
 * Turns outside values into what screens expect: places into canvas offsets, amounts into
 * fractions and party numbers into enumeration values.
 */
#include "util/conversions.h"

#include "core/random.h"
#include "core/text.h"
#include "util/debug.h"

namespace Util {

Vec3 GetPosbyString(std::string_view Input) {
  const size_t middle = Input.find('#');
  const auto x = Strings::ToFloat(Input.substr(0, middle));
  // Without a '#', `middle` is npos; y then stays empty and the text is reported as no place.
  const auto y = middle < Input.size() ? Strings::ToFloat(Input.substr(middle + 1)) : std::nullopt;
  if (x && y) return GetPosbyString(Vec2{*x, *y});
  Debug::LogWarningFormat("pos fail: {} is no place", Input);
  return {};
}

Vec3 GetPosbyString(Vec2 shares) {
  constexpr Vec2 stage{720, 1560};
  // Shares outside 0 to 1 land on the edge. 0.5 and 0.25 give 0 and -390.
  return (Vec2{std::clamp(shares.x, 0.f, 1.f), std::clamp(shares.y, 0.f, 1.f)} - Vec2{0.5f, 0.5f}) * stage;
}

float ShareOf(int part, int whole) { return whole > 0 ? std::clamp(float(part) / float(whole), 0.f, 1.f) : 0; }

party::IkuseiPartyNo PartyNoToClient(int no) {
  using party::IkuseiPartyNo;
  // The tutorial spot keeps its number 100 on both sides; otherwise 1 becomes Party1, which is 0.
  return IkuseiPartyNo(no) == IkuseiPartyNo::TutorialSpot ? IkuseiPartyNo::TutorialSpot : IkuseiPartyNo(no - 1);
}

MiniKyaraAnimation GetMiniRandomMotion() {
  using enum MiniKyaraAnimation;
  constexpr MiniKyaraAnimation motions[] = {damage, damage, win, win, attack, skill, lose};
  return motions[Random::Shared().Int(0, std::size(motions))];
}

}  // namespace Util
