"""The windows of Tai Xiu and the snail race."""
import re

from kit.sprites import states
from minigames.dice import dice
from svg import cut, inside, read, swap, tint

COLOURS = {  # of a side or a snail: shine, light, middle, dark, ink
    "yellow": ("#FFE9A0", "#F7B93A", "#CF8214", "#8A4A08", "#4A2300"), "red": ("#FF9A94", "#E83A4C", "#B0142E", "#6A0A1E", "#420614"),
    "blue": ("#B4D6FF", "#4C8CF5", "#2856C0", "#16307C", "#0B1848"), "white": ("#56679A", "#34467C", "#26366A", "#1A2750", "#0A1533")}
COLOURS |= {"tai": COLOURS["yellow"], "xiu": COLOURS["red"]}
SHELLS = {  # shine, light, middle, dark, line
    "red": ("#FFC2A8", "#FF8A78", "#E8313F", "#9A1024", "#5A0816"), "yellow": ("#FFFBD8", "#FFF08A", "#FFC21E", "#C97A08", "#6A3C04"),
    "blue": ("#D4F0FF", "#8FD0FF", "#3580F0", "#1A3FA8", "#12235C")}
BET = {  # the bet button in the colour of the chosen snail
    "yellow": {}, "red": {"#FFE08C": "#FFB4AC", "#F8C244": "#FA7A78", "#ECA526": "#E8505C", "#9A5C08": "#6A0A1E"},
    "blue": {"#FFE08C": "#C4E0FF", "#F8C244": "#84B8FF", "#ECA526": "#5C94F5", "#9A5C08": "#16307C"}}
SKINS = ("smile", "angry", "sad", "loser", "panic")
STAKES = (  # the eight chips by their place: side, side below, dark
    ("#58D0A0", "#148058", "#0A4A36"), ("#7FA6F2", "#3257AE", "#16295C"), ("#FFD768", "#CF8A14", "#7A4304"), ("#B99AF0", "#6A48B4", "#35206B"),
    ("#7482A6", "#2A3556", "#0B1122"), ("#5CD4E4", "#14808F", "#084450"), ("#F59AC6", "#B03C7C", "#5E1640"), ("#FFA860", "#D2560E", "#6E2804"))
MEDALS = (("#FFF0BD", "#F2B632", "#C07C10", "#7A4304"), ("#FFFFFF", "#C3D0EC", "#7F92C0", "#3A4A78"), ("#FFD8B4", "#E0925A", "#A85A24", "#5E2C0C"))
LAST_SECONDS = {"#FFFBE8": "#FFC2BC", "#FFCB45": "#F5565C", "#E8930C": "#C8102E", "#4A2300": "#420614"}
# The parts of a snail: x, y, width, height; snail-figure.xml has the same numbers.
BODY = {"shadow": (0, 172, 240, 28), "body": (2, 66, 234, 128), "stalk-near": (156, 42, 30, 50), "stalk-far": (190, 42, 28, 50)}
SHELL = (22, 42, 142, 138)
GEAR = {"red": (104, 66, 132, 58), "yellow": (18, 6, 124, 80), "blue": (138, 130, 90, 46)}
FACE = {"eye-near": (141, 10, 48, 60), "eye-far": (185, 12, 48, 60), "mouth": (172, 100, 52, 38)}

SLICES = {"window": (60, 60, 60, 60), "column": (28, 56, 28, 28), "side": (28, 32, 28, 88), "aura": (56, 56, 56, 56),
          "stake": (44, 30, 44, 34), "rim": (28, 28, 28, 28), "gleam": (28, 28, 28, 36)}
FAMILIES = "crest side side-name count stake bead medal die snail".split()
DENSITY = {"aura": 1}
PAGES = [r"rays|medal|stake|window", r"snail|track|button-bet", r"dice|bowl"]


def coloured(svg, colour):
    return swap(svg, dict(zip(COLOURS["yellow"], COLOURS[colour])))


