# The stories of the duo battles' events.

== scenario_event_120-1 voiced 手風琴と静寂
[music comic_bgm] [title] [scene bg_library_3]
真夜中の図書室に、/小さな手風琴の音がしのびこんだ。
eina (left, serious): 音漏れではなくて、曲漏れね。
berna (right, laugh, wave): ごめんなさい！/外は雪で、鍵盤がかじかむの。
eina (left, trouble): ……その列の本が、/みんなあなたのほうを向いているわ。
本棚の奥で、何かが大きく鳴った。/厄災だった。
me: 二人とも、さがって！
berna (right, smile): いいえ。あの子、曲の続きを/聴きにきただけよ。

== scenario_event_120-2 voiced 真夜中のアンコール
[music night_bgm] [title] [scene bg_hall_3]
大広間の床は、楽譜でいっぱいだった。
eina (left, shy): 書庫で見つけたの。/だれも弾いたことのない曲よ。
berna (right, surprise, bikuri): 最後の頁だけ、白紙じゃない！
eina (left, smile): 続きは、教えられないわ。/……まだ、ないのだもの。
berna (right, laugh): それなら、二人で決めましょう！
その夜、図書室の本はみんな、/すこしだけ頁をひらいて眠った。
