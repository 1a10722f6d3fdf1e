// What the rules of a run read from a training card.
#pragma once

#include "data/training/commu_tables.h"

namespace Ikusei {

ParamType AttributeOf(Manager::CardId card);

// What it can teach: its own characteristics, then those that it has gained by its level, the earliest first.
std::vector<Manager::IkuseiData::CardGiveCharacteristicTable::Info> GiftsOf(Manager::CardId card, int level);

}  // namespace Ikusei
