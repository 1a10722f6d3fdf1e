// Unpacker: unpacks asset packages on threads of their own.
#pragma once

#include "core/formats/bytes.h"
#include "engine/task.h"

namespace Manager {

class Unpacker {
 public:
  explicit Unpacker(int deviceMegabytes) : deviceMegabytes_(deviceMegabytes) {}

  struct Package {
    Bytes data;
    bool isWritten;  // whether the package was written to `path`; false if the device has no room
  };
  Task<OrError<Package>> Unpack(std::shared_ptr<const Bytes> packed, std::string path);

 private:
  // Two packages are unpacked at a time. But on a device with little memory, a large one is unpacked alone.
  bool HasRoomFor(bool isLarge) const { return running_ < (isLarge ? 1 : 2) && !isLargeRunning_; }

  const int deviceMegabytes_;
  int running_ = 0;
  bool isLargeRunning_ = false;
};

}  // namespace Manager
