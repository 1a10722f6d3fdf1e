// The file with the master data on this device.
#pragma once

namespace Manager {

void DeleteMasterDataFile();  // makes the next load download it again

}  // namespace Manager
