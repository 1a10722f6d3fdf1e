// EpisodeScript: runs one episode command by command. It chooses the branches, applies the gains, and records and saves
// what a resumed run needs. The caller shows the commands:
//
//   EpisodeScript script(data, id, story, timing);
//   while (script.Step()) {
//     if (script.IsGain()) Show(script.Gain().notice);
//     else if (const auto* line = script.Command().As<story::Z8ChatCommandType::Show>()) ...
//   }
//   for (const NoticeInfo& notice : script.Finish()) Show(notice);
#pragma once

#include "story/script/cursor.h"
#include "training/rules/stages.h"

namespace Ikusei {

class EpisodeScript {
 public:
  // `timing`: the stage at which the run resumes if it is interrupted meanwhile. startOnTheWay: continues after the
  // last recorded command. `story` must outlive this object.
  EpisodeScript(IkuseiDataManager& data, IkuEpiId id, const story::StoryInfo& story, ComebackTimingType timing,
                bool startOnTheWay = false);

  bool Step();  // goes to the next command; false at the end
  const story::Command& Command() const { return cursor.Object(); }
  const story::CommandInfo& Current() const { return cursor.Current(); }
  bool IsLast() const { return cursor.next == story::noCommand; }
  void Stop() { cursor.next = story::noCommand; }  // for the command EndScript

  bool IsGain() const { return Command().As<story::IkuGetCommandType::Status>(); }
  struct Gained {
    NoticeInfo notice;
    // The skills that the gain has triggered. Only the two frames of a turn show them.
    std::optional<StageResult> skills;
  };
  Gained Gain();

  // selectionNo: the player's answer, from 1.
  void Select(int selectionId, int selectionNo, const std::string& selectedText);

  // The script sends the run back to turn 1. After Finish, the other episodes of the frame are dropped, and OnStartTurn
  // follows.
  bool GoesToTurnStart() const { return goesToTurnStart; }

  // Returns what the episode's end brings: perhaps a gain from the mode, and a cold. Call ClearCurrentEpisodeState when
  // they have been shown.
  Notices Finish();

 private:
  std::optional<StageResult> FireSkills();
  void ApplyBranch();
  void BranchIf(bool holds);

  IkuseiDataManager& data;
  IkuEpiId id;
  ComebackTimingType timing;
  story::StoryCursor cursor;
  bool goesToTurnStart = false;
};

}  // namespace Ikusei
