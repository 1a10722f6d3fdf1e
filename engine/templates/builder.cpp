#include "engine/templates/builder.h"

#include <fmt/format.h>
#include <deque>
#include <ranges>

#include "engine/draw/image.h"
#include "engine/draw/screen.h"
#include "engine/templates/coverage.h"
#include "engine/templates/members.h"
#include "engine/templates/object_words.h"
#include "engine/templates/placement.h"
#include "engine/world.h"

namespace {

constexpr int mostRepeats = 1'000;
constexpr int mostSteps = 30'000;  // the highest number of lines and objects, in case a file is damaged or hostile

// The value that a line passes to its style, for "$text" or "$picture" in the style's own lines.
struct Slot {
  std::optional<std::string_view> value;
  const TemplateBlock* from = nullptr;  // the block that contains the value
  int line = 0;
  const Slot* outer = nullptr;  // the slot whose value is used if this one has none
  mutable bool taken = false;

  const Slot& Take() const {  // returns the slot that has the value, if there is one
    taken = true;
    return value || !outer ? *this : outer->Take();
  }
};

// A block that is being built. Its lines refer to this root, this component and these slots.
struct Use {
  const TemplateBlock& block;
  const Use* outer = nullptr;
  Slot text, picture;
  Object* root = nullptr;
  Component* own = nullptr;  // where "-> field" and "!click=Operation" lead
};

struct Part {
  Object& object;
  Use* kind = nullptr;  // the style or template that the object uses
  size_t given = 0;     // how many components that style or template has added
  Placement placement;

  void NoteGiven() { given = object.Components().size(); }
  bool Has(const ComponentType& type) const {
    return std::ranges::any_of(object.Components() | std::views::take(given),
                               [&](const Component* one) { return &one->Type() == &type; });
  }
};

struct Line {
  const TemplateLine& said;
  Use& use;
  Part& part;  // the object to which the line belongs
  void Try(const std::function<void()>& run) const { use.block.Try(said.number, run); }
};

class Builder {
 public:
  Builder(const TemplateBlock& block, Object& root);  // makes all objects and components
  void Fill();  // fills their fields, which may refer to anything in the finished tree

 private:
  struct TooLarge {};
  void CountStep() {
    if (++steps_ > mostSteps) throw TooLarge();
  }

  void Follow(Use start, Part& part);
  void ReadBelow(Line line);
  void Read(Line line);
  void ReadComponent(Line line);
  void ReadValues(Line line);
  void ReadObjects(Line line);
  void Create(const std::string& name, const ObjectWords& words, Line line);
  void Change(const std::string& name, const ObjectWords& words, Line line);
  void Apply(const ObjectWords& words, Line line, Component* component = nullptr);

  void Set(Line line, Component* component, ObjectWords::Pair setting);
  void SetValue(Object& object, Component* component, std::string_view key, std::string_view value);
  void Listen(Line line, Component* component, ObjectWords::Pair event);
  void Later(Line line, std::function<void()> run);

