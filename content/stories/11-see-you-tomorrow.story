{ "id": 11, "kind": "QuestProgress", "title": "また明日", "_stage": 535, "condition": "「また明日」の丘のボスをねかせる" }

FadeOut 0 black
SetBg scenes/story_moon
StopBGM
MotionCreate ツキマチ@4
MotionWarp ツキマチ (130,10)
MotionCreate キナコ@1
FadeIn 2 black destroysOnComplete
語り: 大きな竜は、ふらふらになっても、\nまだ丘の下を見ていた。
ツキマチ: 寝ない。\n寝たら、あしたが来たとき、わからない。
キナコ (sad): ……ネコでは、ねかせられないにゃ。\nはじめてにゃ。

MoveToStage vozu博士@2
vozu博士 (serious): …………。
  + FlipLeft vozu博士
ツキマチ: だれ。
vozu博士 (sad): 道に、まよってな。\nそれから、風が悪くて。\n船の修理もあって、めがねが……。
  + FlipRight vozu博士

MoveToStage ロジ@6
ロジ (serious): おじいちゃん。
  + FlipLeft ロジ

MoveToOutside ロジ
pause 1.5
vozu博士 (serious): ……ちがう。こわかったのじゃ。\nおそうなって、すまなんだ。
  + FlipLeft vozu博士

MoveTo vozu博士 (-20,-24)
vozu博士 (smile): ただいま。
  + FlipLeft vozu博士

WaitSS ツキマチ
pause 2
PlayBGM normal005
ツキマチ: ……しっぽ、太くなったね。
ツキマチ: いま、あした？
vozu博士 (smile): うむ。いまが、あしたじゃ。
  + FlipRight vozu博士
ツキマチ: よかった。きのうは、ちょっと長かった。
vozu博士 (sad): きょうは、なにをする。

PictureShow scenes/prop_cap (-20,120) fade
ツキマチ: きのうの、続き。……でも、その前に、\nこれ。飛んでいった、ぼうし。

PictureHide scenes/prop_cap fade
PlaySE effects/asleep
ツキマチ: きみが帰ったから、寝る。
  + PlayAnimation ツキマチ cleared nextIdle=sleep

StopBGM
pause 2
ShakePlayer 0.2 0.2 2
PictureShow scenes/opening_6 (0,32) fade
PictureShow scenes/prop_dragon (125,457) fade
語り: ネムリネ、ネムリネ。\n月が鳴り、お城が鳴り、\n温泉が、砂が、草原が鳴った。
語り: 島は、ヒゲ百本ぶん、\nいっぺんにうき上がった。

PictureHide scenes/opening_6 fade
PictureHide scenes/prop_dragon fade
トラキチ (amaze): 鳴った！！
  + MoveFromAbove トラキチ@5 speed=3
みんな: しーっ。

MoveTo ロジ (-132,-14)
ロジ (smile): おじいちゃん、それ、あくび。
vozu博士 (smile): うむ。あくびじゃ。わしは、眠い。
  + cv voices/basic11
  + FlipLeft vozu博士
vozu博士 (idle): 船長。名札の番号じゃがな。\n100番と書いておいた。\nもう、見習いではないがの。

MotionPlay vozu博士 sleep loop
ObjectCreate 寝息 (30,70)
ObjectPlay 寝息 play loop
語り: それからふたりは、かわりばんこに\n眠ることにした。起きたとき、\nかならず、だれかがいるように。
語り: ただし博士は、\n人前ではいまも「寝ておらん」と言う。

ClearNextIdle キナコ
WaitSS キナコ
キナコ (smile): 船長も、おやすみにゃ。\n……また明日にゃ。

PlayBGM main withFadeOut
FadeOut 3 white
