/*
 * Works out how much TP or MP the player has by now from the stored points and the time of the
 * next one. StoredStamina combines the player's values with the global rules, Recover adds what is
 * due, and RecoverStored writes the points and the next time back, so that a later call continues
 * from there.
 */
#include "shell/stamina.h"

#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "util/conversions.h"

float Stamina::Fill() const { return IsFull() ? 1 : Util::ShareOf(points, maximum); }
float Stamina::OverFill() const { return Util::ShareOf(points - maximum, cap - maximum); }

std::string Stamina::Label(std::string_view overColourTag) const {
  if (points > maximum) return fmt::format("{}{}</color>/{}", overColourTag, points, maximum);
  return fmt::format("{}/{}", points, maximum);
}

void Stamina::Recover(DateTime now) {
  // With nextPoint at 12:00, 5 minutes per point and now at 12:11, this adds three points and
  // leaves nextPoint at 12:15. Points above the maximum are left alone.
  while (!IsFull() && nextPoint <= now) {
    ++points;
    if (!IsFull()) nextPoint = nextPoint + TimeSpan::FromMinutes(minutesPerPoint);
  }
}

std::string Stamina::Countdown(DateTime now) const {
  const TimeSpan left = nextPoint - now;
  return fmt::format("{:02}:{:02}", left.Minutes(), left.Seconds());
}

static Stamina StoredStamina(StaminaKind kind) {
  const Manager::PlayerMainInfo& player = *Manager::Store().main_info;
  const Manager::GlobalInfo& rules = *Manager::Store().global_info;
  // The limits of TP belong to the player, with a cap of twice the maximum; those of MP come from
  // the global rules.
  if (kind == StaminaKind::TP)
    return {player.tp, player.tp_max_val, 2 * player.tp_max_val, player.tp_next_recover_time, rules.recovery_time_tp};
  return {player.mp, rules.Default_MP, rules.MAX_MP, player.mp_next_recover_time, rules.recovery_time_mp};
}

Stamina RecoverStored(StaminaKind kind) {
  Stamina stamina = StoredStamina(kind);
  stamina.Recover(Manager::ServerNow());
  Manager::PlayerMainInfo& player = *Manager::Store().main_info;
  (kind == StaminaKind::TP ? player.tp : player.mp) = stamina.points;
  (kind == StaminaKind::TP ? player.tp_next_recover_time : player.mp_next_recover_time) = stamina.nextPoint;
  return stamina;
}
