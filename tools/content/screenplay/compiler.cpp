/*
 * Turns the text of a screenplay into finished scripts, and gathers the faults found on the way.
 * Compile parses the text into plays and gives each play, or each pair of play and hero, a Script
 * of its own. Script walks the statements in order: answers, conditions, labels and jumps fork,
 * join or end the path of the draft here, while speeches and other directions go to the director,
 * which shares that draft. A Mistake thrown while a statement is compiled is caught in Run, noted
 * with the statement's line, and the walk goes on, so one pass can report several faults.
 */
#include "tools/content/screenplay/compiler.h"

#include "core/contains.h"
#include "core/text.h"
#include "tools/content/screenplay/checks.h"
#include "tools/content/screenplay/director.h"
#include "tools/content/screenplay/vocabulary.h"
#include "tools/content/written.h"

namespace Content::Screenplay {

using namespace story;

namespace {

using Block = std::span<const Statement>;
using Kind = Statement::Kind;
using Selection = SelectionCommandType;

// The highest id, itself included, for which HeroesOf makes a script.
constexpr int lastMainCharacter = 21;

// The next statement, taken off the block, if it is this direction.
const Statement* TakeDirection(Block& rest, std::string_view word) {
  // Only the very next statement is looked at, so directions that belong together must stand in
  // the order in which they are asked for. On a mismatch `rest` stays as it was.
  if (rest.empty() || rest[0].kind != Kind::Direction || rest[0].words[0] != word) return nullptr;
  return &std::exchange(rest, rest.subspan(1))[0];
}

// A direction that wasn't written becomes an empty block, and so a branch that plays nothing.
Block BodyOf(const Statement* statement) { return statement ? Block(statement->body) : Block(); }

// "60% text" gives 60, and leaves the text.
std::optional<float> TakeChance(std::string& answer) {
  // The full-width sign is made plain first, so both spellings work. If what stands before the
  // sign is no number, the answer keeps its text and has no chance.
  const std::string plain = Strings::Replace(answer, "％", "%");
  const size_t sign = plain.find('%');
  const auto chance = sign == plain.npos ? std::nullopt : Strings::ToFloat(plain.substr(0, sign));
  if (chance) answer = Strings::Trim(plain.substr(sign + 1));
  return chance;
}

// The question that a training run answers with branch 1 when it holds.
IkuConditionCommandType::Status RunCondition(const std::string& what, Arguments& arguments, const Stock& stock) {
  // Both helpers take words off `arguments`, so the order of the calls is the order in which the
  // words are written.
  const auto number = [&] { return std::to_string(arguments.Integer()); };
  const auto within = [&](std::string kind, std::string code) -> IkuConditionCommandType::Status {
    const std::string range = arguments.Word();
    const std::vector<std::string_view> ends = Strings::Split(range, "..");
    if (ends.size() != 2 || !Strings::ToInt(ends[0]) || !Strings::ToInt(ends[1]))
      throw Mistake(fmt::format("\"{}\" is no range like 0..30", range));
    // The ends are views into `range`, so they are copied before it goes out of scope.
    return {std::move(kind), std::move(code), std::string(ends[0]), std::string(ends[1])};
  };
  // An empty meaning says that the table lacks the word. Parameters are asked first and would win
  // over a condition of the same name.
  if (const std::string code = Meaning(parameters, what); !code.empty()) return within("1", code);
  if (const std::string code = Meaning(conditions, what); !code.empty()) return {"3", code};
  if (what == "stamina") return within("4", "0");
  if (what == "trait") return {"5", std::to_string(arguments.Row(stock, traitSheet))};
  // Braces evaluate from left to right, so the row and the two numbers are read as written.
  // Parentheses wouldn't promise that.
  if (what == "chose") return {"7", std::to_string(arguments.Row(stock, episodeSheet)), number(), number()};
  // The number is taken before `within` reads the range: "action 3 0..30" gives "8", "3", "0",
  // "30".
  if (what == "action") return within("8", number());
  throw Mistake(fmt::format("\"{}\" is no condition", what));
}

// Compiles one script: its choices, conditions and jumps here, everything else through the director.
class Script {
 public:
  // The stock is wrapped so that a voice listed in `compiled` counts as an existing file. The
  // wrapper refers to `stock` and `compiled`, which must therefore outlive the Script.
  Script(const Play& play, const CastMember* hero, const Stock& stock, Compiled& compiled, Complain complain)
      : play_(play),
        stock_{stock.cast,
               [&](const std::string& file, ParamResourceType kind) {
                 return compiled.voices.contains(file) || stock.has(file, kind);
               },
               stock.hasRow},
        draft_([this](const Command& command, const Stage& stage) { Check(command, stage); }),
        director_(draft_, play, hero, stock, compiled),
        complain_(std::move(complain)) {}

