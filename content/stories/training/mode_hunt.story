# The spot of the hunt mode.

== iku_epi_5048 船長の忘れもの
[music comic_bgm] [title] [scene bg_harbour_1]
gordon (surprise, bikuri): その望遠鏡、わしのじゃないか！/……いや、売ったのも、わしか。
? 安く買いもどす
    gordon (laugh, laughter): 商売上手め。船に乗らんか？
    gordon (smile): ……ほれ、のぞいてみろ。/傷のところに、いつも星がひとつ見えるんだ。
    [gain Cool 10]
? 思い出話をきかせてもらう
    gordon (smile): あの晩の星は、おつりがくるほどだった。
    店の主人は、だまって値札をはずした。/「話のぶん、引いておくよ」
    [gain Happy 10]
