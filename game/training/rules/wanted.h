// What brings a character in training nearer to a form.
#pragma once

#include "training/rules/scores.h"

namespace Ikusei {

// The missing characteristic that counts most; none when all are held.
CharacteristicId MostWanted(const KakuseiTerms& terms, Characteristics held);
KakuseiTerms TermsOf(MissionCharaId form);

}  // namespace Ikusei
