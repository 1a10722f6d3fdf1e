# The spot of the talk mode.

== iku_epi_5041 長いテーブル
[music happy_bgm] [title] [scene bg_orchard_1]
yuki (worry): お茶会の名札を書いたのですが……/席がひとつ、足りません！
? 椅子をもうひとつ運ぶ
    yuki (smile, bow): そうか、増やせばいいのですね！
    [gain Passion 10]
? みんなで詰めて座る
    mabel (laugh, laughter): ひじが当たるくらいが、いちばんおいしいんだよ。
    [gain Happy 10]
