/*
 * Tests two checks of the game's texts: whether characters keep to their way of speaking, and
 * whether things and names are spelt one way throughout. Each test writes a small content tree
 * into a temporary folder and lets a check read it. The checks return nothing and report through
 * the log, so the fixture listens there and compares the messages. The cast list and the speech
 * list from the constructor are the common ground; a test that needs others overwrites them before
 * it runs the check.
 */
#include <gmock/gmock.h>
#include <unistd.h>

#include "core/files.h"
#include "core/log.h"
#include "tools/content/wording/speech.h"
#include "tools/content/wording/terms.h"

namespace {

namespace fs = std::filesystem;
using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

class WordingTest : public testing::Test {
 protected:
  WordingTest() {
    Put("content/cast/cast.csv", "chara,key,called\n1,miori,ミオリ\n3,teo,テオ\n12,lin,リン\n");
    Put("content/wording/speech.csv",
        "# Who speaks how.\nkey,i,you,title,others,never\nmiori,わたし,あなた,さん,リンちゃん,だぜ\nteo,俺,あんた,,,\n"
        "lin,あたし,あんた,,,\n");
    for (const char* const folder : {"game", "rules", "server", "content/lines", "content/stories", "content/lists"})
      fs::create_directories(program_ / folder);
  }
  ~WordingTest() override { fs::remove_all(program_); }

  // Replaces a file that is already there, which the tests use to swap the lists from the
  // constructor.
  void Put(const fs::path& file, std::string_view text) { ASSERT_TRUE(Files::Write(program_ / file, text)); }

  std::vector<std::string> FaultsOf(void (*check)(const fs::path&), const fs::path& path) {
    std::vector<std::string> faults;
    // Lives until this method returns, so just the messages of this one check are gathered.
    const Log::Listener listener(
        [&](Log::Level, std::string_view text) {
          faults.emplace_back(text.substr(text.rfind('/', text.find(": ")) + 1));
        },
        true);
    check(path);
    return faults;
  }
  std::vector<std::string> FaultsOfSpeech() { return FaultsOf(&Content::CheckSpeech, program_ / "content"); }
  std::vector<std::string> FaultsOfTerms() { return FaultsOf(&Content::CheckTerms, program_); }

