{ "id": 12, "kind": "Event", "title": "まくらが飛んできた", "banner": 3 }

FadeOut 0 white
SetBg scenes/story_festival
PlayBGM event001
MotionCreate トラキチ@1
MotionCreate キナコ@2
FadeIn 1 white destroysOnComplete
語り: 昼寝からおきると、\nとなりに島がふえていた。
ドコドン (glad): ぽふ、ぽふ、お祭り！\nぽふ、ぽふ、まくら投げ！
  + MoveFromAbove ドコドン@4 speed=3
トラキチ (surprise): こんな時に祭りかよ！！　ルールは！！
ドコドン (smile): ひとつ、まくらを投げる。\nふたつ、当たったら寝る。\nみっつ、寝たら勝ち。
トラキチ (idle): 当てたほうは！！
ドコドン (sad): かたづけ。

MoveToStage オデン@5
オデン (idle2): それが今年は、\nだれも当たってくれなくてね。\nヨフカシってのは、よけるのがうまい。
オデン (smile): まくらより丸くて、やわらかくて、\n自分で当たりに行く物があればねえ。

FlipLeft キナコ
pause 1
FlipRight キナコ
キナコ (surprise): ……なんで、みんな、こっちを見るにゃ。

PlaySE effects/launch
MoveToRightWing キナコ speed=4
FadeOut 1 white
