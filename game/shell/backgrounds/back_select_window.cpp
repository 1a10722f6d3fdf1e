/*
 * Offers the player's backgrounds as tiles and shows the chosen one large before anything is
 * saved. The Opener reads and writes the id in use, so one window serves both the phonograph and
 * the menu; isForPhonograph decides the extra tile and the form of the request.
 * selected_background_id holds the choice until OK. Both OK and going back end in Close, which
 * unloads a picture that wasn't taken and reports the one in use.
 */
#include "shell/backgrounds/back_select_window.h"

#include "data/data_manager.h"
#include "data/items/background_table.h"
#include "data/items/owned_ids.h"
#include "data/player/player_main_info.h"
#include "data/player/story_texts.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/profile_api.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "shell/backgrounds/preview_mode.h"
#include "util/names.h"

using namespace Manager;

static const KnownComponent<BackSelectWindow> knownBackSelectWindow;

constexpr std::string_view phonographPicture = "phonograph_bg_1";

static const BackgroundTable::Info& RowOf(BackgroundId id) { return Store().background_table->GetInfo(id); }

// Meant for one call per tile, since a second would add a second tap action. The icon keeps
// marking the background in use at opening, while the frame follows the choice.
void BackGroundPrefab::SetWindow(BackgroundId id, const std::string& icon, bool isInUse, Callback<> onTap) {
  SelfBackgroundId = id;
  ShowSprite(*back_img, icon);
  setting_icon->SetActive(isInUse);
  button->OnClick.Add(std::move(onTap));
}

void BackGroundPrefab::SetFrame(bool isOn) { frame->SetActive(isOn); }

void BackGroundPrefab::Describe(Description& d) {
  using T = BackGroundPrefab;
  d.Members<&T::button, &T::back_img, &T::frame, &T::setting_icon>();
}

void BackSelectWindow::PhonographInit(Opener by) {
  // Set before Open, because InsPrefabs and PictureOf read it there.
  isForPhonograph = true;
  Open(std::move(by));
}

void BackSelectWindow::MenuInit(Opener by) { Open(std::move(by)); }

void BackSelectWindow::Open(Opener by) {
  opener = std::move(by);
  preview->panel = panel;
  // A negative id counts as 0. This must precede InsPrefabs, which compares each tile with it, and
  // the tiles must exist before Choose can frame one.
  selected_background_id = std::max(opener.getBgId(), BackgroundId{});
  InsPrefabs();
  Choose(selected_background_id);
  window->Open();
}

void BackSelectWindow::InsPrefabs() {
  constexpr int tilesInRow = 3;
  constexpr float rowHeight = 187.2f;
  std::vector<BackgroundId> ids = Store().background_info->GetList();
  // Backgrounds with equal sort_no keep their order from GetList.
  std::ranges::stable_sort(ids, {}, [](BackgroundId id) { return RowOf(id).sort_no; });
  // Inserted after sorting, so that 0 comes first and is never looked up in the table.
  if (isForPhonograph) ids.insert(ids.begin(), BackgroundId{});
  for (const BackgroundId id : ids) {
    // Scrolls to the row of the selected tile. tiles.size() is the number of tiles before it: for
    // the eighth, 7 / 3 gives row 2 in whole numbers, and so an offset of 374.4.
    if (id == selected_background_id)
      tileParent->SetAnchoredPosition({0, float(tiles.size() / tilesInRow) * rowHeight});
    tiles.emplace_back(Instantiate<BackGroundPrefab>(tileParent.Get()));
    tiles.back()->SetWindow(id, fmt::format("{}{}", Util::bg_icon, int(id)), id == selected_background_id,
                            {*this, [this, id] { Choose(id); }});
  }
}

// Id 0 has no row in the table: it stands for the phonograph's own picture, or in the menu for an
// empty name.
std::string BackSelectWindow::PictureOf(BackgroundId id) const {
  if (int(id) > 0) return RowOf(id).image_name + std::string(Util::GetBGTimeString());
  return std::string(isForPhonograph ? phonographPicture : "");
}

void BackSelectWindow::Choose(BackgroundId id) {
  const BackgroundId former = std::exchange(selected_background_id, id);
  // On opening, and when the chosen tile is tapped again, both ids are equal and the picture stays
  // loaded.
  if (former != id) ResourceManager::Instance()->UnloadResource(PictureOf(former));
  for (const Ref<BackGroundPrefab>& tile : tiles) tile->SetFrame(tile->SelfBackgroundId == id);
  bg_name_text->SetText(id == BackgroundId{} ? "不思議な物置部屋" : RowOf(id).background_name);
  StartTask(ShowPicture());
}

Task<> BackSelectWindow::ShowPicture() {
  co_await ShowAwaitedSprite(bg_img, PictureOf(selected_background_id));
  // The native size comes from the sprite, so this has to wait for it.
  bg_img->SetNativeSize();
}

void BackSelectWindow::OnOKButton() {
  if (opener.getBgId() == selected_background_id) return Close();
  // Must precede the request: the menu's one is built from main_info alone, so the new id is in it
  // only if setBgId has put it there.
  opener.setBgId(selected_background_id);
  const PlayerMainInfo& player = *Store().main_info;
  ApiManager::Instance()->Post(isForPhonograph ? ProfileUpdateApi(selected_background_id, player.phonograph_card_row_id,
                                                                  player.phonograph_voice_id)
                                               : ProfileUpdateApi(player),
                               {*this, [this] { Close(); }});
}

void BackSelectWindow::OnPreviewButton() { preview->Toggle(); }

void BackSelectWindow::Close() {
  // Read again because OK may have changed it. If 5 was in use and 8 is chosen, going back unloads
  // the picture of 8 and reports that of 5; after OK, 8 is in use and stays loaded.
  const BackgroundId inUse = opener.getBgId();
  if (selected_background_id != inUse) ResourceManager::Instance()->UnloadResource(PictureOf(selected_background_id));
  opener.closeCallback(PictureOf(inUse));
  CloseAndDestroy(*window, object);
}

void BackSelectWindow::Describe(Description& d) {
  using T = BackSelectWindow;
  d.Members<&T::window, &T::bg_img, &T::bg_name_text, &T::tileParent, &T::panel, &T::preview, &T::OnOKButton,
            &T::OnPreviewButton, &T::Close>();
}
