"""Sprites of single screens: notices, lobby titles, marks, buttons with their icon."""
import math
import re

from cards import HEART, SUITS
from people import WALLS
from svg import inside, read, swap, tint

AMBER = {"#1C3166": "#A8661A", "#0B1636": "#4C2406", "#D9921A": "#FFD25E"}   # the jackpot's notice
GOLDEN = {"#FFFFFF": "#FFF3C4", "#E4EBFA": "#F7C650"}                        # a balloon that wants to be seen
JADE_PLATE = {"#0B1636": "#0A3A34", "#162A5C": "#17624A", "#4A69B4": "#6FF0B8"}
MARKS = {"day": ("calendar", {"#45C091": "#6C97F0", "#0F6A49": "#22408E"}), "special": ("star", {})}
KEYS = """menu exit guide sound sound-off voice voice-off full window face close auto chat friends refresh question back
    flag bell gift""".split()  # icons that code asks for as one picture with their button
GAMES = {  # word in the names of its sprites: title, colour of its light
    "TIENLEN": ("Tiến Lên", "#35B586"), "TIENLENSOLO": ("Tiến Lên Solo", "#4A78D2"), "DARVENOKE": ("Hold'em", "#7F6CD0"), "XITO": ("Xì Tố", "#C98C3A"),
    "MAUBINH": ("Mậu Binh", "#34A0B0"), "PHOMJOKER": ("Phỏm", "#B4659E"), "DOMINO": ("Domino", "#7488B4")}


def key(button, path):
    """A round button that carries its icon; both sink together."""
    w, h = map(int, re.search(r'width="(\d+)" height="(\d+)"', button).groups())
    sunk = 4 if "translate(0 4)" in button else 0
    size = w * .54
    at = f'translate({(w - size) / 2:.1f} {(h - size) / 2 - 2 + sunk:.1f}) scale({size / 48:.3f})'
    return button.replace("</svg>", f'<path transform="{at}" fill="#FFECC0" fill-rule="evenodd" {path}/></svg>')


def title(words):
    width = 2 * round(len(words) * 17 + 24)
    text = f'<text x="{width / 2}" y="62" text-anchor="middle" font-family="Noto Serif Display" font-weight="700" font-size="60"'
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="88" viewBox="0 0 {width} 88"><defs><linearGradient id="face" x2="0" y2="1">'
            f'<stop offset=".3" stop-color="#FFFFFF"/><stop offset="1" stop-color="#FFE08C"/></linearGradient></defs>'
            f'{text} transform="translate(0 3)" fill="#060C1E" opacity=".6">{words}</text>{text} fill="url(#face)">{words}</text></svg>')


def burst(number):
    """Six pictures of a flash: it opens, then fades."""
    grown, left = (.35, .62, .85, 1, 1, 1)[number], (1, 1, .95, .75, .45, .18)[number]
    rays = "".join(f'<use href="#ray" transform="rotate({turn}) scale({1 if turn % 60 else .8})"/>' for turn in range(0, 360, 30))
    return swap(read("burst"), {"RAYS": rays, 'id="all" opacity="1"': f'opacity="{left}"', 'transform="scale(1)"': f'transform="scale({grown}) rotate({number * 4})"',
                                'r="44"': f'r="{44 * (1.2 - number * .13):.1f}"', 'r="60"': f'r="{20 + 11 * number}"'})


def sprites(icons, blue):
    """icons: the path of each; blue: the round button's drawing for each state."""
    yield "notice", read("notice")
    yield "notice-jackpot", swap(read("notice"), AMBER)
    for end in ("", "-up", "-side"):
        yield f"balloon{end}", read(f"balloon{end}")
        yield f"balloon-gold{end}", swap(read(f"balloon{end}"), GOLDEN)
    for name, (icon, colours) in MARKS.items():
        yield f"mark-{name}", swap(read("mark"), {'d=""': icons[icon], **colours})
    for icon in KEYS:
        for state in ("", "-over"):
            yield f"key-{icon}{state}", key(blue[state], icons[icon])
    for frame in range(7):  # a shine runs over the balloon
        yield f"sale-{frame + 1}", read("sale").replace("translate(60 0)", f"translate({frame * 32 - 20} 0)")
    for number, wall in enumerate([*WALLS, "blue"], 1):
        shape = [shape for shape, *_ in SUITS.values()][number % 4]
        yield f"profile-{number}", swap(read("profile"), {HEART: shape, **dict(zip(WALLS["blue"], WALLS[wall] if number < 8 else ("#A8B4CC", "#3C4A6A")))})
    for word, (words, colour) in GAMES.items():
        yield f"title-{word.lower()}", title(words)
        yield f"light-{word.lower()}", tint(read("glow"), colour, 1)
    for frame in range(6):
        yield f"burst-{frame}", burst(frame)
    yield "number", read("number")
    yield "number-open", swap(read("number"), JADE_PLATE)
