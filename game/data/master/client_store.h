// How tables reach the client. The stand-in server has its own instances of the tables and asks them on its own thread,
// so a method that needs the client's store or dialogs throws there, instead of answering with the client's state.
#pragma once

namespace Manager {

class DataManager;

DataManager& ClientStore();
void ReportMissingRow(std::string_view errNum);  // shows the fatal error of this number

// Marks this thread as the server's while it lives.
class ServerSide {
 public:
  ServerSide();
  ~ServerSide();
  ServerSide(const ServerSide&) = delete;

 private:
  bool former_;
};

}  // namespace Manager
