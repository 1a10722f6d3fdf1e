/*
 * Holds the calls of the magical house: its rooms, item synthesis, phonograph, sage's book and
 * special voices. The constructors write the request, and SetResponse passes the reply to the
 * records in the store. Calls that fetch a whole state replace a record, while calls for a single
 * action update it in place and so build on what was fetched before. The three synthesis calls
 * share StoreSynthesis.
 */
#include "net/magical_house_api.h"

#include "core/json.h"
#include "data/campaigns/voice_campaign_info.h"
#include "data/characters/love_tables.h"
#include "data/data_manager.h"
#include "data/home/present_info.h"
#include "data/home/special_voice_info.h"
#include "data/house/mahousha_info.h"
#include "data/house/room_records.h"
#include "data/house/synthesis_info.h"
#include "data/items/my_item.h"
#include "data/master/rows.h"
#include "data/sage/sage_book.h"
#include "data/sage/sage_report.h"
#include "data/voices/phonograph.h"
#include "net/received_rewards.h"

namespace Manager {
namespace {

// A reply without the member sets the count to 0 instead of keeping the old one.
void StorePeriodCount(const Json& reply) {
  Store().room_chara_info->understanding_count_per_period = reply.Int("understanding_count_per_period", 0);
}

Json StartBody(int slot_id, const std::vector<ItemID>& use_items, ItemID time_short_item) {
  Json body;
  // Entries of 0 are left out: 5, 0, 7 is sent as 5, 7. If all are 0, the member is still sent,
  // with an empty list, whereas an empty use_items sends no member.
  if (!use_items.empty()) body.Set("synthesis_items", RowsWhere(use_items, [](ItemID id) { return id != ItemID(0); }));
  if (time_short_item != ItemID::none) body.Set("time_short_item", time_short_item);
  return body.Set("synthesis_slot_id", slot_id);
}

// Stores the result of an item synthesis. The result window itself tells about items that went to the present box.
void StoreSynthesis(const Json& reply) {
  // The result is replaced, so it describes only the latest call. The stock, the slots and the
  // present box are updated, because they hold more than this reply tells.
  Store().synthesis_result_item_info = SynthesisResultItemInfo(reply);
  Store().my_item->UpdateItemInfo(reply);
  Store().synthesis_info->UpdateInfo(reply);
  Store().present_info->UpdateFromReply(reply);
  VoiceCampaign::VoiceCampaignInfo::CheckTaskUpdate(reply);
}

// Sends only the changes, not the whole list of favourites. Both members are there even if one
// list is empty.
Json FavoritesBody(const std::vector<int>& added, const std::vector<int>& deleted) {
  return Json::Object({{"voices_to_add", added}, {"voices_to_delete", deleted}});
}

}  // namespace

// A status of 0 means that there is none to report, and the body is then an empty object.
MahoShaInfoAPI::MahoShaInfoAPI(int tutorial_status)
    : IAPI("game/mahoShaInfo",
           tutorial_status ? Json::Object({{"current_tutorial_status", tutorial_status}}) : Json::Object()) {}

void MahoShaInfoAPI::SetResponse(const Json& api_data) { Store().mahousha_info = MahoushaInfo(api_data); }

TapItemMarkAPI::TapItemMarkAPI(int mark_no) : IAPI("game/tapItemMark", Json::Object({{"mark_no", mark_no}})) {}

void TapItemMarkAPI::SetResponse(const Json& api_data) {
  // One tap can change the marks, the reset count and the stock, so the same reply goes to each
  // record. What didn't fit in the stock is handled last, with a notice.
  Store().mahousha_info->UpdateItemMarks(api_data);
  Store().mahousha_info->UpdateUnderstandingResetCount(api_data);
  Store().my_item->UpdateItemInfo(api_data);
  ReceivedRewards::StoreOverflowWithNotice(api_data);
}

// ---- the rooms

void WizardRoomInfoAPI::SetResponse(const Json& api_data) {
  // Creates the room record that UpUnderstandingAPI, ResetUnderstandingAPI and ChangeCostumeAPI
  // later change in place.
  Store().room_chara_info = RoomCharaInfo(api_data);
  Store().mahousha_info->UpdateUnderstandingResetCount(api_data);
  // The home reply's RoomRewards step fills the same record, so the later of the two replies
  // counts.
  Store().room_new_reward_info = RoomNewRewardInfo(api_data);
  Store().phonographVoiceInfo = PhonographVoiceInfo(api_data, "voices");
}

UpUnderstandingAPI::UpUnderstandingAPI(CharaId chara_id)
    : IAPI("game/upUnderstanding", Json::Object({{"char_id", chara_id}})) {}

void UpUnderstandingAPI::SetResponse(const Json& api_data) {
  Store().room_chara_info->UpdateRoomCharaInfo(api_data);
  Store().my_item->UpdateItemInfo(api_data);
  Store().mahousha_info->UpdateTutorialStatus(api_data);
  ReceivedRewards::StoreOverflowWithNotice(api_data);
  // Sets the count in room_chara_info directly, after UpdateRoomCharaInfo has worked on the same
  // record.
  StorePeriodCount(api_data);
}

ResetUnderstandingAPI::ResetUnderstandingAPI(CharaId chara_id, int reset_item_count)
    : IAPI("game/resetUnderstanding", Json::Object({{"char_id", chara_id}, {"reset_item_count", reset_item_count}})) {}

void ResetUnderstandingAPI::SetResponse(const Json& api_data) {
  Store().mahousha_info->UpdateUnderstandingResetCount(api_data);
  StorePeriodCount(api_data);
}

// With dont_show_popup, popups that the reply announces wait until a screen shows them, unlike
// with UpUnderstandingAPI.
UpUnderstandingWithItemAPI::UpUnderstandingWithItemAPI(CharaId chara_id, ItemID item_id)
    : IAPI("game/upUnderstandingWithItem", Json::Object({{"char_id", chara_id}, {"item_id", item_id}}),
           dont_show_popup) {}

void UpUnderstandingWithItemAPI::SetResponse(const Json& api_data) {
  Store().room_chara_info->UpdateRoomCharaInfoByDroplet(api_data);
  Store().my_item->UpdateItemInfo(api_data);
}

// A card takes precedence: with a card_id, costume_id is ignored and not sent. Callers that want a
// costume by its own id must pass CardId::none.
ChangeCostumeAPI::ChangeCostumeAPI(CharaId chara_id, CardId card_id, int costume_id)
    : IAPI("game/changeCostume", card_id != CardId::none
                                     ? Json::Object({{"char_id", chara_id}, {"card_id", card_id}})
                                     : Json::Object({{"char_id", chara_id}, {"costume_id", costume_id}})) {}

void ChangeCostumeAPI::SetResponse(const Json& api_data) { Store().room_chara_info->UpdateCharaInfo(api_data); }

// ---- item synthesis

ItemSynthesisStartAPI::ItemSynthesisStartAPI(int slot_id, const std::vector<ItemID>& use_items, ItemID time_short_item)
    : IAPI("game/itemSynthesisStart", StartBody(slot_id, use_items, time_short_item), dont_retry) {}

// The start is sent with dont_retry: if the connection fails, the player is led home instead of
// trying the same start again.
void ItemSynthesisStartAPI::SetResponse(const Json& api_data) { StoreSynthesis(api_data); }

ItemSyntyhesisEndAPI::ItemSyntyhesisEndAPI(int slot_id)
    : IAPI("game/itemSynthesisEnd", Json::Object({{"synthesis_slot_id", slot_id}})) {}

void ItemSyntyhesisEndAPI::SetResponse(const Json& api_data) { StoreSynthesis(api_data); }

ItemSynthesisTimeShortAPI::ItemSynthesisTimeShortAPI(ItemID time_short_item, int slot_id)
    : IAPI("game/itemSynthesisTimeShort",
           Json::Object({{"time_short_item", time_short_item}, {"synthesis_slot_id", slot_id}})) {}

void ItemSynthesisTimeShortAPI::SetResponse(const Json& api_data) { StoreSynthesis(api_data); }

// ---- the phonograph, the sage's book and report, and special voices

phonographUnlockVoice::phonographUnlockVoice(int voice_id)
    : IAPI("game/phonographUnlockVoice", Json::Object({{"voice_id", voice_id}})) {}

void phonographUnlockVoice::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  // Changes the phonograph record that WizardRoomInfoAPI builds from "voices".
  Store().phonographVoiceInfo->UpdatePhonographVoiceInfo(api_data);
}

