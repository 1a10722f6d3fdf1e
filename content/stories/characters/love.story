# The stories that affection opens, two for each character. Sheet 60 takes its titles from these headings.

== scenario_love_1-1 最初の灯り
[music calm_bgm] [title] [scene bg_market_2]
買い出しの帰り、ミオリがそっと袖を引いた。
miori (shy): 岬をまわって帰りませんか。/いまなら、最初の灯りに間に合います。
[scene bg_lighthouse_2]
miori (smile): 白は「いってらっしゃい」。/だいだい色は「おかえり」なんです。
me: ミオリが帰るときは、だれが灯すの？
miori (surprise, kiduki): わたしの、ですか？/……考えたこともありませんでした。
先に坂をかけ上がって、/戸口の小さなランプに火を入れた。
me: おかえり、ミオリ。
miori (shy, blush): ……ただいま。下から見ると、/こんなにあたたかい色だったんですね。

== scenario_love_1-2 とっておきの場所
[music night_bgm] [title] [scene bg_garden_3]
生け垣のすき間をぬけると、/星だけが見える小さな庭があった。
ミオリは、ランタンにそっと布をかけた。
miori (smile): だれも照らさなくていい場所も、/ひとつだけ、ほしかったんです。
me: 教えてしまって、よかったの？
miori (shy, think): ひとりになりたくて来るのに、このごろは/カップをふたつ持ってきてしまって。
? ひとつ、もらってもいい？
    miori (laugh, onpu): はい。そのためのカップですから。
? 次はお菓子を持ってくるよ
    miori (laugh, joy): 次、ですか。ふふ、約束ですよ。
miori (smile, blush): 不思議です。灯りがなくても、/{name}さんの笑った顔はわかります。

== scenario_love_2-1 名前のないインク
[music calm_bgm] [title] [scene bg_market_2]
nenne (shy): あの……インクのお店、/のぞいても、いいですか……。
棚には、何百もの小びんが並んでいた。
nenne (smile): 人ごとに、色を決めているんです。/ミオリさんは夕焼け、テオさんは海……。
me: {私}の色もある？
nenne (trouble, ase): そ、それが、決まらなくて……。/会うたびに、ちがう色が見つかるので。
かばんの中で、小びんがいくつも鳴った。
me: それ、ぜんぶ？
nenne (shy, blush): ……十一色めです。/まだ、増えても、いいですか……。

== scenario_love_2-2 一行だけの手紙
[music night_bgm] [title] [scene bg_library_3]
書庫のいちばん奥に、/丸い天井の小部屋があった。
nenne (smile): ここだと、声が小さくても/ちゃんと届くんです。
渡された封筒は、めずらしく薄かった。/中には「読みあげます」とだけある。
nenne (serious): 四十枚、書いたんです。けずって、/けずって……一行に、なりました。
me: ゆっくりでいいよ。
nenne (shy, blush): わたしの言葉を、いつも……/最後まで待ってくれて、ありがとう。
小さな声は天井をひとまわりして、/もう一度、耳もとに降ってきた。
nenne (surprise, ears, ase): に、二回も言うつもりは……！

== scenario_love_3-1 夕方の汽笛
[music calm_bgm] [title] [scene bg_harbour_2]
teo (smile): 港に寄ってこうぜ。/夕方の汽笛が、いちばんいい音なんだ。
[sound story_horn_se] 低い音が、おなかの底までひびいた。
teo (laugh, onpu): 今日もよく働いた、って音だ。/調子の悪いやつは、すぐわかる。
teo (serious): ……で、あんたは今日、半音低い。
me: 少し疲れただけだよ。よくわかったね。
teo (shy, ears): 毎日聞いてりゃ、わかるって。/レンチじゃ直せないのが、くやしいけど。
テオは、とっておきの丸パンを割って、/大きいほうを差し出した。
me: おいしい。……直ったかも。
teo (laugh, nod): よし、いい音だ！

== scenario_love_3-2 歯車のない場所
[music night_bgm] [title] [scene bg_beach_3]
teo (smile): ここ、歯車がひとつもないだろ。/たまには、そういうのもいいんだ。
波の音を聞きながら、テオは/しわだらけの図面を広げた。
teo (shy): 空を飛ぶ汽船。笑われそうで、/親方にも見せてない。
me: 操縦席のとなりの、この丸は？
teo (trouble, ase): いす。……計算だと、ないほうが軽い。/でも何回消しても、描いちまうんだ。
? 窓ぎわがいいな
    teo (laugh, onpu): 注文が早いな！　でかい窓にしてやる。
