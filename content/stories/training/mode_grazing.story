# The spot of the grazing mode.

== iku_epi_5061 羊が一匹たりない
[music comic_bgm] [title] [scene bg_sky_1]
gil (trouble): おっかしいな。何度かぞえても、一匹たりない。/羅針盤は……オレの頭の上をさしてるぞ？
? 雲を見上げる
    もこもこした雲が、メエと鳴いた。
    gil (smile): いいなあ、あいつ。……よし、かぞえ直しだ！/「地面に九、空に一」！
    [gain Relax 10]
? いっしょに追いかける
    gil (laugh, joy): 空飛ぶ羊か！　よーし、競争だ！
    丘を三つ越えて、羊は見失った。/かわりに、迷子の子羊を二匹つれて帰った。
    gil (surprise, question): ……増えたぞ？
    [gain Passion 10]