  // Labels and loops can be judged only after the whole body has run. The story is moved out at
  // the end, so this may be called once per Script.
  StoryInfo Compile() {
    Run(play_.body);
    if ((play_.title + play_.subTitle).contains('{')) complain_(play_.line, "a title is shown with its braces");
    for (const auto& [name, label] : labels_)
      if (!label.id) complain_(label.firstUse, fmt::format("there is no label \"{}\"", name));
    if (draft_.story.Commands.empty()) complain_(play_.line, "the script is empty");
    if (HasLoopWithoutWait(draft_.story)) complain_(play_.line, "a loop of this script never waits for the reader");
    draft_.story.MainTitle = play_.title;
    draft_.story.SubTitle = play_.subTitle;
    return std::move(draft_.story);
  }

 private:
  struct Label {
    // Empty until Mark places the label. Jump goes by this to tell a way back from a way ahead.
    std::optional<StoryCommandId> id;
    // The stage as it was when the label was placed; a jump back hands it to the draft along with
    // the id.
    Stage stage;
    std::vector<Path> arrivals;  // jumps from above
    int firstUse = 0;
  };

  void Check(const Command& command, const Stage& stage) const {
    const auto* title = command.As<TitleCommandType::Show>();
    // RunNext makes a label's entry at its first mention, so a jump to a later label already rules
    // out a title.
    if (title && (depth_ > 0 || !labels_.empty()))
      throw Mistake("a title must stand before all branches and labels: the menu appears only after the last one");
    if (title && title->title.empty()) throw Mistake("the heading has no title to show");
    // The flags come before the name: a talk whose name starts with iku_ is still checked as a
    // talk.
    const Audience audience = play_.isTalk                     ? Audience::Talk
                              : play_.isSpecial                ? Audience::SpecialVoice
                              : play_.name.starts_with("iku_") ? Audience::Episode
                                                               : Audience::Reader;
    CheckCommand(command, stage, audience, stock_);
  }

  void Run(Block rest) {
    for (SkipUnreachable(rest); !rest.empty(); SkipUnreachable(rest)) {
      // RunNext may take several statements before it throws, and the complaint belongs to the
      // first of them.
      const Block before = rest;
      try {
        RunNext(rest);
      } catch (const Mistake& mistake) {
        complain_(before[0].line, mistake.what());
        // Without this, a statement that failed before being taken off would be tried for ever.
        if (rest.size() == before.size()) rest = rest.subspan(1);
      }
    }
  }

  // Goes on at the next label to which somebody jumps, and tells once that no way leads to the lines before it.
  void SkipUnreachable(Block& rest) {
    if (rest.empty() || draft_.IsReachable()) return;
    // Only this block is searched, not the bodies inside it. If no label fits, the rest of the
    // block is dropped with one complaint.
    const auto label = std::ranges::find_if(rest, [this](const Statement& statement) {
      if (statement.words.size() != 2 || statement.words[0] != "label") return false;
      const auto known = labels_.find(statement.words[1]);
      return known != labels_.end() && !known->second.arrivals.empty();
    });
    // A label right after a jump is the normal case and gives no complaint.
    if (label != rest.begin()) complain_(rest[0].line, "no way leads here");
    rest = Block(label, rest.end());
  }

