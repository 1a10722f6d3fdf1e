# The conversations on the ready screen of the training tutorial's goals.

== minitalk_tutorial_goal_1 talk
balto: {name}さん、お届けものです。/今回の目標は、エピソードを*8回*。
me: エピソードって？
balto: 育成のあいまに起こる、小さなお話です。/待っていれば、向こうから届きますよ。
miori: お茶を飲んでいるあいだに、/三つは届きます。

== minitalk_tutorial_goal_2 talk
teo: つぎは*スコア1500*だ！
me: どうすれば上がるの？
teo: 交流して、パラメータを育てる。/腹がへったら休む。機械と同じさ。
ketra: そなたは休みが多すぎるのじゃ。

== minitalk_tutorial_goal_3 talk
ketra: *パッション*と*クール*を、/どちらも250以上にしてもらうぞ。
dorin: 熱くて冷たい。/焼きアイスのようじゃのう。
ketra: ……たとえはともかく、/交流は、その二つを選ぶことじゃ。

== minitalk_tutorial_goal_4 talk
nenne: こんどは、交流の成功を*30回*……。
me: 失敗することもあるの？
nenne: 疲れていると、うまく話せなくて……。/スタミナには、気をつけてください。

== minitalk_tutorial_goal_5 talk
noa: はじめての育成だね、{name}。
noa: むずかしく考えなくていいよ。/最後のページまで、いっしょに過ごすだけ。
stella: ステラも見てるからね！
me: 行ってきます。
