#pragma once

// A home reply replaces the player's cards. This copies the locks and favourites that haven't been sent yet to the new
// cards, and leaves them pending.
template <class Owned>
void KeepChanges(Owned& renewed, const Owned& former) {
  for (const int rowId : former.changed_card_rowids) {
    const auto card = former.GetCardInfo(rowId);
    renewed.UpdateFavoriteLock(rowId, card->favorite, card->lock_);
  }
}
