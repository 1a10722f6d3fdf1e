// LeagueRankView: the player's rank in a league, and how far the next one is.
#pragma once

#include "engine/component.h"

class Image;
class Text;

namespace Manager {
struct LeagueStanding;
}

class LeagueRankView : public Component {
 public:
  void Show(const Manager::LeagueStanding& standing);
  static void Describe(Description& d);

 private:
  Ref<Text> rank, points, endTime;
};
