#include "server/mission/stage.h"

#include "data/mission/characteristic_table.h"

namespace Server {

// The weathers that the sample has a picture of, for the places 1 to 8.
static constexpr std::array weathers{1, 3, 8, 4, 2, 5, 7, 9};

MissionStage DrawMissionStage(const Call& call) {
  MissionStage stage{.place = call.chance.Int(1, int(weathers.size()) + 1), .magnification = std::vector(5, 0)};
  stage.weather = weathers[size_t(stage.place) - 1];
  const int best = call.chance.Int(0, 5);
  stage.magnification[size_t(best)] = 30;
  stage.magnification[size_t(best + call.chance.Int(1, 5)) % 5] = 10;
  std::vector<CharacteristicId> known;
  for (const auto& [id, info] : call.Master<CharacteristicTable>().AllRows())
    if (info.type != CharacteristicType::Event && info.start_time <= call.now) known.push_back(id);
  for (int i = 0; i < 3; ++i) stage.favoured[known.at(size_t(call.chance.Int(0, int(known.size()))))] = best + 1;
  return stage;
}

static constexpr int pointsOfOne = 60;  // of a favoured characteristic

Awakened::StageFavours MissionStage::Favours() const {
  Awakened::StageFavours favours{.magnification = magnification};
  for (const auto& [id, parameter] : favoured)
    favours.evaluationCharacteristics.push_back({id, parameter, pointsOfOne});
  return favours;
}

Json MissionStage::Write() const {
  Json::ItemList characteristics;
  for (const auto& [id, parameter] : favoured)
    characteristics.push_back(Json::Object({{"characteristic_id", id}, {"param", parameter}, {"score", pointsOfOne}}));
  return Json::Object({{"weather", weather},
                       {"place", place},
                       {"hint_id", 0},
                       {"magnification", magnification},
                       {"characteristic", characteristics}});
}

}  // namespace Server
