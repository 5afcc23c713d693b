{ "id": 6, "kind": "Event", "title": "ぬれずに入る方法" }

FadeOut 0 white
SetBg scenes/story_springs
PlayBGM normal003
MotionCreate ユズ@4
FadeIn 1 white destroysOnComplete
語り: 三つめの島は、雲の海にわく温泉。\nネコたちは、船から一歩も出なかった。
ユズ (smile): ようこそ、ムニロムへ。\n番頭のユズでございます。\nお客さま、どちらに？

MoveToStage ラムネ@1
ラムネ (sad): ここです。お湯って、水ですよね。\nあたたかい、水ですよね。
ユズ (serious): ご安心を。わたくしも、つとめて十年、\n一度も入っておりません。
トラキチ (surprise): 番頭だろ！！
  + MoveFromAbove トラキチ@2 speed=3
ユズ (sad): 入れないのです。おひとり、\n上がらないお客さまがいらして。

MoveToStage vozu博士@5
vozu博士 (serious): 長湯か。どのくらいじゃ。
ユズ (idle): 「あと十秒」と、\nおっしゃってから、四十年。
  + FlipRight ユズ

MoveFromAbove アヒルン@3 speed=3
PlaySE effects/bounce
アヒルン: プピ。
  + FlipRight アヒルン
ユズ: お連れさまも、ふえるいっぽうで。\n島はのぼせて、のども鳴りません。
  + FlipLeft ユズ
トラキチ (angry): よし、湯かげんなら火消しの仕事だ！！\n行くぞ、ラムネ！！
  + MoveToRightWing トラキチ speed=4

MoveToLeftWing ラムネ
ラムネ (serious): はい。目をとじていれば、陸です。
vozu博士 (idle): そっちは、船じゃ。
  + cv voices/basic18

FadeOut 1 white
