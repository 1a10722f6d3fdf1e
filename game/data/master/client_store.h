// How tables reach the client. The stand-in server has its own instances of the tables and asks them on its own thread,
// so a method that needs the client's store or dialogs throws there, instead of answering with the client's state. Only
// the overrides of cells are there for both.
#pragma once

namespace Manager {

class DataManager;
class OverrideTable;

DataManager& ClientStore();
const OverrideTable& Overrides();
void ReportMissingRow(std::string_view errNum);  // shows the fatal error of this number

// Marks this thread as the server's while it lives.
class ServerSide {
 public:
  explicit ServerSide(const OverrideTable& overrides);
  ~ServerSide();
  ServerSide(const ServerSide&) = delete;

 private:
  const OverrideTable* former_;
};

}  // namespace Manager