def cropped(name, across, width, height, middle):
    """A round drawing, so large and with its middle so far down, as the upper part of a tile shows it."""
    svg = read(name)
    box = re.search(r'viewBox="([^"]*)"', svg)[1]
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">'
            f'<clipPath id="tile"><rect width="{width}" height="{height + 20}" rx="20"/></clipPath><g clip-path="url(#tile)">'
            f'<svg x="{(width - across) / 2}" y="{middle - across / 2}" width="{across}" height="{across}" viewBox="{box}">'
            f'{inside(svg, "light-")}</svg></g></svg>')


def frame():
    yield "crest-taixiu", read("crest")
    yield "crest-snail", swap(read("crest"), {"Tài Xỉu": "Đua Ốc", 'y="61"': 'y="65"', 'font-size="46"': 'font-size="44"'})
    yield "rays-night", swap(read("rays"), {"#FFF3C4": "#DCE9FF", "#FFF6D6": "#FFFFFF", "#FFD25E": "#5C94FF"})
    for place, look in enumerate(STAKES, 1):
        yield f"stake-{place}", swap(read("stake"), dict(zip(STAKES[0], look)))
    for rank, look in enumerate(MEDALS, 1):
        yield f"medal-{rank}", swap(read("medal"), {**dict(zip(MEDALS[0], look)), ">1<": f">{rank}<"})
    for digit in range(10):
        count = read("count").replace(">8<", f">{digit}<")
        yield f"count-{digit}", count
        if digit < 6:
            yield f"count-last-{digit}", swap(count, LAST_SECONDS)
    yield "win-:", swap(read("digit"), {">8<": ">:<", 'width="36" height="56" viewBox="-.5 0 36 56"': 'width="24" height="56" viewBox="5.5 4 24 56"'})


def tiles():
    """What is bet on, and its bead in the lists of results."""
    for colour, look in COLOURS.items():
        bead = coloured(read("bead"), colour)
        yield f"bead-{colour}", re.sub('<circle id="new".*?/>', "", bead)
        yield f"bead-{colour}-new", bead
        if colour != "white":  # a snail stands before a darker wall
            side = swap(read("side"), dict(zip(COLOURS["yellow"], (look[0], *look[2:], look[4]) if colour in SHELLS else look)))
            yield f"side-{colour}", side
            yield f"side-{colour}-off", tint(side, "#1B2748", .55)
    for side, word in (("tai", "TÀI"), ("xiu", "XỈU")):
        yield f"name-{side}", coloured(read("side-name"), side).replace("TÀI", word)
    for light, across in (("halo", 200), ("rays", 260)):
        yield f"crop-{light}-taixiu", cropped(light, across, 176, 130, 55)
        yield f"crop-{light}-snail", cropped(light, across + 14, 192, 162, 87)
    yield "gleam-over", read("gleam").replace('opacity="0"', 'opacity=".16"')
    yield "gleam-down", swap(read("gleam"), {'opacity="0"': 'opacity=".16"', "#FFFFFF": "#000000"})


def snails():
    for colour, shell in SHELLS.items():
        snail = swap(read("snail"), dict(zip(SHELLS["red"], shell)))
        bare = snail.replace('id="part-gear-red"', 'id="part-gear-red" display="none"')
        yield f"snail-{colour}", bare.replace(f'id="part-gear-{colour}" display="none"', "")
        yield f"snail-shell-{colour}", cut(snail, "shell", SHELL)
        yield f"snail-gear-{colour}", cut(snail, f"gear-{colour}", GEAR[colour])
        for state, svg in states("button", BET[colour]):
            yield f"button-bet-{colour}{state}", svg
    for part, box in BODY.items():
        yield f"snail-{part}", cut(read("snail"), part, box)
    for part, box in FACE.items():
        for skin in SKINS:
            yield f"snail-{part}" + f"-{skin}" * (skin != "smile"), cut(read("snail"), f"{part}-{skin}", box)


def sprites():
    for family in (frame, tiles, dice, snails):
        yield from family()
