# The search mode: its spot, and how the trained character gets lost and comes back.

== iku_epi_5045 宛名のない小道
[music calm_bgm] [title] [scene bg_forest_2]
balto (trouble, think): この森には、番地がないんです。/なのに、手紙は毎日とどく。
? 切り株に番号をつけよう
    balto (smile, nod): では、ここが一番地。/ちょうど、りすの一家がお住まいです。
    balto (trouble, ase): ……さっそく、どんぐりで/切手代をいただいてしまいました。
    [gain Cool 10]
? 鈴の音についていこう
    [sound story_star_se] ちりん。/音のしたほうに、赤い郵便受けがあった。
    balto (laugh, onpu): 宛名は「音のするほう」。/なるほど、そのとおりでした。
    balto (smile): 地図にない家ほど、/手紙を待っているものですから。
    [gain Relax 10]

== iku_lost_epi_{c} each
[music comic_bgm] [scene bg_forest_2]
hero (surprise, kiduki): {own.snack}
me: おやつ？　こんな森の中で……？
[leave] ふり返ると、{hero}の姿がない。
me: 大変だ。さがしに行かなくちゃ！

== iku_lost_epi_{c}_1 each adult
[music comic_bgm] [scene bg_forest_2]
hero (surprise, kiduki): {own.snack}
me: おやつ？　こんな森の中で……？
[leave] ふり返ると、{hero}の姿がない。
me: 大変だ。さがしに行かなくちゃ！

== iku_back_epi_{c} each
[music calm_bgm] [scene bg_forest_2]
切り株の上に、{hero}が座っていた。
me: やっと見つけた！
hero (smile, blush): {own.thanks}

== iku_back_epi_{c}_1 each adult
[music calm_bgm] [scene bg_forest_2]
切り株の上に、{hero}が座っていた。
me: やっと見つけた！
hero (smile, blush): {own.thanks}
