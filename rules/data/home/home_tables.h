// Tables that enliven the Home screen: how its character moves while speaking, effects over its background, and the
// voices for the player's birthday.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"

class Sheet;

namespace Manager {

enum class VoiceType : int32_t;

// A pose that a character takes during a voice.
struct HomeMotion {
  float start_time = 0;  // in seconds from the start of the voice
  std::string body;      // "-1": the character fades out
  std::string face;
  std::string tere;  // the blush; "-1": the cue for the magic effect
};
using HomeMotionsByVoice = OrderedMap<std::string, std::vector<HomeMotion>>;

class CharacterHomeMotionTable {
 public:
  using Info = HomeMotion;

  CharacterHomeMotionTable() = default;
  explicit CharacterHomeMotionTable(const Sheet& sheet);
  const std::vector<Info>& GetInfoList(std::string_view voice_name) const { return dict.Get(voice_name); }

 private:
  HomeMotionsByVoice dict;
};

// Poses of single cards. If a card has any for a voice, they replace all poses that CharacterHomeMotionTable has for
// that voice.
class CharacterHomeMotionOverrideTable {
 public:
  using Info = HomeMotion;

  CharacterHomeMotionOverrideTable() = default;
  explicit CharacterHomeMotionOverrideTable(const Sheet& sheet);
  const HomeMotionsByVoice& GetInfoList(int card_id) const { return dict.Get(card_id); }

 private:
  OrderedMap<int, HomeMotionsByVoice> dict;
};

class HomeEffectTable {
 public:
  struct Info {
    int id = 0;
    DateTime start_time, end_time;  // Min: no end
    std::string effect_file_name;
    std::vector<int> background_id;                // the backgrounds over which it is shown; none: all
    std::string limit_time_start, limit_time_end;  // the hours of its day, as "7:30:00"; empty: all day
    int priority_group_no = 0;
  };

  HomeEffectTable() = default;
  explicit HomeEffectTable(const Sheet& sheet);  // skips rows whose hours are malformed

  std::vector<Info> GetList() const;                    // the rows whose period has come, highest priority first
  static DateTime GetLimitTime(std::string_view time);  // today at this time; Min if the text isn't a time

 private:
  std::vector<Info> list;
};

class HeroineBirthdayDateTable {
 public:
  HeroineBirthdayDateTable() = default;
  explicit HeroineBirthdayDateTable(const Sheet& sheet);

  // The player's birthday in this year; in January, a birthday in December of last year. Defined in game/.
  static DateTime LastBirthday();
  VoiceType GetCurrentVoiceType() const;  // the lines for that birthday: they differ by year. Defined in game/

  bool GetAdultFlag(VoiceType voiceType) const;      // whether the characters' adult forms have voices for these lines
  std::vector<VoiceType> GetAdultVoiceType() const;  // the lines for which adult forms have voices

 private:
  struct Info {
    DateTime start;  // the row applies to birthdays from then on
    VoiceType type{};
    bool adult_flag = false;
  };
  std::vector<Info> list;
};

}  // namespace Manager
