// ForgingResultSkillDetailWindow: the skills of those who fought in one position.
#pragma once

#include "data/forging/fighter.h"
#include "framework/windows/passing_window.h"

// Forward declarations are enough, as the rows hold these types only through Ref.
class Image;
class Text;
namespace party {
class SkillPanel;
}

namespace Forging {

class SkillDetailRow : public Component {
 public:
  void Show(const Fighter& fighter, bool isLeader);
  static void Describe(Description& d);

 private:
  Ref<Image> memberIcon;
  Ref<Text> memberName;
  Ref<party::SkillPanel> leaderSkill, memberSkill;
};

class ForgingResultSkillDetailWindow : public PassingWindow {
 public:
  void Open(const Team::Members& members);
  // Hides PassingWindow::Describe, so the fields of the base are described only if the body calls
  // that one too.
  static void Describe(Description& d);

 private:
  Ref<Object> rows;
};

}  // namespace Forging
