# The first story of each character's R card.

== scenario_card_1-1 やかんは三つ
[music calm_bgm] [title] [scene bg_hall_1]
玄関で、かばんがからん、と鳴った。
miori (smile, bow): ミオリです。やかんは三つ持ってきました。/足りるでしょうか。
me: 魔法舎にも、やかんはあるよ。
miori (shy): ひとつは朝の、ひとつは夜の。/もうひとつは、泣いている人のぶんです。
me: 三つめは、使わずにすむといいね。
miori (laugh, onpu): はい。そのときは、/お祝いのぶんにしましょう。

== scenario_card_2-1 封筒のごあいさつ
[music calm_bgm] [title] [scene bg_hall_1]
柱のかげから、分厚い封筒がのぞいている。
nenne (shy, ase): ネ、ネンネです。ごあいさつは……/この封筒に、入っています。
立ったまま読みはじめて、/十二枚目で、やっと名前が出てきた。
nenne (surprise): い、いま読むんですか……？/ぜんぶ……？
me: お返事は声でいい？　ようこそ、ネンネ。
nenne (smile, blush): ……短いのに、ぜんぶ伝わりました。/すごい……。

== scenario_card_3-1 鳴らない扉
[music happy_bgm] [title] [scene bg_hall_1]
teo (laugh, wave): テオだ！　さっそくだけど、/玄関の蝶つがい、直しといたぜ。
mabel (left, trouble): あら。あの音で、だれが帰ったか/聞き分けていたんだけどねえ。
teo (right, surprise, ase): げっ。直しちゃいけない故障もあるのか。
テオは少し考えて、扉に小さな鈴をつけた。
teo (smile): 開け方で音が変わるぜ。/あんたも一回、鳴らしてみろよ。
ちりん。それが、/魔法舎の新しい「ただいま」になった。

== scenario_card_4-1 お届け物は僕
[music calm_bgm] [title] [scene bg_hall_1]
胸に荷札をつけた青年が、玄関に立っている。
balto (smile, bow): バルトです。お届け物は、僕自身。/こちらに受け取りをお願いします。
me: 「われもの注意」って書いてあるけど。
balto (shy): 局長のしわざです。/こう見えて、人見知りなもので。
受け取りの欄に、大きく花まるを描いた。
balto (laugh): 受領を確認しました。/返品はできませんので、あしからず。

== scenario_card_5-1 四十秒の遅れ
[music calm_bgm] [title] [scene bg_hall_1]
ketra (serious): ケトラじゃ。玄関の時計、/四十秒遅れておるぞ。
me: 小さいのに、しっかりしてるね。
ketra (angry, ikari): そなたのひいばあさまより年上じゃ！/……それより、踏み台はないかの。
抱えあげると、小さな手が/ていねいに針を進めた。
ketra (smile, nod): よし。これで我とそなたは、/同じ時を生きることになった。
ketra (shy, ears): ……もう降ろしてよいぞ。

== scenario_card_6-1 よく鳴く床
[music calm_bgm] [title] [scene bg_hall_1]
毛布のかたまりが、廊下に耳をつけている。
dorin (smile): ドリンじゃ。この家は、/床がよい声で鳴くのう。
me: 古くて、ごめんね。
dorin (laugh, no): ほめておるのじゃ。大勢に踏まれて、/みなを覚えておる声じゃよ。
ドリンは立ちあがり、そっと一歩ふみだした。/きゅ、と床が鳴った。
dorin (smile, onpu): 「よろしく」じゃと。礼儀正しいのう。

== scenario_card_7-1 甘い匂いの荷物
[music comic_bgm] [title] [scene bg_hall_1]
hald (laugh): ハルドだ！　荷物はこれだけだ。/甘い匂い？　気のせいだろう。
[shake] 留め金がはじけて、/床いちめんにクッキーが広がった。
hald (trouble, ooase): こ、これは非常食だ！/雪に閉じこめられたときのな！
me: うさぎの形だね。
hald (shy, ears): ……非常時こそ、心のうるおいがいる。
口止め料の一枚は、とてもおいしかった。

