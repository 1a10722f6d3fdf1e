/*
 * One pointer for each thread, set while a ServerSide lives, decides the side: with it Store() and
 * missing rows throw, without it calls reach the client's singletons.
 */
#include "data/master/server_side.h"

#include "data/data_manager.h"
#include "data/master/override_table.h"
#include "resources/error_manager.h"

namespace Manager {

static thread_local const OverrideTable* serversOverrides = nullptr;

DataManager& Store() {
  if (serversOverrides) throw std::logic_error("the server has called what reads the client's store");
  return *DataManager::Instance();
}

const OverrideTable& Overrides() { return serversOverrides ? *serversOverrides : *Store().override_table; }

void ReportMissingRow(std::string_view errNum) {
  if (serversOverrides) throw std::out_of_range(fmt::format("a table lacks a row: error {}", errNum));
  ErrorManager::Instance()->FatalError(errNum, "", false);
}

// Keeps only the address, so the overrides must outlive this object.
ServerSide::ServerSide(const OverrideTable& overrides) : former_(std::exchange(serversOverrides, &overrides)) {}
ServerSide::~ServerSide() { serversOverrides = former_; }

}  // namespace Manager
