// GameOverLine: decides when the game ends because jewels reach up to a line in the pot. They may touch it for a grace
// time, whose last seconds are counted down. When it has run out, the game is over.
#pragma once

namespace AF2026 {

class GameOverLine {
 public:
  static constexpr double GAME_OVER_CHECK_SECOND = 3;
  enum class Phase { Idle, Grace, Countdown, Finish };

  explicit GameOverLine(double graceTime) : graceTime(std::max(graceTime, GAME_OVER_CHECK_SECOND)) {}

  void Step(double seconds, bool isTouched) {  // isTouched: whether a jewel touches the line
    if (phase == Phase::Finish || isPaused) return;
    constexpr double slack = 1e-6;
    elapsed = isTouched ? elapsed + seconds : 0;
    const double left = graceTime - elapsed - slack;
    phase = !isTouched                       ? Phase::Idle
            : left <= 0                      ? Phase::Finish
            : left <= GAME_OVER_CHECK_SECOND ? Phase::Countdown
                                             : Phase::Grace;
  }

  // Pauses the check while a skill is running. Afterwards, the grace time starts from the beginning.
  void PauseGameOverCheck() {
    isPaused = true;
    if (phase != Phase::Finish) phase = Phase::Idle;
    elapsed = 0;
  }
  void ResumeGameOverCheck() { isPaused = false; }

  Phase Now() const { return phase; }
  bool IsInGameOverGraceTime() const { return phase != Phase::Idle; }
  int SecondsLeft() const { return std::max(1, int(std::ceil(graceTime - elapsed - 1e-6))); }

 private:
  double graceTime, elapsed = 0;
  Phase phase = Phase::Idle;
  bool isPaused = false;
};

}  // namespace AF2026
