/*
 * Shows a list of forms page by page, and single characteristics in cells. Show stores the ids,
 * and ShowForms fills the buttons from the span that GetCurrentPageIdList cuts out. Badges,
 * selection and clicks use the same span, so button i stands for entry i of the current page. The
 * first click on a form selects it, and a click on the selected form raises onOpen.
 */
#include "training/views/form_pages.h"

#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_button.h"
#include "resources/show_sprite.h"
#include "training/views/fading_panel.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_texts.h"
#include "training/views/windows/characteristic_list.h"
#include "training/views/windows/hint_windows.h"
#include "util/colours.h"

namespace Ikusei {

constexpr int rankColours[] = {0xd8ccb4, 0xe2dfe6, 0xcfe4fa, 0xffe3a3, 0xffd0e8};  // unknown, then from N to SSR
constexpr double newTermFadeTime = 0.4;

static Colour RankColour(int rank) {
  // Ranks outside 1 to 4 fall back to the first colour: 3 gives 0xffe3a3, while 0 and 7 both give
  // 0xd8ccb4.
  return Util::ConvertHexColorToColor(rankColours[rank >= 1 && rank <= 4 ? rank : 0]);
}

// ---- one form

void FormButton::Show(MissionCharaId id) {
  const auto& form = Manager::Store().mission_character_table->GetInfo(id);
  ShowSprite(*charaImage, fmt::format("yogensyo_kakusei_{}", int(id)));
  ConcealUnknownForm(*charaImage, id);
  charaBaseImage->SetColour(RankColour(int(form.rarity)));
  rarityImage->SetSprite(ViewSprite(fmt::format("mark_rarity_{}", int(form.rarity))));
  nameText->SetText(IkuseiUtil::GetMissionNameTwoLine(IkuseiUtil::GetMissionName(form.name), 10));
  panel->Show();
}

void FormButton::Hide() { panel->Hide(); }

void FormButton::SetSelected(bool isSelected) {
  selectedFrame->SetActive(isSelected);
  openMark->SetActive(isSelected);
  // Both states set position, rotation and scale in full, so repeated calls don't add up.
  look->SetLocalPosition(isSelected ? Vec3{-2.6f, 5.8f, 0} : Vec3{});
  look->SetLocalRotation({0, 0, isSelected ? -10.f : 0});
  look->SetLocalScale(isSelected ? 1.047503f : 1);
  // The tilted, enlarged card reaches over its neighbours and must be drawn last. It isn't moved
  // back afterwards, so the sibling order says nothing about a button's place on the page.
  if (isSelected) object.SetAsLast();
}

void FormButton::SetBadge(const std::string& text, bool isAnimate) {
  badge->object.SetActive(!text.empty());
  badgeText->SetText(text);
  badge->SetAlpha(isAnimate ? 0 : 1);
  if (isAnimate) FadeTo(*badge, 1, newTermFadeTime);
}

void FormButton::Describe(Description& d) {
  using T = FormButton;
  d.Members<&T::button, &T::panel, &T::look, &T::selectedFrame, &T::openMark, &T::charaImage, &T::charaBaseImage,
            &T::rarityImage, &T::nameText, &T::badgeText, &T::badge>();
}
static const KnownComponent<FormButton> knownButton;

// ---- the pages

void FormPages::OnCreate() {
  for (size_t i = 0; i < characterButtons.size(); ++i)
    characterButtons[i]->button->OnClick.Add(*this, [this, i] {
      // The id is looked up at the click, since the same button stands for another form after a
      // page turn. Buttons past the end of a short page do nothing.
      if (const auto shown = GetCurrentPageIdList(); i < shown.size()) OnClickCharaButton(shown[i]);
    });
}

std::span<const MissionCharaId> FormPages::GetCurrentPageIdList() const {
  const size_t first = size_t(currentPage * onePageMaxButtonNum);
  // With 6 buttons and 8 ids, page 0 gives six entries and page 1 the last two. The subtraction is
  // unsigned, so the page must not start beyond the end of the list; Show resets it and TurnPage
  // wraps it.
  return std::span(idList).subspan(first, std::min(idList.size() - first, size_t(onePageMaxButtonNum)));
}

void FormPages::Show(std::vector<MissionCharaId> ids) {
  idList = std::move(ids);
  currentPage = 0;
  ShowForms();
  ShowAgain();
}

void FormPages::ShowAgain() { panel->Show(); }
void FormPages::Hide() { panel->Hide(); }

void FormPages::TurnPage(int by) {
  // Adding the page count keeps the sum from going negative. With three pages, one step back from
  // page 0 gives (0 - 1 + 3) % 3 = 2, and one step on from page 2 gives 0.
  currentPage = (currentPage + by + MaxPage()) % MaxPage();
  // Drops a page change that is still waiting, so quick turns fill the buttons only for the last
  // page.
  StopAll();
  StartRoutine(ChangePage());
}

Task<> FormPages::ChangePage() {
  for (const auto& button : characterButtons) button->Hide();
  // Gives the old buttons time to disappear. Filled at once, they would change their pictures in
  // view.
  co_await Seconds(0.1);
  ShowForms();
}

void FormPages::ShowForms() {
  pageNum->SetText(fmt::format("{} / {}", currentPage + 1, MaxPage()));
  // The selection doesn't carry over to another page, so the first click there selects and never
  // opens.
  Select(MissionCharaId::none);
  const auto shown = GetCurrentPageIdList();
  for (size_t i = 0; i < characterButtons.size(); ++i)
    i < shown.size() ? characterButtons[i]->Show(shown[i]) : characterButtons[i]->Hide();
  RefreshBadges(false);
}

void FormPages::RefreshBadges(bool isAnimate) {
  const auto shown = GetCurrentPageIdList();
  for (size_t i = 0; i < shown.size(); ++i) characterButtons[i]->SetBadge(BadgeOf(shown[i]), isAnimate);
}

void FormPages::OnClickCharaButton(MissionCharaId id) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  if (id == selectedId) return onOpen.Raise(id);
  Select(id);
}

