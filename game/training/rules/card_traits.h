// What the rules of a run need to know about a training card.
#pragma once

#include "data/training/commu_tables.h"

namespace Ikusei {

ParamType AttributeOf(Manager::CardId card);

// The characteristics that the card can teach: first its own, then those that it has gained with its level, the
// earliest first.
std::vector<Manager::IkuseiData::CardGiveCharacteristicTable::Info> GiftsOf(Manager::CardId card, int level);

}  // namespace Ikusei
