/*
 * Fills the book of the prophecy mode: a list of forms with a badge on one of them, and a page
 * that checks the character against one form's terms. The terminal swaps the two pages and lays a
 * message over them. The pages read the data manager when they are shown. The right page keeps the
 * form's id, the parameters and the disclosed list from its Show, so that later disclosures can be
 * added without the manager. Show therefore has to come before both AddDisclosure methods.
 */
#include "training/modes/prophecy/prophecy_views.h"

#include "core/contains.h"
#include "data/data_manager.h"
#include "data/mission/awakening_tables.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "training/rules/scores.h"
#include "training/views/ikusei_texts.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei::Prophecy {

using IkuseiUtil::DiagramOrder;
using Manager::Store;

static const KnownComponent<ProphecyLeftPage> knownLeft;
static const KnownComponent<ProphecyRightPage> knownRight;

// ---- the list

void ProphecyLeftPage::Show(ProphecyDataManager& data) {
  // BadgeOf has no access to the manager and reads these two fields, so they are set before the
  // base class gets the list.
  cheatId = data.CharacteristicCheatId();
  cheatPercent = data.GetCheatPercent();
  FormPages::Show(data.GetMissionIdList());
}

void ProphecyLeftPage::FadeInCheat(ProphecyDataManager& data) {
  cheatId = data.CharacteristicCheatId();
  cheatPercent = data.GetCheatPercent();
  RefreshBadges(true);
}

// Gives an empty badge to all forms but one, and to that one too while its percentage is 0. At 40
// the badge gives the number; at exactly 99 it says the form is certain instead of showing 99%.
std::string ProphecyLeftPage::BadgeOf(MissionCharaId id) const {
  if (id != cheatId || cheatPercent == 0) return {};
  return cheatPercent == 99 ? "まちがいなし！" : fmt::format("的中率 {}%", cheatPercent);
}

// ---- a form's page

void ProphecyRightPage::Show(MissionCharaId form, ProphecyDataManager& data) {
  // ShowTerms and ShowCharacteristics look up their tables by this id, so it is stored before they
  // run.
  id = form;
  currentParam = data.GetCurrentParam();
  disclosed = data.GetDisclosureParamList(form);
  titleText->SetText(IkuseiUtil::GetMissionName(form));
  staminaText->SetText(fmt::format("スタミナ -{}", data.GetConsumeStamina()));
  IkuseiUtil::SetEnabledGrayscaleButton(*readButton, data.CanRead());
  ShowTerms();
  ShowCharacteristics(data);
}

void ProphecyRightPage::ShowTerms() {
  const auto& ranges = Store().mission_character_terms_table->GetInfo(id);
  ProphecyRequestDiagram::Terms terms;
  for (size_t axis = 0; axis < DiagramOrder.size(); ++axis) {
    const ParamType param = DiagramOrder[axis];
    const bool isKnown = Contains(disclosed, param), isOpen = ranges.IsOpen(IndexOf(param));
    const int least = ranges.p_min.at(IndexOf(param)), most = ranges.p_max.at(IndexOf(param));
    const int current = currentParam.GetVal(param);
    // An undisclosed term shows question marks even if the table leaves it open. Only a disclosed
    // one tells "no requirement" or its range.
    requestScoreText[axis]->SetText(!isKnown ? "？？？" : isOpen ? "指定なし" : fmt::format("{}～{}", least, most));
    // Both ends count: with a range of 300 to 500, a current value of 500 gets the check and 501
    // doesn't. An undisclosed term gets none, which would otherwise hint at the hidden range.
    checkImage[axis]->SetActive(isKnown && (isOpen || (least <= current && current <= most)));
    if (isKnown) terms[param] = {least, most};
  }
  requestDiagram->Show(currentParam, terms);
}

