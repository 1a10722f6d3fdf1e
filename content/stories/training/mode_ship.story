# The spot of the ship mode.

== iku_epi_5054 湖の落としもの係
[music calm_bgm] [title] [scene bg_river_1]
sol (smile, wink): 魚たちが、片方だけの靴を見つけたそうです。/三十年、待っていた靴を。
? 持ち主をさがす
    sol (surprise, kiduki): その足あと、/あなたの大きさと同じですね。
    sol (think): ……三十年前のあなたが、落としたのかも。/え、生まれていない？　ふしぎな湖ですね。
    [gain Relax 10]
? もう片方も沈めてあげる
    sol (laugh, laughter): これで、さみしくないですね。/魚たちが拍手しています。
    sol (shy, ase): ところで、沈めたのは……/僕の、右の靴だったようです。
    [gain Happy 10]
