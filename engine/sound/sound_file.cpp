/*
 * Decodes sound from memory with libsndfile, which reads the bytes through the callbacks here. The
 * constructor checks the file and fills in its format; MoveTo and Read then count in frames.
 * Copies of a SoundFile share one decoder, and so one position.
 */
#include "engine/sound/sound_file.h"

#include <sndfile.h>

#include <cstring>

// The callbacks get a pointer to this, so it must stay in place while the handle is open. `file`
// must remain the first member, because make_shared initializes it by position.
struct SoundDecoder {
  ~SoundDecoder() { sf_close(handle); }  // which may be null

  std::string_view file;
  sf_count_t position = 0;
  SNDFILE* handle = nullptr;
};

static SoundDecoder& In(void* decoder) { return *static_cast<SoundDecoder*>(decoder); }

static sf_count_t Size(void* in) { return sf_count_t(In(in).file.size()); }
static sf_count_t Tell(void* in) { return In(in).position; }
static sf_count_t Seek(sf_count_t offset, int from, void* in) {
  const sf_count_t start = from == SEEK_CUR ? Tell(in) : from == SEEK_END ? Size(in) : 0;
  // Clamped so that Copy finds no negative rest: in 100 bytes, an offset of 20 from the end gives
  // 100, and -20 gives 80.
  return In(in).position = std::clamp<sf_count_t>(start + offset, 0, Size(in));
}
static sf_count_t Copy(void* to, sf_count_t count, void* in) {
  count = std::min(count, Size(in) - Tell(in));
  std::memcpy(to, In(in).file.data() + Tell(in), size_t(count));
  In(in).position += count;
  return count;
}

// Returns whether the file has one of the formats that the game's content uses. Otherwise, the library would try all
// formats that it knows.
static bool IsKnown(std::string_view file) {
  constexpr std::string_view starts[] = {"OggS", "RIFF", "fLaC"};
  return std::ranges::any_of(starts, [&](std::string_view start) { return file.starts_with(start); });
}

SoundFile::SoundFile(std::string_view file) : decoder_(std::make_shared<SoundDecoder>(file)) {
  if (!IsKnown(file)) throw BadSound("neither Ogg nor WAV nor FLAC");
  // In the library's order: length, seek, read, write, tell. There is no write, as the file is
  // only read.
  SF_VIRTUAL_IO memory{Size, Seek, Copy, nullptr, Tell};
  SF_INFO info{};
  decoder_->handle = sf_open_virtual(&memory, SFM_READ, &info, decoder_.get());
  if (!decoder_->handle) throw BadSound(sf_strerror(nullptr));
  constexpr int highestRate = 192'000;
  if (info.channels > 2 || info.samplerate <= 0 || info.samplerate > highestRate || info.frames <= 0)
    throw BadSound("neither mono nor stereo, or of an impossible length or rate");
  channels = info.channels;
  rate = info.samplerate;
  frames = info.frames;
}

void SoundFile::MoveTo(int64_t frame) { sf_seek(decoder_->handle, frame, SEEK_SET); }

std::vector<float> SoundFile::Read(int64_t most) {
  std::vector<float> samples(size_t(most * channels));
  const sf_count_t read = sf_readf_float(decoder_->handle, samples.data(), most);
  // The library counts frames: 300 stereo frames are 600 samples.
  samples.resize(size_t(std::max<sf_count_t>(read, 0) * channels));
  return samples;
}
