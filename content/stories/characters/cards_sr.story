# The stories of the SR cards: a day off, in the card's outfit.

== scenario_card_22-1 潮風のお茶会
[music happy_bgm] [title] [scene bg_beach_1]
miori (@summer, smile, wave): {name}さん、こちらです。/浜辺にお茶の用意をしました。
me: 風でお菓子が飛ばない？
miori (surprise, ase): あっ。……かもめさんが、お客さまに。
[still card_illust_22 open]
ふたりぶんのお茶会は、/いつのまにか満席になっていた。

== scenario_card_22-2 夜市の灯り
[music night_bgm] [scene bg_festival_3]
miori (smile): 星まつりの夜を、覚えていますか。
me: 提灯がぜんぶ消えた、あの夜だね。
miori (shy, blush): あのとき手を引いてくれたから、/ランタンを落とさずにすんだんです。

== scenario_card_23-1 雪の日の長い手紙
[music calm_bgm] [title] [scene bg_snow_1]
nenne (@winter, smile): 今日のことは、絵にします。/言葉だと、足りないので……。
ネンネは小枝を拾うと、/雪の上に、小さな花を描いた。
nenne (laugh): 雪だと、書きまちがえても平気ですね。/春には、ぜんぶ消えますから……。
いつのまにか、絵は文字になっていた。/丘をひとつ越えても、まだ続いている。
[still card_illust_23 open]
ふり返ったネンネの鼻は、まっ赤だった。
nenne: よ、読まないでくださいね。/……春までに、少しずつなら。

== scenario_card_24-1 屋台めぐり
[music happy_bgm] [title] [scene bg_festival_3]
teo (@festival, laugh): 今日はレンチを置いてきた！/……予備は、あるけどな。
ところが一軒目で、/綿あめの機械が止まっていた。
teo (serious): ……三分だけ待っててくれ。
二軒目では鉄板を、三軒目では提灯を直した。
[still card_illust_24 open]
帰るころには、お礼の品で両手がいっぱいだ。
teo: 全店制覇だぜ！　半分持ってくれよ。/あんたのぶんも、もらったんだから。

== scenario_card_25-1 海風にのせる便り
[music calm_bgm] [title] [scene bg_beach_1]
balto (@summer, smile): 手ぶらで歩くのは久しぶりです。/肩が、少しさびしいですね。
波打ちぎわに、手紙入りのびんが流れついた。
balto (trouble): 見なかったことに……は、できませんね。
手紙には「拾った人へ。/そちらは、いいお天気ですか」とある。
[still card_illust_25 open]
バルトは返事を書いて、海風にのせた。
balto: 「快晴です。となりに友人もいます」。/僕が書いた手紙は、久しぶりですよ。

== scenario_card_26-1 夜祭りの一分間
[music night_bgm] [title] [scene bg_festival_3]
ketra (@festival, serious): 本日の予定は「なにもせぬ」。/分きざみで組んでおいた。
me: 七時十二分は「ぼんやりする」だね。
そのとき、すぐそばで/小さな子が、りんごあめを落とした。
かちり。気づけばケトラが、/落ちる前のあめを受けとめていた。
[still card_illust_26 open]
「いちばん大きな花火を二度見る」はずの、/今日の一分だった。
ketra: よいのじゃ。一度きりのほうが、/そなたもよう見るじゃろう。

== scenario_card_27-1 はじめての夏の海
[music happy_bgm] [title] [scene bg_beach_1]
dorin (@summer, laugh, onpu): はじめての音が、いっぱいじゃ。/手帳が足りぬ！
dorin (surprise): 海が、凍っておらぬ！/こんなに早口じゃったのか！
おそるおそる足をひたして、/ドリンは急に静かになった。
dorin (smile, kiduki): ……この声、知っておる。/去年見送った流氷じゃ。
[still card_illust_27 open]
波が、足首にじゃれついている。
dorin: そうか、とけてここまで来たか。/元気そうで、何よりじゃ。

== scenario_card_28-1 祭りのりんご飴
[music happy_bgm] [title] [scene bg_festival_3]
hald (@festival, laugh): 約束は七時だろう。/朝から、ここで待っていた！
me: 約束は、夜の七時だよ。
hald (trouble, ase): ……どうりで、長いと思った。/おかげで屋台の組み立てを手伝えたぞ。
店の人が、いちばん大きなりんご飴をくれた。
[still card_illust_28 open]
ハルドはそれを、信号灯のようにかかげた。
hald: 赤だ。止まらねばならん。/食い終わるまで、ここで話そう。

