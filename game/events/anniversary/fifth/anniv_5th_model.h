// What the fifth anniversary shows on which day: one country a day, and all of them on the last date.
#pragma once

#include "util/ids.h"

namespace Anniv5thLoginBonus {

using Manager::KuniType;

enum class LoginBonusType { Normal, Final };

LoginBonusType GetLoginBonusType();  // by the date alone
KuniType GetCountryType();           // of a normal day
std::string GetBgmName();

using CharacterIds = std::vector<int>;  // mini characters, in their places' order
const std::map<KuniType, CharacterIds>& GetAllCharacterIdDic();
const CharacterIds& GetCharacterIds();  // of a normal day

std::string CharaVoiceName(int number);  // number: from 1, in the order of all countries

}  // namespace Anniv5thLoginBonus
