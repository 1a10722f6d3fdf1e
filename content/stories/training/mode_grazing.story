# The spot of the grazing mode.

== iku_epi_5061 羊が一匹たりない
[music comic_bgm] [title] [scene bg_sky_1]
gil (trouble): おっかしいな。何度かぞえても、一匹たりない。/羅針盤は……オレの頭の上をさしてるぞ？
? 雲を見上げる
    もこもこした雲が、メエと鳴いた。
    [gain Relax 10]
? いっしょに追いかける
    gil (laugh, joy): 空飛ぶ羊か！　よーし、競争だ！
    [gain Passion 10]
