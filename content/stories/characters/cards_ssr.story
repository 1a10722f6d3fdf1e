# The stories of the SSR cards: the day that the card shows.

== scenario_card_43-1 星を灯す夜
[music night_bgm] [title] [scene bg_lighthouse_3]
miori (serious): 今夜は雲が厚くて、星が見えません。
miori (smile): だから、わたしが代わりに灯します。
[sound story_magic_se] [still card_illust_43 open]
灯台の光が、雲に小さな星座を描いた。
me: 船の人たちも、きっと見上げているよ。
miori: どんなに遠くへ行っても、/わたしが「おかえり」を灯しますから。

== scenario_card_44-1 花ひらく物語のページ
[music calm_bgm] [title] [scene bg_library_2]
朗読会の夕方。ネンネは、/はじめて作った絵本を抱えていた。
nenne (worry): うしろの席まで、届かなかったら……。
me: いちばんうしろで聞いているよ。
小さな声が「むかしむかし」と言うと、/みんなが、そっと耳をすました。
[sound story_magic_se] [still card_illust_44 open]
ページから花があふれて、/言葉をひとつずつ、うしろまで運んできた。
nenne: {name}さんの物語の栞は、/ずっと、わたしに描かせてください。

== scenario_card_45-1 青い汽船、夕の港へ
[music tense_bgm] [title] [scene bg_harbour_2]
港の手前で、汽船の機関が止まった。/親方は、陸にいる。
teo (worry): 俺ひとりで、やれるかな。/こんなでかいの、はじめてだ。
me: いつもみたいに、音を聞いてみて。
teo (serious, kiduki): ……三番の弁だ。こいつ、/ずっと俺を呼んでたんだ！
[sound story_magic_se] [still card_illust_45 open]
夕焼けの港に、高らかな汽笛がひびいた。
teo: 俺の船ができたらさ、/最初の切符は{name}にやるよ。

== scenario_card_46-1 星空への速達
[music night_bgm] [title] [scene bg_market_3]
ポストの底に、クレヨンの手紙があった。/宛先は「おほしさまになった　たま」。
balto (serious): 三丁目の、たまさんですね。/転居先は、見当がついています。
me: 届けられるの？
balto (smile, nod): 宛名がある以上は。
[sound story_magic_se] [still card_illust_46 open]
封筒が翼になり、バルトは夜空をかけ上がった。/やがて星がひとつ、二度またたいた。
balto: どこへ引っ越しても、届けますよ。/たとえ、空の上でも。

== scenario_card_47-1 星の時計がもどす夜
[music night_bgm] [title] [scene bg_snow_3]
百年止まっていた大時計に、/ケトラが最後の歯車をはめた。
ketra (normal): 昔、これを直そうとしての。/しくじって、妹ともども縮んだのじゃ。
ketra (worry): また、しくじるかもしれぬ。
me: そのときは、いっしょに縮むよ。
[sound story_magic_se] [still card_illust_47 open]
鐘が鳴った。星あかりの中に、/背の高い時計師が立っていた。
ketra: 時を止められるなら、/我はいまを選ぶぞ。

== scenario_card_48-1 夜空に見える歌
[music night_bgm] [title] [scene bg_snow_3]
dorin (worry): 三百年、星の歌を待っておる。/じゃが、いちども聞こえぬのじゃ。
me: 星のほうも、待っているのかも。
dorin (surprise): 我から、歌うのか？/……笑わんでおくれよ。
細い歌声が、夜空へのぼっていった。
[sound story_magic_se] [still card_illust_48 open]
空いっぱいに光の楽譜が広がり、/おとなの姿のドリンが、ふり返った。
dorin: 星の歌が、やっと聞こえたぞ。/{name}の名が入っておった。

== scenario_card_49-1 吹雪の夜をひらく笛
[music tense_bgm] [title] [scene bg_snow_3] [effect snow]
峠の村で、子どもが熱を出した。/外は、十年に一度の吹雪だ。
hald (serious): 薬は積んだ。だが、前が見えん。
me: {私}が灯りを持つ。出発進行！
hald (laugh, nod): はっはっは！　俺のせりふを取るな！
[effect snow off] [sound story_magic_se] [still card_illust_49 open]
笛が鳴りわたり、吹雪が左右に割れた。/列車は、定刻に着いた。
hald: どんな雪の夜でも迎えに行く。/おまえの席は、いつも空けてある。

