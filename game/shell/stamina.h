// Stamina: TP or MP as a gauge shows it, and how it recovers between two replies of the server.
#pragma once

#include "core/date_time.h"

struct Stamina {
  int points = 0;
  int maximum = 0;  // stamina recovers by itself up to here
  int cap = 0;      // items raise it further; the second bar is full here
  DateTime nextPoint;
  int minutesPerPoint = 0;

  bool IsFull() const { return points >= maximum; }
  float Fill() const;
  float OverFill() const;
  std::string Label(std::string_view overColourTag) const;
  void Recover(DateTime now);                 // adds the points that are due
  std::string Countdown(DateTime now) const;  // minutes and seconds only
};

enum class StaminaKind { TP, MP };
Stamina RecoverStored(StaminaKind kind);  // the player's, after adding the points that are due by now to the store
