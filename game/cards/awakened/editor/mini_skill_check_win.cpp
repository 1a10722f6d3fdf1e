#include "cards/awakened/editor/mini_skill_check_win.h"

#include "cards/awakened/character_views.h"
#include "figures/filters/filter_window.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"

namespace party {

using namespace Awakened;

class MiniSkillShousai : public Component {
 public:
  void Init(int row_id, bool is_leader) {
    object.SetActive(row_id != noRow);
    if (row_id == noRow) return;
    const Manager::MyMini::Card character = Owned(row_id);
    const Form& form = FormOf(*character);
    const SkillType type = is_leader ? SkillType::DisasterLeader : SkillType::DisasterMember;
    title->SetText(form.name);
    ShowSprite(*icon, IconNameOf(form.id));
    ShowFirst(stars->Children(), int(form.rarity));
    skillName->SetText(LookOfSkill(form, type, LevelOf(*character, type)).name);
    skill->Show(form, type, LevelOf(*character, type));
  }

  static void Describe(Description& d) {
    using T = MiniSkillShousai;
    d.Members<&T::title, &T::skillName, &T::icon, &T::stars, &T::skill>();
  }

 private:
  Ref<Text> title, skillName;
  Ref<Image> icon;
  Ref<Object> stars;
  Ref<SkillPanel> skill;
};

static const KnownComponent<MiniSkillShousai> knownMiniSkillShousai;

void MiniSkillCheckWin::Init(const Slots& row_ids) {
  rows = row_ids;
  ClickTab(0);
  tabs->Bind([this](int tab) { return tab == actual_tab; }, [this](int tab) { ClickTab(tab); });
  window->Open();
}

void MiniSkillCheckWin::ClickTab(int tab_num) {
  actual_tab = tab_num;
  const auto show_ids = RowsOf(rows, tab_num == 0 ? MissionCharaPosition::leader : MissionCharaPosition(tab_num));
  for (size_t i = 0; i < show_ids.size(); ++i) skil_shousai[i]->Init(show_ids[i], tab_num == 0);
  nobody->SetActive(std::ranges::count(show_ids, noRow) == slotsPerPosition);
}

void MiniSkillCheckWin::Describe(Description& d) {
  PassingWindow::Describe(d);
  using T = MiniSkillCheckWin;
  d.Members<&T::tabs, &T::skil_shousai, &T::nobody>();
}

}  // namespace party
