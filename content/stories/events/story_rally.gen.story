# Made by generate/story_rally.py.

== rally_0_prologue 五つのくぼみ
[music calm_bgm] [title] [scene bg_hall_1]
食堂の奥に、開かずの棚があった。
mabel (left, think): やっと開いたよ。/……おや、からっぽかい。
nenne (right, shy): いえ……くぼみが、五つ。/お茶の道具のかたちです。
棚の底には、古い旅の手帳が一冊。
「五つの国に、ひとつずつ忘れてきた。/　ぜんぶ、わざと。」
mabel (surprise, question): わざと忘れる人があるかねえ。
[leave mabel]
lilya (left, smile): リリャ、行ったらわかると思うよぉ。/編み目が、遠くをむいてるもん。
nenne (smile): わ、わたしも……見てみたいです。/その人が、どこに忘れたのか。
me: じゃあ、さがしに行こう。/五つの国へ。

== rally_0_epilogue 返しに行く旅
[music night_bgm] [title] [scene bg_hall_3]
五つの茶器が、やっとひとつの卓に並んだ。
mabel (left, smile): さあ、お茶だよ。/何年ぶりの一杯だろうねえ。
nenne (right, think): あの……みなさん、同じことを/言っていました。「貸すだけ」って。
[leave mabel]
lilya (left, smile): あげないよ、また来てねって/いうことだよねぇ。
nenne (surprise, kiduki): あ……だから、わざと。
忘れものがあれば、取りに行ける。/借りものがあれば、返しに行ける。
手帳の人は、旅を終えたくなかったのだ。
lilya (laugh): じゃあ、{name}も忘れていけば？/ここに、なにか、わざと。
me: 返しに行くものが、五つもあるよ。
nenne (smile, blush): はい。……五回、会いに行けますね。
手帳の最後のページに、一行を書き足した。/「次の出発は、あしたの朝。」

== rally_1_branch 中央の国の朝
[music central_bgm] [title] [scene bg_harbour_1]
潮の匂いと、船の汽笛。/港は、もう働きはじめている。
miori (left, smile, wave): おはようございます。/灯台まで、ごいっしょしましょうか。
nenne (right, shy): わたしは、市場のほうなら……/絵地図を、かいてあります。
[leave]
balto (center, bow): 配達の途中でよければ、僕も。/坂道の近道なら、おまかせください。
だれと歩こう？
? ミオリと、灯りの道を
    miori (smile): はい。お茶も持ってきました！
? ネンネと、絵地図の道を
    nenne (smile, blush): よ、よろしくお願いします……！
? バルトと、配達の道を
    balto (smile): では、速達の歩きかたで。

== rally_1_common_miori 坂の上の聞きこみ
[music central_bgm] [scene bg_market_1]
「ティーポット？　ああ、あれかい。/　いまは、うちの子たちの家だよ」
郵便局のおばさんは、屋根の上を指さした。
miori (surprise): おうち……？/ポットに住めるなんて、すてきです。
miori (smile, think): きっと、冬もあたたかいですね。/もとは、お湯の部屋ですから。

== rally_1_common_nenne 坂の上の聞きこみ
[music central_bgm] [scene bg_market_1]
「ティーポット？　ああ、あれかい。/　いまは、うちの子たちの家だよ」
郵便局のおばさんは、屋根の上を指さした。
nenne (surprise): こ、子どもたちって……/羽が、見えました。白い羽。
nenne (shy, think): 表札を描いてあげたいです。/……お留守でなければ。

== rally_1_common_balto 坂の上の聞きこみ
[music central_bgm] [scene bg_market_1]
「ティーポット？　ああ、あれかい。/　いまは、うちの子たちの家だよ」
郵便局のおばさんは、屋根の上を指さした。
balto (surprise, kiduki): なるほど。それで最近、屋根宛の/お手紙がふえたんですね。
balto (normal, think): 配達しましたよ。小魚を三匹。/差出人は、港の猫でした。

== rally_1_a1_miori 屋根の上の住人
[music comic_bgm] [scene bg_harbour_1]
青いポットから、かもめのひなが三羽、/そろってこちらを見ていた。
miori (smile, wave): おじゃまします。/お引っこしのご相談なんですけど……。
「ピャア！」
me: 出ていかない、って。
miori (trouble): それは、そうですよね。/わたしも灯台を出ろと言われたら、困ります。

== rally_1_a1_nenne 屋根の上の住人
[music comic_bgm] [scene bg_harbour_1]
青いポットから、かもめのひなが三羽、/そろってこちらを見ていた。
nenne (shy): ……同じ顔です。でも、まんなかの子だけ、/まばたきが、ひとつ多い。
「ピャア！」
me: 出ていかない、って。
nenne (worry): 追いだすのは、いやです。/この子たちの絵、まだ途中なので。

== rally_1_a1_balto 屋根の上の住人
[music comic_bgm] [scene bg_harbour_1]
青いポットから、かもめのひなが三羽、/そろってこちらを見ていた。
balto (bow): ご在宅で何よりです。/受け取りの判こは、足あとで結構。
「ピャア！」
me: 出ていかない、って。
balto (think): 立ち退きの通知だけは、/僕、いちども届けたことがないんです。

== rally_1_left_miori 波止場で待つ
[music calm_bgm] [scene bg_harbour_2]
波止場の老船長が、となりに腰をおろした。
「巣立ちは風しだいさ。南風を待ちな」
miori (smile): 待つのは得意です。/船の帰りを、毎晩待っていますから。
「あのポットの旅人もな、そこで/　船を三日待って、茶を忘れていったよ」

== rally_1_left_nenne 波止場で待つ
[music calm_bgm] [scene bg_harbour_2]
波止場の老船長が、となりに腰をおろした。
「巣立ちは風しだいさ。南風を待ちな」
nenne (smile): 待っているあいだに、/風の色を……三つ、見つけました。
「あのポットの旅人もな、そこで/　船を三日待って、茶を忘れていったよ」

== rally_1_left_balto 波止場で待つ
[music calm_bgm] [scene bg_harbour_2]
波止場の老船長が、となりに腰をおろした。
「巣立ちは風しだいさ。南風を待ちな」
balto (smile): 待つ時間も配達のうちです。/ふしぎと、届いたあとに思い出します。
「あのポットの旅人もな、そこで/　船を三日待って、茶を忘れていったよ」

== rally_1_right_miori 市場で巣材をさがす
[music happy_bgm] [scene bg_market_2]
新しい家があれば、引っこすかもしれない。/市場で、巣の材料を集めることにした。
miori (smile): わらと、羽と、小さな灯り。/……灯りは、わたしの好みです。
「その袋、旅の人が茶の道具を/　くるんでいたのと同じ柄だねえ」

== rally_1_right_nenne 市場で巣材をさがす
[music happy_bgm] [scene bg_market_2]
新しい家があれば、引っこすかもしれない。/市場で、巣の材料を集めることにした。
nenne (blush): 下書きの紙、使ってください。/何度もまるめたので……やわらかいです。
「その袋、旅の人が茶の道具を/　くるんでいたのと同じ柄だねえ」

