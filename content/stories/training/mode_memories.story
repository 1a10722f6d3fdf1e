# The spot of the memories mode.

== iku_epi_5055 止まった観覧車
[music night_bgm] [title] [scene bg_fair_2]
ゴンドラが、てっぺんで止まった。
corvo (trouble, ooase): けっして、わざとではない！/……夕日がきれいだったものだから。
? しばらく景色をながめる
    町じゅうの窓に、/あかりがひとつずつ点いていく。
    corvo (smile): あれは、盗めない。/……だから、何度でも見に来るのさ。
    [gain Relax 12]
? 動かし方を教わる
    corvo (laugh, wink): 秘密のレバーは、ここだ。/だれにも言うなよ？
    レバーには、小さな札が下がっていた。/「夕日の日は、ごゆっくり。園長」
    [gain Cool 12]
