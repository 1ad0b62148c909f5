"""Every effect: the names of its clips, and how it is made.

Names without a folder are shared by the tables that call them so; holdem, maubinh, taixiu and snail have their own."""
import random

from synth import RATE, drum, fade, flute, hiss, mix, pluck, quieter, run, step, struck


# ---- things on a table
def card(pitch=3600, hard=1.0):
    return mix(.12, (0, hiss(.09, pitch, pitch * .4, .8, .002, 42)), (.004, drum(170, .1, 50, gain=.35 * hard)))


def cards(count, gap, pitch=3600):
    return mix(count * gap + .15, *((i * gap, card(pitch * (1 + .07 * (i % 3)), .4)) for i in range(count)))


def shuffle():
    return mix(.95, *((.5 * (i / 22) ** .8, hiss(.05, 2600 + 90 * i, 1800, .9, .002, 60, .7, i)) for i in range(22)), (.62, cards(3, .07)))


def chips(count, gap=.05, seed=3):
    chance = random.Random(seed)
    click = lambda: mix(.12, (0, struck("bone", chance.uniform(2300, 3100), .1)), (0, struck("glass", chance.uniform(4000, 5200), .1, .25)))
    return mix(count * gap + .15, *((i * gap * chance.uniform(.8, 1.2), click()) for i in range(count)))


def coins(count, seconds, seed=5):
    chance = random.Random(seed)
    return mix(seconds + .5, *((seconds * (i / count) ** .85, struck("coin", chance.choice((2093, 2349, 2637, 3136, 3520)) * chance.uniform(.99, 1.01),
                                                                     .5, chance.uniform(.35, 1))) for i in range(count)))


def bone(count=1, gap=.07, pitch=900):
    hit = lambda i: mix(.12, (0, struck("bone", pitch * (1 + .06 * i), .1)), (0, drum(210, .1, 45, gain=.5)))
    return mix(count * gap + .12, *((i * gap, hit(i)) for i in range(count)))


def dice(count, seconds):
    chance = random.Random(2)
    return mix(seconds + .2, *((seconds * (1 - (1 - i / count) ** 1.6), struck("bone", chance.uniform(1100, 1700), .1, 1 - .6 * i / count))
                               for i in range(count)))


def wind(seconds, start, end, gain=1.0):
    return fade(hiss(seconds, start, end, .5, seconds * .4, 3, gain), seconds * .3, seconds * .4)


def splash(seed=4):
    chance = random.Random(seed)
    drops = [(chance.uniform(0, .4), struck("glass", chance.uniform(500, 1300), .12, .4)) for _ in range(9)]
    return mix(.8, (0, hiss(.6, 2600, 500, .7, .01, 7)), *drops)


def boom():
    return mix(1.6, (0, drum(52, 1.4, 3.5, 1.8, 1.4)), (0, hiss(1.4, 1400, 90, .8, .004, 4.5, 1.6)), (.03, hiss(.5, 5000, 900, 1, .003, 12, .6)))


# ---- instruments
def harp(steps, gap=.08, tail=.9, soft=.25):
    return run(steps, gap, lambda pitch: pluck(pitch, tail + gap, soft), tail)


def wood(steps, gap=.09, tail=.15):
    return run(steps, gap, lambda pitch: struck("wood", pitch, tail + gap / 2), tail)


def bells(steps, gap=.09, tail=1.1, material="bell"):
    return run(steps, gap, lambda pitch: struck(material, pitch, tail), tail)


def both(*parts):
    """Sounds one over the other; a pair gives the time at which its sound begins."""
    parts = [part if isinstance(part, tuple) else (0, part) for part in parts]
    return mix(max(at + len(sound) / RATE for at, sound in parts), *parts)


def gong(pitch=110, seconds=2.2):
    return both(struck("gong", pitch, seconds), drum(pitch / 2, .5, 8, gain=.6))


