// Carries out the commands of tools/templates/run, which tells their use.
#include <cstdio>
#include <deque>
#include <filesystem>

#include "core/files.h"
#include "core/log.h"
#include "engine/templates/check.h"
#include "engine/templates/coverage.h"
#include "engine/templates/template_file.h"
#include "engine/world.h"
#include "tools/templates/preview.h"
#include "tools/templates/skeleton.h"

using Names = std::span<const char* const>;

// The folders are relative, so it has to run where content/ lies.
static void Check(Names) {
  World world;
  // All files are held until CheckTemplates has run. A deque doesn't move its elements as it
  // grows, so each TemplateFile stays where it was built.
  std::deque<TemplateFile> effects;  // of the content
  for (const char* folder : {"content/files", "content/stories"})
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
      if (entry.path().extension() == ".ui")
        effects.emplace_back(entry.path().string(), Files::Read(entry.path()).value_or(""));
  for (const std::string& problem : CheckTemplates()) Log::Error("{}", problem);
}

static void PrintSkeletons(Names classes) {
  World world;
  for (const char* name : classes) std::puts(MakeSkeleton(name).c_str());
}

static void Preview(std::string_view name) {
  const std::string path = fmt::format("build/pictures/{}.png", name);
  if (const auto written = Files::Write(path, WritePng(DrawOnBothScreens(name))); !written)
    Log::Error("{}", written.error());
  else
    std::puts(path.c_str());
}

// Draws only those blocks of the file that a search by word and name really finds, since Preview
// gets no more than the name and would otherwise draw another block.
static void PreviewFile(const std::string& path) {
  const OrError<Bytes> text = Files::Read(path);
  if (!text) return Log::Error("{}", text.error());
  const TemplateFile file(path, *text);
  for (const TemplateBlock* block : AllTemplateBlocks())
    if (block->file == path && (block->word == "template" || block->word == "scene") &&
        block == FindTemplateBlock(block->word, block->name))  // not the one that this program was built with
      Preview(block->name);
}

static void PreviewAll(Names names) {
  // "a/b.ui" is read as a file, and a name without that ending is looked up among the templates
  // and scenes.
  for (const std::string name : names) name.ends_with(".ui") ? PreviewFile(name) : Preview(name);
}

// A template counts as shown if a single record has it. Without folders it looks through the usual
// one, and files with another ending are passed over.
static void ListUnseen(Names folders) {
  constexpr const char* usualFolders[] = {"build/pictures"};
  std::set<std::string> shown;
  int records = 0;
  for (const char* folder : folders.empty() ? Names(usualFolders) : folders)
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      if (!file.path().string().ends_with(TemplateCoverage::ending)) continue;
      shown.merge(TemplateCoverage::Read(file.path()));
      ++records;
    }
  std::vector<std::string> lines;
  for (const TemplateBlock* block : TemplateCoverage::AllButThose(shown))
    lines.push_back(fmt::format("{}:{}: {}", block->file, block->Heading().number, block->name));
  std::ranges::sort(lines);
  for (const std::string& line : lines) std::puts(line.c_str());
  // With nothing shown, AllButThose lists every template, which gives the total.
  fmt::print("{} of {} templates were shown by none of {} tests, walks and roaming runs\n", lines.size(),
             TemplateCoverage::AllButThose({}).size(), records);
}

int main(int argc, char** argv) {
  constexpr std::pair<std::string_view, void (*)(Names)> commands[] = {
      {"check", &Check}, {"skeleton", &PrintSkeletons}, {"preview", &PreviewAll}, {"unseen", &ListUnseen}};
  // Without an argument it searches for "", which no command is called, so the usage is printed
  // and the program returns 2.
  const auto* command = std::ranges::find(commands, argc > 1 ? argv[1] : "", [](const auto& one) { return one.first; });
  if (command == std::end(commands))
    return std::puts("usage: template-tools check | skeleton CLASS... | preview NAME... | unseen [FOLDER...]"), 2;
  std::set<std::string> errors;  // a preview draws each template twice
  // Prints an error only when it is new to the set, which also decides what the program returns.
  const auto hear = [&](Log::Level level, std::string_view line) {
    if (level == Log::Level::Error && errors.emplace(line).second) fmt::print(stderr, "error: {}\n", line);
  };
  const Log::Listener listener(hear, true);
  try {
    // A command was found, so argc is at least 2 and the count can't fall below 0.
    command->second(Names(argv + 2, size_t(argc - 2)));
  } catch (const std::exception& problem) {
    // Logged rather than printed, so that the listener hears it and the program returns 1.
    Log::Error("{}", problem.what());
  }
  return !errors.empty();
}
