{ "id": 9, "kind": "QuestProgress", "title": "おひらき", "_stage": 435, "condition": "「夜会の大広間」のボスをねかせる" }

FadeOut 0 black
SetBg scenes/story_hall
StopBGM
MotionCreate ネムラナイト卿@4
MotionCreate クロミツ@1
MotionCreate キナコ@2
FadeIn 1 black destroysOnComplete
ネムラナイト卿: わが名は、ネムラナイト・フォン・\nマダネナイ・ド・ふぁ……。\n失礼。はじめから。
クロミツ (angry): もう十二回めよ。\nわざと、やってるでしょう。
ネムラナイト卿: ……名のり終えたら、\n次は「さようなら」だ。
ネムラナイト卿: みなが帰ったあとの広間を、\n見たことがあるか。いすが、多いのだ。
キナコ (smile): 帰らないと、また来られないにゃ。
ネムラナイト卿: また来る、と言って、\n来なかった客を知っている。
ネムラナイト卿: 月へ行くとちゅうの子ネコだ。\n「道をまちがえた。\nあした行く」と、毎晩言っていた。

MoveToStage vozu博士@5
FlipRight ネムラナイト卿
vozu博士 (sad): ……十日もたつとな。\nあやまる言葉のほうが、\n荷物より重うなったのじゃ。
クロミツ (surprise): 博士。どうして、知ってるの。

MoveTo vozu博士 (-4,-4)
FlipRight vozu博士
FlipLeft ネムラナイト卿
pause 1.5
vozu博士 (serious): 見習い99番。ごぶさたしております、\n卿。……また、来ましたぞ。
  + cv voices/basic32

FlipRight ネムラナイト卿
ネムラナイト卿: ……ずいぶん、ふけた子ネコだ。

PlayBGM normal004
ネムラナイト卿: そうか。来るのか。\n百年かかっても、来るものなのか。
  + FlipLeft ネムラナイト卿
ネムラナイト卿: 諸君。わが名は、ネム。\n以上だ。おひらき！！
  + explosion effects/hit_big
クロミツ (amaze): 短いじゃないの！！

PlaySE effects/asleep
MotionPlay ネムラナイト卿 sleep loop
PlayBGM main withFadeOut
語り: カチ、と音がして、三時一分になった。\nトキロト、トキロト。

ReplaceSS ロジ@1
ロジ (serious): おじいちゃん。次の島、行くよね。
vozu博士 (sad): それが、めがねが見つからんでな。
  + FlipLeft vozu博士
ロジ (idle): かけてる。

FadeOut 1 black
