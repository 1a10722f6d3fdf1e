// Title::Wheel: the motion of a drum-style picker. Positions are measured in entries, speeds in entries per second.
#pragma once

namespace Title {

struct Wheel {
  bool isLoop = true;                    // the list wraps around at its ends
  float scrollRectPlay = 0.5f;           // without isLoop: how many entries it can be pulled past its ends
  float drug = 0.9f;                     // how fast a glide slows down, in entries per second squared
  float maxSpeed = 10, minSpeed = 0.1f;  // a glide stops at minSpeed
  float slideSpeed = 1;                  // multiplies the speed at which the player lets go

  int contentCount = 0;
  float position = 0;  // the index of the entry in the centre; a fraction lies between two entries
  float speed = 0;

  int Selected() const;  // the entry nearest to the centre; halfway between two, the even one
  // The entry in this row. Row 0 shows entry 0. Before the first and after the last entry, a list that wraps repeats;
  // others have none there.
  std::optional<int> EntryAt(int row) const;
  float EntriesOf(float rows) const;  // how many entries a drag over this many row heights moves

  int MoveTo(float to);               // returns +1 or -1 if it has wrapped past the end or the start, else 0
  void Release(float rowsPerSecond);  // starts the glide when the player lets go
  bool SlowDown(float seconds);       // returns false once it has stopped
};

}  // namespace Title