== scenario_card_8-1 三段目の予報
[music calm_bgm] [title] [scene bg_hall_1]
転がってきた毛糸玉を拾うと、/糸の先に女の子がついてきた。
lilya (smile, wave): リリャだよぉ。きみに会うって、/三段目に出てたんだぁ。
me: 四段目には、何が出ていたの？
lilya (think): えっとねぇ。「その人が、/リリャの荷物を運んでくれる」。
門の外には、毛糸を積んだ荷車が三台。
lilya (laugh, onpu): 袖をまくったねぇ。ほら、当たったぁ。

== scenario_card_9-1 本と本と枕
[music night_bgm] [title] [scene bg_hall_3]
新しい住人は、真夜中にやってきた。
eina (normal): エイナよ。かばんの中身？/本と、本と、枕。
me: 着替えは？
eina (surprise, kiduki): ……どうりで、下巻まで入ったわけね。
寝間着を貸すと、お礼に一冊くれた。
eina (smile): あなたに合いそうな本よ。/最初の一行が「ようこそ」なの。

== scenario_card_10-1 窓はどこ？
[music happy_bgm] [title] [scene bg_hall_1]
suzune (laugh, wave): スズネよ！　窓はどこ？/風鈴、四十個持ってきたの。
me: 部屋の窓は、ひとつだけだよ。
suzune (normal, think): じゃあ、みんなの窓を借りるわ。/ひとりずつ、似合う音を選ぶの。
その夕方、風がひと吹きして、/魔法舎じゅうがいっせいに鳴った。
suzune (smile, onpu): あいさつまわり、おしまい！/あなたの窓のは、とっておきよ。

== scenario_card_11-1 空っぽのおみやげ
[music happy_bgm] [title] [scene bg_hall_1]
kohaku (trouble, ase): コハクです！　おみやげの金平糖、/……さっきまでは、あったんだ。
差し出された袋は、ずいぶん軽い。
kohaku (shy): 船でひと粒、坂でひと粒……。/どきどきすると、食べちゃうんだ。
me: じゃあ、いっしょに作りなおそう。
kohaku (surprise): 二週間かかるよ？/そのあいだ、ずっといていいの？
me: そのあとも、ずっとだよ。

== scenario_card_12-1 三日おくれの到着
[music calm_bgm] [title] [scene bg_river_1]
裏の小川に、見なれない舟がとまっている。
lin (smile): リンだよ。三日前に着くはずが、/景色がよくってねえ。
me: 歓迎会のごちそう、食べちゃったよ。
lin (laugh): そりゃよかった。/待たれるのは、くすぐったくてね。
リンは舟底から、野の花の束を取り出した。
lin (smile, nod): 三日ぶんの景色さ。/遅れたわけも、悪くないだろ？

== scenario_card_13-1 荷物の金魚
[music calm_bgm] [title] [scene bg_hall_2]
tsukiha (normal): ツキハだ。……荷から金魚が出ても、/気にしないでくれ。
言い終わる前に、光る金魚が一匹、/こちらの頭の上に落ちついた。
tsukiha (surprise): ……めずらしい。/そいつは、人になつかない。
me: 飼い主に似るのかな。
tsukiha (shy, ears): ……ならば、私も、/ここになじめるかもしれない。

== scenario_card_14-1 お近づきの一曲
[music happy_bgm] [title] [scene bg_hall_1]
berna (laugh, onpu): ベルナよ！　お近づきに一曲。/あら、傘立てがもう踊ってる。
スリッパが列になり、/帽子かけが、くるりと回った。
mabel (left, surprise): まあまあ！　ついでに、/ほうきも踊らせてくれないかい？
berna (right, laugh, wink): おやすいご用よ、マダム！
一曲終わると、玄関はぴかぴかだった。
berna (smile, bow): 気に入ったわ、この劇場。/長期公演にしましょ！

