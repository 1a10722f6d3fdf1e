/*
 * Writes the text of a first template for a component type by trying things out on a live
 * component of that type. Write walks the type's members; AddReference asks KindFor which object a
 * field accepts, and an operation becomes a button. The results gather in values_, lines_ and
 * rest_, which Write puts above the curtain, in the grid and in a closing remark. As these strings
 * are only appended to, a Skeleton is good for one Write.
 */
#include "tools/templates/skeleton.h"

#include <fmt/format.h>

#include "engine/description.h"
#include "engine/templates/builder.h"
#include "engine/templates/members.h"
#include "engine/templates/template_file.h"
#include "engine/world.h"

namespace {

// What a reference may lead to, in the order in which it is tried.
constexpr std::string_view kinds[] = {"group",  "rich.m", "image",  "btn.white", "check",
                                      "slider", "input",  "scroll", "raw"};
constexpr std::string_view showText[] = {"rich.m", "btn.white", "check"};

Object& MakeHidden(std::string_view name) { return Object::Create(name, &World::Current().Templates()); }

// "gauge._titleText" becomes "TitleText".
std::string ObjectName(std::string_view path) {
  // Without a dot rfind gives npos, and npos + 1 wraps to 0, so the whole path is kept. A name of
  // underscores alone ends up empty, which is why that is tested before the first letter is
  // raised.
  std::string name(path.substr(path.rfind('.') + 1));
  name.erase(0, name.find_first_not_of('_'));
  if (!name.empty()) name[0] = char(std::toupper(name[0]));
  return name;
}

class Skeleton {
 public:
  explicit Skeleton(const ComponentType& type) : type_(type), component_(MakeHidden(type.name).Add(type)) {}
  std::string Write();

 private:
  void AddFields(const Description& members, const std::string& above);
  void AddReference(const std::string& path, int elements);
  void AddOperation(const Description::OperationEntry& operation);
  std::string KindFor(const std::string& path);
  bool Takes(const std::string& path, Object& object);

  const ComponentType& type_;
  Component& component_;
  std::string values_, lines_, rest_;
};

bool Skeleton::Takes(const std::string& path, Object& object) {
  try {
    // The fit is tested by really filling the field of component_; a BadValue is the answer no,
    // while another exception goes on to the caller.
    FillMember(type_.Members(), &component_, path, {.object = &object});
    return true;
  } catch (const BadValue&) {
    return false;
  }
}

// A style that has what the field wants, else an object with that component alone; empty when it wants no object.
std::string Skeleton::KindFor(const std::string& path) {
  for (const std::string_view kind : kinds) {
    const TemplateBlock* style = FindTemplateBlock("style", kind);
    Object& object = MakeHidden(kind);
    if (style) BuildFromTemplate(*style, object);
    if (style && Takes(path, object)) return std::string(kind);
  }
  for (const ComponentType* type : AllComponentTypes()) {
    if (!type->create) continue;
    Object& object = MakeHidden(type->name);
    object.Add(*type);
    if (!Takes(path, object)) continue;
    // AddReference takes these prefixes apart again by length: substr(4) drops `use:`, and
    // substr(6) turns `group + Gauge` into `+ Gauge`.
    return (FindTemplateBlock("template", type->name) ? "use:" : "group + ") + std::string(type->name);
  }
  return "";
}

void Skeleton::AddReference(const std::string& path, int elements) {
  const std::string kind = KindFor(elements ? path + "[0]" : path);
  if (kind.empty()) {
    rest_ += " " + path;
  } else if (kind.starts_with("use:") && path.contains("emplate")) {
    values_ += fmt::format("  = {} {}\n", path, kind.substr(4));
  } else {
    // A negative count is written as 3: `_stars` with -1 becomes `Stars*3` and leads to
    // `_stars[]`; with 5 it becomes `Stars*5`.
    const std::string count = elements ? fmt::format("*{}", elements < 0 ? 3 : elements) : "";
    const bool isAlone = kind.starts_with("group + ");
    const bool hasText = std::ranges::find(showText, kind) != std::end(showText);
    lines_ += fmt::format("      {:<24} {:<12} {:<24} -> {}{}\n", ObjectName(path) + count, isAlone ? "group" : kind,
                          hasText ? fmt::format("\"{}\"", path) : "", path, elements ? "[]" : "");
    if (isAlone) lines_ += fmt::format("        {}\n", kind.substr(6));
  }
}

// Nested members are reached by their path. Of a list only the first element is described, so
// `_icon` within the list `_rows` is `_rows[0]._icon`.
void Skeleton::AddFields(const Description& members, const std::string& above) {
  for (const auto& field : members.Fields()) {
    const std::string path = above + std::string(field.name);
    if (!field.members)
      AddReference(path, field.elements);
    else
      AddFields(field.members(), path + (field.elements ? "[0]." : "."));
  }
}

void Skeleton::AddOperation(const Description::OperationEntry& operation) {
  std::string argument;
  // The first example that check accepts is kept, so an operation that takes both 1 and true gets
  // (1). If none passes, (.) is written.
  for (const std::string_view example : {"1", "true", "1,1", "white"}) {
    if (!operation.takesArgument || !argument.empty()) break;
    try {
      operation.check({.text = example});
      argument = fmt::format("({})", example);
    } catch (const BadValue&) {  // it wants another kind of value
    }
  }
  if (operation.takesArgument && argument.empty()) argument = "(.)";
  lines_ += fmt::format("      {0:<24} btn.blue     \"{0}\"  !click={0}{1}\n", operation.name, argument);
}

std::string Skeleton::Write() {
  AddFields(type_.Members(), "");
  for (const auto& operation : type_.Members().Operations()) AddOperation(operation);
  return fmt::format(R"(template {0}
{1}  Curtain curtain
  Frame win.l "{0}"
    Parts group @fill 0,-30 -100x-170
      + GridLayout cell=280,60 spacing=10,10
{2}{3})",
                     type_.name, values_, lines_, rest_.empty() ? "" : "# Also to set:" + rest_ + "\n");
}

}  // namespace

std::string MakeSkeleton(std::string_view className) { return Skeleton(ComponentNamed(className)).Write(); }
