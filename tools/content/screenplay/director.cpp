/*
 * Turns speeches and directions into commands and appends them to a Draft. Speak has each seen
 * speaker Act first and then adds the chat, while Direct chooses between Act, a handler from its
 * table and SpelledOut by the first word. These steps read Shown(), the draft's own stage, which
 * changes as commands are added, so their order decides what later ones see. Input that makes no
 * sense throws a Mistake, and commands added before the throw stay in the draft.
 */
#include "tools/content/screenplay/director.h"

#include <fmt/format.h>

#include "core/text.h"
#include "story/script/catalogue.h"
#include "tools/content/screenplay/vocabulary.h"

namespace Content::Screenplay {

using namespace story;

namespace {

using Model = Layered2DCommandType;
using Picture = ImageCommandType;
using Wait = OtherCommandType::Wait;

// A higher layer lies nearer the viewer: BringToFront lifts a figure from 10 to 15, and MakeRoom
// takes the figure on the lowest layer for the one that did not speak last.
constexpr int backgroundLayer = 1, modelLayer = 10, speakerLayer = 15, effectLayer = 25, stillLayer = 30;
constexpr float stepTime = 0.3, sceneTime = 0.8, musicTime = 1;
constexpr size_t linesInSpeech = 3;
const std::string background = "bg", still = "still";

std::string TakeWipe(Arguments& arguments) {
  for (const auto& [word, name] : wipes)
    if (arguments.Take(word)) return std::string(name);
  return std::string(fade_type_str[0]);
}

// What the words in a speech's parentheses tell a figure to do.
struct Acting {
  // Stays empty when no place is named, so that Act can keep a figure where it is and Enter can
  // choose a place for a newcomer.
  std::optional<float> x;
  std::string expression, motion, blush, mark, outfit;

  explicit Acting(const Words& words) {
    for (const std::string& word : words)
      if (!Take(word)) throw Mistake(fmt::format("\"{}\" is no place, expression, motion or head mark", word));
  }