? だれの席？
    teo (pout, ears): わかってて聞いてるだろ、あんた。
teo (smile, blush): むだな部品が、いちばん大事なんてさ。/教本には書いてなかったぜ。

== scenario_love_4-1 配達にない道
[music calm_bgm] [title] [scene bg_market_2]
balto (smile): 配達にない道を、歩きませんか。/一本だけ、残してあるんです。
家と家のあいだの、細い石段だった。
me: この先には、何があるの？
balto (laugh): 知りません。町をぜんぶ覚えてしまうのが/もったいなくて、とってありました。
[scene bg_harbour_2]
石段の先には、海の見えるベンチと、/昼寝中の猫が一匹。
me: 最後の一本、使ってしまったね。
balto (smile, blush): ええ。でも、おかげで道の名前が/決まりました。「{name}さんと来た道」。

== scenario_love_4-2 差出人は僕
[music night_bgm] [title] [scene bg_forest_3]
balto (normal): ここには住所がないんです。/だから、だれにも届けられない。
バルトは、かばんの底から/角のすり切れた封筒を取り出した。
balto (shy): 郵便屋になった日に書きました。/「いつか、弱音を言える人へ」。
balto (trouble): 迷子にならない封筒なのに、/何年も、動こうとしなくて。
封筒はふわりと浮かぶと、/まっすぐ、こちらの手に降りた。
me: ……判こは、いる？
balto (laugh, blush): いりません。ああ、まいったな。/届くと、こんな気持ちなんですね。
中には一行、「坂道は少しつらいです」。/明日は、かばんを半分持つことにした。

== scenario_love_5-1 七分の寄り道
[music calm_bgm] [title] [scene bg_snow_2]
ketra (serious): 予定より七分早いのう。/……七分だけ、歩かぬか？
雪の並木道に、大小の足あとが続く。
me: 今日の買いもの、ずいぶん急いでいたね。
ketra (pout): 気のせいじゃ。パン屋で二分、/八百屋で五分、縮めただけじゃ。
me: 合わせて、ちょうど七分だ。
ketra (shy, ears, ase): ……そなた、計算が速いのは/美徳とはかぎらぬぞ。
並木が終わるころ、かちりと音がして、/景色が少しだけ手前にもどった。
ketra (smile, blush): おや、まだ一分あるのう。

== scenario_love_5-2 時計を見ない部屋
[music night_bgm] [title] [scene bg_room_3]
時計店の屋根裏には、/時計がひとつもなかった。
ketra (normal): ここでは時計を見ぬ。/妹にも、ないしょじゃぞ。
ketra (worry): 長く生きるとの、楽しい時ほど/残りを数えるくせがつくのじゃ。
? いまも数えてる？
    ketra (surprise, kiduki): ……いや。忘れておった。
? 数えるのは、あとにしよう
    ketra (smile, nod): ふふ。若いのに、よいことを言う。
とりとめのない話をした。/紅茶はとっくに冷めていた。
me: 一分もどして、温めなおす？
ketra (smile, blush): よい。冷めるほど話した証じゃ。/このまま飲むとしよう。

== scenario_love_6-1 雪どけの音
[music calm_bgm] [title] [scene bg_snow_1]
dorin (smile): こっちの道、雪どけの音がする。/行ってみたいのう。
dorin (laugh, onpu): ほれ、「ぴちょ」と「ぽと」があるじゃろ。/「ぴちょ」は南の枝での、それでな……
話は、つららが一本とけきるまで続いた。
dorin (worry): ……また、やってしもうた。/たいくつじゃったろう。
me: 「ぽと」の話が、まだだよ。
dorin (surprise, bikuri): 続きをせがまれたのは、/三百年ではじめてじゃ。
dorin (shy, blush): こ、困ったのう。/うれしくて、言葉が出てこぬ。

