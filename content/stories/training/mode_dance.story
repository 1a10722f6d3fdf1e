# The spot of the dance mode.

== iku_epi_5042 アンコールは三回
[music happy_bgm] [title] [scene bg_festival_2]
corvo (laugh, bow): 拍手が鳴りやまない！/だが、私の足はもう鳴らない！
? かわりに舞台へ出る
    客席から、花がひとつ飛んできた。
    [gain Pride 12]
? 肩を貸して、いっしょに出る
    corvo (laugh, joy): 三本足なら、まだ踊れるとも！
    [gain Happy 12]