== rally_1_right_balto 市場で巣材をさがす
[music happy_bgm] [scene bg_market_2]
新しい家があれば、引っこすかもしれない。/市場で、巣の材料を集めることにした。
balto (smile): 古い郵便袋はどうでしょう。/五十年、大事なものを運んできた布です。
「その袋、旅の人が茶の道具を/　くるんでいたのと同じ柄だねえ」

== rally_1_a_end_miori 南風の日
[music happy_bgm] [scene bg_sky_1]
南風が吹いた。/一羽、二羽……最後の一羽が、ふちで止まる。
miori (serious): だいじょうぶ。帰り道は、/わたしが毎晩、照らしていますから。
白い羽が三つ、空へほどけていった。
「ポットは貸してあげる。あげないよ。/　来年の春には、返しておくれ」
miori (smile): ふふ。来年も来る約束、/できちゃいましたね。

== rally_1_a_end_nenne 南風の日
[music happy_bgm] [scene bg_sky_1]
南風が吹いた。/一羽、二羽……最後の一羽が、ふちで止まる。
nenne (serious): ……わ、わたしも、声を出すのは/こわいです。でも、いっしょに。せーの。
白い羽が三つ、空へほどけていった。
「ポットは貸してあげる。あげないよ。/　来年の春には、返しておくれ」
nenne (smile): 返却日……書きました。/忘れないように、二か所に。

== rally_1_a_end_balto 南風の日
[music happy_bgm] [scene bg_sky_1]
南風が吹いた。/一羽、二羽……最後の一羽が、ふちで止まる。
balto (serious): いってらっしゃい。/もどり先の住所は、僕が覚えています。
白い羽が三つ、空へほどけていった。
「ポットは貸してあげる。あげないよ。/　来年の春には、返しておくれ」
balto (smile): たしかに。来年の春、/あの子たち宛ての速達ですね。

== rally_1_b1_miori からっぽの屋根
[music night_bgm] [scene bg_harbour_3]
ポットのなくなった屋根は、/思ったよりも広かった。
「ピャア……」と、夜の海から声がする。
miori (worry): 家をさがしています。/目じるしが、なくなってしまったから。
me: 新しい家を、今夜のうちに。
miori (serious): はい！　灯油の缶なら、/灯台に、ひとつ空きがあります。

== rally_1_b1_nenne からっぽの屋根
[music night_bgm] [scene bg_harbour_3]
ポットのなくなった屋根は、/思ったよりも広かった。
「ピャア……」と、夜の海から声がする。
nenne (worry): あの鳴きかた……まんなかの子です。/まばたきの多い、あの子。
me: 新しい家を、今夜のうちに。
nenne (serious): ペンキも、あります。/青は……ポットと同じ、この青。

== rally_1_b1_balto からっぽの屋根
[music night_bgm] [scene bg_harbour_3]
ポットのなくなった屋根は、/思ったよりも広かった。
「ピャア……」と、夜の海から声がする。
balto (worry): 宛先不明の声です。/いちばん、ほうっておけない郵便です。
me: 新しい家を、今夜のうちに。
balto (serious): 郵便受けを使いましょう。/届かなかった手紙は、もう一通もないので。

== rally_1_b_end_miori 屋根の上の番地
[music calm_bgm] [scene bg_lighthouse_1]
夜明けの屋根に、青い小さな家がひとつ。/三羽が、ぎゅうぎゅうに詰まっていた。
miori (laugh): おかえりなさい！/……ふふ、言えました。今日は二回も。
「ピャア！」
miori (smile): 灯台の仕事って、照らすことじゃ/なくて、待つことなのかもしれません。

== rally_1_b_end_nenne 屋根の上の番地
[music calm_bgm] [scene bg_lighthouse_1]
夜明けの屋根に、青い小さな家がひとつ。/三羽が、ぎゅうぎゅうに詰まっていた。
nenne (blush, smile): 表札、かけました。/「かもめ一家」……字、ふるえてます。
「ピャア！」
nenne (smile): わたしの絵、今日から……/だれかの目じるし、なんですね。

== rally_1_b_end_balto 屋根の上の番地
[music calm_bgm] [scene bg_lighthouse_1]
夜明けの屋根に、青い小さな家がひとつ。/三羽が、ぎゅうぎゅうに詰まっていた。
balto (smile): 番地をつけました。/「屋根の上、南風がわ」。正式なものです。
「ピャア！」
balto (smile): 届ける先がふえるのは、/世界が少し広くなるのと、同じです。

== rally_1_peek 朝ごはんは三回目
[music comic_bgm] [scene bg_room_1]
戸のすきまから、いい匂いがする。
balto (left, think): 三丁目の猫、六丁目の猫……/味見役が、少し多すぎます。
nenne (right, shy): あの、パンの切れはしは……/かもめさんの分、です。
balto (surprise): では、僕たちの分は？
nenne (surprise, ase): …………。
balto (laugh): 焼きましょう、もう一枚。/朝ごはんは、何回あってもいいものです。

== rally_1_true 春の返却日
[music happy_bgm] [title] [scene bg_harbour_1]
屋根の青い家は、いつのまにか/二階建てになっていた。
miori (left, laugh): 見てください、ひなが五羽！/お茶会を開くには、カップが足りません。
balto (right, smile): ポットの返却ですね。/受け取りは、あちらのご家族に。
「ピャア！」
[leave balto]
nenne (right, smile): ……「うちはもうあるから、/　また貸してあげる」って。
me: 本当にそう言った？
nenne (blush): はい。……たぶん。/だって、また来てほしいので。

== rally_2_branch 雪の駅の三人
[music north_bgm] [title] [scene bg_snow_1]
「終点、北の国。お忘れものの/　ないように」
hald (left, smile): はっはっは！　よく来たな。/忘れものさがしなら、逆の放送がいるな！
lilya (right, smile): リリャの糸、三つに分かれたよぉ。/どの糸にする？
[leave]
eina (center, normal): 分かれ道の前で本を閉じる人も/いるけれど。あなたは、進むほうね。
だれと歩こう？
? ハルドと、線路ぞいに
    hald (laugh): よし！　出発進行だ！
? リリャと、毛糸をたどって
    lilya (smile): ほどけないように、手ぇつなごっか。
? エイナと、本の一節をたよりに
    eina (smile): 結末は教えないわよ。/となりで、めくってあげる。

== rally_2_common_hald 待っている雪だるま
[music north_bgm] [scene bg_snow_1]
ホームの端に、雪だるまがひとつ。/頭に、ティーカップをのせている。
「毎年作るんだよ。待ってるんだって」
駅の子どもたちが、口々に教えてくれた。
hald (think): 五十年前から、駅の決まりだ。/「次の列車でもどる」と言った客の席でな。

== rally_2_common_lilya 待っている雪だるま
[music north_bgm] [scene bg_snow_1]
ホームの端に、雪だるまがひとつ。/頭に、ティーカップをのせている。
「毎年作るんだよ。待ってるんだって」
駅の子どもたちが、口々に教えてくれた。
lilya (think): 作るたびに、ちょっとずつ/おじいちゃんになってるよぉ。

