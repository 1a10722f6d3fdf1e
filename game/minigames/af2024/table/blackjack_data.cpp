/*
 * Stores the current hand on the device and judges how an unfinished one continues. The record
 * holds no cards, only the seed, the natural flags, the hits and the coins from which the hand is
 * rebuilt. The decided flag and the status are stored beside it, and ComebackOf weighs all three
 * against the server's state.
 */
#include "minigames/af2024/table/blackjack_data.h"

#include "core/crypto.h"
#include "core/json.h"
#include "core/random.h"
#include "minigames/af2024/af2024_util.h"
#include "util/debug.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"
#include "util/storage/user_data.h"

namespace Af2024::InGame {

constexpr std::string_view LocalSettingsKey = "Af2024SaveData", decidedKey = "af2024_is_decided";

Comeback ComebackOf(const SavedHand& saved, GameStatus server) {
  using enum GameStatus;
  // Compares by the order of GameStatus, so a value inserted between these two would count as a
  // running game.
  const auto isPlaying = [](GameStatus status) { return status >= NormalStage && status <= SpecialStage; };
  if (server == Error) return Comeback::Lost;
  if (isPlaying(server)) {
    if (!saved.exists) return Comeback::Lost;
    if (saved.status == Ready) return Comeback::Start;
    if (saved.status != server) return Comeback::Lost;
    return saved.isDecided ? Comeback::Result : Comeback::Play;
  }
  // Neither side knows of a running game, so a hand saved as Ready whose start never reached the
  // server is dropped.
  if (!isPlaying(saved.status)) return Comeback::None;
  // The server has finished a game that this device still holds as running. That happens if the
  // program ends between the report and Delete.
  return saved.exists && saved.isDecided ? Comeback::Result : Comeback::Lost;
}

// ---- the deck

void BlackJackData::StartSession() { sessionID = Random::Shared().Int(INT32_MIN, INT32_MAX); }
std::string BlackJackData::GenerateCardSeed() const { return fmt::format("id:{}", sessionID); }

std::string BlackJackData::GetPlayRecord() const {
  // Read uses the same names, so a field changed here must change there too. gameStatus isn't part
  // of the record.
  return Json::Object({{"SessionID", sessionID},
                       {"IsUserNaturalBlackJack", IsUserNaturalBlackJack},
                       {"IsCharacterNaturalBlackJack", IsCharacterNaturalBlackJack},
                       {"HitCount", HitCount},
                       {"TotalCoin", TotalCoin},
                       {"CharacterID", CharacterID},
                       {"BetCoin", BetCoin},
                       {"BetRate", BetRate}})
      .Write();
}

// ---- the stored game, which is encrypted because it reveals the next cards

namespace {
struct SaveKey {
  // AES takes a vector of 16 bytes, hence the cut. The key depends on Did, so a record stored
  // under another value can't be read.
  Bytes key = Sha256(Util::Did()), vector = Sha256(LocalSettingsKey).substr(0, 16);
  operator AesKey() const { return {key, vector}; }
};
}  // namespace

static std::string Encipher(std::string_view text) { return ToBase64(Encrypt(text, SaveKey()).value()); }

static std::string Decipher(std::string_view text) {
  const auto bytes = FromBase64(text);
  return bytes ? Decrypt(*bytes, SaveKey()).value_or("") : "";
}

// Returns none if there is no stored game, or if it can't be read.
std::optional<BlackJackData> BlackJackData::Read() try {
  if (!Util::HasKey(LocalSettingsKey)) return {};
  const Json record = Json::Parse(Decipher(Util::LoadString(LocalSettingsKey))).value();
  BlackJackData hand;
  hand.sessionID = record.Int("SessionID");
  hand.IsUserNaturalBlackJack = record.Bool("IsUserNaturalBlackJack");
  hand.IsCharacterNaturalBlackJack = record.Bool("IsCharacterNaturalBlackJack");
  hand.HitCount = record.Int("HitCount");
  hand.TotalCoin = record.Int("TotalCoin");
  hand.CharacterID = Manager::CharaId(record.Int("CharacterID"));
  hand.BetCoin = record.Int("BetCoin");
  hand.BetRate = record.Int("BetRate");
  return hand;
} catch (const std::exception& error) {
  Debug::LogWarningFormat("The saved hand can't be read: {}", error.what());
  return {};
}

static void KeepStatus(GameStatus status) {
  Af2024Util::TheData().Info.game_status = status;
  Af2024Util::SetLocalGameStatus(status);
  // Comes last, so that it also writes out what Save or Delete has just changed.
  Util::Save();
}

void BlackJackData::Save(GameStatus known, bool isDecided) const {
  Util::SaveString(LocalSettingsKey, Encipher(GetPlayRecord()));
  Util::SaveInt(decidedKey, isDecided);
  KeepStatus(known);
}

static void DeleteSave() {
  Util::Delete(LocalSettingsKey);
  Util::Delete(decidedKey);
}

void BlackJackData::Delete() {
  DeleteSave();
  KeepStatus(GameStatus::Ready);
}

SavedHand BlackJackData::Saved() {
  return {.exists = Read().has_value(),
          .isDecided = Util::LoadInt(decidedKey, 0) != 0,
          .status = Af2024Util::LocalGameStatus()};
}

void BlackJackData::DataCheckAndLoad() {
  std::optional<BlackJackData> saved = Read();
  if (!saved) return;
  // The record carries no status, and copying it whole would set this one to Ready.
  saved->gameStatus = gameStatus;
  *this = *saved;
}

// Resets the status with the hand: a running status without a hand would make ComebackOf return
// Lost.
static const Util::OnUserDataWipe forget(Util::UserData::Cache, [] {
  DeleteSave();
  Af2024Util::SetLocalGameStatus(GameStatus::Ready);
});

}  // namespace Af2024::InGame
