/*
 * Turns an error number and a message into a single report, which goes to the log as an error. In
 * debug builds the same report also opens as a dialog, as long as an ErrorManager exists to show
 * it. NameOf supplies the readable name in that report.
 */
#include "resources/debug_error_util.h"

#include "framework/windows/dialog.h"
#include "resources/error_manager.h"
#include "util/servers/environment.h"
#include "util/text.h"

namespace DebugErrorUtil {

// Searches the table from top to bottom. 1113 has two enumerators, NullReference and APIManager_3,
// and comes out as "NullReference".
static std::string NameOf(ErrorNumber errorNumber) {
  using enum ErrorNumber;
  static constexpr std::pair<ErrorNumber, std::string_view> names[] = {
      {StoryLoadError, "StoryLoadError"},
      {ResourceError, "ResourceError"},
      {AssetFileError, "AssetFileError"},
      {MasterData, "MasterData"},
      {RankError, "RankError"},
      {CharacterInfoError, "CharacterInfoError"},
      {PayError, "PayError"},
      {APIManager_1, "APIManager_1"},
      {NotEnoughMemory, "NotEnoughMemory"},
      {APIManager_2, "APIManager_2"},
      {NullReference, "NullReference"},
      {GetStruct, "GetStruct"},
      {LoginBonusHeroineBirthday, "LoginBonusHeroineBirthday"},
      {NotFoundTemplate, "NotFoundTemplate"},
      {OutOfRange, "OutOfRange"},
      {OufOfRangeScenario, "OufOfRangeScenario"},
      {APIError, "APIError"},
      {LoginBonusAssets, "LoginBonusAssets"},
      {NullIKUSEI, "NullIKUSEI"},
      {APIManager_4, "APIManager_4"},
      {AccountCreateError, "AccountCreateError"},
      {ErrorWindowError, "ErrorWindowError"}};
  for (const auto& [number, name] : names)
    if (number == errorNumber) return std::string(name);
  // Numbers that aren't in the table appear as plain digits, so 5 gives "5".
  return std::to_string(int(errorNumber));
}

void OpenErrorWindow(ErrorNumber errorNumber, std::string_view message, Callback<> closeFunc) {
  const bool isDebug = Util::IsDebug();
  // The number is padded to five digits: 9 becomes "00009". Outside debug mode the message and the
  // name stay empty.
  const std::string report = fmt::format("Error:{:05} {}\n{}\n\n", int(errorNumber), isDebug ? message : "",
                                         isDebug ? NameOf(errorNumber) : "");
  Debug::LogError(report);
  // On this path closeFunc is dropped without being called, so callers can't count on it to
  // continue.
  if (!isDebug || !Manager::ErrorManager::Instance()) return;
  Dialog::Notice("DebugError", report, std::move(closeFunc)).OrTapBeside().Show();
}

}  // namespace DebugErrorUtil
