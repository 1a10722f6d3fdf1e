// The services of the device, and of other programs on it. A computer has replacements: shared texts go to the
// clipboard and the picture's folder opens, notifications appear on the desktop, crash reports stand in crash.log and
// all the rest in device.log, which begins anew at a megabyte, beside the player's files.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"

class DeviceServices {
 public:
  virtual ~DeviceServices() = default;

  virtual std::string System();  // "Linux 6.1"
  virtual std::string Model();   // such as "x86_64" on a computer
  virtual std::string Id();      // stays the same, and no other device has it

  // `picture` is the path of a picture file, or empty.
  virtual void Share(const std::string& text, const std::string& link, const std::string& picture);
  virtual void OpenUrl(const std::string& address);  // opens an address in the browser
  virtual void CopyToClipboard(const std::string& text);
  // `amplitude` is 0 to 255. Returns whether the device vibrates.
  virtual bool Vibrate(int64_t milliseconds, int amplitude);
  virtual int MemoryMegabytes();  // the device's whole memory
  virtual bool HasNetwork();      // whether there is a connection of any kind

  // A browser's tab over the game. On a computer it is a web page of the game's own, where players sign in each time.
  // onDeepLink gets the links with which the page calls the game; onFinished runs when the tab has closed.
  using DeepLinkHandler = std::function<void(const std::string& link)>;
  virtual bool IsSafeBrowsingSupported();
  virtual void ShowBrowserTab(const std::string& address, DeepLinkHandler onDeepLink, std::function<void()> onFinished);
  virtual void DismissBrowserTab();

  // Install attribution: a service that tells which advertisement led a player to the game.
  virtual std::string AttributionId();  // the attribution service's id of this installation
  using EventValues = OrderedMap<std::string, std::string>;
  virtual void SendEvent(std::string_view name, const EventValues& values);

  // The service's findings about the installation, and about links that opened the game: JSON, or an error's text.
  enum class Conversion { DataReceived, DataFailed, AppOpened, AppOpenFailed };
  using ConversionHandler = std::function<void(Conversion conversion, const std::string& payload)>;
  virtual void StartAttribution(const std::string& key, const std::string& appId, bool isDebug, ConversionHandler);

  // Crash reports. They contain the current value of each key, and the latest lines.
  virtual void SetCrashKey(std::string_view key, std::string_view value);
  virtual void AddCrashLine(std::string_view line);
  virtual void ReportException(const std::exception& exception);
  virtual void ReportUncaughtExceptions();  // from now on, also signals such as a segmentation fault

  // Messages that the makers push to all devices which have asked for a topic. Computers get none.
  struct PushHandlers {
    std::function<void(const std::string& sender, const std::string& messageId)> onMessage;
    std::function<void(const std::string& token)> onToken;  // the service's name for this device
  };
  virtual void ListenToMessages(PushHandlers) {}
  virtual void SubscribeToMessages(std::string_view topic);
  virtual void UnsubscribeFromMessages(std::string_view topic);

  // A local notification, due at a time by the device's clock, also when the game is closed by then. One with the same
  // number takes its place.
  struct Notification {
    int id;
    std::string title, text;
  };
  virtual void PlanNotification(Notification notification, DateTime time);
  virtual void CancelNotification(int id);
  virtual void CloseShownNotifications();
};

DeviceServices& Device();
void UseDevice(DeviceServices* device);  // replaces the device in tests; null: the device itself
