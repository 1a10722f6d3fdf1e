// The one marker for what waits for an unbuilt feature. It stands at the very line where the feature is missing, and
// `git grep NotYet` lists all open ends.
//
//   NotYet("the party's skills");                   // a skipped step or a constant in place of a value: logs
//   NotYet("the party's skills", Asked::ByPlayer);  // the player has tapped something: also shows a friendly notice
#pragma once

enum class Asked { ByCode, ByPlayer };

// Logs a warning the first time that a feature is named. The caller goes on, and leaves its screen usable.
void NotYet(std::string_view feature, Asked asked = Asked::ByCode);
