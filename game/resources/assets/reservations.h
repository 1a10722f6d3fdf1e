// Versions of files that become valid at a set time: which of them this device has, and when the next one comes.
#pragma once

#include "core/formats/asset_list.h"

namespace Manager::Reservations {

std::vector<AssetInfo> Fetched();
int FetchedVersion(std::string_view filename);  // 0: the plain file, or none

// Remembers which version lies under the name now; none: the plain one.
void NoteFetched(std::string_view filename, const std::optional<AssetInfo>& version);

DateTime NextDate();  // Min, that is now, when nothing is known
void SaveNextDate(DateTime date);

constexpr std::string_view dateFile = "resource_reservation.z8dedo";
Bytes PackDate(DateTime date);  // what SaveNextDate writes there

}  // namespace Manager::Reservations
