// Asks the account service. Returns its answer, or null once the page says what went wrong. Until then the page takes no
// further touch.
async function ask(path, body) {
  const reasons = [  // the third names what the player has to fill in then
    ["wrong mail", "メールアドレスかパスワードが\nちがいます。", "#sign-in"],  // the account may have changed since
    ["no mail address", "メールアドレスを確認してください。"],
    ["too short", "パスワードは8文字以上で\n入力してください。"],
    ["another player", "この dedo ID は、\n別のゲームデータと連携しています。"],
    ["linked already", "このゲームデータは連携済みです。\nいまの dedo ID も入力してください。\nお忘れの方は、\n「ほかの方法で引き継ぐ」へどうぞ。", "#former"],
    ["page has expired", "このページはもう使えません。\nゲームを起動しなおして、\nメニューからひらいてください。"],
    ["unknown code", "シリアルコードがちがいます。"],
    ["code is used up", "このシリアルコードは入力済みです。\n特典は、ゲームに届けてあります。"],
    ["allowance is used up", "今月の購入限度額を超過しています。"],
    ["date of birth", "先にゲームのマナ石ショップで、\n生年月日を入力してください。"],
  ];
  const focused = document.activeElement;
  document.body.inert = true;  // takes the focus away
  try {
    const response = await fetch(
      "/api/account/" + path, {method: "POST", body: JSON.stringify(body), signal: AbortSignal.timeout?.(30_000)});
    const answer = await response.json();
    if (response.ok && answer.status == 0) return answer;
    const found = reasons.find(([reason]) => answer.debug?.message.includes(reason));
    if (found?.[2]) document.querySelector(found[2]).hidden = false;
    say(found ? found[1] : "うまくいきませんでした。\n時間をおいて、\nもう一度お試しください。");
  } catch {
    say("通信できませんでした。\nもう一度お試しください。");
  } finally {
    document.body.inert = false;
    focused.focus({preventScroll: true});
  }
  return null;
}

function say(text, isNews = false) {
  const notice = document.querySelector("#notice");
  notice.textContent = text;
  notice.classList.toggle("news", isNews);
  notice.animate({opacity: [0, 1]}, 500);  // the second wrong password gets an answer, too
  notice.scrollIntoView({block: "nearest"});
}

// What the player has typed or pasted into a form, without the slips that nobody sees: full-width letters, blanks around.
// A password counts as it was typed.
const entriesOf = form => Object.fromEntries([...new FormData(form)].map(
  ([name, text]) => [name, form.elements[name].type == "password" ? text : text.normalize("NFKC").trim()]));

// So that players see whether a page is about their own game: its address, or the account's link, may be a stranger's.
const ownerOf = ({name, friend_id}) => `${name}さん\u200b（フレンドID\u00a0${friend_id}）`;

const signIn = () => entriesOf(document.querySelector("#sign-in"));
