# The spot of the invitation mode.

== iku_epi_5056 ピコとしま猫
[music comic_bgm] [title] [scene bg_fair_2]
quill (serious): 猫なんて、べつに好きじゃないよ。/「ひざに三匹いるピコ！」
? 四匹目をのせてみる
    quill (surprise, bikuri): 重い……。/「しあわせの重さピコ……」
    [gain Relax 10]
? ピコにも聞いてみる
    quill (blush, ase): ピコは、ねこじゃらしと間違われてる。/「たすけてピコ！」
    [gain Happy 10]
