// IAPI: one call to the game server: its path, what it says, and what the reply changes in the data store. Every
// endpoint is a record of this kind; a family of them shares a file.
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

class IAPI {
 public:
  virtual ~IAPI() = default;

  const std::string& ApiName() const { return path; }

  // Identifies the device to the server.
  virtual const std::string& DeviceId() const;

  // The body. Each attempt asks for it anew: a record that sends the state of the moment builds it here.
  virtual std::string GetDataToSend() { return senddata; }

  // Stores the whole reply, "status" included. Where it lacks what is needed this throws JsonError; the player then
  // gets an error and returns to the title.
  virtual void SetResponse(const Json&) {}

 protected:
  explicit IAPI(std::string_view path) : path(path) {}
  IAPI(std::string_view path, const Json& body);

  std::string senddata = "{}";  // empty for a Json that never got a member

 private:
  std::string path;
};

// Any record, or a shared pointer to one that is read when it comes back.
class ApiRecord {
 public:
  template <std::derived_from<IAPI> T>
  ApiRecord(T record) : record_(std::make_shared<T>(std::move(record))) {}
  template <std::derived_from<IAPI> T>
  ApiRecord(std::shared_ptr<T> record) : record_(std::move(record)) {}

  IAPI* operator->() const { return record_.get(); }

 private:
  std::shared_ptr<IAPI> record_;
};

}  // namespace Manager
