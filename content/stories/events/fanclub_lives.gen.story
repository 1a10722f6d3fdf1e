# From lines/fanclub_lives.txt.

== af2025_live_1 ファンクラブ | 川あそび生配信
[scene bg_river_2] [music east_bgm]
[Image.Show af25_caption_1_1 caption pos=0.5#0.49 time=0.15 layer=40]
lin (center, smile, wave): やあ、聞こえるかい。/川の上から、生配信だよ。
[wait 2.0] [Image.Close caption time=0.1]
[Image.Show af25_caption_1_2 caption pos=0.5#0.49 time=0.15 layer=40]
lin: 人に見られて漕ぐのは、/なんだか背中がくすぐったいねえ。
[wait 2.4] [Image.Close caption time=0.1]
[Image.Show af25_caption_1_3 caption pos=0.5#0.49 time=0.15 layer=40]
lin (normal, nod): おや、コメントが流れてきた。/川より速いじゃないか。
[wait 2.2] [Image.Close caption time=0.1]
[Image.Show af25_caption_1_4 caption pos=0.5#0.49 time=0.15 layer=40]
lin (smile, think): さて、今日はどこまで行こうか。/決めるのは、あんただよ。
[wait 2.4] [Image.Close caption time=0.1]
? 夕日の見えるところ
    [Image.Show af25_caption_1_5 caption pos=0.5#0.49 time=0.15 layer=40]
    lin (laugh, joy): いいねえ。夕日は、川のまんなかが/いちばん大きいんだよ。
    [wait 2.4] [Image.Close caption time=0.1]
    [effect kinkira]
    [Image.Show af25_caption_1_6 caption pos=0.5#0.49 time=0.15 layer=40]
    lin (smile): ほら。水まで、みかん色になった。
    [wait 1.6] [Image.Close caption time=0.1]
    [effect kinkira off]
? お団子の屋台
    [Image.Show af25_caption_1_7 caption pos=0.5#0.49 time=0.15 layer=40]
    lin (laugh): 花より団子だね。/川べりの煙が、手招きしてるよ。
    [wait 2.1] [Image.Close caption time=0.1]
    [Image.Show af25_caption_1_8 caption pos=0.5#0.49 time=0.15 layer=40]
    lin (trouble, ase): みたらし十本。/……配信の経費で、落ちるかねえ。
    [wait 2.1] [Image.Close caption time=0.1]
? 川にまかせる
    [Image.Show af25_caption_1_9 caption pos=0.5#0.49 time=0.15 layer=40]
    lin (smile, relax): まかされた。/……よし、流れにまかせるよ。
    [wait 1.9] [Image.Close caption time=0.1]
    [Image.Show af25_caption_1_10 caption pos=0.5#0.49 time=0.15 layer=40]
    lin (laugh, laughter): つまり、あたしも/行き先を知らないってことさ。
    [wait 2.0] [Image.Close caption time=0.1]
[Image.Show af25_caption_1_11 caption pos=0.5#0.49 time=0.15 layer=40]
lin (normal, think): おっと、橋の下は声がひびくよ。/いっしょに、せーの……
[wait 2.3] [Image.Close caption time=0.1]
[Image.Show af25_caption_1_12 caption pos=0.5#0.49 time=0.15 layer=40]
lin (laugh, joy): 「みんなに、いい流れが/ありますように」！
[wait 1.9] [Image.Close caption time=0.1]
[Image.Show af25_caption_1_13 caption pos=0.5#0.49 time=0.15 layer=40]
lin (smile, wink): この配信は、ひみつだよ。/なにしろ、四月一日だからねえ。
[wait 2.4] [Image.Close caption time=0.1]
[Image.Show af25_caption_1_14 caption pos=0.5#0.49 time=0.15 layer=40]
lin (laugh, wave): それじゃ、また川で会おうね。
[wait 1.5] [Image.Close caption time=0.1]
[wait 1]

== af2025_live_2 ファンクラブ | 空とぶ修理室
[scene bg_harbour_1] [music central_bgm]
[Image.Show af25_caption_2_15 caption pos=0.5#0.49 time=0.15 layer=40]
teo (left, laugh, wave): よう、見えてるか！/空とぶ修理室、開店だぜ！
[wait 2.0] [Image.Close caption time=0.1]
[Image.Show af25_caption_2_16 caption pos=0.5#0.49 time=0.15 layer=40]
gil (right, smile, joy): 助手のジルだ！/ここへ来るのに、二日かかった！
[wait 2.0] [Image.Close caption time=0.1]
[Image.Show af25_caption_2_17 caption pos=0.5#0.49 time=0.15 layer=40]
teo (surprise, ase): となりの通りだろ！？
[wait 1.2] [Image.Close caption time=0.1]
[Image.Show af25_caption_2_18 caption pos=0.5#0.49 time=0.15 layer=40]
gil (normal, think): さて、今日なおすのは、この羅針盤。/どこを向けても、南を指すんだ。
[wait 2.7] [Image.Close caption time=0.1]
[Image.Show af25_caption_2_19 caption pos=0.5#0.49 time=0.15 layer=40]
teo (smile, think): 北を指す部品を足すか、/いっそ、南を好きになるか……
[wait 2.2] [Image.Close caption time=0.1]
? 北を指すようになおす
    [Image.Show af25_caption_2_20 caption pos=0.5#0.49 time=0.15 layer=40]
    teo (laugh, joy): まかせろ！　この歯車を、こうして……/よし、動いた！
    [wait 2.2] [Image.Close caption time=0.1]
    [shake]
    [Image.Show af25_caption_2_21 caption pos=0.5#0.49 time=0.15 layer=40]
    gil (surprise, startle): おお！　指した！/……真上を！
    [wait 1.5] [Image.Close caption time=0.1]
? 南を好きになる
    [Image.Show af25_caption_2_22 caption pos=0.5#0.49 time=0.15 layer=40]
    gil (laugh, joy): 決まりだ！　今日から南がオレの北！
    [wait 1.7] [Image.Close caption time=0.1]
    [Image.Show af25_caption_2_23 caption pos=0.5#0.49 time=0.15 layer=40]
    teo (trouble, tameiki): 直さないで解決したのは、/はじめてだぜ……
    [wait 1.9] [Image.Close caption time=0.1]
[Image.Show af25_caption_2_24 caption pos=0.5#0.49 time=0.15 layer=40]
teo (normal): ま、空に道があるってことだな。/というわけで……
[wait 2.1] [Image.Close caption time=0.1]
[Image.Show af25_caption_2_25 caption pos=0.5#0.49 time=0.15 layer=40]
gil (laugh): 飛ぶぞ！　みんな、つかまれ！
[wait 1.5] [Image.Close caption time=0.1]
[shake 1]
[Image.Show af25_caption_2_26 caption pos=0.5#0.49 time=0.15 layer=40]
teo (laugh, joy): 浮いた！　見たか！？/三センチの大台だ！
[wait 1.9] [Image.Close caption time=0.1]
[Image.Show af25_caption_2_27 caption pos=0.5#0.49 time=0.15 layer=40]
gil (trouble, ase): 三センチ……。/迷いようのない高さだな。
[wait 1.9] [Image.Close caption time=0.1]
[Image.Show af25_caption_2_28 caption pos=0.5#0.49 time=0.15 layer=40]
teo (smile, think): 次の配信までに、何センチ浮くと思う？
[wait 1.7] [Image.Close caption time=0.1]
? 三十センチ！
    [Image.Show af25_caption_2_29 caption pos=0.5#0.49 time=0.15 layer=40]
    teo (laugh, kira): いい読みだ！/あんたの席、窓ぎわにしとくぜ。
    [wait 2.0] [Image.Close caption time=0.1]
? 雲の上！
    [Image.Show af25_caption_2_30 caption pos=0.5#0.49 time=0.15 layer=40]
    teo (surprise, bikuri): 雲の上！？/……よーし、言ったからには飛ばす！
    [wait 2.0] [Image.Close caption time=0.1]
? 三センチのまま
    [Image.Show af25_caption_2_31 caption pos=0.5#0.49 time=0.15 layer=40]
    gil (laugh, laughter): 正直者がいるぞ！/いちばん前の席だ！
    [wait 1.7] [Image.Close caption time=0.1]
[Image.Show af25_caption_2_32 caption pos=0.5#0.49 time=0.15 layer=40]
teo (laugh, wave): それじゃ、今日の修理はここまで！
[wait 1.6] [Image.Close caption time=0.1]
[Image.Show af25_caption_2_33 caption pos=0.5#0.49 time=0.15 layer=40]
gil (smile, wave): 帰り道、だれか教えてくれ！
[wait 1.4] [Image.Close caption time=0.1]
[wait 1]

== af2025_live_3 ファンクラブ | 真夜中の楽屋
[scene bg_fair_3] [music west_bgm]
[Image.Show af25_caption_3_34 caption pos=0.5#0.49 time=0.15 layer=40]
berna (center, laugh, bow): しーっ。こんばんは。/ここは、真夜中の楽屋よ！
[wait 2.0] [Image.Close caption time=0.1]
[berna right]
[Image.Show af25_caption_3_35 caption pos=0.5#0.49 time=0.15 layer=40]
quill (left, normal): べつに、見に来なくてもいいのに。/「毎日けいこしたピコ！」
[wait 2.4] [Image.Close caption time=0.1]
[Image.Show af25_caption_3_36 caption pos=0.5#0.49 time=0.15 layer=40]
margo (center, smile, bow): わたくしは、香りの係ですわ。/……画面ごしですけれど。
[wait 2.3] [Image.Close caption time=0.1]
[leave margo]
[Image.Show af25_caption_3_37 caption pos=0.5#0.49 time=0.15 layer=40]
berna (normal, think): 今夜は特別に、幕のうしろの/ひみつを見せてあげる。
[wait 2.2] [Image.Close caption time=0.1]
[Image.Show af25_caption_3_38 caption pos=0.5#0.49 time=0.15 layer=40]
quill (shy, blush): ぼくは、やめようって言ったよ。/「言ってないピコ！」
[wait 2.2] [Image.Close caption time=0.1]
[Image.Show af25_caption_3_39 caption pos=0.5#0.49 time=0.15 layer=40]
berna (laugh): さあ、あなたが演出家！/どの幕から上げましょうか？
[wait 2.2] [Image.Close caption time=0.1]
? 笑える幕
    [Image.Show af25_caption_3_40 caption pos=0.5#0.49 time=0.15 layer=40]
    quill (normal): ……ピコ、帽子が逆だよ。/「キュイルの上着も、逆ピコ！」
    [wait 2.4] [Image.Close caption time=0.1]
    [Image.Show af25_caption_3_41 caption pos=0.5#0.49 time=0.15 layer=40]
    berna (laugh, laughter): ふたりとも、台本どおりよ！/アタシの書いた台本のね！
    [wait 2.2] [Image.Close caption time=0.1]
? 泣ける幕
    [Image.Show af25_caption_3_42 caption pos=0.5#0.49 time=0.15 layer=40]
    berna (cry): 長い旅でした。でも、帰る家は……/いつも、この客席でした。
    [wait 2.4] [Image.Close caption time=0.1]
    [Image.Show af25_caption_3_43 caption pos=0.5#0.49 time=0.15 layer=40]
    quill (cry, ase): ずるいよ、それは。/「びしょぬれピコ……」
    [wait 1.9] [Image.Close caption time=0.1]
? ひみつの幕
    [Image.Show af25_caption_3_44 caption pos=0.5#0.49 time=0.15 layer=40]
    berna (shy, think): じつはね、初日の前の夜は、/いまでも眠れないの。
    [wait 2.1] [Image.Close caption time=0.1]
    [Image.Show af25_caption_3_45 caption pos=0.5#0.49 time=0.15 layer=40]
    quill (surprise, startle): ……ぼくだけじゃ、なかったんだ。/「なかまピコ！」
    [wait 2.2] [Image.Close caption time=0.1]
[Image.Show af25_caption_3_46 caption pos=0.5#0.49 time=0.15 layer=40]
berna (smile, joy): さあ、最後は一曲！/夜ふけだから、小さな声でね。
[wait 2.1] [Image.Close caption time=0.1]
[sound 25af_choices_se]
[Image.Show af25_caption_3_47 caption pos=0.5#0.49 time=0.15 layer=40]
quill (smile): らら、らん。/「ピコ、ピコ、ぽん！」
[wait 1.7] [Image.Close caption time=0.1]
[Image.Show af25_caption_3_48 caption pos=0.5#0.49 time=0.15 layer=40]
berna (laugh, bow): 幕がおりたら、ぜんぶひみつ。/ご観覧、ありがとう！
[wait 2.2] [Image.Close caption time=0.1]
[Image.Show af25_caption_3_49 caption pos=0.5#0.49 time=0.15 layer=40]
quill (shy, wave): また来てもいいよ。/「また来てピコ！」
[wait 1.8] [Image.Close caption time=0.1]
[wait 1]
