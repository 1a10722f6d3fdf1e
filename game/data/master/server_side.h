// Tables on the server's side. The stand-in server has its own instances of the tables and asks them on its own thread,
// where the client's store and dialogs are out of reach; only the overrides of cells are there for both.
#pragma once

namespace Manager {

class OverrideTable;

const OverrideTable& Overrides();
void ReportMissingRow(std::string_view errNum);  // shows the fatal error of this number

// Marks this thread as the server's while it lives: Store() throws there, instead of answering with the client's state.
class ServerSide {
 public:
  explicit ServerSide(const OverrideTable& overrides);
  ~ServerSide();
  ServerSide(const ServerSide&) = delete;

 private:
  const OverrideTable* former_;
};

}  // namespace Manager
