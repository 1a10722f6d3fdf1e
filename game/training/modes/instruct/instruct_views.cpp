/*
 * Fills the book's widgets from InstructDataManager and turns clicks into events.
 * InstructTerminal::Show decides which page is seen: the choice of a form while no target is set,
 * otherwise the page about the target. The right page keeps a pointer to the data, because the
 * erasing window is opened later by a click that brings no arguments. Choices leave through
 * onSetTarget, onWrite and onDelete, and the pages are redrawn by calling Show again.
 */
#include "training/modes/instruct/instruct_views.h"

#include "data/data_manager.h"
#include "data/mission/characteristic_table.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "training/sage_book/tabs.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei::Instruct {

static const KnownComponent<InstructGauge> knownGauge;
static const KnownComponent<InstructLeftPage> knownLeft;
static const KnownComponent<InstructRightPage> knownRight;
static const KnownComponent<InstructDeleteCharacteristicWin> knownWindow;

void InstructActionButton::SetButtonSprite(bool canExec) {
  // The bool serves as the index: false takes the first sprite, true the second.
  GetSpecialButton().TargetImage()->SetSprite(buttonSprites[canExec]);
}

void InstructActionButton::Describe(Description& d) {
  BasicActionButton::Describe(d);
  d.Members<&InstructActionButton::buttonSprites>();
}

void InstructGauge::SetGauge(InstructHyouka hyouka) {
  using enum InstructHyouka;
  constexpr int middle = 2;
  const bool isOver = hyouka == Hyouka_6;
  // The dot has five places, 0 to 4, with 2 in the centre. With a dotStep of 20, a grade of 1
  // gives place 0 and x = -40, 3 gives x = 0, and 5 gives x = 40. Hyouka_6 skips the formula and
  // goes to place 3, x = 20. The clamp keeps a grade of 0 at the first place.
  const int place = isOver ? 3 : std::clamp(int(hyouka) - 1, 0, 2 * middle);
  // A grade of 3 fills 0.6 of the bar; the cap keeps grades above 5 from exceeding a full one.
  yellowGauge->SetFillAmount(std::min(float(hyouka) / 5, 1.f));
  purpleGauge->object.SetActive(isOver);
  pinkGauge->object.SetActive(hyouka >= Hyouka_5);
  // Beyond the range the pink and purple bars are both active, and the pink one is cut to 80%.
  pinkGauge->SetFillAmount(isOver ? 0.8f : 1);
  dot->SetAnchoredPosition({dotStep * float(place - middle), 0});
}

void InstructGauge::Describe(Description& d) {
  using T = InstructGauge;
  d.Members<&T::yellowGauge, &T::pinkGauge, &T::purpleGauge, &T::dot, &T::dotStep>();
}

// ---- the choice

void InstructLeftPage::Initialize(Asset<RenderTexture> miniCharaTexture) {
  detail->Init(std::move(miniCharaTexture));
  onOpen.Add(*this, [this](MissionCharaId id) { ShowCheckMissionCharaWindow(id); });
}

void InstructLeftPage::ShowCheckMissionCharaWindow(MissionCharaId id) {
  // Kept because ChooseTarget has no parameter and needs the form when the player confirms.
  asked = id;
  onShowMissionChara.Raise(id);
  detail->Open(id);
  characterDetailWin->Open();
}

void InstructLeftPage::CloseDetail() {
  characterDetailWin->Close([this] { onHideMissionChara.Raise(); });
}

void InstructLeftPage::ChooseTarget() {
  characterDetailWin->Close([this] {
    // The end of the preview is announced before the new target, so listeners to onSetTarget run
    // when the form is no longer on show.
    onHideMissionChara.Raise();
    onSetTarget.Raise(asked);
  });
}

void InstructLeftPage::Describe(Description& d) {
  using T = InstructLeftPage;
  FormPages::Describe(d);
  d.Members<&T::characterDetailWin, &T::detail, &T::CloseDetail, &T::ChooseTarget>();
}

// ---- erasing

void InstructDeleteCharacteristicWin::Show(InstructDataManager& data) {
  // Fill destroys the old cells, so references to them must not stay in the map that
  // OnClickCheckCharacteristic walks through.
  characteristicDic.clear();
  selectCharacteristicId = CharacteristicId::none;
  // Delete doesn't test for an empty selection; it relies on this button being disabled until a
  // cell is checked.
  IkuseiUtil::SetEnabledGrayscaleButton(*deleteCharacteristicButton, false);
  std::vector<CharacteristicId> wanted;
  // The necessary list also names characteristics that aren't held, and those can't be erased.
  for (const auto& [id, isHeld, isErased] : data.GetNecessaryCharacteristicList())
    if (isHeld) wanted.push_back(id);
  Fill(0, wanted);
  Fill(1, data.GetUnNecessaryCharacteristicList());
  Fill(2, data.GetOtherPossessCharacteristicList());
  window->Open();
}

void InstructDeleteCharacteristicWin::Fill(size_t section, const std::vector<CharacteristicId>& ids) {
  // Exactly one of the two is active: the text for an empty section, or the section with its
  // cells.
  noHaveTexts[section]->SetActive(ids.empty());
  sections[section]->SetActive(!ids.empty());
  DestroyChildren(*sections[section]);
  for (const CharacteristicId id : ids) {
    auto& cell = Instantiate<CharacteristicCell>(&*sections[section]);
    cell.Show(id);
    // The id is captured by value, since the click comes long after the loop has ended.
    cell.button->OnClick.Add(*this, [this, id] { OnClickCheckCharacteristic(id); });
    // There is one entry for each id across all sections, so the three lists must not share an id,
    // or only the later cell would get its check mark updated.
    characteristicDic[id] = &cell;
  }
}

