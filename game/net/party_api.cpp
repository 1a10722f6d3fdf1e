/*
 * Sends changed parties together with pending favourites and locks, and brings the store in line
 * with the reply. The flags are collected from the store when GetDataToSend runs, and a copy stays
 * in the request. SetResponse compares this copy with the player's cards to decide which changes
 * are confirmed, and only then takes over the cards of the reply. Training cards and mission
 * characters share the two templates for this.
 */
#include "net/party_api.h"

#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "data/data_manager.h"
#include "data/mission/my_mini.h"
#include "data/mission/my_mini_parties.h"
#include "data/training/user_training_data.h"

namespace Manager {

// Sends the present state of each pending card, not the change itself. A lookup that yields a card
// with another row id means that the player doesn't own this one, so it is skipped.
template <class Owned>
static Json ChangedFlags(Owned& owned) {
  owned.WakareChangedCard(-1);  // -1 is an empty slot of a party, which isn't a card
  Json flags{Json::ItemList()};
  for (const int rowId : owned.changed_card_rowids)
    if (const auto card = owned.GetCardInfo(rowId); card->row_id == rowId)
      flags.Add(Json::Object({{"row_id", rowId}, {"favorite", card->favorite}, {"lock", card->lock_}}));
  return flags;
}

// Removes the sent favourites and locks from the pending ones. Those that the player has changed again meanwhile stay
// pending. Cards that the player no longer owns are removed, too.
template <class Owned>
static void ForgetChanges(Owned& owned, const Json& flags) {
  for (const Json& sent : flags.Items()) {
    const auto card = owned.GetCardInfo(sent.Int("row_id"));
    // If a favourite was sent as true and the player has cleared it since, the values differ and
    // the row goes out again with the next request.
    if (card->favorite == sent.Bool("favorite") && card->lock_ == sent.Bool("lock"))
      owned.WakareChangedCard(sent.Int("row_id"));
  }
  std::erase_if(owned.changed_card_rowids, [&](int rowId) { return owned.GetCardInfo(rowId)->row_id != rowId; });
}

TrainingPartyUpdateApi::TrainingPartyUpdateApi(std::vector<MyCardParties::Info> change_party,
                                               std::optional<int> user_scenario_id)
    : IAPI("game/trainingPartyUpdate"), parties(std::move(change_party)), scenarioCard(user_scenario_id) {}

// Writes the body at once from the store, and GetDataToSend returns it unchanged. If the card was
// 10 and is now 12, home_card_id 12 is sent; if it is still 10, the member is left out.
TrainingPartyUpdateApi::TrainingPartyUpdateApi(int before_home_card_id, HomeCardStatus before_home_card_status)
    : TrainingPartyUpdateApi() {
  isHomePartnerUpdate = true;
  const UserTrainingData& now = *Store().user_training_data;
  const bool showsIllust = now.is_parm_home_card_status && now.home_card_status == HomeCardStatus::SpecialIllust;
  Json body = Json::Object();
  if (now.home_card_id != before_home_card_id) body.Set("home_card_id", now.home_card_id);
  // A shown illustration is sent even if its id isn't marked as set.
  if (now.is_parm_special_illust_id || showsIllust) body.Set("special_illust_id", now.special_illust_id);
  if (now.home_card_status != before_home_card_status && now.is_parm_home_card_status)
    body.Set("home_card_status", now.home_card_status);
  senddata = body.Write();
}

std::string TrainingPartyUpdateApi::GetDataToSend() {
  if (isHomePartnerUpdate) return senddata;
  Json body = Json::Object(), changed = Json::ItemList();
  for (const auto& [name, number, cards] : parties)
    changed.Add(
        Json::Object({{"party_no", number}, {"name", name}, {"cards", std::vector(cards.begin(), cards.end())}}));
  if (!parties.empty()) body.Set("training_parties", changed);
  // The assignment keeps the sent flags for ForgetChanges. With nothing pending, flags stays the
  // empty list.
  if (!Store().my_card->changed_card_rowids.empty()) body.Set("card_flags", flags = ChangedFlags(*Store().my_card));
  if (scenarioCard) body.Set("user_scenario_card_id", *scenarioCard);
  const UserTrainingData& training = *Store().user_training_data;
  body.Set("home_card_id", training.home_card_id);
  body.Set("lend_card_id", training.lend_card_id);
  if (training.is_parm_special_illust_id) body.Set("special_illust_id", training.special_illust_id);
  if (training.is_parm_home_card_status) body.Set("home_card_status", training.home_card_status);
  return body.Write();
}

void TrainingPartyUpdateApi::SetResponse(const Json& api_data) {
  // This must come before UpdateCards, since it compares the sent flags with what the player has
  // set, not with the cards of the reply.
  ForgetChanges(*Store().my_card, flags);
  Store().my_card_parties = MyCardParties(api_data);
  Store().my_card->UpdateCards(api_data);
  UserTrainingData& training = *Store().user_training_data;
  training.scenario_card_row_id = api_data.Int("user_scenario_card_id");
  training.home_card_id = api_data.Int("home_card_id");
  training.lend_card_id = api_data.Int("lend_card_id");
  // The is_parm flags tell a missing value from a real 0, and decide whether the next request
  // sends the member.
  training.is_parm_special_illust_id = DataManager::NullCheck(api_data, "special_illust_id");
  training.special_illust_id = SpecialIllustId(api_data.Int("special_illust_id", 0));
  training.is_parm_home_card_status = DataManager::NullCheck(api_data, "home_card_status");
  training.home_card_status = HomeCardStatus(api_data.Int("home_card_status", 0));
}

DisaseterPartyUpdateApi::DisaseterPartyUpdateApi(const MyMiniParties& party, const std::vector<int>& change_party)
    : DisaseterPartyUpdateApi() {
  for (const auto& [number, name, rows] : party.GetAll()) {
    if (!std::ranges::count(change_party, number)) continue;
    // rows needs at least ten entries: the leader at 0, then three each for sky (1 to 3), land (4
    // to 6) and marine (7 to 9).
    const auto three = [&rows](int first) { return std::vector(rows.begin() + first, rows.begin() + first + 3); };
    parties.push_back(Json::Object({{"party_no", number},
                                    {"name", name},
                                    {"leader_char_id", rows[0]},
                                    {"sky", three(1)},
                                    {"land", three(4)},
                                    {"marine", three(7)}}));
  }
}

std::string DisaseterPartyUpdateApi::GetDataToSend() {
  flags = ChangedFlags(*Store().my_mini);
  Json body = Json::Object();
  if (!parties.empty()) body.Set("disaster_parties", parties);
  // Without parties, the flags are sent even if they are empty, so the body always has a member.
  if (parties.empty() || !flags.Items().empty()) body.Set("char_flags", flags);
  return body.Write();
}

void DisaseterPartyUpdateApi::SetResponse(const Json& api_data) {
  ForgetChanges(*Store().my_mini, flags);
  Store().my_mini_parties->UpdateInfo(api_data);
  Store().my_mini->UpdateCards(api_data);
}

}  // namespace Manager