def ticks(seconds, gap, slower=1.0, pitch=12):
    """A counter that runs; slower above 1 lets it come to rest."""
    times, at = [], 0.0
    while at < seconds:
        times.append(at)
        at, gap = at + gap, gap * slower
    return mix(seconds + .1, *((at, struck("wood", step(pitch + i % 2), .08, .8)) for i, at in enumerate(times)))


def fanfare(steps, extra=()):
    return both(harp(steps, .09, 1.3), (.02, quieter(bells([s + 5 for s in steps], .09, 1.2), .35)), *extra)


# Heard all the time: soft and short
OFTEN = {
    "click e_Click e_CLICK holdem/CS_CLICK maubinh/GS_CLICK": lambda: both(struck("wood", step(9), .07), hiss(.015, 4000, 3000, fall=200, gain=.3)),
    "Click_Chat e_Click_Chat e_Click_emoticons": lambda: wood([11, 13], .035, .08),
    "e_card holdem/GS_CARDMOVE maubinh/GS_E_CARD": card,
    "e_card_low holdem/GS_CARDMOVE2 maubinh/GS_E_CARD_LOW": lambda: card(2400, .7),
    "cardmove maubinh/GS_CARD_RESTORE": lambda: both(wind(.16, 1500, 4200), (.12, card(3000))),
    "e_CardShuffle": shuffle,
    "e_SORT e_sort": lambda: cards(5, .035, 3000),
    "e_onecard": lambda: card(3200, 1.6),
    "e_pair": lambda: cards(2, .06, 3200),
    "ShowCard holdem/GS_CARDCHECK holdem/GS_OTHERCARDOPEN": lambda: both(hiss(.12, 1600, 4800, .7, .05, 20), (.09, card(4200))),
    "holdem/GS_DEALERCARDOPEN": lambda: both(cards(3, .09, 3000), (.25, quieter(harp([10], tail=.5), .3))),
    "e_BoneMove": lambda: both(wind(.14, 900, 1800, .5), (.1, bone(pitch=800))),
    "e_RecBone1": lambda: bone(pitch=1000),
    "e_RecBone2": lambda: bone(2, .06, 1000),
    "e_RecBone3": lambda: bone(3, .05, 1000),
    "e_RegBone": lambda: both(bone(pitch=760), quieter(drum(120, .16, 25), .8)),
    "e_timer e_Timer1 maubinh/GS_TIME taixiu/tick snail/tick": lambda: wood([12, 9], .11, .1),
    "e_Timer2 maubinh/GS_E_TIME DeathMatch_Count holdem/DM_COUNT maubinh/DM_COUNT": lambda: both(wood([14], tail=.1), quieter(drum(140, .15, 30), .6)),
    "Game/e_chip1 holdem/GS_SMALLBET taixiu/bet snail/bet": lambda: chips(2),
    "Game/e_chip2": lambda: chips(3),
    "Game/e_chip3 holdem/GS_MIDDLEBET": lambda: chips(5),
    "Game/e_chip4": lambda: chips(7, .045),
    "Game/e_chip5 holdem/GS_LARGEBET": lambda: both(chips(11, .04), (.1, quieter(coins(5, .3), .4))),
    "e_Chat message": lambda: bells([10, 12], .07, .35, "glass"),
    "popup_open e_Popup2 e_set": lambda: both(wind(.16, 700, 2400, .5), (.03, quieter(harp([7, 10], .05, .35), .5))),
    "popup_close e_dis": lambda: both(wind(.14, 2200, 700, .5), (.01, quieter(harp([8, 5], .05, .3), .4))),
    "taixiu/slide maubinh/GS_PADMOVE": lambda: wind(.35, 600, 1900),
    "maubinh/GS_E_ENROLLMENT": lambda: both(cards(2, .05), (.08, wood([9, 12], .06))),
    "growth e_Rolling_Money e_RollingShot_Money maubinh/GS_ROLLINGMONEY maubinh/GS_ROLLINGMONEY_SHOT": lambda: ticks(.6, .04),
    "e_RollingLong_Money maubinh/GS_ROLLINGMONEY_LONG e_Ready_money_Rolling maubinh/GS_READY_MONEY_ROLLING e_Anti_Rolling_Money "
    "maubinh/GS_ANTIROLLINGMONEY growth_penalty DeathMatch_Anti_Rolling holdem/DM_ANTI_ROLLING": lambda: ticks(1.4, .045, 1.01),
    "MovingMoney e_MovingMoney maubinh/GS_MOVINGMONEY_1 holdem/GS_GOLDMOVE DeathMatch_Move_Money holdem/DM_MOVE_MONEY maubinh/DM_MOVE_MONEY":
        lambda: coins(7, .35),
    "wheel": lambda: mix(1.2, *((i * .1, struck("wood", step(9 + i % 2), .09)) for i in range(12)), loop=True),
    "Move_Snail": lambda: mix(1.6, *((i * .4 + j * .13, hiss(.2, 260 + 90 * j, 520 + 60 * j, .35, .08, 14, 1, i)) for i in range(4) for j in range(2)), loop=True),
}

