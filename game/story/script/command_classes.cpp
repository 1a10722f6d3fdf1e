/*
 * Declares each command class of the story scripts as a table row: its short name, its fields in
 * order, how an author enters them and how many successors the command has. Row collects these
 * through chained calls, and the functions for the single types return lists of rows. Family then
 * gives each class its full name, and CommandFamilies keeps the result for the whole run of the
 * program. The rest of the catalogue is derived from that list.
 */
#include "story/script/command_classes.h"

namespace story {

namespace {

using enum ParamInputType;
using File = ParamResourceType;

// ---- functions that describe a field's parameter

CommandParam InputParam(std::string name) { return {.Name = std::move(name)}; }
// File names are converted to lower case, so an author's capitals don't matter.
CommandParam FilenameParam(File kind, std::string name = "filename") {
  return {.Name = std::move(name), .IsToLower = true, .resourceType = kind};
}
// The parameter keeps only a view of the values, so they must outlive the catalogue, as the
// constant arrays in this namespace and the header do.
CommandParam DropdownParam(std::string name, std::span<const std::string_view> values) {
  return {.Name = std::move(name), .InputType = Dropdown, .DropdownParam = values};
}
// The list may stay empty, for example for a line of text without a speaker.
CommandParam StringInputArrayParam(std::string name) {
  return {.Name = std::move(name), .InputType = InputArray, .IsToLower = true, .isNullable = true};
}
// Names are converted both where they are introduced and where they are used, so "Hero" and "hero"
// mean the same thing.
CommandParam Lower(std::string name) { return {.Name = std::move(name), .IsToLower = true}; }
CommandParam SystemNameInputParam() { return Lower(std::string(CommandParam::systemName)); }

// Changes only its own copy and keeps the other settings: Optional(Lower(...)) still converts to
// lower case, while Optional with a plain label doesn't.
CommandParam Optional(CommandParam param) {
  param.isNullable = true;
  return param;
}
CommandParam Optional(std::string name) { return Optional(InputParam(std::move(name))); }

// ---- fields

template <class Class, class Value>
Class OwnerOf(Value Class::*);

// The member is a template argument, so the lambda captures nothing and can become the plain
// function pointer in CommandField. OwnerOf needs no body because only its return type is used.
// The any_cast demands exactly the class that declares the member and throws for an object of
// another class; a field inherited from a base class would therefore not work here.
template <auto member>
CommandField Field(std::string_view name, CommandParam param) {
  // The settings are checked while the catalogue is being built, so contradictions are logged even
  // if no script uses the command.
  param.Check();
  using Class = decltype(OwnerOf(member));
  return {name, [](std::any& object) -> FieldValue { return &(std::any_cast<Class&>(object).*member); },
          std::move(param)};
}

// Without a parameter description the field is a required plain input, labelled with its own name.
template <auto member>
CommandField Field(std::string_view name) {
  return Field<member>(name, InputParam(std::string(name)));
}

constexpr std::string_view blushes[] = {"tere_off", "tere_mimi_on", "tere_on"};
constexpr std::string_view anchors[] = {anchoredInCentre, anchoredAtBottom};
constexpr std::string_view icons[] = {noIconName};  // the characters' names are added from the master data

// Builds a CommandClass. It has short functions for the fields that many classes share.
template <class T>
class Row {
 public:
  // The full name stays empty until Family fills it in. The type and the creating function both
  // come from T, so an object made by create is found again under this type.
  explicit Row(std::string_view name) : class_{name, "", typeid(T), [] { return std::any(T()); }} {}
  // Lets a chain of calls stand directly in a ClassList.
  operator CommandClass() const { return class_; }

  // The order of the calls becomes the order of the fields, which is also the order of the
  // parameters in the former file format. Moving a call would assign such parameters to the wrong
  // fields. Takes one parameter description, or none for a plain input.
  template <auto member>
  Row& With(std::string_view name, auto... param) {
    class_.fields.push_back(Field<member>(name, param...));
    return *this;
  }
  // Needed only for commands after which the story can go on in more than one way; the default is
  // one successor.
  Row& Branches(int count) {
    class_.NextCommandCount = count;
    return *this;
  }

