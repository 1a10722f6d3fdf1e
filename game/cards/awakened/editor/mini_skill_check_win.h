// MiniSkillCheckWin: shows the disaster skills of a party's members, one position at a time.
#pragma once

#include "cards/awakened/editor/formation.h"
#include "engine/component.h"
#include "framework/windows/passing_window.h"

class ChipGroup;

namespace party {

class MiniSkillShousai;

class MiniSkillCheckWin : public PassingWindow {
 public:
  void Init(const Awakened::Slots& row_ids);
  static void Describe(Description& d);

 private:
  void ClickTab(int tab_num);  // 0 is the leader; the positions follow

  Ref<ChipGroup> tabs;
  std::vector<Ref<MiniSkillShousai>> skil_shousai;
  Ref<Object> nobody;
  Awakened::Slots rows{};
  int actual_tab = 0;
};

}  // namespace party
