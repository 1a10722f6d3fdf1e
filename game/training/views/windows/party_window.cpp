/*
 * Shows the partners of a run as cards, with the party's name and the sums of the partners'
 * bonuses, and fills the rows that show one card with its characteristics or its bonuses.
 * PartyWindow reads the partners from the stored training data at its first Open and keeps what it
 * built. The detail window is made anew at each request, from the partners stored at that moment
 * and the characteristics that the run's data manager knows.
 */
#include "training/views/windows/party_window.h"

#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "data/data_manager.h"
#include "data/training/user_training_data.h"
#include "figures/icons/partner_kyara_img.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"
#include "training/partner/party_nouryoku_check_win.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/run_setup.h"
#include "training/views/windows/characteristic_list.h"

namespace Ikusei {
namespace {

using Manager::Store;

void ShowCard(PartnerKyaraImg& card, Text& name, CardId id, int level) {
  card.Init(id, level, false, false, 0, true);
  name.SetText(Store().character_card_table->GetInfo(id).name);
}

// The shorter list sets the end: a text without a bonus keeps what it showed before, and a bonus
// without a text is dropped.
void ShowBonuses(const std::vector<Ref<Text>>& texts, const std::vector<int>& bonus) {
  for (size_t i = 0; i < std::min(texts.size(), bonus.size()); ++i) texts[i]->SetText(fmt::format("{}%", bonus[i]));
}

}  // namespace

// ---- the window

void PartyWindow::Open(IkuseiDataManager& run) {
  // The exchange stores the new pointer and returns the old one, which is null only at the first
  // Open. Fill adds cards without removing any, so running it again would show each partner twice.
  if (!std::exchange(data, &run)) Fill();
  window->Open();
}

void PartyWindow::Close() { window->Close(); }

void PartyWindow::Fill() {
  const Manager::UserTrainingData& run = *Store().user_training_data;
  const PartyCards cards = PartnersOf(run);
  // One sum per text, starting from 0, so a run without partners shows "0%". Partners with 10 and
  // 5 in the first place give "15%" there.
  std::vector<int> sums(partyCommuBonus.size());
  for (const auto& card : cards) {
    Instantiate<PartnerKyaraImg>(&*cardParent).Init(card->card_id, card->level, false, false, 0, true);
    for (size_t i = 0; i < std::min(sums.size(), card->commu_bonus_rates.size()); ++i)
      sums[i] += card->commu_bonus_rates[i];
  }
  partyName->SetText(Store().my_card_parties->GetCardInfo(run.party_id).name);
  ShowBonuses(partyCommuBonus, sums);
  noPartyText->SetActive(cards.empty());
}

void PartyWindow::ShowPartyDetailWindow() {
  // Needs the pointer that Open stores. The detail window becomes a sibling of this one, not its
  // child.
  Instantiate<party::PartyNouryokuCheckWin>(object.Parent())
      .InitIkusei(PartnersOf(*Store().user_training_data), data->GetPartnerCharacteristicInfoList());
}

void PartyWindow::Describe(Description& d) {
  using T = PartyWindow;
  d.Members<&T::window, &T::partyName, &T::noPartyText, &T::cardParent, &T::partyCommuBonus, &T::ShowPartyDetailWindow,
            &T::OnClickClose>();
}
static const KnownComponent<PartyWindow> knownPartyWindow;

// ---- the rows

void PartnerCharacteristic::Initialize(
    CardId card_id, int level, const std::vector<Manager::IkuseiData::CardGiveCharacteristicTable::Info>& info) {
  constexpr float oneLineHeight = 48;
  constexpr size_t iconsInLine = 3;
  ShowCard(*card, *nameText, card_id, level);
  for (const auto& row : info) {
    if (int(row.tokusei_id) < 1) continue;
    // The copy is as hidden as its model, hence the activation in the next line.
    Image& icon = Instantiate(*characteristicIcon, characteristicIcon->object.Parent());
    icon.object.SetActive(true);
    ShowSprite(icon, CharacteristicIconName(int(row.tokusei_id)));
  }
  // Three icons fit in the row's original height: 3 entries add nothing, 4 to 6 add 48. The test
  // for an empty list keeps the unsigned size from wrapping round at 0 - 1. The height is added to
  // the present one, so a row takes a single Initialize.
  const size_t furtherLines = info.empty() ? 0 : (info.size() - 1) / iconsInLine;
  object.SetSize(object.Size() + Vec2{0, float(furtherLines) * oneLineHeight});
}

void PartnerCharacteristic::Describe(Description& d) {
  using T = PartnerCharacteristic;
  d.Members<&T::nameText, &T::card, &T::characteristicIcon>();
}
static const KnownComponent<PartnerCharacteristic> knownCharacteristic;

void PartnerCommuBonus::Initialize(CardId card_id, int level, const std::vector<int>& bonus) {
  ShowCard(*card, *nameText, card_id, level);
  ShowBonuses(bonusParam, bonus);
}

void PartnerCommuBonus::Describe(Description& d) {
  d.Members<&PartnerCommuBonus::nameText, &PartnerCommuBonus::card, &PartnerCommuBonus::bonusParam>();
}
static const KnownComponent<PartnerCommuBonus> knownBonus;

}  // namespace Ikusei
