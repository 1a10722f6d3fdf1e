# The spot of the potion mode.

== iku_epi_5050 三番目の棚
[music comic_bgm] [title] [scene bg_library_2]
mabel (smile): 三番目の棚の青いびん、とっておくれ。/……二番目じゃないよ？
? 三番目の青いびんを渡す
    mabel (laugh, nod): 上出来だ。目がいいのも、/薬師の才能のうちさ。
    青いびんのふたを開けると、はちみつの匂い。/……薬ではなく、おやつの棚だった。
    [gain Cool 10]
? 二番目の赤いびんを渡す
    [shake] ぽんっ。部屋じゅうが、いちごの匂いになった。
    mabel (laugh, laughter): まあ、これはこれで売れるね！
    それから三日、だれに会っても/「いちご、食べたね？」と聞かれた。
    [gain Happy 10]
