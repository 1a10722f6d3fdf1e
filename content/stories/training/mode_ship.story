# The spot of the ship mode.

== iku_epi_5054 湖の落としもの係
[music calm_bgm] [title] [scene bg_river_1]
sol (smile, wink): 魚たちが、片方だけの靴を見つけたそうです。/三十年、待っていた靴を。
? 持ち主をさがす
    sol (surprise, kiduki): その足あと、/あなたの大きさと同じですね。
    [gain Relax 10]
? もう片方も沈めてあげる
    sol (laugh, laughter): これで、さみしくないですね。/魚たちが拍手しています。
    [gain Happy 10]
