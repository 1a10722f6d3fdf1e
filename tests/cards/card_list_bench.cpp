/*
 * Measures how long the lists of cards and characters take to open with 20 and with 2000 entries,
 * and what a list of 2000 cards costs while it scrolls. The lists read the shared data store, so
 * Collect or CollectCharacters fills that before a list is created. InHome keeps a Home running
 * for the length of one bench, and the lists open inside its screen rectangle.
 */
#include "cards/awakened/list/mini_chara_list_view.h"
#include "cards/training/list/card_browser.h"
#include "cards/training/list/ikusei_card_content.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/model/party_screen_manager.h"
#include "data/data_manager.h"
#include "data/mission/my_mini.h"
#include "server/awakened/characters.h"
#include "shell/home_game_screen.h"
#include "tests/bench/bench.h"
#include "tests/bench/screen.h"
#include "tests/home/running_home.h"

namespace {

using namespace Manager;

// Copies of all cards at several levels, filtered by country and sorted by level.
void Collect(int count) {
  DataManager& store = Store();
  const std::vector<CardId> kinds = store.character_card_table->GetInfoList();
  Json cards = Json::ItemList();
  // Three rows in 13 get a raised level and the others stay at 1: row 12 gives 12 / 10 * 12 and so
  // level 13, row 20 gives 7 / 10 * 0 and so level 1.
  for (int row = 1; row <= count; ++row)
    cards.Add(Json::Object({{"row_id", row},
                            {"card_id", kinds[size_t(row * 7) % kinds.size()]},
                            {"exp", 0},
                            {"level", 1 + row % 13 / 10 * (row % 20)},
                            {"max_level", 30},
                            {"limit_break_count", 0},
                            {"commu_bonus_rates", std::vector{5, 0, 10, 0, 0}},
                            {"lock", row % 9 == 0},
                            {"favorite", row % 11 == 0},
                            {"get_time", "2027-01-01 12:00:00"}}));
  store.my_card = MyCard(Json::Object({{"cards", cards}}));
  party::IkuData().InitPartyIchiran();
  store.shibori_info->type_sort = SortType::level;
  store.shibori_info->kuni_subete = false;
  store.shibori_info->kuni_shibori = {true, true, true, true, false, false};
}

party::PartnerIchiranWindow& OpenList() {
  auto& list = Instantiate<party::PartnerIchiranWindow>(HomeSceneController::Instance()->ScreenRect.Get());
  list.Init({});
  list.Open();
  return list;
}

// Locals die in reverse order, so the Home goes before the screen whose world it runs in.
void InHome(const std::function<void(BenchScreen&)>& measure) {
  BenchScreen screen;
  RunningHome home;
  home.Open();
  measure(screen);
}

// Up to the list's first frame, without drawing it.
const Bench opening("cards", [] {
  InHome([](BenchScreen& screen) {
    for (const int count : {20, 2000}) {
      Collect(count);
      const auto open = [&] {
        Object& list = OpenList().object;
        screen.world.Step(1.0 / 60);
        Destroy(list);
      };
      // One unmeasured opening asks for the icons, so that loading them doesn't count in the
      // result.
      open();
      RunningHome::Pass(1);  // the icons arrive
      Measure("card-list", count, open);
    }
  });
});

void CollectCharacters(int count) {
  // The reference is to the store's own object, emptied here, so the second round doesn't add to
  // the first.
  MyMini& owned = *Store().my_mini = MyMini();
  // Just 30 different ids occur, 1, 8, 15 up to 204, because row 30 gives 210 % 210 and starts
  // over.
  for (int row = 1; row <= count; ++row)
    owned.AddMiniSingle(Server::ToJson(Server::Character{.row_id = row,
                                                         .mission_char_id = MissionCharaId(1 + row * 7 % 210),
                                                         .lock = row % 9 == 0,
                                                         .get_time = DateTime(2027, 1, 1, row % 24)}));
}

const Bench openingCharacters("cards", [] {
  InHome([](BenchScreen& screen) {
    for (const int count : {20, 2000}) {
      CollectCharacters(count);
      // The list data is rebuilt in each opening and so is part of the time, whereas Collect
      // prepares that of the cards beforehand.
      const auto open = [&] {
        party::PartyScreenManager::InitPartyKakuseiScreenData().InitMiniCharaList();
        auto& list = Instantiate<party::MiniCharaListView>(HomeSceneController::Instance()->ScreenRect.Get());
        list.Init({});
        list.Open();
        screen.world.Step(1.0 / 60);
        Destroy(list.object);
      };
      open();
      RunningHome::Pass(1);  // the icons arrive
      Measure("character-list", count, open);
    }
  });
});

const Bench screens("screens", [] {
  InHome([](BenchScreen& screen) {
    RunningHome::Change("Party");
    Collect(2000);
    HomeSceneController::Instance()->actualScreen->object.SetActive(false);
    ScrollView& scroll = *OpenList().object.GetInChildren<ScrollView>();
    RunningHome::Pass(1);
    // The velocity is set anew on each call, so that friction can't bring the list to rest.
    screen.Measure("screen-cards", 60, [&] { scroll.velocity = {0, 3000}; });
  });
});

}  // namespace
