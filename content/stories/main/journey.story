# The rest of part 1: one country a chapter.

== scenario_main_2-1 第2章 第1話 | 一分もどる町
[scene bg_snow_1] [music north_bgm] [effect snow] [title]
雪をかきわけて、列車は北の終着駅に着いた。/駅の時計は、二時五十九分。
ketra (serious): ようこそ北の国へ。/到着が、一分早すぎるがの。
ketra (serious, nod): ようこそ北の国へ。/到着が、一分早すぎるがの。
stella (surprise, question): いま、二回言った？
dorin (trouble): 時計塔になにか挟まって、/町じゅうが同じ一分をくり返しておる。
ketra (shy, ears): おかげで、おやつの時間が/いつまでも来ぬのじゃ。
me: ふたりは、どうして平気なの？
ketra (serious): 三百年も時計屋をしておる。/もどる時間には、慣れっこじゃ。
dorin (smile, onpu): パン屋はの、同じくしゃみを/もう四千回しておる。ぜんぶ記録したぞ。
? 時計塔へ急ごう
    ketra (smile, nod): 話が早くて助かるのう。/十二秒の節約じゃ。
? まずパン屋さんにハンカチを
    dorin (trouble, no): 渡しても、一分でもどってしまうのじゃ。
[leave] 通りでは、同じ雪玉が同じ帽子に当たり、/同じパンが、ずっと焼きたてだった。
stella (smile): いいなあ。ここの人、ずうっと/「もうすぐおやつ」なんだね。
dorin (worry, no): ……あの窓を、見てごらん。
窓の中で、女の子が大きく息を吸っていた。/ケーキの上には、火のついたろうそくが七本。
dorin (worry): 今日で、七つになるはずなのじゃ。/もう四千回、吹き消しそこねておる。
stella (serious): ……「もうすぐ」のまんまは、いやだよね。
女の子の息が、ろうそくに届く前に/ほっぺたは、またふくらむ前にもどった。
stella (serious, nod): 行こう、{name}。/あの子、はやく七つにしてあげなきゃ。
ketra (smile): 塔の合いかぎなら、ここにある。/……三百年、返しそびれておった。
dorin (surprise): 姉さま。あれほど、さがしておったかぎを。
ketra (shy, ase): なくしたのではない。/たいせつに、忘れておったのじゃ。
[sound story_star_se] stella (surprise, kiduki): 聞こえた！　塔の上で、寝息がする！
見上げた時計の長い針が、十二に届きかけて/――また、ことりと後ろへもどった。

== scenario_main_2-2 第2章 第2話 | 時計塔のおやつ
[scene bg_snow_1] [music mystery_bgm] [effect snow] [title]
歯車のあいだで、かけらが眠っている。/持ち時間は、たったの一分。
hald (smile, wave): 話は聞いた！　階段は三百段。/俺の足で、五十八秒だ！
ketra (trouble, tameiki): かけらを抱えて降りる時間が、/入っておらぬぞ。
hald (serious): 降りるのは、落ちるのと同じだ。一瞬で済む！
dorin (worry): ……それは、降りておらぬのじゃ。
? 60% 階段を駆けあがる
? 90% ハルドの笛で起こす
[won]
    [sound story_magic_se] hald (laugh, joy): 間に合ったぞ！　三時の鐘だ！
[lost]
    hald (trouble, ase): 惜しい！　……なあに、/同じ一分なら、いくらでもある。
    七回目で、ようやく三時の鐘が鳴った。
