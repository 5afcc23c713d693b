{ "id": 15, "kind": "Event", "title": "選手せんせい", "banner": 4 }

FadeOut 0 black
SetBg scenes/story_contest
PlayBGM challenge_new
MotionCreate ドングリ大王@4
MotionCreate クロマメ@2
FadeIn 1 black destroysOnComplete
語り: 夜ふかし大会。\nいちばん長く起きていた者が、勝つ。
ドングリ大王: せんせい。余たち選手一同は、正々堂々、\n目をあけていることを、ちかう。
クロマメ (serious): カチ、カチ。夜回りのクロマメです。\nこんな大会を開かれては、こまります。
ドングリ大王: では、ねかせてみるがよい。\nそのほうらの出番も、プログラムにある。
クロマメ (surprise): ……本当だ。「九時、ネコが来る」\n「九時一分、全員寝る」。

MoveToStage ロジ@1
ロジ (idle2): 点数は、わたしがつけるね。\n景品は、工作室から持ってきた。
クロマメ (idle): 王さま。\n本当は、ねかせてほしいだけでは。
  + FlipLeft クロマメ
ドングリ大王: ……毛布は、あごの下までたのむ。

FadeOut 1 black
