// Feeds damaged input to a reader. Build: tools/build fuzz; run: READER=package build/fuzz FOLDER
#include <cstdio>
#include <cstdlib>

#include "caulis/dungeon/rules/dungeon_save.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/formats/master_data.h"
#include "core/formats/package.h"
#include "core/json.h"
#include "core/log.h"
#include "engine/sound/sound_file.h"
#include "story/script/cursor.h"
#include "story/script/former_script.h"
#include "training/saves/ikusei_save_data.h"
#include "util/storage/former_stream.h"

namespace {

constexpr size_t limit = 16 << 20;

size_t ReadMasterData(std::string_view data) {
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

size_t ReadPackage(std::string_view data) {
  const auto package = Package::Open(Bytes(data));
  if (!package) return 0;
  return size_t(std::ranges::count_if(
      package->Entries(), [](const PackageEntry& entry) { return ReadPicture(entry.data.data).has_value(); }));
}

size_t ReadSound(std::string_view data) {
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
  for (const story::CommandInfo& command : story->Commands) played += bool(story->GetCommandClass(command));
  return played + story::StoryInfo::SplitChatMessage(story->MainTitle).size();
}

size_t ReadDungeonSave(std::string_view data) {
  try {
    return CaulisEvent::WriteSave(CaulisEvent::ReadSave(data)).size();
  } catch (const JsonError&) {
    return 0;
  }
}

size_t ReadStory(std::string_view data) { return PlayStory(story::StoryInfo::LoadStory(data)); }

size_t ReadFormerStory(std::string_view text) {
  const OrError<story::StoryInfo> story = story::ReadFormerScript(text, {.is_mission = true});
  return story ? PlayStory(*story) : 0;
}

size_t ReadTrainingSave(std::string_view data) {
  try {
    auto record = Ikusei::IkuseiSaveData::GetRootAsIkuseiSaveData(data);
    return Ikusei::IkuseiUtil::CountValue(record).size() + record.Write().size();
  } catch (const Ikusei::BadSave&) {
    return 0;
  }
}

struct Target {
  std::string_view name;
  size_t (*read)(std::string_view);
};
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
    {"dungeon-save", ReadDungeonSave},
    {"former-stream", [](std::string_view data) { return ReadFormerStream(data).value_or("").size(); }}};

const Target& Chosen() {
  Log::SetOn(false);
  const char* name = std::getenv("READER");
  for (const Target& target : targets)
    if (name && target.name == name) return target;
  std::puts("READER is one of:");
  for (const Target& target : targets) std::puts(std::string(target.name).c_str());
  std::exit(2);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size) {
  static const Target& target = Chosen();
  return target.read({bytes, size}) == SIZE_MAX ? -1 : 0;  // using the result keeps the reading in the program
}
