/*
 * Passes frames between two processes through three buffers in a shared memory file. Each side
 * owns one buffer, and `between` names the third. Publish and Take swap their own index with it in
 * one atomic step, so the two sides never own the same buffer.
 */
#include "engine/web/shared_picture.h"

#include <sys/mman.h>
#include <unistd.h>
#include <atomic>

namespace {

// Lies above the indices 0 to 2, so that index and flag fit into one atomic value: a fresh buffer
// 1 is 5.
constexpr uint32_t isFresh = 4;  // a flag on the buffer between the two sides: it wasn't shown yet
constexpr size_t headSize = 4096;
constexpr size_t bufferSize = size_t(SharedPicture::maxSide) * SharedPicture::maxSide * sizeof(uint32_t);
constexpr size_t fileSize = headSize + 3 * bufferSize;  // only parts that were drawn on use memory

}  // namespace

struct SharedPicture::Shared {
  std::atomic<uint32_t> between;
  struct {
    int width, height;
  } sizes[3];
};

std::unique_ptr<SharedPicture> SharedPicture::Create() {
  const int file = memfd_create("picture", MFD_CLOEXEC);
  if (file < 0) return nullptr;
  // A new file reads as zeros, so `between` starts as buffer 0 without the flag, which leaves 1
  // and 2 for the two sides.
  if (ftruncate(file, fileSize) == 0) return Map(file, 1);
  close(file);
  return nullptr;
}

std::unique_ptr<SharedPicture> SharedPicture::Open(int file) { return Map(file, 2); }

// Takes over the file: it is closed here on failure, otherwise by the destructor.
std::unique_ptr<SharedPicture> SharedPicture::Map(int file, uint32_t own) {
  void* memory = mmap(nullptr, fileSize, PROT_READ | PROT_WRITE, MAP_SHARED, file, 0);
  if (memory != MAP_FAILED)
    return std::unique_ptr<SharedPicture>(new SharedPicture(file, static_cast<Shared*>(memory), own));
  close(file);
  return nullptr;
}

SharedPicture::~SharedPicture() {
  munmap(shared_, fileSize);
  close(file_);
}

uint32_t* SharedPicture::Pixels(uint32_t buffer) const {
  return reinterpret_cast<uint32_t*>(reinterpret_cast<std::byte*>(shared_) + headSize + buffer * bufferSize);
}

SharedPicture::Frame SharedPicture::Begin(int width, int height) {
  shared_->sizes[own_] = {width, height};
  return {width, height, Pixels(own_)};
}

void SharedPicture::Publish() {
  own_ = shared_->between.exchange(own_ | isFresh, std::memory_order_acq_rel) & ~isFresh;
}

bool SharedPicture::Take() {
  // Without this check, a second Take would swap the newest frame for an older one.
  if (!(shared_->between.load(std::memory_order_relaxed) & isFresh)) return false;
  own_ = shared_->between.exchange(own_, std::memory_order_acq_rel) & ~isFresh;
  return true;
}

SharedPicture::Frame SharedPicture::Taken() const {
  return {shared_->sizes[own_].width, shared_->sizes[own_].height, Pixels(own_)};
}
