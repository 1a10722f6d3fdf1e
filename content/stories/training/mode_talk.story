# The spot of the talk mode.

== iku_epi_5041 長いテーブル
[music happy_bgm] [title] [scene bg_orchard_1]
yuki (worry): お茶会の名札を書いたのですが……/席がひとつ、足りません！
? 椅子をもうひとつ運ぶ
    yuki (smile, bow): そうか、増やせばいいのですね！
    yuki (surprise, ase): ……あ。足りなかったのは、/わたしの席でした。
    [gain Passion 10]
? みんなで詰めて座る
    mabel (laugh, laughter): ひじが当たるくらいが、/いちばんおいしいんだよ。
    右のひじに紅茶、左のひじにジャム。/だれも、椅子を取りには行かなかった。
    [gain Happy 10]
