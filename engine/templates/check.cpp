/*
 * Tries out the blocks of the template files and gathers the faults that this logs. CheckTemplates
 * first installs a log listener, so that whatever the builder and the readers of clips and
 * animators report lands in its list. One pass then checks each block and collects the operations
 * that its lines call. A second pass compares them with the operations that components describe;
 * it needs the finished set, because a call may stand in a later block.
 */
#include "engine/templates/check.h"

#include <fmt/format.h>
#include <set>

#include "core/log.h"
#include "engine/asset.h"
#include "engine/description.h"
#include "engine/motion/clip.h"
#include "engine/motion/state_machine.h"
#include "engine/templates/builder.h"
#include "engine/templates/template_file.h"
#include "engine/world.h"

using Names = std::set<std::string, std::less<>>;

// The new object hangs below the current world's Templates(), so a world must exist before the
// check runs.
static void MakeHidden(const TemplateBlock& block) {
  BuildFromTemplate(block, Object::Create(block.name, &World::Current().Templates()));
}

// Finding the machine reads the animator's lines, but its states keep their clips as names. Each
// name is therefore read as an Asset<Clip> here; a state without a clip is skipped.
static void CheckClipsOf(const TemplateBlock& block) {
  const Asset<StateMachine> machine = FindAsset<StateMachine>(block.name);
  for (const auto& layer : machine->layers)
    for (const auto& state : layer.states)
      if (Asset<Clip> clip; !state.clip.empty()) ReadValue(state.clip, clip);
}

static void Check(const TemplateBlock& block, const Names& usedStyles) {
  static const std::pair<std::string_view, void (*)(const TemplateBlock&)> checks[] = {
      {"template", [](const TemplateBlock& block) { TemplateNamed(block.name); }},
      {"scene", &MakeHidden},
      {"style", &MakeHidden},
      {"clip", [](const TemplateBlock& block) { FindAsset<Clip>(block.name); }},
      {"animator", &CheckClipsOf},
  };
  const int line = block.Heading().number;
  const auto* check = std::ranges::find(checks, block.word, [](const auto& one) { return one.first; });
  if (check == std::end(checks)) return block.LogError(line, "there is no such thing as a " + block.word);
  // The lookup returns one block for a word and name, so a different address means that two blocks
  // share both. The same name under another word, such as a clip and a template, is no clash.
  if (FindTemplateBlock(block.word, block.name) != &block) block.LogError(line, "there is another " + block.name);
  if (block.word == "style" && usedStyles.contains(block.name)) return;
  block.Try(line, [&] { check->second(block); });
}

// Adds the operations that the line calls: "!click=Z8Window.Close(1)" for an object, "0.5 call Close 1" in a clip.
static void AddCalls(const TemplateLine& line, Names& operations) {
  for (size_t i = 0; i < line.words.size(); ++i) {
    const std::string& word = line.words[i].text;
    if (word == "call" && i + 1 < line.words.size()) operations.insert(line.words[i + 1].text);
    if (!word.starts_with('!')) continue;
    // In "!click=Z8Window.Close(1)" the "=" is at 6 and the "(" at 21, so 14 characters from 7 on
    // give "Z8Window.Close". Without a "(" the count becomes huge and substr stops at the end of
    // the word.
    const std::string call = word.substr(word.find('=') + 1, word.find('(') - word.find('=') - 1);
    // Drops the class, which leaves "Close". Without a dot, npos + 1 wraps to 0 and the whole name
    // stays.
    operations.insert(call.substr(call.find('.') + 1));
  }
  for (const TemplateLine& below : line.below) AddCalls(below, operations);
}

static void AddKinds(const TemplateLine& line, Names& kinds) {
  for (const TemplateLine& below : line.below) {
    if (below.words.size() > 1) kinds.insert(below.words[1].text);
    AddKinds(below, kinds);
  }
}

// Returns the styles that are used. They may name members of the templates that use them, so they are checked there.
static Names UsedStyles(const std::vector<const TemplateBlock*>& blocks) {
  Names kinds;
  for (const TemplateBlock* block : blocks) {
    // A heading names its base third, after the block's word and name; the lines below it have
    // their kind second.
    if (block->Heading().words.size() > 2) kinds.insert(block->Heading().words[2].text);
    AddKinds(block->Heading(), kinds);
  }
  return kinds;
}

// Reports operations that a class describes, but no template calls: they probably belong to a button that does nothing.
static void TellUncalled(const TemplateBlock& block, const Names& operations) {
  // Only a template named after a component type has operations to compare. They are matched by
  // name alone, so a call to another class's operation of the same name counts too.
  const ComponentType* type = block.word == "template" ? FindComponentType(block.name) : nullptr;
  if (!type) return;
  for (const auto& operation : type->Members().Operations())
    if (!operations.contains(operation.name))
      block.LogError(block.Heading().number, fmt::format("nothing calls {}.{}", type->name, operation.name));
}

std::vector<std::string> CheckTemplates() {
  std::vector<std::string> problems;
  // Lives until the function returns, so it also hears what TellUncalled logs in the second pass.
  const Log::Listener listener(
      [&](Log::Level level, std::string_view line) {
        // Lists each fault once, although a template may be built for several others.
        const bool isNew = std::ranges::count(problems, line) == 0;
        if (level != Log::Level::Info && isNew) problems.emplace_back(line);
      },
      true);
  const auto blocks = AllTemplateBlocks();
  const Names usedStyles = UsedStyles(blocks);
  Names operations;
  for (const TemplateBlock* block : blocks) {
    Check(*block, usedStyles);
    AddCalls(block->Heading(), operations);
  }
  for (const TemplateBlock* block : blocks) TellUncalled(*block, operations);
  return problems;
}
