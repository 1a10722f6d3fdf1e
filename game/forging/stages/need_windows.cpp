/*
 * Fills a window with one entry per required form and opens it. The window creates each entry
 * under contentParent, and the entry looks up its form in the stored character table to show icon,
 * name and rarity.
 */
#include "forging/stages/need_windows.h"

#include "cards/awakened/characters.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "resources/show_sprite.h"

namespace Forging {

static const KnownComponent<NeedMiniCharaContent> knownNeedMiniCharaContent;

void NeedMiniCharaContent::Init(int charaId) {
  const auto& form = Manager::Store().mission_character_table->GetInfo(Manager::MissionCharaId(charaId));
  ShowSprite(*miniCharaImage, Awakened::IconNameOf(form.id));
  charaNameText->SetText(form.name);
  // A rarity of 0 still asks for one child.
  ShowFirst(rarity->Children(), std::max(1, int(form.rarity)));
}

void NeedMiniCharaContent::Describe(Description& d) {
  using T = NeedMiniCharaContent;
  d.Members<&T::miniCharaImage, &T::charaNameText, &T::rarity>();
}

void NeedMiniCharaWindow::Init(const std::vector<int>& miniCharaIdList) {
  // Adds entries without removing earlier ones, so call Init once per window. A repeated id gives
  // a repeated entry.
  for (const int id : miniCharaIdList) Instantiate<NeedMiniCharaContent>(contentParent.Get()).Init(id);
  window->Open();
}

void NeedMiniCharaWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&NeedMiniCharaWindow::contentParent>();
}

}  // namespace Forging