== scenario_card_50-1 星を編む夜
[music night_bgm] [title] [scene bg_sky_3]
lilya (worry): たいへんだぁ。何回編んでも、/明日のところに穴があくんだよぉ。
見上げると、夜空のすみが/ほつれて、星がこぼれかけている。
me: 占いじゃなくて、繕いものならどう？
lilya (surprise, kiduki): そっかぁ。悪い明日は、/編みなおせばいいんだぁ。
[sound story_magic_se] [still card_illust_50 open]
星の糸が行き来して、/空に新しい模様ができた。
lilya: ずーっと先まで編んでみたよぉ。/どの段にも、きみがいたんだぁ。

== scenario_card_51-1 終わらない図書の夜会
[music mystery_bgm] [title] [scene bg_library_3]
年に一度、本の住人たちが/ページを出て踊る夜。
eina (normal): 私は見ているだけ。/どの物語の人でもないもの。
me: {私}の物語には、ずっと出ているよ。
eina (surprise, blush): ……その誘い文句は、/どの本でも読んだことがないわ。
[sound story_magic_se] [still card_illust_51 open]
エイナは本を閉じて、/光の輪の中へ歩きだした。
eina: あなたの結末だけは、読まないわ。/となりで見ていたいもの。

== scenario_card_52-1 風をよぶ夕の空
[music calm_bgm] [title] [scene bg_river_2]
七日も風がやみ、/帆かけ舟が帰れずにいる。
suzune (worry): どの風鈴でも、だめだった。/残ってるのは、失敗作だけ……。
me: ぜんぶ、いっしょに鳴らしてみよう。
ふたりで、工房の裏の木をゆすった。
[sound story_magic_se] [still card_illust_52 open]
ふぞろいな百の音が重なって、/夕空から大きな風が降りてきた。
suzune: さびしいときは、耳をすまして。/あたしが風を送るから。

== scenario_card_53-1 星くずを集める夜
[music night_bgm] [title] [scene bg_festival_3]
星まつりの夜なのに、空は雲でいっぱいだ。
kohaku (think): みんな、がっかりしてるね。/……ぼくのつぼ、一年ぶん入ってるんだ。
me: 大事にためていたんでしょう？
kohaku (laugh, nod): うん。だから、いちばんおいしいよ！
[sound story_magic_se] [still card_illust_53 open]
つぼから舞いあがった星くずが、/甘い天の川になった。
kohaku: 今夜の星をぜんぶ丸めても、/{name}へのお礼には足りないや。

== scenario_card_54-1 夕の川をわたる歌
[music calm_bgm] [title] [scene bg_river_2]
花嫁を乗せた舟が、/増水した川の前で止まっていた。
lin (serious): 式は日暮れかい。/……生まれてはじめて、急ごうかね。
me: この流れを渡れるの？
lin (smile, wink): 長いつきあいだ。頼んでみるさ。
[sound story_magic_se] [still card_illust_54 open]
リンが歌うと、川は静かに背をかがめ、/あかね色の道になった。
lin: あんたが渡りたい川なら、/天の川だって舟を出すよ。

== scenario_card_55-1 夜祭りをおよぐ金魚
[music tense_bgm] [title] [scene bg_festival_3]
突風で、祭りの提灯がすべて消えた。/暗がりで、子どもが泣いている。
tsukiha (serious): ……描いていては、間に合わない。
me: いままで逃げた子たちは？
tsukiha (think): ……来るだろうか。/呼んだことは、ないのだが。
[sound story_magic_se] [still card_illust_55 open]
筆を上げると、千の金魚が/夜空をうめて帰ってきた。
tsukiha: おまえの夜道には、/かならず私の灯りを描いておく。

== scenario_card_56-1 夜の大舞踏会
[music night_bgm] [title] [scene bg_fair_3]
遊園地が町を去る、最後の夜。/お客はみんな、さびしそうだ。
berna (worry): お別れの曲って、苦手なのよ。/どうしても、指が止まっちゃう。
me: 「またね」の曲にしたら？
berna (laugh, kira): それなら、得意中の得意だわ！
[sound story_magic_se] [still card_illust_56 open]
木馬も観覧車も星も、/夜明けまで輪になって踊った。
berna: 最後の曲は、いつもあなたに。/だから、終わらせてあげないわ。

