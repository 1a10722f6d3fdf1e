#include "data/data_manager.h"

#include <ctime>

namespace Manager {

// Returns the time in Japan, in whatever time zone the server writes it: the game's days are Japan's.
static std::optional<DateTime> ReadInJapan(std::string_view text) {
  const size_t zone = std::min(text.find_first_of("Z+-", std::size("yyyy-MM-dd")), text.size());
  const auto time = DateTime::Parse(text.substr(0, zone));
  if (!time || zone == text.size()) return time;
  tm read{};
  if (!strptime(std::string(text.substr(zone)).c_str(), "%z", &read)) return {};
  return *time + TimeSpan::FromHours(9) - TimeSpan::FromSeconds(double(read.tm_gmtoff));
}

void DataManager::SetServerTime(std::string_view server_time) {
  const auto time = ReadInJapan(server_time);
  if (!time)  // keeps the clock as it is
    return Debug::LogErrorFormat("error set server time: the reply's header x-time is \"{}\"", server_time);
  SetServerTime(*time);
}

void DataManager::SetServerTime(DateTime _server_time) {
  server_time = _server_time;
  time_ref = Time::Real();
}

DateTime DataManager::GetAcutalServerTime() const { return server_time.AddSeconds(Time::Real() - time_ref); }
TimeSpan DataManager::GetTimeDifference(DateTime target) const { return target - GetAcutalServerTime(); }

}  // namespace Manager
