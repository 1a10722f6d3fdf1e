// The data of a duo dialogue: mini characters stand side by side on a stage and talk in speech bubbles, page by page.
#pragma once

#include "data/events/story_rally/rally_scenario_tables.h"

namespace DuoDialogue {

using Manager::CharaId;
using Manager::MissionCharaId;
using CharaMotionType = Manager::EventStoryRallyDuoDialogueDataTable::CharaMotionType;
using ReactionType = Manager::EventStoryRallyDuoDialogueTable::ReactionType;

enum class DuoDialogueType : int32_t {
  Duo,    // the two characters of a duo battle
  Multi,  // from the story rally: up to five characters and the player, with a log
};

struct DuoDialogueCharaPlacement {
  int PositionNo = 0;  // counted from the left, starting at 1
  Manager::MissionCharaId MissionCharaId{};
  Manager::CharaId CharaId{};
  CharaMotionType MotionType = CharaMotionType::NormalJump;
};

struct DuoDialogueLineData {
  static constexpr CharaId PlayerCharacterId{Manager::EventStoryRallyDuoDialogueTable::SageCharacterId};

  int No = 0;  // successive lines with the same number are spoken together
  CharaId CharacterId{};
  int PositionNo = 0;  // 0: the player, or a speaker who isn't on the stage
  std::string Text;
  ReactionType Reaction = ReactionType::None;
  std::string SeName, ChangeBackgroundName;  // may be empty; the background changes after the line

  bool IsPlayer() const { return CharacterId == PlayerCharacterId; }
};
using Lines = std::vector<DuoDialogueLineData>;

struct DuoDialoguePageData {
  std::string BackgroundName;
  DuoDialogue::Lines Lines;
};

struct DuoDialogueData {
  DuoDialogueType Type = DuoDialogueType::Duo;
  std::string Title, SubTitle;  // the titles in the log
  std::string BgmName;          // may be empty
  bool IsGroundVisible = true;
  std::vector<DuoDialogueCharaPlacement> Charas;
  std::vector<DuoDialoguePageData> Pages;

  bool IsMulti() const { return Type == DuoDialogueType::Multi; }
};

constexpr std::string_view talkSeName = "devereru_duobattle_talk_se";  // the sound of lines without one of their own

// ---- read from the master data; none if the dialogue doesn't exist
std::optional<DuoDialogueData> CreateDevereruDuoDialogue(int scenarioId);  // by the id of its title
std::optional<DuoDialogueData> CreateStoryRallyDuoDialogue(int duoDialogueId);

// The lines of a duo battle's characters in one of its stages. Lines of the character `left` get position 1,
// all others position 2.
Lines DevereruLines(Manager::EventId event, int dialogueGroup, int dialogueSet, int stage, CharaId left);
// Places the figures from left to right.
std::vector<DuoDialogueCharaPlacement> PlaceInOrder(const std::vector<Manager::MissionCharaId>& figures);

}  // namespace DuoDialogue
