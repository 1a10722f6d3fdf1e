// The file with the master data, on this device.
#pragma once

namespace Manager {

void DeleteMasterDataFile();  // so that the next load fetches it anew

}  // namespace Manager
