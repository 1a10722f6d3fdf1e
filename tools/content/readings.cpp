/*
 * Collects the spoken texts that contain a word in a set, which sorts them and drops repeats, then
 * analyses them in parallel and prints them in that order.
 */
#include "tools/content/readings.h"

#include <fmt/core.h>

#include <set>

#include "core/parallel.h"
#include "core/text.h"
#include "tools/content/speech/speech.h"

namespace Content {

void ListReadings(const Catalogue& catalogue, std::string_view word) {
  std::set<std::string> texts;
  for (const auto& [path, package] : catalogue.packages)
    for (const Source& source : package.assets)
      for (const SpeechPart& part : PartsOf(source.data))
        if (part.text.contains(word)) texts.insert(part.text);
  const std::vector<std::string> all(texts.begin(), texts.end());
  std::vector<std::string> readings(all.size());
  // Each call writes only its own element, so no lock is needed. A failure puts its message there.
  ParallelFor(int(all.size()), [&](int i) {
    const OrError<Utterance> utterance = Analyse(all[size_t(i)]);
    readings[size_t(i)] = utterance ? utterance->reading : utterance.error();
  });
  for (size_t i = 0; i < all.size(); ++i) fmt::print("{}\t{}\n", all[i], readings[i]);
}

}  // namespace Content
