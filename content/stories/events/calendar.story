# The stories of the events that come round again and again.

== scenario_event_106-1 迷子の風船便
[music calm_bgm] [title] [scene bg_harbour_1]
朝の港に、赤い風船がひとつ。/糸の先には、手紙が結んであった。
balto (left, think): 宛名は「てっぺんのひとへ」。/番地も、町の名もありません。
balto (trouble): ……問題は、どのてっぺんか、ですね。
gil (right, laugh, kira): てっぺん？　なら話は早いぜ！/空のことは、オレの気球に聞きな！
balto (normal, bow): 速達でお願いします。/……あの、安全なほうの速達で。

== scenario_event_106-2 空の上の宛名
[music happy_bgm] [title] [scene bg_sky_1]
gil (right, smile): 山のてっぺん、煙突のてっぺん、/風見鶏のてっぺん。全部はずれか！
balto (left, trouble, ase): 風見鶏さんには、受け取りを/断られてしまいました。
ふいに、手紙の角から砂糖の粉がこぼれた。
balto (surprise, kiduki): これは綿あめです。/差出人は、お祭りの日の子どもですね。
gil (normal, think): 綿あめを持って、見上げるてっぺん……。
me: *灯台*じゃない？
gil (laugh): それだ！　面舵いっぱい！/……気球に舵はないけどな！

== scenario_event_106-3 いちばん高い郵便受け
[music night_bgm] [title] [scene bg_lighthouse_3]
灯台の窓を開けると、ミオリが立っていた。
miori (left, surprise): わたしに、ですか？
「いつも あかりを ありがとう。/　ふねのおとうさんが かえってきました」
miori (smile, blush): ……こんなに高いところまで、/よく届きましたね。
balto (right, smile, nod): 宛先は、ちゃんと合っていました。/番地がなくても、届くものですね。
次の朝、灯台のてっぺんには/小さな郵便受けがかかっていた。

== scenario_event_107-1 持ち主のいない箱
[music comic_bgm] [title] [scene bg_market_2]
年に一度の忘れもの市。/片方だけの手袋と、百本の傘が並ぶ。
nadia (right, normal): 持ち主が来なければ、夕暮れに値がつきます。/忘れものにも、旬がありますので。
ollie (left, surprise, bikuri): この箱、鍵穴が十個もあるよ！
nadia (think): 目方は、りんご三つ。/中の思い出は……量りきれません。
ollie (smile): じゃあ、ぼくらで開けてみよう！/持ち主が、わかるかもしれない。

== scenario_event_107-2 値札のない宝物
[music mystery_bgm] [title] [scene bg_market_3]
ollie (left, serious): 現像できたよ。……あれ？/箱の横に、知らない子が写ってる。
me: 明日の写真？
ollie (worry): うん。明日の朝、ここで泣いてるんだ。
nadia (right, serious): 泣き顔に、値はつけられません。
ナディアは、箱の値札を裏返した。/そこには「お預かり中」と書いてあった。
nadia (smile, wink): 店じまいを、少し遅らせましょうか。

== scenario_event_107-3 忘れものの帰り道
[music happy_bgm] [title] [scene bg_market_1]
朝いちばんに、女の子が駆けてきた。/箱の中身は、引っこし前の町の地図。
ollie (left, surprise): あれ？　泣いてるけど、笑ってる！
nadia (right, smile): 写真では、そこまで量れませんね。
ollie (laugh, kira): じゃあ今日のぶんを撮るよ！/忘れないように！
nadia (normal, nod): ええ。忘れても、市が立ちますから。

== scenario_event_109-1 最後のひと皿
[music comic_bgm] [title] [scene bg_garden_2]
花園のお茶会に、最後のひと皿が残った。
kohaku (left, smile): ここは、おだんごだよね。/もちもちは、みんなを幸せにするもん。
margo (right, smile): あら。ケーキの香りこそ、/お茶会の主役ですわ。
teo (off): ドーナツだろ！　穴まで食える！
palma (off): うちは、冷たいアイスがええなあ。
margo (serious): ……よろしいですわ。/*投票*で決めましょう。

== scenario_event_109-2 はかりに乗らないもの
[music tense_bgm] [title] [scene bg_garden_1]
花壇の真ん中に、白い線が引かれた。
kohaku (left, serious): こっちは一歩も通さないよ。/お茶のおかわりは、別だけど。
margo (right, pout): そちらの風上には立ちませんわ。/……いい香りが、してしまいますもの。
me: 食べてみたいの？
margo (shy, blush): ひ、ひと串だけですわ。
線の上で、串とフォークが交換された。

== scenario_event_109-3 みんなの分のお茶
[music happy_bgm] [title] [scene bg_garden_2]
開票の日。花園には/四つのおやつが、山のように並んだ。
kohaku (left, laugh): 応援してたら、作りすぎちゃった！
margo (right, laugh, onpu): 勝ったチームは、お茶をそそぐ係。/負けたチームは、食べる係ですわ。
me: それ、負けたほうが得じゃない？
kohaku (surprise, bikuri): ……もう一回、投票しよう！

== scenario_event_111-1 とまった星座盤
[music mystery_bgm] [title] [scene bg_fair_3]
夜の遊園地で、星座盤だけが暗い。/回すはずの鐘が、鳴らないのだ。
berna (left, trouble): 一曲弾けば動くのよ、いつもなら。/今夜は、うんともすんとも。
suzune (right, think): 見せてごらん。……鐘の舌がないわ。/風鈴なら、短冊をなくしたのと同じよ。
berna (smile, wink): つまり、歌う気はあるのね。/なら、舞台を用意しなきゃ。

== scenario_event_111-2 星座をつなぐ順番
[music calm_bgm] [title] [scene bg_fair_3]
星座盤の穴に、ガラスの星をはめていく。
suzune (right, serious): 熱いうちに、三つ数えて入れるの。/四つ目は、割れる音よ。
berna (left, think): 五つ並ぶと、ほら。/星座が、ひとふし歌ったわ。
me: 縦でも、ななめでもいいみたい。
suzune (laugh, kira): それなら早い者勝ちね！/次の星、焼いてくる！

== scenario_event_111-3 夜空の回しかた
[music night_bgm] [title] [scene bg_fair_3]
最後の星は、空の色をしていた。
suzune (right, shy): ……ほんとは、失敗作なの。/空気の粒が、入っちゃって。
berna (left, smile): 粒のおかげで、またたくのよ。/主役は、あの星で決まりね。
鐘が鳴る。星座盤が回りだし、/遊園地の上で、夜空もゆっくり回った。
berna (laugh, joy): さあ、一周十五分！/流れ星は、途中乗車もどうぞ。