void FormPages::Select(MissionCharaId id) {
  selectedId = id;
  const auto shown = GetCurrentPageIdList();
  // Goes through all buttons, so the one selected before loses its frame. An id that isn't on the
  // page leaves none selected.
  for (size_t i = 0; i < characterButtons.size(); ++i)
    characterButtons[i]->SetSelected(i < shown.size() && shown[i] == id);
}

void FormPages::Describe(Description& d) {
  using T = FormPages;
  d.Members<&T::panel, &T::pageNum, &T::characterButtons, &T::TurnPage>();
}

// ---- characteristics

void CharacteristicCell::Show(CharacteristicId id) {
  // Clears the mask and the check mark that the cell may have from its last use. Callers who want
  // either must set it after this call.
  ShowUnknown();
  question->SetActive(false);
  // A cell used before may still be transparent from FadeIn.
  characteristicImage->SetAlpha(1);
  ShowSprite(*characteristicImage, CharacteristicIconName(int(id)));
}

void CharacteristicCell::ShowUnknown(int rank) {
  field->SetColour(RankColour(rank));
  question->SetActive(true);
  ShowSprite(*characteristicImage, "");
  SetGrayscaleMask(false);
  SetActiveCheck(false);
}

void CharacteristicCell::FadeIn(CharacteristicId id) {
  Show(id);
  // Must follow Show, which makes the picture opaque.
  characteristicImage->SetAlpha(0);
  FadeTo(*characteristicImage, 1, newTermFadeTime);
}

void CharacteristicCell::SetGrayscaleMask(bool isGray) { characteristicMask->object.SetActive(isGray); }
void CharacteristicCell::SetActiveCheck(bool isActive) { checkImage->SetActive(isActive); }

void CharacteristicCell::Describe(Description& d) {
  using T = CharacteristicCell;
  d.Members<&T::button, &T::characteristicImage, &T::characteristicMask, &T::field, &T::question, &T::checkImage>();
}

void FormReachedMark::Show(const std::string& text) { label->SetText(text); }
void FormReachedMark::Describe(Description& d) { d.Members<&FormReachedMark::label>(); }

}  // namespace Ikusei