  // This and the following functions expect T to have a member with a certain name. They are
  // compiled only for the classes that call them, so a class without a filename can still use Row.
  Row& Filename(File kind) { return With<&T::filename>("filename", FilenameParam(kind)); }
  // Free text, because the command introduces the name. Commands that refer to something already
  // shown use NameInUse instead.
  Row& NewName() { return With<&T::systemName>("systemName", SystemNameInputParam()); }
  Row& NameInUse() {
    // The dropdown has no values on purpose. Check accepts this only because the name is exactly
    // systemName.
    const CommandParam param{.Name = std::string(CommandParam::systemName), .InputType = Dropdown, .IsToLower = true};
    return With<&T::systemName>("systemName", param);
  }
  Row& Pos() { return With<&T::pos>("pos", CommandParam{.Name = "pos", .InputType = PosInput}); }
  Row& Time() { return With<&T::time>("time"); }
  Row& Layer() { return With<&T::layer>("layer"); }
  Row& Size() { return With<&T::size>("size"); }
  // The first text is the name of the field, the second the label of the parameter; the two may
  // differ, as here.
  Row& FadeType() { return With<&T::fadeType>("fadeType", DropdownParam("fade_type", fade_type_str)); }
  Row& ShowOption() { return With<&T::showOption>("showOption", DropdownParam("show_option", show_option_str)); }
  Row& Chara() { return With<&T::charaSystemName>("charaSystemName", Lower("chara_system_name")); }
  Row& ShakeDistance() { return With<&T::shakeDistance>("shakeDistance", InputParam("shake_distance")); }
  // The label varies: a choice calls it "param_name", a condition "selection_param_name". Both are
  // converted to lower case, so a condition finds the answer to its choice.
  Row& ParamName(std::string label) { return With<&T::paramName>("paramName", Lower(std::move(label))); }
  // Adds the three fields that both versions of the chat command end with, so it must come last in
  // their rows. All three may stay empty.
  Row& Speech() {
    With<&T::voiceName>("voiceName", Optional(FilenameParam(File::Voice, "voice_filename")));
    With<&T::charaSystemName>("charaSystemName", StringInputArrayParam("chara_system_name_array"));
    return With<&T::chat>("chat", CommandParam{.Name = "chat", .InputType = Chat, .isNullable = true});
  }

