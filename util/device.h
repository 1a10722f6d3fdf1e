// What the device and the services around the game do for it. On a computer people see it in another way: what is
// shared goes to the clipboard and its picture's folder opens, the rest are lines in device.log beside the player's
// files.
#pragma once

#include "core/ordered_map.h"

class DeviceServices {
 public:
  virtual ~DeviceServices() = default;

  virtual std::string System();  // "Linux 6.1"
  virtual std::string Model();
  virtual std::string Id();  // stays the same, and no other device has it

  virtual void Share(const std::string& text, const std::string& link, const std::string& picture);  // a path, or empty
  virtual void OpenUrl(const std::string& address);  // in the browser
  virtual void CopyToClipboard(const std::string& text);
  virtual bool Vibrate(int64_t milliseconds, int amplitude);  // 0 to 255
  virtual int MemoryMegabytes();                              // in all
  virtual bool HasNetwork();                                  // of whatever kind

  // Install attribution.
  virtual std::string AttributionId();  // of this installation
  using EventValues = OrderedMap<std::string, std::string>;
  virtual void SendEvent(std::string_view name, const EventValues& values);

  // Crash reports: what is known when the game crashes.
  virtual void SetCrashKey(std::string_view key, std::string_view value);
  virtual void AddCrashLine(std::string_view line);
  virtual void ReportException(const std::exception& exception);
};

DeviceServices& Device();
void UseDevice(DeviceServices* device);  // for tests; null: this one