void ProphecyRightPage::ShowCharacteristics(ProphecyDataManager& data) {
  // The maps refer to cells under these two parents, so cells and map entries go together. An
  // entry left from the previous form would lead AddDisclosureCharacteristic to a destroyed cell.
  DestroyChildren(*requestParent);
  DestroyChildren(*refusalParent);
  requestCharacteristicDic.clear();
  refusalCharacteristicDic.clear();
  const auto wanted = data.GetDisclosureRequestCharacteristic(id),
             refused = data.GetDisclosureRefusalCharacteristic(id);
  // Goes through all the form's terms, not just the disclosed ones: an unknown term needs its cell
  // now, so that a later disclosure has something to fade in.
  for (const auto& term : Store().mission_character_characteristic_terms_table->GetInfoList(id)) {
    const bool isWanted = KakuseiTerms::IsWanted(term);
    auto& cell = Instantiate<CharacteristicCell>(isWanted ? &*requestParent : &*refusalParent);
    const bool isKnown = Contains(isWanted ? wanted : refused, term.characteristic_id);
    isKnown ? cell.Show(term.characteristic_id) : cell.ShowUnknown();
    (isWanted ? requestCharacteristicDic : refusalCharacteristicDic)[term.characteristic_id] = &cell;
  }
  // Unknown refusals have entries too, so this note appears only for a form that refuses nothing
  // at all.
  nothingRefused->SetActive(refusalCharacteristicDic.empty());
}

// `param` must be in DiagramOrder, because its position there picks the text to fade in.
void ProphecyRightPage::AddDisclosureParam(ParamType param, const ParamValue& current) {
  constexpr double fadeTime = 0.4;
  currentParam = current;
  disclosed.push_back(param);
  ShowTerms();
  Text& text = *requestScoreText[size_t(std::ranges::find(DiagramOrder, param) - DiagramOrder.begin())];
  // ShowTerms has already written the new text at this point; it is made invisible first so that
  // it can fade in.
  text.SetAlpha(0);
  FadeTo(text, 1, fadeTime);
}

void ProphecyRightPage::AddDisclosureCharacteristic(CharacteristicId characteristic, bool isRequest) {
  const Cells& cells = isRequest ? requestCharacteristicDic : refusalCharacteristicDic;
  // A characteristic without a cell on the current page is passed over silently.
  if (const auto found = cells.find(characteristic); found != cells.end()) found->second->FadeIn(characteristic);
}

void ProphecyRightPage::Describe(Description& d) {
  using T = ProphecyRightPage;
  d.Members<&T::panel, &T::backButton, &T::readControls, &T::titleText, &T::staminaText, &T::readButton,
            &T::requestDiagram, &T::requestScoreText, &T::checkImage, &T::requestParent, &T::refusalParent,
            &T::nothingRefused, &T::Read, &T::GoBack>();
}

// ---- the book

void ProphecyTerminal::OnCreate() {
  rightPage->onBack.Add(*this, [this] { MoveLeftPageAtRightPage(); });
}

void ProphecyTerminal::ShowList(ProphecyDataManager& data) {
  SetMessage("");
  rightPage->panel->Hide(false);
  leftPage->Show(data);
}

void ProphecyTerminal::ShowForm(MissionCharaId id, ProphecyDataManager& data) {
  leftPage->Hide();
  backButton->object.SetActive(false);  // the page has a back button of its own
  rightPage->Show(id, data);
  rightPage->panel->Show();
}

void ProphecyTerminal::MoveLeftPageAtRightPage() {
  rightPage->panel->Hide();
  backButton->object.SetActive(true);
  // The list comes back without new data, so its badge stays as it was until FadeInCheat or Show
  // reads the manager again.
  leftPage->ShowAgain();
}

void ProphecyTerminal::ShowOutcome(const std::string& message) {
  SetMessage(message);
  panel->Show();
}

void ProphecyTerminal::ShowCheatChara(ProphecyDataManager& data, const std::string& message) {
  // Turning back to the list switches the terminal's back button on, and ShowOutcome switches it
  // off again for the message. In the other order the button would stay beside the message.
  MoveLeftPageAtRightPage();
  leftPage->FadeInCheat(data);
  ShowOutcome(message);
}

// An empty text is the signal to return to normal: it hides the box and brings back the buttons of
// both pages, which is how ShowList resets the book.
void ProphecyTerminal::SetMessage(const std::string& message) {
  const bool isShown = !message.empty();
  SetBlocksRaycasts(!isShown);
  messageBox->SetActive(isShown);
  messageText->SetText(message);
  backButton->object.SetActive(!isShown);
  rightPage->backButton->SetActive(!isShown);
  rightPage->readControls->SetActive(!isShown);
}

void ProphecyTerminal::Describe(Description& d) {
  using T = ProphecyTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::leftPage, &T::rightPage, &T::messageBox, &T::messageText>();
}

}  // namespace Ikusei::Prophecy