== rally_2_common_eina 待っている雪だるま
[music north_bgm] [scene bg_snow_1]
ホームの端に、雪だるまがひとつ。/頭に、ティーカップをのせている。
「毎年作るんだよ。待ってるんだって」
駅の子どもたちが、口々に教えてくれた。
eina (think): 書き出しだけ残った物語ね。/「次の列車でもどる」。……続きは白紙。

== rally_2_a1_hald 次の列車
[music calm_bgm] [scene bg_snow_2]
列車が来るたび、子どもたちは/雪だるまを線路のほうへ向けなおす。
hald (serious): 遅れは五十年。それでも、運休とは/いちども書いていない。駅長の意地だ。
me: あの人の忘れものを、/取りに来ました。
雪だるまの枝の手が、少し下がった気がした。

== rally_2_a1_lilya 次の列車
[music calm_bgm] [scene bg_snow_2]
列車が来るたび、子どもたちは/雪だるまを線路のほうへ向けなおす。
lilya (worry): 首、さむそう。五十年ぶんの風だもん。/マフラー、間に合うかなぁ。
me: あの人の忘れものを、/取りに来ました。
雪だるまの枝の手が、少し下がった気がした。

== rally_2_a1_eina 次の列車
[music calm_bgm] [scene bg_snow_2]
列車が来るたび、子どもたちは/雪だるまを線路のほうへ向けなおす。
eina (serious): 待つ人の章は、たいてい短く/書かれるの。いちばん長い時間なのに。
me: あの人の忘れものを、/取りに来ました。
雪だるまの枝の手が、少し下がった気がした。

== rally_2_left_hald 時刻表を調べる
[music mystery_bgm] [scene bg_library_2]
古い時刻表に、赤い線が引いてあった。
「この列車に乗るつもりだった。/　雪がきれいで、一本のがした」
hald (laugh): わかるぞ、その気持ち！/……運転士は、わかってはいかんのだが。

== rally_2_left_lilya 時刻表を調べる
[music mystery_bgm] [scene bg_library_2]
古い時刻表に、赤い線が引いてあった。
「この列車に乗るつもりだった。/　雪がきれいで、一本のがした」
lilya (smile): のがしたんじゃなくてぇ、/編み目を、ひとつもどしたんだねぇ。

== rally_2_left_eina 時刻表を調べる
[music mystery_bgm] [scene bg_library_2]
古い時刻表に、赤い線が引いてあった。
「この列車に乗るつもりだった。/　雪がきれいで、一本のがした」
eina (smile): 「のがした」の字が、/笑っているわ。見て、このはね。

== rally_2_right_hald ココアで温まる
[music comic_bgm] [scene bg_room_2]
待合室のストーブに、鍋がひとつ。
hald (surprise, ase): 蜜入りココア？　俺は、いい。/……その大きいほうの杯は、だれのだ。
「あの旅人さんもね、ここで一杯飲んで/　カップごと外へ出ていったのよ」

== rally_2_right_lilya ココアで温まる
[music comic_bgm] [scene bg_room_2]
待合室のストーブに、鍋がひとつ。
lilya (blush): ふーふーしてたら、/ねこじたの編み目が、当たったぁ。
「あの旅人さんもね、ここで一杯飲んで/　カップごと外へ出ていったのよ」

== rally_2_right_eina ココアで温まる
[music comic_bgm] [scene bg_room_2]
待合室のストーブに、鍋がひとつ。
eina (blush): 湯気で眼鏡がくもったわ。/……ええ、いま、なにも見えないの。
「あの旅人さんもね、ここで一杯飲んで/　カップごと外へ出ていったのよ」

== rally_2_a_end_hald 五十年ぶんの到着
[music night_bgm] [scene bg_snow_3]
終列車の笛が、雪の向こうで鳴った。
hald (serious): お客さま。お待たせいたしました。/……この放送を、ずっと言いたかった。
カップをはずすと、中に雪がひとすくい。
「貸してあげる。冬のあいだだけね！」と、/いちばん小さい子が言った。
hald (laugh): 返却は次の冬だ。/遅れるなよ。……いや、一本くらいはいいぞ。

== rally_2_a_end_lilya 五十年ぶんの到着
[music night_bgm] [scene bg_snow_3]
終列車の笛が、雪の向こうで鳴った。
lilya (smile): はい、できたぁ。カップのかわりの/帽子。耳あてもついてるよぉ。
カップをはずすと、中に雪がひとすくい。
「貸してあげる。冬のあいだだけね！」と、/いちばん小さい子が言った。
lilya (smile): 返すまでの糸が、ぴーんって。/いい張りかただよぉ。

== rally_2_a_end_eina 五十年ぶんの到着
[music night_bgm] [scene bg_snow_3]
終列車の笛が、雪の向こうで鳴った。
eina (serious): 「次の列車で、もどってきた」。/……五十年ごしの二行目よ。
カップをはずすと、中に雪がひとすくい。
「貸してあげる。冬のあいだだけね！」と、/いちばん小さい子が言った。
eina (smile): 栞をはさんでおくわ。/次の冬のページに。

== rally_2_b1_hald 吹雪の夜の一両
[music mystery_bgm] [scene bg_snow_3] [effect snow]
吹雪で、線路も空もまっ白になった。
「まだ、一両つかないの。/　お父さんが乗ってるの」
hald (serious): 笛を貸せ……いや、俺のだったな。/雪だまりは、俺が起こす！
me: 雪だるまに、ランプを。
五十年待った頭の上に、灯りがともった。

== rally_2_b1_lilya 吹雪の夜の一両
[music mystery_bgm] [scene bg_snow_3] [effect snow]
吹雪で、線路も空もまっ白になった。
「まだ、一両つかないの。/　お父さんが乗ってるの」
lilya (serious): 糸の先を、雪だるまさんに結ぶね。/ひっぱられたら、帰ってきたしるし。
me: 雪だるまに、ランプを。
五十年待った頭の上に、灯りがともった。

== rally_2_b1_eina 吹雪の夜の一両
[music mystery_bgm] [scene bg_snow_3] [effect snow]
吹雪で、線路も空もまっ白になった。
「まだ、一両つかないの。/　お父さんが乗ってるの」
eina (serious): このページ、読んだことがあるわ。/灯りがひとつ、足りないのよ。
me: 雪だるまに、ランプを。
五十年待った頭の上に、灯りがともった。

== rally_2_b_end_hald 待つ人の席
[music happy_bgm] [scene bg_snow_1]
朝、列車は雪だるまのまん前に止まった。
「あの灯りが見えたから、/　駅だとわかったよ」
hald (smile): 待っていた席が、今度は/だれかを呼んだのか。……いい駅だ。
hald (blush): 朝の祝いに、甘いものを一杯。/……寒いからな。寒いからだぞ。

== rally_2_b_end_lilya 待つ人の席
[music happy_bgm] [scene bg_snow_1]
朝、列車は雪だるまのまん前に止まった。
「あの灯りが見えたから、/　駅だとわかったよ」
lilya (laugh): お父さんも雪だるまさんも、/おんなじマフラーにしちゃったぁ。
lilya (wink): あしたの天気？　はれ。/はずれたら、もう一枚編むねぇ。

