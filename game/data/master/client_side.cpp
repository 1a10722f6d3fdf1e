// Connects the shared tables and rules with things that only the client has.
#include "data/data_manager.h"
#include "data/master/override_table.h"
#include "data/master/surroundings.h"
#include "resources/debug_error_util.h"
#include "resources/error_manager.h"

namespace Manager {

static const ClientsSurroundings clients({
    .now = [] { return Store().GetAcutalServerTime(); },
    .overrides = []() -> const OverrideTable& { return *Store().override_table; },
    .reportMissingRow = [](std::string_view errNum) { ErrorManager::Instance()->FatalError(errNum, "", false); },
    .displayLog = [](const std::string& text) { ErrorManager::Instance()->DisplayLog(text, 2); },
    .openErrorWindow =
        [](const std::string& text) { DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::GetStruct, text); },
});

}  // namespace Manager
