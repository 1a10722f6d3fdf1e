#pragma once

// A home reply brings the player's cards anew. Locks and favourites that have yet to be sent stay as the player has set
// them, and are still to be sent.
template <class Owned>
void KeepChanges(Owned& renewed, const Owned& former) {
  for (const int rowId : former.changed_card_rowids) {
    const auto card = former.GetCardInfo(rowId);
    renewed.UpdateFavoriteLock(rowId, card->favorite, card->lock_);
  }
}
