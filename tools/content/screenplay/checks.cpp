/*
 * Decides whether a single command may be played, and whether a finished script can run in circles
 * without a pause. CheckCommand looks first at the audience, then at each field by itself, then at
 * names that depend on the vocabulary or the stage. The first rule broken throws a Mistake, so a
 * command gets one complaint at most. HasLoopWithoutWait needs the whole story with all its jumps
 * in place, because it follows the links between commands. Nothing here changes the stage or the
 * story.
 */
#include "tools/content/screenplay/checks.h"

#include "core/text.h"
#include "story/script/catalogue.h"
#include "tools/content/screenplay/syntax.h"
#include "tools/content/screenplay/vocabulary.h"

namespace Content::Screenplay {

namespace {

using namespace story;
using Model = Layered2DCommandType;
using Picture = ImageCommandType;

// Folds over the classes with ||, so it stops at the first that fits.
template <class... Classes>
bool IsOneOf(const Command& command) {
  return (command.As<Classes>() || ...);
}

void Require(bool holds, std::string_view what) {
  if (!holds) throw Mistake(std::string(what));
}

// The listener has chosen the background and the music, and taps nothing until the end.
void CheckSpecialVoice(const Command& command, std::string_view type) {
  // The music group holds both allowed and refused commands, so these three are told apart by
  // class; the other groups pass or fail as a whole.
  const bool isSound = IsOneOf<MusicCommandType::SE, MusicCommandType::StopSE, MusicCommandType::Voice>(command);
  Require(isSound || type == MainCommandTypes::Layered2D || type == MainCommandTypes::Chat ||
              type == MainCommandTypes::Effect || type == MainCommandTypes::Other,
          "a special voice has no music, pictures, titles and choices");
  Require(!command.As<OtherCommandType::Touch>(), "a special voice goes on by itself");
  const auto* line = command.As<Z8ChatCommandType::Show>();
  Require(!line || !line->voiceName.empty(), "in a special voice each line is spoken by somebody of the cast");
}

// The first rule holds for every audience. A talk then has a list of what is allowed, while a
// training run has a list of what is not.
void CheckAudience(const Command& command, std::string_view type, Audience audience) {
  Require(!IsOneOf<EffectCommandType::HeadEffect, EffectCommandType::ScreenEffect, Z8TitleCommandType::MissionShow,
                   Model::ShowFront, Model::CloseExcept>(command),
          "no player plays this command");
  if (audience == Audience::Talk)
    Require(IsOneOf<Z8ChatCommandType::Show, MusicCommandType::Voice, MusicCommandType::SE, OtherCommandType::Wait,
                    OtherCommandType::Touch>(command),
            "a talk has only speeches, sounds and waits");
  if (audience == Audience::SpecialVoice) CheckSpecialVoice(command, type);
  // The reader is done here: what follows limits episodes only.
  if (audience != Audience::Episode) return;
  Require(type != MainCommandTypes::Chara && !command.As<MusicCommandType::StopSE>(),
          "a training run doesn't play this command");
  if (const auto* show = command.As<Picture::Show>())
    Require(show->pos == StoryInfo::DefaultPos, "a training run shows images in the centre only");
  if (const auto* move = command.As<Model::Move>())
    Require(move->pos.y == StoryInfo::DefaultPos.y, "a training run moves models at mid-height only");
  if (const auto* choice = command.As<SelectionCommandType::Probability>())
    Require(!std::ranges::any_of(choice->Messages(), HasCodes),
            "a training run shows answers with a chance as they are written: without {name} and its like");
}

// Models and images are looked up in separate sets, so a model's name doesn't serve an image
// command. Commands of other types pass, as there is no set to compare them with.
bool IsOnStage(const std::string& name, std::string_view type, const Stage& stage) {
  if (type == MainCommandTypes::Layered2D) return stage.models.contains(name);
  return type != MainCommandTypes::Image || stage.images.contains(name);
}

// The order matters: the stage is asked before the empty value is let through, so an empty name of
// a model or image in use is still looked up there.
void CheckField(const CommandParam& param, const std::string& value, std::string_view type, const Stage& stage,
                const Stock& stock) {
  // The value is quoted behind the text: "Happy" in a lower-case field gives: capital letters in
  // "Happy".
  const auto refuse = [&](std::string_view what) { throw Mistake(fmt::format("{} \"{}\"", what, value)); };
  if (param.IsToLower && value != Strings::Lower(value)) refuse("capital letters in");
  if (param.IsNameInUse() && !IsOnStage(value, type, stage)) refuse("nothing on the stage is called");
  // Past this line an empty value remains only where a file is required, and the stock decides on
  // it.
  if (value.empty() && (param.isNullable || param.resourceType == ParamResourceType::None)) return;
  if (param.resourceType != ParamResourceType::None && !stock.has(value, param.resourceType))
    refuse("there is no file of this kind called");
  if (param.Name == "size" && value == "0") refuse("nothing is seen with the size");
  // A dropdown of names in use is left out: its valid values are those on the stage, which were
  // compared above.
  const bool isChoice = param.InputType == ParamInputType::Dropdown && !param.IsNameInUse();
  if (isChoice && std::ranges::find(param.DropdownParam, value) == param.DropdownParam.end())
    refuse(fmt::format("{} can't be", param.Name));
}

// The stage must be the one before the command, or a Show would find its own name there and be
// refused.
void CheckNames(const Command& command, const Stage& stage) {
  const auto knows = [](std::span<const Term> terms, const std::string& name) {
    return std::ranges::find(terms, name, &Term::name) != terms.end();
  };
  if (const auto* anim = command.As<Model::Anim>()) Require(knows(motions, anim->animationName), "no such motion");
  if (const auto* face = command.As<Model::Expression>())
    Require(knows(expressions, face->expressionName), "no such expression");
  if (const auto* show = command.As<Z8CharaCommandType::Show>())
    Require(show->systemName == show->filename, "a flat picture is called as its file is");
  if (const auto* jump = command.As<EffectCommandType::CharaJump>())
    Require(!stage.models.contains(jump->charaSystemName), "only pictures can jump");
  if (const auto* show = command.As<Model::Show>())
    Require(!stage.models.contains(show->systemName), "a model of this name is on the stage already");
  if (const auto* show = command.As<Picture::Show>())
    Require(!stage.images.contains(show->systemName), "an image of this name is on the stage already");
}

// A Wait of time 0 doesn't hold a loop up, so it counts as no wait. A class that isn't listed here
// counts as instant too.
bool Waits(const Command& command) {
  const auto* wait = command.As<OtherCommandType::Wait>();
  return wait ? wait->time > 0
              : IsOneOf<Z8ChatCommandType::Show, OtherCommandType::Touch, SelectionCommandType::Show,
                        SelectionCommandType::Probability>(command);
}

}  // namespace

// The class must be known to FindCommandClass, and info.prms must have an entry for each of its
// fields, since both results are used without a test.
void CheckCommand(const Command& command, const Stage& stage, Audience audience, const Stock& stock) {
  const CommandInfo info = *StoryInfo::GetCommandInfoFromClass(command, 0);
  CheckAudience(command, info.CommandType, audience);
  for (const CommandField& field : FindCommandClass(command.TypeName())->fields)
    CheckField(field.param, info.prms.at(field.name), info.CommandType, stage, stock);
  CheckNames(command, stage);
}

// Topological sort of the commands that don't wait: whatever can't be sorted lies on a loop, or behind one.
bool HasLoopWithoutWait(const StoryInfo& story) {
  // Ids serve as indices here and in `arrivals`, so a command's id must be its place in
  // story.Commands.
  std::vector<std::vector<StoryCommandId>> successors;
  std::vector<int> arrivals(story.Commands.size());
  for (const CommandInfo& command : story.Commands) {
    auto& next = successors.emplace_back(command.NextCommand);
    // The marker for no successor must go before the ids are used as indices.
    std::erase(next, noCommand);
    // Without its ways out, a waiting command breaks every loop that passes through it.
    if (Waits(story.GetCommandClass(command))) next.clear();
    for (const StoryCommandId id : next) ++arrivals[size_t(id)];
  }
  std::vector<size_t> peeled;
  for (size_t id = 0; id < arrivals.size(); ++id)
    if (arrivals[id] == 0) peeled.push_back(id);
  // The list grows while it is walked, so it is read by index: push_back may invalidate iterators.
  for (size_t i = 0; i < peeled.size(); ++i)
    for (const StoryCommandId id : successors[peeled[i]])
      if (--arrivals[size_t(id)] == 0) peeled.push_back(size_t(id));
  // Take 0 to 1, 1 to 2 and 2 back to 1. Only 0 can be peeled, and 1 < 3 reports a loop. If 2
  // waits, its way back is gone and all three are peeled.
  return peeled.size() < arrivals.size();
}

}  // namespace Content::Screenplay
