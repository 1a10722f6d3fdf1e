# The spot of the prophecy mode.

== iku_epi_5043 半分だけの未来
[music night_bgm] [title] [scene bg_snow_3]
予言書の最後のページが、半分だけ破れている。
yuki (trouble): 続きが気になって、/三日も眠れていないんです……。
? 続きを自分で書いてみる
    yuki (surprise, kiduki): ……そうか！　まだ起きていないことなら、/だれが書いてもいいんですね。
    yuki (shy): では……「書記官は、今夜よく眠った」。
    [gain Pride 12]
? 破れたページをさがす
    雪の下から、紙きれが出てきた。/「つづきは、自分で」
    yuki (surprise): ……わたしの字です。/三日前のわたし、意地悪ですね。
    [gain Cool 12]
