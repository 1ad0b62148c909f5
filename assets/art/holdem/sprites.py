"""Hold'em: the ranks and suits that fly up beside a good hand's name."""
import re

from cards import SUITS
from svg import read

FAMILIES = ["particle"]
DENSITY = {"room": .5}


def sprites():
    drawing = read("particle")
    for value, rank in enumerate([*map(str, range(2, 11)), *"JQKA"], 2):
        yield f"particle-{value}", drawing.replace(">A<", f">{rank}<")
    for number, (shape, _, _) in enumerate(SUITS.values(), 1):
        suit = f'<path d="{shape}" transform="translate(-27 -27) scale(.54)" fill="url(#gold)" stroke="#4A2300" stroke-width="6"/>'
        yield f"particle-suit-{number}", re.sub("<text.*</text>", suit, drawing)
