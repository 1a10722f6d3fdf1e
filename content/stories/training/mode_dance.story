# The spot of the dance mode.

== iku_epi_5042 アンコールは三回
[music happy_bgm] [title] [scene bg_festival_2]
corvo (laugh, bow): 拍手が鳴りやまない！/だが、私の足はもう鳴らない！
? かわりに舞台へ出る
    客席から、花がひとつ飛んできた。
    corvo (laugh, wink): その花は、きみのものだ。/……めずらしく、私は何も盗まないぞ。
    [gain Pride 12]
? 肩を貸して、いっしょに出る
    corvo (laugh, joy): 三本足なら、まだ踊れるとも！
    四回目のアンコールで、三本ともからまった。/拍手は、そこがいちばん大きかった。
    [gain Happy 12]
