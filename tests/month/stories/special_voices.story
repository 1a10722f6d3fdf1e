
== special_voice_9005 special adult
ketra (smile): 今宵は、姉らしく背をのばしてみたぞ。
dorin (laugh): 姉さまの影が、いつもより長いのう。
ketra (shy): 影は朝までじゃ。……さ、本を読もうかのう。
