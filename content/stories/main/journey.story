# The rest of part 1: one country a chapter.

== scenario_main_2-1 第2章 第1話 | 一分もどる町
[scene bg_snow_1] [music north_bgm] [effect snow] [title]
雪をかきわけて、列車は北の終着駅に着いた。/駅の時計は、二時五十九分。
ketra (serious): ようこそ北の国へ。/到着が、一分早すぎるがの。
ketra (serious, nod): ようこそ北の国へ。/到着が、一分早すぎるがの。
stella (surprise, question): いま、二回言った？
dorin (trouble): 時計塔になにか挟まって、/町じゅうが同じ一分をくり返しておる。
ketra (shy, ears): おかげで、おやつの時間が/いつまでも来ぬのじゃ。
me: ふたりは、どうして平気なの？
ketra (serious): 三百年も時計屋をしておる。/もどる時間には、慣れっこじゃ。
dorin (smile, onpu): パン屋はの、同じくしゃみを/もう四千回しておる。ぜんぶ記録したぞ。
? 時計塔へ急ごう
    ketra (smile, nod): 話が早くて助かるのう。/十二秒の節約じゃ。
? まずパン屋さんにハンカチを
    dorin (trouble, no): 渡しても、一分でもどってしまうのじゃ。
[sound story_star_se] stella (surprise, kiduki): 聞こえた！　塔の上で、寝息がする！
見上げた時計の長い針が、十二に届きかけて/――また、ことりと後ろへもどった。

== scenario_main_2-2 第2章 第2話 | 時計塔のおやつ
[scene bg_snow_1] [music mystery_bgm] [effect snow] [title]
歯車のあいだで、かけらが眠っている。/持ち時間は、たったの一分。
hald (smile, wave): 話は聞いた！　階段は三百段。/俺の足で、五十八秒だ！
ketra (trouble, tameiki): かけらを抱えて降りる時間が、/入っておらぬぞ。
? 60% 階段を駆けあがる
? 90% ハルドの笛で起こす
[won]
    [sound story_magic_se] hald (laugh, joy): 間に合ったぞ！　三時の鐘だ！
[lost]
    hald (trouble, ase): 惜しい！　……なあに、/同じ一分なら、いくらでもある。
    七回目で、ようやく三時の鐘が鳴った。
ketra (smile, blush, onpu): では皆の衆、おやつにするのじゃ。
[scene bg_room_1] [music calm_bgm]
三日ぶんの三時が、いっぺんに来た。/テーブルは、ケーキで見えない。
stella (worry): この子、どうして時間を止めたのかな。
dorin (normal): 寝言で言うておった。/「朝になったら、星は消えちゃう」とな。
stella (smile, no): 消えないよ。見えなくなるだけ。/……ノアの受け売りだけどね。
[sound story_page_se] 白いページに、雪の町の午後がもどってきた。/残るかけらは、あと三つ。

== scenario_main_3-1 第3章 第1話 | やまない雨
[scene bg_river_1] [music east_bgm] [effect rain_soft] [title]
東の国は、川でできていた。/道だったところも、いまは川だ。
lin (smile): 乗っていくかい。/この雨、もう十日も降りっぱなしさ。
suzune (pout, ikari): 風鈴が湿って、/「ちりん」が「ぼとん」になるのよ！
lin (normal, think): 雲の上で、誰か泣いてるみたいだねえ。
stella (worry, kiduki): ……あの泣きかた、ステラのかけらだ。
me: 泣きかたで、わかるの？
stella (shy, ase): 息つぎのところで「ひっく」って言うの。/……ステラと、おんなじ。
kohaku (cry): 星が見えないと、金平糖が作れないよ。/お祭り、あしたなのに。
? 大声で呼んでみよう
    [shake] みんなで叫ぶと、雨が強くなった。
    lin (trouble, ase): おやおや。びっくりさせちまったね。
? 泣きやむまで待とう
    lin (smile, nod): 気が合うねえ。/でも、先に町がしずんじまうよ。
suzune (serious, think): 降りたいのに、降りる場所が見えないのよ。/……それなら、あの人の出番ね。

== scenario_main_3-2 第3章 第2話 | 金魚の提灯
[scene bg_festival_3] [music night_bgm] [effect rain_soft] [title]
祭りの晩。だれもいない通りで、/ひとりの絵師が提灯に向かっていた。
tsukiha (normal): 迷子には、目印がいる。
tsukiha (serious, think): ……だが、私の灯りは雨に弱い。
lin (smile, nod): 雨なら、あたしの傘があずかるよ。/百かぞえるあいだだけね。
suzune (laugh, kira): 雲は、あたしの風でこじあける！
me: {私}は、なにをすればいい？
tsukiha (smile): ……栞を、高く。/帰る場所は、おまえが示せ。
[leave] [effect rain_soft off] 風鈴が鳴り、雨がやみ、筆が走った。
ツキハの描いた金魚が提灯を抜け出して、/雲の上まで、光の道をつくった。
[sound story_magic_se] [effect hanabi2]
stella (laugh, joy): おりてきた！　もう泣かないでね。
tsukiha (trouble, tameiki): ……金魚は、おりてこない。
その夜から東の空には、/赤くてよく動く星座がひとつ増えた。
[sound story_page_se] 残るかけらは、あとふたつ。

