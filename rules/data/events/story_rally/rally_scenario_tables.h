// The story rally's narrative: its scenarios, the "duo dialogues" of small figures that some scenarios have instead of
// a script, and the lines of the companions ("effective selections", see rally_tables.h). Lookups of a single row
// return the first match, or null.
#pragma once

#include "core/date_time.h"
#include "core/geometry.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

class EventStoryRallyScenarioTable {
 public:
  enum class TabType : int32_t { Travel = 1, Peek };  // scenarios of the journey; the short scenes of PeekTable
  struct StoryRallyScenarioInfo {
    int Id = 0, EventId = 0;
    TabType Tab{};
    std::string Category;  // of a travel scenario: the number of its category
    std::string Title;
    std::string ScriptName;  // empty: the duo dialogue plays instead
    int DuoDialogId = -1;
    DateTime StartTime;  // the time from which it can be read after the event
  };
  using Info = StoryRallyScenarioInfo;

  EventStoryRallyScenarioTable() = default;
  explicit EventStoryRallyScenarioTable(const Sheet& sheet);

  const Info* GetStoryRallyScenarioInfoById(int scenarioId) const;
  const Info* GetStoryRallyScenarioInfoByDuoDialogId(int duoDialogId) const;
  std::string GetScriptName(int scenarioId) const { return GetStoryDetail(scenarioId).first; }
  // Script name and duo dialogue; "" and -1 for an unknown scenario.
  std::pair<std::string, int> GetStoryDetail(int scenarioId) const;
  Manager::EventId GetEventId(int scenarioId) const;  // -1 for an unknown scenario
  std::vector<Info> GetInfoList(Manager::EventId eventId) const;
  std::vector<Info> GetTravelInfoListByCategory(Manager::EventId eventId, int category) const;
  std::vector<Info> GetPeekInfoList(Manager::EventId eventId) const;
  // Whether the story selection offers it: the prologue always, others once the event is over, or if the player has
  // them from an earlier run of it. Defined in game/, which knows the player.
  bool IsOpened(int scenarioId) const;

 private:
  std::vector<Info> rows;
};

namespace Manager {

class EventStoryRallyScenarioCategoryTable {
 public:
  struct StoryRallyScenarioCategoryInfo {
    int id = 0, eventId = 0, category = 0;
    std::string categoryName;
    std::string assetName;  // the picture of its button; empty: the name is written there
  };
  using Info = StoryRallyScenarioCategoryInfo;

  EventStoryRallyScenarioCategoryTable() = default;
  explicit EventStoryRallyScenarioCategoryTable(const Sheet& sheet);

  std::vector<Info> GetInfoListByEventId(EventId eventId) const;  // sorted by category
  const Info* GetInfo(EventId eventId, int category) const;
  std::string GetCategoryName(EventId eventId, int category) const;

 private:
  std::vector<Info> rows;
};

// The setting of each duo dialogue: music, background and characters.
class EventStoryRallyDuoDialogueDataTable {
 public:
  enum class CharaMotionType : int32_t { NormalJump = 1, BroomJump };
  enum class GroundVisibleType : int32_t { Visible = 1, Hidden };
  struct Info {
    int DuoDialogueId = 0;
    std::string BgmName, BackgroundName;
    std::vector<MissionCharaId> MissionCharaIds;  // the characters, in the order in which they stand
    std::vector<CharaMotionType> CharaMotionTypes;
    GroundVisibleType GroundVisible{};

    CharaMotionType MotionOf(size_t chara) const {
      return chara < CharaMotionTypes.size() ? CharaMotionTypes[chara] : CharaMotionType::NormalJump;
    }
  };

  EventStoryRallyDuoDialogueDataTable() = default;
  explicit EventStoryRallyDuoDialogueDataTable(const Sheet& sheet);
  const Info* GetInfo(int duoDialogueId) const;

 private:
  std::vector<Info> rows;
};

// The lines of the duo dialogues.
class EventStoryRallyDuoDialogueTable {
 public:
  enum class ReactionType : int32_t { None, Surprise, Question, Music, Cloudy, Heart, ManyHearts, NoComment };
  static constexpr int SageCharacterId = 999;
  struct Info {
    int DuoDialogueId = 0, No = 0;
    int CharacterId = 0;
    std::string Text;
    ReactionType Reaction{};
    std::string SeName, ChangeBackgroundName;

    bool IsSage() const { return CharacterId == SageCharacterId; }
  };

  EventStoryRallyDuoDialogueTable() = default;
  explicit EventStoryRallyDuoDialogueTable(const Sheet& sheet);
  std::vector<Info> GetInfos(int duoDialogueId) const;  // sorted by number

 private:
  std::vector<Info> rows;
};

// The position of a reaction's icon, relative to each figure.
class EventStoryRallyDuoReactionPositionTable {
 public:
  EventStoryRallyDuoReactionPositionTable() = default;
  explicit EventStoryRallyDuoReactionPositionTable(const Sheet& sheet);
  Vec2 GetOffset(MissionCharaId missionCharaId) const { return infoDic.Get(missionCharaId); }

 private:
  OrderedMap<MissionCharaId, Vec2> infoDic;
};

class EventStoryRallyVoiceCommentTable {
 public:
  enum class VoiceCommentType : int32_t {
    MiniGameStart = 1,
    MiniGameGreatSuccess,
    MiniGameSuccess,
    MiniGameFailureA,
    MiniGameFailureB,
    StoryGroupSelectVoice,
    EffectiveSelectVoice,
    IdleVoice,
    TapComment,
  };
  struct Info {
    EventId eventId{};
    int effectiveSelectId = 0;
    VoiceCommentType type{};
    std::string voiceFileName;  // may be empty
    std::string comment;
  };

  EventStoryRallyVoiceCommentTable() = default;
  explicit EventStoryRallyVoiceCommentTable(const Sheet& sheet);

  const Info* GetInfo(EventId eventId, int effectiveSelectId, VoiceCommentType type) const;
  std::vector<Info> GetInfos(EventId eventId, int effectiveSelectId, VoiceCommentType type) const;
  // Only lines with a voice, for prefetching.
  std::vector<Info> GetVoiceInfosByEffectiveSelectIds(EventId eventId, const std::vector<int>& effectiveSelectIds,
                                                      VoiceCommentType type) const;
  std::vector<Info> GetVoiceInfosByEffectiveSelectId(EventId eventId, int effectiveSelectId) const;

 private:
  std::vector<Info> rows;
};

}  // namespace Manager
