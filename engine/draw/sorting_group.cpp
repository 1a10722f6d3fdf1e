/*
 * Declares SortingGroup as a known component; its behaviour is in the header.
 */
#include "engine/draw/sorting_group.h"

static const KnownComponent<SortingGroup> knownSortingGroup;
