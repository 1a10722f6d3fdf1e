// The story rally's narrative: its scenarios, the dialogues of small figures that play in place of a script, and the
// comments of the effective selections. A lookup of one row returns the first, or null.
#pragma once

#include "core/date_time.h"
#include "core/geometry.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

class EventStoryRallyScenarioTable {
 public:
  enum class TabType : int32_t { Travel = 1, Peek };
  struct StoryRallyScenarioInfo {
    int Id = 0, EventId = 0;
    TabType Tab{};
    std::string Category;  // of a travel scenario: a number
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
  std::pair<std::string, int> GetStoryDetail(int scenarioId) const;  // script and dialogue; without a row empty and -1
  Manager::EventId GetEventId(int scenarioId) const;                 // -1 without a row
  std::vector<Info> GetInfoList(Manager::EventId eventId) const;
  std::vector<Info> GetTravelInfoListByCategory(Manager::EventId eventId, int category) const;
  std::vector<Info> GetPeekInfoList(Manager::EventId eventId) const;
  bool IsOpened(int scenarioId) const;  // in the story selection: the prologue always, others after their first event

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

  std::vector<Info> GetInfoListByEventId(EventId eventId) const;  // by category
  const Info* GetInfo(EventId eventId, int category) const;
  std::string GetCategoryName(EventId eventId, int category) const;

 private:
  std::vector<Info> rows;
};

// The stage of each duo dialogue.
class EventStoryRallyDuoDialogueDataTable {
 public:
  enum class CharaMotionType : int32_t { NormalJump = 1, BroomJump };
  enum class GroundVisibleType : int32_t { Visible = 1, Hidden };
  struct Info {
    int DuoDialogueId = 0;
    std::string BgmName, BackgroundName;
    std::vector<MissionCharaId> MissionCharaIds;  // as they stand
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

// Their lines.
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
  std::vector<Info> GetInfos(int duoDialogueId) const;  // by number

 private:
  std::vector<Info> rows;
};

// Where the icon of a reaction stands at each figure.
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
