#pragma once

#include "core/files.h"
#include "tools/content/csv_table.h"

// One of the cast who has no voice in the voice campaign yet: nobody has two.
inline std::string NextCampaignSpeaker() {
  const std::string voices = Files::Read("content/plans/campaign_voices.csv").value();
  const Content::CsvTable cast = Content::CsvTable::Read("content/cast/cast.csv");
  const auto isFree = [&](const Content::Cells& row) { return !voices.contains(fmt::format(",{},", row.at(1))); };
  return std::ranges::find_if(cast.rows, isFree)->at(1);
}
