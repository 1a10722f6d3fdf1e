# The episodes of the training spots. Whoever is trained, only guests appear in them.

# ---- one for each spot, in its third turn

== iku_epi_5003 岬の灯り
[music calm_bgm] [title] [scene bg_lighthouse_2]
gordon (smile): あの灯りのおかげで、/わしは四十年、迷ったことがない。
gordon (serious, nod): 毎晩ともす。それだけのことが、/いちばん難しいんだ。
灯台の窓で、だれかが手をふった。/船長は、帽子を少しだけ持ちあげた。
[gain Passion 10]

== iku_epi_5004 雪あかりの道
[music night_bgm] [title] [scene bg_snow_3] [effect snow]
道の両側に、雪のランプが並んでいる。
yuki (smile): 町の人が、ひとつずつ作るんです。/帰りの遅いだれかのために。
yuki (shy, blush): ……あの巻物の形のは、/わたしのぶんだそうです。毎晩、遅いもので。
[gain Cool 10]

== iku_epi_5005 川風と風鈴
[music calm_bgm] [title] [scene bg_river_1]
川風が吹くと、軒先の風鈴がいっせいに鳴った。
noa (smile): 同じ音は、ひとつもないんだって。/物語とおんなじだね。
[still story_still_noa]
その夜、ノアは風鈴の数だけ/あたらしいページをひらいた。
[still off]
[gain Relax 10]

== iku_epi_5006 開園のベル
[music happy_bgm] [title] [scene bg_fair_1]
きのうまで野原だった場所に、/観覧車が立っている。
corvo (laugh, bow): ようこそ！　今日の私は怪盗ではなく、/ただの切符切りさ。
切られた切符の穴は、星の形をしていた。/「出口まで、なくさないように」
[gain Happy 10]

== iku_epi_5007 星砂の小びん
[music calm_bgm] [title] [scene bg_beach_2]
stella (smile, kira): この砂、むかしは空にいたんだよ。/小さくなっても、ちゃんと星の形。
小びんに少しだけ、分けてもらった。
[gain Pride 10]

== iku_epi_5016 いちばん近い星
[music night_bgm] [title] [scene bg_sky_3] [effect aurora]
望遠鏡をのぞくと、だれかが手をふっていた。
stella (laugh, wave): あれ、さっきできたお友だち！/おーい、こんばんはー！
星が、ちかちかと四回光った。
stella (pout): 「歯、みがいた？」だって。……いまから！
[gain Cool 15]

== iku_epi_5023 きしむ階段
[music calm_bgm] [title] [scene bg_hall_1]
mabel (smile): 三段目がきしむのは、直さないんだよ。/だれが帰ってきたか、音でわかるからね。
そっと踏むと、やさしい音がした。
[gain Relax 10]

== iku_epi_5024 中庭のベンチ
[music calm_bgm] [title] [scene bg_garden_1]
ベンチの背に、たくさんの名前が彫ってある。
mabel (smile): ここで育った子たちさ。/あんたたちの場所も、あけてあるよ。
[gain Pride 10]

== iku_epi_5030 迷子の流れ星
[music happy_bgm] [title] [scene bg_festival_3]
stella (cry): 提灯がきれいで、降りてきちゃった。/帰り道、どっち？
? いっしょに探そう
    stella (smile, joy): うん！　まずは、りんご飴のほう！
    帰り道は、りんご飴の屋台のうらにも、/金魚の桶の中にもなかった。
    stella (smile, blush): ……ね、もう一回さがそう？/見つからないところを。
    [gain Happy 10]
? まずはお祭りを楽しもう
    stella (laugh, onpu): さんせい！　ステラね、/上からしか見たことなかったの。
    わたあめ、お面、太鼓の音。/最後の花火が上がると、ステラの足が浮いた。
    stella (laugh, wave): 帰り道、あった！　花火のとなり！/今度は、お友だちと落ちてくるね！
    [gain Passion 10]
[gain trait 31]

# ---- two more for each of the countries' spots, by chance

== iku_epi_8031 かもめの落としもの
[music comic_bgm] [title] [scene bg_harbour_1]
gordon (surprise, bikuri): こら、待て！/わしの帽子を返さんか！
? 60% 桟橋の先まで追いかける
? 80% パンくずで呼びもどす
[won]
    gordon (laugh, laughter): 助かった！　あれがないと、/ただのひげの年寄りだからな。
    帽子の裏には、古い字で/「嵐の日は、かぶって寝ろ。妻より」とあった。
    [gain Passion 12]
[lost]
    帽子は、りっぱな巣になった。
    gordon (smile, nod): ……卵が三つか。よし、わしは一年、/頭を冷やすとしよう。
    [gain Happy 6]

