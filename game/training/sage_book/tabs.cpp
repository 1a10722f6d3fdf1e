/*
 * Fills the pages of the sage book from the master tables, and runs the window that shows the book
 * outside a run. The target form is shared state, read through SelectedMissionCharaId(), so a
 * selection window only has to store its choice and call back. The status and terms tabs keep the
 * data from Open or Init and draw it in SetActive(true), so that order matters. The terms
 * themselves are drawn by SageBookTerms, for the tab and for the window.
 */
#include "training/sage_book/tabs.h"

#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/mission/awakening_tables.h"
#include "data/mission/mission_character_table.h"
#include "data/sage/target_form.h"
#include "engine/draw/raw_image.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "training/results/param_diagram.h"
#include "training/sage_book/missed_form.h"
#include "training/sage_book/select_window.h"
#include "training/views/ikusei_texts.h"
#include "training/views/windows/characteristic_list.h"
#include "training/views/windows/hint_windows.h"
#include "util/colours.h"
#include "util/storage/settings.h"

namespace SageBookMissionCharacter {

using namespace Ikusei;

using Manager::Store;
static bool HasTarget() { return SelectedMissionCharaId() != MissionCharaId{}; }

// ---- the terms

void SageBookTerms::CheckMachCharacter(CharaId character) {
  // The test for a target comes first, so that no row is looked up under the empty id.
  if (HasTarget() && Store().mission_character_table->AllRows().Get(SelectedMissionCharaId()).chara_id != character)
    SetSelectedMissionCharaId({});
}

void SageBookTerms::ViewUpdate(MissionCharaId id, std::optional<ParamValue> current,
                               const std::vector<CharacteristicId>& held) {
  const auto& form = Store().mission_character_table->GetInfo(id);
  characterName->SetText(form.name);

  const auto& ranges = Store().mission_character_terms_table->GetInfo(id);
  ProphecyRequestDiagram::Terms terms;
  // The number of text fields sets the number of axes, so it must not exceed the length of
  // DiagramOrder. An axis without a text would also be missing from `terms`.
  for (size_t axis = 0; axis < requestScoreText.size(); ++axis) {
    const ParamType param = IkuseiUtil::DiagramOrder[axis];
    const int least = ranges.p_min.at(IndexOf(param)), most = ranges.p_max.at(IndexOf(param));
    // A range of 100 to 300 reads "100～300". An open one gets words instead, but its limits still
    // go to the diagram.
    requestScoreText[axis]->SetText(ranges.IsOpen(IndexOf(param)) ? "指定なし" : fmt::format("{}～{}", least, most));
    terms[param] = {least, most};
  }
  requestDiagram->Show(current, terms);

  std::vector<CharacteristicId> wanted, unwanted;  // the lists show their last element first
  // Inserting at the front turns rows 1, 2, 3 of one kind into 3, 2, 1, so they appear in the
  // order of the table. A `request` other than 1 means a characteristic to avoid.
  for (const auto& row : Store().mission_character_characteristic_terms_table->GetInfoList(id)) {
    auto& list = row.request == 1 ? wanted : unwanted;
    list.insert(list.begin(), row.characteristic_id);
  }
  // The id is copied into the lambda, because `advice` stays in the list after this method has
  // returned.
  request->advice = [chara = form.chara_id](CharacteristicId wish) { return WayToCharacteristic(wish, chara); };
  request->Show(wanted);
  request->MarkHeld(held);
  refusal->Show(unwanted);
  refusal->MarkHeld(held);
}

void SageBookTerms::Describe(Description& d) {
  using T = SageBookTerms;
  d.Members<&T::characterName, &T::requestScoreText, &T::requestDiagram, &T::request, &T::refusal>();
}
static const KnownComponent<SageBookTerms> knownTerms;

// ---- the tabs

void SageBookCandidateTab::Init(Asset<RenderTexture> miniCharacterTexture) {
  miniCharaImage->SetTexture(miniCharacterTexture);
}

void SageBookCandidateTab::Open(MissionCharaId id) {
  const auto& row = Store().mission_character_table->GetInfo(id);
  magicCircle->SetColour(Util::GetCountryColor(row.kuni));
  charaName->SetText(row.name);
  description->SetText(Store().mission_character_terms_table->GetInfo(id).description);
  ShowFirst(rarityStar, int(row.rarity));
  questionText->SetActive(ConcealUnknownForm(*miniCharaImage, id));
}

void SageBookCandidateTab::Describe(Description& d) {
  using T = SageBookCandidateTab;
  d.Members<&T::magicCircle, &T::charaName, &T::description, &T::rarityStar, &T::miniCharaImage, &T::questionText>();
}
static const KnownComponent<SageBookCandidateTab> knownCandidate;

void SageBookStatusTab::Open(ParamValue values, int total, int ofCharacteristics,
                             const std::vector<CharacteristicId>& held) {
  // Only a copy for now: the diagram is drawn from it in SetActive(true).
  param = values;
  totalScore->SetText(std::to_string(total));
  characteristicScore->SetText(fmt::format("＋{}", ofCharacteristics));
  characteristics->Show(held);
}

void SageBookStatusTab::SetActive(bool isActive) {
  // Runs on hiding as well as on showing, so that info left open doesn't come back with the tab.
  characteristics->HideCharacteristicInfo();
  object.SetActive(isActive);
  if (isActive) diagram->Show(param);
}

void SageBookStatusTab::Describe(Description& d) {
  using T = SageBookStatusTab;
  d.Members<&T::diagram, &T::characteristics, &T::totalScore, &T::characteristicScore>();
}
static const KnownComponent<SageBookStatusTab> knownStatus;

void SageBookTermsTab::SetActive(bool isActive) {
  // Must precede ViewUpdate, which would otherwise show the terms of another character's form.
  SageBookTerms::CheckMachCharacter(character);
  object.SetActive(isActive);
  if (isActive) ViewUpdate();
}

void SageBookTermsTab::ViewUpdate() {
  noSelected->SetActive(!HasTarget());
  termsView->object.SetActive(HasTarget());
  if (HasTarget()) termsView->ViewUpdate(SelectedMissionCharaId(), param, held);
}

void SageBookTermsTab::OpenCharacterSelectWindow() {
  sageBookSelectWindow->Open(character, {*this, [this] { ViewUpdate(); }});
}

void SageBookTermsTab::Describe(Description& d) {
  using T = SageBookTermsTab;
  d.Members<&T::selectButton, &T::sageBookSelectWindow, &T::termsView, &T::noSelected, &T::OpenCharacterSelectWindow>();
}
static const KnownComponent<SageBookTermsTab> knownTermsTab;

// ---- outside a run

void SageBookWindow::Open() {
  object.SetActive(true);
  const int rowId = party::IkuData().party.scenarioCardRowId;
  character = Store().character_card_table->GetInfo(Store().my_card->GetCardInfo(rowId)->card_id).chara_id;
  // From here on a target of another character counts as none, so the selection opens instead of
  // its terms.
  SageBookTerms::CheckMachCharacter(character);
  HasTarget() ? OpenMainWindow() : SelectMissionCharacter();
}

void SageBookWindow::OpenMainWindow() {
  mainWindow->Open();
  content->ViewUpdate(SelectedMissionCharaId());
}

void SageBookWindow::SelectMissionCharacter() {
  // Open also leads here without having opened the main window, so closing it must do no harm
  // then.
  mainWindow->Close();
  // If there is still no target when the selection closes, there are no terms to show, and the
  // whole book closes.
  sageBookSelectWindow->Open(character, {*this, [this] { HasTarget() ? OpenMainWindow() : Close(); }});
}

void SageBookWindow::OnClickClose() {
  // The object stays active until the main window reports that it has closed.
  mainWindow->Close([this] { Close(); });
}

void SageBookWindow::Close() {
  // Stored before the callback runs, so that its receiver finds the final choice. Without a target
  // this stores the empty id.
  party::IkuData().start.selectedMiniCharaIdInSageBookMemo = SelectedMissionCharaId();
  object.SetActive(false);
  closeCallBack();
}

void SageBookWindow::Describe(Description& d) {
  using T = SageBookWindow;
  d.Members<&T::mainWindow, &T::content, &T::sageBookSelectWindow, &T::SelectMissionCharacter, &T::OnClickClose>();
}
static const KnownComponent<SageBookWindow> knownWindow;

}  // namespace SageBookMissionCharacter
