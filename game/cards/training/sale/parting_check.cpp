/*
 * Fills the confirmation part with icons, a count and a tick box that can hold back the OK button
 * of the surrounding window, and sends changed card flags ahead of a request that depends on them.
 */
#include "cards/training/sale/parting_check.h"

#include "cards/training/model/party_draft.h"
#include "data/data_manager.h"
#include "engine/widgets/toggle.h"
#include "figures/icons/partner_kyara_img.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "net/api_manager.h"
#include "net/party_api.h"

namespace party {

using namespace Manager;

static const KnownComponent<PartingCheck> knownPartingCheck;

void PartingCheck::Init(const std::vector<int>& rowIds, int otherEntries, int limit, Z8Button& okButton) {
  MyCard::Cards cards;
  for (const int rowId : rowIds) cards.push_back(Store().my_card->GetCardInfo(rowId));
  for (const MyCard::Card& card : RarestFirst(cards))
    AddIcon<PartnerKyaraImg>().Init(card->card_id, card->level, false, false, card->limit_break_count, false);
  // Cards and other entries share one count: 3 cards with 2 other entries and a limit of 10 show
  // 5/10.
  kyara_count->SetText(fmt::format("{}/{}", int(rowIds.size()) + otherEntries, limit));

  const bool needsTick = std::ranges::any_of(rowIds, [](int rowId) { return MasterOf(rowId).rarity >= Rarity::sr; });
  check_img->object.SetActive(needsTick);
  check_img->changed.Add(okButton, [&okButton](bool isTicked) { SetUsable(okButton, isTicked); });
  // Without an SR or better the box is hidden and can't be ticked, so the button must be usable
  // from the start.
  SetUsable(okButton, !needsTick);
}

void PartingCheck::Describe(Description& d) {
  using T = PartingCheck;
  d.Members<&T::kyara_content, &T::kyara_count, &T::check_img>();
}

void AfterSendingFlags(Callback<> request, Callback<> failed) {
  // With nothing changed, the request runs within this call; otherwise it waits for the server's
  // answer.
  if (Store().my_card->changed_card_rowids.empty()) return request();
  ApiManager::Instance()->Post(TrainingPartyUpdateApi(), std::move(request), std::move(failed));
}

}  // namespace party