== iku_epi_8032 霧の朝の鐘
[music mystery_bgm] [title] [scene bg_lighthouse_1] [effect kiri]
yuki (worry): 霧で灯りが届きません。/沖に、漁の舟がいるのに……！
? 鐘を鳴らしつづける
    腕がしびれたころ、へさきが見えた。
    yuki (cry, bow): 「鐘は、四百二十六回」。/……すみません、字がにじんでしまって。
    [gain Pride 12] [gain stamina -5]
? 耳をすまして方角を教える
    yuki (smile, kiduki): 櫂の音……あちらですね！
    yuki (surprise, blush): わたし、いま、はじめて/巻物を見ないで走りました！
    [gain Cool 10]

== iku_epi_8041 雪合戦の助っ人
[music comic_bgm] [title] [scene bg_snow_1] [effect snow]
corvo (trouble, ooase): 手を貸したまえ！/子ども十二人に、包囲されている！
? 50% 怪盗に味方する
? 90% 子どもたちに味方する
[won]
    corvo (laugh, laughter): 見事だ！　今日のところは、/全員の勝ちとしておこう。
    怪盗のマントの中から、/十二人ぶんの手袋が、そっと配られた。
    [gain Happy 12]
[lost]
    [shake] 背中に、雪玉がすべりこんだ。
    corvo (laugh, pose): 降参だ！　……この「雪の王さまの冠」は、/ありがたく盗んで帰ろう。
    [gain Passion 6]

== iku_epi_8042 暖炉の番
[music night_bgm] [title] [scene bg_room_3]
mabel (smile): 吹雪の晩は、火を絶やしちゃいけないよ。/だれが戸をたたくか、わからないからね。
まきのはぜる音を、ふたりで数えた。
[gain Relax 10] [gain stamina 10]

== iku_epi_8051 笹舟の競争
[music happy_bgm] [title] [scene bg_river_1]
stella (laugh, joy): あの橋まで競争ね！/ステラの舟、流れ星号！
? 速さで勝負する
    鼻の差で、かえるが一着だった。
    stella (pout, no): かえるさん、こいでたもん！/……ね、あしたも競争しよう？
    [gain Passion 10]
? 花を乗せて飾る
    stella (surprise, kira): わあ。ビリなのに、いちばんすてき。
    stella (smile): 流れ星もね、ゆっくり落ちるほうが、/たくさんお願いしてもらえるの。
    [gain Pride 10]

== iku_epi_8052 蛍の通り道
[music night_bgm] [title] [scene bg_forest_3] [effect kinkira]
noa (smile): しずかに。いま、蛍たちが/今夜の物語を書いているところ。
光の文字は、読み終える前に消えていく。
noa (laugh, wink): 続きはあした、だってさ。
[gain Relax 8] [gain Cool 6]

== iku_epi_8061 鏡の迷路
[music mystery_bgm] [title] [scene bg_fair_2]
yuki (cry, ooase): 出口をたずねても、/わたししか答えてくれません！
? 70% 床の傷をたどる
? 50% 勘で走りぬける
[won]
    yuki (laugh, bow): 空が一枚しかない！　すばらしい！
    yuki (shy, ase): ……鏡の中のわたし、全員/寝ぐせがついていました。記録は、しません。
    [gain Cool 12]
[lost]
    [shake] ごつん。自分と、おじぎをしあった。
    yuki (smile): ご丁寧な方ですね。/……あ、出口は左だそうです。
    [gain Happy 6]

== iku_epi_8062 代役は突然に
[music happy_bgm] [title] [scene bg_fair_3]
corvo (serious): 主役が腹をこわした。/せりふは三つ。きみたちなら、できる。
? 堂々と演じる
    ふたつ忘れたが、拍手は鳴りやまなかった。
    corvo (smile, bow): 忘れた間が、いちばんよかった。/舞台も盗みも、静けさで決まるのさ。
    [gain Pride 12]
? 思いきりふざける
    corvo (laugh, laughter): 悲劇だったのだがね！　まあいい！
    舞台そでで、腹をおさえた主役が/だれよりも笑っていた。
    [gain Happy 12]

== iku_epi_8071 びんの手紙
[music calm_bgm] [title] [scene bg_beach_1]
波うちぎわに、古いびんが流れついた。/「いつか船長になる」と書いてある。
gordon (shy, ears): ……五十年も、どこを回っておったんだ。
me: 「なれたよ」って、返事を流しましょう。
[gain Pride 8] [gain Happy 6]

== iku_epi_8072 やしの実落とし
[music comic_bgm] [title] [scene bg_orchard_1]
mabel (smile, think): 今夜のカレーに、あれがほしいねえ。
? 50% 木に登る
? 80% 落ちるまで待つ
[won]
    mabel (laugh, nod): 上等だ！　味見は、あんたたちからだよ。
    mabel (smile, wink): ……わたしも昔は、これくらい/裸足で登ったものさ。
    [gain Passion 8] [gain stamina 15]
