#include "tools/content/sounds/samples.h"

#include <sndfile.h>

#include <mutex>
#include <stdexcept>

namespace Content {

namespace {

struct MemoryFile {
  Bytes data;
  size_t place = 0;

  sf_count_t Seek(sf_count_t offset, int whence) {
    const size_t start = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? place : data.size();
    return sf_count_t(place = start + size_t(offset));
  }
  sf_count_t Write(const void* bytes, sf_count_t size) {
    data.resize(std::max(data.size(), place + size_t(size)));
    data.replace(place, size_t(size), static_cast<const char*>(bytes), size_t(size));
    place += size_t(size);
    return size;
  }
};

MemoryFile& FileOf(void* file) { return *static_cast<MemoryFile*>(file); }

Bytes Encode(const Samples& sound, int format) {
  SF_VIRTUAL_IO io{};
  io.get_filelen = [](void* file) { return sf_count_t(FileOf(file).data.size()); };
  io.tell = [](void* file) { return sf_count_t(FileOf(file).place); };
  io.seek = [](sf_count_t offset, int whence, void* file) { return FileOf(file).Seek(offset, whence); };
  io.write = [](const void* data, sf_count_t size, void* file) { return FileOf(file).Write(data, size); };
  MemoryFile file;
  SF_INFO info{.samplerate = sound.rate, .channels = sound.channels, .format = format};
  static std::mutex opening;  // libsndfile keeps the outcome of opening in globals
  std::unique_lock lock(opening);
  SNDFILE* const encoder = sf_open_virtual(&io, SFM_WRITE, &info, &file);
  if (!encoder) throw std::runtime_error(sf_strerror(nullptr));
  lock.unlock();
  constexpr size_t piece = 8192;  // the Vorbis encoder keeps what it is given on the stack
  for (size_t at = 0; at < sound.values.size(); at += piece)
    sf_write_float(encoder, sound.values.data() + at, sf_count_t(std::min(piece, sound.values.size() - at)));
  sf_close(encoder);
  return std::move(file.data);
}

}  // namespace

Bytes ToVorbis(const Samples& sound) { return Encode(sound, SF_FORMAT_OGG | SF_FORMAT_VORBIS); }
Bytes ToWav(const Samples& sound) { return Encode(sound, SF_FORMAT_WAV | SF_FORMAT_PCM_16); }

}  // namespace Content
