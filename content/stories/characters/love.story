# The stories that affection opens. All 21 characters share them.

== scenario_love_{c}-1 each 帰り道の寄り道
[music calm_bgm] [title] [scene bg_market_2]
買い出しの帰り、{hero}が/そっと袖を引いた。
hero (shy): {own.detour}
me: いいよ。夕ごはんには間に合うから。
[hero smile onpu] ふたつの影が、石だたみに長くのびた。

== scenario_love_{c}-2 each とっておきの場所
[music night_bgm] [title] [scene bg_garden_3]
生け垣のすき間をぬけると、/星だけが見える小さな庭があった。
hero (smile): {own.secret}
me: 教えてくれて、ありがとう。
[hero shy blush nod] その夜の星は、いつもより近かった。