== scenario_card_15-1 ふたりぶんの名札
[music comic_bgm] [title] [scene bg_hall_1]
quill (pout): キュイル。なれあう気はないから。/「友だちになってピコ！」
quill (angry, ikari): いまのは人形が勝手に言ったの。
me: 名札、ふたつ作っておいたよ。/キュイルのと、ピコの。
quill (surprise): ……ピコのぶんを用意した人、/はじめてだ。
quill (shy, blush): まあ、少しならいてあげる。/「ここに住むピコ！　ずっとピコ！」

== scenario_card_16-1 シチューの思い出
[music calm_bgm] [title] [scene bg_hall_1]
扉が開くより先に、花の香りが入ってきた。
margo (smile, bow): マルゴと申します。このお屋敷、/シチューの思い出でいっぱいね。
me: そんなことまで、わかるの？
margo (think): ええ。笑いながら食べたのが、ほとんど。/こがしたのが、三回ほど。
mabel (left, trouble, ase): 二回だよ。
margo (right, laugh): ふふ。わたくしも今夜から、/この香りに混ぜてくださいな。

== scenario_card_17-1 となり町のはずが
[music comic_bgm] [title] [scene bg_garden_1]
[sound story_crash_se] [shake] 中庭の木に、気球がひっかかった。
gil (laugh, wave): ジルだ！　となりの町に行くはずが、/ここに着いた。よろしく！
me: となりの町なら、送っていこうか。
gil (normal, think): いや、待てよ。この招待状の/「魔法舎」って、どこにあるんだ？
me: ここだよ。来月の約束だけど。
gil (surprise, bikuri): オレが、遅刻しなかった……！？

== scenario_card_18-1 ごあいさつのすいか
[music happy_bgm] [title] [scene bg_hall_1]
palma (smile): パルマやよ！　ごあいさつに、/すいか、どこに置いたらええ？
me: ありがとう。台所にお願い。
palma (laugh): 台所は、もういっぱいなんよ。/階段も、おふろも。
ふり返ると、廊下の奥まで/緑のしま模様が続いていた。
palma (shy, ase): 仲ようしてほしいなあ思たら、/籠が張りきってしもて。
その晩、全員で種をとばして、仲よくなった。

== scenario_card_19-1 門から二時間
[music calm_bgm] [title] [scene bg_hall_2]
sol (smile, bow): ソルです。門から玄関まで、/二時間かかりました。
me: まっすぐ二十歩なのに。
sol (trouble): 陸には、潮の流れがありませんから。/池には三回、着いたのですが。
玄関から部屋まで、/貝殻を点々と並べておいた。
sol (surprise, kiduki): これなら、わかります。/……この家には、浜があるんですね。

== scenario_card_20-1 荷物の半分
[music calm_bgm] [title] [scene bg_hall_1]
nadia (smile, bow): ナディアです。荷の半分はおみやげ。/どうぞ、お好きなものを。
me: 残りの半分は？
nadia (normal): 売りものです。商人ですから。
けれど住人が顔を出すたび、/売りものの山も小さくなっていった。
nadia (trouble, tameiki): ……初日から、在庫切れです。
nadia (smile): よい店になりそうですね。/もうかりは、しないでしょうが。

== scenario_card_21-1 明日も笑ってる
[music happy_bgm] [title] [scene bg_hall_1]
扉を開けたとたん、シャッターが鳴った。
ollie (laugh, wink): オーリだよ！　はい、一枚。/うん、明日も笑ってる！
ollie (shy): 新しい場所では、まず撮るんだ。/明日みんなが困った顔なら、帰ろうと思って。
me: はしに写っている袖は、オーリの？
ollie (surprise, kiduki): ほんとだ。だれかに引っぱられてる。
翌日、その袖を引いて朝ごはんに連れていった。

# The second is shared, and each hero speaks in their own words (../own_lines.csv).
== scenario_card_{c}-2 each 道具の手入れ
[music calm_bgm] [scene bg_room_2]
夕方の部屋で、{hero}が/大切な道具をみがいている。
[hero serious] 声をかけるのが、ためらわれるほど真剣だ。
me: ずいぶん長く使っているんだね。
hero (smile, nod): {own.tool}
みがき終えた道具に、夕日が小さく映った。
