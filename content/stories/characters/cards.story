# The stories of cards. All 21 R cards share theirs, so the hero says little.

== scenario_card_{c}-1 each はじめましての日
[title] [scene bg_hall_1] [music calm_bgm]
魔法舎の玄関に、大きなかばんがひとつ。
mabel (left, smile): あらあら、新しいお客さまね。/{name}さん、ご案内してあげて。
hero (right, shy, bow): ……{hero}。どうぞ、よろしく。
me: ようこそ。お部屋は二階のつきあたりです。
hero (smile, onpu): …………！
その夜、名札がひとつ増えた。

== scenario_card_{c}-2 each 道具の手入れ
[title] [scene bg_room_2] [music calm_bgm]
夕方の部屋で、{hero}が/大切な道具をみがいている。
hero (serious): …………。
me: ずいぶん長く使っているんだね。
hero (smile, nod): ……この傷も、ぜんぶ思い出。
みがき終えた道具に、夕日が小さく映った。

== scenario_card_22-1 voiced 潮風のお茶会
[title] [scene bg_harbour_1] [music happy_bgm]
miori (smile, wave): {name}さん、こちらです。/桟橋にお茶の用意をしました。
me: 風でお菓子が飛ばない？
miori (surprise, ase): あっ。……かもめさんが、お客さまに。
ふたりぶんのお茶会は、/いつのまにか満席になっていた。

== scenario_card_22-2 voiced 夜市の灯り
[title] [scene bg_festival_3] [music night_bgm]
miori (smile): 星まつりの夜を、覚えていますか。
me: 提灯がぜんぶ消えた、あの夜だね。
miori (shy, blush): あのとき手を引いてくれたから、/ランタンを落とさずにすんだんです。

== scenario_card_43-1 voiced 星を灯す夜
[title] [scene bg_lighthouse_3] [music night_bgm]
miori (serious): 今夜は雲が厚くて、星が見えません。
miori (smile): だから、わたしが代わりに灯します。
[sound story_magic_se]
灯台の光が、雲に小さな星座を描いた。
me: 船の人たちも、きっと見上げているよ。

== scenario_card_69-1 voiced 白紙の本の番人
[title] [scene bg_library_3] [music mystery_bgm]
noa (smile): ボクの物語？　まだ白紙なんだ。
me: 書いてみたいとは思わない？
noa (think): ……最初の一行は、決めてあるよ。/「キミが扉を開けた」。