== scenario_card_29-1 雪色のマフラー
[music calm_bgm] [title] [scene bg_snow_1]
lilya (@winter, smile): 今日の運勢はねぇ、/「いっしょなら、なんでも吉」。
リリャは、降ってくる雪を編み針ですくった。
lilya (laugh, onpu): 初雪だけで編むとねぇ、/つめたくないマフラーになるんだよぉ。
できあがったのは、/ひとりで巻くには長すぎる一本だった。
[still card_illust_29 open]
はしとはしを巻いて、並んで歩いた。
lilya: 目の数、まちがえちゃったぁ。/……うそだよぉ。

== scenario_card_30-1 木かげの読書
[music calm_bgm] [title] [scene bg_forest_1]
eina (@summer, trouble): 昼間の世界って、/挿絵よりまぶしいのね。
木かげで本を開いたエイナが、/ふと顔を上げた。
eina (surprise): ねえ。「木もれ日」って、これのこと？/千回は読んだのに、動くなんて知らなかった。
それから「せせらぎ」と「草いきれ」を/ふたりで確かめに行った。
[still card_illust_30 open]
本は、同じページのまま夕方になった。
eina: 一行も進まなかったわ。/こんなに読んだ日は、ないのに。

== scenario_card_31-1 夏祭りの音色
[music happy_bgm] [title] [scene bg_festival_3]
suzune (@festival, laugh): 今日は炉の火も落としてきたし、/思いっきり遊ぶわよ！
風鈴の屋台の前で、その足が止まった。
女の子が、いちばんゆがんだひとつを/指さしている。
suzune (surprise): あれ、あたしの失敗作……。/師匠ったら、勝手に並べて！
[still card_illust_31 open]
「この音がいい」と、女の子は笑った。
suzune: ……ねえ。失敗作は九十九個だったって、/日記を直さなきゃ。

== scenario_card_32-1 雪どけの砂糖つぼ
[music happy_bgm] [title] [scene bg_snow_1]
kohaku (@winter, laugh): 今日は食べる係！/……いつもと同じ？　そうかなあ。
ところが山小屋の売店は、お休みだった。/子どもたちが、しょんぼり座っている。
kohaku (serious): ……しかたないなあ。/きれいな雪、集めてきて！
つぼの蜜をたらすと、/雪の上で金色のあめになった。
[still card_illust_32 open]
つぼは、すっかり空になった。
kohaku: ひとつも食べてないのに、/おなかいっぱいだ。へんなの！

== scenario_card_33-1 雨あがりの花と傘
[music calm_bgm] [title] [scene bg_garden_1]
lin (@summer, smile): 人にこいでもらう舟ってのは、/いいもんだねえ。
たどり着いた花園は、/日照りで、うなだれていた。
lin (think): おやおや。とっておきを出そうかね。
[effect rain_soft] 傘を開くと、やさしい雨が降りだした。
[effect rain_soft off]
[still card_illust_33 open]
あじさいが、つぎつぎ顔を上げる。
lin: はじめて客を乗せた日の雨さ。/なあに、今日のをまた、しまえばいい。

== scenario_card_34-1 雪夜の灯り
[music night_bgm] [title] [scene bg_snow_3]
tsukiha (@winter, normal): ……今日は描かない。/見るだけで、手いっぱいだ。
雪の野原は、どこまでも白かった。
遠くで、道を見失ったそりの鈴が鳴っている。
tsukiha (serious): ……前言を、取り消す。
[still card_illust_34 open]
ひと筆ごとに灯りがともり、/村までの道になった。
tsukiha: ……絵ではない。ただの道しるべだ。/だから、休みは続いている。

== scenario_card_35-1 浜辺の手風琴
[music happy_bgm] [title] [scene bg_beach_1]
berna (@summer, laugh): 今日はアタシがお客さん。/拍手って、するのも楽しいのね！
浜の小さな舞台で、男の子が/笛の続きを忘れて、立ちつくしていた。
berna (serious): ……お客さんが鼻歌を歌うのは、自由よね？
客席からそっと流れた節に、/笛の音が追いついた。
[still card_illust_35 open]
だれより大きな拍手をしたのは、ベルナだった。
berna: アタシの初舞台もね、/客席にこういう人がいたのよ。

