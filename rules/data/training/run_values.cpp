/*
 * Does the arithmetic on the five parameters and copies notices with a new text. The operators
 * walk ParamTypeList and reach the fields through GetVal and SetVal, which share one mapping,
 * MemberOf. Products also pass through FloorToInt, so fractions are dropped per parameter.
 */
#include "data/training/run_values.h"

#include <cmath>

namespace Ikusei {

using IkuseiUtil::ParamTypeList;

int FloorToInt(float value) {
  constexpr float limit = 1e9f;  // leaves room to add to it
  // Clamping wouldn't catch NaN, and converting NaN or a float beyond int's range is undefined,
  // hence both guards. Negative values go down too: -1.5 becomes -2.
  return std::isnan(value) ? 0 : int(std::floor(std::clamp(value, -limit, limit)));
}

static int ParamValue::* MemberOf(ParamType type) {
  // The order must follow ParamType, whose value less 1 is the index.
  constexpr std::array members{&ParamValue::passionVal, &ParamValue::happyVal, &ParamValue::relaxVal,
                               &ParamValue::coolVal, &ParamValue::prideVal};
  return IkuseiUtil::IsParam(type) ? members[size_t(type) - 1] : nullptr;
}

ParamValue ParamValue::Of(const std::vector<int>& values) {
  return {values.at(0), values.at(1), values.at(2), values.at(3), values.at(4)};
}

int ParamValue::GetVal(ParamType type) const { return MemberOf(type) ? this->*MemberOf(type) : 0; }

void ParamValue::SetVal(ParamType type, int val) {
  if (MemberOf(type)) this->*MemberOf(type) = val;
}

ParamValue ParamValue::operator+(ParamValue other) const {
  for (const ParamType type : ParamTypeList) other.AddVal(type, GetVal(type));
  return other;
}

ParamValue ParamValue::operator-(ParamValue other) const {
  // `other` is a copy that serves as the result; each subtrahend is read before it is overwritten.
  for (const ParamType type : ParamTypeList) other.SetVal(type, GetVal(type) - other.GetVal(type));
  return other;
}

ParamValue ParamValue::operator*(float coeff) const {
  ParamValue product;
  for (const ParamType type : ParamTypeList) product.SetVal(type, FloorToInt(float(GetVal(type)) * coeff));
  return product;
}

std::string ParamValue::ToText() const {
  return fmt::format("Passion : {} Happy : {} Relax : {} Cool : {} Pride : {}", passionVal, happyVal, relaxVal, coolVal,
                     prideVal);
}

NoticeInfo NoticeInfo::WithText(std::string text) const {
  NoticeInfo notice = *this;
  notice.text1 = std::move(text);
  return notice;
}

}  // namespace Ikusei
