/*
 * Sorts the cards behind a draw button into tiers by rarity, each split into pick-ups and others,
 * and draws from them. Draw works on a copy of the lot, so that it can take out cards already
 * given without changing the original. Chances and DrawOne share RatesFrom but each split pick-ups
 * from others on their own, so a change to that rule must be made in both.
 */
#include "server/gacha/lot.h"

#include <numeric>

#include "data/cards/character_card_table.h"
#include "server/cards/cards.h"
#include "server/gacha/offers.h"

namespace Server {

// The index into tiers_, which counts on the rarities having consecutive values from n up to ssr.
static size_t TierOf(Rarity rarity) { return size_t(rarity) - size_t(Rarity::n); }

// Guarantees for all cards hold at every draw, those for one card only at the last. With ssr_one
// and ten cards, the first nine may be of any rarity and the tenth must be SSR.
static Rarity LeastRarity(GachaButtonTypeId guarantee, bool isLastCard) {
  using enum GachaButtonTypeId;
  if (guarantee == ssr_all || (isLastCard && guarantee == ssr_one)) return Rarity::ssr;
  if (guarantee == sr_all || (isLastCard && guarantee == ten_gachsr_onea)) return Rarity::sr;
  if (guarantee == r_all || (isLastCard && guarantee == r_one)) return Rarity::r;
  return Rarity::n;
}

Lot::Lot(const Call& call, const GachaButtonTable::Info& button)
    : areAllDifferent_(button.IsSelectGacha() || button.only_unowned_gacha_flag) {
  const auto& pool = call.Master<GachaPools>(button.gacha_id);
  const std::vector<CardId> chosen = ChosenPickUps(call, pool), &pickUps = chosen.empty() ? pool.pickUps : chosen;
  pickUpShare_ = pool.pickUpShare;
  for (size_t i = 0; i < tiers_.size(); ++i) tiers_[i].rate = pool.rates.at(i);
  for (const CardId id : pool.cards) {
    const auto& card = call.Master<CharacterCardTable>().GetInfo(id);
    if (card.id != id) continue;  // not released yet
    Tier& tier = tiers_.at(TierOf(card.rarity));
    (std::ranges::count(pickUps, id) > 0 ? tier.pickUps : tier.others).push_back(id);
  }
  // This can empty a tier, and RatesFrom then gives that tier no rate.
  if (button.only_unowned_gacha_flag)
    for (const Card& owned : call.State<Cards>().owned) Remove(owned.card_id);
}

bool Lot::CanGive(int count, GachaButtonTypeId guarantee) const {
  const auto cardsFrom = [this](Rarity least) {
    size_t cards = 0;
    for (size_t i = TierOf(least); i < tiers_.size(); ++i) cards += tiers_[i].pickUps.size() + tiers_[i].others.size();
    return cards;
  };
  // Where cards may repeat, a single suitable card is enough for any count.
  const size_t needed = areAllDifferent_ ? size_t(count) : 1;
  return cardsFrom(LeastRarity(guarantee, false)) >= needed && cardsFrom(LeastRarity(guarantee, true)) > 0;
}

void Lot::Remove(CardId card) {
  for (Tier& tier : tiers_) {
    std::erase(tier.pickUps, card);
    std::erase(tier.others, card);
  }
}

std::array<int, 4> Lot::RatesFrom(Rarity least) const {
  std::array<int, 4> rates{};
  // Rates below the least rarity move up to it. Rates of 50, 30, 15 and 5 with SR as the least
  // become 0, 0, 95 and 5. The rate of a tier without cards is dropped, so the sum can be smaller
  // than before and callers must scale by it.
  for (size_t i = 0; i < tiers_.size(); ++i)
    if (const size_t to = std::max(i, TierOf(least)); !tiers_[to].IsEmpty()) rates[to] += tiers_[i].rate;
  return rates;
}

std::map<CardId, double> Lot::Chances(Rarity least) const {
  const std::array<int, 4> rates = RatesFrom(least);
  const double sum = std::reduce(rates.begin(), rates.end());
  std::map<CardId, double> chances;
  for (size_t i = 0; i < tiers_.size(); ++i) {
    const auto& [rate, pickUps, others] = tiers_[i];
    // If one kind is missing, the other takes the whole rate. Otherwise, with a rate of 5 in 100,
    // a share of 70 and two pick-ups, each pick-up gets 0.05 * 0.7 / 2 = 0.0175.
    const double picked = others.empty() ? 1 : pickUps.empty() ? 0 : pickUpShare_ / 100.0;
    for (const auto& [cards, share] : {std::pair(&pickUps, picked), std::pair(&others, 1 - picked)})
      for (const CardId card : *cards)
        if (rates[i] > 0) chances[card] = rates[i] / sum * share / double(cards->size());
  }
  return chances;
}

std::optional<CardId> Lot::DrawOne(Rarity least, Random& chance) const {
  const std::array<int, 4> rates = RatesFrom(least);
  const int sum = std::reduce(rates.begin(), rates.end());
  if (sum == 0) return std::nullopt;

  size_t index = 0;
  // With rates 0, 0, 95 and 5, a drawn 97 passes the first two tiers, leaves 2 after the third and
  // stops at the fourth. The comparison is >= so that a drawn 0 also passes tiers with a rate of
  // 0.
  for (int drawn = chance.Int(0, sum); drawn >= rates[index]; ++index) drawn -= rates[index];
  const Tier& tier = tiers_[index];
  const bool isPickUp = tier.others.empty() || (!tier.pickUps.empty() && chance.Int(0, 100) < pickUpShare_);
  const std::vector<CardId>& cards = isPickUp ? tier.pickUps : tier.others;
  return cards[size_t(chance.Int(0, int(cards.size())))];
}

std::vector<CardId> Lot::Draw(int count, GachaButtonTypeId guarantee, Random& chance) const {
  Require(CanGive(count, guarantee), "the draw lacks the cards that its button promises");
  Lot rest = *this;
  std::vector<CardId> cards;
  for (int i = 1; i <= count; ++i) {
    std::optional<CardId> card = rest.DrawOne(LeastRarity(guarantee, i == count), chance);
    if (!card) card = rest.DrawOne(Rarity::n, chance);  // the only card of the guarantee has come before
    cards.push_back(card.value());
    if (areAllDifferent_) rest.Remove(*card);
  }
  return cards;
}

}  // namespace Server
