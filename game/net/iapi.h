// IAPI: one call to the game server: its path, its body, and how the reply changes the data store. Every endpoint is a
// record of this kind; a family of them shares a file.
//
//   struct AccountDeleteAPI : IAPI {  // an empty body, and a reply that changes nothing
//     AccountDeleteAPI() : IAPI("game/accountDelete") {}
//   };
//   struct CardSellAPI : IAPI {
//     explicit CardSellAPI(const std::vector<int>& row_ids);
//     void SetResponse(const Json& api_data) override;
//   };
//   CardSellAPI::CardSellAPI(const std::vector<int>& row_ids)
//       : IAPI("game/cardSell", Json::Object({{"row_ids", row_ids}})) {}
#pragma once

#include <concepts>

class Json;

namespace Manager {

// Exceptions in how the client treats a call. Those that the server must know, too, are listed in api_paths.h.
enum ApiManner : uint16_t {
  dont_resource_check = 1,            // its reply is stored before there is a list of files
  dont_wait_for_list = 2,             // the call doesn't wait for the list of files, which waits for its reply
  dont_retry = 4,                     // not idempotent: a failure leads home instead
  dont_retry_and_ignore_failure = 8,  // a failure isn't shown either
  dont_show_popup = 16,               // its screen shows the popups when it wants
  is_of_device = 32,  // tells the device whose game it holds, or how to get files: not even the title ends it
};
constexpr ApiManner operator|(ApiManner one, ApiManner other) { return ApiManner(int(one) | int(other)); }

class IAPI {
 public:
  virtual ~IAPI() = default;

  const std::string& ApiName() const { return path; }
  bool Is(ApiManner manner) const { return manners & manner; }

  // Identifies the device to the server.
  virtual const std::string& DeviceId() const;

  // The body. Each attempt asks for it anew: a record that sends the state of the moment builds it here.
  virtual std::string GetDataToSend() { return senddata; }

  // Stores the whole reply, "status" included. A missing member throws JsonError; the player then gets an error and
  // returns to the title.
  virtual void SetResponse(const Json&) {}

 protected:
  explicit IAPI(std::string_view path, ApiManner manners = {}) : path(path), manners(manners) {}
  IAPI(std::string_view path, const Json& body, ApiManner manners = {});

  std::string senddata = "{}";  // empty for a Json that never got a member

 private:
  std::string path;
  ApiManner manners;
};

// Any record, or a shared pointer to one whose values the caller reads after the reply.
class ApiRecord {
 public:
  template <std::derived_from<IAPI> T>
  ApiRecord(T record) : record_(std::make_shared<T>(std::move(record))) {}
  template <std::derived_from<IAPI> T>
  ApiRecord(std::shared_ptr<T> record) : record_(std::move(record)) {}

  IAPI* operator->() const { return record_.get(); }
  IAPI& operator*() const { return *record_; }

 private:
  std::shared_ptr<IAPI> record_;
};

}  // namespace Manager
