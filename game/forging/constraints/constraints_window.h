// ConstraintsWindow: a stage's conditions, marked where they are met: by the whole party, or by a character that the
// stage refuses.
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
  Ref<Image> icon;  // the icon of the awakened form, if the row asks for a single one
  Ref<Object> clearMask;
};

class ConstraintsWindow : public Component {
 public:
  void InitConditions(const ForgingPartyInfo& info);  // lists what the whole party must meet
  // Lists what each character must meet, marked where this one meets it.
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
