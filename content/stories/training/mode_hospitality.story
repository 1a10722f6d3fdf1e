# The spot of the hospitality mode.

== iku_epi_5058 いちばん静かなお客さま
[music happy_bgm] [title] [scene bg_festival_2]
suzune (worry): あのお客さま、朝からひと言も/しゃべらないの。お口に合わないのかしら。
? 風鈴をひとつ、となりに吊るす
    suzune (smile, onpu): ……あ、いま笑った！/風鈴と、おしゃべりしてたのね。
    帰りぎわ、お客さまは風鈴に小さくおじぎした。/ちりん、と返事があった。
    [gain Relax 10]
? 大きな声で歌ってみる
    [shake] suzune (laugh, laughter): おどろいて、両手にお団子をにぎったわよ！
    お客さまは、片方のお団子を指揮棒にした。/どうやら、歌の先生だったらしい。
    [gain Passion 10]
