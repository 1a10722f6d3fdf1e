# The month's part of the main story.

== scenario_main_20-90 2章 第3話 | 砂丘の昼
[scene bg_desert_1] [music calm_bgm] [title]
nadia (left, smile): 砂丘の昼は、影がいちばんの商品でございます。
me: おいくらですか？
nadia (laugh, nod): 夕方まで、無料でお貸しいたします。
