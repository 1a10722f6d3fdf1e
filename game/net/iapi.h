// IAPI: one call to the game server: its path, its body, and how the reply changes the data store. Every endpoint is a
// record of this kind; a family of them shares a file.
//
//   struct AccountDeleteAPI : IAPI {  // an empty body, and a reply that changes nothing
//     AccountDeleteAPI() : IAPI("game/accountDelete", is_of_device) {}
//   };
//   struct CardSellAPI : IAPI {
//     explicit CardSellAPI(const std::vector<int>& row_ids);
//     void SetResponse(const Json& api_data) override;
//   };
//   CardSellAPI::CardSellAPI(const std::vector<int>& row_ids)
//       : IAPI("game/cardSell", Json::Object({{"row_ids", row_ids}})) {}
#pragma once

#include <concepts>

#include "net/api_paths.h"

class Json;

namespace Manager {

// Exceptions in how the client treats a call. Those that the server must know, too, are listed in api_paths.h.
enum ApiManner : uint16_t {
  dont_resource_check = 1,  // its reply is stored at once, not only when the device has the list of files
  // Its callback doesn't wait for the list of files, because the list can't be fetched before this reply.
  dont_wait_for_list = 2,
  dont_retry = 4,                     // if the connection fails, the player is led home instead of trying again
  dont_retry_and_ignore_failure = 8,  // if the connection fails, the player isn't told
  dont_show_popup = 16,               // the popups that the reply announces wait until a screen shows them
  // It concerns the device itself: its account, or its access to files. Even the title doesn't end it.
  is_of_device = 32,
};
constexpr ApiManner operator|(ApiManner one, ApiManner other) { return ApiManner(int(one) | int(other)); }

class IAPI {
 public:
  virtual ~IAPI() = default;

  const std::string& ApiName() const { return path; }
  bool Is(ApiManner manner) const { return manners & manner; }

  // Identifies the device to the server.
  virtual const std::string& DeviceId() const;

  // Returns the body. It is called for each attempt, so a record that sends the current state builds it here.
  virtual std::string GetDataToSend() { return senddata; }

  // Stores the whole reply, "status" included. A missing member throws JsonError; the player then gets an error and
  // returns to the title.
  virtual void SetResponse(const Json&) {}

 protected:
  explicit IAPI(std::string_view path, ApiManner manners = {}) : path(path), manners(manners) {}
  IAPI(std::string_view path, const Json& body, ApiManner manners = {});
  IAPI(std::string_view path, PathFlag) = delete;  // it would become the body: add the path to rules/net/api_paths.cpp

  std::string senddata = "{}";  // the body; empty if the constructor was given a Json without members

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
