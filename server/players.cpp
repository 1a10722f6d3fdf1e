#include "server/players.h"

#include <SQLiteCpp/Statement.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>

#include "core/crypto.h"
#include "core/random.h"

namespace Server {

namespace {

constexpr const char* layout = R"(
CREATE TABLE IF NOT EXISTS players (uid TEXT PRIMARY KEY, did TEXT NOT NULL, home TEXT NOT NULL);
CREATE TABLE IF NOT EXISTS transfers (transfer_id TEXT PRIMARY KEY, salt TEXT NOT NULL, digest TEXT NOT NULL,
  uid TEXT NOT NULL UNIQUE REFERENCES players ON DELETE CASCADE);
PRAGMA foreign_keys = ON;
)";

std::string Digest(const std::string& password, const std::string& salt) {
  constexpr int rounds = 100'000;
  std::string digest(32, '\0');
  PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                    int(salt.size()), rounds, EVP_sha256(), int(digest.size()),
                    reinterpret_cast<unsigned char*>(digest.data()));
  return ToHex(digest);
}

}  // namespace

void Player::SetUser(std::string_view member, Json value) {
  Json user = User();
  user.Set(member, std::move(value));
  home.Set("user", std::move(user));
}

Players::Players(const std::string& file) : database_(file, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE) {
  database_.exec(layout);
}

std::optional<Player> Players::Find(const std::string& uid) {
  SQLite::Statement query(database_, "SELECT did, home FROM players WHERE uid = ?");
  query.bind(1, uid);
  if (!query.executeStep()) return std::nullopt;
  return Player{uid, query.getColumn(0), Json::Parse(query.getColumn(1).getString()).value()};
}

void Players::Save(const Player& player) {
  SQLite::Statement query(database_,
                          "INSERT INTO players (uid, did, home) VALUES (?, ?, ?) "
                          "ON CONFLICT (uid) DO UPDATE SET did = excluded.did, home = excluded.home");
  query.bind(1, player.uid);
  query.bind(2, player.did);
  query.bind(3, player.home.Write());
  query.exec();
}

void Players::Delete(const std::string& uid) {
  SQLite::Statement query(database_, "DELETE FROM players WHERE uid = ?");
  query.bind(1, uid);
  query.exec();
}

void Players::SetPassword(const std::string& uid, const std::string& transferId, const std::string& password) {
  const std::string salt = std::to_string(SecureNumber()) + std::to_string(SecureNumber());
  SQLite::Statement query(database_, "REPLACE INTO transfers (transfer_id, salt, digest, uid) VALUES (?, ?, ?, ?)");
  query.bind(1, transferId);
  query.bind(2, salt);
  query.bind(3, Digest(password, salt));
  query.bind(4, uid);
  query.exec();
}

std::optional<Player> Players::FindByTransfer(const std::string& transferId, const std::string& password) {
  SQLite::Statement query(database_, "SELECT uid, salt, digest FROM transfers WHERE transfer_id = ?");
  query.bind(1, transferId);
  if (!query.executeStep()) return std::nullopt;
  const std::string kept = query.getColumn(2), given = Digest(password, query.getColumn(1));
  if (CRYPTO_memcmp(kept.data(), given.data(), given.size()) != 0) return std::nullopt;
  return Find(query.getColumn(0));
}

}  // namespace Server
