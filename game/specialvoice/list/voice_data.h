// The contents of the list of special voices (voiced scenes of one or several characters): the voices that the player
// owns and those on sale, with a filter.
#pragma once

#include "core/date_time.h"
#include "data/characters/character_info_table.h"
#include "data/filters/flags.h"
#include "util/ids.h"

namespace Manager {
class CharacterInfoTable;
class DataManager;
}  // namespace Manager

namespace SpecialVoicePlayer::Models {

struct VoiceData {
  int VoiceId = 0;
  std::vector<Manager::CharaId> CharaIds;
  int Priority = 0;
  std::string VoiceName, VoiceText, Icon;  // VoiceText: the beginning of the voice's text
  bool IsFavorite = false, IsVoiceOwned = false;
  std::vector<std::string> VoiceFileNames;  // the files of the sample
};

// Sorted by priority, the highest first.
std::vector<VoiceData> GetVoiceDataList(const Manager::DataManager& store, DateTime now);
std::string TruncateTextIfNecessary(std::string_view text);  // to 13 characters and "..."

// The filter of the list. It lasts until the program ends.
struct FilterData {
  // The first flag selects the voices that are owned (or favourites), the second one the others.
  Filter::Flags IsOwned = Filter::Flags(2), IsFavorite = Filter::Flags(2);
  bool AllCharacters = true;
  // Selecting a country selects all of its characters.
  Filter::Flags Countries = Filter::Flags(5), Characters = Filter::Flags(Manager::mainCharaCount);

  bool IsFiltering() const;
  bool Passes(const VoiceData& voice, const Manager::CharacterInfoTable& cast) const;
};

std::vector<VoiceData> ApplyFilter(std::vector<VoiceData> voices, const FilterData& filter,
                                   const Manager::CharacterInfoTable& cast, bool isReversed);

}  // namespace SpecialVoicePlayer::Models
