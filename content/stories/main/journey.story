# The rest of part 1: one country a chapter.

== scenario_main_2-1 voiced 2章 第1話 | 一分もどる町
[scene bg_snow_1] [music north_bgm] [effect snow] [title]
ida (serious): ようこそ北の国へ。/到着が、一分早すぎますわ。
ida (serious, nod): ようこそ北の国へ。/到着が、一分早すぎますわ。
stella (surprise, question): いま、二回言った？
fiona (trouble): 時計塔になにか挟まって、/町じゅうが同じ一分をくり返してるの。
ida (shy, ears): おかげで、おやつの時間が/いつまでも来ませんの。

== scenario_main_2-2 voiced 2章 第2話 | 時計塔のおやつ
[scene bg_snow_3] [music mystery_bgm] [effect aurora] [title]
歯車のあいだで、かけらが眠っている。/持ち時間は、たったの一分。
? 60% 階段を駆けあがる
? 90% ハルドの笛で起こす
[won]
    [sound story_magic_se] hald (laugh, joy): 間に合ったぞ！　三時の鐘だ！
[lost]
    hald (trouble, ase): 惜しい！　……なあに、/同じ一分なら、いくらでもある。
    七回目で、ようやく三時の鐘が鳴った。
ida (smile, blush, onpu): では皆さま、おやつにいたしましょう。

== scenario_main_3-1 voiced 3章 第1話 | やまない雨
[scene bg_river_1] [music east_bgm] [effect rain_soft] [title]
lin (smile): 乗っていくかい。/この雨、もう十日も降りっぱなしさ。
suzune (pout, ikari): 風鈴が湿って、/「ちりん」が「ぼとん」になるのよ！
lin (normal, think): 雲の上で、誰か泣いてるみたいだねえ。
stella (worry, kiduki): ……あの泣きかた、ステラのかけらだ。

== scenario_main_3-2 voiced 3章 第2話 | 金魚の提灯
[scene bg_festival_3] [music night_bgm] [title]
tsukiha (normal): 迷子には、目印がいる。
ツキハの描いた金魚が提灯を抜け出して、/雲の上まで、光の道をつくった。
[sound story_magic_se] [effect hanabi2]
stella (laugh, joy): おりてきた！　もう泣かないでね。
tsukiha (trouble, tameiki): ……金魚は、おりてこない。

== scenario_main_4-1 voiced 4章 第1話 | 予告状は三枚
[scene bg_fair_2] [music west_bgm] [title]
berna (laugh, wave): 今夜の目玉は、観覧車のてっぺんの星！/しかも、怪盗の予告状つきよ。
quill (worry): ぼ、ぼくは怖くないよ。
"ピコ": ウソだね！　ひざが笑ってるぜ！
berna (trouble, ase): ちなみに予告状は三枚。/二枚は、日にちの訂正ね。

== scenario_main_4-2 voiced 4章 第2話 | 怪盗の言いぶん
[scene bg_fair_3] [music tense_bgm] [title]
corvo (laugh, bow, kira): 遅かったな！　かけらは我が手に！
? どうして光を集めるの？
    corvo (serious): ……月のない晩に、/眠れない子がいるからさ。
? ごはん代がまだです
    corvo (surprise, shock): うっ。……あのシチューは、うまかった。
[music sad_bgm] stella (smile): お空に帰ったら、ステラが毎晩照らすよ。
corvo (shy, ears): ふん。ならば、貸しておいてやる。

== scenario_main_5-1 voiced 5章 第1話 | 海の底の星
[scene bg_beach_1] [music south_bgm] [title]
sol (smile): 魚たちのうわさだと、/最後のかけらは、大きな貝の枕になってる。
palma (laugh, onpu): ほな、うちの果物と交換してもらお。
[scene bg_beach_3 close] [effect suityu]
貝は、マンゴー三つで手を打った。
stella (worry): これで五つ。……帰れちゃうんだ。

== scenario_main_5-2 voiced 5章 第2話 | ほしあかりの栞
[scene bg_lighthouse_3] [music night_bgm] [effect kinkira] [title]
stella (cry): ねえ、{name}。/お話が終わったら、忘れちゃう？
? 忘れないよ
    stella (smile, blush): ……うん。知ってた。
? 栞をはさんでおく
    stella (laugh, blush): そっか。それなら、続きから会えるね。
[sound story_magic_se] [still story_still_stella open]
stella: いってきます！
その晩から、港の空には/少しだけ低いところに光る星がある。
