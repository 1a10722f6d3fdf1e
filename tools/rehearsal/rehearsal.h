// A dress rehearsal of the content: a player does on the real server what each row promises. Where something else comes
// of it, that is told as an error, with the line where people planned it.
#pragma once

#include <filesystem>

#include "core/date_time.h"
#include "core/formats/bytes.h"

namespace Content {

// masterData: as clients download it. sources: the folder content/ that it was made of. now: in Japan.
void Rehearse(const Bytes& masterData, const std::filesystem::path& sources, DateTime now);

}  // namespace Content
