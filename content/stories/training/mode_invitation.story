# The spot of the invitation mode.

== iku_epi_5056 ピコとしま猫
[music comic_bgm] [title] [scene bg_fair_2]
quill (serious): 猫なんて、べつに好きじゃないよ。/「ひざに三匹いるピコ！」
? 四匹目をのせてみる
    quill (surprise, bikuri): 重い……。/「しあわせの重さピコ……」
    quill (shy): ……足、しびれた。でも起きるまで待つ。/「起こさない派ピコ」
    [gain Relax 10]
? ピコにも聞いてみる
    quill (blush, ase): ピコは、ねこじゃらしと間違われてる。/「たすけてピコ！」
    しま猫は、ピコをくわえて、/キュイルのひざの上で丸くなった。
    quill (smile, ears): ……これで、五匹だ。
    [gain Happy 10]