phonographFavorites::phonographFavorites(const std::vector<int>& voices_to_add,
                                         const std::vector<int>& voices_to_delete)
    : IAPI("game/phonographFavorites", FavoritesBody(voices_to_add, voices_to_delete)) {}

void phonographFavorites::SetResponse(const Json& api_data) { Store().phonographVoiceInfo->UpdateFavorite(api_data); }

void SageBookInfoAPI::SetResponse(const Json& api_data) { Store().book_info = BookInfo(api_data); }

OpenSageBookTextApi::OpenSageBookTextApi(BookTextId text_id)
    : IAPI("game/openSageBookText", Json::Object({{"text_id", text_id}})) {}

// Updates the book that SageBookInfoAPI stored, so that call has to come first.
void OpenSageBookTextApi::SetResponse(const Json& api_data) { Store().book_info->UpdateBookInfo(api_data); }

void SageReportInfoAPI::SetResponse(const Json& api_data) {
  // Takes nothing from the reply, unlike the report below, which is built from it.
  Store().loveLevelTable.Edit().RefreshStartedList();
  Store().sageReportInfo = SageReportInfo(api_data);
}

SpecialVoiceFavoritesAPI::SpecialVoiceFavoritesAPI(const std::vector<int>& voices_to_add,
                                                   const std::vector<int>& voices_to_delete)
    : IAPI("game/specialVoiceFavorites", FavoritesBody(voices_to_add, voices_to_delete)) {}

void SpecialVoiceFavoritesAPI::SetResponse(const Json& api_data) {
  // The record itself comes from the home reply's SpecialVoices step, and this only updates it.
  Store().special_voice_info->UpdateSpecialVoiceInfo(api_data);
}

// ---- for developers

void CheatResetItemMark::SetResponse(const Json& api_data) { Store().mahousha_info->UpdateItemMarks(api_data); }

ChangeUnderstandingCountAPI::ChangeUnderstandingCountAPI(CharaId char_id, int count)
    : IAPI("debug/changeUnderstandingCount", Json::Object({{"char_id", char_id}, {"count", count}})) {}

}  // namespace Manager