== scenario_love_6-2 いちばん静かな場所
[music night_bgm] [title] [scene bg_snow_3] [effect snow]
流氷の入り江で、/三枚の毛布を分けあった。
dorin (smile): ここは、世界でいちばん静かじゃ。/心臓の音まで聞こえてしまう。
dorin (normal): 町の音につかれると、ここへ来る。/だれの音もせぬのが、よかったのじゃ。
me: {私}の音は、じゃまにならない？
dorin (think): それがの。そなたの音がしておるほうが、/もっと静かなのじゃ。
ドリンは手帳を開き、しばらく迷って、/何も書かずに閉じた。
dorin (smile, blush): これは記録せぬ。/聞きたくなったら、会いにゆけばよい。

== scenario_love_7-1 各駅停車
[music calm_bgm] [title] [scene bg_market_2]
hald (smile): 各駅停車で帰らんか。/菓子屋の前にも、停まるやつだ。
hald (serious): 視察だぞ。乗客に聞かれたとき、/答えられんと困るからな。
大きな背中が、いちごのタルトの前で/ぴたりと動かなくなった。
? ひとりでは入りにくいな。つきあって
    hald (laugh, joy): そ、そうか！　しかたのないやつだ！
? 好きなものは、好きでいいんだよ
    hald (shy, ears): ……この図体でもか。/そうか。いいのか。
窓ぎわの小さな席に、向かいあって座った。
hald (smile, blush): 隠れて食うより、三倍うまい。/この駅には、また停まろう。

== scenario_love_7-2 終点のひとつ先
[music night_bgm] [title] [scene bg_snow_3]
客のいなくなった列車は、/もう少しだけ走って止まった。
hald (smile): 終点の、もうひとつ先だ。/時刻表には載せていない。
hald (normal): 見習いのころ、吹雪がこわくてな。/ここで毎晩、笛の練習をした。
me: いまは、こわくない？
hald (serious, no): こわいさ。だが、待っている顔を/ひとつ思い出すと、手のふるえが止まる。
[effect aurora] 空いっぱいに、光の幕がゆれた。
me: だれの顔？
hald (shy, ears, ase): ……業務上の秘密だ。/いいから、空を見ていろ。

== scenario_love_8-1 いま決めた吉
[music calm_bgm] [title] [scene bg_market_2]
lilya (smile): こっちの道が吉だよぉ。/いま決めたんだけどねぇ。
[effect rain_soft] 角を曲がったとたん、雨が降りだした。
lilya (trouble, ase): はずれたぁ。/はずれたから、マフラーだねぇ。
軒下で、かばんから出てきたマフラーには、/もう{name}の頭文字が入っていた。
me: いつから編んでいたの？
lilya (shy, blush): 先月だよぉ。きみのことだと/ぜんぜんはずれなくて、渡せなかったんだぁ。
me: じゃあ、この道はやっぱり吉だね。
lilya (laugh, onpu): あれぇ、当たっちゃった。/でも、返さなくていいよぉ。

== scenario_love_8-2 占わない日
[music night_bgm] [title] [scene bg_room_3]
毛糸の倉庫の、いちばん上の棚。/リリャは編み針を置いてきていた。
lilya (smile): ここでは占わないんだぁ。/わからないのも、楽しいからねぇ。
lilya (worry): でもね、さっきは少しこわかったよぉ。/来てくれるか、わからなかったから。
lilya (think): 足音がするたび、どきどきして。/みんな、毎日こんなふうなの？
me: そうだよ。だから会えるとうれしい。
lilya (surprise, kiduki): そっかぁ。びっくりのぶんだけ、/あったかいんだねぇ。
lilya (smile, blush): 明日も来る？　……あ、言わないで。/どきどきして、待ってたいからぁ。

== scenario_love_9-1 あらすじの外
[music calm_bgm] [title] [scene bg_market_2]
eina (smile): まっすぐ帰るなんて、/あらすじだけ読むようなものよ。
古本屋の店先で、エイナは/最後のページがない一冊を見つけた。
eina (think): 旅人が扉を開けるところで終わってる。/あなたなら、どう続ける？
? 家族が夕ごはんを囲んでいる
    eina (smile): 平凡ね。……でも、おなかがすく結末。
? もうひとつ扉がある
    eina (laugh): 終わらせる気がないのね。気が合うわ。
エイナは、続きを知っている本に/手をかけて、開かずにやめた。
eina (shy, blush): 答え合わせは、しないでおくわ。/あなたの結末のほうが、好きだもの。

