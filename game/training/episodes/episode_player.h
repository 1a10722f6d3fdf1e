// EpisodePlayer: shows an episode, command by command. rules/episode_script.h takes its branches and saves it.
#pragma once

#include <deque>

#include "training/flow/ikusei_presenter.h"
#include "training/services/episode_resources.h"

namespace story {
class Command;
}

namespace Ikusei {

class EpisodeScript;

// What auto play adds to the time for which a line stays. `text` has a character in each piece.
double GetEpisodeTextWaitTimeInAuto(int textSpeedValue, const std::vector<std::string>& text);

class EpisodePlayer {
 public:
  explicit EpisodePlayer(IkuseiPresenter& presenter)
      : presenter(presenter), data(*presenter.data), view(presenter.view) {}

  // True when its script sends the run back to turn 1. One whose script can't be had is passed over.
  Task<bool> StartEpisode(IkuEpiId id, ComebackTimingType timing, EpisodeManner manner);
  // Brings screen and log to where an interrupted episode had last saved.
  Task<> PrepareRestartEpisode(IkuEpiId id);

 private:
  enum class Manner { play, skip, replay };

  // One command, and what its handler needs.
  struct Cue {
    const story::Command* command = nullptr;
    IkuEpiId id{};
    Manner manner{};
    EpisodeScript* script = nullptr;  // none in a replay
    bool fillBlackBG = false;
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

  // What a replay has still to show.
  std::deque<std::string> selectedTexts;
  std::deque<NoticeInfo> ikuGetNotices;
};

}  // namespace Ikusei
