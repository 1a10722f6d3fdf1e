/*
 * Feeds small screenplays to the compiler and judges what comes out: commands, resource lists,
 * voices and faults. StoryOf serves text that must compile without a fault, while
 * CompileScreenplay serves the tests that look at faults, voices or several scripts at once. A
 * compiled story is mostly walked with a StoryCursor: Course turns one way through it into a flat
 * list of strings, and First picks out a single typed command. Some tests count over
 * story.Commands instead, which covers the branches that one walk would miss. The tests share no
 * state, since each compiles its own text.
 */
#include <gmock/gmock.h>

#include "story/script/cursor.h"
#include "tests/story/screenplays.h"

using namespace story;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// What is said, gained, shown and closed on the way that takes these branches.
std::vector<std::string> Course(const StoryInfo& story, std::vector<int> branches = {}) {
  std::vector<std::string> course;
  // Step comes before the first Object and again before each later one; its false result ends the
  // walk.
  for (StoryCursor cursor(story); cursor.Step();) {
    const Command& command = cursor.Object();
    if (const auto* chat = command.As<Z8ChatCommandType::Show>()) course.push_back(chat->chat);
    if (const auto* show = command.As<Layered2DCommandType::Show>()) course.push_back("+" + show->filename);
    if (const auto* close = command.As<Layered2DCommandType::Close>()) course.push_back("-" + close->systemName);
    if (const auto* gain = command.As<IkuGetCommandType::Status>())
      course.push_back(fmt::format("{} {} {}", gain->paramType, gain->paramCode, gain->value));
    // Only a command with two or more successors uses up a branch, so a test lists its choices and
    // conditions alone, in the order they are met.
    if (cursor.Current().NextCommand.size() < 2) continue;
    // at throws when the story forks more often than the test has branches for, which fails the
    // test instead of walking on along a way nobody chose.
    cursor.Branch(branches.at(0));
    branches.erase(branches.begin());
  }
  return course;
}

// Returns a copy, so the result outlives the cursor. The walk never calls Branch, so it finds just
// the commands on the way the cursor takes unprompted.
template <class Class>
Class First(const StoryInfo& story) {
  for (StoryCursor cursor(story); cursor.Step();)
    if (const auto* command = cursor.Object().As<Class>()) return *command;
  // Throwing spares callers a null check, and it lets a test ask with EXPECT_NO_THROW whether a
  // command is there at all.
  throw std::out_of_range("no such command");
}

TEST(Screenplay, ASpeechBringsItsSpeakerOnAndListsTheFiles) {
  const StoryInfo story =
      StoryOf("[scene bg_garden_1]\nmiori+me（left、trouble、onpu）：{name}さん、*傘*を/忘れました。", "a 題 | 副題");
  const auto chat = First<Z8ChatCommandType::Show>(story);
  // The hero adds a name to the title but neither an icon nor a figure, so the next two lists hold
  // miori alone: id 1 from the stock, and the system name.
  EXPECT_EQ(chat.chatTitle, "ミオリ・<SelfNickName>");
  // Three marks are translated here: {name} into the tag for the player's name, the asterisks into
  // a colour, and the slash into a line break.
  EXPECT_EQ(chat.chat, "<SelfNickName>さん、<color=#ff1568>傘</color>を\n忘れました。");
  EXPECT_THAT(chat.icon, ElementsAre("1"));
  EXPECT_THAT(chat.charaSystemName, ElementsAre("miori"));
  EXPECT_EQ(First<Layered2DCommandType::Expression>(story).expressionName, "exp_trouble01");
  // The first word of the heading names the script. The rest is split at the bar into title and
  // subtitle, without the spaces around it.
  EXPECT_EQ(story.MainTitle + story.SubTitle, "題副題");
  EXPECT_THAT(story.GetResourceList(ParamResourceType::Image), ElementsAre("bg_garden_1"));
  EXPECT_THAT(story.GetResourceList(ParamResourceType::Effect), ElementsAre("head_onpu_ec"));
  EXPECT_THAT(story.GetResourceList(ParamResourceType::Voice), ElementsAre(chat.voiceName));
}

