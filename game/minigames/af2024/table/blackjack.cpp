/*
 * Moves the card table from state to state: Action does the work of one state and returns the
 * next. StartHand saves the hand, starts it on the server and deals it; the turns then alternate
 * until Result judges the hand, reports it and deletes the stored copy. The result is known before
 * the table shows it, and NextTurn uses it to choose between another turn of the player and
 * showing the dealer's remaining cards. Where the game must not go on, the task waits without end,
 * so no next state is returned.
 */
#include "minigames/af2024/table/blackjack.h"

#include "core/random.h"
#include "framework/windows/dialog.h"
#include "minigames/af2024/af2024_util.h"
#include "minigames/af2024/debug/debug_data.h"
#include "net/april_fool_api.h"
#include "net/post_and_wait.h"
#include "util/storage/settings.h"
#include "util/text.h"

using namespace Manager;

namespace Af2024::InGame {

using enum GameStatus;

// ---- the server

static Task<> UntilTheSceneEnds() {
  co_await Until([] { return false; });
}

static Task<> Send(ApiRecord request) {
  if (!co_await PostAndWait(std::move(request))) co_await UntilTheSceneEnds();
}

Task<> AF2024GameAPI::StartAPI() {
  if (Af2024Util::DateChangeCheck(true)) co_await UntilTheSceneEnds();
  const std::string seed = data.GenerateCardSeed();
  const bool isSpecial = data.IsSpecialStage();
  // Shared with Send, because the reply is read from the request's own fields afterwards. The
  // special stage sends the multiple instead of a dealer and a bet.
  const auto start = std::make_shared<AF2024GameStartAPI>(
      isSpecial ? AF2024GameStartAPI(data.BetRate, seed) : AF2024GameStartAPI(data.CharacterID, data.BetCoin, seed));
  co_await Send(start);
  Af2024Info& state = Af2024Util::TheData().Info;
  state.currentCoinCount = start->CoinCountAfterBet;
  // TotalCoin selects the dealer's odds in Generate, so it is kept with the hand for a resumed
  // game.
  state.totalEarnedCoinCount = data.TotalCoin = start->TotalEarnedCoinCount;
  data.IsUserNaturalBlackJack = start->PlayerNaturalBlackjackFlag;
  data.IsCharacterNaturalBlackJack = start->CharacterNaturalBlackjackFlag;
}

Task<> AF2024GameAPI::ResultAPI(ResultType result) {
  const auto report = std::make_shared<AF2024ResultAPI>(int(result), data.GetPlayRecord());
  co_await Send(report);
  Data& game = Af2024Util::TheData();
  game.Info.currentCoinCount = report->CoinCountAfterResult;
  game.Info.totalEarnedCoinCount = game.MemberCard->TotalEarnedCoinCount;
}

Task<> AF2024GameAPI::Reset() {
  if (Af2024Util::DateChangeCheck(true)) co_await UntilTheSceneEnds();
  co_await Send(AF2024ResetAPI());
}

// For developers: plays without the server, and without moving coins.
class AF2024GameLocalAPI : public AF2024GameAPI {
 public:
  using AF2024GameAPI::AF2024GameAPI;
  Task<> StartAPI() override {
    constexpr int testNBRate = 30;
    co_await Seconds(1);
    const Af2024InGameDebugData debug;
    const Hands test = GenerateTestHand(debug.CardOverride);
    const auto isNatural = [&](const CardHand& hand) {
      // Without given cards, draws of 1 to 29 count as a natural blackjack; with them, the first
      // two cards decide.
      return debug.CardOverride.empty() ? Random::Shared().Int(1, 101) < testNBRate : hand.Sum(2) == Blackjack;
    };
    data.IsUserNaturalBlackJack = isNatural(test.user);
    data.IsCharacterNaturalBlackJack = isNatural(test.character);
  }
  Task<> ResultAPI(ResultType) override { co_await Seconds(1); }
  Task<> Reset() override { co_return; }
};

// ---- the rules

Af2024InGameBlackjack::Af2024InGameBlackjack(BlackJackData& data, InGameInfo& info) : data(data), info(info) {
  if (Af2024InGameDebugData().IsLocalMode)
    api = std::make_unique<AF2024GameLocalAPI>(data);
  else
    api = std::make_unique<AF2024GameAPI>(data);
  InitRank();
}

Task<InGameState> Af2024InGameBlackjack::Action(InGameState state) {
  using enum InGameState;
  switch (state) {
    case Init:
      co_return Betting;
    case LoadInit:
      co_return co_await Resume();
    case RestartInit:
      // The special stage keeps the earlier bet, so it skips the betting.
      co_return data.IsSpecialStage() ? Start : Betting;
    case Betting:
      data.BetRate = 0;
      data.StartSession();
      co_return Start;
    case Start:
      co_return co_await StartHand();
    case StartPlay:
      co_return info.hands->user.SumShown() < Blackjack ? Play : Hit;
    case Play:
      co_return NextTurn();
    case UserTurn:
      co_return co_await AwaitUser();
    case Hit:
      co_return co_await TakeCard();
    case Stand:
      // The result is settled first; the dealer's cards are then shown one per round of
      // CharacterTurnStart, CharacterTurnEnd and Play until none is left unshown.
      co_await Result();
      co_return UserTurnEnd;
    case UserTurnEnd:
      co_return CharacterTurnStart;
    case CharacterTurnStart:
      info.hands->character.Draw();
      co_return CharacterTurnEnd;
    case CharacterTurnEnd:
      co_return Play;
    case NBStart:
      co_return data.IsUserNaturalBlackJack ? NBUser : NBChara;
    case NBUser:
      co_return NBUserEnd;
    case NBUserEnd:
    case NBChara:
      co_return ResultScreen;
    case ResultScreen:
      co_return ResultEnd;
    case ResultEnd:
      co_return data.gameStatus == NormalStageWithSpecial ? SpecialStageWindow : RankUpCheck;
    case SpecialStageWindow:
      // A status other than SpecialStageReady counts as declining, and the server is asked to
      // reset the game.
      if (data.gameStatus == SpecialStageReady) co_return SpecialStageStart;
      co_await api->Reset();
      co_return SpecialStageCancel;
    case SpecialStageStart:
      data.StartSession();
      co_return RestartInit;
    case SpecialStageCancel:
      co_return RankUpCheck;
    case RankUpCheck:
      co_await OpenRankUpWindow();
      co_return ResultEndWait;
    case ResultEndWait:
      co_return RestartInit;
  }
}

// ---- the deal

void Af2024InGameBlackjack::Generate() {
  // Rebuilds the same hand from the same data, which is why a stored game needs no cards. The
  // natural flags, TotalCoin and HitCount must be set before: with a HitCount of 2, the opening is
  // followed by two replayed hits.
  const Af2024InGameDebugData debug;
  const HitProbTable& odds = *Af2024Util::TheData().HitProb;
  info.Result = ResultType::None;
  info.hands.emplace(Deal{.seed = data.SessionID(),
                          .isUserNatural = data.IsUserNaturalBlackJack,
                          .isCharacterNatural = data.IsCharacterNaturalBlackJack,
                          .houseDraws = debug.IsLocalMode && debug.CharaDrawRate >= 0
                                            ? std::vector<HitProbTable::Info>{{0, 20, debug.CharaDrawRate}}
                                            : odds.GetGroup(data.TotalCoin),
                          .first = CardHand::Parse(debug.IsLocalMode ? debug.CardOverride : "")});
  info.hands->ShowOpening();
  for (int hit = 0; hit < data.HitCount; ++hit) info.hands->Hit();
  info.Log(fmt::format("Generated: {} {}", info.hands->user.ToString(), info.hands->character.ToString()));
}

// Saves the game before the request. If the program ends here, the player can send the start again without paying
// twice.
Task<InGameState> Af2024InGameBlackjack::StartHand() {
  // Flags and hits of the previous hand must not reach the saved record; StartAPI sets the flags
  // anew.
  data.HitCount = 0;
  data.IsUserNaturalBlackJack = data.IsCharacterNaturalBlackJack = false;
  data.Save(Ready);
  co_await api->StartAPI();
  // The special stage is tested first, so a natural blackjack in it doesn't lead to another one.
  data.gameStatus = data.IsSpecialStage()         ? SpecialStage
                    : data.IsUserNaturalBlackJack ? NormalStageWithSpecial
                                                  : NormalStage;
  data.Save(data.gameStatus);
  Generate();
  co_return co_await AfterDeal();
}

Task<InGameState> Af2024InGameBlackjack::AfterDeal() {
  // A natural blackjack on either side ends the hand before any turn, so it is reported before
  // NBStart shows the cards.
  if (!data.IsUserNaturalBlackJack && !data.IsCharacterNaturalBlackJack) co_return InGameState::StartPlay;
  co_await Result();
  co_return InGameState::NBStart;
}

Task<InGameState> Af2024InGameBlackjack::Resume() {
  const SavedHand saved = BlackJackData::Saved();
  if (saved.status == Ready) co_return InGameState::Start;  // the reply to the start was lost
  Generate();
  const InGameState next = co_await AfterDeal();
  // AfterDeal has already reported a natural blackjack, so it must not be reported again below.
  if (next == InGameState::NBStart || !saved.isDecided) co_return next;
  // A decided hand is reported again, as the program may have ended before the reply. Play then
  // finds the result set and shows the rest of the dealer's cards.
  co_await Result();
  co_return InGameState::Play;
}

void Af2024InGameBlackjack::TakeBackPayout() {
  // Works out the payout from the rebuilt hand, since the stored record holds no result, and
  // lowers only this device's count.
  Generate();
  const auto stage = data.IsSpecialStage() ? ReturnRate::Stage::Special : ReturnRate::Stage::Normal;
  Data& game = Af2024Util::TheData();
  game.Info.currentCoinCount -= int(game.ReturnRate->GetPayout(stage, info.hands->Judge(), data.Stake()));
}

// ---- the turns

InGameState Af2024InGameBlackjack::NextTurn() {
  UserAction = IsDrawEnum::None;  // the player may press a button from the next state on
  if (info.Result == ResultType::None) return InGameState::UserTurn;
  return info.hands->character.HasUnshown() ? InGameState::CharacterTurnStart : InGameState::ResultScreen;
}

Task<InGameState> Af2024InGameBlackjack::AwaitUser() {
  co_await Until([this] { return UserAction != IsDrawEnum::None; });
  co_return UserAction == IsDrawEnum::Hit ? InGameState::Hit : InGameState::Stand;
}

Task<InGameState> Af2024InGameBlackjack::TakeCard() {
  // Counted before saving, so a resumed hand replays this card too.
  ++data.HitCount;
  info.hands->user.Draw();
  // At 21 or more the player has no further choice: 15 and a 4 is saved and goes on, while 15 and
  // a 6 goes to Result, which saves the hand itself.
  if (info.hands->user.SumShown() < Blackjack)
    data.Save(data.gameStatus);
  else
    co_await Result();
  co_return InGameState::UserTurnEnd;
}

Task<> Af2024InGameBlackjack::Result() {
  info.Result = info.hands->Judge();
  info.Log(fmt::format("Result: {}", int(info.Result)));
  // Marked as decided before the request: if the program ends during it, the hand resumes with its
  // result rather than with a new choice.
  data.Save(data.gameStatus, true);
  co_await api->ResultAPI(info.Result);
  // NormalStageWithSpecial stays, because ResultEnd needs it to offer the special stage.
  if (data.gameStatus != NormalStageWithSpecial) data.gameStatus = Ready;
  // Comes after the reply, since the stored hand is needed to report again.
  BlackJackData::Delete();
  if (Af2024Util::DateChangeCheck(true)) co_await UntilTheSceneEnds();
}

// ---- a new rank

static MemberRank Rank() {
  const Data& game = Af2024Util::TheData();
  return game.Global->GetMemberRank(game.Info.totalEarnedCoinCount);
}

static void KeepShownRank() {
  Util::SaveInt(Util::PPKeys::AF2024_RANK_UP_SHOW, int(Rank()));
  Util::Save();
}

// On a new device, treats the current rank as already announced.
void Af2024InGameBlackjack::InitRank() {
  if (!Util::HasKey(Util::PPKeys::AF2024_RANK_UP_SHOW)) KeepShownRank();
}

Task<> Af2024InGameBlackjack::OpenRankUpWindow() {
  if (int(Rank()) == Util::LoadInt(Util::PPKeys::AF2024_RANK_UP_SHOW, 0)) co_return;
  const std::string most = Af2024Util::Get3DigitString(Af2024Util::TheData().Global->GetBetMaxCoin(Rank()));
  co_await Dialog::Notice("確認", fmt::format("会員ランクが上がりました！\nコインを{}まで賭けられます",
                                              StringExtension::ToRed("最大" + most + "枚")))
      .BlueTitle()
      .Sound(CommonSE::af2024_enter_se)
      .Ask();
  // Stored after the dialog, so if the program ends while it is open, the rank is announced again
  // next time.
  KeepShownRank();
}

}  // namespace Af2024::InGame
