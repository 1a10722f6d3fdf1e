// Title::Wheel: the motion of a drum-style picker. Positions count entries, speeds entries a second.
#pragma once

namespace Title {

struct Wheel {
  bool isLoop = true;           // the list wraps around
  float scrollRectPlay = 0.5f;  // otherwise it can be pulled this far past its ends
  float drug = 0.9f;            // the deceleration of a glide
  float maxSpeed = 10, minSpeed = 0.1f;
  float slideSpeed = 1;  // factor on the speed at the release

  int contentCount = 0;
  float position = 0;  // the entry here lies in the centre
  float speed = 0;

  int Selected() const;                       // the nearest entry; a tie goes to the even one
  std::optional<int> EntryAt(int row) const;  // rows count on past the ends
  float EntriesOf(float rows) const;          // how far a drag over so many row heights turns it

  int MoveTo(float to);  // +1 or -1 when it has wrapped past the end or the start, else 0
  void Release(float rowsPerSecond);
  bool SlowDown(float seconds);  // false once it has come to rest
};

}  // namespace Title
