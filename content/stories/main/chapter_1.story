# The first three are the tutorial's. They end where the first draw begins.

== scenario_main_1-1 第1章 第1話 | 星のふる港
[music night_bgm] [scene bg_letter 1.2]
その手紙の宛名は、/「{last}{first}様」。/差出人の名前は、どこにもなかった。
入っていたのは、船の切符が一枚と、/なにも書かれていない*栞*がひとつ。
[scene bg_sky_3 1.2] [effect kinkira] [title]
[sound story_horn_se] [scene bg_harbour_3 open 1.2]
gordon (smile): 着いたぞ、お客さん。/終点、ほしあかり港だ。
me: ここが、別の世界……。/星が、ずいぶん近いんですね。
gordon (laugh, nod): 近いとも。近すぎて、/たまに落っこちてくるくらいさ。
[leave]
冗談のうまい船長だ。/……そのときは、そう思っていた。
miori (surprise, kiduki): あっ、いました！/{name}さん、ですよね？
miori (smile, bow): 灯台守のミオリです。/魔法舎から、お迎えを頼まれました。
miori (laugh, onpu): 長旅でお疲れでしょう。/まずは、お茶を一杯どうぞ。
? いただきます
    miori (smile, blush, joy): はいっ。おかわりも、/あと十二杯ぶんありますから。
    かごの中身は、ぜんぶ水筒だった。
? ここで？　道のまんなかで？
    miori (serious, nod): お茶に、場所は関係ありません。
    やさしい声なのに、断れる気がしない。
? それより、この栞のことを
    miori (trouble, think, question): 栞……？　まっしろですね。/お茶うけには、ならなさそうです。
[music off] [sound story_star_se] [effect flashlight]
miori (surprise, bikuri): ……え？
[Image.Shadow bg 0.55 0.6] [music tense_bgm]
空の星がひとつ、ぐらりと揺れて――/まっすぐ、こちらへ向かってくる。
miori (worry, startle, ooase): {name}さん、伏せて！/あっ、湯のみは置いてから！
[leave] [sound story_crash_se] [effect flashlight] [Effect.Vibration] [shake 0.8]
[music mystery_bgm] [still story_still_stella open 1.2]
光のまんなかで、/小さな女の子が立ちあがった。
stella: えへへ、落ちちゃった。/ここ、お空の何丁目？
me: {私}の手の中で、栞が光っている……。
stella: あ！　それ、*ほしあかりの栞*！/やっと見つけた！
こうして、まっしろだった最初のページに、/一行目が書きこまれた。
[music off 2] [hide] [wait 0.6]

== scenario_main_1-2 第1章 第2話 | 魔法舎の夜ごはん
[scene bg_garden_3] [music calm_bgm] [title]
落ちてきた女の子は、ステラと名乗った。/職業は、流れ星。ただいま迷子中。
[sound story_knock_se] [scene bg_hall_3 left]
mabel (smile, wave): はいはい、いらっしゃい。/寮母のメイベルだよ。
mabel (surprise, question): おや。お客さまは、/ひとりと聞いていたけれど。
stella (laugh, joy, kira): さっき増えたの！
mabel (laugh, nod): そうかい。じゃあ、お皿も増やそうね。
[leave]
ここでは、空から人が降ってきても/お皿一枚ぶんの問題らしい。
[music comic_bgm] [sound story_growl_se]
teo (left, laugh, wave): 流れ星が故障したって？/俺はテオ。たいていの物は直せるぜ！
stella (right, pout, no, ikari): 故障じゃないもん。/ちょっと、かけらを落としただけ。
teo (normal, think): ちょっとって、いくつ？
stella (shy, ase): ……五つ。
teo (surprise): ぜんぶで、いくつあるんだ？
stella (cry): ……五つ。
[shake teo] teo (surprise, startle, shock): ぜんぶじゃねえか！
? いっしょに探そう
    stella (surprise, kiduki): ほんと？　……ほんとに、ほんと？
    stella (laugh, blush, joy, heart): {name}、だいすき！
