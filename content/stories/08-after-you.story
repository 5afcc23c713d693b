{ "id": 8, "kind": "Event", "title": "どうぞ、お先に" }

FadeOut 0 black
SetBg scenes/story_gate
PlayBGM normal004
MotionCreate キナコ@2
MotionCreate クロミツ@1
FadeIn 1 black destroysOnComplete
語り: 四つめの島は、夜のお城。時計はぜんぶ、\n夜中の三時で止まっている。
キナコ (glad): 三時にゃ。おやつにゃ。
クロミツ (serious): 夜のほうの三時よ。おやつは出ないわ。
キナコ (sad): 三時に、そんな裏の顔が……。
  + FlipLeft キナコ

MotionCreate スミ@4
MotionWarp スミ (60,-14)
スミ (smile): ……あの。お城まで、ご案内します。\nどうぞ、お先に。
クロミツ (surprise): ひゃっ。いつから、いたの。\nあと、先に行ったら案内にならないわ。

WalkingChangeScene scenes/story_hall
スミ (sad): ……中では、\n百年前から夜会が続いています。\nだれも、先に帰れなくて。

MoveToStage ガランドウ@5
ガランドウ: ソロソロ……。イエ、ナンデモ。
スミ (idle): ……あの方は、がまんしすぎて、\n中身だけ先に帰りました。
  + FlipRight スミ

MoveToOutside ガランドウ
クロミツ (serious): 主人が「おひらき」と言えば、\nすむ話でしょう。
スミ: ……そのごあいさつの、\nはじめの名のりが、\nまだ終わらないのです。
  + FlipLeft スミ
キナコ (serious): 聞きに行くにゃ。\n長い話は、よく眠れるにゃ。
  + MoveToRightWing キナコ

FadeOut 1 black
