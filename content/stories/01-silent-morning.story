{ "id": 1, "kind": "Event", "title": "島が、だまった朝" }

FadeOut 0 black
SetBg scenes/story_village
PlayBGM main
PictureShow scenes/prop_teacups (0,140)
MotionCreate キナコ@2
MotionPlay キナコ sleep loop
FadeIn 1 black destroysOnComplete
語り: すこしだけ、前の話。\n船が、まだ飛んでいなかったころ。

語り: 空の島は、のどをゴロゴロ鳴らして、\nういている。

ObjectCreate 寝息 (-70,80)
ObjectPlay 寝息 play loop
語り: 鳴らしているあいだは、落ちない。\nだから、だれも気にしたことがない。

StopBGM
語り: ところが、ある朝。

ObjectDestroy 寝息
pause 2
キナコ (idle2): ……うるさいにゃ。
トラキチ (surprise): なにも鳴ってねえぞ！！
  + MoveToStage トラキチ@1
  + explosion effects/hit_stop
キナコ (idle): それだにゃ。\n静かすぎて、目がさめたにゃ。
  + FlipLeft キナコ

MoveToStage ラムネ@4
ラムネ (sad): あの……島が、すこし下がってます。\nもぐって、見てきました。
ラムネ (serious): 目は、とじてましたけど。

MoveToStage vozu博士@5
PictureShow scenes/prop_pillow (240,130)
vozu博士 (serious): わしは寝ておらんぞ。まばたきをしたら、\nまくらのほうが来たのじゃ。
  + cv voices/basic28

PictureHide scenes/prop_pillow
MotionMove vozu博士 (0,4)
vozu博士: どれ、はかってみよう。\nヒゲを一本、かしてくれ。
  + FlipRight vozu博士
キナコ (surprise): 抜くのは、なしにゃ。
  + FlipLeft キナコ

FlipRight キナコ
MoveToRootPosition vozu博士
vozu博士 (serious): うむ……。一日に、ヒゲ一本ぶん。\n島は、沈んでおる。
トラキチ (surprise): なにぃ！！　じゃあ、百日で……。
トラキチ (amaze): ヒゲが足りねえ！！

PlayBGM boss_loop
MoveFromAbove あおゼリボネ@3 speed=3
あおゼリボネ: ね。む。れ。な。い。
ラムネ (surprise): ひゃっ。目が、まっ赤です。
  + PlayAnimation ラムネ damage nextIdle=surprise
トラキチ (angry): 出たな、ヨフカシ！　消火だ！！
  + PlayAnimation トラキチ attack
ラムネ (idle): どこも、燃えてないです。

StopBGM
vozu博士 (serious): 待て待て。あれは敵ではない。\n寝不足じゃ。
  + cv voices/basic24
vozu博士 (idle): 島のゴロゴロは、\nあの子らの子守歌でもあった。\n歌が止めば、だれでも夜ふかしになる。
キナコ (idle2): となり、いいかにゃ。
  + MoveTo キナコ (-92,-10)
あおゼリボネ: せ。ま。い。

PlayAnimation キナコ attack
キナコ (smile): せまいほうが、よく眠れるにゃ。

PlaySE effects/asleep
あおゼリボネ: ……あ。ふ。
  + PlayAnimation あおゼリボネ sleep loop
トラキチ (amaze): 寝た！！
みんな: しーっ。
トラキチ (amaze): ……寝た！！

PlayBGM main
MoveToRootPosition キナコ
vozu博士 (smile): 見たか。戦うのではない。\nねかしつけるのじゃ。
  + cv voices/basic5

OperatePluralMotions
  + PlayAnimation キナコ sleep loop
  + PlayAnimation トラキチ sleep loop
  + PlayAnimation ラムネ sleep loop
vozu博士 (smile): その道なら、ネコの右に出る者はおらん。\nみんな、もう横になっとる。
vozu博士 (serious): 船長見習い。五つの島をまわって、\n子守歌をあつめてくれんか。

PlaySE effects/ShipGain
PictureShow ships/ship_1 (0,300) fade
ラムネ (surprise): 船って、あの、耳のはえた？
  + FlipRight ラムネ
vozu博士 (idle): 足のおそい船じゃがな。心配ない。\n飛ぶのは、おぬしらじゃ。
キナコ (surprise): ……いやな予感がするにゃ。

PlaySE effects/launch
キナコ (amaze): にゃーーーーー……。
  + MoveToRightWing キナコ speed=4

DestroySS キナコ
PlaySE effects/land
語り: 遠くで、ぽふ、と音がした。

PictureHide ships/ship_1 fade
vozu博士 (smile): よい船出じゃ。\nぼうしは大きめじゃが、頭のほうが育つ。\n名札の番号は……そのうち、書こう。

PictureHide scenes/prop_teacups
ChangeScene scenes/story_deck white destroysAllMotions
語り: こうして、耳のはえた船は飛び立った。\n朝ごはんは、まだだった。

FadeOut 1 black