TEST(Screenplay, ASpecialVoiceCallsItsSpeakersByTheirModelsAndSpeaksInFull) {
  const StoryInfo story = StoryOf("miori (left): a\nketra (right, onpu): b\n[shake ketra]", "sv special adult");
  const auto chat = First<Z8ChatCommandType::Show>(story);
  EXPECT_THAT(chat.charaSystemName, ElementsAre("miori_main"));
  // A command that names a figure must use the same system name as the speech did, here the adult
  // model, or it would address a figure that isn't on the stage.
  EXPECT_EQ(First<EffectCommandType::CharaShake>(story).charaSystemName, "ketra_adult_main");
  EXPECT_THAT(Course(story), ElementsAre("+miori_main", "a", "+ketra_adult_main", "b"));
  EXPECT_EQ(story.GetResourceList(ParamResourceType::Voice).size(), 2u);

  // Exactly one fault is expected for each added text, so one mistake must not set off others.
  for (const std::string line : {"[music calm_bgm]", "[scene bg_garden_1]", "[title]", "? one", "narration", "me: a",
                                 "miori (@summer): a", "miori (left): a\nteo (right): b\nketra: c"})
    EXPECT_EQ(CompileScreenplay("== sv special\nteo: a\n[leave]\n" + line).faults.size(), 1u) << line;
}

TEST(Screenplay, BranchesRejoinWithOneStage) {
  const StoryInfo story = StoryOf(R"(miori: a
? one
    teo: b
    [gain Happy 10]
? two
? three
    [goto end]
teo: c
[if answer 1 2]
    d
[else]
    e
[label end]
f)");
  // The first 0 takes answer one, the second the [else] side. At the end of answer one teo is on
  // the stage, at the end of answer two not, so the branch closes teo and the common line shows
  // teo again. miori is there on both ways and stays.
  EXPECT_THAT(Course(story, {0, 0}), ElementsAre("+miori_main", "a", "+teo_main", "b", "基礎パラ 2 10", "-teo",
                                                 "+teo_main", "c", "e", "-teo", "f"));
  // Here nobody has to leave before c. teo still leaves before f, because the jump from answer
  // three reaches that label with miori alone.
  EXPECT_THAT(Course(story, {1, 1}), ElementsAre("+miori_main", "a", "+teo_main", "c", "d", "-teo", "f"));
  // One branch is enough: the jump passes over the condition, so the cursor meets no second fork.
  EXPECT_THAT(Course(story, {2}), ElementsAre("+miori_main", "a", "f"));
}

TEST(Screenplay, TheWindowsLookLeavesWithTheStillOfABranch) {
  // The second answer never shows the still, so the first must take it off before the two ways
  // meet. First throws if no such command lies on its way.
  EXPECT_NO_THROW(First<ImageCommandType::StillOff>(StoryOf("? one\n    [still bg_sky_1]\n? two\na")));
}

TEST(Screenplay, NewClothesKeepTheFaceAndWornOnesStay) {
  const StoryInfo story = StoryOf("miori (smile): a\nmiori (@summer): b\nmiori (@summer): c");
  // Other clothes are another file under the same system name, so the old figure is closed before
  // the new one is shown. The third speech finds the right clothes on and adds nothing.
  EXPECT_THAT(Course(story), ElementsAre("+miori_main", "a", "-miori", "+miori_summer", "b", "c"));
  const auto smiles = [](const CommandInfo& one) { return one.prms.Get("expressionName") == "exp_smile01"; };
  // Once on the first model and once more on the second, although the second speech names no face:
  // a newly shown figure has to be given its face again.
  EXPECT_EQ(std::ranges::count_if(story.Commands, smiles), 2);
}

TEST(Screenplay, ClothesThatOnlyOneBranchWearsAreStillPutOnAfterIt) {
  const story::StoryInfo story =
      StoryOf("miori: x\n? a\n  miori (@summer): x\n? b\n  x\nmiori (@summer): x\nmiori (@summer): x");
  const auto wears = [](const story::CommandInfo& info) {
    return info.CommandName == "Show" && info.prms.contains("filename") && info.prms.at("filename") == "miori_summer";
  };
  // Counted over the whole command list, not along one way: one Show inside the first answer and
  // one after the ways meet, because the second answer arrives there in the old clothes. The last
  // line adds none.
  EXPECT_EQ(std::ranges::count_if(story.Commands, wears), 2);
}

TEST(Screenplay, AThirdSpeakerRelievesTheOneWhoDidNotSpeakLast) {
  // teo arrived after miori, but miori spoke last, so teo makes room. The order of arrival doesn't
  // decide.
  EXPECT_THAT(Course(StoryOf("miori: a\nteo: b\nmiori: c\nketra: d")),
              ElementsAre("+miori_main", "a", "+teo_main", "b", "c", "-teo", "+ketra_main", "d"));
}

