/*
 * Feeds damaged saves to the training modes. The first call with data prepares a device, loads the
 * sample tables and plays every mode in the table once to get a valid save; later calls reuse
 * these saves. Each call then copies one of them, overwrites the bytes that its input names,
 * resumes the run from the copy and encodes it again. A mode's index in the table is also the key
 * of its save.
 */
#include "tests/fuzz/run_saves.h"

#include "data/data_manager.h"
#include "tests/training/sample_runs.h"
#include "training/modes/adventure/adventure_data_manager.h"
#include "training/modes/assembly/assembly_data_manager.h"
#include "training/modes/dance/dance_data_manager.h"
#include "training/modes/dreaming/dreaming_data_manager.h"
#include "training/modes/fishing/fishing_data_manager.h"
#include "training/modes/garden/garden_data_manager.h"
#include "training/modes/grazing/houboku_data_manager.h"
#include "training/modes/hospitality/omotenashi_data_manager.h"
#include "training/modes/hunt/hunt_data_manager.h"
#include "training/modes/inspiration/hirameki_data_manager.h"
#include "training/modes/instruct/instruct_data_manager.h"
#include "training/modes/investigation/chousa_data_manager.h"
#include "training/modes/invitation/osasoi_data_manager.h"
#include "training/modes/limitedspot/limited_spot_data_manager.h"
#include "training/modes/memories/memories_data_manager.h"
#include "training/modes/new_prophecy/new_prophecy_data_manager.h"
#include "training/modes/potion/potion_data_manager.h"
#include "training/modes/prophecy/prophecy_data_manager.h"
#include "training/modes/report/report_data_manager.h"
#include "training/modes/search/sagasu_data_manager.h"
#include "training/modes/ship/ship_data_manager.h"
#include "training/modes/talk/talk_data_manager.h"
#include "training/modes/teaparty/teaparty_data_manager.h"
#include "training/saves/ikusei_save_data.h"
#include "util/storage/files.h"

// Only the first call builds the device, while the path is set by each. The process id is part of
// it, so fuzzers that run side by side don't share a folder.
void PrepareDevice() {
  struct Device {
    World world;
    Manager::DataManager& store = Object::Create("Managers").Add<Manager::DataManager>();
  };
  static const Device* const device = new Device;  // stays, as the fuzzer ends without warning
  std::ignore = device;
  Util::SetDataPath(fmt::format("build/fuzz-devices/{}", getpid()));
}

using namespace Ikusei;

namespace {

// Ends a run from within its callbacks. It isn't a std::exception, so handlers for those let it
// through.
struct Stopped {};

// Plays a part, and returns its last save.
template <class Mode>
Bytes Begin(const RunSetup& setup) {
  constexpr int mostSaves = 30;
  Bytes save;
  Mode run;
  run.StartRun(setup);
  // The save is kept before the count is checked, so the thirtieth is still returned. The callback
  // is set after StartRun, so only saves of the play that follows are counted.
  run.onSave = [&, saves = 0](Bytes bytes) mutable {
    save = std::move(bytes);
    if (++saves == mostSaves) throw Stopped();
  };
  RunSimulator player(run, 1);
  player.findScript = [](const std::string&) { return nullptr; };
  player.modesAction = [] { return std::nullopt; };
  // A run that gets to its report before the thirtieth save ends here, and the latest save is
  // returned.
  player.report = [](bool) -> std::vector<IkuPartId> { throw Stopped(); };
  try {
    player.Play({});
  } catch (const Stopped&) {
  }
  return save;
}

template <class Mode>
size_t Resume(std::string_view save, const RunSetup& setup) {
  Mode run;
  run.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(save), setup);
  return run.Encode({}, true).size();
}

