// Draws: each button gives the cards that it names, as rare as it says, for no more than its price.
#include "tools/rehearsal/draws.h"

#include "data/cards/character_card_table.h"
#include "data/master/global_info.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/gacha/offers.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Rehearsal {

// Plays every button of the draws that aren't over, tutorials aside, then opens the titles that
// each draw leads to. PlayButton admits the player, UseUp repeats UseOnce while an offer stands,
// and UseOnce chooses pick-ups, hands over the price, draws through Use and checks the number of
// cards, their rarity and the gifts. Admit has to run before an offer is looked up, as it gives
// the player what lets them in. Within a scene the draws add up, so a later use meets the state
// that earlier ones left.
void ChoosePickUps(Scene& scene, const GachaTable::Info& draw) {
  const auto& pool = scene.call.Master<GachaPools>(draw.id);
  // Calling this before every use is harmless: once pick-ups are stored for the draw, it returns
  // without another request.
  if (!draw.HasPickUpChoice() || scene.call.State<Draws>().pickUps.contains(draw.id)) return;
  // This also guards the range below: with 3 to choose and 2 selectable, begin() + 3 would point
  // past the end.
  Require(std::ssize(pool.selectable) >= pool.selectCount,
          fmt::format("players choose {} SSRs, and it has {}", pool.selectCount, pool.selectable.size()));
  // The step is taken from the draw's first button, whichever button is being played. Without an
  // offer there, step 0 is sent.
  const auto offer = OfferOf(scene.call, scene.call.Master<GachaButtonTable>().GetList(draw.id).front());
  const std::vector<CardId> chosen(pool.selectable.begin(), pool.selectable.begin() + pool.selectCount);
  scene.Ask(
      "game/gachaSelectPickUp",
      Json::Object({{"gacha_title_id", draw.id}, {"step", offer ? offer->step : 0}, {"select_card_ids", chosen}}));
}

// Sets the state directly instead of asking for it: room for the most cards, a first day of play
// and a birthday that both fall on the scene's date, and the title opened if another draw leads to
// it. Draws for new players or for birthdays can thus be played on their first day.
void Admit(Call& call, const GachaTable::Info& draw) {
  call.State<Params>().maxCards = call.Master<GlobalInfo>().MAX_HasCard;
  Profile& profile = call.State<Profile>();
  profile.play_start_day = call.now;
  profile.birth_month = call.now.Month(), profile.birth_day = call.now.Day();
  if (call.Master<GachaSelections>().IsTitle(draw.id)) call.State<Draws>().openedTitles.insert(draw.id);
}

