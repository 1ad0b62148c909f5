"""Instruments. Each returns samples between about -1 and 1; `mix` puts them together.

Everything that sounds is tuned to one scale of five steps, D E G A B, so sounds never clash with the music."""
import math
import random

RATE = 44100
SCALE = (0, 2, 5, 7, 9)
MATERIALS = {  # partials of a struck thing: times the pitch, strength, how fast it dies
    "wood": ((1, 1, 34), (2.6, .4, 60), (4.4, .25, 90)),
    "bone": ((1, 1, 60), (2.3, .8, 80), (5.1, .5, 120)),
    "coin": ((1, .7, 9), (1.47, .6, 12), (2.09, .5, 15), (2.56, .4, 20), (3.9, .3, 30)),
    "bell": ((1, 1, 3.2), (2, .5, 5), (2.76, .35, 8), (5.4, .15, 14)),
    "gong": ((1, 1, 1.6), (1.52, .6, 2), (2.1, .5, 2.6), (2.9, .4, 3.4), (4.3, .25, 6)),
    "glass": ((1, 1, 7), (3.1, .2, 16))}


def step(number):
    """The pitch so many steps of the scale above D4."""
    octave, place = divmod(number, 5)
    return 293.66 * 2 ** (octave + SCALE[place] / 12)


def struck(material, pitch, seconds, gain=1):
    out = [0.0] * int(seconds * RATE)
    for times, strength, fall in MATERIALS[material]:
        turn = 2 * math.pi * pitch * times / RATE
        if turn > 2.8:
            continue  # above what can be heard
        keep = math.exp(-fall / RATE)
        a, b, last, now = 2 * keep * math.cos(turn), -keep * keep, 0.0, gain * strength * math.sin(turn) * .5
        for i in range(len(out)):
            out[i] += now
            last, now = now, a * now + b * last
    return fade(out, .001, .01)


def hiss(seconds, start, end, width=1.0, attack=.01, fall=10.0, gain=1, seed=1):
    """Noise around a pitch that slides: paper, wind, water."""
    chance, low, band, out, size = random.Random(seed).random, 0.0, 0.0, [], int(seconds * RATE)
    for i in range(size):
        t = i / RATE
        f = 2 * math.sin(math.pi * min(start * (end / start) ** (i / size), 7000) / RATE)
        high = chance() * 2 - 1 - low - width * band
        band += f * high
        low += f * band
        out.append(band * gain * min(1, t / attack) * math.exp(-fall * max(0, t - attack)))
    return fade(out, .0005, .01)


def drum(pitch, seconds, fall=9.0, drop=1.2, gain=1):
    out, phase = [], 0.0
    for i in range(int(seconds * RATE)):
        t = i / RATE
        phase += 2 * math.pi * pitch * (1 + drop * math.exp(-40 * t)) / RATE
        out.append(gain * math.sin(phase) * math.exp(-fall * t))
    return mix(seconds, (0, fade(out, .002, .02)), (0, hiss(min(.05, seconds), 1800, 500, fall=90, gain=.25 * gain)))


def pluck(pitch, seconds, soft=.3, rung=0.0, gain=1):
    """A plucked steel string; rung is the trembling of the left hand, in half tones."""
    size, length = int(RATE / pitch), int(seconds * RATE)
    noise = random.Random(size)
    string = [noise.random() * 2 - 1 for _ in range(size + 1)]
    for _ in range(2):
        string = [(a + b) / 2 for a, b in zip(string, string[1:] + string[:1])]
    at = size // 7
    string = [a - .7 * string[i - at] for i, a in enumerate(string)]  # plucked near the bridge
    keep = 10 ** (-3 / (pitch * (seconds + .8)))
    near, far = keep * (1 - soft), keep * soft
    for i in range(size + 1, int(length * 1.1) + size + 8):
        string.append(near * string[i - size] + far * string[i - size - 1])
    ratio, place, out = pitch * (size + soft) / RATE, 0.0, []
    for i in range(length):
        whole = int(place)
        part = place - whole
        out.append(gain * (string[whole] * (1 - part) + string[whole + 1] * part))
        t = i / RATE
        place += ratio * (1 + rung * .058 * min(1, t * 1.5) * math.sin(34 * t)) if rung else ratio
    return fade(out, .001, min(.3, seconds / 3))


def flute(pitch, seconds, gain=1, attack=.12):
    out, phase, noise, air = [], 0.0, random.Random(7).random, 0.0
    for i in range(int(seconds * RATE)):
        t = i / RATE
        phase += 2 * math.pi * pitch * (1 + .004 * min(1, t) * math.sin(31 * t)) / RATE
        air += .2 * (noise() - .5 - air)
        out.append(gain * (.8 * math.sin(phase) + .16 * math.sin(2 * phase) + .07 * math.sin(3 * phase) + .12 * air))
    return fade(out, attack, min(.25, seconds / 2))


def fade(sound, attack, release):
    """Starts and ends a sound softly."""
    for count, order in ((int(attack * RATE), range(len(sound))), (int(release * RATE), range(len(sound) - 1, -1, -1))):
        for i, place in enumerate(order[:count]):
            sound[place] *= i / count
    return sound


def quieter(sound, gain):
    return [gain * value for value in sound]


def mix(seconds, *parts, loop=False):
    """Sounds at their times; in a loop, what passes the end goes on at the beginning."""
    size = int(seconds * RATE)
    out = [0.0] * size
    for time, sound in parts:
        at = int(time * RATE) % size if loop else int(time * RATE)
        while sound and at < size:
            part, sound = sound[:size - at], sound[size - at:] if loop else []
            out[at:at + len(part)] = [a + b for a, b in zip(out[at:at + len(part)], part)]
            at = 0
    return out


def run(steps, gap, play, tail=.8):
    """One instrument playing steps of the scale one after the other; None is a rest."""
    return mix(len(steps) * gap + tail, *((i * gap, play(step(s))) for i, s in enumerate(steps) if s is not None))
