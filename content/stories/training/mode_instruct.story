# The spot of the instruction book's mode.

== iku_epi_5053 インクの味
[music comic_bgm] [title] [scene bg_library_2]
noa (surprise, bikuri): 待って、それはインク！/紅茶は、となりのカップだよ！
? もう飲んでしまった
    舌の先に、昔話がひとつ浮かんだ。
    noa (laugh, laughter): いいなあ。それ、まだ読んでない物語だ。
    noa (smile): 忘れないうちに、聞かせてよ。/……はい、今度こそ紅茶。
    [gain Happy 12]
? あわててカップを置く
    noa (smile, nod): 落ちついてるね。/いい書き手になれるよ。
    そう言ったノアのくちびるは、まっ青だった。/先に、まちがえていたらしい。
    [gain Relax 12]
