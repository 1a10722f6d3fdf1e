# The investigation mode: its spot, and what an inspection leads to.

== iku_epi_5051 重さのない荷物
[music calm_bgm] [title] [scene bg_desert_2]
nadia (smile): このらくだの荷は、空っぽです。/五つの国のうわさ話を積んでいますから。
? いちばん軽いうわさを聞く
    nadia (laugh, laughter): 「北の駅長は、はちみつに弱い」。/はい、おつりです。
    おつりは、はちみつあめがひとつ。/らくだが、うらやましそうに見ていた。
    [gain Happy 10]
? いちばん重いうわさを聞く
    nadia (serious, think): 「だれかが、帰りを待っている」。/……これは、お売りできませんね。
    nadia (smile): ですので、差し上げます。/どうぞ、寄り道せずにお帰りください。
    [gain Cool 10]

== iku_epi_216{c} each 視察のおみやげ
[music calm_bgm] [title] [scene bg_market_1]
知らない町の市場で、{hero}が足を止めた。
hero (smile, onpu): {own.snack}
me: みんなのぶんも、買って帰ろう。
[gain Happy 4]
