/*
 * Takes a training from its start to its result, by hand or automatically, through requests whose
 * replies go to the store. TrainingStartApi records the player's choices in user_training_data as
 * it builds its body. GetNextResultInfo and GetFinalResult keep a callback and post the report of
 * a part, which Report puts together from the PartResultInfo with small helpers; the reply goes to
 * iku_part_result_info. Automatic training is started, read and confirmed by requests of its own,
 * and part of its state is held in GameData.
 */
#include "net/training_api.h"

#include "data/cards/my_card_parties.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/home/present_info.h"
#include "data/items/my_item.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/my_mini.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/training/ikusei_util.h"
#include "data/training/resin_tables.h"
#include "data/training/user_training_data.h"
#include "net/api_manager.h"
#include "util/debug.h"
#include "util/names.h"

namespace Manager {

using IkuseiData::PartResultInfo;
using IkuseiData::SpecialCommandId;

// Knows three forms: the tutorial's party sends its type alone, a friend's card goes by friend id,
// and any other type is sent as the player's own card by row id. With an empty friendId or with
// party_null_card the type becomes None, but the id member is sent all the same.
static void SetPartnerSlot(Json& body, IkuseiCardSlotType type, int ownRowId, std::string_view friendId) {
  using enum IkuseiCardSlotType;
  if (type == tutorialSpotParty)
    body.Set("friend_slot_type", type);
  else if (type == FriendCard)
    body.Set("friend_slot_type", friendId.empty() ? None : type).Set("friend_slot_friend_id", friendId);
  else
    body.Set("friend_slot_type", ownRowId == Util::party_null_card ? None : IkuseiCardSlotType::MyCard)
        .Set("friend_slot_id", ownRowId);
}

TrainingStartApi::TrainingStartApi(ResinId resinId, party::IkuseiPartyNo partyNo, IkuseiCardSlotType friendSlotType,
                                   int self_card_id, std::string_view friend_slot_friend_id,
                                   const std::vector<ItemID>& items_id, ItemID event_item_id,
                                   TrainingTutorialGoalId tutorial_goal_id)
    : IAPI("game/trainingStart"),
      party_no(Store().my_card_parties->GetInfo(partyNo).party_num),
      self_card_id(self_card_id) {
  // The choices are stored on construction, before there is a reply, so a request that is built
  // but not posted changes them too.
  UserTrainingData& training = *Store().user_training_data;
  training.party_id = party_no;
  training.resin_id = resinId;
  training.use_items = items_id;
  training.event_item_id = event_item_id;
  training.tutorial_goal_id = tutorial_goal_id;

  std::vector<ItemID> items = items_id;
  // Ids below 1 aren't sent: {12, 0, 7} goes as [12, 7]. The store has the unfiltered list, so the
  // positions in it are preserved.
  std::erase_if(items, [](ItemID item) { return int(item) < 1; });
  Json body = Json::Object({{"resin_id", resinId}, {"party_no", party_no}});
  SetPartnerSlot(body, friendSlotType, self_card_id, friend_slot_friend_id);
  body.Set("items", items);
  if (int(event_item_id) > 0) body.Set("event_item_id", event_item_id);
  if (int(tutorial_goal_id) > 0) body.Set("tutorial_goal_id", tutorial_goal_id);
  // The body depends on several conditions, so it is written here instead of being passed to
  // IAPI's constructor.
  senddata = body.Write();
}

void TrainingStartApi::SetResponse(const Json& api_data) {
  // The run's data is read from the whole reply, but the parameters and items are under "user".
  Store().user_training_data->SetIkuseiStartData(api_data, party_no, self_card_id);
  Store().main_info->UpdateParamData(api_data["user"]["params"]);
  Store().my_item->UpdateItemInfo(api_data["user"]);
}

void TrainingStopApi::SetResponse(const Json&) {
  Store().user_training_data->ResetTrainingInfo();
  Store().homeScreenDisplayInfo->SetIsShowPopupLimitedFinish(false);  // otherwise it would end the next run
}

// ---- the report of a part

// Returns the character's parameters for the body. One above the limit is logged, but still sent.
static Json Parameters(const PartResultInfo& info) {
  // commu[0] belongs to ParamType 1, hence i + 1. A value equal to the limit passes.
  for (size_t i = 0; i < info.commu.size(); ++i) {
    if (info.commu[i] <= Ikusei::IkuseiUtil::MaxParamValue()) continue;
    Debug::LogFormat("{} : {}", NameOf(Ikusei::ParamType(i + 1)), info.commu[i]);
    Debug::LogError("OverIkuseiMaxParamValue");
  }
  return info.commu;
}

static Json Selections(const PartResultInfo& info) {
  // Starts as an object, so a part without selections still gives one. Episode 31 with selection 2
  // of value 1 gives {"31": [{"selection_id": 2, "value": 1}]}.
  Json episodes = Json::Object();
  for (const auto& [episode, choices] : info.selection_info) {
    Json::ItemList list;
    for (const auto& [id, value] : choices) list.push_back(Json::Object({{"selection_id", id}, {"value", value}}));
    episodes.Set(std::to_string(int(episode)), std::move(list));
  }
  return episodes;
}

static Json Actions(const PartResultInfo& info) {
  Json actions = Json::Object();
  for (const auto& [action, count] : info.action) actions.Set(std::to_string(int(action)), count);
  return actions;
}

static Json History(const PartResultInfo& info) {
  Json::ItemList records;
  // Binds by position, so these names must keep the order of the record's fields.
  for (const auto& [commu, skill, tokusei, story, special] : info.data_record)
    records.push_back(Json::Object(
        {{"commu", commu}, {"skill", skill}, {"tokusei", tokusei}, {"story", story}, {"special", special}}));
  return records;
}

static Json ShipItems(const IkuseiData::SpecialCommandInfo& info) {
  Json::ItemList items;
  // Makes one object for each item, not one for all as in Actions: {8: 2, 9: 1} gives [{"8": 2},
  // {"9": 1}].
  for (const auto& [id, count] : info.death_lake_items) items.push_back(Json::Object({{std::to_string(id), count}}));
  return items;
}

// Picks the counters that the report sends for the mode. A mode without a case here sends an empty
// special_command, so a new mode with counters needs its own case.
static Json::MemberMap ModeCounters(SpecialCommandId mode, const IkuseiData::SpecialCommandInfo& info) {
  using enum SpecialCommandId;
  switch (mode) {
    case Talk:
      return {{"partner_love_max_count", info.partner_love_max_count}};
    case Prophecy:
      return {{"tokusei_cheat_char_id", info.tokusei_cheat_char_id}};
    case Sagasu:
      return {{"gather_bonus_count", info.gather_bonus_count}};
    case Hunt:
      return {{"flea_market_items", info.flea_market_items}};
    case Report:
      return {{"report_bonus_count", info.report_bonus_count},
              {"report_chance_bonus_count", info.report_chance_bonus_count}};
    case Potion:
      return {{"magic_potion_great_success_count", info.magic_potion_great_success_count},
              {"magic_potion_item_count", info.magic_potion_item_count}};
    case Chousa:
      return {{"survey_success_count", info.survey_success_count}, {"observe_count", info.observe_count}};
    case Ship:
      return {{"ship_items", ShipItems(info)}};
    case Osasoi:
      return {{"invite_card_exp_bonus_rates", info.invite_card_exp_bonus_rates}};
    case NewProphecy:
      return {{"strong_wish_level", info.strong_wish_level}};
    default:
      return {};
  }
}

static Json Report(const PartResultInfo& info, bool kakusei_flag) {
  // The mode isn't taken from info: it is looked up in the table by the resin's id.
  const SpecialCommandId mode = Store().resin_table->GetInfo(info.resinId).special_command_id;
  Json body = Json::Object({
      {"resin_id", info.resinId},
      {"part_id", info.partId},
      {"param", Parameters(info)},
      {"commu_level", info.commu_level},
      {"stamina", info.stamina},
      {"condition", info.condition},
      {"partner_love", info.partner_love},
      {"partner_conditions", info.support_conditions},
      {"tokusei", info.tokusei},
      {"normal_score", info.normal_score},
      {"tokusei_score", info.tokusei_score},
      {"drop_n", info.dropN},
      {"drop_r", info.dropR},
      {"turn", info.turn_count},
      {"read_episodes", info.read_epi},
      {"episode_selections", Selections(info)},
      {"actions", Actions(info)},
      {"data_record", History(info)},
      {"kakusei_flag", kakusei_flag},
      {"special_command", Json::Object(ModeCounters(mode, info.specialCommandInfo))},
  });
  // This mode has no case in ModeCounters: its special_command stays empty, and its two values go
  // into the body itself.
  if (mode == SpecialCommandId::MagicalHouseGarden)
    body.Set("achieved_tutorial_goal_flag", info.specialCommandInfo.achieved_tutorial_goal_flag)
        .Set("achieved_tutorial_goal_rate", info.specialCommandInfo.achieved_tutorial_goal_rate);
  // Sent whenever it is set, even to 0. The flag below is sent as true or not at all.
  if (info.debug_kakusei_character_id) body.Set("debug_kakusei_character_id", *info.debug_kakusei_character_id);
  if (info.debug_ignore_default_tokusei_flag) body.Set("debug_ignore_default_tokusei_flag", true);
  return body;
}

TrainingPartEndApi::TrainingPartEndApi(const PartResultInfo& info, bool kakusei_flag)
    : IAPI("game/trainingPartEnd", Report(info, kakusei_flag), dont_show_popup) {}

void TrainingPartEndApi::SetResponse(const Json& api_data) { Store().iku_part_result_info->SetEndPartData(api_data); }

TutorialTrainingEnd::TutorialTrainingEnd(const PartResultInfo& info)
    : IAPI("game/tutorialTrainingEnd",
           Json::Object({{"param", Parameters(info)}, {"tokusei", info.tokusei}, {"read_episodes", info.read_epi}})) {}

void TutorialTrainingEnd::SetResponse(const Json& api_data) { Store().iku_part_result_info->SetEndPartData(api_data); }

void PartResultInfo::GetNextResultInfo(Callback<const ResultInfo&> callback) {
  // Set before posting, so it is in place whenever the reply comes; the request doesn't carry it.
  // A second call before the reply replaces the first callback.
  part_end_callback = std::move(callback);
  ApiManager::Instance()->Post(TrainingPartEndApi(*this, false));
}

void PartResultInfo::GetFinalResult(Callback<const FinalInfo&> callback) {
  final_callback = std::move(callback);
  // Only the request differs: both replies end in SetEndPartData. Outside the tutorial, the true
  // flag is what tells this report from the one of GetNextResultInfo.
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_ikusei)
    ApiManager::Instance()->Post(TutorialTrainingEnd(*this));
  else
    ApiManager::Instance()->Post(TrainingPartEndApi(*this, true));
}

