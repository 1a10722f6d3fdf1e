#pragma once

#include <filesystem>

namespace Content {

// Reports each line in which one of the cast speaks in another way than content/wording/speech.csv tells.
void CheckSpeech(const std::filesystem::path& sources);

}  // namespace Content
