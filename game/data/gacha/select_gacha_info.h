// SelectGachaInfo: a draw of which the player keeps the one card that they choose.
#pragma once

#include "util/ids.h"

class Json;

namespace GachaData {

struct SelectGachaInfo {
  enum class Scene : int32_t { none, Title, Gacha };  // where the cards to choose from came from: the log-in, or a draw

  SelectGachaInfo() = default;
  SelectGachaInfo(const Json& reply, Scene scene) { SetList(reply, scene); }

  void SetList(const Json& reply, Scene scene);
  void DataReset() { *this = {}; }

  std::vector<Manager::CardId> cardIdList;
  Manager::CardId selectCardId{};
  Manager::GachaId selectGachaId{};
  bool isSelectGacha = false;  // whether there are cards to choose from
  bool isSelect = false;       // whether the player has chosen
  Scene scene{};
};

}  // namespace GachaData