== scenario_love_9-2 二人目の読者
[music night_bgm] [title] [scene bg_library_3]
本棚を押すと、奥に小さな書斎があった。
eina (smile): どの本にも載っていない場所。/読者は、あなたで二人目ね。
机の上に、書きかけの原稿がある。
eina (shy, ears): 私が書いたの。図書係の女の子が、/ずっと本を読んでいるだけの話。
me: 三章から、急に外へ出かけるね。
eina (trouble): 予定にない人物が来てしまったのよ。/おかげで筋が、めちゃくちゃ。
me: 結末は、どうなるの？
eina (smile, blush): 知らないわ。……ふふ。/一度、言ってみたかったの。

== scenario_love_10-1 風の味見
[music calm_bgm] [title] [scene bg_river_2]
suzune (smile): 川ぞいを通りましょ。/夕方の風は、味見しなくちゃ。
suzune (laugh, onpu): いまのは「ゆうげ」。こっちは「とんぼ」。/ぜんぶ、あたしが名前をつけたの。
ふたりのあいだを、小さな風がぬけた。
me: いまのは？
suzune (surprise): ……知らない子。並んで歩かないと、/吹かない風みたい。
me: 名前をつけないとね。
suzune (shy, blush): 一回じゃ決められないわ。/明日も、あさっても、味見につきあって。

== scenario_love_10-2 風が生まれる場所
[music calm_bgm] [title] [scene bg_forest_1]
竹やぶの奥で、草の先だけがゆれていた。
suzune (smile): 風が生まれる場所なの。/ほら、まだ赤ちゃんの風。
スズネは、少しゆがんだ風鈴を取り出した。
suzune (trouble): あげる。……失敗作だけど。/渡す顔を考えたら、息がふるえちゃって。
ちり、ころん。/笑いをこらえたような音がした。
me: スズネの声に似てる。
suzune (surprise, bikuri): あたしの音……。/百個つくっても、見つからなかったのに。
suzune (smile, blush): 窓に吊るしてよね。/鳴ったら、あたしが呼んでると思って。

== scenario_love_11-1 最後のひとつ
[music happy_bgm] [title] [scene bg_market_2]
kohaku (laugh, kiduki): ね、あっちから/カラメルの匂いがするよ！
屋台のプリンは、最後のひとつだった。
me: コハクが食べていいよ。
kohaku (serious, no): ううん、半分こ。ぼくが分けるね。/……先に食べて。ぼく、止まらないから。
両手を背中にかくして、/コハクは、じっとこちらを見ている。
me: おいしい！
kohaku (surprise): あれ？　まだ食べてないのに、/いま、口の中があまかった。
kohaku (smile, blush): 大発見だ。{name}が笑うと、/お砂糖がいらないんだ。

== scenario_love_11-2 二週間の金平糖
[music night_bgm] [title] [scene bg_garden_3]
kohaku (smile): 流れ星が、いちばん落ちてくる庭。/口をあけて待つんだよ。
[sound story_star_se] 並んで寝ころぶと、星がひとつ流れた。
kohaku (shy): あのね、これ。金平糖って、毎日少しずつ/蜜をかけて、二週間で育つんだ。
手のひらに、つのだらけの一粒がのった。
kohaku (smile): {name}と楽しいことがあった日は、/ひとさじ多くかけることにしたの。
me: くるみくらい、あるね。
kohaku (laugh, blush): 毎日だったんだもん！
もったいなくて、その晩は/ふたりで、ながめるだけにした。

== scenario_love_12-1 教えない近道
[music calm_bgm] [title] [scene bg_river_2]
lin (smile): 近道は知ってるけどね。/今日は、教えてやらないよ。
舟は、葦のあいだをゆっくり進む。
lin (normal): 渡し守ってのは、話がおもしろくなる/ころに、岸に着いちまう商売でね。
lin (think): 続きを聞きそびれた話が、/川底に山ほど沈んでるのさ。
me: あの柳、さっきも見た気がする。
lin (laugh, wink): 三度目だよ。やっと気づいたかい。
lin (smile, blush): あんたの話は、しまいまで聞きたくてね。/さ、それからどうなったんだい？

== scenario_love_12-2 鼻歌のつづき
[music night_bgm] [title] [scene bg_river_3]
中州に舟をつけると、/リンはめずらしく、岸に降りた。
lin (smile): 鼻歌のつづきはね、/ここでしか歌わないのさ。
いつもの節には、言葉がついていた。/渡した人の無事を祈る歌だった。
lin (shy): 三番は、帰ってきた人を迎える歌でね。/使い道がなくて、忘れかけてたよ。
me: {私}は、何度でも乗りに来るよ。
[effect rain_soft] 開いた傘から、あたたかい雨がこぼれた。
lin (smile, blush): おや。うれしい雨が、あふれちまった。/もう少しお寄り。三番を歌うから。

