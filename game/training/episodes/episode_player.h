// EpisodePlayer: plays an episode on the screen, command by command. rules/episode_script.h chooses its branches and
// saves the progress.
#pragma once

#include <deque>

#include "training/flow/ikusei_presenter.h"
#include "training/services/episode_resources.h"

namespace story {
class Command;
}

namespace Ikusei {

class EpisodeScript;

// The seconds that auto play adds for reading a line. textSpeedValue: from 0 (slow) to 3 (at once); `text` has one
// character in each element.
double GetEpisodeTextWaitTimeInAuto(int textSpeedValue, const std::vector<std::string>& text);

class EpisodePlayer {
 public:
  explicit EpisodePlayer(IkuseiPresenter& presenter)
      : presenter(presenter), data(*presenter.data), view(presenter.view) {}

  // Returns true if the episode's script sends the run back to turn 1. `timing`: the stage at which the run resumes if
  // it is interrupted meanwhile. An episode whose script can't be loaded is skipped.
  Task<bool> StartEpisode(IkuEpiId id, ComebackTimingType timing, EpisodeManner manner);
  // Restores screen and log to the last save of an interrupted episode.
  Task<> PrepareRestartEpisode(IkuEpiId id);

 private:
  enum class Manner { play, skip, replay };

  // A command with everything that its handler needs.
  struct Cue {
    const story::Command* command = nullptr;
    IkuEpiId id{};
    Manner manner{};
    EpisodeScript* script = nullptr;  // null in a replay
    bool fillBlackBG = false;         // see EpisodeManner
  };

  Task<> ShowTitleCutIn(IkuEpiId id);
  Task<> ProcessEpisodeEnd(Notices notices);
  void SetSkipping(bool isSkipping);
  float SpeedOf(const Cue& cue) const { return cue.manner == Manner::play ? data.EpisodePlaySpeed : 0; }

  Task<> Run(std::string commandType, Cue cue);
  Task<> Image(Cue cue);
  Task<> Model(Cue cue);
  Task<> Effect(Cue cue);
  Task<> Music(Cue cue);
  Task<> Title(Cue cue);
  Task<> Other(Cue cue);
  Task<> Selection(Cue cue);
  Task<> Gain(Cue cue);
  Task<> Chat(Cue cue);
  Task<> Speak(EpisodeInfo info, std::string chat);
  Task<> WaitForReader(std::vector<std::string> text);

  IkuseiPresenter& presenter;
  IkuseiDataManager& data;
  Ref<IkuseiViewManager> view;
  EpisodeResources resources;

  // The choices and gains that a replay has yet to show.
  std::deque<std::string> selectedTexts;
  std::deque<NoticeInfo> ikuGetNotices;
};

}  // namespace Ikusei
