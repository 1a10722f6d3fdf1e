#include "net/party_api.h"

#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "data/data_manager.h"
#include "data/mission/my_mini.h"
#include "data/mission/my_mini_parties.h"
#include "data/training/user_training_data.h"

namespace Manager {

static DataManager& Store() { return *DataManager::Instance(); }

template <class Owned>
static Json ChangedFlags(Owned& owned) {
  owned.WakareChangedCard(-1);  // an empty place, marked when it was first filled
  Json flags{Json::ItemList()};
  for (const int rowId : owned.changed_card_rowids)
    if (const auto card = owned.GetCardInfo(rowId); card->row_id == rowId)
      flags.Add(Json::Object({{"row_id", rowId}, {"favorite", card->favorite}, {"lock", card->lock_}}));
  return flags;
}

// The server has them now. What the player has changed once more since then waits for the next time.
// Cards that are no longer owned are forgotten, too.
template <class Owned>
static void ForgetChanges(Owned& owned, const Json& flags) {
  for (const Json& sent : flags.Items()) {
    const auto card = owned.GetCardInfo(sent.Int("row_id"));
    if (card->favorite == sent.Bool("favorite") && card->lock_ == sent.Bool("lock"))
      owned.WakareChangedCard(sent.Int("row_id"));
  }
  std::erase_if(owned.changed_card_rowids, [&](int rowId) { return owned.GetCardInfo(rowId)->row_id != rowId; });
}

std::string TrainingPartyUpdateApi::GetDataToSend() {
  flags = ChangedFlags(*Store().my_card);
  const UserTrainingData& training = *Store().user_training_data;
  return Json::Object(
             {{"card_flags", flags}, {"home_card_id", training.home_card_id}, {"lend_card_id", training.lend_card_id}})
      .Write();
}

void TrainingPartyUpdateApi::SetResponse(const Json& api_data) {
  ForgetChanges(*Store().my_card, flags);
  Store().my_card_parties = MyCardParties(api_data);
  Store().my_card->UpdateCards(api_data);
  Store().user_training_data->home_card_id = api_data.Int("home_card_id");
  Store().user_training_data->lend_card_id = api_data.Int("lend_card_id");
}

std::string DisaseterPartyUpdateApi::GetDataToSend() {
  flags = ChangedFlags(*Store().my_mini);
  return Json::Object({{"char_flags", flags}}).Write();
}

void DisaseterPartyUpdateApi::SetResponse(const Json& api_data) {
  ForgetChanges(*Store().my_mini, flags);
  Store().my_mini_parties->UpdateInfo(api_data);
  Store().my_mini->UpdateCards(api_data);
}

}  // namespace Manager
