/*
 * Reads the player's read marks from this device's settings and writes the news ids back as one
 * text joined by "#", so loading and saving must agree on that sign.
 */
#include <fmt/format.h>

#include "core/text.h"
#include "data/data_manager.h"
#include "util/storage/stored_collections.h"

namespace Manager {

void DataManager::LoadLocalData() {
  readNewsList.clear();
  const std::string news = Util::LoadString(Util::PPKeys::HOMENEWSREAD);
  // "12#x#15" gives 12 and 15: a part that is no number is dropped.
  for (const std::string_view id : Strings::Split(news, "#"))
    if (const auto number = Strings::ToInt(id)) readNewsList.push_back(*number);
  readLoginStoryIds = Util::LoadList<int>(Util::PPKeys::LOGIN_STORIES_READ);
}

void DataManager::SaveReadNewsList() {
  if (readNewsList.empty()) return;
  Util::SaveString(Util::PPKeys::HOMENEWSREAD, fmt::format("{}", fmt::join(readNewsList, "#")));
  Util::Save();
}

}  // namespace Manager
