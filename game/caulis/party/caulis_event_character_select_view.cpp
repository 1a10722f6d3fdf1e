/*
 * Joins the general party picker to the caulis party. Open gives the picker the stored rows and
 * the callbacks for redrawing, speaking, saving and leaving; from then on the picker holds the
 * rows being edited, and the store keeps the old party until Send succeeds. The automatic party
 * takes the same path: OnAutoSelect turns the owned characters into candidates and passes the
 * result to the picker's SetRows.
 */
#include "caulis/party/caulis_event_character_select_view.h"

#include "cards/awakened/characters.h"
#include "caulis/party/party_auto.h"
#include "core/random.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/data_manager.h"
#include "engine/sound/audio_source.h"
#include "engine/text/text.h"
#include "framework/controls/dropdown_extension.h"
#include "net/api_manager.h"
#include "net/caulis_api.h"
#include "resources/audio_manager.h"

namespace Home {

using namespace Awakened;
using namespace Manager;
using View = CaulisEventCharacterSelectView;

static const KnownComponent<View> knownView;

// Changes the store only after the server has accepted the party.
static void Send(const std::vector<int>& rows, Callback<> then) {
  // Holds copies of the rows and the callback, because the answer arrives after Send has returned.
  const auto store = [rows, then] {
    Store().EventCaulisEventInfo->caulis_dungeon_party.SetRowIds(rows);
    then();
  };
  // No component is named as the owner, because the picker also saves from OnDisable, when the
  // view is going away.
  ApiManager::Instance()->Post(CaulisDungeonPartyUpdateApi(rows), Unowned{store});
}

void View::Open(ContinuousBattlePartyPos selectPos, Callback<> closeCallback) {
  // Runs once the party is saved or was found unchanged, so closeCallback already reads the final
  // party from the store.
  const auto leave = [this, closeCallback] {
    closeCallback();
    picker->Close({});
  };
  // The callbacks must be set before Init, which draws the party and so calls onChanged at once.
  picker->onChanged = {*this, [this] { RedrawPartyParam(); }};
  picker->onJoined = {*this, [this](int rowId) { SelectVoicePlay(rowId); }};
  picker->send = Send;
  picker->onSaved = {*this, leave};
  autoWindow->object.SetActive(false);
  picker->Init(Store().EventCaulisEventInfo->caulis_dungeon_party.PartyRowIdList(), int(selectPos),
               [](party::PartyMiniCharaDataManager& model, const std::vector<int>& rows, int place) {
                 model.InitContinuousBattle(rows, place);
               });
  // Comes after Init because the handler it adds redraws the cells of the picker's list.
  BindDisplayChoice();
}

void View::BindDisplayChoice() {
  // The order must match the options below, since the option's index picks the entry: 2 is the
  // rarity, which is also the choice at the start.
  static constexpr IconDisplayType displays[] = {IconDisplayType::Power, IconDisplayType::Hp, IconDisplayType::Rarity};
  displayChangeDropDown->SetOptions({"攻撃力", "HP", "レアリティ"});
  // Keeps Home's bars usable while the dropdown is open.
  displayChangeDropDown->SetBlockerRecttransform(area->AnchoredPosition(), area->Size());
  displayChangeDropDown->changed.Add(*this, [this](int option) {
    party::PartyMiniCharaDataManager::SetIconDisplayType(displays[option]);
    picker->List().RedrawCells();
  });
  displayChangeDropDown->SetValue(2);
}

void View::RedrawPartyParam() {
  // Built from the picker's rows, so the total belongs to the party being edited, not to the saved
  // one.
  const CaulisEventParty party(picker->Rows());
  totalPowerText->SetText(std::to_string(party.TotalPower));
  const int chosen = picker->RowAt(picker->SelectedPlace());
  hpText->SetText(std::to_string(EventCaulisEventInfo::GetBasicHpOfMissionChara(chosen)));
  // An empty place shows a power of 0 without asking for it.
  powerText->SetText(std::to_string(chosen == noRow ? 0 : EventCaulisEventInfo::CalcBasePower(chosen)));
}

// Stops the last voice before it plays the new one.
void View::SelectVoicePlay(int rowId) {
  if (rowId == noRow) return;
  const auto keep = [this](AudioSource& source) {
    if (voice) voice->Stop();
    voice = &source;
  };
  // The clip is named by the character, not the card, so all forms of a character share one voice.
  AudioManager::Instance()->PlayVoice(fmt::format("dungeon_party_caulis_{}", int(FormOf(*Owned(rowId)).chara_id)),
                                      {*this, keep});
}

// ---- the automatic party

void View::OpenAuto() {
  autoWindow->Open({*this, [this] { OnAutoSelect(); }});
}

void View::OnAutoSelect() {
  using enum CaulisEventPartyAuto::Type;
  const auto type = autoWindow->SelectType();
  std::vector<AutoPartyCandidate> candidates;
  for (const MyMini::Card& one : AllOwned()) {
    const int row = one->row_id;
    // Power is the fallback, so it is used for every type other than hp and characteristic.
    candidates.push_back({.row = row,
                          .chara = int(FormOf(*one).chara_id),
                          .value = type == hp               ? EventCaulisEventInfo::GetBasicHpOfMissionChara(row)
                                   : type == characteristic ? EventCaulisEventInfo::CalcCharacteristic(row)
                                                            : EventCaulisEventInfo::CalcBasePower(row),
                          .rarity = int(FormOf(*one).rarity),
                          .eventBonus = EventBonusOf(row)});
  }
  const std::vector<int> rows = FormCaulisParty(candidates, autoWindow->IsTokkou(), Random::Shared());
  // SetRows doesn't call onJoined, so one member is picked here to speak. If the draw hits an
  // empty place, SelectVoicePlay returns silently. The index relies on Int leaving out its upper
  // bound.
  SelectVoicePlay(rows[size_t(Random::Shared().Int(0, int(rows.size())))]);
  picker->SetRows(rows);
}

void View::Describe(Description& d) {
  d.Members<&View::picker, &View::autoWindow, &View::displayChangeDropDown, &View::area, &View::totalPowerText,
            &View::hpText, &View::powerText, &View::OpenAuto>();
}

}  // namespace Home