鐘は、四千回ぶんの力で鳴った。/屋根の雪が、いっせいにすべり落ちる。
[leave] 通りの窓で、ふうっ、と音がした。/七本のろうそくが消えて、拍手がこぼれてきた。
"窓の女の子": ななつになったー！
stella (laugh, joy, heart): おめでとー！　おそくなって、ごめんねー！
ketra (smile, blush, onpu): では皆の衆、おやつにするのじゃ。
[scene bg_room_1] [music calm_bgm]
三日ぶんの三時が、いっぺんに来た。/テーブルは、ケーキで見えない。
hald (serious): 俺は、甘いものは……。ふむ。/これは雪だな。雪なら、食べてもいい。
me: 生クリームだよ。
stella (worry): この子、どうして時間を止めたのかな。
ステラの手の上で、かけらは/まだ、うとうとしている。
dorin (normal): 寝言で言うておった。/「朝になったら、星は消えちゃう」とな。
stella (surprise): ……だから、朝が来ないようにしたの？
me: ひとりで、こわかったんだね。
stella (smile, no): 消えないよ。見えなくなるだけ。/……ノアの受け売りだけどね。
かけらが、ほうっと温かくなった。/それきり、寝言は聞こえなかった。
ketra (smile): 百年生きても、三百年生きても、/朝はくるぞ。寝ぼけ顔でな。
[sound story_page_se] 白いページに、雪の町の午後がもどってきた。/残るかけらは、あと三つ。

== scenario_main_3-1 第3章 第1話 | やまない雨
[scene bg_river_1] [music east_bgm] [effect rain_soft] [title]
東の国は、川でできていた。/道だったところも、いまは川だ。
lin (smile): 乗っていくかい。/この雨、もう十日も降りっぱなしさ。
suzune (pout, ikari): 風鈴が湿って、/「ちりん」が「ぼとん」になるのよ！
[leave] 舟は、町の二階のあいだを進んだ。/窓から窓へ、豆腐屋が鍋をわたしている。
"豆腐屋": リンさん、うちの一階、見なかったかい？
lin (laugh): 昨日、橋の下で会ったよ。元気そうだったね。
stella (smile, kira): みんな、笑ってるね。
lin (normal): 笑ってないと、しずんじまうからさ。/……でも、そろそろ米もかわかない。
屋根の上に、小さな子がひとり座っていた。/傘をさして、じっと空を見ている。
"屋根の子": あめさん、なんで泣いてるの？
lin (normal, think): 雲の上で、誰か泣いてるみたいだねえ。
stella (worry, kiduki): ……あの泣きかた、ステラのかけらだ。
me: 泣きかたで、わかるの？
stella (shy, ase): 息つぎのところで「ひっく」って言うの。/……ステラと、おんなじ。
kohaku (cry): 星が見えないと、金平糖が作れないよ。/お祭り、あしたなのに。
? 大声で呼んでみよう
    [shake] みんなで叫ぶと、雨が強くなった。
    lin (trouble, ase): おやおや。びっくりさせちまったね。
? 泣きやむまで待とう
    lin (smile, nod): 気が合うねえ。/でも、先に町がしずんじまうよ。
stella (worry): ……あのね。お空から落ちた晩、/ステラ、いっぱい泣いたの。
stella (worry): でも{name}が来てくれて、/ごはんが出て、泣くの忘れちゃった。
stella (cry): あの子には、だれも来てないんだ。/まだ、あの晩のまんまなの。
suzune (serious, think): 降りたいのに、降りる場所が見えないのよ。/……それなら、あの人の出番ね。
me: あの人？
suzune (wink, smile): すっごく無口で、/ものすごくおしゃべりな絵を描く人よ。