# Something happened
EVENTS = {
    "SceneAniSound e_Lobby": lambda: both(wind(.6, 400, 2600, .5), (.1, quieter(harp([0, 2, 5, 7, 10], .06, .8), .7))),
    "e_In e_RoomJoin": lambda: harp([2, 5, 7], .08, .7),
    "e_RoomOut e_Disconnect e_NS_OUT maubinh/GS_NS_OUT": lambda: harp([7, 5, 2], .08, .7),
    "NS_OUT_VOL e_OutVol e_NS_OUT_VOL e_RoomOutBooking maubinh/GS_NS_OUT_VOL": lambda: wood([10, 7], .1, .2),
    "NS_OUT_CAN e_OutCan e_NS_OUT_CAN maubinh/GS_NS_OUT_CAN": lambda: wood([7, 10], .1, .2),
    "AUTO_ON e_AUTO_ON maubinh/GS_AUTO_ON": lambda: bells([5, 8, 10], .06, .4, "glass"),
    "AUTO_OFF e_AUTO_OFF maubinh/GS_AUTO_OFF": lambda: bells([10, 8, 5], .06, .4, "glass"),
    "myturn e_MyTurn holdem/GS_MYTURN": lambda: bells([7, 10], .11, .7),
    "e_Start e_GameStart e_ShowRound holdem/GS_ROUND maubinh/GS_ROUND maubinh/GS_DOOR_OPEN": lambda: both(gong(165, 1.6), (.1, quieter(harp([5, 7, 10], .08, .9), .6))),
    "holdem/GS_TIMEREND maubinh/GS_E_TIMEREND": lambda: both(wood([9, 9, 9], .1, .2), (.3, quieter(gong(196, 1), .6))),
    "e_ScreenShot": lambda: mix(.2, (0, hiss(.05, 5000, 3000, fall=60)), (.09, hiss(.06, 3500, 2500, fall=60))),
    "e_result e_result_Turn": lambda: both(cards(3, .08), (.15, harp([5, 7], .09, .6))),
    "rankingchange": lambda: both(wind(.3, 700, 2500, .6), (.2, wood([7, 9, 12], .06))),
    "receive_gold SoundAcquire AfterAcquireRewards gold maubinh/GS_GOLD_SOUND maubinh/GS_SPECIALGOLD maubinh/GS_SPECIALGOLDEFF JackPot_Gold_Sound holdem/JP_GOLD":
        lambda: both(coins(16, .8), (.05, quieter(harp([5, 7, 10, 12], .08), .5))),
    "e_GetPoint": lambda: bells([8, 12], .07, .5),
    "e_BoxOpen": lambda: both(bone(2, .09, 500), (.1, quieter(harp([0, 5, 7], .06), .6))),
    "e_Divide1": lambda: cards(6, .09),
    "e_Divide2": lambda: bone(6, .09),
    # hands that are played
    "Gold_box_move": lambda: both(cards(5, .045), (.12, quieter(harp([3, 5, 7, 8, 10], .045, .5), .5))),
    "e_Triple": lambda: both(cards(3, .06), (.12, wood([5, 7, 10], .06))),
    "e_3Pair": lambda: both(cards(6, .05), (.2, harp([5, 7, 10, 7, 10, 12], .06, .7))),
    "e_2": lambda: both(card(3000, 2), (.04, quieter(gong(147, 1.2), .7))),
    "s_onecard": lambda: both(card(3000, 2), (.05, bells([10], tail=.6))),
    "s_pair": lambda: both(cards(2, .06), (.08, bells([8, 10], .07, .6))),
    "s_triple": lambda: both(cards(3, .06), (.1, bells([7, 8, 10], .07, .7))),
    "e_Straight": lambda: both(cards(5, .05), (.1, harp([3, 5, 6, 7, 8, 10], .05, .8))),
    "cardimpact": lambda: both(wind(.25, 500, 3000, .7), (.22, drum(80, .6, 8, 1.5, 1.2)), (.22, card(2400, 2))),
    "e_allcard": lambda: both(card(2600, 2), (.05, gong(147, 1.4)), (.1, quieter(harp([2, 5, 7, 10], .07), .6))),
    "Jokbo/e_Triple": lambda: harp([5, 7, 10], .07),
    "Jokbo/e_Straight Jokbo/e_Mountain": lambda: harp([3, 5, 6, 7, 8, 10], .05),
    "Jokbo/e_Flush holdem/GS_JOKBO holdem/VS_JOKBO1 maubinh/GS_SPECIAL_PEDIGREE maubinh/GS_SPECIAL_PEDIGREE1": lambda: bells([5, 7, 8, 10], .07),
    "Jokbo/e_Fullhouse holdem/GS_JOKBOTRIPLE maubinh/GS_SPECIAL_PEDIGREE3": lambda: both(harp([5, 7, 10, 12], .07), (.1, quieter(drum(90, .5), .6))),
    "Jokbo/e_AllIn": lambda: both(chips(14, .035), (.3, drum(70, .8, 6, 1.5)), (.3, gong(147, 1.6))),
    # hearts, dice, emoticons
    "CreateMission e_CreateMission e_HeartCreat": lambda: bells([5, 8, 10, 12], .07, .8, "glass"),
    "MovingHeart e_MovingHeart HeartDrainage": lambda: both(wind(.35, 900, 2800, .4), (.2, bells([12], tail=.6, material="glass"))),
    "e_DicePing taixiu/dice": lambda: dice(3, .12),
    "e_DiceFinish taixiu/roll": lambda: dice(16, 1.1),
    "taixiu/stamp": lambda: both(drum(85, .6, 9, 1.6), (0, gong(196, 1.2))),
    "SendEmoticon/emo_move": lambda: wind(.4, 600, 3000),
    "SendEmoticon/emo_Heart": lambda: harp([7, 10], .12, .8),
    "SendEmoticon/emo_clap": lambda: mix(.95, *((i * .11 + .01 * (i % 3), hiss(.07, 1500 + 200 * (i % 4), 1100, .7, .002, 55, 1, i)) for i in range(8))),
    "SendEmoticon/emo_beer": lambda: both(bells([15, 17], .02, .8, "glass"), (.25, hiss(.5, 3000, 4500, .8, .1, 6, .3))),
    "SendEmoticon/emo_hammer": lambda: both(wind(.2, 500, 2200, .5), (.18, drum(95, .4, 14, 2, 1.3)), (.18, struck("wood", 420, .2))),
    "SendEmoticon/emo_spray": lambda: fade(hiss(.7, 4200, 5200, .9, .03, .6), .02, .15),
    "SendEmoticon/emo_bucket": splash,
    "e_MultPang NS_Combo_10": lambda: both(drum(100, .4, 12, 1.6), (.02, bells([7, 10, 12], .05, .8))),
    "e_PanaltyPang e_ResultPenalty maubinh/GS_DEFEAT_DISPLAY": lambda: both(drum(75, .6, 9, 1.4), harp([5, 3], .14, .8, .5)),
    "Drainage": lambda: both(wind(.7, 2600, 500, .5), harp([10, 8, 7, 5, 3, 2], .08, .6, .5)),
    "maubinh/GS_BINHLUNG": lambda: harp([5, 4, 3, 0], .13, .9, .5),
    "boom_move": lambda: fade(both(hiss(.9, 5200, 4200, 1, .05, .5, .5), wind(.9, 2400, 700, .7)), .05, .1),
    "snail/start": lambda: both(drum(110, .3), (.25, drum(110, .3)), (.5, gong(220, 1.4))),
    "ZoomIn_Snail": lambda: both(wind(.9, 300, 3200), (.6, quieter(harp([5, 7, 10], .07), .6))),
    "Event_Snail": lambda: both(flute(step(10), .12), (.13, flute(step(13), .12)), (.26, flute(step(10), .2))),
    "FirstChange_Snail": lambda: wood([7, 10, 12], .07, .2),
    "e_Rolling_sound JackPot_Rolling_Sound holdem/JP_ROLL maubinh/GS_ROLLING_SOUND DeathMatch_Rolling holdem/DM_ROLLING maubinh/DM_ROLLING":
        lambda: ticks(1.6, .04),
    "e_Last_rolling_sound JackPot_Last_Rolling_Sound holdem/JP_LAST_ROLL maubinh/GS_LAST_ROLLING_SOUND DeathMatch_Last_Rolling "
    "holdem/DM_LAST_ROLLING maubinh/DM_LAST_ROLLING": lambda: both(ticks(1.3, .045, 1.12), (1.35, bells([10, 12, 15], .06, 1))),
    "Jackpot_Mark_Move e_Jackpot_mark_move holdem/JP_MOVE maubinh/GS_JACKPT_MARK_MOVE maubinh/GS_MOVINGMAUBIN": lambda: both(wind(.5, 700, 3200), (.1, quieter(bells([10, 12], .1, .7), .4))),
    "Jackpot_Mark_CenterMove e_Jackpot_mark_Centermove holdem/JP_CENTERMOVER maubinh/GS_JACKPT_MARK_CENTERMOVE":
        lambda: both(wind(.7, 400, 2600), (.5, drum(80, .6, 8, 1.5)), (.5, quieter(bells([10], tail=1), .5))),
    "JackPot_Spring holdem/JP_SPRING": lambda: mix(.8, *((i * .07 * .93 ** i, pluck(step(2 + i), .3, .4, gain=.9 ** i)) for i in range(10))),
    "DeathMatch_Enter holdem/DM_ENTER maubinh/DM_ENTER DeathMatch_RoundArrive maubinh/DM_ROUNDARRIVE": lambda: both(drum(90, .4), (.18, drum(90, .4)), (.36, gong(131, 1.5))),
    "DeathMatch_RoundMove holdem/DM_ROUNDMOVE maubinh/DM_ROUNDMOVE DeathMatch_LastMove holdem/DM_LASTMOVE maubinh/DM_LASTMOVE": lambda: wind(.7, 300, 2800),
    "DeathMatch_LastPang holdem/DM_LASTPANG maubinh/DM_LASTPANG": lambda: both(drum(65, 1, 5, 1.8, 1.3), gong(131, 2), hiss(.6, 3000, 400, fall=9)),
    "DeathMatch_Buyin holdem/DM_BUYIN maubinh/DM_BUYIN": lambda: both(chips(8), (.3, bells([5, 8, 10], .08))),
    "JackPot_Lightning e_Lightning holdem/JP_LIGHT maubinh/GS_LIGHTNING": lambda: both(hiss(.25, 6500, 2500, 1, .001, 18), (.06, hiss(1.4, 700, 70, .8, .02, 3.2, 1.5)), (.1, hiss(.2, 6000, 3000, 1, .001, 22, .6, 9))),
}
EVENTS |= {f"NS_Combo_{n}": lambda n=n: both(struck("wood", step(5 + n), .2), bells([5 + n, 7 + n], .05, .6)) for n in range(9)}

