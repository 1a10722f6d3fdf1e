/*
 * Carries out the device's services on a computer with SDL, system calls and plain files. What a
 * computer can't do, such as vibrating or receiving pushed messages, becomes a line in device.log
 * through Write. Callers reach all this through Device(), which gives the object set by UseDevice
 * precedence over the built-in one.
 */
#include "util/platform/device.h"

#include <SDL_clipboard.h>
#include <SDL_misc.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <filesystem>

#include "core/crypto.h"
#include "core/date_time.h"
#include "core/files.h"
#include "core/random.h"
#include "engine/web/web_page.h"
#include "util/debug.h"
#include "util/features.h"
#include "util/storage/files.h"

static utsname Names() {
  utsname names{};
  uname(&names);
  return names;
}

std::string DeviceServices::System() { return fmt::format("{} {}", Names().sysname, Names().release); }
std::string DeviceServices::Model() { return Names().machine; }
// Hashes the machine's id and keeps 32 hex digits, which is 128 bits. Where the file can't be
// read, the host name is hashed instead, so the id then changes with that name.
std::string DeviceServices::Id() {
  return ToHex(Sha256(Files::Read("/etc/machine-id").value_or(Names().nodename))).substr(0, 32);
}

static void Write(std::string_view line) {
  constexpr uintmax_t longest = 1 << 20;
  const std::string log = Util::DataPath() + "/device.log";
  const std::string time = DateTime::Now().ToText("yyyy-MM-dd HH:mm:ss");
  std::error_code isNew;
  // For a missing file file_size returns the largest number, which would pass the comparison; the
  // error code keeps that case from deleting. The size is checked before appending, so the log can
  // exceed the limit by its last line until the next call.
  if (std::filesystem::file_size(log, isNew) > longest && !isNew) (void)Files::Delete(log);
  const auto written = Files::Append(log, fmt::format("{} {}\n", time, line));
  if (!written) Debug::LogError(written.error());
}

void DeviceServices::Share(const std::string& text, const std::string& link, const std::string& picture) {
  CopyToClipboard(text + link);
  OpenUrl(picture.empty() ? link : "file://" + picture.substr(0, picture.rfind('/')));
}

void DeviceServices::OpenUrl(const std::string& address) {
  // The log gets the address only up to the question mark, which keeps the query's values out of
  // it.
  if (SDL_OpenURL(address.c_str()) != 0)
    Debug::LogWarningFormat("{} can't be shown", address.substr(0, address.find('?')));
}

bool DeviceServices::IsSafeBrowsingSupported() { return WebPage::IsInstalled(); }
void DeviceServices::ShowBrowserTab(const std::string& address, DeepLinkHandler onDeepLink,
                                    std::function<void()> onFinished) {
  Features::ShowBrowserTab(address, std::move(onDeepLink), std::move(onFinished));
}
void DeviceServices::DismissBrowserTab() { Features::DismissBrowserTab(); }

void DeviceServices::CopyToClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

bool DeviceServices::Vibrate(int64_t milliseconds, int amplitude) {
  Write(fmt::format("vibrates for {} ms with {} of 255", milliseconds, amplitude));
  return true;
}

// Dividing between the multiplications keeps the numbers small: 4194304 pages of 4096 bytes give
// 4096, then 16777216 kilobytes, then 16384 megabytes.
int DeviceServices::MemoryMegabytes() { return int(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024); }

bool DeviceServices::HasNetwork() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return true;  // unknown: assume there is one, and let the request fail
  // Frees the whole list on both ways out of the function.
  const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> first(all, freeifaddrs);
  // One running interface besides loopback is enough. This doesn't tell whether a server can be
  // reached.
  for (const ifaddrs* one = all; one; one = one->ifa_next)
    if ((one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK)) return true;
  return false;
}

// The id is made once and then read from its file. If saving fails, this call still returns an id,
// but the next one makes another.
std::string DeviceServices::AttributionId() {
  const std::string path = Util::DataPath() + "/installation_id";
  if (const auto id = Util::LoadText(path)) return *id;
  const std::string id = fmt::format("{:08x}{:08x}", SecureNumber(), SecureNumber());
  Util::TrySaveText(path, id);
  return id;
}

void DeviceServices::SendEvent(std::string_view name, const EventValues& values) {
  std::string line = fmt::format("event {}", name);
  for (const auto& [key, value] : values) line += fmt::format(" {}={}", key, value);
  Write(line);
}

void DeviceServices::StartAttribution(const std::string& /*secret*/, const std::string& appId, bool isDebug,
                                      ConversionHandler onConversion) {
  Write(fmt::format("install attribution of {}{}", appId, isDebug ? ", with its log" : ""));
  // Runs before StartAttribution returns, so the caller must be ready for the answer when it
  // calls.
  onConversion(Conversion::DataReceived, R"({"status":"organic"})");  // no advertisement leads to a computer's build
}

void DeviceServices::SubscribeToMessages(std::string_view topic) {
  Write(fmt::format("no messages about {}: they only reach phones", topic));
}

void DeviceServices::UnsubscribeFromMessages(std::string_view topic) {
  Write(fmt::format("no more messages about {}", topic));
}

// Outlives accounts: the device.
static DeviceServices* replacement = nullptr;

DeviceServices& Device() {
  // Outlives accounts: the device.
  static DeviceServices computer;
  return replacement ? *replacement : computer;
}
// Keeps only the pointer. The caller owns the object and has to pass null before destroying it.
void UseDevice(DeviceServices* device) { replacement = device; }