  const fs::path program_ = fs::path(testing::TempDir()) / ("wording" + std::to_string(getpid()));
};

TEST_F(WordingTest, EverybodyKeepsTheirWayOfSpeaking) {
  Put("content/lines/home.csv",
      "speaker,cue,text\nmiori,a,僕の番です。\nteo,b,おまえか！\nteo,c,ミオリさん、休め。\nmiori,d,テオ、こちらだぜ。\n"
      "teo,e,{name}さん、来たか！入れよ。\n");
  EXPECT_THAT(
      FaultsOfSpeech(),
      ElementsAre("home.csv: line 2: miori says わたし, not 僕", "home.csv: line 3: teo says あんた, not おまえ",
                  "home.csv: line 4: teo says ミオリ, not ミオリさん",
                  "home.csv: line 5: miori says テオさん, not テオ", "home.csv: line 5: miori never says だぜ",
                  "home.csv: line 6: teo needs a full-width space between ！ or ？ and the next sentence",
                  "home.csv: line 6: teo says {name}, not {name}さん"));
}

TEST_F(WordingTest, AListWithoutItsColumnsIsTold) {
  // The header is missing, so the first row is taken for it and the column i isn't found.
  Put("content/wording/speech.csv", "miori,わたし,あなた,さん,,\n");
  EXPECT_THAT(FaultsOfSpeech(), Contains("speech.csv: there is no column i"));
}

TEST_F(WordingTest, WordsWithinOthersAndQuotesAreFree) {
  // オレンジ, プリン and おれいに merely contain オレ, リン and おれ. Miori may say リンちゃん because her row lists it
  // under others, and Teo's わたし stands inside a quote.
  Put("content/lines/home.csv",
      "speaker,cue,text\nmiori,a,リンちゃんの僕童歌です。オレンジも、プリンもどうぞ！　お/さらに。\nteo,c,箱をわたしますよ。おれいに、きみどりの。\n"
      "teo,b,「わたしの番です！」って、ミオリが言ってたぜ。私物だとさ！/わかった。\n");
  EXPECT_THAT(FaultsOfSpeech(), IsEmpty());
}

TEST_F(WordingTest, SpeakersAreKnownInEveryKindOfText) {
  // The third line is narration without a speaker, so its 僕 is free.
  Put("content/stories/a.story", "[wait 1] teo (smile, wave): 僕だ。\n@miori: 俺です。\n雨の中、僕は歩いた。\n");
  // "== miori" makes her the speaker of the text lines below it, and "== 1 海" ends that, so the
  // last 俺 is free. A bar separates two speakers within one line.
  Put("content/stories/b.txt",
      "teo keen: 俺だ。 | lin smile: 俺さ。\n== miori\ntext: 俺の一日です。\n> teo: 僕もだ！\n== 1 海\n俺。\n");
  // Speakers are numbers here, found in the cast list: 3 is teo, 12 is lin. Teo's line repeats one
  // from a.story and isn't told again.
  Put("content/lists/c.gen.voices.csv", "name,speaker,text\nvoice_1,3,僕だ。\nvoice_2,12,私さ。\n");
  EXPECT_THAT(
      FaultsOfSpeech(),
      UnorderedElementsAre("a.story: line 1: teo says 俺, not 僕", "a.story: line 2: miori says わたし, not 俺",
                           "b.txt: line 1: lin says あたし, not 俺", "b.txt: line 3: miori says わたし, not 俺",
                           "b.txt: line 4: teo says 俺, not 僕", "c.gen.voices.csv: line 3: lin says あたし, not 私"));
}

TEST_F(WordingTest, AThingHasOneName) {
  // One row may ban several forms, parted by a space. The third column holds longer words that are
  // allowed, the fourth the folders a row is for: 体力 is told in content/plans but not in game.
  Put("content/wording/terms.csv",
      "word,not,but,where\n次,つぎの つぎへ,息つぎの,\nページ,頁,,content game\nスタミナ,体力,,content/plans\n");
  Put("game/a.ui", "Label \"つぎへ\"\nLabel \"体力\"\nLabel \"頁\"\n");
  Put("content/stories/b.story", "つぎの日。\n頁をめくる。\n");
  // In the second line the つぎの within 息つぎの is exempt, while the one after it still counts.
  Put("content/plans/c.txt", "息つぎの練習\n息つぎのつぎの練習\n体力\n");
  // Generated sheets are left out, so this 頁 isn't told.
  Put("content/sheets/d.gen.csv", "頁\n");
  EXPECT_THAT(FaultsOfTerms(), UnorderedElementsAre("a.ui: line 1: つぎへ is called 次 elsewhere",
                                                    "a.ui: line 3: 頁 is called ページ elsewhere",
                                                    "b.story: line 2: 頁 is called ページ elsewhere",
                                                    "c.txt: line 2: つぎの is called 次 elsewhere",
                                                    "c.txt: line 3: 体力 is called スタミナ elsewhere"));
}

TEST_F(WordingTest, ANameOfTheCastIsSpeltAsItIs) {
  Put("content/cast/cast.csv", "chara,key,called\n20,nadia,ナディア\n4,balto,バルト\n9,eina,エイナ\n12,lin,リン\n");
  // Rows without a banned form only excuse words that come close to a name, here バトル and バルド.
  Put("content/wording/terms.csv", "word,not,but,where\nバルト,,バトル,\nバルト,,バルド,\n");
  // A letter swapped, replaced or left out is told. A name drawn out at its end, ナディアー, is not,
  // nor is リーン, which is close to the short name リン.
  Put("content/lines/home.csv",
      "ナデイアさん。\nナディアー！\nバルト、バトルだ。\nエナイとエイナ。\nナディ\nリーンと鳴る。\nナディヤ・バトル・バルド\n");
  EXPECT_THAT(FaultsOfTerms(), ElementsAre(EndsWith("line 1: ナデイア looks like a misspelt ナディア. If it is right, "
                                                    "content/wording/terms.csv needs the line ナディア,,ナデイア,"),
                                           HasSubstr("line 4: エナイ looks like a misspelt エイナ"),
                                           HasSubstr("line 5: ナディ looks like a misspelt ナディア"),
                                           HasSubstr("line 7: ナディヤ looks like a misspelt ナディア")));
}

}  // namespace
