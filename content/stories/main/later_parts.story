# The interlude, and the second part.

== scenario_main_6-1 幕間 第1話 | あて先は空
[scene bg_market_2] [music calm_bgm] [title]
ステラが帰って、ひと月。/食堂のお皿は、まだ一枚多いままだ。
nenne (shy): あの……ステラちゃんに、/お手紙を書いたんです。八十枚……。
balto (smile, nod): お預かりします。/住所は「空、やや低め」ですね。
gil (laugh, kira): 気球なら任せろ！/どこかの空には、必ず着くぜ！
balto (trouble, ase): ……速達は、やめておきましょう。
? 灯台から読みあげたら？
    nenne (surprise, ooase): こ、声に出すんですか……！？
? 凧にむすんで揚げたら？
    gil (laugh, nod): 八十枚だろ？　手紙で凧が作れるぜ！
balto (smile, bow): いえ、僕が届けます。/宛先のある手紙で、負けたことはないので。
封筒は、鳥のかたちに折りあがると/夕空へまっすぐ昇っていった。

== scenario_main_6-2 幕間 第2話 | 返事
[scene bg_garden_3] [music night_bgm] [title]
ネンネは毎晩、毛布をかぶって/庭で空を見上げていた。
nenne (worry, tameiki): やっぱり、ご迷惑だったでしょうか……。
[sound story_star_se]
三日後の晩。低い星が、五回またたいた。
miori (surprise, kiduki): 灯台の信号です。ええと……/「な・が・す・ぎ・る」。
nenne (cry, shock): あう……。
miori (smile): まだ続きがありますよ。/「ま・た・か・い・て」。
nenne (laugh, blush, joy): ……はいっ。次は、七十九枚にします！
低い星は、あきれたように/もう一度だけまたたいた。

== scenario_main_19-1 第1章 第1話 | 月のない夜
[scene bg_harbour_3] [music mystery_bgm] [effect kiri] [title]
満月のはずの晩だった。/港の潮が、満ちるのを忘れている。
gordon (serious, think): 四十年、海にいるが……。/波が立ち止まったのは初めてだ。
yuki (worry, ooase): た、大変です！/月が、どこにもありません！
全員が、桟橋のすみを見た。/豆のかごを抱えて、怪盗が座っていた。
corvo (angry, no, ikari): 私ではない！/今夜はずっと、豆のすじを取っていた！
noa (serious, think): ……本の最後に、知らないページが増えてる。
? なんて書いてあるの？
    noa (trouble): 「さがさないでください」。/まるっこい字だね。
? だれが書いたの？
    noa (trouble, question): 署名のかわりに、まるがひとつ。
corvo (pout, pose): 私が盗む前にいなくなるとは、無礼な。/連れもどしに行くぞ！
しまっておいた栞が、また光りはじめた。

== scenario_main_19-2 第1章 第2話 | 続きを知る本
[scene bg_library_3] [music calm_bgm] [title]
北の国の、真夜中にだけ開く図書室。/主は、本の山を枕にしていた。
lilya (trouble): 占ってみたんだけどねぇ。/毛糸が、まんまるになるだけなんだぁ。
eina (normal, relax): 月の行き先？　知ってるわよ。/でも、結末は教えない主義なの。
? そこをなんとか
    eina (smile, no): だめ。……ふわぁ。
? 最初の一行だけ
    eina (laugh, nod): 上手な聞きかたね。
eina (smile): 「月は、砂の上を歩いていた」。/あとは、自分でめくってちょうだい。
[sound story_page_se] 返しぎわ、エイナは本のあいだに/そっとハンカチをはさんだ。
lilya (surprise, kiduki): あ。泣いちゃうページがあるんだねぇ。
eina (laugh, wink): さあ。笑いすぎて、かもしれないわよ。

== scenario_main_20-1 第2章 第1話 | 砂漠の足あと
[scene bg_desert_3] [music south_bgm] [title]
月のない砂漠は、どこまでも暗い。/なのに、足あとだけが白く光っていた。
nadia (normal): まるい足あとが、南へ続いています。/重さは……ため息、三百年ぶん。
corvo (worry): ……毎晩見上げていたのに、/疲れているとは気づかなかった。
? 連れもどすのは、やめようか
    corvo (serious, nod): うむ。まずは、話を聞こう。
? なんて声をかけよう
    nadia (smile): 「ありがとう」がよいかと。/ずいぶん、未払いのようですから。
ollie (surprise, bikuri): 明日の写真に写ってる！/月が、ぼくらとお茶を飲んでるよ。
miori (laugh, joy, kira): では、お湯をわかしておきますね。

== scenario_main_20-2 第2章 第2話 | 月の休日
[scene bg_desert_3] [music night_bgm] [effect kinkira] [title]
いちばん高い砂丘の上に、/月は、ひざをかかえてすわっていた。
"月": 見つかっちゃった。/……怒りに来たの？
miori (smile, no): いいえ。お茶に来ました。/夜どおし照らす仕事は、冷えますから。
"月": 一度でいいから、/わたしも夜空を見上げてみたかったの。
見上げた空では、小さな星がひとつ、/月のぶんまで、はりきって光っていた。
corvo (smile): ……悪くない代役だ。
"月": きれいねえ。わたしも、/あんなふうに見えていたのかしら。
me: もっと、ずっと明るく。
"月": ……そう。じゃあ、あしたは帰ろうかな。/月に一度は、お休みをもらうけれど。
miori (smile, onpu): おかわり、いかがですか？
物語は、まだ続く。/栞は、ここにはさんでおこう。
