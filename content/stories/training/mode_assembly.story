# The spot of the assembly mode.

== iku_epi_5057 十三時の鐘
[music comic_bgm] [title] [scene bg_snow_1]
ketra (worry): この大時計、十三回も鳴りおる。/一時間ぶん、どこから来たのじゃ？
? 歯車をひとつ外してみる
    [shake] ketra (surprise, bikuri): と、止まったではないか！/……そなた、部品を持っておれ。
    ketra (smile, nod): 十二回で止まったわ。/……一時間ぶん、若返った気がするのう。
    [gain Cool 10]
? その一時間で昼寝する
    ketra (smile): だれにも借りておらぬ一時間か。/よかろう、枕を持て。
    鐘の音で目をさますと、時計は十二時。/ケトラの寝顔は、見た目どおりの年だった。
    [gain Relax 10]
