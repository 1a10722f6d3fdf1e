// A duo dialogue: small figures stand side by side on a stage and talk in speech bubbles, page by page.
#pragma once

#include "data/events/story_rally/rally_scenario_tables.h"

namespace DuoDialogue {

using Manager::CharaId;
using Manager::MissionCharaId;
using CharaMotionType = Manager::EventStoryRallyDuoDialogueDataTable::CharaMotionType;
using ReactionType = Manager::EventStoryRallyDuoDialogueTable::ReactionType;

enum class DuoDialogueType : int32_t {
  Duo,    // a duo battle's pair
  Multi,  // the story rally's: up to five figures and the player; it has a log
};

struct DuoDialogueCharaPlacement {
  int PositionNo = 0;  // from 1, left to right
  Manager::MissionCharaId MissionCharaId{};
  Manager::CharaId CharaId{};
  CharaMotionType MotionType = CharaMotionType::NormalJump;
};

struct DuoDialogueLineData {
  static constexpr CharaId PlayerCharacterId{Manager::EventStoryRallyDuoDialogueTable::SageCharacterId};

  int No = 0;  // neighbours with the same number are spoken together
  CharaId CharacterId{};
  int PositionNo = 0;  // 0: the player, or nobody on the stage
  std::string Text;
  ReactionType Reaction = ReactionType::None;
  std::string SeName, ChangeBackgroundName;  // may be empty. The background changes after the line

  bool IsPlayer() const { return CharacterId == PlayerCharacterId; }
};
using Lines = std::vector<DuoDialogueLineData>;

struct DuoDialoguePageData {
  std::string BackgroundName;
  DuoDialogue::Lines Lines;
};

struct DuoDialogueData {
  DuoDialogueType Type = DuoDialogueType::Duo;
  std::string Title, SubTitle;  // of the log
  std::string BgmName;          // may be empty
  bool IsGroundVisible = true;
  std::vector<DuoDialogueCharaPlacement> Charas;
  std::vector<DuoDialoguePageData> Pages;

  bool IsMulti() const { return Type == DuoDialogueType::Multi; }
};

constexpr std::string_view talkSeName = "devereru_duobattle_talk_se";  // for lines without a sound of their own

// ---- from the master data; none if the dialogue isn't there
std::optional<DuoDialogueData> CreateDevereruDuoDialogue(int scenarioId);  // a duo battle's, by its title
std::optional<DuoDialogueData> CreateStoryRallyDuoDialogue(int duoDialogueId);

// What a duo battle's pair says in one of its stages. The left one has slot 1, and whoever else speaks slot 2.
Lines DevereruLines(Manager::EventId event, int dialogueGroup, int dialogueSet, int stage, CharaId left);
std::vector<DuoDialogueCharaPlacement> PlaceInOrder(const std::vector<Manager::MissionCharaId>& figures);

}  // namespace DuoDialogue