TEST(Screenplay, TwoWhoSpeakAtOnceAreBothHeard) {
  const auto voices = CompileScreenplay("== a\nmiori+teo: x").voices;
  // An assertion that stops the test, because the next line reads through begin(), which must not
  // be done on an empty container.
  ASSERT_EQ(voices.size(), 1u);
  EXPECT_EQ(voices.begin()->second.speaker, "1+2");
}

TEST(Screenplay, SomebodyUnderAnotherNameIsHeardButNotShown) {
  const auto compiled = CompileScreenplay("== a\n\"shadow\" (miori): x");
  ASSERT_EQ(compiled.voices.size(), 1u);
  // The voice still belongs to miori, id 1, while the quoted name goes to the title and no figure
  // is shown.
  EXPECT_EQ(compiled.voices.begin()->second.speaker, "1");
  const StoryInfo story = StoryOf("\"shadow\" (miori): x");
  EXPECT_EQ(First<Z8ChatCommandType::Show>(story).chatTitle, "shadow");
  EXPECT_THAT(Course(story), ElementsAre("x"));
}

TEST(Screenplay, SuccessAndAConditionThatHoldsTakeBranchOne) {
  const StoryInfo story = StoryOf("? 60% a\n? 90% b\n[won]\n  won\n[lost]\n  lost\n[if stamina 0..30]\n  tired");
  EXPECT_THAT(Course(story, {1, 1}), ElementsAre("won", "tired"));
  // Branch 0 is failure, then a condition that doesn't hold. With no [else] after it, the story
  // simply ends there.
  EXPECT_THAT(Course(story, {0, 0}), ElementsAre("lost"));
  EXPECT_EQ(First<SelectionCommandType::Probability>(story).prob2, 90);
  EXPECT_EQ(First<IkuConditionCommandType::Status>(story).maxVal, "30");
}

TEST(Screenplay, EachWritesAScriptForEveryCharacter) {
  const auto scripts = CompileScreenplay("== a_{c} each\nhero: {hero}\n== b_{c} each adult\nhero: x").scripts;
  // Three scripts for a, one for each character of the stock, and one for b: the stock has adult
  // files for ketra alone, so the others get no adult script.
  EXPECT_EQ(scripts.size(), 4u);
  EXPECT_THAT(Course(scripts.at("a_2")), ElementsAre("+teo_main", "テオ"));
  EXPECT_THAT(Course(scripts.at("b_5")), ElementsAre("+ketra_adult_main", "x"));
}

TEST(Screenplay, ASharedScriptTakesTheHerosOwnLinesUnlessTheyHaveTheirOwnScript) {
  // {c+20} adds 20 to a character's id, so teo with id 2 gets a_22. For id 1 that gives a_21,
  // which is also written out by itself and wins.
  const auto compiled = CompileScreenplay("== a_{c+20} each\nhero: {own.hello}\n== a_21\nx");
  EXPECT_THAT(Course(compiled.scripts.at("a_21")), ElementsAre("x"));
  EXPECT_THAT(Course(compiled.scripts.at("a_22")), ElementsAre("+teo_main", "よう"));
  EXPECT_THAT(compiled.faults, testing::Contains(testing::HasSubstr(":2: an unknown")));  // the third lacks that line
}

