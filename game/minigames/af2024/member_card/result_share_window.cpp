/*
 * Shows the player's member card and shares a picture of it with a text. The button takes the card
 * from the game's data and opens a new window, which keeps its own copy. Open fills in the totals
 * and then the latest game before the window appears, and the share text later reads the
 * opponent's name back from the filled window. Colours, sprites and names are looked up by rank,
 * counting from one.
 */
#include "minigames/af2024/member_card/result_share_window.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "minigames/af2024/af2024_util.h"
#include "minigames/af2024/member_card/member_card_button.h"
#include "minigames/af2024/rules/deal.h"
#include "minigames/common/share_result.h"
#include "resources/audio_manager.h"

namespace Af2024 {

using Af2024Util::Get3DigitString, InGame::ThisResult;

static const KnownComponent<Af2024ResultShareWindow> knownAf2024ResultShareWindow;
static const KnownComponent<Af2024MemberCardButton> knownButton;

// Indexed by rank minus one, like the colours in SetCardContents, so the order must follow
// MemberRank.
constexpr std::string_view rankNames[] = {"シルバー", "ゴールド", "ブラック"};

// ---- the button

void Af2024MemberCardButton::SetMemberCardButtonSprite() {
  // Without a card the picture keeps the sprite it has.
  if (const auto& card = Af2024Util::TheData().MemberCard)
    picture->SetSprite(Af2024Util::GetRankElement(memberCardIconSprites, card->UserMemberRank));
}

void Af2024MemberCardButton::Open() {
  using FromType = Af2024ResultShareWindow::FromType;
  const auto& card = Af2024Util::TheData().MemberCard;
  // The card is tested first, so the date isn't checked when there is nothing to open. On a new
  // day no window is made, since the dialog of the check leads to the title.
  if (card && !Af2024Util::DateChangeCheck(false))
    Instantiate<Af2024ResultShareWindow>(&object.GetInParents<Canvas>()->object)
        .Open(*card, isGamePlayResult ? FromType::GamePlayResult : FromType::AFTop);
}

void Af2024MemberCardButton::Describe(Description& d) {
  using T = Af2024MemberCardButton;
  d.Members<&T::picture, &T::memberCardIconSprites, &T::isGamePlayResult, &T::Open>();
}

// ---- the card

void Af2024ResultShareWindow::Open(const MemberCardInfo& info, FromType shareWindowFromType) {
  // The copy must be set before SetCardContents and SetLatestResult, which both read it without
  // testing whether it is there.
  memberCardInfo = info;
  fromType = shareWindowFromType;
  gameTopText->SetText(fromType == FromType::AFTop ? "もどる" : "トップへ");
  SetCardContents();
  SetLatestResult();
  Manager::AudioManager::Instance()->PlaySe("24af_minigame_membercard_open_se");
  window->Open();
}

void Af2024ResultShareWindow::Close() { CloseAndDestroy(*window, object); }

void Af2024ResultShareWindow::OnGameTopButton() {
  const bool leavesTable = fromType == FromType::GamePlayResult;
  // The end of the event matters only when leaving the table; on the top screen only the date is
  // checked. If the check returns true, its dialog takes over and this window is left as it is.
  if (Af2024Util::DateChangeCheck(leavesTable)) return;
  if (leavesTable)
    Af2024Util::ReturnOpenTopScene();
  else
    Close();
}

void Af2024ResultShareWindow::SetCardContents() {
  constexpr int mostCoins = 999'999'999;
  constexpr Colour colours[] = {{0.13f, 0.13f, 0.14f, 1}, {0.13f, 0.08f, 0, 1}, {1, 0.94f, 0.81f, 1}};
  constexpr Colour binders[] = {{0.66f, 0.71f, 0.8f, 1}, {0.8f, 0.62f, 0.3f, 1}, {0.22f, 0.2f, 0.27f, 1}};
  const MemberCardInfo& card = *memberCardInfo;
  const MemberRank rank = card.UserMemberRank;
  binderBackImage->SetColour(binders[int(rank) - 1]);
  // Caps the count at five digits: 123,456 games are shown as 99999.
  const auto games = [](int count) { return std::to_string(std::min(count, 99'999)); };
  plateImage->SetSprite(Af2024Util::GetRankElement(plateSprites, rank));
  rank3BgEffect->SetActive(rank == MemberRank::Three);
  rankText->SetText(std::string(rankNames[int(rank) - 1]));
  playerNameText->SetText(card.UserName);
  totalCoinNumText->SetText(Get3DigitString(std::min(card.TotalAccumulatedCoinCount, mostCoins)));
  resultWinNumText->SetText(games(card.TotalWinNum));
  resultLoseNumText->SetText(games(card.TotalLoseNum));
  resultDrawNumText->SetText(games(card.TotalDrawNum));
  for (const auto& text : cardTexts) text->SetColour(colours[int(rank) - 1]);
}

// The sign is written separately, so the number is formatted without its own: -1200 becomes
// "ー1,200", and 0 becomes "＋0".
std::string GetEarnCoinText(int count) { return (count < 0 ? "ー" : "＋") + Get3DigitString(std::abs(count)); }

void Af2024ResultShareWindow::SetLatestResult() {
  const MemberCardInfo::PlayRecord& latest = memberCardInfo->LatestPlayRecord;
  const ThisResult result = InGame::GetThisResult(true, latest.result_type);
  // The ID must be at least 1 because the icon is looked up at the ID minus one.
  const bool hasPlayed = int(latest.char_id) >= 1 && result != ThisResult::None;
  // A win gives index 0, so the images must be in the order of ThisResult.
  ShowOnly(latestResultImages, int(result) - int(ThisResult::Win));
  charaCommentObj->SetActive(hasPlayed);
  SetUsable(*shareButton, hasPlayed);
  // The texts and the icon below keep their old contents here; the comment is hidden and sharing
  // is disabled instead.
  if (!hasPlayed) return;
  const int rank = int(memberCardInfo->UserMemberRank) - int(MemberRank::One);
  // Rank One adds 0 and gives ShareRankOne, rank Two adds 1 and gives the value after it, so the
  // entries for the ranks must stay consecutive in AF2024TextType.
  const auto comment = AF2024TextType(int(AF2024TextType::ShareRankOne) + rank);
  latestCharaText->SetText(Manager::Store().chara_info_table->GetCharaInfo(latest.char_id).chara_name);
  latestGetCoinText->SetText(GetEarnCoinText(latest.coin_count_diff));
  charaIconImage->SetSprite(charaIconSprites.at(int(latest.char_id) - 1));
  charaCommentText->SetText(Af2024Util::TheData().Text->GetTextInfo(comment, latest.char_id).message);
}

// ---- sharing

std::string Af2024ResultShareWindow::GetShareText() const {
  const MemberCardInfo& card = *memberCardInfo;
  const int won = card.LatestPlayRecord.coin_count_diff;
  // Relies on SetLatestResult having set the opponent's name. The coins are written without a
  // sign, since the sentence says whether they were won or lost: a change of -1200 gives "1,200".
  const std::string coins = Get3DigitString(std::abs(won)), opponent = latestCharaText->GetText();
  std::string text = fmt::format("ちびちびテーブル会員証\n{} {}枚\n{}との勝負", rankNames[int(card.UserMemberRank) - 1],
                                 Get3DigitString(card.TotalAccumulatedCoinCount), opponent);
  switch (InGame::GetThisResult(true, card.LatestPlayRecord.result_type)) {
    case ThisResult::Win:
      text += fmt::format("で{}枚のコインを手に入れた！\n次もこの調子で！", coins);
      break;
    case ThisResult::Lose:
      text += fmt::format("で{}枚のコインを失った……。\n次こそは！", coins);
      break;
    default:
      text += "は引き分け！\nいい勝負だった！";
  }
  return text + " #るみばね";
}

void Af2024ResultShareWindow::OnShareButton() { StartTask(ShareResult(screenShotCanvas, 0.8, GetShareText())); }

void Af2024ResultShareWindow::Describe(Description& d) {
  using T = Af2024ResultShareWindow;
  d.Members<&T::window, &T::screenShotCanvas, &T::shareButton, &T::binderBackImage, &T::plateImage, &T::charaIconImage,
            &T::plateSprites, &T::charaIconSprites, &T::rank3BgEffect, &T::charaCommentObj, &T::rankText,
            &T::playerNameText, &T::totalCoinNumText, &T::resultWinNumText, &T::resultLoseNumText,
            &T::resultDrawNumText, &T::latestCharaText, &T::latestGetCoinText, &T::charaCommentText, &T::cardTexts,
            &T::latestResultImages, &T::gameTopText>();
  d.Members<&T::Close, &T::OnGameTopButton, &T::OnShareButton>();
}

}  // namespace Af2024
