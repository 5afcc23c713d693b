{ "id": 3, "kind": "HomeEvent", "title": "vozuの夢のような一日", "_type": "PricedCoin", "_rewardValue": 5, "_message": "四月一日の、ほんとうのおみやげ", "tweetBtnVisible": true }

FadeOut 0 black
SetBg scenes/story_study
StopBGM
MotionCreate vozu博士@3
MotionCreate ロジ@4
MotionCreate トラキチ@1
MotionCreate キナコ@2
FadeIn 1 black destroysOnComplete
語り: 四月一日。\n年に一度だけ、博士がねむる日。
ロジ (serious): しーっ。はじまるよ。
vozu博士 (idle2): わしは寝ておらんぞ。\nまばたきが……いつもより……長い、\nだけ……。
  + cv voices/basic11
  + FlipRight vozu博士

MotionPlay vozu博士 sleep loop
トラキチ (amaze): 寝た！！
ロジ (angry): しーっ！！
  + explosion effects/hit_stop

ChangeScene scenes/story_moon white destroysAllMotions
  + WaitSS 子ネコ@2
  + WaitSS ツキマチ@4
PlayBGM normal005
語り: 月の丘に、しっぽの細い子ネコがいた。
子ネコ (smile): ねえ、きょうは、なにする？
ツキマチ: きのうの、続き。
子ネコ (idle2): きのうは、なにしたっけ。
ツキマチ: おとといの、続き。
子ネコ (glad): じゃあ、ころがるやつだ！！
  + MoveToLeftWing 子ネコ speed=4

MoveToLeftWing ツキマチ speed=4
PlaySE effects/hit_big
ShakePlayer 0.5 0.5 1

MoveToRootPosition 子ネコ
MoveToRootPosition ツキマチ
語り: 月の穴は、だいたい、こうしてできた。
子ネコ (amaze): 大きいの、あいたね。\n名前をつけよう。しりもち七号！
ツキマチ: 六号は、きみの。
  + PlayAnimation ツキマチ attack
子ネコ (smile): ぼくのは、品があるね。
ツキマチ: うん。

MoveTo 子ネコ (-95,-30)
子ネコ (idle2): ツキマチは、眠くならないの？
ツキマチ: なる。きみが帰ったら、寝る。

PlaySE effects/wall_slow
pause 0.4
PlaySE effects/wall_slow
語り: 下の島で、\nだれかが夕ごはんの鍋をたたいた。
子ネコ (surprise): あ。帰らなきゃ。
ツキマチ: 続きは。

MoveTo 子ネコ (-240,0)
FlipRight 子ネコ
子ネコ (smile): うん。また明日ね！

PictureShow scenes/prop_cap (-240,112)
ツキマチ: また、あした。
  + PlayAnimation ツキマチ special

PictureHide scenes/prop_cap fade
語り: つばさの風で、ぼうしが飛んだ。\nあした拾えばいい、と思った。

MoveToOutside 子ネコ
MotionDestroy 子ネコ
StopBGM
語り: 子ネコは、三回ふり返った。四回めは、\nもう丘が高くて、見えなかった。

ChangeScene scenes/story_study black destroysAllMotions
  + PlayAnimation vozu博士@3 sleep loop
  + PlayAnimation キナコ@2 sleep loop
  + PlayAnimation トラキチ@1 sleep loop
  + PlayAnimation ロジ@4 sleep loop
vozu博士: ……また……あし……。

FadePlayer 0.6 white
MotionPlay vozu博士 sad loop
語り: 目がさめると、まだ夜だった。枕もとに、\n寝顔がならんでいる。見はりの、全員の。
vozu博士 (smile): ……わしを見に来て、寝とるわい。
キナコ (idle2): 博士。なんの夢、見たにゃ。
vozu博士 (serious): …………。
vozu博士 (smile): 四月一日じゃからな。うそかもしれん。
キナコ (smile): そうかにゃ。……じゃあ、また明日にゃ。

MotionPlay キナコ sleep loop
MoveTo vozu博士 (-16,4)
vozu博士 (sad): うむ。……また、な。

ChangeScene scenes/story_roofs black destroysAllMotions
PictureShow scenes/island_5 (0,230) fade
PlayBGM normal005 withFadeOut
語り: その夜、月はいつもより、\nほんのすこし近かった。

FadeOut 2 black