== scenario_love_13-1 灯りがともるまで
[music calm_bgm] [title] [scene bg_river_2]
tsukiha (normal): ……灯りがともるまで、/もう少し歩きたい。
それきり、橋を三つ渡るあいだ、/どちらも何も言わなかった。
tsukiha (worry): ……すまない。/私といても、たいくつだろう。
? 静かなのも、好きだよ
    tsukiha (surprise): ……そうか。そういう者も、いるのか。
? 夕焼けの色を数えていたよ
    tsukiha (smile): ……私もだ。十七まで数えた。
[scene bg_festival_3]
ともった提灯のひとつに、/橋を渡るふたつの影が描かれていた。
tsukiha (shy, blush): ……ゆうべ描いた。/こうなればよいと、思って。

== scenario_love_13-2 朝に残る絵
[music night_bgm] [title] [scene bg_garden_3] [effect kinkira]
古い池の上を、光の金魚が泳いでいる。
tsukiha (smile): 逃げた金魚は、みなここへ来る。/……だから、追うふりだけしている。
tsukiha (normal): 朝には消える。惜しいと思ったことは、/なかった。……手を、貸してくれ。
筆が、手のひらをくすぐった。/小さな金魚が一匹、光らずにそこにいる。
me: これは、逃げないの？
tsukiha (shy, ears): ……ただの墨だ。魔法は使っていない。/おまえの朝に、残ってみたかった。
me: 手が洗えなくなっちゃった。
tsukiha (smile, blush): ……洗え。また描く。

== scenario_love_14-1 帰り道のアンコール
[music happy_bgm] [title] [scene bg_fair_2]
berna (laugh, onpu): アンコールよ。/帰り道を、もう一曲ぶんだけ。
手風琴が、のんびりした曲を奏ではじめた。/立ち止まると、曲も止まる。
me: もしかして、{私}の足に合わせてる？
berna (smile, wink): ご名答。あなたの歩き方って、/ときどき半拍、遅れるのよ。
berna (smile): だれかがついて来ているか、/ふり返るときにね。
me: 弾きにくくない？
berna (shy, blush): そこが、この曲のいちばんいいところ。/ほら歩いて。まだ終わらせたくないの。

== scenario_love_14-2 楽屋の顔
[music night_bgm] [title] [scene bg_fair_3]
止まった観覧車の、いちばん下のゴンドラ。
berna (normal): アタシの楽屋。ここでは、/笑ってなくてもいいの。
berna (worry): がっかりした？　舞台を降りたアタシって、/けっこう無口で、地味なのよ。
? こっちのベルナにも会えてよかった
    berna (surprise, blush): ……やだ。返すせりふが、出てこない。
? 今日もおつかれさま
    berna (shy, blush): ……拍手より、しみるわね。それ。
やがて、とても小さな曲が始まった。/何も踊りださない、静かな曲だった。
berna (smile): あら。弾けたわ、子守歌。/……ねえ、もう寝ちゃったの？

== scenario_love_15-1 まちがえた道
[music calm_bgm] [title] [scene bg_fair_2]
quill (pout): 道をまちがえただけだよ。/「まだ帰りたくないピコ！」
quill (angry, ikari): ピコ！　……いいよね、{name}は。/ぼくの本音、ぜんぶ聞けてさ。
me: じゃあ、おあいこにしよう。
手袋を片方はずして、指にかぶせた。
me: 「道をまちがえてくれて、/うれしいテブ！」
quill (surprise): ……なにそれ。へたくそ。/口、思いっきり動いてるし。
quill (shy, blush): しかたないから、教えてあげる。/長くかかるよ。「一生かかるピコ！」

== scenario_love_15-2 ピコのいない舞台
[music night_bgm] [title] [scene bg_hall_3]
客のいない人形劇場に、/いすがひとつだけ置いてあった。
quill (serious): ピコは寝かせてきた。/……だから、これはぼくの言葉。
quill (worry): みんな、ピコのほうが好きなんだ。/素直で、かわいいから。
quill (shy): でも{name}は、ピコがしゃべったあと、/かならず、ぼくの顔を見るでしょ。
me: キュイルと話しているからね。
quill (shy, blush): ……それが、うれしかった。ずっと。/おしまい！　拍手はいらないから！
それでも拍手をすると、幕のかげから/小さなおじぎが返ってきた。

