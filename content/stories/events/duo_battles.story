# The stories of the duo battles' events.

== scenario_event_120-1 手風琴と静寂
[music comic_bgm] [title] [scene bg_library_3]
真夜中の図書室に、/小さな手風琴の音がしのびこんだ。
eina (left, serious): 音漏れではなくて、曲漏れね。
berna (right, laugh, wave): ごめんなさい！/外は雪で、鍵盤がかじかむの。
eina (left, trouble): ……その列の本が、/みんなあなたのほうを向いているわ。
本棚の奥で、何かが大きく鳴った。/厄災だった。
me: 二人とも、さがって！
berna (right, smile): いいえ。あの子、曲の続きを/聴きにきただけよ。

== scenario_event_120-2 真夜中のアンコール
[music night_bgm] [title] [scene bg_hall_3]
大広間の床は、楽譜でいっぱいだった。
eina (left, shy): 書庫で見つけたの。/だれも弾いたことのない曲よ。
berna (right, surprise, bikuri): 最後のページだけ、白紙じゃない！
eina (left, smile): 続きは、教えられないわ。/……まだ、ないのだもの。
berna (right, laugh): それなら、二人で決めましょう！
その夜、図書室の本はみんな、/すこしだけページをひらいて眠った。

== scenario_event_112-1 時刻表にない乗客
[music comic_bgm] [title] [scene bg_snow_1] [effect snow]
除雪列車の屋根に、/気球がどさりと落ちてきた。
hald (left, angry): 乗車位置は、ホームの白線の内側だ！
gil (right, laugh, wave): 白線なら空にもあったぞ。渡り鳥の列！
hald (left, trouble): ……切符を見せろ。
gil (right, smile): 地図でいいか？　まだ白いけど！

== scenario_event_112-2 寄り道の停車駅
[music tense_bgm] [title] [scene bg_snow_2]
線路の先で、大きな影がほえた。/時刻表に、厄災の停車時間はない。
gil (left, serious): まわり道なら知ってる。/落ちてくるとき、上から見た。
hald (right, surprise): おまえ、役に立つ迷い方もできるのか。
me: 行こう、ジルの地図で！

== scenario_event_112-3 風まかせ急行
[music happy_bgm] [title] [scene bg_sky_1]
雪原のはずれに、/小さな駅ができた。
hald (left, smile): 一日一本、風しだいで止まる。/時刻表には「だいたい」と書いた。
gil (right, laugh, joy): ハルドの「だいたい」！/世界でいちばん正確な「だいたい」だな！
