# The stories of the past events, and their login stories and episodes.

== scenario_event_101-1 夜市のはじまり
[music happy_bgm] [title] [scene bg_festival_3]
年に一度の星まつり。/港の通りに、百の提灯がともる。
teo (left, laugh): 屋台、ぜんぶ回るぞ！
miori (right, smile): その前に、点灯のお手伝いですよ。
そのとき、通りの端の提灯がふっと消えた。

== scenario_event_101-2 消えた提灯
[music mystery_bgm] [title] [scene bg_festival_3]
teo (left, trouble): 芯も油も無事だ。/灯りだけ、抜き取られてる。
balto (right, think): 猫たちが、屋根の上を/見ていたそうですよ。
me: 行ってみよう。

== scenario_event_101-3 屋根の上の犯人
[music sad_bgm] [title] [scene bg_sky_3]
屋根の上で、小さな女の子が/灯りを両手いっぱいに抱えていた。
stella (left, cry): だって、みんな空から/落ちちゃったんだと思ったの。
miori (right, smile): お友だちを、助けたかったんですね。

== scenario_event_101-4 星を返す夜
[music happy_bgm] [title] [scene bg_festival_3]
[sound story_star_se]
ステラが手をひらくと、/灯りはひとつずつ提灯へ帰っていった。
stella (left, laugh, joy): 地面にも、星空があるんだね！
teo (right, smile): よし。今度こそ、屋台だ！

== scenario_event_102-1 招待状
[music calm_bgm] [title] [scene bg_snow_1] [effect snow]
dorin (left, smile): 舞踏会の招待状じゃ！/姉さまも行くのじゃ！
ketra (right, pout): 我は遠慮する。……踊れぬのじゃ。

== scenario_event_102-2 一分だけの練習
[music comic_bgm] [title] [scene bg_hall_1]
ketra (left, serious): もどせるのは、今日の一分きり。/一分で、おぼえてみせるのじゃ。
hald (right, trouble, ase): 俺の足は、この一分で/もう四十回踏まれた気がするぞ。
一分だけの練習は、日が暮れるまで続いた。

== scenario_event_102-3 真夜中のワルツ
[music night_bgm] [title] [scene bg_hall_3]
最後の曲で、ケトラはつまずいた。
dorin (left, worry): 時計は、使わぬのか？
ketra (right, smile): うむ。この一分は、取っておくのじゃ。

== scenario_event_103-1 逃げた金魚
[music comic_bgm] [title] [scene bg_river_rain] [effect rain_soft]
tsukiha (left, trouble): ……提灯の金魚が、雨に逃げた。
lin (right, smile): それなら乗りな。/雨の行き先なら、あたしが知ってるよ。

== scenario_event_103-2 虹の渡し舟
[music calm_bgm] [title] [scene bg_river_2]
金魚は、虹の根もとで泳いでいた。
lin (left, smile): 連れて帰らないのかい。
tsukiha (right, smile): ……赤が足りない虹だ。貸しておく。

== scenario_event_104-1 びんの中の地図
[music happy_bgm] [title] [scene bg_beach_1]
ollie (left, surprise, bikuri): びんの中に、宝の地図！
palma (right, laugh): お弁当は、うちにまかせて！

== scenario_event_104-2 魚たちのうわさ
[music mystery_bgm] [title] [scene bg_beach_2]
sol (left, think): 魚たちが言うには、/この印は去年の海びらきの場所だそうです。
ollie (right, worry): この字……ぼくの字に似てるかも。

== scenario_event_104-3 いちばんの宝物
[music calm_bgm] [title] [scene bg_beach_3]
砂の中の箱には、写真が一枚。
palma (left, smile): あっ、オーリも写っとる！
ollie (right, shy): なくさないように埋めて、忘れてたんだ。

== scenario_event_105-1 主役のいない幕
[music tense_bgm] [title] [scene bg_fair_3]
berna (left, surprise): 開演五分前よ。ピコが黙っちゃったって？
quill (right, cry): ぼくの代わりに、/いつもしゃべってくれてたのに。

== scenario_event_105-2 ほんとうの台詞
[music calm_bgm] [title] [scene bg_fair_3]
quill (left, shy): ……こわいけど、見てくれて、うれしい。
拍手の中で、ピコが小さく片目をあけた。
berna (right, smile, wink): 寝たふりなんて、名優ね。

== scenario_login_301 桜色の封筒
[music calm_bgm] [title] [scene bg_garden_1]
balto (smile, bow): おはようございます。/春から、お手紙が届いていますよ。
me: 春から……？
balto (normal): はい。差出人は「春」とだけ。/番地はなくても、香りでわかりました。
封を切ると、花びらが一枚こぼれた。
balto (surprise, bikuri): ……文面は、それだけですか。
me: もうすぐ行くよ、ってことじゃないかな。
balto (smile, nod): なるほど。/では、玄関を掃いておきましょう。
balto (laugh): それにしても、軽いお手紙でした。/鞄が、いつもより弾むくらいに。
balto (smile, wave): お返事は、いつでも集めにまいります。/今日も、よい一日を。

== scenario_login_302 お返事はゆっくり
[music calm_bgm] [title] [scene bg_room_1]
nenne (shy): 春へのお返事……もう十二枚目……。
me: ぜんぶ、書きなおしたの？
nenne (trouble, ase): は、はい。「お元気ですか」と書いたら、/春は元気にきまっている、と気づいて……。
書きかけの便せんが、机のまわりに/花びらのように散らばっている。
nenne (worry): 絵なら、すぐに描けるのに。/言葉は、線よりも迷います。
me: じゃあ、絵で返事をするのは？
nenne (surprise, kiduki): あ……。/春は、字より色のほうが読めそうです。
ネンネは筆をとり、十三枚目に/小さな芽をひとつ描いた。
me: 咲くまで描いたら、夏になりそうだね。
nenne (laugh, blush): ふふ。そのときは宛名を、/「夏」に書きかえます。

== scenario_login_501 海びらきの朝
[music happy_bgm] [title] [scene bg_beach_1]
sol (smile, wave): おはようございます。/今日の海は、ごきげんですよ。
me: 今日が海びらきなの？
sol (normal): 人の海びらきは、年に一度ですね。/海のほうは、毎朝ひらいています。
ソルが波打ちぎわに、そっと足を入れる。/波は一度引いて、それから足首をなでた。
sol (smile, nod): 「どうぞ」だそうです。
me: おじゃまします。魚たちにも、よろしくね。
sol (laugh): 伝えておきます。/朝ごはんのあとなら、聞いてくれるので。
sol (shy, blush): いつもは、ひとりで来る日課でした。/ふたりのほうが、海もよくしゃべります。

== iku_epi_7051 楽屋のひみつ
[music calm_bgm] [title] [scene bg_fair_2]
berna (smile): 幕が上がる前はね、/アタシだって手がふるえるの。
[gain Pride 10]

== iku_epi_7052 ピコの寝言
[music night_bgm] [title] [scene bg_room_3]
箱の中から、小さな声がする。/「キュイル、だいすき……」
quill (shy, blush): い、いまのは聞かなかったことに！
[gain Happy 10]
