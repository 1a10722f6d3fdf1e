// FilmDecoder: opens a film on a thread of its own and decodes a few pictures ahead. It goes round and round: its time
// runs on beyond the film's length.
#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/draw/bitmap.h"

class FilmReader;

class FilmDecoder {
 public:
  FilmDecoder(std::string path, bool waits);  // waits: calls block until the thread has caught up
  ~FilmDecoder();

  bool IsOpen();
  std::optional<std::string> Error();                    // if set, no more pictures will come
  double Length() const { return length_; }              // call Length and TakeSound once the film is open
  std::string TakeSound() { return std::move(sound_); }  // a WAV file, or empty

  // Returns the latest picture up to this time, valid until the next call, or null if there is no new one. Times must
  // never decrease. size: in pixels.
  const Bitmap* PictureAt(double time, Vec2 size);

 private:
  struct Picture {
    double time;
    Bitmap pixels;
  };
  void Run(const std::string& path);
  void Decode(FilmReader& reader);
  bool TakeDue();

  const bool waits_;
  double length_ = 0;
  std::string sound_;
  Bitmap shown_;

  std::mutex mutex_;  // protects all members below
  std::condition_variable changed_;
  bool isOpen_ = false, isEnding_ = false;
  std::optional<std::string> error_;
  double wanted_ = 0;
  Vec2 size_;  // not set until a picture is requested
  std::deque<Picture> ahead_;
  std::vector<Bitmap> spare_;
  std::thread thread_;
};
