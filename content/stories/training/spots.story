# The episodes of the training spots. Whoever is trained, only guests appear in them.

# ---- one for each spot, in its third turn

== iku_epi_5003 岬の灯り
[title] [scene bg_lighthouse_2] [music calm_bgm]
gordon (smile): あの灯りのおかげで、/わしは四十年、迷ったことがない。
gordon (serious, nod): 毎晩ともす。それだけのことが、/いちばん難しいんだ。
[gain Passion 10]

== iku_epi_5004 雪あかりの道
[title] [scene bg_snow_3] [music night_bgm] [effect snow]
道の両側に、雪のランプが並んでいる。
yuki (smile): 町の人が、ひとつずつ作るんです。/帰りの遅いだれかのために。
[gain Cool 10]

== iku_epi_5005 川風と風鈴
[title] [scene bg_river_1] [music calm_bgm]
川風が吹くと、軒先の風鈴がいっせいに鳴った。
noa (smile): 同じ音は、ひとつもないんだって。/物語とおんなじだね。
[still story_still_noa]
その夜、ノアは風鈴の数だけ/あたらしい頁をひらいた。
[still off]
[gain Relax 10]

== iku_epi_5006 開園のベル
[title] [scene bg_fair_1] [music happy_bgm]
きのうまで野原だった場所に、/観覧車が立っている。
corvo (laugh, bow): ようこそ！　今日の私は怪盗ではなく、/ただの切符切りさ。
[gain Happy 10]

== iku_epi_5007 星砂の小びん
[title] [scene bg_beach_2] [music calm_bgm]
stella (smile, kira): この砂、むかしは空にいたんだよ。/小さくなっても、ちゃんと星の形。
小びんに少しだけ、分けてもらった。
[gain Pride 10]

== iku_epi_5016 いちばん近い星
[title] [scene bg_sky_3] [music night_bgm] [effect aurora]
[still story_still_stella]
望遠鏡をのぞくと、だれかが手をふっていた。
[still off]
stella (laugh, wave): あれ、お姉ちゃんなの！/おーい、元気だよー！
[gain Cool 15]

== iku_epi_5023 きしむ階段
[title] [scene bg_hall_1] [music calm_bgm]
mabel (smile): 三段目がきしむのは、直さないんだよ。/だれが帰ってきたか、音でわかるからね。
そっと踏むと、やさしい音がした。
[gain Relax 10]

== iku_epi_5024 中庭のベンチ
[title] [scene bg_garden_1] [music calm_bgm]
ベンチの背に、たくさんの名前が彫ってある。
mabel (smile): ここで育った子たちさ。/あんたたちの場所も、あけてあるよ。
[gain Pride 10]

== iku_epi_5030 迷子の流れ星
[title] [scene bg_festival_3] [music happy_bgm]
stella (cry): 提灯がきれいで、降りてきちゃった。/帰り道、どっち？
? いっしょに探そう
    stella (smile, joy): うん！　まずは、りんご飴のほう！
    [gain Happy 10]
? まずはお祭りを楽しもう
    stella (laugh, onpu): さんせい！
    [gain Passion 10]
[gain trait 31]

# ---- at any spot, by chance

== iku_epi_6001 通り雨
[title] [scene bg_market_1] [music calm_bgm] [effect rain_soft]
yuki (trouble, ooase): ああっ、大事な巻物がぬれてしまう！
? 傘を貸す
    yuki (smile, bow): このご恩は、かならず記録します！
    [gain Relax 8]
? いっしょに走る
    [shake] 軒下まで、全力で走った。
    [gain Passion 10] [gain stamina -5]

== iku_epi_6002 船長の腕ずもう
[title] [scene bg_harbour_1] [music comic_bgm]
gordon (laugh): ほう、いい目だ。ひと勝負どうかね？
? 40% 正面からいどむ
? 70% 両手でいどむ
[won]
    gordon (surprise, bikuri): まいった！　たいしたもんだ。
    [gain Passion 8] [gain Pride 8]
[lost]
    gordon (laugh, laughter): はっはっは！　また来るといい。
    [gain Passion 4] [gain stamina -5]

== iku_epi_6003 傘のお礼
[title] [scene bg_library_1] [music calm_bgm]
yuki (smile, bow): 先日は、傘をありがとうございました。/お礼に、とっておきの本をどうぞ。
[gain Cool 10] [gain trait 9]

== iku_epi_6004 寮母さんの差し入れ
[title] [scene bg_room_1] [music happy_bgm]
mabel (smile): みんな、そろってるね。/スープが冷めないうちにおあがり。
[if stamina 0..50]
    おかわりまで、きれいにたいらげた。
    [gain stamina 25]
[else]
    体の芯から、ぽかぽかしてきた。
    [gain Good]

== iku_epi_6005 怪盗の予告状
[title] [scene bg_lighthouse_3] [music mystery_bgm]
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
[title] [scene bg_harbour_1] [music calm_bgm]
よく休んだ朝は、鐘より先に目がさめた。
yuki (surprise): おや、一番のりを取られました。/あしたは負けませんよ。
[gain trait 6]

# ---- the tutorials' own. Their scripts say that the condition becomes good

== iku_epi_100108 おひさまの匂い
[title] [scene bg_garden_1] [music calm_bgm]
mabel (smile): 干したての毛布だよ。/ちょっと顔をうずめてごらん。
おひさまの匂いがして、体が軽くなった。
[gain Good]

== iku_epi_11424 おひさまの匂い
[title] [scene bg_lighthouse_1] [music calm_bgm]
gordon (smile): いい天気だ。甲板で深呼吸していくかね。
おひさまの匂いがして、体が軽くなった。
[gain Good]
