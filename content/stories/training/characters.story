# The episodes that each trained character brings. content/generate/training.py says when they play.
# All 21 share them, and speak in their own words (../own_lines.csv).

== iku_epi_201{c} each はじまりの栞
[music calm_bgm] [title] [scene bg_library_1]
大きな本が、ひとりでに開いた。/まだ何も書かれていないページだ。
noa (left, smile): ここから先は、{hero}の物語。/どんな姿になるかは、キミたち次第だよ。
hero (right, smile, kiduki): {own.begin}
me: いっしょに、少しずつ書いていこう。
[hero smile nod] {hero}は、最初のページに栞をはさんだ。
[gain Happy 5] [gain Good]

== iku_epi_202{c} each 白いページ
[music night_bgm] [title] [scene bg_room_3]
夜ふけの部屋に、明かりがついている。
[hero worry] {hero}は、本の白いページを/じっと見つめていた。
hero (worry, tameiki): {own.worry}
? 今日できたことを数えよう
    ひとつ、ふたつ。指が足りなくなった。
    hero (smile, onpu): {own.cheered}
    白いページのすみに、小さな丸がひとつ。/今日のぶんの、しるしだという。
    [gain Pride 15]
? 今夜はもう休もう
    明かりを消すと、窓いっぱいの星が見えた。
    [hero smile relax] やがて、静かな寝息が聞こえてきた。
    開いたままの本に、そっと栞をはさんでおく。/続きは、明日でいい。
    [gain Relax 10] [gain stamina 15]

== iku_epi_203{c} each なりたい姿
[music calm_bgm] [title] [scene bg_sky_2]
夕焼けの中、{hero}が足を止めた。
me: どんな姿に、なりたい？
hero (serious, think): {own.dream}
風がやんだ。答えを、待つように。
? だれかを引っぱる人
    [hero laugh] {hero}は、ぐいとこちらの手を引いて、/坂の上まで駆けた。
    [gain Passion 20]
? だれかを笑顔にする人
    [hero laugh joy] {hero}が吹きだした。/つられて笑ったら、それが最初のひとりだった。
    [gain Happy 20]
? だれかがほっとする人
    [hero smile relax] {hero}は、となりに腰をおろした。/何も言わない時間が、あたたかい。
    [gain Relax 20]
? だれかに道を示す人
    [hero serious nod] {hero}は、沈む日のほうを指さした。/魔法舎の屋根が、金色に光っている。
    [gain Cool 20]
? だれかのあこがれ
    [hero shy blush] {hero}は、照れて前髪をなおした。/通りすがりの子どもが、それをまねしている。
    [gain Pride 20]
[hero smile nod kira] うなずいた横顔が、少し大人びて見えた。

== iku_epi_204{c} each 目ざめの前夜
[music night_bgm] [title] [scene bg_library_3] [effect kinkira]
白かったページは、もう文字でいっぱいだ。
noa (left, smile): いい物語になったね。/栞が、光りはじめているよ。
[if Pride 200..9999]
    hero (right, serious, nod): {own.ready}
    [gain Pride 10]
[else]
    [hero right worry] 栞を持つ手が、少しふるえている。
    me: だいじょうぶ。ずっと見てきたから。
    [gain Relax 10]
[effect kinkira off]
hero (smile, blush): {own.thanks}
[gain Happy 10]

== iku_epi_211{c} each おやつの相談
[music happy_bgm] [title] [scene bg_market_1]
市場に、甘い匂いがただよっている。
hero (smile, kiduki): {own.snack}
? ひとつ買って、半分こしよう
    [hero laugh onpu] 大きいほうを、こちらにくれた。
    もう半分こして、大きさをそろえたら、/今度はひと口ぶん、向こうが大きくなった。
    [hero smile blush] ……それも、こちらにくれた。
    [gain Happy 8] [gain stamina 10]
? みんなへのおみやげにしよう
    包みを抱えて、足どりも軽く帰った。
    [hero smile] 玄関の前で、{hero}は一度だけ/包みに顔を寄せて、しあわせそうに息を吸った。
    [gain trait 7]

== iku_epi_212{c} each 水たまりの近道
[music comic_bgm] [title] [scene bg_forest_1]
近道のまんなかに、大きな水たまりがある。
[hero serious think] {hero}は、向こう岸までを目で測った。
? 60% 跳びこえる
? 90% 石づたいに渡る
[won]
    hero (laugh, joy): {own.won}
    向こう岸から、{hero}が手をのばす。/つかまって、えいっと跳んだ。
    [gain Passion 12]
[lost]
    [shake] ばしゃん！
    hero (trouble, ase): {own.oops}
    となりに、わざと飛びこんだ。ばしゃん！
    [hero laugh] 顔を見合わせて、ふたりで笑った。
    [gain stamina -10]

== iku_epi_213{c} each ひと息いれて
[music calm_bgm] [title] [scene bg_garden_2]
{hero}の足どりが、少し重い。
hero (trouble, tameiki): {own.tired}
me: あのベンチで、ちょっとだけ休もう。
[hero smile relax] 風が花の香りを運んできた。
[gain stamina 20] [gain Relax 4]

== iku_epi_214{c} each 仲間の手紙
[music happy_bgm] [title] [scene bg_room_1]
机の上に、寄せ書きの手紙が置いてある。
「いつもがんばっている{hero}へ」
[hero surprise bikuri] 目をまるくして、何度も読み返している。
hero (smile, blush): {own.letter}
[gain Happy 10] [gain VeryGood]

== iku_epi_215{c} each 腕だめし
[music tense_bgm] [title] [scene bg_hall_1]
yuki (left, serious): 本日は、知恵くらべの日です。/挑戦なさいますか？
hero (right, serious, nod): {own.ready}
? 70% じっくり考える
? 50% ひらめきで答える
[won]
    yuki (surprise, bikuri): 正解です！　記録を書きかえなくては！
    hero (laugh, joy): {own.won}
    yuki (smile, nod): では「{hero}、正解」。/……花まるも、記録しておきますね。
    [gain Cool 12] [gain trait 19]
[lost]
    yuki (trouble, ase): 惜しい！　でも、よい答えでした。
    yuki (think): ……よく考えると、問題のほうが/まちがっていたかもしれません。
    [gain Cool 5]

== iku_epi_221{c} each とっておきの一着
[music happy_bgm] [title] [scene bg_room_1]
mabel (left, smile): 仕立て直しておいたよ。/さあ、鏡の前に立ってごらん。
hero (right, smile, blush, @{own.dress}): {own.outfit}
me: とてもよく似合ってる。
[hero smile pose kira] 背すじが、しゃんとのびた。
[gain Pride 12] [gain Happy 6]

== iku_epi_231{c} each うたたねの夢
[music night_bgm] [title] [scene bg_sky_3] [effect kinkira]
{hero}は、星の海をただよう夢を見た。
stella (smile, wave): ゆっくりしていってね。/ここの雲、ふかふかなんだよ。
[effect kinkira off]
目をさますと、体が羽のように軽かった。
[gain Relax 5]

== iku_kegadeyasumi_epi_{c} each
hero (trouble, ase): {own.hurt}
me: 今日は無理をしないで、休もう。
[hero trouble nod] {hero}は、しぶしぶうなずいた。

== iku_kegadeyasumi_epi_{c}_1 each adult
hero (trouble, ase): {own.hurt}
me: 今日は無理をしないで、休もう。
[hero trouble nod] {hero}は、しぶしぶうなずいた。

== iku_recovery_epi_{c} each
[hero smile joy kira] 怪我は、すっかりよくなったようだ。
hero (smile, nod): {own.healed}
