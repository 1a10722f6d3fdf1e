// GachaListWindowController: lists all draws in the lobby, so that the player can go directly to one.
#pragma once

#include "engine/callback.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/passing_window.h"
#include "gacha/gacha_widgets.h"

// Declares the window that lists draws, its looping list and the rows. The window gives the ids
// and the selected draw to the list, which passes both to a row whenever it fills one.
class Z8Button;

class GachaListContent : public LoopContentBase<Manager::GachaId> {
 public:
  void Init(const FuncList& funcList) override;
  void SetContentInfo(Manager::GachaId gachaId, Manager::GachaId selectGachaId);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button;
  Ref<GachaBannerPicture> banner;
  Ref<Object> selectObj;
};

class GachaListWindowContentLoop : public ContentLoopVertical<Manager::GachaId, GachaListContent> {
 public:
  void ContentSetInfo(GachaListContent& row, const Manager::GachaId& id) override {
    row.SetContentInfo(id, selectGachaId);
  }
  // Kept here because ContentSetInfo receives only the row's own id. Rows compare the two to show
  // selectObj.
  Manager::GachaId selectGachaId{};
};

class GachaListWindowController : public PassingWindow {
 public:
  void Init(std::vector<Manager::GachaId> idList, Callback<Manager::GachaId> callBack, Manager::GachaId selectGachaId);
  static void Describe(Description& d);

 private:
  Ref<GachaListWindowContentLoop> contentLoop;
};