== scenario_main_4-1 第4章 第1話 | 予告状は三枚
[scene bg_fair_2] [music west_bgm] [title]
西の国の遊園地は、旅をする。/追いつくまでに、駅を三つ乗りついだ。
berna (laugh, wave): 今夜の目玉は、観覧車のてっぺんの星！/しかも、怪盗の予告状つきよ。
quill (worry): ぼ、ぼくは怖くないよ。
"ピコ": うそピコ！　ひざが笑ってるピコ！
berna (trouble, ase): ちなみに予告状は三枚。/二枚は、日にちの訂正ね。
margo (normal, think): この便せん……シチューの香り。/それも、魔法舎のお鍋ですわ。
stella (surprise, bikuri): あ！　窓から落ちた人だ！
? 観覧車を見張ろう
    berna (laugh, nod): 特等席を用意するわ。/一周十五分、途中下車なしよ。
? シチューでおびき寄せよう
    margo (smile, onpu): 香りだけなら、すぐご用意できますわ。
[scene bg_fair_3] [music tense_bgm]
八時の鐘。遊園地じゅうの灯りが、/いっせいに消えた。
[sound story_crash_se] [shake]
"暗やみの声" (corvo): いたっ。……だれだ、/こんなところにベンチを置いたのは！

== scenario_main_4-2 第4章 第2話 | 怪盗の言いぶん
[scene bg_fair_3] [music comic_bgm] [title]
灯りがもどると、観覧車のてっぺんに/すねをさする人影があった。
corvo (laugh, bow, kira): 遅かったな！　かけらは我が手に！
berna (laugh, wink): そのゴンドラ、待っていれば/下まで来るのよね。
[berna normal] 七分後。怪盗は、目の前に到着した。
? どうして光を集めるの？
    corvo (serious): ……月のない晩に、/眠れない子がいるからさ。
? ごはん代がまだです
    corvo (surprise, shock): うっ。……あのシチューは、うまかった。
マントの下から、ろうそくの燃えさしや/蛍のかごが、ぽろぽろと落ちた。
[music sad_bgm] corvo (trouble, tameiki): 丘の上に、小さな病院があってな。/あそこの窓は、夜がいちばん暗いのだ。
stella (smile): お空に帰ったら、ステラが毎晩照らすよ。
corvo (shy, ears): ふん。ならば、貸しておいてやる。
stella (laugh, nod): 丘の上だね。ちゃんと覚えた！
[music west_bgm] corvo (laugh, pose): 約束をたがえたら、空まで盗みに行くぞ。/では諸君、さらば！
[leave corvo] 怪盗は、出口の列にきちんと並んで帰った。
[sound story_page_se] 残るかけらは、あとひとつ。

== scenario_main_5-1 第5章 第1話 | 海の底の星
[scene bg_beach_1] [music south_bgm] [title]
南の国の海は、昼なのに/底のほうから光っていた。
sol (smile): 魚たちのうわさだと、最後のかけらは、/大きな貝の枕になっています。
palma (laugh, onpu): それなら、うちの果物と交換してもらお。
nadia (serious, nod): 交渉は、おまかせください。/相手が貝でも、手かげんはしません。
stella (worry): ……ね、あしたにしない？/ほら、波も高いし。
海は、鏡のように静かだった。
[scene bg_beach_2 close]
sol (normal): 「よく眠れる枕なので、売れない」/……と言っています。
nadia (smile, wink): 光る枕で、本当に眠れていますか？/目の下に、くまがありますよ。
[leave] 貝は、マンゴー三つで手を打った。
stella (worry): これで五つ。……帰れちゃうんだ。
? うれしくないの？
    stella (cry, no): うれしいよ。うれしいのに、/ここが、ぎゅってするの。
? 帰りは、ゆっくりの船にしよう
    stella (smile, blush, nod): ……うん。いちばん、おそいのがいい。
港までの三日間、ステラは/ずっと{私}の袖をにぎっていた。

== scenario_main_5-2 第5章 第2話 | ほしあかりの栞
[scene bg_lighthouse_3] [music night_bgm] [effect kinkira] [title]
灯台の下に、五つの国の仲間が集まった。/お皿は、もう数えきれない。
noa (smile): 本の文字は、ぜんぶもどったよ。/あとは、最後の一行だけ。
mabel (smile, nod): お弁当だよ。空の上は冷えるから、/毛布も入れておいたからね。
miori (smile): 帰り道は、わたしが照らします。/迷ったら、いつでも見下ろしてくださいね。
[leave] 五つのかけらが、ひとつの星になる。/ステラの足が、ふわりと地面をはなれた。
stella (cry): ねえ、{name}。/お話が終わったら、忘れちゃう？
? 忘れないよ
    stella (smile, blush): ……うん。知ってた。
? 栞をはさんでおく
    stella (laugh, blush): そっか。それなら、続きから会えるね。
[sound story_magic_se] [still story_still_stella open]
stella: いってきます！
その晩から、港の空には/少しだけ低いところに光る星がある。
[music off]
