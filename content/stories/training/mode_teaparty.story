# The spot of the tea party mode.

== iku_epi_5059 おかわりの約束
[music calm_bgm] [title] [scene bg_lighthouse_2]
miori (smile): 遅くなりましたね。お茶をいれますから、/灯りがともるまで、ここにいませんか。
? 砂糖はふたつ
    miori (smile, onpu): ふふ、覚えました。/次からは、きかずにいれますね。
    最初の灯りがともった。/ミオリのカップだけ、まだ手つかずだ。
    miori (shy): ……飲み終わると、お開きになってしまうので。
    [gain Happy 10]
? 自分がいれる
    miori (surprise, blush): わたしに、ですか？/……あの、おかわりも、いいですか？
    十二杯ある水筒のお茶より、/その一杯を、ミオリは長いことかけて飲んだ。
    [gain Pride 10]
