// Title::TimeMachineController: the window that sets the developers' clock: development servers answer every request as
// if it were that time.
#pragma once

#include "boot/debug/menu/debug_window.h"
#include "core/date_time.h"

class Toggle;

namespace Title {

class ScrollDropdown;

class TimeMachineController : public DebugWindow {
 public:
  void Init();
  void Open() override;
  void Close() override;  // reloads the title if a time has just been stored
  static void Describe(Description& d);

 private:
  enum Unit { Year, Month, Day, Hour, Minute, unitCount };

  void Fill(Unit unit, int last);
  void ResizeDay();
  void SetWheels();
  void Travel(DateTime time, std::string_view prefix);  // prefix: tells in the window where the time comes from
  void UpdateStatusView(std::string_view prefix);

  void ChangeTime();
  void SetCurretnTime();
  void ForceTextUpdate(std::string text);
  void SetToggle(bool isOn);          // on: no dialog appears when the day changes
  void SetSaveTimeToggle(bool isOn);  // on: stores the time, so that it survives a restart

  std::array<Ref<ScrollDropdown>, unitCount> dropdowns;
  Ref<InputField> forceText;
  Ref<Text> timeStatusView;
  Ref<Toggle> saveTimeDataCheckToggle;

  DateTime currentTime;
  bool changeMemoedTimeToggle = false;  // whether the stored time has been changed in this window
};

}  // namespace Title
