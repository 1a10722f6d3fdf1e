// PartyNouryokuCheckWin: the characteristics, bonuses and skills of a run's partners, on three pages.
#pragma once

#include "data/cards/my_card.h"
#include "data/training/commu_tables.h"
#include "framework/windows/home_game_window.h"

class ScrollView;
class Z8TabButton;

namespace party {

class PartyNouryokuCheckWin : public HomeGameWindow {
 public:
  using Characteristics = std::vector<Manager::IkuseiData::CardGiveCharacteristicTable::Info>;

  // Fills the window and opens it. characteristicInfo has one element for each card.
  void InitIkusei(const Manager::MyCard::Cards& cards, const std::vector<Characteristics>& characteristicInfo);
  void OpenPage(int page);  // 0: characteristics, 1: bonuses, 2: skills
  static void Describe(Description& d);

 private:
  enum Page { characteristic, bonus, skill };

  std::vector<Ref<Z8TabButton>> tabs;  // both lists are indexed by Page
  std::vector<Ref<ScrollView>> pages;
  Ref<Object> no_kyara_text;
};

}  // namespace party
