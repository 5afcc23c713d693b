{ "id": 14, "kind": "QuestClearCount", "title": "屋台の、さいごの一本", "_stages": [400101, 400102], "_clearCount": 10, "condition": "お祭りで10回クリアする（{0}/{1}）", "banner": 3 }

FadeOut 0 black
SetBg scenes/story_festival
PlayBGM normal004
MotionCreate オデン@4
MotionCreate ブイヤベ@2
FadeIn 1 black destroysOnComplete
語り: お祭りの裏通り。\n通いつめた客にだけ、見える屋台がある。
オデン (smile): いらっしゃい。十回も来たら、常連だ。\nとっておきの大根があるよ。

PlayAnimation ブイヤベ attack
ブイヤベ (serious): 船長にお出しする前に、\n味見をいたしましょう。

PlayAnimation ブイヤベ attack
ブイヤベ (idle): ふむ。右半分は、合格です。\n左半分は、どうでしょう。
ブイヤベ (glad): 合格です。\n自信をもって、おすすめできた品でした。
オデン (sad): ……船長。だしなら、あるよ。
ブイヤベ (serious): だしの味見が、まだでした。

FadeOut 1 black