  void RunNext(Block& rest) {
    if (rest[0].kind == Kind::Answer) return Choice(rest);
    if (const Statement* condition = TakeDirection(rest, "if")) return If(*condition, TakeDirection(rest, "else"));
    const Statement& statement = std::exchange(rest, rest.subspan(1))[0];
    // If, Choice and Gamble take these along with what they follow. One that arrives here stands
    // alone or out of order.
    constexpr std::string_view followers[] = {"else", "by", "won", "lost"};
    if (statement.kind == Kind::Direction && Contains(followers, statement.words[0]))
      throw Mistake("[else] follows [if …], and [by], [won] and [lost] follow answers with a chance, such as ? 60% …");
    if (!statement.body.empty()) throw Mistake("only answers and conditions have indented lines");
    if (statement.kind == Kind::Speech) return director_.Speak(statement);
    if (statement.words[0] != "label" && statement.words[0] != "goto") return director_.Direct(statement.words);
    Arguments arguments(statement.words);
    // The entry is made by whichever comes first, the label or a jump to it. Compile complains of
    // entries that never got an id.
    Label& label = labels_[arguments.Word()];
    arguments.Finish();
    statement.words[0] == "label" ? Mark(label) : Jump(label, statement.line);
  }

  // Forks at the last command, one body a branch, and joins them again.
  void Branch(const std::vector<Block>& bodies) { RunBranches(draft_.Fork(bodies.size()), bodies); }

  // Path i belongs to body i. Each path is lent to the draft while its body runs, and put back as
  // the body left it, so that Join sees where every branch ended.
  void RunBranches(std::vector<Path> paths, const std::vector<Block>& bodies) {
    // Run catches the Mistakes of a body, so they can't skip the matching decrement.
    ++depth_;
    for (size_t i = 0; i < bodies.size(); ++i) {
      draft_.path = std::move(paths[i]);
      Run(bodies[i]);
      paths[i] = std::move(draft_.path);
    }
    --depth_;
    draft_.Join(std::move(paths));
  }

  // All neighbouring answers are taken off before anything is refused, so that after a Mistake Run
  // doesn't start again in the middle of the choice.
  void Choice(Block& rest) {
    std::vector<std::string> texts;
    std::vector<float> chances;
    std::vector<Block> bodies;
    for (; !rest.empty() && rest[0].kind == Kind::Answer; rest = rest.subspan(1)) {
      texts.push_back(rest[0].text);
      bodies.emplace_back(rest[0].body);
      const std::optional<float> chance = TakeChance(texts.back());
      if (!chance) continue;
      chances.push_back(*chance);
      // This complains without throwing, so the remaining answers are still read.
      if (*chance < 0 || *chance > 100) complain_(rest[0].line, "a chance is from 0% to 100%");
    }
    if (texts.size() > Selection::mostAnswers) throw Mistake("a choice has five answers at most");
    if (!chances.empty() && chances.size() != texts.size()) throw Mistake("either all answers have a chance, or none");
    for (std::string& text : texts) text = director_.Text(text, 1);
    // The commands take a fixed number of texts, so the missing ones are empty. The test above
    // makes sure that none is cut off.
    texts.resize(Selection::mostAnswers);

    // The number of a choice is its place in this list, from 1, and [if answer …] refers to it. A
    // choice refused above gets no number.
    answers_.push_back(chances.empty() ? bodies.size() : 0);
    const std::string name = std::to_string(answers_.size());
    if (chances.empty())
      draft_.Add(Selection::Show{name, texts[0], texts[1], texts[2], texts[3], texts[4]});
    else
      bodies = Gamble({name, texts[0], texts[1], texts[2], texts[3], texts[4]}, chances, bodies, rest);
    // Branch 0 belongs to the first answer, or to losing if the answers have chances.
    draft_.Add(ConditionCommandType::Param{name});
    Branch(bodies);
  }

