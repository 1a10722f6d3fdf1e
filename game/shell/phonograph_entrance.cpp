/*
 * Leads to the magical house's map in a fixed order: the two requests about the house run one
 * after the other, then the store is told which tab Home shows later, and last the scene is
 * loaded.
 */
#include "shell/phonograph_entrance.h"

#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/voices/phonograph.h"
#include "net/api_manager.h"
#include "net/magical_house_api.h"
#include "resources/scene_manager.h"

using namespace Manager;

void Phonograph::GoThere(Return back) {
  // `back` is captured by value, because GoThere has returned by the time the answers arrive.
  const Callback<> arrive = Unowned{[back] { LoadScene(back); }};
  ApiManager::Instance()->Post(MahoShaInfoAPI(0),
                               Unowned{[arrive] { ApiManager::Instance()->Post(WizardRoomInfoAPI(), arrive); }});
}

void Phonograph::LoadScene(Return back) {
  DataManager& store = Store();
  if (back == Return::ToHouse) {
    store.homeScreenDisplayInfo->SetMagicalHouseScreen();
  } else {
    store.phonographData->SetIsResize(false);
    store.homeScreenDisplayInfo->ResetScreenName();
  }
  store.homeScreenDisplayInfo->SetMagicalHouseStatus(HomeScreenDisplayInfo::MagicalHouseScreenStatus::MagicalHouseTop);
  SceneManager::Instance()->LoadScene("WizardRoomMap");
}
