{ "id": 16, "kind": "QuestClearCount", "title": "殿堂入り", "_stages": [1300101], "_clearCount": 15, "condition": "大会で15回クリアする（{0}/{1}）", "banner": 4 }

FadeOut 0 black
SetBg scenes/story_study
PlayBGM normal004
MotionCreate ロジ@2
MotionCreate vozu博士@4
FadeIn 1 black destroysOnComplete
語り: 大会の記録係が、こまっていた。
ロジ (serious): おじいちゃん。\n「一年に一日しか寝ない」って、\nぶっちぎりの優勝なんだけど。
vozu博士 (smile): ほっほ。では、賞品をもらおうかの。
  + cv voices/basic5
ロジ (idle): ただ、きのうの写真があって。
vozu博士 (surprise): それは、まばたきじゃ。
ロジ: 八枚つづけて？　鼻ちょうちんも、\nだんだん大きくなってるけど。
vozu博士 (serious): ……わしは、若い者に道をゆずる。\n殿堂入りということで、どうじゃ。
  + MoveToRightWing vozu博士
語り: 殿堂には、ふとんがしいてある。

FadeOut 1 black
