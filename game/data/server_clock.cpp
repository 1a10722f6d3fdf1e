#include "data/data_manager.h"

namespace Manager {

void DataManager::SetServerTime(std::string_view server_time) {
  const auto time = DateTime::Parse(server_time);
  if (!time) return Debug::LogError("error set server time");  // the clock goes on
  SetServerTime(*time);
}

void DataManager::SetServerTime(DateTime _server_time) {
  server_time = _server_time;
  time_ref = Time::Real();
}

DateTime DataManager::GetAcutalServerTime() const { return server_time.AddSeconds(Time::Real() - time_ref); }
TimeSpan DataManager::GetTimeDifference(DateTime target) const { return target - GetAcutalServerTime(); }

}  // namespace Manager
