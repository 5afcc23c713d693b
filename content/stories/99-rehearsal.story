{ "id": 99, "kind": "Test", "title": "通しげいこ" }

# Uses every action kind and every stage instruction. No screen offers it; tests and tours play it.
FadeOut 0 black
SetBg scenes/story_deck
PlayBGM main
MotionCreate キナコ@2
FadeIn 0.2 black destroysOnComplete
語り: 通しげいこを、はじめます。長いせりふは三行になっても、まどからはみ出さずに、おしまいまで読めるはずです。
キナコ (smile): 出てくるにゃ。
  + MoveToStage トラキチ@1
  + MoveFromAbove あおゼリボネ@4 speed=3 delay=0.3
  + MoveToStage vozu博士@5
MotionCreate ユズ@3
ユズ: まん中でございます。
MotionDestroy ユズ
トラキチ: 交代だ！！
  + ReplaceSS ロジ@2 delay=0.5
  + PlayAnimation トラキチ attack flip=right
vozu博士: はけるぞ。
  + cv voices/basic5
  + MoveToLeftWing ロジ
  + MoveToRightWing あおゼリボネ
  + MoveToOutside トラキチ
あおゼリボネ: も。ど。る。
  + MoveToRootPosition あおゼリボネ
  + MoveToRootPosition ロジ
  + MoveToRootPosition トラキチ
みんな: せーの。
ロジ: どかん。
  + explosion effects/hit_big

ReplaceSS ラムネ@1 speed=4
MoveToOutside ラムネ speed=4
MoveToStage ラムネ speed=4 delay=0.1
MoveToLeftWing ラムネ speed=4
MoveToRightWing ラムネ speed=10
MoveFromAbove ラムネ speed=8
MoveTo ラムネ (-200,-30) immediately
MoveToRootPosition ラムネ animationName=walk2
MotionWarp ラムネ (-220,0)
MotionMove ラムネ (-240,0)
ConfigureSS ラムネ 0.8
FlipLeft ラムネ
FlipRight ラムネ
SetNextIdle ラムネ idle2
WaitSS ラムネ
ClearNextIdle ラムネ
PlayAnimation ラムネ attack immediately
MotionPlay あおゼリボネ none
MotionEventExecuter ラムネ None AppearLoop AmazeLoop AngryLoop AttackLoop DamageLoop GladLoop Idle2Loop MagicLoop MagicCastLoop
MotionEventExecuter ラムネ SadLoop SeriousLoop SmileLoop SurpriseLoop WalkLoop Walk2Loop WalkAngryLoop IdleLoop
DestroySS あおゼリボネ
MotionDestroy vozu博士

ObjectCreate 毛糸玉 (0,0)
ObjectMove 毛糸玉 (120,0)
ObjectConfigure 毛糸玉 0.6
ObjectFlip 毛糸玉 isLeft
ObjectPlay 毛糸玉 rotate delay=0.1 goesToNextImmediately
MoveToObject ロジ 毛糸玉
PictureShow scenes/prop_cap (0,240) fade
ロジ: ここで止まるよ。
PictureHide scenes/prop_cap
ObjectDestroy 毛糸玉
DestroyAllObjects

PlaySE effects/land
tap
pause 0.2
PlayCV voices/basic11
StopBGM
ShakePlayer 0.2 0.2 0.2
FadePlayer 0.2 white
WalkingChangeScene scenes/story_dunes
OperatePluralMotions
  + GladLoop ロジ
  + MoveToRootPosition ロジ speed=4
DestroyAllMotions
ChangeScene scenes/story_moon black destroysAllMotions
  + MoveToStage 子ネコ@6
子ネコ: おしまい。
