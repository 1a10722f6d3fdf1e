#include "util/storage/settings.h"

#include <sys/stat.h>
#include <sys/wait.h>

#include <csignal>

#include "core/files.h"
#include "core/json.h"
#include "tests/util/player_test.h"
#include "util/storage/files.h"
#include "util/storage/settings_file.h"
#include "util/storage/stored_collections.h"

#pragma clang diagnostic ignored "-Wc23-extensions"

namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

constexpr std::string_view key = Util::PPKeys::STORY_TEXT_SPEED;

class SettingsTest : public PlayerTest {};

TEST_F(SettingsTest, AFileThatCannotBeReadIsNotTakenForADamagedOne) {
  SettingsFile file("locked.json");
  const std::string path = Util::DataPath() + "/locked.json";
  std::filesystem::create_directories(path);
  EXPECT_THROW(file.Find("uid"), std::runtime_error);
  EXPECT_THROW(file.Set("uid", "another"), std::runtime_error);
  EXPECT_TRUE(Files::Exists(path));
}

TEST_F(SettingsTest, AFullDeviceCostsOnlyWhatTheGameCanSpare) {
  AllowError("Not a directory");
  Util::TrySaveText("/dev/null/locked", "3#1");
  EXPECT_THROW(Util::SaveText("/dev/null/locked", "3#1"), std::runtime_error);
}

TEST_F(SettingsTest, ReadsWhatWasWrittenAtOnce) {
  int value = 7;
  EXPECT_FALSE(Util::TryGetInt(key, value));
  EXPECT_EQ(value, 0);
  EXPECT_EQ(Util::LoadInt(key, 2), 2);
  Util::SaveInt(key, 4);
  Util::SaveFloat("volume", 0.15f);
  Util::SaveString("name", "灯台");
  EXPECT_EQ(Util::LoadInt(key, 2), 4);
  EXPECT_TRUE(Util::TryGetInt(key, value));
  EXPECT_EQ(value, 4);
  EXPECT_EQ(Util::LoadFloat("volume", 1), 0.15f);
  EXPECT_EQ(Util::LoadString("name"), "灯台");
  EXPECT_EQ(Util::LoadInt("name", 2), 2) << "a text is no number";
  Util::Delete(key);
  Util::Delete("missing");
  EXPECT_FALSE(Util::HasKey(key));
}

TEST_F(SettingsTest, LastFromSaveOn) {
  Util::SaveFloat("volume", 1);
  Util::SaveString("name", "a\n\"b\"");
  Util::Save();
  Util::SaveInt(key, 4);
  SettingsFile afterCrash("settings.json");
  EXPECT_EQ(afterCrash.Find("volume")->Number(), 1);
  EXPECT_EQ(afterCrash.Find("name")->String(), "a\n\"b\"");
  EXPECT_EQ(afterCrash.Find(key), nullptr);

  struct stat status;
  ASSERT_EQ(stat((folder + "/settings.json").c_str(), &status), 0);
  EXPECT_EQ(status.st_mode & 0777, 0600u) << "they tell who the player is";
}

