// The syntax of screenplays (docs/screenplays.md): lines become a tree of statements.
#pragma once

#include <stdexcept>

namespace Content::Screenplay {

using Words = std::vector<std::string>;

struct Statement {
  enum class Kind { Speech, Direction, Answer };

  Kind kind = Kind::Speech;
  int line = 0;
  Words speakers;               // of a speech; none for narration. A quoted name keeps its quotes
  Words words;                  // of a direction, or within a speech's parentheses
  std::string text;             // of a speech or an answer
  std::vector<Statement> body;  // the lines indented below it
};

struct Play {
  int line = 0;
  std::string name, title, subTitle;
  // ---- whether the heading has "each", "adult", "talk" and "special"
  bool isForEach = false, isAdult = false, isTalk = false, isSpecial = false;
  std::vector<Statement> body;
};

// What is wrong with a statement. Whoever catches it knows the line.
struct Mistake : std::runtime_error {
  using std::runtime_error::runtime_error;
};

using Complain = std::function<void(int line, std::string_view what)>;

std::vector<Play> Parse(std::string_view text, const Complain& complain);

// A speech or an answer in the form of script files: with colour tags, line breaks, name and gender codes. Throws a
// Mistake if it has more than mostLines lines.
std::string ScriptText(std::string_view text, size_t mostLines);
bool HasCodes(std::string_view scriptText);         // for the player's names or gender
size_t VisibleLength(std::string_view scriptText);  // in letters, as the player sees the text

}  // namespace Content::Screenplay
