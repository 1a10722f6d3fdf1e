/*
 * Creates players and looks up others for the one who asks. All creation goes through Add, which
 * runs the sign-up hooks and the turn of the day on a call made for the new player, and for
 * prepared ones the Prepare hooks too. Twelve seeded neighbours fill the lists of others on a
 * server with few players; they are created when such a list is first asked for, and recognized by
 * the prefix of their uid.
 */
#include "server/boot/new_player.h"

#include "core/text.h"
#include "data/items/rewards.h"
#include "server/base/players.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/endpoint.h"

namespace Server {

// The one instantiation that the extern declaration in profile.h relies on; without it the program
// doesn't link.
template const SavedState savedState<Profile>;

std::string NewCode(std::string_view letters, size_t length) {
  std::string code;
  while (code.size() < length) code += letters[size_t(SecureInt(0, int(letters.size())))];
  return code;
}

void RequireLine(std::string_view text, size_t longest) {
  // Takes the letter as unsigned: where char is signed, the bytes of Japanese text are negative
  // and would count as control characters.
  const auto isControl = [](unsigned char letter) { return letter < ' '; };
  Require(Strings::Length(text) <= longest && std::ranges::none_of(text, isControl), "the text doesn't fit",
          WrongInput);
}

// Codes that players type have capitals only.
std::string CodeFrom(std::string_view typed) {
  std::string code = Strings::Trim(typed);
  std::ranges::transform(code, code.begin(), [](unsigned char letter) { return char(std::toupper(letter)); });
  return code;
}

static Player& Add(const Call& call, const std::string& uid, const std::string& did, bool isPrepared) {
  Player& player = call.players.Add(uid, did);
  // Hooks work on the player of their call, so they need one for the new player, not for whoever
  // caused the creation.
  Call theirs = call.For(player);
  RunHooks(When::SignUp, theirs);
  TurnDay(theirs);
  if (isPrepared) RunHooks(When::Prepare, theirs);
  return player;
}

// Hexadecimal digits only, so a drawn uid can't start with "neighbour-" and be mistaken for a
// seeded player.
static std::string NewUid() { return NewCode("0123456789abcdef", 32); }

static Player& Named(Player& player, const std::string& name) {
  Profile& profile = player.State<Profile>();
  profile.first_name = profile.last_name = profile.player_name = name;
  return player;
}

Player& AddNewPlayer(const Call& call, const std::string& did) { return Add(call, NewUid(), did, false); }

Player& AddPrepared(const Call& call, const std::string& name, const std::string& did) {
  return Named(Add(call, NewUid(), did, true), name);
}

// ---- the seeded players, for friends and lending

namespace {

// The position in this list decides the uid, friend id, title, rank and card, so moving an entry
// gives the name to a different neighbour.
constexpr std::pair<const char*, const char*> neighbours[] = {
    {"みなと", "はじめたばかりです"},
    {"こはる", "毎朝ログインしています"},
    {"ソラ", "よろしくお願いします"},
    {"つむぎ", "物語をゆっくり読む派"},
    {"灯台もり", "夜の当番はおまかせを"},
    {"ナギ", "フォローはお気軽に"},
    {"ほたる", "星まつりが待ち遠しい"},
    {"かもめ便", "お手紙、届けます"},
    {"リツ", "育成の研究中"},
    {"しおり", "好きなページに栞を一枚"},
    {"あおい汽船", "次の港で会いましょう"},
    {"ミモザ", "招待コードはHOSHI234です"},
};

constexpr std::string_view prefixOfNeighbours = "neighbour-";
std::string UidOfNeighbour(size_t index) { return fmt::format("{}{}", prefixOfNeighbours, index + 1); }

// Each has a higher rank than the one before, and lends another card at a higher level. Their device ids are random, so
// nobody can log in as them.
void AddNeighbour(const Call& call, size_t index) {
  const auto& [name, comment] = neighbours[index];
  Call theirs = call.For(Named(Add(call, UidOfNeighbour(index), NewUid(), true), name));
  theirs.State<Profile>().comment = comment;
  theirs.State<Profile>().friend_id = std::to_string(100'000'001 + index);
  theirs.State<Profile>().title_id = ShougouId(1 + index % 11);
  // From 100 for the first to 100 + 300 * 121 = 36,400 for the twelfth.
  theirs.Grant({.type = RewardType::exp, .count = int(100 + 300 * index * index)});
  const std::vector<CardId> released = ReleasedCards(call);
  if (released.empty()) return;
  // Spreads the neighbours over the released cards, from the last one backwards. With 24 cards the
  // first neighbour takes index 23 and the twelfth 23 - 22 = 1. With fewer than 12 some share a
  // card, but the index never falls below 0.
  const CardId card = released[released.size() - 1 - index * released.size() / std::size(neighbours)];
  Card& lent = AddCard(theirs, card);
  AddCardExp(theirs, lent, int(300 + 1'000 * index));
  theirs.State<Parties>().lend_card_id = theirs.State<Parties>().home_card_id = lent.row_id;
}

void SettleNeighbours(const Call& call) {
  // The first neighbour stands for all of them: if it exists, none is added.
  if (call.players.Find(UidOfNeighbour(0))) return;
  for (size_t i = 0; i < std::size(neighbours); ++i) AddNeighbour(call, i);
  call.players.SaveNow();
}

}  // namespace

static bool IsNeighbour(const std::string& uid) { return uid.starts_with(prefixOfNeighbours); }

DateTime LastLoginOf(const Call& call) {
  const std::string& uid = call.player.uid;
  if (!IsNeighbour(uid)) return call.State<Account>().lastLogin;
  const int number = Strings::ToInt(uid.substr(prefixOfNeighbours.size())).value_or(0);
  // The day follows from the number: neighbour 1 was here 3 days ago, 2 today, 3 yesterday, 4 two
  // days ago, and 5 again 3 days ago.
  return call.now.AddDays(-double((number + 2) % 4));
}

std::vector<Player*> Call::Others() const {
  constexpr ptrdiff_t mostStrangers = 12;
  SettleNeighbours(*this);
  const auto isStranger = [](const std::string& uid) { return !IsNeighbour(uid); };
  std::vector<std::string> uids = players.Uids();
  std::erase(uids, player.uid);
  // Signed, as it is negative below the limit. With 15 strangers it is 3, and the first three in
  // the list are dropped; with 5 it is -7 and all stay. Neighbours are neither counted nor
  // dropped.
  ptrdiff_t tooMany = std::ranges::count_if(uids, isStranger) - mostStrangers;
  std::erase_if(uids, [&](const std::string& uid) { return isStranger(uid) && tooMany-- > 0; });
  std::vector<Player*> others;
  for (const std::string& uid : uids) others.push_back(players.Find(uid));
  return others;
}

std::vector<Player*> FindOthers(const Call& call, Players::Sign sign, const std::string& text) {
  // Needed before the search, or neighbours couldn't be found until something else had created
  // them. Unlike Others, this has no limit on strangers.
  SettleNeighbours(call);
  std::vector<Player*> others;
  for (const std::string& uid : call.players.UidsWith(sign, text))
    if (uid != call.player.uid) others.push_back(call.players.Find(uid));
  return others;
}

}  // namespace Server