namespace {

using Draw = GachaTable::Info;
using Button = GachaButtonTable::Info;

// ---- drawing

struct Drawn {
  Json reply;
  std::vector<CardId> cards;
};

// Hides the two ways of drawing from the callers. A select draw first shows its cards and then
// needs a second request to keep one, here the first. All the shown cards are returned, not just
// the kept one, because the count and the rarity are promised for the whole roll.
Drawn Use(Scene& scene, const Button& button) {
  const Json id = Json::Object({{"id", button.id}});
  if (button.IsSelectGacha()) {
    const Json reply = scene.Ask("game/selectGachaRoll", id);
    const auto cards = FromJson<std::vector<CardId>>(reply["card_ids"]);
    scene.Ask("game/selectGachaReflect", Json::Object({{"card_id", cards.front()}}));
    return {reply, cards};
  }
  Drawn drawn{scene.Ask("game/gachaRoll", id), {}};
  for (const Json& card : drawn.reply["result"]["cards"].Items())
    drawn.cards.push_back(FromJson<CardId>(card["card_id"]));
  return drawn;
}

// What a button's mark promises: cards of at least this rarity, either all of them or one.
struct Guarantee {
  GachaButtonTypeId mark;
  Rarity least;
  bool isForAll;
};
constexpr Guarantee guarantees[] = {
    {GachaButtonTypeId::r_all, Rarity::r, true},     {GachaButtonTypeId::r_one, Rarity::r, false},
    {GachaButtonTypeId::sr_all, Rarity::sr, true},   {GachaButtonTypeId::ten_gachsr_onea, Rarity::sr, false},
    {GachaButtonTypeId::ssr_all, Rarity::ssr, true}, {GachaButtonTypeId::ssr_one, Rarity::ssr, false}};

// Counts the cards that reach the promised rarity. For ten cards, sr_all needs ten of SR or
// better, while ten_gachsr_onea is content with one. An SSR counts for both, as rarities are
// compared by order. A mark that isn't in the table promises nothing and passes.
void RequireRarity(const Call& call, const std::vector<CardId>& cards, GachaButtonTypeId mark) {
  for (const auto& [guaranteed, least, isForAll] : guarantees) {
    if (mark != guaranteed) continue;
    const auto rare = std::ranges::count_if(
        cards, [&](CardId card) { return call.Master<CharacterCardTable>(card).rarity >= least; });
    Require(rare >= (isForAll ? std::ssize(cards) : 1),
            fmt::format("{} of them are {} or better, though {} are sure", rare, rarityNames[size_t(least)],
                        isForAll ? "all" : "one"));
  }
}

// Draws whose lobby leads to the shop for gifts bring one with each card, and a fortune with ten.
void RequireGifts(const Draw& draw, const Drawn& drawn) {
  if (draw.item_shop_banner == 0) return;
  const int cards = int(drawn.cards.size()), gifts = drawn.reply.Int("gacha_reward_count", 0);
  Require(gifts == cards, fmt::format("{} cards bring {} gifts", cards, gifts));
  // The fortune is asked for from ten cards on; a single draw passes without it.
  Require(cards < 10 || drawn.reply.Has("lottery_reward"), fmt::format("{} cards bring no fortune", cards));
}

// Empty both when the draw is closed to this player and when the button has nothing to offer, so
// callers need to test only one thing.
std::optional<Offer> OpenOffer(const Call& call, const Draw& draw, const Button& button) {
  return IsOpen(call, draw) ? OfferOf(call, button) : std::nullopt;
}

void UseOnce(Scene& scene, const Draw& draw, const Offer& offer) {
  Call& call = scene.call;
  const int count = offer.CardCount();
  ChoosePickUps(scene, draw);
  // Replaces everything the player held, so the draw has to manage with exactly the price that the
  // offer states. Since this happens for each use, what an earlier one left over can't help to
  // pay.
  call.State<Items>().counts = {{offer.terms.costItem, offer.terms.costCount}};
  const Drawn drawn = Use(scene, offer.button);
  Require(std::ssize(drawn.cards) == count, fmt::format("gives {} cards, not {}", drawn.cards.size(), count));
  RequireRarity(call, drawn.cards, offer.Guarantee());
  RequireGifts(draw, drawn);
}

// To its last step or use, or a few times.
void UseUp(Scene& scene, const Draw& draw, const Button& button, std::string_view who = "") {
  constexpr int few = 3;
  // The offer is looked up anew for each use, because a use can move it to its next step or close
  // it. The limit starts at 3 and follows the offer: with 5 steps the loop runs up to five times,
  // with 1 step still three, to see that the button can be used again.
  for (int uses = 0, most = few; uses < most; ++uses) {
    const std::optional<Offer> offer = OpenOffer(scene.call, draw, button);
    if (!offer) return;
    scene.deed = fmt::format("drawing {}{}{}", offer->CardCount(), uses > 0 ? " again" : "", who);
    most = std::max(few, offer->stepCount);
    UseOnce(scene, draw, *offer);
  }
}

// ---- draws of cards that the player lacks

std::vector<CardId> OneOfEachRarity(Stage& stage, GachaId draw) {
  // Later cards overwrite earlier ones of the same rarity, so one card is left for each rarity in
  // the pool. That keeps the number of extra scenes to a handful, where trying every card would
  // need one for each.
  std::map<Rarity, CardId> cards;
  const auto& known = stage.Master<CharacterCardTable>();
  for (const CardId card : stage.Master<GachaPools>().GetInfo(draw).cards)
    cards[known.AllRows().Get(card).rarity] = card;
  const auto one = cards | std::views::values;
  return {one.begin(), one.end()};
}

// Leaves the missing card as the only one of the pool that the player can still get. Admit has
// raised the card limit before this adds the rest.
void OwnAllBut(Call& call, const Draw& draw, CardId missing) {
  for (const CardId card : call.Master<GachaPools>(draw.id).cards)
    if (card != missing) AddCard(call, card);
}

// ---- a draw's buttons

void PlayButton(Stage& stage, const Draw& draw, const Button& button) {
  const Place place{26, std::to_string(int(button.id))};
  // The first scene insists on an open offer; without that, UseUp would return at once and an
  // unusable button would look right.
  const bool isRight = stage.Play(place, draw.start_date, [&](Scene& scene) {
    Admit(scene.call, draw);
    Require(OpenOffer(scene.call, draw, button).has_value(), "nobody can use this button");
    UseUp(scene, draw, button);
  });
  // Buttons that give only lacked cards are played again with nearly full collections, but not if
  // the plain run has failed already, which would repeat the same complaint for each rarity.
  if (!button.only_unowned_gacha_flag || !isRight) return;
  for (const CardId missing : OneOfEachRarity(stage, draw.id))
    stage.Play(place, draw.start_date, [&](Scene& scene) {  // the button may be closed, but not broken
      Admit(scene.call, draw);
      OwnAllBut(scene.call, draw, missing);
      UseUp(scene, draw, button, fmt::format(" when only card {} is missing", int(missing)));
    });
}

// ---- draws that lead to others

void Open(Scene& scene, const GachaSelections::Info& selection, GachaId title) {
  const bool isFree = selection.openItem == ItemID::none;
  scene.deed = fmt::format("opening draw {}", int(title));
  // Holds just the item and count that opening costs, so a higher cost than planned would fail the
  // request.
  scene.call.State<Items>().counts = {{selection.openItem, selection.openCount}};
  const Json reply = scene.Ask(
      isFree ? "game/gachaOpenWithoutItem" : "game/gachaOpen",
      Json::Object({{"selection_gacha_title_id", selection.id}, {"target_gacha_title_ids", Json::ItemList{title}}}));
  // The reply lists draws by their id as text. The title must be among them, or players would have
  // paid and still not see it.
  Require(reply["gachas"].Has(std::to_string(int(title))), "the lobby doesn't have it then");
}

void PlayTitles(Stage& stage, const Draw& draw, const GachaSelections::Info& selection) {
  for (const GachaId title : selection.titles)
    stage.Play({GachaSelections::sheet, std::to_string(int(draw.id)), "titles"}, draw.start_date,
               [&](Scene& scene) { Open(scene, selection, title); });
}

const Kind draws([](Stage& stage) {
  const auto& buttons = stage.Master<GachaButtonTable>();
  const auto& selections = stage.Master<GachaSelections>();
  for (const auto& [id, draw] : stage.Master<GachaTable>().AllRows()) {
    // Draws that are still to come are kept, and are played at their start date.
    if (stage.IsOver(draw.end_date) || draw.flag_type == GachaFlagType::tutorial) continue;
    for (const Button& button : buttons.GetList(id)) PlayButton(stage, draw, button);
    PlayTitles(stage, draw, selections.GetInfo(id));
  }
});

}  // namespace

}  // namespace Rehearsal
