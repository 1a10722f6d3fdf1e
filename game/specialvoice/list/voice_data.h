// What the list of special voices shows: the voices that the player owns and those on sale, under a filter.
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
  std::string VoiceName, VoiceText, Icon;
  bool IsFavorite = false, IsVoiceOwned = false;
  std::vector<std::string> VoiceFileNames;  // of the trial
};

// The highest priority first.
std::vector<VoiceData> GetVoiceDataList(const Manager::DataManager& store, DateTime now);
std::string TruncateTextIfNecessary(std::string_view text);

// How the player filters the list, for as long as the application runs.
struct FilterData {
  Filter::Flags IsOwned = Filter::Flags(2), IsFavorite = Filter::Flags(2);  // those that are, and those that aren't
  bool AllCharacters = true;
  Filter::Flags Countries = Filter::Flags(5),
                Characters = Filter::Flags(Manager::mainCharaCount);  // a country stands for all of its own

  bool IsFiltering() const;
  bool Passes(const VoiceData& voice, const Manager::CharacterInfoTable& cast) const;
};

std::vector<VoiceData> ApplyFilter(std::vector<VoiceData> voices, const FilterData& filter,
                                   const Manager::CharacterInfoTable& cast, bool isReversed);

}  // namespace SpecialVoicePlayer::Models