== scenario_card_57-1 星の舞台のほんとの声
[music night_bgm] [title] [scene bg_fair_3]
劇のいちばん大事な場面で、/ピコの糸が切れた。
quill (worry, ase): どうしよう。次のせりふ、/ピコが言うはずなのに。
客席のいちばん前から、うなずいてみせた。
quill (serious): ……ぼくは。/ぼくは、みんなといるのが、好きだ！
[sound story_magic_se] [still card_illust_57 open]
幕の星がいっせいにともり、/拍手が降りそそいだ。
quill: ずっと、いちばん前の席にいてよ。/……いまのは、せりふじゃないから。

== scenario_card_58-1 思い出の咲く花園
[music calm_bgm] [title] [scene bg_garden_2]
昔のことを忘れてしまったおばあさんが、/枯れた花園に座っている。
margo (serious): この方の夏は、どのびんにもありませんの。/でも、土が覚えているはずですわ。
マルゴは、母の庭の最後の一滴を落とした。
me: よかったの？
[sound story_magic_se] [still card_illust_58 open]
花園がいちめんに咲き、/おばあさんが、だれかの名前を呼んだ。
margo: ええ。かわりに、今日をつめますもの。
margo: 百年たっても、ひと吹きで/今夜に帰ってこられますわ。

== scenario_card_59-1 地図にない朝の空
[music tense_bgm] [title] [scene bg_sky_3] [effect rain_hard]
嵐にのまれて、羅針盤も止まってしまった。
gil (worry): ごめん。今度ばかりは、本物の迷子だ。
me: ジルは、どっちへ行きたい？
gil (serious, kiduki): オレが？　……上だ。/いちばん高いとこ！
[effect rain_hard off] [sound story_magic_se] [still card_illust_59 open]
雲をつきぬけると、/だれも見たことのない朝が広がっていた。
gil: 地図のまんなかは、もう決めた。/{name}のいるところだ！

== scenario_card_60-1 果樹園の収穫祝い
[music calm_bgm] [title] [scene bg_orchard_2]
日照りの年。収穫祭の籠は、/はじめて空っぽだった。
palma (worry): あげるもんがないと、/うち、何したらええんやろ。
そこへ村の人たちが、実を持ち寄ってきた。/昔パルマにもらった種から、育った実だ。
palma (cry): こんなん、籠に入りきらんよ……。
[sound story_magic_se] [still card_illust_60 open]
夕日の下で、/これまででいちばんの祭りが始まった。
palma: 来年も、その次の年も、/最初の実は{name}のもんやよ。

== scenario_card_61-1 夜の海にひびく貝笛
[music night_bgm] [title] [scene bg_beach_3]
くじらの子が、入り江で群れとはぐれていた。
sol (serious): 迷子の心細さなら、/僕がいちばんよく知っています。
me: 沖まで届く？
sol (smile, nod): 一生ぶんの息を吸いますから。
[sound story_magic_se] [still card_illust_61 open]
貝笛がひびくと、夜光虫が道になり、/遠くで大きな返事が聞こえた。
sol: 何をなくしても、僕が見つけます。/どんなに深い海の底でも。

== scenario_card_62-1 星降る砂の天秤
[music night_bgm] [title] [scene bg_desert_3]
砂漠に落ちた星が、空へ帰れずにいる。
nadia (serious): 反対の皿に、星より重いものを。/……金貨では、びくともしませんね。
me: 魔法舎でもらった、寄せ書きは？
nadia (trouble): あれは、お貸しするだけですよ。
[sound story_magic_se] [still card_illust_62 open]
紙一枚で天秤はかたむき、/星は高く高く、空へはね上がった。
nadia: 旅の終わりに店を出すなら、/あなたの家のとなりにします。

== scenario_card_63-1 明日をうつす星の夜
[music night_bgm] [title] [scene bg_beach_3]
ollie (worry): 写真が、まっ白なんだ。/明日が、なくなっちゃったのかな。
me: まぶしすぎるだけかもしれないよ。
ふたりで浜に座って、日付が変わるのを待った。
ollie (surprise, bikuri): あっ。見て、空！
[sound story_magic_se] [still card_illust_63 open]
百年に一度の流星群が、/夜を昼のように照らした。
ollie: 十年先まで撮ってみたんだ。/{name}、ずっと笑ってたよ。