[lost]
    木の上のさるが、手をふっていた。
    mabel (laugh): じゃあ今夜は、さるの残りもののカレーだ。/あの子のお皿も出そうかね。
    [gain Relax 6]

== iku_epi_8161 名前のない星
[music night_bgm] [title] [scene bg_sky_3] [effect kinkira]
yuki (surprise, bikuri): 星図にない星です！/見つけた人が、名前をつけられますよ。
? 仲間の名前をつける
    yuki (smile, nod): 記録しました。……これで、どんなに/遠くにいても、毎晩会えますね。
    [gain Pride 14]
? 今夜のおやつの名前をつける
    yuki (trouble, ase): 「あんパン」……。記録は、消せませんよ？
    yuki (think): ……おなかがすきました。/星のせいです。ええ、記録しておきます。
    [gain Happy 14]

== iku_epi_8162 百年前の観測日誌
[music mystery_bgm] [title] [scene bg_library_3]
noa (normal): 毎晩「くもり」とだけ書いてある。/それが三年続いて、最後に一行。
noa (smile): 「晴れ。待ったかいがあった」。
[gain Cool 10] [gain Relax 6]

# ---- at any spot, by chance

== iku_epi_6001 通り雨
[music calm_bgm] [title] [scene bg_market_rain] [effect rain_soft]
yuki (trouble, ooase): ああっ、大事な巻物がぬれてしまう！
? 傘を貸す
    yuki (smile, bow): このご恩は、かならず記録します！
    傘の下で、さっそく筆をとった書記官は、/自分の肩がぬれているのに気づいていない。
    [gain Relax 8]
? いっしょに走る
    [shake] 軒下まで、全力で走った。
    yuki (laugh, ase): ま、巻物は無事です！/中身は、今日のおやつの献立ですが！
    [gain Passion 10] [gain stamina -5]

== iku_epi_6002 船長の腕ずもう
[music comic_bgm] [title] [scene bg_harbour_1]
gordon (laugh): ほう、いい目だ。ひと勝負どうかね？
? 40% 正面からいどむ
? 70% 両手でいどむ
[won]
    gordon (surprise, bikuri): まいった！　たいしたもんだ。
    gordon (smile): この腕で、四十年舵を握ってきたんだがね。/……次の四十年は、安心だ。
    [gain Passion 8] [gain Pride 8]
[lost]
    gordon (laugh, laughter): はっはっは！　また来るといい。
    背を向けた船長は、こっそり/右腕をふうふう吹いていた。
    [gain Passion 4] [gain stamina -5]

== iku_epi_6003 傘のお礼
[music calm_bgm] [title] [scene bg_library_1]
yuki (smile, bow): 先日は、傘をありがとうございました。/お礼に、とっておきの本をどうぞ。
題は「雨の日のすごし方と、怪盗の手口」。/一冊にまとめたわけは、教えてくれなかった。
[gain Cool 10] [gain trait 9]

== iku_epi_6004 寮母さんの差し入れ
[music happy_bgm] [title] [scene bg_room_1]
mabel (smile): みんな、そろってるね。/スープが冷めないうちにおあがり。
[if stamina 0..50]
    おかわりまで、きれいにたいらげた。
    [gain stamina 25]
[else]
    体の芯から、ぽかぽかしてきた。
    [gain Good]

== iku_epi_6005 怪盗の予告状
[music mystery_bgm] [title] [scene bg_lighthouse_3]
「今夜、月をいただきに参上する」
corvo (laugh, pose): 水に映った月なら、もう私のものさ！
[if read 6003]
    書記官の本で読んだ手口だ。/バケツの水を、そっとこぼした。
    corvo (surprise, shock): わ、私の月が！
    [gain Cool 15]
[else]
    バケツを抱えて、怪盗は去っていった。
    [gain Happy 8]

== iku_epi_6006 早起きの書記官
[music calm_bgm] [title] [scene bg_harbour_1]
よく休んだ朝は、鐘より先に目がさめた。
yuki (surprise): おや、一番のりを取られました。/あしたは負けませんよ。
次の朝、書記官は毛布を持って/玄関で寝ていた。
[gain trait 6]

# ---- the tutorials' own. Their scripts say that the condition becomes good

== iku_epi_100108 おひさまの匂い
[music calm_bgm] [title] [scene bg_garden_1]
mabel (smile): きょう干した毛布だよ。/ちょっと顔をうずめてごらん。
おひさまの匂いがして、体が軽くなった。
[gain Good]

== iku_epi_11424 おひさまの匂い
[music calm_bgm] [title] [scene bg_lighthouse_1]
gordon (smile): いい天気だ。甲板で深呼吸していくかね。
おひさまの匂いがして、体が軽くなった。
[gain Good]
