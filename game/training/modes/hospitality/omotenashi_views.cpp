/*
 * Draws the shop's mood and runs the dialogue in which the player picks a guest to entertain. The
 * terminal takes a new list of guests each time it is shown, remembers the clicked one by index,
 * and raises onExec with the guest and a number. For some treats that number comes from a second
 * window, which reports through onSelect and leaves it to the terminal to add the guest. The
 * terminal and both windows keep a pointer to the data manager from Initialize, so that must run
 * before Show, and the manager must outlive them. Execution itself is left to the listeners of
 * onExec.
 */
#include "training/modes/hospitality/omotenashi_views.h"

#include "data/characters/character_info_table.h"
#include "data/training/ikusei_util.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_view_util.h"
#include "util/colours.h"

namespace Ikusei::Hospitality {

using IkuseiSoundManager::PlaySE, IkuseiSoundManager::SENameCommand, IkuseiSoundManager::SENameInteractionChoice;
using IkuseiUtil::ParamTypeList, IkuseiUtil::SetEnabledGrayscaleButton;

static const KnownComponent<OmotenashiCharacterButton> knownGuest;
static const KnownComponent<OmotenashiLoveWindow> knownLoveWindow;
static const KnownComponent<OmotenashiCommuLevelButton> knownLevel;
static const KnownComponent<OmotenashiCommuLevelWindow> knownLevelWindow;

// ---- the mood

void OmotenashiActionButton::SetButton(bool isGlow) {
  // The flag serves as the index: false picks the plain sprite at 0, true the glowing one at 1.
  GetSpecialButton().TargetImage()->SetSprite(buttonSprite[isGlow]);
}

void OmotenashiActionButton::Describe(Description& d) {
  BasicActionButton::Describe(d);
  d.Members<&OmotenashiActionButton::buttonSprite>();
}

// Only the sprite tells the direction, as the number loses its sign: 3 shows the livelier sprite
// with "3", -3 the calmer one with "3". A change of 0 falls on the calmer side.
void MoodBalloon::SetNum(int change) {
  balloonImage->SetSprite(balloonSprite[change < 1]);
  num->SetText(std::to_string(std::abs(change)));
}

void MoodBalloon::Describe(Description& d) {
  d.Members<&MoodBalloon::balloonImage, &MoodBalloon::balloonSprite, &MoodBalloon::num>();
}

// The scale runs from -maxMood to maxMood with 0 in its middle, so half its length divided by
// maxMood is the length of one point. If the scale were 400 long and maxMood 20, a point would be
// 10 long: a target from -5 to 15 gives a bar 200 long centred at 50, and a mood of -3 puts the
// arrow at -30.
void OmotenashiGauge::SetNum(OmotenashiDataManager::MoodRange target, int currentNum) {
  const float unit = scale->Size().x / 2 / OmotenashiDataManager::maxMood;
  targetBar->SetSize({unit * float(target.upper - target.lower), targetBar->Size().y});
  targetBar->SetLocalPosition({unit * float(target.upper + target.lower) / 2, targetBar->LocalPosition().y});
  arrowImage->SetSprite(arrowSprite[currentNum > 0 ? 0 : currentNum < 0 ? 1 : 2]);
  arrowImage->object.SetLocalPosition({unit * float(currentNum), arrowImage->object.LocalPosition().y});
  num->SetText(std::to_string(std::abs(currentNum)));
}

void OmotenashiGauge::Describe(Description& d) {
  using T = OmotenashiGauge;
  d.Members<&T::scale, &T::targetBar, &T::arrowImage, &T::arrowSprite, &T::num>();
}

// ---- a guest

void OmotenashiCharacterButton::Initialize(Callback<> onClick) { button->OnClick.Add(std::move(onClick)); }

// A guest who can't be chosen stays visible, but grey and with the button off. The selection is
// cleared because the same button is reused each time the terminal is shown.
void OmotenashiCharacterButton::Show(CharaId guest, OmotenashiDataManager::Face face, bool canChoose) {
  const Colour tint = canChoose ? Colour{1, 1, 1, 1} : Util::gray_color;
  iconImage->SetSprite(IkuseiUtil::GetFaceIcon(guest, face.hasCold, face.isAdult));
  iconImage->SetColour(tint);
  heartImage->object.SetActive(face.isPartner);
  heartImage->SetColour(tint);
  button->SetOn(canChoose);
  SetSelect(false);
}

void OmotenashiCharacterButton::SetSelect(bool isSelected) {
  constexpr float upHeight = 10;
  selectedImage->SetActive(isSelected);
  // The position is set outright, not added to, so repeated calls don't lift the icon further.
  iconImage->object.SetLocalPosition({0, isSelected ? upHeight : 0});
}

void OmotenashiCharacterButton::Describe(Description& d) {
  using T = OmotenashiCharacterButton;
  d.Members<&T::iconImage, &T::heartImage, &T::selectedImage, &T::button>();
}

// ---- the choice of a partner

void OmotenashiLoveWindow::Initialize(OmotenashiDataManager& run) {
  data = &run;
  // The views are made once, for the partners present at this moment; Show only refreshes them.
  // Each callback copies its slot, since the loop variable is gone by the time of a click.
  for (const auto& [slot, partner] : run.Partners()) {
    auto& view = Instantiate<OmotenashiPartner>(partnerParent.Get());
    view.Initialize(run, slot, {*this, [this, slot] { OnClickPartner(slot); }});
    partners.Add(slot, view);
  }
}

void OmotenashiLoveWindow::Show() {
  // A choice from an earlier opening must not carry over, so OK stays disabled until a partner is
  // clicked.
  selected = PartnerType::None;
  for (const auto& [slot, view] : partners) view->Show(*data);
  SetEnabledGrayscaleButton(*OKButton, false);
  window->Open();
}

void OmotenashiLoveWindow::OnClickPartner(PartnerType partner) {
  // exchange stores the new partner and returns the old one, so a second click on the same partner
  // ends here without a sound.
  if (std::exchange(selected, partner) == partner) return;
  for (const auto& [slot, view] : partners) view->SetSelected(slot == partner);
  SetEnabledGrayscaleButton(*OKButton, true);
  PlaySE(SENameInteractionChoice);
}

void OmotenashiLoveWindow::Hide() { window->Close(); }

void OmotenashiLoveWindow::Choose() {
  // The window closes before the event is raised, because the listeners go on to close the
  // terminal and run the command. The selection survives Hide and is reset by the next Show.
  Hide();
  onSelect.Raise(selected);
}

void OmotenashiLoveWindow::Describe(Description& d) {
  using T = OmotenashiLoveWindow;
  d.Members<&T::window, &T::OKButton, &T::partnerParent, &T::Hide, &T::Choose>();
}

// ---- the choice of an interaction

void OmotenashiCommuLevelButton::Initialize(ParamType param, Callback<> onClick) {
  icon->SetSprite(ParamSprite(param));
  button->OnClick.Add(std::move(onClick));
}

// The levels are stored before SetSelected, which prints them. With 3 and 4 the button can be
// clicked; with 3 and 3 it is disabled.
void OmotenashiCommuLevelButton::SetLevel(int current, int after) {
  currentLevel = current;
  afterLevel = after;
  SetEnabledGrayscaleButton(*button, current < after);
  SetSelected(false);
}

// Selecting previews the result: for levels 3 and 4 the text changes from "Lv.3" to a pink "Lv.4",
// and deselecting brings "Lv.3" back.
void OmotenashiCommuLevelButton::SetSelected(bool isSelected) {
  constexpr float upHeight = 10;
  lvText->SetColour(isSelected ? Util::pink_color : Util::black_color);
  lvText->SetText(fmt::format("Lv.{}", isSelected ? afterLevel : currentLevel));
  glowImage->SetActive(isSelected);
  button->object.SetLocalPosition({0, isSelected ? upHeight : 0});
}

void OmotenashiCommuLevelButton::Describe(Description& d) {
  using T = OmotenashiCommuLevelButton;
  d.Members<&T::button, &T::icon, &T::glowImage, &T::lvText>();
}

void OmotenashiCommuLevelWindow::Initialize(OmotenashiDataManager& run) {
  data = &run;
  for (const ParamType param : ParamTypeList)
    buttons[IndexOf(param)]->Initialize(param, {*this, [this, param] { OnClickCommuButton(param); }});
}

// The raised levels depend on the guest, so they are read again at each opening.
void OmotenashiCommuLevelWindow::Show(CharaId guest) {
  selectedParam = ParamType::None;
  for (const ParamType param : ParamTypeList)
    buttons[IndexOf(param)]->SetLevel(data->GetCommuLevel(param), data->GetRaisedCommuLevel(guest, param));
  SetEnabledGrayscaleButton(*okButton, false);
  window->Open();
}

void OmotenashiCommuLevelWindow::OnClickCommuButton(ParamType param) {
  if (std::exchange(selectedParam, param) == param) return;
  // Every button is set, not just the new one, so that the one chosen before returns to its
  // current level.
  for (const ParamType other : ParamTypeList) buttons[IndexOf(other)]->SetSelected(other == param);
  SetEnabledGrayscaleButton(*okButton, true);
  PlaySE(SENameInteractionChoice);
}

void OmotenashiCommuLevelWindow::Hide() { window->Close(); }

void OmotenashiCommuLevelWindow::Choose() {
  Hide();
  onSelect.Raise(selectedParam);
}

void OmotenashiCommuLevelWindow::Describe(Description& d) {
  using T = OmotenashiCommuLevelWindow;
  d.Members<&T::window, &T::okButton, &T::buttons, &T::Hide, &T::Choose>();
}

// ---- the terminal

void OmotenashiTerminal::Initialize(OmotenashiDataManager& run) {
  data = &run;
  // The same index serves for the button and for its guest in charaList.
  for (size_t i = 0; i < characterButtonList.size(); ++i)
    characterButtonList[i]->Initialize({*this, [this, i] { OnClickCharacter(i); }});
  execButton->OnClick.Add(*this, [this] { OnClickExec(); });
  activatedButton->OnClick.Add(*this, [this] { ShowActivatedWindow(); });
  loveWindow->Initialize(run);
  // The guest is looked up when the choice is made, not when the handler is added. Partners and
  // interactions both travel as int, so the receiver has to tell from the guest's treat which one
  // is meant.
  loveWindow->onSelect.Add(*this,
                           [this](PartnerType partner) { onExec.Raise(charaList.at(*selectedIdx), int(partner)); });
  commuLevelWindow->Initialize(run);
  commuLevelWindow->onSelect.Add(*this,
                                 [this](ParamType commu) { onExec.Raise(charaList.at(*selectedIdx), int(commu)); });
}

constexpr Vec2 wholeField{598, 130}, besideCost{450, 130};  // the place for the text about the effect

// Shows the ends of the range without a sign, but coloured: red for lively, blue for calm.
void OmotenashiTerminal::Show() {
  // The names bind by position, so this relies on MoodRange declaring upper before lower.
  const auto [upper, lower] = data->GetTargetMood();
  const bool inTarget = data->IsInsideTargetRange();
  // Clicks refer to this copy by index until the next Show, so the old selection has to be dropped
  // along with the old list.
  charaList = data->GetTargetCharacter();
  selectedIdx.reset();
  effectText->SetText(inTarget ? "もてなすお客さまを\n選んでください"
                               : fmt::format("お店の雰囲気が、\nお客さまの好みと違うようです\n"
                                             "<color=#3039e0>変えるには、スタミナ{}と1ターンを使います</color>",
                                             data->CostOfChange()));
  effectText->object.SetSize(wholeField);
  staminaText->SetText("");
  for (size_t i = 0; i < characterButtonList.size(); ++i) {
    characterButtonList[i]->object.SetActive(i < charaList.size());
    if (i < charaList.size()) characterButtonList[i]->Show(charaList[i], data->FaceOf(charaList[i]), inTarget);
  }
  lvText->SetText(fmt::format("Lv.{}", data->CommandLevel()));
  actionNumText->SetText(fmt::format("{}回", data->GetExecNum()));
  // A target from -5 to 15 shows a plain 5 and 15, one from 5 to 15 a red 5 and a plain 15, and
  // one from -15 to -5 a plain 15 and a blue 5.
  leftNumText->SetText(lower > 0 ? fmt::format("<color=#C94552>{}</color>", lower) : std::to_string(-lower));
  rightNumText->SetText(upper < 0 ? fmt::format("<color=#457AC9>{}</color>", -upper) : std::to_string(upper));
  execButton->object.SetActive(inTarget);
  changeButton->object.SetActive(!inTarget);
  // OnClickExec dereferences selectedIdx without a check, so this button must stay off until a
  // guest is clicked.
  SetEnabledGrayscaleButton(*execButton, false);
  SetEnabledGrayscaleButton(*changeButton, data->CanChange());
}

void OmotenashiTerminal::OnClickCharacter(size_t idx) {
  // An empty selectedIdx equals no index, so the first click after Show gets through.
  if (selectedIdx == idx) return;
  selectedIdx = idx;
  for (size_t i = 0; i < characterButtonList.size(); ++i) characterButtonList[i]->SetSelect(i == idx);
  PlaySE(SENameInteractionChoice);
  const CharaId guest = charaList.at(idx);
  effectText->SetText(data->GetEffectText(guest));
  // The text gives up 148 of its width to the stamina cost, which appears only once a guest is
  // selected.
  effectText->object.SetSize(besideCost);
  staminaText->SetText(fmt::format("スタミナ\n-{}", data->GetConsumeStamina(guest)));
  SetEnabledGrayscaleButton(*execButton, data->CanExec(guest));
}

void OmotenashiTerminal::OnClickExec() {
  PlaySE(SENameCommand);
  const CharaId guest = charaList.at(*selectedIdx);
  // Only a treat without a choice raises onExec at once. The other two open a window, and its
  // onSelect handler raises the event later.
  switch (ChoiceOf(GuestOf(guest).treat)) {
    case Choice::Partner:
      return loveWindow->Show();
    case Choice::Commu:
      return commuLevelWindow->Show(guest);
    case Choice::None:
      return onExec.Raise(guest, 0);
  }
}

void OmotenashiTerminal::ShowActivatedWindow() {
  PlaySE(SENameCommand);
  std::vector<RunningEffect> effects;
  for (const auto& [id, text, turns] : data->GetActivatedEffectList())
    effects.push_back({IkuseiUtil::GetFaceIcon(id, false, data->FaceOf(id).isAdult),
                       IkuseiDataManager::GetCharacterName(id), text, turns});
  activatedWindow->Show(effects);
}

void OmotenashiTerminal::Describe(Description& d) {
  using T = OmotenashiTerminal;
  ModeTerminal::Describe(d);
  d.Members<&T::characterButtonList, &T::effectText, &T::staminaText, &T::lvText, &T::actionNumText, &T::leftNumText,
            &T::rightNumText, &T::activatedButton, &T::execButton, &T::changeButton, &T::activatedWindow,
            &T::loveWindow, &T::commuLevelWindow>();
}

}  // namespace Ikusei::Hospitality
