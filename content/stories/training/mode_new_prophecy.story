# The spot of the new prophecy mode.

== iku_epi_5063 ひとつだけの願いごと
[music calm_bgm] [title] [scene bg_beach_3]
波打ちぎわに、/小さな流れ星が打ちあげられている。
corvo (trouble): 願いをひとつ、かなえてくれるそうだ。/だが、あいにく私には、ほしいものがない。
? 星が空へ帰れるように願う
    流れ星は、まっすぐ空へのぼっていった。
    corvo (smile, bow): おみごと。/いちばん大きなものを盗んでいったな。
    me: 何を？
    corvo (laugh, wink): 怪盗の、出番さ。
    [gain Passion 14]
? 願いごとは自分でかなえる
    corvo (laugh, wink): 気に入った！　それでこそ、/予言を書きかえる者だ。
    願いの余った流れ星は、怪盗の帽子の中で/ひと晩、ぐっすり眠って帰った。
    [gain Pride 14]
