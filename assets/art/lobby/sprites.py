"""What gives each game's lobby its own look: the colour of its sky, and a wreath of its marks around the moon."""
import re

from screens import GAMES
from svg import read, swap, tint

DIAMOND = "M0 -9L7 0L0 9L-7 0Z"
MARKS = {  # the game's mark, and how many go round
    "TIENLEN": (DIAMOND, 36), "TIENLENSOLO": ("M3 -10L-6 2H-1L-3 10L6 -2H1Z", 32),
    "DARVENOKE": ("M0 -9C9 -1 10 5 4 5Q2 5 1 3L3 9H-3L-1 3Q-2 5 -4 5C-10 5 -9 -1 0 -9Z", 30),
    "XITO": ("M0 -8A8 8 0 0 1 0 8A8 8 0 0 1 0 -8ZM-3 -3V3H3V-3Z", 32), "MAUBINH": ("M-4 -8H4V-4H-4ZM-8 -2H8V2H-8ZM-8 4H8V8H-8Z", 30),
    "PHOMJOKER": ("M0 -10C8 -3 7 5 0 9C-7 5 -8 -3 0 -10Z", 36), "DOMINO": ("M-11 -5H-1V5H-11ZM1 -5H11V5H1Z", 28)}

FAMILIES = ["sky", "wreath"]
PAGES = [r"bg-lobby"]
ALIASES = {
    **{f"TITLE_{word}": f"title-{word.lower()}" for word in GAMES},
    **{f"LIGHT_{word}": f"light-{word.lower()}" for word in GAMES},
    "ICON_FULL": "icon-full", "ICON_MINI": "icon-window",
    "ICON_DEFAULT": "icon-sort", "ICON_MANY": "icon-many", "ICON_MINORITY": "icon-few"}


def sprites():
    moon = r'<circle cx="284".*?</g>'  # the lobby's own moves with the title
    yield "bg-lobby", re.sub(moon, "", read("bg-hub"), count=1, flags=re.S)
    for word, (_, colour) in GAMES.items():
        mark, count = MARKS[word]
        marks = "".join(f'<use href="#mark" transform="rotate({360 * i / count:.1f}) translate(0 -189)"/>' for i in range(count))
        yield f"BG_{word}", tint(read("sky"), colour, 1)
        yield f"PATTERN_{word}", tint(swap(read("wreath"), {DIAMOND: mark, "MARKS": marks}), colour, .45)
