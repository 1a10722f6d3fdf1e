// MiniSkillCheckWin: the disaster skills of a party, one position at a time.
#pragma once

#include "cards/awakened/editor/formation.h"
#include "engine/component.h"

class ChipGroup;
class Z8Window;

namespace party {

class MiniSkillShousai;

class MiniSkillCheckWin : public Component {
 public:
  void Init(const Awakened::Slots& row_ids);
  void Close();
  static void Describe(Description& d);

 private:
  void ClickTab(int tab_num);  // 0: the leader, then the positions

  Ref<Z8Window> window;
  Ref<ChipGroup> tabs;
  std::vector<Ref<MiniSkillShousai>> skil_shousai;
  Ref<Object> nobody;
  Awakened::Slots rows{};
  int actual_tab = 0;
};

}  // namespace party
