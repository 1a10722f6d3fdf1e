# The stories of the month's cards.

== scenario_card_900-1 花びらの渡し賃
[music calm_bgm] [title] [scene bg_river_1]
lin (left, smile): 今日の渡し賃は、花びら一枚さ。
me: 川じゅうが、花びらだけど。
lin (laugh): だから今日は、だれでも渡れるのさ。

== scenario_card_901-1 一分おくれの雨
[music calm_bgm] [title] [scene bg_market_1]
ketra (left, think): 雨が、一分おくれておるのう。
me: 待っていたの？
ketra (normal, nod): 傘を開く稽古をしておったのじゃ。

== scenario_card_902-1 春の波の高さ
[music happy_bgm] [title] [scene bg_beach_1]
dorin (left, smile): 今日の波は、カニが三匹ぶんの高さじゃ。
me: 新しい単位だね。
dorin (serious, nod): カニは、うそをつかぬからのう。

== scenario_card_904-1 花の駅の時刻表
[music calm_bgm] [title] [scene bg_orchard_1]
pola (left, smile): 次の列車は、花びらが百枚散ったらです。
me: いま、何枚？
pola (laugh): 九十九枚です。……あ、発車します。