? テオなら直せるんじゃ？
    teo (trouble, ase): 部品がひとつもないのは、/修理じゃなくて新築って言うんだ。
    teo (smile, nod): ま、探すのなら手伝うぜ。
[music night_bgm] [scene bg_room_3 close-v]
stella (center, worry): かけらがないと、お空に帰れないの。
stella (cry, tameiki): それにね。星がひとつ欠けると、/その下の物語も、消えちゃうんだって。
me: 物語が、消える……？
[leave] [music mystery_bgm] [effect kiri]
[Chara.Show story_flat_corvo story_flat_corvo 0.5#0.42 0.6 Right] [wait 0.6]
"窓辺の影" (corvo): そのとおり！　そして消えゆく光は、/この怪盗コルヴォがいただく。
[Effect.CharaJump story_flat_corvo]
"窓辺の影" (corvo): では諸君、さらば！/……おっと、ここは三階だったか。
[Chara.Close story_flat_corvo 0.4 Left] [wait 0.5] [sound story_crash_se] [shake]
mabel (off): 庭のお客さんも、/ごはんは食べていくのかい？
お皿が、もう一枚増えた。
[music off 2] [hide] [wait 0.6]

== scenario_main_1-3 第1章 第3話 | 白紙の本
[scene bg_library_3] [music mystery_bgm] [title]
真夜中。栞の光に手を引かれて、/魔法舎のいちばん奥の扉をあけた。
[sound story_page_se] [Image.Scale bg 1.12 6]
noa (smile): やあ。手紙、ちゃんと届いたんだね。
noa (normal, bow): ボクはノア。この*大きな本*の番人さ。/世界じゅうの物語が、ここに載っている。
noa (trouble, tameiki): ……載っていた、と言うべきかな。
[sound story_page_se]
表紙には、*瑠璃羽根の誓約*とだけある。/めくっても、めくっても、白いページ。
stella (worry): ステラが、かけらを落としたから……？
noa (smile, no): 消えたんじゃないよ。暗くて読めないだけ。/灯りがもどれば、文字ももどる。
noa (trouble): それに、物語の消えた暗がりでは、/*大いなる厄災*という魔物が育つんだ。
[stella normal] noa (serious): かけらは五つの国に散らばった。/でも、ひとりで行ける旅じゃない。
? どうして{私}が選ばれたの？
    noa (laugh, wink): 読みかけの本を、/一度も投げ出さなかったからさ。
? 何をすればいい？
    noa (laugh, nod, onpu): いい返事だ。/主人公は、そうでなくちゃ。
noa (normal): 三年かかった本だって、/ちゃんと最後まで読んだものね。
[music happy_bgm] [sound story_magic_se] [still story_still_noa open-v] [effect kinkira]
noa: その栞は、人と人のページをつなぐ。/はさんだ場所の*魔法使い*が、力を貸すよ。
noa: 出会って、いっしょに毎日を過ごして。/その思い出が、星の灯りになるんだ。
[still off]
stella (laugh, joy, kira): 仲間をよぶんだね！/どんな人かな、こわくないといいな。
[if answer 1 1]
    noa (smile): だいじょうぶ。本を投げ出さない人には、/いい仲間が来るよ。
[else]
    noa (smile): だいじょうぶ。/その返事ができる人には、いい仲間が来る。
noa (normal, nod): 栞に選ばれた人を、/魔法使いたちは*賢者様*とよぶんだ。
noa (smile, wave): さあ、{name}。/最初のページに、栞をはさんで。
[sound story_magic_se] [effect flashlight] [music off 2] [hide] [wait 0.8]

== scenario_main_1-4 第1章 第4話 | 灯台のかけら
[scene bg_lighthouse_2] [music central_bgm] [title]
miori (trouble): ゆうべから、灯台の灯りが/ふたつあるんです。
teo (normal, think, question): 便利でいいじゃん。
miori (pout, no): 船がみんな、/ふたつのあいだで迷っています。
沖では七そうの船が、昼すぎから/ぐるぐると輪をかいていた。
gordon (off): おーい！　終点は、どっちだー！
miori (worry): 船長さんは、もう三周目です。/お客さまが、景色に飽きてしまって。
stella (shy, ase): ……それ、ステラのかけらだ。/いちばん、めだちたがりの子。
teo (normal, question): なあ。そもそも、なんで落ちたんだ？
stella (surprise, ase): え。えっと……くしゃみ。
teo (think): 星って、くしゃみするのか。
stella (serious, nod): するの。おっきいのを。
そう言って、ステラは目をそらした。
[scene bg_lighthouse_3 right] [effect kinkira]
屋根の風見鶏が、星をくわえて光っていた。
miori (surprise): 八十年、風を教えてくれた子です。/お行儀は、よかったんですけど。
壁のはしごは、途中で折れていた。/黒い封筒が、ひとつ引っかかっている。
me: 「今夜十時、屋根の星をいただく。/怪盗コルヴォ」。
miori (think): 今夜……。日付は、昨日ですね。
teo (laugh): で、はしごごと落ちたのか。/窓のつぎは、はしごかよ。
折れたところのすぐ上で、かもめの巣が/赤いひもで、ていねいに結びなおしてあった。
[music tense_bgm] gordon (off): ええい、まんなかだ！/まんなかを取れば、まちがいない！
miori (surprise, bikuri): だめです！　まんなかは、岩です！
miori (worry): 船長さーん！　……わたしの声では、/波うちぎわまでしか届きません。
七そうの船が、ゆっくりと岩へ向きを変えた。
teo (serious): でかい音がいる！　汽笛とか、鐘とか！/ミオリ、なんかないか！
miori (serious): ……やかんなら。
teo (surprise): やかん。
[sound story_horn_se] 火にかけた大やかんが、ぴいい、と鳴いた。/港のだれもが知っている、お茶の時間の音だ。
[music central_bgm] 七そうが、ぴたりと止まった。
gordon (off): お茶だ！　全員、やかんへ舵を切れ！
miori (smile, onpu): よかった。みなさん、灯りより/お茶に弱いんです。
teo (trouble, ase): この港、それでいいのか……？
me: いまのうちに、星を降ろそう。
? はしごを探す
    teo (laugh, kira): そう来ると思って、作っといた！
    はしごは、屋根より二階ぶん長かった。
    teo (shy, ase): ……大は小をかねるって言うだろ。
? 風見鶏にお願いする
    風見鶏は少し考えて、くちばしを開いた。
    teo (surprise, shock): 話、通じるのかよ！
    miori (smile): 八十年も、聞き役でしたから。
[sound story_magic_se] stella (laugh, joy, onpu): ひとつめ、おかえり！
stella (smile): この子ね、「だれか気づいて」って、/ひと晩じゅう光ってたんだって。
灯りの消えた屋根で、風見鶏が/きい、と小さく鳴いた。
miori (smile): ……あなたも、でしたか。/明日から、お茶のたびに手をふりますね。
風見鶏は、くるりと一回転した。/風は、少しも吹いていなかった。
[scene bg_lighthouse_1] [sound story_page_se] 白いページに、港の朝がもどってきた。
そして、なにもなかった栞のすみに、/小さな*まる*がひとつ浮かんでいた。
teo (think): 座金だな。ねじの下に敷くやつ。
miori (think): おせんべいだと思います。/お茶うけには、なりそうです。
miori (smile, bow): 今夜からは、船も迷いませんね。/お礼に、お茶を水筒ごとどうぞ。
teo (normal, think): で、残りの四つはどこなんだ？
stella (serious, kiduki): ……さむい。/ふたつめが、くしゃみしてる。
teo (surprise): ほんとに、するのかよ。
stella (surprise): ……ほんとに、するんだ。
次の行き先は、北の国に決まった。
