# The spot of the fishing mode.

== iku_epi_5060 逃がした魚
[music calm_bgm] [title] [scene bg_river_1]
lin (smile): 逃がした魚は大きい、なんて言うけどね。/あたしのは、年々大きくなってるよ。
? 今日こそ釣りあげる
    [shake] 糸が鳴った。水面が、金色にふくらむ。
    [gain Passion 10]
? 話のつづきをきく
    lin (laugh, laughter): しまいにゃ、舟より大きくなっちまった！
    [gain Happy 10]
