/*
 * Adapts the shared party picker to explorations: it sets the condition text, how a party is sent
 * and what follows a save, then fills the picker with the slot's current party. The view keeps no
 * state of its own between these steps.
 */
#include "caulis/explore/explore_character_select_view.h"

#include "caulis/explore/slots.h"
#include "caulis/party/party_picker.h"
#include "data/caulis/event_tables.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/text/text.h"
#include "net/api_manager.h"
#include "net/caulis_api.h"

using namespace Manager;

namespace Home {

using View = ExploreCharacterSelectView;

static const KnownComponent<View> knownView;

void View::Open(int slot, int place, Callback<> saved) {
  const CharaId character = Explore::Event().character_id;
  // A slot for the beast demands the event's character, while other slots only forbid using the
  // same character twice.
  conditionsText->SetText(Explore::SlotOf(slot).IsForBeast()
                              ? fmt::format("<color=#ff1568>{}</color>を編成してください",
                                            Store().chara_info_table->GetCharaInfo(character).chara_name)
                              : "同じキャラクターは編成できません");
  picker->countsBonuses = false;
  // The slot is captured by value because the picker calls this long after Open has returned.
  picker->send = [slot](const std::vector<int>& rows, Callback<> then) {
    ApiManager::Instance()->Post(CaulisExplorePartyUpdateAPI(slot, rows), std::move(then));
  };
  // saved is passed on to Close instead of being called here, so that it follows the closing.
  picker->onSaved = {*this, [this, saved] { picker->Close(saved); }};
  picker->Init(Explore::PartyOf(slot), place,
               [character, slot](party::PartyMiniCharaDataManager& model, const std::vector<int>& rows, int selected) {
                 model.InitExploreParty(rows, selected, character, slot);
               });
  picker->SetRows(picker->Rows());  // selects an empty place, if there is one, instead of the tapped one
}

void View::Describe(Description& d) { d.Members<&View::picker, &View::conditionsText>(); }

}  // namespace Home
