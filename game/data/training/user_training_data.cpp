/*
 * Keeps the player's training status: the current run, its partner, the end time of an automatic
 * training and whether that mode is unlocked. The constructor restores all this from the server's
 * data, while the two start methods fill it from the reply to a new run. Both ways must leave the
 * same kind of state, since other code reads these members without knowing which one set them.
 * DateTime::Min as the end time means that no automatic training is running.
 */
#include "data/training/user_training_data.h"

#include "data/cards/card_growth_tables.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/reply.h"
#include "data/stories/scenario_select_info.h"
#include "data/training/training_auto_info.h"
#include "util/json_extension.h"
#include "util/names.h"

namespace Manager {

using IkuseiData::IkuPartId;

// A missing key and an unreadable date both give DateTime::Min.
static DateTime DateIn(const Json& json, std::string_view key) {
  return json.Has(key) ? DateTime::Parse(json[key].ToText()).value_or(DateTime::Min) : DateTime::Min;
}

// A friend's card isn't among the player's own, so it is built from the reply. The level isn't
// read but looked up from the experience and the card's rarity, which is why card_id has to be set
// first.
static std::shared_ptr<MyCardInfo> FriendsCard(const Json& json) {
  const auto card = std::make_shared<MyCardInfo>();
  card->card_id = CardId(json.Int("card_id"));
  card->exp = json.Int("exp");
  const Rarity rarity = Store().character_card_table->GetInfo(card->card_id).rarity;
  card->level = Store().card_level_table->GetInfoByExp(card->exp, int(rarity)).level;
  card->limit_break_count = json.Int("limit_break_count");
  card->commu_bonus_rates = Reply::ToList(json["commu_bonus_rates"]);
  return card;
}

// The two is_parm flags record whether the key was there at all, because a missing value and a
// sent 0 look the same in the members beside them. The end time is set in this list, before
// ReadRun in the body depends on it.
UserTrainingData::UserTrainingData(const Json& training_data)
    : scenario_card_row_id(training_data.Int("user_scenario_card_id")),
      home_card_id(training_data.Int("home_card_id")),
      lend_card_id(training_data.Int("lend_card_id")),
      special_illust_id(SpecialIllustId(training_data.Int("special_illust_id", 0))),
      home_card_status(HomeCardStatus(training_data.Int("home_card_status", 0))),
      is_parm_special_illust_id(training_data.Has("special_illust_id")),
      is_parm_home_card_status(training_data.Has("home_card_status")),
      status(training_data.Int("status")),
      tutorial_goal_id(TrainingTutorialGoalId(training_data.Int("tutorial_goal_id", 0))),
      achieved_tutorial_goal_flag(training_data.Bool("achieved_tutorial_goal_flag", false)),
      isResultDue(training_data.Bool("is_result_due", false)),
      disasterPool(training_data),
      training_auto_end_time(DateIn(training_data, "auto_end_time")) {
  if (training_data.Has("training_auto_released_info")) {
    const Json& release = training_data["training_auto_released_info"];
    training_auto_release_info_status = release.Int("status");
    JsonExtension::TryGetInt(release, "high_score", training_auto_release_info_highScore);
  }
  // Without a run, its members keep their defaults and the reply needn't contain their keys.
  if (IsIkusei()) ReadRun(training_data);
}

void UserTrainingData::ReadRun(const Json& training_data) {
  resin_id = ResinId(training_data.Int("resin_id"));
  party_id = training_data.Int("party_no");
  // This is also true if the reply has neither card. Whether there is a partner shows in
  // support_card, not here.
  support_isFriend = !training_data.Has("support_card_self");
  if (!support_isFriend)
    support_card = Store().my_card->GetCardInfo(training_data.Int("support_card_self"));
  else if (training_data.Has("support_card_friend"))
    support_card = FriendsCard(training_data["support_card_friend"]);

  part_id.clear();
  part_num = 0;
  // An automatic training has no current part to restore, so its reply isn't asked for the keys
  // below. The spot, party and partner are read before this return because the home screen shows
  // them while it runs.
  if (training_auto_end_time != DateTime::Min) return;

  scenario_card_params = Reply::ToList(training_data["param"]);
  part_id = Reply::ToList<IkuPartId>(training_data["part_id_candidates"]);
  for (const Json& name : training_data["part_names"].Items()) part_names.push_back(name.String());
  // Names and candidates belong together by index. Two candidates with three names keep the first
  // two names; two candidates with one name are refused, since resize would otherwise add an empty
  // one.
  if (part_names.size() < part_id.size()) throw JsonError("\"part_names\" lacks a name");
  part_names.resize(part_id.size());
  commu_level = Reply::ToList(training_data["commu_level"]);
  part_num = training_data.Int("part_no");
  if (training_data.Has("items")) use_items = Reply::ToList<ItemID>(training_data["items"]);
  event_item_id = ItemID(training_data.Int("event_item_id", 0));
}

void UserTrainingData::SetSupportCard(const Json& reply, int own_card_row_id) {
  // Cleared first, so that a run without a partner doesn't keep the card of the run before.
  support_card = nullptr;
  support_isFriend = reply.Has("friend_card");
  if (support_isFriend) {
    support_card = FriendsCard(reply["friend_card"]);
    // FriendsCard leaves max_level and get_time unset, so they are added here.
    support_card->max_level = Store().character_card_table->GetInfo(support_card->card_id).max_level;
    support_card->get_time = DateTime::Now();
  } else if (own_card_row_id != Util::party_null_card) {
    support_card = Store().my_card->GetCardInfo(own_card_row_id);
  }
}

// The part is already decided at the start, so part_id and part_names get one entry each and still
// match by index. The spot in resin_id isn't touched here.
void UserTrainingData::SetIkuseiStartData(const Json& reply, int party_number, int own_card_row_id) {
  party_id = party_number;
  status = STATUS_TRAINING;
  part_id = {IkuPartId(reply.Int("part_id"))};
  part_num = reply.Int("part_no");
  part_names = {reply.String("part_name")};
  scenario_card_params = Reply::ToList(reply["param"]);
  commu_level = Reply::ToList(reply["commu_level"]);
  SetSupportCard(reply, own_card_row_id);
  disasterPool = DisasterPool(reply);
}

// Takes the spot and party from the order, and the partner and end time from the reply. The lists
// that describe a played run are emptied, so that nothing of an earlier one remains.
void UserTrainingData::SetTrainingAutoStartInfo(const Json& reply, const TrainingAutoStartInfo& start_info) {
  status = STATUS_TRAINING_AUTO;
  party_id = start_info.partyNo;
  resin_id = start_info.resinId;
  part_id = {IkuPartId{1}};
  part_num = 1;
  use_items.clear();
  scenario_card_params.clear();
  part_names.clear();
  commu_level.clear();
  // Without an own card this passes the id for an empty slot. A friend's card in the reply takes
  // precedence over either.
  SetSupportCard(reply, start_info.friendSlotId.value_or(Util::party_null_card));
  training_auto_end_time = DateIn(reply, "training_auto_end_time");
}

// Resets what marks a run as active. The party, partner and part stay as they were until the next
// start overwrites them, so check the status before using them.
void UserTrainingData::ResetTrainingInfo() {
  status = STATUS_NONE;
  resin_id = ResinId::none;
  isResultDue = false;
  training_auto_end_time = DateTime::Min;
}

bool UserTrainingData::HasReadEpi(IkuseiData::IkuEpiId episode) const {
  return Store().scenario_select_info->CheckResinEpiRead(int(episode));
}

void UserTrainingData::SetBanKyara(std::vector<CharaId> characters, std::vector<CardId> cards) {
  ban_chara_id = std::move(characters);
  ban_card_id = std::move(cards);
}

// One match in either list is enough: a listed character rules out all of its cards, a listed card
// only itself.
bool UserTrainingData::CheckBanKyara(CharaId character, CardId card) const {
  return std::ranges::count(ban_chara_id, character) > 0 || std::ranges::count(ban_card_id, card) > 0;
}

// The mode counts as unlocked even while its popup is still waiting to be shown.
bool UserTrainingData::IsUnlockTrainingAuto() const {
  return training_auto_release_info_status != TRAINING_AUTO_RELEASE_INFO_STATUS_LOCKED;
}

bool UserTrainingData::IsNeedShowTrainingAutoUnlockPopup() const {
  return training_auto_release_info_status == TRAINING_AUTO_RELEASE_INFO_STATUS_UNLOCKED_NOT_SHOWN;
}

// Sets the waiting state whatever the status was, so the popup is due again even if it has been
// shown.
void UserTrainingData::KeepTrainingAutoUnlockPopup() {
  training_auto_release_info_status = TRAINING_AUTO_RELEASE_INFO_STATUS_UNLOCKED_NOT_SHOWN;
}

void UserTrainingData::SetShowedTrainingAutoUnlockPopup() {
  // Only the waiting state moves on; a locked mode stays locked if this is called early.
  if (IsNeedShowTrainingAutoUnlockPopup())
    training_auto_release_info_status = TRAINING_AUTO_RELEASE_INFO_STATUS_UNLOCKED_SHOWN;
}

}  // namespace Manager
