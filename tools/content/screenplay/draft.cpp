/*
 * Builds a script as linked commands and keeps track of what is on the stage at the end of the
 * current path. Add checks a command against that stage, stores it, links the open ends to it and
 * applies it to the stage. Fork splits the path, and Join and JumpTo bring ways together; both go
 * through Restage, so that the ways that meet at a command show the same things there.
 */
#include "tools/content/screenplay/draft.h"

#include "story/script/catalogue.h"
#include "tools/content/screenplay/syntax.h"

namespace Content::Screenplay {

using namespace story;
using Model = Layered2DCommandType;

void Stage::Apply(const Command& command) {
  if (const auto* show = command.As<Model::Show>()) {
    models[show->systemName] = *show;
    faces.erase(show->systemName);
    variouslyDressed.erase(show->systemName);
  }
  if (const auto* face = command.As<Model::Expression>()) faces[face->systemName] = face->expressionName;
  // Indexing creates a blank entry for an unknown name, so Move and Layer rely on the figure being
  // on the stage.
  if (const auto* move = command.As<Model::Move>()) models[move->systemName].pos = move->pos;
  if (const auto* layer = command.As<Model::Layer>()) models[layer->systemName].layer = layer->layer;
  if (const auto* close = command.As<Model::Close>()) models.erase(close->systemName);
  if (command.As<Model::AllClose>()) models.clear();
  if (const auto* show = command.As<ImageCommandType::Show>()) images[show->systemName] = *show;
  if (const auto* close = command.As<ImageCommandType::Close>()) images.erase(close->systemName);
  if (command.As<ImageCommandType::StillOn>()) hasStillLook = true;
  if (command.As<ImageCommandType::StillOff>()) hasStillLook = false;
  if (const auto* show = command.As<EffectCommandType::Show>()) effects[show->systemName] = *show;
  if (const auto* stop = command.As<EffectCommandType::Stop>()) {
    effects.erase(stop->systemName);
    fadingEffects.erase(stop->systemName);
    if (!stop->immediateStop) fadingEffects.insert(stop->systemName);
  }
  if (command.As<Z8ChatCommandType::Show>() || command.As<ChatCommandType::On>()) showsWindow = true;
  if (command.As<ChatCommandType::Off>()) showsWindow = false;
}

static void ListFiles(const CommandClass& type, const CommandInfo& info, StoryInfo& story) {
  for (const CommandField& field : type.fields) {
    const std::string& file = info.prms.at(field.name);
    if (field.param.resourceType == ParamResourceType::None || file.empty()) continue;
    std::vector<std::string>& list = story.ResourceDict[field.param.resourceType];
    if (std::ranges::find(list, file) == list.end()) list.push_back(file);
  }
}

StoryCommandId Draft::Add(const Command& command) {
  if (!IsReachable()) throw Mistake("no way leads here");
  // Checked before anything changes, so a throw leaves the draft as it was. The id is the
  // command's index in story.Commands, which Link and the ends rely on.
  check_(command, path.stage);
  const StoryCommandId id = NextId();
  const CommandClass& type = *FindCommandClass(command.TypeName());
  CommandInfo info = *StoryInfo::GetCommandInfoFromClass(command, id);
  story.CommandTypeDict.Add(info.CommandType + info.CommandName, type.fullName);
  ListFiles(type, info, story);
  story.Commands.push_back(std::move(info));
  Link(id);
  path.ends = {{size_t(id), 0}};
  path.stage.Apply(command);
  return id;
}

void Draft::Link(StoryCommandId id) {
  for (const auto [command, branch] : std::exchange(path.ends, {})) story.Commands[command].NextCommand[branch] = id;
}

std::vector<Path> Draft::Fork(size_t count) {
  // Needs the current path to end at the last command stored, as it does right after an Add. New
  // branches hold noCommand until Link gives them a successor.
  story.Commands.back().NextCommand.resize(count, noCommand);
  std::vector<Path> branches;
  for (size_t branch = 0; branch < count; ++branch)
    branches.push_back({{{story.Commands.size() - 1, branch}}, path.stage});
  path.ends.clear();
  return branches;
}

template <class Things>
static void KeepShared(Things& things, const Things& others) {
  std::erase_if(things, [&](const auto& thing) { return !others.contains(thing.first); });
}

void Draft::Join(std::vector<Path> paths) {
  std::erase_if(paths, [](const Path& one) { return one.ends.empty(); });
  Path joined{.stage = paths.empty() ? Stage() : paths[0].stage};
  for (const Path& one : paths) {
    // Names missing from this path go first, which is why at() below can't fail.
    KeepShared(joined.stage.models, one.stage.models);
    for (const auto& [name, model] : joined.stage.models)
      if (one.stage.models.at(name).filename != model.filename || one.stage.variouslyDressed.contains(name))
        joined.stage.variouslyDressed.insert(name);
    KeepShared(joined.stage.images, one.stage.images);
    KeepShared(joined.stage.effects, one.stage.effects);
    // Restage doesn't touch the window, so it counts as shown if any path shows it, and HideWindow
    // then adds an Off in doubt.
    joined.stage.showsWindow |= one.stage.showsWindow;
    joined.stage.hasStillLook &= one.stage.hasStillLook;
  }
  // A loop of its own, since each path must be brought to the stage that all of them share, which
  // is known only now. Where places differ, the first path's holds and the others get a Move.
  for (Path& one : paths) {
    path = std::move(one);
    Restage(joined.stage);
    joined.stage.fadingEffects.merge(path.stage.fadingEffects);
    std::ranges::copy(path.ends, std::back_inserter(joined.ends));
  }
  path = std::move(joined);
}

void Draft::JumpTo(StoryCommandId id, const Stage& expected) {
  // Link empties the ends, after which Add would throw, so Restage comes first.
  Restage(expected);
  Link(id);
}

void Draft::Restage(const Stage& wanted) {
  constexpr float time = 0.3;
  // A copy, because each Add below changes path.stage.
  const Stage now = path.stage;
  for (const auto& [name, model] : now.models) {
    const auto found = wanted.models.find(name);
    if (found == wanted.models.end())
      Add(Model::Close{name, time});
    else if (found->second.pos != model.pos)
      Add(Model::Move{name, found->second.pos, time});
  }
  for (const auto& [name, image] : now.images)
    if (!wanted.images.contains(name)) Add(ImageCommandType::Close{name, image.fadeType, time});
  for (const auto& [name, effect] : now.effects)
    if (!wanted.effects.contains(name)) Add(EffectCommandType::Stop{name});

  // Adds something only for JumpTo, as Join wants just what all its paths already show. Moved
  // figures come back at their last place, because Apply keeps the stored Show up to date.
  const auto bringBack = [this](const auto& things, const auto& shown) {
    for (const auto& [name, show] : things)
      if (!shown.contains(name)) Add(show);
  };
  bringBack(wanted.models, now.models);
  bringBack(wanted.images, now.images);
  bringBack(wanted.effects, now.effects);
  if (now.hasStillLook && !wanted.hasStillLook) Add(ImageCommandType::StillOff());
  if (!now.hasStillLook && wanted.hasStillLook) Add(ImageCommandType::StillOn());
}

}  // namespace Content::Screenplay
