/*
 * Runs the program open_jtalk on a text and gathers phoneme labels, pauses and a reading from the
 * trace that it prints. Text, voice and trace pass through files in memory, of which the child
 * gets descriptors or a path. Analyse() then goes through the trace line by line and remembers
 * which section it is in. A failed run, or a trace without labels, becomes an error.
 */
#include "tools/content/speech/analysis.h"

#include <fcntl.h>
#include <fmt/core.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include "core/formats/bytes.h"
#include "core/text.h"

namespace Content {

namespace {

// A file in memory, which a child process can read or write.
class MemoryFile {
 public:
  // pwrite() leaves the file's position at 0. A child that gets a duplicate of the descriptor
  // shares this position, so it reads from the start.
  explicit MemoryFile(std::string_view data = "") : descriptor(memfd_create("speech", MFD_CLOEXEC)) {
    if (pwrite(descriptor, data.data(), data.size(), 0) != ssize_t(data.size())) close(std::exchange(descriptor, -1));
  }
  ~MemoryFile() { close(descriptor); }
  MemoryFile(const MemoryFile&) = delete;

  // Asks for the size by seeking to the end; a failed seek counts as size 0. pread() doesn't care
  // about the position, wherever the child's writing left it.
  Bytes Read() const {
    Bytes data(size_t(std::max<off_t>(lseek(descriptor, 0, SEEK_END), 0)), '\0');
    return pread(descriptor, data.data(), data.size(), 0) == ssize_t(data.size()) ? data : "";
  }

  // -1 if the file couldn't be made or filled.
  int descriptor;
};

// Open JTalk prints what it found only after it has spoken. This is the least that it takes for a voice: one sample a
// phoneme, so it costs nothing.
std::string LeastVoice() {
  using namespace std::string_view_literals;
  // The suffix sv keeps the zero bytes; a plain literal would end at the first of them.
  constexpr std::string_view numbers = "\x01\0\0\0\0\0\x80\x3f\0\0\x80\x3f\0\0\x80\x3f"sv;  // one row of three ones
  constexpr std::string_view tree = "\n{*}[2]\n\"a_1\"\n", window = "1 1\n";
  // Ranges count from the first byte after [DATA] and include their last byte. With 16 bytes of
  // numbers, 14 of tree and 4 of window they are 0-15, 16-29 and 30-33. Whoever changes one of the
  // texts needn't touch the ranges, but must keep the order in which they are joined at the end.
  const size_t treeAt = numbers.size(), windowAt = treeAt + tree.size(), end = windowAt + window.size();
  const std::string row = fmt::format("0-{}", treeAt - 1), leaf = fmt::format("{}-{}", treeAt, windowAt - 1),
                    frame = fmt::format("{}-{}", windowAt, end - 1);
  std::string voice = R"([GLOBAL]
HTS_VOICE_VERSION:1.0
SAMPLING_FREQUENCY:48000
FRAME_PERIOD:1
NUM_STATES:1
NUM_STREAMS:2
STREAM_TYPE:MCP,LF0
FULLCONTEXT_FORMAT:HTS_TTS_JPN
FULLCONTEXT_VERSION:1.0
GV_OFF_CONTEXT:"*-sil+*"
COMMENT:
[STREAM]
IS_MSD[MCP]:0
IS_MSD[LF0]:1
)";
  for (const char* stream : {"MCP", "LF0"})
    voice += fmt::format("VECTOR_LENGTH[{0}]:1\nNUM_WINDOWS[{0}]:1\nUSE_GV[{0}]:0\nOPTION[{0}]:ALPHA=0.5\n", stream);
  // The durations and both streams point to the same row and tree, so these are stored only once.
  voice += fmt::format("[POSITION]\nDURATION_PDF:{}\nDURATION_TREE:{}\n", row, leaf);
  for (const char* stream : {"MCP", "LF0"})
    voice += fmt::format("STREAM_WIN[{0}]:{1}\nSTREAM_PDF[{0}]:{2}\nSTREAM_TREE[{0}]:{3}\n", stream, frame, row, leaf);
  return fmt::format("{}[DATA]\n{}{}{}", voice, numbers, tree, window);
}

OrError<std::string> RunOpenJTalk(std::string_view text) {
  // Made at the first call and kept until the program ends, since each child opens it through this
  // process.
  static const MemoryFile voice(LeastVoice());
  const MemoryFile input(text), output;
  // The path names the parent's descriptor, because the child's own copy closes when open_jtalk
  // starts. Opening the path gives each child a position of its own, so several can read the voice
  // at once.
  const std::string voicePath = fmt::format("/proc/{}/fd/{}", getpid(), voice.descriptor);
  const char* const arguments[] = {
      "open_jtalk",  "-x",   "/var/lib/mecab/dic/open-jtalk/naist-jdic", "-m", voicePath.c_str(), "-ot",
      "/dev/stdout", nullptr};
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  // Duplicates don't inherit MFD_CLOEXEC, so these two stay open in the child.
  posix_spawn_file_actions_adddup2(&files, input.descriptor, STDIN_FILENO);
  posix_spawn_file_actions_adddup2(&files, output.descriptor, STDOUT_FILENO);
  posix_spawn_file_actions_addopen(&files, STDERR_FILENO, "/dev/null", O_WRONLY, 0);  // it warns of leading commas
  pid_t process = 0;
  int status = posix_spawnp(&process, arguments[0], &files, nullptr, const_cast<char**>(arguments), environ);
  posix_spawn_file_actions_destroy(&files);
  // `status` first holds the error of starting the program, then what waitpid() reports. One test
  // thus covers a program that is missing, fails or is killed.
  if (status == 0) waitpid(process, &status, 0);
  if (status != 0) return std::unexpected(fmt::format("open_jtalk can't read \"{}\"", text));
  return output.Read();
}

// How long a speaker rests at these marks, which Open JTalk joins into one pause.
double PauseAt(std::string_view marks) {
  constexpr double breath = .2, sentence = .38, thought = .5;
  // The longest rest wins: "。…" gives .5, "、。" gives .38 and "、" alone .2.
  if (marks.contains("…")) return thought;
  for (const std::string_view end : {"。", "！", "？"})
    if (marks.contains(end)) return sentence;
  return breath;
}

}  // namespace

