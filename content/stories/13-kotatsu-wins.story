{ "id": 13, "kind": "QuestProgress", "title": "優勝は、こたつ", "_stage": 4001024, "condition": "「やぐらの広場」のボスをねかせる", "banner": 3 }

FadeOut 0 black
SetBg scenes/story_festival
StopBGM
MotionCreate ドコドン@2
MotionCreate トラキチ@1
FadeIn 1 black destroysOnComplete
語り: さいごのまくらが落ちて、\n島は静かになった。

ObjectCreate カプセル (0,-10)
ObjectConfigure カプセル 0.6
ObjectPlay カプセル drop nextIdle=wait
ドコドン (smile): ぽふ。\nそれでは、いちばん長く寝ていた方に、\n優勝カプセルです。
トラキチ (serious): キナコだろ。開会式から寝てたぞ。

MotionCreate ドテラ@4
MotionPlay ドテラ sleep loop
ドコドン (idle): いえ。本部席の、こたつです。
  + FlipLeft ドコドン
ドテラ (idle2): ……む。祭りは、まだ始まらぬか。
トラキチ (amaze): ネコだったのかよ！！\nみかん、のせちまった！！
  + explosion effects/hit_stop

ObjectPlay カプセル open nextIdle=none
PlayBGM event001
ドテラ (smile): かたじけない。\n前回の祭りから、ここにおる。
ドコドン (glad): では、おひらき！　島は帰ります！\n半月したら、また来ます！
  + FlipRight ドコドン
語り: 帰りじたくに八日かかるので、島は、\n着いた日から帰りじたくをしている。

FadeOut 1 black