== rally_2_b_end_eina 待つ人の席
[music happy_bgm] [scene bg_snow_1]
朝、列車は雪だるまのまん前に止まった。
「あの灯りが見えたから、/　駅だとわかったよ」
eina (smile): 脇役だと思っていた人が、/いちばん明るいところに立っていたわ。
eina (blush): ハンカチは、はさんであるわ。/……私が使ったから、少しぬれているけど。

== rally_2_peek 蜜は三さじまで
[music comic_bgm] [scene bg_room_3]
夜の給湯室に、大きな背中がひとつ。
hald (left, think): 一さじは味、二さじは香り……/三さじ目は、整備点検だ。
lilya (right, smile): 四さじ目はぁ？
hald (surprise, bikuri): リ、リリャ！　これは、その、/除雪列車の油で……。
lilya (laugh): じゃあリリャも、点検するぅ。
hald (laugh): ……よし。二名で、出発進行だ。

== rally_2_true 次の冬の列車
[music north_bgm] [title] [scene bg_snow_1]
約束の冬。雪だるまの横に、/もうひとつ雪だるまがいた。
hald (left, laugh): 待合室が狭くなってな。/席を、ひとつふやした！
lilya (right, smile): こっちは{name}だよぉ。/寝ぐせも編んだの。
[leave hald]
eina (left, smile): 三行目を読むわね。/「次は、ふたりで待つことにした」。
me: じゃあ、カップを返さないと。
lilya (wink): 両方にのせるには、一個足りないねぇ。/……また、さがしに行ってくれる？

== rally_3_branch 川ぞいの三つの音
[music east_bgm] [title] [scene bg_river_1]
雨あがりの川面を、舟がすべっていく。/どこかで、風鈴が鳴った。
suzune (left, think): ……いまの、あたしの音じゃない。/ガラスじゃなくて、銀だわ。
kohaku (right, smile): 銀のおさじかも！/砂糖をすくう音に、にてたもん。
[leave]
lin (center, smile): 渡し場のほうだねえ。/急ぐ旅でもなし、乗っていくかい。
だれと歩こう？
? スズネと、音をたよりに
    suzune (laugh): 耳をすませて。風上からいくわよ！
? コハクと、匂いをたよりに
    kohaku (laugh): おだんご屋さんは、通るよね？
? リンと、流れにまかせて
    lin (smile): お乗り。今日は、川のきげんがいい。

== rally_3_common_suzune 渡し場の風鈴
[music east_bgm] [scene bg_river_1]
渡し場の軒に、古い風鈴がひとつ。/舌のかわりに、銀の茶さじがゆれている。
「霧の日は、この音を目指して漕ぐんだ」
suzune (surprise): 鳴らすための形じゃないのに……/くやしいけど、いい音だわ。

== rally_3_common_kohaku 渡し場の風鈴
[music east_bgm] [scene bg_river_1]
渡し場の軒に、古い風鈴がひとつ。/舌のかわりに、銀の茶さじがゆれている。
「霧の日は、この音を目指して漕ぐんだ」
kohaku (surprise): おさじなのに、五十年も/なんにも食べてないの？　えらいね。

== rally_3_common_lin 渡し場の風鈴
[music east_bgm] [scene bg_river_1]
渡し場の軒に、古い風鈴がひとつ。/舌のかわりに、銀の茶さじがゆれている。
「霧の日は、この音を目指して漕ぐんだ」
lin (think): うちの祖母も、この音で帰ってきた。/ここらの舟は、みんなそうさ。

== rally_3_a1_suzune はずせない音
[music calm_bgm] [scene bg_river_2]
「それを持っていかれたら、/　霧の日に、だれも帰れないよ」
渡し守のじいさんは、困ったように笑った。
suzune (serious): 帰り道の音……。/ねえ、それ、あたしに作らせて。
me: 同じ音が、もうひとつあれば。

== rally_3_a1_kohaku はずせない音
[music calm_bgm] [scene bg_river_2]
「それを持っていかれたら、/　霧の日に、だれも帰れないよ」
渡し守のじいさんは、困ったように笑った。
kohaku (think): おんなじ音のあめ、作れないかな。/……とけちゃうか。雨の国だもんね。
me: 同じ音が、もうひとつあれば。

== rally_3_a1_lin はずせない音
[music calm_bgm] [scene bg_river_2]
「それを持っていかれたら、/　霧の日に、だれも帰れないよ」
渡し守のじいさんは、困ったように笑った。
lin (serious): 帰る音は、かえちゃいけないよ。/……でも、ふやすのは、かまわないさ。
me: 同じ音が、もうひとつあれば。

== rally_3_left_suzune ガラスを吹く
[music happy_bgm] [scene bg_festival_2]
工房の火の前で、夜まで吹いた。
suzune (trouble): 高い。これは丸い。これは、くしゃみ。/……くしゃみの音も、とっておこうかな。
百一個目で、窓の外の蛙が鳴きやんだ。

== rally_3_left_kohaku ガラスを吹く
[music happy_bgm] [scene bg_festival_2]
工房の火の前で、夜まで吹いた。
kohaku (smile): ガラスって、あめみたい。/ぼくも吹く！　……ふくらみすぎた！
百一個目で、窓の外の蛙が鳴きやんだ。

== rally_3_left_lin ガラスを吹く
[music happy_bgm] [scene bg_festival_2]
工房の火の前で、夜まで吹いた。
lin (smile): 吹く息は、漕ぐ手とにているねえ。/あせると、まっすぐ進まない。
百一個目で、窓の外の蛙が鳴きやんだ。

== rally_3_right_suzune 村の人に聞く
[music calm_bgm] [scene bg_festival_3]
音を覚えている人を、たずねて歩いた。
「ちりん、だよ」「いいや、りりん」/「わたしには『おかえり』と聞こえるね」
suzune (surprise, kiduki): みんな、ちがう音を覚えてる。/……耳じゃないんだわ、これ。

== rally_3_right_kohaku 村の人に聞く
[music calm_bgm] [scene bg_festival_3]
音を覚えている人を、たずねて歩いた。
「ちりん、だよ」「いいや、りりん」/「わたしには『おかえり』と聞こえるね」
kohaku (smile): おなかがすいてた人は、/「ごはん」って聞こえるんだって！

== rally_3_right_lin 村の人に聞く
[music calm_bgm] [scene bg_festival_3]
音を覚えている人を、たずねて歩いた。
「ちりん、だよ」「いいや、りりん」/「わたしには『おかえり』と聞こえるね」
lin (smile): 川は一本でも、帰る家は/べつべつだからねえ。

== rally_3_a_end_suzune 霧の中の合唱
[music mystery_bgm] [scene bg_river_1] [effect kiri]
新しい風鈴をかけた朝、霧がおりた。/……風が、ない。
suzune (serious): 鳴らない！　こうなったら……/ちりーん！！　ほら、いっしょに！
岸の人たちが、ひとりずつ声を重ねた。/舟は一艘も、迷わなかった。
「さじは貸すよ。梅雨が明けるまでな」
suzune (laugh): 風のない日にも鳴る風鈴……/あったわ。みんなの口に！

