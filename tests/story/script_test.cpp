/*
 * Holds two script formats against each other. Text records go through ReadFormerScript, while
 * screenplays are compiled, saved and loaded with LoadStory; Played then prints both as commands
 * that can be compared. Further tests give both readers broken or short input, read odd parameter
 * values, look up command classes in the catalogue and split a message into characters. Each test
 * builds its own input, so their order doesn't matter.
 */
#include <gmock/gmock.h>

#include "core/formats/compression.h"
#include "core/formats/message_pack.h"
#include "story/script/catalogue.h"
#include "story/script/cursor.h"
#include "story/script/former_script.h"
#include "tests/story/screenplays.h"

using namespace story;
using testing::ElementsAre;

namespace {

// Records "type}name}parameters", one after the other.
std::string FormerText(const std::vector<std::string>& records) {
  std::string text;
  // Ids count from 0 and each record names its successor, the last one -1. Two records A and B
  // become {0}1}-1}-1}A{1}-1}-1}-1}B.
  for (int id = 0; id < std::ssize(records); ++id)
    text += fmt::format("{{{}}}{}}}-1}}-1}}{}", id, id + 1 < std::ssize(records) ? id + 1 : -1, records[size_t(id)]);
  return text;
}

// The commands as players see them: typed, and printed again.
std::vector<CommandInfo> Played(const StoryInfo& story) {
  // Going through the typed class drops what a command doesn't use and fills in defaults, so two
  // spellings of one command come out equal. The same 0 is passed for each.
  std::vector<CommandInfo> commands;
  for (StoryCursor cursor(story); cursor.Step();)
    commands.push_back(*StoryInfo::GetCommandInfoFromClass(cursor.Object(), 0));
  return commands;
}

TEST(StoryScript, BothFormatsGiveEqualCommands) {
  // Left are values by position, split at bars; right is the bracketed form. Several values are
  // translated on the way: Kyara becomes Layered2D, effect 20 becomes elevator_ec, and a third
  // icon in 1:2:3 is dropped.
  const std::pair<std::string, std::string> commands[] = {
      {"Title}Show}題|副題", "Title.Show 題 副題"},
      {"Kyara}Show}miori_main|m|0.25#0.5|0.3|10", "Layered2D.Show miori_main m 0.25#0.5 0.3 10"},
      {"Layered2D}Expression}m|exp_cry01|tere_on", "Layered2D.Expression m exp_cry01 tere_on"},
      {"Chara}Show}flat|dropped|0.5#0.5|1|Left", "Chara.Show flat flat 0.5#0.5 1 Left"},
      {"Chara}Close}flat|9|Left", "Chara.Close flat 0 Left"},
      {"Image}Show}a_bg|bg|0.5#0|左|1|2|下", "Image.Show a_bg bg 0.5#0 左 1 2 下"},
      {"Chat}Show}名|1:2:3|v|m|<color=#6375ae>あк$Jк5л<NщMщ$</color>|<color=#6375ae>#G/私##G/姉#5afsdщ82</color>",
       "Chat.Show 名 1:2 v m chat=<color=#6375ae>あ,<gender>私</gender>#G/姉#{</color>"},
      {"Effect}Show}20|e|0.5#0.5|3||m", "Effect.Show elevator_ec e 0.5#0.5 3 m"},
      {"Effect}Stop}e|x", "Effect.Stop e True"},
      {"Music}BGM}play|calm_bgm|2", "Music.BGMPlay calm_bgm 2"},
      {"Music}BGM}stop||3", "Music.BGMStop 3"},
      {"Wait}Wait}0.5", "Other.Wait 0.5"},
      {"Selection}Show}1|#NN#だ|いいえ", "Selection.Show 1 <SelfNickName>だ いいえ"},
      {"Selection}Probability}2|a|10|b|20|c|30|4|0.5|d|40", "Selection.Probability 2 a 10 b 20 c 30 4 0.5 d 40"},
      {"IkuGet}Status}4|0|-5", "IkuGet.Status スタミナ 0 -5"}};
  std::vector<std::string> records;
  std::string screenplay;
  // Both scripts are built in one order, so index i means the same command on either side.
  for (const auto& [former, current] : commands) records.push_back(former), screenplay += "[" + current + "]\n";

  const auto former = ReadFormerScript(FormerText(records), {});
  // Saving and loading again puts the stored form to the test too, not just the compiler's result.
  const auto current = StoryInfo::LoadStory(StoryOf(screenplay).Save());
  ASSERT_TRUE(former && current);
  const std::vector<CommandInfo> left = Played(*former), right = Played(*current);
  // Both lengths are checked before the loop, which indexes the right list by the length of the
  // left. They also show that no command was added or lost.
  ASSERT_EQ(left.size(), std::size(commands));
  ASSERT_EQ(right.size(), std::size(commands));
  for (size_t i = 0; i < left.size(); ++i) EXPECT_TRUE(left[i] == right[i]) << commands[i].first;
  EXPECT_EQ(former->SubTitle, "副題");
  // flat is listed once although two commands name it, and the Layered2D model miori_main isn't
  // counted as an image.
  EXPECT_THAT(former->GetResourceList(ParamResourceType::Image), ElementsAre("flat", "a_bg"));
  EXPECT_THAT(former->GetResourceList(ParamResourceType::BGM), ElementsAre("calm_bgm"));
}

TEST(StoryScript, AFormerScriptWithAFaultGivesNoStory) {
  for (const char* record : {"Title}MissionShow}", "Other}VideoStart}", "Chat}Show}a|1", "Effect}Show}-1|e|0#0|0|m",
                             "Music}BGM}play", "Other}Touch", "Other}Touch},{1|0|0{1|0|0"})
    EXPECT_FALSE(ReadFormerScript(FormerText({record}), {})) << record;
  // Text without any record is an empty story, unlike a faulty record, which gives none.
  EXPECT_TRUE(ReadFormerScript("no records", {})->Commands.empty());
}

TEST(StoryScript, MissionStoriesOfTheFormerFormatTurnYellow) {
  const auto story = ReadFormerScript(FormerText({"Chat}Show}a|1|||<color=#6375ae>#NN#</color>"}),
                                      {true, [](std::string_view line) { return std::string(line) + "!"; }});
  // The exclamation mark stands behind the closing tag, so the function received the message with
  // its colour tags and not just the words between them.
  EXPECT_EQ(story->Commands[0].prms.at("chat"), "<color=#f8b20c>#NN#</color>!");
}

TEST(StoryScript, ShortRecordsGetTheirDefaultsAndOtherBytesGiveNothing) {
  MessagePack::Writer writer;
  // Writes [[nil, [7]]]. One command with Id 7 must come of it, with its other fields at their
  // defaults.
  writer.PutArray(1), writer.PutArray(2), writer.PutNil(), writer.PutArray(1), writer.PutInteger(7);
  const auto story = StoryInfo::LoadStory(writer.bytes);
  ASSERT_TRUE(story);
  EXPECT_EQ(story->FirstCommandId, 0);
  EXPECT_TRUE(story->Commands == std::vector<CommandInfo>{{.Id = 7}});
  // In turn: no bytes, a lone MessagePack nil, compressed text that holds no story, and a saved
  // story cut off after 40 bytes.
  for (const Bytes& bytes : {Bytes(), Bytes("\xc0"), Lzma::Pack("{1"), StoryOf("あ\nい").Save().substr(0, 40)})
    EXPECT_FALSE(StoryInfo::LoadStory(bytes));
}

TEST(StoryScript, ParametersAreReadLeniently) {
  StoryInfo story = StoryOf("[Effect.Stop e]\n[Chara.Move c]\n[Chara.HightLight a::b]");
  // Even the word "false" counts as true for this parameter, as the x does in the Effect Stop
  // record above.
  story.Commands[0].prms["immediateStop"] = "false";
  story.Commands[1].prms["time"] = "abc";
  // A position needs two parts, such as 0.25#0.5. With one part the default position is taken, and
  // a time that is no number gives 0.
  story.Commands[1].prms["pos"] = "0.25";
  EXPECT_TRUE(story.GetCommandClass(story.Commands[0]).As<EffectCommandType::Stop>()->immediateStop);
  const auto move = *story.GetCommandClass(story.Commands[1]).As<CharaCommandType::Move>();
  EXPECT_EQ(move.time, 0);
  EXPECT_EQ(move.pos, StoryInfo::DefaultPos);
  // The empty part between two colons is kept, so the later names don't move up.
  EXPECT_THAT(story.GetCommandClass(story.Commands[2]).As<CharaCommandType::HightLight>()->systemName,
              ElementsAre("a", "", "b"));
}

TEST(StoryScript, TheGamesCatalogueReplacesAndAddsClasses) {
  const Z8CommandTypePool pool;
  EXPECT_EQ(pool.GetFullTypeNameCommandTypeDict().size(), 56u);
  // Show comes from the game's own class, while On in the same group still comes from the engine's
  // core.
  EXPECT_EQ(pool.GetCommand("Chat", "Show")->fullName, "dedo.StoryEngine.Z8.Command.Z8ChatCommandType+Show");
  EXPECT_EQ(pool.GetCommand("Chat", "On")->fullName, "dedo.StoryEngine.Core.Command.ChatCommandType+On");
  EXPECT_EQ(pool.GetCommand("IkuGet", "Status")->fullName, "dedo.StoryEngine.Z8.Command.IkuGetCommandType+Status");
  // A replaced command keeps its place and isn't listed twice.
  EXPECT_THAT(pool.GetCommandType("Chat")->GetCommandNameList(), ElementsAre("Show", "On", "Off"));
}

TEST(StoryScript, AMessageSplitsIntoFormattedCharacters) {
  // Each character is wrapped in the tags open at its place, the latest outermost. After </b> only
  // the colour is left for b, though the tags cross. The last < begins no tag and counts as a
  // character.
  EXPECT_THAT(StoryInfo::SplitChatMessage("<b><color=red>あ</b>b</color><"),
              ElementsAre("<color=red><b>あ</b></color>", "<color=red>b</color>", "<"));
}

}  // namespace
