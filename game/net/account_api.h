// Requests before the game and about the account: title, sign-up, log-in, moving to another device, tutorials.
#pragma once

#include "net/iapi.h"

namespace Manager {

struct TitleAPI : IAPI {
  TitleAPI() : IAPI("game/title", dont_resource_check | dont_show_popup) {}
  void SetResponse(const Json& api_data) override;
};

// Lets the server refuse an outdated app before the changed terms of service are shown.
struct CheckAppVersionAPI : IAPI {
  CheckAppVersionAPI() : IAPI("game/checkAppVersion", dont_show_popup) {}
};

// Consent to the terms that the title reply has announced.
struct AcceptServiceTermAPI : IAPI {
  AcceptServiceTermAPI();
  void SetResponse(const Json& api_data) override;
};

struct SignUpApi : IAPI {
  // `did` is stored as this device's id at once, because the server identifies the account by it.
  SignUpApi(int birth_month, int birth_day, int gender_id, std::string_view first_name, std::string_view last_name,
            std::string_view player_name, std::string did);
  void SetResponse(const Json& api_data) override;
};

struct LogInApi : IAPI {
  LogInApi() : IAPI("game/login", dont_show_popup) {}
  std::string GetDataToSend() override;
  void SetResponse(const Json& api_data) override;
};

// Sets the password with which the player can move the account to another device.
struct TransferSetApi : IAPI {
  explicit TransferSetApi(std::string_view pw);
};

// Moves an account from another device to this one, which gets the new id `did`. Each attempt sends that id, but the
// device only stores it once the server has agreed.
struct TransferExecApi : IAPI {
  TransferExecApi(std::string_view transfer_id, std::string_view pw, std::string did);
  const std::string& DeviceId() const override { return did; }
  void SetResponse(const Json& api_data) override;

 private:
  std::string did;
};

struct AccountDeleteAPI : IAPI {
  AccountDeleteAPI() : IAPI("game/accountDelete", is_of_device) {}
};

// Fetches the credentials for the files of the development servers.
struct S3SecretAPI : IAPI {
  static constexpr const char* Name = "debug/getAuthToken";
  static constexpr int RetryTime = 15;  // minutes before the access ends at which to renew it

  S3SecretAPI() : IAPI(Name, dont_resource_check | dont_wait_for_list | dont_show_popup | is_of_device) {}
  void SetResponse(const Json& api_data) override;
};

// Reports that the player has opened the link of a piece of news.
struct ExternalLinkAccessAPI : IAPI {
  explicit ExternalLinkAccessAPI(int newsId);
};

// Reports that the player has seen a notice: what they bought, or a code that they entered, at the maker's account
// service has reached their account.
struct DedoIdPurchaseReflectDialogNotificationAPI : IAPI {
  DedoIdPurchaseReflectDialogNotificationAPI() : IAPI("game/dedoIdPurchaseReflectDialogNotification") {}
};

// Reports the step that the player has reached in the tutorial of the magical house's workshop.
struct UpdateTutorialStatusAPI : IAPI {
  UpdateTutorialStatusAPI(int tutorial_id, int current_status);
  void SetResponse(const Json& api_data) override;
};

// Reports the step that the player has reached in the training ground's tutorial.
struct TutorialUpdateAPI : IAPI {
  explicit TutorialUpdateAPI(int _status) : TutorialUpdateAPI("game/updateForgingTutorialStatus", _status) {}
  void SetResponse(const Json& api_data) override;

 protected:
  TutorialUpdateAPI(std::string_view path, int _status);

 private:
  int status;
};

// For developers: makes the server finish the training ground's tutorial.
struct TutorialDebugAPI : TutorialUpdateAPI {
  explicit TutorialDebugAPI(int _status) : TutorialUpdateAPI("debug/finishForgingTutorial", _status) {}
};

}  // namespace Manager
