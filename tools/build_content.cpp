/*
 * Runs one of the content tools from the command line: a full build with its checks, or a listing,
 * a wording check or a contact sheet. Run picks the task by the first word after PROGRAM and
 * reports only whether the arguments were understood. Faults take another way: a listener counts
 * logged errors, and main turns that count into the exit status.
 */
#include <malloc.h>

#include <atomic>
#include <cerrno>
#include <cstdio>
#include <system_error>
#include <thread>

#include "core/files.h"
#include "core/log.h"
#include "engine/draw/gpu.h"
#include "tools/content/cache.h"
#include "tools/content/contact_sheet.h"
#include "tools/content/event_calendar.h"
#include "tools/content/readings.h"
#include "tools/content/references.h"
#include "tools/content/sheets.h"
#include "tools/content/wording/speech.h"
#include "tools/content/wording/terms.h"

namespace {

constexpr const char* usage =
    R"(usage: build-content PROGRAM OUTPUT            builds the content of the source tree PROGRAM
       build-content PROGRAM --wording         names the lines that break the lists in content/wording
       build-content PROGRAM --stand-ins       lists the names that nobody has drawn or composed yet
       build-content PROGRAM --readings [WORD] lists how each line with that word is read aloud
       build-content PROGRAM --sheet FILE.png SUBJECT...
                                               draws pictures: card_icon_  or  "256x256:portrait chara={1..21}")";

// `words` must not be empty; main sees to that by asking for two arguments. An unknown option, or
// --sheet without a subject, falls through to false and so to the usage text.
bool Run(const std::filesystem::path& program, std::span<const std::string> words) {
  const std::filesystem::path sources = program / "content";
  if (words[0] == "--stand-ins") {
    for (const std::string& name : Content::ReadCatalogue(sources).standIns) std::puts(name.c_str());
  } else if (words[0] == "--wording") {
    Content::CheckTerms(program);
    Content::CheckSpeech(sources);
  } else if (words[0] == "--readings") {
    Content::ListReadings(Content::ReadCatalogue(sources), words.size() > 1 ? words[1] : "");
  } else if (words[0] == "--sheet" && words.size() > 2) {
    const OrError<Bytes> sheet = Content::DrawContactSheet(sources, words.subspan(2));
    const OrError<void> written = sheet ? Files::Write(words[1], *sheet) : std::unexpected(sheet.error());
    if (!written) Log::Error("{}", written.error());
  } else if (words.size() == 1 && !words[0].starts_with("--")) {
    // Ends as understood, without the usage text; a failure shows in the exit status only if it
    // was logged as an error.
    if (!Content::ReadSheetFiles(sources / "sheets")) return true;  // much else is made of them
    const Content::Catalogue built = Content::BuildContent({program, sources, words[0], Content::SharedCacheFolder()});
    Content::CheckReferences(sources / "sheets", Content::AssetNamesOf(built),
                             DateTime::UtcNow() + TimeSpan::FromHours(9));
    Content::CheckEventCalendar(sources / "sheets");
  } else {
    return false;
  }
  return true;
}

// Every further file would fail, too.
void EndIfDiskIsFull(std::string_view error) {
  // The error is known here only as text, so the system's wording for ENOSPC at its end has to
  // identify it.
  if (!error.ends_with(std::generic_category().message(ENOSPC))) return;
  std::fputs("The disk is full: the game's content can't be made\n", stderr);
  // Skips destructors and exit handlers, so nothing waits for other threads.
  std::_Exit(1);
}

}  // namespace

int main(int argc, char** argv) {
  TuneHeap();
  mallopt(M_ARENA_MAX,
          int(std::thread::hardware_concurrency()));  // all are busy here, and would wait for a single heap
  std::atomic<int> faults = 0;
  // Stands before Run, or errors logged there would go uncounted.
  const Log::Listener listener([&](Log::Level level, std::string_view text) {
    if (level != Log::Level::Error) return;
    EndIfDiskIsFull(text);
    ++faults;
  });
  if (argc < 3 || !Run(argv[1], std::vector<std::string>(argv + 2, argv + argc))) return std::puts(usage), 2;
  return faults > 0;
}
