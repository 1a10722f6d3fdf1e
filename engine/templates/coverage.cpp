/*
 * Records by name which templates and scenes have been shown. RecordIn loads the names that the
 * file already has; after that, Watch adds a Witness to each root it is given, which notes the
 * name once and turns itself off. RecordIn must run before the building starts, because roots
 * built earlier get no Witness.
 */
#include "engine/templates/coverage.h"

#include "core/files.h"
#include "core/text.h"
#include "engine/description.h"
#include "engine/object.h"
#include "engine/templates/template_file.h"

namespace TemplateCoverage {

namespace {

std::string recordPath;
std::set<std::string> recorded;

bool IsShowable(const TemplateBlock& block) { return block.word == "template" || block.word == "scene"; }

struct Witness : Component {
  void OnLateUpdate() override {
    // While the object is faded out the witness stays on and looks again in the next update.
    if (object.InGroups().alpha == 0) return;
    if (recorded.insert(witnessedTemplate).second) (void)Files::Append(recordPath, witnessedTemplate + "\n");
    SetOn(false);
  }
  static void Describe(Description& d) { d.Members<&Witness::witnessedTemplate>(); }

  std::string witnessedTemplate;
};

}  // namespace

void RecordIn(std::string path) {
  // Must come before the next line, which moves the path away.
  recorded = Read(path);
  recordPath = std::move(path);
}

void Watch(const TemplateBlock& block, Object& root) {
  if (!recordPath.empty() && IsShowable(block)) root.Add<Witness>().witnessedTemplate = block.name;
}

std::set<std::string> Read(const std::string& record) {
  const std::string text = Files::Read(record).value_or("");
  std::set<std::string> names;
  for (const std::string_view name : Strings::Split(text, "\n"))
    if (!name.empty()) names.emplace(name);
  return names;
}

std::vector<const TemplateBlock*> AllButThose(const std::set<std::string>& shown) {
  std::vector<const TemplateBlock*> blocks = AllTemplateBlocks();
  std::erase_if(blocks, [&](const TemplateBlock* block) { return !IsShowable(*block) || shown.contains(block->name); });
  return blocks;
}

}  // namespace TemplateCoverage
