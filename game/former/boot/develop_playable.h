// For scenes that developers can start directly, without the title: notes while one is still loading its data.
#pragma once

struct IDevelopPlayable {};

namespace IDevelopPlayableExtenssion {

// Outlives accounts: the developers'.
inline bool isLoadingDevelopProcess = false;  // one flag for all such scenes

inline void StartDevelopProcess(const IDevelopPlayable&) { isLoadingDevelopProcess = true; }
inline void EndDevelopProcess(const IDevelopPlayable&) { isLoadingDevelopProcess = false; }
inline bool IsLoadingDevelopProcess(const IDevelopPlayable&) { return isLoadingDevelopProcess; }

}  // namespace IDevelopPlayableExtenssion
