#pragma once

#include "core/files.h"
#include "tools/content/csv_table.h"

// The first of the cast who doesn't stand between these words in a file of content/.
inline std::string FirstOfCastWithout(std::string_view before, std::string_view after, const std::string& file) {
  const std::string text = Files::Read("content/" + file).value();
  const Content::CsvTable cast = Content::CsvTable::Read("content/cast/cast.csv");
  const auto isFree = [&](const Content::Cells& row) {
    return !text.contains(fmt::format("{}{}{}", before, row.at(1), after));
  };
  return std::ranges::find_if(cast.rows, isFree)->at(1);
}

// Nobody has two voices in the voice campaign, or two for a shop.
inline std::string NextCampaignSpeaker() { return FirstOfCastWithout(",", ",", "plans/campaign_voices.csv"); }
inline std::string NextShopSpeaker() { return FirstOfCastWithout("\n", ",shop,", "lines/phonograph.csv"); }
