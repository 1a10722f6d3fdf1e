# The spot of the hospitality mode.

== iku_epi_5058 いちばん静かなお客さま
[music happy_bgm] [title] [scene bg_festival_2]
suzune (worry): あのお客さま、朝からひと言も/しゃべらないの。お口に合わないのかしら。
? 風鈴をひとつ、となりに吊るす
    suzune (smile, onpu): ……あ、いま笑った！/風鈴と、おしゃべりしてたのね。
    [gain Relax 10]
? 大きな声で歌ってみる
    [shake] suzune (laugh, laughter): おどろいて、お団子が三本に増えたわよ！
    [gain Passion 10]
