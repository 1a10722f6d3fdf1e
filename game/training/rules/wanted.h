// Which characteristic brings a character in training closer to a form.
#pragma once

#include "training/rules/scores.h"

namespace Ikusei {

// The missing characteristic that counts most; `none` if there is no missing one.
CharacteristicId MostWanted(const KakuseiTerms& terms, Characteristics held);
KakuseiTerms TermsOf(MissionCharaId form);

}  // namespace Ikusei