== scenario_love_16-1 金木犀をさがして
[music calm_bgm] [title] [scene bg_market_2]
margo (smile, kiduki): どこかで金木犀が咲きましたわ。/たしかめに参りましょう。
[scene bg_garden_2] [effect flowerpiece]
me: なつかしいな。/元の世界の帰り道にも、咲いていたんだ。
margo (worry): ……帰りたく、なりまして？
me: 少しね。でも次にかいだら、/きっと今日のことを思い出す。
margo (surprise): まあ。人さまの思い出は、/いくつもびんにつめてきましたけれど。
margo (smile, blush): わたくしが中に入るのは、初めてですわ。/もう少し、よい顔をしておきますわね。

== scenario_love_16-2 びんにつめない花
[music night_bgm] [title] [scene bg_garden_3]
温室のすみで、白いつぼみがほどけていく。
margo (smile): 夜にだけ香る花ですの。/びんには、つめないと決めています。
me: 一年に一晩だけなのに？
margo (normal): つめてしまえば、いつでもかげますもの。/そうしたら、待つ楽しみがなくなりますわ。
margo (shy): それに……びんがあったら、/来年お誘いする口実も、なくなりますし。
? 来年も、いっしょに見よう
    margo (laugh, blush): ええ。あと三百六十四日ですわ。
? 口実がなくても来るよ
    margo (surprise, blush): まあ。……では、明日にでも。
margo (smile): やっとわかりましたわ。/これが、待ちどおしい香りですのね。

== scenario_love_17-1 こわれた羅針盤
[music happy_bgm] [title] [scene bg_forest_2]
gil (laugh): こっちが近道だ！/……たぶん、遠回りだけど！
gil (trouble, question): あれ。羅針盤の調子が変だな。/おもしろいほうを指すはずなのに。
針は、まっすぐこちらを向いている。/右へよけると、針も右へ動いた。
me: {私}のうしろに、何かあるのかな。
ジルは、まわりをぐるりと一周して、/それから急に、ふたを閉じた。
gil (shy, ears, ase): こ、故障だ！　テオに見せとく！
gil (smile, blush): ……いや、やっぱ、このままでいいや。/これなら、はぐれないもんな。

== scenario_love_17-2 地図の白いところ
[music night_bgm] [title] [scene bg_sky_3]
気球は雲をぬけ、/月あかりの原っぱのような場所に出た。
gil (smile): ここだけは地図に描いてない。/白いままが、いいんだ。
gil (normal): オレ、同じ場所に二回着いたことなくてさ。/だから、さよならも早く言うくせがついた。
me: でも、ここには来られたね。
gil (surprise, kiduki): ……ほんとだ。見せたいって思ったら、/まっすぐ着いた。
ジルは地図の白いところに、/小さな点をふたつだけ打った。
gil (laugh, blush): 今日は「またな」にしとく。/たぶんじゃなくて、ぜったいのやつ！

== scenario_love_18-1 熟れた音
[music calm_bgm] [title] [scene bg_orchard_2]
palma (smile, kiduki): あっちの木、いま熟れた音がした。/寄っていかん？
もいだ桃を、パルマは/当たり前のようにこちらへくれた。
me: パルマのぶんは？
palma (surprise): うち？　そういえば、いちばんええのは/食べたことないなあ。あげてしまうけん。
背のびをして、となりの実をもいだ。/まだ少し青い。
me: はい。これは{私}から。
palma (laugh): すっぱ！　あと三日は早いわあ。
palma (smile, blush): ……けど、おかしいなあ。/いままでで、いちばんおいしい。

== scenario_love_18-2 最初に植えた木
[music night_bgm] [title] [scene bg_orchard_3]
果樹園のはずれに、背の低い木があった。
palma (smile): うちが最初に植えた木なんよ。/一番の実は、あんたと食べたくて。
palma (normal): 十年も実がならんでね。みんなは/切ろうて言うたけど、待っとったんよ。
me: のんびりした木なんだね。
palma (shy): うちに似たんやろね。大事なことほど、/言うのに時間がかかるけん。
半分ずつ食べたあと、/種をとなりの土に埋めた。
palma (smile, blush): この子も十年かかるよ。/……いっしょに、待ってくれる？