  // Adds a chance choice, and returns its outcomes: lost, then won.
  std::vector<Block> Gamble(Selection::Probability choice, std::vector<float> chances, std::span<const Block> bodies,
                            Block& rest) {
    if (!std::ranges::all_of(bodies, &Block::empty)) throw Mistake("chance answers share one [won] and one [lost]");
    // Chances of the answers that don't exist become 0.
    chances.resize(Selection::mostAnswers);
    std::tie(choice.prob1, choice.prob2, choice.prob3, choice.prob4, choice.prob5) =
        std::tie(chances[0], chances[1], chances[2], chances[3], chances[4]);
    if (const Statement* by = TakeDirection(rest, "by")) {
      Arguments arguments(by->words);
      choice.paramCode = Meaning(parameters, arguments.Word());
      choice.coefficient = fmt::format("{}", arguments.Number(0));
      // An unknown parameter has an empty code, and a factor of 0 is written as "0"; both are
      // refused.
      if (choice.paramCode.empty() || choice.coefficient == "0") throw Mistake("[by] takes a parameter and a factor");
    }
    draft_.Add(choice);
    // [won] is written first and so taken first, but returned second, because losing is branch 0.
    const Statement* won = TakeDirection(rest, "won");
    return {BodyOf(TakeDirection(rest, "lost")), BodyOf(won)};
  }

  void If(const Statement& condition, const Statement* otherwise) {
    Arguments arguments(condition.words);
    const std::string what = arguments.Word();
    // An earlier answer is no yes-or-no question: it has a branch for each answer, so it forks in
    // its own way.
    if (what == "answer") return IfAnswered(arguments, condition.body, BodyOf(otherwise));
    if (what == "read")
      draft_.Add(IkuConditionCommandType::EpiRead{arguments.Row(stock_, episodeSheet)});
    else
      draft_.Add(RunCondition(what, arguments, stock_));
    arguments.Finish();
    // Branch 1 is the one taken when the condition holds, so the [else] body goes first.
    Branch({BodyOf(otherwise), condition.body});
  }

  void IfAnswered(Arguments& arguments, Block body, Block otherwise) {
    const int choice = arguments.Integer(), answer = arguments.Integer();
    arguments.Finish();
    if (choice < 1 || choice > std::ssize(answers_)) throw Mistake("there is no such choice above");
    const size_t answers = answers_[size_t(choice - 1)];
    // The 0 that Choice noted marks a choice with chances.
    if (answers == 0) throw Mistake("of answers with a chance only [won] and [lost] are known: say it there");
    if (answer < 1 || size_t(answer) > answers) throw Mistake("that choice has no such answer");
    draft_.Add(ConditionCommandType::Param{std::to_string(choice)});
    // The earlier choice is asked again, with one path for each index from 0 to `unasked`. For
    // answer 3, path 2 leads to the body and all others are joined, so that the [else] body is
    // compiled only once.
    std::vector<Path> paths = draft_.Fork(ConditionCommandType::Param::unasked + 1);
    Path taken = std::move(paths[size_t(answer - 1)]);
    // The path just moved from must not reach the join.
    paths.erase(paths.begin() + answer - 1);
    draft_.Join(std::move(paths));
    // Join has left the joined path in the draft. It is copied here, as RunBranches overwrites the
    // draft's path.
    RunBranches({std::move(taken), draft_.path}, {body, otherwise});
  }

  void Mark(Label& label) {
    if (label.id) throw Mistake("there is such a label already");
    if (!label.arrivals.empty()) {
      // The path that runs in from the lines above joins the jumps. It is copied, as Join replaces
      // the draft's path.
      label.arrivals.insert(label.arrivals.begin(), draft_.path);
      draft_.Join(std::move(label.arrivals));
    }
    label.id = draft_.Add(OtherCommandType::Wait());  // something to jump to
    // Read after the join, so it holds what is on the stage whichever way the label was reached.
    label.stage = draft_.path.stage;
  }

  void Jump(Label& label, int line) {
    if (label.id) return draft_.JumpTo(*label.id, label.stage);
    // A jump ahead is linked later, from the last commands of its path, so there must be at least
    // one.
    if (draft_.path.ends.empty()) throw Mistake("nothing is played before this jump");
    label.firstUse = line;
    // The draft keeps an empty path, and SkipUnreachable then looks for a label that leads on.
    label.arrivals.push_back(std::exchange(draft_.path, {}));
  }