# Moments to remember: full and longer
MOMENTS = {
    "e_win e_Win holdem/GS_WIN maubinh/GS_WIN taixiu/win snail/win": lambda: fanfare([5, 7, 10, 9, 10, 12], [(.25, quieter(coins(14, .8), .35))]),
    "j_win holdem/VS_JOKBO2 e_Domino FirstEnd_Snail END DeathMatch_Round_Win holdem/DM_ROUND_WIN maubinh/DM_ROUND_WIN":
        lambda: fanfare([2, 5, 7, 10, 7, 10, 12, 15], [(0, drum(85, .5)), (.54, drum(85, .6))]),
    "lose e_Lose e_lose maubinh/GS_LOSE": lambda: harp([7, 5, 4, 2], .2, 1.3, .5),
    "j_lose": lambda: both(harp([5, 4, 2, 0, -3], .2, 1.5, .5), (.8, quieter(gong(98, 1.8), .4))),
    "Pedigree Jokbo/high_jokbo e_Jockbo Jokbo/e_Fourcard": lambda: fanfare([2, 5, 7, 10], [(0, gong(147, 2))]),
    "Straight13 maubinh/GS_DRAGON maubinh/GS_I_MAUBIN_1 Jokbo/e_Sflush Jokbo/e_RSflush":
        lambda: both(harp([*range(0, 13)], .05, 1.6), (.62, gong(131, 2.4)), (.65, quieter(bells([10, 12, 15], .1, 1.5), .5))),
    "e_LevelUp holdem/GS_LEVELUP maubinh/GS_LEVELUP": lambda: fanfare([0, 2, 5, 7, 10]),
    "boom": boom,
    "maubinh/GS_ALLKILL_1": lambda: both(drum(70, .8, 6, 1.8, 1.2), (.2, drum(70, .8, 6, 1.8, 1.2)), (.4, gong(110, 2.4)), (.45, fanfare([2, 5, 7, 10]))),
    "maubinh/GS_ALLKILL_2": lambda: both(drum(70, .8, 6, 1.8), (.05, quieter(gong(131, 1.8), .7))),
    "JackPot_Dragon e_Dragon holdem/JP_DRAGON": lambda: both(gong(82, 3), wind(2, 150, 900, 1.6), (.3, drum(55, 1.2, 3)), (.9, drum(55, 1.2, 3))),
    "JackPot_Dragon_Display holdem/JP_DRAGON_DIS": lambda: both(wind(1.6, 200, 2400), (1, gong(98, 2.4)), (1, harp([*range(2, 13, 2)], .06, 1.2))),
    "Jackpot_Start e_Jackpot_Start e_Jackpot holdem/JP_START maubinh/GS_JACKPOT_START": lambda: both(*((i * .13 * .96 ** i, drum(95, .3, gain=.4 + .05 * i)) for i in range(12)), (1.25, gong(131, 2.4))),
    "Jackpot_Winner e_Jackpot_winner holdem/JP_WINNER maubinh/GS_JACKPOT_WINNER DeathMatch_Win holdem/DM_WIN maubinh/DM_WIN":
        lambda: both(fanfare([2, 5, 7, 10, 12, 10, 12, 15, 12, 15, 17]), (0, gong(131, 2.4)), (.9, gong(196, 2.4)), (.5, quieter(coins(40, 2), .3))),
    "DeathMatch_Round holdem/DM_ROUND maubinh/DM_ROUND": lambda: both(drum(80, .5), (.2, drum(80, .5)), (.4, drum(80, .7)), (.4, gong(147, 2))),
    "DeathMatch_Start holdem/DM_START maubinh/DM_START": lambda: both(*((i * .09, drum(90, .3, gain=.3 + .07 * i)) for i in range(10)), (.95, gong(110, 2.6)), (.95, fanfare([2, 5, 7, 10]))),
}
