# The spot of the report mode.

== iku_epi_5049 失敗の博物館
[music comic_bgm] [title] [scene bg_library_1]
yuki (smile): ここには、成功しなかった発明が/ぜんぶ並んでいるんです。
? 「逆さまに降る雨傘」をためす
    [shake] 下から雨が降ってきた。/くつの中までびしょぬれだ。
    yuki (laugh): 成功です！　……あ、いえ。/この場合、失敗が成功なのでしょうか。
    [gain Happy 10]
? 説明書を読みこむ
    yuki (surprise, kiduki): あっ、ここの計算……/直せば、飛びますよ！
    yuki (trouble): でも、飛んだら博物館から出てしまいます。/……もう少し、ここにいてもらいましょう。
    [gain Cool 10]
