"""Figures that move: which part of a drawing lies where (x, y, width, height; the layout files have the same numbers)."""

from svg import cut, read

PARTS = {
    "mascot": {"hair": (89, 83, 246, 364), "body": (64, 256, 300, 304), "head": (101, 53, 214, 238), "blink": (140, 190, 132, 42),
               "joy": (140, 190, 132, 42), "locks": (90, 231, 242, 206), "hand": (234, 350, 172, 240)},
    "emblem-tienlen": {"jack": (-10, 49, 94, 94), "queen": (24, 28, 84, 96), "king": (68, 25, 64, 88), "ace": (93, 28, 84, 96),
                       "two": (116, 49, 94, 94), "medal": (62, 101, 76, 76)},
    "emblem-solo": {"left": (4, 18, 120, 142), "right": (76, 18, 120, 142), "bolt": (64, 6, 74, 170)},
    "emblem-holdem": {"left": (13, 3, 106, 128), "right": (81, 3, 106, 128), "chip": (39, 50, 122, 128)},
    "emblem-xito": {"jade": (5, 103, 70, 66), "blue": (125, 48, 70, 120), "gold": (65, 81, 70, 88), "ingot": (19, 33, 138, 68)},
    "emblem-maubinh": {"board": (-6, -4, 212, 184), "front": (39, 3, 122, 64), "middle": (3, 54, 194, 64), "back": (3, 105, 194, 64)},
    "emblem-phom": {"petals": (14, 1, 172, 180), "medal": (57, 48, 86, 86)},
    "emblem-domino": {"left": (8, 12, 110, 156), "right": (85, 18, 106, 156)},
}


def parts():
    """Name and drawing of each part."""
    for figure, boxes in PARTS.items():
        for part, box in boxes.items():
            yield f"{figure}-{part}", cut(read(figure), part, box)
