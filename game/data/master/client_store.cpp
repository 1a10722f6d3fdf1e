/*
 * A flag for each thread decides whether the client's store and error dialog may be reached: while
 * a ServerSide lives on the thread both functions throw, elsewhere they go through to the client.
 */
#include "data/master/client_store.h"

#include "data/data_manager.h"
#include "resources/error_manager.h"

namespace Manager {

static thread_local bool isServer = false;

DataManager& ClientStore() {
  if (isServer) throw std::logic_error("the server has called a table's method that reads the client's store");
  return Store();
}

void ReportMissingRow(std::string_view errNum) {
  if (isServer) throw std::out_of_range(fmt::format("a table lacks a row: error {}", errNum));
  ErrorManager::Instance()->FatalError(errNum, "", false);
}

ServerSide::ServerSide() : former_(std::exchange(isServer, true)) {}
ServerSide::~ServerSide() { isServer = former_; }

}  // namespace Manager
