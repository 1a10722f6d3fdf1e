/*
 * Cuts the text of a file into blocks, which are registered by word and name for all files
 * together, and reads a block's lines into a tree when its Heading is first asked for. Blocks hold
 * views into the text of their TemplateFile, so neither they nor pointers to them may be used
 * after it is gone. Mistakes in a line are logged with its number, and reading goes on with the
 * next line.
 */
#include "engine/templates/template_file.h"

#include <map>

#include "core/log.h"
#include "engine/object.h"

// ---- words

static std::string_view CutLine(std::string_view& text) {
  const size_t end = std::min(text.find('\n'), text.size());
  std::string_view line = text.substr(0, end);
  text.remove_prefix(std::min(end + 1, text.size()));
  if (line.ends_with('\r')) line.remove_suffix(1);
  return line;
}

// Cuts a quoted text off the line, and adds it to the word. Returns false if the second quote is missing.
static bool CutQuoted(std::string_view& line, std::string& word) {
  for (size_t i = 1; i < line.size(); ++i) {
    if (line[i] == '"') {
      line.remove_prefix(i + 1);
      return true;
    }
    const bool isEscape = line[i] == '\\' && i + 1 < line.size();
    if (isEscape) ++i;
    // After a backslash, "n" becomes a line break and another character stands for itself, which
    // is how a quote gets into a text. A backslash at the end of the line is an ordinary
    // character.
    word += isEscape && line[i] == 'n' ? '\n' : line[i];
  }
  line = {};
  return false;
}

// Splits a line at spaces outside of quotes, up to a "#" that stands alone. Returns what is wrong, or an empty text.
static std::string_view ReadWords(std::string_view line, std::vector<TemplateWord>& words) {
  while (true) {
    line.remove_prefix(std::min(line.find_first_not_of(' '), line.size()));
    if (line.empty() || line == "#" || line.starts_with("# ")) return "";
    // Only a quote at the start makes the word a text: label="a b" becomes the unquoted word
    // label=a b.
    TemplateWord& word = words.emplace_back("", line[0] == '"');
    while (!line.empty() && line[0] != ' ') {
      if (line[0] == '"') {
        if (!CutQuoted(line, word.text)) return "a quote is not closed";
        if (!line.empty() && line[0] != ' ') return "a space is missing after a quote";
      } else {
        word.text += line[0];
        line.remove_prefix(1);
      }
    }
  }
}

// ---- blocks

static std::string WordAt(std::string_view text, size_t index) {
  std::vector<TemplateWord> words;
  ReadWords(CutLine(text), words);
  return index < words.size() ? words[index].text : "";
}

TemplateBlock::TemplateBlock(std::string_view file, int firstLine, std::string_view text)
    : file(file), word(WordAt(text, 0)), name(WordAt(text, 1)), firstLine_(firstLine), text_(text) {}

void TemplateBlock::LogError(int line, std::string_view reason) const { Log::Error("{}:{}: {}", file, line, reason); }

void TemplateBlock::Try(int line, const std::function<void()>& run) const {
  try {
    run();
  } catch (const std::exception& problem) {
    LogError(line, problem.what());
  }
}

const TemplateLine& TemplateBlock::Heading() const {
  if (heading_) return *heading_;
  heading_ = std::make_unique<TemplateLine>();
  // The lines to which the next one may belong, with their indents.
  std::vector<std::pair<size_t, TemplateLine*>> above;
  std::string_view left = text_;
  // Empty lines count too, so the numbers agree with the file.
  for (int number = firstLine_; !left.empty(); ++number) AddLine(CutLine(left), number, above);
  return *heading_;
}

void TemplateBlock::AddLine(std::string_view text, int number,
                            std::vector<std::pair<size_t, TemplateLine*>>& above) const {
  TemplateLine line{.number = number};
  // The words read up to the mistake stay, so the line still takes its place in the tree.
  if (const std::string_view mistake = ReadWords(text, line.words); !mistake.empty()) LogError(number, mistake);
  if (line.words.empty()) return;
  const size_t indent = text.find_first_not_of(' ');
  if (text[indent] == '\t') return LogError(number, "indent with spaces");
  while (!above.empty() && above.back().first >= indent) above.pop_back();
  if (above.size() > 50) return LogError(number, "too deep");
  // `above` now holds only lines with a smaller indent, the nearest last: after indents 0, 2 and
  // 4, another 2 goes below the 0. Growing `below` may move the siblings in memory, but they were
  // popped from `above`, so its pointers stay valid.
  TemplateLine& place = above.empty() ? *heading_ : above.back().second->below.emplace_back();
  place = std::move(line);
  above.emplace_back(indent, &place);
}

// ---- files

// All blocks by word and name. The newest block of a name is the last.
static std::map<std::pair<std::string, std::string>, std::vector<const TemplateBlock*>>& Known() {
  static std::map<std::pair<std::string, std::string>, std::vector<const TemplateBlock*>> known;
  return known;
}

TemplateFile::TemplateFile(std::string_view path, std::string text) : text_(std::move(text)) {
  std::string_view left = text_;
  const char* start = nullptr;
  int number = 1, startNumber = 0;
  const auto endBlock = [&](const char* end) {
    if (start) blocks_.push_back(std::make_unique<TemplateBlock>(path, startNumber, std::string_view(start, end)));
  };
  for (; !left.empty(); ++number) {
    const std::string_view line = CutLine(left);
    // Only a line that starts in the first column, and not with "#", begins a block; the others
    // belong to the block before them, if there is one.
    if (line.empty() || line[0] == ' ' || line[0] == '#') continue;
    endBlock(line.data());
    start = line.data();
    startNumber = number;
  }
  endBlock(text_.data() + text_.size());
  for (const auto& block : blocks_) Known()[{block->word, block->name}].push_back(block.get());
}

TemplateFile::~TemplateFile() {
  // If an older file has a block of the same name, that one is found again. A list may stay behind
  // empty, which FindTemplateBlock checks for.
  for (const auto& block : blocks_) std::erase(Known()[{block->word, block->name}], block.get());
}

const TemplateBlock* FindTemplateBlock(std::string_view word, std::string_view name) {
  const auto found = Known().find({std::string(word), std::string(name)});
  return found == Known().end() || found->second.empty() ? nullptr : found->second.back();
}

std::vector<const TemplateBlock*> AllTemplateBlocks() {
  std::vector<const TemplateBlock*> all;
  for (const auto& [name, blocks] : Known()) all.insert(all.end(), blocks.begin(), blocks.end());
  return all;
}
