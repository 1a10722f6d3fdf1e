/*
 * Shows the player's cards in a list beside a preview with the name, starting values and model of
 * one of them. A tap changes only the preview, whose row is shared through dummyScenarioCardRowId
 * in the party draft. OK copies that row into the party, after a confirmation if one is needed,
 * and has the party saved. Call Init before Open, as it sets up the buttons, the first preview and
 * the list. The tutorials hook in through onChoice, ask for the objects to highlight, and wait on
 * a curtain that a tap removes.
 */
#include "training/entry/scenario_card_select_window.h"

#include "cards/training/list/ikusei_card_content.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/party/edit_windows.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "data/training/motion_tables.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "framework/controls/z8_button.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/layered2d_position.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/colours.h"
#include "util/names.h"

using namespace Manager;
using party::IkuData;
using Card = CharacterCardTable::Info;

namespace {

const Card& CardOf(int rowId) { return Store().character_card_table->GetInfo(party::OwnedCard(rowId).card_id); }

// Returns the part of the name in the first brackets, or the whole name if there are none.
std::string TitleOf(std::string_view name) {
  // "【A】B" gives "A". The prefix is cut by open.size() because a bracket takes several bytes. If
  // the closing bracket is missing, find returns npos and everything after the opening one is
  // returned.
  constexpr std::string_view open = "【", close = "】";
  const size_t begin = name.find(open);
  if (begin == name.npos) return std::string(name);
  name.remove_prefix(begin + open.size());
  return std::string(name.substr(0, name.find(close)));
}

}  // namespace

void ScenarioCardSelectWindow::Init(Callback<> okCallback, Callback<> backCallback,
                                    bool doCloseCallbackWithoutCloseWin) {
  const auto choose = [okCallback] {
    party::PartyDraft& draft = IkuData().party;
    draft.SetScenarioCard(draft.dummyScenarioCardRowId, false);  // the preview isn't reset here, since saving may fail
    // A false result means that no request was sent, so nothing else would run the callback and
    // it's called directly.
    if (!draft.CallPartyUpdateApi(okCallback)) okCallback();
  };
  // The row is read when OK is tapped, so it's the card last previewed. If the card needs a check,
  // choose runs only after the player has confirmed.
  okButton->OnClick.Add(*this, [this, choose] {
    const int rowId = IkuData().party.dummyScenarioCardRowId;
    if (!IkuData().party.NeedCheckWindowSetScenarioCard(rowId)) return choose();
    party::ConfirmLeavingOtherParties(rowId, {*this, choose});
  });
  ShowSprite(*room, "bg_library_1");
  // Starts from the saved card, so OK without any tap keeps it.
  SetDummyScenarioCard(IkuData().party.scenarioCardRowId);
  cardAllView->Init([this](party::IkuseiCardInfo info) { ClickCard(info); },
                    [this](party::IkuseiCardInfo info) { LongClickCard(info); }, std::move(backCallback), false,
                    Redraw(), doCloseCallbackWithoutCloseWin);
}

void ScenarioCardSelectWindow::Open(Callback<> callback) {
  object.SetActive(true);
  // Blocks taps while the window opens. The callback runs before the curtain goes, so whatever it
  // hides or destroys is dealt with before the player can tap again.
  tapCancelCurtain->SetActive(true);
  const auto opened = [this, callback] {
    callback();
    tapCancelCurtain->SetActive(false);
  };
  cardAllView->Open({*this, opened});
}

Callback<> ScenarioCardSelectWindow::Redraw() {
  return {*this, [this] { cardAllView->RedrawContentLoop(false); }};
}

void ScenarioCardSelectWindow::ClickCard(const party::IkuseiCardInfo& info) {
  const bool isPreviewed = info.rowId == IkuData().party.dummyScenarioCardRowId;
  // A tap on the previewed card normally changes nothing and is ignored. With onChoice set it
  // counts as a choice, or the tutorial couldn't go on with the preselected card.
  if (info.rowId == party::noCard || (isPreviewed && !onChoice)) return;
  // A banned card only opens its dialog; the preview and onChoice are left alone.
  if (party::NeedCheckWindowBanCard(info.rowId))
    return party::IkuseiCardListView::OpenScenarioBanCardWin(CardOf(info.rowId).name);
  SetDummyScenarioCard(info.rowId);
  cardAllView->RedrawContentLoop(false);
  onChoice();
}

void ScenarioCardSelectWindow::LongClickCard(const party::IkuseiCardInfo& info) {
  if (info.rowId < 1) return;
  party::ShowShosai(info.rowId, Redraw());
}

// ---- the preview

