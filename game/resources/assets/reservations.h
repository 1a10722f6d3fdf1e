// Versions of files that become valid at a set time: which of them this device has, and when the next one comes.
#pragma once

#include "core/formats/asset_list.h"

namespace Manager::Reservations {

std::vector<AssetInfo> Fetched();
int FetchedVersion(std::string_view filename);  // 0: the plain file, or none

// Remembers which version of the file this device has now; nullopt: the plain file.
void NoteFetched(std::string_view filename, const std::optional<AssetInfo>& version);

DateTime NextDate();  // Min if none was saved, which counts as due
void SaveNextDate(DateTime date);

constexpr std::string_view dateFile = "resource_reservation.z8dedo";
Bytes PackDate(DateTime date);  // what SaveNextDate writes there

}  // namespace Manager::Reservations
