// ConstraintsWindow: what a stage asks, each with a mark if it is met: of the party, or of a character that it refuses.
#pragma once

#include "engine/component.h"
#include "forging/formation/forging_party_info.h"

class Image;
class Text;
class Z8Window;

namespace Forging {

class ConstraintLine : public Component {
 public:
  void Show(const Constraints::Row& row, int maxMemberCount, std::optional<bool> isMet);
  static void Describe(Description& d);

 private:
  Ref<Text> title, words;
  Ref<Image> icon;  // of a single awakened form that is needed
  Ref<Object> clearMask;
};

class ConstraintsWindow : public Component {
 public:
  void InitConditions(const ForgingPartyInfo& info);
  void InitNotAchieved(const ForgingPartyInfo& info, const Fighter& fighter);
  static void Describe(Description& d);

 private:
  void Add(const ForgingPartyInfo& info, const Constraints::Row& row, bool isMet);
  void Close();

  Ref<Z8Window> window;
  Ref<Text> heading;
  Ref<Object> constraintParent;
};

}  // namespace Forging
