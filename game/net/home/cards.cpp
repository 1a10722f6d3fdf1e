/*
 * Renews the player's cards, card parties, album and removed cards from a home reply. Each is
 * built anew from home.user, but the cards first go through KeepChanges with the old ones.
 */
#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "data/cards/removed_card_info.h"
#include "data/cards/user_character_card_album.h"
#include "net/home/keep_changes.h"
#include "net/home/steps.h"

namespace Manager {

static void RenewCards(const HomeReply& home) {
  MyCard cards(home.user["character_cards"]);
  // Needs the old cards, so it must run before the assignment below replaces them.
  KeepChanges(cards, *home.store.my_card);
  home.store.my_card = std::move(cards);
}

static const HomeSteps cardsSteps{
    {HomeStep::Cards, RenewCards},
    {HomeStep::CardParties, [](const HomeReply& home) { home.store.my_card_parties = MyCardParties(home.user); }},
    {HomeStep::CardAlbum,
     [](const HomeReply& home) { home.store.user_card_album = UserCharacterCardAlbum(home.user); }},
    {HomeStep::RemovedCards, [](const HomeReply& home) { home.store.removeCardInfo = RemovedCardInfo(home.user); }},
};

}  // namespace Manager
