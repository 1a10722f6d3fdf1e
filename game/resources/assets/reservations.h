// Reservations: versions of files that become valid at a set time. They record which of them this device has, and when
// the next one is due.
#pragma once

#include "core/formats/asset_list.h"

namespace Manager::Reservations {

std::vector<AssetInfo> Fetched();
int FetchedVersion(std::string_view filename);  // 0 if the device has only the file without a date, or none

// Records which version of the file this device has now; nullopt means the file without a date.
void NoteFetched(std::string_view filename, const std::optional<AssetInfo>& version);

DateTime NextDate();  // DateTime::Min if no date was saved; a file is then due at once
void SaveNextDate(DateTime date);

constexpr std::string_view dateFile = "resource_reservation.z8dedo";
Bytes PackDate(DateTime date);  // the content that SaveNextDate writes to dateFile

}  // namespace Manager::Reservations
