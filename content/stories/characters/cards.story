# The stories of cards. The 21 cards of a rarity share theirs, and each hero speaks in their own words (../own_lines.csv).

== scenario_card_{c}-1 each はじめましての日
[music calm_bgm] [title] [scene bg_hall_1]
魔法舎の玄関に、大きなかばんがひとつ。
mabel (left, smile): あらあら、新しいお客さまね。/{name}さん、ご案内してあげて。
hero (right, shy, bow): {own.hello}
me: ようこそ。お部屋は二階のつきあたりです。
mabel (laugh, nod): にぎやかになるねえ。/夕ごはんは六時だよ。
[hero smile onpu] その夜、名札がひとつ増えた。

== scenario_card_{c}-2 each 道具の手入れ
[music calm_bgm] [title] [scene bg_room_2]
夕方の部屋で、{hero}が/大切な道具をみがいている。
[hero serious] 声をかけるのが、ためらわれるほど真剣だ。
me: ずいぶん長く使っているんだね。
hero (smile, nod): {own.tool}
みがき終えた道具に、夕日が小さく映った。

== scenario_card_{c+21}-1 each よそゆきの休日
[music happy_bgm] [title] [scene bg_hall_1]
mabel (left, smile): 今日は修行も当番もなし。/ふたりで遠出でもしておいで。
お弁当の包みといっしょに、/玄関から押し出されてしまった。
hero (right, laugh, onpu): {own.holiday}
? 行き先はまかせるよ
    [hero smile nod] {hero}は、待ってましたとばかりに/先に立って歩きだした。
? 来た船に乗ってみよう
    [hero surprise bikuri] 行き先を見ずに切符を買うのは、/ふたりとも初めてだった。
[still card_illust_{c+21} open]
着いた先で見た{hero}は、/魔法舎にいるときと、少しちがう顔をしていた。
帰りの船で、栞がほんのり温かかった。/今日も、一ページになったらしい。

== scenario_card_{c+42}-1 each 栞にかけた約束
[music night_bgm] [title] [scene bg_library_3]
大きな本の一ページが、/金色にふちどられている。
noa (left, surprise, kiduki): めずらしいね。/これは「いつか来る日」のページだ。
noa (smile): {hero}が、いちばん輝く日。/少しだけ、のぞいてみるかい？
[sound story_magic_se] [still card_illust_{c+42} open] [effect kinkira]
光の向こうで、{hero}がふり返った。
hero: {own.promise}
[still off] [effect kinkira off]
me: いまのは、本当になるの？
noa (laugh, wink): それは、これからのキミたち次第さ。

== scenario_card_22-1 voiced 潮風のお茶会
[music happy_bgm] [title] [scene bg_harbour_1]
miori (smile, wave): {name}さん、こちらです。/桟橋にお茶の用意をしました。
me: 風でお菓子が飛ばない？
miori (surprise, ase): あっ。……かもめさんが、お客さまに。
ふたりぶんのお茶会は、/いつのまにか満席になっていた。

== scenario_card_22-2 voiced 夜市の灯り
[music night_bgm] [title] [scene bg_festival_3]
miori (smile): 星まつりの夜を、覚えていますか。
me: 提灯がぜんぶ消えた、あの夜だね。
miori (shy, blush): あのとき手を引いてくれたから、/ランタンを落とさずにすんだんです。

== scenario_card_43-1 voiced 星を灯す夜
[music night_bgm] [title] [scene bg_lighthouse_3]
miori (serious): 今夜は雲が厚くて、星が見えません。
miori (smile): だから、わたしが代わりに灯します。
[sound story_magic_se]
灯台の光が、雲に小さな星座を描いた。
me: 船の人たちも、きっと見上げているよ。

== scenario_card_69-1 voiced 白紙の本の番人
[music mystery_bgm] [title] [scene bg_library_3]
noa (smile): ボクの物語？　まだ白紙なんだ。
me: 書いてみたいとは思わない？
noa (think): ……最初の一行は、決めてあるよ。/「キミが扉を開けた」。
