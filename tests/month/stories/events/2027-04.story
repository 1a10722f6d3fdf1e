# The stories of the month's events.

== scenario_event_900-1 一番線の花びら
[music happy_bgm] [title] [scene bg_orchard_1]
lin (left, smile): この列車、終点まで何駅あるんだい？
hald (right, laugh): 花が咲いているだけ、ぜんぶだ！
me: 日が暮れるまでに、着くかな。

== scenario_event_900-2 各駅停車の約束
[music calm_bgm] [title] [scene bg_orchard_2]
hald (right, think): 急行なら、もう着いていたな。
lin (left, smile): でも、この景色には会えなかったさ。
me: もうひと駅、ゆっくり行こう。

== scenario_event_904-1 軒先の雲
[music river_serenade_bgm] [title] [scene bg_river_1]
suzune (left, pout): この雲、さっきから動かないのよ。
kohaku (right, worry): 金平糖が、かげになっちゃう……。
me: 風鈴で、風を呼んでみる？

== scenario_event_906-1 一枚足りない渡り板
[music calm_bgm] [title] [scene bg_river_1]
lin (left, smile): 板があと一枚あれば、渡れるんだけどねえ。
hald (right, laugh): よし、俺の列車の屋根を貸そう！
me: それは、返せるの？

== scenario_login_900 花びらの朝
[music happy_bgm] [title] [scene bg_orchard_1]
palma (smile, wave): おはよう。花が、ようけ咲いとるよ。
me: 今日は、お花見びよりだね。
palma (laugh): お弁当は、木の上で食べるんよ。