== scenario_main_3-2 第3章 第2話 | 金魚の提灯
[scene bg_festival_3] [music night_bgm] [effect rain_soft] [title]
祭りの晩。だれもいない通りで、/ひとりの絵師が提灯に向かっていた。
suzune (worry): ツキハ。お祭りは、中止になったのよ。
tsukiha (normal): ……知っている。
tsukiha (normal): ……だが、だれか来るかもしれない。
雨の中、提灯は二百。/ぜんぶに、もう金魚が描いてあった。
tsukiha (normal): 迷子には、目印がいる。
tsukiha (serious, think): ……だが、私の灯りは雨に弱い。
lin (smile, nod): 雨なら、あたしの傘があずかるよ。/百かぞえるあいだだけね。
suzune (laugh, kira): 雲は、あたしの風でこじあける！
kohaku (serious, nod): ぼくは、なにか食べるもの作る！/泣いたあとって、おなかすくもん！
me: {私}は、なにをすればいい？
tsukiha (smile): ……栞を、高く。/帰る場所は、おまえが示せ。
stella (serious): ステラは、名前をよぶね。/……おんなじ名前だから、まちがえないよ。
[leave] [effect rain_soft off] 風鈴が鳴り、雨がやみ、筆が走った。
ツキハの描いた金魚が提灯を抜け出して、/雲の上まで、光の道をつくった。
八十、九十。リンの傘が、ずしりと重くなる。/道の先には、まだだれもいない。
stella: ステラー！　おそくなって、ごめんねー！/むかえに来たよー！
[music off] ……ひっく。
[sound story_magic_se] [effect hanabi2] [music east_bgm]
stella (laugh, joy): おりてきた！　もう泣かないでね。
kohaku (smile): はい、おだんご！　……あ、きみ、口ある？
かけらは、おだんごの湯気のそばで/ぬれた光を、ゆっくりかわかした。
"屋根の子": あめさん、わらった！
窓という窓があいて、町じゅうの人が/舟で、たらいで、祭りにやってくる。
stella (smile): ねえ、ツキハ。だれか、来たね。
tsukiha (shy, ears): ……うむ。たくさん、来た。
tsukiha (trouble, tameiki): ……だが金魚は、おりてこない。
その夜から東の空には、/赤くてよく動く星座がひとつ増えた。
[sound story_page_se] 残るかけらは、あとふたつ。

== scenario_main_4-1 第4章 第1話 | 予告状は三枚
[scene bg_fair_2] [music west_bgm] [title]
西の国の遊園地は、旅をする。/追いつくまでに、駅を三つ乗りついだ。
berna (laugh, wave): 今夜の目玉は、観覧車のてっぺんの星！/しかも、怪盗の予告状つきよ。
quill (worry): ぼ、ぼくは怖くないよ。
"ピコ": うそピコ！　ひざが笑ってるピコ！
berna (trouble, ase): ちなみに予告状は三枚。/二枚は、日にちの訂正ね。
me: ……まじめな怪盗だね。
berna (laugh): 三枚目の追伸なんて、こうよ。/「高所が苦手な方は、ご無理なさらぬよう」。
margo (normal, think): この便せん……シチューの香り。/それも、魔法舎のお鍋ですわ。
stella (surprise, bikuri): あ！　窓から落ちた人だ！
? 観覧車を見張ろう
    berna (laugh, nod): 特等席を用意するわ。/一周十五分、途中下車なしよ。
? シチューでおびき寄せよう
    margo (smile, onpu): 香りだけなら、すぐご用意できますわ。
[leave] 日が暮れるまで、まだ少しある。/切符が一枚ずつ、手のひらにのせられた。
berna (wink, smile): 見張りにも、下見が必要でしょ？
stella (laugh, joy, kira): 木馬！　この子、お空を走れる？
quill (normal): ただの木だよ。走れるわけ……。/「三番目の子は、夜だけ走るピコ」
stella (surprise): ほんと！？
quill (shy): ……秘密だからね。それ。
木馬の上で、ステラはずっと/てっぺんの星を見上げていた。
stella (worry): ねえ。あの子、お客さんに/「きれい」って言われて、うれしそう。
stella (think): 連れて帰ったら、かわいそうかな。
margo (smile): あら。お帰りになる方がいるから、/「また来てね」と言えるのですわ。
[scene bg_fair_3] [music tense_bgm]
八時の鐘。遊園地じゅうの灯りが、/いっせいに消えた。
quill (worry, ooase): ぼくは怖くない、怖くない……。
"ピコ": 手、つないでほしいピコ。
[sound story_crash_se] [shake]
"暗やみの声" (corvo): いたっ。……だれだ、/こんなところにベンチを置いたのは！