TEST(Screenplay, FaultsAreRefusedWithTheirLine) {
  const std::pair<std::string, const char*> cases[] = {
      {"== a\nx\nmira: x", "test.story:3: nobody"},
      {"== a\nmiori (sulk): x", ":2: \"sulk\""},
      {"== a\nmiori（smile）x", ":2: a speech lacks its colon"},
      {"== a\nミオリ：x", ":2: who speaks"},
      {"== a\n店主: x", ":2: who speaks"},
      {"== a\n? x\n[won]\n  y", ":3: [else] follows"},
      {"== a\nx\n[goto l]\ny\nz\n[label l]\nz", ":4: no way leads here"},
      {"== a\n[scene bg_missing]\nx", ":2: there is no file"},
      {"== a\n[leave teo]\nx", ":2: nothing on the stage"},
      {"== a\nmiori: x\n[shake teo]", ":3: nothing on the stage"},
      {"== a\nx/x/x/x", ":2: 4 lines"},
      {"== a\n" + std::string(23, 'X'), ":2: a line of 23"},
      {"== a\n{私}と{姉}", ":2: only one"},
      {"== a\nx\n[label l]\n[sound a]\n[goto l]", ":1: a loop"},
      {"== a\nx\n[goto l]", ":3: there is no label"},
      {"== a\n? x\n  [title]", ":3: a title"},
      {"== a\nx\n[Effect.HeadEffect miori head_ase_ec]", ":3: no player"},
      {"== a\nx\n[Image.Show a a fadeType=斜め]", ":3: fade_type"},
      {"== iku_epi_1\nx\n[Music.StopSE]", ":3: a training run"},
      {"== a talk\nx\n[music a]", ":3: a talk"},
      {"== a\n? 160% x\n? 20% y", ":2: a chance"},
      {"== a\n? 60% x\n? 20% y\n[if answer 1 2]\n  z", ":4: of answers with a chance"},
      {"== a\n? x\n? y\n[if answer 1 3]\n  z", ":4: that choice has no such answer"},
      {"== iku_epi_1\n? 60% {name}\n? 20% y", ":2: a training run shows"},
      {"== iku_epi_1\nx\n[gain trait 999]", ":3: sheet 3 has no row 999"},
      {"== a {name}\nx", ":1: a title"},
      {"== a\n\"{name}\": x", ":2: a speaker's name"},
      {"== a\n<ruby>x</ruby>", ":2: a story has no tags"},
      {"== a\nmiori+teo+ketra: x", ":2: of those who speak at once"},
      {"== a\nmiori (left): x\nteo (left): y", ":3: miori and teo stand in one place"},
      {"== a\n[Image.Show a a 0.4]", ":2: \"0.4\" is no position"},
      {"== a\nx\n== a\ny", ":3: there is another"}};
  // Contains lets other faults stand beside the expected one, since some of these mistakes may
  // have consequences.
  for (const auto& [text, fault] : cases)
    EXPECT_THAT(CompileScreenplay(text).faults, testing::Contains(HasSubstr(fault))) << text;
  // Here the number counts: a mistake in a script for three characters, or one that goes on for
  // several lines, is reported once.
  for (const char* text : {"== a_{c} each\nx\nmira: x", "== a_{c} each\nhero: x\n== a_{c} each\nhero: y",
                           "== a\nx\n[goto l]\ny\nz\n[label l]\nz", "== a\nmiori (left): x\nteo (left): y\nz\nz"})
    EXPECT_THAT(CompileScreenplay(text).faults, testing::SizeIs(1)) << "once, not for each character or line";
  // A colon doesn't make a speech by itself. It may stand between digits, after a clause or inside
  // quotation marks and remain narration.
  for (const char* text :
       {"== a\n１０：３０の鐘", "== a\n手紙には、こうあった：元気でね", "== a\n看板に『本日：休業』"})
    EXPECT_THAT(CompileScreenplay(text).faults, testing::IsEmpty()) << "a sentence names no speaker";
}

TEST(Screenplay, FullWidthPunctuationWorksToo) {
  const story::StoryInfo plain = StoryOf("# x\nmiori (@summer): {name}\n? 60% x\n? 40% y\n[won]\n  １０：３０");
  const story::StoryInfo wide = StoryOf("＃ x\nmiori（＠summer）：｛name｝\n？60％ x\n？40％ y\n［won］\n　１０：３０");
  // The saved bytes are compared, so the two spellings must agree in commands, ids and parameters.
  // The time is full width in both texts, since wording is kept as written.
  EXPECT_EQ(wide.Save(), plain.Save());
}

// Snow doesn't go on falling indoors.
TEST(Screenplay, ASceneEndsEffectsThatStillFade) {
  // The effect is ended in two ways: by a command just before the scene, and by leaving the one
  // answer that started it.
  for (const std::string before : {"[effect snow]\nx\n[effect snow off]", "? x\n  [effect snow]\n  x\n? y\n  y"}) {
    const story::StoryInfo story = StoryOf(before + "\n[scene bg_room]\nx");
    bool isFading = false;
    // Goes through the stored list, so both answers are covered without choosing one.
    for (const story::CommandInfo& info : story.Commands) {
      const story::Command command = story.GetCommandClass(info);
      // The last Stop decides. A fading one sets the flag, and an immediate one after it clears
      // the flag again.
      if (const auto* stop = command.As<story::EffectCommandType::Stop>()) isFading = !stop->immediateStop;
    }
    EXPECT_FALSE(isFading) << before;
  }
}

}  // namespace