OrError<Utterance> Analyse(std::string_view text) {
  const OrError<std::string> trace = RunOpenJTalk(text);
  if (!trace) return std::unexpected(trace.error());
  Utterance found;
  std::string marks;
  enum class Part { none, words, labels } part = Part::none;
  for (const std::string_view line : Strings::Split(*trace, "\n")) {
    // An empty line ends a section. Headings are compared at the end of the loop, so a section
    // begins with the line after its heading.
    if (line.empty()) part = Part::none;
    if (part == Part::words) {  // "賢者,名詞,一般,*,*,*,*,賢者,ケンジャ,ケンジャ,1/3,C1,-1"
      constexpr size_t kind = 1, spoken = 9, joins = 12;
      const std::vector<std::string_view> cells = Strings::Split(line, ",");
      if (cells.size() <= joins) continue;
      if (cells[kind] == "記号") {
        marks += cells[0];
        continue;
      }
      // Marks count only between two words. Those before the first word are dropped by the clear()
      // below, and those after the last never get here, so neither adds a pause.
      if (!marks.empty() && !found.reading.empty()) found.pauses.push_back(PauseAt(marks));
      // A word whose cell is "1" is written right after the one before, others after a space. If
      // marks came between, it is "、" in either case, whichever marks they were.
      if (!found.reading.empty() && (cells[joins] != "1" || !marks.empty()))
        found.reading += marks.empty() ? " " : "、";
      found.reading += Strings::Replace(cells[spoken], "’", "");
      marks.clear();
    } else if (part == Part::labels) {  // "0 208 xx^xx-sil+k=e/A:..."
      // If the line has no space, rfind() returns npos, which wraps to 0 here, and the whole line
      // is the label.
      found.labels.emplace_back(line.substr(line.rfind(' ') + 1));
    }
    if (line == "[Text analysis result]") part = Part::words;
    if (line == "[Output label]") part = Part::labels;
  }
  if (found.labels.empty()) return std::unexpected(fmt::format("\"{}\" has nothing to say", text));
  return found;
}

}  // namespace Content
