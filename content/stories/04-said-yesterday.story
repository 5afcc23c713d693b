{ "id": 4, "kind": "Event", "title": "きのうも言われました" }

FadeOut 0 white
SetBg scenes/story_deck
PlayBGM normal002
MotionCreate トラキチ@1
MotionCreate キナコ@2
MotionCreate vozu博士@3
FadeIn 1 white destroysOnComplete
WalkingChangeScene scenes/story_dunes
語り: 二つめの島は、あたたかい砂の上にある。\n時計は、どれも三時のすこし前。

MoveToStage ラクダ@5
ラクダ (smile): ようこそ、サヌカサへ。\n案内のラクダです。\nラクダですが、ネコです。
トラキチ (surprise): ややこしいな！！
ラクダ (idle2): それ、きのうも言われました。
トラキチ (idle): きのうは、まだ来てねえぞ！！
ラクダ (idle): ええ。それも、きのう言われました。
vozu博士 (serious): ふむ。\nだれかが、今日をひっくり返しておる。\n砂時計のようにな。
  + cv voices/basic18
  + FlipRight vozu博士
キナコ (smile): 今日が二回なら、おやつも二回にゃ。

StopBGM
ラクダ (sad): それが……おやつの、\nすぐ前で、もどるんです。
キナコ (angry): …………。
語り: キナコの目が、つり上がった。\nだれも、見たことがなかった。
キナコ (angry): 行くにゃ。
  + MoveToRightWing キナコ animationName=walk_angry
トラキチ (amaze): キナコが「出発」って言った！！

PlayBGM normal002
vozu博士 (idle): いや。「行くにゃ」と言うたのじゃ。\n「出発」は、まだじゃ。
  + FlipLeft vozu博士

OperatePluralMotions
  + MoveToRightWing トラキチ
  + MoveToRightWing vozu博士
  + MoveToRightWing ラクダ
FadeOut 1 black
