/*
 * Lets the player choose the form to aim for among those of one character, page by page, and shows
 * the skills of a form on request. Open collects the forms and starts on the page of the stored
 * choice; Show then rebuilds the cells of the current page and marks the selected one. A click
 * changes only the window's own selectedId, which survives page turns. The choice is stored when
 * OK is clicked, and closing runs the callback given to Open. The skill window is created anew for
 * each click on a cell's skill button.
 */
#include "training/sage_book/select_window.h"

#include "data/data_manager.h"
#include "data/forging/forging_skill_tables.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/mission_skill_tables.h"
#include "data/sage/target_form.h"
#include "data/stories/scenario_select_info.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"
#include "training/sage_book/tabs.h"
#include "training/views/ikusei_texts.h"
#include "training/views/ikusei_view_util.h"
#include "training/views/windows/hint_windows.h"
#include "util/colours.h"
#include "util/skill_icons.h"

namespace SageBookMissionCharacter {

using namespace Ikusei;
using Util::Role;

namespace {

using Manager::Store;

// Shows the skill at its highest level, for the text as well as for the effect that determines the
// icon. The frame depends on the role alone.
void ShowDisasterSkill(SkillDetailRow& row, Text& name, Manager::MissionSkillId id, Role role) {
  const int level = Store().mission_skill_table->GetMaxLevel(id);
  const auto skill = Store().mission_skill_table->GetSkillinfoByLevel(id, level);
  const auto& effect = Store().mission_skill_effect_table->GetSkillInfoByLevel(id, level);
  name.SetText(skill.skill_name);
  row.Show(level, skill.description, Util::GetDisasterSkillIconFileName(effect.effect_type, effect.target),
           Util::GetDisasterSkillFrame(role));
}

}  // namespace

// ---- skills

void SkillDetailRow::Show(int level, const std::string& text, const std::string& iconName,
                          const std::string& frameName) {
  levelText->SetText(fmt::format("Lv. {}", level));
  description->SetText(text);
  ShowSprite(*icon, iconName);
  ShowSprite(*frame, frameName);
}

void SkillDetailRow::Describe(Description& d) {
  using T = SkillDetailRow;
  d.Members<&T::icon, &T::frame, &T::levelText, &T::description>();
}
static const KnownComponent<SkillDetailRow> knownRow;

void MissionCharaSkillDetailWindow::Show(MissionCharaId id) {
  const auto& form = Store().mission_character_table->GetInfo(id);
  ShowDisasterSkill(*leaderDisaster, *leaderSkillName, form.disaster_leader_skill_id, Role::Leader);
  ShowDisasterSkill(*memberDisaster, *memberSkillName, form.disaster_member_skill_id, Role::Member);

  // The lookup can give null. Then this row is left as it is, and the remaining rows are still
  // filled.
  if (const auto* skill = Store().forging_leader_skill_table->GetInfo(int(form.forging_leader_skill_id))) {
    const int level = Store().forging_leader_skill_effect_table->GetMaxLevel(int(skill->SkillId));
    leaderForging->Show(level, skill->GetLeaderSkillDescription(level),
                        Util::GetLeaderSkillIconFileName(skill->SkillType), Util::GetForgingSkillFrame(Role::Leader));
  }
  if (const auto* skill = Store().forging_member_skill_table->GetInfo(int(form.forging_member_skill_id))) {
    const int level = Store().forging_member_skill_effect_table->GetMaxLevel(int(skill->SkillId));
    memberForging->Show(level, skill->GetMemberSkillDescription(level),
                        Util::GetMemberSkillIconFileName(skill->SkillType, skill->BuffTarget),
                        Util::GetForgingSkillFrame(Role::Member));
  }
  // Opens last, when the rows have their contents.
  window->Open();
}

void MissionCharaSkillDetailWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  using T = MissionCharaSkillDetailWindow;
  d.Members<&T::leaderSkillName, &T::memberSkillName, &T::leaderForging, &T::leaderDisaster, &T::memberForging,
            &T::memberDisaster>();
}

// ---- a form

void SageBookSelectMiniChara::Initialize(MissionCharaId form, Callback<> onClickMiniChara, Callback<> onClickSkill) {
  constexpr int baseColours[] = {0xe9e6ea, 0xd5e8fb, 0xffe9b8, 0xffd9ec};  // indexed by rarity
  const auto& row = Store().mission_character_table->GetInfo(form);
  ShowSprite(*miniCharaImage, fmt::format("yogensyo_kakusei_{}", int(form)));
  // Comes after the sprite has been set, as it works on the same image.
  ConcealUnknownForm(*miniCharaImage, form);
  // The clamp keeps the index inside the four colours: rarity 1 takes index 0, rarity 4 takes
  // index 3, and a value outside that range takes the nearest end. The rarity mark below uses the
  // unclamped value.
  charaBaseImage->SetColour(Util::ConvertHexColorToColor(baseColours[std::clamp(int(row.rarity), 1, 4) - 1]));
  rarityImage->SetSprite(ViewSprite(fmt::format("mark_rarity_{}", int(row.rarity))));
  nameText->SetText(IkuseiUtil::GetMissionNameTwoLine(IkuseiUtil::GetMissionName(row.name), 10));
  // The mask covers the cell's manga mark as long as the form's story is locked.
  mangaMaskImage->SetActive(!Store().scenario_select_info->MangaStoryIsUnlocked(form));
  miniCharaButton->OnClick.Add(std::move(onClickMiniChara));
  skillButton->OnClick.Add(std::move(onClickSkill));
}

