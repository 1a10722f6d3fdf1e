/*
 * Measures the parsing and writing of JSON on a made-up reply of about one megabyte. The count
 * given to Measure is the length of the text, so results are per byte.
 */
#include <fmt/format.h>

#include "core/json.h"
#include "tests/bench/bench.h"

namespace {

std::string Reply(size_t size) {
  std::string text = R"({"status":0,"cards":[)";
  // The size is checked before each card, so the text ends a little above it and stays complete.
  for (int i = 0; text.size() < size; ++i)
    text += fmt::format(R"({}{{"id":{},"card_id":{},"exp":{},"level":{},"lock":{},"name":"灯台守{}","rate":{},)"
                        R"("get_time":"2024-04-01 12:00:00","params":[{},{},{},{},{}]}})",
                        i ? "," : "", 1000000 + i, i % 900, i * 13, i % 80, i % 2 == 0, i, i * 0.25, i % 999, i % 899,
                        i % 799, i % 699, i % 599);
  return text + "]}";
}

const Bench bench("json", [] {
  const std::string text = Reply(1'000'000);
  Measure("json-parse", int(text.size()), [&] { Json::Parse(text); });
  // Parsed once outside the measurement, so the second one times the writing alone.
  const Json reply = *Json::Parse(text);
  Measure("json-write", int(text.size()), [&] { reply.Write(); });
});

}  // namespace