== scenario_love_19-1 わざとの迷子
[music calm_bgm] [title] [scene bg_market_2]
sol (smile): 道に迷いました。/……今日は、わざとです。
sol (shy): 実は、この道だけは覚えたんです。/あなたを送れるように、二十回練習して。
me: それなのに、曲がらなかったの？
sol (trouble): 覚えてみたら、五分で着いてしまうと/わかったものですから。
[scene bg_beach_2]
知らない角をいくつも曲がると、海に出た。
me: それで、帰り道は？
sol (laugh, blush): ここからは、本当の迷子です。/もうしばらく、ご一緒できますね。

== scenario_love_19-2 探しもの
[music night_bgm] [title] [scene bg_beach_3]
岩にかこまれた入り江で、/波が青く光っている。
sol (smile): 海の底と、同じ静けさなんです。/ここへだけは、迷わず来られます。
sol (normal): 深く潜ると、上がるのを忘れそうになる。/陸に、急ぐ用がなかったからでしょうね。
sol (think): でも近ごろは、きれいな貝を見つけると、/すぐ息が続かなくなるんです。
me: どこか悪いの？
sol (laugh, no): 早く見せたくて、あわてるだけです。
手のひらに、桜色の貝がのせられた。
sol (smile, blush): 僕の探しものは、たぶん、/水から顔を出す理由だったんです。

== scenario_love_20-1 遠回りの値段
[music calm_bgm] [title] [scene bg_desert_2]
nadia (smile): 遠回りは損だと思っていました。/今日までは。
砂丘の上で、沈む夕日をながめた。
nadia (serious): つきあっていただいたお代を払います。/借りは残さない主義ですので。
? お代はいらないよ
    nadia (trouble, ase): 困ります。それがいちばん高いんです。
? {私}も楽しかったから、おあいこ
    nadia (surprise): 両方がもうかる取り引き、ですか。
ナディアは帳簿を開き、/少し考えて「未払い」と書いた。
nadia (smile, blush): 借りがあれば、また会いに行けますね。/……主義は、今日で改めます。

== scenario_love_20-2 ただひとつの非売品
[music night_bgm] [title] [scene bg_desert_3]
岩かげの小さな泉に、/空じゅうの星が映っていた。
nadia (smile): 七つの砂漠で見つけた、/ただひとつの非売品です。
nadia (worry): 人に教えたら、私の取り分が/半分になると思っていました。
天秤の片方に、去年ひとりで見た夜を。/もう片方に、今夜をのせる。
[sound story_magic_se] 皿は、今夜のほうへ深く沈んだ。
me: 半分になった？
nadia (laugh): 倍でもききません。/商人として、不勉強でした。
nadia (smile, blush): 非売品が、ふたつになりましたね。/もうひとつが何かは、申しませんが。

== scenario_love_21-1 いちばんきれいな光
[music calm_bgm] [title] [scene bg_beach_2]
ollie (laugh): いま、光がいちばんきれいなんだ。/もうちょっとだけ！
me: たまには、{私}が撮ろうか。
ollie (surprise, ase): ぼくを？　えっと、手はどこに置くの？/目って、いつも開けてたっけ？
かちこちのオーリに向けて、/シャッターを切った。
出てきた明日の写真では、オーリが/一枚の写真を抱いて、大笑いしている。
ollie (think): 何を見て、こんなに笑ってるんだろ。/……あ。この写真だ！
ollie (smile, blush): {name}から見たぼくって、/こんなに楽しそうなんだね。

== scenario_love_21-2 撮らない景色
[music night_bgm] [title] [scene bg_lighthouse_3]
岬のはしで、オーリは/写真機にふたをした。
ollie (smile): ここは撮らないって決めてるんだ。/目で覚えておきたいから。
ollie (worry): 明日ばっかり見てると、ときどき、/今日をなくしちゃう気がしてさ。
me: じゃあ、ふたりで覚えよう。/忘れたら、教えあえるように。
指で作った四角が、海を、星を、/それからこちらを向いて止まった。
ollie (laugh, wink): かしゃ。
ollie (smile, blush): 撮れた。はじめての、今日の笑顔。/これは、ぼくだけのアルバムに入れとくね。
