{ "id": 7, "kind": "QuestProgress", "title": "きゅう、のつぎ", "_stage": 335, "condition": "「百人風呂」のボスをねかせる" }

FadeOut 0 white
SetBg scenes/story_springs
StopBGM
MotionCreate ノボセーヌ@3
MotionCreate ユズ@5
MotionCreate ラムネ@1
FadeIn 1 white destroysOnComplete
ノボセーヌ: なな……はち……きゅう……。\nいち……に……。
ユズ (sad): お客さま。また、もどっておいでです。
ノボセーヌ: だって、十まで数えたら、\n上がらなきゃでしょう。外は、寒いもの。
  + FlipRight ノボセーヌ
ラムネ (serious): わかります。\nわたしは、入るほうが、こわいですけど。
ノボセーヌ: それに、四十年よ。\nいまさら、どんな顔で上がればいいの。
  + FlipLeft ノボセーヌ

MoveToStage vozu博士@4
vozu博士 (sad): ……おそくなるほど、出にくいものじゃ。
  + cv voices/basic32
ラムネ (serious): じゃあ、こうしましょう。\nわたしが入ります。\nかわりに、上がってください。

MoveTo ラムネ (-140,-20)
PlaySE effects/land
語り: ラムネは、お湯の中で、\nはじめて目をあけた。
ラムネ (amaze): ……水って、とうめいなんですね。
ノボセーヌ: あなた、素もぐりの子よね？
ラムネ (smile): さあ、ごいっしょに。はち。きゅう。
ノボセーヌ: …………じゅう。
  + explosion effects/hit_big

PlayBGM normal003
ユズ (smile): おかえりなさいませ。\nタオルでございます。\n四十年、あたためておきました。

PlaySE effects/asleep
ノボセーヌ: なんだ。\n上がっても、あったかいじゃないの。
  + PlayAnimation ノボセーヌ sleep loop
  + FlipRight ノボセーヌ

ShakePlayer 0.2 0.2 1
PlayBGM main withFadeOut
語り: ムニロム、ムニロム。\nお湯のへった島は、すこし高くういた。
ユズ (surprise): おや。古い宿帳に、博士と同じ字が。\n「月へ行くとちゅう。あしたには着く」。
vozu博士 (smile): よくある字じゃ。\n……湯気で、めがねがくもるのう。
  + FlipRight vozu博士
語り: 湯気は、むこうへ流れていた。

FadeOut 1 black