  const bool isTall_;
  int steps_ = 0;
  std::deque<Use> uses_;
  std::deque<Part> parts_;
  std::vector<std::function<void()>> later_;
  FieldFiller fields_;
};

// ---- blocks

const TemplateBlock& BlockOfKind(std::string_view kind) {
  constexpr std::string_view use = "use:";
  const bool isTemplate = kind.starts_with(use);
  if (isTemplate) kind.remove_prefix(use.size());
  const std::string_view word = isTemplate ? "template" : "style";
  const TemplateBlock* block = FindTemplateBlock(word, kind);
  if (!block) throw BadValue(fmt::format("there is no {} {}", word, kind));
  return *block;
}

Slot SlotOf(std::optional<std::string_view> said, Line line) {
  if (said == "$text") return {.outer = &line.use.text};
  if (said == "$picture") return {.outer = &line.use.picture};
  return {said, &line.use.block, line.said.number};
}

// Returns the component that has this member. If a style's own component lacks it, it belongs to the template that uses
// the style.
Component* OwnerOf(std::string_view path, const Use& use) {
  const std::string_view name = path.substr(0, path.find_first_of(".["));
  for (const Use* at = &use; at; at = at->block.word == "style" ? at->outer : nullptr) {
    const Description* members = at->own ? &at->own->Type().Members() : nullptr;
    if (members && (members->FindField(name) || members->FindOperation(name))) return at->own;
  }
  return use.own;
}

Builder::Builder(const TemplateBlock& block, Object& root) : isTall_(Screen::IsTall()) {
  block.Try(block.Heading().number, [&] {
    try {
      Follow({block}, parts_.emplace_back(root));
    } catch (const TooLarge&) {
      throw BadValue("says too much");
    }
  });
}

void Builder::Follow(Use start, Part& part) {
  Use& use = uses_.emplace_back(std::move(start));
  use.root = &part.object;
  part.kind = &use;
  for (const Use* one = use.outer; one; one = one->outer)
    if (&one->block == &use.block) throw BadValue(use.block.name + " contains itself");

  const Line heading{use.block.Heading(), use, part};
  const ObjectWords words(heading.said, 2, isTall_);
  if (!words.kind.empty()) {
    const Slot text = SlotOf(words.text.value_or("$text"), heading);
    const Slot picture = SlotOf(words.picture.value_or("$picture"), heading);
    Follow({BlockOfKind(words.kind), &use, text, picture}, part);
  }
  part.kind = &use;  // set again, because the base of the style or template has replaced it
  part.NoteGiven();
  const ComponentType* type = use.block.word == "template" ? FindComponentType(use.block.name) : nullptr;
  if (type) use.own = &part.object.Add(*type);
  Apply(words, heading);
}

// ---- lines

void Builder::ReadBelow(Line line) {
  for (const TemplateLine& below : line.said.below) {
    const Line next{below, line.use, line.part};
    next.Try([&] { Read(next); });
  }
}

void Builder::Read(Line line) {
  CountStep();
  const std::string& first = line.said.words[0].text;
  if (first == "+") return ReadComponent(line);
  if (first == "=") return ReadValues(line);
  ReadObjects(line);
}

void Builder::ReadComponent(Line line) {
  const ObjectWords words(line.said, 1, isTall_);
  const ComponentType& type = ComponentNamed(words.kind);
  if (words.text || words.picture || !words.place.empty() || !line.said.below.empty())
    throw BadValue("a component takes KEY=VALUE, !EVENT=OPERATION and -> FIELD");
  Component*& own = line.use.own;
  const bool isAtRoot = &line.part.object == line.use.root;
  const bool isThere = isAtRoot && own && &own->Type() == &type;
  if (!isThere && line.part.Has(type))
    throw BadValue(fmt::format("{} is there already: the object's own line can set it up", words.kind));
  Component& component = isThere ? *own : line.part.object.Add(type);
  if (isAtRoot && !own) own = &component;
  Apply(words, line, &component);
}

void Builder::ReadValues(Line line) {
  const auto& words = line.said.words;
  if (words.size() < 3) throw BadValue("expected = FIELD VALUE");
  const bool isList = words.size() > 3;
  for (size_t i = 2; i < words.size(); ++i) {
    Later(line, [=, this, path = words[1].text + (isList ? "[]" : ""), value = std::string_view(words[i].text)] {
      fields_.Fill(FindField(path, line.part.object, OwnerOf(path, line.use)), {.text = value});
    });
  }
}

void Builder::ReadObjects(Line line) {
  const ObjectWords words(line.said, 1, isTall_);
  const std::string& name = line.said.words[0].text;
  if (words.kind.empty()) return Change(name, words, line);
  const size_t star = name.find('*');
  if (star == name.npos) return Create(name, words, line);
  int count = 0;
  ReadValue(std::string_view(name).substr(star + 1), count);
  if (count < 1 || count > mostRepeats) throw BadValue(fmt::format("repeats 1 to {} times", mostRepeats));
  for (int i = 1; i <= count; ++i) Create(name.substr(0, star) + std::to_string(i), words, line);
}

void Builder::Create(const std::string& name, const ObjectWords& words, Line line) {
  CountStep();
  const TemplateBlock& block = BlockOfKind(words.kind);
  Part& part = parts_.emplace_back(Object::Create(name, &line.part.object));
  Follow({block, &line.use, SlotOf(words.text, line), SlotOf(words.picture, line)}, part);
  part.NoteGiven();
  Apply(words, {line.said, line.use, part});
}

// Handles a line without a kind: it changes an object that the style or template has added.
void Builder::Change(const std::string& name, const ObjectWords& words, Line line) {
  const Object* const object = line.part.object.Find(name);
  const auto part = std::ranges::find(parts_, object, [](const Part& one) { return &one.object; });
  if (part == parts_.end()) throw BadValue(fmt::format("there is no {} yet: a new object needs a kind", name));
  if (words.text) part->kind->text = SlotOf(words.text, line);
  Apply(words, {line.said, line.use, *part});
}

void Builder::Apply(const ObjectWords& words, Line line, Component* component) {
  for (const std::string_view word : words.place) line.part.placement.Read(word);
  for (const auto& setting : words.settings)
    if (component || !line.part.placement.Read(setting.first, setting.second))
      Later(line, [=, this] { Set(line, component, setting); });
  for (const auto& event : words.events) Later(line, [=, this] { Listen(line, component, event); });
  for (const std::string_view path : words.fields)
    Later(line, [=, this] {
      Object& object = line.part.object;
      fields_.Fill(FindField(path, object, OwnerOf(path, line.use)), {.object = &object});
    });
  if (!component) ReadBelow(line);
}

// ---- fields

// Returns all components of the object, or only the one to which the line refers.
std::vector<Component*> Targets(const Object& object, Component* only) {
  return only ? std::vector<Component*>{only} : object.Components();
}

void Builder::Later(Line line, std::function<void()> run) {
  later_.push_back([line, run = std::move(run)] { line.Try(run); });
}

void TellEmptyFields(const Use& use) {
  for (const auto& field : use.own->Type().Members().Fields()) {
    const auto empty = field.findEmptyRef ? field.findEmptyRef(use.own) : std::nullopt;
    if (!empty) continue;
    use.block.LogError(use.block.Heading().number,
                       fmt::format("{}.{}{} leads nowhere", use.own->Type().name, field.name, *empty));
  }
}

void Builder::Fill() {
  for (Part& part : parts_) {
    if (part.kind && part.kind->block.word == "template") part.placement.FillUnlessSaid();
    part.placement.Apply(part.object);
  }
  for (const auto& run : later_) run();
  for (const Part& part : parts_)
    if (Image* image = part.placement.IsSizeOpen() ? part.object.Get<Image>() : nullptr) image->SetNativeSize();
  if (uses_.front().own) TellEmptyFields(uses_.front());
  for (const Use& use : uses_)
    for (const auto& [slot, what] : {std::pair(&use.text, "text"), std::pair(&use.picture, "picture")})
      if (slot->value && !slot->taken)
        slot->from->LogError(slot->line, fmt::format("{} shows no {}: {}", use.block.name, what, *slot->value));
  for (const Use& use : uses_) TemplateCoverage::Watch(use.block, *use.root);
}

bool ToBool(std::string_view text) {
  bool value = false;
  ReadValue(text, value);
  return value;
}

void Builder::Set(Line line, Component* component, ObjectWords::Pair setting) {
  const Slot slot = SlotOf(setting.second, line);
  const Slot& source = slot.Take();
  if (!source.value) return;
  source.from->Try(source.line, [&] { SetValue(line.part.object, component, setting.first, *source.value); });
}

void Builder::SetValue(Object& object, Component* component, std::string_view key, std::string_view value) {
  if (!component && key == "active") return object.SetActive(ToBool(value));
  if (component && key == "on" && !component->Type().Members().FindField(key)) return component->SetOn(ToBool(value));
  fields_.Fill(FindField(key, Targets(object, component)), {.text = value});
}

// "!click=Close", "!click=Z8Window.Close", "!changed=Select(3)"; "(.)" stands for the line's own object.
void Builder::Listen(Line line, Component* component, ObjectWords::Pair event) {
  const auto [name, call] = event;
  Object& object = line.part.object;
  const size_t open = std::min(call.find('('), call.size());
  const Member operation = FindOperation(call.substr(0, open), object, OwnerOf(call.substr(0, open), line.use));
  BoundCall bound{operation.component, std::string(operation.path)};
  if (open < call.size()) {
    if (!call.ends_with(')')) throw BadValue("a ) is missing");
    const std::string_view argument = call.substr(open + 1, call.size() - open - 2);
    if (argument == ".")
      bound.object = object;
    else
      bound.argument = argument;
  }
  fields_.Fill(FindField(name, Targets(object, component)), {.call = &bound});
}

}  // namespace

// Templates refer to each other, even in circles, so a field may refer to a template whose own fields aren't filled
// yet.
void BuildFromTemplate(const TemplateBlock& block, Object& root) {
  static std::vector<std::unique_ptr<Builder>> unfilled;
  unfilled.push_back(std::make_unique<Builder>(block, root));
  if (unfilled.size() > 1) return;  // the outer call will fill it
  for (size_t i = 0; i < unfilled.size(); ++i) unfilled[i]->Fill();
  unfilled.clear();
}
