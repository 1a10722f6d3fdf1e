/*
 * Lets the player page through teams of characters, where a team is all those with the same skill
 * type, and pick one. Init loads the portraits and opens the chosen character's team. Choose and
 * Turn both end in UpdateCharacterTeamDisplay, which redraws the row from the current team and the
 * scene manager's charaId. Turning pages doesn't change the choice, so a page may show no selected
 * character.
 */
#include "minigames/af2026/top/character_select.h"

#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "minigames/af2026/skill_colours.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace AF2026 {

using namespace AF2026Util;

static const KnownComponent<CharacterSelect> knownCharacterSelect;

void CharacterSelect::OnCreate() {
  for (int place = 0; const auto& button : buttons)
    button->OnClick.Add(*this, [this, place = place++] { OnCharacterBtn(place); });
}

void CharacterSelect::Init(AF2026SceneManager& scene, CharaId chosen) {
  sceneManager = scene;
  const auto portrait = [](int id, int look) {
    return ResourceManager::Instance()->GetSpriteDirect(fmt::format("af2026_button_{}_{}", id, look));
  };
  for (const int id : Tables().Character.characterSkillTypeTable | std::views::keys)
    portraits[id] = {.usual = portrait(id, 1), .chosen = portrait(id, 2)};
  // Skill types count from 1 and teams from 0: type 3 opens team 2. A type of 0 falls back to the
  // first team.
  currentTeamIndex = std::max(0, Tables().Character.GetSkillType(int(chosen)) - 1);
  // Comes last, because it redraws the row, which needs the scene manager, the portraits and the
  // team index.
  Choose(int(chosen));
}

std::vector<int> CharacterSelect::Team() const {
  std::vector<int> team;
  for (const auto& [id, skill] : Tables().Character.characterSkillTypeTable)
    if (skill == currentTeamIndex + 1) team.push_back(id);
  return team;
}

void CharacterSelect::OnCharacterBtn(int place) {
  PlaySe(SE_TAP);
  // The place fits the team, since UpdateCharacterTeamDisplay hides the buttons beyond its end.
  Choose(Team().at(place));
}

void CharacterSelect::Choose(int characterId) {
  sceneManager->charaId = CharaId(characterId);
  ShowSprite(*mainCharacterImage, fmt::format("af2026_stand_{}", characterId));
  UpdateCharacterTeamDisplay();
}

void CharacterSelect::Turn(int pages) {
  PlaySe(SE_WINDOW_OPEN);
  const int count = Tables().Character.GetMaxSkillType();
  // Adding the count keeps the left side from going negative, as % would then give a negative
  // index. With 4 skill types, one page back from 0 gives 3 % 4 = 3, and one forward from 3 gives
  // 8 % 4 = 0.
  currentTeamIndex = (currentTeamIndex + pages + count) % count;
  UpdateCharacterTeamDisplay();
}

void CharacterSelect::UpdateCharacterTeamDisplay() {
  constexpr float selectedIconScale = 1.14f;
  const std::vector<int> team = Team();
  // Buttons, marks and icons belong together by index, so the three lists need the same order.
  for (int place = 0; place < std::ssize(buttons); ++place) {
    const bool isThere = place < std::ssize(team);
    buttons[place]->object.SetActive(isThere);
    if (!isThere) continue;
    const bool isSelected = CharaId(team[place]) == sceneManager->charaId;
    marks[place]->SetActive(isSelected);
    icons[place]->object.SetLocalScale(isSelected ? selectedIconScale : 1);
    const Portraits& looks = portraits.at(team[place]);
    icons[place]->SetSprite(isSelected ? looks.chosen : looks.usual);
  }
  const SkillType skill{currentTeamIndex + 1};
  skillName->SetText(fmt::format("スキル　{}", SkillName(skill)));
  skillName->SetColour(SkillColour(skill));
}

void CharacterSelect::Describe(Description& d) {
  using T = CharacterSelect;
  d.Members<&T::buttons, &T::icons, &T::marks, &T::mainCharacterImage, &T::skillName, &T::OnLeftArrow,
            &T::OnRightArrow>();
}

}  // namespace AF2026