void InstructDeleteCharacteristicWin::OnClickCheckCharacteristic(CharacteristicId id) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  // A second click on the same cell takes the choice back; a click on another cell moves it there.
  selectCharacteristicId = id == selectCharacteristicId ? CharacteristicId::none : id;
  for (const auto& [own, cell] : characteristicDic) cell->SetActiveCheck(own == selectCharacteristicId);
  IkuseiUtil::SetEnabledGrayscaleButton(*deleteCharacteristicButton, selectCharacteristicId != CharacteristicId::none);
}

void InstructDeleteCharacteristicWin::Hide() { window->Close(); }

void InstructDeleteCharacteristicWin::Delete() {
  // The id is read when the callback runs, so the selection isn't reset here; the next Show does
  // that.
  window->Close([this] { onDelete.Raise(selectCharacteristicId); });
}

void InstructDeleteCharacteristicWin::Describe(Description& d) {
  using T = InstructDeleteCharacteristicWin;
  d.Members<&T::window, &T::deleteCharacteristicButton, &T::sections, &T::noHaveTexts, &T::Hide, &T::Delete>();
}

// ---- the page about the chosen form

static std::string_view WhyNothingCanBeDone(InstructDataManager& run) {
  // Lack of ink is reported before lack of stamina. With ink left, 10 stamina and a cost of 20,
  // the stamina text appears; at exactly 20 the last text does.
  if (run.InkCount() == 0)
    return run.HasInkToCome() ? "パラメータが目標に近づくと、インクが手に入ります" : "この育成のインクは使いきりました";
  return run.Stamina() < run.WriteCost() ? "スタミナが足りません" : "書き込める特性がありません";
}

void InstructRightPage::Show(InstructDataManager& run) {
  // Show must come before ShowCharacteristicWin, which dereferences this pointer, and the data
  // must outlive the page's use of it.
  data = &run;
  const int rank = run.GetHyoukaRank();
  target->Show(run.TargetMissionCharaId());
  hyoukaRankText->SetText(fmt::format("評価ランク：<size=32>{}</size>", rank));
  ShowFirst(hyoukaRankCheckMark, rank);
  ShowFirst(inkCountList, run.InkCount());
  const auto grades = run.GetHyoukaList();
  // The list needs at least one grade for each gauge, in the same order.
  for (size_t i = 0; i < gauges.size(); ++i) gauges[i]->SetGauge(grades[i]);

  DestroyChildren(*nessaryCharacteristicParent);
  for (const auto& [id, isHeld, isErased] : run.GetNecessaryCharacteristicList()) {
    auto& cell = Instantiate<CharacteristicCell>(&*nessaryCharacteristicParent);
    // One that is neither held nor erased reveals only its rank. An erased one is named but
    // grayed.
    if (!isHeld && !isErased) {
      cell.ShowUnknown(Manager::Store().characteristic_table->GetInfo(id).rank);
      continue;
    }
    cell.Show(id);
    cell.SetGrayscaleMask(isErased);
  }
  DestroyChildren(*unnessaryCharacteristicParent);
  const auto refused = run.GetUnNecessaryCharacteristicList();
  for (const CharacteristicId id : refused) Instantiate<CharacteristicCell>(&*unnessaryCharacteristicParent).Show(id);
  nothingRefused->SetActive(refused.empty());

  const bool canWrite = run.CanWriteCharacteristic(), canDelete = run.CanDeleteCharacteristic();
  writeButton->object.SetActive(canWrite);
  writeCost->SetText(StaminaCost(run.WriteCost(), run.Stamina()));
  deleteButton->object.SetActive(canDelete);
  // The hint appears only when both buttons are hidden; being able to erase is enough to suppress
  // it.
  hint->object.SetActive(!canWrite && !canDelete);
  hint->SetText(std::string(WhyNothingCanBeDone(run)));
}

void InstructRightPage::ShowCharacteristicWin() {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
  deleteCharacteristicWindow->Show(*data);
}

void InstructRightPage::Describe(Description& d) {
  using T = InstructRightPage;
  d.Members<&T::panel, &T::deleteCharacteristicWindow, &T::target, &T::hyoukaRankText, &T::hyoukaRankCheckMark,
            &T::inkCountList, &T::gauges, &T::nessaryCharacteristicParent, &T::unnessaryCharacteristicParent,
            &T::nothingRefused, &T::hint, &T::writeButton, &T::writeCost, &T::deleteButton, &T::Write,
            &T::ShowCharacteristicWin>();
}

// ---- the book

void InstructTerminal::Show(InstructDataManager& data) {
  if (data.TargetMissionCharaId() == MissionCharaId::none) return leftPage->Show(data.GetMissionIdList());
  leftPage->Hide();
  // Filled before the panel appears, so that it doesn't come up with the previous contents.
  rightPage->Show(data);
  rightPage->panel->Show();
}

void InstructTerminal::Describe(Description& d) {
  ModeTerminal::Describe(d);
  d.Members<&InstructTerminal::leftPage, &InstructTerminal::rightPage>();
}

Task<> InstructCutIn::ShowBook(InstructBookNoticeType type) {
  mainIcon->SetSprite(mainIconSprites[size_t(type)]);
  // Every type other than Write is announced as a removal.
  return ModeBand::Show(type == InstructBookNoticeType::Write ? "指南書に書き込んだ" : "指南書から取り除いた",
                        IkuseiSoundManager::SENameSpecialCommandSuccess);
}

void InstructCutIn::Describe(Description& d) {
  ModeBand::Describe(d);
  d.Members<&InstructCutIn::mainIcon, &InstructCutIn::mainIconSprites>();
}

}  // namespace Ikusei::Instruct