== rally_3_a_end_kohaku 霧の中の合唱
[music mystery_bgm] [scene bg_river_1] [effect kiri]
新しい風鈴をかけた朝、霧がおりた。/……風が、ない。
kohaku (serious): じゃあ、ぼくらで鳴ろう！/ちりーん！　おだんご、あるよー！
岸の人たちが、ひとりずつ声を重ねた。/舟は一艘も、迷わなかった。
「さじは貸すよ。梅雨が明けるまでな」
kohaku (smile): のどがかわいたね。/あのおさじで、お砂糖いれよ！

== rally_3_a_end_lin 霧の中の合唱
[music mystery_bgm] [scene bg_river_1] [effect kiri]
新しい風鈴をかけた朝、霧がおりた。/……風が、ない。
lin (serious): 風がないなら、声でいい。/ちりん、ちりん。……おかえり。
岸の人たちが、ひとりずつ声を重ねた。/舟は一艘も、迷わなかった。
「さじは貸すよ。梅雨が明けるまでな」
lin (smile): いい声だったねえ、{name}。/次は、あんたが帰る番だよ。

== rally_3_b1_suzune だれも呼ばない舟
[music night_bgm] [scene bg_river_3]
向こう岸に、灯りのない舟が一艘。
「あいつは耳が遠くなってな。/　音の届かん日は、漕ぎださんのだ」
suzune (worry): 聞こえない人に届く風鈴……。/そんなの、だれも教えてくれなかった。
me: ゆれたら光る風鈴は、どう？

== rally_3_b1_kohaku だれも呼ばない舟
[music night_bgm] [scene bg_river_3]
向こう岸に、灯りのない舟が一艘。
「あいつは耳が遠くなってな。/　音の届かん日は、漕ぎださんのだ」
kohaku (worry): 聞こえなくても、見えるよね？/星くずの光なら、見えるよね？
me: ゆれたら光る風鈴は、どう？

== rally_3_b1_lin だれも呼ばない舟
[music night_bgm] [scene bg_river_3]
向こう岸に、灯りのない舟が一艘。
「あいつは耳が遠くなってな。/　音の届かん日は、漕ぎださんのだ」
lin (worry): 昔、あのじいさんに漕ぎかたを/習ったのさ。……待たせたねえ。
me: ゆれたら光る風鈴は、どう？

== rally_3_b_end_suzune 光る音
[music happy_bgm] [scene bg_river_3]
風鈴がゆれるたび、水面に光がひとつ。
向こう岸の舟が、ゆっくり動きだした。
suzune (cry): 鳴ってる……。あの人には、/ちゃんと、鳴ってるのよ。
suzune (smile): 音って、耳で聞くものだと/思ってた。……職人、まだまだだわ。

== rally_3_b_end_kohaku 光る音
[music happy_bgm] [scene bg_river_3]
風鈴がゆれるたび、水面に光がひとつ。
向こう岸の舟が、ゆっくり動きだした。
kohaku (laugh): 届いた！　ぼくの星くず、/今日は味見しないで、よかったあ！
kohaku (smile): じいちゃん、おだんご食べるって！/……口の形で、わかった！

== rally_3_b_end_lin 光る音
[music happy_bgm] [scene bg_river_3]
風鈴がゆれるたび、水面に光がひとつ。
向こう岸の舟が、ゆっくり動きだした。
lin (smile): お帰り、師匠。/……ああ、手を振ってる。聞こえたんだ。
lin (wink): 渡し賃は、だんご一本だとさ。/師匠も、むかしから安いねえ。

== rally_3_peek だんごの数が合わない
[music comic_bgm] [scene bg_festival_1]
屋台の裏で、ひそひそ声がする。
lin (left, think): 十二本、のはずだったねえ。
kohaku (right, surprise, ase): ゆ、湯気になったんじゃないかな！
lin (normal): みたらしも、湯気になるのかい。/口のはしで。
kohaku (trouble): ……味見は、職人のつとめだもん。
lin (smile): じゃあ、あたしもつとめるとしよう。/汁に入れれば、数えられないさ。

== rally_3_true 梅雨明けの岸
[music east_bgm] [title] [scene bg_river_1]
梅雨が明けて、さじを返しに来た。/軒には、風鈴が百個もさがっていた。
suzune (left, laugh): 失敗作もぜんぶ吊るしたの！/これ、{name}のくしゃみの音！
lin (right, smile): おかげで、霧の日がにぎやかでねえ。/用もないのに、漕ぎだす者がいる。
[leave lin]
kohaku (right, smile): おさじのかけるとこ、もうないや。/ねえ、もうちょっと持ってて！
me: いつまで？
kohaku (laugh): えっとね……次の雨まで！

== rally_4_branch 旅する遊園地の門
[music west_bgm] [title] [scene bg_fair_1]
西の国の遊園地は、今日は丘の上。/昨日は、となり町にあったらしい。
berna (left, laugh, wave): ようこそ！　開演五分前よ。/お客さまは、あなたひとり！
quill (right, smile): 幕は、あがらないけどね。/「五十年、リハーサルピコ！」
[leave]
margo (center, smile): さがしものは、舞台の上ですわ。/お砂糖の、古い香りがしますもの。
だれと歩こう？
? ベルナと、音楽の道を
    berna (laugh): 伴奏はまかせて！　歩幅も三拍子よ！
? キュイルと、人形劇の裏道を
    quill (smile): ……うれしい。/「ぼくのほうが、うれしいピコ！」
? マルゴと、香りの道を
    margo (smile): 風下からまいりましょう。/楽しみは、あとにいたしませんと。

== rally_4_common_berna 最後の幕がない劇
[music west_bgm] [scene bg_fair_2]
人形の王さまが、銀の砂糖つぼを/さかさにして、冠にしていた。
「王さま役の旅役者がね、五十年前に/　最後の幕の前で、出ていったきりさ」
berna (surprise): 最後の一曲だけ、演奏されて/いないの？　楽譜がかわいそうだわ！

== rally_4_common_quill 最後の幕がない劇
[music west_bgm] [scene bg_fair_2]
人形の王さまが、銀の砂糖つぼを/さかさにして、冠にしていた。
「王さま役の旅役者がね、五十年前に/　最後の幕の前で、出ていったきりさ」
quill (think): 王さま、せりふを覚えたまま、/五十年、口を閉じてる。……ぼくみたい。

== rally_4_common_margo 最後の幕がない劇
[music west_bgm] [scene bg_fair_2]
人形の王さまが、銀の砂糖つぼを/さかさにして、冠にしていた。
「王さま役の旅役者がね、五十年前に/　最後の幕の前で、出ていったきりさ」
margo (think): つぼの底に、ほんの一粒。/五十年前のお砂糖が、まだ香りますわ。

