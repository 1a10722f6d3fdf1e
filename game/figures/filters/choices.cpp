/*
 * Applies taps to the flags of a filter and keeps them in one standard form. The functions write
 * through references into the record, which is why they can be const and still change it. A group
 * and its single members are not chosen together: choosing the group drops the members, choosing a
 * member drops the group, and a complete set of a country's or type's members turns back into the
 * group. Where there is an "all", choosing nothing or every group falls back to it, with the flags
 * cleared.
 */
#include "figures/filters/choices.h"

#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/cards/user_character_card_album.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/mission/characteristic_table.h"

namespace Filter {

using namespace Manager;

static void Clear(Flags& flags) { flags.assign(flags.size(), false); }

static size_t CountFirst(const Flags& flags, size_t count) {
  return size_t(std::count(flags.begin(), flags.begin() + ptrdiff_t(std::min(count, flags.size())), true));
}
// The remainder is 0 for none and for all: of 5 flags, 0 % 5 and 5 % 5 give 0, but 3 % 5 gives 3.
// count must not be 0.
static bool IsNoneOrAll(const Flags& flags, size_t count) { return CountFirst(flags, count) % count == 0; }

void FlagGroup::ChooseAll() const {
  all = true;
  Clear(flags);
}

// With two of three flags set, flipping the third completes the set, so the flags are cleared and
// all is set. Switching off the last one ends the same way.
void FlagGroup::Toggle(int index) const {
  flags.at(size_t(index)).flip();
  all = false;
  if (IsNoneOrAll(flags, flags.size())) ChooseAll();
}

// The other flag is cleared even if this one has just been switched off, so both may end up off.
// index must be 0 or 1.
void ToggleExclusive(Flags& pair, int index) {
  pair.at(size_t(index)).flip();
  pair.at(size_t(1 - index)) = false;
}

// ---- countries and characters

static std::vector<size_t> MembersOf(int country, const Flags& characters) {
  std::vector<size_t> members;
  // Ids that have no flag are left out, among them 0, as 0 - 1 wraps round to a huge size_t.
  for (const CharaId id : Store().chara_info_table->GetCharaIdByKuni(KuniType(country + 1)))
    if (size_t(id) - 1 < characters.size()) members.push_back(size_t(id) - 1);
  return members;
}

void CountryChoice::TapKuniSubete() const {
  FlagGroup{all, countries}.ChooseAll();
  Clear(characters);
}

void CountryChoice::TapKuni(int country) const {
  if (std::exchange(all, false)) Clear(countries);
  countries.at(size_t(country)).flip();
  // The country's flag now speaks for its members, whether it went on or off.
  for (const size_t member : MembersOf(country, characters)) characters[member] = false;
  Normalise();
}

void CountryChoice::TapKyara(int character) const {
  if (std::exchange(all, false)) Clear(countries);
  const bool isOther = character >= mainCharaCount;
  const int country =
      isOther ? otherCharacters : int(Store().chara_info_table->GetCharaInfo(CharaId(character + 1)).kuni) - 1;
  // If the whole country was chosen, its members' flags were off, so the flip below leaves just
  // the tapped character. The flag must also be off for TapKuni() further down, which flips it on
  // when the last missing character completes the country.
  countries.at(size_t(country)) = false;
  characters.at(size_t(character)).flip();
  // The explicit bool makes the lambda return a value instead of a proxy for the flag.
  const auto isChosen = [this](size_t member) -> bool { return characters[member]; };
  if (!isOther && std::ranges::all_of(MembersOf(country, characters), isChosen)) return TapKuni(country);
  Normalise();
}

void CountryChoice::ResetKyara() const {
  Clear(characters);
  Normalise();
}

void CountryChoice::Normalise() const {
  // Counts just the groups on offer. A single character prevents "all", because TapKuniSubete()
  // would erase it.
  if (IsNoneOrAll(countries, otherCharacters + offersOthers) &&
      CountFirst(characters, mainCharaCount + offersOthers) == 0)
    TapKuniSubete();
}

bool HasMetOtherCharacters() {
  const CharacterCardTable& cards = *Store().character_card_table;
  return std::ranges::any_of(cards.GetInfoList(), [&](CardId id) {
    return !CharacterInfoTable::IsMainChara(cards.GetInfo(id).chara_id) &&
           (Store().my_card->CheckHasCard(id) || Store().user_card_album->HasKyara(id));
  });
}

// ---- characteristics

void CharacteristicChoice::TapTokuseiSubete() const {
  FlagGroup{all, types}.ChooseAll();
  for (const CharacteristicId id : Store().characteristic_table->GetAllId()) chosen[id] = false;
}

void CharacteristicChoice::TapTokuseiType(int type) const {
  if (all) TapTokuseiSubete();
  // Has to follow TapTokuseiSubete(), which sets all to true.
  all = false;
  ClearType(type);
  types.at(size_t(type)).flip();
  Normalise();
}

void CharacteristicChoice::TapTokusei(int type, CharacteristicId id) const {
  if (all) TapTokuseiSubete();
  all = false;
  // A whole type gives way to the single one tapped, so nothing else of the type may stay chosen.
  if (IsChosen(types, type)) ClearType(type);
  types.at(size_t(type)) = false;
  chosen[id] = !chosen.Get(id);
  const auto isChosen = [this](CharacteristicId one) { return chosen.Get(one); };
  // The type's flag is off here, so TapTokuseiType() switches it on and drops the single choices.
  // With three on offer, the third one chosen leads here.
  if (std::ranges::all_of(Offered(type), isChosen)) return TapTokuseiType(type);
  Normalise();
}

std::vector<CharacteristicId> CharacteristicChoice::Offered(int type) const {
  const CharacteristicTable& table = *Store().characteristic_table;
  const auto kind = CharacteristicType(type + 1);
  auto rows = kind == CharacteristicType::Event ? table.GetInfoByType(kind) : table.GetSortedInfoByType(kind);
  if (kind == CharacteristicType::Event) std::ranges::reverse(rows);  // the newest first
  std::vector<CharacteristicId> ids;
  for (const auto& row : rows)
    if (offersUnsearchable || row.search_flag != 1) ids.push_back(row.id);
  return ids;
}

// Looks just at what is offered, whereas ClearType() also clears rows that are not.
bool CharacteristicChoice::HasSomeOf(int type) const {
  return std::ranges::any_of(Offered(type), [this](CharacteristicId id) { return chosen.Get(id); });
}

void CharacteristicChoice::ClearType(int type) const {
  for (const auto& row : Store().characteristic_table->GetInfoByType(CharacteristicType(type + 1)))
    chosen[row.id] = false;
}

void CharacteristicChoice::Normalise() const {
  // One single choice is enough to rule out "all", which would erase it.
  for (int type = 0; type < int(types.size()); ++type)
    if (HasSomeOf(type)) return;
  if (IsNoneOrAll(types, types.size())) TapTokuseiSubete();
}

}  // namespace Filter
