#include "server/boot/maker_id.h"

#include <regex>

#include "core/crypto.h"
#include "core/text.h"
#include "data/account/dedo_id_tables.h"
#include "data/master/rows.h"
#include "data/tasks/irai_table.h"
#include "server/base/sheet_rows.h"
#include "server/boot/new_player.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/home/notices.h"
#include "server/items/rewards.h"
#include "server/shops/mana_shop.h"

namespace Server {

namespace {

constexpr auto byMakerId = Players::TransferBy::MakerId;

// ---- what the game learns of the service

void EndNews(Call& call) { call.State<MakerId>().pendingStatus = Ok; }
const Hook logIn(When::LogIn, EndNews);
const Endpoint haveTold("game/dedoIdPurchaseReflectDialogNotification", By::Player, EndNews);

constexpr std::string_view newPurchases = "user/dedo_id_new_purchase_list";

const Hook home(When::Home, [](Call& call) {
  call.Reply("user/dedo_id_link_flag", call.State<MakerId>().isLinked);
  call.Reply(newPurchases, nullptr);
});

const Hook linkCounts(When::BeforeHome, [](Call& call) {
  if (call.State<MakerId>().isLinked) call.Reach(IraiType::DedoId, 1);
});

// A pass may have run out before the player opens the game again.
const Hook passesEnd(When::BeforeHome, [](Call& call) {
  RenewNotices(call, newPurchases, [&](Json purchase) {
    return purchase.Set("expired_flag", HasRunOut(call, FromJson<ManaShopId>(purchase["mana_shop_id"])));
  });
});

// ---- the service's own pages

std::string MailIn(const Call& call, std::string_view member) {
  std::string mail = call.body.String(member);
  std::ranges::transform(mail, mail.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
  static const std::regex address(R"([a-z0-9.!#$%&'*+/=?^_`{|}~-]+@[a-z0-9-]+(\.[a-z0-9-]+)+)");  // as browsers have it
  Require(mail.size() <= 254 && std::regex_match(mail, address), "no mail address", WrongInput);
  return mail;
}

Player& SignedIn(const Call& call, std::string_view mail = "mail", std::string_view password = "password") {
  Player* player = call.players.FindByTransfer(MailIn(call, mail), call.body.String(password), byMakerId);
  Require(player, "a wrong mail address or password", WrongInput);
  return *player;
}

// A page that was opened yesterday still counts: it may have stayed open across a night.
bool IsFromTheirDevice(const Call& call, const Player& player) {
  const std::string proof = call.body.String("proof", "");
  return proof == LinkProof(player.did, player.uid, call.now) ||
         proof == LinkProof(player.did, player.uid, call.now.AddDays(-1));
}

// The user id is no secret: it stands in support mails and in the addresses of pages. So the first link takes the
// player's own device, and each later one the former mail address and password.
void RequireRightToLink(const Call& call, Player& player) {
  if (!player.State<MakerId>().isLinked)
    return Require(IsFromTheirDevice(call, player), "the page has expired", WrongInput);
  Require(!call.body.String("former_mail", "").empty(), "the player is linked already", WrongInput);
  Require(&SignedIn(call, "former_mail", "former_password") == &player, "the former account is of another player");
}

// Who sees this page can tell whether it is about their own game: its address may come from somebody else.
Json GameOf(const Call& theirs) {
  const Profile& profile = theirs.State<Profile>();
  return Json::Object({{"name", profile.player_name}, {"friend_id", profile.friend_id}});
}

const Endpoint nameGame("account/game", By::Anybody, [](Call& call) {
  Player* const player = call.players.Find(call.body.String("userid"));
  Require(player, "unknown player", UnknownPlayer);
  call.Reply("game", GameOf(call.For(*player)));
});

// A new mail address opens an account; the former one may get a new password. A link that exists already is confirmed
// again, since the first answer may have been lost.
const Endpoint link("account/link", By::Anybody, [](Call& call) {
  constexpr size_t fewestLetters = 8;
  const std::string mail = MailIn(call, "mail"), password = call.body.String("password");
  Player* const player = call.players.Find(call.body.String("userid"));
  Require(player, "unknown player", UnknownPlayer);
  Require(Strings::Length(password) >= fewestLetters, "the password is too short", WrongInput);
  if (call.players.FindByTransfer(mail, password, byMakerId) == player) return;
  RequireRightToLink(call, *player);
  const std::string owner = call.players.OwnerOfTransfer(mail, byMakerId);
  Require(owner.empty() || owner == player->uid, "the account is linked with another player");
  call.players.SetPassword(player->uid, mail, password, byMakerId);
  player->State<MakerId>().isLinked = true;
});

// The device gets a new id with the account, so that the former device can't play it any more.
const Endpoint handOver("account/handover", By::Anybody, [](Call& call) {
  call.Reply("is_linked", !call.players.OwnerOfTransfer(MailIn(call, "mail"), byMakerId).empty());
  if (!call.reply.Bool("is_linked")) return;
  Player& player = SignedIn(call);
  player.did = NewCode("0123456789abcdef", 32);
  const Tutorials& tutorials = player.State<Tutorials>();
  call.Reply("result", Json::Object({{"uid", player.uid},
                                     {"did", player.did},
                                     {"force_tutorial_status", tutorials.forced},
                                     {"ikusei_tutorial_status", tutorials.training},
                                     {"mission_tutorial_status", tutorials.mission},
                                     {"mahosha_tutorial_status", tutorials.house},
                                     {"individual_tutorials", ToJson(tutorials.individual)}}));
});

std::string TimeOf(const Purchase& order) { return order.time.ToText("M/d HH:mm"); }

// What the page shows. "state" is a digest of all that, and changes with each order, since orders are numbered.
Json StoreOf(const Call& theirs) {
  const std::vector<Purchase> orders = PurchasesFromMaker(theirs);
  Json store =
      Json::Object({{"game", GameOf(theirs)}, {"products", ToJson(ProductsOnSale(theirs))}, {"last_order", nullptr}});
  if (!orders.empty())
    store.Set("last_order", Json::Object({{"number", int(orders.size())},
                                          {"name", InOneLine(orders.back().name)},
                                          {"time", TimeOf(orders.back())}}));
  return store.Set("state", ToHex(Sha256(store.Write())));
}

const Endpoint visit("account/products", By::Anybody,
                     [](Call& call) { call.Reply("store", StoreOf(call.For(SignedIn(call)))); });

void Order(Call& theirs, ManaShopId id) {
  const Purchase& order = SellProduct(theirs, id, Store::Maker);
  theirs.Notify(newPurchases, Json::ItemList{Json::Object({{"product_name", InOneLine(order.name)},
                                                           {"purchase_date", TimeOf(order)},
                                                           {"mana_shop_id", id},
                                                           {"price", order.price}})});
  theirs.State<MakerId>().pendingStatus = PurchaseArrived;
}

// Takes an order only if it names the store's current state. An order that is sent again after a lost answer, or from a
// second page, names an older one and buys nothing.
const Endpoint buy("account/buy", By::Anybody, [](Call& call) {
  Call theirs = call.For(SignedIn(call));
  const bool isTaken = call.body.String("state") == StoreOf(theirs).String("state");
  if (isTaken) Order(theirs, call.Body<ManaShopId>("id"));
  call.Reply("is_taken", isTaken);
  call.Reply("store", StoreOf(theirs));
});

struct SerialCode {
  static constexpr int sheet = 339;
  static SerialCode Read(const Row& row) { return {CodeFrom(row[0]), row[2]}; }

  std::string code;
  RewardGroupId group;
};

const Endpoint enterCode("account/serial", By::Anybody, [](Call& call) {
  Call theirs = call.For(SignedIn(call));
  const SerialCode* entered = FindRow(RowsOf<SerialCode>(call), &SerialCode::code, CodeFrom(call.body.String("code")));
  Require(entered != nullptr, "an unknown code", WrongInput);
  Require(theirs.State<MakerId>().usedCodes.insert(entered->code).second, "the code is used up");
  SendPresents(theirs, entered->group, "シリアルコード特典", "dedo ID ストアで入力したコードの特典です。");
  theirs.Notify("user/dedo_id_new_serial_code_entry_flag", true);
  theirs.State<MakerId>().pendingStatus = CodeArrived;
});

}  // namespace

void RequireNoStoreNews(const Call& call) {
  const Status status = call.State<MakerId>().pendingStatus;
  Require(status == Ok, "something has arrived from the maker's store", status);
}

}  // namespace Server
