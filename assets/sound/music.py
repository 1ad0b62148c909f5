"""The music, in bars of eight: a digit is a step of the scale (0 is D4, a is 10), - holds the note, . is a rest."""
import array
import random

from synth import drum, fade, flute, hiss, mix, pluck, quieter, step, struck

A1 = "5-7654-3 2-343--- 5-67654- 3---..23"
A2 = "4-54321- 2-3-0--- 1-234321 2-------"
B1 = "7--8765- 6--7654- 5-654323 4---..56"
B2 = "7-987-65 6-765-43 23454321 2-------"
C = "0--23--- 4-323--- 0-121-0- 2-----.."
EVENING = [A1, A2, B1, B2, C, A1, B1, A2]
ROOTS = {A1: (2, 0, 1, 3), A2: (1, 0, 3, 2), B1: (2, 1, 0, 4), B2: (2, 1, 0, 2), C: (0, 4, 0, 2)}


def notes(bars):
    """Place, step and length of each note."""
    signs, found = bars.replace(" ", ""), []
    for place, sign in enumerate(signs):
        if sign not in "-.":
            end = place + 1
            while end < len(signs) and signs[end] == "-":
                end += 1
            found.append((place, int(sign, 16), end - place))
    return found


def seat(left, right, sound):
    """Where an instrument sits: how loud it is on either side. Packed: a piece has many notes."""
    return [array.array("f", quieter(sound, gain)) for gain in (left, right)]


def stage(seconds, parts):
    """Left and right channel of a loop."""
    return [array.array("f", mix(seconds, *((at, sides[side]) for at, sides in parts), loop=True)) for side in (0, 1)]


def evening():
    """The hub: a zither by the river, a flute far away, deep strings."""
    beat, chance, parts, kept = .46, random.Random(8), [], {}

    def zither(tone, long):
        key = tone, long
        if key not in kept:
            kept[key] = pluck(step(tone), 3.2 if long else 1.9, .42, .22 if long else 0)
        return kept[key]

    for verse, bars in enumerate(EVENING):
        start = verse * 32 * beat
        for place, tone, length in notes(bars):
            at = start + place * beat + chance.uniform(0, .018)
            force = chance.uniform(.3, .4) * (1.15 if place % 8 == 0 else 1)
            if length > 2 and chance.random() < .6:  # a short note leads to a long one
                parts.append((at - .09, seat(.16, .13, zither(tone + 1, False))))
            parts.append((at, seat(force, force * .8, zither(tone, length > 2))))
        for i in range(7):  # a sweep over the strings opens each verse
            parts.append((start - .35 + i * .05, seat(.05 + .012 * i, .06 + .016 * i, zither(i + 1, False))))
        for bar, root in enumerate(ROOTS[bars]):
            at = start + bar * 8 * beat
            for when, tone, force in ((0, root - 10, .5), (3, root - 5, .22), (4, root - 8 if root != 1 else root - 7, .3), (6, root - 5, .2)):
                key = tone, "deep"
                kept[key] = kept.get(key) or pluck(step(tone), 3, .5)
                parts.append((at + when * beat + chance.uniform(0, .02), seat(force * .8, force, kept[key])))
        if verse in (2, 3, 6):
            for place, tone, length in notes(bars):
                if length > 1 and place % 8 == 0:
                    parts.append((start + (place + 1) * beat, seat(.05, .1, flute(step(tone), (length + 2) * beat, 1, .4))))
    return stage(len(EVENING) * 32 * beat, parts)


def stroll(bars, beat, drums):
    """Short and merry, for the snails."""
    chance, parts, size = random.Random(3), [], len(bars.replace(" ", ""))
    for place, tone, _ in notes(bars):
        parts.append((place * beat, seat(.4, .3, pluck(step(tone), .7, .35))))
        parts.append((place * beat, seat(.12, .2, struck("wood", step(tone + 5), .2))))
    for place in range(size):
        if place % 4 == 0:
            parts.append((place * beat, seat(.3, .35, pluck(step((0, 2, 1, 2)[place // 8 % 4] - 10), .9, .5))))
        if drums and place % 2 == 0:
            parts.append((place * beat, seat(.3, .3, drum((90, 130)[place % 4 // 2], .2, 18))))
        if drums or place % 4 == 2:
            parts.append((place * beat, seat(.1, .16, hiss(.05, 5200, 4600, fall=70, gain=chance.uniform(.5, .8), seed=place))))
    return stage(size * beat, parts)


def duel(beat, low, busy):
    """Drums and a low string: tension that does not tire."""
    chance, parts, size = random.Random(11), [], 64
    for place in range(size):
        if "x..x..x.x.x...x."[place % 16] == "x":
            parts.append((place * beat, seat(.6, .6, drum(70 if place % 8 == 0 else 95, .5, 9, gain=chance.uniform(.7, .9)))))
        if busy and place % 2:
            parts.append((place * beat, seat(.12, .2, struck("wood", step(7), .08))))
        if place % 8 == 0:
            parts.append((place * beat, seat(.5, .4, pluck(step(low + (0, 0, 2, 1, 0, 0, 3, 2)[place // 8]), 2, .45))))
        if place % 16 in (6, 10, 13):
            parts.append((place * beat, seat(.15, .3, pluck(step(5 + (0, 2, 3, 1)[place // 16] + place % 3), 1, .35, .2))))
    return stage(size * beat, parts)


def duel_wait():
    return [fade(side, .01, 1.5) for side in duel(.25, -10, False)]


CALM, TENSE = -20, -15  # how loud (dB): the match plays its music at a fifth of the volume
MUSIC = {  # loudness, whether it loops, recipe
    "hub": (CALM, True, evening),
    "WaitBGM_Snail": (CALM, True, lambda: stroll("2-3-5-32 1-2-3--- 3-5-7-53 2-1-2--- 5-7-8-75 3-5-7--- 8-7-5-32 1-3-2---"
                                                 "7---5-7- 8-7-5--- 3-5-3-21 2-3-5--- 7---8-a- 8-7-5-3- 2-35323- 1-2-2---", .2, False)),
    "GameBGM_Snail": (CALM, True, lambda: stroll("7-757-8a 8-757--- 5-7-8-75 7-5-3-23 7-757-8a c-a87--- 57538757 8-a-7---", .145, True)),
    "DeathMatch_BG holdem/DM_BG maubinh/DM_BG": (TENSE, True, lambda: duel(.21, -10, False)),
    "DeathMatch_Buyin_BG holdem/DM_BUYIN_BG maubinh/DM_BUYIN_BG": (TENSE, True, lambda: duel(.17, -8, True)),
    "DeathMatch_Start_Wait holdem/DM_START_WAIT maubinh/DM_START_WAIT": (TENSE, False, duel_wait)}
