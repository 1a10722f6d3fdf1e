/*
 * Builds two guided tours as lists of steps and hands them to the tutorial controller in the
 * store. A step has a line of speech and, where needed, positions, controls to highlight and
 * callbacks. The last step of each tour reports the new tutorial state to the server when it is
 * destroyed.
 */
#include "forging/top/guides.h"

#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"

namespace Forging {

using namespace Manager;

// Posts without waiting, so the tour's end isn't held up by the answer.
static void Report(TutorialUtil::ServerTutorialForging status) {
  ApiManager::Instance()->Post(TutorialUpdateAPI(status));
}

void OpenIntroduction(const TopParts& parts, Object* parent) {
  // Makes a callback that shows or hides the lock. It captures the lock itself rather than parts,
  // since the callback runs after this function has returned and parts may be gone by then.
  const auto showLock = [&lock = *parts.trialLock](bool isShown) {
    return Callback<>(lock, [&lock, isShown] { lock.SetActive(isShown); });
  };
  // The lock is hidden at the step that turns to the trials and comes back at the step about
  // ranks, so a change in the order of steps must keep these two in pairs. A step that replaces or
  // ends an earlier highlight sets return_all_images; the first highlight needs none. The times of
  // the leagues are fixed text here and don't follow the league data. Line breaks in the speech
  // are set by hand.
  Store().InitTutorialController(
      elderGuide,
      std::vector<MiniTutorialStep>{
          {.serifu = "賢者よ。\nなにやら戸惑っておるようじゃの。\nどれ、我らがこの場所を案内してやろう。",
           .mini_pos = {-27, 20},
           .serifu_pos_ref = PosRef::up},
          {.serifu = "ここは『鍛錬場』じゃ。\nそなたが育成した魔法使いたち……\n『覚醒キャラ』の訓練や力試しができる。"},
          {.serifu = "この場所で、我らは\n＜大いなる厄災＞との戦いに備え、\n鍛錬に励むのじゃが……。"},
          {.serifu = "ずばり、鍛錬の相手は\n我らのそっくりさん！"},
          {.serifu = "……もとい魔法使いたちの幻影と\n戦うことになる。\nほれ、最大の敵は己とよく聞くじゃろう？"},
          {.serifu = "ほほほ、だが怯える必要はない。\n鍛錬場も幻影も、魔法使いたちを鍛えるために\n"
                     "我らが魔法で作りだしたもの。"},
          {.serifu = "決してそなたを傷つけることはないからの。"},
          {.serifu = "では、具体的に見ていこう。\nまずは『訓練』の説明をしようかの。",
           .mini_pos = {-27, -290},  // below both buttons
           .serifu_pos_ref = PosRef::down,
           .highlight_images = {parts.practice}},
          {.serifu =
               "『訓練』では、\nもうひとりのそなた……ではなく、\n様々な賢者の幻影が率いる魔法使いたちと\n戦うのじゃ。"},
          {.serifu = "果たしてこの幻影は、過去いた賢者か、\nまだ見ぬ未来の賢者か……。"},
          {.serifu = "……なんて、深い意味はないから大丈夫！\nいいライバルだと思って、気軽にやってこ！",
           .is_merry = true},
          {.serifu = "次は、『力試し』の説明に移ろう。",
           .highlight_images = {parts.trial},
           .return_all_images = true,
           .pass_start_callback = showLock(false)},
          {.serifu = "『力試し』では、我らが作り出した\n魔法使いたちの幻影と戦うことになるが……。"},
          {.serifu = "そなたは我らが定める条件に沿って、\n戦う魔法使いたちを選ぶ必要がある。\n例えば……。"},
          {.serifu = "『北の国の魔法使いを3人つれてくること』\n『ミオリをつれてくること』"},
          {.serifu = "……みたいなことじゃ。\nそこそこ難題を押し付けるかもしれぬが、\n賢者ちゃんならできる、できる〜！"},
          {.serifu = "最後に、『ランク』の説明じゃ。",
           .mini_pos = {-27, -161},
           .serifu_pos_ref = PosRef::up,
           .highlight_images = {parts.sageLeague},
           .return_all_images = true,
           .pass_start_callback = showLock(true)},
          {.serifu = "こちらは\n『賢者リーグランク』と呼ばれるもの。\n訓練や力試し、\n厄災討伐の記録が記されておる。\n"
                     "勝敗に関わらず、\nランクが上がっていくのじゃ。"},
          {.serifu = "『賢者リーグランク』は、\n毎週月曜日の4時から\n次の週の月曜日の3時59分までを\n"
                     "区切りに集計される。\n賢者よ、要チェックじゃ！"},
          {.serifu = "一方、こちらは『訓練ウィナーランク』。\n訓練で勝利することで、\nランクが上がっていくのじゃ。",
           .highlight_images = {parts.winnerLeague},
           .return_all_images = true},
          {.serifu = "『訓練ウィナーランク』は1ヶ月ごとに\n集計されるそうじゃぞ。\nこちらも要チェックじゃ！"},
          {.serifu = "詳しいルールや報酬については、\n後で確認をすると良い。", .return_all_images = true},
          {.serifu = "それでは、さっそく訓練や力試しを\n始めるとしよう。",
           .destroy_callback = [] { Report(TutorialUtil::BeforePractice); }}},
      parent);
}

void OpenTrialGuide(const TrialParts& parts, Object* parent) {
  // The rewards are passed as a whole list, so one step can highlight several controls. After the
  // help button, the next step ends the highlight. The state reported at the end, BeforeTrial, is
  // the one that the tab "Mission" compares with to unlock the limited stages.
  Store().InitTutorialController(
      elderGuide,
      std::vector<MiniTutorialStep>{
          {.serifu = "おお、力試しに挑戦するのじゃな。\n力試しでは、条件に沿って\n魔法使いたちを編成する必要がある。",
           .mini_pos = {-260, 20},
           .serifu_pos_ref = PosRef::up},
          {.serifu = "挑戦条件は、\nステージを選択すると確認できる。\n後ほど確認してみるのじゃぞ。",
           .highlight_images = {parts.stage}},
          {.serifu = "編成に迷ったら、\n総合パワーの高い魔法使いを選んだり、\nオート編成を活用したりしてみると良い。"},
          {.serifu = "初めてクリアすると、\nさまざまな報酬を獲得することができるぞ！",
           .highlight_images = parts.rewards,
           .return_all_images = true},
          {.serifu = "もしルールが分からなくなったら、画面右上の\nヘルプをチェックじゃ！",
           .highlight_images = {parts.help},
           .return_all_images = true},
          {.serifu = "今すぐ挑戦！といきたいところじゃが、\nそなたにも都合というものがあるじゃろう。\n"
                     "準備ができてからまた来ればよい。",
           .return_all_images = true},
          {.serifu = "そなたが育てた魔法使いたちの力試し、\n楽しみにしておるぞ。",
           .destroy_callback = [] { Report(TutorialUtil::BeforeTrial); }}},
      parent);
}

}  // namespace Forging
