// Feeds damaged input to a reader. Build: tools/build fuzz; run: READER=package build/fuzz FOLDER
#include <cstdio>
#include <cstdlib>

#include "caulis/dungeon/rules/dungeon_save.h"
#include "cooking/recipes/seen_recipes.h"
#include "core/crypto.h"
#include "core/files.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/formats/master_data.h"
#include "core/formats/package.h"
#include "core/json.h"
#include "core/log.h"
#include "daily/account_link/dedo_id_page.h"
#include "data/april/af2026_data.h"
#include "data/cards/my_card_last_check_level.h"
#include "data/data_manager.h"
#include "data/events/story_rally/rally_save.h"
#include "data/filters/library_shibori_info.h"
#include "data/filters/mission_shibori.h"
#include "data/filters/phonograph_shibori.h"
#include "data/filters/recipe_shibori.h"
#include "data/filters/shibori_info.h"
#include "data/forging/parties.h"
#include "data/house/room_records.h"
#include "data/mission/mini_open_medal_info.h"
#include "engine/sound/sound_file.h"
#include "events/duo_battle/duo_battle_saves.h"
#include "former/training/part_result_file.h"
#include "minigames/af2024/table/blackjack_data.h"
#include "minigames/af2025/blog/blog_data.h"
#include "minigames/af2025/live/live_comment_data.h"
#include "story/script/cursor.h"
#include "story/script/former_script.h"
#include "tests/fuzz/run_saves.h"
#include "training/rules/run_settings.h"
#include "training/saves/ikusei_save_data.h"
#include "util/storage/files.h"
#include "util/storage/former_stream.h"
#include "util/storage/identity.h"
#include "util/storage/stored_collections.h"

