# The spot of the dreaming mode.

== iku_epi_5044 満月の番人
[music night_bgm] [title] [scene bg_river_3] [effect kinkira]
縁側に、知らない影がひとつ座っている。
corvo (normal): しーっ。夢どろぼうを見張っているのさ。/いい夢ほど、ねらわれる。
? いっしょに見張る
    corvo (laugh, wink): 心強い。では、ぬすまれる前に/見てしまうとしよう。
    夢どろぼうは、朝まで来なかった。/番人が、いちばん先に眠ってしまったけれど。
    [gain Cool 10]
? 先に眠ってしまう
    [wait 0.5] 目がさめると、肩に黒い上着がかかっていた。
    corvo (pout, ears): ……くしゅん。冷えてなどいない。/月がまぶしかっただけだ。
    [gain Relax 10] [gain stamina 5]
