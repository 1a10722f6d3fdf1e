/*
 * Keeps players as JSON in SQLite and hands them out as objects within a transaction. The
 * constructor first brings the file to today's layout. Transact forgets the players of the call
 * before, runs the work and writes back those that have changed. Find reads a player once and then
 * returns the same object; Player turns a part of the JSON into a struct at its first use and
 * merges the open parts again for saving. Searches read the tables, not these objects.
 */
#include "server/base/players.h"

#include <SQLiteCpp/Database.h>
#include <SQLiteCpp/Statement.h>
#include <SQLiteCpp/Transaction.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>

#include "core/crypto.h"
#include "core/random.h"
#include "server/base/refusal.h"

namespace Server {

// ---- one player

static Registry<std::string_view, const SavedState*> savedStates("saved state");

SavedState::SavedState(std::string_view name, Read read, Write write) : name(name), read(read), write(write) {
  savedStates.Add(name, this);
}

const Registry<std::string_view, const SavedState*>& AllSavedStates() { return savedStates; }
const SavedState* FindSavedState(std::string_view name) { return savedStates.Get(name); }

Player::Player(std::string uid, std::string did, Json saved)
    : uid(std::move(uid)), did(std::move(did)), saved_(std::move(saved)) {}

// Finds an open part by the address of its SavedState. One that was never saved is read from an
// empty object, which T::Renew gets too if there is one. The shared_ptr keeps the part in place
// while open_ grows.
void* Player::Open(const SavedState& state) {
  for (const auto& [known, part] : open_)
    if (known == &state) return part.get();
  try {
    return open_.emplace_back(&state, state.read(saved_.Has(state.name) ? saved_[state.name] : Json::Object()))
        .second.get();
  } catch (const JsonError& error) {
    throw Refusal{fmt::format("the saved state \"{}\" is of another build: {}", state.name, error.what())};
  }
}

// Parts that weren't opened stay as they were read, also those that this build has no struct for.
// An open part is written whole, so merely looking at a new one adds its defaults to the state.
Json Player::Saved() const {
  Json saved = saved_;
  for (const auto& [state, part] : open_) saved.Set(state->name, state->write(part.get()));
  return saved;
}

void Player::Edit(std::string_view path, Json value) {
  // The open parts go into saved_ first, or their changes would be lost with open_. Dropping them
  // makes the next State<T>() read the edited JSON.
  saved_ = Saved();
  open_.clear();
  SetAt(saved_, path, std::move(value));
}

// ---- the file

namespace {

// A file takes each step once, in a transaction of its own; `common` holds how many it has taken. A new layout is a
// further step. Builds from before the steps refuse a file whose user_version isn't 1, and advise to delete it. So it
// stays 1 for as long as such a build can use the file.
constexpr const char* steps[] = {
    // Files from before the steps have at least the first two tables.
    R"(
PRAGMA user_version = 1;
CREATE TABLE IF NOT EXISTS players (uid TEXT PRIMARY KEY, did TEXT NOT NULL, state TEXT NOT NULL);
CREATE TABLE IF NOT EXISTS transfers (transfer_id TEXT PRIMARY KEY, salt TEXT NOT NULL, digest TEXT NOT NULL,
  uid TEXT NOT NULL UNIQUE REFERENCES players ON DELETE CASCADE);
CREATE TABLE IF NOT EXISTS maker_ids (transfer_id TEXT PRIMARY KEY, salt TEXT NOT NULL, digest TEXT NOT NULL,
  uid TEXT NOT NULL UNIQUE REFERENCES players ON DELETE CASCADE);
CREATE TABLE IF NOT EXISTS common (name TEXT PRIMARY KEY, value TEXT NOT NULL);
CREATE TABLE IF NOT EXISTS replies (uid TEXT NOT NULL, did TEXT NOT NULL, key TEXT NOT NULL, reply TEXT NOT NULL,
  UNIQUE (uid, did, key));
CREATE INDEX IF NOT EXISTS friend_ids ON players (json_extract(state, '$.profile.friend_id'));
DROP INDEX IF EXISTS welcome_codes;
CREATE INDEX IF NOT EXISTS veterans ON players (json_extract(state, '$.welcome.code'))
  WHERE json_extract(state, '$.welcome.side') = 0;
CREATE INDEX IF NOT EXISTS names ON players (json_extract(state, '$.profile.player_name'), uid);
)",
    // Replies have a day. The table has a new name, since builds from before the steps fill one of four columns.
    R"(
CREATE TABLE kept_replies (uid TEXT NOT NULL, did TEXT NOT NULL, key TEXT NOT NULL, day TEXT NOT NULL,
  reply TEXT NOT NULL, UNIQUE (uid, did, key));
CREATE INDEX replies_by_day ON kept_replies (day);
INSERT INTO kept_replies SELECT uid, did, key, date('now'), reply FROM replies ORDER BY rowid;
DROP TABLE replies;
DROP TABLE IF EXISTS reply_days;
)"};

std::string Digest(const std::string& password, const std::string& salt) {
  // Kept digests were made with these values: with other rounds, another hash or another length,
  // the passwords of existing players would no longer match.
  constexpr int rounds = 100'000;
  std::string digest(32, '\0');
  PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                    int(salt.size()), rounds, EVP_sha256(), int(digest.size()),
                    reinterpret_cast<unsigned char*>(digest.data()));
  return ToHex(digest);
}