// ---- the tutorial's items, and automatic training

void TutorialIkuseiStart::SetResponse(const Json& api_data) {
  if (api_data.Has("items")) Store().my_item->UpdateItemInfo(api_data);
  Store().present_info->UpdateFromReply(api_data);
}

TrainingAutoStartAPI::TrainingAutoStartAPI(const TrainingAutoStartInfo& info)
    : IAPI("game/trainingAutoStart", info.CreateRequest()), startInfo(info) {}

void TrainingAutoStartAPI::SetResponse(const Json& api_data) {
  Store().main_info->UpdateParamData(api_data["user"]["params"]);
  Store().user_training_data->SetTrainingAutoStartInfo(api_data, startInfo);
  // Takes no arguments, so it comes after the store has received the new run.
  GameData::trainingAutoHomeInfo->UpdateData();
}

void TrainingAutoResultAPI::SetResponse(const Json& api_data) {
  // Makes a new object for each reply: a holder of the earlier result keeps that one unchanged.
  GameData::trainingAutoResultInfo = std::make_shared<TrainingAutoResultInfo>();
  GameData::trainingAutoResultInfo->SetInfo(api_data);
}

static Json RowIds(const std::vector<std::shared_ptr<MyMiniInfo>>& characters) {
  Json::ItemList ids;
  for (const auto& character : characters) ids.push_back(character->row_id);
  return ids;
}

TrainingAutoConfirmAPI::TrainingAutoConfirmAPI(const std::vector<std::shared_ptr<MyMiniInfo>>& info)
    : IAPI("game/trainingAutoResultConfirm", Json::Object({{"trade_char_row_ids", RowIds(info)}})) {}

void TrainingAutoConfirmAPI::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  isMaxPresent = api_data.Has("item_max_presents") && !api_data["item_max_presents"].Items().empty();
  if (isMaxPresent) Store().present_info->UpdateFromReply(api_data);
  hasDisaster = !Store().mission_select_info->AddEventYakusai(api_data, "disaster").empty();
  // Both flags are set by now, so they are valid even for a reply without characters.
  if (!api_data.Has("mission_characters")) return;
  for (const Json& character : api_data["mission_characters"].Items())
    IkuseiData::NoteUnseenMedals(*Store().my_mini->AddMiniSingle(character));
}

}  // namespace Manager