== rally_4_a1_berna 王さまの代役
[music comic_bgm] [scene bg_fair_2]
「冠がほしけりゃ、最後の幕を/　演じておくれ。台本は、ないがね」
me: 台本がない？
berna (laugh): 即興ね！　大好きよ！/音が先、せりふはあと！
王さまの人形が、かくんとうなずいた。

== rally_4_a1_quill 王さまの代役
[music comic_bgm] [scene bg_fair_2]
「冠がほしけりゃ、最後の幕を/　演じておくれ。台本は、ないがね」
me: 台本がない？
quill (trouble): ぼく、人形がないと話せないよ。/「人間が主役ピコ？　大事件ピコ！」
王さまの人形が、かくんとうなずいた。

== rally_4_a1_margo 王さまの代役
[music comic_bgm] [scene bg_fair_2]
「冠がほしけりゃ、最後の幕を/　演じておくれ。台本は、ないがね」
me: 台本がない？
margo (smile): では、まず客席に香りを。/物語は、鼻から始まりますの。
王さまの人形が、かくんとうなずいた。

== rally_4_left_berna 楽屋をのぞく
[music mystery_bgm] [scene bg_fair_3]
楽屋の鏡に、紙きれが一枚はさまっていた。
「王は旅に出る。それで終わりのはずが、/　客席の子が泣いた。だから終われない」
berna (serious): 悲しい終わりの曲しか、/書いてなかったのね……。

== rally_4_left_quill 楽屋をのぞく
[music mystery_bgm] [scene bg_fair_3]
楽屋の鏡に、紙きれが一枚はさまっていた。
「王は旅に出る。それで終わりのはずが、/　客席の子が泣いた。だから終われない」
quill (serious): 泣いた子のために、逃げたんだ。/……やさしい役者だね。

== rally_4_left_margo 楽屋をのぞく
[music mystery_bgm] [scene bg_fair_3]
楽屋の鏡に、紙きれが一枚はさまっていた。
「王は旅に出る。それで終わりのはずが、/　客席の子が泣いた。だから終われない」
margo (serious): 涙の香りは、塩と、お花。/消すのではなく、続きをたしますの。

== rally_4_right_berna 客席で待つ
[music happy_bgm] [scene bg_fair_2]
客席のいちばん前に、おばあさんが座っていた。
「この席でね、小さいころに泣いたのよ。/　続きが見たくて、毎年来るの」
berna (surprise): 毎年？　いちばんのお得意さまだわ！/花束を……いえ、曲をさしあげるわ！

== rally_4_right_quill 客席で待つ
[music happy_bgm] [scene bg_fair_2]
客席のいちばん前に、おばあさんが座っていた。
「この席でね、小さいころに泣いたのよ。/　続きが見たくて、毎年来るの」
quill (smile): ……ぼくも、続きが見たいな。/「めずらしく、意見が合うピコ」

== rally_4_right_margo 客席で待つ
[music happy_bgm] [scene bg_fair_2]
客席のいちばん前に、おばあさんが座っていた。
「この席でね、小さいころに泣いたのよ。/　続きが見たくて、毎年来るの」
margo (smile): お待ちになった年月ぶん、/よい香りがいたしますわ。

== rally_4_a_end_berna 最後の幕
[music night_bgm] [scene bg_fair_3]
幕があがる。王さまは、旅支度をしていた。/客席で、だれかが息をのむ。
me: 「王さま、どこへ行くの？」
berna (serious): 「となりの国へ、砂糖を借りに！」/さあ、ここで行進曲よ！
いちばん前の席のおばあさんが、ふきだした。/五十年ぶんの拍手が、なかなか鳴りやまない。
「冠は貸すよ。次の公演までだ。/　王さまは、もどってくるんだろう？」
berna (laugh): カーテンコールよ！/おじぎは、来年のぶんまで深く！

== rally_4_a_end_quill 最後の幕
[music night_bgm] [scene bg_fair_3]
幕があがる。王さまは、旅支度をしていた。/客席で、だれかが息をのむ。
me: 「王さま、どこへ行くの？」
quill (serious): 「……さ、砂糖を借りに。/　おいしいお茶を、いれたいから」
いちばん前の席のおばあさんが、ふきだした。/五十年ぶんの拍手が、なかなか鳴りやまない。
「冠は貸すよ。次の公演までだ。/　王さまは、もどってくるんだろう？」
quill (blush, smile): いまの、ピコじゃなくて、/ぼくが言った。……聞いてた？

== rally_4_a_end_margo 最後の幕
[music night_bgm] [scene bg_fair_3]
幕があがる。王さまは、旅支度をしていた。/客席で、だれかが息をのむ。
me: 「王さま、どこへ行くの？」
margo (serious): 「お砂糖を借りにまいりますの。/　お茶が冷めないうちに、もどりますわ」
いちばん前の席のおばあさんが、ふきだした。/五十年ぶんの拍手が、なかなか鳴りやまない。
「冠は貸すよ。次の公演までだ。/　王さまは、もどってくるんだろう？」
margo (smile): なつかしい香りが、/待ちどおしい香りに変わりましたわ。

== rally_4_b1_berna 冠のない王さま
[music calm_bgm] [scene bg_fair_2]
再演の札が出た。けれど王さまは、/頭をかくして、楽屋から出てこない。
「冠がないと、王に見えないって」
berna (think): 王さまが王さまなのは、/冠のせい？　それとも、曲のせい？
me: 客席の子に、作ってもらおう。
紙と、リボンと、糊が配られた。

== rally_4_b1_quill 冠のない王さま
[music calm_bgm] [scene bg_fair_2]
再演の札が出た。けれど王さまは、/頭をかくして、楽屋から出てこない。
「冠がないと、王に見えないって」
quill (worry): わかるよ。ぼくだって、ピコが/いないと、ぼくに見えない気がする。
me: 客席の子に、作ってもらおう。
紙と、リボンと、糊が配られた。

== rally_4_b1_margo 冠のない王さま
[music calm_bgm] [scene bg_fair_2]
再演の札が出た。けれど王さまは、/頭をかくして、楽屋から出てこない。
「冠がないと、王に見えないって」
margo (think): 香りのない花びんも、/お花をさせば、花びんですわ。
me: 客席の子に、作ってもらおう。
紙と、リボンと、糊が配られた。

== rally_4_b_end_berna 百の冠
[music happy_bgm] [scene bg_fair_1]
幕があがると、客席の全員が/紙の冠をかぶっていた。
王さまの人形が、ゆっくり頭を下げた。
berna (cry): 王さまから、お客さまへのおじぎ……。/ここは、静かな曲がいいわ。
berna (smile): 子守歌、弾けたわ。/……ほら、前の列の子が寝ているもの。

== rally_4_b_end_quill 百の冠
[music happy_bgm] [scene bg_fair_1]
幕があがると、客席の全員が/紙の冠をかぶっていた。
王さまの人形が、ゆっくり頭を下げた。
quill (smile): 王さま、しゃべらなくても/しゃべってる。……ぼくも、できるかな。
quill (laugh): 「ピコも冠がほしいピコ！」/ほら、糸切れで作ったよ。

