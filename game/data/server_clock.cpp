#include "data/data_manager.h"

namespace Manager {

// The game's days are Japan's, but a time with a zone is read as the device's.
static TimeSpan FromDeviceToJapan() { return TimeSpan::FromHours(9) - (DateTime::Now() - DateTime::UtcNow()); }

void DataManager::SetServerTime(std::string_view server_time) {
  const auto time = DateTime::Parse(server_time);
  if (!time)  // the clock goes on
    return Debug::LogErrorFormat("error set server time: the reply's header x-time is \"{}\"", server_time);
  const bool hasZone = server_time.find_first_of("Z+-", std::size("yyyy-MM-dd")) != server_time.npos;
  SetServerTime(hasZone ? *time + FromDeviceToJapan() : *time);
}

void DataManager::SetServerTime(DateTime _server_time) {
  server_time = _server_time;
  time_ref = Time::Real();
}

DateTime DataManager::GetAcutalServerTime() const { return server_time.AddSeconds(Time::Real() - time_ref); }
TimeSpan DataManager::GetTimeDifference(DateTime target) const { return target - GetAcutalServerTime(); }

}  // namespace Manager
