{ "id": 10, "kind": "Event", "title": "道は、まっすぐだった" }

FadeOut 0 white
SetBg scenes/story_moon
StopBGM
MotionCreate ロジ@1
MotionCreate キナコ@2
MotionCreate vozu博士@4
FadeIn 2 white destroysOnComplete
語り: いちばん高い島には、音がなかった。
vozu博士 (serious): わしは船で、るす番をしよう。\nだれかが、耳を見ておらんとな。
  + MoveTo vozu博士 (240,0)
ロジ (serious): おじいちゃん。
vozu博士 (sad): 百年じゃぞ。\nおこっておるなら、まだよい。\nわすれられておったら、どうする。

ObjectCreate 毛糸玉 (50,16)
ObjectConfigure 毛糸玉 0.6
MoveToObject キナコ 毛糸玉
キナコ (idle2): 博士。この穴、ふだが立ってるにゃ。

PlayBGM normal005
ロジ (surprise): 「しりもち六号」。\n……ほこりが、一つもない。

ObjectPlay 毛糸玉 rotate
ObjectMove 毛糸玉 (130,16)
ObjectFlip 毛糸玉 isLeft
キナコ (idle): 毛糸玉も、置いてあるにゃ。\nころがす用にゃ。
  + FlipLeft キナコ
語り: だれかが毎日そうじをして、\n毎日、遊ぶ用意をしていた。
ロジ (sad): 島がだまったのは、月が寝ないからだよ。\n空の子守歌は、月から始まるんだもん。

DestroyAllObjects
MoveToRootPosition vozu博士
vozu博士 (serious): ……船長。すまんが、あの丘まで、\nつれて行ってくれんか。
vozu博士 (sad): わしの足は、ほうっておくと、\n言いわけのほうへ歩くでな。
キナコ (serious): まかせるにゃ。みんな、いいかにゃ。\n……しゅ。しゅっ。
  + FlipRight キナコ

PlaySE effects/launch
キナコ (glad): しゅっぱつ、にゃ。

MotionPlay キナコ sleep loop
語り: 言えた。そして、つかれて、すこし寝た。

FadeOut 1 white