template <class... Values>
SQLite::Statement Query(SQLite::Database& database, const char* sql, const Values&... values) {
  SQLite::Statement query(database, sql);
  int index = 0;
  (query.bind(++index, values), ...);
  return query;
}

}  // namespace

Players::Players(const std::string& file) try
    : database_(std::make_unique<SQLite::Database>(file, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE)) {
  // SQLite ignores foreign_keys inside a transaction, and each connection has to set it anew;
  // without it, ON DELETE CASCADE does nothing. So this runs before the steps.
  database_->exec("PRAGMA foreign_keys = ON; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
  while (TakeStep()) continue;
} catch (const std::exception& error) {
  throw std::runtime_error(fmt::format("{}: {}", file, error.what()));
}

// Runs the next step and keeps the new count in the same transaction, so a step that fails leaves
// the file as it was. A file with layout "1" runs steps[1] and keeps "2"; the next call returns
// false.
bool Players::TakeStep() {
  SQLite::Transaction transaction(*database_);
  // Kept would throw on a file that has no such table yet. No table and no row both count as 0
  // steps.
  const std::string layout = database_->tableExists("common") ? Kept("layout") : "";
  const size_t taken = layout.empty() ? 0 : std::stoul(layout);
  if (taken > std::size(steps))
    throw std::runtime_error("a newer version of the game has saved this. Nothing is lost: play on with that one");
  if (taken == std::size(steps)) return false;
  database_->exec(steps[taken]);
  Keep("layout", std::to_string(taken + 1));
  transaction.commit();
  return true;
}

Players::~Players() = default;

void Players::Transact(const std::function<void()>& work) {
  // Players left from work that threw hold changes that the file never got. `work` may not call
  // Transact itself: its pointers from Find would dangle, and SQLite refuses a transaction within
  // another.
  inUse_.clear();
  asRead_.clear();
  SQLite::Transaction transaction(*database_);
  work();
  // Before the commit, so that an error while writing a state still rolls everything back, which
  // the transaction's destructor does.
  SaveNow();
  transaction.commit();
}

void Players::SaveNow() {
  for (const auto& [uid, player] : inUse_) Save(player);
}

Player* Players::Find(const std::string& uid) {
  if (const auto used = inUse_.find(uid); used != inUse_.end()) return &used->second;
  auto query = Query(*database_, "SELECT did, state FROM players WHERE uid = ?", uid);
  if (!query.executeStep()) return nullptr;
  const std::string did = query.getColumn(0), state = query.getColumn(1);
  // Save compares with this text. It includes the device, so that a change of did alone is written
  // too.
  asRead_[uid] = did + state;
  // Built in place, since a Player can't be copied. A map's nodes don't move, so the pointer stays
  // good until the next Transact.
  return &inUse_.try_emplace(uid, uid, did, Json::Parse(state).value()).first->second;
}

Player& Players::Add(const std::string& uid, const std::string& did) {
  Query(*database_, "INSERT INTO players (uid, did, state) VALUES (?, ?, '{}')", uid, did).exec();
  return *Find(uid);
}

void Players::Save(const Player& player) {
  const std::string state = player.Saved().Write();
  // exchange stores the new text and returns the old one, so after a SaveNow during the work, the
  // save at its end writes only what has changed since. For a player deleted meanwhile, the UPDATE
  // matches no row.
  if (std::exchange(asRead_[player.uid], player.did + state) == player.did + state) return;
  Query(*database_, "UPDATE players SET did = ?, state = ? WHERE uid = ?", player.did, state, player.uid).exec();
}

void Players::Delete(const std::string& uid) {
  // Rows in transfers and maker_ids go by their cascade. Kept replies have no such reference,
  // since they may belong to a uid without a player.
  Query(*database_, "DELETE FROM players WHERE uid = ?", uid).exec();
  Query(*database_, "DELETE FROM kept_replies WHERE uid = ?", uid).exec();
}

std::vector<std::string> Players::Uids() {
  std::vector<std::string> uids;
  for (auto query = Query(*database_, "SELECT uid FROM players ORDER BY rowid"); query.executeStep();)
    uids.push_back(query.getColumn(0));
  return uids;
}

std::vector<std::string> Players::UidsWith(Sign sign, const std::string& text) {
  // In the order of Sign, whose value is the index here. SQLite uses an index on an expression
  // only for the same expression, so change it in both places.
  constexpr const char* queries[] = {
      // each as its index has it, or every player's state would be read
      "SELECT uid FROM players WHERE json_extract(state, '$.profile.friend_id') = ? ORDER BY rowid",
      "SELECT uid FROM players WHERE json_extract(state, '$.welcome.code') = ? "
      "AND json_extract(state, '$.welcome.side') = 0 ORDER BY rowid",
      "SELECT uid FROM players WHERE json_extract(state, '$.profile.player_name') > '' "
      "AND instr(json_extract(state, '$.profile.player_name'), ?) > 0 LIMIT 100"};
  std::vector<std::string> uids;
  for (auto query = Query(*database_, queries[size_t(sign)], text); query.executeStep();)
    uids.push_back(query.getColumn(0));
  return uids;
}

std::string Players::Kept(const std::string& name) {
  auto query = Query(*database_, "SELECT value FROM common WHERE name = ?", name);
  return query.executeStep() ? query.getColumn(0).getString() : "";
}

void Players::Keep(const std::string& name, const std::string& value) {
  Query(*database_, "REPLACE INTO common VALUES (?, ?)", name, value).exec();
}

static const char* TableOf(Players::TransferBy by) {
  return by == Players::TransferBy::BackupId ? "transfers" : "maker_ids";
}

void Players::SetPassword(const std::string& uid, const std::string& id, const std::string& password, TransferBy by) {
  const std::string salt = std::to_string(SecureNumber()) + std::to_string(SecureNumber());
  // uid is unique as well, so REPLACE also removes the player's former ID in this table, which
  // stops working at once.
  const std::string sql =
      fmt::format("REPLACE INTO {} (transfer_id, salt, digest, uid) VALUES (?, ?, ?, ?)", TableOf(by));
  Query(*database_, sql.c_str(), id, salt, Digest(password, salt), uid).exec();
}

Player* Players::FindByTransfer(const std::string& id, const std::string& password, TransferBy by) {
  const std::string sql = fmt::format("SELECT uid, salt, digest FROM {} WHERE transfer_id = ?", TableOf(by));
  auto query = Query(*database_, sql.c_str(), id);
  if (!query.executeStep()) return nullptr;
  const std::string kept = query.getColumn(2), given = Digest(password, query.getColumn(1));
  // Takes equally long wherever the first difference is. SetPassword made the kept digest with
  // Digest too, so both have the same length.
  if (CRYPTO_memcmp(kept.data(), given.data(), given.size()) != 0) return nullptr;
  return Find(query.getColumn(0));
}

std::string Players::OwnerOfTransfer(const std::string& id, TransferBy by) {
  const std::string sql = fmt::format("SELECT uid FROM {} WHERE transfer_id = ?", TableOf(by));
  auto query = Query(*database_, sql.c_str(), id);
  return query.executeStep() ? query.getColumn(0).getString() : "";
}

void Players::KeepReply(const RequestId& request, const Json& reply, DateTime now) {
  constexpr int mostKept = 8;            // more than a client has in flight
  constexpr int64_t mostSince = 10'000;  // a stranger's reply goes when so many have come since
  constexpr int mostDays = 30;
  constexpr std::string_view dayForm = "yyyy-MM-dd";
  // Throws for a request that has a reply already, so ask FindReply first.
  Query(*database_, "INSERT INTO kept_replies VALUES (?, ?, ?, ?, ?)", request.uid, request.did, request.key,
        now.ToText(dayForm), reply.Write())
      .exec();
  const int64_t row = database_->getLastInsertRowid();
  // LIMIT -1 means no limit: from the newest on, all after the eighth go.
  Query(*database_,
        "DELETE FROM kept_replies WHERE rowid IN "
        "(SELECT rowid FROM kept_replies WHERE uid = ? AND did = ? ORDER BY rowid DESC LIMIT -1 OFFSET ?)",
        request.uid, request.did, mostKept)
      .exec();
  // Looks at one row only. Row numbers rise by one, so each row gets its turn: when row 10,005
  // comes, row 5 goes unless its uid and did are those of a player.
  Query(*database_,
        "DELETE FROM kept_replies WHERE rowid = ? AND NOT EXISTS "
        "(SELECT 1 FROM players WHERE players.uid = kept_replies.uid AND players.did = kept_replies.did)",
        row - mostSince)
      .exec();
  // Texts of this form sort as their dates do. On May 31 the limit is May 1, so replies of April
  // 30 and before go.
  Query(*database_, "DELETE FROM kept_replies WHERE day < ?", now.AddDays(-mostDays).ToText(dayForm)).exec();
}

std::optional<Json> Players::FindReply(const RequestId& request) {
  auto query = Query(*database_, "SELECT reply FROM kept_replies WHERE uid = ? AND did = ? AND key = ?", request.uid,
                     request.did, request.key);
  if (!query.executeStep()) return std::nullopt;
  return Json::Parse(query.getColumn(0).getString()).value();
}

}  // namespace Server
