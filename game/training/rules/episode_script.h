// EpisodeScript: one episode of a run, command by command. It takes the branches, applies the gains, and records and
// saves as much as a resumed run needs. Whoever plays it shows the commands:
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
  // Its saves name `timing`. With startOnTheWay it goes on behind the last command that the run has recorded.
  // The story must outlive it.
  EpisodeScript(IkuseiDataManager& data, IkuEpiId id, const story::StoryInfo& story, ComebackTimingType timing,
                bool startOnTheWay = false);

  bool Step();  // to the next command; false at the end
  const story::Command& Command() const { return cursor.Object(); }
  const story::CommandInfo& Current() const { return cursor.Current(); }
  bool IsLast() const { return cursor.next == story::noCommand; }
  void Stop() { cursor.next = story::noCommand; }  // for the command EndScript

  bool IsGain() const { return Command().As<story::IkuGetCommandType::Status>(); }
  struct Gained {
    NoticeInfo notice;
    std::optional<StageResult> skills;  // what fired after it; only the two frames of a turn show it
  };
  Gained Gain();

  void Select(int selectionId, int selectionNo, const std::string& selectedText);  // a choice's answer, from 1

  // The script has sent the run back to turn 1. After Finish the frame's other episodes are dropped, and OnStartTurn
  // follows.
  bool GoesToTurnStart() const { return goesToTurnStart; }

  // Returns what it ends with: a gain of the mode's, and a cold. ClearCurrentEpisodeState is due when they have been
  // shown.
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
