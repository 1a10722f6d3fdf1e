/*
 * Decodes a film on a thread of its own, into a short queue that PictureAt empties. The caller's
 * time and size go to the thread through wanted_ and size_; pictures come back through ahead_, and
 * used bitmaps through spare_ for the next ones. One mutex guards this exchange, and changed_
 * wakes either side after a change. The thread decodes without holding the mutex, so a caller
 * isn't held up by a slow picture unless it asked to wait.
 */
#include "engine/video/film_decoder.h"

#include "engine/time.h"
#include "engine/video/film_library.h"

namespace {

// Reads a film as if it began again at each end.
class Rounds {
 public:
  explicit Rounds(FilmReader& reader) : reader_(reader) {}

  // Times run on over the rounds: in a film of 8 s, the picture at 0.5 s of the second round gets
  // 8.5. If there is none even after going back to the start, the film is empty.
  double Next() {
    std::optional<double> time = reader_.Next();
    if (!time) {
      ++round_;
      reader_.Seek(0);
      time = reader_.Next();
    }
    if (!time) throw std::runtime_error("it holds no pictures");
    return last_ = round_ * reader_.Length() + *time;
  }

  // Skips pictures that are much too late. Key frames may be rare, so it doesn't seek again before it has got there.
  void CatchUp(double time) {
    constexpr double farBehind = 2;
    // After a seek, last_ stays below sought_ until decoding has come from the key frame to the
    // time sought.
    if (time - last_ < farBehind || last_ < sought_) return;
    sought_ = time;
    // For time 10 in a film of 8 s this is round 1, and the seek goes to 2 s.
    round_ = std::floor(time / reader_.Length());
    reader_.Seek(time - round_ * reader_.Length());
  }

 private:
  FilmReader& reader_;
  double round_ = 0, last_ = 0, sought_ = 0;
};

Vec2 SizeOf(const Bitmap& bitmap) { return {float(bitmap.Width()), float(bitmap.Height())}; }

}  // namespace

FilmDecoder::FilmDecoder(std::string path, bool waits)
    : waits_(waits), thread_([this, path = std::move(path)] { Run(path); }) {}

FilmDecoder::~FilmDecoder() {
  std::unique_lock lock(mutex_);
  // Set under the mutex, or the thread could miss it between its check and its wait. The mutex
  // must be free again before join, as the thread needs it to finish.
  isEnding_ = true;
  lock.unlock();
  changed_.notify_all();
  thread_.join();
}

bool FilmDecoder::IsOpen() {
  std::unique_lock lock(mutex_);
  if (waits_) changed_.wait(lock, [this] { return isOpen_ || error_; });
  return isOpen_;
}

std::optional<std::string> FilmDecoder::Error() {
  const std::lock_guard lock(mutex_);
  return error_;
}

const Bitmap* FilmDecoder::PictureAt(double time, Vec2 size) {
  std::unique_lock lock(mutex_);
  wanted_ = time + timeSlack;
  size_ = size;
  bool isNew = false;
  changed_.wait(lock, [&] {
    // Taking pictures makes room in the queue, so the thread is woken even when this call then
    // waits for it.
    isNew |= TakeDue();
    changed_.notify_all();
    return !waits_ || !ahead_.empty() || error_;
  });
  return isNew && SizeOf(shown_) == size ? &shown_ : nullptr;
}

bool FilmDecoder::TakeDue() {
  bool isAny = false;
  for (; !ahead_.empty() && ahead_.front().time <= wanted_; ahead_.pop_front()) {
    // Of several due pictures only the last stays in shown_; the bitmaps of the others are used
    // again.
    spare_.push_back(std::exchange(shown_, std::move(ahead_.front().pixels)));
    isAny = true;
  }
  return isAny;
}

// ---- on its thread

void FilmDecoder::Run(const std::string& path) {
  try {
    const auto reader = FilmLibrary::Get().Open(path);
    // Written without the mutex: callers read sound_ and length_ only after isOpen_, which is set
    // later under it.
    sound_ = reader->ReadSound();
    length_ = reader->Length();
    Decode(*reader);
  } catch (const std::exception& error) {
    const std::lock_guard lock(mutex_);
    error_ = error.what();
  }
  changed_.notify_all();
}

void FilmDecoder::Decode(FilmReader& reader) {
  constexpr size_t mostAhead = 3;
  Rounds rounds(reader);
  Bitmap pixels;
  std::unique_lock lock(mutex_);
  isOpen_ = true;
  while (true) {
    changed_.notify_all();
    // Nothing is decoded until the first PictureAt gives a size.
    changed_.wait(lock, [&] { return isEnding_ || (size_ != Vec2{} && ahead_.size() < mostAhead); });
    if (isEnding_) return;
    const auto [wanted, size] = std::pair(wanted_, size_);
    for (; pixels.IsEmpty() && !spare_.empty(); spare_.pop_back()) pixels = std::move(spare_.back());
    lock.unlock();

    rounds.CatchUp(wanted);
    const double time = rounds.Next();
    // A picture whose time is over already isn't copied, which saves work while catching up: one
    // at 1.00 s that lasts 0.04 s is late for 1.05 s. Its bitmap stays in pixels for the next
    // round of the loop.
    const bool isLate = time + reader.PictureSeconds() < wanted - timeSlack;
    if (SizeOf(pixels) != size) pixels = Bitmap(int(size.x), int(size.y));
    if (!isLate) reader.Copy(pixels.Pixels(), pixels.Width(), pixels.Height());

    lock.lock();
    if (!isLate) ahead_.push_back({time, std::exchange(pixels, {})});
  }
}
