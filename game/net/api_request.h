// ApiRequest: the life of one request: sent, answered, parsed and stored, or failed with a dialog. Post and
// PostAsync share it; isAwaited, which is true for PostAsync, selects where they differ.
#pragma once

#include "core/http.h"
#include "engine/answer.h"
#include "net/api_manager.h"
#include "net/status.h"

namespace Manager {

class ApiRequest {
 public:
  using Result = ApiManager::APIResult;

  ApiManager& manager;
  ApiRecord api;
  bool before_title = false;
  bool isAwaited = false;
  Callback<> callback = {}, failed_callback = {}, retry_callback = {};
  Answer<Result> result = {};
  std::string idempotencyKey = {};  // the same in all attempts, so that a server can tell a retry from a second order
  std::string seen = {};            // the replies that the player has seen, as the last attempt told the server
  double seconds = 0;               // the time that the request took

  static Task<> Run(ApiRequest request);
  static bool IsAnyOpen();  // whether a request is on its way, or waits for the player to try again

  // Called at the title: replies to earlier requests have no effect any more. Requests that were sent still arrive.
  static void EndAll();

 private:
  Task<Result> ConnectServer();  // makes one attempt; returns Retry if another one shall follow
  std::string Body();
  HttpHeaders Headers() const;
  bool HasReply(const HttpRequest& request, bool hasStatus) const;

  // Decides by the reply's status what follows. wasReview: the attempt went to the review server.
  Task<Result> Route(Status status, Json reply, std::string server_time, bool wasReview);
  // isRefused: the server has refused the request, but before_title lets it count as successful.
  Task<Result> SuccessConnect(Json reply, std::string server_time, bool isRefused);
  void FillStore(const Json& reply, bool isRefused);

  Task<Result> ConnectionFailed(std::shared_ptr<HttpRequest> request);
  Task<Result> OfferRetry();
  // Shows an error from which the only way leads to the title, or home.
  Result Fail(std::string_view errNum, std::string_view description = "", bool home = false);
};

}  // namespace Manager