== rally_4_b_end_margo 百の冠
[music happy_bgm] [scene bg_fair_1]
幕があがると、客席の全員が/紙の冠をかぶっていた。
王さまの人形が、ゆっくり頭を下げた。
margo (cry): まあ。糊と紙の香りで、/胸がいっぱいになるなんて。
margo (smile): びんに名をつけますわね。/「百人の王さま」。ふたは、ゆるめに。

== rally_4_peek 幕間は十分間
[music comic_bgm] [scene bg_fair_3]
舞台裏のかまどから、甘い煙。
quill (left, shy): ……パイ、三つ焼けたよ。/「ぜんぶピコのピコ！」
berna (right, laugh): 焼ける音が三拍子だわ！/待って、いま伴奏をつけるから！
quill (surprise, ase): ベルナ、声が大きい。/お客さんに、ばれちゃう。
「いい匂いがするぞー！」と客席。
berna (surprise): ……幕間、三十分にのばしましょう。/パイを、あと九十七枚！

== rally_4_true 次の町の公演
[music west_bgm] [title] [scene bg_fair_1]
遊園地は、三つ先の町にいた。
quill (left, laugh): 来てくれた！/……いまのも、ぼくが言った。
berna (right, laugh): 新作よ！　題して「王さま、砂糖を/返しに行く」。主役は……来たわね！
me: 聞いてないよ。
[leave quill]
margo (left, smile): ご心配なく。台本は、/今回もございませんの。
客席のいちばん前で、おばあさんが/孫に紙の冠をかぶせていた。

== rally_5_branch 南の浜の昼さがり
[music south_bgm] [title] [scene bg_beach_1]
白い砂。青い海。/丘の上で、なにかがまぶしく光った。
palma (left, laugh, wave): あれはねえ、「ごはんよ」の合図なんよ！/海の上からでも、よう見えるけんね。
sol (right, smile): 海の中からも見えます。/僕も、あれで夕飯を知りました。
[leave]
nadia (center, think): 銀の盆。目方は、りんご四つ。/……お値段は、まだつけられません。
だれと歩こう？
? パルマと、果樹園の道を
    palma (laugh): うん！　涼しい木かげ、ぜんぶ教えたげる！
? ソルと、波打ちぎわを
    sol (smile): はい。足もとだけ、ぬれますけど。
? ナディアと、市の並ぶ道を
    nadia (smile): 寄り道のお代は、いただきません。

== rally_5_common_palma 丘の上のお盆
[music south_bgm] [scene bg_orchard_1]
丘の上では、大きな銀のお盆が/木の枝に吊られていた。
「夕日を照り返して、沖の舟を呼ぶのさ。/　ごはんだよー、ってね」
palma (smile): うちも小さいころ、これが光ったら/走って帰ったんよ。ええ色やろ？

== rally_5_common_sol 丘の上のお盆
[music south_bgm] [scene bg_orchard_1]
丘の上では、大きな銀のお盆が/木の枝に吊られていた。
「夕日を照り返して、沖の舟を呼ぶのさ。/　ごはんだよー、ってね」
sol (smile): 沈んだ船の中にいても、/あの光だけは、届くんです。

== rally_5_common_nadia 丘の上のお盆
[music south_bgm] [scene bg_orchard_1]
丘の上では、大きな銀のお盆が/木の枝に吊られていた。
「夕日を照り返して、沖の舟を呼ぶのさ。/　ごはんだよー、ってね」
nadia (smile): お盆の仕事は、食べものを運ぶこと。/ここでは、食べる人を運ぶのですね。

== rally_5_a1_palma ごはんの合図
[music calm_bgm] [scene bg_beach_2]
「貸したいけど、今日の夕飯はどうする。/　舟がみんな、帰りそびれるよ」
palma (think): それなら、うちらが合図になったらええ。/……どうやって？
me: ぜんぶ、試してみよう。

== rally_5_a1_sol ごはんの合図
[music calm_bgm] [scene bg_beach_2]
「貸したいけど、今日の夕飯はどうする。/　舟がみんな、帰りそびれるよ」
sol (think): ほら貝なら、あります。/ただ、魚しか来ないかもしれません。
me: ぜんぶ、試してみよう。

== rally_5_a1_nadia ごはんの合図
[music calm_bgm] [scene bg_beach_2]
「貸したいけど、今日の夕飯はどうする。/　舟がみんな、帰りそびれるよ」
nadia (think): 光と、音と、匂い。/いちばん遠くまで届くのは、どれでしょう。
me: ぜんぶ、試してみよう。

== rally_5_left_palma 浜でたき火
[music happy_bgm] [scene bg_beach_2]
流木を集めて、火をおこした。
palma (laugh): 焼きとうもろこし、のせよ！/……これは、おなかがすく合図やねえ。
沖の帆がひとつ、こちらを向いた。

== rally_5_left_sol 浜でたき火
[music happy_bgm] [scene bg_beach_2]
流木を集めて、火をおこした。
sol (smile): 魚たちが返事をしています。/海が、丸ごと起きてきました。
沖の帆がひとつ、こちらを向いた。

== rally_5_left_nadia 浜でたき火
[music happy_bgm] [scene bg_beach_2]
流木を集めて、火をおこした。
nadia (surprise): 薪が三束、とうもろこしが八本。/……笑い声は、量りに乗りません。
沖の帆がひとつ、こちらを向いた。

== rally_5_right_palma 村で鍋をたたく
[music comic_bgm] [scene bg_market_2]
村じゅうの鍋を借りて、たたいた。
palma (laugh): ええ音！　この鍋、食べごろや！/……やのうて、煮ごろやねえ。
「うるさいなあ！　今日のごはんは/　なんだい！」と、沖から返事がきた。

== rally_5_right_sol 村で鍋をたたく
[music comic_bgm] [scene bg_market_2]
村じゅうの鍋を借りて、たたいた。
sol (trouble): 耳が、きーんとします。/海の底が、少し恋しいです。
「うるさいなあ！　今日のごはんは/　なんだい！」と、沖から返事がきた。

== rally_5_right_nadia 村で鍋をたたく
[music comic_bgm] [scene bg_market_2]
村じゅうの鍋を借りて、たたいた。
nadia (smile): へこんだ分は、お支払いします。/……おや、まけてくださるのですか。
「うるさいなあ！　今日のごはんは/　なんだい！」と、沖から返事がきた。

== rally_5_a_end_palma 夕日の食卓
[music happy_bgm] [scene bg_beach_2]
一艘、また一艘。/舟は、日が沈む前にぜんぶもどった。
「お盆が光らないから、心配になって/　早く帰ってきたよ」
palma (surprise): ありゃあ。合図がのうても、/帰ってきたねえ！
「ほら、持っていきな。貸すだけだよ。/　お盆は、返すときに何かのせるものさ」
palma (smile): うちの桃、のせて返しにおいで。/……もちろん、育つまで待ってね。

== rally_5_a_end_sol 夕日の食卓
[music happy_bgm] [scene bg_beach_2]
一艘、また一艘。/舟は、日が沈む前にぜんぶもどった。
「お盆が光らないから、心配になって/　早く帰ってきたよ」
sol (surprise): ……光らないことも、/合図だったんですね。
「ほら、持っていきな。貸すだけだよ。/　お盆は、返すときに何かのせるものさ」
sol (smile): 返しに来る日は、海から見ています。/あなたの歩きかた、覚えましたから。

