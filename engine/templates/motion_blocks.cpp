// Clips and state machines: the blocks "clip" and "animator" of template files. engine/motion describes their form.
#include "engine/assets.h"
#include "engine/field_value.h"
#include "engine/motion/clip.h"
#include "engine/motion/state_machine.h"
#include "engine/templates/template_file.h"

using Words = std::span<const TemplateWord>;

template <class V>
static V Read(std::string_view text) {
  V value{};
  ReadValue(text, value);
  return value;
}

// The meaning completes the message "expected ...", so a line that is too short throws BadValue
// and nothing is read past its end.
static std::string_view WordAt(Words words, size_t index, const char* meaning) {
  if (index >= words.size()) throw BadValue(std::string("expected ") + meaning);
  return words[index].text;
}

// Returns the value of "key=value" among the words, or `otherwise`.
template <class V>
static V Setting(Words words, std::string_view key, V otherwise) {
  // The first match wins. The "=" must follow the key directly, so "at" doesn't match "attack=1".
  for (const TemplateWord& word : words) {
    const std::string_view text = word.text;
    if (text.starts_with(key) && text.substr(key.size()).starts_with('=')) return Read<V>(text.substr(key.size() + 1));
  }
  return otherwise;
}

// Reads the lines of a block, and those that are indented below a layer.
template <class Block, class ReadLine>
static void ReadLines(const TemplateBlock& block, const TemplateLine& above, Block& into, ReadLine readLine) {
  // A line is read before those below it, and all go to the same reader. Indentation therefore
  // changes nothing; only the order counts, which is how a state gets into the layer above it.
  // Each line has its own Try, so a fault is reported with that line's number.
  for (const TemplateLine& line : above.below) {
    block.Try(line.number, [&] { readLine(Words(line.words), into); });
    ReadLines(block, line, into, readLine);
  }
}

// ---- clips

static Clip::Key ReadKey(std::string_view word) {
  const size_t colon = word.find(':');
  if (colon == word.npos) throw BadValue("expected TIME:VALUE instead of " + std::string(word));
  Clip::Key key{.time = Read<double>(word.substr(0, colon))};
  word.remove_prefix(colon + 1);
  // The last comma starts an ease only if a letter follows it. "0.5:10,20" is thus time 0.5 with
  // the value "10,20", because a digit follows.
  const size_t comma = word.rfind(',');
  if (comma != word.npos && std::isalpha(word[comma + 1])) {
    key.ease = Read<Ease>(word.substr(comma + 1));
    word = word.substr(0, comma);
  }
  key.value = word;
  return key;
}

// Keeps the list sorted by time, whatever the order of the lines. An element goes behind those
// with an equal time, so two keys at 1 stay in the order in which they were written.
template <class Timed>
static void AddInOrder(std::vector<Timed>& all, Timed one) {
  all.insert(std::ranges::upper_bound(all, one.time, {}, &Timed::time), std::move(one));
}

// The second word decides what the first one means: before "call" it is a time, otherwise it is
// the first value of a track. A property named "call" can't have a track.
static void ReadClipLine(Words words, Clip& clip) {
  const std::string_view second = WordAt(words, 1, "a property or \"call\"");
  if (second == "call") {
    Clip::Call call{Read<double>(words[0].text), std::string(WordAt(words, 2, "an operation"))};
    if (words.size() > 3) call.argument = words[3].text;
    AddInOrder(clip.calls, std::move(call));
  } else {
    Clip::Track track{words[0].text, std::string(second)};
    for (const TemplateWord& word : words.subspan(2)) AddInOrder(track.keys, ReadKey(word.text));
    // Comes after all keys have been read, so one bad key leaves out the whole track.
    clip.tracks.push_back(std::move(track));
  }
}

static Asset<Clip> ReadClip(std::string_view name) {
  const TemplateBlock* block = FindTemplateBlock("clip", name);
  if (!block) return nullptr;
  auto clip = std::make_shared<Clip>(block->name);
  // The heading has its own Try, apart from the lines below. The length is read first, so if it is
  // missing or wrong, "loop" isn't read either.
  block->Try(block->Heading().number, [&] {
    const Words words = block->Heading().words;
    clip->length = Read<double>(WordAt(words, 2, "a length in seconds"));
    clip->loops = Setting(words, "loop", false);
  });
  ReadLines(*block, block->Heading(), *clip, &ReadClipLine);
  return clip;
}

static const AssetSource<Clip> clips(&ReadClip);