 private:
  CommandClass class_;
};

// ---- classes

using ClassList = std::vector<CommandClass>;

// Both texts also become the titles of the story. Only the subtitle may stay empty.
ClassList TitleClasses() {
  using Show = TitleCommandType::Show;
  return {Row<Show>("Show")
              .With<&Show::title>("title", CommandParam{.Name = "title", .titleType = TitleType::MainTitle})
              .With<&Show::subTitle>(
                  "subTitle", CommandParam{.Name = "sub_title", .isNullable = true, .titleType = TitleType::SubTitle})};
}

// Only Show introduces a name. The other commands choose one that is in use, except AllClose,
// which needs none.
ClassList Layered2DClasses() {
  using T = Layered2DCommandType;
  return {Row<T::Show>("Show").Filename(File::Layered2D).NewName().Pos().Time().Layer(),
          Row<T::Move>("Move").NameInUse().Pos().Time(),
          Row<T::Anim>("Anim").NameInUse().With<&T::Anim::animationName>("animationName", Lower("animation_name")),
          Row<T::Expression>("Expression")
              .NameInUse()
              .With<&T::Expression::expressionName>("expressionName", Lower("expression_name"))
              .With<&T::Expression::tere>("tere", DropdownParam("tere", blushes)),
          Row<T::Scale>("Scale").NameInUse().Size().Time(),
          Row<T::Layer>("Layer").NameInUse().Layer(),
          Row<T::ShowFront>("ShowFront").NameInUse(),
          Row<T::Close>("Close").NameInUse().Time(),
          Row<T::CloseExcept>("CloseExcept").NameInUse().Time(),
          Row<T::AllClose>("AllClose").Time()};
}

// Change takes two names: the one in use, and a new one entered as free text. HightLight takes a
// list of names, which may be empty, so it describes systemName itself instead of calling
// NameInUse.
ClassList CharaClasses() {
  using T = CharaCommandType;
  return {Row<T::Show>("Show").Filename(File::Image).NewName().Pos().Time(),
          Row<T::Move>("Move").NameInUse().Pos().Time(),
          Row<T::Scale>("Scale").NameInUse().Size().Time(),
          Row<T::Change>("Change")
              .NameInUse()
              .Filename(File::Image)
              .With<&T::Change::newSystemName>("newSystemName", SystemNameInputParam()),
          Row<T::Close>("Close").NameInUse().Time().ShowOption(),
          Row<T::ShowFront>("ShowFront").NameInUse(),
          Row<T::CloseExcept>("CloseExcept").NameInUse().Time(),
          Row<T::HightLight>("HightLight")
              .With<&T::HightLight::systemName>("systemName",
                                                StringInputArrayParam(std::string(CommandParam::systemName)))};
}

ClassList ChatClasses() {
  using T = ChatCommandType;
  return {Row<T::Show>("Show").With<&T::Show::chatTitle>("chatTitle", Optional("chat_title")).Speech(),
          Row<T::On>("On"), Row<T::Off>("Off")};
}

// This class has the same short name as the main Show and so replaces it in the game's pool.
// Unlike there, the chat title is required, and an icon is added.
ClassList Z8ChatClasses() {
  using Show = Z8ChatCommandType::Show;
  // The author chooses two values for this one field; Check would warn about a count below 2.
  const CommandParam icon{
      .Name = "chara_icon", .InputType = DropdownArray, .DropdownParam = icons, .DropdownArrayCount = 2};
  return {Row<Show>("Show")
              .With<&Show::chatTitle>("chatTitle", InputParam("chat_title"))
              .With<&Show::icon>("icon", icon)
              .Speech()};
}

// Close can be delayed, but the delay may be left out; the fade and its time are required.
ClassList ImageClasses() {
  using T = ImageCommandType;
  return {Row<T::Show>("Show")
              .Filename(File::Image)
              .NewName()
              .Pos()
              .FadeType()
              .Time()
              .Layer()
              .With<&T::Show::anchoredPos>("anchoredPos", DropdownParam("anchored_pos", anchors)),
          Row<T::Move>("Move").NameInUse().Pos().Time(),
          Row<T::Shadow>("Shadow").NameInUse().With<&T::Shadow::value>("value", InputParam("明るさ")).Time(),
          Row<T::Scale>("Scale").NameInUse().Size().Time(),
          Row<T::Change>("Change").NameInUse().Filename(File::Image).Layer(),
          Row<T::Layer>("Layer").NameInUse().Layer(),
          Row<T::Close>("Close").NameInUse().FadeType().Time().With<&T::Close::delayTime>("delayTime",
                                                                                          Optional("delay_time")),
          Row<T::StillOn>("StillOn"),
          Row<T::StillOff>("StillOff")};
}

ClassList OtherClasses() {
  using T = OtherCommandType;
  return {Row<T::Touch>("Touch"), Row<T::Wait>("Wait").Time(), Row<T::EndScript>("EndScript")};
}

// Show may name a character but doesn't have to, while CharaShake, CharaJump and HeadEffect
// require one.
ClassList EffectClasses() {
  using T = EffectCommandType;
  return {Row<T::ScreenEffect>("ScreenEffect").Filename(File::Effect).NewName(),
          Row<T::Show>("Show")
              .Filename(File::Effect)
              .NewName()
              .Pos()
              .Layer()
              .With<&T::Show::charaSystemName>("charaSystemName", Optional(Lower("chara_system_name"))),
          Row<T::Stop>("Stop").NameInUse().With<&T::Stop::immediateStop>(
              "immediateStop", CommandParam{.Name = "immediate_stop", .InputType = Toggle}),
          Row<T::Shake>("Shake").Time().ShakeDistance(),
          Row<T::CharaShake>("CharaShake").Chara().Time().ShakeDistance(),
          Row<T::CharaJump>("CharaJump").Chara(),
          Row<T::Vibration>("Vibration"),
          Row<T::HeadEffect>("HeadEffect").Chara().Filename(File::Effect)};
}

// The main effects have no class with this name, so it is added to them and replaces nothing.
ClassList Z8EffectClasses() {
  using T = Z8EffectCommandType::ForceChangeLayer;
  return {Row<T>("ForceChangeLayer").NewName().With<&T::addLayer>("addLayer", InputParam("add_layer"))};
}

// BGMStop describes its time itself, because Time() would make it required.
ClassList MusicClasses() {
  using T = MusicCommandType;
  return {Row<T::BGMPlay>("BGMPlay").Filename(File::BGM).Time(),
          Row<T::BGMStop>("BGMStop").With<&T::BGMStop::time>("time", Optional("time")),
          Row<T::SE>("SE").Filename(File::SE), Row<T::Voice>("Voice").Filename(File::Voice),
          Row<T::StopSE>("StopSE").Time()};
}

// Show needs one answer, Probability two answers with their chances; the further ones may stay
// empty. In Probability, paramCode and coefficient stand between the third and the fourth answer.
// They must stay there, because the order of the fields is that of the parameters in the former
// format.
ClassList SelectionClasses() {
  using S = SelectionCommandType::Show;
  using P = SelectionCommandType::Probability;
  return {Row<S>("Show")
              .ParamName("param_name")
              .With<&S::message1>("message1")
              .With<&S::message2>("message2", Optional("message2"))
              .With<&S::message3>("message3", Optional("message3"))
              .With<&S::message4>("message4", Optional("message4"))
              .With<&S::message5>("message5", Optional("message5")),
          Row<P>("Probability")
              .ParamName("param_name")
              .With<&P::message1>("message1")
              .With<&P::prob1>("prob1", InputParam("確率1"))
              .With<&P::message2>("message2")
              .With<&P::prob2>("prob2", InputParam("確率2"))
              .With<&P::message3>("message3", Optional("message3"))
              .With<&P::prob3>("prob3", Optional("確率3"))
              .With<&P::paramCode>("paramCode", Optional("param_code"))
              .With<&P::coefficient>("coefficient", Optional("係数"))
              .With<&P::message4>("message4", Optional("message4"))
              .With<&P::prob4>("prob4", Optional("確率4"))
              .With<&P::message5>("message5", Optional("message5"))
              .With<&P::prob5>("prob5", Optional("確率5"))};
}

// Both commands are conditions and so have two successors. All limits of Status are optional, so
// an author can leave out either end of the range.
ClassList IkuConditionClasses() {
  using T = IkuConditionCommandType;
  return {Row<T::EpiRead>("EpiRead").With<&T::EpiRead::epiId>("epiId", InputParam("epi_id")).Branches(2),
          Row<T::Status>("Status")
              .With<&T::Status::paramType>("paramType", Optional("param_type"))
              .With<&T::Status::paramCode>("paramCode", Optional("param_code"))
              .With<&T::Status::minVal>("minVal", Optional("min_val"))
              .With<&T::Status::maxVal>("maxVal", Optional("max_val"))
              .Branches(2)};
}

// Has the same short name as the condition Status but belongs to another type, so the two don't
// replace each other. Here all fields are required.
ClassList IkuGetClasses() {
  using T = IkuGetCommandType::Status;
  return {Row<T>("Status")
              .With<&T::paramType>("paramType", InputParam("param_type"))
              .With<&T::paramCode>("paramCode", InputParam("param_code"))
              .With<&T::value>("value")};
}

// ---- families

CommandFamily Family(std::string_view typeName, bool isGameOwn, std::string_view typeClass, ClassList classes) {
  // FindCommandClass searches for exactly this text, so its parts must match the names in the
  // scripts. For the type name Chat, the game's Show ends in "Z8.Command.Z8ChatCommandType+Show"
  // and the main one in "Core.Command.ChatCommandType+Show".
  const std::string_view space = isGameOwn ? "dedo.StoryEngine.Z8.Command" : "dedo.StoryEngine.Core.Command";
  for (CommandClass& one : classes) one.fullName = fmt::format("{}.{}CommandType+{}", space, typeClass, one.name);
  return {typeName, isGameOwn, std::move(classes)};
}
// For the types of the main catalogue; the class part of the full name is the type name itself.
CommandFamily Main(std::string_view typeName, ClassList classes) {
  return Family(typeName, false, typeName, std::move(classes));
}
// For main types that the game extends. The type name stays the same, so that the pool finds the
// main type, and only the class part gets the prefix "Z8".
CommandFamily Changed(std::string_view typeName, ClassList classes) {
  return Family(typeName, true, fmt::format("Z8{}", typeName), std::move(classes));
}
// For types that exist only in this game. They have no main type to extend, and their class part
// has no prefix.
CommandFamily Added(std::string_view typeName, ClassList classes) {
  return Family(typeName, true, typeName, std::move(classes));
}

}  // namespace

const std::vector<CommandFamily>& CommandFamilies() {
  namespace Names = MainCommandTypes;
  using Turn = IkuGoTurnCommandType::Turn;
  // Built once, on the first call, and constant from then on, because the index and the pools keep
  // pointers to its classes. The order decides the order of the types in the pools. The Param
  // condition gets one successor for each possible answer to a choice.
  static const std::vector<CommandFamily> families = {
      Main(Names::Title, TitleClasses()),
      Main(Names::Layered2D, Layered2DClasses()),
      Main(Names::Chara, CharaClasses()),
      Main(Names::Chat, ChatClasses()),
      Main(Names::Image, ImageClasses()),
      Main(Names::Other, OtherClasses()),
      Main(Names::Effect, EffectClasses()),
      Main(Names::Music, MusicClasses()),
      Main(Names::Selection, SelectionClasses()),
      Main(Names::Condition, {Row<ConditionCommandType::Param>("Param")
                                  .ParamName("selection_param_name")
                                  .Branches(SelectionCommandType::mostAnswers)}),
      Changed(Names::Title, {Row<Z8TitleCommandType::MissionShow>("MissionShow")}),
      Changed(Names::Chat, Z8ChatClasses()),
      Changed(Names::Chara,
              {Row<Z8CharaCommandType::Show>("Show").Filename(File::Image).NewName().Pos().Time().ShowOption()}),
      Changed(Names::Effect, Z8EffectClasses()),
      Added(Z8MainCommandTypes::IkuCondition, IkuConditionClasses()),
      Added(Z8MainCommandTypes::IkuGet, IkuGetClasses()),
      Added(Z8MainCommandTypes::IkuGoTurn,
            {Row<Turn>("Turn").With<&Turn::turnNum>("turnNum", InputParam("turn_num"))})};
  return families;
}

}  // namespace story