// A process writes its settings again and again until it is killed, wherever that hits it.
TEST_F(SettingsTest, SurviveAKill) {
  int pipes[2];
  ASSERT_EQ(pipe(pipes), 0);
  const pid_t writer = fork();
  if (writer == 0) {
    Util::SaveString("save", std::string(200'000, 'x'));
    for (int i = 1;; ++i) {
      Util::SaveInt(key, i);
      Util::Save();
      (void)!write(pipes[1], &i, sizeof i);
    }
  }
  close(pipes[1]);
  int saved = 0;
  while (saved < 20 && read(pipes[0], &saved, sizeof saved) == sizeof saved) continue;
  usleep(500);
  kill(writer, SIGKILL);
  waitpid(writer, nullptr, 0);
  while (read(pipes[0], &saved, sizeof saved) == sizeof saved) continue;
  close(pipes[0]);

  ASSERT_GE(saved, 20);
  EXPECT_THAT(Util::LoadInt(key, 0), testing::AnyOf(saved, saved + 1));
  EXPECT_EQ(Util::LoadString("save").size(), 200'000u);
}

TEST_F(SettingsTest, ADamagedFileIsPutAside) {
  AllowError("settings.json is damaged");
  ASSERT_TRUE(Files::Write(folder + "/settings.json", "{\"textSpeed\":4,"));
  EXPECT_EQ(Util::LoadInt(key, 2), 2);
  EXPECT_THAT(log, ElementsAre(HasSubstr("settings.json is damaged")));
  Util::SaveInt(key, 3);
  Util::Save();
  EXPECT_EQ(SettingsFile("settings.json").Find(key)->Int(), 3);
  EXPECT_EQ(Files::Read(folder + "/settings.json.damaged"), "{\"textSpeed\":4,");
}

TEST_F(SettingsTest, KeepJsonAsItIs) {
  AllowError("保存したいJsonデータが正しくありません");
  AllowError("Jsonデータが正しくありません");
  Util::SaveJson(key, "{\"map\":[3,1]}");
  EXPECT_EQ(Util::LoadJson(key)->Write(), "{\"map\":[3,1]}");
  EXPECT_FALSE(Util::LoadJson("missing"));
  EXPECT_THAT(log, testing::IsEmpty());
  Util::SaveJson(key, "{");
  EXPECT_EQ(Util::LoadString(key), "{");
  EXPECT_FALSE(Util::LoadJson(key));
  EXPECT_THAT(log, ElementsAre(HasSubstr("保存したいJsonデータ"), HasSubstr("Jsonデータが正しくありません")));
}

// ---- lists and dictionaries

enum class Person { none, a, b };
using Ints = std::vector<int>;

TEST_F(SettingsTest, KeepCollections) {
  Util::SaveList(key, Ints{3, 1, 2});
  EXPECT_THAT(Util::LoadList<int>(key), ElementsAre(3, 1, 2));
  EXPECT_THAT(Util::LoadList<int>("missing", {5}), ElementsAre(5));

  Util::SaveDictValue("faces", Person::b, std::string("smile"));
  Util::SaveDictValue("faces", Person::a, std::string("wink"));
  Util::SaveDictValue("faces", Person::b, std::string("frown"));
  EXPECT_EQ(Util::LoadDictValue("faces", Person::b, std::string()), "frown");
  EXPECT_EQ(Util::LoadDictValue("faces", Person::none, std::string("plain")), "plain");
  EXPECT_EQ((Util::LoadDict<Person, std::string>("faces").size()), 2u);

  const OrderedMap<Person, Ints> rooms{{Person::b, {5, 6}}, {Person::a, {}}};
  EXPECT_EQ((Util::Deserialize<OrderedMap<Person, Ints>>(Util::Serialize(rooms))), rooms);
}

TEST_F(SettingsTest, DamagedCollectionsCountAsMissing) {
  AllowError("textSpeed is damaged");
  for (const std::string text : {"%", "", "AAEAAAD/////AQ==", "gQE="}) {
    log.clear();
    Util::SaveString(key, text);
    EXPECT_THAT(Util::LoadList<int>(key, {5}), ElementsAre(5)) << text;
    EXPECT_THAT(log, ElementsAre(HasSubstr("textSpeed is damaged"))) << text;
  }
}

// What an earlier version stored: name, space, Base64 text.
std::string Former(std::string_view name) {
  constexpr char file[] = {
#embed "former_collections.txt" suffix(, )
      0};
  const std::string_view all = file;
  const size_t start = all.find(std::string(name) + " ") + name.size() + 1;
  return std::string(all.substr(start, all.find('\n', start) - start));
}

TEST(FormerCollectionsTest, AreStillRead) {
  EXPECT_EQ(Util::Deserialize<Ints>(Former("ints")), (Ints{3, 1, 2}));
  EXPECT_EQ(Util::Deserialize<Ints>(Former("enums")), (Ints{2, 1, 300}));
  EXPECT_EQ((Util::Deserialize<OrderedMap<int, float>>(Former("intFloat"))),
            (OrderedMap<int, float>{{3, 0.5f}, {-7, 2.f}}));
  EXPECT_EQ((Util::Deserialize<OrderedMap<int, std::string>>(Former("intString"))),
            (OrderedMap<int, std::string>{{3, "exp_normal01"}, {7, "灯台"}, {8, "exp_normal01"}}));
  EXPECT_EQ((Util::Deserialize<OrderedMap<Person, std::string>>(Former("enumString"))),
            (OrderedMap<Person, std::string>{{Person::b, "smile"}, {Person::a, "smile"}}));
  EXPECT_EQ((Util::Deserialize<OrderedMap<Person, Ints>>(Former("enumInts"))),
            (OrderedMap<Person, Ints>{{Person::b, {5, 6}}, {Person::a, {}}}));
  EXPECT_EQ((Util::Deserialize<OrderedMap<std::string, int>>(Former("stringInt"))),
            (OrderedMap<std::string, int>{{"1-2", 4}, {"x", -1}}));
  EXPECT_EQ((Util::Deserialize<OrderedMap<int, std::string>>(Former("noEntries"))), (OrderedMap<int, std::string>{}));
  EXPECT_FALSE(Util::Deserialize<Ints>(Former("intFloat"))) << "a dictionary is no list";
}

TEST(FormerCollectionsTest, DamageIsAnError) {
  for (const std::string_view name : {"enums", "enumInts", "enumString"}) {
    const Bytes whole = FromBase64(Former(name)).value();
    const size_t end = whole.find_last_not_of('\0');
    for (size_t size = 1; size < end; ++size)
      EXPECT_FALSE(Util::FromStoredText(ToBase64(whole.substr(0, size)))) << name << " cut at " << size;
    for (size_t at = 1; at < end; ++at)
      for (const char wrong : {'\0', '\x01', '\x7f', '\xff'}) {
        Bytes changed = whole;
        changed[at] = wrong;
        (void)Util::FromStoredText(ToBase64(changed));  // whatever it gives, it comes to an end
      }
  }
}

}  // namespace
