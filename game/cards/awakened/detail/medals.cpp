/*
 * Shows the medal that a character wears and lets the player change it. The badge opens a window
 * with the acquired medals, and the answer comes back through a callback to Wear, which asks the
 * server before it changes the character's record. Another window explains a single medal and can
 * be opened from the badge or from the selection. Both windows are created when needed and destroy
 * themselves when they close.
 */
#include "cards/awakened/detail/medals.h"

#include "data/data_manager.h"
#include "data/mission/mini_open_medal_info.h"
#include "data/mission/mission_skill_tables.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/mission_api.h"
#include "resources/show_sprite.h"

namespace party {

using namespace Awakened;
using namespace Manager;

class MedalDetailWindow : public Component {
 public:
  // Creates and fills the window in one call. Nobody has to keep it, as it lives until its own
  // Close.
  static void Open(MedalId id, Object& parent, Callback<> closeCallback = {}) {
    const MedalTable::Info& medal = Store().medal_table->GetInfo(id);
    auto& self = Instantiate<MedalDetailWindow>(&parent);
    self.closeCallback = std::move(closeCallback);
    ShowSprite(*self.medalIcon, IconNameOf(id));
    self.medalNameText->SetText(medal.name);
    self.medalDetailText->SetText(medal.description);
    self.window->Open();
  }

  void Close() {
    // Runs before the window goes, since the callback is a member of this object. The selection
    // uses it to come back.
    closeCallback();
    CloseAndDestroy(*window, object);
  }

  static void Describe(Description& d) {
    using T = MedalDetailWindow;
    d.Members<&T::window, &T::medalIcon, &T::medalNameText, &T::medalDetailText, &T::Close>();
  }

 private:
  Ref<Z8Window> window;
  Ref<Image> medalIcon;
  Ref<Text> medalNameText, medalDetailText;
  Callback<> closeCallback;
};

// Holds the player's choice until Confirm or Cancel. Taps merely move the mark; the caller hears
// of one answer at the end.
class MedalSelectWindow : public Component {
 public:
  // closeCallback gets `none` if the player cancels.
  void Open(const std::vector<MedalId>& idList, MedalId currentMedalId, Callback<MedalId> onClose) {
    closeCallback = std::move(onClose);
    for (const MedalId id : idList) {
      Z8Button& button = Instantiate(*medalButtonPrefab, medalParent.Get());
      button.object.SetName(fmt::format("Medal{}", int(id)));
      button.object.SetActive(true);
      ShowSprite(*button.object.Get<Image>(), IconNameOf(id));
      button.OnClick.Add(*this, [this, id, &button] { Select(id, button.object); });
      button.OnLongClick.Add(*this, [this, id] { Explain(id); });
      // Starts with the worn medal selected. Confirm without a tap then returns that medal, which
      // Wear takes as no change.
      if (id == currentMedalId) Select(id, button.object);
    }
    mainWindow->Open();
  }

  void Confirm() { Finish(selectMedalId); }
  void Cancel() { Finish(MedalId{}); }

  static void Describe(Description& d) {
    using T = MedalSelectWindow;
    d.Members<&T::mainWindow, &T::medalParent, &T::selectIcon, &T::medalButtonPrefab, &T::Confirm, &T::Cancel>();
  }

 private:
  void Select(MedalId id, Object& button) {
    selectMedalId = id;
    // One icon serves all buttons and moves to the chosen one, so two medals can't be marked at
    // once.
    selectIcon->SetParent(button);
    selectIcon->SetActive(true);
  }

  void Explain(MedalId id) {
    // The selection is closed but not destroyed, so its buttons and the current choice are still
    // there when the explanation's callback opens it again.
    MedalDetailWindow::Open(id, *object.Parent(), {*this, [this] { mainWindow->Open(); }});
    mainWindow->Close();
  }

  void Finish(MedalId answer) {
    closeCallback(answer);
    CloseAndDestroy(*mainWindow, object);
  }

  Ref<Z8Window> mainWindow;
  Ref<Object> medalParent, selectIcon;
  Ref<Z8Button> medalButtonPrefab;
  MedalId selectMedalId{};
  Callback<MedalId> closeCallback;
};

// ---- MedalBadge

static const KnownComponent<MedalBadge> knownMedalBadge;

static MiniOpenMedalInfo& UnseenMedals() { return *Store().miniOpenMedalInfo; }

void MedalBadge::Init(MyMini::Card character, Object& parent, Callback<> changed) {
  card_info = std::move(character);
  windowParent = parent;
  onChanged = std::move(changed);
  // A character without a medal hides the badge, and SetMedal is skipped because there is no
  // picture to show.
  object.SetActive(card_info->set_medal_id != MedalId{});
  if (object.IsActiveSelf()) SetMedal();
}

void MedalBadge::SetMedal() {
  ShowSprite(*medalButton, IconNameOf(card_info->set_medal_id));
  exclamationIcon->SetActive(UnseenMedals().ContainOpenMedal(card_info->row_id));
}

void MedalBadge::ShowMedalSelectWindow() {
  // A copy, so that sorting doesn't change the order in the character's record.
  std::vector<MedalId> medals = card_info->acquired_medal_ids;
  std::ranges::sort(medals);
  Instantiate<MedalSelectWindow>(windowParent.Get())
      .Open(medals, card_info->set_medal_id, {*this, [this](MedalId chosen) { Wear(chosen); }});
  UnseenMedals().CheckMedalWindow(card_info->row_id);
  UnseenMedals().SaveData();
}

void MedalBadge::ShowMedalDetailWindow() { MedalDetailWindow::Open(card_info->set_medal_id, *windowParent); }

void MedalBadge::Wear(MedalId medal) {
  // Redraws even after a cancel: opening the selection has updated the unseen medals, and the
  // exclamation mark has to follow.
  SetMedal();
  if (medal == MedalId{} || medal == card_info->set_medal_id) return;
  // The request may outlive the badge, so this keeps the record itself and a reference that can be
  // tested. If the badge is gone when the answer comes, the record still gets the medal, and only
  // redrawing and onChanged are skipped.
  const auto wear = [medal, character = card_info, badge = Ref(*this)] {
    character->set_medal_id = medal;
    if (!badge) return;
    badge->SetMedal();
    badge->onChanged();
  };
  // Unowned, so the answer isn't tied to this badge's life; the record would otherwise miss the
  // change if the player closed the details early.
  ApiManager::Instance()->Post(MissionCharacterSetMedal(card_info->row_id, medal), Unowned{wear});
}

void MedalBadge::Describe(Description& d) {
  using T = MedalBadge;
  d.Members<&T::medalButton, &T::exclamationIcon, &T::ShowMedalSelectWindow, &T::ShowMedalDetailWindow>();
}

}  // namespace party