struct ModeOfRun {
  int spot;
  Bytes (*begin)(const RunSetup& setup);
  size_t (*resume)(std::string_view save, const RunSetup& setup);
};
// The input's first byte picks by position, so a new entry or another order gives stored inputs a
// different mode. With these 23, byte 25 picks index 2, the entry with spot 42.
constexpr ModeOfRun modes[] = {
    {52, &Begin<Adventure::AdventureDataManager>, &Resume<Adventure::AdventureDataManager>},
    {57, &Begin<Assembly::AssemblyDataManager>, &Resume<Assembly::AssemblyDataManager>},
    {42, &Begin<Dance::DanceDataManager>, &Resume<Dance::DanceDataManager>},
    {44, &Begin<Dreaming::DreamingDataManager>, &Resume<Dreaming::DreamingDataManager>},
    {60, &Begin<Fishing::FishingDataManager>, &Resume<Fishing::FishingDataManager>},
    {46, &Begin<Garden::GardenDataManager>, &Resume<Garden::GardenDataManager>},
    {61, &Begin<Grazing::HoubokuDataManager>, &Resume<Grazing::HoubokuDataManager>},
    {58, &Begin<Hospitality::OmotenashiDataManager>, &Resume<Hospitality::OmotenashiDataManager>},
    {48, &Begin<Hunt::HuntDataManager>, &Resume<Hunt::HuntDataManager>},
    {23, &Begin<HiramekiDataManager>, &Resume<HiramekiDataManager>},
    {53, &Begin<Instruct::InstructDataManager>, &Resume<Instruct::InstructDataManager>},
    {51, &Begin<Investigation::ChousaDataManager>, &Resume<Investigation::ChousaDataManager>},
    {56, &Begin<Invitation::OsasoiDataManager>, &Resume<Invitation::OsasoiDataManager>},
    {64, &Begin<LimitedSpot::LimitedSpotDataManager>, &Resume<LimitedSpot::LimitedSpotDataManager>},
    {55, &Begin<Memories::MemoriesDataManager>, &Resume<Memories::MemoriesDataManager>},
    {63, &Begin<NewProphecy::NewProphecyDataManager>, &Resume<NewProphecy::NewProphecyDataManager>},
    {50, &Begin<Potion::PotionDataManager>, &Resume<Potion::PotionDataManager>},
    {43, &Begin<Prophecy::ProphecyDataManager>, &Resume<Prophecy::ProphecyDataManager>},
    {49, &Begin<Report::ReportDataManager>, &Resume<Report::ReportDataManager>},
    {45, &Begin<Search::SagasuDataManager>, &Resume<Search::SagasuDataManager>},
    {54, &Begin<Ship::ShipDataManager>, &Resume<Ship::ShipDataManager>},
    {41, &Begin<Talk::TalkDataManager>, &Resume<Talk::TalkDataManager>},
    {59, &Begin<Teaparty::TeapartyDataManager>, &Resume<Teaparty::TeapartyDataManager>},
};

}  // namespace

size_t ReadRun(std::string_view data) {
  struct Sound {
    RunSetup setup;
    Bytes save;
  };
  static std::map<int, Sound> sound;
  if (data.empty()) return 0;
  if (sound.empty()) {
    PrepareDevice();
    LoadSampleTables(*Manager::DataManager::Instance());
    for (const ModeOfRun& mode : modes) {
      RunSetup setup = SampleSetup(1);
      setup.resin_id = ResinId(mode.spot);
      setup.part_id = {IkuPartId(100 * mode.spot + 1)};
      // The right side is evaluated first, so the size is still the number of modes done before:
      // the keys 0, 1, 2 and so on match the indexes in modes.
      sound[int(sound.size())] = {setup, mode.begin(setup)};
    }
  }
  const int mode = uint8_t(data[0]) % int(std::size(modes));
  // A copy, so that the damage of one call doesn't reach the next.
  Bytes save = sound.at(mode).save;
  // With the bytes 2, 1, 4, 9 the mode is 2 and the place 1 * 256 + 4 = 260; in a save of 200
  // bytes that wraps to 60, which becomes 9. One or two bytes left at the end change nothing. The
  // save mustn't be empty, as its size is the divisor.
  for (size_t i = 1; i + 2 < data.size(); i += 3)
    save[size_t(uint8_t(data[i]) * 256 + uint8_t(data[i + 1])) % save.size()] = data[i + 2];
  try {
    return modes[mode].resume(save, sound.at(mode).setup);
  } catch (const std::exception&) {  // then the game returns to the title
    return 0;
  }
}
