// A scene that developers can start directly, and whether such a start is still loading what the scene needs.
#pragma once

struct IDevelopPlayable {};

namespace IDevelopPlayableExtenssion {

// Outlives accounts: the developers'.
inline bool isLoadingDevelopProcess = false;  // of all such scenes together

inline void StartDevelopProcess(const IDevelopPlayable&) { isLoadingDevelopProcess = true; }
inline void EndDevelopProcess(const IDevelopPlayable&) { isLoadingDevelopProcess = false; }
inline bool IsLoadingDevelopProcess(const IDevelopPlayable&) { return isLoadingDevelopProcess; }

}  // namespace IDevelopPlayableExtenssion
