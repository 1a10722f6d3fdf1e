// Faults of the data that the game survives but the developers must see: a line in the log and, for them, a dialog.
#pragma once

#include "engine/callback.h"

namespace DebugErrorUtil {

enum class ErrorNumber : int32_t {  // other numbers can be reported, too
  StoryLoadError = 9,
  ResourceError = 23,
  AssetFileError = 198,
  MasterData = 199,
  RankError = 221,
  CharacterInfoError = 222,
  PayError = 560,
  APIManager_1 = 1003,
  NotEnoughMemory = 1007,
  APIManager_2 = 1101,
  NullReference = 1113,
  APIManager_3 = 1113,
  GetStruct = 1981,
  LoginBonusHeroineBirthday = 1982,
  NotFoundTemplate = 2001,
  OutOfRange = 2002,
  OufOfRangeScenario = 2003,
  APIError = 2004,
  LoginBonusAssets = 2005,
  NullIKUSEI = 7426,
  APIManager_4 = 9376,
  AccountCreateError = 9378,
  ErrorWindowError = 23984,
};

void OpenErrorWindow(ErrorNumber errorNumber, std::string_view message, Callback<> closeFunc = {});

}  // namespace DebugErrorUtil
