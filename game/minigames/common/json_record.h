// Reads records from downloaded JSON files.
#pragma once

#include "core/json.h"
#include "resources/any_asset.h"

// Returns an error if the file doesn't exist or lacks something that the record needs.
template <class Record>
OrError<Record> ReadJsonRecord(const Asset<TextAsset>& file) try {
  if (!file) return std::unexpected("it can't be loaded");
  const OrError<Json> data = Json::Parse(file->text);
  if (!data) return std::unexpected(data.error());
  return Record(*data);
} catch (const JsonError& error) {
  return std::unexpected(error.what());
}
