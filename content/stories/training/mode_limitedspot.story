# The limited spot.

== iku_epi_5064 貝笛と落としもの
[music calm_bgm] [title] [scene bg_beach_2]
sol (smile): 魚たちが言っています。/「きれいな色は、だれかの落としものだ」と。
? 持ち主をさがす
    sol (laugh, nod): 赤は夕焼け、青は雨。/みんな、また落とすからいいそうです。
    sol (smile): 僕も昨日、湯のみを落としました。/……小さなたこが、住んでいるそうです。
    [gain Cool 10]
? ひとつだけもらう
    sol (smile, blush): では、これを。耳にあてると……/ほら、「またおいで」って。
    sol (shy): ……いまのは、貝ではなく僕でした。
    [gain Relax 10]
