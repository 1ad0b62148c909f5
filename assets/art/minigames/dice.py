"""Dice as they lie and tumble, drawn from the one face of die.svg."""
import math
import re

from svg import read, swap, tint


def die(top, *turns):
    """A rounded cube with a number on top, turned by (axis, degrees) in order; x is right, y down, z towards the player."""
    def turned(v):
        for axis, degrees in turns:
            a, b = {"x": (1, 2), "y": (2, 0), "z": (0, 1)}[axis]
            c, s, v = math.cos(math.radians(degrees)), math.sin(math.radians(degrees)), list(v)
            v[a], v[b] = v[a] * c - v[b] * s, v[a] * s + v[b] * c
        return v
    front, right = {1: (2, 3), 2: (6, 3), 3: (2, 6), 4: (2, 1), 5: (1, 3), 6: (5, 3)}[top]
    x, y, z = (turned(v) for v in ((1, 0, 0), (0, 1, 0), (0, 0, 1)))
    size, core = 36, .74  # half an edge; the share of it that is not rounded
    drawing, edges, faces = read("die"), "", ""
    for number, normal, u, v in ((top, z, x, y), (front, y, x, z), (right, x, y, z)):
        if normal[2] < 0:
            number, normal = 7 - number, [-n for n in normal]
        corners = [[size * core * (normal[i] + a * u[i] + b * v[i]) for i in (0, 1)] for a, b in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
        edges += "M" + "L".join(f"{a:.1f} {b:.1f}" for a, b in corners) + "Z"
        light = max(0, -.25 * normal[0] - .55 * normal[1] + .8 * normal[2])
        place = " ".join(f"{n:.3f}" for n in (*(n * size / 48 for n in (*u[:2], *v[:2])), normal[0] * size, normal[1] * size))
        pips = re.search(rf'<g id="pips-{number}"[^>]*>(.*?)</g>', drawing)[1]
        ivory = tint("#FFFFFF", "#8494C0", min(1, max(0, (.85 - light) * 1.3)))
        faces += f'<g transform="matrix({place})"><rect x="-41" y="-41" width="82" height="82" rx="14" fill="{ivory}" filter="url(#round)"/>{pips}</g>'
    body = f'<path d="{edges}" stroke-linejoin="round"'
    return ('<svg xmlns="http://www.w3.org/2000/svg" width="120" height="120" viewBox="-60 -60 120 120">' + re.search("<defs>.*</defs>", drawing, re.S)[0] +
            '<filter id="round"><feGaussianBlur stdDeviation="1.6"/></filter><linearGradient id="edge" gradientUnits="userSpaceOnUse" x1="-16" y1="-40" x2="20" y2="52">'
            '<stop offset="0" stop-color="#E4EAF8"/><stop offset=".55" stop-color="#E9EEF9"/><stop offset="1" stop-color="#8494C0"/></linearGradient>'
            f'{body} stroke="#2A3660" stroke-width="{2 * size * (1 - core) + 2:.1f}"/>{body} fill="url(#edge)" stroke="url(#edge)" stroke-width="{2 * size * (1 - core):.1f}"/>{faces}</svg>')


def dice():
    for number in range(1, 7):
        yield f"die-{number}", swap(read("die"), {'id="pips-5"': 'display="none"', f'id="pips-{number}" display="none"': ""} if number != 5 else {})
        for place, turn in enumerate((-24, 18, 38), 1):
            yield f"dice-{number}-{place}", die(number, ("z", turn), ("x", 25))
    for frame in range(12):
        yield f"dice-roll-{frame}", die(1, ("z", 20 + frame * 30), ("y", 25), ("x", 40 + frame * 30), ("z", -20))
