let unanswered = {};  // keys by request: whoever tries again after a lost answer orders nothing twice

// Asks the account service. Returns its answer, or null once the page says what went wrong.
async function ask(path, body) {
  const reasons = [
    ["wrong mail", "メールアドレスかパスワードが\nちがいます。"],
    ["no mail address", "メールアドレスを確認してください。"],
    ["too short", "パスワードは8文字以上で\n入力してください。"],
    ["another player", "この dedo ID は、\n別のゲームデータと連携しています。"],
    ["unknown code", "シリアルコードがちがいます。"],
    ["used up", path == "serial" ? "このシリアルコードは入力済みです。" : "今月の購入限度額を超過しています。"],
    ["sold out", "この商品は購入済みです。"],
    ["date of birth", "先にゲームのマナ石ショップで、\n生年月日を入力してください。"],
  ];
  const text = JSON.stringify(body), request = path + text;
  const key = unanswered[request] ??= crypto.randomUUID();
  try {
    const response = await fetch("/api/account/" + path, {method: "POST", body: text, headers: {"Idempotency-Key": key}});
    const answer = await response.json();
    delete unanswered[request];
    if (response.ok) return answer;
    const found = reasons.find(([reason]) => answer.debug?.message.includes(reason));
    say(found ? found[1] : "うまくいきませんでした。\n時間をおいて、\nもう一度お試しください。");
  } catch {
    say("通信できませんでした。\nもう一度お試しください。");
  }
  return null;
}

function say(text, isNews = false) {
  const notice = document.querySelector("#notice");
  notice.textContent = text;
  notice.classList.toggle("news", isNews);
  notice.scrollIntoView({block: "nearest"});
}

// What the player has typed to sign in.
const signIn = () => Object.fromEntries(new FormData(document.querySelector("#sign-in")));
