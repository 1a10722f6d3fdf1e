// The sample content, for runs without a scene.
#pragma once

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/random.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/master/catalogue.h"
#include "data/training/resin_tables.h"
#include "tests/server/prepared_home.h"
#include "tests/training/run_simulator.h"
#include "training/rules/run_setup.h"

namespace Ikusei {

// Unpacks the master data and fills the store's tables from it. A sheet that the file lacks is
// passed over, and its table is left as it was.
inline void LoadSampleTables(Manager::DataManager& store) {
  const Bytes file = Files::Read(SampleContent() / "Tables/Z8MasterData").value();
  const auto data = Z8MasterData::GetRootAsMasterData(Deflate::Unpack(file).value()).value();
  for (const Manager::SheetBinding& binding : Manager::SheetCatalogue())
    if (const auto cells = data.Master(size_t(binding.index)))
      Manager::Load(binding, Sheet(*cells, binding.index, binding.table), store);
}

// Each name is read once, and a failure is remembered too, as null. The map is static and its
// nodes do not move, so the pointers stay valid as more scripts are added.
inline const story::StoryInfo* SampleScript(const std::string& fileName) {
  static std::map<std::string, std::optional<story::StoryInfo>> scripts;
  const auto [script, isNew] = scripts.try_emplace(fileName);
  if (isNew)
    script->second = story::StoryInfo::LoadStory(Files::Read(SampleContent() / "Scripts" / fileName).value_or(""));
  return script->second ? &*script->second : nullptr;
}

// Any spot, any trained card, up to five partners of any level, and up to three items.
inline RunSetup SampleSetup(int seed) {
  constexpr int trainableCards = 68, firstItem = 101, itemKinds = 11;
  const Manager::DataManager& store = *Manager::DataManager::Instance();
  // One generator serves all draws, so their order is part of the result: a draw added in the
  // middle changes every later one for the same seed.
  Random chance(seed);
  const auto card = [&] {
    RunSetup::Card drawn{CardId(chance.Int(1, trainableCards + 1)), chance.Int(1, 61), std::vector<int>(5)};
    // The upper bound is exclusive: level 1 gives 0, and level 60 gives 0 to 30.
    for (int& rate : drawn.commu_bonus_rates) rate = chance.Int(0, 1 + drawn.level / 2);
    return drawn;
  };
  const auto& spots = store.resin_table->GetAllResinData();
  RunSetup setup{.resin_id = std::next(spots.begin(), chance.Int(0, int(spots.size())))->first,
                 .scenario_card = card()};
  // The spot's first part, such as 2301 for spot 23.
  setup.part_id = {IkuPartId(100 * int(setup.resin_id) + 1)};
  for (int i = 0; i < 5; ++i) {
    setup.scenario_card_params.push_back(chance.Int(20, 80));
    setup.commu_level.push_back(chance.Int(1, 3));
    // Nine times in ten a partner joins; an item slot below is filled half the time.
    if (chance.Int(0, 10) > 0) setup.partners.push_back(card());
    if (i < 3)
      setup.use_items.push_back(chance.Int(0, 2) ? ItemID(firstItem + chance.Int(0, itemKinds)) : ItemID::none);
  }
  return setup;
}

}  // namespace Ikusei
