# The spot of the adventure mode.

== iku_epi_5052 終点の待合室
[music calm_bgm] [title] [scene bg_snow_2]
hald (smile, nod): ここから先に、線路はない。/だが、旅の続きなら、このノートにある！
? 最初のページを読む
    hald (laugh, laughter): 「雪で三日おくれ。そのかわり、/友だちが四人できた」。……俺の字だ！
    hald (shy, ears): 「菓子が五種類」のところは、/読まなくていい。
    [gain Happy 10]
? 新しいページに書く
    hald (serious, bikuri): よし、発車時刻は今だ！/主人公の名は、もちろん{name}だな。
    一行目のあとを、ハルドはたっぷりあけた。/「ここから先は、旅をしてからだ」
    [gain Passion 10]
