// Compiles screenplays (docs/screenplays.md) into story scripts.
#pragma once

#include <map>

#include "story/script/story_info.h"

namespace Content::Screenplay {

struct CastMember {
  int id = 0;
  std::string key, name;                             // "miori", as screenplays call them, and "ミオリ"
  std::map<std::string, std::string> ownLines = {};  // by cue

  // Fills in what a script for several characters leaves open: {hero} is the name, {own.CUE} their own line for the
  // cue, {c} the id, and {c+N} the id plus N.
  std::string FillIn(std::string_view written) const;
};

// What screenplays may name.
struct Stock {
  std::vector<CastMember> cast;
  std::function<bool(const std::string& file, story::ParamResourceType kind)> has;
  std::function<bool(int sheet, int id)> hasRow;
};

// A voice that the scripts use, and that the builder has to make. `speaker` may be several people: see voices.h.
struct SpokenLine {
  std::string speaker, text, expression;
};

struct Compiled {
  std::map<std::string, story::StoryInfo> scripts;  // by name
  std::map<std::string, SpokenLine> voices;         // by file name
  std::vector<std::string> faults;                  // "file:line: what"
};

// Adds the scripts of one file. One with a fault is left out.
void Compile(std::string_view file, std::string_view text, const Stock& stock, Compiled& compiled);

}  // namespace Content::Screenplay
