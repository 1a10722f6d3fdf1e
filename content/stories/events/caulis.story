# The tower of the Caulis event: its stories, and the short talks that sympathy with the beast opens.

== caulis_story_110-1 塔の扉
[music mystery_bgm] [title] [scene bg_forest_2]
霧の晴れた森のはずれに、/きのうまではなかった塔が立っていた。
nenne (left, surprise): 地図には、こんな塔……/のっていません。
miori (right, smile): 扉に、なにか書いてありますよ。
『鍵をもつ者は、試練の間へ。/鍵をもたぬ者は、獣のそばへ。』
nenne (left, worry): けもの……？
[sound story_star_se]
そのとき、白くて長い耳が、/扉のすきまからのぞいた。
"？？？": ……きゅう。
nenne (left, smile, blush): ……フルル、って呼んでもいいですか？/いっしょに、行きたいんです。
獣はうなずくように鼻を鳴らし、/暗い回廊を先に歩きだした。

== caulis_story_110-2 まっくろな部屋
[music mystery_bgm] [title] [scene bg_forest_3]
teo (left, trouble): まいったな。/この部屋、ランタンの灯りまで食べちまう。
nenne (right, worry): フルル、どこですか……？
返事のかわりに、/床の上をひとつ、白い足あとが光った。
teo (left, surprise, bikuri): おい、足あとが光ってるぞ！
nenne (right, smile): ついておいで、って/言ってくれているんです。
ふたりは足あとの上だけを踏んで、/まっくろな部屋を渡りきった。
teo (left, laugh): 灯りより頼りになるな、あいつ。

== caulis_story_110-3 ネンネの落としもの
[music sad_bgm] [title] [scene bg_library_3]
nenne (left, cry): 羽ペンが、ありません……。/おばあちゃんに、もらったのに。
balto (right, worry): 塔の中で落とすと、/塔のものになってしまうそうですよ。
フルルは、しばらくネンネを見あげていた。/それから、霧の奥へ駆けていった。
[wait 0.6]
[sound story_star_se]
もどってきた獣の口に、/くしゃくしゃの羽ペンがあった。
nenne (left, smile, blush): ……さがしてくれたんですね。
balto (right, smile): 落としものの配達は、/僕の仕事なんですけどね。

== caulis_story_110-4 いちばん上の窓
[music calm_bgm] [title] [scene bg_sky_2]
試練の間をぬけると、/小さな窓のある部屋に出た。
nenne (left, surprise): 五つの国が、ぜんぶ見えます。
me: 塔は、ここから世界を見ていたんだね。
フルルは窓わくに前足をのせて、/じっと遠くを見つめている。
nenne (left, worry): ずっと、ひとりで見ていたの？
長い耳が、ぺたりとさがった。
nenne (left, smile): ……じゃあ、これからは。/となりで、いっしょに見ます。

== caulis_story_110-5 また、風の吹く日に
[music night_bgm] [title] [scene bg_forest_3]
朝になれば、塔は霧といっしょに消える。/扉には、そう書きたされていた。
nenne (left, cry): また、会えますか。
フルルは、ネンネの手のひらに/鼻先をちょんとあてた。
[sound story_star_se]
手の中に残ったのは、/小さな、あたたかい鍵だった。
nenne (left, smile): ……はい。/なくさないように、持っています。
風が吹いて、塔は夜明けの霧になった。/どこかで「きゅう」と、鳴く声がした。

== scenario_minitalk_110-1 talk 足あとのひみつ
nenne: フルルの足あと、/夜になると光るんですね。
"フルル" (beast2): きゅ。
nenne: わたしが、迷わないように……？
"フルル" (beast2): きゅう！
nenne: ……ありがとう。/でも、お昼寝のあとは迷わないでくださいね。

== scenario_minitalk_110-2 talk なまえを呼んで
teo: フルル！　……って、俺が呼んでも/来ないんだよな。
nenne: もうすこし、やさしく呼んでみてください。
teo: ふ、ふるる〜？
"フルル" (beast2): きゅっ。
teo: いま笑ったろ！/ぜったい笑ったよな！

== scenario_minitalk_110-3 talk ふたりの特等席
"フルル" (beast2): きゅう、きゅう。
nenne: ここに、すわってほしいの？
"フルル" (beast2): きゅ！
nenne: わあ……。/月が、窓にぴったり入っています。
nenne: {name}さんの席も、あけてありますよ。/ね、フルル。
"フルル" (beast2): きゅう！