== scenario_main_4-2 第4章 第2話 | 怪盗の言いぶん
[scene bg_fair_3] [music comic_bgm] [title]
灯りがもどると、観覧車のてっぺんに/すねをさする人影があった。
corvo (laugh, bow, kira): 遅かったな！　かけらは我が手に！
berna (laugh, wink): そのゴンドラ、待っていれば/下まで来るのよね。
corvo (surprise): ……なに？
[leave corvo] ゴンドラは、ゆっくり、ゆっくり降りてくる。/怪盗は、立ったり座ったりしていた。
"ピコ": いま、手をふったピコ。
quill (normal): ひまなんだよ。
[berna normal] 七分後。怪盗は、目の前に到着した。
? どうして光を集めるの？
    corvo (serious): ……月のない晩に、/眠れない子がいるからさ。
? ごはん代がまだです
    corvo (surprise, shock): うっ。……あのシチューは、うまかった。
マントの下から、ろうそくの燃えさしや/蛍のかごが、ぽろぽろと落ちた。
[music sad_bgm] corvo (trouble, tameiki): 丘の上に、小さな病院があってな。/あそこの窓は、夜がいちばん暗いのだ。
corvo (normal): 燃えさしでは、一時間。蛍では、三晩。/星なら、と思ったのだが。
stella (think): ……その子たち、星、好き？
corvo (smile): 毎晩、数えている。曇りの日もだ。
stella (smile): お空に帰ったら、ステラが毎晩照らすよ。
corvo (shy, ears): ふん。ならば、貸しておいてやる。
stella (laugh, nod): 丘の上だね。ちゃんと覚えた！
berna (think): でも、それまでの晩は？　……決まりね。/みんな、荷物をまとめて！　今夜は引っ越しよ！
[scene bg_fair_3 close] [music west_bgm] 真夜中。病院の丘のふもとに、/遊園地がひとつ、そっと着いた。
いちばん暗い窓のすぐ外で、/観覧車に、ひとつずつ灯りがともる。
"病院の子": ……お星さまが、まわってる。
corvo (surprise, ears): ……なんという、大それた盗みだ。/夜を、まるごとか。
berna (laugh, wink): 一名さま、特等席が空いてるわよ。怪盗さん。
corvo (laugh, pose): 約束をたがえたら、空まで盗みに行くぞ。/では諸君、さらば！
[leave corvo] 怪盗は、観覧車の列の/いちばんうしろに、きちんと並んだ。
[sound story_page_se] 白いページに、遊園地の夜がもどってきた。/残るかけらは、あとひとつ。

== scenario_main_5-1 第5章 第1話 | 海の底の星
[scene bg_beach_1] [music south_bgm] [title]
南の国の海は、昼なのに/底のほうから光っていた。
sol (smile): 魚たちのうわさだと、最後のかけらは、/大きな貝の枕になっています。
palma (laugh, onpu): それなら、うちの果物と交換してもらお。
nadia (serious, nod): 交渉は、おまかせください。/相手が貝でも、手かげんはしません。
stella (worry): ……ね、あしたにしない？/ほら、波も高いし。
海は、鏡のように静かだった。
palma (smile): それなら、お昼寝してからにしよか。/この木かげ、ええ風が来るんよ。
その日は、砂のお城を作った。/次の日は、お城に庭を作った。
ollie (laugh): 三日目！　今日は橋だね！/……あれ。ぼくたち、何しに来たんだっけ？
stella (shy, ase): お、お城が、まだできてないから……。
sol (smile): 貝も「急がない」と言っています。/……ですが、少し寝不足だそうです。
? 行こうか、ステラ
    stella (worry, nod): ……うん。貝さん、ねむいもんね。
