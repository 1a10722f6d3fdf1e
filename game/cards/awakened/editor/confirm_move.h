// Asks whether a character may leave its place at another position of the party, and runs `move` if the player agrees.
// from, to: the positions' names, as the player reads them.
#pragma once

#include "cards/awakened/characters.h"
#include "framework/windows/dialog.h"

namespace Awakened {

inline void ConfirmMove(int rowId, std::string_view from, std::string_view to, Callback<> move) {
  Dialog::Confirm("確認",
                  fmt::format("「{}」は\n既に他ポジションにセットされています\n選択した覚醒キャラを編成しますか？\n\n"
                              "変更前：[{}]\n↓\n変更後：[{}]\n\n"
                              "<color=#ff1568>※覚醒キャラを編成すると、\n自動的に他ポジションから外されます</color>",
                              FormOf(*Owned(rowId)).name, from, to),
                  std::move(move))
      .Show();
}

}  // namespace Awakened