== rally_5_a_end_nadia 夕日の食卓
[music happy_bgm] [scene bg_beach_2]
一艘、また一艘。/舟は、日が沈む前にぜんぶもどった。
「お盆が光らないから、心配になって/　早く帰ってきたよ」
nadia (surprise): では、五十年分のお盆の働きは……/いえ。野暮な計算でした。
「ほら、持っていきな。貸すだけだよ。/　お盆は、返すときに何かのせるものさ」
nadia (smile): 何をのせるかは、おまかせします。/量らずに、いただきますね。

== rally_5_b1_palma 帰らない一艘
[music night_bgm] [scene bg_beach_3]
その晩は、一艘だけ足りなかった。
「けんかしたの。『もうごはん、/　いらない』って、言っちゃった」
女の子は、ひざを抱えていた。
palma (worry): すっぱい言葉は、日がたつと/甘うなるんよ。……今夜は、まだすっぱいねえ。
me: いっしょに、ごはんを作ろう。

== rally_5_b1_sol 帰らない一艘
[music night_bgm] [scene bg_beach_3]
その晩は、一艘だけ足りなかった。
「けんかしたの。『もうごはん、/　いらない』って、言っちゃった」
女の子は、ひざを抱えていた。
sol (worry): お父さんは、島かげにいます。/帰る理由を、さがしている顔でした。
me: いっしょに、ごはんを作ろう。

== rally_5_b1_nadia 帰らない一艘
[music night_bgm] [scene bg_beach_3]
その晩は、一艘だけ足りなかった。
「けんかしたの。『もうごはん、/　いらない』って、言っちゃった」
女の子は、ひざを抱えていた。
nadia (worry): 言いすぎた分は、返品できません。/けれど、たせるのです。少しずつ。
me: いっしょに、ごはんを作ろう。

== rally_5_b_end_palma おかわりの合図
[music happy_bgm] [scene bg_orchard_1]
しょっぱいおにぎりを、舟まで届けた。/夜明けに、舟はだまってもどってきた。
「……おかわり、あるか」
「いっぱい、あるよ！」
palma (laugh): ほら、食べごろや！/けんかも、ちょっと寝かすとええんよ。
palma (smile): {name}のおにぎり、いびつやねえ。/うちのはじめての桃と、おんなじ。

== rally_5_b_end_sol おかわりの合図
[music happy_bgm] [scene bg_orchard_1]
しょっぱいおにぎりを、舟まで届けた。/夜明けに、舟はだまってもどってきた。
「……おかわり、あるか」
「いっぱい、あるよ！」
sol (smile): 案内できました。陸の上でも。/……舟の上、ですけど。
sol (blush): 僕も、おかわりをください。/……塩は、半分で。

== rally_5_b_end_nadia おかわりの合図
[music happy_bgm] [scene bg_orchard_1]
しょっぱいおにぎりを、舟まで届けた。/夜明けに、舟はだまってもどってきた。
「……おかわり、あるか」
「いっぱい、あるよ！」
nadia (cry): おにぎり三つ。お代は……/いいえ、もう、いただきました。
nadia (smile): つり合いました。/天秤は、使っていませんけれど。

== rally_5_peek 塩と砂糖と潮風と
[music comic_bgm] [scene bg_orchard_2]
果樹園の台所で、鍋がぐつぐつ。
palma (left, smile): カレーにはねえ、桃を入れるんよ。/隠し味のくせに、隠れてくれんのよ。
sol (right, think): こちらは、海の水です。/自然の塩かげんで……。
palma (surprise, bikuri): 待って待って！　どれだけ入れたん！
sol (surprise, ase): ……ひとかかえ。
palma (laugh): 桃、二十個追加やね！/……あれえ。おいしいわ、これ。

== rally_5_true お盆にのせて
[music south_bgm] [title] [scene bg_beach_2]
借りたお盆に、五つの国のおみやげをのせた。/重くて、三人で運んだ。
palma (left, laugh): パンに、ココアに、おだんごに、パイ！/うちの桃も、のせてええ？
nadia (right, smile): 返すときのほうが、重いですね。/……たいへん、よい取り引きです。
[leave palma]
sol (left, smile): 見てください。沖の舟が、/まだ日も高いのに、みんな帰ってきます。
me: 合図、してないのに。
nadia (laugh): 匂いです、{name}さん。/いちばん遠くまで届くのは、匂いでした。

== rally_tea_1_1 talk
miori: お茶の前に、クイズです。/いちばん熱いお茶は、なんでしょう。
balto: 速達のお茶、でしょうか。
nenne: ……か、会議の、お茶？
miori: 正解は、いれたてです！
balto: それは、クイズでしたか。

== rally_tea_1_2 talk
nenne: あの……カップに、線を描きました。/ここまでが、うれしいです。
miori: わたしは、もう少し上でも。
balto: では、受け取り印を二つ押しましょう。
nenne: 線が……模様になりました。

== rally_tea_2_1 talk
hald: いいか。湯は信号だ。/あせって出すと、こぼれる！
lilya: ゆっくりすぎると、ねちゃうよぉ。
eina: つまり、ちょうどよくね。
hald: それが、いちばん難しい指令だ。

== rally_tea_2_2 talk
eina: 湯気にも、段落があるのよ。
lilya: いまのは、読点？
eina: 改行。……ほら、いれどきよ。
hald: 俺には、蒸気機関に見えるが。

== rally_tea_3_1 talk
kohaku: 茶柱って、あまい？
lin: 立った日は、あまいねえ。
suzune: しっ。立つとき、音がするのよ。
kohaku: ……おなかの音しか、しないよ。

== rally_tea_3_2 talk
suzune: 注ぐ音が高くなったら、止めどき。
lin: 川も、ふえると声が変わるさ。
kohaku: ぼくは、匂いで止めるよ！
suzune: それ、こぼれてからじゃない？

== rally_tea_4_1 talk
berna: お茶も舞台も、はじまりが肝心よ！
quill: 「終わりもピコ。止まらない人が/　いるピコ」
margo: あふれた香りは、もどりませんものね。
berna: アタシを見て言わないで！

== rally_tea_4_2 talk
margo: 今日の茶葉は、ないしょの香りですの。
quill: ……夜の、観覧車の匂い。
margo: まあ。どうしてわかりまして？
quill: 「ポケットから、切符が出てるピコ」

== rally_tea_5_1 talk
palma: 暑い日に、熱いお茶。これがええんよ。
sol: 海の中では、ぜんぶ、ぬるいです。
nadia: 冷ます時間も、お値段のうちですね。
palma: じゃあ、ふーふー代はただやね！

== rally_tea_5_2 talk
sol: お茶も、潮と同じです。/満ちたら、待ってくれません。
nadia: 一滴の重さは、意外と高くつきます。
palma: こぼれたら、木の根っこにあげよ。
sol: ……お茶のなる木に、なるでしょうか。
