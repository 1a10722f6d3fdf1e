/*
 * Keeps currentTime, the clock in ApiManager, the text field and five wheels in step. A turned
 * wheel, typed text and the button for the real time all go through Travel, which sets the clock
 * and the texts. The wheels are then set to match, except after a turn, when just the list of days
 * is adapted. Storing the time for the next start is a separate switch.
 */
#include "boot/debug/clock/time_machine_controller.h"

#include "boot/debug/clock/memoed_last_time.h"
#include "boot/debug/clock/scroll_dropdown.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/master/server_now.h"
#include "engine/description.h"
#include "engine/text/text.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/toggle.h"
#include "net/api_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

using namespace Manager;
using namespace Z8::Debug_MemoedLastTime;

namespace Title {

static const KnownComponent<TimeMachineController> knownTimeMachineController;

// In the order of Unit. An entry's index is its value minus this one: the year 2025 is entry 7.
constexpr std::array MIN_VALUE{2018, 1, 1, 0, 0};  // the first entry of each wheel
constexpr std::string_view DATE_FORMAT = "yyyy/MM/dd HH:mm";

void TimeMachineController::Init() {
  ApiManager& api = *ApiManager::Instance();
  if (Util::IsDevelopmentEnvironment()) {
    currentTime = api.DeveloperTime().value_or(ServerNow());
    UpdateStatusView("設定時間：");
  } else {
    api.SetDevSetTime(DateTime::Min);
  }
  // Going through SetSaveTimeToggle here would overwrite the stored time and make Close reload the
  // title.
  saveTimeDataCheckToggle->SetQuietly(GetIsDevLastSetTime());
  for (const Ref<ScrollDropdown>& wheel : dropdowns) {
    wheel->Init();
    wheel->OnValueChanged.Add(*this, [this](int) { ChangeTime(); });
  }
  // Reaches 50 years ahead, but at least to 2038: from 2025 the last entry is 2075. The days are
  // left to SetWheels, as their number depends on the month.
  Fill(Year, std::clamp(currentTime.Year() + 50, 2038, DateTime::Max.Year()));
  Fill(Month, 12);
  Fill(Hour, 23);
  Fill(Minute, 59);
  SetWheels();
}

void TimeMachineController::Open() {
  DebugWindow::Open();
  dropdowns[Year]->Select();
}

void TimeMachineController::Close() {
  // Reloads the title only if the switch was used and a time is stored now. Switching it off, or
  // just turning the wheels, closes the window as usual.
  if (!changeMemoedTimeToggle || !GetIsDevLastSetTime()) return DebugWindow::Close();
  GameData::ResetLastCheckTime();
  SceneManager::Instance()->LoadScene("Title");
}

// ---- the wheels

void TimeMachineController::Fill(Unit unit, int last) {
  ScrollDropdown& wheel = *dropdowns[unit];
  wheel.Contents.clear();
  for (int value = MIN_VALUE[unit]; value <= last; ++value) wheel.Contents.push_back(std::to_string(value));
  // Keeps the selected index if the new list still has it. With the 31st selected, a list of 30
  // days ends at index 29, so the 30th is selected.
  wheel.UpdateContent();
}

void TimeMachineController::ResizeDay() { Fill(Day, DateTime::DaysInMonth(currentTime.Year(), currentTime.Month())); }

void TimeMachineController::SetWheels() {
  // Must come first: if the wheel still had the 28 days of February, the 31st of March would be
  // cut back to the 28th.
  ResizeDay();
  const std::array values{currentTime.Year(), currentTime.Month(), currentTime.Day(), currentTime.Hour(),
                          currentTime.Minute()};
  for (size_t unit = 0; unit < unitCount; ++unit) dropdowns[unit]->UpdateContent(values[unit] - MIN_VALUE[unit]);
}

// Doesn't set the wheels, some of which may still be turning.
void TimeMachineController::ChangeTime() {
  const auto value = [this](Unit unit) { return MIN_VALUE[unit] + dropdowns[unit]->SelectedValue(); };
  // The wheels turn one by one and can pass through dates that don't exist. Going from 31 January
  // 2025 to February gives min(31, 28) = 28.
  const int day = std::min(value(Day), DateTime::DaysInMonth(value(Year), value(Month)));
  Travel(DateTime(value(Year), value(Month), day, value(Hour), value(Minute)), "変更時間：");
  // Needs the month that Travel has just put into currentTime.
  ResizeDay();
}

// ---- the time

void TimeMachineController::Travel(DateTime time, std::string_view prefix) {
  // Set first, because UpdateStatusView prints it.
  currentTime = time;
  ApiManager::Instance()->SetDevSetTime(time);
  UpdateStatusView(prefix);
}

void TimeMachineController::UpdateStatusView(std::string_view prefix) {
  forceText->SetText(currentTime.ToText(DATE_FORMAT));
  timeStatusView->SetText(std::string(prefix) + forceText->GetText());
}

void TimeMachineController::SetCurretnTime() {
  Travel(DateTime::Now(), "リアル時間：");
  SetWheels();
  // Returning to the real time also deletes the stored one, which would otherwise be back after a
  // restart.
  SetSaveTimeToggle(false);
}

// Refuses a year that the wheel lacks, because the next turn of any wheel would replace it.
void TimeMachineController::ForceTextUpdate(std::string text) {
  const std::optional<DateTime> time = DateTime::Parse(text);
  // The cast covers both ends with one comparison: 2017 gives -1, which becomes a huge number. If
  // the wheel ends at 2075 it has 58 entries, so 2076 gives 58 and is refused. The field then
  // shows the current time again.
  if (!time || size_t(time->Year() - MIN_VALUE[Year]) >= dropdowns[Year]->Contents.size())
    return forceText->SetText(currentTime.ToText(DATE_FORMAT));
  Travel(*time, "直接入力：");
  SetWheels();
}

// ---- the switches

void TimeMachineController::SetToggle(bool isOn) { ApiManager::Instance()->dev_ignore_date_change_window = isOn; }

void TimeMachineController::SetSaveTimeToggle(bool isOn) {
  changeMemoedTimeToggle = true;
  saveTimeDataCheckToggle->SetQuietly(isOn);
  // Stores the time as it is at this moment. Travel doesn't store anything, so a later change
  // needs the switch again.
  isOn ? SaveDevLastSetTime(currentTime) : DeleteDevLastSetTime();
}

void TimeMachineController::Describe(Description& d) {
  using T = TimeMachineController;
  DebugWindow::Describe(d);
  d.Members<&T::dropdowns, &T::forceText, &T::timeStatusView, &T::saveTimeDataCheckToggle>();
  d.Members<&T::SetCurretnTime, &T::ForceTextUpdate, &T::SetToggle, &T::SetSaveTimeToggle>();
}

}  // namespace Title
