/*
 * Builds the requests about the account and takes their replies into the store and the device's
 * saved settings. The constructors prepare what is sent, and each SetResponse applies what came
 * back. The title's reply has to be in the store before a consent or a sign-up is built, because
 * both read the pending terms from it. Sign-up and transfer save the ids at different times: a
 * sign-up saves the device's id before it is sent, a transfer only once the reply is there.
 */
#include "net/account_api.h"

#include "core/contains.h"
#include "core/json.h"
#include "data/account/title_info.h"
#include "data/cards/user_character_card_album.h"
#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "data/gacha/select_gacha_info.h"
#include "data/house/mahousha_info.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/social/welcome_info.h"
#include "net/seen_replies.h"
#include "resources/resource_manager.h"
#include "util/json_extension.h"
#include "util/platform/device.h"
#include "util/platform/screen.h"
#include "util/servers/environment.h"
#include "util/storage/credentials.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"
#include "util/storage/user_data.h"

namespace Manager {

using GachaData::SelectGachaInfo;

// Adds what the server records about the device at a sign-up, a log-in or a move to another device.
static Json WithDevice(Json body, bool warnsOfWeakDevice = false) {
  return body.Set("os", Util::GetOSNumber())
      .Set("os_version", Device().System())
      .Set("opengl_version", Util::GetOpenGLVersion(warnsOfWeakDevice))
      .Set("device", Device().Model());
}

// ---- title, sign-up, log-in

void TitleAPI::SetResponse(const Json& api_data) { Store().title_info = TitleInfo(api_data); }

// Gives a JSON null if no terms are waiting, so the field is sent in either case. The terms are
// read when the request is built, not when it is sent.
static Json PendingTerm() {
  const auto& term = Store().title_info->service_term;
  return term ? Json(term->id) : Json(nullptr);
}

AcceptServiceTermAPI::AcceptServiceTermAPI()
    : IAPI("game/acceptServiceTerm", Json::Object({{"service_term_id", PendingTerm()}}), dont_show_popup) {}

void AcceptServiceTermAPI::SetResponse(const Json&) { Store().title_info->ResetServiceTerm(); }

SignUpApi::SignUpApi(int birth_month, int birth_day, int gender_id, std::string_view first_name,
                     std::string_view last_name, std::string_view player_name, std::string did)
    : IAPI("game/signup", is_of_device) {
  // The id is saved before there is any reply. If the game ends after the server has made the
  // account, the device still holds the id that the account was made with.
  Util::SetDid(std::move(did));
  Util::Save();
  senddata = WithDevice(Json::Object({{"birth_month", birth_month},
                                      {"birth_day", birth_day},
                                      {"gender_id", gender_id},
                                      {"first_name", first_name},
                                      {"last_name", last_name},
                                      {"player_name", player_name}}),
                        true)
                 .Set("service_term_id", PendingTerm())
                 .Write();
}

void SignUpApi::SetResponse(const Json& api_data) {
  // The account's uid is first known here. It is saved together with the mark that the sign-up has
  // succeeded.
  Util::SetUid(api_data.String("uid"));
  Util::SaveString(Util::PPKeys::USER_CREATE, "success");
  TutorialUtil::EndOldKobetsuTutorial();
  Util::Save();
}

// Asks the device for the id when the body is needed rather than in the constructor, so an id that
// becomes known in between is still sent.
std::string LogInApi::GetDataToSend() { return Json::Object({{"apps_flyer_id", Device().AttributionId()}}).Write(); }

void LogInApi::SetResponse(const Json& api_data) {
  SeenReplies::BeginAnew();
  DataManager& store = Store();
  store.caulis_epilogue_ids.clear();  // the next home reply announces these again
  store.welcome_reward_info = WelcomeRewardInfo();
  store.main_info->CheckOldPlayer(DataManager::GetDateTimeFromJsonData(api_data, "last_login_time", DateTime::Min));
  // A reply without this field leaves the code as it was.
  store.main_info->user_type_code = api_data.Int("user_type_code", store.main_info->user_type_code);
  store.anniv_logbo_info = AnniversaryLoginBonusInfo::CreateInfo(api_data);
  store.mahousha_info = MahoushaInfo();  // so that the house's guide goes on where it was left, as after a restart

  // Copied because the next assignment replaces the whole object, and with it the card that the
  // player has chosen. The choice is put back only if the new list still has that card: 7 survives
  // a list of 5, 7 and 9, but not one of 5 and 9.
  const SelectGachaInfo before = *store.select_gacha_info;
  store.select_gacha_info = SelectGachaInfo(api_data, SelectGachaInfo::Scene::Title);
  if (Contains(store.select_gacha_info->cardIdList, before.selectCardId))
    store.select_gacha_info->selectCardId = before.selectCardId;
  // Without such a gacha the album is left alone.
  if (store.select_gacha_info->isSelectGacha) store.user_card_album = UserCharacterCardAlbum(api_data);
}

// ---- another device

TransferSetApi::TransferSetApi(std::string_view pw) : IAPI("game/transferSet", Json::Object({{"pw", pw}})) {}

TransferExecApi::TransferExecApi(std::string_view transfer_id, std::string_view pw, std::string did)
    : IAPI("game/transferExec", WithDevice(Json::Object({{"transfer_id", transfer_id}, {"pw", pw}})), is_of_device),
      did(std::move(did)) {}

void TransferExecApi::SetResponse(const Json& api_data) {
  // Saves both ids together and first: if the game ends here, they still match.
  Util::SetUid(api_data.String("uid"));
  Util::SetDid(did);
  Util::SaveString(Util::PPKeys::USER_CREATE, "success");
  Util::Save();
  // From here on the tutorials' state is set for the account that has just arrived. That has to
  // follow the deletion, which clears what the device kept before.
  Util::DeleteUserData();

  using namespace TutorialUtil;
  // Sets the forced tutorial to its end first. The calls after this go through the reply, and the
  // question about the training tutorial comes after them.
  SetForceTutorialValue(tutorial_end_value);
  CheckLocalForceStatus(api_data);
  SaveTransferExecApiData(api_data);
  ProcessIkuseiOsaraiWindow();
  if (!NeedKobetsuTutorial(KobetsuType::Ikusei)) Util::SaveInt(Util::PPKeys::CARD_GROW_TEST_FLAG, 1);
  // A missing status is read as 0. Both flags are set only for an account that has finished the
  // house's tutorial.
  if (MagicalHouseTutorial(api_data.Int("mahosha_tutorial_status", 0)) == MagicalHouseTutorial::Finish) {
    Util::SaveInt(Util::PPKeys::MAHOUSHA_TEST_FLAG, 1);
    Util::SaveInt(Util::PPKeys::ShowPhonographReleasePopup, 1);
  }
  // Writes the flags set since the first save. If the game ends between the two, the ids are
  // already kept, but these flags may not be.
  Util::Save();
}

// ---- development servers

void S3SecretAPI::SetResponse(const Json& api_data) {
  const std::pair<const char*, std::string> credentials[] = {{"AWSSessionToken", api_data.String("st")},
                                                             {"AWSAccessKey", api_data.String("aki")},
                                                             {"AWSSecretKey", api_data.String("sak")}};
  for (const auto& [name, value] : credentials) Util::SaveCredential(name, value);
  // The 45 minutes are fixed here, not read from the reply, and run from the server's time. With a
  // RetryTime of 15, renewal is due 30 minutes after the reply.
  ResourceManager::Instance()->SetDevS3Token(ServerNow() + TimeSpan::FromMinutes(45));
}

// ---- notices and tutorials

ExternalLinkAccessAPI::ExternalLinkAccessAPI(int newsId)
    : IAPI("game/externalLinkAccess", Json::Object({{"news_id", newsId}}), dont_retry_and_ignore_failure) {}

UpdateTutorialStatusAPI::UpdateTutorialStatusAPI(int tutorial_id, int current_status)
    : IAPI("game/updateTutorialStatus",
           Json::Object({{"tutorial_id", tutorial_id}, {"current_tutorial_status", current_status}})) {}

void UpdateTutorialStatusAPI::SetResponse(const Json& api_data) {
  // The state comes from the reply, not from the values that were sent.
  Store().mahousha_info->UpdateIndoorTrainingTutorialStatus(api_data);
}

// Both the player's request and the developers' one come through here and differ only in the path.
// The step is kept, because SetResponse needs it later.
TutorialUpdateAPI::TutorialUpdateAPI(std::string_view path, int _status)
    : IAPI(path, Json::Object({{"forging_tutorial_status", _status}})), status(_status) {}

void TutorialUpdateAPI::SetResponse(const Json& api_data) {
  // Two values are called status here: the reply's is a result, the member is the step that was
  // sent. If 3 was sent, a reply of 0 makes the stored step 3, and any other result leaves it
  // unchanged.
  if (JsonExtension::GetInt(api_data, "status") == 0) TutorialUtil::ServerForgingTutorialStatus = status;
}

}  // namespace Manager