  const Play& play_;
  const Stock stock_;
  // Declared before director_, which is given a reference to it on construction. Its callback
  // holds `this`, so a Script must stay where it was made.
  Draft draft_;
  Director director_;
  Complain complain_;
  std::map<std::string, Label> labels_;
  std::vector<size_t> answers_;  // of each choice, by its number - 1; 0 if they have chances
  // How many branches are open around the current statement; Check allows titles only at 0.
  int depth_ = 0;
};

// One null hero for an ordinary script.
std::vector<const CastMember*> HeroesOf(const Play& play, const Stock& stock) {
  // The null entry makes the loop in Compile run once, with the name as written. The other
  // pointers lead into stock.cast, which must stay unchanged meanwhile.
  if (!play.isForEach) return {nullptr};
  std::vector<const CastMember*> heroes;
  for (const CastMember& member : stock.cast)
    if (member.id <= lastMainCharacter &&
        (!play.isAdult || stock.has(member.key + "_adult_main", ParamResourceType::Layered2D)))
      heroes.push_back(&member);
  return heroes;
}

}  // namespace

// {c} is rewritten as {c+0}, so one rule serves both forms: for id 5, {c} gives 5 and {c+2} gives
// 7.
std::string CastMember::FillIn(std::string_view written) const {
  std::string text = Strings::Replace(Strings::Replace(written, "{hero}", name), "{c}", "{c+0}");
  for (const auto& [cue, line] : ownLines) text = Strings::Replace(text, fmt::format("{{own.{}}}", cue), line);
  constexpr std::string_view opening = "{c+";
  // If there is no opening, the search for the brace starts at npos and finds nothing, so the text
  // is returned below.
  const size_t start = text.find(opening), end = text.find('}', start);
  if (end == text.npos) return text;
  const std::optional<int> offset = Strings::ToInt(text.substr(start + opening.size(), end - start - opening.size()));
  // Each call replaces one code and calls itself for the next. An offset that is no number ends
  // the work and stays in the text.
  return offset ? FillIn(text.replace(start, end + 1 - start, std::to_string(id + *offset))) : text;
}

void Compile(std::string_view file, std::string_view text, const Stock& stock, Compiled& compiled) {
  // Script lines count from 1, PlaceWritten's from 0. If it knows no place, the fault is given as
  // file:line.
  const Complain complain = [&](int line, std::string_view what) {
    const std::string place = PlaceWritten(file, size_t(line - 1), 0).value_or(fmt::format("{}:{}", file, line));
    const std::string fault = fmt::format("{}: {}", place, what);
    if (!Contains(compiled.faults, fault)) compiled.faults.push_back(fault);  // generated scripts share lines
  };
  const std::vector<Play> plays = Parse(text, complain);
  for (const Play& play : plays) {
    // Remembered for each play, so that faults of earlier plays don't empty the scripts of this
    // one.
    const size_t faults = compiled.faults.size();
    for (const CastMember* hero : HeroesOf(play, stock)) {
      const std::string name = hero ? hero->FillIn(play.name) : play.name;
      // If a play written for each hero gives "talk_3" and another play bears just that name, the
      // latter is used for this hero.
      if (name != play.name && std::ranges::count(plays, name, &Play::name)) continue;  // this hero has their own
      const bool isFaulty = compiled.faults.size() > faults;  // then the other heroes' scripts stay empty
      StoryInfo story = isFaulty ? StoryInfo() : Script(play, hero, stock, compiled, complain).Compile();
      if (!isFaulty && compiled.scripts.contains(name))
        complain(play.line, fmt::format("there is another script {}", name));
      // An empty story is entered as well, so the name exists even if the play is faulty. emplace
      // leaves a script already there untouched.
      compiled.scripts.emplace(name, std::move(story));
    }
  }
}

}  // namespace Content::Screenplay