namespace {

// 16 MiB, the most that the deflate and lzma readers may unpack. Without a bound a few damaged
// bytes could ask for a huge output and end the run for lack of memory.
constexpr size_t limit = 16 << 20;

size_t ReadMasterData(std::string_view data) {
  // Bounds the sheets, the rows of each and the cells of each row, so that at most 100 * 100 * 100
  // cells are visited, however large the counts in the damaged data are.
  constexpr size_t most = 100;
  size_t letters = 0;
  const auto master = Z8MasterData::GetRootAsMasterData(Bytes(data));
  if (!master) return 0;
  for (size_t sheet = 0; sheet < std::min(master->MasterLength(), most); ++sheet)
    for (size_t row = 0; row < std::min(master->Master(sheet)->DataLength(), most); ++row)
      for (size_t cell = 0; cell < std::min(master->Master(sheet)->Data(row)->RowsLength(), most); ++cell)
        letters += size_t(std::ranges::count(*master->Master(sheet)->Data(row)->Rows(cell), 'a'));
  return letters;
}

// Opens the package and tries each entry as a picture, so the picture reader also gets damaged
// data. An entry that isn't a picture just doesn't count.
size_t ReadPackage(std::string_view data) {
  const auto package = Package::Open(Bytes(data));
  if (!package) return 0;
  return size_t(std::ranges::count_if(
      package->Entries(), [](const PackageEntry& entry) { return ReadPicture(entry.data.data).has_value(); }));
}

size_t ReadSound(std::string_view data) {
  // BadSound is the expected answer to damage and counts as nothing read. Any other exception
  // leaves this function and is reported by the fuzzer.
  try {
    constexpr int64_t most = 100'000;
    return SoundFile(data).Read(most).size();
  } catch (const BadSound&) {
    return 0;
  }
}

// Converts every command, as a player would.
size_t PlayStory(const std::optional<story::StoryInfo>& story) {
  if (!story) return 0;
  size_t played = story::ReachableCommands(*story).size();
  // Goes through all commands and not just the reachable ones, so that the arguments of each are
  // converted. The sum only gives the results a use.
  for (const story::CommandInfo& command : story->Commands) played += bool(story->GetCommandClass(command));
  return played + story::StoryInfo::SplitChatMessage(story->MainTitle).size();
}

// Writes back what was read, so the writer also has to cope with each save that the reader
// accepts.
size_t ReadDungeonSave(std::string_view data) {
  try {
    return CaulisEvent::WriteSave(CaulisEvent::ReadSave(data)).size();
  } catch (const JsonError&) {
    return 0;
  }
}

size_t ReadStory(std::string_view data) { return PlayStory(story::StoryInfo::LoadStory(data)); }

// The older script ends up in the same StoryInfo as the newer format, so both go through
// PlayStory. Text that is refused gives 0.
size_t ReadFormerStory(std::string_view text) {
  const OrError<story::StoryInfo> story = story::ReadFormerScript(text, {.is_mission = true});
  return story ? PlayStory(*story) : 0;
}

// Besides reading the record, counts its value and writes it again, which touches fields that
// reading alone might leave unused.
size_t ReadTrainingSave(std::string_view data) {
  try {
    auto record = Ikusei::IkuseiSaveData::GetRootAsIkuseiSaveData(data);
    return Ikusei::IkuseiUtil::CountValue(record).size() + record.Write().size();
  } catch (const Ikusei::BadSave&) {
    return 0;
  }
}

// The files of the games of April.
template <class Record>
size_t ReadRecord(std::string_view data) {
  try {
    const auto json = Json::Parse(data);
    return json ? sizeof(Record(*json)) : 0;
  } catch (const JsonError&) {
    return 0;
  }
}

// ---- what the game keeps on the device, and reads where nobody would catch anything

void KeepSetting(std::string_view key, std::string_view data) {
  PrepareDevice();
  // With the input under the loader's own key, the readers below can call the loader in the way
  // the game does.
  Util::SaveString(key, data);
}

// The name may contain a folder and is taken relative to the data path. The result of the write is
// passed over.
void KeepFile(std::string_view name, std::string_view data) {
  PrepareDevice();
  (void)Files::WriteUnflushed(fmt::format("{}/{}", Util::DataPath(), name), data);
}

// Stores the same bytes under both keys, so that one input serves two loaders, and adds up how
// many of them found something.
size_t ReadRally(std::string_view data) {
  KeepSetting(Util::PPKeys::StoryRallySaveData, data);
  KeepSetting(Util::PPKeys::StoryRallyGroupUnlockEffectData, data);
  return size_t(Manager::StoryRallySaveController::GetSaveData().has_value()) +
         size_t(Manager::StoryRallySaveController::IsGroupUnlockEffectPlayed(Manager::EventId(1), 1));
}

size_t ReadDuoBattle(std::string_view data) {
  KeepSetting(Util::PPKeys::DuoBattleLotterySaveData, data);
  KeepSetting(Util::PPKeys::DuoBattleSaveData, data);
  const auto saves = DuoBattle::LoadSaves();
  if (!saves) return 0;
  // Stages count from 1. Each is asked for, since a damaged number may do harm only when it is
  // looked up and not while loading.
  for (int stage = 1; stage <= DuoBattle::stageCount; ++stage)
    std::ignore = saves->lottery->DisasterOf(stage), std::ignore = saves->lottery->BarOf(stage);
  return 1;
}

// It is enciphered, so damage has to be done to the text within.
size_t ReadHand(std::string_view data) {
  constexpr std::string_view name = "Af2024SaveData";
  // KeepSetting prepares the device as well, but that would come too late for the id from which
  // the key is made.
  PrepareDevice();
  // Key and vector have to be the ones that the loader derives, or it would refuse the text before
  // reading any of it. The vector is the first 16 bytes of the hash of the setting's name.
  const Bytes key = Sha256(Util::Did()), vector = Sha256(name).substr(0, 16);
  KeepSetting(name, ToBase64(Encrypt(data, {key, vector}).value()));
  Af2024::InGame::BlackJackData hand;
  hand.DataCheckAndLoad();
  return size_t(hand.HitCount);
}

size_t ReadRunSettings(std::string_view data) {
  KeepSetting(Util::PPKeys::IKUSEI_SETTING, data);
  Ikusei::RunSettings settings;
  settings.Load();
  return size_t(settings.IkuseiSetting().restPercentIdx);
}

size_t ReadSeenRecipes(std::string_view data) {
  KeepSetting(Util::PPKeys::COOKING_RECIPE_LIST_NEW, data);
  return Cooking::LoadSeenRecipes().size();
}

// Tries the same bytes as each of the given filters and returns how many could be unpacked. The
// list of filters can't be empty, as a fold over + has no value for that.
template <class... Filters>
size_t ReadFilters(std::string_view data) {
  PrepareDevice();
  // A lambda can't be given a bare type, so the type comes wrapped in an empty object.
  const auto read = [&]<class Filter>(std::type_identity<Filter>) {
    const OrError<Filter> stored = MessagePack::Unpack<Filter>(data);
    Filter filter;
    // Copies into a fresh filter, so the step after unpacking is also run with damaged values.
    if (stored) FilterFile::CopyStored(*stored, filter);
    return size_t(stored.has_value());
  };
  return (read(std::type_identity<Filters>()) + ...);
}

size_t ReadPartResult(std::string_view data) {
  // The text is encrypted before KeepFile starts, since arguments are evaluated first, so its own
  // call of PrepareDevice would come too late.
  PrepareDevice();
  // Encrypts the damaged text, so that the loader can decrypt it and the damage reaches what lies
  // behind the cipher.
  KeepFile("partresult", CryptographyManager::EncryptToBase64(data).value_or(""));
  return Ikusei::LoadPartResultComebackData().itemInfoList.size();
}

size_t ReadLimitedParties(std::string_view data) {
  KeepFile("forginglimitedparty/partydata_1.sh", data);
  Manager::ForgingLimitPartyInfos parties;
  // The campaign's number has to match the 1 in the name of the file above.
  parties.SetCampaigns({1});
  return parties.campaigns.size();
}

// Lines of numbers, each in a form of its own.
size_t ReadMarks(std::string_view data) {
  // Each of the three files gets the same bytes, so an input that suits one form is damage to the
  // other two.
  for (const char* name : {"room_new_reward.sh", "medal.sh", "card_lv.sh"}) KeepFile(name, data);
  Manager::MyCardLastCheckLevel levels;
  levels.Load();
  Manager::MiniOpenMedalInfo medals;
  medals.LoadData();
  return Manager::RoomNewRewardInfo(Json::Object()).dict.size();
}

// Reads the same bytes as a list, as a map of lists and as a map of texts. A form that doesn't fit
// counts as empty, so the others are still tried.
size_t ReadCollections(std::string_view data) {
  return Util::Deserialize<std::vector<int>>(data).value_or(std::vector<int>()).size() +
         Util::Deserialize<OrderedMap<int, std::vector<int>>>(data)
             .value_or(OrderedMap<int, std::vector<int>>())
             .size() +
         Util::Deserialize<OrderedMap<int, std::string>>(data).value_or(OrderedMap<int, std::string>()).size();
}

size_t ReadDeepLink(std::string_view data) {
  return size_t(Dedo::DedoID::Link::DedoIdWebView::ReadDeepLink(data).has_value());
}

// Pairs the name given in READER with a function. The number it returns has no meaning of its own;
// it only shows that the input was used.
struct Target {
  std::string_view name;
  size_t (*read)(std::string_view);
};
// A new reader needs just an entry here: Chosen looks names up in this table and also prints its
// list from it. Lambdas without captures turn into plain function pointers.
const Target targets[] = {
    {"deflate", [](std::string_view data) { return Deflate::Unpack(data, limit).value_or("").size(); }},
    {"lzma", [](std::string_view data) { return Lzma::Unpack(data, limit).value_or("").size(); }},
    {"lz4", [](std::string_view data) { return MessagePack::Decompress(data).value_or("").size(); }},
    {"asset-list", [](std::string_view data) { return ReadAssetList(data) ? size_t(1) : 0; }},
    {"json", [](std::string_view data) { return Json::Parse(data).value_or(nullptr).Write().size(); }},
    {"master-data", ReadMasterData},
    {"package", ReadPackage},
    {"sound", ReadSound},
    {"story", ReadStory},
    {"former-story", ReadFormerStory},
    {"training-save", ReadTrainingSave},
    {"part-result", ReadPartResult},
    {"dungeon-save", ReadDungeonSave},
    {"rally-save", ReadRally},
    {"duo-battle-save", ReadDuoBattle},
    {"limited-parties", ReadLimitedParties},
    {"marks", ReadMarks},
    {"collections", ReadCollections},
    {"run", ReadRun},
    {"run-settings", ReadRunSettings},
    {"seen-recipes", ReadSeenRecipes},
    {"filters", ReadFilters<Manager::ShiboriInfo, Manager::MissionShibori, Manager::LibraryShiboriInfo,
                            Manager::PhonographShibori, Manager::RecipeShibori>},
    {"hand", ReadHand},
    {"live-plan", ReadRecord<AF2025::LiveCommentPlan>},
    {"blogs", ReadRecord<AF2025::BlogFile>},
    {"jewel-tables", ReadRecord<AF2026::ClientTables>},
    {"deep-link", ReadDeepLink},
    {"former-stream", [](std::string_view data) { return ReadFormerStream(data).value_or("").size(); }}};

// Returns the target named by READER. If the variable is unset or names no target, prints the
// names and ends the process, so the caller always gets a valid reference.
const Target& Chosen() {
  // Damaged input would otherwise log an error on nearly every run, which slows the fuzzer down
  // and buries its own output.
  Log::SetOn(false);
  const char* name = std::getenv("READER");
  for (const Target& target : targets)
    if (name && target.name == name) return target;
  std::puts("READER is one of:");
  for (const Target& target : targets) std::puts(std::string(target.name).c_str());
  // _Exit doesn't flush the streams, so without this the list could be lost when the output goes
  // to a file or a pipe.
  std::fflush(stdout);
  std::_Exit(2);  // the fuzzer would take exit() for a crash
}

}  // namespace

// The sound library loses what it has read of an Ogg whose beginning is damaged.
extern "C" const char* __lsan_default_suppressions() { return "leak:libvorbis.so"; }

// libFuzzer calls this once for each input. An answer of 0 lets it keep the input in its corpus,
// while -1 tells it not to.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size) {
  // Static, so the environment is read on the first input only and the same reader serves the
  // whole run.
  static const Target& target = Chosen();
  return target.read({bytes, size}) == SIZE_MAX ? -1 : 0;  // using the result keeps the reading in the program
}
