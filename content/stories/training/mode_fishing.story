# The spot of the fishing mode.

== iku_epi_5060 逃がした魚
[music calm_bgm] [title] [scene bg_river_1]
lin (smile): 逃がした魚は大きい、なんて言うけどね。/あたしのは、年々大きくなってるよ。
? 今日こそ釣りあげる
    [shake] 糸が鳴った。水面が、金色にふくらむ。
    lin (laugh): おや、ひげが白くなってる。/……元気そうだ。放しておやり、友だちなのさ。
    [gain Passion 10]
? 話のつづきをきく
    lin (laugh, laughter): しまいにゃ、舟より大きくなっちまった！
    lin (smile, wink): 来年は川より大きくするよ。/続きを聞きに、またおいで。
    [gain Happy 10]
