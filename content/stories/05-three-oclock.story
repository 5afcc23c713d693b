{ "id": 5, "kind": "QuestProgress", "title": "三時が、来た", "_stage": 235, "condition": "「さかさ時計の塔」のボスをねかせる" }

FadeOut 0 black
SetBg scenes/story_tower
StopBGM
MotionCreate サラサラス@3
MotionCreate ラクダ@1
MotionCreate キナコ@2
MotionCreate vozu博士@5
FadeIn 1 black destroysOnComplete
サラサラス: もう一度。今日を、もう一度。
ラクダ (idle2): どうして、何度もひっくり返るんです？
サラサラス: 今日は、いい日だった。\n明日も、そうとは、かぎらない。
キナコ (smile): 明日には、明日のおやつがあるにゃ。
サラサラス: ……それは、まだ、見たことがない。

MoveTo キナコ (-105,-30)
キナコ (idle2): 寝ると、来るにゃ。

PlaySE effects/asleep
語り: 砂時計は、はじめて横になった。すると、\n砂は、どちらにも落ちなくなった。
  + PlayAnimation サラサラス sleep loop

PlaySE effects/hit_big
pause 0.8
PlaySE effects/hit_big
pause 0.8
PlaySE effects/hit_big
語り: ボーン、ボーン、ボーン。

PlayBGM main
PictureShow scenes/prop_snack (120,-16) fade
OperatePluralMotions
  + GladLoop ラクダ
  + GladLoop キナコ
ShakePlayer 0.2 0.2 1
みんな: 三時だ！！
語り: 島も、のどを鳴らした。\nサヌカサ、サヌカサ。

FlipRight vozu博士
PlayCV voices/basic32
vozu博士 (sad): 明日がこわくて、今日から出られん、か。\n……耳がいたいのう。
ラクダ (surprise): 博士、なにか言いました？

MotionEventExecuter vozu博士 FlipLeft IdleLoop
vozu博士 (smile): おやつは半分でよい、と言うたのじゃ。

PictureHide scenes/prop_snack
PictureShow scenes/prop_plate (120,-16)
語り: うそだった。博士は、三つ食べた。

FadeOut 1 black