? 橋ができたら、行こう
    stella (smile, nod): うん。……いちばん長い橋にするね。
[scene bg_beach_2 close]
sol (normal): 「よく眠れる枕なので、売れない」/……と言っています。
nadia (smile, wink): 光る枕で、本当に眠れていますか？/目の下に、くまがありますよ。
sol (surprise): 「……気づいていたか」と。
[leave] 貝は、マンゴー三つで手を打った。/おまけに、パルマの昼寝のこつを教わった。
手のひらの上で、かけらが光る。/ほかの四つが、うれしそうに鳴った。
stella (worry): これで五つ。……帰れちゃうんだ。
? うれしくないの？
    stella (cry, no): うれしいよ。うれしいのに、/ここが、ぎゅってするの。
? 帰りは、ゆっくりの船にしよう
    stella (smile, blush, nod): ……うん。いちばん、おそいのがいい。
[scene bg_harbour_3] [music night_bgm] 一日目の晩は、みんなの名前を言いあった。/二日目の晩は、好きなごはんを言いあった。
三日目の晩は、なにも言わなかった。/波の音だけ、ふたりで聞いた。
港までの三日間、ステラは/ずっと{私}の袖をにぎっていた。

== scenario_main_5-2 第5章 第2話 | ほしあかりの栞
[scene bg_lighthouse_3] [music night_bgm] [effect kinkira] [title]
灯台の下に、五つの国の仲間が集まった。/お皿は、もう数えきれない。
noa (smile): 本の文字は、ぜんぶもどったよ。/あとは、最後の一行だけ。
stella (worry): ……最後の一行って、なんて書いてあるの？
noa (smile, no): まだ白いよ。キミたちが書くところだから。
[leave] だれも「さよなら」と言わないまま、/おかわりだけが、何度も回った。
teo (smile): ほら。かけらのつぎ目、みがいといた。/もう、くしゃみくらいじゃ外れないぜ。
ketra (serious): 空の上でも、三時は三時じゃ。/おやつを忘れるでないぞ。
tsukiha (shy): ……金魚が、まだ空にいる。/会ったら、よろしく伝えてくれ。
corvo (pout, pose): 丘の窓のこと、忘れるなよ。/……あと、風邪をひくな。
mabel (smile, nod): お弁当だよ。空の上は冷えるから、/毛布も入れておいたからね。
stella (laugh, ase): もう、持てないよ。
miori (smile): 帰り道は、わたしが照らします。/迷ったら、いつでも見下ろしてくださいね。
[leave] 五つのかけらが、ひとつの星になる。/ステラの足が、ふわりと地面をはなれた。
つま先が浮いて、かかとが浮いて、/最後に、袖をつかんだ指だけが残った。
stella (cry): ねえ、{name}。/お話が終わったら、忘れちゃう？
? 忘れないよ
    stella (smile, blush): ……うん。知ってた。
? 栞をはさんでおく
    stella (laugh, blush): そっか。それなら、続きから会えるね。
me: いってらっしゃい、ステラ。
stella (surprise, kiduki): ……「さよなら」じゃないの？
me: 帰ってくる人には、こう言うんだよ。
いってらっしゃい。/うしろで、みんなの声が重なった。
[sound story_magic_se] [still story_still_stella open]
stella: ……いってきます！
光は、灯台の上をひとまわりして、/まっすぐ空へのぼっていった。
[still off] [scene bg_lighthouse_3]
しばらく、だれも動かなかった。/やがてメイベルが、お皿を数えはじめた。
mabel (think): ひい、ふう……。おや、一枚多いね。
mabel (smile): ……このまま、出しておこうか。
[sound story_page_se] 最後のページに、一行だけ文字が浮かんだ。/「いってらっしゃい、と、みんなが言った」。
その晩から、港の空には/少しだけ低いところに光る星がある。
[music off]
