# How the card game of April 2024 begins.

== scenario_2024af_minigame ちびちびテーブル
[music comic_bgm] [title] [scene bg_hall_3]
四月一日の夜。/大広間のまんなかに、/見なれない緑のテーブルがあった。
nadia (left, smile, bow): いらっしゃいませ。/年に一晩だけ開く、ひみつの店です。
me: お店？
nadia (normal): 席に着くと、だれでも小さくなります。/お代は、コインとカードだけ。
quill (right, smile): 小さくなるなんて、うそでしょ。/「わくわくしてるピコ！」
[sound 24af_minigame_curtain_se]
ぽん、と軽い音がして、/二人が手のひらほどに縮んだ。
quill (surprise, bikuri): ……ほんとだった。/「ピコと同じ大きさピコー！」
nadia (smile): 今日はうその日ですが、/勝負だけは本物ですよ。
nadia (serious): 合計を二十一に近づけたほうが勝ち。/こえたら、負けです。
quill (serious): 相手はぼくがしてあげる。/「先に配ってほしいピコ！」
nadia (smile): はじめの千コインは、店からの贈りもの。/さあ、お好きな相手とどうぞ。
