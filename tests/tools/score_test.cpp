/*
 * Builds small scores from text and compares the notes that come out by key, start and length.
 * Read feeds the lines in and expects no fault from any; NotesOf then picks out one instrument.
 */
#include "tools/content/sounds/score.h"

#include <fmt/core.h>

using testing::ElementsAre;

namespace {

// With 60 beats a minute and 4 to a bar, a beat lasts one second and a bar four. Lines go to the
// part begun last, so their order counts.
Content::Score Read(std::vector<std::pair<std::string_view, std::string_view>> lines) {
  Content::Score score;
  EXPECT_EQ(score.SetTempo("60 4"), "");
  for (const auto& [first, rest] : lines)
    EXPECT_EQ(first == "part"   ? score.BeginPart(rest)
              : first == "play" ? score.Play(rest)
                                : score.AddLine(*Content::FindInstrument(first), rest),
              "");
  return score;
}

// "key start seconds", the times in tenths.
std::vector<std::string> NotesOf(const Content::Score& score, std::string_view instrument) {
  std::vector<std::string> notes;
  for (const Content::Line& line : score.Lines())
    for (const Content::Note& note : line.notes)
      if (line.instrument->name == instrument)
        notes.push_back(fmt::format("{} {:.0f} {:.0f}", note.key, note.start * 10, note.seconds * 10));
  return notes;
}

TEST(Score, NotesAreHeldUntilTheNextOneOrARest) {
  // The second bar has two steps of 2 seconds: E5 enters at 3, the dash holds it until 6, and G5
  // follows.
  const Content::Score score = Read({{"part", "A] C C"}, {"flute", "1 C5 - . E5 | - G5"}, {"play", "A"}});
  EXPECT_EQ(score.Seconds(), 8);
  EXPECT_THAT(NotesOf(score, "flute"), ElementsAre("72 0 20", "76 30 30", "79 60 20"));
}

TEST(Score, FiguresFollowTheChords) {
  // `1` takes the bass of C/E, which is E2 (40), while `5` counts up from the root: over Dm, 50 +
  // 7 = 57.
  const Content::Score score =
      Read({{"part", "A] Dm C/E,G7"}, {"low", "1 C4: *"}, {"bass", "1 E2: 1 5"}, {"play", "A"}});
  EXPECT_THAT(NotesOf(score, "low"), ElementsAre("62 0 40", "65 0 40", "69 0 40", "60 40 20", "64 40 20", "67 40 20",
                                                 "62 60 20", "65 60 20", "67 60 20", "71 60 20"));
  EXPECT_THAT(NotesOf(score, "bass"), ElementsAre("50 0 20", "57 20 20", "40 40 20", "50 60 20"));
}

TEST(Score, APartTakesFromAnotherWhatItDoesNotReplace) {
  // B keeps A's cello figure, which gives 53 over F instead of 48. The empty line silences the
  // oboe.
  const Content::Score score = Read({{"part", "A] C"},
                                     {"flute", "1 C5"},
                                     {"cello", "1 C3: 1"},
                                     {"oboe", "1 E5"},
                                     {"part", "B = A] F"},
                                     {"flute", "1 F5"},
                                     {"oboe", ""},
                                     {"play", "A B"}});
  EXPECT_THAT(NotesOf(score, "flute"), ElementsAre("72 0 40", "77 40 40"));
  EXPECT_THAT(NotesOf(score, "cello"), ElementsAre("48 0 40", "53 40 40"));
  EXPECT_THAT(NotesOf(score, "oboe"), ElementsAre("76 0 40"));
}

}  // namespace
