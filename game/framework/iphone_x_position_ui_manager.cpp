/*
 * Moves rectangles to listed positions, with Counts as the one test of which entries are valid.
 * SetIphoneXPosition applies the valid ones, while CheckIsKeyDuplicateOrNull_Inspector only
 * reports the others. The order of the list matters, because the first entry for a rectangle wins.
 */
#include "framework/iphone_x_position_ui_manager.h"

#include "engine/description.h"
#include "engine/object.h"
#include "util/debug.h"

static const KnownComponent<IphoneXPositionUIManager> knownIphoneXPositionUIManager;

void IphoneXPositionUIManager::SetIphoneXPosition() {
  for (size_t i = 0; i < _iphoneXUIPositions.size(); ++i)
    if (Counts(i, true)) _iphoneXUIPositions[i].rec->SetAnchoredPosition(_iphoneXUIPositions[i].pos);
}

bool IphoneXPositionUIManager::CheckIsKeyDuplicateOrNull_Inspector() const {
  bool isFaulty = false;
  // The |= doesn't stop at the first fault, so Counts runs, and logs, for every entry.
  for (size_t i = 0; i < _iphoneXUIPositions.size(); ++i) isFaulty |= !Counts(i, false);
  return isFaulty;
}

bool IphoneXPositionUIManager::Counts(size_t entry, bool tellsWhichDoes) const {
  const Ref<Object>& rectangle = _iphoneXUIPositions[entry].rec;
  if (!rectangle) {
    Debug::LogFormat(
        "IphoneXPositionUIManager:\n<color=Yellow>Element {}</color> が<color=Yellow>NULL</color>になってます！",
        entry);
    return false;
  }
  // The search finds at least the entry itself. If entries 1 and 3 share a rectangle, entry 1
  // finds itself and is valid, but entry 3 finds 1 and is ignored.
  const auto first = std::ranges::find(_iphoneXUIPositions, rectangle, &RecTransformVector2Pair::rec);
  const size_t counting = first - _iphoneXUIPositions.begin();
  if (counting == entry) return true;
  const std::string which =
      tellsWhichDoes ? fmt::format("今回は<color=Yellow>Element {}</color>の位置を反映", counting) : "";
  Debug::LogFormat(
      "IphoneXPositionUIManager:{}\n<color=Yellow>Element {}</color>と<color=Yellow>Element {}</color>の<color=Yellow> "
      "{} </color>が重複してます！",
      which, counting, entry, rectangle->Name());
  return false;
}

void RecTransformVector2Pair::Describe(Description& d) {
  d.Members<&RecTransformVector2Pair::rec, &RecTransformVector2Pair::pos>();
}

void IphoneXPositionUIManager::Describe(Description& d) {
  d.OptionalMembers<&IphoneXPositionUIManager::_iphoneXUIPositions>();
}