void SageBookSelectMiniChara::HideSkills() { skillButton->object.SetActive(false); }

void SageBookSelectMiniChara::Describe(Description& d) {
  using T = SageBookSelectMiniChara;
  d.Members<&T::miniCharaImage, &T::charaBaseImage, &T::rarityImage, &T::selectFrame, &T::mangaMaskImage,
            &T::miniCharaButton, &T::skillButton, &T::nameText>();
}

// ---- the window

void SageBookSelectWindow::Open(CharaId charaId, Callback<> onClose) {
  // The list is cleared first, so the window can be opened again for another character.
  closeCallback = std::move(onClose);
  charaIds.clear();
  for (const auto& form : Store().mission_character_table->GetCardDatabyCharaId(charaId)) charaIds.push_back(form.id);
  selectedId = SelectedMissionCharaId();
  const auto selected = std::ranges::find(charaIds, selectedId);
  // Integer division finds the page: with 6 cells a page, the form at index 7 is on page 1, the
  // second one. A stored choice that isn't among these forms starts at page 0. It stays selected
  // all the same, and OK would store it again.
  pageIndex = selected == charaIds.end() ? 0 : int(selected - charaIds.begin()) / pageCharaCount;
  window->Open();
  Show();
}

void SageBookSelectWindow::TurnPage(int by) {
  if (charaIds.empty()) return;
  // Wraps around at both ends. Adding the number of pages keeps the left side of % from being
  // negative: with 3 pages, going back from page 0 gives (0 - 1 + 3) % 3 = 2. This holds for steps
  // back of up to that number. The check above keeps an empty list from dividing by zero pages.
  pageIndex = (pageIndex + by + MaxPageIndex()) % MaxPageIndex();
  Show();
}

void SageBookSelectWindow::Show() {
  // The map is emptied before the cells are destroyed, so it holds no pointers to old cells while
  // the new page is built.
  for (const auto& [id, cell] : std::exchange(miniCharas, {})) Destroy(cell->object);
  // The last page may be partly filled: with 8 forms and 6 cells a page, page 1 runs from index 6
  // to 7.
  for (int i = pageIndex * pageCharaCount; i < std::min((pageIndex + 1) * pageCharaCount, int(charaIds.size())); ++i) {
    const MissionCharaId id = charaIds[size_t(i)];
    miniCharas[id] = &Instantiate<SageBookSelectMiniChara>(&*miniCharaParent);
    // The id is captured by value, because the callbacks run long after this loop has ended.
    miniCharas[id]->Initialize(id, {*this, [this, id] { OnClickForm(id); }},
                               {*this, [this, id] { Instantiate<MissionCharaSkillDetailWindow>(&object).Show(id); }});
  }

  std::string dots;
  for (int page = 0; page < MaxPageIndex(); ++page) dots += page == pageIndex ? " <color=#ec849f>●</color> " : " ● ";
  pageDots->SetText(dots);
  // The new cells don't know the selection yet. If the selected form is on another page, no frame
  // is shown here, but the reset button stays enabled.
  Select(selectedId);
}

void SageBookSelectWindow::HideSkills() {
  // Reaches only the cells of the page now shown; Show replaces them with new ones.
  for (const auto& [id, cell] : miniCharas) cell->HideSkills();
}

// Changes the window's selection without storing it. The default id stands for no choice: the
// reset button is then greyed out.
void SageBookSelectWindow::Select(MissionCharaId id) {
  selectedId = id;
  for (const auto& [own, cell] : miniCharas) cell->SetSelectFrame(own == id);
  IkuseiUtil::SetEnabledGrayscaleButton(*resetButton, id != MissionCharaId{});
}

void SageBookSelectWindow::OnClickForm(MissionCharaId id) {
  Select(id);
  // The callback is taken out before it runs, so it is called for the first click only, even if it
  // leads to another click. The selection is already up to date by then.
  std::exchange(onceChosen, {})();
}

void SageBookSelectWindow::OnClickOkButton() {
  // Stored before closing, so that the close callback already finds the new choice. Closing in
  // another way leaves the stored one unchanged.
  SetSelectedMissionCharaId(selectedId);
  Close();
}

void SageBookSelectWindow::Close() {
  window->Close();
  closeCallback();
}

void SageBookSelectWindow::Describe(Description& d) {
  using T = SageBookSelectWindow;
  d.Members<&T::okButton, &T::window, &T::miniCharaParent, &T::resetButton, &T::pageDots, &T::TurnPage,
            &T::OnClickResetButton, &T::OnClickOkButton, &T::Close>();
}
static const KnownComponent<SageBookSelectWindow> knownSageBookSelectWindow;

}  // namespace SageBookMissionCharacter