 private:
  // The first table that knows the word wins, and a later word of the same kind overwrites an
  // earlier one. A bare "@" leaves the outfit empty, which counts as none.
  bool Take(const std::string& word) {
    const auto fills = [&](std::span<const Term> terms, std::string& name) {
      const std::string meaning = Meaning(terms, word);
      return !meaning.empty() && (name = meaning, true);
    };
    if (const auto place = std::ranges::find(places, word, &Place::word); place != std::end(places))
      return x = place->x, true;
    if (word.starts_with('@')) return outfit = word.substr(1), true;
    return fills(expressions, expression) || fills(motions, motion) || fills(blushes, blush) || fills(headMarks, mark);
  }
};

}  // namespace

// ---- arguments

std::string Arguments::Word() {
  if (words_.empty()) throw Mistake("the direction lacks a word");
  std::string word = std::move(words_.front());
  words_.erase(words_.begin());
  return word;
}

bool Arguments::Take(std::string_view word) { return std::erase(words_, word) > 0; }

int Arguments::Integer() {
  const std::string word = Word();
  const std::optional<int> number = Strings::ToInt(word);
  return number ? *number : throw Mistake(fmt::format("\"{}\" is no whole number", word));
}

int Arguments::Row(const Stock& stock, int sheet) {
  const int id = Integer();
  return stock.hasRow(sheet, id) ? id : throw Mistake(fmt::format("sheet {} has no row {}", sheet, id));
}

float Arguments::Number(float otherwise) {
  for (auto word = words_.begin(); word != words_.end(); ++word)
    if (const std::optional<float> number = Strings::ToFloat(*word)) return words_.erase(word), *number;
  return otherwise;
}

void Arguments::Finish() const {
  if (!words_.empty()) throw Mistake(fmt::format("\"{}\" means nothing here", words_.front()));
}

// ---- the cast

Director::Director(Draft& draft, const Play& play, const CastMember* hero, const Stock& stock, Compiled& compiled)
    : draft_(draft), play_(play), hero_(hero), stock_(stock), compiled_(compiled) {}

const CastMember* Director::FindMember(std::string_view key) const {
  if (key == "hero") return hero_;
  const auto found = std::ranges::find(stock_.cast, key, &CastMember::key);
  return found == stock_.cast.end() ? nullptr : &*found;
}

const CastMember& Director::Member(std::string_view key) const {
  const CastMember* member = FindMember(key);
  return member ? *member : throw Mistake(fmt::format("nobody in the cast is called \"{}\"", key));
}

// Returns the place for one more. The screen has room for two: a third relieves the one who did not speak last.
float Director::MakeRoom() {
  // With nobody shown the newcomer gets 0.5. A lone figure at 0.5 moves to 0.27 and the newcomer
  // gets 0.73; a lone figure at 0.3 stays, and the newcomer gets the mirrored 0.7.
  constexpr float centre = 0.5, left = 0.27;
  if (Shown().models.empty()) return centre;
  const auto layerOf = [](const auto& entry) { return entry.second.layer; };
  // A copy, because the Close below erases this entry from the stage while its place is still
  // needed. On equal layers the first by name is taken.
  const Model::Show other = std::ranges::min_element(Shown().models, {}, layerOf)->second;
  if (Shown().models.size() > 1) {
    draft_.Add(Model::Close{other.systemName, stepTime});
    return other.pos.x;
  }
  if (other.pos.x != centre) return 1 - other.pos.x;
  draft_.Add(Model::Move{other.systemName, {left, centre}, stepTime});
  return 1 - left;
}

std::string Director::UsualModel(const CastMember& member) const {
  const std::string adult = member.key + "_adult_main";
  // In adult plays, special voices use the adult model of anybody who has one, other scripts only
  // the hero's. The hero is recognised by address, so hero_ must point into stock_.cast for a
  // member found by key to match.
  const bool isAdult =
      play_.isAdult && (play_.isSpecial ? stock_.has(adult, ParamResourceType::Layered2D) : &member == hero_);
  return isAdult ? adult : member.key + "_main";
}

std::string Director::ModelIn(const std::string& outfit, const CastMember& member) const {
  return outfit.empty() ? UsualModel(member) : fmt::format("{}_{}", member.key, member.FillIn(outfit));
}

// In special voices a figure is called after its usual model, whatever the listener dresses it in.
std::string Director::SystemName(const CastMember& member) const {
  return play_.isSpecial ? UsualModel(member) : member.key;
}

void Director::Enter(const CastMember& member, std::optional<float> x, const std::string& outfit) {
  if (play_.isSpecial && !outfit.empty()) throw Mistake("the listener of a special voice chooses the outfits");
  if (play_.isSpecial && !x && Shown().models.size() > 1) throw Mistake("a third speaker needs a place");
  // MakeRoom runs while the argument is built, so its Close or Move comes before the Show.
  draft_.Add(
      Model::Show{ModelIn(outfit, member), SystemName(member), {x ? *x : MakeRoom(), 0.5}, stepTime, modelLayer});
}

// Whoever stands behind somebody else isn't seen. Each pair is told once, not at each line.
void Director::RequireRoom() {
  constexpr float leastApart = 0.1;
  std::map<float, std::string> places;
  for (const auto& [name, model] : Shown().models) {
    // Finds the leftmost taken place that is no more than 0.1 to the left: for 0.55 the search
    // starts at 0.45 and finds 0.5, and as 0.5 < 0.65 the two collide. The emplace both tests and
    // records the pair, so the same pair passes the next time.
    const auto near = places.lower_bound(model.pos.x - leastApart);
    if (near != places.end() && near->first < model.pos.x + leastApart && crowded_.emplace(near->second, name).second)
      throw Mistake(fmt::format("{} and {} stand in one place", near->second, name));
    places[model.pos.x] = name;
  }
}

// Between two others somebody would vanish behind them, so of three the one in the middle stays in front.
std::string Director::InFront(const std::string& speaker) const {
  if (Shown().models.size() != 3) return speaker;
  std::vector<std::pair<float, std::string>> places;
  for (const auto& [name, model] : Shown().models) places.emplace_back(model.pos.x, name);
  std::ranges::sort(places);
  return places[1].second;
}

void Director::BringToFront(const std::string& key) {
  if (Shown().models.size() < 2) return;
  const std::string front = InFront(key);
  // Loops over a copy, since each Add updates the stage. Only the two usual layers are swapped; a
  // figure put on another layer keeps it.
  for (const auto& [name, model] : std::map(Shown().models)) {
    const int layer = name == front ? speakerLayer : modelLayer;
    if (model.layer != layer && (model.layer == speakerLayer || model.layer == modelLayer))
      draft_.Add(Model::Layer{name, layer});
  }
}

void Director::ShowEffect(EffectCommandType::Show show) {
  draft_.Add(EffectCommandType::Stop{show.systemName, true});  // its last showing may linger
  draft_.Add(show);
  // A mark leaves with its figure, and is never brought back.
  if (!show.charaSystemName.empty()) draft_.path.stage.effects.erase(show.systemName);
}

// A newcomer enters, a figure that needs other clothes is closed and shown again, and one that is
// given a new place moves. Face, motion and mark follow, because they address a figure that has to
// be on the stage by then.
void Director::Act(const CastMember& member, const Words& words) {
  Acting acting(words);
  const std::string key = SystemName(member);
  const auto shown = Shown().models.find(key);
  if (shown == Shown().models.end()) {
    Enter(member, acting.x, acting.outfit);
  } else if (!acting.outfit.empty() &&
             (shown->second.filename != ModelIn(acting.outfit, member) || Shown().variouslyDressed.contains(key))) {
    // Close erases the entry that `shown` points to and the new Show erases the face, so place and
    // face are saved first. A figure whose clothes depend on the branch comes here even if the
    // file name already matches.
    const float x = shown->second.pos.x;
    if (const auto face = Shown().faces.find(key); acting.expression.empty() && face != Shown().faces.end())
      acting.expression = face->second;
    draft_.Add(Model::Close{key, stepTime});
    Enter(member, acting.x.value_or(x), acting.outfit);
  } else if (acting.x && *acting.x != shown->second.pos.x) {
    draft_.Add(Model::Move{key, {*acting.x, 0.5}, stepTime});
  }
  // The command sets face and blush together: a blush alone brings the face for "shy", and an
  // expression alone sends "tere_off", so an earlier blush does not carry over.
  if (!acting.expression.empty() || !acting.blush.empty())
    draft_.Add(Model::Expression{key, acting.expression.empty() ? Meaning(expressions, "shy") : acting.expression,
                                 acting.blush.empty() ? "tere_off" : acting.blush});
  if (!acting.motion.empty()) draft_.Add(Model::Anim{key, acting.motion});
  BringToFront(key);
  if (!acting.mark.empty()) ShowEffect({acting.mark, key + "_mark", StoryInfo::DefaultPos, 0, key});
}

// ---- speeches

std::string Director::Text(std::string_view written, size_t mostLines) const {
  // FillIn's result is a temporary that the conditional turns into a view, so it is valid only
  // until this statement ends. Without a hero the braces reach ScriptText unfilled.
  return ScriptText(hero_ ? hero_->FillIn(written) : written, mostLines);
}

// Each line is a file of its own, said with the face that the first speaker shows.
std::string Director::VoiceOf(const std::vector<const CastMember*>& speakers, const std::string& text) {
  if (speakers.empty()) return "";
  Words voices;
  for (const CastMember* speaker : speakers) {
    // Whoever is not on the stage is judged by the usual model; otherwise the clothes that are
    // shown decide. Ids 3 and 7, the second in an adult model, give "3+7_adult".
    const auto model = Shown().models.find(SystemName(*speaker));
    const bool isAdult =
        (model == Shown().models.end() ? UsualModel(*speaker) : model->second.filename).contains("_adult");
    voices.push_back(fmt::format("{}{}", speaker->id, isAdult ? "_adult" : ""));
  }
  const auto face = Shown().faces.find(SystemName(*speakers[0]));
  // The number is the id that the next command will get: "intro" with 12 commands so far gives
  // "intro_12". The chat has to be added next for the two to agree. In compiled_.voices a name
  // that comes twice replaces the earlier line.
  const std::string name = fmt::format("{}_{}", hero_ ? hero_->FillIn(play_.name) : play_.name, draft_.NextId());
  compiled_.voices[name] = {fmt::format("{}", fmt::join(voices, "+")), text,
                            face == Shown().faces.end() ? "" : face->second};
  return name;
}

// "beast2" gives a talk's line the icon of that beast, which is no member of the cast.
bool Director::ShowBeast(std::string_view word, std::vector<std::string>& icon) const {
  constexpr std::string_view beast = "beast";
  // "beast2" gives icon "1002". If there is no image for it the word counts as not taken, and
  // Speak then rejects it as acting that nobody can do.
  const auto number = word.starts_with(beast) ? Strings::ToInt(word.substr(beast.size())) : std::nullopt;
  if (!number) return false;
  icon = {std::to_string(1000 + *number)};
  return stock_.has("minitalk_icon_" + icon[0], ParamResourceType::Image);
}

// "miori (smile) こんにちは" and "店主: こんにちは" would be read as narration.
void Director::RequireColon(std::string_view narration) const {
  const std::string_view who = narration.substr(0, narration.find_first_not_of("abcdefghijklmnopqrstuvwxyz_"));
  if (who == "me" || narration.starts_with('"') || FindMember(who)) throw Mistake("a speech lacks its colon");
  const std::string_view name = narration.substr(0, std::min(narration.find(':'), narration.find("：")));
  // "10:30" passes, because what stands before the colon ends in a digit. The digits are compared
  // as strings, since the full-width ones take several bytes each.
  const bool isTime = std::ranges::any_of(Strings::Split("0 1 2 3 4 5 6 7 8 9 ０ １ ２ ３ ４ ５ ６ ７ ８ ９", " "),
                                          [&](std::string_view digit) { return name.ends_with(digit); });
  const bool isSentence = std::ranges::any_of(Strings::Split("「 『 、 。", " "),
                                              [&](std::string_view mark) { return name.contains(mark); });
  if (name.size() < narration.size() && !isSentence && !isTime)
    throw Mistake(
        fmt::format("who speaks is a key of the cast, me, or in quotes, as \"{}\": … Narration has no colon", name));
}

void Director::Speak(const Statement& speech) {
  if (speech.speakers.empty()) RequireColon(speech.text);
  Z8ChatCommandType::Show chat{.chat = Text(speech.text, linesInSpeech)};
  Words names, acting = speech.words;
  std::vector<const CastMember*> heard;
  // The erase stands first so that it runs in any case: && would skip it after a false condition,
  // and "off" would remain as acting.
  const bool isSeen = std::erase(acting, "off") == 0 && !play_.isTalk && !Shown().images.contains(still);
  for (const std::string& speaker : speech.speakers) {
    if (speaker == "me" || speaker.starts_with('"')) {
      if (speaker.contains('{')) throw Mistake("a speaker's name is shown with its braces");
      names.push_back(speaker == "me" ? std::string(StoryInfo::NicknameCode) : Strings::Replace(speaker, "\"", ""));
      // A member of the cast may go by another name.
      const auto voice = std::ranges::find_if(acting, [this](const auto& word) { return FindMember(word) != nullptr; });
      // Such a speaker has no icon and no figure. A key among the acting words lends the voice and
      // is then removed, so a second quoted speaker takes the next key; without one, no voice is
      // made for the speaker.
      if (voice == acting.end()) continue;
      heard.push_back(FindMember(*voice));
      acting.erase(voice);
      continue;
    }
    const CastMember& member = Member(speaker);
    names.push_back(member.name);
    chat.icon.push_back(std::to_string(member.id));
    if (isSeen) {
      Act(member, acting);
      chat.charaSystemName.push_back(SystemName(member));
    }
    heard.push_back(&member);
  }
  // Checked after everybody has acted, because a later speaker without a place may have made
  // MakeRoom close an earlier one.
  for (const std::string& name : chat.charaSystemName)
    if (!Shown().models.contains(name)) throw Mistake("of those who speak at once, a third needs a place of their own");
  RequireRoom();
  chat.voiceName = VoiceOf(heard, chat.chat);
  if (play_.isTalk) std::erase_if(acting, [&](const std::string& word) { return ShowBeast(word, chat.icon); });
  if (!acting.empty() && chat.charaSystemName.empty()) throw Mistake("no figure is seen that could act this");
  if (chat.icon.empty()) chat.icon = {"0"};
  chat.chatTitle = fmt::format("{}", fmt::join(names, "・"));
  if (!play_.isTalk) return void(draft_.Add(chat));

  constexpr int leastTenths = 6;
  const std::string voice = std::exchange(chat.voiceName, "");
  draft_.Add(chat);
  if (!voice.empty()) draft_.Add(MusicCommandType::Voice{voice});
  // 20 visible characters give 6 + 10 = 16 tenths, a wait of 1.6; no text waits less than 0.6.
  draft_.Add(Wait{float(leastTenths + VisibleLength(chat.chat) / 2) / 10});
  draft_.Add(OtherCommandType::Touch());
}

// ---- directions

void Director::HideWindow() {
  if (Shown().showsWindow) draft_.Add(ChatCommandType::Off());
}

// A picture of the same name stays until the new one covers it.
void Director::ShowImage(const std::string& file, const std::string& name, const std::string& wipe, float time,
                         int layer) {
  // The Close has to precede the Show: both act on the same name, and in the other order the stage
  // would forget the new picture.
  if (Shown().images.contains(name)) draft_.Add(Picture::Close{name, std::string(fade_type_str[0]), 0, time});
  draft_.Add(Picture::Show{file, name, StoryInfo::DefaultPos, wipe, time, layer, std::string(anchoredInCentre)});
}

void Director::Scene(Arguments& arguments) {
  // The file is taken before the wipe and the time are searched for, so a file named like a wipe
  // word is still read as the file.
  const std::string file = arguments.Word(), wipe = TakeWipe(arguments);
  const float time = arguments.Number(sceneTime);
  HideWindow();
  if (!Shown().models.empty()) draft_.Add(Model::AllClose{stepTime});
  // Copies, because each Stop erases its entry from the container that is looped over. Effects
  // that were already stopped but may linger are stopped at once as well, so that none runs on
  // into the new scene.
  for (const auto& [name, effect] : std::map(Shown().effects)) draft_.Add(EffectCommandType::Stop{name, true});
  for (const std::string& name : std::set(Shown().fadingEffects)) draft_.Add(EffectCommandType::Stop{name, true});
  if (file != "off")
    ShowImage(file, background, wipe, time, backgroundLayer);
  else
    draft_.Add(Picture::Close{background, wipe, time});
  draft_.Add(Wait{time});
}

void Director::Still(Arguments& arguments) {
  const std::string file = hero_ ? hero_->FillIn(arguments.Word()) : arguments.Word(), wipe = TakeWipe(arguments);
  const float time = arguments.Number(sceneTime);
  HideWindow();
  if (file != "off") {
    ShowImage(file, still, wipe, time, stillLayer);
    draft_.Add(Picture::StillOn());
  } else {
    draft_.Add(Picture::Close{still, wipe, time});
    draft_.Add(Picture::StillOff());
  }
  draft_.Add(Wait{time});
}

void Director::Leave(Arguments& arguments) {
  if (arguments.IsEmpty()) draft_.Add(Model::AllClose{stepTime});
  while (!arguments.IsEmpty()) draft_.Add(Model::Close{SystemName(Member(arguments.Word())), stepTime});
  draft_.Add(Wait{stepTime});
}

void Director::Music(Arguments& arguments) {
  const std::string file = arguments.Word();
  const float time = arguments.Number(musicTime);
  file == "off" ? draft_.Add(MusicCommandType::BGMStop{time}) : draft_.Add(MusicCommandType::BGMPlay{file, time});
}

void Director::Effect(Arguments& arguments) {
  const std::string name = arguments.Word();
  if (!arguments.Take("off")) return ShowEffect({name + "_ec", name, StoryInfo::DefaultPos, effectLayer});
  if (!Shown().effects.contains(name)) throw Mistake(fmt::format("the effect \"{}\" is not shown", name));
  draft_.Add(EffectCommandType::Stop{name});
}

void Director::Shake(Arguments& arguments) {
  constexpr float usualTime = 0.4;
  // Taken before the word, so that "shake 0.2 miori" and "shake miori 0.2" mean the same.
  const float time = arguments.Number(usualTime);
  if (arguments.IsEmpty()) return void(draft_.Add(EffectCommandType::Shake{time}));
  const std::string word = arguments.Word(), figure = SystemName(Member(word));
  if (!Shown().models.contains(figure)) throw Mistake(fmt::format("nothing on the stage is called \"{}\"", word));
  draft_.Add(EffectCommandType::CharaShake{figure, time});
}

void Director::Gain(Arguments& arguments) {
  using Kinds = IkuGetCommandType;
  const auto gain = [this](std::string_view kind, std::string code, int value) {
    draft_.Add(Kinds::Status{std::string(kind), std::move(code), std::to_string(value)});
  };
  const std::string what = arguments.Word();
  if (const std::string code = Meaning(parameters, what); !code.empty())
    return gain(Kinds::Parameter, code, arguments.Integer());
  // A condition takes no amount, so a number after it is left over and Finish rejects it.
  if (const std::string code = Meaning(conditions, what); !code.empty()) return gain(Kinds::Condition, code, 0);
  if (what == "stamina") return gain(Kinds::Stamina, "0", arguments.Integer());
  if (what == "trait") return gain(Kinds::Characteristic, std::to_string(arguments.Row(stock_, traitSheet)), 0);
  throw Mistake(fmt::format("\"{}\" can't be gained", what));
}

// "Image.Shadow bg value=0.5": words fill the fields in their order, or the field that they name.
void Director::SpelledOut(std::string_view name, Arguments& arguments) {
  const size_t dot = name.find('.');
  const CommandClass* type = Z8CommandTypePool::Shared().GetCommand(name.substr(0, dot), name.substr(dot + 1));
  if (!type) throw Mistake(fmt::format("there is no direction \"{}\"", name));
  // The fields' locate gives pointers into this object, so it must stay where it is until it is
  // moved into the Command.
  std::any object = type->create();
  for (const CommandField& field : type->fields)
    if (field.param.InputType == ParamInputType::PosInput)
      *std::get<Vec2*>(field.locate(object)) = StoryInfo::DefaultPos;
  // `next` is the field for a word without a name, and it goes on after the field filled last:
  // after "value=0.5" a plain word fills the field behind value.
  for (auto next = type->fields.begin(); !arguments.IsEmpty();) {
    const std::string word = arguments.Word();
    const size_t equals = word.find('=');
    const auto field =
        equals == word.npos ? next : std::ranges::find(type->fields, word.substr(0, equals), &CommandField::name);
    // Without "=" this is the whole word, as npos + 1 is 0. Only the first "=" splits, so a value
    // may contain others if its field is named.
    const std::string value = word.substr(equals + 1);
    const bool isPlace = field != type->fields.end() && field->param.InputType == ParamInputType::PosInput;
    if (isPlace && !value.contains(StoryInfo::splitCodeStr))
      throw Mistake(fmt::format("\"{}\" is no position like 0.3#0.5", value));
    // The end is tested first, because there is no field to locate for an unknown name or a
    // surplus word.
    if (field == type->fields.end() || !ConvertStringToObject(value, field->locate(object)))
      throw Mistake(fmt::format("\"{}\" fits no field of {}", word, name));
    next = field + 1;
  }
  draft_.Add(Command(std::move(object)));
}

void Director::Direct(const Words& words) {
  using Handler = void (*)(Director&, Arguments&);
  static const std::map<std::string_view, Handler> directions = {
      {"scene", [](Director& d, Arguments& a) { d.Scene(a); }},
      {"still", [](Director& d, Arguments& a) { d.Still(a); }},
      {"leave", [](Director& d, Arguments& a) { d.Leave(a); }},
      {"music", [](Director& d, Arguments& a) { d.Music(a); }},
      {"effect", [](Director& d, Arguments& a) { d.Effect(a); }},
      {"shake", [](Director& d, Arguments& a) { d.Shake(a); }},
      {"gain", [](Director& d, Arguments& a) { d.Gain(a); }},
      {"hide", [](Director& d, Arguments&) { d.HideWindow(); }},
      {"sound", [](Director& d, Arguments& a) { d.draft_.Add(MusicCommandType::SE{a.Word()}); }},
      {"wait", [](Director& d, Arguments& a) { d.draft_.Add(Wait{a.Number(1)}); }},
      {"touch", [](Director& d, Arguments&) { d.draft_.Add(OtherCommandType::Touch()); }},
      {"title",
       [](Director& d, Arguments&) { d.draft_.Add(TitleCommandType::Show{d.play_.title, d.play_.subTitle}); }}};

  // `words` must not be empty. The cast comes before the directions, so a member's key hides a
  // direction of the same name. Act needs no Finish, as Acting itself rejects unknown words.
  if (const CastMember* member = FindMember(words[0])) return Act(*member, {words.begin() + 1, words.end()});
  Arguments arguments(words);
  const auto direction = directions.find(words[0]);
  direction == directions.end() ? SpelledOut(words[0], arguments) : direction->second(*this, arguments);
  arguments.Finish();
}

}  // namespace Content::Screenplay