== scenario_card_36-1 雪だるまとピコ
[music comic_bgm] [title] [scene bg_snow_1]
quill (@winter, pout): つきあってあげてるだけだよ。/「ゆうべ眠れなかったピコ！」
そう言いながら、キュイルは/雪だるまを三つも作った。
me: 小さいのがピコで、となりがキュイル。/もうひとつは？
quill (shy, ase): ただの余った雪。/「いちばん時間をかけたピコ！」
[still card_illust_36 open]
三つめは、見覚えのある髪型をしていた。
quill: とけたら、また作るから。/……来年も、顔を見せに来てよ。

== scenario_card_37-1 祭りの残り香
[music night_bgm] [title] [scene bg_festival_3]
margo (@festival, smile): 今日は何もつけていませんの。/この日の香りを、覚えたくて。
人ごみの中で、はぐれてしまった。
けれどすぐに、うしろから袖をつかまれた。
margo (laugh): 見つけましたわ。/百の屋台があっても、まちがえません。
[still card_illust_37 open]
帰り道、マルゴは自分の袖に顔を寄せた。
margo: 煙と、あめと、あなたの香り。/今日は、これがわたくしの香水ですわ。

== scenario_card_38-1 雪山へ不時着
[music comic_bgm] [title] [scene bg_snow_1]
gil (@winter, laugh): 今日は歩きだ！　地面の旅も、/けっこう冒険だな！
近所の丘へ行くはずが、/なぜか雪山の上にいた。
me: 歩きでも、不時着するんだね。
gil (serious, think): 待て。この景色、空から見たことあるぞ。/あの岩のかげに、湯気が出てた！
[still card_illust_38 open]
そこには、だれも知らない温泉があった。
gil: な？　迷ってみるもんだろ！/名前は、ふたりでつけようぜ。

== scenario_card_39-1 浜のすいか割り
[music happy_bgm] [title] [scene bg_beach_1]
palma (@summer, laugh): 今日は収穫もお休み！/思い出だけ、もいで帰ろ。
目かくしをしたパルマは、/まっすぐ、すいかの前まで歩いた。
palma (serious, think): ……あかん。この子、あと十分で/もっと甘うなる。
みんなで砂に座って、すいかを見守った。
[still card_illust_39 open]
十分後。ぱかん、といい音がした。
palma: 待っとるあいだが、/いちばん楽しかったねえ。

== scenario_card_40-1 祭りで迷子
[music happy_bgm] [title] [scene bg_festival_3]
sol (@festival, shy): はぐれないように、/袖をつかんでいてもいいですか。
五分後。ソルは、/知らないおじいさんの袖をつかんでいた。
sol (trouble, ase): すみません。この方も、/お孫さんとはぐれたそうで。
貝笛を吹くと、金魚たちが/いっせいに同じほうを向いた。
[still card_illust_40 open]
その先で、男の子が手をふっている。
sol: 陸で人を案内したのは、はじめてです。/……ところで、出口はどちらでしょう。

== scenario_card_41-1 雪の市場のおみやげ
[music calm_bgm] [title] [scene bg_snow_1]
nadia (@winter, smile): 本日は休業です。/値切らずに買うのは、新鮮ですね。
ナディアは、みんなへのおみやげを/迷いなく選んでいく。
me: 自分のぶんは？
nadia (surprise): 私の、ですか。……困りました。/売れるかどうかでしか、見たことがなくて。
[still card_illust_41 open]
さんざん迷って選んだのは、/少し欠けた、雪うさぎの置物だった。
nadia: まったく値打ちがありません。/なのに手放せない。これが買いものですか。

== scenario_card_42-1 海の集合写真
[music happy_bgm] [title] [scene bg_beach_1]
ollie (@summer, laugh): フィルム、十本持ってきた！/午前中は、これで足りるよね。
最後の一枚は、みんなで撮ることになった。
ollie (serious): タイマーは十秒。砂の上だと、/ぼくの足で十二秒……。
me: みんなで、写真機のほうへ走ろう。
[still card_illust_42 open]
全員ぶれて、全員笑っている一枚になった。
ollie: ひどい写真！　明日もみんな、/このことで笑ってるんだね！

== scenario_card_69-1 白紙の本の番人
[music mystery_bgm] [title] [scene bg_library_3]
noa (smile): ボクの物語？　まだ白紙なんだ。
me: 書いてみたいとは思わない？
noa (think): ……最初の一行は、決めてあるよ。/「キミが扉を開けた」。
