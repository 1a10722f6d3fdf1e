// What the show of the fifth anniversary contains on each day: one country per day, and all countries on the last date.
#pragma once

#include "util/ids.h"

namespace Anniv5thLoginBonus {

using Manager::KuniType;

enum class LoginBonusType { Normal, Final };

LoginBonusType GetLoginBonusType();  // decided by the date alone
KuniType GetCountryType();           // the country to which a normal day belongs
std::string GetBgmName();

using CharacterIds = std::vector<int>;  // ids of mini characters, in the order of their places
const std::map<KuniType, CharacterIds>& GetAllCharacterIdDic();
const CharacterIds& GetCharacterIds();  // the characters of GetCountryType()

std::string CharaVoiceName(int number);  // number: the character's position among those of all countries, from 1

}  // namespace Anniv5thLoginBonus
