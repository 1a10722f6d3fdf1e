#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "data/cards/removed_card_info.h"
#include "data/cards/user_character_card_album.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps steps{
    {HomeStep::Cards, [](const HomeReply& home) { home.store.my_card = MyCard(home.user["character_cards"]); }},
    {HomeStep::CardParties, [](const HomeReply& home) { home.store.my_card_parties = MyCardParties(home.user); }},
    {HomeStep::CardAlbum,
     [](const HomeReply& home) { home.store.user_card_album = UserCharacterCardAlbum(home.user); }},
    {HomeStep::RemovedCards, [](const HomeReply& home) { home.store.removeCardInfo = RemovedCardInfo(home.user); }},
};

}  // namespace Manager
