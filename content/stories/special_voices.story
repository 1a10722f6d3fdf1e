# The special voices that are told by more than one sound. Their entries are in plans/special_voices.txt.

== special_voice_315 special
quill (center, normal): ……だれも見てないよね。/ちょっと、練習につきあって。
quill (shy): 「よろしくピコ！」/……ピコは、まだ静かにしてて。
quill (serious): きみが、お茶会のお客さん。/ぼくは、庭の魔法使い。
quill (smile, bow, kira): ようこそ、ひみつの花園へ。/お茶は月のしずく、お菓子は星のかけらです。
quill (surprise, startle, ase): ……あれ。お菓子がない。/「おいしかったピコ」
quill (laugh): もう。……でも、きみが笑ったから、/この場面は残そうかな。
quill (shy, blush, heart): 本番も、いちばん前で見ててよ。約束。

== special_voice_301 special
miori (left, smile): お茶会の準備、間に合いましたね。
teo (right, laugh, joy): おう！　見てくれ、自動お茶いれ機だ。
miori (surprise, question): まあ。この管から、お茶が出るんですか？
teo (smile, nod): 海の水でも沸かせる、すぐれものだぜ。
[effect moya] [shake 0.6]
miori (surprise, startle, bikuri): て、テオさん、ゆれてます！
[shake teo]
teo (trouble, no, ase): ま、待て、落ちつけ！/あんたじゃない、機械のほうだ！
[effect moya off] [wait 0.5]
miori+teo (normal): ……止まった。
miori (laugh): ふふ。お茶は、いつものやかんで/いれましょうか。
teo (shy, blush): ……だな。/あんたのお茶が、いちばんうまいしよ。
miori (smile, wave): はい。あなたのぶんも、ちゃんとありますよ。/こちらへどうぞ。

== special_voice_310 special
[suzune far-left smile] [kohaku center smile] [lin far-right smile]
[Layered2D.Scale suzune_main 0.76 0] [Layered2D.Scale kohaku_main 0.76 0] [Layered2D.Scale lin_main 0.76 0]
[Layered2D.Move suzune_main 0.21#0.5 0] [Layered2D.Move kohaku_main 0.5#0.41 0] [Layered2D.Move lin_main 0.79#0.5 0]
suzune (smile): 風がいいわね。ほら、ちりんって鳴った。
kohaku (laugh): ぼく、お菓子を焼いてきたよ！/……半分になったけど。
lin (smile): おや、残りの半分は、/どこへ流れていったのかねえ。
kohaku (shy, ase): ……おなかの、ほう。
suzune (laugh, laughter): あははっ、正直でよろしい！
lin (smile, nod): それじゃ、この半分を四つに分けようか。/詰めれば乗れる、舟と同じさ。
kohaku (smile, joy, kira): きみのぶんは、いちばん大きいやつ！/はい、どうぞ。
suzune (shy): ……あたしのも、ひと口あげる。/風の通る席で食べると、/もっとおいしいんだから。
lin (normal, relax): 日が暮れるまで、ゆっくりしておいき。

== special_voice_305 special adult
ketra (left, smile): 今宵は時計の機嫌がよい。見よ、この背丈じゃ。
dorin (right, smile, nod): 姉さま、カップが小さく見えるのう。
ketra (serious): これ、賢者。口が開いておるぞ。
dorin (laugh, onpu): 見とれておるのじゃ。/ほれ、胸の音がよう聞こえる。
ketra (shy, blush): ……ば、ばかもの。茶が冷めるではないか。
dorin (normal): 十二の鐘が鳴れば、我らは元どおりじゃ。
ketra (smile, nod): じゃから、それまでの一分一秒を、/そなたにやろう。
dorin (smile, wave, heart): 今宵のことは、三人だけのひみつじゃぞ。
