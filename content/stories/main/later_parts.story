# The interlude, and the second part.

== scenario_main_6-1 voiced 幕間 第1話 | あて先は空
[scene bg_market_1] [music calm_bgm] [title]
nenne (shy): あの……ステラちゃんに、/お手紙を書いたんです。八十枚……。
balto (smile, nod): お預かりします。/住所は「空、やや低め」ですね。
gil (laugh, kira): 気球なら任せろ！/どこかの空には、必ず着くぜ！
balto (trouble, ase): ……速達は、やめておきましょう。

== scenario_main_6-2 voiced 幕間 第2話 | 返事
[scene bg_garden_3] [music night_bgm] [title]
三日後の晩。低い星が、五回またたいた。
miori (surprise, kiduki): 灯台の信号です。ええと……/「な・が・す・ぎ・る」。
nenne (cry, shock): あう……。
miori (laugh): まだ続きがありますよ。/「ま・た・か・い・て」。

== scenario_main_7-1 voiced 1章 第1話 | 月のない夜
[scene bg_harbour_3] [music mystery_bgm] [effect kiri] [title]
yuki (worry, ooase): た、大変です！/月が、どこにもありません！
全員が、食卓のすみを見た。
corvo (angry, no, ikari): 私ではない！/今夜はずっと、豆のすじを取っていた！
noa (serious, think): ……本の最後に、知らないページが増えてる。

== scenario_main_7-2 voiced 1章 第2話 | 続きを知る本
[scene bg_library_2] [music calm_bgm] [title]
eina (normal, relax): 月の行き先？　知ってるわよ。/でも、結末は教えない主義なの。
? そこをなんとか
    eina (smile, no): だめ。……ふわぁ。
? 最初の一行だけ
    eina (laugh, nod): 上手な聞きかたね。
eina (smile): 「月は、砂の上を歩いていた」。/あとは、自分でめくってちょうだい。

== scenario_main_8-1 voiced 2章 第1話 | 砂漠の足あと
[scene bg_desert_3] [music south_bgm] [title]
nadia (normal): まるい足あとが、南へ続いています。/重さは……ため息、三百年ぶん。
ollie (surprise, bikuri): 明日の写真に写ってる！/月が、ぼくらとお茶を飲んでるよ。
miori (laugh, joy, kira): では、お湯をわかしておきますね。

== scenario_main_8-2 voiced 2章 第2話 | 月の休日
[scene bg_desert_3] [music night_bgm] [effect kinkira] [title]
"月": 一度でいいから、/わたしも夜空を見上げてみたかったの。
見上げた空では、小さな星がひとつ、/月のぶんまで、はりきって光っていた。
corvo (smile): ……悪くない代役だ。
miori (smile, onpu): おかわり、いかがですか？
物語は、まだ続く。/栞は、ここにはさんでおこう。
