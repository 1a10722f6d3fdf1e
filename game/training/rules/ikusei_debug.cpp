/*
 * Hands out one shared set of editable switches in a debug or editor build, and otherwise a
 * constant set that keeps its defaults.
 */
#include "training/rules/ikusei_debug.h"

#include "data/training/ikusei_util.h"

namespace Ikusei {

const IkuseiDebug& IkuseiDebug::Current() {
  static const IkuseiDebug off;
  return IkuseiUtil::IsDebugOrEditor() ? Edit() : off;
}

IkuseiDebug& IkuseiDebug::Edit() {
  // Outlives accounts: the developers'.
  static IkuseiDebug switches;
  return switches;
}

}  // namespace Ikusei
