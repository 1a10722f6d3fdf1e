#include "story/reader/skip_reduction.h"

#include <map>
#include <set>

namespace story {

namespace {

enum class SkipDisplayRole { None, Create, Modify, Rename, Destroy, DestroyAll };

struct Effect {
  SkipDisplayRole role = SkipDisplayRole::None;
  std::string name;  // the thing that the command affects; for DestroyAll, the only one that remains
};

Effect GetSkipDisplayRole(const Command& command) {
  using enum SkipDisplayRole;
  using I = ImageCommandType;
  using C = CharaCommandType;
  using M = Layered2DCommandType;
  using E = EffectCommandType;
  if (const auto* show = command.As<Z8CharaCommandType::Show>()) return {Create, show->filename};
  if (const auto* close = command.As<C::Close>(); close && close->systemName.empty()) return {DestroyAll};
  if (command.As<M::AllClose>()) return {DestroyAll};

  Effect effect;
  const auto as = [&](SkipDisplayRole role) {
    return [&effect, role](const auto& one) { effect = {role, one.systemName}; };
  };
  command.Visit<I::Show, M::Show, E::Show>(as(Create));
  command.Visit<I::Move, I::Shadow, I::Scale, I::Change, I::Layer, C::Move, C::Scale, C::ShowFront, M::Move, M::Anim,
                M::Expression, M::Scale, M::Layer, M::ShowFront, Z8EffectCommandType::ForceChangeLayer>(as(Modify));
  command.Visit<C::Change>(as(Rename));
  command.Visit<I::Close, C::Close, M::Close, E::Stop>(as(Destroy));
  command.Visit<C::CloseExcept>(as(DestroyAll));
  return effect;
}

class Reduction {
 public:
  Reduction(size_t count, const WasDisplayed& wasDisplayed) : dropped(count), wasDisplayed(wasDisplayed) {}

  void Add(size_t position, const std::string& type, const Effect& effect) {
    const Key key{type, effect.name};
    switch (effect.role) {
      case SkipDisplayRole::None:
        return;
      case SkipDisplayRole::Create:
        DropPendingIndexes(key);
        pending[key] = {position};
        return;
      case SkipDisplayRole::Modify:
        if (pending.contains(key)) pending[key].push_back(position);
        return;
      case SkipDisplayRole::Rename:  // the thing remains visible under its new name, so its commands are kept
        pending.erase(key);
        return;
      case SkipDisplayRole::Destroy:
        return Destroy(position, key);
      case SkipDisplayRole::DestroyAll:
        return DestroyAllBut(key);
    }
  }

  std::vector<bool> dropped;

 private:
  using Key = std::pair<std::string, std::string>;  // the type of the commands and the name of the thing

  bool DropPendingIndexes(const Key& key) {
    const auto node = pending.extract(key);
    if (node.empty()) return false;
    for (const size_t position : node.mapped()) dropped[position] = true;
    return true;
  }

  void Destroy(size_t position, const Key& key) {
    const bool wasCreated = DropPendingIndexes(key);
    const bool isLeftFromBefore = !keptDestroys.contains(key) && wasDisplayed(key.first, key.second);
    if (wasCreated && !isLeftFromBefore)
      dropped[position] = true;
    else
      keptDestroys.insert(key);
  }

  void DestroyAllBut(const Key& kept) {
    for (auto next = pending.lower_bound({kept.first, ""}); next != pending.end() && next->first.first == kept.first;)
      if (const Key key = next++->first; key != kept) DropPendingIndexes(key);
  }

  const WasDisplayed& wasDisplayed;
  std::map<Key, std::vector<size_t>> pending;  // for each thing, the commands that have created and changed it
  std::set<Key> keptDestroys;
};

}  // namespace

SkippedCommands ReduceSkipped(SkippedCommands commands, const WasDisplayed& wasDisplayed) {
  Reduction reduction(commands.size(), wasDisplayed);
  for (size_t i = 0; i < commands.size(); ++i)
    reduction.Add(i, commands[i].first, GetSkipDisplayRole(commands[i].second));
  SkippedCommands kept;
  for (size_t i = 0; i < commands.size(); ++i)
    if (!reduction.dropped[i]) kept.push_back(std::move(commands[i]));
  return kept;
}

}  // namespace story