void ScenarioCardSelectWindow::SetDummyScenarioCard(int rowId) {
  constexpr int outlineColours[] = {0x2fb1e1, 0x9d7655, 0x678197, 0xab862f};  // indexed by rarity
  IkuData().party.dummyScenarioCardRowId = rowId;
  const Card& card = CardOf(rowId);
  // The row has been stored by now, but for a card that isn't in the table the texts and model
  // stay as they were.
  if (card.id == CardId{}) return;
  ShowParameters(card.LeastStartParams(party::OwnedCard(rowId).level));
  // Turns rarity 1 to 4 into index 0 to 3. Values outside are pulled in, so 0 uses the first entry
  // and 5 the last. cardRarityBackSprites needs four entries, like outlineColours.
  const auto rarity = size_t(std::clamp(int(card.rarity), 1, 4) - 1);
  cardTextName->SetText(TitleOf(card.name));
  cardTextOutline->SetColour(Util::ConvertHexColorToColor(outlineColours[rarity], 0.8f));
  cardRarityBack->SetSprite(cardRarityBackSprites[rarity]);
  characterTextName->SetText(Store().chara_info_table->GetCharaInfo(card.chara_id).chara_name);

  // The old model goes at once, so it never stands beside the new card's name. Each load gets a
  // renewed request, because another card may be tapped before this model has arrived.
  if (model) Destroy(std::exchange(model, nullptr)->object);
  ResourceManager::Instance()->LoadObjectbyList({card.model_name},
                                                {modelRequest.Renew(), [this, card] { ShowModel(card); }});
}

void ScenarioCardSelectWindow::ShowParameters(const std::vector<int>& values) {
  // With fewer values than text fields the loop would read past the end, so the old numbers stay.
  if (values.size() < parameterTexts.size()) return;
  const auto [least, most] = std::ranges::minmax(values);
  for (size_t i = 0; i < parameterTexts.size(); ++i) {
    // For 5, 8, 8, 6 both eights turn pink, 5 turns blue and 6 stays dark. The highest value is
    // tested first, so if all are equal, all are pink.
    const int colour = values[i] == most ? 0xf65bb1 : values[i] == least ? 0x08a8fe : 0x2f3549;
    parameterTexts[i]->SetText(std::to_string(values[i]));
    parameterTexts[i]->SetColour(Util::ConvertHexColorToColor(colour));
  }
}

void ScenarioCardSelectWindow::ShowModel(const Card& card) {
  using namespace Layered2dPositionController;
  const Vec2 position{GetKyaraXPos(card.chara_id, card.adult_flag, ScenarioCardName),
                      GetKyaraYPos(card.chara_id, card.adult_flag, ScenarioCardName)};
  model = CharaModelManager::Instance()->GenerateCharaModel(card.model_name, *modelParent, position,
                                                            CharaModelScene::scenarioCardSelect, true);
  // The member stays null if no model could be made, and the next preview then has nothing to
  // destroy.
  if (!model) return;
  const auto look =
      Store().iku_chara_motion_table->GetInfo(card.chara_id, 100, Ikusei::ConditionType::Good, card.adult_flag);
  model->PlayAnimation(look.motion, 0.75);
  model->Fade(1, 0.25, Ease::Linear);
}

// ---- for tutorials

Object& ScenarioCardSelectWindow::GetScrollArea() const { return cardAllView->GetLoopVertical().object; }

// The list may have no cell for the previewed card at the moment. The whole scroll area is
// returned then, so PointAt still has something to point at.
Object& ScenarioCardSelectWindow::GetPreviewedCard() const {
  for (const auto& cell : cardAllView->GetLoopVertical().GetContentsList())
    if (cell->Info().rowId == IkuData().party.dummyScenarioCardRowId) return cell->object;
  return GetScrollArea();
}

// Shows the curtain and checks until something has deactivated it. HideCharacterMoveScreen does
// that, and it's listed in Describe so that it can be bound from the layout.
Task<> ScenarioCardSelectWindow::UntilCharacterMoveScreenIsTapped() {
  Object& curtain = charaMoveScreenCurtain->object;
  curtain.SetActive(true);
  co_await Until([&curtain] { return !curtain.IsActiveSelf(); });
}

void ScenarioCardSelectWindow::HideCharacterMoveScreen() { charaMoveScreenCurtain->object.SetActive(false); }

void ScenarioCardSelectWindow::Describe(Description& d) {
  using T = ScenarioCardSelectWindow;
  d.Members<&T::cardAllView, &T::parameterTexts, &T::cardTextName, &T::characterTextName, &T::cardTextOutline, &T::room,
            &T::cardRarityBack, &T::cardRarityBackSprites, &T::modelParent, &T::tapCancelCurtain, &T::okButton,
            &T::charaMoveScreenCurtain, &T::HideCharacterMoveScreen>();
}
