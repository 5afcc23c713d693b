{ "id": 2, "kind": "QuestProgress", "title": "王さまの、いちばんの家来", "_stage": 135, "condition": "「うえき鉢の谷」のボスをねかせる" }

FadeOut 0 black
SetBg scenes/story_pots
StopBGM
MotionCreate オオウエキ@3
FadeIn 1 black destroysOnComplete
語り: みんな、ねかしつけた。\n……はずだった。いちばん大きな鉢だけ、\nまだ目があいている。
オオウエキ: 決まらない。

MoveToStage フキ@2
フキ (smile): こんにちは。\nなにを植えるか、まよっているんですか？
オオウエキ: 百年。
フキ (surprise): まあ、ごゆっくり。根がはえますよ。
オオウエキ: はえた。
  + PlayAnimation オオウエキ special
トラキチ (serious): ヒマワリでいいだろ！！　でかいし！！
  + MoveToStage トラキチ@1
オオウエキ: 花は、いつか枯れる。
トラキチ (idle): じゃあ、石！！
オオウエキ: 石は、植えたことになるのか。

PictureShow scenes/prop_stone (0,-26) fade
フキ (serious): ……むずかしいですね。

PictureHide scenes/prop_stone
PlaySE effects/boss_arrives
MoveToStage ドングリ大王@4
ドングリ大王: 待たれよ。余を植えるがよい。
フキ (surprise): 王さま。\nもう寝たんじゃなかったんですか？
ドングリ大王: 寝た。寝ぐせで、芽がのびた。\n王冠も、もうぬげぬ。余には、鉢がいる。
  + PlayAnimation ドングリ大王 special
オオウエキ: 王さまを植えて、もし、\nまちがいだったら。
  + FlipRight オオウエキ
ドングリ大王: 抜けばよい。\n……いや、抜かれるのは困る。
語り: それで、また決まらなくなった。\n百年間、だいたいこうだった。

MoveToStage キナコ@6
MoveTo キナコ (0,258)
PlaySE effects/land
語り: そこへキナコが来て、\nだれにもあいさつせず、鉢にのぼった。
トラキチ (surprise): おい、キナコ！！\nそこは王さまの席だぞ！！

PlayBGM normal001
SetNextIdle キナコ sleep
キナコ (smile): ここ、ちょうどいいにゃ。
  + FlipLeft キナコ

MotionPlay キナコ sleep loop
オオウエキ: ……なにか、あたたかい。
フキ (smile): 植えたんじゃありません。\n寝ているだけです。朝には出ていきます。\n……たぶん、昼には。
オオウエキ: 出ていったら、からっぽだ。
  + FlipLeft オオウエキ
フキ (smile): はい。\nだから、あしたも、だれか来られます。
オオウエキ: ……からっぽで、よかった。
ドングリ大王: 王の席を、先にあたためておくとは。\n見あげた者よ。\n余の、いちばんの家来にしよう。
キナコ: …………。

PlaySE effects/asleep
ドングリ大王: 返事をせぬところも、よい。
  + PlayAnimation ドングリ大王 sleep loop

StopBGM
オオウエキ: おや、すみ。
  + PlayAnimation オオウエキ sleep loop
  + MoveTo キナコ (20,218) speed=0.6 animationName=sleep nextIdle=sleep
  + FlipRight オオウエキ

WaitSS フキ
pause 2
ShakePlayer 0.2 0.2 0.6
語り: ゴロ。
トラキチ (amaze): 鳴っ……！！
  + MoveTo フキ (-150,-14)

MoveToRootPosition フキ
トラキチ (smile): ……鳴った。

PlayBGM main
語り: 島が、小さくのどを鳴らした。\nロヴィヴァロ、ロヴィヴァロ。

PlaySE effects/ItemGet
ObjectCreate 宝箱 (20,-50)
ObjectConfigure 宝箱 0.6
ObjectPlay 宝箱 open
MoveToObject フキ 宝箱
PictureShow scenes/prop_ledger (-190,270) fade
フキ (surprise): あら。鉢の底から、なにか出てきました。\n……帳面です。
  + FlipLeft フキ

MoveToStage vozu博士@5
vozu博士 (idle2): ほう、見習い名簿じゃ。\nなつかし……いや、めずらしい。
フキ (serious): ロコモナちゃん、00番から98番まで。\n99番だけ、こすって消してあります。
  + FlipRight フキ
トラキチ (idle): だれだ、99番って！！

PictureHide scenes/prop_ledger fade
vozu博士 (sad): ……めがねが、くもったのう。
  + FlipRight vozu博士
  + cv voices/basic12
語り: よく晴れた、かわいた夕方だった。

FadeOut 1.5 black
