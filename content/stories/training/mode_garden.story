# The spot of the garden mode.

== iku_epi_5046 咲くまで待てない
[music happy_bgm] [title] [scene bg_garden_1]
ollie (surprise, bikuri): 見て！　この写真、明日の庭がうつってる！/……あれ、ぼくだけ、ひっくり返ってる？
? 手をつないで歩く
    ollie (smile, onpu): これなら、ころぶのも二人いっしょだね！
    [shake] 写真は当たった。ふたりぶん、当たった。
    ollie (laugh): 見て、つぼみ！　ころばないと/見えないところに咲いてる！
    [gain Happy 10]
? 足もとの石をどける
    ollie (laugh): 明日の写真、撮りなおさなきゃ！
    新しい一枚では、オーリが立っていて、/となりの花が、ひとつ増えていた。
    [gain Cool 10]