// ---- state machines

template <class Named>
static const Named& FindNamed(const std::vector<Named>& all, std::string_view name, const char* what) {
  // The result refers into the vector and holds only until an element is added, so callers take
  // the name from it at once.
  const auto found = std::ranges::find(all, name, &Named::name);
  if (found == all.end()) throw BadValue("there is no " + (what + (" " + std::string(name))));
  return *found;
}

// "RUN", "!RUN" or "mood>1".
static StateMachine::Condition ReadCondition(std::string_view word, const StateMachine& machine) {
  using enum StateMachine::Test;
  // "!=" must come before "=", which it contains: otherwise "mood!=2" would be cut at the "=" and
  // look for a parameter "mood!".
  static constexpr std::pair<std::string_view, StateMachine::Test> signs[] = {
      {"!=", Differs}, {"=", Equals}, {">", IsAbove}, {"<", IsBelow}};
  // A bare name such as "RUN" matches no sign and keeps the test that a new condition starts with.
  StateMachine::Condition condition;
  for (const auto& [sign, test] : signs) {
    const size_t at = word.find(sign);
    if (at == word.npos) continue;
    condition.test = test;
    condition.value = Read<float>(word.substr(at + sign.size()));
    word = word.substr(0, at);
    break;
  }
  if (word.starts_with('!')) {
    condition.test = IsNotSet;
    word.remove_prefix(1);
  }
  // The parameter must be declared further up in the animator, since lines are read in order.
  condition.parameter = FindNamed(machine.parameters, word, "parameter").name;
  return condition;
}

// Both states must stand above this line and in the same layer, the latest one. "go idle run
// speed>1 fade=0.2" leads from idle to run with a fade of 0.2, "after" 0 and one condition, that
// speed is above 1.
static void ReadWay(Words words, StateMachine& machine) {
  const auto& states = machine.layers.back().states;
  const std::string_view from = WordAt(words, 1, "two states"), to = WordAt(words, 2, "two states");
  StateMachine::Way way{.to = FindNamed(states, to, "state").name,
                        .fade = Setting(words, "fade", 0.0),
                        .after = Setting(words, "at", 0.0)};
  // For "any", the way's "from" stays as it was created.
  if (from != "any") way.from = FindNamed(states, from, "state").name;
  for (const TemplateWord& word : words.subspan(3))
    if (!word.text.starts_with("fade=") && !word.text.starts_with("at="))
      way.conditions.push_back(ReadCondition(word.text, machine));
  // Added last, so a way with an unknown parameter is left out entirely and can't remain with
  // fewer conditions than written.
  machine.layers.back().ways.push_back(std::move(way));
}

// Parameters belong to the whole machine, but "state" and "go" work on the latest layer. A
// parameter's third word is its starting value, 0 if there is none.
static void ReadMachineLine(Words words, StateMachine& machine) {
  using enum StateMachine::Kind;
  static constexpr std::pair<std::string_view, StateMachine::Kind> kinds[] = {
      {"trigger", Trigger}, {"bool", Bool}, {"int", Int}, {"float", Float}};
  const std::string_view first = words[0].text;
  const std::string name(WordAt(words, 1, "a name"));
  const auto* const kind = std::ranges::find(kinds, first, [](const auto& one) { return one.first; });
  if (kind != std::end(kinds))
    machine.parameters.emplace_back(name, kind->second, words.size() > 2 ? Read<float>(words[2].text) : 0);
  else if (first == "layer")
    machine.layers.emplace_back(name, Setting(words, "weight", 1.f));
  else if (first == "state")
    machine.layers.back().states.emplace_back(name, Setting<std::string>(words, "clip", ""),
                                              Setting(words, "loop", false), Setting(words, "speed", 1.f),
                                              Setting(words, "start", Vec2()));
  else if (first == "go")
    ReadWay(words, machine);
  else
    throw BadValue("an animator has no " + std::string(first));
}

static Asset<StateMachine> ReadMachine(std::string_view name) {
  const TemplateBlock* block = FindTemplateBlock("animator", name);
  if (!block) return nullptr;
  auto machine = std::make_shared<StateMachine>(block->name);
  // Takes the states that come before any "layer" line, and ensures that layers.back() has
  // something to return. A "layer" line adds a further layer and leaves this one in place.
  machine->layers.emplace_back("base");
  ReadLines(*block, block->Heading(), *machine, &ReadMachineLine);
  return machine;
}

static const AssetSource<StateMachine> machines(&ReadMachine);
